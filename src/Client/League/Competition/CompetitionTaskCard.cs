/*
 * Draws one task with its text, score, progress, honour and time. The same card serves an offer
 * and a task already taken, told apart by is_accept. Whoever owns the card can set TimeIsUp, which
 * goes straight to the countdown, to learn when the time ends.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>All about one task of the competition, offered or taken.</summary>
public sealed class CompetitionTaskCard : Component
{
    [Child("taskBg")] private readonly Sprite taskBg = null!;
    [Child("titleLab")] private readonly Label titleLab = null!;
    [Child("infoLab")] private readonly Label infoLab = null!;
    [Child("scoreLab")] private readonly Label scoreLab = null!;
    [Child("honorBox/honorNumLab")] private readonly Label honorNumLab = null!;
    [Child("progressLab")] private readonly Label progressLab = null!;
    [Child("timeLab")] private readonly Countdown timeLab = null!;

    public proto_task_info dataVo { get; private set; } = null!;

    public Action? TimeIsUp
    {
        get => timeLab.Ended;
        set => timeLab.Ended = value;
    }

    public void initData(proto_task_info task)
    {
        dataVo = task;
        var (row, goal) = (task_config.GetObj(task.task_id), IncClass.getTaskTitle(task));
        // Other rewards are passed over. Without any league honour the sum is 0, and the box
        // around the number is hidden.
        var honour = task.goods_list.Where(goods => goods.goods_sort_id == GoodsSort.LeagueHonor).Sum(goods => goods.num);
        taskBg.PictureName = row.TaskBg;
        titleLab.Text = row.StrTitle;
        infoLab.Text = task.is_accept ? goal : $"{row.StrDescription}\n{ColorType.Yellow}({goal})[-]";
        scoreLab.Text = Figures.Signed(task.active_num);
        // An offer shows 0 as its progress, whatever now_num holds.
        progressLab.Text = Figures.OutOf(task.is_accept ? task.now_num : 0, task.need_num);
        honorNumLab.Text = Figures.Signed(honour);
        honorNumLab.Node.Parent!.Active = honour > 0;

        // The time of an offer does not run yet.
        timeLab.Write = seconds => IncClass.secondToTime(task.is_accept ? seconds : task.last_time);
        // The count starts for an offer too; only its text stands still.
        timeLab.For(task.last_time);
    }
}
