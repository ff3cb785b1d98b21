/*
 * Moves fleets across a star system and decides what happens when they arrive. Fly writes the
 * start, end and times of a flight into the fleet's record, puts it into StarSystems and plans a
 * FleetArrives timer; when that fires, OnTime checks that it still belongs to the present flight
 * and Arrive chooses what follows. Stand ends a flight by clearing those same fields. The position
 * under way is not stored but worked out by PlaceOf, so it must be asked for before the fields are
 * overwritten.
 */
using System.Numerics;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// Fleets under way. They fly to a point and stay there, or to a target, do there what they came for, and go back to their post beside
/// the city.
/// </summary>
public sealed class Marches : Module
{
    /// <summary>
    /// In map units a second: Fly divides a distance by it to get seconds.
    /// </summary>
    public const float Speed = 70;

    /// <summary>The guard is a match for pirates of this level.</summary>
    private const int GuardLevel = 5;

    /// <summary>Ships of the guard, by sort, with their places around the leader.</summary>
    private static readonly (int Sort, int X, int Y)[] Guard = [(301, 0, 0), (101, -110, 90), (101, -110, -90)];

    private StarSystems Systems => World.Module<StarSystems>();

    /// <summary>Version 1 saved no timers.</summary>
    public override void Upgrade(int version)
    {
        // The version is tested inside the filter, so for any other version the loop finds nothing
        // to do.
        foreach (var fleet in Systems.Things.Where(thing => version == 1 && thing.sort_id == MapItemSort.ArmyTeam))
        {
            PlanArrival(fleet);
        }
    }

    /// <summary>Gives a new player's city its guard.</summary>
    public void Found(Player player, proto_map_info city)
    {
        for (var number = 1; number <= 2; number++)
        {
            // The number is kept as team_num, from which Follow and Return later find the same
            // post again.
            var post = PostOf(city, number);
            Systems.Of(city.map_area_id).Add(new()
            {
                id = Systems.NewId(), sort_id = MapItemSort.StandArmy, state = ArmyState.Stand, map_area_id = city.map_area_id,
                x = (int)post.X, y = (int)post.Y, user_id = player.Id, power = SystemMaker.PowerOf(GuardLevel), short_user_name = player.ShortName(),
                team_info = new() { team_num = number, rig_list = ShipsOf(Guard) },
            });
        }
    }

    /// <summary>The guard goes where the city goes.</summary>
    public void Follow(Player player, proto_map_info city)
    {
        // The list is copied first, because the loop takes out and puts back the things it goes
        // through.
        foreach (var fleet in Systems.Things.Where(thing => thing.user_id == player.Id && MapItemSort.IsFleet(thing.sort_id)).ToList())
        {
            // The fleet is removed while its record still names the old system; Stand then puts it
            // into the new one. A flight under way ends with this, and its timer will find nothing
            // to do.
            Systems.Remove(fleet);
            fleet.map_area_id = city.map_area_id;
            Stand(fleet, PostOf(city, fleet.team_info!.team_num));
        }
    }

    public override void Enter(Player player)
    {
        // The names are copies held in each record, the city's included, and are renewed here from
        // the player.
        foreach (var fleet in Systems.Things.Where(thing => thing.user_id == player.Id))
        {
            (fleet.short_user_name, fleet.short_guild_info) = (player.ShortName(), player.Info.short_guild_info);
        }
    }

    public recv_team_atk_city Handle(Player player, send_team_atk_city request)
    {
        Attack(player, Checked(request.atk_info), MapItemSort.City);
        return new();
    }

    public recv_team_atk_map_goods Handle(Player player, send_team_atk_map_goods request)
    {
        var order = Checked(request.atk_info);
        // The order has no sort, so it is taken from the thing with this id; with none found,
        // Attack searches with sort 0.
        var target = Systems.Of(order.map_area_id).Find(thing => thing.id == order.one2 && !MapItemSort.IsFleet(thing.sort_id));
        Attack(player, order, target?.sort_id ?? 0);
        return new();
    }

    public recv_team_atk_head_off Handle(Player player, send_team_atk_head_off request)
    {
        Attack(player, Checked(request.atk_info), MapItemSort.ArmyTeam);
        return new();
    }

