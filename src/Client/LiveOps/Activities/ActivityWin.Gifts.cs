/*
 * Draws the fixed tabs: the sign-in week, the power reward, the one-time gifts, the daily gift and
 * the month cards. Each reply that requestData receives goes to one method here, which redraws its
 * box from that reply. Buttons that need no data are wired once in BindGifts, while those that
 * depend on a reply's ids are wired again whenever it arrives. Claims are only sent from here;
 * what they change is drawn when the server answers.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The tabs that are always there.</summary>
public sealed partial class ActivityWin
{
    private const string Daily = "AnchorCenter/dailyGiftBox";

    /// <summary>Sorts of the items in a daily gift: money, metal and particles; and its chest.</summary>
    private static readonly sbyte[] CrateSorts = [10, 11, 9];
    private const sbyte ChestSort = 19;

    [Child("AnchorCenter/signBox")] private readonly Node signBox = null!;
    /// <summary>
    /// The position in the array is the server's week_day, 0 to 6.
    /// </summary>
    [Child("AnchorCenter/signBox/dayBox/day{0..6}")] private readonly SignDay[] days = null!;
    [Child("AnchorCenter/signBox/dayBox/nowTimeLab")] private readonly Label nowTimeLab = null!;
    [Child("AnchorCenter/levelBox")] private readonly Node levelBox = null!;
    [Child("AnchorCenter/levelBox/getBt")] private readonly Button getBt = null!;
    [Child("AnchorCenter/levelBox/infoLab")] private readonly Label levelInfoLab = null!;
    [Child("AnchorCenter/levelBox/powerLab")] private readonly Label powerLab = null!;
    [Child("AnchorCenter/levelBox/powerPro")] private readonly ProgressBar powerPro = null!;
    [Child("AnchorCenter/levelBox/goodsList")] private readonly Grid<ItemGoods> levelGoodsList = null!;
    [Child("AnchorCenter/onceBox")] private readonly Node onceBox = null!;
    [Child("AnchorCenter/onceBox/topBg/dayNumLab")] private readonly Label dayNumLab = null!;
    [Child("AnchorCenter/onceBox/onceListBox/onceGridBox/onceList")] private readonly Grid<ItemActivityWinOnceList> onceList = null!;
    [Child(Daily)] private readonly Node dailyGiftBox = null!;
    [Child($"{Daily}/payBt")] private readonly Button payBt = null!;
    [Child($"{Daily}/nameLab")] private readonly Label dailyNameLab = null!;
    [Child($"{Daily}/lookBt")] private readonly Button lookBt = null!;
    [Child($"{Daily}/crystalGoods")] private readonly ItemGoods dailyCrystals = null!;
    /// <summary>
    /// Paired by position with CrateSorts: itemGoods1 shows sort 10, itemGoods2 sort 11 and
    /// itemGoods3 sort 9. Changing the order of either moves the goods to another cell.
    /// </summary>
    [Child(Daily + "/itemGoods{1..3}")] private readonly ItemGoods[] crates = null!;
    [Child("AnchorCenter/lookBox")] private readonly Node lookBox = null!;
    [Child("AnchorCenter/lookBox/lookList")] private readonly Grid<ItemGoods> lookList = null!;
    [Child("AnchorCenter/monthBox")] private readonly Node monthBox = null!;
    [Child("AnchorCenter/monthBox/monthListBox/monthGridBox/monthList")] private readonly Grid<ItemActivityWinMonthList> monthList = null!;

    /// <summary>
    /// A missed day is made up for money, and the request leaves only from the confirmation's
    /// callback. Today's unclaimed day is claimed directly, and a click on any other day does
    /// nothing.
    /// </summary>
    private static void pickSignReward(proto_rec_info day, recv_rec_lib_get_activity_rec_info week)
    {
        if (SignDay.IsMissed(day, week.week_day))
        {
            IncClass.checkAndConfirmPay(
                week.need_money, IncClass.Inter(Say.AskMakeUpSignIn, week.need_money), "@Make up",
                () => Net.send(new send_repair_rec { week_day = day.week_day }));
        }
        else if (!day.is_rec && day.week_day == week.week_day)
        {
            Net.send(send_rec_lib_user_rec.Id);
        }
    }

    private void BindGifts()
    {
        getBt.Click = _ => Net.send(send_re_lv_goods.Id);
        lookBt.Click = _ => lookBox.Active = true;
    }

    private void getSignInfo(recv_rec_lib_get_activity_rec_info week)
    {
        foreach (var day in week.rec_list)
        {
            // A week_day outside the array yields null and is skipped instead of throwing.
            days.ElementAtOrDefault(day.week_day)?.initData(day, week.week_day, () => pickSignReward(day, week));
        }

        IncClass.refreshRedPoint();
    }

    private void getLevelUpRewardInfo(List<proto_goods_info> gift)
    {
        // A needed power of 0 means that nothing is left to claim, and it is tested first so that
        // it never becomes the divisor of the progress. With 500 needed, a power of 300 shows 300
        // of 500 and a disabled button; 700 shows 500 of 500, because the figure is capped, and
        // can be claimed.
        var (power, needed) = (Common.userVo.fire_power, Common.userVo.power_gift);
        getBt.Disabled = needed == 0 || power < needed;
        getBt.Text = IncClass.Inter(needed == 0 ? Say.Claimed : power < needed ? Say.StepNotReached : Say.Claim);
        levelInfoLab.Text = needed == 0 ? IncClass.Inter(Say.Claimed) : IncClass.Inter(Say.ReachPower, Figures.Whole(needed));
        (powerLab.Text, powerPro.Value) = needed == 0
            ? (Figures.Whole(power), 1)
            : (Figures.OutOf(Math.Min(power, needed), needed), Ratio.Of(power, needed));
        levelGoodsList.Fill(gift);
    }

    private void getOnceGift(recv_get_shop_once_list reply)
    {
        dayNumLab.Text = IncClass.Inter(Say.DayOnDuty, reply.reg_day_num);
        // Gifts without goods are left out. False sorts before true, so unbought gifts lead, and
        // within each group the earlier day comes first.
        onceList.Fill(
            reply.shop_once_list.Where(gift => gift.goods_list.Count > 0).OrderBy(gift => gift.isbuy).ThenBy(gift => gift.reg_day_num),
            (row, gift) => row.initData(gift, reply.reg_day_num),
            gift => gift.id);
    }

    /// <summary>
    /// The reply holds just a result and an id, so the purchase is noted in the row's own data. The
    /// |= lets a success set the flag but never lets a failure clear it. Rows are redrawn in place,
    /// and a bought gift moves to the end only when the list is next filled.
    /// </summary>
    private void buyOnceGiftBack(recv_buy_shop_once reply)
    {
        var isBought = IncClass.getBackResult(reply.result);
        foreach (var row in onceList.Rows)
        {
            row.dataVo.isbuy |= isBought && row.dataVo.id == reply.id;
            row.refreshData();
        }
    }

    private void getDailyGift(proto_pay_info gift)
    {
        payBt.Disabled = gift.isbuy;
        payBt.Text = gift.isbuy ? IncClass.Inter(Say.Bought) : IncClass.getPrice(gift.pay_game_id);
        payBt.Click = _ => IncClass.gotoPay(gift.pay_game_id, 0);
        dailyNameLab.Text = pay_game_config.GetObj(gift.pay_game_id).Name;
        dailyCrystals.initData(new proto_goods_info { goods_sort_id = GoodsSort.Money, num = gift.get_money });
        // Null when the gift has no goods or none of this sort; the cell or list that asked must
        // cope with that.
        proto_goods_info? ItemOf(sbyte sort) =>
            gift.goods_info?.goods_list.Find(goods => goods.goods_sort_id == GoodsSort.Item && goods.sort_id == sort);
        foreach (var (cell, goods) in crates.Zip(CrateSorts.Select(ItemOf)))
        {
            cell.ShowOrHide(goods);
        }

        // The chest's own contents. Without a chest the list is emptied, so nothing remains from
        // an earlier gift.
        lookList.Fill(ItemOf(ChestSort)?.goods_list ?? []);
    }

    /// <summary>
    /// Cards with today's gift unclaimed come first, then those with more days left. A claimed card
    /// with 20 days and unclaimed ones with 0 and 5 are shown as 5, 0, 20.
    /// </summary>
    private void getMedalInfo(List<proto_pay_info> cards) =>
        monthList.Fill(
            cards.OrderBy(card => card.is_receive).ThenByDescending(card => card.loss_day_num), (row, card) => row.initData(card),
            card => card.pay_game_id);
}
