using Voidrim.App;
using Voidrim.Bench;

Allocator.ReturnLargePieces();
return Benchmarks.Run(args);
