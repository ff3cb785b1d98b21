/*
 * Sizes a strip to its text, centres it on a point and paints it through Part, then lays icon and
 * text over the middle. Paint builds ground, upper line and lower line from the same three-piece
 * Strip.
 */
using SkiaSharp;

namespace Voidrim.Engine.Skin;

/// <summary>A line of news that comes and goes by itself. Its ends fade out, the middle grows.</summary>
public static class Toast
{
    public const float Height = 52;
    private const float Fade = 120;
    private static readonly Part<SKColor> Part = new(Stretch.Across, new Edges(Fade, 0, Fade, 0), 0, Paint);

    /// <param name="colour">Cyan for news, good for success, danger for a warning.</param>
    public static void Draw(SKCanvas canvas, SKPoint middle, string text, SKColor colour, Motif icon)
    {
        var textWidth = Write.Measure(text, TextStyle.BodyStrong);
        // A text 200 wide gives 200 + 40 + 168 = 408. The two fades take 240 of that, so the
        // content, 236 wide, reaches 34 into each of them.
        var width = MathF.Round(textWidth + 40 + (1.4f * Fade));
        var box = SKRect.Create(MathF.Round(middle.X - (width / 2)), MathF.Round(middle.Y - (Height / 2)), width, Height);
        Part.Draw(canvas, box, colour);
        // The 36 are the icon's 26 and a gap of 10; the text below is moved by the same 36.
        var content = box.Middle(textWidth + 36, 26);
        icon(canvas, content.FromLeft(26));
        canvas.Text(text, content.Without(left: 36).Grow(1), TextStyle.BodyStrong, Colours.Text);
    }

    private static void Paint(SKCanvas canvas, SKRect box, SKColor colour)
    {
        var ground = Colours.Deep.Mix(colour, 0.14f);
        // Uses the same width as the edges of Part, so the gradients lie in the ends and only
        // plain colour lies in the part that grows.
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
