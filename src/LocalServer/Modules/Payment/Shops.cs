using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>A module that sells rows of the shop table by rules of its own.</summary>
public interface IShopSeller
{
    bool Sells(shop_config row);

    /// <summary>Checks its limits, takes the price and gives the goods; or refuses.</summary>
    /// <param name="num">1 or more.</param>
    void Sell(Player player, shop_config row, int num);
}

/// <summary>
/// Purchases from the shop table. What is bought in passing has no limit; all other rows need an <see cref="IShopSeller"/>.
/// </summary>
public sealed class Shops : Module
{
    private const int FullPrice = 100;

    /// <summary>Takes the price of a row, however large the amount.</summary>
    public static void Charge(Player player, shop_config row, int num) =>
        player.Pay(row.PriceGoodsSortId, 0, (int)Math.Min((long)row.Price * num, int.MaxValue));

    public recv_get_shop_rebate Handle(Player player, send_get_shop_rebate request) => new() { rebate = FullPrice };

    public void Handle(Player player, send_buy_shop request)
    {
        if (request.num < 1 || shop_config.Find(request.id) is not { } row)
        {
            throw new Refusal(Say.TargetGone);
        }

        if (World.Modules.OfType<IShopSeller>().FirstOrDefault(seller => seller.Sells(row)) is { } owner)
        {
            owner.Sell(player, row, request.num);
        }
        else if (shop_config.InPassing(row.GoodsSortId, row.GoodsId) == row)
        {
            Charge(player, row, request.num);
            player.Give(row.GoodsSortId, row.GoodsId, request.num);
        }
        else
        {
            throw new Refusal(Say.NotForSaleNow);
        }
    }
}
