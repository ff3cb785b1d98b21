using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Rows of <see cref="eff_config"/> that the rules name.</summary>
public static class EffectId
{
    public const int RoomForShips = 7;
    public const int RoomForCaptains = 8;
    public const int BuildSpeed = 9;
    public const int RepairSpeed = 10;
    public const int ResearchSpeed = 11;
    public const int FleetsOut = 12;
    public const int StationHull = 15;
    public const int TradeShips = 16;
    public const int Gathering = 17;
    public const int Cargo = 18;
    public const int SpyReports = 19;
    public const int SafeStock = 20;

    public const int LeagueBuildSpeed = 51;
    public const int LeagueGathering = 52;
    public const int LeagueAttack = 53;
    public const int LeagueReduction = 54;
    public const int LeagueTravelSpeed = 55;
    public const int MetalYield = 61;
    public const int ParticleYield = 62;
    public const int TradeProfit = 63;
    public const int CaptainExp = 64;

    private const int FirstStat = 21, FirstAttack = 31, FirstHull = 41;

    /// <summary>The effect that raises a number of all ships.</summary>
    public static int For(Stat stat) => stat <= Stat.FighterHull
        ? FirstStat + (int)stat
        : throw new ArgumentOutOfRangeException(nameof(stat), stat, "No effect raises it for all ships alike");

    /// <summary>The effect that raises the attack or the hull of one type of ship.</summary>
    public static int For(Stat stat, int shipType) => (stat, shipType) switch
    {
        (Stat.Attack, >= RigType.Frigate and <= Ship.Types) => FirstAttack + shipType - RigType.Frigate,
        (Stat.Hull, >= RigType.Frigate and <= Ship.Types) => FirstHull + shipType - RigType.Frigate,
        _ => throw new ArgumentOutOfRangeException(nameof(stat), (stat, shipType), "No effect raises it for this type of ship"),
    };
}

/// <summary>
/// The strength of every effect that a player has now, summed over buildings, sciences, VIP, and what runs for a time for the player or the
/// league.
/// </summary>
public sealed class Effects
{
    private readonly Dictionary<int, float> sums = [];

    /// <summary>A fraction where the effect is shown in per cent, else a plain number.</summary>
    public float this[int effect] => sums.GetValueOrDefault(effect);

    /// <summary>The player's own and the league's.</summary>
    public float BuildSpeed => this[EffectId.BuildSpeed] + this[EffectId.LeagueBuildSpeed];

    public static Effects Of(Player player)
    {
        var effects = new Effects();
        foreach (var building in player.Get<CityState>().Buildings)
        {
            if (build_up_config.Of(build_config.GetObj(building.Id).BuildSortId, building.Level) is { } level)
            {
                effects.AddWhole(level.EffId1, level.EffNum1);
                effects.AddWhole(level.EffId2, level.EffNum2);
            }
        }

        var research = player.Get<Research>();
        foreach (var (science, level) in research.Levels)
        {
            if (science_config.Find(science) is { } row)
            {
                effects.Add(row.EffId, row.PerLevel * level);
            }
        }

        foreach (var (effect, strength) in Privileges.EffectsOf(player))
        {
            effects.Add(effect, strength);
        }

        var ofLeague = player.World.Module<Leagues>().Of(player)?.Effects ?? [];
        foreach (var running in research.Running.Concat(ofLeague).Where(running => running.Until > player.World.Clock.Now))
        {
            effects.Add(running.Effect, running.Strength);
        }

        return effects;
    }

    private void Add(int effect, float strength) => sums[effect] = this[effect] + strength;

    /// <summary>The buildings' table has whole per cents.</summary>
    private void AddWhole(int effect, int strength) => Add(effect, eff_config.Find(effect) is { IsPro: true } ? strength / 100f : strength);
}

/// <summary>An effect that ends.</summary>
public sealed record RunningEffect(int Effect, float Strength, int Until);
