/*
 * Works out the welcome offers anew for each request from the player's day since registration and
 * the saved set of bought ids. Listing and buying both use OffersTo, so an offer can be bought
 * only while its listed last_time is above 0.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>One bargain for each of a player's first days. Each can be bought once, within a week.</summary>
public sealed class WelcomeOffers : Module
{
    private const int DaysOnSale = 7;

    public recv_get_shop_once_list Handle(Player player, send_get_shop_once_list request) =>
        new() { reg_day_num = DayOf(player), shop_once_list = OffersTo(player) };

    public recv_buy_shop_once Handle(Player player, send_buy_shop_once request)
    {
        Features.Require(player, FunId.isOpenOnceGift);
        var offer = OffersTo(player).Find(offer => offer.id == request.id);
        // Fails for an unknown or expired id, where offer is null, and for one that is bought or
        // not yet begun, where last_time is 0.
        if (offer is not { last_time: > 0 })
        {
            throw new Refusal(offer is { isbuy: true } ? Say.BoughtAlready : Say.NotForSaleNow);
        }

        player.Pay(GoodsSort.Money, 0, offer.now_price);
        Goals.Give(player, offer.goods_list);
        player.Get<WelcomeOfferState>().Bought.Add(offer.id);
        return new() { id = offer.id };
    }

    /// <summary>
    /// The day of registration is day 1.
    /// </summary>
    private int DayOf(Player player) => Clock.Today - WorldClock.DayOf(player.Info.reg_time) + 1;

    /// <summary>
    /// Offer 2 is on sale from day 2 to day 8. On day 2 its last_time is the rest of the day plus
    /// six days, on day 8 only the rest of the day, and on day 9 it is no longer listed.
    /// </summary>
    private List<proto_shop_once_info> OffersTo(Player player)
    {
        var (today, bought) = (DayOf(player), player.Get<WelcomeOfferState>().Bought);
        return
        [
            .. welcome_offer_config.GetList().Where(row => today < row.Id + DaysOnSale).Select(row => new proto_shop_once_info
            {
                id = row.Id, reg_day_num = row.Id, isbuy = bought.Contains(row.Id),
                goods_list = Drop.Sum(row.Goods), old_price = shop_config.PriceOf(row.Goods), now_price = row.Price,
                last_time = row.Id > today || bought.Contains(row.Id)
                    ? 0
                    : Clock.TodayEnds - Clock.Now + ((row.Id + DaysOnSale - 1 - today) * Calendar.Day),
            }),
        ];
    }
}

[Saved("welcome-offers")]
internal sealed class WelcomeOfferState
{
    public HashSet<int> Bought { get; set; } = [];
}
