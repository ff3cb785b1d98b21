namespace Voidrim.Tables;

/// <summary>What an action of a round is.</summary>
public static class BattleActionType
{
    /// <summary>An entry in the target list of a skill.</summary>
    public const sbyte Hit = 0;
    public const sbyte Move = 2;
    public const sbyte Fire = 3;
    public const sbyte Skill = 4;
}
