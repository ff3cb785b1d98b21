using SkiaSharp;

namespace Voidrim.Art.Names;

/// <summary>Films of battle and of the maps, by word and number.</summary>
internal static class EffectNames
{
    public static readonly Dictionary<string, MotionRule> Rules = new()
    {
        ["Bomb"] = name => Of(EffectKind.Explosion, 64 + (name[0] % 10 * 16), Palette.Amber),
        ["ResourceEff"] = _ => Of(EffectKind.ShockRing, 160, Palette.Cyan),
    };

    private static Motion Of(EffectKind kind, int width, SKColor colour) =>
        new(width, (int)(width * Effect.Proportion(kind)), Effect.Frames(kind), (frame, pixels, _) => Effect.Draw(kind, frame, pixels, colour));
}
