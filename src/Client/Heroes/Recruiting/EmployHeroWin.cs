/*
 * Fills three places from the server's offer and keeps the number of captains against the room for
 * them. OnStart asks for the offer, and getHeroInfo spreads it over the ItemEmployHero boxes;
 * their buttons call back into employHero, whose answer arrives in employHeroReturn. Both refresh
 * buttons lead through refreshHero and sendRefreshHero to doRefrsh, with questions about price and
 * loss on the way. A box holds its gift until it has been shown, so emptying, refreshing and
 * closing all make the boxes show theirs.
 */
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Recruiting: three captains on offer, others for crystals or after a while, and now and then a famous visitor.</summary>
public sealed class EmployHeroWin : BaseUI, IServerWindow
{
    [Child("AnchorCenter/employBox{1..3}")] private readonly ItemEmployHero[] employBoxes = null!;
    [Child("AnchorCenter/heroNumLab")] private readonly Label heroNumLab = null!;
    [Child("AnchorCenter/tipsLab")] private readonly Label tipsLab = null!;
    [Child("AnchorCenter/refreshTimeLab")] private readonly Countdown refreshTimer = null!;
    [Child("AnchorCenter/freeRefreshBt")] private readonly Button freeRefreshBt = null!;
    [Child("AnchorCenter/refreshBt")] private readonly Button refreshBt = null!;
    [Child("AnchorCenter/refreshBt/priceLab")] private readonly Price refreshNeedMoney = null!;
    [Child("AnchorCenter/generalBox")] private readonly Node generalBox = null!;
    [Child("AnchorCenter/generalBox/head")] private readonly CaptainPortrait generalHead = null!;
    [Child("AnchorCenter/generalBox/lookBt")] private readonly Button lookBt = null!;

    private int nowHeroNum, maxHeroNum, famousId;

