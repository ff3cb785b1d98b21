namespace Voidrim.Client;

/// <summary>What a ship does in a round of a battle.</summary>
public static class ActionType
{
    public const int Wait = 1;
    public const int Move = 2;
    public const int Attack = 3;
    public const int Skill = 4;
}
