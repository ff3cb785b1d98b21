/*
 * Plays the raids that a player fights alone, through the client's raid window, and checks tries,
 * difficulties, records, automatic battles and bought tries. Tests set up or inspect the server's
 * state with OnServer where clicking would not reach it, then compare it with what the window
 * shows. One test leaves the window aside and runs the fights directly, to see whether the raids
 * suit the level they are made for.
 */
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>
/// The window handed to the base is the one that Click, Text and IsShown start from, so their paths
/// are relative, while Press and Driver take paths from Main.
/// </summary>
public sealed class SoloRaidTests() : RaidErrand(WinName.RaidWin)
{
    [Fact]
    public void A_raid_by_hand_outlasts_a_cut_line_opens_the_next_difficulty_and_leaves_a_record()
    {
        OpenRaids();
        Click("raidInfoBg/changeDifficultBt2");
        // The tip marks the second difficulty as still closed. Winning the first one below has to
        // make it go away, which is checked after the restart.
        Assert.True(IsShown("raidInfoBg/userLvTip"));
        Click("raidInfoBg/changeDifficultBt", "raidInfoBg/battleRaidBt");
        SendFleet();
        Driver.WaitForBattle();
        CutLineInBattle();
        CloseReport(WinName.RaidWin);
        // A day has two tries, as the midnight test shows, so one fight leaves one.
        Assert.Equal("1", Text("raidInfoBg/restNum"));

        Restart();
        OpenRaids();
        Assert.Equal(RaidLooks.NameOf(1), Text("raidInfoBg/difficultName"));
        Click("raidInfoBg/changeDifficultBt2");
        Assert.False(IsShown("raidInfoBg/userLvTip"));
        Click("raidInfoBg/changeDifficultBt", "raidInfoBg/replayBt");
        Assert.Equal(Common.userVo.my_user_name, Text("replayBox/playerInfoBox1/holderBox/nameLab"));
        Click("replayBox/playerInfoBox1/holderBox/lookBt");
        Driver.WaitForBattle();
        // The battle opened from the record is a replay, not a live fight, so it can be closed
        // without waiting for its end.
        Assert.False(Battle.Instance!.IsLive);
        Battle.Instance.closeWin();
        WaitToBeBackIn(WinName.RaidWin);
    }

    [Fact]
    public void A_commander_holds_the_first_records_and_they_can_be_watched_after_a_restart()
    {
        OpenRaids();
        // The second visit has to get the records anew from the server, as nothing the client held
        // before the restart is left.
        Restart();
        OpenRaids();
        Click("raidInfoBg/replayBt");
        Assert.NotEqual(Common.userVo.my_user_name, Text("replayBox/playerInfoBox2/holderBox/nameLab"));
        Click("replayBox/playerInfoBox2/holderBox/lookBt");
        Driver.WaitFor("Main/BattleReportWin/gvgReportPanel", 200);
        Driver.Run(0.5);
        Press("Main/BattleReportWin/gvgReportPanel/btList/btBox2/closeBt");
        WaitToBeBackIn(WinName.RaidWin);
    }

