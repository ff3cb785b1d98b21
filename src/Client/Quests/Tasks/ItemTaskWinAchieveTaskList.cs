using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>An achievement. Its star tells how far along its chain it is.</summary>
public sealed class ItemTaskWinAchieveTaskList : Component
{
    [Child("taskDesLab")] private readonly Label taskDesLab = null!;
    [Child("progressBox/progressBar")] private readonly ProgressBar progressBar = null!;
    [Child("progressBox/taskProgressLab")] private readonly Label taskProgressLab = null!;
    [Child("goodsNum")] private readonly Label goodsNum = null!;
    [Child("starImg")] private readonly Sprite starImg = null!;
    [Child("gotoBt")] private readonly Button gotoBt = null!;
    [Child("receiveBt")] private readonly Button receiveBt = null!;

    private Action<proto_task_info> claimed = null!;

    public proto_task_info dataVo { get; private set; } = new();

    public void initData(proto_task_info task, Action<proto_task_info> claimed)
    {
        dataVo = task;
        this.claimed = claimed;
        taskDesLab.Text = IncClass.getTaskTitle(task);
        starImg.PictureName = $"Star{task.rank}";
        goodsNum.Text = $"x{task.goods_list.LastOrDefault()?.num ?? 0}";
        progressBar.Value = Ratio.Of(task.now_num, task.need_num);
        taskProgressLab.Text = Figures.OutOf(task.now_num, task.need_num);
        gotoBt.Node.Active = !task.is_finish;
        receiveBt.Node.Active = task.is_finish;
    }

    protected override void OnCreate()
    {
        receiveBt.Click = getReward;
        gotoBt.Click = goTask;
    }

    private void getReward(Node go)
    {
        Net.send(new send_task_receive { task_id = dataVo.task_id });
        claimed(dataVo);
    }

    private void goTask(Node go)
    {
        TaskWin.Instance?.closeWin();
        IncClass.gotoTask(dataVo.task_sort_id, dataVo.tool_id, dataVo.task_id);
    }
}
