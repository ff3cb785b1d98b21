/*
 * Plays the game at random for one or several seeds and turns what was found into an exit code.
 * Run reads the arguments; a single seed is played in this process through Play, while several go
 * through PlayApart, which starts this same program once for each seed with the word "json" added.
 * Such a child prints its Outcome as the last line of its standard output, and the parent reads it
 * back. Report then merges the outcomes, prints the summary and returns 0 without failures and 1
 * with some; 2 stands for an argument that was not understood.
 */
using System.Diagnostics;
using System.Text.Json;
using Voidrim.Driver;

namespace Voidrim.Bench;

/// <summary>
/// "monkey [seed=1] [seeds=1] [jobs=3] [clicks=20000] [from=SITUATION]... [trace=FILE] [WINDOW]...": random play, mostly in the windows
/// that are named. Several seeds run in processes of their own, since a process holds one game at a time.
/// </summary>
internal static class MonkeyRun
{
    public const string Name = "monkey";

    /// <summary>Makes a process write its <see cref="Outcome"/> for the one that started it.</summary>
    private const string AsJson = "json";

    /// <summary>
    /// FromPlayground is left out since Report gives only its count, in the summary line; the
    /// others are printed in this order.
    /// </summary>
    private static readonly (Visit Visit, string Words)[] Listed =
    [
        (Visit.FromSituation, "reached only from a situation"), (Visit.FromDoorstep, "reached only from before a scene's last click"),
        (Visit.PutThere, "only put there"), (Visit.Never, "never seen"),
    ];

    public static int Run(string[] arguments)
    {
        var (seed, seeds, jobs, clicks, windows, starts) = (1, 1, 3, 20_000, new List<string>(), new List<Situation>());
        string? trace = null;
        foreach (var argument in arguments.Where(argument => argument != AsJson))
        {
            // The number of parts picks the case: "seed=5" gives two, a bare window name one. A
            // number that does not parse or breaks its guard ends in the refusal, so the zero that
            // TryParse leaves behind is never played with.
            switch (argument.Split('='))
            {
                case ["seed", var number] when int.TryParse(number, out seed):
                    break;
                case ["seeds", var number] when int.TryParse(number, out seeds) && seeds > 0:
                    break;
                case ["jobs", var number] when int.TryParse(number, out jobs) && jobs > 0:
                    break;
                case ["clicks", var number] when int.TryParse(number, out clicks):
                    break;
                // A word that matches no situation fails the list pattern and is refused; several
                // words add up.
                case ["from", var word] when MonkeySituations.Named(word) is [_, ..] named:
                    starts.AddRange(named);
                    break;
                case ["trace", var file]:
                    trace = file;
                    break;
                case [var window] when GameDriver.AllWindows.Contains(window):
                    windows.Add(window);
                    break;
                default:
                    Console.Error.WriteLine(
                        $"Neither seed=N, seeds=N, jobs=N, clicks=N, from=SITUATION, trace=FILE nor a window: {argument}");
                    return 2;
            }
        }

        // This must come before the loop below: a child also gets the parent's "seeds=N" and would
        // otherwise start children of its own.
        if (arguments.Contains(AsJson))
        {
            Console.WriteLine(JsonSerializer.Serialize(Play(seed, clicks, windows, starts, trace)));
            return 0;
        }

        var (clock, outcomes) = (Stopwatch.StartNew(), new Outcome[seeds]);
        // Each run writes only its own slot, so no lock is needed and the outcomes stay in the
        // order of the seeds: seed=5 seeds=3 plays 5, 6 and 7.
        Parallel.For(0, seeds, new() { MaxDegreeOfParallelism = jobs }, index =>
            outcomes[index] = seeds == 1 ? Play(seed, clicks, windows, starts, trace) : PlayApart(seed + index, arguments));
        return Report(outcomes, windows,
            $"{(seeds == 1 ? $"seed {seed}" : $"seeds {seed} to {seed + seeds - 1}")}, {clock.Elapsed.TotalSeconds:F0} s");
    }

