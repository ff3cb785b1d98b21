using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Engine;

/// <summary>The red point that marks something new, with an optional number.</summary>
public sealed class RedPoint() : Widget(RedPointFace.Height, RedPointFace.Height)
{
    private int count;

    /// <summary>0 for a mere point.</summary>
    public int Count
    {
        get => count;
        set => Set(ref count, value);
    }

    protected internal override void Draw(Pen pen)
    {
        var box = Box;
        var saves = pen.Tint(box, Colour);
        RedPointFace.Draw(pen.Canvas, new SKPoint(box.MidX, box.MidY), count);
        pen.Untint(saves);
    }
}
