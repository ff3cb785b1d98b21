namespace Voidrim.Tables;

/// <summary>Rules of a battle that have a mark on its field.</summary>
public static class BattleRule
{
    public const int ReachPlace = 6;
    public const int GuardShip = 9;
    public const int DestroyShip = 10;
    public const int HoldPlace = 11;
}
