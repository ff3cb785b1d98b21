/*
 * Draws a plate of fixed size centred on a point, then the time left and a progress bar over it.
 * The plate has one look and one size, so its Part keeps a single image per scale; the clock and
 * the bar change and are drawn on each call.
 */
using SkiaSharp;

namespace Voidrim.Engine.Skin;

/// <summary>Over a building or dock at work: how long still, and how far it is.</summary>
public static class WorkBar
{
    public static readonly SKSize Size = new(112, 34);
    private static readonly Part Part = new(Stretch.None, default, 2, Paint);

    public static void Draw(SKCanvas canvas, SKPoint middle, TimeSpan left, float share)
    {
        var box = SKRect.Create(
            MathF.Round(middle.X - (Size.Width / 2)), MathF.Round(middle.Y - (Size.Height / 2)), Size.Width, Size.Height);
        Part.Draw(canvas, box);
        canvas.Text(ChipFace.Clock(left), box.FromTop(24), TextStyle.CaptionStrong, Colours.Text, Align.Centre);
        // In the plate of 34 the bar takes 23 to 28, leaving 6 units below it.
        BarFace.Draw(canvas, SKRect.Create(box.Left + 8, box.Bottom - 11, box.Width - 16, 5), share, Colours.Cyan);
    }

    private static void Paint(SKCanvas canvas, SKRect box)
    {
        using var shape = Cut.Path(box, Cut.Small);
        canvas.Fill(shape, new SKColor(0xDC081120));
        using var edge = Cut.Path(box.Shrink(0.5f), Cut.Small);
        canvas.Outline(edge, Colours.Line);
    }
}
