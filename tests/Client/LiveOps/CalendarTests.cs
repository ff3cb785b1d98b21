using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>The calendar as the ordinary world fills it.</summary>
public abstract class CalendarErrand(int cityLevel) : FleetErrand(WinName.ActiveCenterWin, cityLevel)
{
    protected const string GoThere = "AnchorCenter/infoBox/gotoBt";

    protected void JoinLeague()
    {
        OnServer(me => me.World.Module<Leagues>().Join(me, me.World.Module<Leagues>().All.First()));
        Restart();
    }

    /// <summary>Waits in the open window for the event's last seconds of rest, and chooses it.</summary>
    protected void Choose(int kind)
    {
        Driver.WaitUntil(() => Common.activeList.Count > 0, "the calendar", 15);
        var wait = Common.activeList.Single(entry => entry.type == kind).begin_time - Common.userVo.system_time;
        Restart(Math.Max(0, wait - 15));
        Driver.Stage.Preferences.Set(PrefsName.HelpWin_ + WinName.ActiveCenterWin, 1);
        Driver.OpenWindow<ActiveCenterWin>();
        Driver.Run(1);
        var list =
            Driver.Get<Grid<ItemActiveCenterList>>("Main/ActiveCenterWin/AnchorCenter/activeCenterListBox/activeCenterGridBox/activeCenterList");
        var row = list.Rows.Single(row => row.dataVo.type == kind).Node;
        list.Node.Parent!.Get<ScrollView>()!.Show(row);
        Driver.Run(0.5);
        Driver.Click(row);
        Assert.Equal(kind, list.Chosen!.dataVo.type);
        Assert.Equal(wait > 0, Driver.Get<Button>($"Main/ActiveCenterWin/{GoThere}").Disabled);
        Driver.WaitUntil(() => list.Chosen!._isStart, "the event", 20);
        Driver.Run(1);
    }
}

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

        Restart(LocalServer.Comets.Hours.Lasts);
        Driver.Run(2);
        Assert.Equal(0, Comets());
    }
}

public sealed class YoungCityCalendarTests() : CalendarErrand(cityLevel: 4)
{
    [Fact]
    public void A_league_event_asks_for_a_league_and_then_for_its_feature()
    {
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
        Assert.Equal((false, 0), (Windows.IsOpen(WinName.ArenaWin), (int)Common.battleArenaType));
    }
}
