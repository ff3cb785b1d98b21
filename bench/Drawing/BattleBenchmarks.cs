/*
 * Measures the battle screen in three ways: main-thread time and allocations per frame, the cost
 * of drawing recorded frames, and the memory held over a series of battles. The frame and drawing
 * measurements step a BattleScene, which supplies the rounds and keeps the load even, and both
 * report through Describe. Memory plays real battles through the driver and its server instead.
 */
using System.Diagnostics;
using Voidrim.Client;
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.LocalServer;

namespace Voidrim.Bench.Drawing;

/// <summary>What the battle screen costs.</summary>
internal static class BattleBenchmarks
{
    private const int Frames = 900;

    /// <summary>Main-thread time of a frame of a great battle, with the reading of its rounds.</summary>
    public static string Frame() => Frame(isPlain: false);

    /// <summary>The same on a machine without a graphics driver.</summary>
    public static string PlainFrame() => Frame(isPlain: true);

    /// <summary>What the drawing thread takes for those frames on such a machine.</summary>
    public static string Draw()
    {
        using var scene = new BattleScene(isPlain: true);
        using var screen = new Bands((int)(scene.Stage.Size.X * scene.Stage.Scale), (int)(scene.Stage.Size.Y * scene.Stage.Scale));
        var (times, work) = (new double[Frames / 3], TimeSpan.Zero);
        // A third of Frames, so 300. The frame is recorded before the clock starts, so only the
        // drawing into the bands is timed.
        for (var i = 0; i < times.Length; i++)
        {
            using var frame = scene.Frame(scene.NextRound());
            var start = Stopwatch.GetTimestamp();
            // Processor time of the whole process, over all its threads. It can therefore exceed
            // the elapsed time when several cores draw at once.
            var busy = Environment.CpuUsage.TotalTime;
            screen.Draw(frame);
            work += Environment.CpuUsage.TotalTime - busy;
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }

        return $"{Describe(times)}; {work.TotalMilliseconds / times.Length:0} ms on all cores together";
    }

    /// <summary>What the game and its server hold after each fifth of twenty battles: managed heap, of the whole process.</summary>
    public static string Memory()
    {
        const int Battles = 20, PicturesEach = 8;
        using var driver = GameDriver.InGame();
        Main.Instance.openScene(WinName.Map);
        driver.Run(6);
        var held = new (long Managed, long Whole)[Battles];
        for (var i = 0; i < held.Length; i++)
        {
            driver.Server.Do(world => Skirmish.Open(world.Players.Single(), "5015 3025 4015 2035 1015", "5511 3511 4511 2511 1511"));
            driver.WaitForBattle();
            // Pictures are taken during the battle, 1.5 seconds apart, so that what drawing needs
            // is loaded and counted as well.
            for (var shown = 0; shown < PicturesEach; shown++)
            {
                driver.Run(1.5);
                driver.Picture().Dispose();
            }

            driver.WaitFor("Main/BattleReportWin", 200);
            Windows.Close(WinName.BattleReportWin);
            driver.Run(6);
            // The report is closed and six seconds have passed, so what the collection leaves is
            // what is still held, not garbage of the last battle.
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
            held[i] = (GC.GetTotalMemory(forceFullCollection: true), Environment.WorkingSet);
        }

        // Takes the last of each five, thus the values after battles 5, 10, 15 and 20. Shifting by
        // 20 bits turns bytes into whole mebibytes.
        return $"{string.Join(", ", held.Chunk(5).Select(five => $"{five[^1].Managed >> 20} of {five[^1].Whole >> 20}"))} MB";
    }

    private static string Frame(bool isPlain)
    {
        using var scene = new BattleScene(isPlain);
        var (times, bytes) = (new double[Frames], new long[Frames]);
        for (var i = 0; i < Frames; i++)
        {
            // The message is made before the measurement begins; only reading it, inside
            // scene.Frame, counts.
            var round = scene.NextRound();
            var (before, start) = (GC.GetAllocatedBytesForCurrentThread(), Stopwatch.GetTimestamp());
            scene.Frame(round).Dispose();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            bytes[i] = GC.GetAllocatedBytesForCurrentThread() - before;
        }

        return $"{Describe(times)}, {bytes.Order().ElementAt(Frames / 2)} bytes";
    }

    /// <summary>
    /// Sorts the caller's array in place, so its order by frame is lost. Of 900 times, index 450 is
    /// the median and 891 the 99 % mark. The load is read from the live battle screen, so the scene
    /// must not be disposed of yet.
    /// </summary>
    private static string Describe(double[] times)
    {
        Array.Sort(times);
        return FormattableString.Invariant($"{times[times.Length / 2]:0.00} ms (99 %: {times[times.Length * 99 / 100]:0.00} ms); {BattleScene.Load}");
    }
}
