using Voidrim.Driver;
using Voidrim.Shots;
using Xunit;

namespace Voidrim.Client.Tests;

public sealed class TourTests
{
    [Fact]
    public void Every_scene_plays_and_every_window_is_shown_by_one()
    {
        var (unseen, failures) = (GameDriver.AllWindows.ToList(), new List<string>());
        foreach (var scene in Scenes.Named(Scenes.Everything))
        {
            try
            {
                using var driver = Scenes.NewGame();
                using var watch = new FaultWatch(driver);
                Scenes.Play(scene, driver);
                watch.Check();
                unseen.RemoveAll(IncClass.isShown);
            }
            catch (DriverException error)
            {
                failures.Add($"{scene}: {error.Message}");
            }
        }

        failures.AddRange(unseen.Select(window => $"No scene shows {window}"));
        Assert.True(failures.Count == 0, string.Join(Environment.NewLine, failures));
    }
}
