using SkiaSharp;

namespace Voidrim.Engine.Skin;

/// <summary>Darkens the upper and lower edge of a bright world, so that what lies on it can be read.</summary>
public static class EdgeShade
{
    public const float Upper = 150;
    public const float Lower = 190;
    private static readonly Part Top = new(Stretch.Across, default, 0, PaintTop);
    private static readonly Part Bottom = new(Stretch.Across, default, 0, PaintBottom);

    public static void DrawTop(SKCanvas canvas, SKRect box) => Top.Draw(canvas, box);

    public static void DrawBottom(SKCanvas canvas, SKRect box) => Bottom.Draw(canvas, box);

    private static void PaintTop(SKCanvas canvas, SKRect box) => canvas.Fill(box, Colours.Deep.Fade(0.8f), Colours.Deep.Fade(0));

    private static void PaintBottom(SKCanvas canvas, SKRect box) => canvas.Fill(box, Colours.Deep.Fade(0), Colours.Deep.Fade(0.88f));
}
