namespace Voidrim.Tables;

/// <summary>Types of ships, and of what else stands in a battle.</summary>
public static class RigType
{
    /// <summary>Fighters and mines, which are equipment and not ships.</summary>
    public const sbyte None = 0;
    public const sbyte Frigate = 1;
    public const sbyte Destroyer = 2;
    public const sbyte Cruiser = 3;
    public const sbyte Carrier = 4;
    public const sbyte Battleship = 5;
    public const sbyte CityBuilding = 7;
    public const sbyte Tower = 8;
    public const sbyte LeagueBuilding = 10;
    public const sbyte Fortress = 11;
    public const sbyte Giant = 15;

    public static bool IsBuilding(int type) => type is CityBuilding or Tower or LeagueBuilding or Fortress;
}
