using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The mystery shop on the merchant's ship: six offers that can be bought once, and change after a while.</summary>
public sealed class SpecialShopWin : BaseUI, IServerWindow, IRefreshable
{
    [Child("AnchorCenter/specialShopListBox/itemSpecialShopList{1..6}")] private readonly ItemSpecialShopList[] slots = null!;
    [Child("AnchorCenter/refreshBt")] private readonly Button refreshBt = null!;
    [Child("AnchorCenter/needMoneyLab")] private readonly Price needMoneyLab = null!;
    [Child("AnchorCenter/refreshTime")] private readonly Countdown refreshTime = null!;
    [Child("AnchorCenter/refreshTip")] private readonly Label refreshTip = null!;
    [Child("AnchorCenter/giftBt/redPoint")] private readonly Button giftBt = null!;
    [Child("AnchorCenter/gameMoneyNumLab")] private readonly Label gameMoneyNumLab = null!;
    [Child("AnchorCenter/moneyNumLab")] private readonly Label moneyNumLab = null!;

    private Poll poll = null!;
    private int refreshesLeft;

    public Shown Shows => Shown.Values | Shown.Bag;

    protected override bool PaysAtOnce => true;

    public void refreshData()
    {
        gameMoneyNumLab.Text = IncClass.conversionResNum(Common.userVo.game_money);
        moneyNumLab.Text = Figures.Whole(Common.userVo.money);
        Array.ForEach(slots, slot => slot.refreshData());
    }

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_mystery_shop_list reply:
                ShowOffers(reply);
                break;
            case recv_mystery_buy_shop reply when IncClass.getBackResult(reply.result):
                Array.Find(slots, slot => slot._id == reply.shop_id)?.MarkBought();
                break;
            case recv_mystery_buy_shop:
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        poll = new Poll(this, () => Net.send(send_get_mystery_shop_list.Id));
        refreshTime.Write = seconds => seconds > 0 ? IncClass.secondToTime(seconds) : Countdown.NoTime;
        refreshTime.Ended = poll.Again;
        refreshBt.Click = _ => Refresh();
        giftBt.Click = _ => ClaimGift();
    }

    protected override void OnStart()
    {
        base.OnStart();
        refreshData();
        poll.Now();
    }

    private void ShowOffers(recv_get_mystery_shop_list reply)
    {
        needMoneyLab.Amount = reply.need_money;
        refreshesLeft = reply.ref_max_num - reply.ref_num;
        refreshTip.Text = $"{IncClass.Inter(Say.RefreshesLeft)} {refreshesLeft}/{reply.ref_max_num}";
        refreshBt.Grey = refreshesLeft < 1;
        if (reply.ref_time > 0)
        {
            refreshTime.For(reply.ref_time);
        }

        foreach (var (slot, offer) in slots.Zip(reply.shop_list.Where(offer => offer.goods_info is not null)))
        {
            slot.initData(offer);
        }
    }

    private void Refresh()
    {
        if (refreshesLeft < 1)
        {
            IncClass.tipTextWin(Say.NoRefreshLeft);
            return;
        }

        // The merchant may come again meanwhile, with new goods for nothing.
        var (price, seen) = (needMoneyLab.Amount, slots[0]._id);
        IncClass.confirmPay(
            price, IncClass.Inter(Say.AskNewGoods, price), "@Refresh",
            () =>
            {
                Net.send(send_ref_shop_mystery.Id);
                refreshBt.RestAfter(send_ref_shop_mystery.Id);
            },
            PrefsName.IsNoTipRefreshShopUseMoney_ + Common.userId)
            ?.IsMoot = () => slots[0]._id != seen;
    }

    private void ClaimGift()
    {
        Net.send(send_receive_mystery_shop_gift_goods.Id);
        giftBt.Node.Active = false;
    }
}
