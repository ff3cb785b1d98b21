/*
 * Runs two boards of timed errands, one for the city and one for the league. ErrandBoard.Ends
 * holds the whole state of an errand: 0 while it is on offer, its end time once started, and no
 * entry after it is collected. Requests reach a board through BoardOf, which checks access and
 * renews a board that is due, so a task may vanish between the client's list and its next request.
 * Starting an errand also plans an ErrandEnds timer, which merely updates the red point; whether
 * an errand is done is decided by comparing its end with the clock.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The errands of the city and of the league: two boards of tasks that only take time.</summary>
public sealed class Interior : Module
{
    public const int Dealt = 5, MostTasks = 7, RefreshSeconds = 6 * Calendar.Hour;

    private const int DealtToLeague = 3, MostPurchases = 5, LevelsPerLine = 4, MostLines = 4;
    private const int LeagueMoneyPerHonour = 10;

    internal static int RefreshPrice => price_config.Of("Errands");

    /// <summary>The command centre calls while an errand is done and not paid.</summary>
    public override void ShowRedPoints(Player player)
    {
        if (!player.IsCommander)
        {
            var state = player.Get<InteriorState>();
            // The league's errands stay in the player's state without a league, but do not count
            // until there is one again.
            ErrandBoard[] boards = World.Module<Leagues>().Of(player) is null ? [state.City] : [state.City, state.League];
            var done = boards.SelectMany(board => board.Ends.Values).Count(ends => ends > 0 && ends <= Clock.Now);
            World.Module<RedPoints>().Show(player, RedPointId.CityHall, done);
        }
    }

    public override void OnJoin(Player player, League league) => ShowRedPoints(player);

    public override void OnLeave(Player player, League league) => ShowRedPoints(player);

    public recv_get_build_task_list Handle(Player player, send_get_build_task_list request) => ListOf(player, request.task_type);

    public recv_build_lib_begion_task Handle(Player player, send_build_lib_begion_task request)
    {
        var (row, board) = Find(player, request.task_id);
        // Refuses a task that is not on the board, perhaps since Find has just renewed it, and one
        // that has been started already.
        if (!board.Ends.TryGetValue(row.Id, out var ends) || ends > 0)
        {
            throw new Refusal(Say.TargetGone);
        }

        // An errand that is done but not collected still has an end above 0, so it keeps its line
        // busy until its reward is taken.
        if (board.Ends.Values.Count(end => end > 0) >= LinesOf(player, row.Task_TypeId))
        {
            throw new Refusal(Say.InteriorLinesBusy);
        }

        // Clients know a running task by its first second.
        board.Ends[row.Id] = Clock.Now + row.NeedNum - 1;
        World.Plan(board.Ends[row.Id], new ErrandEnds(player.Id));
        player.Push(new recv_ref_build_task { task_list = [RecordOf(player, row, board.Ends[row.Id])] });
        return new();
    }

    /// <summary>The client has taken the row away already, so it gets the true list also with a refusal.</summary>
    public void Handle(Player player, send_build_lib_receive_goods request)
    {
        var (row, board) = Find(player, request.task_id);
        // Remove is last in the chain, so an errand leaves the board only if it is done. A second
        // request for it finds no entry, reads 0 and is refused, so the reward is paid once.
        var isDone = board.Ends.GetValueOrDefault(row.Id) is > 0 and var ends && ends <= Clock.Now && board.Ends.Remove(row.Id);
        player.Push(ListOf(player, row.Task_TypeId));
        if (!isDone)
        {
            throw new Refusal(Say.NotReachedYet);
        }

        ShowRedPoints(player);
        // The league's money is in the list for display; it goes to the league below, not to the
        // player.
        Goals.Give(player, RewardOf(player, row).Where(goods => goods.goods_sort_id != GoodsSort.LeagueGameMoney));
        if (row.LeagueHonor > 0 && World.Module<Leagues>().Of(player) is { } league)
        {
            league.AddMoney(row.LeagueHonor * LeagueMoneyPerHonour);
            World.Module<LeagueMembers>().Honour(player, row.LeagueHonor);
        }
    }

    public void Handle(Player player, send_ref_money_build_task request)
    {
        // Fetched before the payment, so that a wrong type or a missing league is refused before
        // crystals are spent.
        var board = BoardOf(player, request.task_type);
        player.Pay(GoodsSort.Money, 0, RefreshPrice);
        Renew(board, request.task_type);
        player.Push(ListOf(player, request.task_type));
    }

    public void Handle(Player player, send_buy_task_type request)
    {
        var board = BoardOf(player, request.task_type_id);
        // The price is worked out before Pay is called, so the refusal for a price of 0 leaves the
        // crystals untouched.
        player.Pay(GoodsSort.Money, 0,
            PriceOf(board, request.task_type_id) is > 0 and var price ? price : throw new Refusal(Say.NoInteriorTaskToBuy));
        board.Purchases++;
        // One more than the board holds makes Deal add a single task and leave the others alone.
        Deal(board, request.task_type_id, board.Ends.Count + 1);
        player.Push(ListOf(player, request.task_type_id));
    }

    /// <summary>One task that is done and one that runs.</summary>
    public override void FillPlayground(Player player)
    {
        var board = player.Get<InteriorState>().City;
        // This deals at least five tasks, which the indexes 0 and 1 below rely on.
        Renew(board, TaskType.Interior);
        var tasks = board.Ends.Keys.ToList();
        board.Ends[tasks[0]] = Clock.Now;
        board.Ends[tasks[1]] = Clock.Now + (task_config.GetObj(tasks[1]).NeedNum / 3);
        World.Plan(board.Ends[tasks[1]], new ErrandEnds(player.Id));
    }

    internal void OnTime(ErrandEnds timer) => ShowRedPoints(World.Find(timer.PlayerId)!);

    /// <summary>
    /// Levels 0 to 3 of the core give one line, 4 to 7 two, and from 12 on the limit of four holds.
    /// The league's board has one line.
    /// </summary>
    private static int LinesOf(Player player, sbyte type) =>
        type == TaskType.Interior ? Math.Min(MostLines, 1 + (Buildings.LevelOf(player, BuildSort.Core) / LevelsPerLine)) : 1;

    /// <summary>0 if no task can be bought.</summary>
    private static int PriceOf(ErrandBoard board, sbyte type) =>
        type == TaskType.Interior && board.Ends.Count < MostTasks && board.Purchases < MostPurchases
            ? price_config.Of("MoreErrands", board.Purchases)
            : 0;

    /// <summary>The table says what a task brings at the command centre's first level; it grows with what the centre makes.</summary>
    private static List<proto_goods_info> RewardOf(Player player, task_config task)
    {
        static int OutputAt(int level) => build_up_config.Of(BuildSort.Core, Math.Max(1, level))!.EffNum1;

        var (reward, output) = (Goals.RewardOf(task), OutputAt(Buildings.LevelOf(player, BuildSort.Core)));
        // FindAll returns a new list of the same objects, so setting num here changes the reward
        // itself. Goals.RewardOf creates them anew on each call, so the scaling does not pile up.
        foreach (var goods in reward.FindAll(goods => goods.goods_sort_id is GoodsSort.GameMoney or GoodsSort.Metal or GoodsSort.Particle))
        {
            // A reward of 100 with an output of 300 against 200 at level 1 becomes 150.
            // Multiplying first, as long, keeps the fraction until the end and avoids an overflow
            // of int on the way.
            goods.num = (int)((long)goods.num * output / OutputAt(1));
        }

        if (task.LeagueHonor > 0)
        {
            reward.Add(Goals.GoodsOf(GoodsSort.LeagueGameMoney, 0, task.LeagueHonor * LeagueMoneyPerHonour));
        }
        else
        {
            reward.AddRange(Drop.Sum(errand_config.Find(task.Id)?.Goods ?? []));
        }

        return reward;
    }

    /// <summary>
    /// The board follows from the task's own row, not from the request. Whether the task is on that
    /// board is left to the caller to check.
    /// </summary>
    private (task_config Row, ErrandBoard Board) Find(Player player, int task) =>
        task_config.Find(task) is { } row ? (row, BoardOf(player, row.Task_TypeId)) : throw new Refusal(Say.TargetGone);

    /// <summary>A board is renewed when it is next looked at.</summary>
    private ErrandBoard BoardOf(Player player, sbyte type)
    {
        Features.Require(player, FunId.isOpenInterior);
        var board = type switch
        {
            TaskType.Interior => player.Get<InteriorState>().City,
            TaskType.LeagueInterior => World.Module<Leagues>().Of(player) is null
                ? throw new Refusal(Say.JoinLeagueForTasks)
                : player.Get<InteriorState>().League,
            _ => throw new Refusal(Say.WrongInput),
        };
        // A new board has RenewsAt 0 and is therefore dealt at its first use.
        if (board.RenewsAt <= Clock.Now)
        {
            Renew(board, type);
        }

        return board;
    }

    /// <summary>What has been started stays, and there are as many as before if the player has bought some.</summary>
    private void Renew(ErrandBoard board, sbyte type)
    {
        // Taken before the tasks on offer are dropped. With seven on the city's board and one of
        // them started, that one stays and six are dealt; with three left after collecting, the
        // board is filled up to five again.
        var count = board.Ends.Count;
        board.Ends = board.Ends.Where(task => task.Value > 0).ToDictionary();
        board.RenewsAt = Clock.Now + RefreshSeconds;
        board.Purchases = 0;
        Deal(board, type, Math.Max(count, type == TaskType.Interior ? Dealt : DealtToLeague));
    }

    /// <summary>The higher its rank, the rarer a task is.</summary>
    private void Deal(ErrandBoard board, sbyte type, int count)
    {
        var others = task_config.GetList().Where(row => row.Task_TypeId == type && !board.Ends.ContainsKey(row.Id));
        // The lowest products win: rank 1 draws between 0 and 1, rank 4 between 0 and 4. If the
        // board is full already, Take gets 0 or less and deals nothing.
        foreach (var row in others.OrderBy(row => World.Random.NextDouble() * row.Rank).Take(count - board.Ends.Count).ToList())
        {
            board.Ends[row.Id] = 0;
        }
    }

    private recv_get_build_task_list ListOf(Player player, sbyte type)
    {
        var board = BoardOf(player, type);
        return new()
        {
            task_list = [.. board.Ends.OrderByDescending(task => task.Key)
                .Select(task => RecordOf(player, task_config.GetObj(task.Key), task.Value))],
            ref_time = board.RenewsAt - Clock.Now, need_money = RefreshPrice, buy_task_need_money = PriceOf(board, type),
            task_num = type == TaskType.Interior ? MostTasks : DealtToLeague, line_num = LinesOf(player, type),
        };
    }

    /// <summary>
    /// NeedNum is the duration in seconds and must be at least 1, or Clamp throws for a started
    /// task. A task of 60 seconds started at 1000 ends at 1059, so now_num begins at 60 - 59 = 1
    /// and stops at 60.
    /// </summary>
    private proto_task_info RecordOf(Player player, task_config task, int ends) => new()
    {
        task_id = task.Id, task_type_id = task.Task_TypeId, rank = task.Rank, need_num = task.NeedNum, goods_list = RewardOf(player, task),
        now_num = ends == 0 ? 0 : Math.Clamp(task.NeedNum - (ends - Clock.Now), 1, task.NeedNum), is_finish = ends > 0 && ends <= Clock.Now,
    };
}

[Saved("errand-ends")]
internal sealed record ErrandEnds(long PlayerId);

[Saved("interior")]
internal sealed class InteriorState
{
    public ErrandBoard City { get; set; } = new();

    public ErrandBoard League { get; set; } = new();
}

internal sealed class ErrandBoard
{
    /// <summary>By task: when it is done; 0 until it is started.</summary>
    public Dictionary<int, int> Ends { get; set; } = [];

    public int RenewsAt { get; set; }

    /// <summary>How many were bought since the list was renewed.</summary>
    public int Purchases { get; set; }
}
