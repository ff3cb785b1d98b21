using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>Under one short word on the corner of something: new, on sale, a rank of honour.</summary>
public static class FlagFace
{
    private static readonly Part<SKColor> Part = new(Stretch.Across, new Edges(12, 0, 12, 0), 0, Paint);

    public static void Draw(SKCanvas canvas, SKRect box, SKColor colour) => Part.Draw(canvas, box, colour);

    private static void Paint(SKCanvas canvas, SKRect box, SKColor colour)
    {
        using var shape = Cut.Path(box, Cut.Small);
        canvas.Fill(shape, colour, colour.Mix(SKColors.Black, 0.25f));
    }
}
