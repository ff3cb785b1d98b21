using SkiaSharp;

namespace Voidrim.Art.Names;

/// <summary>
/// Films of battle and of the maps. Weapons and skills name theirs by a word and a number; the number chooses colour and size.
/// </summary>
internal static class EffectNames
{
    private static readonly SKColor Cyan = Palette.Cyan, Amber = Palette.Amber;
    private static readonly SKColor[] Colours =
    [
        Cyan, Amber, new(0xFFFF5A48), new(0xFF7CFF6A), new(0xFFC07AFF), new(0xFFFFFFFF), new(0xFF4A7AFF), new(0xFFFF7ACF),
    ];
    private static readonly SKColor[] Cool = [Cyan, new(0xFF7AE8FF), new(0xFF4AF0D0), new(0xFF5A9AFF), new(0xFF8A8AFF)];
    private static readonly SKColor[] Warm = [new(0xFFFF7A30), Amber, new(0xFFFF4A38), new(0xFFFF9A2A), new(0xFFFF4A6A)];

    public static readonly Dictionary<string, MotionRule> Rules = new()
    {
        // What flies. A beam is drawn from a body that repeats and a head where it hits.
        ["Bullet"] = name => Of(EffectKind.Bullet, 40 + (name[0] % 4 * 8), Colour(name)),
        ["Shot"] = name => Of(EffectKind.Bullet, 40 + (name[0] % 4 * 8), Colour(name)),
        ["Rail"] = name => Of(EffectKind.EngineTrail, 90, Colour(name)) with { Loops = true },
        ["Plasma"] = name => Of(EffectKind.BeamHead, 40 + (name[0] % 3 * 10), Colour(name)) with { Loops = true },
        ["Missile"] = Missile,
        ["Torpedo"] = Missile,
        ["MapBuild_Missile"] = Missile,
        ["Laser"] = name =>
            Of(name.Tail.Equals("head", StringComparison.OrdinalIgnoreCase) ? EffectKind.BeamHead : EffectKind.BeamBody, 128,
                Colour(name)) with { Loops = true },
        ["Laser_Hit"] = name => Of(EffectKind.BeamHead, 72, Colour(name)) with { Loops = true },
        ["Muzzle"] = name => Of(EffectKind.MuzzleFlash, 64, Colour(name)) with { PerSecond = 24 },
        ["FirePoint"] = name => Of(EffectKind.MuzzleFlash, 64, Colour(name)) with { PerSecond = 24 },
        ["Trail"] = name => Of(EffectKind.EngineTrail, 96, Colour(name)) with { Loops = true },
        ["shipFire"] = name => Of(EffectKind.EngineTrail, 160, Colour(name)) with { Height = 72, Loops = true },

        // What blows up: 0 to 9 from fighter to cruiser and again, from 100 on stations and cities.
        ["Bomb"] = Bomb,
        ["UiBomb"] = Bomb,
        ["Explosion"] = Bomb,
        ["ItemMeteoriteEff"] = _ => Of(EffectKind.Explosion, 160, Amber),
        ["Smoke"] = name => Of(EffectKind.Smoke, 96 + (name[0] % 3 * 32), SKColors.White) with { Glows = false, PerSecond = 10 },
        ["ShieldHit"] = name => Of(EffectKind.ShieldHit, 160, Colour(name)),
        ["BattleEffect"] = _ => Of(EffectKind.Explosion, 96, Amber) with { Loops = true, PerSecond = 12 },

        // What lives on the maps and in the city.
        ["CityShield"] = _ => Of(EffectKind.Dome, 220, Cyan) with { Loops = true, PerSecond = 8 },
        ["CampRadar"] = _ => Of(EffectKind.Radar, 180, Palette.Good) with { Loops = true },
        ["ScenRadar"] = _ => Of(EffectKind.Radar, 180, Cyan) with { Loops = true },
        ["CollectMine"] = _ => Of(EffectKind.MiningBeam, 96, Cyan) with { Loops = true, PerSecond = 12 },
        ["ItemWorldMapMining"] = _ => Of(EffectKind.MiningBeam, 96, Cyan) with { Loops = true, PerSecond = 12 },
        ["Eff_Send"] = _ => Of(EffectKind.Whirl, 180, Cyan),
        ["ItemTransferEff"] = _ => Of(EffectKind.Whirl, 220, new SKColor(0xFFA86AFF)),
        ["Camp_Event"] = name => Of(EffectKind.Whirl, 140, Camps.Colour(name[0])) with { Loops = true },
        ["repairEffect"] = _ => Of(EffectKind.Weld, 96, Amber) with { Loops = true },
        ["ResourceEff"] = name =>
            Of(EffectKind.Rise, 128, name[0] == 1 ? new SKColor(0xFFB8D4F0) : new SKColor(0xFFB06AFF)) with { Loops = true },
        ["MyCityTip"] = _ => Of(EffectKind.BuffRing, 200, Cyan) with { Loops = true },

        // What answers the player.
        ["ClickFrame"] = _ => Of(EffectKind.ShockRing, 96, Cyan) with { PerSecond = 24 },
        ["chooseEff"] = _ => Of(EffectKind.BuffRing, 128, Cyan) with { Loops = true },
        ["Guide"] = _ => Of(EffectKind.ShockRing, 128, Amber) with { Loops = true },
        ["ItemRigLvUpEff"] = LevelUp,
        ["RigLvUpEffect"] = LevelUp,
        ["ItemHeroLevelUp"] = LevelUp,
        ["ItemCoreDeviceWinUpgradeEff"] = LevelUp,
        ["TaskFinishEffect"] = _ => Of(EffectKind.BeamHead, 200, Amber),
        ["ItemLeagueGiftWinGiftEff"] = _ => Of(EffectKind.Rise, 200, Palette.Good),
        ["ItemMissionCompletedLight"] = _ => Of(EffectKind.Glow, 64, Amber),
    };

    /// <summary>"Bullet_3@Own" has a cool colour and "Bullet_3@Hostile" a warm one, so that it is seen whose fire it is.</summary>
    public static SKColor Colour(PictureName name) => name.View switch
    {
        nameof(Side.Own) => Cool[name[0] % Cool.Length],
        nameof(Side.Hostile) => Warm[name[0] % Warm.Length],
        _ => Colours[name[0] % Colours.Length],
    };

    /// <summary>The same for buildings, ships, captains and cores: whoever has seen it once knows what has happened.</summary>
    private static Motion LevelUp(PictureName name) => Of(EffectKind.Rise, 300, Amber);

    private static Motion Missile(PictureName name) => Of(EffectKind.Missile, 48 + (name[0] % 4 * 10), Colour(name)) with { Glows = false };

    private static Motion Bomb(PictureName name)
    {
        var size = name[0] >= 100 ? 260 + (name[0] % 4 * 40) : 64 + (name[0] % 10 * 14);
        return Of(EffectKind.Explosion, size, Colours[(name[0] + 1) % Colours.Length]) with { PerSecond = name[0] >= 100 ? 12 : 18 };
    }

    public static Motion Of(EffectKind kind, int width, SKColor colour) =>
        new(width, (int)(width * Effect.Proportion(kind)), Effect.Frames(kind),
            (frame, pixelsWide, pixelsHigh) => Effect.Draw(kind, frame, pixelsWide, pixelsHigh, colour));
}
