using System.Collections.Concurrent;

namespace Voidrim.Engine;

/// <summary>The threads that make pictures. They come when there is work, and go when there is none.</summary>
internal sealed class PictureWorkers(PictureCache? cache)
{
    /// <summary>Half of the processor is left to the game.</summary>
    private static readonly int Most = Math.Max(1, Environment.ProcessorCount / 2);

    /// <summary>Stacks: the picture that was ordered last is the most urgent, and what is missing on the screen goes first.</summary>
    private readonly ConcurrentStack<PictureJob> missed = new(), prepared = new();
    private int busy;

    public BlockingCollection<PictureJob> Finished { get; } = [];

    public void Give(PictureJob job, bool isMissed)
    {
        (isMissed ? missed : prepared).Push(job);
        Employ();
    }

    private void Employ()
    {
        if (Interlocked.Increment(ref busy) <= Most)
        {
            // A thread of its own: what the game asks of the network must not queue behind pictures.
            Task.Factory.StartNew(Work, TaskCreationOptions.LongRunning);
        }
        else
        {
            Interlocked.Decrement(ref busy);
        }
    }

    private void Work()
    {
        while (missed.TryPop(out var job) || prepared.TryPop(out job))
        {
            if (job.FindStopgap(cache) is { } stopgap)
            {
                // First all that is missing gets something to show.
                Finished.Add(stopgap);
                prepared.Push(job);
                continue;
            }

            job.Do(cache);
            Finished.Add(job);
        }

        Interlocked.Decrement(ref busy);

        // An order that came just now may have found all workers still busy.
        if (!missed.IsEmpty || !prepared.IsEmpty)
        {
            Employ();
        }
    }
}
