using Voidrim.Client;
using Voidrim.Driver;
using Voidrim.Engine;

namespace Voidrim.Bench.Drawing;

/// <summary>What a frame costs, and what a window costs that nobody touches.</summary>
internal static class DrawingBenchmarks
{
    private const int Frames = 400;
    private const int FramesPerZoom = 60;

    /// <summary>Main-thread time of a frame of the star map at its worst.</summary>
    public static string FrameMap() => FrameMap(zoom: 8);

    /// <summary>The same from near, where the names are placed.</summary>
    public static string FrameNames() => FrameMap(zoom: 1.9f);

    private static string FrameMap(float zoom)
    {
        var scene = new MapScene(zoom: zoom);
        return Median(() => scene.Frame().Dispose());
    }

    /// <summary>
    /// The same while the player zooms in and out through names, pictures and signs: the worst frame tells of a hitch. Pictures are made
    /// for each size meanwhile, as in play.
    /// </summary>
    public static string ZoomMap()
    {
        var scene = new MapScene(zoom: 1.6f);
        float[] zooms = [1, 2.2f, 1.3f, 4, 8, 3, 1.9f, 6, 1.6f];
        var (times, ordered) = (new List<double>(), 0);
        for (var i = 0; i < zooms.Length * FramesPerZoom; i++)
        {
            Common.mapSize = zooms[i / FramesPerZoom];
            times.Add(Timing.Milliseconds(() => scene.Frame().Dispose()));
            ordered = Math.Max(ordered, scene.Stage.Pictures.Open);
        }

        times.Sort();
        return FormattableString.Invariant(
            $"{times[times.Count / 2]:0.00} ms (99 %: {times[times.Count * 99 / 100]:0.00} ms, worst {times[^1]:0.0} ms); ")
            + $"{ordered} pictures at once";
    }

    /// <summary>Memory that a frame of the star map takes while nothing moves on it.</summary>
    public static string MapBytes() => BytesPerFrame(new MapScene(marches: 0).Stage);

    /// <summary>Main-thread time of a frame while the player moves about in the finished city.</summary>
    public static string FrameCity()
    {
        var scene = new CityScene();
        return Median(() => scene.MovingFrame().Dispose());
    }

    /// <summary>Memory that a frame of the city takes while nothing happens in it.</summary>
    public static string CityBytes() => BytesPerFrame(new CityScene(isBusy: false).Stage);

    /// <summary>
    /// Memory that a frame takes while nothing happens: under a window, in the lobby, and in the city, whose clock changes once a second.
    /// </summary>
    public static string IdleBytes()
    {
        string lobby;
        using (var start = new GameDriver())
        {
            lobby = AtRest(start);
        }

        using var driver = GameDriver.InGame();
        driver.OpenCity();
        var city = AtRest(driver);
        driver.OpenWindow<BagWin>();
        return $"{AtRest(driver)}, {lobby} in the lobby, {city} in the city";
    }

    private static string AtRest(GameDriver driver)
    {
        driver.Run(3);
        driver.Picture().Dispose();
        return BytesPerFrame(driver.Stage);
    }

    private static string BytesPerFrame(Stage stage)
    {
        var (still, changed, changes) = (0L, 0L, 0);
        for (var i = 0; i < Frames; i++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            stage.Advance(Clock.Step);
            if (!stage.NeedsDrawing)
            {
                still += GC.GetAllocatedBytesForCurrentThread() - before;
                continue;
            }

            stage.Record().Dispose();
            changed += GC.GetAllocatedBytesForCurrentThread() - before;
            changes++;
        }

        return $"{still / Math.Max(1, Frames - changes)} bytes" + (changes > 0 ? $" ({changed / changes} where something changes)" : "");
    }

    private static string Median(Action frame)
    {
        double[] times = [.. Enumerable.Range(0, Frames).Select(_ => Timing.Milliseconds(frame))];
        return FormattableString.Invariant($"{times.Median():0.00} ms");
    }
}
