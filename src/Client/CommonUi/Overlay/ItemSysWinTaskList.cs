using System.Numerics;
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// What to do next: one task, how far it has come, and the way there. It makes room after a while and leaves a small sign, which
/// brings it back. A task that is done stays until its reward is taken.
/// </summary>
public sealed class ItemSysWinTaskList : Component
{
    private const double OpenSeconds = 12;
    private const double SlideSeconds = 0.8;
    private const double ComeSeconds = 0.6;
    private const float Away = -500;

    /// <summary>Units a second.</summary>
    private const float FlightSpeed = 300;

    /// <summary>The button to claim takes more room than the arrow, so the text of a task that is done has that of the flag.</summary>
    private const float TextWidth = 210, DoneTextWidth = 164, FlagWidth = 28;

    [Child("buttonBox/pickBt")] public readonly Button pickBt = null!;
    [Child("buttonBox")] private readonly Node buttonBox = null!;
    [Child("buttonBox/gotoBt")] private readonly Sprite gotoBt = null!;
    [Child("buttonBox/gotoBt/effImg")] private readonly Node effImg = null!;
    [Child("infoBox/taskBg")] private readonly Sprite taskBg = null!;
    [Child("infoBox/taskBg/flagImg")] private readonly Node flagImg = null!;
    [Child("infoBox/taskBg/taskInfo")] private readonly Label taskInfo = null!;

    private Vector2 textPlace;
    private Node sign = null!;
    private Node signStart = null!;
    private Node signHome = null!;
    private bool _isFinished;

    /// <summary>How far the task had come when that was last told.</summary>
    private int _preNum;
    private bool _isOpen = true;
    private bool _isFly;

    public proto_task_info? dataVo { get; private set; }

    /// <param name="sign">The icon that stands for the collapsed task.</param>
    /// <param name="signStart">Where it comes into view.</param>
    /// <param name="signHome">Where it stays.</param>
    public void Bind(Node sign, Node signStart, Node signHome)
    {
        this.sign = sign;
        this.signStart = signStart;
        this.signHome = signHome;
    }

    public void initData(proto_task_info task)
    {
        var isNew = dataVo?.task_id != task.task_id;
        dataVo = task;
        Node.GetOrAdd<Subject>().Set(task.task_id);
        Node.Active = true;
        gotoBt.Node.Active = !task.is_finish;
        pickBt.Node.Active = task.is_finish;
        effImg.Active = false;
        flagImg.Active = !task.is_finish;
        taskInfo.Width = task.is_finish ? DoneTextWidth : TextWidth;
        taskInfo.Node.Position = task.is_finish ? textPlace - new Vector2(FlagWidth, 0) : textPlace;
        taskBg.PictureName = task.is_finish ? "TaskDone" : "Task";

        taskInfo.Text = $"{IncClass.getTaskTitle(task)} [4FD1FF]({Figures.OutOf(task.now_num, task.need_num)})[-]";
        if (isNew)
        {
            _preNum = task.now_num;
        }
        else if (!_isFinished && (float)(task.now_num - _preNum) / task.need_num >= 0.1f)
        {
            _preNum = task.now_num;
            IncClass.tipTextWin(IncClass.getTaskProgress(task), TipKind.News);
        }

        _isFinished = task.is_finish;
        if (task.is_finish)
        {
            resetPosition();
            return;
        }

        readyCloseMovie();
        Cancel(Attract);
        Repeat(15, Attract, 30);
        if (task.task_sort_id == TaskSort.Name)
        {
            gotoTask(null);
        }
    }

    /// <summary>Leads to where the task is done.</summary>
    /// <param name="go">The button, if the player has pressed it.</param>
    public void gotoTask(Node? go)
    {
        if (dataVo is not { } task)
        {
            return;
        }

        if (go is not null)
        {
            Net.send(new send_ref_task_navigate_list { task_id = task.task_id });
        }

        IncClass.setFalseAllTip();
        switch (task.task_sort_id)
        {
            case TaskSort.RepairShip:
                Common.taskNeedRepairRigNum = task.need_num - task.now_num;
                break;
            case TaskSort.RaiseShip:
                Common.autoOpenUpRigRank = task.need_num + 1;
                break;
        }

        IncClass.gotoTask(task.task_sort_id, task.tool_id, task.task_id);
        readyCloseMovie();
    }

