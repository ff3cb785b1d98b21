/*
 * Shows the days of the exam as tabs, with the tasks and the ship of the chosen day, and lets the
 * player claim both. OnStart asks for the list; the first reply fills the day buttons and chooses
 * the last open day, and later ones redraw the day that is chosen. A claim is shown as done at
 * once. Its reply is then written into the records of infoVo, which the day buttons and task rows
 * share, while a refusal fetches the list again to undo what was shown.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The exam of the first week: each day has its tasks, and a ship for all of them.</summary>
public sealed class CaptainAssessmentWin : BaseUI, IServerWindow
{
    [Child("AnchorCenter/typeList/typeBt{1..7}")] private readonly Button[] typeBts = null!;
    /// <summary>
    /// Bound to the same nodes as typeBts, so one index means the same day in both arrays and in
    /// tabs. Indexes start at 0 and days at 1: day 3 is at index 2.
    /// </summary>
    [Child("AnchorCenter/typeList/typeBt{1..7}")] private readonly ItemCaptainAssessmentWinTypeList[] allDayVos = null!;
    [Child("AnchorCenter/rigInfoBox/nameLab")] private readonly Label nameLab = null!;
    [Child("AnchorCenter/rigInfoBox/typeLab")] private readonly Label typeLab = null!;
    [Child("AnchorCenter/rigInfoBox/typeLab/rigTypeIcon")] private readonly Sprite rigTypeIcon = null!;
    [Child("AnchorCenter/rigInfoBox/rigImg")] private readonly Sprite rigImg = null!;
    [Child("AnchorCenter/rigInfoBox/taskNumLab")] private readonly Label taskNumLab = null!;
    [Child("AnchorCenter/rigInfoBox/playBt")] private readonly Button playBt = null!;
    [Child("AnchorCenter/rigInfoBox/infoBt")] private readonly Button infoBt = null!;
    [Child("AnchorCenter/rigInfoBox/getBt")] private readonly Button getBt = null!;
    [Child("AnchorCenter/taskBox/taskListBox/taskListGridBox/taskList")]
    private readonly Grid<ItemCaptainAssessmentWinTaskList> taskList = null!;
    [Child("AnchorCenter/videoBox")] private readonly Node videoBox = null!;
    [Child("AnchorCenter/videoBox/videoTitle")] private readonly Label videoTitle = null!;
    [Child("AnchorCenter/videoBox/clickBox")] private readonly TouchArea besideVideo = null!;
    [Child("AnchorCenter/videoBox/videoPlayer")] private readonly ShipVideo videoPlayer = null!;

    /// <summary>
    /// Null until the first list arrives, which is how getDayInfo knows that the window is just
    /// opening. Claims change its records in place.
    /// </summary>
    private recv_get_task_day_type_list? infoVo;
    private Tabs tabs = null!;

    public static CaptainAssessmentWin? Instance => Windows.Find<CaptainAssessmentWin>();

    private ItemCaptainAssessmentWinTypeList nowTypeItem => allDayVos[tabs.Index];

    /// <summary>
    /// The refusal is tested before the two claim replies, so a claim with a result above 0 does
    /// not reach the handlers that mark it as received.
    /// </summary>
    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_task_day_type_list reply:
                getDayInfo(reply);
                break;

            // The window has shown the claim as done.
            case IResult { result: > 0 } refusal:
                IncClass.tipTextWin(refusal.result);
                // The answer comes when infoVo is already set, so it refills the days from the
                // server's state and leaves the chosen tab alone.
                Net.send(send_get_task_day_type_list.Id);
                break;
            case recv_receive_task_day reply:
                rewardTaskBack(reply);
                break;
            case recv_receive_task_day_type reply:
                rewardDayBack(reply);
                break;
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        // ChooseDay gets no index but reads tabs.Index through nowTypeItem, so the index must be
        // up to date when the callback runs.
        tabs = new(typeBts, _ => ChooseDay()) { MayOpen = IsOpen };
        playBt.Click = showVideoBox;
        besideVideo.Click = IncClass.closeMiniWin;
        infoBt.Click = showRigInfoWin;
        getBt.Click = getReward;
    }

    protected override void OnStart()
    {
        base.OnStart();
        Net.send(send_get_task_day_type_list.Id);
    }

    private bool IsOpen(int index)
    {
        if (!allDayVos[index].IsOpen)
        {
            IncClass.tipTextWin(Say.DayOpensLater);
        }

        return allDayVos[index].IsOpen;
    }

    private void getDayInfo(recv_get_task_day_type_list reply)
    {
        // Read before infoVo is replaced; afterwards it would be false even for the first reply,
        // and no day would be chosen.
        var isOpening = infoVo is null;
        infoVo = reply;
        if (isOpening)
        {
            ShowDays(reply.max_day_num);
        }
        else
        {
            FillDays();
            chooseRig();
        }
    }

    private void ShowDays(int chosen)
    {
        // The buttons are filled first, because drawing the chosen day reads the record that its
        // button holds.
        FillDays();
        // Turns a day number into an index and keeps it within the tabs: 0 gives index 0, 3 gives
        // 2, and 9 gives 6, the last of seven.
        tabs.Choose(Math.Clamp(chosen, 1, allDayVos.Length) - 1);
    }

    private void FillDays()
    {
        foreach (var day in infoVo!.task_day_type_list)
        {
            // A day number without a button is skipped: 0 asks for index -1 and 8 for index 7, and
            // both give null.
            allDayVos.ElementAtOrDefault(day.day_num - 1)?.initData(day, infoVo.max_day_num);
        }
    }

    private void ChooseDay()
    {
        // Only a choice of tab resets the list; getDayInfo calls chooseRig directly when it
        // refreshes the day on show.
        taskList.Reset();
        chooseRig();
    }

    private void chooseRig()
    {
        var (item, day) = (nowTypeItem, nowTypeItem.dataVo);
        getBt.Disabled = !item.IsShipDue;
        getBt.Text = IncClass.Inter(day.is_receive ? Say.Claimed : Say.Claim);
        nameLab.Text = item.rigSortConfigVo.StrName;
        rigImg.PictureName = item.rigConfigVo.BigPic;
        typeLab.Text = item.rigTypeConfigVo.Name;
        rigTypeIcon.PictureName = item.rigTypeConfigVo.RigTypeIcon;
        // Counts the claimed tasks, not the finished ones: with five tasks finished and three
        // claimed it shows 3 of 5, and it turns green only at 5 of 5.
        var progress = Figures.OutOf(item._finishTaskNum, day.task_list.Count);
        taskNumLab.Node.Active = !day.is_receive;
        taskNumLab.Text = IncClass.Inter(Say.AssessmentProgress, item._isFinish ? $"{ColorType.Green}{progress}[-]" : progress);
        // Each row is given the day number too, since a claim has to name both task and day.
        taskList.Fill(TaskWin.InOrder(day.task_list), (row, task) => row.initData(task, day.day_num), task => task.task_id);
    }

    private proto_task_day_type_info? DayOf(int number) => infoVo?.task_day_type_list.Find(day => day.day_num == number);

    private void rewardTaskBack(recv_receive_task_day reply)
    {
        if (DayOf(reply.day_num)?.task_list.Find(task => task.task_id == reply.task_id) is { } claimed)
        {
            // The day button holds this same record, so the refill in ShowDays counts the task as
            // claimed. The tab on show is kept, even if the player has moved to another day since
            // the claim.
            claimed.is_receive = true;
            ShowDays(tabs.Index + 1);
        }
    }

    private void getReward(Node go)
    {
        Net.send(new send_receive_task_day_type { day_num = nowTypeItem.dataVo.day_num });
        // Disabling the button prevents a second request while the first is under way. The record
        // itself changes only in rewardDayBack.
        nowTypeItem.getImg.Active = getBt.Disabled = true;
    }

    private void rewardDayBack(recv_receive_task_day_type reply)
    {
        if (DayOf(reply.day_num) is not { } day)
        {
            return;
        }

        day.is_receive = true;
        // Must come before ShowDays, which decides by this number which days are open. The claimed
        // day is then shown, not the newly opened one.
        infoVo!.max_day_num = reply.max_day_num;
        ShowDays(day.day_num);
        // The platform may be either of the two, and the preference must be 0 in both cases. It is
        // set before the window opens, so the next claim does not open it again.
        if (Common.PlatCode is PlatCode.GooglePlay or PlatCode.GooglePlay_JP && Stage.Preferences.GetInt(PrefsName.IsHadEvalute) == 0)
        {
            Stage.Preferences.Set(PrefsName.IsHadEvalute, 1);
            Main.Open<EvaluateWin>();
        }
    }

    private void showVideoBox(Node go)
    {
        videoBox.Active = true;
        videoTitle.Text = nameLab.Text;
        videoPlayer.Play(nowTypeItem.rigSortConfigVo.VideoName);
    }

    private void showRigInfoWin(Node go)
    {
        if (nowTypeItem.Ship?.rig_info is { } ship)
        {
            IncClass.showShipInfoWin(ship);
        }
    }
}
