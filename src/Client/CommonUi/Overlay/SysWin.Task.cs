/*
 * Shows the main task through a single ItemSysWinTaskList. getTaskInfo makes that item when the
 * first task arrives and only refills it afterwards, while showTask uncovers the box that an open
 * chat has kept hidden. BindTask must have run before, since it hides the empty signs and connects
 * the button.
 */
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>The task to do next.</summary>
public sealed partial class SysWin
{
    [Child("AnchorBottom/taskListBox")] private readonly Node taskListBox = null!;
    [Child("AnchorBottom/taskListBox/mainTaskCenterBt")] private readonly Node mainTaskCenterBt = null!;
    [Child("AnchorBottom/taskListBox/mainTaskMovieBt")] private readonly Button mainTaskMovieBt = null!;
    [Child("AnchorBottomLeft/leftFunctionList/mainTaskBt")] private readonly Node mainTaskBt = null!;

    public ItemSysWinTaskList? mainTaskItem { get; private set; }

    /// <summary>A task that has come while the chat was open has waited for this.</summary>
    public void showTask() => taskListBox.Active = mainTaskItem is not null;

    private void BindTask()
    {
        mainTaskMovieBt.Node.Active = taskListBox.Active = mainTaskBt.Active = false;
        // The item is looked up at the click, so the handler can be set before there is one; until
        // then a click does nothing.
        mainTaskMovieBt.Click = go => mainTaskItem?.clickItem(go);
    }

    private void getTaskInfo(List<proto_task_info> tasks)
    {
        taskListBox.Active = !Windows.IsOpen(WinName.ChatWin);
        foreach (var task in tasks)
        {
            // Made once and kept, so the three signs are bound a single time.
            if (mainTaskItem is null)
            {
                mainTaskItem = Stage.Layouts.Create<ItemSysWinTaskList>(taskListBox);
                mainTaskItem.Node.Name = "ItemSysWinTaskList1";
                mainTaskItem.Bind(mainTaskMovieBt.Node, mainTaskCenterBt, mainTaskBt);
            }

            mainTaskItem.initData(task);
        }
    }
}
