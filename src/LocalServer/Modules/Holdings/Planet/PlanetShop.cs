using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The lord buys for the whole league with the planet's money: every member gets the goods by mail.</summary>
public sealed class PlanetShop : Module
{
    private const int AllowancePerStar = 2_000, LeastAllowance = 8_000;

    /// <summary>Each with the stars that the planet needs for it.</summary>
    private static readonly (int Stars, Drop Goods, int Price)[] Offers =
    [
        (1, new(GoodsSort.Eff, GoodsIdEum.FreeGather, 1), 5_000),
        (1, new(GoodsSort.Item, GoodsIdEum.Repair, 1), 500),
        (1, new(GoodsSort.Item, 200, 1), 600),
        (1, new(GoodsSort.Item, 54, 1), 1_500),
        (1, new(GoodsSort.Item, 57, 1), 1_500),
        (1, new(GoodsSort.Item, 203, 1), 1_200),
        (1, new(GoodsSort.Item, GoodsIdEum.ManorExp, 1), 4_000),
        (1, new(GoodsSort.Item, 201, 1), 6_000),
        (3, new(GoodsSort.Item, 23, 1), 5_000),
        (4, new(GoodsSort.Item, 41, 1), 9_000),
        (6, new(GoodsSort.Item, 205, 1), 10_000),
        (8, new(GoodsSort.Item, 202, 1), 22_000),
    ];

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
        var offer = OffersAt(planet).Find(goods => goods.id == request.planet_goods_id) ?? throw new Refusal(Say.TargetGone);
        var isEffect = offer.goods_sort_id == GoodsSort.Eff;
        if (isEffect && World.Module<LeagueShop>().IsRunning(offer.goods_id, league))
        {
            throw new Refusal(Say.EffectRunsAlready);
        }

        var price = offer.need_game_money;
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

    private static int AllowanceAt(HoldingState planet) => LeastAllowance + (AllowancePerStar * planet.Level);

    private static List<proto_goods_info> OffersAt(HoldingState planet) =>
    [
        .. Offers.Where(offer => offer.Stars <= planet.Level).Select((offer, place) => new proto_goods_info
        {
            id = place + 1, goods_sort_id = offer.Goods.Sort, goods_id = (short)offer.Goods.Id, num = offer.Goods.Num,
            need_game_money = offer.Price,
        }),
    ];
}
