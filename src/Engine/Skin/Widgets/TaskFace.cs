/*
 * Paints a task row's background through Part, with one flag that picks the colour for ground,
 * left stripe and outline alike.
 */
using SkiaSharp;

namespace Voidrim.Engine.Skin;

/// <summary>The background of a task row; amber when its reward can be taken.</summary>
public static class TaskFace
{
    public const float Height = 56;
    private static readonly Part<bool> Part = new(Stretch.Across, new Edges(24, 0, 80, 0), 0, Paint);

    public static void Draw(SKCanvas canvas, SKRect box, bool done) => Part.Draw(canvas, box, done);

    private static void Paint(SKCanvas canvas, SKRect box, bool done)
    {
        var colour = done ? Colours.Amber : Colours.Cyan;
        using var shape = Cut.Path(box, Cut.Large, Corners.BottomRight);
        // The full alpha keeps the ground solid whatever the mix yields.
        canvas.Fill(shape, Colours.Panel.Mix(colour, done ? 0.12f : 0.03f).WithAlpha(0xFF));
        canvas.Fill(box.FromLeft(3), colour);
        // Half a pixel inwards, a one-pixel stroke centred on this path stays inside the box.
        using var edge = Cut.Path(box.Shrink(0.5f), Cut.Large, Corners.BottomRight);
        canvas.Outline(edge, done ? colour.Fade(0.6f) : Colours.Line.Fade(0.8f));
    }
}
