using SkiaSharp;

namespace Voidrim.Engine;

public enum Align
{
    Left,
    Centre,
    Right,
}

/// <summary>Puts text on the canvas. Lines are centred by the height of their capitals, as the eye does it.</summary>
public static class Write
{
    private const string More = "…";

    public static float Measure(string text, TextStyle style) => ShapedLine.Of(text, style).Width;

    /// <summary>One line, centred down the box; what does not fit ends in an ellipsis.</summary>
    public static void Text(
        this SKCanvas canvas, string text, SKRect box, TextStyle style, SKColor colour, Align align = Align.Left)
    {
        var line = ShapedLine.Of(Fit(text, style, box.Width), style);
        var x = align switch
        {
            Align.Centre => box.MidX - (line.Width / 2),
            Align.Right => box.Right - line.Width,
            _ => box.Left,
        };
        var capitals = LoadedFace.Of(style.Face).CapitalHeight * style.Size;
        using var paint = new SKPaint { Color = colour, IsAntialias = true };
        line.Draw(canvas, MathF.Round(x), MathF.Round(box.MidY + (capitals / 2)), paint);
    }

    /// <summary>Wrapped text from the top of the box; returns the height it took.</summary>
    public static float Paragraph(
        this SKCanvas canvas, string text, SKRect box, TextStyle style, SKColor colour, Align align = Align.Left)
    {
        var lines = Lines(text, style, box.Width);
        for (var i = 0; i < lines.Count; i++)
        {
            var line = SKRect.Create(box.Left, box.Top + (i * style.LineHeight), box.Width, style.LineHeight);
            canvas.Text(lines[i], line, style, colour, align);
        }

        return lines.Count * style.LineHeight;
    }

    public static IReadOnlyList<string> Lines(string text, TextStyle style, float width) =>
        LineBreaks.Wrap(text, line => Measure(line, style) <= width);

    private static string Fit(string text, TextStyle style, float width)
    {
        // Half a pixel of tolerance: boxes made to measure must not lose their last letter.
        if (Measure(text, style) <= width + 0.5f)
        {
            return text;
        }

        var length = text.Length;
        while (length > 1 && Measure(text[..length].TrimEnd() + More, style) > width)
        {
            length--;
        }

        return text[..length].TrimEnd() + More;
    }
}
