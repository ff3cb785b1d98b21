using SkiaSharp;
using Voidrim.Engine;
using Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>How far the radar of a thing reaches, in the colour of the side that it is on.</summary>
public sealed class ReachDisc : Widget
{
    private readonly SKPaint ink = Ink.Pen(SKColors.White, 1.5f);

    protected override void Draw(Pen pen)
    {
        var radius = Width / 2;
        ink.Style = SKPaintStyle.Fill;
        ink.Color = Colour.Fade(0.06f * pen.Opacity);
        pen.Canvas.DrawCircle(0, 0, radius, ink);
        ink.Style = SKPaintStyle.Stroke;
        ink.StrokeWidth = 1.5f * Node.ScreenUnit;
        ink.Color = Colour.Fade(0.4f * pen.Opacity);
        pen.Canvas.DrawCircle(0, 0, radius, ink);
    }

    protected override void OnDestroy() => ink.Dispose();
}
