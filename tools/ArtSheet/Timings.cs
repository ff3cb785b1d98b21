/*
 * Draws each known picture 30 times at scale 1 and prints the median time of the last 15 draws.
 * The first 15 only warm up the code, and an unknown name gets its own line without ending the
 * run.
 */
using System.Diagnostics;
using Voidrim.Art;

namespace Voidrim.ArtSheet;

/// <summary>Measures how long pictures take.</summary>
internal static class Timings
{
    private const int Rounds = 15;

    public static void Print(IEnumerable<string> names)
    {
        foreach (string name in names)
        {
            if (Pictures.Find(name) is not { } recipe)
            {
                Console.WriteLine($"{name}: unknown");
                continue;
            }

            // The median is not disturbed by other work on the machine.
            List<double> times = [.. Enumerable.Range(0, Rounds * 2).Select(_ => Measure(recipe)).Skip(Rounds).Order()];
            // Index 7 of the 15 sorted times is the middle one.
            Console.WriteLine($"{name}: {recipe.Width} × {recipe.Height}, {times[Rounds / 2]:0.0} ms");
        }
    }

    private static double Measure(PictureRecipe recipe)
    {
        var watch = Stopwatch.StartNew();
        recipe.Draw(1).Dispose();
        return watch.Elapsed.TotalMilliseconds;
    }
}
