using System.Numerics;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Whom units go for, and where they fly.</summary>
public sealed partial class Fight
{
    private const int RoundsBetweenMoves = 4;

    /// <summary>Destinations keep so far from the edge of the field.</summary>
    private const float Margin = 250;

    private const float ClosestCircle = 200, ShareOfRange = 0.8f, FriendsApart = 220, EnemiesApart = 320;

    /// <summary>A ship that has come too close opens the distance, but it does not run away.</summary>
    private const float BackingOff = 40;

    /// <summary>
    /// Against ships, a ship stays within this angle of the way to its own edge of the field, so that the sides form lines.
    /// </summary>
    private const float WidestArc = 0.55f;

    /// <summary>Further than a ship gets until it steers again, so that it never brakes.</summary>
    private const int StepsAhead = 3 * Flight.StepsPerSecond;

    /// <summary>Prey seems nearer than it is, and what cannot shoot back farther.</summary>
    private const float PreyNearness = 0.6f, UnarmedNearness = 2.5f;

    private const int RoundsUntilRecall = 6;

    /// <summary>By side: what it can aim at in this round, unless that has died, hidden or is spared meanwhile.</summary>
    private readonly List<Unit>[] inSight = [[], [], []];
    private readonly List<Unit> watchers = [];

    private static Side Other(Side side) => side == Side.Attackers ? Side.Defenders : Side.Attackers;

    private static Vector2 OnField(Vector2 place) => Vector2.Round(Vector2.Clamp(place, new(Margin), new(FieldSize - Margin)));

    private static proto_battle_action_info MoveOf(Unit unit) => new()
    {
        action_type = BattleActionType.Move, send_id = unit.Id,
        move_x = (int)unit.Flight.Destination.X, move_y = (int)unit.Flight.Destination.Y,
    };

    private static proto_battle_action_info FighterOrderOf(Unit ship) =>
        new()
        {
            action_type = BattleActionType.Skill, skill_id = BattleSkill.CloseRanks, send_id = ship.Id, is_team = !ship.AreFightersOut,
        };

    private void LookAround(Unit[] actors)
    {
        Array.ForEach(inSight, list => list.Clear());
        watchers.Clear();
        foreach (var unit in actors)
        {
            if (unit.Kind != UnitKind.Mine)
            {
                inSight[(int)Other(unit.Side)].Add(unit);
            }

            if (unit.Stats.Skill?.SkillId == BattleSkill.WatchfulEye)
            {
                watchers.Add(unit);
            }
        }
    }

    /// <summary>Whether the enemy can aim at a unit now.</summary>
    private bool IsExposed(Unit unit) =>
        unit is { IsAlive: true, Kind: not UnitKind.Mine } && unit.ReadyAt < Rounds && unit.SparedUntil <= Rounds
        && unit.Mother?.AreFightersOut != false && (!unit.IsHidden || IsRevealed(unit));

    private bool IsRevealed(Unit unit) => watchers.Exists(eye => eye.IsAlive && eye.Side != unit.Side && eye.DistanceTo(unit) <= eye.Reach);

    private Unit? Nearest(Unit from, float range, bool isFighterMeant)
    {
        (Unit? Unit, float Distance) best = (null, float.MaxValue);
        foreach (var enemy in inSight[(int)from.Side])
        {
            if (enemy.IsHero == isFighterMeant || from.DistanceTo(enemy) is var distance && distance > range)
            {
                continue;
            }

            distance *= Array.IndexOf(from.Stats.Prey, enemy.Stats.Type) >= 0 ? PreyNearness : enemy.Reach == 0 ? UnarmedNearness : 1;
            if (distance < best.Distance && IsExposed(enemy))
            {
                best = (enemy, distance);
            }
        }

        return best.Unit;
    }

    private Unit? ChooseTarget(Unit unit)
    {
        if (unit.OrderedTarget is { IsAlive: false })
        {
            unit.OrderedTarget = null;
        }

        if (unit.OrderedTarget is { } ordered && IsExposed(ordered))
        {
            return ordered;
        }

        return unit.Target is { } old && IsExposed(old) && unit.DistanceTo(old) <= unit.Reach
            ? old
            : Nearest(unit, float.MaxValue, isFighterMeant: false);
    }

    private void Steer(Unit unit)
    {
        if (unit.IsHero)
        {
            unit.Target = ChooseTarget(unit);
        }

        if (Rounds < unit.SteersAgainAt || unit.Flight.IsTethered)
        {
            return;
        }

        var isDue = (Rounds + unit.Phase) % RoundsBetweenMoves == 0 || !unit.Flight.IsMoving;
        switch (unit)
        {
            case { Kind: UnitKind.Fighter, Mother: { AreFightersOut: true, Target: { IsAlive: true } prey } } when isDue:
                Move(unit, StrafingRun(unit, prey));
                break;
            case { Kind: UnitKind.Ship, Victim: { IsAlive: true } victim }:
                Move(unit, victim.Position);
                break;
            case { Kind: UnitKind.Ship, OrderedPlace: { } place }:
                unit.OrderedPlace = null;
                Move(unit, place);
                break;
            case { Kind: UnitKind.Ship, Target: { } target } when isDue && (unit.IsAuto || unit.OrderedTarget == target):
                Move(unit, ClearOfOthers(unit, target, OnCircle(unit, target)));
                break;
        }
    }

