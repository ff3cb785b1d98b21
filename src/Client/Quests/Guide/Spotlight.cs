/*
 * Paints a translucent black sheet with a rounded hole where the widget's box lies; one paint
 * serves each draw until the widget is destroyed.
 */
using SkiaSharp;
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>Dims the screen, but for its own box.</summary>
public sealed class Spotlight : Widget
{
    private const float Reach = 4000, Corner = 14, Dimming = 0.38f;

    private readonly SKPaint ink = new() { IsAntialias = true };

    protected override SKRect Extent => new(-Reach, -Reach, Reach, Reach);

    protected override void Draw(Pen pen)
    {
        using var outer = new SKRoundRect(Extent);
        using var hole = new SKRoundRect(Box, Corner);
        // At full pen opacity this is 255 * 0.38 = 96.9, which the cast cuts to 96.
        ink.Color = SKColors.Black.WithAlpha((byte)(255 * Dimming * pen.Opacity));
        pen.Canvas.DrawRoundRectDifference(outer, hole, ink);
    }

    protected override void OnDestroy() => ink.Dispose();
}
