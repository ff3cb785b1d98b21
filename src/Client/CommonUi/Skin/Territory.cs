using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Client.CommonUi;

/// <summary>
/// The land of one league on the galaxy map: a soft shape that flows around its systems and gives way to others.
/// It is costly; draw it into an image and renew that only when a system changes hands.
/// </summary>
public static class Territory
{
    private const int MostPlaces = 96;

    // Every system spreads influence; the border runs where that of the league is strong enough.
    private const string Code = """
        uniform float3 places[96];
        uniform float reach;
        uniform float4 colour;

        half4 main(float2 pixel) {
            float strength = 0;
            float2 slope = float2(0);
            for (int i = 0; i < 96; i++) {
                float2 way = pixel - places[i].xy;
                float share = places[i].z * exp(-dot(way, way) / (2 * reach * reach));
                strength += share;
                slope -= way * share / (reach * reach);
            }
            float inside = (strength - 0.34) / max(length(slope), 0.0001);
            float border = 1 - smoothstep(0.6, 1.8, abs(inside - 1));
            float land = clamp(inside + 0.5, 0, 1) * (0.08 + 0.26 * exp(-max(inside, 0) / 12));
            return half4(half3(colour.rgb), 1) * half(max(border * 0.8, land));
        }
        """;

    private static readonly SKRuntimeEffect Effect = SKRuntimeEffect.CreateShader(Code, out var errors)
        ?? throw new InvalidOperationException(errors);

    /// <param name="held">Systems of the league.</param>
    /// <param name="others">All other systems; they push the border back.</param>
    /// <param name="reach">How far a single system carries, in pixels.</param>
    public static void Draw(SKCanvas canvas, SKRect box, IEnumerable<SKPoint> held, IEnumerable<SKPoint> others, float reach, SKColor colour)
    {
        var places = new float[MostPlaces * 3];
        var i = 0;
        foreach (var (place, weight) in held.Select(p => (p, 1f)).Concat(others.Select(p => (p, -0.8f))).Take(MostPlaces))
        {
            (places[i], places[i + 1], places[i + 2]) = (place.X, place.Y, weight);
            i += 3;
        }

        using var uniforms = new SKRuntimeEffectUniforms(Effect);
        uniforms["places"] = places;
        uniforms["reach"] = reach;
        uniforms["colour"] = new[] { colour.Red / 255f, colour.Green / 255f, colour.Blue / 255f, 1 };
        using var shader = Effect.ToShader(uniforms);
        using var paint = new SKPaint { Shader = shader };
        canvas.DrawRect(box, paint);
    }
}
