namespace Voidrim.Tables;

/// <summary>All tables by name.</summary>
public static partial class TableCatalogue
{
    private static readonly RawTable[] All = Array.ConvertAll(Schema.Split(';', StringSplitOptions.RemoveEmptyEntries), Parse);

    public static IEnumerable<string> Names => All.Select(table => table.Name);

    /// <summary>Reads the tables again that a login refreshes; what an update has brought is in use afterwards.</summary>
    public static void ReadAtLogin()
    {
        foreach (var table in All.Where(table => table.IsReadAtLogin))
        {
            table.GetCells(isRef: true);
        }
    }

    /// <summary>Reads every table again and returns the number of rows.</summary>
    public static int ReadAll() => All.Sum(table => table.GetCells(isRef: true).Count);

    internal static RawTable Of(string name) => Array.Find(All, table => table.Name == name)!;

    private static RawTable Parse(string line)
    {
        var parts = line.Split('|');
        var loader = parts[1] switch
        {
            "keyText" => Loader.KeyText,
            "appending" => Loader.Appending,
            "oldest" => Loader.Oldest,
            _ => Loader.Current,
        };
        return new RawTable(
            parts[0], parts[3], loader, isReadAtLogin: parts[2] == "login", leastCells: parts[4] is "" ? null : int.Parse(parts[4]));
    }
}
