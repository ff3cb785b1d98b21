using Voidrim.Generators.Tables;

namespace Voidrim.Content;

/// <summary>One localized cell with its words in every language.</summary>
internal sealed record TextEntry(ContentRow Row, ColumnSchema Column)
{
    /// <summary>The key that the game looks the words up by.</summary>
    public string Key => $"{Row.Table.Schema.Name}_{Column.Name.ToLowerInvariant()}_{Row[KeyColumn].Text}";

    private string KeyColumn => Column.Rule("by")?.Arguments[0] ?? Row.Table.Schema.Key.Name;

    public string In(string language) => Row.TextOf(Column.Name, language).Text;

    /// <summary>All localized cells; columns that a file leaves out have none.</summary>
    public static IEnumerable<TextEntry> Of(World world) =>
        from table in world.Tables
        from column in table.Schema.Columns
        where column.IsLocalized && table.Has($"{column.Name}.{Languages.All[0]}")
        from row in table.Rows
        select new TextEntry(row, column);
}
