using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Sells a pass's levels for crystals, and its paid line for money.</summary>
public sealed class PassSales : Module, IProductSeller, IShopSeller
{
    /// <summary>By product: the levels that come with the paid line.</summary>
    private static readonly Dictionary<int, int> ExtraLevels = new() { [31] = 0, [32] = 10 };

    public recv_get_buy_war_order_list Handle(Player player, send_get_buy_war_order_list request) => new()
    {
        pay_list =
        [
            .. ExtraLevels.Where(extra => HasRoom(BattlePass.Require(player), extra.Value))
                .Select(extra => new Bundle().Offer(player, pay_game_config.GetObj(extra.Key), isBought: false)),
        ],
    };

    public bool Sells(shop_config row) => row.State == ShopState.PassLevels;

    public void Sell(Player player, shop_config row, int num)
    {
        var season = BattlePass.Require(player);
        if (num > 1 || !HasRoom(season, row.Num / season.Row.UpExp))
        {
            throw new Refusal(Say.NotForSaleNow);
        }

        Shops.Charge(player, row, num);
        World.Module<BattlePass>().AddExp(player, season, row.Num);
    }

    public bool Sells(pay_game_config product) => ExtraLevels.ContainsKey(product.Id);

    public void CheckOrder(Player player, Order order)
    {
        var season = BattlePass.Require(player);
        if (season.IsHonor || !HasRoom(season, ExtraLevels[order.ProductId]))
        {
            throw new Refusal(season.IsHonor ? Say.BoughtAlready : Say.NotForSaleNow);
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

    /// <summary>Nobody pays for levels above the last.</summary>
    private static bool HasRoom(PassSeason season, int levels) => season.Level + levels <= PassRewards.TopLevel;
}
