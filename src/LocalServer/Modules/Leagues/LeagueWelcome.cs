/*
 * Keeps the task of joining a league in the player's special task list. Enter rebuilds the entry,
 * OnJoin finishes it and pushes it to the client, and Claim trades it for the reward. The saved
 * IsClaimed flag keeps Enter from adding it again.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The task of finding a league, whose reward is given once in a player's life. A playground leads nobody by the hand.</summary>
public sealed class LeagueWelcome : Module
{
    public override void Enter(Player player)
    {
        var tasks = player.Info.special_task_list;
        // Dropping the earlier entry first keeps repeated entries from piling up duplicates.
        tasks.RemoveAll(task => task.task_id == task_config.JoinLeague);
        if (!player.Get<WelcomeState>().IsClaimed && !World.Server.Settings.IsPlayground)
        {
            // Membership is read anew here, so whoever left the league before claiming is back at
            // 0.
            var isInLeague = World.Module<Leagues>().Of(player) is not null;
            tasks.Add(Goals.RecordOf(player, task_config.GetObj(task_config.JoinLeague), isInLeague ? 1 : 0));
        }
    }

    public override void FillPlayground(Player player) => player.Get<WelcomeState>().IsClaimed = true;

    public override void OnJoin(Player player, League league)
    {
        if (player.Info.special_task_list.Find(task => task.task_id == task_config.JoinLeague) is { } task)
        {
            task.now_num = task.need_num;
            task.is_finish = true;
            player.Push(new recv_ref_special_task_list { special_task_list = [task] });
        }
    }

    internal void Claim(Player player)
    {
        // The removal doubles as the check: an unfinished or already claimed task matches nothing
        // and is refused.
        if (player.Info.special_task_list.RemoveAll(task => task is { task_id: task_config.JoinLeague, is_finish: true }) == 0)
        {
            throw new Refusal(Say.NotReachedYet);
        }

        player.Get<WelcomeState>().IsClaimed = true;
        Goals.Give(player, Goals.RewardOf(task_config.GetObj(task_config.JoinLeague)));
    }
}

[Saved("league-welcome")]
internal sealed class WelcomeState
{
    public bool IsClaimed { get; set; }
}
