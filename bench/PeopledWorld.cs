using System.Diagnostics;
using Voidrim.LocalServer;
using Voidrim.Tables;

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

    /// <summary>The frames are drawn on another thread; what a player could notice is a request that waits for the save.</summary>
    public static string Saving() => InFolder(folder =>
    {
        using var server = Server.Start(new() { StartTime = Noon, Folder = folder });
        server.Do(world => world.Module<StarSystems>().Of(map_area_config.GetObj(1).Id));
        var first = LongestWait(server);
        server.Advance(Calendar.Hour);
        var all = LongestWait(server);
        var size = Directory.GetFiles(folder, "world-*.json").Max(file => new FileInfo(file).Length);
        return $"the world stands still {first:F0} ms at first, {all:F0} ms when everybody has changed, else {LongestWait(server):F1} ms; {size / 1024} KB";
    });

    public static string Absence() => InFolder(folder =>
    {
        using (var before = Server.Start(new() { StartTime = Noon, Folder = folder }))
        {
            before.Do(_ => { });
        }

        using var server = Server.Start(new() { StartTime = Noon + (30 * Calendar.Day), Folder = folder });
        var time = Milliseconds(() =>
        {
            server.Do(_ => { });
            server.Advance(0);
        });
        return $"{time:F0} ms to load and catch up thirty days";
    });

    private static double LongestWait(Server server)
    {
        var (saving, longest) = (Task.Run(server.Save), 0.0);
        while (!saving.IsCompleted)
        {
            longest = Math.Max(longest, Milliseconds(() => server.Advance(0)));
        }

        return longest;
    }

    private static double Milliseconds(Action work)
    {
        var clock = Stopwatch.StartNew();
        work();
        return clock.Elapsed.TotalMilliseconds;
    }

    private static string InFolder(Func<string, string> measure)
    {
        var folder = Directory.CreateTempSubdirectory();
        try
        {
            return measure(folder.FullName);
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }
}
