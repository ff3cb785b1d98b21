using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The main tasks, one after the other.</summary>
public sealed class Quests : Module
{
    public recv_task_navigate_list Handle(Player player, send_task_navigate_list request) => new() { task_list = Current(player) };

    /// <summary>Sent when the player follows a task. It needs no reply.</summary>
    public void Handle(Player player, send_ref_task_navigate_list request)
    {
    }

    public void Handle(Player player, send_task_receive request)
    {
        if (request.task_id == task_config.JoinLeague)
        {
            World.Module<LeagueWelcome>().Claim(player);
            return;
        }

        if (task_config.Find(request.task_id) is { Task_TypeId: TaskType.ScienceUnlock } key)
        {
            World.Module<CivilSciences>().Unlock(player, key);
            return;
        }

        if (task_config.Find(request.task_id) is { Task_TypeId: TaskType.Daily or TaskType.Achieve } listed)
        {
            World.Module<TaskLists>().Claim(player, listed);
            return;
        }

        if (Current(player).FirstOrDefault() is not { is_finish: true } task || task.task_id != request.task_id)
        {
            throw new Refusal(Say.NotReachedYet);
        }

        var row = task_config.GetObj(task.task_id);
        Goals.Give(player, Goals.RewardOf(row));
        var state = player.Get<QuestState>();
        state.Last = row.Id;
        state.Done = 0;
        Tell(player);
    }

    public override void OnDeed(Player player, Deed deed)
    {
        if (Next(player) is { } task && Goals.Counts(task, deed))
        {
            player.Get<QuestState>().Done += deed.Times;
            Tell(player);
        }
    }

    private static task_config? Next(Player player) => After(player.Get<QuestState>().Last);

    internal static task_config? After(int last) =>
        task_config.GetList().FirstOrDefault(row => row.Task_TypeId == TaskType.Main && row.FrontTaskId == last);

    private static List<proto_task_info> Current(Player player)
    {
        if (Next(player) is not { } row)
        {
            return [];
        }

        // What is asked only once, or for the first time, counts even if it was done earlier: the crate may be gone by now, the warden
        // left behind, and the guide may have had the player practise it just before.
        var done = player.Get<QuestState>().Done;
        return [Goals.RecordOf(player, row, (row.NeedNum == 1 && done == 0) || IsFirstOfItsKind(row) ? null : done)];
    }

    private static bool IsFirstOfItsKind(task_config task) =>
        task_config.OfType(TaskType.Main).First(other => other.Task_SortId == task.Task_SortId) == task;

    private static void Tell(Player player) => player.Push(new recv_task_navigate_list { task_list = Current(player) });
}

[Saved("quests")]
internal sealed class QuestState
{
    /// <summary>The last task whose reward was taken.</summary>
    public int Last { get; set; }

    /// <summary>The progress of the current task.</summary>
    public int Done { get; set; }
}
