using System.Text;

namespace Voidrim.Generators.Tables;

/// <summary>Writes the list of all tables, in the byte order of their names without "_config".</summary>
/// <remarks>It is one string: a constructor call a table would take the start of the game longer to compile than to run.</remarks>
internal static class CatalogueWriter
{
    public static string Write(IEnumerable<TableSchema> tables)
    {
        var code = new StringBuilder("""
            namespace Voidrim.Tables;
            public static partial class TableCatalogue
            {
                private const string Schema = "
            """);
        foreach (var table in tables.OrderBy(table => table.Name.Replace("_config", ""), StringComparer.Ordinal))
        {
            var loader = table.Rule("loader")?.Arguments[0] ?? "current";
            var login = table.Rule("lazy") is null && table.Rule("server") is null ? "login" : "lazy";
            var columns = string.Join(",", table.Columns.Select(column => $"{column.Name} {TypeInCell(column)}"));
            var leastCells = table.Rule("cells")?.Arguments[0];
            code.Append($"{table.Name}|{loader}|{login}|{columns}|{leastCells};");
        }

        return code.Append("\";\n}\n").ToString();
    }

    private static string TypeInCell(ColumnSchema column) => column.Type == "goods" ? "string" : column.Type;
}
