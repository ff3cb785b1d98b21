using System.Numerics;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Where a ship goes to fight: each keeps a lane of its own, so that the sides face each other in lines.</summary>
public sealed partial class Fight
{
    /// <summary>In parts of a ship's shortest range: where the rear fights from, how far the front may lead, how long a run is.</summary>
    private const float ShareOfRange = 0.91f, ShareOfLead = 0.14f, ShareOfRun = 0.18f;

    /// <summary>A ship leaves its lane for a target that is further to the side than this part of its range.</summary>
    private const float ShareAside = 0.7f;

    private const float LaneWidth = 138, WideLane = 170, RowDepth = 220, Slack = 36, Closest = 200;

    /// <summary>A longer one would not fit between the plates of the screen, even seen from farthest away.</summary>
    private const float LongestLine = 1450;

    /// <summary>Where the rear of a side stands that lets the enemy come.</summary>
    private const float HoldingDistance = 150;

    private const int FewShips = 3, MostInRow = 9, RoundsOfRest = 6, RoundsToCome = 16;

    /// <summary>A ship that lies still turns when its target is further than this off its bow, in degrees.</summary>
    private const float WidestAim = 40;

    private static bool IsLight(Unit ship) => ship.Stats.Type is RigType.Frigate or RigType.Destroyer;

    private static int LanesOf(Unit ship) => ship.Stats.IsBoss ? 3 : 1;

    /// <summary>As a side sees it from the middle of the field: x towards the enemy, y to the left.</summary>
    private Vector2 SeenBy(Side side, Vector2 place) =>
        new(Vector2.Dot(place - Middle, Turned(side, Vector2.UnitX)), Vector2.Dot(place - Middle, Turned(side, Vector2.UnitY)));

    /// <summary>Light ships run in along their lanes, rest, and swing out again. Heavy ones lie still at their place in the line.</summary>
    private void Engage(Unit ship, Unit target, bool isDue)
    {
        // Unless it is told to, it does not fly into the enemy's line to reach a ship behind it.
        if (target != ship.OrderedTarget && target.Kind == UnitKind.Ship)
        {
            target = inSight[(int)ship.Side].Where(enemy => enemy.Kind == UnitKind.Ship && IsExposed(enemy))
                .MinBy(ship.DistanceTo) ?? target;
        }

        var (lane, lead) = PlaceInLine(ship);
        var (own, other) = (SeenBy(ship.Side, ship.Position), SeenBy(ship.Side, target.Position));
        var (distance, range) = (ship.DistanceTo(target), Math.Max(Closest, ship.ShortestRange));
        var far = range * (ShareOfRange - Math.Min(lead / range, ShareOfLead));
        var aside = Math.Clamp(lane - other.Y, -ShareAside * far, ShareAside * far);
        var near = far - (ShareOfRun * range);
        if (ship.IsRunningIn && distance <= near + Slack)
        {
            ship.IsRunningIn = false;
            ship.RestsUntil = Rounds + RoundsOfRest + random.Next(RoundsOfRest);
        }

        var mayRest = !IsLight(ship) || Rounds < ship.RestsUntil;
        if (mayRest && distance <= far + (2 * Slack) && MathF.Abs(other.Y + aside - own.Y) < Slack)
        {
            Halt(ship, target);
            return;
        }

        if (!isDue && Vector2.Distance(ship.Position, ship.Flight.Destination) > 2 * Flight.BrakingDistance)
        {
            return;
        }

        var isAwaited = Setup.HoldsMiddle && target.Side == Side.Attackers && Rounds - target.ReadyAt < RoundsToCome;
        if (isAwaited && target != ship.OrderedTarget && distance > range)
        {
            Move(ship, Middle + Turned(ship.Side, new(lead - HoldingDistance, lane)));
            return;
        }

        var reach = Math.Min(far, distance);
        if (distance > range && target.Kind == UnitKind.Ship)
        {
            // A ship may be coming too: it is met half way, or the two would overshoot.
            reach = ((distance + far) / 2) - Slack;
        }
        else if (IsLight(ship))
        {
            ship.IsRunningIn |= distance > far - Slack;
            reach = ship.IsRunningIn ? near - Slack : far + Slack;
        }

        var ahead = MathF.Sqrt(Math.Max(Closest * Closest / 4, (reach * reach) - (aside * aside)));
        Move(ship, Middle + Turned(ship.Side, other + new Vector2(own.X <= other.X ? -ahead : ahead, aside)));
    }

    /// <summary>A ship turns only under way, and comes to rest within the braking distance of its destination.</summary>
    private void Halt(Unit ship, Unit target)
    {
        var way = target.Position - ship.Position;
        var bearing = MathF.Atan2(way.Y, way.X);
        if (MathF.Abs(MathF.IEEERemainder(float.RadiansToDegrees(bearing) - ship.Flight.Heading, 360)) > WidestAim)
        {
            Move(ship, ship.Position + (Direction(bearing) * 2 * Flight.BrakingDistance));
        }
        else if (ship.Flight.IsMoving && Vector2.Distance(ship.Position, ship.Flight.Destination) > Flight.BrakingDistance)
        {
            Move(ship, ship.Position + (Direction(bearing) * (Flight.BrakingDistance - 1)));
        }
    }

    /// <summary>
    /// A ship's lane, and how far it stands before the last of its side. Ships keep the order and the depth of their formation, and
    /// close up when one is lost; of a crowd, two share a lane.
    /// </summary>
    private (float Lane, float Lead) PlaceInLine(Unit ship)
    {
        var (count, place, rear) = (0, LanesOf(ship) / 2, float.MaxValue);
        foreach (var other in units)
        {
            if (other is { Kind: UnitKind.Ship, IsAlive: true } && other.Side == ship.Side)
            {
                (count, rear) = (count + LanesOf(other), Math.Min(rear, other.Tally.Ship.X));
                place += other.Flank < ship.Flank || (other.Flank == ship.Flank && other.Id < ship.Id) ? LanesOf(other) : 0;
            }
        }

        var rows = count > MostInRow ? 2 : 1;
        var lanes = (count + rows - 1) / rows;
        var width = Math.Min(rows == 1 && lanes > FewShips ? LaneWidth : WideLane, LongestLine / Math.Max(1, lanes));
        return (((place / rows) - ((lanes - 1) / 2f)) * width, rows == 1 ? ship.Tally.Ship.X - rear : place % rows * RowDepth);
    }
}
