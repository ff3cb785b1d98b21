using SkiaSharp;

namespace Voidrim.Engine;

/// <summary>Gives a plain node a size, so that it can be touched and lists know how much room it takes.</summary>
public sealed class Area : Widget
{
    protected internal override SKRect Extent => SKRect.Empty;

    protected internal override void Draw(Pen pen)
    {
    }
}
