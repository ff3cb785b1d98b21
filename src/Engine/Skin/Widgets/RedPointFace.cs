/*
 * Draws the red point centred on a corner of a widget. Without a positive count it is a bare dot
 * from one Part; with one it is a pill from another, as wide as its number needs. Both share
 * Paint, which rounds by half the height, and the number is written over the pill afterwards.
 */
using SkiaSharp;

namespace Voidrim.Engine.Skin;

/// <summary>The red point that marks something new, with an optional number.</summary>
public static class RedPointFace
{
    public const float Height = 24;
    private const float DotHeight = 14;
    private const float QuietDotHeight = 8;
    private static readonly Part<bool> Dot = new(Stretch.None, default, 8, Paint);
    /// <summary>
    /// The fixed ends are as wide as the radius of the rounding, so only the straight middle
    /// stretches.
    /// </summary>
    private static readonly Part<bool> Pill = new(Stretch.Across, new Edges(Height / 2, 0, Height / 2, 0), 8, Paint);

    /// <param name="corner">The corner of the widget it hangs on.</param>
    /// <param name="isQuiet">Small and pale: news that can wait.</param>
    public static void Draw(SKCanvas canvas, SKPoint corner, int count = 0, bool isQuiet = false)
    {
        if (count <= 0)
        {
            // For a corner at (100, 50) the normal dot covers 93 to 107 across, the quiet one 96
            // to 104.
            var side = isQuiet ? QuietDotHeight : DotHeight;
            Dot.Draw(canvas, SKRect.Create(corner.X - (side / 2), corner.Y - (side / 2), side, side), isQuiet);
            return;
        }

        var text = count > 99 ? "99+" : $"{count}";
        // The width never falls below the height, so a short number sits in a circle. Text 20 wide
        // gives a pill of 34.
        var width = MathF.Max(Height, MathF.Ceiling(Write.Measure(text, TextStyle.CaptionStrong)) + 14);
        var box = SKRect.Create(corner.X - (width / 2), corner.Y - (Height / 2), width, Height);
        Pill.Draw(canvas, box, isQuiet);
        canvas.Text(text, box, TextStyle.CaptionStrong, isQuiet ? Colours.Deep : SKColors.White, Align.Centre);
    }

    private static void Paint(SKCanvas canvas, SKRect box, bool isQuiet)
    {
        using var builder = new SKPathBuilder();
        builder.AddRoundRect(box, box.Height / 2, box.Height / 2);
        using var shape = builder.Detach();
        // Half of this outline lies inside the shape, where the fill goes over it; a dark ring of
        // 2 stays around the point.
        canvas.Outline(shape, Colours.Deep.Fade(0.75f), 4);
        canvas.Fill(shape, new SKColor(isQuiet ? 0xFF9FBBD9 : 0xFFFF5A4D), new SKColor(isQuiet ? 0xFF6C8BAE : 0xFFE01525));
    }
}
