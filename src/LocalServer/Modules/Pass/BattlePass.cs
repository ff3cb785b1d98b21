/*
 * Runs a player's battle pass from opening to payout, with the season held in PassState.Running.
 * Deeds fill task counters; claimed tasks, the daily gift and PassSales add experience through
 * AddExp, and the level is derived from that total. Opening a pass plans a PassEnds timer, and
 * OnTime then mails what is unclaimed, notes the pass in Past and clears Running. Handlers that
 * cannot work without a season call Require, which refuses the request.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// A player opens one pass at a time, and climbs it by each week's tasks and a daily gift. What he leaves unclaimed comes by mail.
/// </summary>
public sealed class BattlePass : Module
{
    private const int GiftExp = 50, AllLevels = 0;

    /// <summary>A task's <c>Day_Num</c> is the first day of its week.</summary>
    private static IEnumerable<task_config> Tasks => task_config.GetList().Where(row => row.Task_TypeId == TaskType.BattlePass);

    public override void ShowRedPoints(Player player)
    {
        var season = SeasonOf(player);
        var gift = season is not null && season.GiftDay != Clock.Today ? 1 : 0;
        // Three untaken rewards, one finished task and an open gift make 5 on the pass and 1 on
        // the gift. Without a season both are shown as 0, which clears old marks.
        var waiting = season is null ? 0 : season.Waiting().Count + Tasks.Count(task => RecordOf(player, season, task).IsClaimable());
        World.Module<RedPoints>().Show(player, RedPointId.PassGift, gift);
        World.Module<RedPoints>().Show(player, RedPointId.Pass, gift + waiting);
    }

    public override void OnDeed(Player player, Deed deed)
    {
        if (!player.IsCommander && SeasonOf(player) is { } season)
        {
            // A task counts from the start of its week and goes on counting in later weeks until
            // it is claimed. Week 3, for instance, opens two weeks after OpenedAt.
            var counting = Tasks.Where(task => Goals.Counts(task, deed) && !season.ClaimedTasks.Contains(task.Id)
                && Clock.Now >= season.OpenedAt + ((WeekOf(task) - 1) * Calendar.Week)).ToList();
            foreach (var task in counting)
            {
                // The sum is made as a long so that it cannot wrap round an int, then stops at the
                // goal: 8 of 10 plus 5 gives 10.
                season.Deeds[task.Id] = (int)Math.Min(task.NeedNum, (long)season.Deeds.GetValueOrDefault(task.Id) + deed.Times);
            }

            if (counting.Count > 0)
            {
                player.Refetch(send_get_war_order_base_info.Id);
                ShowRedPoints(player);
            }
        }
    }

    public recv_get_war_order_list Handle(Player player, send_get_war_order_list request) => new()
    {
        war_order_list =
        [
            .. war_order_config.GetList().Select(row => new proto_war_order_info
            {
                war_order_id = row.Id, state = StateOf(player, row),
                goods_list = RecordsOf(player, row.Id, PassRewards.TopLevel, isHonor: true),
            }),
        ],
    };

    public recv_open_war_order Handle(Player player, send_open_war_order request)
    {
        // While a season runs, StateOf gives Runs or Closed for any row, so this check also keeps
        // a second pass from being opened. A pass that was had before may be opened again.
        if (war_order_config.Find(request.war_order_id) is not { } row || StateOf(player, row) is PassStage.Runs or PassStage.Closed)
        {
            throw new Refusal(Say.NotPossibleNow);
        }

        // The client counts the very second of the opening to no week.
        var season = player.Get<PassState>().Running = new() { Id = row.Id, OpenedAt = Clock.Now - 1, Exp = row.UpExp };
        // Exp began at one level's worth, so the season starts at level 1. The timer carries only
        // the player's id; OnTime looks up the season itself.
        World.Plan(season.Ends, new PassEnds(player.Id));
        // Running must be set by now, or DeliverOwed would return at once and leave earlier
        // purchases waiting.
        World.Module<PassSales>().DeliverOwed(player);
        ShowRedPoints(player);
        return new();
    }

    public recv_get_war_order_base_info Handle(Player player, send_get_war_order_base_info request)
    {
        var season = Require(player);
        // Level and now_exp are two views of one total: with 100 per level, an Exp of 250 is level
        // 2 with 50 towards the next.
        return new()
        {
            war_order_id = season.Id, lv = season.Level, now_exp = season.Exp % season.Row.UpExp, max_exp = season.Row.UpExp,
            last_time = season.Ends - Clock.Now, open_time = season.OpenedAt, is_open_honor = season.IsHonor,
            war_order_goods_list =
            [
                .. Enumerable.Range(1, PassRewards.TopLevel).Select(level => new proto_war_order_goods_info
                {
                    need_lv = level, is_receive = season.FreeLevels.Contains(level), is_receive_honor = season.HonorLevels.Contains(level),
                    goods_list = RecordsOf(player, season.Id, level, isHonor: false),
                    honor_goods_list = RecordsOf(player, season.Id, level, isHonor: true),
                }),
            ],
            war_order_task_list =
            [
                .. Tasks.GroupBy(WeekOf).Select(week =>
                    new proto_war_order_task_info
                    {
                        open_week = week.Key, task_list = [.. week.Select(task => RecordOf(player, season, task))],
                    }),
            ],
        };
    }

    public recv_receive_war_order_goods Handle(Player player, send_receive_war_order_goods request)
    {
        // A season that has ended, or a different one, is answered with is_over instead of a
        // refusal.
        if (SeasonOf(player) is not { } season || season.Id != request.war_order_id)
        {
            return new() { is_over = true };
        }

        // Levels start at 1, so 0 is free to mean all: it takes what waits on both lines, whatever
        // is_honor says. Otherwise level and line must both match.
        var wanted = season.Waiting().FindAll(reward => request.goods_lv == AllLevels || reward == (request.goods_lv, request.is_honor));
        if (wanted.Count == 0)
        {
            throw new Refusal(season.Claimed(request.is_honor).Contains(request.goods_lv) ? Say.Claimed : Say.NotReachedYet);
        }

        Goals.Give(player, Drop.Sum(GoodsOf(season, wanted)));
        // Marked only after Give has returned, so that if it throws, the rewards can still be
        // claimed.
        wanted.ForEach(reward => season.Claimed(reward.IsHonor).Add(reward.Level));
        ShowRedPoints(player);
        return new();
    }

    public recv_receive_war_order_task_goods Handle(Player player, send_receive_war_order_task_goods request)
    {
        var season = Require(player);
        // An unknown id leaves task null. Claim must not return in that case, because the next
        // step reads active_num unchecked.
        var task = Tasks.FirstOrDefault(task => task.Id == request.task_id) is { } row ? RecordOf(player, season, row) : null;
        Goals.Claim(player, task, season.ClaimedTasks);
        AddExp(player, season, task!.active_num);
        return new();
    }

    public recv_receive_war_order_gift_goods Handle(Player player, send_receive_war_order_gift_goods request)
    {
        var season = Require(player);
        // GiftDay belongs to the season, so a newly opened pass has its own gift even on a day
        // when the last one's was taken.
        if (season.GiftDay == Clock.Today)
        {
            throw new Refusal(Say.Claimed);
        }

        season.GiftDay = Clock.Today;
        new Bundle(gift_config.Of("PassDaily")).Give(player);
        AddExp(player, season, GiftExp);
        return new();
    }

    internal static PassSeason? SeasonOf(Player player) => player.Get<PassState>().Running;

    internal static PassSeason Require(Player player) => SeasonOf(player) ?? throw new Refusal(Say.NotPossibleNow);

    internal void AddExp(Player player, PassSeason season, int exp)
    {
        // Experience stops at exactly the top level, so Level never passes TopLevel through here
        // and each level has its reward row.
        season.Exp = Math.Min(season.Exp + exp, PassRewards.TopLevel * season.Row.UpExp);
        player.Push(new recv_ref_war_order_exp { exp = season.Exp });
        ShowRedPoints(player);
    }

    internal void OnTime(PassEnds timer)
    {
        // The season may have been replaced since the timer was planned; one whose end still lies
        // ahead is left alone.
        if (World.Find(timer.PlayerId) is not { } player || SeasonOf(player) is not { } season || season.Ends > Clock.Now)
        {
            return;
        }

        // Tasks that are done raise the last levels first.
        var tasks = Tasks.Select(task => RecordOf(player, season, task)).Where(task => task.IsClaimable()).ToList();
        // With 100 per level, 980 plus 40 from tasks reaches level 10, whose rewards then appear
        // in Waiting and join the mail.
        AddExp(player, season, tasks.Sum(task => task.active_num));
        var left = GoodsOf(season, season.Waiting()).Concat(tasks.SelectMany(task => task.goods_list).Select(Drop.Of));
        World.Module<Mails>().Reward(player, left, $"war_order_config_name_{season.Id}");

        var state = player.Get<PassState>();
        state.Past.Add(season.Id);
        state.Running = null;
        player.Refetch(send_get_war_order_list.Id);
        ShowRedPoints(player);
    }

    /// <summary>
    /// Days 1 to 7 are week 1 and day 8 begins week 2.
    /// </summary>
    private static int WeekOf(task_config task) => ((task.Day_Num - 1) / 7) + 1;

    private static IEnumerable<Drop> GoodsOf(PassSeason season, List<(int Level, bool IsHonor)> rewards) =>
        rewards.SelectMany(reward => PassRewards.Of(season.Id, reward.Level, reward.IsHonor));

    private static List<proto_goods_info> RecordsOf(Player player, int pass, int level, bool isHonor) =>
        new Bundle(PassRewards.Of(pass, level, isHonor)).Records(player);

    /// <summary>
    /// A task without an entry in Deeds counts as 0. Its active_num is the experience that claiming
    /// it adds to the pass.
    /// </summary>
    private static proto_task_info RecordOf(Player player, PassSeason season, task_config row)
    {
        var task = Goals.Claimable(player, row, season.ClaimedTasks, season.Deeds.GetValueOrDefault(row.Id));
        task.active_num = row.ActiveNum;
        return task;
    }

    /// <summary>
    /// The order decides: a running season comes first and closes all other passes, even those had
    /// before. Only without one do the unlocked feature and then Past matter.
    /// </summary>
    private static sbyte StateOf(Player player, war_order_config row) =>
        SeasonOf(player) is { } season ? (season.Id == row.Id ? PassStage.Runs : PassStage.Closed)
        : !Features.Has(player, FunId.isOpenBattlePass) ? PassStage.Closed
        : player.Get<PassState>().Past.Contains(row.Id) ? PassStage.HadBefore
        : PassStage.Fresh;
}
