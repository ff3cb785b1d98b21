/*
 * Keeps two balances per camp for each player: fame, held in three fields of his record, and
 * marks, held in the saved CampMarks. Keep and Count answer for both as sorts of goods and decline
 * other sorts. The shop asks for a minimum of fame, which a purchase doesn't use up, and takes its
 * price in the marks of the same camp.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>A player's fame with each camp, the marks that the camps pay in, and the shops that take them.</summary>
public sealed class Reputation : Module
{
    /// <summary>
    /// Comes in table order, by which Wanted pairs drawn outlaws with camps.
    /// </summary>
    internal static IEnumerable<sbyte> CampIds => world_camp_config.GetList().Select(camp => camp.Id);

    /// <summary>The sort of goods in which a camp pays.</summary>
    internal static sbyte MarksOf(int camp) => (sbyte)(GoodsSort.CampMoney1 + camp - 1);

    /// <summary>Fame stands in the player's record, by which clients colour a camp's things on the map.</summary>
    internal static int FameOf(Player player, int camp) => player.Info.FameWith(camp);

    public override void FillPlayground(Player player)
    {
        foreach (var camp in CampIds)
        {
            // Camps 1, 2 and 3 get 4700, 2400 and 100 fame, and 1500, 750 and 500 marks.
            player.Give(GoodsSort.Fame, camp, 4700 - (2300 * (camp - 1)));
            player.Give(MarksOf(camp), 0, 1500 / camp);
        }
    }

    /// <summary>The id of fame is its camp; fame without one counts with the player's own.</summary>
    public override bool Keep(Player player, sbyte sort, int id, int num)
    {
        // Count doubles as the test of whether the sort belongs here: null leaves it to others,
        // with nothing changed.
        if (Count(player, sort, id) is not { } held)
        {
            return false;
        }

        if (sort == GoodsSort.Fame)
        {
            // Adding as long keeps a huge num from wrapping round before the clamp. A loss greater
            // than the balance ends at 0.
            SetFame(player.Info, CampMeant(player, id), (int)Math.Clamp((long)held + num, 0, Fame.Most));
        }
        else
        {
            player.Get<CampMarks>().BySort[sort] = (int)Math.Clamp((long)held + num, 0, int.MaxValue);
        }

        return true;
    }

    /// <summary>
    /// Marks that were never earned count as 0, not as null, or Keep would refuse the first ones.
    /// </summary>
    public override int? Count(Player player, sbyte sort, int id) => sort switch
    {
        GoodsSort.Fame => FameOf(player, CampMeant(player, id)),
        >= GoodsSort.CampMoney1 and <= GoodsSort.CampMoney3 => player.Get<CampMarks>().BySort.GetValueOrDefault(sort),
        _ => null,
    };

    public recv_get_world_camp_info_list Handle(Player player, send_get_world_camp_info_list request)
    {
        // The list has no room for it.
        player.Push(new recv_ref_user_info { ref_list = [new() { key = "world_camp_id", value = $"{player.Get<CampState>().Camp}" }] });
        return new()
        {
            world_camp_list =
            [
                .. CampIds.Select(camp => new proto_world_camp_info { world_camp_id = camp, good_num = FameOf(player, camp) }),
            ],
        };
    }

    public recv_world_camp_shop_list Handle(Player player, send_world_camp_shop_list request) => new()
    {
        last_time = Clock.TodayEnds - Clock.Now,
        world_shop_list =
        [
            .. CampIds.Select(camp => new proto_world_camp_shop_info
            {
                world_camp_id = camp, money = player.Count(MarksOf(camp), 0),
                shop_list = [.. camp_shop_config.GetList().Where(row => row.World_Camp_Id == camp).Select(row => RecordOf(player, row))],
            }),
        ],
    };

    public recv_buy_world_shop Handle(Player player, send_buy_world_shop request)
    {
        var camp = request.world_camp_id;
        // Fame is checked for the camp in the request but the price is taken for the camp of the
        // row, so both must be the same.
        if (camp_shop_config.Find(request.id) is not { } row || row.World_Camp_Id != camp)
        {
            throw new Refusal(Say.TargetGone);
        }

        if (FameOf(player, camp) < row.Fame)
        {
            throw new Refusal(Say.FameTooLow);
        }

        // Sold before the reply is built, so that it shows the marks and the stock that are left.
        StockOf(player).Sell(WareOf(row), request.num);
        return new() { world_camp_id = camp, money = player.Count(MarksOf(camp), 0), shop_info = RecordOf(player, row) };
    }

    private static void SetFame(proto_user_info info, int camp, int fame)
    {
        info.trade_good = camp == 1 ? fame : info.trade_good;
        info.free_good = camp == 2 ? fame : info.free_good;
        info.holy_good = camp == 3 ? fame : info.holy_good;
    }

    /// <summary>
    /// A player whose camp is 0 counts as one of camp 1.
    /// </summary>
    private static int CampMeant(Player player, int id) => id > 0 ? id : Math.Max(1, (int)player.Get<CampState>().Camp);

    private static Ware WareOf(camp_shop_config row) =>
        new(row.Id, row.Goods[0], MarksOf(row.World_Camp_Id), row.Price, row.Limit);

    private ShopStock StockOf(Player player) => new(player, "camps", Clock.Today);

    private proto_shop_info RecordOf(Player player, camp_shop_config row)
    {
        var record = StockOf(player).Record(WareOf(row));
        // The fame that the ware requires travels in timer_num.
        record.timer_num = row.Fame;
        return record;
    }
}

[Saved("camp-marks")]
internal sealed class CampMarks
{
    /// <summary>
    /// The key is the sort of goods from MarksOf, not the camp's id.
    /// </summary>
    public Dictionary<int, int> BySort { get; set; } = [];
}
