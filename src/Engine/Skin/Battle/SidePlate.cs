/*
 * Draws one side's plate from a top-left corner: the panel through Part, then the portrait square
 * at the outer end, the two texts and the strength bar. With right set, the portrait, text
 * alignment, cut corner and bar direction all swap sides, while the letters stay readable.
 */
using SkiaSharp;

namespace Voidrim.Engine.Skin;

/// <summary>One side of a battle: who fights, and how much of the fleet still stands. The right side is mirrored.</summary>
public static class SidePlate
{
    public static readonly SKSize Size = new(440, 72);
    private static readonly Part<(bool Right, SKColor Colour)> Part = new(Stretch.None, default, 4, Paint);

    public static void Draw(
        SKCanvas canvas, SKPoint corner, Motif face, string name, string league, float strength, SKColor colour, bool right = false)
    {
        var box = SKRect.Create(corner, Size);
        Part.Draw(canvas, box, (right, colour));
        FaceFrame.Draw(canvas, right ? box.FromRight(box.Height) : box.FromLeft(box.Height), face, colour);

        // Leaves the portrait's 72 units plus a gap of 14 on one side and 12 on the other, so 342
        // of the 440 remain.
        var lines = right ? box.Without(left: 12, right: box.Height + 14) : box.Without(left: box.Height + 14, right: 12);
        var (near, far) = right ? (Align.Right, Align.Left) : (Align.Left, Align.Right);
        var head = SKRect.Create(lines.Left, box.Top + 8, lines.Width, 26);
        canvas.Text(name, head, TextStyle.BodyStrong, Colours.Text, near);
        canvas.Text(league, head, TextStyle.Caption, Colours.Muted, far);

        var bar = SKRect.Create(lines.Left, box.Top + 42, lines.Width, 18);
        canvas.Save();
        if (right)
        {
            // Flips x about the bar's own middle, so it stays in place but its left end appears at
            // the right; Restore keeps the flip from later drawing.
            canvas.Scale(-1, 1, bar.MidX, bar.MidY);
        }

        BarFace.Draw(canvas, bar, strength, colour);
        canvas.Restore();
    }

    private static void Paint(SKCanvas canvas, SKRect box, (bool Right, SKColor Colour) look)
    {
        using var shape = Cut.Path(box, Cut.Large, look.Right ? Corners.BottomLeft : Corners.BottomRight);
        canvas.Fill(shape, Colours.Panel.Fade(0.94f));
        // Half a unit inwards, the one-unit stroke lies wholly inside the box.
        using var edge = Cut.Path(box.Shrink(0.5f), Cut.Large, look.Right ? Corners.BottomLeft : Corners.BottomRight);
        canvas.Outline(edge, Colours.Line);
    }
}
