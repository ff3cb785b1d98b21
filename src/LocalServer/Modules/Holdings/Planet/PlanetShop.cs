/*
 * Offers a planet's lord the goods that its stars allow, and takes the price from the planet's
 * money within an allowance counted in SpentInShop. An effect is started once for the league,
 * while other goods go by mail to each member who is no commander.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The lord buys for the whole league with the planet's money: every member gets the goods by mail.</summary>
public sealed class PlanetShop : Module
{
    private const int AllowancePerStar = 2_000, LeastAllowance = 8_000;

    private Holdings Holdings => World.Module<Holdings>();

    public recv_planet_shop_list Handle(Player player, send_planet_shop_list request)
    {
        var planet = Holdings.RequireLord(player, request.planet_id, MapItemSort.Planet);
        return new() { goods_list = OffersAt(planet), max_buy_money = AllowanceAt(planet), now_buy_money = planet.SpentInShop };
    }

    public recv_planet_buy_goods Handle(Player player, send_planet_buy_goods request)
    {
        var (planet, league) =
            (Holdings.RequireLord(player, request.planet_id, MapItemSort.Planet), World.Module<Leagues>().Require(player));
        // The list is built again for the planet's present level, so an offer above its stars is
        // refused like an unknown id.
        var offer = OffersAt(planet).Find(goods => goods.id == request.planet_goods_id) ?? throw new Refusal(Say.TargetGone);
        var isEffect = offer.goods_sort_id == GoodsSort.Eff;
        if (isEffect && World.Module<RunningEffects>().IsRunning(league, offer.goods_id))
        {
            throw new Refusal(Say.EffectRunsAlready);
        }

        var price = offer.need_game_money;
        // The allowance may be used up exactly. Going over it throws before Spend is called, and
        // SpentInShop grows only after Spend has returned.
        Treasuries.Spend(planet, planet.SpentInShop + price <= AllowanceAt(planet) ? price : throw new Refusal(Say.AllowanceExceeded));
        planet.SpentInShop += price;
        if (isEffect)
        {
            World.Module<LeagueShop>().StartEffect(league, player, offer.goods_id, 0);
        }
        else
        {
            foreach (var member in World.Module<Leagues>().MembersOf(league).Where(member => !member.IsCommander))
            {
                var goods = Drop.Sum([new(offer.goods_sort_id, offer.goods_id, offer.num)]);
                World.Module<Mails>().Send(member, MailKind.Gift, goods, player.Info.my_user_name);
            }
        }

        Holdings.Changed(planet);
        return new() { now_buy_money = planet.SpentInShop };
    }

    /// <summary>
    /// At level 3, for example, it is 8,000 + 3 * 2,000 = 14,000.
    /// </summary>
    private static int AllowanceAt(HoldingState planet) => LeastAllowance + (AllowancePerStar * planet.Level);

    private static List<proto_goods_info> OffersAt(HoldingState planet) =>
    [
        .. planet_offer_config.GetList().Where(row => row.Stars <= planet.Level).Select(row =>
        {
            // Only the first of the row's goods is sold. The row's id replaces the record's own,
            // because the purchase request names the offer by it.
            var offer = Drop.Sum(row.Goods)[0];
            offer.id = row.Id;
            offer.need_game_money = row.Price;
            return offer;
        }),
    ];
}
