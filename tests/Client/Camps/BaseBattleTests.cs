/*
 * Plays the fort battle from both ends, through the map window that the driver clicks and through
 * the server's modules that OnServer reads or changes directly. The tests begin with JoinLeague,
 * and the moment given to Restart, counted from BaseBattles.Hours, decides whether the battle is
 * still to come, on or nearly over. From there one test follows a fort from the first refusal to
 * capture and pay, while the others look at refusals, defence, the end of the battle and the way
 * in from the chat. Rows and windows are looked up again after a restart, because the client has
 * been rebuilt by then.
 */
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

public sealed class BaseBattleTests() : FortErrand(WinName.BaseBattleWin)
{
    /// <summary>
    /// Outer can be attacked as soon as the battle begins, Behind only after Outer is taken,
    /// because its lane starts there. The checks on lanes need a pair that is joined in this order.
    /// </summary>
    private const int Outer = 14, Behind = 6;

    [Fact]
    public void A_fort_is_taken_with_the_league_s_help_across_a_restart_opens_the_next_lane_and_is_paid_for()
    {
        JoinLeague();
        Open();
        ClickFort(Outer);
        Click("enemyBox/warBt");
        Assert.Equal(IncClass.Inter(Say.CannotAttackFortNow), Tip);

        // Twenty seconds before the beginning, so that the window is already open when the hour
        // comes and has to turn Outer into a target by itself.
        Restart(BaseBattles.Hours.Offset - 20);
        Open();
        Assert.False(Fort(Outer).IsTarget);
        Driver.WaitUntil(() => Window._isOpen, "the beginning", 20);
        Assert.Equal((true, false), (Fort(Outer).IsTarget, Fort(Behind).IsTarget));
        ClickFort(Behind);
        Assert.Equal(IncClass.Inter(Say.NoLaneToFort), Tip);
        // Taken before the fleet is sent, since sending it is what uses up fire power.
        var allowance = BaseBattleWin.Instance!._allowPower;
        ClickFort(Outer);
        SendFleet();
        Assert.True(BaseBattleWin.Instance._allowPower < allowance);

        // The restart falls between sending the fleet and its battle, so the mission list can show
        // the fleet only if the order was saved.
        Restart();
        OnServer(me => Assert.Contains(
            me.World.Module<Missions>().Handle(me, new send_get_mission_list()).mission_list,
            mission => mission.state == ArmyState.BaseBattleIndex));
        Open();
        ClickFort(Outer);
        // Counts the rows afresh at each call, so the wait below sees teams that join later. The
        // first row is the player's own fleet, and a second one means that help has come.
        int Teams() => Driver.Get("Main/MemberBoxWin").AllBelow<ItemMemberArrayList>().Count();
        Assert.Equal(1, Teams());
        Driver.WaitUntil(() => Teams() > 1, "help", 15);
        Assert.False(Driver.Get("Main/MemberBoxWin/joinBattleBt").IsShown);
        Driver.Click("Main/MemberBoxWin/closeBt");
        Watch(Outer);
        Assert.True(Fort(Outer).IsOwn);
        Assert.True(Fort(Behind).IsReached);
        // Taking Outer turns the pair round: an own fort is no target any more, and the one behind
        // it has become one.
        Assert.Equal((false, true), (Fort(Outer).IsTarget, Fort(Behind).IsTarget));
        Assert.Equal("Route_1", Driver.Get<Sprite>($"Main/BaseBattleWin/mapBox/movePanel/lineBox/{Outer}_{Behind}").PictureName);
        Assert.NotEqual("-", Text("sideBox/AnchorBottomRight/userRankBt/numLab"));

        // A fleet that is not sent after all leaves nothing behind that would bring the forts back after the next battle.
        ClickFort(Behind);
        Click("enemyBox/warBt");
        Driver.Click($"{War}/closeBt");
        Driver.Run(0.5);
        Click("AnchorTopRight/closeBt");
        Assert.Equal((false, BattleType.None), (Common.isIndex, Common.battleType));

        Restart(BaseBattles.Hours.Lasts);
        AssertPaid();
    }

