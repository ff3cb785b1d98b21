/*
 * Maps names to measurements and turns their outcome into an exit code. Run first hands over to
 * the runs that take arguments of their own, then refuses unknown names, then measures. A single
 * name is measured in this process. None or several go through RunApart, which starts a child for
 * each with just that one name, so that the child measures it itself and starts no further
 * process.
 */
using System.Diagnostics;
using Voidrim.Bench.Drawing;

namespace Voidrim.Bench;

/// <summary>All measurements by name. Each prints one line: "NAME: value unit".</summary>
internal static class Benchmarks
{
    /// <summary>
    /// The sorted keys give both the order of a full run and the list in the message about unknown
    /// names.
    /// </summary>
    private static readonly SortedDictionary<string, Func<string>> ByName = new()
    {
        ["start"] = StartTime.Measure,
        ["memory"] = Memory.Measure,
        ["memory-tour"] = TourMemory.Measure,
        ["open-window"] = WindowOpening.Measure,
        ["late-pictures"] = LatePictures.Measure,
        ["heard-sounds"] = HeardSounds.Measure,
        ["idle-cpu"] = IdleCpu.Measure,
        ["after-pause"] = AfterPause.Measure,
        ["lost-lines"] = LostLines.Measure,
        ["world"] = PeopledWorld.Making,
        ["world-absence"] = PeopledWorld.Absence,
        ["world-sleep"] = PeopledWorld.Sleep,
        ["fleet-ranking"] = FleetRanking.Measure,
        ["save"] = Saving.Measure,
        ["codec"] = Codec.Measure,
        ["tables"] = TableReading.FirstRead,
        ["lookup-10"] = () => TableReading.Lookup(rows: 10),
        ["lookup-10000"] = () => TableReading.Lookup(rows: 10_000),
        ["frame-city"] = DrawingBenchmarks.FrameCity,
        ["city-bytes"] = DrawingBenchmarks.CityBytes,
        ["frame-battle"] = BattleBenchmarks.Frame,
        ["frame-battle-plain"] = BattleBenchmarks.PlainFrame,
        ["battle-memory"] = BattleBenchmarks.Memory,
        ["frame-map"] = DrawingBenchmarks.FrameMap,
        ["frame-map-near"] = DrawingBenchmarks.FrameNames,
        ["zoom-map"] = DrawingBenchmarks.ZoomMap,
        ["map-bytes"] = DrawingBenchmarks.MapBytes,
        ["idle-bytes"] = DrawingBenchmarks.IdleBytes,
        ["draw-battle"] = BattleBenchmarks.Draw,
        ["draw-galaxy"] = GalaxyBenchmark.Draw,
        ["fight"] = Fights.Measure,
        ["playing"] = Playing.Measure,
        ["fuzz"] = Fuzz.Measure,
    };

    /// <summary>Runs those that are named, or all.</summary>
    public static int Run(string[] names)
    {
        // Here and in the next two checks only the first name counts; what follows it is passed on
        // as arguments and not looked up in ByName.
        if (names is [MonkeyRun.Name, .. var arguments])
        {
            return MonkeyRun.Run(arguments);
        }

        if (names is [TouredGame.Name, .. var scenes])
        {
            return TouredGame.Run(scenes);
        }

        if (names is [TourMemory.ScoutName, .. var scouted])
        {
            return TourMemory.Scout(scouted);
        }

        // Checked before anything is measured, so that one misspelt name among several ends the
        // run at once with exit code 2.
        var unknown = names.Where(name => !ByName.ContainsKey(name)).ToArray();
        if (unknown.Length > 0)
        {
            Console.Error.WriteLine(
                $"Unknown: {string.Join(", ", unknown)}. There are: {string.Join(", ", ByName.Keys)}, {MonkeyRun.Name}.");
            return 2;
        }

        if (names is [var only])
        {
            Console.WriteLine($"{only}: {ByName[only]()}");
            return 0;
        }

        string[] chosen = names.Length > 0 ? names : [.. ByName.Keys, MonkeyRun.Name];
        // Max runs the children one after another and returns the greatest exit code: 0, 2 and 0
        // give 2, and those after a failure still run.
        return chosen.Max(RunApart);
    }

    /// <summary>In a process of its own, since the client's state is static and one measurement would leave it to the next.</summary>
    private static int RunApart(string name)
    {
        using var process = Process.Start("dotnet", [typeof(Benchmarks).Assembly.Location, name]);
        process.WaitForExit();
        return process.ExitCode;
    }
}
