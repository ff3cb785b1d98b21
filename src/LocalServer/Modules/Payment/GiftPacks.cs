using Voidrim.Protocol;
using Voidrim.Tables;
using static Voidrim.LocalServer.Bundle;

namespace Voidrim.LocalServer;

/// <summary>The shop's packs: ships and captains once for each player, supplies once in each round, and a free gift a day.</summary>
public sealed class GiftPacks : Module, IProductSeller
{
    private const sbyte Lasting = 3, Timed = 4;
    private const int RoundSeconds = 6 * Calendar.Hour;
    private const short ShopButton = 14, FreeGiftButton = 1401;
    private const int FirstShard = 301, Shards = 9, FirstTactic = 2103, Tactics = 7, BetweenTactics = 100;

    /// <summary>By product. A ship comes with a captain of its type, its stars and skill chips; a captain with books and notes.</summary>
    private static readonly Dictionary<int, Bundle> LastingPacks = new()
    {
        [41] = new(Rig(1041), Hero(24), Crystals(300), Material(131, 12), Material(121, 5), Item(54, 4)),
        [42] = new(Rig(2071), Hero(25), Crystals(680), Material(132, 12), Material(121, 10), Item(55, 1)),
        [43] = new(Rig(3041), Hero(27), Crystals(980), Material(133, 12), Material(121, 15), Item(55, 2)),
        [44] = new(Rig(4071), Hero(28), Crystals(1280), Material(134, 12), Material(121, 20), Item(55, 3)),
        [45] = new(Rig(5071), Hero(26), Crystals(1980), Material(135, 12), Material(121, 30), Item(55, 5)),
        [51] = new(Hero(33), Crystals(680), Item(23, 5), Item(61, 10), Item(52, 1)),
        [52] = new(Hero(36), Crystals(980), Item(23, 8), Item(61, 15), Item(52, 2)),
        [53] = new(Hero(39), Crystals(1980), Item(24, 4), Item(61, 30), Item(52, 4)),
    };

    /// <summary>By product: the card that shows it, and what it holds in a round.</summary>
    private static readonly Dictionary<int, (sbyte Card, Func<int, Bundle> InRound)> TimedPacks = new()
    {
        [61] = (1, _ => new(Item(201, 3), Item(200, 12), Item(54, 3), Item(51, 3))),
        [62] = (3, _ => new(Crystals(120), Item(54, 8), Item(57, 8), Item(51, 8))),
        [63] = (4, _ => new(Crystals(180), Material(101, 15), Material(102, 15), Material(121, 3))),
        [64] = (5, _ => new(Crystals(300), Item(13, 60), Item(16, 5), Item(60, 1), Item(42, 1))),
        [65] = (2,
            round =>
                new(Crystals(450), Material(FirstShard + (round % Shards), 20), Material(321, 20), Material(322, 10), Material(513, 3))),
        [66] = (6,
            round => new(Crystals(680), Material(TacticOf(round), 2), Material(TacticOf(round + 1), 2), Material(TacticOf(round + 2), 2))),
    };

    private static readonly Bundle FreeGift = new(Crystals(10), Item(200, 2));

    private int Round => Clock.Now / RoundSeconds;

    public bool Sells(pay_game_config product) => LastingPacks.ContainsKey(product.Id) || TimedPacks.ContainsKey(product.Id);

    public void CheckOrder(Player player, Order order)
    {
        if (order.ToolId != (TimedPacks.ContainsKey(order.ProductId) ? Round : 0))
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
        var lasting = LastingPacks.GetValueOrDefault(order.ProductId);
        (lasting ?? TimedPacks[order.ProductId].InRound(order.ToolId)).Give(player);
        player.Refetch(lasting is null ? send_get_pay_game_gift_list.Id : send_get_gift_list.Id);
    }

    public recv_get_gift_list Handle(Player player, send_get_gift_list request) =>
        new() { pay_list = [.. LastingPacks.Select(pack => Offer(player, pack.Key, pack.Value, Lasting))] };

    public recv_get_pay_game_gift_list Handle(Player player, send_get_pay_game_gift_list request) => new()
    {
        pay_list = [.. TimedPacks.Select(pack => Offer(player, pack.Key, pack.Value.InRound(Round), Timed, Round, pack.Value.Card))],
        last_time = ((Round + 1) * RoundSeconds) - Clock.Now,
    };

    public void Handle(Player player, send_receive_gift_goods request)
    {
        var today = player.Get<FreeGiftState>();
        if (today.IsTaken)
        {
            throw new Refusal(Say.Claimed);
        }

        today.IsTaken = true;
        FreeGift.Give(player);
        ShowRedPoints(player);
    }

    public override void ShowRedPoints(Player player)
    {
        var waiting = player.Get<FreeGiftState>().IsTaken ? 0 : 1;
        World.Module<RedPoints>().Show(player, 0, ShopButton, waiting);
        World.Module<RedPoints>().Show(player, ShopButton, FreeGiftButton, waiting);
    }

    private static int TacticOf(int round) => FirstTactic + (round % Tactics * BetweenTactics);

    private static bool IsBought(Player player, int product, int tool) =>
        Payments.PaidBy(player).Any(order => order.ProductId == product && order.ToolId == tool);

    private static proto_pay_info Offer(Player player, int product, Bundle goods, sbyte kind, int tool = 0, sbyte card = 0)
    {
        var offer = goods.Offer(player, pay_game_config.GetObj(product), IsBought(player, product, tool));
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
