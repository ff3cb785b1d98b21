using System.Numerics;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Where on the map a task can be done.</summary>
public sealed class TaskTargets : Module
{
    /// <summary>
    /// The nearest target of a task in the player's home system (a giant also beyond it), or without a task the nearest outlaws of a
    /// league.
    /// </summary>
    public recv_get_goods_x_y Handle(Player player, send_get_goods_x_y request)
    {
        const int Nowhere = -1;
        var systems = World.Module<StarSystems>();
        var task = task_config.GetObj(request.task_id);
        bool IsWanted(MapThing thing) => request.task_id == 0
            ? request.guild_id > 0 && map_res_config.Find(thing.ResId)?.GuildId == request.guild_id
            : (task.Task_SortId == TaskSort.Win ? thing.Sort : thing.ResId) == task.Tool;

        // Where any of a kind will do, those above the player's level come last, and so does the warden, who takes a full fleet.
        var level = Buildings.LevelOf(player, BuildSort.Core);
        bool IsTooHard(MapThing thing) =>
            (World.Find(thing.OwnerId) is { } owner ? Cities.LevelOf(owner) : thing.Level) > level || thing.ResId == MapResId.GateWarden;
        var target = systems.CityOf(player) is not { } city ? null : systems.Of(city.Area)
            .Where(thing => thing.BattleId == 0 && !MapItemSort.IsFleet(thing.Sort))
            .Where(IsWanted)
            .MinBy(thing => (IsTooHard(thing), Vector2.Distance(new(thing.X, thing.Y), new(city.X, city.Y))));

        // A player who has declined to choose a camp is still in the starter system, and the later tasks' enemies are not.
        var home = map_area_config.GetObj(player.Info.my_area_id);
        var wantsGiant = task is { Task_SortId: TaskSort.Win, Tool: MapItemSort.Boss };
        if (target is null && request.task_id > 0
            && (wantsGiant || (task.Task_SortId == TaskSort.Defeat && !home.Resources.Contains(task.Tool)))
            && systems.Of(home.Id).Find(thing => thing.ResId == MapResId.GateWarden) is { } warden)
        {
            player.Tell(Say.BeyondTheGate);
            target = warden;
        }
        else if (target is null && wantsGiant)
        {
            player.Tell(home.IsSafe ? Say.GiantsBeyondSafety : Say.NoGiantHere);
            target = WeakestGiantAround(home.Id);
        }

        return target is null
            ? new() { x = Nowhere, y = Nowhere }
            : new() { id = target.Id, sort_id = target.Sort, map_area_id = target.Area, x = target.X, y = target.Y };
    }

    /// <summary>The weakest giant that can be reached; of equal ones, that behind the fewest stargates.</summary>
    private MapThing? WeakestGiantAround(int home) => (
        from area in map_area_config.GetList()
        where area.Area_Sort == AreaSort.Fight
        let road = Roads.Find(home, area.Id)
        where road is not null
        from thing in World.Module<StarSystems>().Of(area.Id)
        where thing.Sort == MapItemSort.Boss
        orderby thing.Level, road.Count
        select thing).FirstOrDefault();
}
