/*
 * Brings fleets from a waiting list onto the field and turns their ships into units. Enlist fills
 * the list, Deploy takes what is due at the start, and LetFleetsArrive does the same later and
 * adds revived ships. Both let TakeDueFleets choose by arrival time and free room; then Place
 * gives each fleet an anchor, and AddShip creates the ships with their fighters. Add registers
 * each new unit, mines included, so that it has a flight and can be found by its id.
 */
using System.Numerics;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>How units come onto the field: at the start, in waves, as helpers and revived.</summary>
public sealed partial class Fight
{
    private const float StartDistance = 850, ArrivalDistance = 1100;

    /// <summary>
    /// Around buildings the attackers start out of the towers' range, unless they are more than one line, and the defenders close to home.
    /// </summary>
    private const float SiegeDistance = 1200, GarrisonDistance = 250;

    private static readonly Vector2 FormationScale = new(1.5f);

    /// <summary>
    /// More fleets than one line has close up and begin nearer to the middle, or the last would be pressed against the edge of the field.
    /// </summary>
    private static readonly Vector2 ArmyScale = new(0.8f, 1.3f);
    private const float ArmyAbreast = 430, ArmyBehind = 300, ArmyNearer = 200, ArmyRear = 1330;

    /// <summary>Without it one side wins most fights between equals.</summary>
    private const float Scatter = 40;

    private const float FleetsAbreast = 520, FleetsBehind = 170;
    private const int FleetsInLine = 3;
    private const int FightersPerWing = 4, FighterRange = 300;
    private const float FighterSpeed = 3, FighterTurnSpeed = 6;
    private const float ArrivalHaste = 0.5f;
    private const int ArrivalHasteMilliseconds = 6000;

    /// <summary>How many units a client can build in a round.</summary>
    private const int UnitsBuiltPerRound = 50;

    private readonly List<FleetOutcome> waiting = [];
    private readonly List<(Unit Wreck, float HullShare)> revivals = [];
    private readonly List<proto_battle_army_info> arrived = [];
    /// <summary>
    /// Flying fleets placed so far, by side. The count runs on from one arrival to the next, so a
    /// later fleet takes the next lane instead of starting in the middle again.
    /// </summary>
    private readonly int[] fleetsPlaced = new int[(int)Side.Defenders + 1];
    private int lastId;

    /// <summary>
    /// A ship with two wings counts as 1 + 2 * 4 = 9 units. Ships without hull count too, though
    /// Place leaves them out.
    /// </summary>
    private static int UnitsOf(FleetOutcome fleet) => fleet.Ships.Sum(ship => 1 + (ship.Ship.Stats.Wings.Length * FightersPerWing));

    /// <summary>
    /// A fleet in which no ship has hull left is kept among the fleets but does not wait, so it is
    /// not placed.
    /// </summary>
    private void Enlist(FightFleet fleet)
    {
        fleets.Add(new(fleet));
        if (fleet.Ships.Any(ship => ship.Hull > 0))
        {
            waiting.Add(fleets[^1]);
        }
    }

    private void Deploy()
    {
        var first = TakeDueFleets();
        // All that come together are ready in the same round. The division drops the rest: 120
        // units add two rounds, 49 add none.
        var readyAt = RoundsToBuild + (first.Sum(UnitsOf) / UnitsBuiltPerRound);
        foreach (var fleet in first)
        {
            var siege = fleet.Fleet.Side == Side.Attackers ? SiegeDistance : GarrisonDistance;
            Place(fleet, buildingsHull > 0 ? siege : StartDistance, readyAt, LinesOf(first, fleet.Fleet.Side));
        }
    }

