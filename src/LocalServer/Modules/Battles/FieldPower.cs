using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// What a side is worth as it stands on the field: with its captains, its formation and what the place adds, less what is damaged.
/// Whatever shows or picks a strength asks here, with the ships that would fight.
/// </summary>
public static class FieldPower
{
    public static int Of(FightShip ship) => FleetPower.Left(ship.Stats.Power, ship.Hull, ship.Stats.Hull);

    public static int Of(IEnumerable<FightShip> ships) => ships.Sum(Of);

    public static int Of(FightFleet fleet) => Of(fleet.Ships);

    /// <summary>Waves that come one after the other count like one fleet.</summary>
    public static int Of(IEnumerable<FightFleet> fleets) => fleets.Sum(Of);

    /// <summary>What a battle has left of a fleet so far.</summary>
    public static int Of(FleetOutcome fleet) =>
        fleet.Ships.Sum(ship => FleetPower.Left(ship.Ship.Stats.Power, ship.Hull, ship.Ship.Stats.Hull));

    /// <summary>A player's fleet in open space.</summary>
    public static int Of(Player player, Fleet fleet) => Of(FightFleets.Of(player, fleet, Side.Attackers));
}
