using Voidrim.Generators.Tables;

namespace Voidrim.Content;

/// <summary>All that stands under content/: the tables that have a file, by name. A table without one is empty.</summary>
internal sealed class World(IReadOnlyList<TableSchema> schema, IReadOnlyDictionary<string, ContentTable> tables)
{
    private readonly Dictionary<string, HashSet<string>> keys = [];

    public IReadOnlyList<TableSchema> Schema => schema;

    public GoodsNames Goods => field ??= new(this);

    public Ways Ways => field ??= new(this);

    public IEnumerable<ContentTable> Tables => tables.Values;

    public IReadOnlyList<ContentRow> RowsOf(string table) => tables.TryGetValue(table, out var found) ? found.Rows : [];

    /// <summary>Whether a table has the row; one that has no rows yet is taken to have them all.</summary>
    public bool HasRow(string table, string key)
    {
        if (!keys.TryGetValue(table, out var known))
        {
            keys[table] = known = [.. RowsOf(table).Select(row => row.Key.Text)];
        }

        return known.Count == 0 || known.Contains(key);
    }
}
