/*
 * Keeps a player's progress on daily tasks and answers the task window. Deeds raise the counters
 * in DailyTaskState; claiming a finished task pays its goods and puts its id into Claimed, and the
 * active points are summed from those ids and decide which boxes can be opened. Achievements keep
 * only their claimed ids, which also unlock the next link of a chain. The messages are built anew
 * from the tables and these states at each call, so a change must be stored before Tell or
 * ShowRedPoints runs.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The two lists of the task window: the daily tasks with their three boxes, and the achievements.</summary>
public sealed class TaskLists : Module
{
    /// <summary>The table says what a daily task pays a command centre of this level.</summary>
    private const int LevelOfTable = 10;

    /// <summary>
    /// The counters and claims start empty after midnight, so the whole daily list is sent again.
    /// </summary>
    public override void OnNewDay(Player player) => Tell(player, task => task.task_type_id == TaskType.Daily);

    /// <summary>
    /// Adds the claimable tasks to the unopened boxes whose points are reached. With two such tasks
    /// and one such box the red point gets 3.
    /// </summary>
    public override void ShowRedPoints(Player player) => World.Module<RedPoints>().Show(player, RedPointId.Tasks,
        Dailies(player).Concat(Achievements(player)).Count(RecordRules.IsClaimable) + BoxesOf(player)
            .Count(box => !box.is_get && PointsOf(player) >= box.need_active));

    public override void FillPlayground(Player player)
    {
        var today = player.Get<DailyTaskState>();
        foreach (var (place, task) in DailyRows(player).Index())
        {
            // The first six tasks are filled and the rest stand halfway, rounded down: a need of 5
            // gives 2, a need of 1 gives 0.
            today.Done[task.Id] = place < 6 ? task.NeedNum : task.NeedNum / 2;
        }

        // Four of the six filled tasks count as claimed, which also yields their points for the
        // boxes.
        today.Claimed = [.. DailyRows(player).Take(4).Select(task => task.Id)];
    }

    public recv_task_list Handle(Player player, send_task_list request) => request.task_type_id switch
    {
        TaskType.Daily => new() { task_list = Dailies(player), task_active_list = BoxesOf(player) },
        TaskType.Achieve => new() { task_list = Achievements(player) },
        _ => throw new Refusal(Say.WrongInput),
    };

    public recv_receive_active Handle(Player player, send_receive_active request)
    {
        // A box is named by its points, which must match a table row exactly.
        var box = BoxesOf(player).Find(box => box.need_active == request.active_num) ?? throw new Refusal(Say.WrongInput);
        if (box.is_get || PointsOf(player) < box.need_active)
        {
            throw new Refusal(box.is_get ? Say.Claimed : Say.NotReachedYet);
        }

        Goals.Give(player, box.goods_list);
        // Must come before ShowRedPoints, or the box just opened would still be counted.
        player.Get<DailyTaskState>().BoxesOpened.Add(box.need_active);
        ShowRedPoints(player);
        return new();
    }

    public override void OnDeed(Player player, Deed deed)
    {
        if (player.IsCommander)
        {
            return;
        }

        var done = player.Get<DailyTaskState>().Done;
        foreach (var task in task_config.OfType(TaskType.Daily).Where(task => Goals.Counts(task, deed)))
        {
            // Added as long, so that a huge deed cannot overflow before the cap. With a need of 5,
            // 3 done and 4 more, the counter stops at 5.
            done[task.Id] = (int)Math.Min(task.NeedNum, (long)done.GetValueOrDefault(task.Id) + deed.Times);
        }

        // Achievements of the same sort are sent too, though they have no counter in Done.
        Tell(player, task => task.task_sort_id == deed.Sort && !task.is_receive);
    }

    internal void Claim(Player player, task_config row)
    {
        // Gives null if the row is not listed now, as with a locked task or an achievement that is
        // claimed already.
        var task = Dailies(player).Concat(Achievements(player)).FirstOrDefault(task => task.task_id == row.Id);
        Goals.Claim(player, task,
            row.Task_TypeId == TaskType.Daily ? player.Get<DailyTaskState>().Claimed : player.Get<AchievementState>().Claimed);
        // The lists are rebuilt after the claim. A daily task comes back as claimed, while a
        // claimed achievement has left its list and the one that follows it is sent instead.
        Tell(player, other => other.task_id == row.Id || task_config.GetObj(other.task_id).FrontTaskId == row.Id);
        player.Did(TaskSort.ClaimTask, row.Task_TypeId);
    }

    /// <summary>
    /// Keeps the table's order, on which FillPlayground relies when it picks tasks by place.
    /// </summary>
    private static IEnumerable<task_config> DailyRows(Player player) =>
        task_config.OfType(TaskType.Daily).Where(task => Features.IsOpen(player, task));

    private static List<proto_task_info> Dailies(Player player)
    {
        var (today, level) = (player.Get<DailyTaskState>(), Buildings.LevelOf(player, BuildSort.Core));
        return
        [
            .. DailyRows(player).Select(row =>
            {
                var task = Goals.Claimable(player, row, today.Claimed, today.Done.GetValueOrDefault(row.Id));
                // Scales the pay by the level of the core: level 5 pays half of the table's
                // amount, level 20 double. The goods are changed in place, so they must belong to
                // this message alone.
                task.goods_list.ForEach(goods => goods.num = goods.num * level / LevelOfTable);
                task.active_num = row.ActiveNum;
                return task;
            }),
        ];
    }

    /// <summary>The player's achievements: of each chain the first that is not claimed.</summary>
    private static List<proto_task_info> Achievements(Player player)
    {
        var claimed = player.Get<AchievementState>().Claimed;
        return
        [
            .. from row in task_config.OfType(TaskType.Achieve)
               where Features.IsOpen(player, row) && !claimed.Contains(row.Id)
               && (row.FrontTaskId == 0 || claimed.Contains(row.FrontTaskId))
               select Goals.Claimable(player, row, claimed),
        ];
    }

    /// <summary>
    /// Points are not stored: they follow from today's claims and fall to zero with them at
    /// midnight.
    /// </summary>
    private static int PointsOf(Player player) => player.Get<DailyTaskState>().Claimed.Sum(task => task_config.GetObj(task).ActiveNum);

    /// <summary>
    /// The id of a box row is also the number of points that it takes.
    /// </summary>
    private static List<proto_task_active_info> BoxesOf(Player player) =>
    [
        .. task_box_config.GetList().Select(box => new proto_task_active_info
        {
            need_active = box.Id, is_get = player.Get<DailyTaskState>().BoxesOpened.Contains(box.Id), goods_list = Drop.Sum(box.Goods),
        }),
    ];

    /// <summary>
    /// Pushes nothing if no listed task matches, but refreshes the red point in either case.
    /// </summary>
    private void Tell(Player player, Func<proto_task_info, bool> hasChanged)
    {
        if (Dailies(player).Concat(Achievements(player)).Where(hasChanged).ToList() is { Count: > 0 } changed)
        {
            player.Push(new recv_ref_task { task_list = changed });
        }

        ShowRedPoints(player);
    }
}

/// <summary>
/// Counters, claims and opened boxes share one daily state, so they expire together.
/// </summary>
[Saved("daily-tasks")]
internal sealed class DailyTaskState : DailyState
{
    /// <summary>Today's deeds, by task.</summary>
    public Dictionary<int, int> Done { get; set; } = [];

    public HashSet<int> Claimed { get; set; } = [];

    /// <summary>By the points that they take.</summary>
    public HashSet<int> BoxesOpened { get; set; } = [];
}

/// <summary>
/// Not a DailyState, so claims outlast midnight and chains go on from day to day.
/// </summary>
[Saved("achievements")]
internal sealed class AchievementState
{
    public HashSet<int> Claimed { get; set; } = [];
}
