using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The mystery shop: six offers that change every few hours, half of them for money, and a small gift each day.</summary>
public sealed class Merchant : Module
{
    private const int Stay = 4 * Calendar.Hour, OffersOfAKind = 3;
    private const int MostRefreshes = 5;
    private const int MoneyPerCrystal = 400, CrystalPercent = 70;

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
        new Bundle(gift_config.Of("MerchantDaily")).Give(player);
        ShowRedPoints(player);
        return new();
    }

    /// <summary>The merchant's ship leads to the pond too, and its point stands for both.</summary>
    public override void ShowRedPoints(Player player)
    {
        var (gifts, keys) = (player.Get<MerchantState>().HasGift ? 0 : 1, World.Module<Pond>().HasKeysWaiting(player) ? 1 : 0);
        var points = World.Module<RedPoints>();
        points.Show(player, RedPointId.Merchant, gifts + keys);
        points.Show(player, RedPointId.MerchantGift, gifts);
        points.Show(player, RedPointId.PondKeys, keys);
    }

    private static int PriceOfRefresh(Player player) => price_config.Of("MerchantsOffers", player.Get<MerchantState>().Refreshes);

    /// <summary>This shop's <c>num</c> is what one purchase brings.</summary>
    private static proto_shop_info Record(Ware ware, ShopStock stock)
    {
        var record = ware.Record(ware.Goods.Num);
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
        return [.. Pick(GoodsSort.GameMoney).Concat(Pick(GoodsSort.Money)).Select(Offer)];

        IEnumerable<merchant_config> Pick(int currency) =>
            merchant_config.GetList().Where(row => row.PriceGoodsSortId == currency).OrderBy(_ => random.Next()).Take(OffersOfAKind);

        Ware Offer(merchant_config row, int slot)
        {
            var goods = row.Goods[0];
            var worth = shop_config.PriceOf(row.Goods);
            var price = row.PriceGoodsSortId == GoodsSort.GameMoney ? worth * MoneyPerCrystal : worth * CrystalPercent / 100;
            return new((deal * 10) + slot, goods, row.PriceGoodsSortId, price, Limit: 1);
        }
    }
}

[Saved("merchant")]
internal sealed class MerchantState : DailyState
{
    public int Refreshes { get; set; }

    public bool HasGift { get; set; }
}
