/*
 * Points out one widget with amber marks: a whole frame, only its corners, or an arrow. The frame
 * and the corners each go through a Part that stretches both ways, so their painters must keep
 * corner detail within the edges given there. The arrow has one size and is drawn directly, which
 * lets its box move from draw to draw.
 */
using SkiaSharp;

namespace Voidrim.Engine.Skin;

/// <summary>A frame and an arrow that point out one widget.</summary>
public static class Highlight
{
    private static readonly Part Part = new(Stretch.Both, new Edges(24), 24, Paint);
    /// <summary>
    /// The corner marks reach 10 + 16 = 26 units in from the box, which lies within the 34 kept at
    /// each side. A longer arm or deeper inset must stay below that, or the marks would stretch.
    /// </summary>
    private static readonly Part CornersPart = new(Stretch.Both, new Edges(34), 8, PaintCorners);

    /// <param name="box">A little larger than what it surrounds.</param>
    public static void Draw(SKCanvas canvas, SKRect box) => Part.Draw(canvas, box);

    /// <summary>Only its corners, which leave the name tag of a thing and its neighbours free.</summary>
    public static void DrawCorners(SKCanvas canvas, SKRect box) => CornersPart.Draw(canvas, box);

    /// <summary>An arrow that points down; it may breathe.</summary>
    public static void DrawArrow(SKCanvas canvas, SKRect box) => Arrow(canvas, new(box.MidX, box.Bottom));

    private static void Paint(SKCanvas canvas, SKRect box)
    {
        using var shape = Cut.Path(box);
        canvas.Glow(shape, Colours.Amber.Fade(0.7f), 20);
        using var edge = Cut.Path(box.Shrink(1));
        canvas.Outline(edge, Colours.Amber, 2);
        Frame.Braces(canvas, box.Grow(4), Colours.Amber, Cut.Large + 2, 10);
    }

    private static void PaintCorners(SKCanvas canvas, SKRect box)
    {
        const float Inset = 10, Arm = 16;
        var inner = box.Shrink(Inset);
        using var builder = new SKPathBuilder();
        // Each side carries a signed arm, so the strokes run inwards from all four corners. In a
        // box of 100 by 100 at the origin, the upper left is (26, 10), (10, 10), (10, 26) and the
        // lower right (74, 90), (90, 90), (90, 74).
        foreach (var (x, across) in new[] { (inner.Left, Arm), (inner.Right, -Arm) })
        {
            foreach (var (y, down) in new[] { (inner.Top, Arm), (inner.Bottom, -Arm) })
            {
                // False leaves each corner open; closing it would add a diagonal.
                builder.AddPoly([new(x + across, y), new(x, y), new(x, y + down)], false);
            }
        }

        using var corners = builder.Detach();
        // The dark stroke is twice as wide as the amber one on the same path, so 2 units of it
        // show on either side.
        canvas.Outline(corners, Colours.Deep.Fade(0.7f), 8);
        canvas.Outline(corners, Colours.Amber, 4);
    }

    private static void Arrow(SKCanvas canvas, SKPoint tip)
    {
        using var builder = new SKPathBuilder();
        // Starts at the tip and goes round clockwise: a head 48 wide and 26 high, then a shaft 20
        // wide up to 48 above the tip. Only the middle and bottom of the caller's box place it;
        // the box's size does not scale it.
        builder.AddPoly([
            new(tip.X, tip.Y), new(tip.X - 24, tip.Y - 26), new(tip.X - 10, tip.Y - 26), new(tip.X - 10, tip.Y - 48),
            new(tip.X + 10, tip.Y - 48), new(tip.X + 10, tip.Y - 26), new(tip.X + 24, tip.Y - 26)], true);
        using var arrow = builder.Detach();
        canvas.Shadow(arrow, 4, 10, 0.6f);
        canvas.Fill(arrow, new SKColor(0xFFFFD27A), Colours.AmberDeep);
        canvas.Outline(arrow, new SKColor(0xFFFFE3B0));
    }
}
