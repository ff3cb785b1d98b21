/*
 * Sells crystals and the first-purchase product, and gives the gift that any first paid order
 * opens. Deliver gives only the crystals; the gift's goods come from the send_receive_frist_pay
 * handler, once, guarded by is_frist_pay. Whether a bonus is still due or the gift is open is read
 * from the paid orders that Payments keeps.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Crystals for money, doubled the first time; and the gift for the first purchase of any kind.</summary>
public sealed class TopUps : Module, IProductSeller
{
    private static Bundle FirstGift => new(pay_game_config.GetObj(pay_game_config.First).Goods);

    /// <summary>
    /// Payments takes the first module that says yes, so a product should be claimed by one seller
    /// only.
    /// </summary>
    public bool Sells(pay_game_config product) => product.GoodsSortId == GoodsSort.Money || product.Id == pay_game_config.First;

    public void CheckOrder(Player player, Order order)
    {
        // Any paid order closes this product, not just one for the product itself. Crystals can be
        // ordered again and again.
        if (order.ProductId == pay_game_config.First && Payments.PaidBy(player).Any())
        {
            throw new Refusal(Say.BoughtAlready);
        }
    }

    public void Deliver(Player player, Order order)
    {
        // Payments sets PaidAt only after this returns, so FirstBonus does not yet see this order
        // as bought. With GetMoney 100 and DefaultMoney 100, the first order gives 200 and later
        // ones 100.
        player.Give(GoodsSort.Money, 0, order.Product.GetMoney + FirstBonus(player, order.Product));
        player.Refetch(order.ProductId == pay_game_config.First ? send_get_frist_pay_goods_list.Id : send_get_pay_list.Id);
    }

    public recv_get_pay_list Handle(Player player, send_get_pay_list request) => new()
    {
        pay_list =
        [
            .. pay_game_config.GetList().Where(product => product.GoodsSortId == GoodsSort.Money).Select(product =>
            {
                var offer = new Bundle(new Drop(GoodsSort.VipExp, 0, product.VipExp)).Offer(player, product, isBought: false);
                offer.state = PackState.TopUp;
                // Turns true once the product has been bought, which is also when ext_money falls
                // to 0.
                offer.is_first = Payments.HasBought(player, product.Id);
                offer.ext_money = FirstBonus(player, product);
                return offer;
            }),
        ],
    };

    /// <summary>Until the gift is taken, it shows who would come in place of a captain who serves already.</summary>
    public recv_get_frist_pay_goods_list Handle(Player player, send_get_frist_pay_goods_list request)
    {
        var offer = FirstGift.Offer(player, pay_game_config.GetObj(pay_game_config.First), isBought: player.Info.is_frist_pay);
        // Replaces what Offer has set: isBought above says that the gift is taken, isbuy that some
        // order is paid and the gift is open.
        offer.isbuy = Payments.PaidBy(player).Any();
        return new() { pay_info = offer };
    }

    public recv_receive_frist_pay Handle(Player player, send_receive_frist_pay request)
    {
        if (player.Info.is_frist_pay || !Payments.PaidBy(player).Any())
        {
            throw new Refusal(player.Info.is_frist_pay ? Say.Claimed : Say.NotReachedYet);
        }

        player.Info.is_frist_pay = true;
        FirstGift.Give(player);
        return new();
    }

    /// <summary>
    /// The first-purchase product has no bonus; its extra is the gift.
    /// </summary>
    private static int FirstBonus(Player player, pay_game_config product) =>
        product.Id == pay_game_config.First || Payments.HasBought(player, product.Id) ? 0 : product.DefaultMoney;
}
