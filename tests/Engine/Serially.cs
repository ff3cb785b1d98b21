// The engine belongs to one thread, and what it keeps is shared by all stages.
[assembly: Xunit.CollectionBehavior(DisableTestParallelization = true)]
