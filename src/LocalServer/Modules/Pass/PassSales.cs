using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Sells a pass's levels for crystals, and its paid line for money.</summary>
public sealed class PassSales : Module, IProductSeller, IShopSeller
{
    /// <summary>By product: the levels that come with the paid line.</summary>
    private static readonly Dictionary<int, int> ExtraLevels = new() { [31] = 0, [32] = 10 };

    public recv_get_buy_war_order_list Handle(Player player, send_get_buy_war_order_list request) =>
        new() { pay_list = [.. ExtraLevels.Keys.Select(product =>
            new Bundle().Offer(player, pay_game_config.GetObj(product), isBought: false))] };

    public bool Sells(shop_config row) => row.State == ShopState.PassLevels;

    public void Sell(Player player, shop_config row, int num)
    {
        var season = BattlePass.Require(player);
        if (num > 1 || season.Level >= PassRewards.TopLevel)
        {
            throw new Refusal(Say.NotForSaleNow);
        }

        Shops.Charge(player, row, num);
        World.Module<BattlePass>().AddExp(player, season, row.Num);
    }

    public bool Sells(pay_game_config product) => ExtraLevels.ContainsKey(product.Id);

    public void CheckOrder(Player player, Order order)
    {
        if (BattlePass.Require(player).IsHonor)
        {
            throw new Refusal(Say.BoughtAlready);
        }
    }

    public void Deliver(Player player, Order order)
    {
        player.Get<PassState>().Owed.Add(order.ProductId);
        DeliverOwed(player);
    }

    /// <summary>A paid line that has no pass to go to, or one that has its own already, waits for the next.</summary>
    internal void DeliverOwed(Player player)
    {
        if (player.Get<PassState>() is { Running: { IsHonor: false } season, Owed: [var product, ..] owed })
        {
            owed.RemoveAt(0);
            season.IsHonor = true;
            World.Module<BattlePass>().AddExp(player, season, ExtraLevels[product] * season.Row.UpExp);
            player.Refetch(send_get_war_order_base_info.Id);
        }
    }
}
