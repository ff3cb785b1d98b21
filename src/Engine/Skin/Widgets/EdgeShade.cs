using SkiaSharp;

namespace Voidrim.Engine.Skin;

/// <summary>Darkens the upper and lower edge of a bright world, so that what lies on it can be read.</summary>
public static class EdgeShade
{
    private const float Upper = 150;
    private const float Lower = 190;
    private static readonly Part Top = new(Stretch.Across, default, 0, PaintTop);
    private static readonly Part Bottom = new(Stretch.Across, default, 0, PaintBottom);

    public static void Draw(SKCanvas canvas, SKRect screen)
    {
        Top.Draw(canvas, screen.FromTop(Upper));
        Bottom.Draw(canvas, screen.FromBottom(Lower));
    }

    private static void PaintTop(SKCanvas canvas, SKRect box) => canvas.Fill(box, Colours.Deep.Fade(0.8f), Colours.Deep.Fade(0));

    private static void PaintBottom(SKCanvas canvas, SKRect box) => canvas.Fill(box, Colours.Deep.Fade(0), Colours.Deep.Fade(0.88f));
}
