/*
 * Sells game money, metal and particles for crystals. Offer works out price and amount from
 * today's purchase count and the level of the resource's building, and both the list and the
 * purchase go through it, so the charge follows the same rules as the display. A purchase raises
 * the count in SuppliesState, which moves the price and the progress towards the next multiple; a
 * reset clears those counts but uses up one of the day's resets.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Resources for crystals: each purchase of a day costs more, and every fifth brings a multiple.</summary>
public sealed class Supplies : Module
{
    private const int MostResets = 2;
    private const int BetweenMultiples = 5, MostTimes = 5;
    private const int HoursOfOutput = 6;

    /// <summary>
    /// No entry may have the kind 0: Offer takes that as the sign that a sort was not found.
    /// </summary>
    private static readonly (sbyte Sort, int Kind)[] Resources =
        [(GoodsSort.GameMoney, BuildSort.Core), (GoodsSort.Metal, BuildSort.Metal), (GoodsSort.Particle, BuildSort.Particle)];

    public override void OnNewDay(Player player) => player.Refetch(send_get_buy_res_info.Id);

    /// <summary>A higher building sells more at a time.</summary>
    public override void OnDeed(Player player, Deed deed)
    {
        if (deed.Sort == TaskSort.RaiseBuilding && Resources.Any(resource => resource.Kind == deed.Thing))
        {
            player.Refetch(send_get_buy_res_info.Id);
        }
    }

    public recv_get_buy_res_info Handle(Player player, send_get_buy_res_info request) => new()
    {
        res_list = [.. Resources.Select(resource => Offer(player, resource.Sort))],
        last_reset_num = MostResets - player.Get<SuppliesState>().Resets,
    };

    public recv_buy_res Handle(Player player, send_buy_res request)
    {
        var offer = Offer(player, request.goods_sort_id);
        // A price of 0 means that the day's limit is reached, not that the goods are free.
        if (offer.price == 0)
        {
            throw new Refusal(Say.NoneLeftToBuyToday);
        }

        player.Pay(GoodsSort.Money, 0, offer.price);
        // With four purchases behind it, now_crit_num is 4 and this is the fifth. The upper bound
        // of Next is exclusive, hence the + 1 for a factor from 2 to 5.
        var times = offer.now_crit_num >= BetweenMultiples - 1 ? World.Random.Next(2, MostTimes + 1) : 1;
        var amount = offer.base_res_num * times;
        player.Give(request.goods_sort_id, 0, amount);
        player.Get<SuppliesState>().Purchases[request.goods_sort_id] = Purchases(player, request.goods_sort_id) + 1;
        player.Did(TaskSort.BuySupplies, request.goods_sort_id);
        return new() { num = times, buy_num = amount, base_res_num = offer.base_res_num, goods_sort_id = request.goods_sort_id };
    }

    public void Handle(Player player, send_reset_buy_res request)
    {
        var today = player.Get<SuppliesState>();
        if (today.Resets >= MostResets)
        {
            throw new Refusal(Say.NoRefreshLeft);
        }

        today.Resets++;
        // This also restarts the way to the multiple: after three purchases the next one counts as
        // the first again, at the first price.
        today.Purchases.Clear();
        player.Push(Handle(player, new send_get_buy_res_info()));
    }

    private static int Purchases(Player player, sbyte sort) => player.Get<SuppliesState>().Purchases.GetValueOrDefault(sort);

    private static proto_res_info Offer(Player player, sbyte sort)
    {
        var resource = Resources.FirstOrDefault(resource => resource.Sort == sort);
        if (resource.Kind == 0)
        {
            throw new Refusal(Say.WrongInput);
        }

        // The count is of purchases already made, so it picks the price of the next one. With 7
        // made, now_crit_num is 7 % 5 = 2.
        var (count, level) = (Purchases(player, sort), build_up_config.Of(resource.Kind, Buildings.LevelOf(player, resource.Kind)));
        return new()
        {
            goods_sort_id = sort,
            price_goods_sort = GoodsSort.Money,
            price = count < Privileges.Of(player, Privilege.SupplyPurchases) ? price_config.Of("Supplies", count) : 0,
            base_res_num = HoursOfOutput * (level?.EffNum1 ?? 0),
            need_crit_num = BetweenMultiples,
            now_crit_num = count % BetweenMultiples,
        };
    }
}

[Saved("supplies")]
internal sealed class SuppliesState : DailyState
{
    public int Resets { get; set; }

    /// <summary>Today's purchases, by goods sort.</summary>
    public Dictionary<sbyte, int> Purchases { get; set; } = [];
}
