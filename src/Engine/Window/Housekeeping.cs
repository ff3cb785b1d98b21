using SkiaSharp;

namespace Voidrim.Engine;

/// <summary>
/// Gives memory back to the system when the player pauses or looks at the loading screen after a battle, since that is when the work of it
/// disturbs least.
/// </summary>
internal sealed class Housekeeping(Stage stage)
{
    /// <summary>Seconds into a pause. Between the two, what is left of the pictures is packed anew.</summary>
    private const double PicturesAfter = 8, RestAfter = 10;

    private double busyAt;
    private double paused;
    private bool wasPassing;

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

        // A battle makes dozens of sounds, each from many times as much working memory.
        var isOver = wasPassing && !stage.Pictures.IsPassing;
        wasPassing = stage.Pictures.IsPassing;
        if (isOver || (before < RestAfter && paused >= RestAfter))
        {
            TidyUp();
        }
    }

    private void TidyUp()
    {
        // Mostly the smaller copies of pictures that were drawn from afar.
        SKGraphics.PurgeResourceCache();

        // What sounds, saves and windows leave behind, the collector would keep for allocations that may never come. It works beside
        // the game: packing the heap would save a little more, but hold the next input up for a tenth of a second.
        stage.Sounds.Rest();
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
    }
}
