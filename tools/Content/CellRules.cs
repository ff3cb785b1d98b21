/*
 * Checks a cell against the rules that its column names. ByName leads from the name of a rule to a
 * function that takes the cell and the arguments of the rule and gives one sentence for each
 * problem, or none when the cell is fine. Checker calls these functions once the text of the cell
 * fits its type. Many of them hand on to the private helpers, which ask the World for rows and
 * KnownNames for pictures, sounds, windows and controls.
 */
namespace Voidrim.Content;

/// <summary>The rules that the schema gives to columns, by name. Each names what is wrong with a cell.</summary>
internal static class CellRules
{
    /// <summary>
    /// Checker indexes this dictionary with the rule names of the schema, so a rule that has no
    /// entry here throws KeyNotFoundException. Functions that read element 0 need the schema to
    /// give the rule at least one argument.
    /// </summary>
    public static readonly Dictionary<string, Func<CellInPlace, IReadOnlyList<string>, IEnumerable<string>>> ByName = new()
    {
        ["row"] = (cell, table) => MissingRow(cell, table[0], cell.Text),
        ["row?"] = (cell, table) => cell.Number <= 0 ? [] : MissingRow(cell, table[0], cell.Text),
        ["ids"] = (cell, table) => Parts(cell.Text, ',').SelectMany(id => MissingId(cell, table, id)),
        ["list"] = (cell, parts) => Parts(cell.Text, '|').SelectMany(entry => WrongEntry(cell, parts, entry)),
        ["goods"] = (cell, sortColumn) => MissingGoods(cell, cell.Row.Number(sortColumn[0])),
        ["fits"] = (cell, type) => CellValue.Fits(type[0], cell.Number)
            ? []
            : [$"{cell.Text} does not fit the {type[0]} that messages carry it in"],
        ["min"] = (cell, limit) => cell.Number >= int.Parse(limit[0]) ? [] : [$"{cell.Text} is below {limit[0]}"],
        ["max"] = (cell, limit) => cell.Number <= int.Parse(limit[0]) ? [] : [$"{cell.Text} is above {limit[0]}"],
        ["first"] = (cell, value) => !cell.IsInFirstRow || cell.Number == int.Parse(value[0])
            ? []
            : [$"the first row stands in for unknown ids and must have {value[0]} here"],
        ["way"] = (cell, kind) => Ways.KindOf(cell.Row, kind[0]) is > 0 and var way
            ? MissingRow(cell, "language_config", $"{Ways.FirstText + way}")
            : [],
        ["ways"] = (cell, _) => cell.Text.Length > 0 ? ["the build finds the ways to goods by itself"] : [],
        ["apart"] = (cell, table) => cell.World.RowsOf(table[0]).Any(row => row.Key.Text == cell.Text)
            ? [$"{cell.Text} is a row of {table[0]} too"]
            : [],
        ["picture"] = (cell, patterns) => Unknown(cell, "picture", patterns),
        ["effect"] = (cell, patterns) => Unknown(cell, "effect", patterns),
        ["animation"] = (cell, patterns) => Unknown(cell, "animation", patterns),
        ["video"] = (cell, patterns) => Unknown(cell, "video", patterns),
        ["sound"] = (cell, patterns) => Unknown(cell, "sound", patterns),
        ["window"] = (cell, others) => others.Contains(cell.Text) ? [] : Unknown(cell, "window", []),
        ["control"] = (cell, windowColumn) => UnknownControls(cell, windowColumn),
    };

    /// <summary>Tables of the goods sorts that have one; goods of any other sort are known by the sort alone.</summary>
    private static readonly Dictionary<long, string> GoodsTables = new()
    {
        [1] = "equip_config",
        [2] = "item_config",
        [3] = "material_config",
        [7] = "hero_config",
        [11] = "rig_config",
        [14] = "goods_config",
        [20] = "eff_config",
    };

    /// <summary>
    /// An empty key is looked up as "0", to match CellValue, which writes an empty number cell as
    /// 0.
    /// </summary>
    private static IEnumerable<string> MissingRow(CellInPlace cell, string table, string key) =>
        cell.World.HasRow(table, key.Length == 0 ? "0" : key) ? [] : [$"{table} has no row {(key.Length == 0 ? "0" : key)}"];

    /// <summary>
    /// With sort 2 and the cell "15" this asks for row 15 of item_config.
    /// </summary>
    private static IEnumerable<string> MissingGoods(CellInPlace cell, long sort) =>
        GoodsTables.TryGetValue(sort, out var table) ? MissingRow(cell, table, cell.Text) : [];

    /// <summary>
    /// With an empty table list the part only has to be a number: "7" passes and "x" does not. With
    /// a table the number must also be the key of a row there.
    /// </summary>
    private static IEnumerable<string> MissingId(CellInPlace cell, IReadOnlyList<string> table, string id) =>
        !int.TryParse(id, out _) ? [$"\"{id}\" is no number"] : table.Count == 0 ? [] : MissingRow(cell, table[0], id);

    /// <summary>An entry is a row of numbers joined by ","; a part that is named after a table is a key of it.</summary>
    private static IEnumerable<string> WrongEntry(CellInPlace cell, IReadOnlyList<string> parts, string entry)
    {
        // With the parts item_config,int the entry "5,20" looks for row 5 and needs 20 to be a
        // number, while "5" alone is reported as too short. A last part of "..." lifts the upper
        // limit, and numbers after the fixed parts are then accepted as they stand.
        var numbers = entry.Split(',');
        var isOpen = parts[^1] == "...";
        var fixedParts = isOpen ? parts.Count - 1 : parts.Count;
        return numbers.Length < fixedParts || (!isOpen && numbers.Length > fixedParts)
            ? [$"\"{entry}\" needs the parts {string.Join(",", parts)}"]
            : numbers.Take(fixedParts).Zip(parts)
                .SelectMany(pair => MissingId(cell, pair.Second == "int" ? [] : [pair.Second], pair.First));
    }

    /// <summary>A pattern says what surrounds the cell in the name: "HeroBg*".</summary>
    private static IEnumerable<string> Unknown(CellInPlace cell, string kind, IReadOnlyList<string> patterns) =>
        from pattern in patterns.DefaultIfEmpty("*")
        let name = pattern.Replace("*", cell.Text)
        where cell.Text.Length > 0 && !cell.Names.Has(kind, name)
        select $"there is no {kind} {name}";

    /// <summary>
    /// With a window column that holds W, the cell "a|b" asks for the controls W/a and W/b. Without
    /// that argument each path in the cell must be the whole name already.
    /// </summary>
    private static IEnumerable<string> UnknownControls(CellInPlace cell, IReadOnlyList<string> windowColumn) =>
        from path in Parts(cell.Text, '|')
        let whole = windowColumn.Count == 0 ? path : $"{cell.Row[windowColumn[0]].Text}/{path}"
        where !cell.Names.Has("control", whole)
        select $"there is no control {whole}";

    /// <summary>
    /// Empty parts are dropped, so "1,,2" gives 1 and 2, and an empty cell has no parts and passes
    /// the rules that go part by part.
    /// </summary>
    private static string[] Parts(string text, char separator) => text.Split(separator, StringSplitOptions.RemoveEmptyEntries);
}
