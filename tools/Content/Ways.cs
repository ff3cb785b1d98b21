namespace Voidrim.Content;

/// <summary>
/// Where goods can be got. A column that gives or sells some says in the schema which kind of way leads to it, by "way(KIND)"; from
/// all of them the goods get their column "Way".
/// </summary>
internal sealed class Ways(World world)
{
    /// <summary>The text of a kind of way has this number plus the kind.</summary>
    public const int FirstText = 7000;

    /// <summary>The longest list of ways: nobody reads more.</summary>
    private const int Most = 5;

    private readonly Lazy<ILookup<string, int>> kinds =
        new(() => Collect(world).Distinct().ToLookup(way => way.Goods, way => way.Kind));

    /// <summary>The ways to a row of a table of goods, as the game reads them: "text,kind|…".</summary>
    /// <remarks>What brings few sorts of goods comes first, for it brings these the most surely.</remarks>
    public string To(ContentRow row) => string.Join('|', kinds.Value[GoodsNames.IdOf(row)]
        .OrderBy(kind => kinds.Value.Count(goods => goods.Contains(kind))).ThenBy(kind => kind).Take(Most)
        .Select(kind => $"{FirstText + kind},{kind}"));

    /// <param name="kind">A number, or the column that has it; 0 for none.</param>
    public static int KindOf(ContentRow row, string kind) => int.TryParse(kind, out var number) ? number : (int)row.Number(kind);

    private static IEnumerable<(string Goods, int Kind)> Collect(World world) =>
        from table in world.Tables
        from column in table.Schema.Columns
        let rule = column.Rule("way")
        where rule is not null
        from row in table.Rows
        let kind = KindOf(row, rule.Arguments[0])
        where kind > 0
        from goods in world.Goods.In(row, column)
        select (goods, kind);
}
