/*
 * Paints a corner label's background in whatever colour the caller passes, which travels through
 * the static Part to Paint as its look.
 */
using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>The background of a short corner label: new, on sale, VIP.</summary>
public static class FlagFace
{
    private static readonly Part<SKColor> Part = new(Stretch.Across, new Edges(12, 0, 12, 0), 0, Paint);

    public static void Draw(SKCanvas canvas, SKRect box, SKColor colour) => Part.Draw(canvas, box, colour);

    private static void Paint(SKCanvas canvas, SKRect box, SKColor colour)
    {
        using var shape = Cut.Path(box, Cut.Small);
        // Runs from the plain colour to one a quarter of the way to black.
        canvas.Fill(shape, colour, colour.Mix(SKColors.Black, 0.25f));
    }
}
