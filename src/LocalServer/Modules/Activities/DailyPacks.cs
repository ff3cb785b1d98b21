using Voidrim.Protocol;
using Voidrim.Tables;
using static Voidrim.LocalServer.Bundle;

namespace Voidrim.LocalServer;

/// <summary>Three paid packs a day, offered from the smallest up. Each holds resources, and a chest that is opened on delivery.</summary>
public sealed class DailyPacks : Module, IProductSeller
{
    private const int Chest = 64;

    /// <summary>By product: how many crates of each resource.</summary>
    private static readonly Dictionary<int, int> Sizes = new() { [71] = 1, [72] = 3, [73] = 6 };

    public bool Sells(pay_game_config product) => Sizes.ContainsKey(product.Id);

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
        var (size, surprises) = (Sizes[order.ProductId], SurprisesOf(Sizes[order.ProductId]));
        new Bundle([Crystals(order.Product.GetMoney), .. CratesOf(size), surprises[World.Random.Next(surprises.Length)]]).Give(player);
        player.Refetch(send_get_user_day_gift.Id);
    }

    public recv_get_user_day_gift Handle(Player player, send_get_user_day_gift request) =>
        new() { day_gift_list = [.. Sizes.Keys.Select(product => OfferOf(player, product)).OrderBy(offer => offer.isbuy)] };

    private static Drop[] CratesOf(int size) => [Item(51, size), Item(54, size), Item(57, size)];

    private static Drop[] SurprisesOf(int size) => [Item(200, 3 * size), Item(13, 6 * size), Item(21, 2 * size), Material(121, size)];

    private bool IsBought(Player player, int product) =>
        Payments.PaidBy(player).Any(order => order.ProductId == product && order.PaidAt >= Clock.TodayBegan);

    private proto_pay_info OfferOf(Player player, int product)
    {
        var offer = new Bundle([.. CratesOf(Sizes[product]), Item(Chest, 1)]).Offer(
            player, pay_game_config.GetObj(product), IsBought(player, product));
        var goods = offer.goods_info!.goods_list;
        goods.ForEach(item => item.sort_id = (sbyte)item_config.GetObj(item.goods_id).Item_Sort_Id);
        goods.First(item => item.goods_id == Chest).goods_list = Drop.Sum(SurprisesOf(Sizes[product]));
        return offer;
    }
}
