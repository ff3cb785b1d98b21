using System.Numerics;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>A journey is flown leg by leg: to each stargate of its road, then to its goal.</summary>
public sealed partial class Marches
{
    internal void SetOut(MapThing thing, Journey journey)
    {
        Redirect(thing, journey);
        FlyOn(thing, journey);
    }

    /// <summary>Sends a fleet home after what it has done. It jumps there if no road leads to the city.</summary>
    internal void Return(Player player, MapThing fleet)
    {
        var city = Systems.CityOf(player)!;
        if (fleet.Fleet!.Journey.FollowsCity || Roads.FindFor(player, fleet.Area, city.Area) is not { } road)
        {
            ComeHome(player, fleet);
            return;
        }

        var home = PlaceOf(city) + (fleet.Fleet is { IsGuard: true } guard ? Guards.PostBeside(guard.Number) : default);
        SetOut(fleet, new()
        {
            Mission = MissionType.Battle_ComeBack, Area = city.Area, X = (int)home.X, Y = (int)home.Y, Road = road,
        });
    }

    /// <summary>Sends a fleet home that can't do what it came for, and says why. Who may miss the tip finds a letter.</summary>
    internal void TurnBack(MapThing fleet, int reason)
    {
        var player = World.Find(fleet.OwnerId)!;
        player.Tell(reason);
        if (!player.IsOnline || World.Module<Battles>().IsWatching(player))
        {
            World.Module<Mails>().Send(player, MailKind.FleetTurnedBack, null,
                $"language_config_info_{reason}", $"map_area_config_name_{fleet.Fleet!.Journey.Area}");
        }

        Return(player, fleet);
    }

    /// <summary>Stations a fleet where it is.</summary>
    internal void Halt(MapThing thing)
    {
        Redirect(thing, Journey.To(thing.Area, PlaceOf(thing)));
        Stand(thing, PlaceOf(thing));
    }

    /// <summary>Wrecks go home, whatever they were told.</summary>
    internal void LeaveBattle(MapThing thing)
    {
        var (player, fleet) = (World.Find(thing.OwnerId)!, thing.Fleet!);
        if (fleet.Journey is { Stays: true, FollowsCity: false } && Fleets.PowerOf(player, fleet) > 0)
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

        void Add(Vector2 end, MapThing? thing)
        {
            distance += Vector2.Distance(place, end);
            seconds += SecondsFor(Vector2.Distance(place, end), speed, thing);
            place = end;
        }
    }

    /// <summary>Seconds until a fleet that flies has reached its goal.</summary>
    internal int SecondsLeft(Player player, Fleet fleet, MapThing thing)
    {
        var thisLeg = Math.Max(0, (thing.Way?.Ends ?? 0) - Clock.Now);
        if (fleet.Journey is not { Road: [var next, .. var rest] } journey)
        {
            return thisLeg;
        }

        return thisLeg + Measure(player, fleet, next, Roads.GateIn(next, thing.Area), journey with { Road = rest }).Seconds;
    }

    internal MapThing? TargetOf(Journey journey) =>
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

    private static int SecondsFor(float distance, float speed, MapThing? target) =>
        Math.Max(target is null ? 1 : LeastSecondsToTarget, (int)MathF.Ceiling(distance / speed));

    /// <summary>
    /// A fleet that comes to fight stops short of its target, where it will stand during the battle. It flies to where it will meet one
    /// that is on its way.
    /// </summary>
    private Vector2 EndOf(Journey journey, MapThing? target, Vector2 start, float speed)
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

        var isPeaceful = MapItemSort.IsField(target.Sort) ? !journey.IsForBattle
            : target is { Sort: MapItemSort.Box or MapItemSort.SmallPlanet, BattleId: 0 };
        return isPeaceful
            ? end : Vector2.Lerp(end, start, MapBattles.StandOff / Math.Max(MapBattles.StandOff, Vector2.Distance(start, end)));
    }

    private void Redirect(MapThing thing, Journey journey)
    {
        var fleet = thing.Fleet!;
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

    private void FlyOn(MapThing thing, Journey journey)
    {
        var state = journey.Mission == MissionType.Battle_ComeBack ? ArmyState.Back
            : journey.Mission == MissionType.Battle_Cargo ? ArmyState.Trading
            : ArmyState.Move;
        var target = TargetOf(journey);
        if (journey.TargetId != 0 && target is null)
        {
            TurnBack(thing, Say.FleetTargetGone);
        }
        else if (journey.Road is [var next, ..])
        {
            var gate = planet_line_config.Between(thing.Area, next)!.Id;
            Fly(thing, Roads.GateIn(thing.Area, next), Systems.Find(thing.Area, gate, MapItemSort.StarGate), state);
        }
        else
        {
            var chases = target?.Sort == MapItemSort.ArmyTeam;
            var speed = SpeedOf(World.Find(thing.OwnerId)!, thing.Fleet!, journey);
            Fly(thing, EndOf(journey, target, PlaceOf(thing), speed), target, chases ? ArmyState.AtkArmyTeam : state);
        }
    }

    private void PassGate(MapThing thing, Journey journey)
    {
        var exit = Roads.GateIn(journey.Road[0], thing.Area);
        Systems.Transfer(thing, journey.Road[0]);
        thing.X = (int)exit.X;
        thing.Y = (int)exit.Y;
        thing.Way = null;
        journey.Road.RemoveAt(0);
        FlyOn(thing, journey);
    }
}
