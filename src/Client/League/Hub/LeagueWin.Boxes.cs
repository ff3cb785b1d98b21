/*
 * Opens the boxes for donations, the next level and the base battle, and sends the jump to the
 * leader. BindBoxes ties the buttons to all this. The boxes open only once myLeagueInfoVo is
 * there, and ShowDonation and sendGiveMoney rely on that. Donating swaps between button and
 * countdown, whose end runs ShowDonation again. A base battle is opened by request, and
 * openBaseBattleBack enters it if the result is good.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Donating, the next level, the jump to the head's star system, and the way to the base battle.</summary>
public sealed partial class LeagueWin
{
    /// <summary>The request names this sum; the server takes the one on the button.</summary>
    private const int giveGameToleagueHonor = 10000;
    private const string Donation = "AnchorCenter/giveLeagueMoneyBox", NextLevel = "AnchorCenter/leagueLvUpBox",
        Base = "AnchorCenter/leagueBaseBattleBox";

    [Child($"{Info}/donateBt")] private readonly Button showDonationBt = null!;
    [Child($"{Info}/donateNumLab")] private readonly Label hallDonateNumLab = null!;
    [Child($"{Info}/upgradeBt")] private readonly Button upgradeBt = null!;
    [Child(Donation)] private readonly Node giveLeagueMoneyBox = null!;
    [Child($"{Donation}/donateBt")] private readonly Button donateBt = null!;
    [Child($"{Donation}/needNumLab")] private readonly Price needNumLab = null!;
    [Child($"{Donation}/donateNumLab")] private readonly Label donateNumLab = null!;
    [Child($"{Donation}/donateTimerLab")] private readonly Countdown donateTimerLab = null!;
    [Child($"{Donation}/goodsList")] private readonly Grid<ItemGoods> goodsList = null!;
    [Child($"{Donation}/infoListBox/infoListGridBox/infoLab")] private readonly Label donationLab = null!;
    [Child(NextLevel)] private readonly Node leagueLvUpBox = null!;
    [Child($"{NextLevel}/clickBox")] private readonly TouchArea lvUpClickBox = null!;
    [Child($"{NextLevel}/expLab")] private readonly Label lvUpExpLab = null!;
    [Child($"{NextLevel}/maxMoneyNumLab")] private readonly Label maxMoneyNumLab = null!;
    [Child($"{NextLevel}/maxMemberNumLab")] private readonly Label maxMemberNumLab = null!;
    [Child(Base)] private readonly Node leagueBaseBattleBox = null!;
    [Child($"{Base}/openBt")] private readonly Button openBt = null!;
    [Child($"{Base}/enterBt")] private readonly Button enterBt = null!;
    [Child($"{Base}/tipsLab")] private readonly Node baseOverLab = null!;
    [Child($"{Base}/waitLab")] private readonly Node baseWaitLab = null!;

    /// <summary>
    /// Compared with the player's own area before a jump, and read again by the questions that
    /// sendTransport leaves open.
    /// </summary>
    private int leaderMapAreaId;

    /// <summary>In seconds of the server.</summary>
    private int nextDonation;

    /// <summary>
    /// With 20 now and 25 next, this gives 20 followed by the signed gain of 5 in green.
    /// </summary>
    private static string WithGain(int now, int next) => $"{Figures.Whole(now)} {ColorType.Green}({Figures.Signed(next - now)})[-]";

    private static void openBaseBattle()
    {
        // The power is tested at the click as well, this time with a tip for a player who lacks
        // it.
        if (May(LeaguePower.Activity_Stronghold, isTip: true))
        {
            IncClass.confirmWin(IncClass.Inter(Say.AskOpenBaseBattle), "@Open the battle", _ => Net.send(send_open_guild_battle_fort.Id));
        }
    }

    private void BindBoxes()
    {
        showDonationBt.Click = _ => showGiveMoneyBox();
        donateBt.Click = _ => sendGiveMoney();
        donateTimerLab.Write = seconds => IncClass.Inter(Say.NextDonationIn, IncClass.secondToTime(seconds));
        // Draws the box anew when the time is up, which puts the button back in place of the
        // countdown.
        donateTimerLab.Ended = ShowDonation;
        upgradeBt.Click = _ => showUpBox();
        lvUpClickBox.Click = IncClass.closeMiniWin;
        transportBt.Click = _ => sendTransport();
        openBt.Click = _ => openBaseBattle();
        enterBt.Click = _ => enterBaseBattle();
    }

    private void showGiveMoneyBox()
    {
        if (myLeagueInfoVo is not null)
        {
            giveLeagueMoneyBox.Active = true;
            ShowDonation();
        }
    }

    private void ShowDonation()
    {
        // Needs myLeagueInfoVo, which showGiveMoneyBox has checked before it calls.
        var league = myLeagueInfoVo!;
        var left = league.donate_num_max - league.donate_num;
        // With 8 of 10 donations made, 2 are left, and the countdown shows while nextDonation lies
        // ahead of the server's time. With none left there is nothing to wait for, so the button
        // stays, but grey.
        var isWaiting = left > 0 && nextDonation > Common.userVo.system_time;
        donateNumLab.Text = hallDonateNumLab.Text = IncClass.Inter(Say.DonationsLeft, $"{left}/{league.donate_num_max}");
        needNumLab.Amount = league.donate_game_money;
        goodsList.Fill(league.donate_goods_list);
        // A full treasury changes only this text; donating goes on as before.
        donationLab.Text = Game.WordsOf(league.now_league_money < league.max_league_money
            ? "@Your money fills the treasury and helps the league grow. You earn honour. Half a minute later you can donate again."
            : "@The treasury is full and takes no more money. The league still grows, and you earn honour.");
        donateBt.Node.Active = !isWaiting;
        donateBt.Grey = left < 1;
        donateTimerLab.Node.Active = isWaiting;
        donateTimerLab.Until(isWaiting ? nextDonation : 0);
    }

    private void sendGiveMoney()
    {
        var league = myLeagueInfoVo!;
        // A spent quota ends in a tip before money is looked at. The check of resources uses the
        // sum on the button, not the constant that the request carries.
        if (league.donate_num >= league.donate_num_max)
        {
            IncClass.tipTextWin(Say.DonatedAllToday);
        }
        else if (IncClass.checkResources(league.donate_game_money, 0, 0))
        {
            Net.send(new send_guild_donate { game_money = giveGameToleagueHonor });
        }
    }

    private void showUpBox()
    {
        if (myLeagueInfoVo is { } league)
        {
            leagueLvUpBox.Active = true;
            lvUpExpLab.Text = Figures.OutOf(league.now_active, league.need_active);
            // Shows what the next level adds: a limit of 5000 that rises to 8000 is a gain of
            // 3000.
            maxMoneyNumLab.Text = WithGain(league.max_league_money, league.next_max_league_money);
            maxMemberNumLab.Text = WithGain(league.max_num, league.next_max_num);
        }
    }

    private void sendTransport()
    {
        // In the leader's own area a tip is all that happens. An area that Find does not know, or
        // a no from MayMoveCity, ends the jump without a question from here.
        if (Common.userVo.my_area_id == leaderMapAreaId)
        {
            IncClass.tipTextWin(Say.AlreadyWithLeader);
        }
        else if (map_area_config.Find(leaderMapAreaId) is { } area && IncClass.MayMoveCity(area.Id))
        {
            // The jump leads to where the leader is by then.
            bool HasLeft() => leaderMapAreaId != area.Id;
            var jump = IncClass.getGoodsVo(GoodsSort.Item, GoodsIdEum.LeagueMoveCity);
            // Both this question and the one that useOrBuy may return get HasLeft, so each is moot
            // once the leader is no longer in the area named in the text. useOrBuy can also return
            // null, hence the conditional assignment.
            IncClass.confirmWin(IncClass.Inter(Say.AskJoinLeader, jump._name, area.Name), "@Move city", _ =>
                IncClass.useOrBuy(jump, 1, "", () => Net.send(new send_use_goods { goods_id = GoodsIdEum.LeagueMoveCity, num = 1 }))
                    ?.IsMoot = HasLeft).IsMoot = HasLeft;
        }
    }

    private void showLeagueBaseBattle()
    {
        // The end time also gives the state: at 0 the battle can be opened, above 0 entered, and
        // below 0 it is over. At 0 a player without the power sees the waiting note instead of the
        // open button.
        if (myLeagueInfoVo?.guild_battle_fort_end_time is { } end)
        {
            leagueBaseBattleBox.Active = true;
            openBt.Node.Active = end == 0 && May(LeaguePower.Activity_Stronghold);
            baseWaitLab.Active = end == 0 && !openBt.Node.Active;
            enterBt.Node.Active = end > 0;
            baseOverLab.Active = end < 0;
        }
    }

    private void openBaseBattleBack(recv_open_guild_battle_fort reply)
    {
        if (IncClass.getBackResult(reply.result))
        {
            enterBaseBattle();
        }
    }

    private void enterBaseBattle()
    {
        // The new window is told where it was opened from, then this one closes.
        Main.Open<LeagueBaseWin>().CameFrom = WinName.LeagueWin;
        closeWin();
    }
}
