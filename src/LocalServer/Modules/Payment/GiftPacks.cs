/*
 * Sells lasting and timed packs as orders and hands out a free gift that is tracked apart from
 * them. CheckOrder runs when an order is made and Deliver when it is paid, and both go by the
 * order's ToolId: 0 for a lasting pack, the round's number for a timed one. No purchase is stored
 * here: whether a pack is bought is read from the player's paid orders. The two list handlers
 * build their offers from the same tables and the same round arithmetic that delivery uses.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The shop's packs: ships and captains once for each player, supplies once in each round, and a free gift a day.</summary>
public sealed class GiftPacks : Module, IProductSeller
{
    private const int RoundSeconds = 6 * Calendar.Hour;
    private const int FirstLasting = 41, FirstTimed = 61;

    /// <summary>
    /// Rises by one whenever RoundSeconds have passed, so a timed pack bought in round 100 is on
    /// sale again in round 101.
    /// </summary>
    private int Round => Clock.Now / RoundSeconds;

    public bool Sells(pay_game_config product) => IsLasting(product) || ContentsOf(product.Id).Any();

    public void CheckOrder(Player player, Order order)
    {
        // A timed pack ordered from a list of an earlier round carries that round's number and is
        // refused, as its contents may have changed.
        if (order.ToolId != (IsLasting(order.Product) ? 0 : Round))
        {
            throw new Refusal(Say.NotForSaleNow);
        }

        if (IsBought(player, order.ProductId, order.ToolId))
        {
            throw new Refusal(Say.BoughtAlready);
        }
    }

    /// <summary>A timed pack holds what it held when it was ordered: the order's tool is the round.</summary>
    public void Deliver(Player player, Order order)
    {
        var isLasting = IsLasting(order.Product);
        // An order that Payments had to recover has ToolId 0, so a timed pack then gives the first
        // of its rows.
        new Bundle(isLasting ? order.Product.Goods : InRound(order.ToolId, ContentsOf(order.ProductId)).Goods).Give(player);
        player.Refetch(isLasting ? send_get_gift_list.Id : send_get_pay_game_gift_list.Id);
    }

    public recv_get_gift_list Handle(Player player, send_get_gift_list request) => new()
    {
        pay_list =
            [.. pay_game_config.GetList().Where(IsLasting).Select(pack => Offer(player, pack.Id, pack.Goods, PackState.Lasting))],
    };

    /// <summary>
    /// The time left counts down from RoundSeconds at the start of a round to 1 in its last second;
    /// it does not reach 0, because Round has moved on by then.
    /// </summary>
    public recv_get_pay_game_gift_list Handle(Player player, send_get_pay_game_gift_list request) => new()
    {
        pay_list =
        [
            .. timed_pack_config.GetList().GroupBy(row => row.Product).Select(rows => InRound(Round, rows))
                .Select(pack => Offer(player, pack.Product, pack.Goods, PackState.Timed, Round, pack.Card)),
        ],
        last_time = ((Round + 1) * RoundSeconds) - Clock.Now,
    };

    public void Handle(Player player, send_receive_gift_goods request)
    {
        var today = player.Get<FreeGiftState>();
        if (today.IsTaken)
        {
            throw new Refusal(Say.Claimed);
        }

        // Must be set before ShowRedPoints, which reads it to clear both points.
        today.IsTaken = true;
        new Bundle(gift_config.Of("ShopDaily")).Give(player);
        ShowRedPoints(player);
    }

    public override void ShowRedPoints(Player player)
    {
        var waiting = player.Get<FreeGiftState>().IsTaken ? 0 : 1;
        World.Module<RedPoints>().Show(player, RedPointId.Shop, waiting);
        World.Module<RedPoints>().Show(player, RedPointId.ShopGift, waiting);
    }

    /// <summary>
    /// Ids 41 to 60 are lasting packs.
    /// </summary>
    private static bool IsLasting(pay_game_config product) => product.Id is >= FirstLasting and < FirstTimed;

    private static IEnumerable<timed_pack_config> ContentsOf(int product) =>
        timed_pack_config.GetList().Where(row => row.Product == product);

    /// <summary>
    /// A pack's rows take turns in table order: with three rows, round 100 shows index 100 % 3 = 1,
    /// the second. The rows must not be empty, or the remainder divides by zero; grouping yields no
    /// empty group, and Sells requires at least one row.
    /// </summary>
    private static timed_pack_config InRound(int round, IEnumerable<timed_pack_config> turns) => turns.ElementAt(round % turns.Count());

    /// <summary>
    /// With tool 0 this means once for good, with a round's number once in that round. Orders not
    /// yet paid do not count.
    /// </summary>
    private static bool IsBought(Player player, int product, int tool) =>
        Payments.PaidBy(player).Any(order => order.ProductId == product && order.ToolId == tool);

    /// <summary>
    /// The tool_id sent here is what CheckOrder expects back in the order.
    /// </summary>
    private static proto_pay_info Offer(Player player, int product, IReadOnlyList<Drop> goods, sbyte kind, int tool = 0, sbyte card = 0)
    {
        var offer = new Bundle(goods).Offer(player, pay_game_config.GetObj(product), IsBought(player, product, tool));
        offer.state = kind;
        offer.tool_id = tool;
        offer.gift_type = card;
        return offer;
    }
}

[Saved("free-gift")]
internal sealed class FreeGiftState : DailyState
{
    public bool IsTaken { get; set; }
}
