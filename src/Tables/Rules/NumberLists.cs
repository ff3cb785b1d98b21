namespace Voidrim.Tables;

/// <summary>Reads the lists that some cells hold: entries separated by "|", the numbers of an entry by ",".</summary>
internal static class NumberLists
{
    /// <summary>The entries that have at least so many numbers; others are passed over.</summary>
    public static IEnumerable<int[]> Read(string cell, int atLeast) =>
        cell.Split('|').Select(ReadEntry).Where(entry => entry.Length >= atLeast);

    /// <summary>Entries of "sort,id,number".</summary>
    public static IEnumerable<(int Sort, int Id, int Num)> ReadGoods(string cell) =>
        Read(cell, atLeast: 3).Select(entry => (entry[0], entry[1], entry[2]));

    /// <summary>The whole numbers at the start of "1,2,x".</summary>
    public static int[] ReadEntry(string entry) =>
        [.. entry.Split(',').TakeWhile(part => int.TryParse(part, out _)).Select(int.Parse)];
}
