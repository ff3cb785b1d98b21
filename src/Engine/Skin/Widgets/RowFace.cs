/*
 * Draws the ground of a list row in two steps. Part paints the lasting look from the RowState, and
 * Draw then lays a thin tint over it while the row is hovered or pressed. Both steps cut only the
 * lower right corner and must use the same shape, or the tint would not fit the row.
 */
using SkiaSharp;

namespace Voidrim.Engine.Skin;

public enum RowState
{
    Normal,
    Chosen,
    Disabled,
}

/// <summary>The background of a list row. Stretches horizontally; painted once per height.</summary>
public static class RowFace
{
    /// <summary>
    /// The fixed left edge is as wide as the cyan fade of a chosen row, so the fade and the bar
    /// keep their width in a long row. Change both 96s together.
    /// </summary>
    private static readonly Part<RowState> Part = new(Stretch.Across, new Edges(96, 0, 24, 0), 0, Paint);

    public static void Draw(SKCanvas canvas, SKRect box, RowState state, WidgetState touch = WidgetState.Normal)
    {
        Part.Draw(canvas, box, state);
        // Touch is kept out of Part's value, so it adds no further looks to paint; its other
        // states add no tint, and a disabled row is tinted too if the caller passes hover or
        // press.
        if (touch is WidgetState.Hover or WidgetState.Pressed)
        {
            using var shape = Cut.Path(box, Cut.Large, Corners.BottomRight);
            canvas.Fill(shape, touch is WidgetState.Hover ? Colours.Cyan.Fade(0.1f) : SKColors.Black.Fade(0.2f));
        }
    }

    private static void Paint(SKCanvas canvas, SKRect box, RowState state)
    {
        using var shape = Cut.Path(box, Cut.Large, Corners.BottomRight);
        using var edge = Cut.Path(box.Shrink(0.5f), Cut.Large, Corners.BottomRight);
        switch (state)
        {
            case RowState.Chosen:
                canvas.Fill(shape, new SKColor(0xFF17395A), new SKColor(0xFF122C49));
                // These strips are plain rectangles without a clip, which works because the
                // corners on the left are not cut.
                canvas.FillAcross(box.FromLeft(96), Colours.Cyan.Fade(0.22f), Colours.Cyan.Fade(0));
                canvas.Outline(edge, Colours.Cyan.Fade(0.7f));
                canvas.Fill(box.FromLeft(4), Colours.Cyan);
                break;

            case RowState.Disabled:
                canvas.Fill(shape, Colours.Raised.Fade(0.45f));
                canvas.Outline(edge, Colours.Line.Fade(0.7f));
                break;

            default:
                canvas.Fill(shape, new SKColor(0xFF192D49), new SKColor(0xFF13233B));
                canvas.Line(box.Left, box.Top + 0.5f, box.Right, box.Top + 0.5f, Colours.Shine);
                canvas.Outline(edge, Colours.Line.Fade(0.7f));
                break;
        }
    }
}