    [Fact]
    public void The_server_keeps_to_lanes_hours_and_fire_power_and_sells_more_of_it()
    {
        JoinLeague();
        Restart(BaseBattles.Hours.Offset);
        Open();
        OnServer(me =>
        {
            // Exactly the price of one purchase, so the balance of 0 further down shows that it
            // was paid once.
            me.Info.money = 20;
            var order = new proto_team_atk { formation_id = 1, hero_id_list = Fleets.Strongest(me).Captains };
            // One fort for each ground of refusal: 6 has no lane yet, 1 is not open to attack now,
            // and 99 is no valid input. The same order is used again with another fort number.
            foreach (var (fort, text) in new[] { (Behind, Say.NoLaneToFort), (1, Say.CannotAttackFortNow), (99, Say.WrongInput) })
            {
                order.one2 = fort;
                var refusal = Assert.Throws<Refusal>(() => me.World.Module<BaseBattles>()
                    .Handle(me, new send_team_atk_battle_fort { atk_info = order }));
                Assert.Equal(text, refusal.Text);
            }
        });
        var allowance = BaseBattleWin.Instance!._allowPower;
        Click("sideBox/AnchorBottomRight/buyPowerBt");
        Confirm();
        // A purchase adds a third of the first allowance: 300 would become 300 / 3 * 4 = 400.
        Assert.Equal((allowance / 3 * 4, 0), (BaseBattleWin.Instance._allowPower, Common.userVo.money));

        // Each of these fleets is home again at once, but its fire power is not.
        Driver.Auditor.Rests = true;
        OnServer(me =>
        {
            void Attack(int fort)
            {
                var order = new proto_team_atk { one2 = fort, formation_id = 1, hero_id_list = Fleets.Strongest(me).Captains };
                me.World.Module<BaseBattles>().Handle(me, new send_team_atk_battle_fort { atk_info = order });
                // Without this the second order would find the captains still out, and the refusal
                // could come from that instead of from the fire power.
                me.Get<Hangar>().Fleets.Clear();
            }

            // Tries forts 14 to 21 in turn until one order is refused, which ends the loop. The
            // text is compared as well, so a refusal for any other reason fails the test.
            Assert.Equal(Say.FirePowerShort, Assert.Throws<Refusal>(() => Enumerable.Range(Outer, 8).ToList().ForEach(Attack)).Text);
        });
    }

    [Fact]
    public void Who_defends_a_fort_and_leaves_its_map_finds_back_by_the_missions_and_is_called_to_the_battle()
    {
        JoinLeague();
        Restart(BaseBattles.Hours.Offset + 1);
        Windows.Close(WinName.JoinLeagueGiftWin);
        Driver.WaitUntil(() => Common.activeList.Count > 0, "the calendar", 15);
        Press(WinName.SysWin, "activeOpenBt");
        Driver.Run(0.5);
        Driver.Get<Grid<ItemActiveCenterList>>("Main/ActiveCenterWin/AnchorCenter/activeCenterListBox/activeCenterGridBox/activeCenterList")
            .Choose(row => row.dataVo.type == EventKind.FortBattle);
        Press(WinName.ActiveCenterWin, "gotoBt");
        Assert.False(IsShown("AnchorBottomLeft/repairTipBt/redPoint"));
        OnServer(me =>
        {
            me.World.Module<Cities>().Resettle(me, area: 3);
            // With all forts in the hands of the player's league, a rival's attack on any of them
            // is an attack on him, and he can send a fleet to defend it.
            me.World.Module<FortWars>().Latest(0)!.Forts.ForEach(fort => fort.Holder = me.Info.short_guild_info.guild_id);
            // A little damage makes the red point at the repair button appear, which was absent
            // before and must be there once the map is left and opened again.
            me.Get<Hangar>().Ships[0].Damage = 0.1f;
            me.World.Module<RepairDock>().Update(me);
        });
        Driver.Run(3);
        Windows.Close(WinName.TalkWin);
        Driver.WaitFor("Main/UnlockFunWin").DestroyNow();
        Open();
        Assert.True(IsShown("AnchorBottomLeft/repairTipBt/redPoint"));

        Driver.WaitUntil(
            () => Rows<ItemBaseBattlePositionList>().Exists(fort => fort._state == FortState.Countdown), "a rival's attack", 120);
        var attacked = Rows<ItemBaseBattlePositionList>().First(fort => fort._state == FortState.Countdown)._id;
        ClickFort(attacked);
        SendFleet();
        Click("AnchorTopRight/closeBt");
        Press(WinName.SysWin, "battleListBt");
        Press(WinName.BattleListWin, "goBt");
        Assert.True(Fort(attacked) is { IsOwn: true, _isHaveMe: true });

        Click("AnchorTopRight/closeBt");
        Driver.WaitFor("Main/BattleWarningWin", FortWars.SecondsToReinforce);
        Driver.Run(0.5);
        Press(WinName.BattleWarningWin, "enterBattleBt");
        Driver.WaitForBattle();
        OnServer(me => Assert.Equal(Side.Defenders, me.World.Module<Battles>().Find(Common.battleId)!.SideOf(me.Id)));
    }

