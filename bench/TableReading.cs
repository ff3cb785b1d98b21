using Voidrim.Tables;

namespace Voidrim.Bench;

/// <summary>What the world's data costs: reading all tables as a start of the game does, and finding a row.</summary>
internal static class TableReading
{
    public static string FirstRead() => FormattableString.Invariant($"{Timing.Milliseconds(() => TableCatalogue.ReadAll()):0.0} ms");

    /// <summary>The time to find a row by its key in a table of some size.</summary>
    public static string Lookup(int rows)
    {
        const int Times = 1_000_000;
        notice_config.GetList(tempjson: $"[{string.Join(',', Enumerable.Range(1, rows).Select(id => $"[{id},null,0]"))}]");
        var best = Enumerable.Range(0, 10).Min(_ => Timing.Milliseconds(() =>
        {
            for (var i = 0; i < Times; i++)
            {
                notice_config.GetObj((i % 10) + rows - 9);
            }
        }));
        return FormattableString.Invariant($"{best * 1_000_000 / Times:0.0} ns");
    }
}
