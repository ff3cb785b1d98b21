using SkiaSharp;

namespace Voidrim.Engine.Skin;

/// <summary>Floats over a building or ship that has something to hand over. It may bob up and down.</summary>
public static class Bubble
{
    public const float Size = 60;
    private static readonly Part Part = new(Stretch.None, default, 14, Paint);

    /// <param name="tip">The point it rises from.</param>
    public static void Draw(SKCanvas canvas, SKPoint tip, Motif goods)
    {
        var box = SKRect.Create(tip.X - (Size / 2), tip.Y - Size - 10, Size, Size);
        Part.Draw(canvas, box);
        goods(canvas, box.Shrink(8));
    }

    private static void Paint(SKCanvas canvas, SKRect box)
    {
        using var builder = new SKPathBuilder();
        var (middle, radius) = (new SKPoint(box.MidX, box.MidY), box.Width / 2);
        builder.AddArc(box, 110, 320);
        builder.LineTo(middle.X, middle.Y + radius + 10);
        builder.Close();
        using var shape = builder.Detach();
        canvas.Glow(shape, Colours.Amber.Fade(0.45f), 14);
        canvas.Fill(shape, new SKColor(0xF02A3F5E), new SKColor(0xF0142238));
        canvas.Outline(shape, Colours.Amber, 2);
    }
}
