/*
 * Draws a one-line heading: title at the left, optional note at the right, and a one-pixel rule in
 * the gap that is measured between them.
 */
using SkiaSharp;

namespace Voidrim.Engine.Skin;

/// <summary>Names a group of things; a thin line carries the eye to the right edge.</summary>
public static class SectionHeader
{
    public const float Height = 32;

    public static void Draw(SKCanvas canvas, SKRect box, string title, string note = "")
    {
        canvas.Text(title, box, TextStyle.Label, Colours.Cyan.Mix(Colours.Text, 0.25f));
        canvas.Text(note, box, TextStyle.Caption, Colours.Muted, Align.Right);

        var from = box.Left + Write.Measure(title, TextStyle.Label) + 16;
        var to = box.Right - (note.Length > 0 ? Write.Measure(note, TextStyle.Caption) + 16 : 0);
        // In a narrow box title and note can meet, which leaves no gap; then the rule is skipped.
        if (to > from)
        {
            canvas.FillAcross(
                new SKRect(from, MathF.Round(box.MidY), to, MathF.Round(box.MidY) + 1), Colours.Line, Colours.Line.Fade(0.3f));
        }
    }
}
