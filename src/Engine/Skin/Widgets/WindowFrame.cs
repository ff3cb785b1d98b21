/*
 * Paints a window's background, title bar and frame through Part; the title's text is left to
 * others. Paint goes from back to front: shadow and ground, the bar inside a clip, then the
 * slanted mark, rim and braces without it.
 */
using SkiaSharp;

namespace Voidrim.Engine.Skin;

/// <summary>
/// A window with its title bar. Nine-slice: the left 320 px hold the light behind the title,
/// the upper 80 px the bar; everything else grows.
/// </summary>
public static class WindowFrame
{
    public const float BarHeight = 64;
    private const float TitleGlow = 320;
    /// <summary>
    /// The upper 80 must hold the bar of 64 and the 12 of shade beneath it, 76 in all, or the shade
    /// would be stretched.
    /// </summary>
    private static readonly Part Part = new(Stretch.Both, new Edges(TitleGlow, 80, 40, 40), 32, Paint);

    public static void Draw(SKCanvas canvas, SKRect box) => Part.Draw(canvas, box);

    private static void Paint(SKCanvas canvas, SKRect box)
    {
        using var shape = Cut.Path(box);
        canvas.Shadow(shape, 10, 30, 0.6f);
        canvas.Fill(shape, Colours.Panel.WithAlpha(0xF5));

        canvas.Save();
        // The bar and its lights are plain rectangles, and the clip cuts them to the window's
        // corners. The shadow has to come before it, as it falls outside the shape.
        canvas.ClipPath(shape, antialias: true);
        var bar = box.FromTop(BarHeight);
        canvas.Fill(bar, Colours.RaisedTop, Colours.Raised);
        canvas.FillAcross(bar.FromLeft(TitleGlow), Colours.Cyan.Fade(0.16f), Colours.Cyan.Fade(0));
        canvas.Fill(bar.FromBottom(1), Colours.Line);
        canvas.FillAcross(bar.FromBottom(2).FromLeft(TitleGlow), Colours.Cyan, Colours.Cyan.Fade(0));
        canvas.Fill(SKRect.Create(box.Left, bar.Bottom, box.Width, 12), SKColors.Black.Fade(0.28f), SKColors.Black.Fade(0));
        canvas.Restore();

        Mark(canvas, SKRect.Create(box.Left + 24, bar.MidY - 11, 8, 22));
        Frame.Rim(canvas, box, Colours.Line);
        Frame.Braces(canvas, box, Colours.LineStrong, arm: 20);
    }

    /// <summary>The slanted stroke in front of a title.</summary>
    private static void Mark(SKCanvas canvas, SKRect box)
    {
        using var builder = new SKPathBuilder();
        // In a box 8 wide the top runs from 5 to 10 and the bottom from -2 to 3: 5 wide
        // throughout, leaning 7 to the right.
        builder.AddPoly(
            [new(box.Left + 5, box.Top), new(box.Right + 2, box.Top), new(box.Right - 5, box.Bottom), new(box.Left - 2, box.Bottom)], true);
        using var stroke = builder.Detach();
        canvas.Fill(stroke, Colours.Cyan);
    }
}
