/*
 * Sets up fleets, targets and attacks on a local server's star map for battle tests to build on.
 * Enter has to run first, because Me is null until then and World, Systems and Orders are reached
 * through it. Do carries work into the server and its result back out. Place and Post put things
 * on the map, Send gives the attack order, and Until moves the clock on until the awaited state is
 * there.
 */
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

    /// <summary>
    /// Searched anew at every use, so it can return another object once the list of things has
    /// changed; First throws if Me has no fleet there.
    /// </summary>
    protected MapThing Guard => Systems.Things.First(thing => thing.OwnerId == Me.Id && MapItemSort.IsFleet(thing.Sort));

    public void Dispose() => Probe.Dispose();

    protected static proto_team_atk Order(MapThing fleet, long target) =>
        new() { team_id = fleet.Id, map_area_id = fleet.Area, one2 = target, one3 = 1 };

    protected async Task Enter()
    {
        var id = (await Probe.EnterAsNewcomer()).user_id;
        Probe.Server.Do(world => Me = world.Find(id)!);
    }

    /// <summary>
    /// The result leaves the callback through a local, which relies on Server.Do finishing the work
    /// before it returns.
    /// </summary>
    protected T Do<T>(Func<T> work)
    {
        T result = default!;
        Probe.Server.Do(_ => result = work());
        return result;
    }

    protected int Refused(Func<object> request) => Do(() => Assert.Throws<Refusal>(request).Text);

    protected Player Strongest() => World.Commanders.MaxBy(commander => commander.Info.fire_power)!;

    protected MapThing Place(int resId) => Do(() =>
    {
        var thing = new MapThing
        {
            Id = Systems.NewId(), ResId = resId, Sort = map_res_config.GetObj(resId).Map_Sort_Id, Level = map_res_config.GetObj(resId).Lv,
            Area = Me.Info.my_area_id, X = Me.Info.my_x + 500, Y = Me.Info.my_y,
        };
        Systems.Put(thing);
        return thing;
    });

    /// <summary>A commander's strongest fleet, standing right beside something.</summary>
    protected MapThing Post(Player commander, MapThing near) => Do(() =>
    {
        var fleet = World.Module<Fleets>().SendOut(commander, Fleets.Strongest(commander));
        // The thing takes over the fleet's id, because Order passes the thing's id as team_id.
        var thing = new MapThing
        {
            Id = fleet.Id, Sort = MapItemSort.StandArmy, OwnerId = commander.Id, Area = near.Area, X = near.X,
            Y = near.Y + 90, Fleet = fleet,
        };
        Systems.Put(thing);
        return thing;
    });

    /// <returns>The battle that begins when the fleet has arrived.</returns>
    protected long Send(Player player, MapThing fleet, MapThing target)
    {
        var (orders, order) = (World.Module<MarchOrders>(), Order(fleet, target.Id));
        // The kind of request follows from the target: a city, a fleet, or anything else on the
        // map.
        Do<object>(() => target.Sort == MapItemSort.City ? orders.Handle(player, new send_team_atk_city { atk_info = order })
            : MapItemSort.IsFleet(target.Sort) ? orders.Handle(player, new send_team_atk_head_off { atk_info = order })
            : orders.Handle(player, new send_team_atk_map_goods { atk_info = order }));
        Until(() => target.BattleId > 0);
        return target.BattleId;
    }

    protected void Until(Func<bool> isSo)
    {
        // A condition that already holds costs no time; otherwise the clock moves in steps of 1,
        // at most 300 times, before the assert fails.
        for (var second = 0; second < 300 && !Do(isSo); second++)
        {
            Probe.Server.Advance(1);
        }

        Assert.True(Do(isSo));
    }
}
