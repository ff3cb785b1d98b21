using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>A newcomer on the star map, on whom others can be set.</summary>
public abstract class MapBattleErrand : IDisposable
{
    private protected ServerProbe Probe { get; set; } = new(windows: ["Battle", "BattleReportWin"]);

    protected Player Me { get; set; } = null!;

    protected World World => Me.World;

    protected StarSystems Systems => World.Module<StarSystems>();

    protected MarchOrders Orders => World.Module<MarchOrders>();

    protected proto_map_info Guard => Systems.Things.First(thing => thing.user_id == Me.Id && MapItemSort.IsFleet(thing.sort_id));

    public void Dispose() => Probe.Dispose();

    protected static proto_team_atk Order(proto_map_info fleet, long target) =>
        new() { team_id = fleet.id, map_area_id = fleet.map_area_id, one2 = target, one3 = 1 };

    protected async Task Enter()
    {
        var id = (await Probe.EnterAsNewcomer()).user_id;
        Probe.Server.Do(world => Me = world.Find(id)!);
    }

    protected T Do<T>(Func<T> work)
    {
        T result = default!;
        Probe.Server.Do(_ => result = work());
        return result;
    }

    protected int Refused(Func<object> request) => Do(() => Assert.Throws<Refusal>(request).Text);

    protected Player Strongest() => World.Commanders.MaxBy(commander => commander.Info.fire_power)!;

    protected proto_map_info Place(int resId) => Do(() =>
    {
        var thing = new proto_map_info
        {
            id = Systems.NewId(), res_id = resId, sort_id = map_res_config.GetObj(resId).Map_Sort_Id, lv = map_res_config.GetObj(resId).Lv,
            map_area_id = Me.Info.my_area_id, x = Me.Info.my_x + 500, y = Me.Info.my_y,
        };
        Systems.Put(thing);
        return thing;
    });

    /// <summary>A commander's strongest fleet, standing right beside something.</summary>
    protected proto_map_info Post(Player commander, proto_map_info near) => Do(() =>
    {
        var fleet = World.Module<Fleets>().SendOut(commander, Fleets.Strongest(commander));
        var thing = new proto_map_info
        {
            id = fleet.Id, sort_id = MapItemSort.StandArmy, user_id = commander.Id, map_area_id = near.map_area_id, x = near.x,
            y = near.y + 90,
            team_info = new(),
        };
        Systems.Put(thing);
        return thing;
    });

    /// <returns>The battle that begins when the fleet has arrived.</returns>
    protected long Send(Player player, proto_map_info fleet, proto_map_info target)
    {
        var (orders, order) = (World.Module<MarchOrders>(), Order(fleet, target.id));
        Do<object>(() => target.sort_id == MapItemSort.City ? orders.Handle(player, new send_team_atk_city { atk_info = order })
            : MapItemSort.IsFleet(target.sort_id) ? orders.Handle(player, new send_team_atk_head_off { atk_info = order })
            : orders.Handle(player, new send_team_atk_map_goods { atk_info = order }));
        Until(() => target.battle_id > 0);
        return target.battle_id;
    }

    protected void Until(Func<bool> isSo)
    {
        for (var second = 0; second < 300 && !Do(isSo); second++)
        {
            Probe.Server.Advance(1);
        }

        Assert.True(Do(isSo));
    }
}
