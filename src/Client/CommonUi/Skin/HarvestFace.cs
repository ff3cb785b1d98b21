/*
 * Paints a round bubble with a pointer at its foot; Draw goes through Part, which is given Paint
 * to do the work.
 */
using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>The bubble over a building or ship that has goods to collect.</summary>
public static class HarvestFace
{
    private static readonly Part Part = new(Stretch.None, default, 14, Paint);

    public static void Draw(SKCanvas canvas, SKRect box) => Part.Draw(canvas, box);

    private static void Paint(SKCanvas canvas, SKRect box)
    {
        using var builder = new SKPathBuilder();
        var (middle, radius) = (new SKPoint(box.MidX, box.MidY), box.Width / 2);
        // Angles run clockwise from the right, so the arc ends at 430, or 70 degrees; the 40
        // degree gap is centred on the foot.
        builder.AddArc(box, 110, 320);
        builder.LineTo(middle.X, middle.Y + radius + 10);
        builder.Close();
        using var shape = builder.Detach();
        canvas.Glow(shape, Colours.Amber.Fade(0.45f), 14);
        canvas.Fill(shape, new SKColor(0xF02A3F5E), new SKColor(0xF0142238));
        canvas.Outline(shape, Colours.Amber, 2);
    }
}
