/*
 * Replaces the rows of tables for a test: each row line becomes a JSON array in column order,
 * which goes to the table's loader as its text. The names of the tables touched collect in a
 * static set that outlives the test, so whoever calls Rows or Texts has to end with TakeBack, or
 * the rows stay for the tests after it.
 */
using System.Text.Json;

namespace Voidrim.Tables.Tests;

/// <summary>Fills tables for a test: "Id=1 Name=x", a line a row; cells that are not named are empty.</summary>
internal static class Given
{
    private static readonly HashSet<string> Changed = [];

    /// <summary>Lets the tables have their shipped rows again, for the tests that follow.</summary>
    public static void TakeBack()
    {
        foreach (var table in Changed)
        {
            TableCatalogue.Of(table).GetCells(isRef: true);
        }

        font_config.GetList(isRef: true, suffix: "en");
        Changed.Clear();
    }

    public static void Rows(string table, params string[] rows)
    {
        Changed.Add(table);
        var raw = TableCatalogue.Of(table);
        raw.GetCells();
        raw.GetCells(tempjson: JsonSerializer.Serialize(rows.Select(row => Cells(raw.Columns, row))));
    }

    public static void Texts(params (string Key, string Text)[] texts)
    {
        font_config.GetList(suffix: "en");
        var rows = texts.Select((text, index) => new object[] { index, text.Key, text.Text, "", "", 0 });
        font_config.GetList(tempjson: JsonSerializer.Serialize(rows));

        // The number after the last underscore becomes the row's Id: "language_config_info_1525"
        // gives "Id=1525".
        var numbered = texts.Where(text => text.Key.StartsWith("language_config", StringComparison.Ordinal));
        Rows("language_config", [.. numbered.Select(text => $"Id={text.Key.Split('_')[^1]}")]);
    }

    private static string?[] Cells(TableColumns columns, string row)
    {
        // A value can hold neither a space nor "=", and a column named twice in a row throws.
        var values = row.Split(' ').Select(cell => cell.Split('=')).ToDictionary(cell => cell[0], cell => cell[1]);
        return [.. Enumerable.Range(0, columns.Types.Length).Select(column => values.GetValueOrDefault(columns.NameOf(column)))];
    }
}
