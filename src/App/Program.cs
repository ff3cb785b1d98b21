Console.WriteLine("Voidrim");