    /// <summary>A tap on the row, or on its icon while it is collapsed.</summary>
    public void clickItem(Node go)
    {
        if (gotoBt.Node.Active)
        {
            gotoTask(null);
        }
        else if (pickBt.Node.Active)
        {
            getReward(go);
        }

        if (!_isOpen)
        {
            _isOpen = true;
            _isFly = false;
            sign.MoveToWorld(signStart.WorldPosition, ComeSeconds, Ease.QuartOut).Then(taskOpenMovie);
        }
    }

    /// <summary>Expands the row without animation.</summary>
    public void resetPosition()
    {
        Cancel(taskCloseMovie);
        sign.StopTweens();
        taskBg.Node.StopTweens();
        _isOpen = true;
        _isFly = false;
        buttonBox.Active = true;
        ShowSign(false);
        taskBg.Node.Position = Vector2.Zero;
    }

    protected override void OnCreate()
    {
        Node.GetOrAdd<TouchArea>().Click = clickItem;
        gotoBt.Node.GetOrAdd<TouchArea>().Click = gotoTask;
        pickBt.Click = getReward;
        textPlace = taskInfo.Node.Position;
    }

    protected override void OnFrame()
    {
        if (!_isOpen && !_isFly && sign.Active)
        {
            sign.WorldPosition = signHome.WorldPosition;
        }
    }

    private void getReward(Node go)
    {
        IncClass.loadParticleMovie("TaskFinishEffect", "rigLvUpSound", 1, 2);
        Net.send(new send_task_receive { task_id = dataVo!.task_id });
        resetPosition();
        Node.Active = false;
    }

    /// <summary>In the starter systems the row never collapses: beginners need it.</summary>
    private void readyCloseMovie()
    {
        Cancel(taskCloseMovie);
        if (_isOpen && dataVo is { is_finish: false } && map_area_config.GetObj(Common.userVo.my_area_id).Area_Sort != AreaSort.NewGuide)
        {
            Later(OpenSeconds, taskCloseMovie);
        }
    }

    private void taskCloseMovie()
    {
        _isOpen = false;
        taskBg.Node.MoveTo(new(Away, 0), SlideSeconds, Ease.QuartOut).Then(() =>
        {
            if (gotoBt.Node.Get<TouchArea>()!.IsPressed)
            {
                // A button that vanished between press and release would swallow the click.
                resetPosition();
                readyCloseMovie();
                return;
            }

            buttonBox.Active = false;
            ShowSign(true);
            _isFly = true;
            sign.WorldPosition = signStart.WorldPosition;
            var way = Vector2.Distance(signHome.WorldPosition, sign.WorldPosition);
            sign.MoveToWorld(signHome.WorldPosition, way / FlightSpeed).Then(() => _isFly = false);
        });
    }

    private void taskOpenMovie()
    {
        buttonBox.Active = true;
        ShowSign(false);
        taskBg.Node.MoveTo(Vector2.Zero, SlideSeconds, Ease.QuartOut);
        readyCloseMovie();
    }

    /// <summary>It takes the row's clicks, too. Its home keeps a place free among the signs only while it is out.</summary>
    private void ShowSign(bool isShown)
    {
        sign.Active = isShown;
        Node.Get<TouchArea>()!.Enabled = !isShown;
        if (signHome.Active != isShown)
        {
            signHome.Active = isShown;
            SysWin.Instance!.showSystemButton();
        }
    }

    /// <summary>Beginners who do nothing for a while are shown the way.</summary>
    private void Attract()
    {
        if (gotoBt.Node.Active && !NewGuideWin.IsSpeaking && Common.userVo is { exp: < Common.newGuideExp, new_step: <= 0 })
        {
            effImg.Active = true;
            Later(2, hideEffTimer);
        }
    }

    private void hideEffTimer() => effImg.Active = false;
}
