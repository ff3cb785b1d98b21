using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>What a shop offers: some goods for a price, <paramref name="Limit"/> times to each player.</summary>
public sealed record Ware(int Id, Drop Goods, sbyte PriceSort, int Price, int Limit)
{
    /// <summary>As a shop lists it, with so many left.</summary>
    public proto_shop_info Record(int left) => new()
    {
        id = Id, num = left, price_goods_sort = PriceSort, price = Price,
        goods_info = new() { goods_sort_id = Goods.Sort, goods_id = (short)Goods.Id, num = Goods.Num },
    };
}

/// <summary>What one shop has left for one player.</summary>
/// <param name="shop">Names the shop in saves.</param>
/// <param name="period">The shelves are full again whenever this changes: the day, the week, the number of an opening.</param>
public sealed class ShopStock(Player player, string shop, int period)
{
    private Dictionary<string, Purchases> Shops => player.Get<ShopStockState>().Shops;

    private Purchases? Current => Shops.GetValueOrDefault(shop) is { } purchases && purchases.Period == period ? purchases : null;

    public int Left(Ware ware) => Math.Max(0, ware.Limit - (Current?.ByWare.GetValueOrDefault(ware.Id) ?? 0));

    public proto_shop_info Record(Ware ware) => ware.Record(Left(ware));

    /// <summary>Checks ware and number, takes the price and gives the goods; or refuses.</summary>
    /// <returns>The ware with what is left of it.</returns>
    public proto_shop_info Sell(Ware? ware, int num)
    {
        if (ware is null || num < 1 || num > Left(ware))
        {
            throw new Refusal(ware is null ? Say.TargetGone : num < 1 ? Say.WrongInput : Say.StockShort);
        }

        player.Pay(ware.PriceSort, 0, checked(ware.Price * num));
        player.Give(ware.Goods.Sort, ware.Goods.Id, checked(ware.Goods.Num * num));
        var bought = (Shops[shop] = Current ?? new() { Period = period }).ByWare;
        bought[ware.Id] = bought.GetValueOrDefault(ware.Id) + num;
        return Record(ware);
    }
}

[Saved("shop-stock")]
internal sealed class ShopStockState
{
    public Dictionary<string, Purchases> Shops { get; set; } = [];
}

internal sealed class Purchases
{
    public int Period { get; set; }

    public Dictionary<int, int> ByWare { get; set; } = [];
}
