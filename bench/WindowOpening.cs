using Voidrim.Client;
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.Shots;

namespace Voidrim.Bench;

/// <summary>
/// What the main thread spends on a window that was open before: from the click until replies have filled it, with drawing.
/// </summary>
internal static class WindowOpening
{
    private const int Named = 5;

    /// <summary>The scenes of one class, say, since all of them take a quarter of an hour.</summary>
    private static readonly string Asked = Environment.GetEnvironmentVariable("SCENES") ?? Scenes.Everything;

    public static string Measure()
    {
        var (times, pictures) = (new Dictionary<string, List<double>>(), Game.MakePictures());
        foreach (var scene in Asked.Split(',').SelectMany(Scenes.Named).Where(scene => Play(scene, null).Keys.Except(times.Keys).Any()))
        {
            Play(scene, pictures);

            // The less of two, since a collection of garbage may fall into one.
            foreach (var window in Play(scene, pictures).Concat(Play(scene, pictures))
                .GroupBy(opening => opening.Key, opening => opening.Value))
            {
                times[window.Key] = [.. times.GetValueOrDefault(window.Key) ?? [], window.Min()];
            }
        }

        // The city is on the way to most windows, and the slowest of its hundred openings would only tell what else the machine did.
        var usual = times.ToDictionary(window => window.Key, window => window.Value.Median());
        var slowest = usual.OrderByDescending(window => window.Value).Take(Named).Select(window => $"{window.Value:F1} ms {window.Key}");
        var missed = Asked == Scenes.Everything ? GameDriver.AllWindows.Except(times.Keys).ToList() : [];
        return $"{string.Join(", ", slowest)}; the median of {times.Count} is {usual.Values.Median():F1} ms"
            + (missed.Count > 0 ? $"; not measured: {string.Join(", ", missed)}" : "");
    }

    /// <param name="pictures">Without any nothing is drawn, which only tells the windows of the scene.</param>
    private static Dictionary<string, double> Play(string scene, PictureStore? pictures)
    {
        using var driver = Scenes.NewGame(pictures);
        driver.Stage.Pictures.IsUnwatched = pictures is null;
        var watch = new OpeningWatch(driver, draws: pictures is not null);
        Scenes.Play(scene, driver);
        driver.Run(OpeningWatch.FramesToFill * Clock.Step);
        return watch.Times;
    }
}
