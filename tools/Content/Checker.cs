/*
 * Lists the mistakes table by table, first repeated keys and then bad cells, and ends with what
 * TextChecks finds. The lists are lazy, so the checks on keys and cells run only while the caller
 * goes through the result.
 */
namespace Voidrim.Content;

/// <summary>Finds what is wrong with the content: in single cells, in the rows of a table, and between the languages.</summary>
internal static class Checker
{
    public static IEnumerable<Mistake> Check(World world, KnownNames names) =>
        world.Tables.SelectMany(table => Keys(table).Concat(Cells(world, names, table))).Concat(TextChecks.Check(world));

    private static IEnumerable<Mistake> Keys(ContentTable table)
    {
        if (table.Schema.Rule("repeats") is not null)
        {
            yield break;
        }

        var seen = new Dictionary<string, int>();
        foreach (var key in table.Rows.Select(row => row.Key))
        {
            // TryAdd keeps the line of the first row, so a third row with the key points there
            // too.
            if (!seen.TryAdd(key.Text, key.Line))
            {
                yield return table.MistakeAt(key, table.Schema.Key.Name, $"{key.Text} stands in line {seen[key.Text]} already");
            }
        }
    }

    /// <summary>
    /// Localized columns are left out because their texts stand under names with a language, not
    /// under the plain column name.
    /// </summary>
    private static IEnumerable<Mistake> Cells(World world, KnownNames names, ContentTable table) =>
        from row in table.Rows
        from column in table.Schema.Columns
        where !column.IsLocalized
        from problem in Problems(new CellInPlace(world, names, row, column))
        select table.MistakeAt(row[column.Name], column.Name, problem);

    /// <summary>
    /// Rules run only when the type fits, so "abc" in a number column gives one mistake and no
    /// further ones from its rules.
    /// </summary>
    private static IEnumerable<string> Problems(CellInPlace cell) =>
        CellValue.ToJson(cell.Column.Type, cell.Text) is null
            ? [$"\"{cell.Text}\" is no {cell.Column.Type}"]
            : cell.Column.Type == "goods"
            ? cell.World.Goods.Read(cell.Text).Where(entry => entry.Goods is null).Select(entry => $"there are no goods \"{entry.Text}\"")
            : cell.Column.Rules.SelectMany(rule => CellRules.ByName[rule.Name](cell, rule.Arguments));
}
