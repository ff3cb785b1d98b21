/*
 * Paints an amber glow that follows the outline Cut.Path gives for the box; Draw reaches Paint
 * through Part, and no fill is added.
 */
using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>Light around a captain whose skill is ready.</summary>
public static class ReadyFace
{
    private static readonly Part Part = new(Stretch.None, default, 24, Paint);

    public static void Draw(SKCanvas canvas, SKRect box) => Part.Draw(canvas, box);

    private static void Paint(SKCanvas canvas, SKRect box)
    {
        using var shape = Cut.Path(box);
        canvas.Glow(shape, Colours.Amber.Fade(0.95f), 26);
    }
}
