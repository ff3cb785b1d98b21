/*
 * Shows the player's VIP standing and lets them page through the levels with their gifts. OnStart
 * asks for the standing; ShowStanding stores the answer in vipList and nowVipLv, and showVipInfo
 * draws one level and remembers it in lookVipLv. Claims go out from the click handlers and their
 * replies return through requestData, which marks the gift as received and redraws, or asks for
 * the whole standing again. The claims queue joins both ends, as a gift reply is matched to the
 * oldest open claim.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The player's VIP level and the day's free experience; and for every level its privileges and its two gifts.</summary>
public sealed class VipWin : BaseUI, IServerWindow
{
    private const string NotReachedColour = "[7991a3]";

    [Child("AnchorCenter/vipIconImg")] private readonly Sprite vipIconImg = null!;
    [Child("AnchorCenter/prevVipLab")] private readonly Label prevVipLab = null!;
    [Child("AnchorCenter/vipExpPro")] private readonly ProgressBar vipExpPro = null!;
    [Child("AnchorCenter/vipExp")] private readonly Label vipExp = null!;
    [Child("AnchorCenter/dayLab")] private readonly Label dayLab = null!;
    [Child("AnchorCenter/nextExpLab")] private readonly Label nextExpLab = null!;
    [Child("AnchorCenter/getBt")] private readonly Button getBt = null!;
    [Child("AnchorCenter/vipNum")] private readonly Label vipNum = null!;
    [Child("AnchorCenter/vipPowerListBox/vipPowerGridBox")] private readonly ScrollView vipPowerGridBox = null!;
    [Child("AnchorCenter/vipPowerListBox/vipPowerGridBox/vipPower")] private readonly PrivilegeRows vipPower = null!;
    [Child("AnchorCenter/nextBox")] private readonly Node nextBox = null!;
    [Child("AnchorCenter/nextBox/nextPower")] private readonly PrivilegeRows nextPower = null!;
    [Child("AnchorCenter/howToBox")] private readonly Node howToBox = null!;
    [Child("AnchorCenter/prevVipBt")] private readonly Button prevVipBt = null!;
    [Child("AnchorCenter/nextVipBt")] private readonly Button nextVipBt = null!;
    [Child("AnchorCenter/freeGiftList")] private readonly Grid<ItemGoods> freeGiftList = null!;
    [Child("AnchorCenter/freeGetBt")] private readonly Button freeGetBt = null!;
    [Child("AnchorCenter/freeGiftGetImg")] private readonly Node freeGiftGetImg = null!;
    [Child("AnchorCenter/freeLockLab")] private readonly Node freeLockLab = null!;
    [Child("AnchorCenter/buyBox")] private readonly Node buyBox = null!;
    [Child("AnchorCenter/buyBox/buyGiftList")] private readonly Grid<ItemGoods> buyGiftList = null!;
    [Child("AnchorCenter/buyBox/buyBt")] private readonly Button buyBt = null!;
    [Child("AnchorCenter/buyBox/buyGetBt")] private readonly Button buyGetBt = null!;
    [Child("AnchorCenter/buyBox/buyGiftGetImg")] private readonly Node buyGiftGetImg = null!;
    [Child("AnchorCenter/buyBox/buyGiftNameLab")] private readonly Label buyGiftNameLab = null!;
    [Child("AnchorCenter/buyBox/buyLockLab")] private readonly Node buyLockLab = null!;

    /// <summary>The levels whose free gifts are asked for and not yet answered.</summary>
    private readonly Queue<int> claims = [];
    private List<proto_vip_info> vipList = [];
    private int nowVipLv;
    /// <summary>
    /// The level on display, which may differ from the player's own. Only showVipInfo sets it, once
    /// the level is found in vipList.
    /// </summary>
    private int lookVipLv;

    private static int maxLv => vip_function_config.TopLevel;

    private bool IsAhead => lookVipLv > nowVipLv;

    /// <summary>Runs a bar to the experience gathered within a level, and writes it beside the bar. The top level is full.</summary>
    public static void ShowProgress(ProgressBar bar, Label label, int level, int exp, int nextExp)
    {
        const double Seconds = 0.5;
        // The experience figures are running totals, so the start of the level is taken off both.
        // If a level starts at 500 and the next at 800, a total of 620 shows as 120 out of 300.
        var start = vip_function_config.Of(level)?.Exp ?? 0;
        label.Text = nextExp > start ? Figures.OutOf(exp - start, nextExp - start) : Figures.Whole(exp);
        bar.RunTo(nextExp > start ? Ratio.Of(exp - start, nextExp - start) : 1, Seconds);
    }

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_vip_info reply:
                ShowStanding(reply);
                break;
            case recv_re_vip_goods reply:
                // The claim is taken off the queue before the result is checked, so a refused one
                // leaves it too, and the redraw below offers the gift again.
                if (claims.TryDequeue(out var level) && IncClass.getBackResult(reply.result))
                {
                    LevelOf(level)?.is_receive = true;
                }

                showVipInfo(lookVipLv);
                break;
            case recv_get_day_vip reply:
                Main.Open<VipExpWin>().initData(reply);
                // The new standing brings the level, the bar and the state of the claim button up
                // to date.
                Net.send(send_get_vip_info.Id);
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    protected override void OnStart()
    {
        base.OnStart();
        getBt.Click = pickVipExp;
        freeGetBt.Click = pickGift;
        buyBt.Click = buyGift;
        prevVipBt.Click = _ => showVipInfo(lookVipLv - 1);
        nextVipBt.Click = _ => showVipInfo(lookVipLv + 1);
        Net.send(send_get_vip_info.Id);
    }

    private proto_vip_info? LevelOf(int level) => vipList.Find(entry => entry.vip_lv == level);

    private void ShowStanding(recv_get_vip_info reply)
    {
        // Must be worked out before the fields are overwritten. A refresh at an unchanged level
        // keeps the page the player is looking at; the first answer or a new level turns to the
        // player's own.
        var isSameLevel = vipList.Count > 0 && nowVipLv == reply.vip_lv;
        vipList = reply.vip_list;
        nowVipLv = reply.vip_lv;
        vipIconImg.PictureName = IncClass.getVipIcon(nowVipLv);
        prevVipLab.Text = IncClass.getVipTitle(nowVipLv);
        dayLab.Text = IncClass.Inter(Say.VipDaysInARowNow, reply.login_day);
        nextExpLab.Text = IncClass.Inter(Say.VipTomorrowGain, reply.next_day_vip_exp);
        getBt.Node.Active = nowVipLv < maxLv;
        ShowCollected(reply.is_receive_day_vip);
        // When no next level is listed, the 0 makes ShowProgress fill the bar and write the whole
        // total.
        ShowProgress(vipExpPro, vipExp, nowVipLv, reply.vip_exp, LevelOf(nowVipLv + 1)?.need_vip_exp ?? 0);
        showVipInfo(isSameLevel ? lookVipLv : nowVipLv);
    }

    private void ShowCollected(bool isGetVipExp)
    {
        getBt.Disabled = isGetVipExp;
        getBt.Text = isGetVipExp ? IncClass.Inter(Say.Claimed) : Game.WordsOf("@Claim today's experience");
    }

    private void showVipInfo(int level)
    {
        // A level that is not listed changes nothing, which also covers a redraw before the first
        // list has come.
        if (LevelOf(level) is not { } nowVipVo)
        {
            return;
        }

        lookVipLv = level;
        vipNum.Text = IncClass.Inter(Say.VipPrivileges, IncClass.getVipTitle(level));
        ShowStep(prevVipBt, level - 1);
        ShowStep(nextVipBt, level + 1);
        var lines = vip_eff_config.Describe(nowVipVo.id_list, nowVipVo.num_list).TrimEnd();
        vipPower.IsAhead = IsAhead;
        // Level 0 has none below it, so null is passed and no privilege is marked as new.
        vipPower.Show(nowVipVo, LevelOf(level - 1), IsAhead ? $"{NotReachedColour}{lines}[-]" : lines);
        vipPowerGridBox.KeepWithin();
        ShowFreeGift(nowVipVo);
        ShowPaidGift(nowVipVo.pay_info);
        ShowOutlook(nowVipVo);
    }

    /// <summary>Level 0 has little to show, so it shows what follows.</summary>
    private void ShowOutlook(proto_vip_info level)
    {
        const int LinesAboveOutlook = 3;
        // Level 0 with three privileges or fewer leaves room for what level 1 adds; with four the
        // outlook stays hidden.
        var next = level.vip_lv == 0 && level.id_list.Count <= LinesAboveOutlook ? LevelOf(1) : null;
        nextBox.Active = next is not null;
        // Needs a level 0 without a paid gift, for which ShowPaidGift hides buyBox, so the two
        // boxes are not shown together.
        howToBox.Active = nowVipLv == 0 && level is { vip_lv: 0, pay_info: null };
        if (next is not null)
        {
            nextPower.IsAhead = true;
            nextPower.OnlyMore = true;
            nextPower.Show(next, level, vip_eff_config.Describe(next.id_list, next.num_list).TrimEnd());
        }
    }

    private void ShowStep(Button button, int level)
    {
        button.Node.Active = level >= 0 && level <= maxLv;
        // The dot speaks of the level the arrow leads to: it is reached, and its free gift is not
        // yet received.
        button.Node.Find("redPoint")!.Active = level <= nowVipLv && LevelOf(level) is { is_receive: false };
    }

    private void ShowFreeGift(proto_vip_info level)
    {
        // A claim still on its way counts as claimed, which keeps the button disabled until the
        // reply.
        var isClaimed = level.is_receive || claims.Contains(level.vip_lv);
        freeGiftGetImg.Active = isClaimed;
        freeLockLab.Active = IsAhead;
        freeGetBt.Node.Active = level.goods_list.Count > 0;
        freeGetBt.Disabled = isClaimed || IsAhead;
        freeGetBt.Text = IncClass.Inter(isClaimed ? Say.Claimed : IsAhead ? Say.StepNotReached : Say.Claim);
        freeGiftList.Fill(level.goods_list.OrderBy(goods => goods.id));
    }

    private void ShowPaidGift(proto_pay_info? gift)
    {
        buyBox.Active = gift is not null;
        if (gift is null)
        {
            return;
        }

        // One of the two buttons shows at a time: buyBt for an unbought gift of a reached level,
        // otherwise buyGetBt, whose text tells why there is nothing to buy.
        var isForSale = !gift.isbuy && !IsAhead;
        buyGiftGetImg.Active = gift.isbuy;
        buyLockLab.Active = !gift.isbuy && IsAhead;
        buyBt.Node.Active = isForSale;
        buyGetBt.Node.Active = !isForSale;
        buyBt.Text = IncClass.getPrice(gift.pay_game_id);
        buyGetBt.Text = IncClass.Inter(gift.isbuy ? Say.Bought : Say.StepNotReached);
        // The gift bears the name of its crate if it has one, else that of its entry in the price
        // table.
        buyGiftNameLab.Text = gift.goods_info is { goods_sort_id: > 0 } crate
            ? IncClass.getGoodsVo(crate)._name
            : pay_game_config.GetObj(gift.pay_game_id).Name;
        buyGiftList.Fill(gift.goods_info?.goods_list ?? []);
    }

    private void pickGift(Node go)
    {
        // Queued in the order of sending, on which requestData relies, and before the redraw,
        // which reads the queue to disable the button.
        claims.Enqueue(lookVipLv);
        Net.send(new send_re_vip_goods { vip_lv = (short)lookVipLv });
        showVipInfo(lookVipLv);
    }

    /// <summary>
    /// The button is visible only while the level on display has a paid gift, so neither value is
    /// null here.
    /// </summary>
    private void buyGift(Node go) => IncClass.gotoPay(LevelOf(lookVipLv)!.pay_info!.pay_game_id, 0);

    private void pickVipExp(Node go)
    {
        Net.send(send_get_day_vip.Id);
        // Blocks a second claim at once; the next ShowStanding sets the button from the server's
        // answer.
        ShowCollected(true);
    }
}
