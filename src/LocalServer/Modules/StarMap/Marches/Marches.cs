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
        foreach (var fleet in Systems.Things.Where(thing => thing.sort_id == MapItemSort.ArmyTeam))
        {
            PlanArrival(fleet);
        }
    }

    /// <summary>The fleets go where the city goes; those in a battle follow after it.</summary>
    public void Follow(Player player)
    {
        foreach (var fleet in player.Get<Hangar>().Fleets.ToList())
        {
            // Guards may become one as they come home.
            if (World.Module<FleetFinder>().OnMap(player, fleet.Id) is { battle_id: 0 } thing)
            {
                ComeHome(player, thing);
            }
        }
    }

    /// <summary>What stands for a fleet that leaves the city. It is on the map once it flies or stands.</summary>
    internal proto_map_info ThingOf(Player player, Fleet fleet, proto_map_info city)
    {
        var place = PlaceOf(city);
        return new()
        {
            id = fleet.Id, sort_id = MapItemSort.StandArmy, map_area_id = city.map_area_id, x = (int)place.X, y = (int)place.Y,
            user_id = player.Id, team_info = new() { team_num = fleet.Number },
        };
    }

    /// <summary>Sends a fleet on its way, from wherever it is now.</summary>
    /// <param name="target">What it flies to; none for a point where it will stay.</param>
    /// <param name="speed">For fleets that are no player's.</param>
    internal void Fly(proto_map_info fleet, Vector2 end, proto_map_info? target, sbyte state, float? speed = null)
    {
        var start = PlaceOf(fleet);
        speed ??= SpeedOf(World.Find(fleet.user_id)!, FleetOf(fleet)!, FleetOf(fleet)!.Journey);
        var seconds = SecondsFor(Vector2.Distance(start, end), speed.Value, target);
        fleet.x = (int)start.X;
        fleet.y = (int)start.Y;
        fleet.state = state;
        fleet.sort_id = MapItemSort.ArmyTeam;
        var team = fleet.team_info!;
        team.begin_time = Clock.Now;
        team.end_time = Clock.Now + seconds;
        team.speed = Vector2.Distance(start, end) / seconds;
        team.tx = (int)end.X;
        team.ty = (int)end.Y;
        team.tid = target?.id ?? 0;
        team.tsort_id = (sbyte)(target?.sort_id ?? 0);
        Show(fleet, state);
        PlanArrival(fleet);
        if (World.Find(fleet.user_id) is { } owner)
        {
            World.Module<RepairDock>().Update(owner);
        }
    }

    /// <summary>A guard takes its post; any other fleet breaks up.</summary>
    internal void ComeHome(Player player, proto_map_info thing)
    {
        var fleet = FleetOf(thing)!;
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
    internal void TakePost(Player player, proto_map_info thing)
    {
        var (fleet, city) = (FleetOf(thing)!, Systems.CityOf(player)!);
        if (thing.map_area_id != city.map_area_id)
        {
            Systems.Transfer(thing, city.map_area_id);
        }

        fleet.Journey = new();
        Stand(thing, Guards.PostOf(city, fleet.Number), beside: MapItemSort.City);
        fleet.State = 0;
        fleet.CaptainState = HeroState.Free;
    }

    /// <summary>Where a fleet, a city or anything else is by now.</summary>
    internal Vector2 PlaceOf(proto_map_info thing) => PlaceAt(Clock.Time, thing);

    /// <summary>Clients let a hunter fly on from the place in its record, so it has to be where it is now.</summary>
    internal void BringUpToDate(proto_map_info thing)
    {
        if (thing is { sort_id: MapItemSort.ArmyTeam, state: ArmyState.AtkArmyTeam, team_info: { } way })
        {
            var place = PlaceAt(Clock.Now, thing);
            thing.x = (int)place.X;
            thing.y = (int)place.Y;
            way.begin_time = Clock.Now;
        }
    }

    /// <param name="beside">The sort of the owner's thing with which it moves; 0 for none.</param>
    internal void Stand(proto_map_info fleet, Vector2 place, sbyte state = ArmyState.Stand, short beside = 0)
    {
        fleet.x = (int)place.X;
        fleet.y = (int)place.Y;
        fleet.sort_id = MapItemSort.StandArmy;
        fleet.state = state;
        var team = fleet.team_info!;
        team.begin_time = 0;
        team.end_time = 0;
        team.speed = 0;
        team.tx = 0;
        team.ty = 0;
        team.tid = 0;
        team.tsort_id = (sbyte)beside;
        Show(fleet, state);
    }

    private Vector2 PlaceAt(double time, proto_map_info thing)
    {
        if (thing is { sort_id: MapItemSort.StandArmy, team_info.tsort_id: (sbyte)MapItemSort.City }
            && Systems.Of(thing.map_area_id).Find(IsHome) is { mission_id: > 0 } home)
        {
            // A guard's post goes with the city. The records say where both have set out.
            return new Vector2(thing.x - home.x, thing.y - home.y) + PlaceAt(time, home);
        }

        var place = new Vector2(thing.x, thing.y);
        return thing.Way() is not var (begin, end, x, y) ? place
            : Vector2.Lerp(place, new(x, y), (float)Math.Clamp((time - begin) / Math.Max(1, end - begin), 0, 1));

        bool IsHome(proto_map_info other) => other.sort_id == MapItemSort.City && other.user_id == thing.user_id;
    }

    private Fleet? FleetOf(proto_map_info thing) => World.Find(thing.user_id)?.Get<Hangar>().FindFleet(thing.id);

    /// <summary>The map, the captains' cards and the lists of missions tell what a fleet is doing.</summary>
    private void Show(proto_map_info thing, sbyte state)
    {
        if (FleetOf(thing) is not { } fleet)
        {
            Systems.Put(thing);
            return;
        }

        fleet.State = state;
        fleet.CaptainState = fleet.Journey.ContractId == 0 ? HeroState.Out : HeroState.BusinessTask;
        thing.team_info!.mission_type = fleet.Journey.Mission;
        Systems.Put(thing);
        World.Module<Missions>().Changed(World.Find(thing.user_id)!);
        World.Module<Missions>().TellTarget(fleet.Journey);
    }

    private void PlanArrival(proto_map_info fleet) =>
        World.PlanIfMissing(fleet.team_info!.end_time, new FleetArrives(fleet.map_area_id, fleet.id, fleet.team_info.end_time));

    /// <summary>The fleet may have been sent elsewhere meanwhile.</summary>
    private void OnTime(FleetArrives timer)
    {
        if (Systems.Find(timer.Area, timer.FleetId, MapItemSort.ArmyTeam) is { sort_id: MapItemSort.ArmyTeam } fleet
            && fleet.team_info!.end_time == timer.End)
        {
            Arrive(fleet);
        }
    }

    private void Arrive(proto_map_info fleet)
    {
        var (way, journey) = (fleet.team_info!, FleetOf(fleet)?.Journey);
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
            Stand(fleet, new(way.tx, way.ty), ArmyState.Support);
            World.Find(fleet.user_id)!.Tell(Say.FleetInPosition);
        }
        else if (fleet.state == ArmyState.Back)
        {
            ComeHome(World.Find(fleet.user_id)!, fleet);
        }
        else if (journey.Mission == MissionType.Battle_Cargo)
        {
            FleetOf(fleet)!.Load!.IsSold = true;
            Return(World.Find(fleet.user_id)!, fleet);
        }
        else if (journey.ContractId != 0)
        {
            World.Module<Escorts>().Arrive(World.Find(fleet.user_id)!, fleet, journey);
        }
        else if (journey.TreasureId != 0)
        {
            World.Module<Treasures>().Lift(World.Find(fleet.user_id)!, journey);
            Return(World.Find(fleet.user_id)!, fleet);
        }
        else if (way.tid == 0)
        {
            Stand(fleet, new(way.tx, way.ty));
        }
        else if (Systems.Find(fleet.map_area_id, way.tid, way.tsort_id) is { } target)
        {
            World.Module<FleetActions>().Begin(fleet, target);
        }
        else
        {
            // Somebody was faster.
            Return(World.Find(fleet.user_id)!, fleet);
        }
    }
}

[Saved("fleet-arrives")]
internal sealed record FleetArrives(int Area, long FleetId, int End);
