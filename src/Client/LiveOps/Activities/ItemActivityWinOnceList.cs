/*
 * Fills a row with a bargain and keeps its lock text, countdown and buy button in step. initData
 * stores the offer and the player's day, and refreshData derives what is visible from both, again
 * whenever the countdown ends. A purchase is only requested here: the row changes when it is
 * filled or refreshed anew.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A bargain that opens on one of the player's first days.</summary>
public sealed class ItemActivityWinOnceList : Component
{
    [Child("itemGoods")] private readonly ItemGoods itemGoods = null!;
    [Child("goodsName")] private readonly Label goodsName = null!;
    [Child("lockTipsLab")] private readonly Label lockTipsLab = null!;
    [Child("moneyBuyBt")] private readonly Button moneyBuyBt = null!;
    [Child("moneyBuyBt/costMoney")] private readonly Label costMoney = null!;
    [Child("timeLab")] private readonly Countdown timeLab = null!;

    private int nowRegDayNum;

    public proto_shop_once_info dataVo { get; private set; } = new();

    public void initData(proto_shop_once_info gift, int regDayNum)
    {
        dataVo = gift;
        nowRegDayNum = regDayNum;
        itemGoods.initData(gift.goods_list[0]);
        goodsName.Text = IncClass.rankColor(itemGoods.goodsVo._name, itemGoods.goodsVo._rank);
        moneyBuyBt.Click = buyItem;
        timeLab.Ended = refreshData;
        // Must run before refreshData, which reads the time left to decide whether the button
        // shows.
        timeLab.For(gift.last_time);
        refreshData();
    }

    public void refreshData()
    {
        // For an offer of day 3, a player on day 2 sees the lock and one on day 3 does not.
        lockTipsLab.Node.Active = dataVo.isbuy || nowRegDayNum < dataVo.reg_day_num;
        lockTipsLab.Text = dataVo.isbuy ? IncClass.Inter(Say.Bought) : IncClass.Inter(Say.GiftFromDay, dataVo.reg_day_num);
        timeLab.Node.Active = moneyBuyBt.Node.Active = !lockTipsLab.Node.Active && timeLab.Left > 0;
        costMoney.Text = Bargain.Write(dataVo.old_price, dataVo.now_price, isShort: Common.userVo.money < dataVo.now_price);
    }

    private void buyItem(Node go)
    {
        if (IncClass.checkMoney(dataVo.now_price))
        {
            Net.send(new send_buy_shop_once { id = dataVo.id });
        }
    }
}
