/*
 * Turns what a client asks of its fleets into flights, or stops it by throwing a Refusal. An order
 * is checked first, then FleetFor finds the fleet that is out or sends a new one from the city,
 * and Marches does the flying. Attacks and the joining of a battle go through Approach, which
 * picks the point to stop at; a plain move brings its own point. Because FleetFor may launch
 * ships, a new check belongs before it, or inside it ahead of SendOut.
 */
using System.Numerics;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>What players tell their fleets to do. An order names a fleet that is out, or the captains of a new one.</summary>
public sealed class MarchOrders : Module
{
    private const int Shielded = 535, BattleOver = 536, SafeZone = 1574, OwnLeague = 6293;
    private const int NoRoomForFleet = 9015;

    private StarSystems Systems => World.Module<StarSystems>();

    private Marches Marches => World.Module<Marches>();

    public recv_team_atk_city Handle(Player player, send_team_atk_city request)
    {
        Attack(player, Checked(request.atk_info), MapItemSort.City);
        return new();
    }

    public recv_team_atk_map_goods Handle(Player player, send_team_atk_map_goods request)
    {
        var order = Checked(request.atk_info);
        // The order gives an id without a sort, so the sort is read from the thing that bears the
        // id. Fleets are left out, as they have numbers of their own.
        var target = Systems.Of(order.map_area_id).Find(thing => thing.id == order.one2 && !MapItemSort.IsFleet(thing.sort_id));
        Attack(player, order, target?.sort_id ?? 0);
        return new();
    }

    public recv_team_atk_head_off Handle(Player player, send_team_atk_head_off request)
    {
        Attack(player, Checked(request.atk_info), MapItemSort.ArmyTeam);
        return new();
    }

    /// <summary>The order names the battle, not a thing.</summary>
    public recv_team_add_battle Handle(Player player, send_team_add_battle request)
    {
        var order = Checked(request.atk_info);
        // Without the test for more than 0, an order with 0 would match whatever has no battle.
        // False sorts before true, so a fleet is taken as the scene only if nothing else there has
        // this battle.
        var scene = Systems.Of(order.map_area_id).Where(thing => thing.battle_id > 0 && thing.battle_id == order.one2)
            .OrderBy(thing => MapItemSort.IsFleet(thing.sort_id)).FirstOrDefault() ?? throw new Refusal(BattleOver);
        Approach(FleetFor(player, order), scene, ArmyState.Move);
        return new();
    }

    public recv_team_move Handle(Player player, send_team_move request)
    {
        // A fleet that is dragged names no star system.
        var order = request.atk_info ?? throw new Refusal(Refusals.WrongInput);
        // The area is written back into the order, because both CheckPlace and the comparison in
        // FleetFor read it. A new fleet, with team_id 0, keeps the area the client sent.
        order.map_area_id = order.team_id == 0 ? order.map_area_id : FleetOut(player, order.team_id).map_area_id;
        StarSystems.CheckPlace(order.map_area_id, order.one3, order.one4);
        Marches.Fly(FleetFor(player, order), new(order.one3, order.one4), null, ArmyState.Move);
        return new();
    }

    /// <summary>Calls a fleet home.</summary>
    public void Handle(Player player, send_re_call request) => Marches.Return(player, FleetOut(player, request.mission_id));

    /// <summary>Halts a fleet where it is. Wrecks fly on home.</summary>
    public void Handle(Player player, send_mission_garrison request)
    {
        var fleet = Fit(player, FleetOut(player, request.mission_id));
        Marches.Stand(fleet, Marches.PlaceOf(fleet));
    }

    /// <summary>The client asks again for fleets that chase others.</summary>
    public void Handle(Player player, send_ref_team_info request)
    {
        foreach (var id in request.mission_id_list)
        {
            // Only the system the player is in now is searched; an id that is not found there is
            // passed over without a refusal.
            if (Systems.Of(player.Info.my_area_id).Find(thing => thing.id == id && MapItemSort.IsFleet(thing.sort_id)) is { } fleet)
            {
                Systems.Put(fleet);
            }
        }
    }

    private static proto_team_atk Checked(proto_team_atk? order) =>
        order is not null && map_area_config.Find(order.map_area_id) is not null ? order : throw new Refusal(Refusals.WrongInput);

