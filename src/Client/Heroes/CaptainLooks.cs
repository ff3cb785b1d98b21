using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>The shade under a captain's name, and the rays behind a new captain.</summary>
internal sealed class CaptainLooks : Looks
{
    private const int Rays = 14;

    public CaptainLooks()
    {
        this["NameShade"] = new(320, 96, (canvas, box, _) =>
        {
            using var paint = Radial(box, Colours.Deep);
            canvas.DrawRect(box, paint);
        });
        this["CaptainRays"] = new(800, 800, (canvas, box, _) =>
        {
            using var paint = Radial(box, SKColors.White.Fade(0.4f));
            for (var i = 0; i < Rays; i++)
            {
                canvas.DrawArc(box, 360f * i / Rays, i % 2 == 0 ? 12 : 6, useCenter: true, paint);
            }
        });
    }

    private static SKPaint Radial(SKRect box, SKColor colour)
    {
        var toBox = SKMatrix.CreateScale(box.Width / 2, box.Height / 2).PostConcat(SKMatrix.CreateTranslation(box.MidX, box.MidY));
        using var shader = SKShader.CreateRadialGradient(
            SKPoint.Empty, 1, [colour, colour.WithAlpha((byte)(colour.Alpha * 0.8f)), colour.WithAlpha(0)], [0, 0.5f, 1],
                SKShaderTileMode.Clamp, toBox);
        return new() { Shader = shader, IsAntialias = true, IsDither = true };
    }
}
