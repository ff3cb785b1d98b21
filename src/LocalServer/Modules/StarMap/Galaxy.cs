using System.Text.Json.Serialization;
using Voidrim.Protocol;

namespace Voidrim.LocalServer;

/// <summary>The saved map objects of all systems. A system is generated when it is first asked for.</summary>
[Saved("galaxy")]
public sealed class Galaxy
{
    /// <summary>By number of the star system.</summary>
    public Dictionary<int, List<proto_map_info>> Systems = [];

    /// <summary>Fleets that fight or gather, and are not to be seen meanwhile.</summary>
    [JsonPropertyName("Errands")]
    public List<FleetAction> FleetActions = [];

    /// <summary>Planets and stargates have the numbers of their tables, which are smaller.</summary>
    public long LastId = 100_000;
}

/// <summary>A fleet at its target.</summary>
public sealed class FleetAction
{
    public proto_map_info Fleet = new();
    public int Area;
    public long TargetId;
    public short TargetSort;

    /// <summary>The place at a field where it gathers, from 1.</summary>
    public int Slot = 1;

    /// <summary>When it is done.</summary>
    public int End;

    /// <summary>What it takes from a field in all, and in a second; 0 at a box, and in older saves.</summary>
    public int Amount;

    public float Speed;

    public int GatheredBy(int time) => (int)Math.Clamp(Amount - ((End - time) * Speed), 0, Amount);
}
