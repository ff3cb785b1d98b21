using System.Numerics;
using SkiaSharp;
using Voidrim.Art.Solids;

namespace Voidrim.Art.Items;

/// <summary>For things that lie flat: points as the viewer sees them, to the right and up from the middle.</summary>
internal static class Relief
{
    public static readonly Finish Paper = new(0xE8EEF4) { Gloss = 0.3f };
    public static readonly Finish Parchment = new(0xDCC898) { Gloss = 0.1f };
    public static readonly Finish Wood = new(0x8A5632) { Gloss = 0.3f };

    public static Vector3 At(float right, float up, float height = 0.5f) => new(-up, right, height);

    public static Vector2[] Shape(params ReadOnlySpan<(float Right, float Up)> points)
    {
        var outline = new Vector2[points.Length];
        for (var i = 0; i < points.Length; i++)
        {
            outline[i] = new(-points[i].Up, points[i].Right);
        }

        return outline;
    }

    /// <summary>Half a shape, given from top to bottom on the right side, and its mirror image.</summary>
    public static Vector2[] Even(params ReadOnlySpan<(float Right, float Up)> half)
    {
        List<(float, float)> points = [.. half];
        for (var i = half.Length - 1; i >= 0; i--)
        {
            if (half[i].Right > 0.001f)
            {
                points.Add((-half[i].Right, half[i].Up));
            }
        }

        return Shape([.. points]);
    }

    /// <summary>A star with any number of points, one of them up.</summary>
    public static Vector2[] Star(int points, float outer, float inner, float right = 0, float up = 0)
    {
        var outline = new Vector2[points * 2];
        for (var i = 0; i < outline.Length; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.PI * i / points);
            var reach = i % 2 == 0 ? outer : inner;
            outline[i] = new(-up - (cos * reach), right + (sin * reach));
        }

        return outline;
    }

    public static Finish Glowing(SKColor colour, float glow = 0.3f) => new(colour) { Gloss = 1.5f, Glow = colour.Rgb() * glow };

    public static Finish Painted(SKColor colour) => new(colour) { Gloss = 0.8f };
}
