using System.Collections.Concurrent;

namespace Voidrim.Engine;

/// <summary>The threads that make pictures. They come when there is work, and go when there has been none for a while.</summary>
internal sealed class PictureWorkers(PictureCache? cache)
{
    /// <summary>Half of the processor is left to the game.</summary>
    private static readonly int Most = Math.Max(1, Environment.ProcessorCount / 2);

    /// <summary>Who orders waits until a new thread has started, and a battle orders something in every other frame.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(1);

    /// <summary>Stacks: the picture that was ordered last is the most urgent, and what is missing on the screen goes first.</summary>
    private readonly ConcurrentStack<PictureJob> missed = new(), prepared = new();
    private readonly SemaphoreSlim orders = new(0);
    private int hired;

    public BlockingCollection<PictureJob> Finished { get; } = [];

    public void Give(PictureJob job, bool isMissed)
    {
        (isMissed ? missed : prepared).Push(job);
        orders.Release();
        Employ();
    }

    private void Employ()
    {
        if (Interlocked.Increment(ref hired) <= Most)
        {
            // A thread of its own: what the game asks of the network must not queue behind pictures.
            Task.Factory.StartNew(Work, TaskCreationOptions.LongRunning);
        }
        else
        {
            Interlocked.Decrement(ref hired);
        }
    }

    private void Work()
    {
        while (orders.Wait(Patience))
        {
            if (missed.TryPop(out var job) || prepared.TryPop(out job))
            {
                Do(job);
            }
        }

        Interlocked.Decrement(ref hired);

        // An order that came just now may have found all workers still there.
        if (orders.CurrentCount > 0)
        {
            Employ();
        }
    }

    private void Do(PictureJob job)
    {
        if (job.FindStopgap(cache) is { } stopgap)
        {
            // First all that is missing gets something to show.
            Finished.Add(stopgap);
            prepared.Push(job);
            orders.Release();
            return;
        }

        job.Do(cache);
        Finished.Add(job);
    }
}
