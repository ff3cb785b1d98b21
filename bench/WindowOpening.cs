using System.Diagnostics;
using Voidrim.Bench.Drawing;
using Voidrim.Client;
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.Shots;

namespace Voidrim.Bench;

/// <summary>What the main thread spends on a window that was open before: from the click until replies have filled it, with drawing.</summary>
internal static class WindowOpening
{
    private const int Named = 5;

    public static string Measure()
    {
        var (times, pictures) = (new Dictionary<string, double>(), Game.MakePictures());

        // The driver's clock would outrun the making of pictures. The first of the three plays waits for them.
        pictures.IsPatient = true;
        foreach (var scene in Scenes.Named(Scenes.Everything).Where(scene => Play(scene, null).Keys.Except(times.Keys).Any()))
        {
            Play(scene, pictures);

            // The less of two, since a collection of garbage may fall into one.
            foreach (var window in Play(scene, pictures).Concat(Play(scene, pictures)).GroupBy(opening => opening.Key, opening => opening.Value))
            {
                times[window.Key] = Math.Max(times.GetValueOrDefault(window.Key), window.Min());
            }
        }

        var slowest = times.OrderByDescending(window => window.Value).Take(Named).Select(window => $"{window.Value:F1} ms {window.Key}");
        return $"{string.Join(", ", slowest)}; the median of {times.Count} is {times.Values.Order().ElementAt(times.Count / 2):F1} ms";
    }

    /// <param name="pictures">Without any nothing is drawn, which only tells the windows of the scene.</param>
    private static Dictionary<string, double> Play(string scene, PictureStore? pictures)
    {
        using var driver = Scenes.NewGame(pictures);
        var watch = driver.Stage.Root.Add<Watch>();
        (watch.Driver, watch.Draws) = (driver, pictures is not null);
        Scenes.Play(scene, driver);
        return watch.Openings;
    }

    private sealed class Watch : Component
    {
        /// <summary>One message is handled in each; no window needs more replies than this.</summary>
        private const int FramesToFill = 8;

        /// <summary>The click lies before the frame in which the window is first seen.</summary>
        private const int FramesBefore = 1;

        private static readonly string[] All = [.. GameDriver.AllWindows];

        private readonly Stopwatch clock = Stopwatch.StartNew();
        private readonly List<double> spent = [];
        private readonly Dictionary<string, int> firstSeen = [];

        public GameDriver Driver { get; set; } = null!;

        public bool Draws { get; set; }

        public Dictionary<string, double> Openings => firstSeen.Where(window => window.Value >= FramesBefore && window.Value + FramesToFill < spent.Count)
            .ToDictionary(window => window.Key, window => spent[window.Value + FramesToFill] - spent[window.Value - FramesBefore]);

        protected override void OnFrame()
        {
            clock.Stop();
            foreach (var window in All.Where(window => Windows.Find<BaseUI>(window) is not null))
            {
                firstSeen.TryAdd(window, spent.Count);
            }

            spent.Add((clock.Elapsed - Driver.Waited).TotalMilliseconds);
            if (Draws && firstSeen.Values.Any(frame => spent.Count - frame <= FramesToFill))
            {
                Stage.PostLast(() => Stage.Record().Dispose());
            }

            clock.Start();
        }
    }
}
