using System.Numerics;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// Fleets under way. They fly to a point and stay there, or to a target, do there what they came for, and go home with their damage.
/// A player's <see cref="Fleet"/> has the id of its thing on the map.
/// </summary>
public sealed partial class Marches : Module
{
    /// <summary>Map units a second for each point of a ship's travel speed.</summary>
    private const float Pace = 0.19f;

    /// <summary>Map units a second of a trading ship without an escort.</summary>
    private const float FreighterSpeed = 80;

    /// <summary>However near a target is, there is time to call the fleet back.</summary>
    private const int LeastSecondsToTarget = 4;

    private StarSystems Systems => World.Module<StarSystems>();

    public override void Start()
    {
        foreach (var fleet in Systems.Things.Where(thing => thing.Sort == MapItemSort.ArmyTeam))
        {
            PlanArrival(fleet);
        }
    }

    /// <summary>The fleets break off what they do and go where the city goes; those in a battle follow after it.</summary>
    public void Follow(Player player)
    {
        foreach (var fleet in player.Get<Hangar>().Fleets.ToList())
        {
            // Guards may become one as they come home.
            var thing = World.Module<FleetActions>().Interrupt(player, fleet.Id) ?? World.Module<FleetFinder>().OnMap(player, fleet.Id);
            if (thing is { BattleId: > 0 })
            {
                fleet.Journey.FollowsCity = true;
            }
            else if (thing is not null)
            {
                ComeHome(player, thing);
            }
        }
    }

    /// <summary>A city that jumps shakes off those who are on their way to attack it.</summary>
    internal void LoseSight(MapThing city)
    {
        World.Module<Rallies>().OnJump(city);
        AttackersOf(city).ForEach(fleet => TurnBack(fleet, Say.FleetTargetGone));
    }

    /// <summary>Fleets that fly to a city to attack it, or gather there for a rally.</summary>
    internal List<MapThing> AttackersOf(MapThing city)
    {
        var owner = World.Find(city.OwnerId);
        return
        [
            .. Systems.Things.Where(thing => thing is { BattleId: 0, Fleet.Journey.TargetSort: MapItemSort.City }
                && thing.Fleet.Journey.TargetId == city.Id && !MapBattles.AreAllies(World.Find(thing.OwnerId)!, owner)),
        ];
    }

    /// <summary>What stands for a fleet that leaves the city. It is on the map once it flies or stands.</summary>
    internal MapThing ThingOf(Player player, Fleet fleet, MapThing city)
    {
        var place = PlaceOf(city);
        return new()
        {
            Id = fleet.Id, Sort = MapItemSort.StandArmy, Area = city.Area, X = (int)place.X, Y = (int)place.Y,
            OwnerId = player.Id, Fleet = fleet,
        };
    }

    /// <summary>Sends a fleet on its way, from wherever it is now.</summary>
    /// <param name="target">What it flies to; none for a point where it will stay.</param>
    /// <param name="speed">For fleets that are no player's.</param>
    internal void Fly(MapThing fleet, Vector2 end, MapThing? target, sbyte state = ArmyState.Move, float? speed = null)
    {
        var start = PlaceOf(fleet);
        speed ??= SpeedOf(World.Find(fleet.OwnerId)!, fleet.Fleet!, fleet.Fleet!.Journey);
        var seconds = SecondsFor(Vector2.Distance(start, end), speed.Value, target);
        fleet.X = (int)start.X;
        fleet.Y = (int)start.Y;
        fleet.Way = new(Clock.Now, Clock.Now + seconds, (int)end.X, (int)end.Y, Vector2.Distance(start, end) / seconds)
        {
            TargetId = target?.Id ?? 0, TargetSort = target?.Sort ?? 0,
        };
        Tell(fleet, state);
        PlanArrival(fleet);
        if (World.Find(fleet.OwnerId) is { } owner)
        {
            World.Module<RepairDock>().Update(owner);
        }
    }

    /// <summary>A guard takes its post; any other fleet breaks up.</summary>
    internal void ComeHome(Player player, MapThing thing)
    {
        var fleet = thing.Fleet!;
        var journey = fleet.Journey;
        World.Module<TradePort>().Unload(player, fleet);
        if (fleet.IsGuard)
        {
            TakePost(player, thing);
            World.Module<RepairDock>().Update(player);
        }
        else
        {
            Systems.Remove(thing, "it has come home");
            Fleets.Disband(player, fleet);
            World.Module<Missions>().Changed(player);
        }

        TellHolding(journey);
    }

