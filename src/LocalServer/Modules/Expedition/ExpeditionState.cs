namespace Voidrim.LocalServer;

/// <summary>A player's last expedition. It is no <see cref="DailyState"/>, since boxes that still wait must outlast the day.</summary>
[Saved("expedition")]
internal sealed class ExpeditionState
{
    /// <summary>The <see cref="WorldClock.Today"/> that it belongs to.</summary>
    public int Day { get; set; }

    /// <summary>In the order of the road; empty until the player first looks.</summary>
    public List<Town> Towns { get; set; } = [];

    /// <summary>The share of the hull that each ship has lost on the road, by ship. One that has fallen has 1.</summary>
    public Dictionary<long, float> Damage { get; set; } = [];

    /// <summary>The level of the command centre at the start, with which the boxes grow.</summary>
    public int Level { get; set; }

    public bool IsGreatBoxTaken { get; set; }

    public int Refreshes { get; set; }

    /// <summary>The battle for the next town, while it is fought.</summary>
    public long BattleId { get; set; }

    internal int Freed => Towns.Count(town => town.IsFreed);

    /// <summary>What is left of a full hull; 0 only for a ship that has fallen.</summary>
    internal int HullLeft(long ship, int full) => new Ship { Damage = Damage.GetValueOrDefault(ship) }.HullLeft(full);
}

internal sealed class Town
{
    /// <summary>The commander whose likeness holds it.</summary>
    public long HolderId { get; set; }

    /// <summary>The defenders that are left, with what is left of their hulls.</summary>
    public List<FightShip> Ships { get; set; } = [];

    public bool IsFreed { get; set; }

    public bool IsBoxTaken { get; set; }
}
