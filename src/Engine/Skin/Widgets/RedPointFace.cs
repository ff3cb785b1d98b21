using SkiaSharp;

namespace Voidrim.Engine.Skin;

/// <summary>The red point that marks something new, with an optional number.</summary>
public static class RedPointFace
{
    public const float Height = 24;
    private const float DotHeight = 14;
    private static readonly Part Dot = new(Stretch.None, default, 8, Paint);
    private static readonly Part Pill = new(Stretch.Across, new Edges(Height / 2, 0, Height / 2, 0), 8, Paint);

    /// <param name="corner">The corner of the widget it hangs on.</param>
    public static void Draw(SKCanvas canvas, SKPoint corner, int count = 0)
    {
        if (count <= 0)
        {
            Dot.Draw(canvas, SKRect.Create(corner.X - (DotHeight / 2), corner.Y - (DotHeight / 2), DotHeight, DotHeight));
            return;
        }

        var text = count > 99 ? "99+" : $"{count}";
        var width = MathF.Max(Height, MathF.Ceiling(Write.Measure(text, TextStyle.CaptionStrong)) + 14);
        var box = SKRect.Create(corner.X - (width / 2), corner.Y - (Height / 2), width, Height);
        Pill.Draw(canvas, box);
        canvas.Text(text, box, TextStyle.CaptionStrong, SKColors.White, Align.Centre);
    }

    private static void Paint(SKCanvas canvas, SKRect box)
    {
        using var builder = new SKPathBuilder();
        builder.AddRoundRect(box, box.Height / 2, box.Height / 2);
        using var shape = builder.Detach();
        canvas.Outline(shape, Colours.Deep.Fade(0.75f), 4);
        canvas.Fill(shape, new SKColor(0xFFFF5A4D), new SKColor(0xFFE01525));
    }
}
