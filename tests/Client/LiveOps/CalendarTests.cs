/*
 * Runs a client of city level 12 through the event calendar, using the steps of the base class:
 * Choose picks the event, Click follows its way there, and an assertion looks at the window it led
 * to. The comets are followed further, from the list to the map and then over a restart, to show
 * that they end while nobody plays.
 */
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

public sealed class CalendarTests() : CalendarErrand(cityLevel: 12)
{
    [Theory]
    [InlineData(EventKind.Giants, WinName.CivilizationMapWin)]
    [InlineData(EventKind.Convoy, WinName.TipWin)]
    [InlineData(EventKind.LeagueContest, WinName.LeagueCompetitionWin)]
    [InlineData(EventKind.FortBattle, WinName.BaseBattleWin)]
    [InlineData(EventKind.PlanetBattle, WinName.CivilizationMapWin)]
    [InlineData(EventKind.StargateBattle, WinName.CivilizationMapWin)]
    [InlineData(EventKind.LeagueWar, WinName.NearMapWin)]
    [InlineData(EventKind.HonourArena, WinName.ArenaWin)]
    [InlineData(EventKind.Invasion, WinName.RaidTeamWin)]
    [InlineData(EventKind.MysteryBoard, WinName.RaidTeamWin)]
    [InlineData(EventKind.LeagueBase, WinName.LeagueBaseWin)]
    public void An_event_opens_when_its_time_comes_and_leads_to_its_place(int kind, string window)
    {
        // Joined for all rows alike, so that events of a league can be entered too.
        JoinLeague();
        Choose(kind);
        Click(GoThere);
        Assert.True(Windows.IsOpen(window));
    }

    [Fact]
    public void Comets_come_to_the_home_system_and_burn_out_also_in_a_closed_game()
    {
        static int Comets() => Common.mapDataVo!.map_list.Count(thing => thing.res_id is 2001 or 2002);

        Choose(EventKind.Comets);
        Driver.WaitUntil(
            () => Driver.Get("Main/ActiveCenterWin").AllBelow<ItemActiveCenterWinGoList>().Count() == 2, "the comets in the list", 15);
        Driver.Click(Driver.Get("Main/ActiveCenterWin").AllBelow<ItemActiveCenterWinGoList>().First().Node);
        Driver.WaitUntil(() => Map.Instance is { IsShown: true }, "the map");

        // The game stays away for as long as comets last; the two seconds after it let the map
        // data come in.
        Restart(LocalServer.Comets.Hours.Lasts);
        Driver.Run(2);
        Assert.Equal(0, Comets());
    }
}
