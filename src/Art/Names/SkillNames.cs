/*
 * Turns the names of skills, sciences, effects, buffs, policies, tactics and jobs into recipes for
 * square icons. A skill is looked up in OfShips first, and a number without an entry goes to Draw,
 * which works out symbol, colour and aura from the number alone. Sciences, effects, buffs and
 * policies go through Sign, which differs between them only in colour and gets its symbol from
 * IconOf. Apart from tactics, which use Items.Tactic, the icons are painted by Sigil.Draw. The
 * colour tables hold no alpha, so each colour has to pass through WithAlpha(255) or it would be
 * transparent.
 */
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

    /// <summary>
    /// Draw takes the row with number % 6, so there must be six rows, and their order decides what
    /// kind a number is. The length of a row is read where it is used and may change, though that
    /// moves the numbers at which its symbols return.
    /// </summary>
    private static readonly (uint Colour, uint Second, MaterialIconKind[] Icons)[] Kinds =
    [
        (0x3E8BFF, 0x3ED0FF,
            [Shield, ShieldStar, HexagonMultiple, ShieldHalfFull, ShieldSword, Wall, ShieldSun, ShieldCross, Castle, ShieldCrown,
                ShieldMoon, DiamondStone]),
        (0xFF5A2A, 0xFF9A2A,
            [SwordCross, Meteor, Crosshairs, Nuke, RocketLaunch, Sword, Fire, AxeBattle, Bullseye, FlashAlert, Skull, Bomb]),
        (0xA04AFF, 0xE04AE0,
            [AccessPoint, Waves, Radar, WeatherTornado, Waveform, Broadcast, Blur, WeatherHurricane, SineWave, Atom, VectorRadius, Pulse]),
        (0x2FD072, 0x8AD82F,
            [HeartPulse, HammerWrench, Recycle, MedicalBag, Leaf, Wrench, HeartPlus, BatteryPlus, Autorenew, Bandage, Water, HomePlus]),
        (0x1FC0B0, 0x5A8ACF,
            [SpiderWeb, Snowflake, Anchor, MaterialIconKind.Lock, TimerSand, Magnet, LinkVariant, EyeOff, SnowflakeAlert, CircleSlice4,
                Fence, Ghost]),
        (0xFFC02A, 0xFFE04A,
            [Flag, ChevronTripleUp, Crown, Bullhorn, Speedometer, StarShooting, LightningBolt, AccountGroup, FastForward, Medal,
                WeatherSunny, Infinity]),
    ];

    /// <summary>
    /// The skills of ships show what they do, in the colour of their light in battle; 101 to 112 the number that they raise.
    /// </summary>
    private static readonly Dictionary<int, (MaterialIconKind Icon, uint Colour)> OfShips = new()
    {
        [1] = (RocketLaunch, 0xFF9A2A), [2] = (BowArrow, 0xFF5A2A), [3] = (Bandage, 0x2FD072), [4] = (Snail, 0xA04AFF),
        [5] = (ShieldStar, 0x3ED0FF), [6] = (HexagonOutline, 0x3E8BFF), [7] = (Fire, 0xFF5A2A), [8] = (Nuke, 0xFF9A2A),
        [10] = (WifiOff, 0x5A8ACF), [11] = (Bugle, 0xFFC02A), [12] = (WeatherNight, 0x5A5ACF), [13] = (Ghost, 0x5A8ACF),
        [14] = (Magnet, 0x2FD072), [15] = (Quadcopter, 0x2FD072), [16] = (SpiderWeb, 0x1FC0B0), [18] = (Speedometer, 0x3E8BFF),
        [19] = (Meteor, 0xFF3A2A), [20] = (Flare, 0xFFC02A), [21] = (Recycle, 0x8AD82F), [22] = (AccessPoint, 0xA04AFF),
        [24] = (LinkVariant, 0xE04AE0), [25] = (Crosshairs, 0xFF3A2A), [26] = (Waveform, 0xFFC02A), [27] = (HeartPlus, 0x1FC0B0),
        [28] = (LightningBolt, 0xA04AFF), [2030] = (WeatherLightning, 0xFF9A2A), [2102] = (BatteryPlus, 0x8AD82F),
        [2110] = (Pulse, 0xA04AFF), [2117] = (StarFourPoints, 0xFFE04A), [2120] = (WeatherFog, 0x5A8ACF), [2223] = (Mine, 0xFF5A2A),
        [2224] = (Mine, 0xFFC02A), [2225] = (Eye, 0xA04AFF),
        [101] = (SwordCross, 0xFF5A2A), [102] = (Wall, 0x2FD072), [103] = (Bullseye, 0xFFC02A), [104] = (WeatherWindy, 0x1FC0B0),
        [105] = (FastForward, 0x3ED0FF), [106] = (Radar, 0xA04AFF), [107] = (Autorenew, 0xFF9A2A), [108] = (Shield, 0x3E8BFF),
        [109] = (Airplane, 0xFF3A2A), [110] = (ShieldAirplane, 0x8AD82F), [111] = (PackageVariantClosed, 0xFFE04A),
        [112] = (Pickaxe, 0xE04AE0),
    };

    /// <summary>
    /// Counted from 0, unlike Jobs: Eff_0 is SwordCross and Eff_24 is SwordCross again. Five rules
    /// share the list, so a changed order shows in sciences, effects, buffs, policies and tactics
    /// alike.
    /// </summary>
    private static readonly MaterialIconKind[] Effects =
    [
        SwordCross, Shield, Speedometer, HeartPulse, Crosshairs, Target, Pickaxe, Atom, Cash, HammerWrench, ClockFast, AccountGroup, Radar,
        Warehouse,
        RocketLaunch, LightningBolt, Engine, Airplane, Flask, ChartLine, Fire, Orbit, Magnet, Wall,
    ];

    private static readonly (MaterialIconKind Icon, uint Colour)[] Jobs =
    [
        (Radar, 0x2FC8F0), (PackageVariant, 0x8A4AFF), (HammerWrench, 0xFFB547), (Lifebuoy, 0x46C714), (Crosshairs, 0xFF5A2A),
    ];

    /// <summary>
    /// Skill 9 has no entry in OfShips, so Draw gives it the second symbol of the cure row,
    /// HammerWrench. SpecialSkills differs from that way only by its shift of 3, which moves the
    /// aura. Tactics_ passes its number on only beside a spelled symbol; without one the number has
    /// already chosen the symbol, and 0 is passed.
    /// </summary>
    public static readonly Dictionary<string, Rule> Rules = new()
    {
        ["skill"] = name => OfShips.TryGetValue(name[0], out var own)
            ? Recipes.Square(Size, size => Sigil.Draw(own.Icon, new SKColor(own.Colour).WithAlpha(255), (Aura)(name[0] % 8), name[0], size))
            : Draw(name[0], 0),
        ["SpecialSkills"] = name => Draw(name[0], 3),

        // The last number is a science's state: 0 locked, 1 open, 2 raised.
        ["Science_"] = Science,

        // "Eff_Rocket_2", or the symbol in the number's turn.
        ["Eff_"] = name => Sign(name, Effects, 0x2FB8E8),
        ["Buff_"] = name => Sign(name, Effects, 0x2FD072),
        ["Tactics_"] = name => IconOf(name, Effects) is { } icon
            ? Recipes.Square(Size, size => Items.Tactic.Draw(icon, name.Kind.Length == 0 ? 0 : name[0], size))
            : null,
        ["Policy_"] = name => Sign(name, Effects, 0xB06AFF),
        ["JobIcon"] = Job,
        ["Job"] = Job,
    };

    private static PictureRecipe Job(PictureName name)
    {
        // Jobs count from 1, and 6 is Radar again. The number itself still goes to Sigil.Draw, so
        // 1 and 6 differ in that argument.
        var (icon, colour) = Jobs[Math.Max(0, name[0] - 1) % Jobs.Length];
        return Recipes.Square(Size, size => Sigil.Draw(icon, new SKColor(colour).WithAlpha(255), Aura.Orbits, name[0], size));
    }

    private static PictureRecipe? Science(PictureName name)
    {
        // A science without numbers counts as raised, and so does any state other than 0 and 1. If
        // the name spells no symbol and has a single number, that number sets both the symbol and
        // the state.
        var state = name.Count == 0 ? 2 : name[name.Count - 1];
        return Sign(name, Effects, state switch { 0 => 0x6A7688u, 1 => 0x2F8AE8u, _ => 0x2FE0C8u });
    }

    /// <summary>
    /// Null means that the word is no known symbol; both callers pass it on as a missing picture.
    /// </summary>
    private static MaterialIconKind? IconOf(PictureName name, MaterialIconKind[] icons) =>
        name.Kind.Length == 0 ? icons[name[0] % icons.Length] : SignNames.Read(name.Kind);

    private static PictureRecipe? Sign(PictureName name, MaterialIconKind[] icons, uint colour)
    {
        // The length of the word stands in for a number, so that spelled symbols do not all share
        // one aura: Eff_Rocket_2 gives 6 + 2 = 8 and aura 0. Words of equal length with the same
        // number do share it. Without a word the length is 0 and the number counts alone.
        var turn = name.Kind.Length + name[0];
        return IconOf(name, icons) is { } known
            ? Recipes.Square(Size, size => Sigil.Draw(known, new SKColor(colour).WithAlpha(255), (Aura)(turn % 8), turn, size))
            : null;
    }

    /// <summary>With every six numbers the symbol changes, then the light behind it and the shade.</summary>
    private static PictureRecipe Draw(int number, int shift)
    {
        // Number 75 is in row 3, cure, with turn 12 and round 1. Its symbol is the first one
        // again, as for number 3, but 12 + 1 is odd and picks the second colour, and the aura is
        // (36 + 3 + 0 + 1) % 8 = 0 where number 3 has 3. Without round the colour would repeat
        // too, because a row has an even count of 12 symbols.
        var (first, second, icons) = Kinds[number % 6];
        int turn = number / 6, round = turn / icons.Length;
        var colour = new SKColor((turn + round) % 2 == 0 ? first : second).WithAlpha(255);
        var aura = (Aura)(((turn * 3) + (number % 6) + shift + round) % 8);
        return Recipes.Square(Size, size => Sigil.Draw(icons[turn % icons.Length], colour, aura, number, size));
    }
}
