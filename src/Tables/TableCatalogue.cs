namespace Voidrim.Tables;

/// <summary>All tables by name.</summary>
public static partial class TableCatalogue
{
    /// <summary>Names of all tables, in the byte order of the names without "_config".</summary>
    public static IEnumerable<string> Names => Entries.Select(entry => entry.Name);

    /// <summary>Names of the tables that <see cref="ReadAtLogin"/> reads, in the same order.</summary>
    public static IEnumerable<string> NamesReadAtLogin => Entries.Where(entry => entry.IsReadAtLogin).Select(entry => entry.Name);

    /// <summary>Reads the tables again that a login refreshes; what an update has brought is in use afterwards.</summary>
    public static void ReadAtLogin()
    {
        foreach (var entry in Entries.Where(entry => entry.IsReadAtLogin))
        {
            entry.Reload();
        }
    }

    /// <summary>Reads every table again and returns the number of rows.</summary>
    public static int ReadAll() => Entries.Sum(entry => entry.Reload());

    private sealed record TableEntry(string Name, bool IsReadAtLogin, Func<int> Reload);
}