    public recv_team_move Handle(Player player, send_team_move request)
    {
        var order = Checked(request.atk_info);
        var fleet = FleetFor(player, order.team_id);
        // The place is checked against the system the fleet is really in, not the one the order
        // names, and before Fly changes anything.
        StarSystems.CheckPlace(fleet.map_area_id, order.one3, order.one4);
        Fly(fleet, new(order.one3, order.one4), null, ArmyState.Move);
        return new();
    }

    /// <summary>Calls a fleet back to its post.</summary>
    public void Handle(Player player, send_re_call request) => Return(player, FleetFor(player, request.mission_id));

    /// <summary>Halts a fleet where it is.</summary>
    public void Handle(Player player, send_mission_garrison request)
    {
        var fleet = FleetFor(player, request.mission_id);
        Stand(fleet, PlaceOf(fleet));
    }

    /// <summary>The client asks again for fleets that chase others.</summary>
    public void Handle(Player player, send_ref_team_info request)
    {
        foreach (var id in request.mission_id_list)
        {
            if (Systems.Of(player.Info.my_area_id).Find(thing => thing.id == id && MapItemSort.IsFleet(thing.sort_id)) is { } fleet)
            {
                Systems.Put(fleet);
            }
        }
    }

    /// <summary>Sends a fleet on its way, from wherever it is now.</summary>
    /// <param name="target">What it flies to; none for a point where it will stay.</param>
    internal void Fly(proto_map_info fleet, Vector2 end, proto_map_info? target, sbyte state, float speed = Speed)
    {
        // Read before the lines below overwrite the old flight, so that a fleet turned round in
        // mid-flight starts from where it is and not from where it set out.
        var start = PlaceOf(fleet);
        // Whole seconds, rounded up and at least 1, and the speed is then fitted to them: 150
        // units at 70 take 3 seconds, flown at 50. A distance of 0 takes 1 second at speed 0.
        var seconds = Math.Max(1, (int)MathF.Ceiling(Vector2.Distance(start, end) / speed));
        (fleet.x, fleet.y, fleet.state, fleet.sort_id) = ((int)start.X, (int)start.Y, state, MapItemSort.ArmyTeam);
        var team = fleet.team_info!;
        (team.begin_time, team.end_time, team.speed) = (Clock.Now, Clock.Now + seconds, Vector2.Distance(start, end) / seconds);
        (team.tx, team.ty, team.tid, team.tsort_id) = ((int)end.X, (int)end.Y, target?.id ?? 0, (sbyte)(target?.sort_id ?? 0));
        Systems.Put(fleet);
        // Must follow the setting of end_time, which the timer carries. The timer of an earlier
        // flight is not taken back; OnTime ignores it.
        PlanArrival(fleet);
    }

    /// <summary>Sends a fleet home after what it has done.</summary>
    internal void Return(Player player, proto_map_info fleet)
    {
        // The post can be reached only within one system. Without a city here, the fleet halts
        // where it is.
        if (Systems.CityOf(player) is { } city && city.map_area_id == fleet.map_area_id)
        {
            Fly(fleet, PostOf(city, fleet.team_info!.team_num), null, ArmyState.Back);
        }
        else
        {
            Stand(fleet, PlaceOf(fleet));
        }
    }

    internal static List<proto_rig_posi_info> ShipsOf((int Sort, int X, int Y)[] ships) =>
    [
        .. ships.Select((ship, place) => new proto_rig_posi_info
        {
            rig_id = ShipOf(ship.Sort), posi = (sbyte)(place + 1), x = ship.X, y = ship.Y,
        }),
    ];

    /// <summary>The simplest ship of a sort.</summary>
    internal static int ShipOf(int sort) => rig_config.GetList().FirstOrDefault(row => row.RigSortId == sort)?.Id ?? 0;

    /// <summary>
    /// Odd numbers stand on one side of the city, even ones on the other: for a city at 1000, 1000,
    /// number 1 gets 740, 850 and number 2 gets 1260, 850.
    /// </summary>
    private static Vector2 PostOf(proto_map_info city, int number) => new(city.x + (number % 2 == 0 ? 260 : -260), city.y - 150);

    private static proto_team_atk Checked(proto_team_atk? order) =>
        order is not null && map_area_config.Find(order.map_area_id) is not null ? order : throw new Refusal(Refusals.WrongInput);

