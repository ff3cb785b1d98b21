using System.Collections.Generic;
using System.Linq;
using System.Text;

namespace Voidrim.Generators.Tables;

/// <summary>Writes the row classes of one schema file.</summary>
internal static class RowClassWriter
{
    public static string Write(IEnumerable<TableSchema> tables)
    {
        var code = new StringBuilder("#nullable enable\nusing System.Collections.Generic;\nusing System.Collections.Immutable;\nnamespace Voidrim.Tables;\n");
        foreach (var table in tables)
        {
            WriteTable(code, table);
        }

        return code.ToString();
    }

    private static void WriteTable(StringBuilder code, TableSchema table)
    {
        var (name, key) = (table.Name, table.Key);
        var keyType = key.Type == "string" ? "string" : "int";
        var columns = string.Join(",", table.Columns.Select(column => $"{column.Name} {TypeOf(column)}"));
        var loader = table.Rule("loader")?.Arguments[0] ?? "current";
        WriteSummary(code, "", table.About);
        code.Append($$"""
            public sealed partial class {{name}} : a_base_obj
            {
                /// <summary>The table that holds the rows.</summary>
                public static readonly Table<{{keyType}}, {{name}}> Table = new("{{name}}", "{{columns}}", Read, row => row.{{key.Name}}, Loader.{{Capital(loader)}});

                /// <summary>All rows in the order of the table; read first when they have not been, or when <paramref name="isRef"/> asks for it.</summary>
                public static ImmutableArray<{{name}}> GetList(bool isRef = false, string? tempjson = null, string? suffix = null) => Table.GetList(null, isRef, tempjson, suffix);

                /// <summary>The same; what a bad row reports is added to <paramref name="err_list"/>.</summary>
                public static ImmutableArray<{{name}}> GetList(List<string>? err_list, bool isRef, string? tempjson, string? suffix) => Table.GetList(err_list, isRef, tempjson, suffix);

                /// <summary>The row of a key, or the first row when there is none.</summary>
                public static {{name}} GetObj({{keyType}} id) => Table.GetObj(id);

                /// <summary>The row of a key, or nothing.</summary>
                public static {{name}}? Find({{keyType}} id) => Table.Find(id);

            """);
        foreach (var column in table.Columns)
        {
            WriteSummary(code, "    ", column.About);
            code.Append(column.IsLocalized
                ? $"    public string {column.Name} => LocalizedText.Of(\"{name}_{column.Name.ToLowerInvariant()}_\", {TextKey(table, column)});\n"
                : $"    public {column.Type} {column.Name} {{ get; private set; }}{(column.Type == "string" ? " = \"\";" : "")}\n");
        }

        code.Append($"    private static {name} Read(ref Cells cells)\n    {{\n        var row = new {name}();\n");
        foreach (var column in table.Columns)
        {
            code.Append(column.IsLocalized ? "        cells.Skip();\n" : $"        row.{column.Name} = cells.{Capital(column.Type)}();\n");
        }

        code.Append("        return row;\n    }\n}\n");
    }

    /// <summary>The column whose value ends the text keys of a localized column.</summary>
    private static string TextKey(TableSchema table, ColumnSchema column) => column.Rule("by")?.Arguments[0] ?? table.Key.Name;

    private static string TypeOf(ColumnSchema column) => column.IsLocalized ? "string" : column.Type;

    private static string Capital(string word) => char.ToUpperInvariant(word[0]) + word.Substring(1);

    private static void WriteSummary(StringBuilder code, string indent, string about)
    {
        if (about.Length > 0)
        {
            code.Append($"{indent}/// <summary>{about.Replace("&", "&amp;").Replace("<", "&lt;")}</summary>\n");
        }
    }
}
