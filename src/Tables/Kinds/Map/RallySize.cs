namespace Voidrim.Tables;

/// <summary>How many fleets a rally takes, and how long it waits for them at most.</summary>
public readonly record struct RallySize(int Fleets, int Seconds)
{
    /// <summary>Orders name them by their place here, from 1.</summary>
    public static IReadOnlyList<RallySize> All { get; } = [new(3, 15 * 60), new(5, 30 * 60), new(10, 60 * 60)];
}
