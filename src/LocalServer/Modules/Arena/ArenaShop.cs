/*
 * Lists and sells the wares of the arena's shop table, with both requests going through the same
 * player's stock for the current day.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The arena's shop. It takes arena coins, and is filled every day.</summary>
public sealed class ArenaShop : Module
{
    private static IEnumerable<Ware> Wares => arena_shop_config.GetList()
        .Select(row => new Ware(row.Id, row.Goods[0], GoodsSort.ArenaMoney, row.Price, row.Limit));

    /// <summary>
    /// The time sent is what remains of today, not a clock reading: with 400 left, it is 400.
    /// </summary>
    public recv_get_arena_server_shop_list Handle(Player player, send_get_arena_server_shop_list request) =>
        new() { shop_list = [.. Wares.Select(StockOf(player).Record)], last_time = Clock.TodayEnds - Clock.Now };

    public recv_buy_arena_server_shop Handle(Player player, send_buy_arena_server_shop request)
    {
        Features.Require(player, FunId.isOpenArena);
        // An id that matches no ware reaches Sell as the default value, so that case is Sell's to
        // handle.
        return new() { shop_info = StockOf(player).Sell(Wares.FirstOrDefault(ware => ware.Id == request.id), request.num) };
    }

    private ShopStock StockOf(Player player) => new(player, "arena", Clock.Today);
}
