using System.Numerics;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>A journey is flown leg by leg: to each stargate of its road, then to its goal.</summary>
public sealed partial class Marches
{
    internal void SetOut(proto_map_info thing, Journey journey)
    {
        Redirect(thing, journey);
        FlyOn(thing, journey);
    }

    /// <summary>Sends a fleet home after what it has done. It jumps there if no road leads to the city.</summary>
    internal void Return(Player player, proto_map_info fleet)
    {
        var city = Systems.CityOf(player)!;
        if (Roads.FindFor(player, fleet.map_area_id, city.map_area_id) is not { } road)
        {
            ComeHome(player, fleet);
            return;
        }

        var home = FleetOf(fleet) is { IsGuard: true } ? Guards.PostOf(city, fleet.team_info!.team_num) : new(city.x, city.y);
        SetOut(fleet, new()
        {
            Mission = MissionType.Battle_ComeBack, Area = city.map_area_id, X = (int)home.X, Y = (int)home.Y, Road = road,
        });
    }

    /// <summary>Stations a fleet where it is.</summary>
    internal void Halt(proto_map_info thing)
    {
        Redirect(thing, Journey.To(thing.map_area_id, PlaceOf(thing)));
        Stand(thing, PlaceOf(thing));
    }

    /// <summary>Wrecks go home, whatever they were told.</summary>
    internal void LeaveBattle(proto_map_info thing)
    {
        var (player, fleet) = (World.Find(thing.user_id)!, FleetOf(thing)!);
        if (fleet.Journey.Stays && Fleets.PowerOf(player, fleet) > 0)
        {
            Halt(thing);
        }
        else
        {
            Return(player, thing);
        }
    }

    /// <summary>How far the rest of a journey is from some place, and how long a fleet takes for it.</summary>
    internal (float Distance, int Seconds) Measure(Player player, Fleet fleet, int area, Vector2 place, Journey journey)
    {
        var (speed, distance, seconds) = (SpeedOf(player, fleet, journey), 0f, 0);
        foreach (var next in journey.Road)
        {
            Add(Roads.GateIn(area, next), null);
            (area, place) = (next, Roads.GateIn(next, area));
        }

        var target = TargetOf(journey);
        Add(EndOf(journey, target, place, speed), target);
        journey.Onward.ForEach(point => Add(new(point.x, point.y), null));
        return (distance, seconds);

        void Add(Vector2 end, proto_map_info? thing)
        {
            distance += Vector2.Distance(place, end);
            seconds += SecondsFor(Vector2.Distance(place, end), speed, thing);
            place = end;
        }
    }

    /// <summary>Seconds until a fleet that flies has reached its goal.</summary>
    internal int SecondsLeft(Player player, Fleet fleet, proto_map_info thing)
    {
        var thisLeg = Math.Max(0, thing.team_info!.end_time - Clock.Now);
        if (fleet.Journey is not { Road: [var next, .. var rest] } journey)
        {
            return thisLeg;
        }

        return thisLeg + Measure(player, fleet, next, Roads.GateIn(next, thing.map_area_id), journey with { Road = rest }).Seconds;
    }

    internal proto_map_info? TargetOf(Journey journey) =>
        journey.TargetId == 0 ? null : Systems.Find(journey.Area, journey.TargetId, journey.TargetSort);

    /// <summary>That of its slowest ship, and what the best core lends to all.</summary>
    private static float SpeedOf(Player player, Fleet fleet, Journey journey)
    {
        if (fleet.Captains.Count == 0)
        {
            return FreighterSpeed;
        }

        var ships = Fleets.LineUp(player, fleet, withWrecks: true).ConvertAll(ship => ship.Stats);
        return Pace * (ships.Min(ship => ship.MapSpeed - ship.Tow) + ships.Max(ship => ship.Tow)) / (1 - journey.Boost);
    }

    private static int SecondsFor(float distance, float speed, proto_map_info? target) =>
        Math.Max(target is null ? 1 : LeastSecondsToTarget, (int)MathF.Ceiling(distance / speed));

    /// <summary>
    /// A fleet that comes to fight stops short of its target, where it will stand during the battle. It flies to where it will meet one
    /// that is on its way.
    /// </summary>
    private Vector2 EndOf(Journey journey, proto_map_info? target, Vector2 start, float speed)
    {
        if (target is null)
        {
            return new(journey.X, journey.Y);
        }

        // The flight takes as long as it is far to the meeting point, which depends on that time: each guess comes nearer.
        const int Guesses = 8;
        var end = PlaceOf(target);
        for (var guess = 0; guess < Guesses; guess++)
        {
            end = PlaceAt(Clock.Time + (Math.Max(0, Vector2.Distance(start, end) - MapBattles.StandOff) / speed), target);
        }

        var isPeaceful = MapItemSort.IsField(target.sort_id) ? !journey.IsForBattle
            : target is { sort_id: MapItemSort.Box or MapItemSort.SmallPlanet, battle_id: 0 };
        return isPeaceful
            ? end : Vector2.Lerp(end, start, MapBattles.StandOff / Math.Max(MapBattles.StandOff, Vector2.Distance(start, end)));
    }

    private void Redirect(proto_map_info thing, Journey journey)
    {
        var fleet = FleetOf(thing)!;
        var former = fleet.Journey;
        fleet.Journey = journey;
        World.Module<Missions>().TellTarget(former);
        TellHolding(former);
    }

    /// <summary>What the fleet has guarded is weaker now, and a planet's contract that it has not fulfilled is open again.</summary>
    private void TellHolding(Journey former)
    {
        if (former.Mission is MissionType.Battle_Garrison_Planet or MissionType.Esc_StarGate)
        {
            var holdings = World.Module<Holdings>();
            holdings.Changed(holdings.Of(former.TargetId));
        }
    }

    private void FlyOn(proto_map_info thing, Journey journey)
    {
        var state = journey.Mission == MissionType.Battle_ComeBack ? ArmyState.Back
            : journey.Mission == MissionType.Battle_Cargo ? ArmyState.Trading
            : ArmyState.Move;
        var target = TargetOf(journey);
        if (journey.TargetId != 0 && target is null)
        {
            Return(World.Find(thing.user_id)!, thing);
        }
        else if (journey.Road is [var next, ..])
        {
            var gate = planet_line_config.Between(thing.map_area_id, next)!.Id;
            Fly(thing, Roads.GateIn(thing.map_area_id, next), Systems.Find(thing.map_area_id, gate, MapItemSort.StarGate), state);
        }
        else
        {
            var chases = target?.sort_id == MapItemSort.ArmyTeam;
            var speed = SpeedOf(World.Find(thing.user_id)!, FleetOf(thing)!, journey);
            Fly(thing, EndOf(journey, target, PlaceOf(thing), speed), target, chases ? ArmyState.AtkArmyTeam : state);
        }
    }

    private void PassGate(proto_map_info thing, Journey journey)
    {
        var exit = Roads.GateIn(journey.Road[0], thing.map_area_id);
        Systems.Transfer(thing, journey.Road[0]);
        thing.x = (int)exit.X;
        thing.y = (int)exit.Y;
        thing.sort_id = MapItemSort.StandArmy;
        journey.Road.RemoveAt(0);
        FlyOn(thing, journey);
    }
}