    [Fact]
    public void Each_kind_is_fought_automatically_and_tries_can_be_bought()
    {
        OpenRaids();
        Click("raidInfoBg/autoBattleBt");
        Assert.Equal(IncClass.Inter(Say.NeedsVipTitle, IncClass.getVipTitle(3)), Tip);
        // The level is set directly on the server, which takes the place of buying it. The upgrade
        // window that the refusal opened must be closed before the raid window can be used again.
        OnServer(me => me.Info.vip_lv = 3);
        Windows.Close(WinName.VipUpgradeWin);
        foreach (var kind in RaidKind.Solo)
        {
            var (sort, id, num) = fb_config.Of(kind, 1)!.Goods.First();
            var had = 0;
            // Counted before the fight, so that the check after it measures the gain and not the
            // stock.
            OnServer(me => had = me.Count((sbyte)sort, id));
            Click($"raidBt{kind}", "raidInfoBg/autoBattleBt", "raidInfoBg/battleRaidBt");
            SendFleet();
            // Another kind must be refused while this one is fought. The remainder wraps round:
            // kind 1 tries 2, and kind 4 tries 1.
            Click($"raidBt{(kind % 4) + 1}", "raidInfoBg/battleRaidBt");
            Assert.Equal(IncClass.Inter(Say.RaidStillFought), Tip);
            WaitForEnd(kind);
            OnServer(me => Assert.Equal(had + num, me.Count((sbyte)sort, id)));
        }

        // Kind 1 is selected now if kind 4 came last in the loop. This fight uses up its second
        // try, so the server has to refuse a third.
        Click("raidInfoBg/battleRaidBt");
        SendFleet();
        WaitForEnd(1);
        OnServer(me => Assert.Throws<Refusal>(() => me.World.Module<SoloRaids>().Handle(me, new send_team_atk_fb
        {
            atk_info = new() { one2 = 1, one3 = 1, hero_id_list = Fleets.Strongest(me).Captains },
        })));

        var crystals = Common.userVo.money;
        // With no tries left, the same button asks for confirmation first, and the bought try
        // costs 20 crystals.
        Click("raidInfoBg/battleRaidBt");
        Confirm();
        SendFleet();
        Assert.Equal((crystals - 20, "4/5", true), (Common.userVo.money, Text("raidInfoBg/buyNumLab"), IsShown("raidInfoBg/goBattleBt")));
    }

    [Fact]
    public void A_raid_that_is_won_after_midnight_costs_no_try_of_the_new_day()
    {
        // The raid is started on the server before midnight and ends after it, so both tries of
        // the new day must remain although the win opens the second difficulty.
        PassMidnight(before: () => OnServer(me => me.World.Module<SoloRaids>().Handle(me, new send_team_atk_fb
        {
            atk_info = new() { one2 = 1, one3 = 1, hero_id_list = Fleets.Strongest(me).Captains },
        })));
        Driver.WaitForBattle();
        CloseReport(WinName.SysWin);
        OpenRaids();
        Click("raidInfoBg/changeDifficultBt2");
        Assert.Equal(("2", false), (Text("raidInfoBg/restNum"), IsShown("raidInfoBg/userLvTip")));
    }

    [Fact]
    public void A_push_without_difficulties_still_changes_tries_and_battle()
    {
        Driver.Auditor.Rests = true;
        OpenRaids();
        // The push fills only three fields, so the list of goods must survive a message that says
        // nothing about it.
        OnServer(me => me.Push(new recv_ref_fb_info { fb_info = new() { fb_type_id = 1, now_num = 1, battle_id = 7 } }));
        Driver.Run(0.3);
        Assert.Equal(("1", true), (Text("raidInfoBg/restNum"), IsShown("raidInfoBg/goBattleBt")));
        Assert.True(Driver.Get("Main/RaidWin/raidInfoBg/bootyListBox/bootyGridBox/bootyList").Children.Count > 0);
    }

    [Fact]
    public void Most_commanders_win_the_raids_that_are_made_for_their_level() => OnServer(me =>
    {
        // The query is lazy and runs only when Assert.All goes over it, which is still inside
        // OnServer, where the world may be used.
        var rates = fb_config.GetList().Where(raid => raid.IsSolo).Select(raid =>
        {
            var commanders = CommandersFrom(me.World, raid.LimitLv).Take(5);
            return (raid.Id, Wins: commanders.Count(commander =>
            {
                var own = FightFleets.Whole(commander, Fleets.Strongest(commander), Side.Attackers);
                // The raid's id is the seed, so the same fleets give the same result on each run.
                var fight = new Fight(new() { Fleets = [own, .. SoloRaids.EnemiesOf(raid)] }, seed: raid.Id);
                fight.Run([]);
                return fight.Outcome!.Winner == Side.Attackers;
            }));
        });
        Assert.All(rates, rate => Assert.InRange(rate.Wins, 4, 5));
    });

    private void OpenRaids()
    {
        IncClass.gotoTask(TaskSort.WinRaid, 0, 0);
        Driver.Run(1);
    }

    private void WaitForEnd(int kind)
    {
        // The image on the kind's button stands for a running fight. It must be shown before this
        // is called, or the wait ends at once.
        Driver.WaitUntil(() => !IsShown($"raidBt{kind}/battleImg"), "the end of the raid", 200);
        Driver.Run(3);
    }
}
