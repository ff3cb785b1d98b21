using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The daily tasks with the three boxes that their points open, and the achievements.</summary>
public sealed class TaskWin : BaseUI, IServerWindow
{
    private const int FullBar = 100;
    private const double BarSeconds = 0.3;

    /// <summary>In the order of the tabs.</summary>
    private static readonly sbyte[] Types = [TaskType.Daily, TaskType.Achieve];

    [Child("AnchorBottom/typeList/dailyTaskBt")] private readonly Button dailyTaskBt = null!;
    [Child("AnchorBottom/typeList/achieveTaskBt")] private readonly Button achieveTaskBt = null!;
    [Child("AnchorCenter/dailyTaskBox")] private readonly Node dailyTaskBox = null!;
    [Child("AnchorCenter/achieveTaskBox")] private readonly Node achieveTaskBox = null!;
    [Child("AnchorCenter/dailyTaskBox/activeBall/activeNum")] private readonly Label activeNum = null!;
    [Child("AnchorCenter/dailyTaskBox/activeBall/dailyPro")] private readonly ProgressBar dailyPro = null!;
    [Child("AnchorCenter/dailyTaskBox/dailyGoodsBt{1..3}")] private readonly ItemTaskWinBox[] boxes = null!;

    [Child("AnchorCenter/dailyTaskBox/dailyTaskListBox/dailyTaskGridBox/dailyTaskList")]
    private readonly Grid<ItemTaskWinDailyTaskList> dailyTaskList = null!;

    [Child("AnchorCenter/achieveTaskBox/achieveTaskListBox/achieveTaskGridBox/achieveTaskList")]
    private readonly Grid<ItemTaskWinAchieveTaskList> achieveTaskList = null!;

    private Tabs tabs = null!;
    private List<proto_task_info> tasks = [];

    public static TaskWin? Instance => Windows.Find<TaskWin>();

    private sbyte taskType => Types[tabs.Index];

    /// <summary>What waits to be claimed first, what is claimed last.</summary>
    public static List<proto_task_info> InOrder(IEnumerable<proto_task_info> tasks) =>
        [.. tasks.OrderBy(task => (task.is_receive, !task.is_finish))];

    public void chooseTaskType(int type)
    {
        if (Array.IndexOf(Types, (sbyte)type) is >= 0 and var tab)
        {
            tabs.Choose(tab);
        }
    }

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_task_list reply:
                getTaskList(reply);
                break;
            case recv_ref_task news:
                refreshTasks(news.task_list);
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        tabs = new([dailyTaskBt, achieveTaskBt], _ => Net.send(new send_task_list { task_type_id = taskType }))
        {
            Pages = [dailyTaskBox, achieveTaskBox],
        };
    }

    protected override void OnStart()
    {
        base.OnStart();
        tabs.Choose(0);
    }

    private void getTaskList(recv_task_list reply)
    {
        tasks = reply.task_list;
        foreach (var (box, record) in boxes.Zip(reply.task_active_list))
        {
            box.initData(record, holdsCrystals: box != boxes[^1]);
        }

        ShowTasks();
    }

    /// <summary>Only an achievement can be new: the next of its chain.</summary>
    private void refreshTasks(List<proto_task_info> changed)
    {
        // A claimed task is open again only on a new day, whose boxes come with the list.
        if (changed.Exists(task => !task.is_receive && tasks.Exists(known => known.task_id == task.task_id && known.is_receive)))
        {
            Net.send(new send_task_list { task_type_id = taskType });
        }

        foreach (var task in changed.Where(task => task.task_type_id == taskType))
        {
            if (tasks.FindIndex(known => known.task_id == task.task_id) is >= 0 and var place)
            {
                tasks[place] = task;
            }
            else if (taskType == TaskType.Achieve)
            {
                tasks.Add(task);
            }
        }

        ShowTasks();
    }

    private void ShowTasks()
    {
        SoundAction.PlayUISound(SoundName.OpenUI);
        var shown = InOrder(tasks.Where(task => task.task_type_id == taskType));
        if (taskType == TaskType.Achieve)
        {
            achieveTaskList.Fill(shown.Where(task => !task.is_receive), (row, task) => row.initData(task, Dismiss), task => task.task_id);
            return;
        }

        dailyTaskList.Fill(shown.Index(), (row, entry) => row.initData(entry.Item, entry.Index + 1), entry => entry.Item.task_id);
        var allActiveNum = shown.Where(task => task.is_receive).Sum(task => task.active_num);
        activeNum.CountTo(allActiveNum);
        dailyPro.RunTo(Ratio.Of(Math.Min(allActiveNum, FullBar), FullBar), BarSeconds);
        Array.ForEach(boxes, box => box.ShowPoints(allActiveNum));
    }

    private void Dismiss(proto_task_info achievement)
    {
        tasks.Remove(achievement);
        ShowTasks();
    }
}
