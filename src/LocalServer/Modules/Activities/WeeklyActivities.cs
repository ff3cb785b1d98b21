/*
 * Builds the weekly activity lists on request from the fixed plans, the player's scores and the
 * week's Taken counts, which are the only state written here. Claims, exchanges and purchases pass
 * through Take. Product orders pass through CheckOrder and then Deliver. Both paths end in Give,
 * which hands over the goods, raises the count and sends the tabs again. StateOf alone decides
 * what can be taken, so the lists, the marks on the tabs and the checks before a handover agree.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Lists the week's activities, and hands out and sells what they offer. <see cref="ActivityScores"/> counts for them.</summary>
public sealed class WeeklyActivities : Module, IProductSeller
{
    /// <summary>
    /// First throws if no plan has this kind, so the plans must hold one.
    /// </summary>
    private static ActivityPlan MoneySale => ActivityPlan.All.First(plan => plan.Kind == ActivityKind.MoneySale);

    private ActivityScores Scores => World.Module<ActivityScores>();

    public override void OnNewDay(Player player) => player.Push(TabsOf(player));

    public recv_get_activity_type_list Handle(Player player, send_get_activity_type_list request) => TabsOf(player);

    public recv_get_activity_list Handle(Player player, send_get_activity_list request) =>
        ListOf(player, Require(player, request.activity_id));

    public void Handle(Player player, send_activity_data_receive_goods request) =>
        Take(player, request.activity_id, request.activity_list_id, isSale: false);

    public void Handle(Player player, send_activity_data_buy_shop request) =>
        Take(player, request.activity_id, request.activity_list_id, isSale: true);

    public bool Sells(pay_game_config product) => MoneySale.Entries.Any(entry => entry.Product == product.Id);

    public void CheckOrder(Player player, Order order)
    {
        if (StateOf(player, Scores.WeekOf(player), MoneySale, PlaceOf(order)) != ActivityState.Ready)
        {
            throw new Refusal(Say.BoughtAlready);
        }
    }

    public void Deliver(Player player, Order order) => Give(player, MoneySale, PlaceOf(order));

    /// <summary>An open window answers the list of tabs by asking for its chosen one again.</summary>
    internal void Tell(Player player)
    {
        player.Push(TabsOf(player));
        World.Module<ActivityNews>().Show(player);
    }

    /// <summary>
    /// Counts plans, not entries: three rewards ready under one tab add 1.
    /// </summary>
    internal int Waiting(Player player) => PlansOf(player).Count(plan => HasReward(player, plan));

    /// <summary>What the player has earned in a week and not claimed.</summary>
    internal IEnumerable<Drop> LeftIn(Player player, ActivityWeek week) =>
        ActivityPlan.All.SelectMany(plan => Rewards(player, week, plan)).SelectMany(GoodsOf);

    /// <summary>
    /// Gives -1 for a product that is not in the plan, and Give would then fail on the index.
    /// Orders must therefore be for products that Sells accepts.
    /// </summary>
    private static int PlaceOf(Order order) => Array.FindIndex(MoneySale.Entries, entry => entry.Product == order.ProductId);

    /// <summary>
    /// Decides what Need means. For stock it is how many times the entry can be taken in the week;
    /// for other plans it is the score or, in rankings, the last place that the entry covers.
    /// </summary>
    private static bool IsStock(ActivityPlan plan) => ActivityKind.IsSale(plan.Kind) || plan.Kind == ActivityKind.Exchange;

    /// <summary>
    /// Require searches this list too, so a player without the feature neither sees the draw's tab
    /// nor gets its list or goods.
    /// </summary>
    private static IEnumerable<ActivityPlan> PlansOf(Player player) =>
        ActivityPlan.All.Where(plan => plan.Kind != ActivityKind.Draw || Features.Has(player, FunId.isOpenCard));

    private static ActivityPlan Require(Player player, int id) =>
        PlansOf(player).FirstOrDefault(plan => plan.Kind == id) ?? throw new Refusal(Say.TargetGone);

    /// <summary>
    /// The key holds the entry's position: the second entry of a kind 4 plan would be "4/1".
    /// Reordering a plan's entries during a week would attach the counts to other entries.
    /// </summary>
    private static string KeyOf(ActivityPlan plan, int place) => $"{plan.Kind}/{place}";

    private static int TimesTaken(ActivityWeek week, ActivityPlan plan, int place) => week.Taken.GetValueOrDefault(KeyOf(plan, place));

    /// <summary>
    /// Done is tested first, so a claimed reward does not become Ready again. Stock with a Need of
    /// 3 is Ready after 0 to 2 takings and Done after 3. A score reward with a Need of 50 is Closed
    /// at 49, Ready at 50 and Done after one claim. A ranking entry that is not stock never becomes
    /// Ready, so it cannot be claimed through Take.
    /// </summary>
    private sbyte StateOf(Player player, ActivityWeek week, ActivityPlan plan, int place) =>
        TimesTaken(week, plan, place) >= (IsStock(plan) ? plan.Entries[place].Need : 1) ? ActivityState.Done
        : IsStock(plan) || (!ActivityKind.IsRanking(plan.Kind) && Scores.Of(player, week, plan.Counts) >= plan.Entries[place].Need)
        ? ActivityState.Ready
        : ActivityState.Closed;

    /// <summary>
    /// Stock counts as no reward. Otherwise unsold goods would mark their tab and be listed by
    /// LeftIn as earned.
    /// </summary>
    private IEnumerable<activity_reward_config> Rewards(Player player, ActivityWeek week, ActivityPlan plan) =>
        IsStock(plan) ? [] : plan.Entries.Where((_, place) => StateOf(player, week, plan, place) == ActivityState.Ready);

    private bool HasReward(Player player, ActivityPlan plan) => Rewards(player, Scores.WeekOf(player), plan).Any();

    private void Take(Player player, int id, int place, bool isSale)
    {
        var plan = Require(player, id);
        // The place comes from the request and is used as an index below, so its range is tested
        // first. The money sale is refused because its goods leave through Deliver, and isSale
        // keeps each of the two requests to its own kinds of plan.
        if (place < 0 || place >= plan.Entries.Length || plan == MoneySale || isSale != ActivityKind.IsSale(plan.Kind))
        {
            throw new Refusal(Say.TargetGone);
        }

        // The current list goes out before the refusal, so that the window can show the state that
        // caused it.
        if (StateOf(player, Scores.WeekOf(player), plan, place) is var state and not ActivityState.Ready)
        {
            player.Push(ListOf(player, plan));
            throw new Refusal(state == ActivityState.Done ? Say.Claimed : Say.NotReachedYet);
        }

        // Payment comes before the goods, so if Pay throws, Give is not reached and nothing is
        // counted.
        foreach (var cost in plan.Entries[place].Cost)
        {
            player.Pay(cost.Sort, cost.Id, cost.Num);
        }

        Give(player, plan, place);
        player.Push(ListOf(player, plan));
    }

    /// <summary>
    /// Checks nothing itself: callers must have found the entry Ready, in Take or through
    /// CheckOrder.
    /// </summary>
    private void Give(Player player, ActivityPlan plan, int place)
    {
        new Bundle(GoodsOf(plan.Entries[place])).Give(player);
        var week = Scores.WeekOf(player);
        // The count must rise before Tell, since the marks on the tabs are worked out from it.
        week.Taken[KeyOf(plan, place)] = TimesTaken(week, plan, place) + 1;
        Tell(player);
    }

    /// <summary>
    /// An entry with a product takes its goods from the product's own row, and its own Goods are
    /// not handed out.
    /// </summary>
    private static IReadOnlyList<Drop> GoodsOf(activity_reward_config entry) =>
        entry.Product > 0 ? pay_game_config.GetObj(entry.Product).Goods : entry.Goods;

    /// <summary>
    /// Both ids are the plan's kind, which is what Require looks for when the client asks for a
    /// tab's list.
    /// </summary>
    private recv_get_activity_type_list TabsOf(Player player) => new()
    {
        activity_list =
        [
            .. PlansOf(player).Select(plan => new proto_activity_type_info
            {
                id = plan.Kind, active_type_id = plan.Kind, is_have = HasReward(player, plan),
                name = Words.KeyOf(plan.Name), info = Words.KeyOf(plan.Info),
                begin_time = World.Calendar.WeekEnds - Calendar.Week, end_time = World.Calendar.WeekEnds,
            }),
        ],
    };

    private recv_get_activity_list ListOf(Player player, ActivityPlan plan) => new()
    {
        active_list = [.. plan.Entries.Select((_, place) => RecordOf(player, plan, place))],
        my_rank = ActivityKind.IsRanking(plan.Kind) ? Scores.RankOf(player, plan) : 0, my_value = Scores.Of(player, plan.Counts),
    };

    private proto_activity_info RecordOf(Player player, ActivityPlan plan, int place)
    {
        var (entry, week) = (plan.Entries[place], Scores.WeekOf(player));
        var taken = TimesTaken(week, plan, place);
        var goods = GoodsOf(entry);
        // A ranking entry starts one place after the previous entry ends, so entries must be in
        // rising order of Need. Needs of 1, 3 and 10 are shown as "1", "2–3" and "4–10". Elsewhere
        // first equals Need and a single number is shown.
        var first = ActivityKind.IsRanking(plan.Kind) ? (place == 0 ? 1 : plan.Entries[place - 1].Need + 1) : entry.Need;
        var records = new Bundle(goods).Records(player, isPast: taken > 0);
        // Ships and heroes are named after their first goods, so entries of these kinds need at
        // least one.
        var name = plan.Kind switch
        {
            ActivityKind.Ship => $"rig_sort_config_strname_{rig_config.GetObj(goods[0].Id).RigSortId}",
            ActivityKind.Hero => $"hero_config_name_{records[0].goods_id}",
            _ => Words.KeyOf(entry.Name),
        };
        var value = name.Length > 0 ? name : first < entry.Need ? $"{first}–{entry.Need}" : $"{entry.Need}";
        // The score shown stops at Need. With a Need of 5 and 2 taken, last_num is 3. An entry
        // without a cost has a price of 0.
        return new()
        {
            id = place, state = StateOf(player, week, plan, place), parameter_list = [new() { name = value, is_no_key = name.Length == 0 }],
            now_activity_num = Math.Min(entry.Need, Scores.Of(player, plan.Counts)), need_activity_num = entry.Need,
            goods_list = records, need_list = Drop.Sum(entry.Cost),
            rig_big_pic = plan.Kind == ActivityKind.Ship ? rig_config.GetObj(goods[0].Id).BigPic : "",
            pay_info = new() { pay_game_id = entry.Product },
            price = entry.Cost.FirstOrDefault().Num, old_price = shop_config.PriceOf(entry.Goods), price_goods_sort = GoodsSort.Money,
            max_num = entry.Need, now_num = taken, last_num = Math.Max(0, entry.Need - taken),
        };
    }
}