    private void LetFleetsArrive()
    {
        // Add puts new units at the end of the list, so those from this position on are the ones
        // that came now.
        var before = units.Count;
        var due = TakeDueFleets();
        var readyAt = Rounds + RoundsToBuild + (due.Sum(UnitsOf) / UnitsBuiltPerRound);
        due.ForEach(fleet => Place(fleet, ArrivalDistance, readyAt, LinesOf(due, fleet.Fleet.Side)));
        foreach (var (wreck, share) in revivals)
        {
            // At least one point, or a small share would be cut down to no hull at all.
            wreck.Tally.Hull = Math.Max(1, (int)(wreck.Stats.Hull * share));
            AddShip(wreck.Fleet, wreck.Tally, PlaceOf(wreck.Side, wreck.Tally.Ship, new(-ArrivalDistance, 0), FormationScale), readyAt);
        }

        revivals.Clear();
        foreach (var unit in units.Skip(before))
        {
            if (unit.Kind == UnitKind.Ship)
            {
                // The effect on the unit and the speed of its flight are kept apart, so haste has
                // to be given to both.
                Affect(unit, EffectKind.Haste, BattleSkill.Haste, ArrivalHaste, ArrivalHasteMilliseconds, null);
                unit.Flight.AddSpeedEffect(ArrivalHaste, ArrivalHasteMilliseconds);
            }

            Announce(unit);
        }
    }

    private void Announce(Unit unit)
    {
        arrived.Add(RecordOf(unit, Rounds));
        arrived[^1].is_reinforcements = true;
        arrived[^1].atk_round = Rounds;
    }

    /// <summary>Half of a full field belongs to each side, and what the other does not need of its own half.</summary>
    private List<FleetOutcome> TakeDueFleets()
    {
        if (waiting.Count == 0)
        {
            return [];
        }

        var due = new List<FleetOutcome>();
        // The sides take turns, both first fleets before both second ones, so that neither uses up
        // the room before the other has had its turn.
        var queues = Enum.GetValues<Side>().SelectMany(side => DueOf(side).Index()).OrderBy(entry => entry.Index).ToList();
        var present = new int[(int)Side.Defenders + 1];
        units.ForEach(unit => present[(int)unit.Side]++);
        int[] wanted = [.. present];
        queues.ForEach(entry => wanted[(int)entry.Item.Fleet.Side] += UnitsOf(entry.Item));
        foreach (var (place, fleet) in queues)
        {
            var (own, other) = ((int)fleet.Fleet.Side, (int)Other(fleet.Fleet.Side));
            // Counts the other side's units, or its claim up to half the field if that is more. If
            // 100 units fit and the other side has 10 but wants 30, this side may grow to 70; if
            // the other wants 80, to 50.
            var taken = present[own] + Math.Max(present[other], Math.Min(wanted[other], Setup.MostUnits / 2));
            // The first fleet of a side with nothing standing comes even beyond the limit. One
            // that does not fit stays in the waiting list for a later call, and a smaller one
            // behind it may still get in.
            if (taken + UnitsOf(fleet) <= Setup.MostUnits || (place == 0 && !Stands(fleet.Fleet.Side)))
            {
                present[own] += UnitsOf(fleet);
                waiting.Remove(fleet);
                due.Add(fleet);
            }
        }

        return due;
    }

    private IEnumerable<FleetOutcome> DueOf(Side side)
    {
        var own = waiting.FindAll(fleet => fleet.Fleet.Side == side);
        var now = Rounds / RoundsPerSecond;
        // A side with nothing standing need not wait for the clock: its earliest fleets are due at
        // once. At second 40, with arrivals at 60, 60 and 90, the first two come.
        var latest = own.Count == 0 || Stands(side) ? now : Math.Max(now, own.Min(fleet => fleet.Fleet.ArrivesAt));
        return own.Where(fleet => fleet.Fleet.ArrivesAt <= latest);
    }

    /// <summary>In how many lines the fleets of a side arrive together.</summary>
    private static int LinesOf(List<FleetOutcome> due, Side side) =>
        (due.Count(fleet => fleet.Fleet.Side == side && IsFlying(fleet)) + FleetsInLine - 1) / FleetsInLine;

    /// <summary>
    /// Buildings have fixed places, so a fleet of nothing else takes up no lane and no line.
    /// </summary>
    private static bool IsFlying(FleetOutcome fleet) => !fleet.Fleet.Ships.All(IsBuilding);

