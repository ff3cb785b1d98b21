/*
 * Paints small battle pictures onto a canvas that the caller owns, each at fixed pixel
 * coordinates, so the canvas has to be large enough for the shape: 64 by 6 for the bar, 96 by 64
 * for the ground. Angular shapes get their path from Polygon, and the minus, plus and times signs
 * from Sign. Those helpers hand over a new path, which the drawing method disposes. Nothing is
 * kept between calls, but Mine leaves its canvas translated.
 */
using SkiaSharp;
using Voidrim.Art.Items;

namespace Voidrim.Art.Effects;

/// <summary>The small things of a battle that are drawn with strokes.</summary>
internal static class BattleMarks
{
    public static void Bar(SKCanvas canvas)
    {
        using var shade =
            SKShader.CreateLinearGradient(new(0, 0), new(0, 6), [SKColors.White, new SKColor(0xFFB0B0B0)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = shade };
        using var shape = Polygon([new(3, 0), new(64, 0), new(64, 3), new(61, 6), new(0, 6), new(0, 3)]);
        canvas.DrawPath(shape, paint);
    }

    public static void Dot(SKCanvas canvas)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White };
        canvas.DrawCircle(4, 4, 3.4f, paint);
    }

    /// <summary>What a hull stands on, with its bow to the right.</summary>
    public static void Ground(SKCanvas canvas)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White };
        canvas.DrawRoundRect(SKRect.Create(1, 1, 94, 62), 31, 31, paint);
    }

    public static void Shard(SKCanvas canvas)
    {
        // The stops keep the first 70 percent of the diagonal grey and leave orange for the lower
        // right. The corner at (17, 20) lies 0.91 along it, about two thirds of the way to orange.
        using var shade = SKShader.CreateLinearGradient(new(4, 4), new(20, 20), [new(0xFF9AA2AE), new(0xFF3A3436), new(0xFFFF8A30)],
            [0, 0.7f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = shade };
        using var shape = Polygon([new(2, 9), new(12, 4), new(15, 9), new(22, 11), new(17, 20), new(11, 15), new(5, 17)]);
        canvas.DrawPath(shape, paint);
    }

    /// <summary>White in a dark rim, to be read on any ground. After the ten digits come minus, plus and times.</summary>
    public static void Digit(SKCanvas canvas, int digit)
    {
        // 10 becomes Sign(0), the minus, 11 the plus and 12 the times.
        using var shape = digit < 10 ? Digits.Path(digit, new(7, 10), 14, 8.6f) : Sign(digit - 10);
        using var paint = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 2.6f, StrokeJoin = SKStrokeJoin.Round,
            Color = Palette.SpaceDark };
        canvas.DrawPath(shape, paint);
        // The fill must come second: it covers the inner half of the stroke and leaves a rim 1.3
        // wide outside the shape.
        paint.IsStroke = false;
        paint.Color = SKColors.White;
        canvas.DrawPath(shape, paint);
    }

    /// <summary>A dark ball with horns, and a lamp in the colour of its side.</summary>
    public static void Mine(SKCanvas canvas, SKColor lamp)
    {
        using var paint = new SKPaint { IsAntialias = true, StrokeWidth = 4.5f, StrokeCap = SKStrokeCap.Round };
        canvas.Translate(32, 32);
        for (var i = 0; i < 8; i++)
        {
            paint.Color = new SKColor(0xFF8A94A2);
            canvas.DrawLine(14, 0, 26, 0, paint);
            paint.Color = lamp;
            canvas.DrawCircle(27, 0, 2.6f, paint);
            // Eight turns of 45 degrees make a full circle, so the highlight of the ball, drawn
            // after them, still sits at the upper left.
            canvas.RotateDegrees(45);
        }

        using var ball =
            SKShader.CreateRadialGradient(new(-7, -8), 30, [new(0xFFB4BECC), new(0xFF46505E), new(0xFF141A24)], SKShaderTileMode.Clamp);
        // The shader now gives the colours; the paint's own colour, still the lamp's, adds only
        // its alpha. The ball has radius 19 and covers the inner ends of the horns, which begin at
        // 14.
        paint.Shader = ball;
        canvas.DrawCircle(0, 0, 19, paint);
        using var glow =
            SKShader.CreateRadialGradient(default, 11, [SKColors.White, lamp, lamp.Fade(0)], [0, 0.4f, 1], SKShaderTileMode.Clamp);
        paint.Shader = glow;
        canvas.DrawCircle(0, 0, 11, paint);
    }

    private static SKPath Sign(int kind)
    {
        using var builder = new SKPathBuilder();
        builder.AddRect(SKRect.Create(3, 8.8f, 8, 2.4f));
        if (kind > 0)
        {
            builder.AddRect(SKRect.Create(5.8f, 6, 2.4f, 8));
        }

        var path = builder.Detach();
        // Both bars are centred on (7, 10), so turning them about that point makes the plus a
        // times sign without moving it.
        path.Transform(SKMatrix.CreateRotationDegrees(kind == 2 ? 45 : 0, 7, 10));
        return path;
    }

    private static SKPath Polygon(SKPoint[] corners)
    {
        using var builder = new SKPathBuilder();
        builder.AddPoly(corners, true);
        return builder.Detach();
    }
}
