using Voidrim.App;
using Voidrim.Engine;

Log.Written += (level, message) => Console.WriteLine($"{level}: {message}");
using var window = new GameWindow("Voidrim");
StartScene.Open(window.Stage);
window.Run();
