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
    public const int SafeStock = 20;

    /// <summary>The next nine follow in the order of <see cref="Stat"/>.</summary>
    public const int Attack = 21;

    /// <summary>The other types of ship follow.</summary>
    public const int FrigateAttack = 31, FrigateHull = 41;

    public const int LeagueBuildSpeed = 51;
    public const int LeagueGathering = 52;
    public const int LeagueAttack = 53;
    public const int LeagueReduction = 54;
    public const int LeagueTravelSpeed = 55;
    public const int MetalYield = 61;
    public const int ParticleYield = 62;
    public const int TradeProfit = 63;
    public const int CaptainExp = 64;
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
