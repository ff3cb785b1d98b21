namespace Voidrim.LocalServer;

/// <summary>The things of all star systems. A system is filled when it is first asked for.</summary>
[Saved("galaxy")]
public sealed class Galaxy
{
    /// <summary>By number of the star system.</summary>
    public Dictionary<int, List<MapThing>> Systems { get; set; } = [];

    /// <summary>Fleets that gather, explore or open something, and are not to be seen meanwhile.</summary>
    public List<FleetAction> FleetActions { get; set; } = [];

    /// <summary>Planets and stargates have the numbers of their tables, which are smaller.</summary>
    public long LastId { get; set; } = 100_000;
}

/// <summary>A fleet at its target.</summary>
public sealed class FleetAction
{
    public MapThing Fleet { get; set; } = new();

    public int Area { get; set; }

    public long TargetId { get; set; }

    public short TargetSort { get; set; }

    /// <summary>The place at a field where it gathers, from 1.</summary>
    public int Slot { get; set; } = 1;

    /// <summary>When it is done.</summary>
    public int End { get; set; }

    /// <summary>What it takes from a field in all, and in a second; 0 at a box, and in older saves.</summary>
    public int Amount { get; set; }

    public float Speed { get; set; }

    public int GatheredBy(int time) => (int)Math.Clamp(Amount - ((End - time) * Speed), 0, Amount);
}
