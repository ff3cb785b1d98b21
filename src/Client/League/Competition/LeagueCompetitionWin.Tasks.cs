/*
 * Shows either the tasks on offer or the card of the one accepted task, and sends the requests to
 * accept, give up and collect. ShowTasks picks nowTask out of a list, and nowTask then decides
 * which box is visible, whether a give-up prompt still makes sense and whether collecting sends
 * anything. BindTasks has to run before ShowTasks, because it creates the expiry poll that
 * ShowTasks cancels.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The tasks on offer, and the one that the player has taken.</summary>
public sealed partial class LeagueCompetitionWin
{
    [Child("AnchorCenter/mainBox/taskPage/taskListBox")] private readonly Node taskListBox = null!;
    [Child("AnchorCenter/mainBox/taskPage/taskListBox/taskListGridBox/taskList")]
    private readonly Grid<ItemLeagueCompetitionWinTaskList> taskList = null!;
    [Child("AnchorCenter/mainBox/taskPage/performTaskBox")] private readonly CompetitionTaskCard performTaskBox = null!;
    [Child("AnchorCenter/mainBox/taskPage/performTaskBox/giveUpBt")] private readonly Button giveUpBt = null!;
    [Child("AnchorCenter/mainBox/taskPage/performTaskBox/gotoBt")] private readonly Button gotoBt = null!;
    [Child("AnchorCenter/mainBox/taskPage/performTaskBox/collectBt")] private readonly Button collectBt = null!;
    [Child("taskInfoBox")] private readonly CompetitionTaskCard taskInfoBox = null!;
    [Child("taskInfoBox/acceptBt")] private readonly Button acceptBt = null!;
    [Child("taskInfoBox/clickBox")] private readonly TouchArea taskInfoClickBox = null!;

    /// <summary>
    /// Null when no task is accepted, and also from the moment a collect request is sent until the
    /// next ShowTasks. A give-up prompt counts as moot when this is null, finished or another task
    /// than the one asked about.
    /// </summary>
    private proto_task_info? nowTask;

    /// <summary>Collects the current task when its time is up.</summary>
    private Poll expiry = null!;

    private void BindTasks()
    {
        expiry = new Poll(this, sendRewardScore);
        performTaskBox.TimeIsUp = expiry.Again;
        taskInfoClickBox.Click = IncClass.closeMiniWin;
        acceptBt.Click = _ => sendRecieveTask();
        giveUpBt.Click = _ => sendGiveUpTask(performTaskBox.dataVo.task_id);
        collectBt.Click = _ => sendRewardScore();
        gotoBt.Click = _ => gotoTask(performTaskBox.dataVo);
    }

    /// <summary>It may be finished while the player thinks about it.</summary>
    private void sendGiveUpTask(int task) =>
        IncClass.confirmWin(
            IncClass.Inter(Say.AskGiveUpTask), Deed.Loss("@Give up"), _ => Net.send(new send_cancel_guild_task { task_id = task }))
            .IsMoot = () => nowTask is not { is_finish: false } || nowTask.task_id != task;

    private void ShowTasks(List<proto_task_info> tasks)
    {
        // Cancelled first because the poll's action reads nowTask only when it runs; a leftover
        // one would ask to collect the newly chosen task.
        expiry.Cancel();
        // The last accepted entry wins. After a push the tasks kept from the rows come first, so
        // an accepted task in the push replaces the one held.
        nowTask = tasks.FindLast(task => task.is_accept);
        taskListBox.Active = nowTask is null;
        performTaskBox.Node.Active = nowTask is not null;
        // Filled even while the list box is hidden, since requestData reads the accepted task back
        // from these rows.
        taskList.Fill(tasks, (row, task) => row.initData(task, showTaskInfo), task => task.task_id);
        if (nowTask is not null)
        {
            performTaskBox.initData(nowTask);
            giveUpBt.Node.Active = gotoBt.Node.Active = !nowTask.is_finish;
            collectBt.Node.Active = nowTask.is_finish;
        }
    }

    private void showTaskInfo(proto_task_info task)
    {
        taskInfoBox.Node.Active = true;
        taskInfoBox.initData(task);
    }

    private void sendRecieveTask()
    {
        Net.send(new send_accept_guild_task { task_id = taskInfoBox.dataVo.task_id });
        taskInfoBox.Node.Active = false;
    }

    private void sendRewardScore()
    {
        if (nowTask is not null)
        {
            Net.send(new send_receive_guild_task { task_id = nowTask.task_id });
            // Cleared without waiting for the reply, so a second click, or the expiry poll after a
            // click, does not send the request again.
            nowTask = null;
        }
    }

    private void gotoTask(proto_task_info task)
    {
        LeagueWin.Instance?.closeWin();
        closeWin();
        IncClass.gotoTask(task.task_sort_id, task.tool_id, task.task_id);
    }
}
