using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>What happened in half a second, as clients are told: arrivals first.</summary>
public sealed record Round(recv_battle_ref_team_info? Arrivals, recv_battle_action Actions)
{
    public IReadOnlyList<OwnCast> OwnCasts { get; init; } = [];
}

/// <summary>A ship has cast its skill unasked, which its player's screen cannot know.</summary>
public readonly record struct OwnCast(long UserId, int UnitId, int UsesLeft);

/// <summary>How a fight ended.</summary>
/// <param name="Winner">None in a draw.</param>
public sealed record Outcome(Side? Winner, int Seconds, IReadOnlyList<FleetOutcome> Fleets)
{
    /// <summary>The opener of the battle may rule otherwise when it settles, where something else counts than who is left.</summary>
    public Side? Winner { get; set; } = Winner;

    /// <summary>Set by the opener of the battle when it settles: report and replay are kept until it unpins them.</summary>
    public bool IsRecord { get; set; }

    /// <summary>Who has seen it end.</summary>
    public IReadOnlyList<Player> Watchers { get; set; } = [];

    public IEnumerable<FleetOutcome> Of(Side side) => Fleets.Where(fleet => fleet.Fleet.Side == side);
}

/// <summary>What a fleet has done so far.</summary>
public sealed class FleetOutcome(FightFleet fleet)
{
    public FightFleet Fleet { get; } = fleet;

    public IReadOnlyList<ShipOutcome> Ships { get; } = [.. fleet.Ships.Select(ship => new ShipOutcome(ship))];

    /// <summary>Its share of what the fallen have dropped. The opener of the battle may add to it when it settles.</summary>
    public List<Drop> Loot { get; } = [];

    /// <summary>What the opener of the battle has handed out by itself, for the report to tell.</summary>
    public List<Drop> Paid { get; } = [];

    public Stock Plunder { get; set; }

    /// <summary>What its holds take. Wrecks carry nothing.</summary>
    public int Cargo => Ships.Where(ship => ship.Hull > 0).Sum(ship => ship.Ship.Stats.Cargo);

    public long UserId => Fleet.Owner.user_id;

    /// <summary>Loot and plunder.</summary>
    public IEnumerable<Drop> Gains => Loot.Concat(Plunder.ToDrops());

    /// <summary>What its captains share.</summary>
    public int Exp { get; internal set; }
}

public sealed class ShipOutcome(FightShip ship)
{
    public FightShip Ship { get; } = ship;

    /// <summary>Its id in the battle; 0 until it has arrived.</summary>
    public int UnitId { get; internal set; }

    /// <summary>0 for a wreck.</summary>
    public int Hull { get; internal set; } = ship.Hull;

    /// <summary>With what its fighters and mines have dealt.</summary>
    public int Dealt { get; internal set; }

    public int Taken { get; internal set; }

    public List<FightShip> Kills { get; } = [];
}
