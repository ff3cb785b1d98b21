/*
 * Fills one row of the task grid from a task record and its config row, and hands a click anywhere
 * on the row back to the caller with that same record.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A task that the competition offers.</summary>
public sealed class ItemLeagueCompetitionWinTaskList : Component
{
    [Child("taskBg")] private readonly Sprite taskBg = null!;
    [Child("titleLab")] private readonly Label titleLab = null!;
    [Child("infoLab")] private readonly Label infoLab = null!;
    [Child("scoreLab")] private readonly Label scoreLab = null!;

    /// <summary>
    /// Null until initData runs. The window reads it back from the rows to keep the accepted task
    /// when a pushed list arrives.
    /// </summary>
    public proto_task_info dataVo { get; private set; } = null!;

    public void initData(proto_task_info task, Action<proto_task_info> show)
    {
        dataVo = task;
        var row = task_config.GetObj(task.task_id);
        taskBg.PictureName = row.TaskBg;
        titleLab.Text = row.StrTitle;
        infoLab.Text = IncClass.getTaskTitle(task, row);
        scoreLab.Text = Figures.Signed(task.active_num);
        Node.GetOrAdd<TouchArea>().Click = _ => show(task);
    }
}