    public static EmployHeroWin? Instance => Windows.Find<EmployHeroWin>();

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_hero_root_list reply:
                getHeroInfo(reply);
                break;
            case recv_recruit_hero reply:
                employHeroReturn(reply);
                break;
            case var reply:
                IncClass.getResult(reply);
                break;
        }
    }

    public void employHero(ItemEmployHero box)
    {
        // Room is tested before money: in full quarters the click leads to the upgrade and nothing
        // is sent. A place that has become empty does nothing.
        if (nowHeroNum >= maxHeroNum)
        {
            IncClass.confirmWin(IncClass.Inter(Say.AskEnlargeQuarters), "@Upgrade", openBuildLvBox);
        }
        else if (box.dataVo is { } hero && IncClass.checkResources(hero.game_money, 0, 0))
        {
            Net.send(new send_recruit_hero { id = hero.user_hero_id });
        }
    }

    public override void closeWin()
    {
        base.closeWin();
        // Gifts that the player never pressed are still shown as gains when the window closes.
        ShowGifts();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        // Both buttons share one handler; the time left, not the button, decides whether it costs
        // anything.
        freeRefreshBt.Click = refreshBt.Click = refreshHero;
        lookBt.Click = openGeneralWin;
        refreshTimer.Write = seconds => IncClass.Inter(Say.FreeRefreshIn, IncClass.secondToTime(seconds));
        // Keeps one of the two buttons visible: the paid one while seconds remain, the free one
        // from 0 on.
        refreshTimer.Tick = seconds =>
        {
            freeRefreshBt.Node.Active = seconds < 1;
            refreshBt.Node.Active = seconds > 0;
            refreshTimer.Node.Active = seconds > 0;
        };
    }

    protected override void OnStart()
    {
        base.OnStart();
        Net.send(send_hero_root_list.Id);
    }

    /// <summary>
    /// Positions 0 and 1 have their own boxes and any other number falls to the third, so the index
    /// stays within the array.
    /// </summary>
    private ItemEmployHero BoxAt(int position) => employBoxes[position is 0 or 1 ? position : 2];

    private void getHeroInfo(recv_hero_root_list reply)
    {
        // Every place is emptied first, since the answer may not fill all of them; this also shows
        // gifts that would otherwise be overwritten.
        Array.ForEach(employBoxes, box => box.showNone());
        // Only captains with a ship or of outstanding rank can be recommended. The pair compares
        // the ship first: a lower rank with a user_rig_id of 7 beats a higher rank with 0, and
        // rank decides only between equals. Without candidates the result is null.
        var best = reply.hero_list.Where(hero => hero.user_rig_id > 0 || hero.hero_rank >= CaptainRules.Outstanding)
            .MaxBy(hero => (hero.user_rig_id > 0, hero.hero_rank));

        // Whoever has no ship left for any of them had better see others; only what costs nothing is recommended.
        freeRefreshBt.Kind = best is null ? ButtonKind.Main : ButtonKind.Normal;
        foreach (var hero in reply.hero_list)
        {
            BoxAt(hero.posi).initData(hero, reply.goods_list.Find(gift => gift.position == hero.posi), hero == best);
        }

        famousId = reply.hero_famous_id;
        generalBox.Active = reply.hero_famous_id > 0;
        var famous = hero_config.GetObj(famousId);
        generalHead.initData(new() { hero_pic = famous.Pic, hero_rank = (short)famous.Rank });
        if (famousId > 0 || reply.hero_list.Exists(hero => hero.hero_rank >= CaptainRules.Outstanding))
        {
            SoundAction.PlayUISound(SoundName.SR_Sound1);
        }

        nowHeroNum = reply.now_num;
        maxHeroNum = reply.max_num;
        refreshNeedMoney.Amount = reply.need_money;
        ShowCount();
        // Captains still to come, divided by three places and rounded up: with 30 as the maximum
        // and 20 now, 10 are left and (10 + 2) / 3 gives 4 rounds; 9 left would give 3.
        tipsLab.Text = IncClass.Inter(
            Say.SureCaptainWithin, (reply.rank_max_num - reply.rank_now_num + employBoxes.Length - 1) / employBoxes.Length);
        tipsLab.Node.Active = reply.ref_time > 0;
        refreshTimer.For(reply.ref_time);
    }

    private void ShowCount()
    {
        // Red means over the limit. At exactly the limit the number stays plain, but the boxes
        // already show that there is no room.
        heroNumLab.Text = nowHeroNum > maxHeroNum ? $"{ColorType.Red}{nowHeroNum}/{maxHeroNum}[-]" : $"{nowHeroNum}/{maxHeroNum}";
        Array.ForEach(employBoxes, box => box.showRoom(nowHeroNum < maxHeroNum));
    }

    private void ShowGifts() => Array.ForEach(employBoxes, box => box.rewardGift());

    private void employHeroReturn(recv_recruit_hero reply)
    {
        if (!IncClass.getBackResult(reply.result))
        {
            return;
        }

        // Counted here rather than asked for again, so the number and the boxes are right at once.
        nowHeroNum++;
        ShowCount();
        // The pattern takes hold of the captain first, because showJoined clears the box's dataVo.
        // If the captain's time ran out before the answer, the box is already empty and is left
        // so.
        if (BoxAt(reply.position) is { dataVo: { } hero } box)
        {
            box.showJoined(hero);
            IncClass.showNewHero(hero);
        }
    }

    private static void openBuildLvBox(object? obj) => IncClass.openBuildLvBox(BuildSort.Employ);

    private void refreshHero(Node go)
    {
        if (refreshTimer.Left < 1)
        {
            sendRefreshHero();
            return;
        }

        var price = refreshNeedMoney.Amount;
        // The wait may end while the question is open; it is then moot, as refreshing has become
        // free. No question may come back at all, hence the null test.
        IncClass.confirmPay(
            price, IncClass.Inter(Say.AskMeetCaptains, price), "@Refresh", sendRefreshHero,
            PrefsName.IsNoTipRefreshHeroUseMoney_ + Common.userId)
            ?.IsMoot = () => refreshTimer.Left < 1;
    }

    /// <summary>Asks before an outstanding captain is sent away; one without a time to leave stays anyway.</summary>
    private void sendRefreshHero()
    {
        // A captain whose time has run out is gone from dataVo and raises no question.
        if (Array.Exists(employBoxes, box => box.dataVo is { hero_rank: >= CaptainRules.Outstanding, last_time: > 0 }))
        {
            IncClass.confirmWin(IncClass.Inter(Say.AskLoseOutstandingCaptain), Deed.Loss("@Refresh"), _ => doRefrsh());
        }
        else
        {
            doRefrsh();
        }
    }

    private void doRefrsh()
    {
        Net.send(send_update_hero_root.Id);
        // Either button sends the same message, so both have to rest after it.
        freeRefreshBt.RestAfter(send_update_hero_root.Id);
        refreshBt.RestAfter(send_update_hero_root.Id);
        ShowGifts();
    }

    /// <summary>The visitor's box stays, so that the player can go back to the visitor.</summary>
    private void openGeneralWin(Node go)
    {
        // Has to be set before the window opens, because GeneralWin reads it in OnStart and then
        // clears it.
        Common.userGeneralId = famousId;
        Main.Open<GeneralWin>();
    }
}
