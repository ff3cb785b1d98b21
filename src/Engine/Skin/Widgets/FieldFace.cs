using SkiaSharp;

namespace Voidrim.Engine.Skin;

/// <summary>One line to write in; 52 px high, grows to the sides.</summary>
public static class FieldFace
{
    public const float Height = 52;
    private static readonly Part<bool> Part = new(Stretch.Across, new Edges(20, 0, 20, 0), 12, Paint);

    /// <param name="hint">Shown while the field is empty.</param>
    /// <param name="caret">The caret is visible in this half second.</param>
    public static void Draw(SKCanvas canvas, SKRect box, string text, string hint, bool focused, bool caret = true)
    {
        Part.Draw(canvas, box, focused);
        var line = box.Shrink(16, 0);
        if (text.Length == 0)
        {
            canvas.Text(hint, line.Without(left: focused ? 6 : 0), TextStyle.Body, Colours.Faint);
        }
        else
        {
            canvas.Text(text, line, TextStyle.Body, Colours.Text);
        }

        if (focused && caret)
        {
            var x = MathF.Min(line.Left + Write.Measure(text, TextStyle.Body) + (text.Length > 0 ? 2 : 0), line.Right);
            canvas.Fill(SKRect.Create(MathF.Round(x), box.MidY - 12, 2, 24), Colours.Cyan);
        }
    }

    private static void Paint(SKCanvas canvas, SKRect box, bool focused)
    {
        using var shape = Cut.Path(box);
        if (focused)
        {
            canvas.Glow(shape, Colours.Cyan.Fade(0.4f), 12);
        }

        canvas.Fill(shape, Colours.Well);
        canvas.Sheen(shape, SKColors.Black.Fade(0.4f), 10);
        using var edge = Cut.Path(box.Shrink(0.5f));
        canvas.Outline(edge, focused ? Colours.Cyan : Colours.Line, focused ? 1.5f : 1);
    }
}
