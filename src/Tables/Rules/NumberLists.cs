namespace Voidrim.Tables;

/// <summary>Reads the lists that some cells hold: entries separated by "|", the numbers of an entry by ",".</summary>
internal static class NumberLists
{
    /// <summary>The entries that have at least so many numbers; others are passed over.</summary>
    public static IEnumerable<int[]> Read(string cell, int atLeast) =>
        cell.Split('|').Select(ReadEntry).Where(entry => entry.Length >= atLeast);

    /// <summary>The whole numbers at the start of "1,2,x".</summary>
    public static int[] ReadEntry(string entry) =>
        [.. entry.Split(',').TakeWhile(part => int.TryParse(part, out _)).Select(int.Parse)];
}
