using System.Numerics;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Where on the map a task can be done.</summary>
public sealed class TaskTargets : Module
{
    private StarSystems Systems => World.Module<StarSystems>();

    /// <summary>The nearest target of a task, or without a task the nearest outlaws of a league.</summary>
    public recv_get_goods_x_y Handle(Player player, send_get_goods_x_y request)
    {
        const int Nowhere = -1;
        var task = task_config.GetObj(request.task_id);
        bool IsWanted(map_res_config kind) => request.task_id == 0
            ? request.guild_id > 0 && kind.GuildId == request.guild_id
            : (task.Task_SortId == TaskSort.Win ? kind.Map_Sort_Id : kind.Id) == task.Tool;

        return (FindAtHome(player, IsWanted) ?? FindElsewhere(player, IsWanted)) is { } target
            ? new() { id = target.Id, sort_id = target.Sort, map_area_id = target.Area, x = target.X, y = target.Y }
            : new() { x = Nowhere, y = Nowhere };
    }

    /// <summary>Where any will do, those above the player's level come last, and so does the warden, who takes a full fleet.</summary>
    private MapThing? FindAtHome(Player player, Func<map_res_config, bool> isWanted)
    {
        var level = Buildings.LevelOf(player, BuildSort.Core);
        return Systems.CityOf(player) is not { } city ? null : FreeIn(city.Area, isWanted).MinBy(thing =>
            (thing.Level > level || thing.ResId == MapResId.GateWarden, Vector2.Distance(new(thing.X, thing.Y), new(city.X, city.Y))));
    }

    /// <summary>
    /// The weakest in other systems; of equal ones, those that fleets can reach, and then those behind the fewest stargates. The player is
    /// told where they live.
    /// </summary>
    private MapThing? FindElsewhere(Player player, Func<map_res_config, bool> isWanted)
    {
        var home = map_area_config.GetObj(player.Info.my_area_id);
        bool LivesIn(map_area_config area) => area.Resources.Any(id => isWanted(map_res_config.GetObj(id)));

        // A player who has declined to choose a camp is still in the starter system, and the later tasks' enemies are not.
        if (!LivesIn(home) && map_area_config.GetList().Any(LivesIn)
            && Systems.Of(home.Id).Find(thing => thing.ResId == MapResId.GateWarden) is { } warden)
        {
            player.Tell(Say.BeyondTheGate);
            return warden;
        }

        var found = (
            from area in map_area_config.GetList()
            where area != home && LivesIn(area)
            let road = area.IsSafe == home.IsSafe ? Roads.Find(home.Id, area.Id) : null
            from thing in FreeIn(area.Id, isWanted)
            orderby thing.Level, road?.Count ?? int.MaxValue
            select (Thing: thing, IsInReach: road is not null)).FirstOrDefault();
        if (found.Thing is { } target)
        {
            player.Tell(
                found.IsInReach ? Say.OutlawsElsewhere : home.IsExile ? Say.ExileBorder : Say.OutlawsOutOfReach,
                EnemyFleets.NameKeyOf(target.ResId), $"map_area_config_name_{target.Area}");
        }

        return found.Thing;
    }

    private IEnumerable<MapThing> FreeIn(int area, Func<map_res_config, bool> isWanted) => Systems.Of(area).Where(thing =>
        thing.BattleId == 0 && !MapItemSort.IsFleet(thing.Sort) && map_res_config.Find(thing.ResId) is { } kind && isWanted(kind));
}
