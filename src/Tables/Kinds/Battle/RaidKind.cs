namespace Voidrim.Tables;

/// <summary>The rows of <see cref="fb_type_config"/>.</summary>
public static class RaidKind
{
    public const sbyte Invasion = 21;
    public const sbyte Board = 26;

    /// <summary>In the order of their buttons.</summary>
    public static readonly IReadOnlyList<sbyte> Solo = [1, 2, 3, 4];
}

/// <summary>What the holder of a raid's record has won it with.</summary>
public static class RaidRecordSort
{
    /// <summary>The fewest seconds.</summary>
    public const sbyte Fastest = 1;

    /// <summary>The least power.</summary>
    public const sbyte Weakest = 2;
}
