/*
 * Sells the wares of the raid shop table for raid coins, leaving stock and sales to ShopStock.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The shop of the team hall. It takes raid coins, and is filled every day.</summary>
public sealed class RaidShop : Module
{
    /// <summary>
    /// Read from the table on each request; a row sells the first of its goods.
    /// </summary>
    private static IEnumerable<Ware> Wares => raid_shop_config.GetList()
        .Select(row => new Ware(row.Id, row.Goods[0], GoodsSort.RaidMoney, row.Price, row.Limit));

    public recv_get_room_shop_list Handle(Player player, send_get_room_shop_list request) =>
        new() { shop_list = [.. Wares.Select(StockOf(player).Record)], last_time = Clock.TodayEnds - Clock.Now };

    /// <summary>
    /// An id that matches no ware reaches Sell as null.
    /// </summary>
    public recv_buy_room_shop Handle(Player player, send_buy_room_shop request) =>
        new() { shop_info = StockOf(player).Sell(Wares.FirstOrDefault(ware => ware.Id == request.id), request.num) };

    private ShopStock StockOf(Player player) => new(player, "raids", Clock.Today);
}
