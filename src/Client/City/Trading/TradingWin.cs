/*
 * Runs the trade port by asking the server for its state and drawing each reply. OnStart sends the
 * request, and requestData hands the answers to getTradingList, refreshTrading or ShowShips. The
 * first two end in showPrice, which lists the planets for the chosen goods; a touch on goods or
 * the end of their restocking leads there too. The planet rows call CargoToSend before a trade, so
 * the ship counts must be up to date by then.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The trade port: its goods, the planets that buy the chosen ones, and the trading ships.</summary>
public sealed class TradingWin : BaseUI, IServerWindow
{
    [Child("tradingListBox/tradingGridBox/tradingList")] private readonly Grid<ItemTradingList> tradingList = null!;
    [Child("planetBox/planetGridBox/planetList")] private readonly Grid<ItemTradingWinPlanetList> planetList = null!;
    [Child("planetBox/noTipsImg")] private readonly Node noTipsImg = null!;
    [Child("planetBox/noTipsImg/tipsLab")] private readonly Label tipsLab = null!;
    [Child("tip")] private readonly Label tip = null!;
    [Child("tradingRigNum")] private readonly Label tradingRigNum = null!;
    [Child("addTradingRigBt")] private readonly Button addTradingRigBt = null!;

    /// <summary>
    /// All planets of the last reply. The offers carry only planet ids and are joined with this
    /// list.
    /// </summary>
    private List<proto_planet_info> planetVos = [];
    private ItemTradingList? nowCargo;
    /// <summary>
    /// Ships that are away, not those at hand.
    /// </summary>
    private int nowTradingRigNum;
    private int maxTradingRigNum;
    /// <summary>
    /// Below 1 there is no ship to buy.
    /// </summary>
    private int addRigNeedMoney;

    public static TradingWin? Instance => Windows.Find<TradingWin>();

    /// <summary>
    /// One text holds the hints, parted by '|'. The first greets the player, and the last takes its
    /// place once goods are shown.
    /// </summary>
    private static string[] tipInfoArr => IncClass.Inter(Say.TradeHints).Split('|');

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_cargo_info reply:
                getTradingList(reply);
                break;
            case recv_ref_cargo_info { goods_info: { } cargo }:
                refreshTrading(cargo);
                break;
            // Only result 0 updates the ships; a purchase with another result falls through to
            // getResult.
            case recv_buy_cargo { result: 0 } reply:
                ShowShips(reply.now_cargo_rig_num, reply.max_cargo_rig_num, reply.add_cargo_need_money);
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    public override void closeWin()
    {
        Common.battleType = 0;
        base.closeWin();
    }

    /// <summary>Planets that still buy come first, and of them those at home.</summary>
    public void showPrice(ItemTradingList cargo)
    {
        // Compared by goods and not by row, so a redraw of the same goods doesn't reset the planet
        // list.
        if (nowCargo?.dataVo.goods_id != cargo.dataVo.goods_id)
        {
            planetList.Reset();
        }

        nowCargo = cargo;
        foreach (var row in tradingList.Rows)
        {
            row.choose(row == cargo);
        }

        // False sorts before true: offers without is_buy lead, and the negated test puts home
        // planets first within each group. Join keeps this order and drops an offer whose planet
        // isn't in planetVos. Goods being restocked give an empty list, so the tip for no planets
        // shows.
        var offers = (cargo.IsRestocking ? [] : cargo.dataVo.planet_price_list)
            .OrderBy(offer => offer.is_buy).ThenBy(offer => !ItemTradingWinPlanetList.IsAtHome(offer.planet_id))
            .Join(planetVos, offer => offer.planet_id, planet => planet.id, (offer, planet) => (Offer: offer, Planet: planet));
        planetList.Fill(offers, (row, one) => row.initData(one.Planet, one.Offer), one => one.Planet.id);
        tip.Text = tipInfoArr[^1];
        noTipsImg.Active = planetList.Rows.Count == 0;
        tip.Node.Active = planetList.Rows.Count > 0;
        tipsLab.Text = IncClass.Inter(cargo.IsRestocking ? Say.TradeGoodsRestocking : Say.NobodyBuysTradeGoods);
    }

    /// <summary>Some goods have been restocked.</summary>
    public void timerShowTradingBt()
    {
        if (nowCargo is not null)
        {
            showPrice(nowCargo);
        }
    }

    /// <summary>The chosen goods; null, with a tip, while all ships are out.</summary>
    public int? CargoToSend()
    {
        // With 3 ships owned and 3 away, the tip appears and the caller gets null.
        if (nowTradingRigNum >= maxTradingRigNum)
        {
            IncClass.tipTextWin(Say.AllTradingShipsOut);
            return null;
        }

        return nowCargo?.dataVo.goods_id;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        tip.Text = tipInfoArr[0];
        addTradingRigBt.Click = _ => AskToBuyShip();
    }

    protected override void OnStart()
    {
        base.OnStart();
        Net.send(send_get_cargo_info.Id);
    }

    /// <summary>Comes again whenever a ship leaves or returns.</summary>
    private void getTradingList(recv_get_cargo_info reply)
    {
        ShowShips(reply.now_cargo_rig_num, reply.max_cargo_rig_num, reply.add_cargo_need_money);
        // Has to be set before the redraw at the end, which joins the offers with it.
        planetVos = reply.plane_tlist;
        tradingList.Fill(reply.cargo_list, (row, cargo) => row.initData(cargo), GoodsGrid.KeyOf);
        // Looked up only after Fill, so the choice points at a row of the new list. Goods that are
        // gone, or no choice yet, give way to the first row; an empty list leaves null, and
        // nothing is drawn.
        nowCargo = RowOf(nowCargo?.dataVo.goods_id) ?? tradingList.Rows.FirstOrDefault();
        timerShowTradingBt();
    }

    private void refreshTrading(proto_goods_info cargo)
    {
        IncClass.tipTalkWin(Say.TradeGoodsSent);
        // Puts the sent goods into restocking before the redraw. If they are the chosen ones,
        // their planets vanish from the list.
        RowOf(cargo.goods_id)?.Restock(cargo.ref_time);
        timerShowTradingBt();
    }

    private ItemTradingList? RowOf(int? goodsId) => tradingList.Rows.FirstOrDefault(row => row.dataVo.goods_id == goodsId);

    private void ShowShips(int away, int owned, int price)
    {
        nowTradingRigNum = away;
        maxTradingRigNum = owned;
        addRigNeedMoney = price;
        // Shows the ships at hand: 1 away of 3 gives 2 out of 3.
        tradingRigNum.Text = Figures.OutOf(owned - away, owned);
    }

    private void AskToBuyShip()
    {
        if (addRigNeedMoney < 1)
        {
            IncClass.tipTextWin(Say.NoTradingShipToBuy);
            return;
        }

        // The request goes out only from the callback, which checkAndConfirmPay gets together with
        // the price.
        IncClass.checkAndConfirmPay(
            addRigNeedMoney, IncClass.Inter(Say.AskBuyTradingShip, addRigNeedMoney), "@Buy", () => Net.send(send_buy_cargo.Id));
    }
}
