namespace Voidrim.Tables;

/// <summary>What a camp's fortress is doing.</summary>
public static class FortressState
{
    public const sbyte Building = 0;
    public const sbyte Ready = 1;
    public const sbyte AtWar = 2;
    public const sbyte Destroyed = 3;
}
