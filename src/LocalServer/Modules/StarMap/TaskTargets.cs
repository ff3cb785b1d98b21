using System.Numerics;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Where on the map a task can be done.</summary>
public sealed class TaskTargets : Module
{
    private const int BeyondTheGate = 9920;

    /// <summary>The nearest target of a task in the player's home system, or without a task the nearest outlaws of a league.</summary>
    public recv_get_goods_x_y Handle(Player player, send_get_goods_x_y request)
    {
        const int Nowhere = -1;
        var systems = World.Module<StarSystems>();
        var task = task_config.GetObj(request.task_id);
        bool IsWanted(proto_map_info thing) => request.task_id == 0
            ? request.guild_id > 0 && map_res_config.Find(thing.res_id)?.GuildId == request.guild_id
            : (task.Task_SortId == TaskSort.Win ? thing.sort_id : thing.res_id) == task.Tool;

        // Where any of a kind will do, those above the player's level come last, and so does the warden, who takes a full fleet.
        var level = Buildings.LevelOf(player, BuildSort.Core);
        bool IsTooHard(proto_map_info thing) => thing.lv > level || thing.res_id == Camps.GateWarden;
        var target = systems.CityOf(player) is not { } city ? null : systems.Of(city.map_area_id)
            .Where(thing => thing.battle_id == 0 && !MapItemSort.IsFleet(thing.sort_id))
            .Where(IsWanted)
            .MinBy(thing => (IsTooHard(thing), Vector2.Distance(new(thing.x, thing.y), new(city.x, city.y))));

        // Who has declined to choose a camp is still in the starter system, and the later tasks' enemies are not.
        if (target is null && request.task_id > 0 && !map_area_config.GetObj(player.Info.my_area_id).Resources.Contains(task.Tool)
            && task.Task_SortId == TaskSort.Defeat && systems.Of(player.Info.my_area_id).Find(thing => thing.res_id == Camps.GateWarden) is { } warden)
        {
            player.Tell(BeyondTheGate);
            target = warden;
        }

        return target is null
            ? new() { x = Nowhere, y = Nowhere }
            : new() { id = target.id, sort_id = target.sort_id, map_area_id = target.map_area_id, x = target.x, y = target.y };
    }
}
