using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The tasks of the first hours, one after the other.</summary>
public sealed class Quests : Module
{
    private const sbyte MainTasks = 3;

    public recv_task_navigate_list Handle(Player player, send_task_navigate_list request) => new() { task_list = [.. Current(player)] };

    /// <summary>Sent when the player follows a task. It needs no reply.</summary>
    public void Handle(Player player, send_ref_task_navigate_list request)
    {
    }

    public void Handle(Player player, send_task_receive request)
    {
        if (Current(player).FirstOrDefault() is not { is_finish: true } task || task.task_id != request.task_id)
        {
            throw new Refusal(Refusals.NotReached);
        }

        var row = task_config.GetObj(task.task_id);
        player.Give(GoodsSort.GameMoney, 0, row.GameMoney);
        player.Give(GoodsSort.Metal, 0, row.Metal);
        player.Give(GoodsSort.Particle, 0, row.Particle);
        player.Give(GoodsSort.Money, 0, row.Money);
        player.Give(GoodsSort.Exp, 0, row.Exp);
        var state = player.Get<QuestState>();
        (state.Last, state.Done) = (row.Id, 0);
        Tell(player);
    }

    public override void OnDeed(Player player, Deed deed)
    {
        if (Next(player) is { } task && task.Task_SortId == deed.Sort && (task.Tool == 0 || task.Tool == deed.Thing))
        {
            player.Get<QuestState>().Done += deed.Times;
            Tell(player);
        }
    }

    private static task_config? Next(Player player)
    {
        var next = After(player.Get<QuestState>().Last);
        while (next is not null && !Features.IsImplemented(next))
        {
            next = After(next.Id);
        }

        return next;
    }

    private static task_config? After(int last) =>
        task_config.GetList().FirstOrDefault(row => row.Task_TypeId == MainTasks && row.FrontTaskId == last);

    private static IEnumerable<proto_task_info> Current(Player player)
    {
        if (Next(player) is not { } row)
        {
            yield break;
        }

        // Levels and stars count even if they were reached before the task began.
        var done = row.Task_SortId switch
        {
            TaskSort.RaiseBuilding => Buildings.LevelOf(player, row.Tool),
            TaskSort.PlaceTower => Towers.CountOf(player),
            TaskSort.RaiseEquipmentOfType => Strengthening.BestLevel(player, row.Tool),
            TaskSort.RaiseShip when row.Tool > 0 => Strengthening.MostStars(player, row.Tool),
            _ => player.Get<QuestState>().Done,
        };
        yield return new()
        {
            task_id = row.Id, task_sort_id = row.Task_SortId, task_type_id = row.Task_TypeId, tool_id = row.Tool, need_num = row.NeedNum,
            now_num = Math.Min(done, row.NeedNum), is_finish = done >= row.NeedNum,
        };
    }

    private static void Tell(Player player) => player.Push(new recv_task_navigate_list { task_list = [.. Current(player)] });
}

[Saved("quests")]
internal sealed class QuestState
{
    /// <summary>The last task whose reward was taken.</summary>
    public int Last { get; set; }

    /// <summary>The progress of the current task.</summary>
    public int Done { get; set; }
}
