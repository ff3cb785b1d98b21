/*
 * Shows one task of a day with its progress and rewards, and offers either the way to it or the
 * claim. CaptainAssessmentWin fills the row through initData, and the buttons act on the record
 * and day kept from that call.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A task of a day of the first week.</summary>
public sealed class ItemCaptainAssessmentWinTaskList : Component
{
    [Child("taskDes")] private readonly Label taskDes = null!;
    [Child("taskProgress")] private readonly Label taskProgress = null!;
    [Child("progressBar")] private readonly ProgressBar progressBar = null!;
    [Child("goodsList")] private readonly Grid<ItemGoods> goodsList = null!;
    [Child("goBt")] private readonly Button goBt = null!;
    [Child("getBt")] private readonly Button getBt = null!;
    [Child("getImg")] private readonly Node getImg = null!;

    private int _dayNum;

    public proto_task_info dataVo { get; private set; } = new();

    /// <summary>
    /// The three states come from the record: an unfinished task shows goBt, a claimable one getBt,
    /// and a received one getImg in place of the progress text. Rows can be filled again, so each
    /// of these is set both ways.
    /// </summary>
    public void initData(proto_task_info task, int dayNum)
    {
        dataVo = task;
        _dayNum = dayNum;
        taskDes.Text = IncClass.getTaskTitle(task);
        taskProgress.Text = Figures.OutOf(task.now_num, task.need_num);
        taskProgress.Node.Active = !task.is_receive;
        progressBar.Value = Ratio.Of(task.now_num, task.need_num);
        goBt.Node.Active = !task.is_finish;
        getBt.Node.Active = task.IsClaimable();
        getImg.Active = task.is_receive;
        goodsList.Fill(task.goods_list);
    }

    protected override void OnCreate()
    {
        goBt.Click = goTask;
        getBt.Click = reward;
    }

    private void goTask(Node go)
    {
        IncClass.gotoTask(dataVo.task_sort_id, dataVo.tool_id, dataVo.task_id);
        CaptainAssessmentWin.Instance?.closeWin();
    }

    private void reward(Node go)
    {
        Net.send(new send_receive_task_day { task_id = dataVo.task_id, day_num = _dayNum });
        // Hides the button so that the claim is not sent twice. The record stays unchanged, so the
        // next initData decides what is shown: received after a success, claimable again after a
        // refusal.
        getBt.Node.Active = false;
        getImg.Active = true;
    }
}
