/*
 * Shows one kind of goods in the port and tells TradingWin when the player touches it or its
 * restocking ends. initData stores the record and passes its waiting time to Restock, which
 * TradingWin also calls by itself after a shipment. The visible countdown doubles as the state
 * that TradingWin reads through IsRestocking.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Goods of the port: ready, being restocked, or locked.</summary>
public sealed class ItemTradingList : Component
{
    [Child("bg")] private readonly Sprite bg = null!;
    [Child("tradingImg")] private readonly Sprite tradingImg = null!;
    [Child("tradingName")] private readonly Label tradingName = null!;
    [Child("tradingTime")] private readonly Countdown tradingTime = null!;
    [Child("tradingReady")] private readonly Node tradingReady = null!;
    [Child("lockLv")] private readonly Label lockLv = null!;

    public proto_goods_info dataVo { get; private set; } = new();

    /// <summary>
    /// Depends on Restock having run, since no other field records the state.
    /// </summary>
    public bool IsRestocking => tradingTime.Node.Active;

    private bool IsLocked => dataVo.need_lv > 0;

    public void initData(proto_goods_info cargo)
    {
        // Must come first, because IsLocked reads it here and in Restock.
        dataVo = cargo;
        var goodsVo = IncClass.getGoodsVo(cargo.goods_sort_id, cargo.goods_id);
        tradingImg.PictureName = goodsVo._icon;
        tradingName.Text = goodsVo._name;
        tradingImg.Node.Alpha = IsLocked ? 0.4f : 1;
        lockLv.Text = IncClass.Inter(Say.NeedsPortLevel, cargo.need_lv);
        lockLv.Node.Active = IsLocked;
        Restock(cargo.ref_time);
    }

    public void choose(bool isChosen) => bg.PictureName = isChosen ? "Choose1" : "Choose0";

    /// <summary>
    /// With 90 seconds the countdown shows, with 0 the ready mark, and locked goods show neither.
    /// </summary>
    public void Restock(int seconds)
    {
        tradingTime.Node.Active = !IsLocked && seconds > 0;
        tradingReady.Active = !IsLocked && seconds < 1;
        tradingTime.For(seconds);
    }

    protected override void OnCreate()
    {
        Node.GetOrAdd<TouchArea>().Click = clickItem;
        tradingTime.Ended = () =>
        {
            // Ends the restocking state before the window redraws; otherwise showPrice would still
            // find the goods restocking and list no planets.
            Restock(0);
            TradingWin.Instance?.timerShowTradingBt();
        };
    }

    private void clickItem(Node go)
    {
        if (IsLocked)
        {
            IncClass.tipTextWin(Say.TradeGoodsLocked);
        }
        else
        {
            TradingWin.Instance?.showPrice(this);
        }
    }
}
