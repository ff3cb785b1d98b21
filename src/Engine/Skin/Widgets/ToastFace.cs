using SkiaSharp;

namespace Voidrim.Engine.Skin;

/// <summary>Under a line of news that comes and goes by itself. Its ends fade out, the middle grows.</summary>
public static class ToastFace
{
    public const float Height = 52;
    private const float Fade = 120;
    private static readonly Part<SKColor> Part = new(Stretch.Across, new Edges(Fade, 0, Fade, 0), 0, Paint);

    /// <param name="colour">Cyan for news, good for success, danger for a warning.</param>
    public static void Draw(SKCanvas canvas, SKRect box, SKColor colour) => Part.Draw(canvas, box, colour);

    private static void Paint(SKCanvas canvas, SKRect box, SKColor colour)
    {
        var ground = Colours.Deep.Mix(colour, 0.14f);
        var middle = box.Shrink(Fade, 0);
        Strip(canvas, box, ground.Fade(0.88f));
        Strip(canvas, box.FromTop(1), colour.Fade(0.9f));
        Strip(canvas, box.FromBottom(1), colour.Fade(0.9f));

        void Strip(SKCanvas target, SKRect strip, SKColor tint)
        {
            target.FillAcross(new SKRect(strip.Left, strip.Top, middle.Left, strip.Bottom), tint.Fade(0), tint);
            target.Fill(new SKRect(middle.Left, strip.Top, middle.Right, strip.Bottom), tint);
            target.FillAcross(new SKRect(middle.Right, strip.Top, strip.Right, strip.Bottom), tint, tint.Fade(0));
        }
    }
}
