using Voidrim.Protocol;
using Voidrim.Tables;
using static Voidrim.LocalServer.Bundle;

namespace Voidrim.LocalServer;

/// <summary>The mystery shop: six offers that change every few hours, half of them for money, and a small gift each day.</summary>
public sealed class Merchant : Module
{
    private const int Stay = 4 * Calendar.Hour, OffersOfAKind = 3;
    private const int MostRefreshes = 5, RefreshPrice = 10;
    private const int MoneyPerCrystal = 400, CrystalPercent = 70;
    private const short ShipButton = 36, GiftButton = 3601, PondButton = 3602;

    private static readonly Bundle Gift = new(Item(200, 2), Item(13, 3));

    private static readonly Drop[] ForMoney =
    [
        Item(9, 1), Item(13, 5), Item(15, 2), Item(22, 2), Item(31, 1), Item(61, 2), Item(200, 3), Item(203, 1), Item(54, 2), Item(57, 2),
        Material(101, 2), Material(102, 2), Material(103, 2), Material(104, 2), Material(131, 1), Material(321, 3), Material(600, 1),
    ];

    private static readonly Drop[] ForCrystals =
    [
        Item(GoodsIdEum.Card, 1), Item(GoodsIdEum.EtherGiftKey, 2), Item(23, 2), Item(32, 1), Item(41, 1), Item(55, 1), Item(58, 1),
        Item(201, 2),
        Material(121, 3), Material(132, 2), Material(133, 2), Material(304, 3), Material(513, 4), Material(1103, 3), Material(1203, 3),
        Material(1303, 3), Material(1104, 2), Material(1204, 2),
    ];

    public recv_get_mystery_shop_list Handle(Player player, send_get_mystery_shop_list request)
    {
        var (stock, refreshes) = (StockOf(player), player.Get<MerchantState>().Refreshes);
        ShowRedPoints(player);
        return new()
        {
            shop_list = [.. Offers(player).Select(ware => Record(ware, stock))],
            ref_time = Stay - (Clock.Now % Stay), ref_num = refreshes, ref_max_num = MostRefreshes, need_money = PriceOfRefresh(player),
        };
    }

    public recv_mystery_buy_shop Handle(Player player, send_mystery_buy_shop request)
    {
        StockOf(player).Sell(Offers(player).Find(ware => ware.Id == request.shop_id), 1);
        return new() { shop_id = request.shop_id };
    }

    public recv_ref_shop_mystery Handle(Player player, send_ref_shop_mystery request)
    {
        var today = player.Get<MerchantState>();
        if (today.Refreshes >= MostRefreshes)
        {
            throw new Refusal(Say.NoRefreshLeft);
        }

        player.Pay(GoodsSort.Money, 0, PriceOfRefresh(player));
        today.Refreshes++;
        player.Push(Handle(player, new send_get_mystery_shop_list()));
        return new();
    }

    public recv_receive_mystery_shop_gift_goods Handle(Player player, send_receive_mystery_shop_gift_goods request)
    {
        var today = player.Get<MerchantState>();
        if (today.HasGift)
        {
            throw new Refusal(Say.Claimed);
        }

        today.HasGift = true;
        Gift.Give(player);
        ShowRedPoints(player);
        return new();
    }

    /// <summary>The merchant's ship leads to the pond too, and its point stands for both.</summary>
    public override void ShowRedPoints(Player player)
    {
        var (gifts, keys) = (player.Get<MerchantState>().HasGift ? 0 : 1, World.Module<Pond>().HasKeysWaiting(player) ? 1 : 0);
        var points = World.Module<RedPoints>();
        points.Show(player, 0, ShipButton, gifts + keys);
        points.Show(player, ShipButton, GiftButton, gifts);
        points.Show(player, ShipButton, PondButton, keys);
    }

    private static int PriceOfRefresh(Player player) => RefreshPrice * (player.Get<MerchantState>().Refreshes + 1);

    /// <summary>This shop's <c>num</c> is what one purchase brings.</summary>
    private static proto_shop_info Record(Ware ware, ShopStock stock)
    {
        var record = ware.Record(ware.Num);
        record.isbuy = stock.Left(ware) == 0;
        return record;
    }

    /// <summary>Numbers the shelves: it rises with each visit of the merchant, and with each refresh.</summary>
    private int Deal(Player player) => (Clock.Now / Stay * (MostRefreshes + 1)) + player.Get<MerchantState>().Refreshes;

    private ShopStock StockOf(Player player) => new(player, "merchant", Deal(player));

    /// <summary>
    /// The offers follow from the deal, and so do their ids: nobody buys what has taken the place of the goods that he saw.
    /// </summary>
    private List<Ware> Offers(Player player)
    {
        var deal = Deal(player);
        var random = new Random(unchecked((deal * 7919) + (int)player.Id));
        return [.. Pick(ForMoney).Concat(Pick(ForCrystals)).Select(Offer)];

        IEnumerable<Drop> Pick(Drop[] goods) => goods.OrderBy(_ => random.Next()).Take(OffersOfAKind);

        Ware Offer(Drop goods, int slot)
        {
            var worth = shop_config.InPassing(goods.Sort, (short)goods.Id)!.Price * goods.Num;
            var (currency, price) = slot < OffersOfAKind
                ? (GoodsSort.GameMoney, worth * MoneyPerCrystal)
                : (GoodsSort.Money, worth * CrystalPercent / 100);
            return new((deal * 10) + slot, goods.Sort, goods.Id, goods.Num, currency, price, Limit: 1);
        }
    }
}

[Saved("merchant")]
internal sealed class MerchantState : DailyState
{
    public int Refreshes { get; set; }

    public bool HasGift { get; set; }
}
