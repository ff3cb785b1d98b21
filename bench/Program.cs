/*
 * Calls ReturnFreeMemory before the benchmarks run; their result becomes the exit code.
 */
using Voidrim.App;
using Voidrim.Bench;

Allocator.ReturnFreeMemory();
return Benchmarks.Run(args);
