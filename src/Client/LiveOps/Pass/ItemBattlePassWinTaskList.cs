/*
 * Shows one task of the pass with its progress and first reward, and binds its two buttons. The go
 * button jumps to where the task is done and closes the window. The claim button passes the task
 * and the button's position to the window's ClaimTask, then fills this item again.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A task of the pass.</summary>
public sealed class ItemBattlePassWinTaskList : Component
{
    [Child("taskInfoLab")] private readonly Label taskInfoLab = null!;
    [Child("progressNumLab")] private readonly Label progressNumLab = null!;
    [Child("expLab")] private readonly Label expLab = null!;
    [Child("barImg")] private readonly ProgressBar barImg = null!;
    [Child("itemGoods")] private readonly ItemGoods itemGoods = null!;
    [Child("goBt")] private readonly Button goBt = null!;
    [Child("getBt")] private readonly Button getBt = null!;
    [Child("getImg")] private readonly Node getImg = null!;

    public void initData(proto_task_info task, BattlePassWin window)
    {
        taskInfoLab.Text = IncClass.getTaskTitle(task);
        expLab.Text = IncClass.Inter(Say.PassExperience, task.active_num);
        progressNumLab.Text = $"({Figures.OutOf(task.now_num, task.need_num)})";
        barImg.Value = Ratio.Of(task.now_num, task.need_num);
        itemGoods.ShowOrHide(task.goods_list.FirstOrDefault());
        goBt.Node.Active = !task.is_finish;
        getBt.Node.Active = task.IsClaimable();
        getImg.Active = task.is_receive;
        goBt.Click = _ =>
        {
            IncClass.gotoTask(task.task_sort_id, task.tool_id, task.task_id);
            window.closeWin();
        };
        getBt.Click = go =>
        {
            window.ClaimTask(task, go.WorldPosition);
            // Reads the same task object again, so the claim button and the received mark follow
            // the flags it carries once ClaimTask has returned. Both clicks are bound anew as
            // well.
            initData(task, window);
        };
    }
}
