/*
 * Draws one policy task with its progress and reward, and offers to claim it or to go where it is
 * done. initData sets the whole row from the record; getReward changes that record and runs
 * initData again, then has PolicyWin refresh.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A task of a policy's stage: open, done, or claimed.</summary>
public sealed class ItemPolicyWinTaskList : Component
{
    [Child("iconImg")] private readonly Sprite iconImg = null!;
    [Child("infoLab")] private readonly Label infoLab = null!;
    [Child("barImg")] private readonly ProgressBar barImg = null!;
    [Child("rewardBox/metalLab")] private readonly Label metalLab = null!;
    [Child("rewardBox/gameMoneyLab")] private readonly Label gameMoneyLab = null!;
    [Child("completeBt")] private readonly Button completeBt = null!;
    [Child("goBt")] private readonly Button goBt = null!;
    [Child("doneImg")] private readonly Node doneImg = null!;

    /// <summary>
    /// Kept so that getReward can redraw the row without being told the type again.
    /// </summary>
    private int type;

    public proto_task_info dataVo { get; private set; } = new();

    public void initData(proto_task_info task, int type)
    {
        dataVo = task;
        this.type = type;
        // The ending tells whether the reward was claimed: type 2 gives TypeIcon2_0 before and
        // TypeIcon2_1 after.
        iconImg.PictureName = $"TypeIcon{type}_{(task.is_receive ? 1 : 0)}";
        infoLab.Text = IncClass.getTaskProgress(task);
        barImg.Value = Ratio.Of(task.now_num, task.need_num);
        metalLab.Text = ErrandRow.Amount(task, GoodsSort.Metal, "-");
        gameMoneyLab.Text = ErrandRow.Amount(task, GoodsSort.GameMoney, "-");
        completeBt.Node.Active = task.IsClaimable();
        goBt.Node.Active = !task.is_finish;
        doneImg.Active = task.is_receive;
    }

    protected override void OnCreate()
    {
        completeBt.Click = getReward;
        goBt.Click = gotoTask;
    }

    private void getReward(Node go)
    {
        Net.send(new send_receive_task_policy { task_id = dataVo.task_id });
        // The task is marked as claimed without waiting for a reply, and before both redraws,
        // since they read this flag.
        dataVo.is_receive = true;
        initData(dataVo, type);
        PolicyWin.Instance?.refreshData();
    }

    private void gotoTask(Node go)
    {
        if (dataVo.task_sort_id == TaskSort.RepairShip)
        {
            // Leaves the number still missing for the place the player is sent to: with 10 needed
            // and 4 done it is 6. It must be set before IncClass.gotoTask runs.
            Common.taskNeedRepairRigNum = dataVo.need_num - dataVo.now_num;
        }

        PolicyWin.Instance?.closeWin();
        IncClass.gotoTask(dataVo.task_sort_id, dataVo.tool_id, dataVo.task_id);
    }
}
