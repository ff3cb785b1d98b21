/*
 * Paints a card's back straight onto the canvas, from shadow and gradient through the thin line
 * work to the rim, which comes last and lies on top.
 */
using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>The back of a card that is yet to be turned over: orbits on a violet ground.</summary>
public static class CardBackFace
{
    private static readonly SKColor Light = new(0xFF53329A), Dark = new(0xFF1B1240), Trim = new(0xFFB892FF);

    public static void Draw(SKCanvas canvas, SKRect box)
    {
        using var shape = Cut.Path(box);
        using var border = Cut.Path(SKRect.Inflate(box, -10, -10));
        using var line = new SKPaint { Color = Trim.Fade(0.45f), IsStroke = true, StrokeWidth = 1.5f, IsAntialias = true };
        canvas.Shadow(shape, 3, 8, 0.4f);
        canvas.Fill(shape, Light, Dark);
        canvas.DrawPath(border, line);
        canvas.DrawCircle(box.MidX, box.MidY, box.Width * 0.22f, line);
        foreach (var tilt in (ReadOnlySpan<float>)[-32, 32])
        {
            // Each orbit starts from the upright canvas. Without Save and Restore the turns would
            // add up, and the second orbit would stand at -32 + 32 = 0 degrees.
            canvas.Save();
            canvas.RotateDegrees(tilt, box.MidX, box.MidY);
            canvas.DrawOval(box.MidX, box.MidY, box.Width * 0.25f, box.Height * 0.4f, line);
            canvas.Restore();
        }

        Frame.Rim(canvas, box, Trim);
    }
}
