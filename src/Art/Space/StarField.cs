/*
 * Draws stars straight onto a canvas, with each random choice taken from the caller's generator.
 * Paint makes plain dots; PaintBright picks place, reach and colour, then builds each star from
 * two glows and two crossed rays. Glows and rays are added to what lies below, so they only
 * brighten it. The order of the random draws decides the picture that a seed gives.
 */
using SkiaSharp;

namespace Voidrim.Art.Space;

/// <summary>Strews stars over a picture, many faint and few bright ones.</summary>
internal static class StarField
{
    private static readonly SKColor[] Colours = [new(0xFFFFFFFF), new(0xFFCFE4FF), new(0xFFA9CCFF), new(0xFFFFE9C9), new(0xFFFFC9A0)];

    public static void Paint(SKCanvas canvas, Rng rng, int width, int height, int count, float size)
    {
        using var paint = new SKPaint { IsAntialias = true };
        for (var i = 0; i < count; i++)
        {
            // The power makes most stars faint: a draw of 0.5 becomes 0.09, which gives an opacity
            // of about 0.32 and a radius of 0.43 times the size.
            var bright = MathF.Pow(rng.Next(), 3.5f);
            paint.Color = rng.Pick(Colours).Fade(0.25f + (0.75f * bright));
            canvas.DrawCircle(rng.Range(0, width), rng.Range(0, height), size * (0.35f + (0.9f * bright)), paint);
        }
    }

    /// <summary>Bright stars with a halo and thin rays, kept away from the edges so that the picture still tiles.</summary>
    public static void PaintBright(SKCanvas canvas, Rng rng, int width, int height, int count, float size)
    {
        for (var i = 0; i < count; i++)
        {
            var reach = size * rng.Range(0.5f, 1.2f);
            // Both sides must be longer than twice the reach, or the range turns around. With size
            // 26 the reach can come to 31.2 pixels, so a side needs more than 62.4.
            float x = rng.Range(reach, width - reach), y = rng.Range(reach, height - reach);
            PaintBright(canvas, x, y, reach, rng.Pick(Colours));
        }
    }

    public static void PaintBright(SKCanvas canvas, float x, float y, float reach, SKColor colour)
    {
        Glow(canvas, x, y, reach, colour, 0.4f);
        Glow(canvas, x, y, reach * 0.16f, SKColors.White, 1);
        Ray(canvas, x, y, reach, reach * 0.022f, colour);
        Ray(canvas, x, y, reach * 0.022f, reach, colour);
    }

    private static void Glow(SKCanvas canvas, float x, float y, float radius, SKColor colour, float strength)
    {
        using var shader = SKShader.CreateRadialGradient(
            new SKPoint(x, y), radius, [colour.Fade(strength), colour.Fade(strength * 0.22f), colour.Fade(0)], [0, 0.3f, 1],
            SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader, BlendMode = SKBlendMode.Plus };
        canvas.DrawCircle(x, y, radius, paint);
    }

    private static void Ray(SKCanvas canvas, float x, float y, float halfWidth, float halfHeight, SKColor colour)
    {
        var reach = MathF.Max(halfWidth, halfHeight);
        // The gradient is round and as wide as the longer half, so the ray fades out towards its
        // tips.
        using var shader = SKShader.CreateRadialGradient(
            new SKPoint(x, y), reach, [colour.Fade(0.9f), colour.Fade(0)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader, BlendMode = SKBlendMode.Plus, IsAntialias = true };
        canvas.DrawOval(x, y, halfWidth, halfHeight, paint);
    }
}
