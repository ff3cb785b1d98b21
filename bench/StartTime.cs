using System.Diagnostics;
using Voidrim.Driver;

namespace Voidrim.Bench;

/// <summary>From the command to the first picture in the window, from which on the game takes input.</summary>
internal static class StartTime
{
    private const int Starts = 7;

    public static string Measure()
    {
        using var screen = new VirtualScreen(1600, 900);
        Start(screen);
        double[] times = [.. Enumerable.Range(0, Starts).Select(_ => Start(screen))];
        return $"{times.Median():F0} ms";
    }

    private static double Start(VirtualScreen screen)
    {
        var clock = Stopwatch.StartNew();
        using var game = new RunningGame(screen);
        game.WaitUntilOpen();
        return clock.Elapsed.TotalMilliseconds;
    }
}
