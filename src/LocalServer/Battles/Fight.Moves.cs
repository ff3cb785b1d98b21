/*
 * Picks targets and destinations for units, sends fighters out and calls them back, and flies
 * everything through a round. LookAround rebuilds the sight lists and the watchers, which
 * otherwise still hold an earlier round's units; Nearest, IsExposed and the skills' searches read
 * them. Steer settles a hero's target, then turns a ram, an order, an engagement or a strafing run
 * into a Move, which sets the flight and queues the message for clients. CommandFighters goes by
 * the ship's target, and FlyOneRound shifts the positions from which later distances are measured.
 */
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

    /// <summary>Prey seems nearer than it is, and what cannot shoot back farther.</summary>
    private const float PreyNearness = 0.6f, UnarmedNearness = 2.5f;

    private const int RoundsUntilRecall = 6;

    /// <summary>How long a ship waits where it was sent, with nothing in reach, before it fights on by itself.</summary>
    private const int RoundsOnPost = 10 * RoundsPerSecond;

    /// <summary>By side: what it can aim at in this round, unless that has died, hidden or is spared meanwhile.</summary>
    private readonly List<Unit>[] inSight = [[], [], []];
    private readonly List<Unit> watchers = [];

    private static Side Other(Side side) => side == Side.Attackers ? Side.Defenders : Side.Attackers;

    /// <summary>
    /// Rounds to whole coordinates because MoveOf sends integers: the server then flies to the very
    /// point that clients are told.
    /// </summary>
    private static Vector2 OnField(Vector2 place) => Vector2.Round(Vector2.Clamp(place, new(Margin), new(FieldSize - Margin)));

    private static proto_battle_action_info MoveOf(Unit unit) => new()
    {
        action_type = BattleActionType.Move, send_id = unit.Id,
        move_x = (int)unit.Flight.Destination.X, move_y = (int)unit.Flight.Destination.Y,
    };

    /// <summary>
    /// Reads AreFightersOut after CommandFighters has changed it, so is_team is false at a launch
    /// and true at a recall.
    /// </summary>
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
            // Mines stay out of the lists, so neither Nearest nor Enemies can pick one.
            if (unit.Kind != UnitKind.Mine)
            {
                // Filed under the opposing side: a side's own units are therefore found under
                // Other(side), as Allies does.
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

    /// <summary>
    /// The list dates from LookAround, so a watcher that has died since must be ruled out here.
    /// </summary>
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

            // The range was checked against the true distance; the weights only rank what passed.
            // At 1000, prey counts as 600 and an unarmed enemy as 2500, but unarmed prey still
            // counts as 600.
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
        // Once the ordered target is dead, the ship fights by itself again. One that is merely
        // hidden keeps the order, and the ship takes another target until it is exposed.
        if (unit.OrderedTarget is { IsAlive: false })
        {
            unit.OrderedTarget = null;
            unit.IsAuto = true;
        }

        if (unit.OrderedTarget is { } ordered && IsExposed(ordered))
        {
            return ordered;
        }

        // Keeps a target that is still within reach, even if another has come nearer, so that
        // ships do not waver between two.
        if (unit.Target is { } old && IsExposed(old) && unit.DistanceTo(old) <= unit.Reach)
        {
            return old;
        }

        // A ship within reach goes first. If the best in reach is something else, or nothing, the
        // whole field is searched, and the result may lie out of reach or be null.
        return Nearest(unit, unit.Reach, isFighterMeant: false) is { Kind: UnitKind.Ship } near
            ? near
            : Nearest(unit, float.MaxValue, isFighterMeant: false);
    }

    private void Steer(Unit unit)
    {
        if (unit.IsHero)
        {
            // Stands before the early return, so that a tethered ship still renews its target to
            // shoot at and its idle time still counts.
            unit.Target = ChooseTarget(unit);
            LeaveIdlePost(unit);
        }

        if (Rounds < unit.SteersAgainAt || unit.Flight.IsTethered)
        {
            return;
        }

        // Phase spreads the work over the rounds: with phase 1 a unit is due in rounds 3, 7 and
        // 11. One at rest is due at once.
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
                // Cleared so that the order is flown once; otherwise this case would win every
                // time and the ship would never engage.
                unit.OrderedPlace = null;
                Move(unit, place);
                break;
            case { Kind: UnitKind.Ship, Target: { } target } when unit.IsAuto || unit.OrderedTarget is not null:
                Engage(unit, target, isDue);
                break;
        }
    }

    private void LeaveIdlePost(Unit ship)
    {
        // A pending order, flight or a target within reach restarts the wait, so only unbroken
        // idleness adds up to RoundsOnPost.
        if (ship.OrderedPlace is not null || ship.Flight.IsMoving || (ship.Target is { } target && ship.DistanceTo(target) <= ship.Reach))
        {
            ship.BusyAt = Rounds;
        }
        else if (ship.IsPosted && Rounds - ship.BusyAt >= RoundsOnPost)
        {
            ship.IsPosted = false;
            ship.IsAuto = true;
        }
    }

    private void Move(Unit unit, Vector2 place)
    {
        // MoveTo comes first, since MoveOf reads the destination from the flight.
        unit.Flight.MoveTo(OnField(place));
        moves.Add(MoveOf(unit));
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

        // Zero means that no target has come within a wing's range yet. If the last one did in
        // round 20, the fighters are still out in round 25 and recalled in round 26.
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
        // Releases units whose puller is dead or whose tether has ended, before any step could
        // pull them again.
        foreach (var unit in units.Where(unit => unit.Puller is { IsAlive: false } || !unit.Flight.IsTethered))
        {
            unit.Puller = null;
        }

        for (var step = 0; step < Flight.StepsPerRound; step++)
        {
            foreach (var unit in units)
            {
                // All units take a step before any takes the next, so that pulled units and
                // fighters in their slots follow positions no more than a step old.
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
