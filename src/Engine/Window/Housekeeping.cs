using SkiaSharp;

namespace Voidrim.Engine;

/// <summary>Gives memory back to the system when the player pauses, since that is when the work of it disturbs least.</summary>
internal sealed class Housekeeping(Stage stage)
{
    /// <summary>Seconds into a pause. Between the two, what is left of the pictures is packed anew.</summary>
    private const double PicturesAfter = 8, RestAfter = 10;

    /// <summary>A collection holds all threads up for a moment, which less garbage than this is not worth.</summary>
    private const long MostLeftOver = 24L << 20;

    private double busyAt;
    private double paused;
    private long keptBytes;

    private static long HeapBytes => GC.GetGCMemoryInfo().TotalCommittedBytes;

    /// <summary>A key, a turn of the wheel or a tap leaves no pointer down that <see cref="Step"/> could see.</summary>
    public void NoteInput(double now) => busyAt = now;

    /// <param name="now">Real seconds.</param>
    public void Step(double now)
    {
        if (stage.Input.Pointers.Count > 0 || stage.Pictures.Open > 0 || stage.Pictures.IsPassing)
        {
            busyAt = now;
        }

        var before = paused;
        paused = now - busyAt;
        if (before < PicturesAfter && paused >= PicturesAfter)
        {
            stage.Pictures.Workshop.Rest();
        }

        if (before < RestAfter && paused >= RestAfter)
        {
            // Mostly the smaller copies of pictures that were drawn from afar.
            SKGraphics.PurgeResourceCache();
            if (HeapBytes - keptBytes > MostLeftOver)
            {
                EmptyHeap();
            }
        }
    }

    /// <summary>The collector would keep what sounds, saves and windows have left behind for allocations that may never come.</summary>
    private void EmptyHeap()
    {
        stage.Sounds.Rest();
        if (stage.Sounds.Device is { } device)
        {
            device.PlayThrough(Collect);
        }
        else
        {
            Collect();
        }

        keptBytes = HeapBytes;

        static void Collect() => GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
    }
}
