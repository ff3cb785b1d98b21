/*
 * Paints a whole task row: Part draws the background by way of Paint, then icon, task, progress
 * and chevron go over it. Draw and Paint each choose amber or cyan from the same flag, so a new
 * colour has to be set in both.
 */
using Material.Icons;
using SkiaSharp;

namespace Voidrim.Engine.Skin;

/// <summary>What to do next, always one line; touching it leads there.</summary>
public static class TaskRow
{
    public const float Height = 56;
    private static readonly Part<bool> Part = new(Stretch.Across, new Edges(24, 0, 80, 0), 0, Paint);

    /// <param name="done">The reward waits: the row turns amber.</param>
    public static void Draw(SKCanvas canvas, SKRect box, string task, string progress, bool done = false)
    {
        Part.Draw(canvas, box, done);
        var colour = done ? Colours.Amber : Colours.Cyan;
        Motifs.Icon(done ? MaterialIconKind.CheckDecagram : MaterialIconKind.FlagVariant, colour)(
            canvas, SKRect.Create(box.Left + 16, box.MidY - 12, 24, 24));
        // The icon ends at 40, so the task begins 12 after it. On the right, 84 less the 40 kept
        // for the chevron leaves 44 for the progress.
        canvas.Text(task, box.Without(left: 52, right: 84), TextStyle.Body, Colours.Text);
        canvas.Text(progress, box.Without(right: 40), TextStyle.BodyStrong, colour, Align.Right);
        Motifs.Icon(MaterialIconKind.ChevronRight, colour)(canvas, SKRect.Create(box.Right - 36, box.MidY - 12, 24, 24));
    }

    private static void Paint(SKCanvas canvas, SKRect box, bool done)
    {
        var colour = done ? Colours.Amber : Colours.Cyan;
        using var shape = Cut.Path(box, Cut.Large, Corners.BottomRight);
        // Not quite opaque: what lies behind the row shines through a little.
        canvas.Fill(shape, Colours.Panel.Mix(colour, done ? 0.12f : 0.03f).WithAlpha(0xD8));
        canvas.Fill(box.FromLeft(3), colour);
        using var edge = Cut.Path(box.Shrink(0.5f), Cut.Large, Corners.BottomRight);
        canvas.Outline(edge, done ? colour.Fade(0.6f) : Colours.Line.Fade(0.8f));
    }
}
