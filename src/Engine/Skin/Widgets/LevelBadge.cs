using SkiaSharp;

namespace Voidrim.Engine.Skin;

/// <summary>A small plate under a number, or alone as a sign of a state.</summary>
public static class LevelBadge
{
    private static readonly Part<SKColor> Part = new(Stretch.Across, new Edges(12, 0, 12, 0), 6, Paint);

    public static void Draw(SKCanvas canvas, SKRect box, SKColor colour) => Part.Draw(canvas, box, colour);

    private static void Paint(SKCanvas canvas, SKRect box, SKColor colour)
    {
        using var shape = Cut.Path(box, Cut.Small);
        canvas.Shadow(shape, 1, 5, 0.5f);
        canvas.Fill(shape, Colours.Raised.Mix(colour, 0.35f), Colours.Raised.Mix(colour, 0.12f));
        using var edge = Cut.Path(box.Shrink(0.75f), Cut.Small);
        canvas.Outline(edge, colour, 1.5f);
    }
}
