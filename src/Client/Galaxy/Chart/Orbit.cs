using SkiaSharp;
using Voidrim.Engine;
using Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>A planet's path around its sun, seen at a slant.</summary>
public sealed class Orbit : Widget
{
    private readonly SKPaint ink = Ink.Pen(SKColors.White, 1);

    protected override void Draw(Pen pen)
    {
        ink.Color = Colour.Fade(0.7f * pen.Opacity);
        pen.Canvas.DrawOval(Box, ink);
    }

    protected override void OnDestroy() => ink.Dispose();
}