    private void Move(Unit unit, Vector2 place)
    {
        unit.Flight.MoveTo(OnField(place));
        moves.Add(MoveOf(unit));
    }

    /// <summary>Closes in until all weapons reach, then cruises to and fro at that distance.</summary>
    private Vector2 OnCircle(Unit ship, Unit target)
    {
        var away = ship.Position - target.Position;
        var (distance, bearing) = (away.Length(), MathF.Atan2(away.Y, away.X));
        var radius = Math.Max(ClosestCircle, Math.Min(distance + BackingOff, ShareOfRange * ship.ShortestRange));
        var further = distance <= Math.Max(ship.ShortestRange, ClosestCircle) ? ship.Stats.Speed * StepsAhead / radius : 0;
        if (target.Kind == UnitKind.Ship && buildingsHull == 0)
        {
            var home = Turned(ship.Side, -Vector2.UnitX);
            var aside = MathF.IEEERemainder(bearing - MathF.Atan2(home.Y, home.X), MathF.Tau);
            ship.Circling = aside * ship.Circling > WidestArc ? -ship.Circling : ship.Circling;
        }

        var ahead = new Vector2(-away.Y, away.X) * ship.Circling;
        if (NearestFriend(ship) is { } friend && Vector2.Dot(friend.Position - ship.Position, ahead) > 0)
        {
            ship.Circling = -ship.Circling;
        }

        // A target that is coming too is met half way, or the two would overshoot.
        if (distance > radius && Vector2.Dot(target.Flight.Destination - target.Position, away) > distance * Flight.BrakingDistance * 2)
        {
            radius = (distance + radius) / 2;
        }

        var place = target.Position + (Direction(bearing + (further * ship.Circling)) * radius);
        if (Vector2.Distance(OnField(place), place) > Flight.BrakingDistance)
        {
            ship.Circling = -ship.Circling;
        }

        return place;
    }

    /// <summary>The ship of its side that it would soonest run into; null if none is near.</summary>
    private Unit? NearestFriend(Unit ship) => inSight[(int)Other(ship.Side)]
        .Where(other => other.IsHero && other != ship && ship.DistanceTo(other) < FriendsApart).MinBy(ship.DistanceTo);

    /// <summary>Ships that go for one target would otherwise fly on top of each other.</summary>
    private Vector2 ClearOfOthers(Unit ship, Unit target, Vector2 place)
    {
        // All push at once: one after the other, the side that comes last in the list would have the last word.
        var push = Vector2.Zero;
        foreach (var other in units)
        {
            var away = place - other.Flight.Destination;
            var apart = other.Side == ship.Side ? FriendsApart : Math.Min(EnemiesApart, ShareOfRange * ship.ShortestRange);
            if (other.IsHero && other != ship && away.Length() is > 0 and var distance && distance < apart)
            {
                push += away * ((apart - distance) / distance);
            }
        }

        // Making room takes no ship out of range.
        var (way, farthest) =
            (place + push - target.Position, Math.Max(ShareOfRange * ship.ShortestRange, Vector2.Distance(place, target.Position)));
        return target.Position + (way * Math.Min(1, farthest / Math.Max(1, way.Length())));
    }

    /// <summary>Across the target and out on its other side.</summary>
    private Vector2 StrafingRun(Unit fighter, Unit target)
    {
        const float Swerve = 1.1f, Nearest = 150, Farthest = 240;
        var towards = target.Position - fighter.Position;
        var bearing = MathF.Atan2(towards.Y, towards.X) + Between(-Swerve, Swerve);
        return target.Position + (Direction(bearing) * Between(Nearest, Farthest));
    }

    private void CommandFighters(Unit ship)
    {
        if (ship.Fighters.Count == 0)
        {
            return;
        }

        if (ship.Target is { } target && ship.Stats.Wings.Any(wing => ship.DistanceTo(target) <= wing.Range))
        {
            ship.FightersBusyAt = Rounds;
        }

        var areNeeded = ship.FightersBusyAt > 0 && Rounds - ship.FightersBusyAt < RoundsUntilRecall;
        if (areNeeded != ship.AreFightersOut)
        {
            ship.AreFightersOut = areNeeded;
            ship.Fighters.ForEach(fighter => fighter.Flight.IsAwayFromSlot |= areNeeded);
            skills.Add(FighterOrderOf(ship));
        }
    }

    /// <summary>Flies everything as clients will until the next round reaches them.</summary>
    private void FlyOneRound()
    {
        foreach (var unit in units.Where(unit => unit.Puller is { IsAlive: false } || !unit.Flight.IsTethered))
        {
            unit.Puller = null;
        }

        for (var step = 0; step < Flight.StepsPerRound; step++)
        {
            foreach (var unit in units)
            {
                unit.Flight.Step();
                if (unit.Puller is { } puller)
                {
                    unit.Flight.PullTowards(puller.Position);
                }

                if (unit is { Kind: UnitKind.Fighter, Mother: { AreFightersOut: false } ship })
                {
                    unit.Flight.KeepSlot(ship.Position + unit.Slot, ship.Flight.Heading);
                }
            }
        }
    }
}
