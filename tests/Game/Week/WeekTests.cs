using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>
/// A newcomer who pays nothing plays a week on the ordinary world, an hour at a time: follows the main tasks by their buttons, does the
/// daily ones, keeps builder and fleet busy, and closes the game in between. With -showLiveOutput it prints how each day ended.
/// </summary>
public sealed partial class WeekTests(ITestOutputHelper output) : NewcomerErrand
{
    private const int Days = 7, FirstTries = 2;
    private const int LongestWait = 15 * Calendar.Minute, LongestStandstill = 30 * Calendar.Hour;
    private const int Midnight = GameDriver.Noon - (12 * Calendar.Hour);

    private static readonly int[] SittingHours = [8, 12, 20];

    private static readonly string[] FightKinds = ["outlaws", "warden", "expedition", "story", "raid", "arena", "trial", "wormhole"];

    /// <summary>Goals that come nearer with what outlaws leave behind.</summary>
    private static readonly short[] NeedsFleet =
    [
        TaskSort.RaiseEquipment, TaskSort.RaiseShip, TaskSort.RaiseCore, TaskSort.BuildShip, TaskSort.Defeat, TaskSort.WinStory, TaskSort.WinBattle,
    ];

    private readonly Books books = new();

    /// <summary>By kind, whether each fight was won.</summary>
    private readonly Dictionary<string, List<bool>> fights = [];

    private int taskBegan = GameDriver.Noon;

    private int Day => 1 + ((Now - Midnight) / Calendar.Day);

    [Fact]
    public void The_tasks_lead_through_the_first_week()
    {
        PlayFirstHour();
        foreach (var day in Enumerable.Range(0, Days))
        {
            foreach (var begin in SittingHours.Select(hour => Midnight + (day * Calendar.Day) + (hour * Calendar.Hour)).Where(time => time >= GameDriver.Noon))
            {
                if (begin > Now)
                {
                    ComeBack(begin);
                }

                Sit(begin);
                Assert.True(Now - taskBegan < LongestStandstill, $"Nothing brings task {Next!.task_id} nearer: {IncClass.getTaskProgress(Next)}");
            }

            output.WriteLine($"Day {Day}: task {Next!.task_id}, centre {BuildingOf(BuildId.Core).lv}, level {IncClass.getUserLv()}, "
                + $"power {Common.userVo.fire_power}, crystals {Common.userVo.money}, exp {Common.userVo.exp}, {books.CloseDay()}");
        }

        output.WriteLine(string.Join(", ", fights.Select(kind => $"{kind.Key} {kind.Value.Count(isWon => isWon)}/{kind.Value.Count}")));
        Assert.All(FightKinds, kind => Assert.True(fights.GetValueOrDefault(kind, []).Take(FirstTries).Contains(true), $"No early victory: {kind}"));
        Assert.All(Common.userVo.fun_list.Where(feature => feature.fun_id != Assessment.Feature),
            feature => Assert.True(feature.state == 1, $"Feature {feature.fun_id} is still closed"));
        Assert.True(Common.userVo.exp < Common.userVo.exp_max, "Ascension is for the weeks to come");
        books.AssertSound();
    }

    private void Sit(int begin)
    {
        Harvest();
        CollectRewards();
        FollowChain();
        DoDailyTasks();
        CareForFleet();
        while (Now < begin + Calendar.Hour)
        {
            FollowChain();
            KeepBuilderBusy();
            if (Next is { } task && NeedsFleet.Contains(task.task_sort_id))
            {
                UnlessInterrupted(Hunt);
                CareForFleet();
            }
            else
            {
                WaitForBuilder(Math.Min(begin + Calendar.Hour, Now + LongestWait));
            }
        }

        FollowChain();
        Visit("taskBt", ClaimTasks);
    }
}
