/*
 * Plays the head of a league through one battle for the forts, from opening it to the reward and
 * the wait for the next. The steps form a chain, each resting on the state the last one left.
 * OnServer changes or reads what the screen does not offer, and Restart brings the client back in
 * between.
 */
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

public sealed class LeagueBaseTests() : FortErrand(WinName.LeagueBaseWin)
{
    private const int Outer = 11;

    [Fact]
    public void The_head_opens_the_battle_takes_a_fort_and_has_to_wait_before_the_next()
    {
        OnServer(me => me.World.Module<Leagues>().Found(me, new() { Name = "Fortifiers", CodeName = "FRT", Icon = 1 }));
        Restart();
        Windows.Close(WinName.JoinLeagueGiftWin);
        Driver.OpenWindow<LeagueWin>();
        Driver.Run(1);
        Press(WinName.LeagueWin, "baseBattleBt");
        Press(WinName.LeagueWin, "openBt");
        Confirm();
        // Read before the wait below, while the battle is announced but not yet begun.
        Assert.StartsWith(IncClass.Inter(Say.NotOpenYet), Text("AnchorTop/startTime"), StringComparison.Ordinal);
        Driver.WaitUntil(() => Window._isOpen, "the beginning", LeagueBases.SecondsToBegin + 3);
        ClickFort(Outer);
        SendFleet();
        ClickFort(Outer);
        Assert.Single(Rows<ItemMemberArrayList>(), row => row.IsShown);
        OnServer(me =>
        {
            var leagues = me.World.Module<Leagues>();
            // The mate must be a plain member, as heads are passed over, and he leaves his old
            // league before he joins the new one.
            var mate = me.World.Commanders.First(one => leagues.Of(one) is { } league && league.Head.Id != one.Id);
            leagues.Leave(mate);
            leagues.Join(mate, leagues.Of(me)!);
        });
        // The box stays open throughout, so the second row has to arrive without another click.
        Driver.WaitUntil(
            () => Rows<ItemMemberArrayList>().Count(row => row.IsShown) > 1, "help to show in the open box", FortWars.SecondsToReinforce);
        Click("enemyBox/closeBt");
        Watch(Outer);
        Assert.Equal(("100", "1"), (Text("AnchorTopRight/leagueMoney/numLab"), Text("sideBox/AnchorBottomRight/userRankBt/numLab")));

        Restart(LeagueBases.Hours.Lasts);
        AssertPaid();
        OnServer(me =>
        {
            // The record shows no end time any more, yet a new battle is still refused.
            Assert.Equal(-1, LeagueRecords.Of(me.World.Module<Leagues>().Of(me)!, me).guild_battle_fort_end_time);
            Assert.Throws<Refusal>(() => me.World.Module<LeagueBases>().Handle(me, new send_open_guild_battle_fort()));
        });

        Restart(LeagueBases.Hours.Every);
        Open();
        Assert.Equal(IncClass.Inter(Say.FortBattleOverToday), Text("AnchorTop/startTime"));
        // Sent past the client, so the open window has to learn of the new battle from the server.
        OnServer(me => me.World.Module<LeagueBases>().Handle(me, new send_open_guild_battle_fort()));
        Driver.WaitUntil(() => Window._isOpen, "the next battle on the open map", LeagueBases.SecondsToBegin + 10);
    }
}