    /// <summary>Fleets of a side stand abreast, from the middle outwards, and then in further lines.</summary>
    private void Place(FleetOutcome fleet, float distance, int readyAt, int lines)
    {
        var side = fleet.Fleet.Side;
        var number = IsFlying(fleet) ? fleetsPlaced[(int)side]++ : 0;
        var (line, file) = Math.DivRem(number, FleetsInLine);
        var lane = (file + 1) / 2 * (file % 2 == 0 ? -1 : 1);
        var (anchor, scale) = (new Vector2(-distance - (line % 2 * FleetsBehind), lane * FleetsAbreast), FormationScale);
        if (lines > 1)
        {
            var front = Rounds == 0 ? distance - ArmyNearer : distance;
            // Lines close up as far as needed to keep the last one within ArmyRear. From a front
            // of 650, two lines stand 300 apart, but four only 680 / 3, about 227.
            var behind = Math.Min(ArmyBehind, (ArmyRear - front) / (lines - 1));
            (anchor, scale) = (new(-front - (line % lines * behind), lane * ArmyAbreast), ArmyScale);
        }

        foreach (var tally in fleet.Ships.Where(ship => ship.Hull > 0))
        {
            AddShip(fleet, tally, PlaceOf(side, tally.Ship, anchor, scale), readyAt);
        }
    }

    private Vector2 PlaceOf(Side side, FightShip ship, Vector2 anchor, Vector2 scale)
    {
        const float Edge = 60;
        // A building keeps its own offset from the middle, without turning, scatter or clamping.
        if (IsBuilding(ship))
        {
            return Middle + new Vector2(ship.X, ship.Y);
        }

        var scatter = new Vector2(Between(-Scatter, Scatter), Between(-Scatter, Scatter));
        var place = Middle + Turned(side, anchor + (new Vector2(ship.X, ship.Y) * scale) + scatter);
        return Vector2.Round(Vector2.Clamp(place, new(Edge), new(FieldSize - Edge)));
    }

    /// <summary>From a side's own view, with the enemy to the right, to the field's.</summary>
    private Vector2 Turned(Side side, Vector2 offset) =>
        Vector2.Transform(offset, Matrix3x2.CreateRotation(float.DegreesToRadians(Setup.Angle + (side == Side.Attackers ? 0 : 180))));

    private void AddShip(FleetOutcome fleet, ShipOutcome tally, Vector2 place, int readyAt)
    {
        var stats = tally.Ship.Stats;
        // A ship that already has an id keeps it, so a revived one goes on under the id of its
        // wreck and takes over its entry in known.
        tally.UnitId = tally.UnitId > 0 ? tally.UnitId : ++lastId;
        var kind = IsBuilding(tally.Ship) ? UnitKind.Building : UnitKind.Ship;
        var ship = Add(new(tally.UnitId, kind, fleet, tally, stats) { Hull = tally.Hull, ReadyAt = readyAt }, place);
        foreach (var wing in stats.Wings)
        {
            // Four fighters share the strength of the whole wing: if it counts 10 craft of 30
            // hull, each fighter gets 300 / 4 = 75 hull, and a quarter of the wing's attack.
            var fighter = new ShipStats
            {
                Hull = Math.Max(1, wing.Hull * wing.Count / FightersPerWing), Dodge = ShipMath.FighterDodge, Speed = FighterSpeed,
                TurnSpeed = FighterTurnSpeed, TypeBonus = stats.TypeBonus,
                Weapons = [wing with { Position = 1, Attack = wing.Attack / FightersPerWing, Range = FighterRange }],
            };
            for (var i = 0; i < FightersPerWing; i++)
            {
                // The number of fighters grows with each one added, so the slots run on from wing
                // to wing around a single ring.
                var slot = SlotOf(ship.Fighters.Count, stats.Wings.Length * FightersPerWing);
                var unit = new Unit(++lastId, UnitKind.Fighter, fleet, tally, fighter) { Mother = ship, Slot = slot, ReadyAt = readyAt };
                ship.Fighters.Add(Add(unit, place + slot));
            }
        }
    }

    private static Vector2 SlotOf(int number, int count)
    {
        const float Ring = 85;
        // With four fighters the half step gives 45, 135, 225 and 315 degrees.
        return Vector2.Round(Direction(MathF.Tau * (number + 0.5f) / count) * Ring);
    }

    private Unit Add(Unit unit, Vector2 place)
    {
        // The flight is set here and not by those who create the unit, so a unit must pass through
        // Add before anything can move it.
        unit.Flight = new(place, unit.Stats.Speed, unit.Stats.TurnSpeed, unit.IsHero);
        unit.Flight.Face(Middle);
        unit.Phase = random.Next(RoundsBetweenMoves);
        unit.Flank = SeenBy(unit.Side, place).Y;
        units.Add(unit);
        return known[unit.Id] = unit;
    }
}
