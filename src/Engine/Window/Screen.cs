using SkiaSharp;

namespace Voidrim.Engine;

/// <summary>All that is to be seen at one moment, recorded for a screen of so many pixels.</summary>
/// <param name="Parts">Only these differ from the frame before, and only here is the picture complete; null for the whole screen.</param>
internal sealed record Frame(SKPicture Picture, int Width, int Height, SKRectI[]? Parts) : IDisposable
{
    // The memory behind a recording is invisible to the garbage collector.
    public void Dispose() => Picture.Dispose();
}

/// <summary>What frames are drawn onto. Made, presented and disposed of on the main thread; the rest happens on the draw thread.</summary>
internal abstract class Screen : IDisposable
{
    /// <summary>Takes hold of the graphics device.</summary>
    public virtual void Open()
    {
    }

    /// <summary>Draws a frame and shows it; waits for the screen's own pace, if it has one.</summary>
    public abstract void Draw(Frame frame);

    /// <summary>Gives back what has not been used for a while.</summary>
    public virtual void Tidy()
    {
    }

    /// <summary>Lets go of the graphics device.</summary>
    public virtual void Close()
    {
    }

    /// <summary>Puts a finished picture into the window where only the main thread may do so.</summary>
    public virtual void Present()
    {
    }

    /// <summary>Called on the main thread: there will be no more <see cref="Present"/> to wait for.</summary>
    public virtual void Release()
    {
    }

    public virtual void Dispose()
    {
    }
}
