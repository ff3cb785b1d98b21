using Voidrim.LocalServer;

namespace Voidrim.Bench;

/// <summary>Computes a battle of five against five, carriers among them, from start to end. The result is the median.</summary>
internal static class Fights
{
    private const int Runs = 41;

    public static string Measure()
    {
        const string Ships = "1015 2015 3015 4015 5015";
        var setup = Skirmish.Of(Ships, Ships);
        double[] times = [.. Enumerable.Range(0, Runs).Select(seed => Timing.Milliseconds(() => new Fight(setup, seed).Run([])))];
        return FormattableString.Invariant($"{times.Median():0.0} ms");
    }
}
