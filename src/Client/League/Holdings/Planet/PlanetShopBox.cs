/*
 * Sells goods to the league for a planet's stored money, within a daily allowance. Show delivers
 * the planet's record, getShopList opens the box with the goods and the allowance, and buyItemBack
 * updates the allowance after a purchase. These paths end in refreshData, which redraws both sums
 * and recolours the prices. A purchase doesn't lower the stored money here; the new sum comes with
 * the next Show.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>What the lord can buy for the league with the planet's money, within a daily allowance.</summary>
public sealed class PlanetShopBox : Component
{
    [Child("shopListBox/shopGridBox/shopList")] private readonly Grid<ItemManorWinShopList> shopList = null!;
    [Child("nowManorMoney")] private readonly Label nowManorMoney = null!;
    [Child("manorMoneyLab")] private readonly Label manorMoneyLab = null!;

    private proto_planet_info planet = new();
    private int maxAllowManorMoney;
    /// <summary>
    /// What may still be spent: a limit of 1000 with 300 spent leaves 700.
    /// </summary>
    private int nowAllowManorMoney;

    /// <summary>What the planet had when it was last shown.</summary>
    public int Money => planet.league_money;

    public void Show(proto_planet_info record)
    {
        planet = record;
        refreshData();
    }

    public void getShopList(recv_planet_shop_list reply)
    {
        Node.Active = true;
        maxAllowManorMoney = reply.max_buy_money;
        nowAllowManorMoney = reply.max_buy_money - reply.now_buy_money;
        shopList.Fill(reply.goods_list, (row, goods) => row.initData(goods, buyItem), goods => goods.id);
        // Runs after Fill, so that the new rows get their price colours too.
        refreshData();
    }

    public void buyItemBack(recv_planet_buy_goods reply)
    {
        if (IncClass.getBackResult(reply.result))
        {
            IncClass.tipTextWin(Say.BoughtForLeague, TipKind.Success);
            // The reply carries the total spent so far, not the price of this purchase, so the
            // rest is worked out from the limit again.
            nowAllowManorMoney = maxAllowManorMoney - reply.now_buy_money;
            refreshData();
        }
    }

    private void refreshData()
    {
        nowManorMoney.Text = IncClass.Inter(Say.PlanetAllowanceToday, Figures.OutOf(nowAllowManorMoney, maxAllowManorMoney));
        manorMoneyLab.Text = Figures.Whole(planet.league_money);
        foreach (var row in shopList.Rows)
        {
            // The smaller sum decides: with 700 allowed but 500 stored, a price of 600 turns red.
            row.ShowMeans(Math.Min(nowAllowManorMoney, planet.league_money));
        }
    }

    private void buyItem(proto_goods_info goods)
    {
        if (goods.need_game_money > nowAllowManorMoney || goods.need_game_money > planet.league_money)
        {
            // If both sums fall short, the player is told about the allowance.
            IncClass.tipTextWin(goods.need_game_money > nowAllowManorMoney ? Say.AllowanceExceeded : Say.StoredMoneyShort);
            return;
        }

        Net.send(new send_planet_buy_goods { planet_id = planet.id, planet_goods_id = goods.id });
    }
}

public sealed class ItemManorWinShopList : Component
{
    [Child("buyBt")] public readonly Button buyBt = null!;
    [Child("itemGoods")] private readonly ItemGoods itemGoods = null!;
    [Child("goodsName")] private readonly Label goodsName = null!;
    [Child("buyBt/needNumLab")] private readonly Label needNumLab = null!;

    public proto_goods_info dataVo { get; private set; } = new();

    public void initData(proto_goods_info goods, Action<proto_goods_info> buy)
    {
        dataVo = goods;
        itemGoods.initData(goods);
        itemGoods.hideNum();
        goodsName.Text = itemGoods.goodsVo._name;
        needNumLab.Text = Figures.Whole(goods.need_game_money);
        buyBt.Click = _ => buy(goods);
    }

    /// <summary>
    /// A price equal to the money counts as affordable, in step with the test in buyItem.
    /// </summary>
    public void ShowMeans(int money) => needNumLab.Colour = money < dataVo.need_game_money ? ColorType.RedColor : ColorType.NoColor;
}
