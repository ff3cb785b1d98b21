namespace Voidrim.Tables;

/// <summary>What a player orders with the move request of a battle.</summary>
public static class BattleOrderType
{
    public const sbyte Auto = 1;
    public const sbyte Move = 5;
    public const sbyte KeepFormation = 6;
}