    /// <param name="trace">A file for all steps and requests; the seed is added to its name.</param>
    private static Outcome Play(int seed, int clicks, List<string> windows, List<Situation> starts, string? trace)
    {
        using var steps = trace is null ? null : File.CreateText($"{trace}.{seed}");
        // Situations that were asked for replace the share that the seed would pick, and the
        // playground is then skipped too.
        var monkey = new Monkey(seed, [.. windows])
        {
            Situations = starts.Count > 0 ? starts : MonkeySituations.ShareOf(seed), SkipsPlayground = starts.Count > 0, Failed = Tell,
            Trace = steps is null ? null : steps.WriteLine,
        };
        monkey.Play(clicks);
        return new(monkey.Clicks, monkey.Controls, monkey.Failures.Count, new(monkey.Visits.ByWindow));
    }

    private static Outcome PlayApart(int seed, string[] arguments)
    {
        // Of two seeds the later one holds.
        using var process = Process.Start(new ProcessStartInfo("dotnet",
            [typeof(MonkeyRun).Assembly.Location, Name, .. arguments, $"seed={seed}", AsJson])
        {
            RedirectStandardOutput = true,

            // The monkey meets new code all the time, which would put off the optimizing of the old. Memory is not what is measured here.
            Environment =
            {
                ["DOTNET_TC_AggressiveTiering"] = "1", ["DOTNET_GCConserveMemory"] = "0", ["DOTNET_GCgen0size"] = "4000000",
                ["DOTNET_gcConcurrent"] = "0",
            },
        })!;
        // Reading to the end comes before the wait, since a child that fills the pipe would
        // otherwise block and never exit.
        var lines = process.StandardOutput.ReadToEnd().TrimEnd().Split('\n');
        process.WaitForExit();
        // A child that met failures in play still ends with 0 and counts them in its outcome.
        // Another code means that there is no outcome to read, which counts as one failure.
        if (process.ExitCode != 0)
        {
            Tell($"The process of seed {seed} ended with {process.ExitCode}");
            return new(Clicks: 0, Controls: 0, Failures: 1, Visits: []);
        }

        return JsonSerializer.Deserialize<Outcome>(lines[^1])!;
    }

    /// <summary>
    /// Standard error keeps these lines out of the JSON. Those of a child reach the console
    /// directly, since only its standard output is redirected.
    /// </summary>
    private static void Tell(string failure) => Console.Error.WriteLine($"FAILED: {failure}{Environment.NewLine}");

    private static int Report(Outcome[] outcomes, List<string> wanted, string circumstances)
    {
        var visits = new Visits();
        foreach (var (window, visit) in outcomes.SelectMany(outcome => outcome.Visits))
        {
            visits.Note(window, visit);
        }

        // A lookup gives an empty group for a missing key, so the counts below need no check.
        var windows = visits.ByWindow.ToLookup(window => window.Value, window => window.Key);
        // Only windows named as arguments become failures when no seed has seen them; others are
        // merely listed.
        var missed = wanted.Intersect(windows[Visit.Never]).ToList();
        missed.ForEach(window => Tell($"No click has led to {window}"));
        var failures = outcomes.Sum(outcome => outcome.Failures) + missed.Count;
        Console.WriteLine($"{Name}: {outcomes.Sum(outcome => outcome.Clicks)} clicks, {failures} failures; "
            + $"{outcomes.Average(outcome => outcome.Controls):F0} different controls a seed; of {visits.ByWindow.Count} windows "
            + $"{windows[Visit.FromPlayground].Count()} reached from the playground, "
            + $"{windows[Visit.FromSituation].Count()} more from a situation, "
            + $"{windows[Visit.FromDoorstep].Count()} more from before a scene's last click ({circumstances})");
        foreach (var (visit, words) in Listed)
        {
            if (windows.Contains(visit))
            {
                Console.WriteLine($"  {words} ({windows[visit].Count()}): {string.Join(", ", windows[visit])}");
            }
        }

        return failures == 0 ? 0 : 1;
    }

    private sealed record Outcome(int Clicks, int Controls, int Failures, Dictionary<string, Visit> Visits);
}
