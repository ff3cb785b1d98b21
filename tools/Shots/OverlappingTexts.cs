/*
 * Compares the shown, non-empty labels under the same parent and reports two of them when their
 * written areas, as BoxOf reckons them, share more than Air in both directions.
 */
using SkiaSharp;
using Voidrim.Engine;

namespace Voidrim.Shots;

/// <summary>Finds texts that lie on a neighbour's.</summary>
internal static class OverlappingTexts
{
    /// <summary>Lines reach a little over their letters.</summary>
    private const float Air = 4;

    /// <summary>
    /// Skipping up to the entry's own index pairs a label only with later ones: three labels give
    /// 0-1, 0-2 and 1-2.
    /// </summary>
    public static IEnumerable<string> Below(Node root) =>
        from parent in root.AllBelow<Label>().Where(label => label.IsShown && label.Text.Length > 0).GroupBy(label => label.Node.Parent)
        from entry in parent.Index()
        let first = entry.Item
        from second in parent.Skip(entry.Index + 1)
        let shared = SKRect.Intersect(BoxOf(first), BoxOf(second))
        where shared.Width > Air && shared.Height > Air
        select $"\"{first.Text}\" lies on \"{second.Text}\": {first.Node}";

    /// <summary>What is written, not the room that the label has for it.</summary>
    private static SKRect BoxOf(Label label)
    {
        var (box, text) = (label.Node.BoxOnScreen(), label.TextSize);
        // The text is measured in the label's units, the box in the screen's: a label 200 wide
        // that covers 100 has scale 0.5. A width of zero can't be divided by.
        var scale = label.Width > 0 ? box.Width / label.Width : 1;
        var (width, height) = (MathF.Min(box.Width, text.X * scale), text.Y * scale);
        var left = label.Align switch
        {
            Align.Left => box.Left,
            Align.Right => box.Right - width,
            _ => box.MidX - (width / 2),
        };
        var top = label.Vertical switch
        {
            Vertical.Top => box.Top,
            Vertical.Bottom => box.Bottom - height,
            _ => box.MidY - (height / 2),
        };
        return SKRect.Create(left, top, width, height);
    }
}
