using System.Text;

namespace Voidrim.Generators.Tables;

/// <summary>Writes the row classes of one schema file.</summary>
internal static class RowClassWriter
{
    public static string Write(IEnumerable<TableSchema> tables)
    {
        var code = new StringBuilder("""
            #nullable enable
            using System.Collections.Generic;
            using System.Collections.Immutable;
            namespace Voidrim.Tables;

            """);
        foreach (var table in tables)
        {
            WriteTable(code, table);
        }

        return code.ToString();
    }

    private static void WriteTable(StringBuilder code, TableSchema table)
    {
        var (name, key) = (table.Name, table.Key);
        var (keyType, hasKey) = key.Type == "string" ? ("string", "") : ("int", "id != 0 && ");
        WriteSummary(code, "", table.About);
        code.Append($$"""
            public sealed partial class {{name}} : a_base_obj
            {
                private static readonly Table<{{name}}> Table =
                    new(TableCatalogue.Of("{{name}}"), (cells, row) => new {{name}}(cells, row));
                private static readonly RowIndex<{{keyType}}, {{name}}> ByKey = new(() => GetList(), row => row.{{key.Name}});

                private {{name}}(TableCells cells, int row)
                    : base(cells, row)
                {
                }

                /// <summary>All rows in the order of the table.</summary>
                /// <param name="isRef">Read them again.</param>
                public static ImmutableArray<{{name}}> GetList(bool isRef = false, string? tempjson = null, string? suffix = null) =>
                    Table.GetList(null, isRef, tempjson, suffix);

                /// <summary>The same; what a bad row reports is added to <paramref name="err_list"/>.</summary>
                public static ImmutableArray<{{name}}> GetList(List<string>? err_list, bool isRef, string? tempjson, string? suffix) =>
                    Table.GetList(err_list, isRef, tempjson, suffix);

                /// <summary>The row of a key. Without one the first row stands in, so that there is always something to show.</summary>
                public static {{name}} GetObj({{keyType}} id) => {{hasKey}}ByKey.First(id) is { } row ? row : Table.First;

                /// <summary>The row of a key, or nothing.</summary>
                public static {{name}}? Find({{keyType}} id) => ByKey.First(id);

            """);
        var (numbers, strings) = (0, 0);
        foreach (var column in table.Columns)
        {
            var value = column.Type switch
            {
                "text" => $"LocalizedText.Of(\"{name}_{column.Name.ToLowerInvariant()}_\", {TextKey(table, column)})",
                "string" => $"String({strings++})",
                "goods" => $"Drop.Read(String({strings++}))",
                "float" => $"Float({numbers++})",
                "bool" => $"Bool({numbers++})",
                "int" => $"Int({numbers++})",
                _ => $"({column.Type})Int({numbers++})",
            };
            WriteSummary(code, "    ", column.About);
            var type = column.Type switch { "text" => "string", "goods" => "IReadOnlyList<Drop>", _ => column.Type };
            code.Append($"    public {type} {column.Name} => {value};\n");
        }

        code.Append("}\n");
    }

    /// <summary>The column whose value ends the text keys of a localized column.</summary>
    private static string TextKey(TableSchema table, ColumnSchema column) => column.Rule("by")?.Arguments[0] ?? table.Key.Name;

    private static void WriteSummary(StringBuilder code, string indent, string about)
    {
        if (about.Length > 0)
        {
            code.Append($"{indent}/// <summary>{about.Replace("&", "&amp;").Replace("<", "&lt;")}</summary>\n");
        }
    }
}
