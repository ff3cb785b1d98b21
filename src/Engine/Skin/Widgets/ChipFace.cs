/*
 * Draws the plate behind a chip. Draw hands the box to a shared Part, which calls Paint back to
 * fill a small-cut shape; the text on top is left to the caller.
 */
using SkiaSharp;

namespace Voidrim.Engine.Skin;

/// <summary>The background of a chip: a countdown or an amount. Stretches horizontally.</summary>
public static class ChipFace
{
    public const float Height = 40;
    private static readonly Part Part = new(Stretch.Across, new Edges(16, 0, 16, 0), 0, Paint);

    public static void Draw(SKCanvas canvas, SKRect box) => Part.Draw(canvas, box);

    private static void Paint(SKCanvas canvas, SKRect box)
    {
        using var shape = Cut.Path(box, Cut.Small);
        canvas.Fill(shape, new SKColor(0xFF081120));
        // A second path half a unit further in, so the line is not centred on the rim of the fill.
        using var edge = Cut.Path(box.Shrink(0.5f), Cut.Small);
        canvas.Outline(edge, Colours.Line.Fade(0.85f));
    }
}
