namespace Voidrim.Tables;

/// <summary>How a battle pass stands with a player.</summary>
public static class PassStage
{
    public const sbyte Fresh = 0;
    public const sbyte Runs = 1;

    /// <summary>It can be opened again.</summary>
    public const sbyte HadBefore = 2;

    /// <summary>Another one runs, or the city is too small for it.</summary>
    public const sbyte Closed = 3;
}
