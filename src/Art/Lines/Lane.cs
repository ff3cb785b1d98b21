using SkiaSharp;

namespace Voidrim.Art;

/// <summary>What a lane between two places looks like.</summary>
public enum LaneKind
{
    /// <summary>Arrows that march to the right.</summary>
    March,

    /// <summary>A bright line with a soft edge.</summary>
    Beam,

    /// <summary>Faint dashes.</summary>
    Dashes,
}

/// <summary>Pieces of lanes. They join at their left and right edges, so a lane of any length is a row of them.</summary>
public static class Lane
{
    public static SKImage Draw(LaneKind kind, SKColor colour, int width, int height) => Picture.Draw(width, height, canvas =>
    {
        var middle = height / 2f;
        using var glow = SKShader.CreateLinearGradient(
            new(0, 0), new(0, height), [colour.Fade(0), colour.Fade(kind == LaneKind.Beam ? 0.5f : 0.16f), colour.Fade(0)],
            SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = glow };
        canvas.DrawRect(0, 0, width, height, paint);
        paint.Shader = null;
        switch (kind)
        {
            case LaneKind.Beam:
                paint.Color = colour.Lighter(0.5f);
                canvas.DrawRect(0, middle - (height * 0.09f), width, height * 0.18f, paint);
                break;
            case LaneKind.Dashes:
                paint.Color = colour.Fade(0.75f);
                canvas.DrawRect(width * 0.2f, middle - (height * 0.12f), width * 0.6f, height * 0.24f, paint);
                break;
            default:
                paint.IsAntialias = true;
                paint.Color = colour.Lighter(0.25f);
                using (var arrow = new SKPathBuilder())
                {
                    float left = width * 0.28f, tip = width * 0.62f, deep = width * 0.2f, half = height * 0.34f;
                    arrow.AddPoly([new(left, middle - half), new(left + deep, middle - half), new(tip + deep, middle),
                        new(left + deep, middle + half), new(left, middle + half), new(tip, middle)], true);
                    using var path = arrow.Detach();
                    canvas.DrawPath(path, paint);
                }

                break;
        }
    });
}
