using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A task of the day: open, done, or claimed.</summary>
public sealed class ItemTaskWinDailyTaskList : Component
{
    [Child("taskDesLab")] private readonly Label taskDesLab = null!;
    [Child("taskProgressLab")] private readonly Label taskProgressLab = null!;
    [Child("progressBar")] private readonly ProgressBar progressBar = null!;
    [Child("activeNum")] private readonly Label activeNum = null!;
    [Child("gameMoneyNumLab")] private readonly Label gameMoneyNumLab = null!;
    [Child("metalNumLab")] private readonly Label metalNumLab = null!;
    [Child("receiveTip")] private readonly Node receiveTip = null!;
    [Child("gotoBt")] private readonly Button gotoBt = null!;
    [Child("receiveBt")] private readonly Button receiveBt = null!;

    public proto_task_info dataVo { get; private set; } = new();

    /// <param name="place">In the list, from 1. It becomes part of the row's name, by which tables can point at it.</param>
    public void initData(proto_task_info task, int place)
    {
        string Sum(sbyte sort) => Figures.Whole(task.goods_list.Where(goods => goods.goods_sort_id == sort).Sum(goods => (long)goods.num));
        dataVo = task;
        Node.Name = $"{nameof(ItemTaskWinDailyTaskList)}{place}";
        taskDesLab.Text = IncClass.getTaskTitle(task);
        activeNum.Text = $"{task.active_num}";
        taskProgressLab.Text = Figures.OutOf(task.now_num, task.need_num);
        taskProgressLab.Node.Active = !task.is_receive;
        progressBar.Value = Ratio.Of(task.now_num, task.need_num);
        gameMoneyNumLab.Text = Sum(GoodsSort.GameMoney);
        metalNumLab.Text = Sum(GoodsSort.Metal);
        gotoBt.Node.Active = !task.is_finish;
        receiveBt.Node.Active = task.IsClaimable();
        receiveTip.Active = task.is_receive;
    }

    protected override void OnCreate()
    {
        receiveBt.Click = getReward;
        gotoBt.Click = goTask;
    }

    private void getReward(Node go)
    {
        Net.send(new send_task_receive { task_id = dataVo.task_id });
        receiveBt.Node.Active = false;
        receiveTip.Active = true;
    }

    private void goTask(Node go)
    {
        IncClass.gotoTask(dataVo.task_sort_id, dataVo.tool_id, dataVo.task_id);
        TaskWin.Instance?.closeWin();
    }
}
