using Voidrim.Protocol;

namespace Voidrim.LocalServer;

/// <summary>Everything that is anywhere in space. A system is filled when somebody first looks at it.</summary>
public sealed class Galaxy
{
    /// <summary>By number of the star system.</summary>
    public Dictionary<int, List<proto_map_info>> Systems = [];

    /// <summary>Fleets that fight or gather, and are not to be seen meanwhile.</summary>
    public List<Errand> Errands = [];

    /// <summary>Planets and stargates have the numbers of their tables, which are smaller.</summary>
    public long LastId = 100_000;
}

/// <summary>A fleet at its target.</summary>
public sealed class Errand
{
    public proto_map_info Fleet = new();
    public int Area;
    public long TargetId;
    public short TargetSort;

    /// <summary>When it is done.</summary>
    public int End;
}

/// <summary>Kinds of things on the map, as far as the world does something with them.</summary>
internal static class ThingSort
{
    public const short City = 1;
    public const short Pirates = 2;
    public const short Box = 3;
    public const short Metal = 4;
    public const short Particle = 5;
    public const short Battle = 6;
    public const short MovingFleet = 7;
    public const short Planet = 8;
    public const short StandingFleet = 9;
    public const short Stargate = 10;
    public const short Money = 11;
    public const short Boss = 18;
    public const short Tower = 23;
    public const short Mine = 26;
    public const short Collector = 27;
    public const short Battery = 28;
    public const short Portal = 30;

    public static bool IsFleet(short sort) => sort is MovingFleet or StandingFleet;

    public static bool IsField(short sort) => sort is Metal or Particle or Money;
}

/// <summary>What a fleet does.</summary>
internal static class FleetState
{
    public const sbyte Standing = 4;
    public const sbyte Returning = 5;
    public const sbyte Gathering = 6;
    public const sbyte Moving = 7;
    public const sbyte Chasing = 8;
}
