using Voidrim.Driver;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Shots;
using Xunit;

namespace Voidrim.Client.Tests;

public sealed class FreshnessTests
{
    /// <summary>Enough for the longest scene.</summary>
    private const int SecondsToMidnight = 20 * Calendar.Minute;

    /// <summary>
    /// Windows in which something begins anew each day. SCENES in the environment picks others: scenes, classes of them, or "tour" for all,
    /// where a window that goes back to its first row or tab is no fault.
    /// </summary>
    private static readonly string Chosen = Environment.GetEnvironmentVariable("SCENES")
        ?? "LeagueHub-Hall,LeagueHub-Wages,LeagueLife-Gifts,Holdings-Planet,Works-Repair,Works-Defence,Works-Shop,Shop-VipExperience,"
        + "Arena-Log,Camp-Wanted,Camp-HuntEvent,Camp-FortressEvent,Camp-Fortresses,Expedition-Underway,Quests-Daily,Targets-Rally,"
        + "Development-Trade";

    [Fact]
    public void When_the_day_ends_open_windows_hear_of_it()
    {
        var evening = new ServerSettings
        {
            IsPlayground = true, StartTime = WorldClock.BeginningOf(WorldClock.DayOf(GameDriver.Noon) + 1) - SecondsToMidnight,
        };
        var stale = new List<string>();
        foreach (var scene in Chosen.Split(',').SelectMany(Scenes.Named))
        {
            using var driver = Scenes.NewGame(settings: evening);
            using var look = new SecondLook(driver);
            Scenes.Play(scene, driver);
            if (Common.userId > 0 && Net.IsConnected)
            {
                driver.Server.Advance(Math.Max(0, driver.Server.Clock.TodayEnds - driver.Server.Clock.Now - 15));
                driver.WaitUntil(() => !Net.HasWaiting, "the evening's news to be taken in", 60);
                Net.send(send_heart_beat.Id);
                look.AskAgain();
                driver.Run(20);
                stale.AddRange(look.FindStale().Select(line => $"{scene}: {line}"));
            }
        }

        Assert.True(stale.Count == 0, string.Join(Environment.NewLine, stale));
    }
}
