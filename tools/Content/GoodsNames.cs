using Voidrim.Generators.Tables;

namespace Voidrim.Content;

/// <summary>
/// Reads cells that say goods as people do, "300 Crystals | 12 Frigate star | Siloo", and turns them into "6,0,300|3,131,12|7,19,1" for
/// the game. The names are the English ones. What has levels is meant at the first, unless it says "Spearhead level 3".
/// </summary>
internal sealed class GoodsNames(World world)
{
    /// <summary>The tables with goods, their sort and the column of their name.</summary>
    private static readonly (string Table, int Sort, string Name)[] Tables =
    [
        ("item_config", 2, "ItemName"), ("material_config", 3, "MatName"), ("hero_config", 7, "Name"), ("goods_config", 14, "Name"),
        ("eff_config", 20, "Name"),
    ];

    private readonly Lazy<Dictionary<string, string>> ids = new(() => Collect(world));

    /// <summary>The entries of a cell: each "sort,id,number", or null where nobody knows the goods.</summary>
    public IEnumerable<(string Text, string? Goods)> Read(string cell) =>
        cell.Split('|', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries).Select(entry => (entry, GoodsOf(entry)));

    /// <summary>The goods that a cell names, each "sort,id": by their names, or by an id whose sort stands in another column.</summary>
    public IEnumerable<string> In(ContentRow row, ColumnSchema column) => column.Type == "goods"
        ? Read(row[column.Name].Text).Select(entry => entry.Goods).OfType<string>().Select(goods => goods[..goods.LastIndexOf(',')])
        : [$"{row.Number(column.Rule("goods")!.Arguments[0])},{row.Number(column.Name)}"];

    /// <summary>The goods that a row of their table is.</summary>
    public static string IdOf(ContentRow row) => $"{Tables.First(table => table.Table == row.Table.Schema.Name).Sort},{row.Key.Text}";

    private static Dictionary<string, string> Collect(World world)
    {
        var found = new Dictionary<string, string>();
        foreach (var (table, _, column) in Tables)
        {
            foreach (var row in world.RowsOf(table))
            {
                var name = row.TextOf(column, "en").Text;
                found.TryAdd(row.Number("Lv") > 1 ? $"{name} level {row.Number("Lv")}" : name, IdOf(row));
            }
        }

        var ships = world.RowsOf("rig_config").Where(row => row.Number("Rank") == 1).ToLookup(row => row["RigSortId"].Text);
        foreach (var row in world.RowsOf("rig_sort_config").Where(row => ships.Contains(row.Key.Text)))
        {
            found.TryAdd(row.TextOf("StrName", "en").Text, $"11,{ships[row.Key.Text].First().Key.Text}");
        }

        foreach (var row in world.RowsOf("goods_sort_config"))
        {
            found.TryAdd(row.TextOf("Name", "en").Text, $"{row.Key.Text},0");
        }

        return found;
    }

    private string? GoodsOf(string entry)
    {
        var digits = entry.TakeWhile(char.IsAsciiDigit).Count();
        var name = entry[digits..].TrimStart();
        var hasNumber = digits > 0 && digits + 1 < entry.Length && entry[digits] == ' ';
        return (digits == 0 || hasNumber) && ids.Value.TryGetValue(name, out var goods)
            ? $"{goods},{(hasNumber ? entry[..digits] : "1")}"
            : null;
    }
}