    /// <summary>Puts a guard beside the city, where its captains are free.</summary>
    internal void TakePost(Player player, MapThing thing)
    {
        var (fleet, city) = (thing.Fleet!, Systems.CityOf(player)!);
        if (thing.Area != city.Area)
        {
            Systems.Transfer(thing, city.Area);
        }

        fleet.Journey = new();
        Stand(thing, Guards.PostOf(city, fleet.Number), captains: HeroState.Free);
    }

    /// <summary>Where a fleet, a city or anything else is by now.</summary>
    internal Vector2 PlaceOf(MapThing thing) => PlaceAt(Clock.Time, thing);

    internal void Stand(MapThing fleet, Vector2 place, sbyte state = ArmyState.Stand, sbyte captains = HeroState.Out)
    {
        fleet.X = (int)place.X;
        fleet.Y = (int)place.Y;
        fleet.Way = null;
        Tell(fleet, state, captains);
    }

    internal static sbyte StateOf(MapThing thing) => thing.Fleet?.State
        ?? (thing.BattleId > 0 ? ArmyState.Battle : GuardPatrols.IsPatrol(thing) ? ArmyState.ManorPatrol : ArmyState.Move);

    /// <summary>Its ships, and where it flies. A guard at its post moves with the city.</summary>
    /// <param name="fit">Wrecks are seen only where nothing else is left.</param>
    internal void Show(MapThing thing, List<FightShip> fit, proto_map_info record)
    {
        var (fleet, way) = (thing.Fleet, thing.Way);
        var ships = fit.Count > 0 || fleet is null ? fit : WrecksOf(World.Find(thing.OwnerId)!, fleet);
        record.atk_area = GuardPatrols.IsPatrol(thing) ? GuardPatrols.Reach : 0;
        record.team_info = new()
        {
            mission_type = fleet?.Journey.Mission ?? 0, team_num = fleet?.Number ?? 0, rig_list = Formed(ships),
            begin_time = way?.Begins ?? 0, end_time = way?.Ends ?? 0, speed = way?.Speed ?? 0, tx = way?.X ?? 0, ty = way?.Y ?? 0,
            tid = way?.TargetId ?? 0, tsort_id = (sbyte)(way?.TargetSort ?? (fleet is { IsAtPost: true } ? MapItemSort.City : 0)),
        };
        if (way is not null && record.state == ArmyState.AtkArmyTeam)
        {
            // Clients let a hunter fly on from the place in its record, so it has to be where it is now.
            var place = PlaceAt(Clock.Now, thing);
            record.x = (int)place.X;
            record.y = (int)place.Y;
            record.team_info.begin_time = Clock.Now;
        }
    }

    private Vector2 PlaceAt(double time, MapThing thing)
    {
        if (thing is { Fleet.IsAtPost: true, Way: null } && Systems.Of(thing.Area).Find(IsHome) is { Way: not null } home)
        {
            // A guard's post goes with the city. The records say where both have set out.
            return new Vector2(thing.X - home.X, thing.Y - home.Y) + PlaceAt(time, home);
        }

        var place = new Vector2(thing.X, thing.Y);
        return thing.Way is not { } way ? place : Vector2.Lerp(
            place, new(way.X, way.Y), (float)Math.Clamp((time - way.Begins) / Math.Max(1, way.Ends - way.Begins), 0, 1));

        bool IsHome(MapThing other) => other.Sort == MapItemSort.City && other.OwnerId == thing.OwnerId;
    }

    /// <summary>A fleet that is all in the dock goes by its sign.</summary>
    private static List<FightShip> WrecksOf(Player owner, Fleet fleet) =>
    [
        .. FightFleets.Whole(owner, fleet, default).Ships
            .Where(ship => owner.Get<Hangar>().FindShip(ship.ShipId) is { RepairEnds: 0 }),
    ];

