using Voidrim.Bench;

return Benchmarks.Run(args);
