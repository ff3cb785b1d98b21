using System.Diagnostics;
using Voidrim.Bench.Drawing;
using Voidrim.Client;
using Voidrim.Engine;
using Voidrim.Shots;

namespace Voidrim.Bench;

/// <summary>
/// How long pictures are missing when views and windows are first seen: at the pace of a player who starts the game for the first time,
/// with nothing kept on disk.
/// </summary>
internal static class LatePictures
{
    /// <summary>A picture that comes within this time is not missed.</summary>
    private const double Unnoticed = 0.1;
    private const int Named = 5;

    /// <summary>A newcomer looks at the title and at the city for a while.</summary>
    private const double SecondsAtTitle = 6, SecondsInCity = 20;

    private static readonly string[] Walk =
    [
        "Login-Start", "City-View", "Bag-Items", "Captains-List", "Yard-Details", "Dispatch-Attack",
        "Strengthen-Ships", "Draws-OneCard", "Shop-Ships", "Shop-Offers",
        "Quests-Story", "Map-View", "Battle-Fight", "Report-Victory", "Goods-NewShip", "Goods-NewCaptain", "Mail-Letters",
    ];

    public static string Measure()
    {
        var cache = Directory.CreateTempSubdirectory("voidrim-").FullName;
        try
        {
            var late = new List<(string View, string Picture, double Seconds)>();
            var pictures = Game.MakePictures(cache);
            foreach (var scene in Walk)
            {
                Play(scene, pictures, (picture, seconds) => late.Add((scene, picture, seconds)));
            }

            late.RemoveAll(one => one.Seconds < Unnoticed);
            var worst = late.GroupBy(one => one.View).OrderByDescending(view => view.Sum(one => one.Seconds)).Take(Named)
                .Select(view => $"{view.Count()} of {view.Key} up to {view.Max(one => one.Seconds):F1} s");
            return $"{late.Count} pictures, {late.Sum(one => one.Seconds):F0} s in all: {string.Join(", ", worst)}";
        }
        finally
        {
            Directory.Delete(cache, recursive: true);
        }
    }

    private static void Play(string scene, PictureStore pictures, Action<string, double> note)
    {
        using var driver = Scenes.NewGame(pictures);
        driver.Stage.Pictures.IsUnwatched = false;
        var loaded = 0.0;
        pictures.Workshop.CameLate = (picture, seconds) => note(picture, Math.Min(seconds, driver.Stage.Clock.Now - loaded));
        var clock = Stopwatch.StartNew();
        var shown = TimeSpan.Zero;
        driver.FrameEnded += () =>
        {
            driver.Stage.Record().Dispose();

            // What is missing behind the loading screen, nobody sees.
            loaded = driver.IsLoading ? driver.Stage.Clock.Now : loaded;
            shown += TimeSpan.FromSeconds(Clock.Step);
            if (shown > clock.Elapsed)
            {
                Thread.Sleep(shown - clock.Elapsed);
            }

            shown = clock.Elapsed;
        };
        driver.Restart();
        driver.Run(scene == Walk[0] ? SecondsAtTitle : 1);
        Scenes.Play(scene, driver);
        driver.Run(scene == Walk[1] ? SecondsInCity : 2);
    }
}
