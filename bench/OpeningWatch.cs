using System.Diagnostics;
using Voidrim.Bench.Drawing;
using Voidrim.Client;
using Voidrim.Driver;
using Voidrim.Engine;

namespace Voidrim.Bench;

/// <summary>
/// Times the windows that appear in a driven game: the click or call before the frame in which one is first seen, and the frames until
/// it is filled, with the recording of their pictures. What the server or the driver does between the frames is not counted.
/// </summary>
internal sealed class OpeningWatch
{
    /// <summary>One message is handled in each; no window needs more replies than this.</summary>
    public const int FramesToFill = 8;

    private static readonly string[] All = [.. GameDriver.AllWindows];

    private readonly GameDriver driver;
    private readonly bool draws;
    private readonly Stopwatch clock = Stopwatch.StartNew();
    private readonly List<Opening> openings = [];
    private HashSet<string> shown = [.. All.Where(IncClass.isShown)];
    private TimeSpan waited;
    private TimeSpan beforeFrame;

    public OpeningWatch(GameDriver driver, bool draws)
    {
        this.driver = driver;
        this.draws = draws;
        waited = driver.Waited;
        driver.Stage.Post(BeginFrame);
        driver.FrameEnded += EndFrame;
    }

    /// <summary>The slowest opening of each window, in milliseconds.</summary>
    public Dictionary<string, double> Times =>
        openings.GroupBy(opening => opening.Window)
            .ToDictionary(same => same.Key, same => same.Max(opening => opening.Spent.TotalMilliseconds));

    private void BeginFrame()
    {
        beforeFrame = clock.Elapsed - (driver.Waited - waited);
        clock.Restart();
    }

    private void EndFrame()
    {
        var frame = clock.Elapsed;
        var before = shown;
        shown = [.. All.Where(IncClass.isShown)];
        openings.AddRange(shown.Except(before).Select(window => new Opening(window) { Spent = beforeFrame }));

        // A window that has gone again, as the one that waits for the login does, is not charged with what takes its place.
        openings.ForEach(opening => opening.FramesLeft = shown.Contains(opening.Window) ? opening.FramesLeft : 0);
        var filling = openings.FindAll(opening => opening.FramesLeft > 0);
        if (draws && filling.Count > 0)
        {
            clock.Restart();
            driver.Stage.Record().Dispose();
            frame += clock.Elapsed;
        }

        filling.ForEach(opening =>
        {
            opening.Spent += frame;
            opening.FramesLeft -= 1;
        });

        // The driver must not outrun the making of pictures.
        if (driver.Stage.Pictures.Open > 0)
        {
            Thread.Sleep(TimeSpan.FromSeconds(Clock.Step));
        }

        driver.Stage.Post(BeginFrame);
        waited = driver.Waited;
        clock.Restart();
    }

    private sealed record Opening(string Window)
    {
        public TimeSpan Spent { get; set; }

        public int FramesLeft { get; set; } = FramesToFill;
    }
}