    /// <summary>In their formation, around its middle; a little further apart, or their wings would overlap.</summary>
    private static List<proto_rig_posi_info> Formed(List<FightShip> ships) =>
    [
        .. ships.Select((ship, place) => new proto_rig_posi_info
        {
            rig_id = ship.Stats.RigId, posi = (sbyte)(place + 1),
            x = ship.X - (int)ships.Average(other => other.X), y = (int)(1.2 * (ship.Y - ships.Average(other => other.Y))),
        }),
    ];

    /// <summary>The map, the captains' cards and the lists of missions tell what a fleet is doing.</summary>
    private void Tell(MapThing thing, sbyte state, sbyte captains = HeroState.Out)
    {
        // A commander's hangar is saved only if somebody has asked for it.
        if (World.Find(thing.OwnerId) is not { } owner || owner.Get<Hangar>().FindFleet(thing.Id) is not { } fleet)
        {
            Systems.Put(thing);
            return;
        }

        fleet.State = state;
        fleet.CaptainState = fleet.Journey.ContractId == 0 ? captains : HeroState.BusinessTask;
        Systems.Put(thing);
        World.Module<Missions>().Changed(owner);
        World.Module<Missions>().TellTarget(fleet.Journey);
    }

    private void PlanArrival(MapThing fleet) =>
        World.PlanIfMissing(fleet.Way!.Ends, new FleetArrives(fleet.Area, fleet.Id, fleet.Way.Ends));

    /// <summary>The fleet may have been sent elsewhere meanwhile.</summary>
    private void OnTime(FleetArrives timer)
    {
        if (Systems.Find(timer.Area, timer.FleetId, MapItemSort.ArmyTeam) is { Way: { } way } fleet && way.Ends == timer.End)
        {
            Arrive(fleet);
        }
    }

    private void Arrive(MapThing fleet)
    {
        var (way, journey) = (fleet.Way!, fleet.Fleet?.Journey);
        if (GuardPatrols.IsPatrol(fleet))
        {
            World.Module<GuardPatrols>().GoOn(fleet);
        }
        else if (journey is null)
        {
            World.Module<Patrols>().GoOn(fleet);
        }
        else if (journey.Road.Count > 0)
        {
            PassGate(fleet, journey);
        }
        else if (journey.RallyId != 0)
        {
            Stand(fleet, new(way.X, way.Y), ArmyState.Support);
            World.Find(fleet.OwnerId)!.Tell(Say.FleetInPosition);
        }
        else if (fleet.Fleet!.State == ArmyState.Back)
        {
            ReachHome(World.Find(fleet.OwnerId)!, fleet);
        }
        else if (journey.Mission == MissionType.Battle_Cargo)
        {
            fleet.Fleet!.Load!.IsSold = true;
            Return(World.Find(fleet.OwnerId)!, fleet);
        }
        else if (journey.ContractId != 0)
        {
            World.Module<Escorts>().Arrive(World.Find(fleet.OwnerId)!, fleet, journey);
        }
        else if (journey.TreasureId != 0)
        {
            World.Module<Treasures>().Lift(World.Find(fleet.OwnerId)!, journey);
            Return(World.Find(fleet.OwnerId)!, fleet);
        }
        else if (way.TargetId == 0)
        {
            Stand(fleet, new(way.X, way.Y));
        }
        else if (Systems.Find(fleet.Area, way.TargetId, way.TargetSort) is not { } target)
        {
            // Somebody was faster.
            TurnBack(fleet, Say.FleetTargetGone);
        }
        else if (IsBeside(fleet, target))
        {
            World.Module<FleetActions>().Begin(fleet, target);
        }
        else
        {
            FlyOn(fleet, journey);
        }
    }

    /// <summary>The city may have moved on since the fleet turned towards it.</summary>
    private void ReachHome(Player player, MapThing fleet)
    {
        if (IsBeside(fleet, Systems.CityOf(player)!))
        {
            ComeHome(player, fleet);
        }
        else
        {
            Return(player, fleet);
        }
    }

    /// <summary>Whether a fleet has found its goal where it was bound, which may have changed its course meanwhile.</summary>
    private bool IsBeside(MapThing fleet, MapThing goal) =>
        Vector2.Distance(PlaceOf(fleet), PlaceOf(goal)) < 2 * MapBattles.StandOff;
}

[Saved("fleet-arrives")]
internal sealed record FleetArrives(int Area, long FleetId, int End);
