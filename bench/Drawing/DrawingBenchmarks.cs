using System.Diagnostics;
using SkiaSharp;
using Voidrim.Client;
using Voidrim.Driver;
using Voidrim.Engine;

namespace Voidrim.Bench.Drawing;

/// <summary>What a frame costs, and what a window costs that nobody touches.</summary>
internal static class DrawingBenchmarks
{
    private const int Frames = 400;

    /// <summary>Main-thread time of a frame of the star map at its worst.</summary>
    public static string FrameMap()
    {
        var scene = new MapScene();
        return Median(() => scene.Frame().Dispose());
    }

    /// <summary>Memory that a frame of the star map takes while nothing moves on it.</summary>
    public static string MapBytes()
    {
        var scene = new MapScene(marches: 0);
        return BytesPerFrame(scene.Stage, scene.Frame);
    }

    /// <summary>Main-thread time of a frame while the player moves about in the finished city.</summary>
    public static string FrameCity()
    {
        var scene = new CityScene();
        return Median(() => scene.MovingFrame().Dispose());
    }

    /// <summary>Memory that a frame of the city takes while nothing happens in it.</summary>
    public static string CityBytes()
    {
        var scene = new CityScene(isBusy: false);
        return BytesPerFrame(scene.Stage, scene.Frame);
    }

    /// <summary>Memory that a frame takes while a window is open and nothing happens.</summary>
    public static string IdleBytes()
    {
        using var driver = GameDriver.InGame();
        driver.OpenWindow<BagWin>();
        driver.Picture().Dispose();
        return BytesPerFrame(driver.Stage, driver.Stage.NextFrame);
    }

    private static string BytesPerFrame(Stage stage, Func<SKPicture> frame)
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < Frames; i++)
        {
            stage.Advance(Clock.Step);
            if (stage.NeedsDrawing)
            {
                frame().Dispose();
            }
        }

        return $"{(GC.GetAllocatedBytesForCurrentThread() - before) / Frames} bytes";
    }

    private static string Median(Action frame)
    {
        var times = new double[Frames];
        for (var i = 0; i < Frames; i++)
        {
            var start = Stopwatch.GetTimestamp();
            frame();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }

        Array.Sort(times);
        return FormattableString.Invariant($"{times[Frames / 2]:0.00} ms");
    }
}
