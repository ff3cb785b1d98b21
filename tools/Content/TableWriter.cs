using Voidrim.Generators.Tables;

namespace Voidrim.Content;

/// <summary>
/// Makes the texts that the game loads and that an update server can send: a row array a table, and a text table a language.
/// </summary>
internal static class TableWriter
{
    public static IEnumerable<(string Name, string Json)> Write(World world) =>
    [
        .. world.Schema.ExceptBy(Languages.All.Select(TextTable), table => table.Name)
            .Select(table => (table.Name, ToArray(world.RowsOf(table.Name).Select(row => RowJson(world, table, row))))),
        .. Languages.All.Select(language => (TextTable(language), LanguageJson(world, language))),
    ];

    private static string TextTable(string language) => $"font_{language}_config";

    private static string RowJson(World world, TableSchema table, ContentRow row) =>
        $"[{string.Join(',', table.Columns.Select(column => CellValue.ToJson(column.Type, TextOf(world, column, row))))}]";

    private static string TextOf(World world, ColumnSchema column, ContentRow row) =>
        column.Type == "goods" ? string.Join('|', world.Goods.Read(row[column.Name].Text).Select(entry => entry.Goods))
        : column.Rule("ways") is not null ? world.Ways.To(row)
        : row[column.Name].Text;

    private static string LanguageJson(World world, string language) => ToArray(
        TextEntry.Of(world)
            .Where(entry => entry.In(language).Length > 0)
            .DistinctBy(entry => entry.Key)
            .Select((entry, index) => $"[{index + 1},{CellValue.Quote(entry.Key)},{QuoteLines(entry.In(language))},\"\",\"\",0]"));

    /// <summary>The game's texts write a line break as the two characters \n.</summary>
    private static string QuoteLines(string text) => CellValue.Quote(text.ReplaceLineEndings("\\n"));

    private static string ToArray(IEnumerable<string> rows) => $"[{string.Join(",\n", rows)}]";
}
