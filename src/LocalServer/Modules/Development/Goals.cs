using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Counts all that a player has ever done, for tasks that count from the first day.</summary>
public sealed class Goals : Module
{
    /// <summary>Before the modules that read the counts.</summary>
    public override ModuleOrder Order => ModuleOrder.Counts;

    public override void OnDeed(Player player, Deed deed)
    {
        if (player.IsCommander)
        {
            return;
        }

        var counts = player.Get<DeedCounts>().Times;
        foreach (var key in new[] { KeyOf(deed.Sort, 0), KeyOf(deed.Sort, deed.Thing) }.Distinct())
        {
            counts[key] = (int)Math.Min(int.MaxValue, (long)counts.GetValueOrDefault(key) + deed.Times);
        }
    }

    internal static bool Counts(task_config task, Deed deed) =>
        task.Task_SortId == deed.Sort && (task.Tool == 0 || task.Tool == deed.Thing);

    /// <summary>Sends the list of a window's tasks anew if a deed counts for one of them, so that an open window follows.</summary>
    /// <param name="tasks">Those that the player can still do.</param>
    internal static void Tell<T>(Player player, Deed deed, IEnumerable<task_config> tasks, Func<T> list)
        where T : IMessage
    {
        if (player is { IsOnline: true, IsCommander: false } && tasks.Any(task => Counts(task, deed)))
        {
            player.Push(list());
        }
    }

    /// <param name="done">The deeds that count for it; without, all of the player's life.</param>
    internal static proto_task_info RecordOf(Player player, task_config task, int? done = null)
    {
        // Levels and stars count even if they were reached before the task began.
        var reached = task.Task_SortId switch
        {
            TaskSort.RaiseBuilding when task.Tool > 0 => Buildings.LevelOf(player, task.Tool),
            TaskSort.PlaceTower => Towers.CountOf(player),
            TaskSort.Crew => player.Get<Hangar>().Captains.Count(captain => captain.ShipId > 0),
            TaskSort.RaiseEquipmentOfType => Strengthening.BestLevel(player, task.Tool),
            TaskSort.RaiseShip when task.Tool > 0 => Strengthening.MostStars(player, task.Tool),
            TaskSort.RaiseScience when task.Tool > 0 => player.Get<Research>().Levels.GetValueOrDefault(task.Tool),
            _ => done ?? TimesDone(player, task.Task_SortId, task.Tool),
        };
        reached = player.Get<DeedCounts>().Reached.Contains(task.Id) ? Math.Max(reached, task.NeedNum) : reached;
        return new()
        {
            task_id = task.Id, task_sort_id = task.Task_SortId, task_type_id = task.Task_TypeId, tool_id = task.Tool,
            need_num = task.NeedNum,
            now_num = Math.Min(reached, task.NeedNum), is_finish = reached >= task.NeedNum,
        };
    }

    /// <summary>A task of a list in which each is claimed by itself, with its reward.</summary>
    internal static proto_task_info Claimable(Player player, task_config row, HashSet<int> claimed, int? done = null)
    {
        var task = RecordOf(player, row, done);
        task.goods_list = RewardOf(row);
        task.is_receive = claimed.Contains(row.Id);
        task.rank = row.Rank;
        task.is_finish |= task.is_receive;
        return task;
    }

    /// <summary>
    /// Call it before a player loses a ship, a crew or a tower: a task that asked for as many stays done, though its reward has not been
    /// taken.
    /// </summary>
    internal static void KeepReached(Player player)
    {
        if (!player.IsCommander)
        {
            player.Get<DeedCounts>().Reached.UnionWith(
                from task in task_config.GetList()
                where task.Task_SortId is TaskSort.PlaceTower or TaskSort.Crew or TaskSort.RaiseEquipmentOfType or TaskSort.RaiseShip
                where task.Task_TypeId != TaskType.Daily && RecordOf(player, task, done: 0).is_finish
                select task.Id);
        }
    }

    internal static bool HasDone(Player player, int sort) => player.Get<DeedCounts>().Times.ContainsKey(KeyOf(sort, 0));

    /// <summary>Pays a task that waits, and notes it among the claimed; refuses any other.</summary>
    internal static void Claim(Player player, proto_task_info? task, HashSet<int> claimed)
    {
        if (task is null || !task.IsClaimable())
        {
            throw new Refusal(task is { is_receive: true } ? Say.Claimed : Say.NotReachedYet);
        }

        Give(player, task.goods_list);
        claimed.Add(task.task_id);
    }

    /// <summary>A ship as a reward, with the numbers that a click on it shows.</summary>
    private static proto_goods_info ShipOf(int rigId)
    {
        var (goods, design) = (GoodsOf(GoodsSort.Rig, rigId, 1), rig_config.GetObj(rigId));
        goods.rig_info = ShipRecords.Of(ShipStats.Of(design, equipLevel: 1, rig_position_config.MainWeaponOf(design.RigSortId)));
        return goods;
    }

    internal static List<proto_goods_info> RewardOf(task_config task) =>
    [
        .. new[]
        {
            GoodsOf(GoodsSort.Metal, 0, task.Metal), GoodsOf(GoodsSort.Particle, 0, task.Particle),
            GoodsOf(GoodsSort.GameMoney, 0, task.GameMoney),
            GoodsOf(GoodsSort.Money, 0, task.Money), GoodsOf(GoodsSort.Exp, 0, task.Exp),
            GoodsOf(GoodsSort.LeagueHonor, 0, task.LeagueHonor),
        }.Where(goods => goods.num > 0),
    ];

    /// <param name="thing">0 for any.</param>
    internal static int TimesDone(Player player, int sort, int thing) =>
        TimesIn(player.Get<DeedCounts>().Times, sort, thing);

    /// <param name="counts">As <see cref="DeedCounts"/> keeps them.</param>
    internal static int TimesIn(Dictionary<string, int> counts, int sort, int thing) => counts.GetValueOrDefault(KeyOf(sort, thing));

    internal static proto_goods_info GoodsOf(sbyte sort, int id, int num) =>
        new() { goods_sort_id = sort, goods_id = (short)id, num = num };

    /// <summary>A reward as a window shows it.</summary>
    internal static List<proto_goods_info> GoodsOf(IEnumerable<Drop> reward) =>
        [.. reward.Select(goods => goods.Sort == GoodsSort.Rig ? ShipOf(goods.Id) : GoodsOf(goods.Sort, goods.Id, goods.Num))];

    /// <summary>A ship or a captain among the goods is presented on a card.</summary>
    internal static void Give(Player player, IEnumerable<proto_goods_info> reward) =>
        new Bundle([.. reward.Select(Drop.Of)]).Give(player);

    private static string KeyOf(int sort, int thing) => $"{sort}/{thing}";
}

[Saved("deed-counts")]
internal sealed class DeedCounts
{
    /// <summary>By "sort/thing"; the thing 0 stands for all of the sort.</summary>
    public Dictionary<string, int> Times { get; set; } = [];

    /// <summary>Tasks that ask for what can be lost again, and were done before it was.</summary>
    public HashSet<int> Reached { get; set; } = [];
}
