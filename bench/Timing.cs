using System.Diagnostics;

namespace Voidrim.Bench;

internal static class Timing
{
    public static double Milliseconds(Action work)
    {
        var start = Stopwatch.GetTimestamp();
        work();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    /// <summary>The median, which other work on the machine does not disturb.</summary>
    public static double Median(this IReadOnlyCollection<double> times) => times.Order().ElementAt(times.Count / 2);
}
