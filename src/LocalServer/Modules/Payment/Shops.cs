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
/// Purchases from the shop table. What is bought in passing has no limit; all other rows need an <see cref="IShopSeller"/>. Clients buy in
/// passing what a deed lacks, and order the deed right behind: if it is refused, the purchase is taken back.
/// </summary>
public sealed class Shops : Module
{
    private const int FullPrice = 100;

    /// <summary>The seconds within which an order belongs to the purchase before it.</summary>
    private const double RightBehind = 0.2;

    /// <summary>Takes the price of a row, however large the amount.</summary>
    internal static void Charge(Player player, shop_config row, int num) =>
        player.Pay(row.PriceGoodsSortId, 0, PriceOf(row, num));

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
            player.JustBought = new(row, request.num, Clock.Time);
        }
        else
        {
            throw new Refusal(Say.NotForSaleNow);
        }
    }

    /// <summary>What it was made for has been refused.</summary>
    internal void TakeBack(Player player, Purchase purchase)
    {
        if (Clock.Time - purchase.Time > RightBehind)
        {
            return;
        }

        var price = PriceOf(purchase.Row, purchase.Num);
        World.Try(() =>
        {
            player.LogType = Reason.Silent;
            player.Pay(purchase.Row.GoodsSortId, purchase.Row.GoodsId, purchase.Num);
            player.Give(purchase.Row.PriceGoodsSortId, 0, price);
            if (purchase.Row.PriceGoodsSortId == GoodsSort.Money)
            {
                World.Each(module => module.OnCrystalsSpent(player, -price));
            }
        });
    }

    private static int PriceOf(shop_config row, int num) => (int)Math.Min((long)row.Price * num, int.MaxValue);
}

/// <summary>Something bought in passing, and when.</summary>
internal sealed record Purchase(shop_config Row, int Num, double Time);
