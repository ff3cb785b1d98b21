using Voidrim.Driver;
using Voidrim.LocalServer;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>
/// A newcomer who pays nothing plays a week on the ordinary world, in three sittings a day: follows the main tasks by their buttons, does
/// the daily ones, takes and spends what there is, tries every kind of fight, and closes the game in between. With -showLiveOutput it
/// prints how each day ended.
/// </summary>
public sealed partial class WeekTests(ITestOutputHelper output) : NewcomerErrand
{
    private const int Days = 7;
    private const int TimeForChain = 45 * Calendar.Minute, LongestWait = 15 * Calendar.Minute, LongestStandstill = 30 * Calendar.Hour;
    private const int Midnight = GameDriver.Noon - (12 * Calendar.Hour);

    private static readonly int[] SittingHours = [8, 12, 20];

    /// <summary>Goals that come nearer with what outlaws leave behind.</summary>
    private static readonly short[] NeedsFleet =
    [
        TaskSort.RaiseEquipment, TaskSort.RaiseShip, TaskSort.RaiseCore, TaskSort.BuildShip, TaskSort.Defeat, TaskSort.WinStory,
        TaskSort.WinBattle,
    ];

    private readonly Books books = new();

    private readonly HashSet<(int Day, string Button)> lookedAt = [];

    private readonly List<string> stale = [];

    private int taskBegan = GameDriver.Noon;

    private int Day => 1 + ((Now - Midnight) / Calendar.Day);

    [Fact]
    public void The_tasks_lead_through_the_first_week()
    {
        PlayFirstHour();
        foreach (var day in Enumerable.Range(0, Days))
        {
            foreach (var begin in SittingHours.Select(hour => Midnight + (day * Calendar.Day) + (hour * Calendar.Hour))
                .Where(time => time >= GameDriver.Noon))
            {
                if (begin > Now)
                {
                    ComeBack(begin);
                }

                Sit(isLong: begin % Calendar.Day == GameDriver.Noon % Calendar.Day);
                Assert.True(
                    Now - taskBegan < LongestStandstill, $"Nothing brings task {Next!.task_id} nearer: {IncClass.getTaskProgress(Next)}");
            }

            output.WriteLine($"Day {Day}: task {Next!.task_id}, centre {Centre}, exp {Common.userVo.exp}, {Ask(DescribeFleet)}");
            output.WriteLine($"  {books.CloseDay()}");
        }

        if (!fights.ContainsKey("holding"))
        {
            // It was taken in the last sitting.
            DefendPlanet();
        }

        output.WriteLine(DescribeFights());
        Assert.Multiple(
            () => AssertCanWin(UsualFights.Concat(OtherFights.Select(fight => fight.Kind))), AssertMustGrow, AssertAllIsOpen,
            books.AssertSound,
            () => Assert.True(stale.Count == 0, string.Join(Environment.NewLine, stale)));
    }

    private static void AssertAllIsOpen()
    {
        Assert.All(Common.userVo.fun_list.Where(feature => feature.fun_id != FunId.isOpenWeekSign),
            feature => Assert.True(feature.state == 1, $"Feature {feature.fun_id} is still closed"));
        Assert.True(Common.userVo.exp < Common.userVo.exp_max, "Ascension is for the weeks to come");
    }

    private static string DescribeFleet(Player me) => $"fleet {Fleets.PowerOf(me, Fleets.Strongest(me))}, stars/captain "
        + string.Join(' ', BestShips(me).Select(ship => $"{ship.Design.Rank - 1}/{me.Get<Hangar>().CaptainOf(ship)?.Level}"));

    private void DefendPlanet()
    {
        if (fights.GetValueOrDefault("planet", []).Contains(true))
        {
            Record("holding", () => UnlessInterrupted(DefendHolding));
        }
    }

    /// <param name="isLong">Once a day there is time for more than the tasks.</param>
    private void Sit(bool isLong)
    {
        clicks = 0;
        WaitForFleets();
        DefendPlanet();
        Harvest();
        CollectRewards();
        FollowChain();
        DoDailyTasks(task => task.task_sort_id != TaskSort.Explore);
        CareForFleet();
        if (isLong)
        {
            PushOn();
            GoShopping();
            Develop();
            UseSpares();
            CareForFleet();
        }

        WorkUntil(Now + TimeForChain);
        TryNewFights(triesAgain: isLong);
        Visit("taskBt", ClaimTasks);

        // What takes long is left to the fleet while the game is closed.
        DoDailyTasks(task => task.task_sort_id == TaskSort.Explore);
        UnlessInterrupted(SendToGather);
    }

    private void WorkUntil(int end)
    {
        for (FollowChain(); Now < end; FollowChain())
        {
            KeepBuilderBusy();
            if (Next is { } task && NeedsFleet.Contains(task.task_sort_id))
            {
                Record("outlaws", () => UnlessInterrupted(Hunt));
                CareForFleet();
            }
            else
            {
                WaitForBuilder(Math.Min(end, Now + LongestWait));
            }
        }
    }
}
