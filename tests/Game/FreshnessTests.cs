using Voidrim.Driver;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Shots;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>
/// Open windows hear of what changes by itself. SCENES in the environment picks others: scenes, classes of them, or "tour" for all, where a
/// window that goes back to its first row or tab is no fault.
/// </summary>
public sealed class FreshnessTests
{
    /// <summary>Enough for the longest scene.</summary>
    private const int SecondsToMidnight = 20 * Calendar.Minute;

    /// <summary>Windows with lists that count what the player does.</summary>
    private const string Counting =
        "Development-Policies,Development-ScienceLocked,Quests-FirstWeek,Quests-Chronicle,Activities-Ship,Activities-PassTasks";

    private readonly List<string> stale = [];

    [Fact]
    public void When_the_day_ends_open_windows_hear_of_it()
    {
        // Windows in which something begins anew each day.
        const string Daily =
            "LeagueHub-Hall,LeagueHub-Wages,LeagueLife-Gifts,Holdings-Planet,Works-Repair,Works-Defence,Works-Shop,Shop-VipExperience,"
            + "Arena-Log,Camp-Wanted,Camp-HuntEvent,Camp-FortressEvent,Camp-Fortresses,Expedition-Underway,Quests-Daily,Targets-Rally,"
            + "Development-Trade,Development-TradeRestocking,Draws-Cargo";
        Look(Daily, WorldClock.BeginningOf(WorldClock.DayOf(GameDriver.Noon) + 1) - SecondsToMidnight, (driver, look) =>
        {
            driver.Server.Advance(Math.Max(0, driver.Server.Clock.TodayEnds - driver.Server.Clock.Now - 15));
            driver.WaitUntil(() => !Net.HasWaiting, "the evening's news to be taken in", 60);
            Net.send(send_heart_beat.Id);
            look.AskAgain();
            driver.Run(20);
        });
    }

    [Fact]
    public void What_fleets_bring_home_meanwhile_shows_in_open_windows() =>
        Look(Counting, GameDriver.Noon, (driver, look) =>
        {
            look.AskAgain();
            driver.Server.Do(world =>
            {
                var me = world.Find(Common.userId)!;
                Array.ForEach([GoodsSort.Metal, GoodsSort.Particle, GoodsSort.GameMoney], sort => me.Give(sort, 0, 40_000));
                me.Give(GoodsSort.Material, GoodsIdEum.ScienceUpCommon, 50);
                task_config.GetList().Where(task => task.Task_SortId > 0).ToList()
                    .ForEach(task => me.Did(task.Task_SortId, task.Tool, task.NeedNum));
            });
            driver.Run(2);
        });

    private void Look(string usual, int startTime, Action<GameDriver, SecondLook> meanwhile)
    {
        foreach (var scene in (Environment.GetEnvironmentVariable("SCENES") ?? usual).Split(',').SelectMany(Scenes.Named))
        {
            using var driver = Scenes.NewGame(settings: new ServerSettings { IsPlayground = true, StartTime = startTime });
            using var look = new SecondLook(driver);
            Scenes.Play(scene, driver);
            if (Common.userId > 0 && Net.IsConnected)
            {
                meanwhile(driver, look);
                stale.AddRange(look.FindStale().Select(line => $"{scene}: {line}"));
            }
        }

        Assert.True(stale.Count == 0, string.Join(Environment.NewLine, stale));
    }
}
