/*
 * Sells goods from the shop table at full price, taking the whole payment before handing over the
 * goods.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

public sealed class Shops : Module
{
    private const int FullPrice = 100;

    public recv_get_shop_rebate Handle(Player player, send_get_shop_rebate request) => new() { rebate = FullPrice };

    public void Handle(Player player, send_buy_shop request)
    {
        if (request.num < 1 || shop_config.Find(request.id) is not { } offer)
        {
            throw new Refusal(Refusals.TargetGone);
        }

        // An overflowing total throws here instead of wrapping round to a small or negative price.
        player.Pay(offer.PriceGoodsSortId, 0, checked(offer.Price * request.num));
        player.Give(offer.GoodsSortId, offer.GoodsId, request.num);
    }
}
