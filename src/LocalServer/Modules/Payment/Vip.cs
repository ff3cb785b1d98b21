/*
 * Keeps VIP experience and everything that follows from it. Experience is handed out as goods of
 * the sort VipExp, which Keep adds up and turns into the level, the next threshold and the build
 * lines. On top of that, each level has a free gift and may have a pack for money, and experience
 * can be collected once a day. VipState remembers the gifts taken and the run of days, while
 * bought packs are read from the paid orders.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>VIP levels. Their experience comes with every purchase, and each day for free: the more days in a row, the more.</summary>
public sealed class Vip : Module, IProductSeller
{
    private const int FirstDayExp = 20, MoreEachDay = 10, MostDayExp = 100, PlaygroundExp = 1000;

    /// <summary>
    /// VipLv is the lowest level that may buy the pack; 0 marks products that are not sold here.
    /// </summary>
    public bool Sells(pay_game_config product) => product.VipLv > 0;

    public void CheckOrder(Player player, Order order)
    {
        // Each pack is sold once per player, whatever the order's ToolId. A level that is too low
        // is reported first.
        if (player.Info.vip_lv < order.Product.VipLv || Payments.HasBought(player, order.ProductId))
        {
            throw new Refusal(player.Info.vip_lv < order.Product.VipLv ? Say.NotReachedYet : Say.BoughtAlready);
        }
    }

    public void Deliver(Player player, Order order)
    {
        // The product's VIP experience is not given here: Payments adds it after this returns.
        new Bundle(order.Product.Goods).Give(player);
        player.Refetch(send_get_vip_info.Id);
    }

    public recv_get_vip_info Handle(Player player, send_get_vip_info request)
    {
        var days = DaysInRow(player);
        return new()
        {
            vip_lv = player.Info.vip_lv, vip_exp = player.Info.now_vip_exp, max_vip_lv = (short)vip_function_config.TopLevel,
            vip_list = [.. Enumerable.Range(0, vip_function_config.TopLevel + 1).Select(level => RecordOf(player, level))],
            is_receive_day_vip = player.Get<VipState>().LastDay == Clock.Today, login_day = days, next_day_vip_exp = ExpOfDay(days + 1),
        };
    }

    public recv_re_vip_goods Handle(Player player, send_re_vip_goods request)
    {
        // Gifts of lower levels stay open, level 0 included, so a player who skipped some can
        // still collect them one by one.
        if (request.vip_lv < 0 || request.vip_lv > player.Info.vip_lv)
        {
            throw new Refusal(Say.NotReachedYet);
        }

        if (!player.Get<VipState>().Claimed.Add(request.vip_lv))
        {
            throw new Refusal(Say.Claimed);
        }

        FreeGift(request.vip_lv).Give(player);
        return new();
    }

    public recv_get_day_vip Handle(Player player, send_get_day_vip request)
    {
        // All three are read before anything changes: the level because the experience given below
        // may raise it, and old_vip_lv must report the former one. After three days in a row up to
        // yesterday, days is 4, which gives 50 now and promises 60 for tomorrow.
        var (state, days, level) = (player.Get<VipState>(), DaysInRow(player), player.Info.vip_lv);
        if (state.LastDay == Clock.Today)
        {
            throw new Refusal(Say.Claimed);
        }

        // Both fields belong together: DaysInRow is the length of the run that ended on LastDay.
        state.LastDay = Clock.Today;
        state.DaysInRow = days;
        player.Give(GoodsSort.VipExp, 0, ExpOfDay(days));
        return new()
        {
            day_vip_exp = ExpOfDay(days), login_day = days, next_day_vip_exp = ExpOfDay(days + 1), old_vip_lv = level,
            new_vip_lv = player.Info.vip_lv,
        };
    }

    /// <summary>
    /// The new day opens the daily experience again and may change the run of days that the window
    /// shows.
    /// </summary>
    public override void OnNewDay(Player player) => player.Refetch(send_get_vip_info.Id);

    public override void Enter(Player player) => player.Info.next_vip_exp = NextExp(player.Info.vip_lv);

    public override void FillPlayground(Player player) => player.Give(GoodsSort.VipExp, 0, PlaygroundExp);

    /// <summary>
    /// True means that the goods are dealt with here; other sorts get false and are left alone.
    /// </summary>
    public override bool Keep(Player player, sbyte sort, int id, int num)
    {
        if (sort != GoodsSort.VipExp)
        {
            return false;
        }

        var (info, level) = (player.Info, player.Info.vip_lv);
        // Summed as long, so a huge gain stops at int.MaxValue instead of wrapping round, and a
        // negative num cannot take the total below 0.
        info.now_vip_exp = (int)Math.Clamp((long)info.now_vip_exp + num, 0, int.MaxValue);
        // Takes the last row whose Exp is reached, which relies on the table being in rising
        // order. The level is worked out afresh, so it falls if experience does, and is 0 if no
        // row is reached.
        info.vip_lv = (short)(vip_function_config.GetList().LastOrDefault(row => row.Exp <= info.now_vip_exp)?.VipLv ?? 0);
        info.next_vip_exp = NextExp(info.vip_lv);
        // Must follow the new vip_lv, which Privileges.Of reads.
        info.now_build_line = Privileges.Of(player, Privilege.BuildLines);
        Fleets.Regroup(player);

        // A higher level gives more tries a day.
        if (info.vip_lv != level && player.IsOnline)
        {
            World.Each(module => module.ShowRedPoints(player));
        }

        return true;
    }

    public override int? Count(Player player, sbyte sort, int id) => sort == GoodsSort.VipExp ? player.Info.now_vip_exp : null;

    /// <summary>
    /// At the top level there is no next one, so its own threshold is returned.
    /// </summary>
    private static int NextExp(int level) => vip_function_config.Of(Math.Min(level + 1, vip_function_config.TopLevel))!.Exp;

    /// <summary>
    /// Day 1 gives 20, day 2 gives 30, and from day 9 on it stays at 100.
    /// </summary>
    private static int ExpOfDay(int daysInRow) => Math.Min(FirstDayExp + ((daysInRow - 1) * MoreEachDay), MostDayExp);

    /// <summary>
    /// A level without a row gives an empty bundle.
    /// </summary>
    private static Bundle FreeGift(int level) => new(vip_level_config.Find(level)?.Goods ?? []);

    private static proto_vip_info RecordOf(Player player, int level)
    {
        // Level 0 lists what everybody has, so that the next can be compared with it.
        var held = Enum.GetValues<Privilege>().Where(privilege => Privileges.At(level, privilege) > 0).ToArray();
        // Without the check for level 0, that level would match any product whose VipLv is 0.
        var product = pay_game_config.GetList().FirstOrDefault(row => level > 0 && row.VipLv == level);
        // id_list and num_list belong together by position: both come from held in the same order,
        // so any filter or sorting must apply to both.
        return new()
        {
            vip_lv = (short)level, need_vip_exp = vip_function_config.Of(level)?.Exp ?? 0,
            id_list = [.. held.Select(privilege => (sbyte)privilege)],
            num_list = [.. held.Select(privilege => (float)Privileges.At(level, privilege))],
            is_receive = player.Get<VipState>().Claimed.Contains(level), goods_list = FreeGift(level).Records(player),
            pay_info = product is null ? null : new Bundle(product.Goods).Offer(player, product, Payments.HasBought(player, product.Id)),
        };
    }

    /// <summary>With today, whether its experience is collected or not.</summary>
    private int DaysInRow(Player player) => player.Get<VipState>() is var state && state.LastDay == Clock.Today ? state.DaysInRow
        : state.LastDay == Clock.Today - 1 ? state.DaysInRow + 1
        : 1;
}

[Saved("vip")]
internal sealed class VipState
{
    /// <summary>Levels whose free gift is taken.</summary>
    public HashSet<int> Claimed { get; set; } = [];

    /// <summary>The last day whose experience was collected.</summary>
    public int LastDay { get; set; }

    /// <summary>
    /// Out of date once a day is missed; Vip.DaysInRow works out the present run, which then starts
    /// again at 1.
    /// </summary>
    public int DaysInRow { get; set; }
}
