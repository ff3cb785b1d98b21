/*
 * Opens the galaxy map in the playground, switches its view with a click and then zooms it in
 * steps, one per frame. For each frame it takes the main-thread time of input and recording, and
 * separately the processor time of drawing the picture into bands.
 */
using System.Diagnostics;
using Voidrim.Client;
using Voidrim.Driver;
using Voidrim.Engine;

namespace Voidrim.Bench.Drawing;

/// <summary>What a frame of the galaxy map costs while the player zooms, on a machine without a graphics driver.</summary>
internal static class GalaxyBenchmark
{
    private const int Frames = 120, FramesEachWay = 30;

    public static string Draw()
    {
        using var driver = GameDriver.InPlayground();
        var stage = driver.Stage;
        stage.Resize(1920, 1080);
        stage.IsPlain = true;
        var layer = driver.OpenWindow<CivilizationMapWin>().Layer;
        Windows.Close(nameof(HelpWin));
        driver.Run(1);
        driver.Click("Main/CivilizationMapWin/AnchorTop/viewChangeBox/rightBt");
        driver.Run(1);
        // Draws once before measuring, so that the cost of the first picture isn't counted.
        driver.Picture().Dispose();

        using var screen = new Bands(1920, 1080);
        var (main, work) = (new double[Frames], TimeSpan.Zero);
        for (var i = 0; i < Frames; i++)
        {
            var start = Stopwatch.GetTimestamp();
            // The direction turns every 30 frames: 0 to 29 go one way, 30 to 59 back, so the 120
            // frames make two full rounds and end with as many steps back as forth.
            layer.WheelTurned(new(-100, 40), i / FramesEachWay % 2 == 0 ? 0.2f : -0.2f);
            using var frame = stage.NextFrame();
            main[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            var busy = Environment.CpuUsage.TotalTime;
            screen.Draw(frame);
            work += Environment.CpuUsage.TotalTime - busy;
        }

        return FormattableString.Invariant(
            $"{main.Median():0.00} ms on the main thread; {work.TotalMilliseconds / Frames:0} ms of drawing on all cores together");
    }
}