    private static void CheckTarget(Player player, proto_map_info? target)
    {
        // A player's own things are no targets, except for fields.
        if (target is null || (target.user_id == player.Id && !MapItemSort.IsField(target.sort_id)))
        {
            throw new Refusal(Refusals.TargetGone);
        }

        if (target.city_info is { shield_time: > 0 })
        {
            const int Shielded = 535;
            throw new Refusal(Shielded);
        }
    }

    private void Attack(Player player, proto_team_atk order, short sort)
    {
        var target = Systems.Find(order.map_area_id, order.one2, sort);
        CheckTarget(player, target);
        var fleet = FleetFor(player, order.team_id);
        // The end is where the target is at this moment; if it flies on, this flight does not bend
        // after it. CheckTarget has thrown for null, hence the exclamation marks.
        Fly(fleet, PlaceOf(target!), target, target!.sort_id == MapItemSort.ArmyTeam ? ArmyState.AtkArmyTeam : ArmyState.Move);
    }

    private proto_map_info FleetFor(Player player, long id) =>
        Systems.FindOwn(player, id, MapItemSort.ArmyTeam) ?? throw new Refusal(Refusals.TargetGone);

    /// <summary>Where it is by now.</summary>
    private Vector2 PlaceOf(proto_map_info thing)
    {
        var place = new Vector2(thing.x, thing.y);
        if (thing.sort_id != MapItemSort.ArmyTeam || thing.team_info is not { } way)
        {
            return place;
        }

        // While a fleet flies, x and y stay at its start, and the share of time gone gives the
        // place: from 100 to 110, at 104, it is 0.4 of the way. The clamp holds the fleet at its
        // end if the timer comes late, and Max prevents a division by 0.
        var share = (float)(Clock.Time - way.begin_time) / Math.Max(1, way.end_time - way.begin_time);
        return Vector2.Lerp(place, new(way.tx, way.ty), Math.Clamp(share, 0, 1));
    }

    private void PlanArrival(proto_map_info fleet) =>
        World.Plan(fleet.team_info!.end_time, new FleetArrives(fleet.map_area_id, fleet.id, fleet.team_info.end_time));

    /// <summary>The fleet may have been sent elsewhere meanwhile.</summary>
    private void OnTime(FleetArrives timer)
    {
        // A fleet that was due at 500 and has been redirected to arrive at 520 no longer matches
        // the timer for 500, which then does nothing. One that has halted is not an ArmyTeam and
        // is passed over as well.
        if (Systems.Find(timer.Area, timer.FleetId, MapItemSort.ArmyTeam) is { sort_id: MapItemSort.ArmyTeam } fleet && fleet.team_info!.end_time == timer.End)
        {
            Arrive(fleet);
        }
    }

    private void Arrive(proto_map_info fleet)
    {
        var way = fleet.team_info!;
        // Tested first, so the computer's fleets go to Patrols whether they have a target or not.
        if (fleet.user_id == 0)
        {
            World.Module<Patrols>().GoOn(fleet);
        }
        else if (way.tid == 0)
        {
            // Flights home end here too, as Return gives them no target.
            Stand(fleet, new(way.tx, way.ty));
        }
        else if (Systems.Find(fleet.map_area_id, way.tid, way.tsort_id) is { } target)
        {
            // The target is looked up afresh by id and sort, since it may have gone during the
            // flight.
            World.Module<FleetActions>().Begin(fleet, target);
        }
        else
        {
            // Somebody was faster.
            Return(World.Find(fleet.user_id)!, fleet);
        }
    }

    private void Stand(proto_map_info fleet, Vector2 place)
    {
        (fleet.x, fleet.y) = ((int)place.X, (int)place.Y);
        (fleet.sort_id, fleet.state) = (MapItemSort.StandArmy, ArmyState.Stand);
        // Clearing end_time and tid makes the record that of a fleet without a flight. The
        // team_num stays, or the fleet would lose its post.
        var team = fleet.team_info!;
        (team.begin_time, team.end_time, team.speed, team.tx, team.ty, team.tid, team.tsort_id) = (0, 0, 0, 0, 0, 0, 0);
        Systems.Put(fleet);
    }
}

/// <summary>
/// Holds numbers and not the fleet itself, which is looked up when the timer fires. End tells one
/// flight of a fleet from another.
/// </summary>
[Saved("fleet-arrives")]
internal sealed record FleetArrives(int Area, long FleetId, int End);