    [Fact]
    public void A_fleet_that_still_waits_at_the_end_comes_home_and_the_open_map_turns_to_the_next_battle()
    {
        JoinLeague();
        // Leaves 25 seconds of battle: enough to send a fleet, too little for its attack to begin.
        Restart(BaseBattles.Hours.Offset + BaseBattles.Hours.Lasts - 25);
        Open();
        ClickFort(Outer);
        SendFleet();
        Assert.True(Fort(Outer)._isHaveMe);
        Driver.WaitUntil(() => Driver.Texts().Any(text => text.Contains("before your attack")), "the word that it is over", 25);
        Driver.Run(1);
        Assert.Equal(IncClass.Inter(Say.FortBattleOverToday), Text("AnchorTop/startTime"));
        OnServer(me => Assert.Equal(0, Trips.CaptainsOut(me)));

        Driver.Run(FortWars.ResultSeconds + 10);
        // Filled with an empty time and trimmed, the text shrinks to its fixed beginning, so the
        // check does not depend on the hour that follows.
        Assert.StartsWith(IncClass.Inter(Say.StartsAt, "").Trim(), Text("AnchorTop/startTime"), StringComparison.Ordinal);
    }

    [Fact]
    public void A_notice_in_the_league_s_chat_leads_to_its_fort_on_a_map_that_is_dragged_and_zoomed()
    {
        JoinLeague();
        Restart(BaseBattles.Hours.Offset + 1);
        Windows.Close(WinName.JoinLeagueGiftWin);
        Driver.WaitUntil(() => Common.activeList.Count > 0, "the calendar", 15);
        OnServer(me => me.World.Module<Chat>().Announce(NoticeId.FortBattleBegun, [], me.World.Module<Leagues>().Of(me), Outer));
        Common.chatChanel = ChatChannel.League;
        Driver.OpenWindow(WinName.ChatWin);
        Driver.Run(1);
        Press(WinName.ChatWin, "lookBt");
        Driver.Run(1);
        var (map, panel) = (Rows<FortMap>().Single(), Driver.Get("Main/BaseBattleWin/mapBox/movePanel"));
        // The panel is moved by the opposite of the fort's place, which brings the fort to the
        // middle: a fort at (300, -120) needs the panel at (-300, 120).
        Assert.Equal(-Fort(Outer).Node.Position, panel.Position);
        var before = panel.X;
        // The drag starts on a fort's button on purpose, since a press there must still be able to
        // move the map.
        Driver.Drag($"Main/BaseBattleWin/mapBox/movePanel/positionBox/position{Behind}/bt", new(200, 0));
        Assert.True(panel.X > before + 100);
        Driver.Stage.Input.WheelTurned(Driver.Stage.Input.Position, 9);
        Assert.Equal(1, map.scaleNum);
    }

    /// <summary>
    /// Takes the first league with a free place at its level. First throws if all are full, so the
    /// test stops here and not at a later, puzzling step.
    /// </summary>
    private void JoinLeague() => OnServer(me =>
    {
        var leagues = me.World.Module<Leagues>();
        leagues.Join(me, leagues.All.First(league => league.Members.Count < League.MostMembersAt(league.Level)));
    });
}
