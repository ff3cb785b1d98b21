using Voidrim.Protocol;
using Voidrim.Tables;
using static Voidrim.LocalServer.Bundle;

namespace Voidrim.LocalServer;

/// <summary>One bargain for each of a player's first days. Each can be bought once, within a week.</summary>
public sealed class WelcomeOffers : Module
{
    private const int DaysOnSale = 7;

    private static readonly (Drop Goods, int OldPrice, int Price)[] ByDay =
    [
        (Item(201, 3), 120, 40), (Item(54, 8), 160, 60), (Item(42, 1), 200, 80), (Item(23, 3), 300, 120),
        (Material(121, 8), 400, 160), (Item(60, 1), 500, 200), (Item(65, 1), 900, 380),
    ];

    public recv_get_shop_once_list Handle(Player player, send_get_shop_once_list request) =>
        new() { reg_day_num = DayOf(player), shop_once_list = OffersTo(player) };

    public recv_buy_shop_once Handle(Player player, send_buy_shop_once request)
    {
        Features.Require(player, FunId.isOpenOnceGift);
        var offer = OffersTo(player).Find(offer => offer.id == request.id);
        if (offer is not { last_time: > 0 })
        {
            throw new Refusal(offer is { isbuy: true } ? Say.BoughtAlready : Say.NotForSaleNow);
        }

        player.Pay(GoodsSort.Money, 0, offer.now_price);
        Goals.Give(player, offer.goods_list);
        player.Get<WelcomeOfferState>().Bought.Add(offer.id);
        return new() { id = offer.id };
    }

    private int DayOf(Player player) => Clock.Today - WorldClock.DayOf(player.Info.reg_time) + 1;

    private List<proto_shop_once_info> OffersTo(Player player)
    {
        var (today, bought) = (DayOf(player), player.Get<WelcomeOfferState>().Bought);
        return
        [
            .. Enumerable.Range(1, ByDay.Length).Where(day => today < day + DaysOnSale).Select(day => new proto_shop_once_info
            {
                id = day, reg_day_num = day, isbuy = bought.Contains(day),
                goods_list = Drop.Sum([ByDay[day - 1].Goods]), old_price = ByDay[day - 1].OldPrice, now_price = ByDay[day - 1].Price,
                last_time = day > today || bought.Contains(day)
                    ? 0
                    : Clock.TodayEnds - Clock.Now + ((day + DaysOnSale - 1 - today) * Calendar.Day),
            }),
        ];
    }
}

[Saved("welcome-offers")]
internal sealed class WelcomeOfferState
{
    public HashSet<int> Bought { get; set; } = [];
}
