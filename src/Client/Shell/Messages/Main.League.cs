/*
 * Takes the server's news of special tasks and of the player's league into Common.userVo.
 * refreshSpecialTask copies progress into the tasks already held and has the league gift offered
 * once the player is free. refreshGuildInfo stores league and post, then closes or swaps the
 * league's windows and refreshes what depends on them.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The player's league.</summary>
public sealed partial class Main
{
    private static void refreshSpecialTask(recv_ref_special_task_list message)
    {
        foreach (var pushed in message.special_task_list)
        {
            // All three ids must match; a pushed task that the record does not hold is skipped,
            // not added.
            var task = Common.userVo.special_task_list.Find(held =>
                held.task_id == pushed.task_id && held.task_sort_id == pushed.task_sort_id && held.task_type_id == pushed.task_type_id);
            if (task is not null)
            {
                task.is_accept = pushed.is_accept;
                task.is_finish = pushed.is_finish;
                task.is_receive = pushed.is_receive;
                task.now_num = pushed.now_num;
                task.last_time = pushed.last_time;
            }
        }

        // OfferLeagueGift looks for the finished task only when it runs, so it can be queued after
        // any update.
        Instance.OpenWhenFree(OfferLeagueGift);
    }

    private void refreshGuildInfo(recv_ref_proto_short_guild_info message)
    {
        var (league, user) = (message.short_guild_info, Common.userVo);
        // Compared before the record is overwritten below, or nothing would ever differ. Going
        // from league 12 to 0 is news; a changed name alone is not.
        var isNews = league.guild_id != user.short_guild_info.guild_id || message.guild_post != user.guild_post;
        user.short_guild_info = league;
        user.guild_post = message.guild_post;
        if (league.guild_id == 0)
        {
            Windows.Close(WinName.LeagueWin, WinName.LeagueBaseWin, WinName.LeagueCompetitionWin, nameof(LeagueGiftWin),
                nameof(LeagueHelpWin), nameof(LeagueAgreementWin), nameof(RenameLeagueWin), WinName.CodeNameWin);
        }
        else if (Windows.IsOpen(WinName.JoinLeagueWin))
        {
            Windows.Close(WinName.JoinLeagueWin);
            Open<LeagueWin>();
        }

        if (league.guild_name.Length == 0)
        {
            league.is_no_key = true;
            league.guild_name = IncClass.Inter(Say.NoLeague);
        }

        if (isNews)
        {
            Windows.Refresh(Shown.League);
            if (Common.mapDataVo is not null)
            {
                // Who is a friend there, and what he tells, has changed.
                IncClass.getMapResList();
            }
        }

        refreshWin(__isRefresh: true, __isRefreshMapItem: true);
        SysWin.Instance?.removeAnswered();
    }
}
