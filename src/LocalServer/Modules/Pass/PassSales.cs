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
        var state = player.Get<PassState>();
        state.Owed.Add(order.ProductId);
        DeliverOwed(player);
        if (state.Owed.Count > 0 || state.OwedLevels > 0)
        {
            TellNext(player, Say.RestWaitsForNextPass);
        }
    }

    /// <summary>
    /// A paid line that has no pass to go to, or one that has its own already, waits for the next. So do levels above the last: others
    /// may have been won between the order and its payment.
    /// </summary>
    internal void DeliverOwed(Player player)
    {
        var state = player.Get<PassState>();
        if (state.Running is not { } season || state.Owed.Count + state.OwedLevels == 0)
        {
            return;
        }

        if (!season.IsHonor && state.Owed is [var product, ..])
        {
            state.Owed.RemoveAt(0);
            season.IsHonor = true;
            state.OwedLevels += ExtraLevels[product];
        }

        var levels = Math.Min(state.OwedLevels, PassRewards.TopLevel - season.Level);
        state.OwedLevels -= levels;
        World.Module<BattlePass>().AddExp(player, season, levels * season.Row.UpExp);
        player.Refetch(send_get_war_order_base_info.Id);
    }

    /// <summary>Nobody pays for levels above the last.</summary>
    private static bool HasRoom(PassSeason season, int levels) => season.Level + levels <= PassRewards.TopLevel;
}
