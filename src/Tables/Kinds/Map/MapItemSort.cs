namespace Voidrim.Tables;

/// <summary>Kinds of things on the map. A fleet keeps its id when it goes from one of its two kinds to the other.</summary>
public static class MapItemSort
{
    public const short City = 1;
    public const short NPC = 2;
    public const short Box = 3;
    public const short Metal = 4;
    public const short Particle = 5;
    public const short Battle = 6;

    /// <summary>A fleet on its way.</summary>
    public const short ArmyTeam = 7;
    public const short Planet = 8;

    /// <summary>A fleet that stands in open space.</summary>
    public const short StandArmy = 9;
    public const short StarGate = 10;
    public const short Money = 11;
    public const short Boss = 18;
    public const short Fort = 19;
    public const short SmallPlanet = 20;
    public const short Sun = 21;
    public const short Event = 22;
    public const short Tower = 23;
    public const short Fortress = 24;
    public const short FortressEvent = 25;
    public const short ManorBuildMetal = 26;
    public const short ManorBuildParticle = 27;
    public const short ManorBuildBattery = 28;
    public const short SafeFortress = 29;
    public const short ManorPortal = 30;

    public static bool IsFleet(short sort) => sort is ArmyTeam or StandArmy;

    /// <summary>Where fleets gather resources.</summary>
    public static bool IsField(short sort) => sort is Metal or Particle or Money;

    /// <summary>What leagues build in a star system, but for portals.</summary>
    public static bool IsManorBuild(int sort) => sort is ManorBuildMetal or ManorBuildParticle or ManorBuildBattery;
}