    /// <summary>It has a ship that is no wreck, and none in the dock.</summary>
    private static proto_map_info Fit(Player player, proto_map_info thing)
    {
        const int Wrecked = 518, InDock = 9300;
        var ships = Fleets.LineUp(player, player.Get<Hangar>().FindFleet(thing.id) ?? throw new Refusal(Refusals.TargetGone), withWrecks: true);
        // The dock is tested first: one ship under repair holds back the whole fleet, even if the
        // others are fit. A line-up without any ship ends in Wrecked.
        return ships.Exists(one => one.Ship.RepairEnds > 0) ? throw new Refusal(InDock)
            : ships.Exists(one => !one.Ship.IsWreck) ? thing : throw new Refusal(Wrecked);
    }

    private void Attack(Player player, proto_team_atk order, short sort)
    {
        var target = Systems.Find(order.map_area_id, order.one2, sort);
        // A player's own thing is a target only while a battle is fought there, or if it is a
        // field.
        if (target is null || (target.user_id == player.Id && target.battle_id == 0 && !MapItemSort.IsField(target.sort_id)))
        {
            throw new Refusal(Refusals.TargetGone);
        }

        if (target.city_info is { shield_time: > 0 })
        {
            throw new Refusal(Shielded);
        }

        // Who comes to an ally's battle comes to help.
        var owner = World.Find(target.user_id);
        // A thing without an owner is never hostile, so the rules on leagues, safe zones and
        // shields below do not touch it.
        var isHostile = owner is not null && !MapBattles.AreAllies(player, owner);
        if (owner is not null && owner != player && !isHostile && target.battle_id == 0)
        {
            throw new Refusal(OwnLeague);
        }

        if (isHostile && target.sort_id == MapItemSort.City && map_area_config.GetObj(target.map_area_id).IsSafe)
        {
            throw new Refusal(SafeZone);
        }

        var state = target.sort_id == MapItemSort.ArmyTeam ? ArmyState.AtkArmyTeam : ArmyState.Move;
        Approach(FleetFor(player, order), target, state);
        // This comes after Approach, so that an order refused in FleetFor does not cost the player
        // his shield.
        if (isHostile)
        {
            World.Module<Shields>().Drop(Systems.CityOf(player)!);
        }
    }

    /// <summary>A fleet that comes to fight stops short of its target, where it will stand during the battle.</summary>
    private void Approach(proto_map_info fleet, proto_map_info target, sbyte state)
    {
        var (start, end) = (Marches.PlaceOf(fleet), Marches.PlaceOf(target));
        var isPeaceful = target is { battle_id: 0, user_id: 0 }
            && (MapItemSort.IsField(target.sort_id) || target.sort_id == MapItemSort.Box);
        // The share is the part of the way left unflown. At four times StandOff it is 0.25, which
        // leaves just StandOff between them; at StandOff or nearer it is 1, and the fleet stays
        // where it is. An unowned field or box without a battle gets 0 and is flown to exactly.
        var share = isPeaceful ? 0 : MapBattles.StandOff / Math.Max(MapBattles.StandOff, Vector2.Distance(start, end));
        Marches.Fly(fleet, Vector2.Lerp(end, start, share), target, state);
    }

    private proto_map_info FleetOut(Player player, long id)
    {
        var fleet = Systems.FindOwn(player, id, MapItemSort.ArmyTeam) ?? throw new Refusal(Refusals.TargetGone);
        return fleet.battle_id == 0 ? fleet : throw new Refusal(Refusals.InBattle);
    }

    /// <summary>Nothing may be refused after this: a new fleet has left the city. Fleets stay within their star system.</summary>
    private proto_map_info FleetFor(Player player, proto_team_atk order)
    {
        var start = order.team_id == 0 ? Systems.CityOf(player) : Fit(player, FleetOut(player, order.team_id));
        // A player without a city has a null start, which differs from any area and is refused
        // here too.
        if (start?.map_area_id != order.map_area_id)
        {
            throw new Refusal(Refusals.NotNow);
        }

        if (order.team_id != 0)
        {
            return start;
        }

        var fleet = Fleets.Pick(player, order.hero_id_list, order.formation_id);
        // Counted before SendOut, so reaching the limit is enough to refuse: with a limit of 3,
        // two fleets out leave room for one more and three do not.
        if (player.Get<Hangar>().Fleets.Count(other => other.CaptainState == HeroState.Out) >= Fleets.MostOut(player))
        {
            throw new Refusal(NoRoomForFleet);
        }

        return Marches.ThingOf(player, World.Module<Fleets>().SendOut(player, fleet), start);
    }
}
