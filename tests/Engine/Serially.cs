// The engine belongs to one thread, and what it keeps is shared by all stages.
[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.None)]
