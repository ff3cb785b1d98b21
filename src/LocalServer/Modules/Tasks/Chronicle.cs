/*
 * Leads the player through history chapters that are claimed strictly one after another. The
 * single number in ChronicleState decides everything: chapters up to it are claimed, and the next
 * is the one whose tasks count. ChaptersOf builds all chapters from the tables and that number;
 * Claimable picks the next one if its tasks are finished, for both the red point and the claim.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The chapters of the history window. Each has one or two tasks, and opens when the one before has been claimed.</summary>
public sealed class Chronicle : Module
{
    /// <summary>A chapter's tasks have its number added to these.</summary>
    private static readonly int[] TaskBases = [7000, 7010];

    public override void ShowRedPoints(Player player)
    {
        if (!player.IsCommander)
        {
            // Never more than one, since a later chapter cannot be claimed before the next.
            World.Module<RedPoints>().Show(player, RedPointId.Chronicle, Claimable(player) is null ? 0 : 1);
        }
    }

    public override void OnDeed(Player player, Deed deed)
    {
        ShowRedPoints(player);
        // Only the next chapter's tasks are reported; after the last chapter the number has no
        // tasks.
        Goals.Tell(player, deed, TasksOf(player.Get<ChronicleState>().Claimed + 1), () => ListOf(player));
    }

    public recv_get_world_task_list Handle(Player player, send_get_world_task_list request) => ListOf(player);

    public recv_receive_world_task Handle(Player player, send_receive_world_task request)
    {
        Features.Require(player, FunId.isOpenHistory);
        // The request must name the very chapter that is next, so repeating a claim is refused
        // once Claimed has moved on.
        if (Claimable(player) is not { } chapter || chapter.history_story_id != request.history_story_id)
        {
            throw new Refusal(Say.NotReachedYet);
        }

        Goals.Give(player, chapter.goods_list);
        player.Get<ChronicleState>().Claimed = chapter.chapter;
        // The reply is empty, so the client has to fetch the list to see the next chapter open.
        player.Refetch(send_get_world_task_list.Id);
        ShowRedPoints(player);
        return new();
    }

    /// <summary>
    /// Takes the first unclaimed chapter in table order. Null means that its tasks are unfinished
    /// or that none is left.
    /// </summary>
    private static proto_world_task_info? Claimable(Player player) =>
        ChaptersOf(player).Find(chapter => !chapter.is_receive) is { } next && next.task_list.TrueForAll(task => task.is_finish)
            ? next
            : null;

    /// <summary>
    /// Chapter 3 has tasks 7003 and 7013; a number without a row is dropped, which leaves chapters
    /// with one task.
    /// </summary>
    private static IEnumerable<task_config> TasksOf(int chapter) =>
        TaskBases.Select(first => task_config.Find(first + chapter)).OfType<task_config>();

    private static recv_get_world_task_list ListOf(Player player) => new() { world_task_list = ChaptersOf(player) };

    private static List<proto_world_task_info> ChaptersOf(Player player) =>
    [
        .. from story in task_history_story_config.GetList()
           let rows = TasksOf(story.Id).ToList()
           select new proto_world_task_info
           {
               chapter = (sbyte)story.Id, history_story_id = story.Id, is_receive = story.Id <= player.Get<ChronicleState>().Claimed,
               task_list = [.. rows.Select(row => Goals.RecordOf(player, row))],
               goods_list = [.. rows.SelectMany(Goals.RewardOf)],
           },
    ];
}

[Saved("chronicle")]
internal sealed class ChronicleState
{
    /// <summary>The last chapter whose reward was taken.</summary>
    public int Claimed { get; set; }
}
