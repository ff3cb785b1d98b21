using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Civilization experience, and the limits that a civilization level sets to buildings and ships.</summary>
public sealed class Civilizations : Module
{
    /// <summary>Rows of <see cref="civilization_type_config"/>.</summary>
    private const sbyte City = 1, Fleet = 2, Science = 3, Exploration = 4, Fame = 5, League = 6, Tasks = 7;

    private const int PerBuildingLevel = 20, PerShipRank = 80, PerScienceLevel = 15, PerExploration = 20, FamePerPoint = 10,
        HonourPerPoint = 10;

    /// <summary>Other commanders have enough from this level of the command centre on.</summary>
    private const int CommandersLevel = 10;

    /// <summary>After all that it counts.</summary>
    public override ModuleOrder Order => ModuleOrder.Rankings;

    /// <summary>What the ascension takes. The last level keeps showing what it took.</summary>
    internal int Needed => (user_up_civilization_config.Of(World.Civilization + 1) ?? Limits).Exp;

    private user_up_civilization_config Limits => user_up_civilization_config.Of(World.Civilization)!;

    internal int ExpOf(Player player) =>
        player.IsCommander ? Needed * Buildings.LevelOf(player, BuildSort.Core) / CommandersLevel : player.Info.exp;

    public recv_get_civilization_type_list Handle(Player player, send_get_civilization_type_list request)
    {
        Recount(player);
        var points = player.Get<CivilizationState>().Points;
        return new()
        {
            now_exp = player.Info.exp, max_exp = Needed, state = (sbyte)(World.Module<Ascensions>().IsBusy(player) ? 1 : 0),
            civilization_type_list =
            [
                .. points.Select(source => new proto_civilization_type_info { type = source.Key, num = source.Value }),
                new() { type = Tasks, num = Math.Max(0, player.Info.exp - points.Values.Sum()) },
            ],
        };
    }

    public override void Enter(Player player)
    {
        player.Info.exp_max = Needed;
        Recount(player);
    }

    public override void FillPlayground(Player player)
    {
        Recount(player);
        player.Info.exp = Math.Max(player.Info.exp, Needed);
    }

    public override void OnDeed(Player player, Deed deed)
    {
        if (!player.IsCommander
            && deed.Sort is TaskSort.RaiseBuilding or TaskSort.BuildShip or TaskSort.RaiseShip or TaskSort.RaiseScience or TaskSort.Explore)
        {
            Recount(player);
        }
    }

    public override void OnArrive(Player player, Player before)
    {
        var info = player.Info;
        info.civilization_max_build_lv = Limits.Build_Max;
        info.civilization_min_rank = Limits.Min_Rank;
        info.civilization_max_rank = Limits.Max_Rank;
    }

    /// <summary>Each source counts with the most that it has ever been, so nothing is gained by dismantling and building again.</summary>
    private void Recount(Player player)
    {
        int[] fames = [player.Info.trade_good, player.Info.free_good, player.Info.holy_good];
        (sbyte Source, int Now)[] sources =
        [
            (City, PerBuildingLevel * player.Get<CityState>().Buildings.Sum(building => building.Level)),
            (Fleet, PerShipRank * player.Get<Hangar>().Ships.Sum(ship => ship.Design.Rank)),
            (Science, PerScienceLevel * player.Get<Research>().Levels.Values.Sum()),
            (Exploration, PerExploration * player.Get<ExplorationState>().Visits.Values.Sum()),
            (Fame, fames.Sum(fame => Math.Max(0, fame - Newcomers.FirstFame)) / FamePerPoint),
            (League, (World.Module<Leagues>().Of(player)?.Find(player.Id)?.Honour ?? 0) / HonourPerPoint),
        ];
        var points = player.Get<CivilizationState>().Points;
        foreach (var (source, now) in sources)
        {
            var gain = Math.Max(0, now - points.GetValueOrDefault(source));
            points[source] = points.GetValueOrDefault(source) + gain;
            player.Info.exp += gain;
        }
    }
}

[Saved("civilization")]
internal sealed class CivilizationState
{
    /// <summary>The experience that each source has given. The rest has come from tasks.</summary>
    public Dictionary<sbyte, int> Points { get; set; } = [];

    /// <summary>The player has signed up for the ascension of the league.</summary>
    public bool IsSignedUp { get; set; }
}
