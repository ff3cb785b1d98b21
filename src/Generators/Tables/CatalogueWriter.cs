using System;
using System.Collections.Generic;
using System.Linq;
using System.Text;

namespace Voidrim.Generators.Tables;

/// <summary>Writes the list of all tables.</summary>
internal static class CatalogueWriter
{
    public static string Write(IEnumerable<TableSchema> tables)
    {
        var code = new StringBuilder("""
            namespace Voidrim.Tables;

            public static partial class TableCatalogue
            {
                private static readonly TableEntry[] Entries =
                [

            """);
        foreach (var table in tables.OrderBy(table => table.Name.Substring(0, table.Name.Length - "_config".Length), StringComparer.Ordinal))
        {
            var isReadAtLogin = table.Rule("lazy") is null ? "true" : "false";
            code.Append($"        new(\"{table.Name}\", {isReadAtLogin}, static () => {table.Name}.GetList(isRef: true).Length),\n");
        }

        return code.Append("    ];\n}\n").ToString();
    }
}
