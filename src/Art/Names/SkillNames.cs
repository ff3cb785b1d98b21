using Material.Icons;
using SkiaSharp;
using static Material.Icons.MaterialIconKind;

namespace Voidrim.Art.Names;

/// <summary>
/// Skills by number. Six kinds follow each other, the same as in their sounds: shield, strike, wave, cure, snare and rally.
/// </summary>
internal static class SkillNames
{
    private const int Size = 96;

    private static readonly (uint Colour, uint Second, MaterialIconKind[] Icons)[] Kinds =
    [
        (0x3E8BFF, 0x3ED0FF, [Shield, ShieldStar, HexagonMultiple, ShieldHalfFull, ShieldSword, Wall, ShieldSun, ShieldCross, Castle, ShieldCrown, ShieldMoon, DiamondStone]),
        (0xFF5A2A, 0xFF9A2A, [SwordCross, Meteor, Crosshairs, Nuke, RocketLaunch, Sword, Fire, AxeBattle, Bullseye, FlashAlert, Skull, Bomb]),
        (0xA04AFF, 0xE04AE0, [AccessPoint, Waves, Radar, WeatherTornado, Waveform, Broadcast, Blur, WeatherHurricane, SineWave, Atom, VectorRadius, Pulse]),
        (0x2FD072, 0x8AD82F, [HeartPulse, HammerWrench, Recycle, MedicalBag, Leaf, Wrench, HeartPlus, BatteryPlus, Autorenew, Bandage, Water, HomePlus]),
        (0x1FC0B0, 0x5A8ACF, [SpiderWeb, Snowflake, Anchor, MaterialIconKind.Lock, TimerSand, Magnet, LinkVariant, EyeOff, SnowflakeAlert, CircleSlice4, Fence, Ghost]),
        (0xFFC02A, 0xFFE04A, [Flag, ChevronTripleUp, Crown, Bullhorn, Speedometer, StarShooting, LightningBolt, AccountGroup, FastForward, Medal, WeatherSunny, Infinity]),
    ];

    public static readonly Dictionary<string, Rule> Rules = new()
    {
        ["skill"] = name => Draw(name[0], 0),
        ["SpecialSkills"] = name => Draw(name[0], 3),
    };

    /// <summary>With every six numbers the symbol changes, then the light behind it and the shade.</summary>
    private static PictureRecipe Draw(int number, int shift)
    {
        var (first, second, icons) = Kinds[number % 6];
        int turn = number / 6, round = turn / icons.Length;
        var colour = new SKColor((turn + round) % 2 == 0 ? first : second).WithAlpha(255);
        var aura = (Aura)(((turn * 3) + (number % 6) + shift + round) % 8);
        return Recipes.Square(Size, size => Sigil.Draw(icons[turn % icons.Length], colour, aura, number, size));
    }
}
