using System.Diagnostics;
using Voidrim.LocalServer;

namespace Voidrim.Bench;

/// <summary>What the two hundred other commanders cost. Run each alone: the first time in a process is the one that a player waits for.</summary>
internal static class PeopledWorld
{
    private const int Noon = 1_800_014_400;

    public static string Making()
    {
        var times = Enumerable.Range(0, 6).Select(_ =>
        {
            using var server = Server.Start(new() { StartTime = Noon });
            return Milliseconds(() => server.Do(_ => { }));
        }).ToList();
        return $"{times[0]:F0} ms at first, {times.Skip(1).Min():F0} ms later";
    }

    public static string Absence()
    {
        var folder = Directory.CreateTempSubdirectory("voidrim");
        try
        {
            using (var before = Server.Start(new() { StartTime = Noon, Folder = folder.FullName }))
            {
                before.Do(_ => { });
            }

            using var server = Server.Start(new() { StartTime = Noon + (30 * Calendar.Day), Folder = folder.FullName });
            return $"{Milliseconds(() => server.Do(_ => server.Advance(0))):F0} ms to load and catch up thirty days";
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    private static double Milliseconds(Action work)
    {
        var clock = Stopwatch.StartNew();
        work();
        return clock.Elapsed.TotalMilliseconds;
    }
}
