/*
 * Sells the products that have a list of surprises, each once a day. The module keeps no state:
 * IsBought looks through the player's paid orders since the day began, so the packs are on offer
 * again when the day turns. The offer shows a crate with all possible surprises, while Deliver
 * draws one of them and gives it directly.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Three paid packs a day, offered from the smallest up. Each holds resources, and a chest that is opened on delivery.</summary>
public sealed class DailyPacks : Module, IProductSeller
{
    /// <summary>
    /// Appears only in the offer; Deliver gives a drop from OneOf in its place.
    /// </summary>
    private static readonly Drop Chest = new(GoodsSort.Item, GoodsIdEum.SurpriseCrate, 1);

    private static IEnumerable<pay_game_config> Packs => pay_game_config.GetList().Where(product => product.OneOf.Count > 0);

    public bool Sells(pay_game_config product) => product.OneOf.Count > 0;

    public void CheckOrder(Player player, Order order)
    {
        Features.Require(player, FunId.isOpenDailyGift);
        if (IsBought(player, order.ProductId))
        {
            throw new Refusal(Say.BoughtAlready);
        }
    }

    public void Deliver(Player player, Order order)
    {
        var surprises = order.Product.OneOf;
        // Each entry of OneOf has the same chance. The list must not be empty, which is what Sells
        // tests.
        new Bundle([new(GoodsSort.Money, 0, order.Product.GetMoney), .. order.Product.Goods, surprises[World.Random.Next(surprises.Count)]])
            .Give(player);
        player.Refetch(send_get_user_day_gift.Id);
    }

    /// <summary>
    /// False sorts before true and the sort is stable, so bought packs move to the end and the
    /// table's order is kept otherwise.
    /// </summary>
    public recv_get_user_day_gift Handle(Player player, send_get_user_day_gift request) =>
        new() { day_gift_list = [.. Packs.Select(product => OfferOf(player, product)).OrderBy(offer => offer.isbuy)] };

    private bool IsBought(Player player, int product) =>
        Payments.PaidBy(player).Any(order => order.ProductId == product && order.PaidAt >= Clock.TodayBegan);

    private proto_pay_info OfferOf(Player player, pay_game_config product)
    {
        var offer = new Bundle([.. product.Goods, Chest]).Offer(player, product, IsBought(player, product.Id));
        var goods = offer.goods_info!.goods_list;
        goods.ForEach(item => item.sort_id = (sbyte)item_config.GetObj(item.goods_id).Item_Sort_Id);
        // Finds the crate that was added above by its id and lists the possible surprises inside
        // it. First throws if no such item is there.
        goods.First(item => item.goods_id == Chest.Id).goods_list = Drop.Sum(product.OneOf);
        return offer;
    }
}
