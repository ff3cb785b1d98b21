/*
 * Checks, with a city of level 4, that events and tasks whose feature is still locked lead to a
 * tip or a question and leave nothing behind.
 */
using Voidrim.LocalServer;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

public sealed class YoungCityCalendarTests() : CalendarErrand(cityLevel: 4)
{
    private const int FirstCampSystem = 3;

    [Fact]
    public void A_league_event_asks_for_a_league_and_then_for_its_feature()
    {
        Choose(EventKind.FortBattle);
        Click(GoThere);
        Assert.Equal(IncClass.Inter(Say.LeaguesBeyondStarterSystem), Tip);

        // Outside the starter system the same click gets one step further and asks about a league.
        OnServer(me => me.World.Module<Cities>().Resettle(me, FirstCampSystem));
        Choose(EventKind.FortBattle);
        Click(GoThere);
        Assert.True(Windows.IsOpen(nameof(ConfirmWin)));

        JoinLeague();
        Choose(EventKind.FortBattle);
        Click(GoThere);
        Assert.False(Windows.IsOpen(WinName.BaseBattleWin));
        Assert.Contains("9", Tip);
    }

    [Fact]
    public void A_task_in_the_locked_arena_chooses_no_mode_for_the_next_visit()
    {
        IncClass.gotoTask(TaskSort.FightInArena, 0, 0);
        Driver.Run(0.5);
        // The mode must still be 0, or the next visit would begin with the task's choice.
        Assert.Equal((false, 0), (Windows.IsOpen(WinName.ArenaWin), (int)Common.battleArenaType));
    }
}
