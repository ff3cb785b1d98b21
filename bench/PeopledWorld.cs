/*
 * Times a server at three moments: the first work after its start, the first work on a world left
 * for a month, and long spans of game time passed in one call. Each method builds its own world
 * and times only what it wraps in Timing.Milliseconds. The result comes back as a line of text.
 */
using Voidrim.Driver;
using Voidrim.LocalServer;

namespace Voidrim.Bench;

/// <summary>
/// What the two hundred other commanders cost. Run each alone: the first time in a process is the one that a player waits for.
/// </summary>
internal static class PeopledWorld
{
    private const int Noon = GameDriver.Noon;

    public static string Making()
    {
        var times = Enumerable.Range(0, 6).Select(_ =>
        {
            using var server = Server.Start(new() { StartTime = Noon });
            // Server.Start lies outside the timing. The action is empty, so what is measured is
            // the work that Do itself brings with it.
            return Timing.Milliseconds(() => server.Do(_ => { }));
        }).ToList();
        return $"{times[0]:F0} ms at first, {times.Skip(1).Min():F0} ms later";
    }

    public static string Absence()
    {
        var folder = Directory.CreateTempSubdirectory("voidrim");
        try
        {
            var settings = ServerSettings.Playground with { StartTime = Noon, Folder = folder.FullName };
            using (var before = new GameDriver(settings: settings))
            {
                before.Enter();
                before.Server.Advance(Calendar.Hour);
            }

            // Opens the same folder once the first driver is disposed. That world stopped at noon
            // plus an hour, so the gap is thirty days less an hour.
            using var server = Server.Start(settings with { StartTime = Noon + (30 * Calendar.Day) });
            return $"{Timing.Milliseconds(() => server.Do(_ => server.Advance(0))):F0} ms to load and catch up thirty days";
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    public static string Sleep()
    {
        using var driver = GameDriver.InPlayground();
        var day = Timing.Milliseconds(() => driver.Server.Advance(Calendar.Day));
        var month = Timing.Milliseconds(() => driver.Server.Sleep(30 * Calendar.Day));
        return $"{day:F0} ms for a day in the game, {month:F0} ms to wake after thirty days";
    }
}
