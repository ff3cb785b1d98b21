namespace Voidrim.Tables;

/// <summary>The two competitions of the arena: the column Type of its brackets.</summary>
public static class ArenaMode
{
    /// <summary>A few fights a day, at any hour.</summary>
    public const sbyte Champions = 1;

    /// <summary>Any number of fights, while its entry in the calendar is open.</summary>
    public const sbyte Honor = 2;

    /// <summary>Each mode has so many, numbered from 1.</summary>
    public const int Brackets = 4;

    public static IReadOnlyList<sbyte> All { get; } = [Champions, Honor];
}
