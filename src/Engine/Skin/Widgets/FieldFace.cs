/*
 * Draws the well behind an input field in two looks, with the focus flag passed through Part to
 * Paint; the text and caret are not drawn here.
 */
using SkiaSharp;

namespace Voidrim.Engine.Skin;

/// <summary>The background of an input field.</summary>
public static class FieldFace
{
    public const float Height = 52;
    private static readonly Part<bool> Part = new(Stretch.Both, new Edges(20, 24, 20, 20), 12, Paint);

    public static void Draw(SKCanvas canvas, SKRect box, bool focused) => Part.Draw(canvas, box, focused);

    private static void Paint(SKCanvas canvas, SKRect box, bool focused)
    {
        using var shape = Cut.Path(box);
        if (focused)
        {
            // The glow comes before the fill, so that the fill and the sheen lie over its inner
            // part.
            canvas.Glow(shape, Colours.Cyan.Fade(0.4f), 12);
        }

        canvas.Fill(shape, Colours.Well);
        canvas.Sheen(shape, SKColors.Black.Fade(0.4f), 10);
        using var edge = Cut.Path(box.Shrink(0.5f));
        canvas.Outline(edge, focused ? Colours.Cyan : Colours.Line, focused ? 1.5f : 1);
    }
}
