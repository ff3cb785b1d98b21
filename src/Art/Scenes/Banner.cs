/*
 * Paints three layers with one shared paint, whose settings change between them: a diagonal
 * gradient, five leaning bars of light, and a thin line along the lower edge.
 */
using SkiaSharp;

namespace Voidrim.Art;

/// <summary>A ground for a title or a row: a dark field with slanted light in one colour.</summary>
public static class Banner
{
    public static SKImage Draw(SKColor colour, int width, int height) => Picture.Draw(width, height, canvas =>
    {
        using var ground = SKShader.CreateLinearGradient(new(0, 0), new(width, height),
            [colour.Darker(0.35f), colour.Darker(0.7f), new SKColor(0xFF0C1728)], [0, 0.45f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = ground, IsDither = true };
        canvas.DrawRect(0, 0, width, height, paint);
        var slant = height * 0.5f;
        for (var i = 0; i < 5; i++)
        {
            // The left side runs from left + slant above to left - slant below, a lean of 45
            // degrees. At 1000 by 100 the second bar is 60 wide and goes from 280 above to 180
            // below.
            float left = (width * (0.08f + (i * 0.2f))) - slant, wide = width * (0.03f + (i % 3 * 0.03f));
            using var builder = new SKPathBuilder();
            builder.AddPoly([new(left + slant, 0), new(left + slant + wide, 0), new(left + wide - slant, height),
                new(left - slant, height)], true);
            using var bar = builder.Detach();
            using var light = SKShader.CreateLinearGradient(
                new(0, 0), new(0, height), [colour.Lighter(0.4f).Fade(0.2f), colour.Fade(0.02f)], SKShaderTileMode.Clamp);
            paint.Shader = light;
            canvas.DrawPath(bar, paint);
        }

        // A shader left in place would hide the colour set next.
        paint.Shader = null;
        paint.Color = colour.Lighter(0.4f).Fade(0.8f);
        // At a height of 30 the share is only 0.75, so the line is held at one pixel.
        canvas.DrawRect(0, height - MathF.Max(1, height * 0.025f), width, MathF.Max(1, height * 0.025f), paint);
    });
}
