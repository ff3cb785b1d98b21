using System.Diagnostics;
using Voidrim.Driver;

namespace Voidrim.Bench;

/// <summary>"monkey [seed=1] [clicks=20000] [WINDOW]...": random play, mostly in the windows that are named.</summary>
internal static class MonkeyRun
{
    public const string Name = "monkey";

    public static int Run(string[] arguments)
    {
        var (seed, clicks, windows) = (1, 20_000, new List<string>());
        foreach (var argument in arguments)
        {
            switch (argument.Split('='))
            {
                case ["seed", var number] when int.TryParse(number, out seed):
                    break;
                case ["clicks", var number] when int.TryParse(number, out clicks):
                    break;
                case [var window] when GameDriver.AllWindows.Contains(window):
                    windows.Add(window);
                    break;
                default:
                    Console.Error.WriteLine($"Neither seed=N, clicks=N nor a window: {argument}");
                    return 2;
            }
        }

        var (monkey, clock) = (new Monkey(seed, [.. windows]), Stopwatch.StartNew());
        monkey.Play(clicks);
        var failures = monkey.Failures.Concat(windows.Intersect(monkey.Unreached).Select(window => $"No click has led to {window}")).ToList();
        failures.ForEach(failure => Console.Error.WriteLine($"FAILED: {failure}{Environment.NewLine}"));
        Console.WriteLine($"{Name}: {monkey.Clicks} clicks on {monkey.Controls} controls, {failures.Count} failures (seed {seed}, {clock.Elapsed.TotalSeconds:F0} s)");
        if (monkey.Unreached.Count > 0)
        {
            Console.WriteLine($"  never reached: {string.Join(", ", monkey.Unreached)}");
        }

        return failures.Count == 0 ? 0 : 1;
    }
}
