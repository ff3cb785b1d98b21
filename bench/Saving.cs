/*
 * Saves a fully visited world 21 times and reports the median wait, the median allocation and the
 * size of the file. Each save runs on a pool thread while the calling thread keeps sending empty
 * work to the server, and the longest of those calls is the wait. The world lives in a temporary
 * folder, which is deleted after the driver is disposed.
 */
using System.Diagnostics;
using Voidrim.Driver;
using Voidrim.LocalServer;
using Voidrim.Tables;

namespace Voidrim.Bench;

/// <summary>What a save costs while the game is played, in a playground whose star systems have all been visited.</summary>
internal static class Saving
{
    private const int Saves = 21;

    public static string Measure()
    {
        var folder = Directory.CreateTempSubdirectory("voidrim");
        try
        {
            using var driver = new GameDriver(settings: ServerSettings.Playground with { Folder = folder.FullName });
            driver.Enter();
            var server = driver.Server;
            server.Do(world => map_area_config.GetList().ToList().ForEach(area => world.Module<StarSystems>().Of(area.Id)));
            var saves = Enumerable.Range(0, Saves).Select(_ => Save(server)).ToList();
            var megabytes = folder.GetFiles("world-1001.json").Single().Length / 1e6;
            // Index 10 of 21 sorted values is the median. Both are sorted separately, so they may
            // stem from different saves.
            var (wait, bytes) = (saves.Select(save => save.Wait).Order().ElementAt(Saves / 2),
                saves.Select(save => save.Bytes).Order().ElementAt(Saves / 2));
            return FormattableString.Invariant($"{wait:0.0} ms that a reply waits at most, {bytes / 1000} kB of garbage, for {megabytes:0.0} MB");
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    private static (double Wait, long Bytes) Save(Server server)
    {
        server.Advance(new ServerSettings().SaveDelay.TotalSeconds);
        server.Do(world => world.Players.Single().Info.money++);
        var saving = Task.Run(() =>
        {
            // The counter belongs to the current thread, so both readings must be taken inside the
            // task, around the save.
            var before = GC.GetAllocatedBytesForCurrentThread();
            server.Save();
            return GC.GetAllocatedBytesForCurrentThread() - before;
        });
        var longest = TimeSpan.Zero;
        // A failed save also ends the loop, and its exception then surfaces at saving.Result. If
        // the save is done before the first check, the wait stays zero.
        while (!saving.IsCompleted)
        {
            var start = Stopwatch.GetTimestamp();
            server.Do(_ => { });
            longest = TimeSpan.FromTicks(Math.Max(longest.Ticks, Stopwatch.GetElapsedTime(start).Ticks));
            Thread.Sleep(1);
        }

        return (longest.TotalMilliseconds, saving.Result);
    }
}
