using System.Diagnostics;
using System.Globalization;
using Voidrim.Tables;

namespace Voidrim.Bench;

/// <summary>What the world's data costs: reading all tables as a start of the game does, and finding a row.</summary>
internal static class TableReading
{
    public static string Measure()
    {
        var first = Time(() => TableCatalogue.ReadAll());
        var again = Enumerable.Range(0, 20).Min(_ => Time(() => TableCatalogue.ReadAll()));
        return string.Create(
            CultureInfo.InvariantCulture,
            $"{first:0.0} ms for all {TableCatalogue.Names.Count()} at the first read, {again:0.0} ms again; " +
            $"a lookup among 10 rows {Lookup(10):0.0} ns, among 10,000 {Lookup(10_000):0.0} ns");
    }

    private static double Lookup(int rows)
    {
        const int Times = 1_000_000;
        notice_config.GetList(tempjson: $"[{string.Join(',', Enumerable.Range(1, rows).Select(id => $"[{id},null,0]"))}]");
        var best = Enumerable.Range(0, 10).Min(_ => Time(() =>
        {
            for (var i = 0; i < Times; i++)
            {
                notice_config.GetObj((i % 10) + rows - 9);
            }
        }));
        return best * 1_000_000 / Times;
    }

    private static double Time(Action action)
    {
        var start = Stopwatch.GetTimestamp();
        action();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }
}
