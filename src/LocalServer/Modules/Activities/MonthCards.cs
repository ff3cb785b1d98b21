/*
 * Sells cards that run for a number of days and hands out their daily gifts. MonthCardState holds
 * the day on which each card ends, and MonthGiftState the cards whose gift was taken today; Waits
 * combines the two. Delivery and claiming both finish with Changed, which sends the client the new
 * list and refreshes the red points.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>A month card pays crystals at once and a gift on each of its days, and keeps all formations open meanwhile.</summary>
public sealed class MonthCards : Module, IProductSeller
{
    private static IEnumerable<pay_game_config> Cards => pay_game_config.GetList().Where(product => product.DayNum > 0);

    public bool Sells(pay_game_config product) => product.DayNum > 0;

    public void CheckOrder(Player player, Order order)
    {
        if (DaysLeft(player, order.ProductId) > 0)
        {
            throw new Refusal(Say.BoughtAlready);
        }
    }

    public void Deliver(Player player, Order order)
    {
        // The end is the first day without the card: bought on day 20000 for 30 days, it ends on
        // 20030, with 30 days left at first and 1 on day 20029. Days still left are added, so none
        // are lost.
        var ends = Clock.Today + DaysLeft(player, order.ProductId) + order.Product.DayNum;
        player.Get<MonthCardState>().EndDays[order.ProductId] = ends;
        var formations = player.Get<FormationState>();
        // The later end wins, so a short card does not cut off the formations that a longer one
        // keeps open.
        formations.AllOpenUntil = Math.Max(formations.AllOpenUntil, WorldClock.BeginningOf(ends));
        player.Give(GoodsSort.Money, 0, order.Product.GetMoney);
        Changed(player);
    }

    public recv_get_month_list Handle(Player player, send_get_month_list request) => CardsOf(player);

    public recv_receive_month_goods Handle(Player player, send_receive_month_goods request)
    {
        // Also stops ids that are no card of the player's, as they have no days left. The message
        // then tells a gift already taken from a card that is not running.
        if (!Waits(player, request.shop_id))
        {
            throw new Refusal(DaysLeft(player, request.shop_id) > 0 ? Say.Claimed : Say.NotReachedYet);
        }

        new Bundle(pay_game_config.GetObj(request.shop_id).Goods).Give(player);
        player.Get<MonthGiftState>().Taken.Add(request.shop_id);
        // Comes after the gift is marked as taken, because the list and the red points are both
        // worked out from that state.
        Changed(player);
        return new();
    }

    internal int Waiting(Player player) => Cards.Count(card => Waits(player, card.Id));

    private bool Waits(Player player, int card) => DaysLeft(player, card) > 0 && !player.Get<MonthGiftState>().Taken.Contains(card);

    /// <summary>
    /// A card never bought has end day 0, and a past one gives a negative difference; both become
    /// 0.
    /// </summary>
    private int DaysLeft(Player player, int card) =>
        Math.Max(0, player.Get<MonthCardState>().EndDays.GetValueOrDefault(card) - Clock.Today);

    private recv_get_month_list CardsOf(Player player) => new()
    {
        pay_list =
        [
            .. Cards.Select(card =>
            {
                var offer = new Bundle(card.Goods).Offer(player, card, DaysLeft(player, card.Id) > 0);
                offer.loss_day_num = DaysLeft(player, card.Id);
                offer.is_receive = player.Get<MonthGiftState>().Taken.Contains(card.Id);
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
