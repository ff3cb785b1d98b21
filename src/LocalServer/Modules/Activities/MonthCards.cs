using Voidrim.Protocol;
using Voidrim.Tables;
using static Voidrim.LocalServer.Bundle;

namespace Voidrim.LocalServer;

/// <summary>A month card pays crystals at once and a gift on each of its days, and keeps all formations open meanwhile.</summary>
public sealed class MonthCards : Module, IProductSeller
{
    private static readonly Dictionary<int, Bundle> DailyGifts = new()
    {
        [21] = new(Crystals(50), Item(200, 3)),
        [22] = new(Crystals(120), Item(201, 1), Item(13, 10)),
    };

    public bool Sells(pay_game_config product) => DailyGifts.ContainsKey(product.Id);

    public void CheckOrder(Player player, Order order)
    {
        if (DaysLeft(player, order.ProductId) > 0)
        {
            throw new Refusal(Say.BoughtAlready);
        }
    }

    public void Deliver(Player player, Order order)
    {
        var ends = Clock.Today + DaysLeft(player, order.ProductId) + order.Product.DayNum;
        player.Get<MonthCardState>().EndDays[order.ProductId] = ends;
        var formations = player.Get<FormationState>();
        formations.AllOpenUntil = Math.Max(formations.AllOpenUntil, WorldClock.BeginningOf(ends));
        player.Give(GoodsSort.Money, 0, order.Product.GetMoney);
        Changed(player);
    }

    public recv_get_month_list Handle(Player player, send_get_month_list request) => CardsOf(player);

    public recv_receive_month_goods Handle(Player player, send_receive_month_goods request)
    {
        if (!Waits(player, request.shop_id))
        {
            throw new Refusal(DaysLeft(player, request.shop_id) > 0 ? Say.Claimed : Say.NotReachedYet);
        }

        DailyGifts[request.shop_id].Give(player);
        player.Get<MonthGiftState>().Taken.Add(request.shop_id);
        Changed(player);
        return new();
    }

    internal int Waiting(Player player) => DailyGifts.Keys.Count(card => Waits(player, card));

    private bool Waits(Player player, int card) => DaysLeft(player, card) > 0 && !player.Get<MonthGiftState>().Taken.Contains(card);

    private int DaysLeft(Player player, int card) =>
        Math.Max(0, player.Get<MonthCardState>().EndDays.GetValueOrDefault(card) - Clock.Today);

    private recv_get_month_list CardsOf(Player player) => new()
    {
        pay_list =
        [
            .. DailyGifts.Select(card =>
            {
                var offer = card.Value.Offer(player, pay_game_config.GetObj(card.Key), DaysLeft(player, card.Key) > 0);
                offer.loss_day_num = DaysLeft(player, card.Key);
                offer.is_receive = player.Get<MonthGiftState>().Taken.Contains(card.Key);
                return offer;
            }),
        ],
    };

    private void Changed(Player player)
    {
        player.Push(CardsOf(player));
        World.Module<ActivityNews>().Show(player);
    }
}

[Saved("month-cards")]
internal sealed class MonthCardState
{
    /// <summary>By product: the first day without the card.</summary>
    public Dictionary<int, int> EndDays { get; set; } = [];
}

[Saved("month-gifts")]
internal sealed class MonthGiftState : DailyState
{
    public HashSet<int> Taken { get; set; } = [];
}
