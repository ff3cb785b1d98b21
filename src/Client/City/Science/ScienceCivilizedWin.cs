/*
 * Lists the sciences of one class at a time and shows the chosen one with what can be done to it.
 * OnStart asks for the list; getScienceList stores and sorts it, and later records replace single
 * entries through refreshScience. The tab decides which entries become rows, the chosen row
 * decides what showScienceInfo draws, and the buttons send orders for that row. Clicks do not
 * change the records themselves: the window waits for the server's answer.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The sciences of the city, in two classes: each can be unlocked, fed with experience, and raised.</summary>
public sealed partial class ScienceCivilizedWin : BaseUI, IServerWindow, IRefreshable
{
    private const string Info = "scienceInfoBox", Level = $"{Info}/upgradeBox", Lock = $"{Info}/lockBox";

    [Child("winBg")] private readonly Sprite winBg = null!;
    [Child("typeBox/chooseTypeBt{1..2}")] private readonly Button[] chooseTypeBts = null!;
    [Child("scienceBox/rootLab")] private readonly Label rootLab = null!;
    [Child("scienceBox/scienceListBox/scienceListGridBox/scienceList")]
    private readonly Grid<ItemScienceCivilizedWinScienceList> scienceList = null!;
    [Child(Info)] private readonly Node scienceInfoBox = null!;
    [Child($"{Info}/iconImg")] private readonly Sprite iconImg = null!;
    [Child($"{Info}/nameLab")] private readonly Label nameLab = null!;
    [Child($"{Info}/infoLab")] private readonly Label infoLab = null!;
    [Child(Level)] private readonly Node levelBox = null!;
    [Child($"{Level}/nextTipLab")] private readonly Node nextTipLab = null!;
    [Child($"{Level}/nextInfoLab")] private readonly Label nextInfoLab = null!;
    [Child($"{Level}/barImg")] private readonly ProgressBar barImg = null!;
    [Child($"{Level}/barImg/lvNumLab")] private readonly Label lvNumLab = null!;
    [Child($"{Level}/barImg/expLab")] private readonly Label expLab = null!;
    [Child($"{Level}/upgradeBt")] private readonly Button upgradeBt = null!;
    [Child($"{Level}/lvUpBt")] private readonly Button lvUpBt = null!;
    [Child($"{Level}/fullLevel")] private readonly Node fullLevel = null!;
    [Child(Lock)] private readonly Node lockBox = null!;
    [Child($"{Lock}/lockInfoLab")] private readonly Condition lockInfoLab = null!;
    [Child($"{Lock}/unlockBt")] private readonly Button unlockBt = null!;
    [Child($"{Lock}/goBt")] private readonly Button goBt = null!;

    private List<proto_science_info> sciences = [];
    private Tabs classes = null!;

    /// <summary>
    /// Particles and items decide which buttons and red points are on, so a change in either has to
    /// redraw the window.
    /// </summary>
    public Shown Shows => Shown.Values | Shown.Bag;

    private int _scienceSortId => classes.Index + 1;

    /// <summary>The chosen science. Ask only where its buttons are shown.</summary>
    private CivilScience Chosen => scienceList.Chosen!.Science;

    /// <summary>What a science can take follows from the bag and the particles.</summary>
    public void refreshData()
    {
        foreach (var row in scienceList.Rows)
        {
            // The record is the same, but initData builds its derived state anew and so picks up
            // the changed bag.
            row.initData(row.Science.dataVo);
        }

        // Without a chosen row, Chosen would fail on null.
        if (scienceList.Chosen is not null)
        {
            showScienceInfo();
        }
    }

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_science_science_list reply:
                getScienceList(reply);
                break;
            case recv_science_ref push:
                push.science_list.ForEach(refreshScience);
                break;
            case recv_science_use_mar reply:
                addScienceExpBack(reply);
                break;
            case recv_science_counter reply:
                refreshResTime(reply.counter_info);
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        // Comes before anything that reads _scienceSortId, which takes the class from these tabs.
        classes = new Tabs(chooseTypeBts, _ => showScienceList());
        scienceList.Changed = _ => showScienceInfo();
        scienceList.Details = scienceInfoBox;
        // Showing the box is enough, as showScienceInfo has already filled it for the chosen
        // science.
        upgradeBt.Click = _ => upgradeBox.Active = true;
        lvUpBt.Click = _ => Net.send(new send_science_up_science { science_id = Chosen.dataVo.science_id });
        // An opening task is claimed like any other, by its task_id. The button sits in lockBox,
        // which is shown only while open_task_info is present.
        unlockBt.Click = _ => Net.send(new send_task_receive { task_id = Chosen.dataVo.open_task_info!.task_id });
        goBt.Click = _ => gotoUnlockTask(Chosen.dataVo.open_task_info!);
        BindUpgradeBox();
    }

    protected override void OnStart()
    {
        base.OnStart();
        Net.send(new send_science_science_list { type = ScienceType.Civilization });
    }

    private static void ShowPoint(Button button, bool isShown) => button.Node.Find("redPoint")!.Active = isShown;

    private void getScienceList(recv_science_science_list reply)
    {
        // Cost and yield are stored first, because the drawing steps below read them.
        _upScienceNeedResNum = reply.need_par;
        _resUpScienceNum = reply.add_par_exp;
        // Open sciences come first, then those ready to unlock, then the rest. OrderBy is stable,
        // so within each group the server's order stays.
        sciences = [.. reply.science_list.OrderBy(science => science.open_task_info switch
        {
            null => 0,
            { is_finish: true } => 1,
            _ => 2,
        })];
        showScienceList();
        refreshResTime(reply.counter_info);
        // Comes after the rows are filled, since it chooses among them. Clearing the id afterwards
        // makes the jump happen once, not with each new list.
        Select(Common.autoOpenScienceId);
        Common.autoOpenScienceId = 0;
    }

    private void refreshScience(proto_science_info science)
    {
        // A match leaves its position in index. An unknown id gives -1 and the record is ignored,
        // so only a full list adds sciences.
        if (sciences.FindIndex(known => known.science_id == science.science_id) is not (>= 0 and var index))
        {
            return;
        }

        // Compared before the old record is overwritten. The sound marks a gain, such as 20 to 30;
        // a record whose now_num falls, say from 100 to 0, is silent.
        if (science.now_num > sciences[index].now_num)
        {
            SoundAction.PlayAudio("Win_Upgrade", Node);
        }

        // The entry keeps its place even if its lock state changed; sorting happens only when a
        // full list arrives.
        sciences[index] = science;
        // Finds no row when the science belongs to the class that is not shown; the stored record
        // is then used when its tab opens.
        foreach (var row in scienceList.Rows.Where(row => row.Science.dataVo.science_id == science.science_id))
        {
            row.initData(science);
        }

        // What the player is putting experience into stays, whatever else advances.
        if (upgradeBox.Active)
        {
            showScienceInfo();
        }
        else
        {
            Select(science.science_id);
        }
    }

    /// <summary>Changes to its class if need be.</summary>
    private void Select(int scienceId)
    {
        // Unknown ids and classes without a tab are ignored. With two tabs, sort_id 1 and 2 pass,
        // while 0 and 3 would give Choose a tab that does not exist.
        if (sciences.Find(science => science.science_id == scienceId) is not { } wanted || wanted.sort_id < 1
            || wanted.sort_id > chooseTypeBts.Length)
        {
            return;
        }

        if (wanted.sort_id != _scienceSortId)
        {
            // The class has to change first, because the rows searched below are those of the
            // shown class.
            classes.Choose(wanted.sort_id - 1);
        }

        scienceList.Choose(row => row.Science.dataVo.science_id == scienceId);
    }

    private void showScienceList()
    {
        winBg.PictureName = $"CivilizedScienceWinBgClass{_scienceSortId}";
        rootLab.Text = classes.Chosen.Text;
        // The rows are reset before the other class is filled in, so its list does not carry on
        // from the previous one.
        scienceList.Reset();
        scienceList.Fill(
            sciences.Where(science => science.sort_id == _scienceSortId),
            (row, science) => row.initData(science),
            science => science.science_id);
    }

    /// <summary>A task that asks for another science leads to it; any other leads out of the window.</summary>
    private void gotoUnlockTask(proto_task_info task)
    {
        if (task.task_sort_id == TaskSort.RaiseScience)
        {
            // For this kind of task tool_id is the id of a science, so the window can stay open
            // and jump to it.
            Select(task.tool_id);
        }
        else
        {
            gotoTask(task);
        }
    }

    private void gotoTask(proto_task_info task)
    {
        // Closes first, so that whatever the task opens does not come up while this window is
        // still there.
        closeWin();
        IncClass.gotoTask(task.task_sort_id, task.tool_id, task.task_id);
    }

    private void showScienceInfo()
    {
        var (science, record) = (Chosen, Chosen.dataVo);
        nameLab.Text = science.scienceConfigVo.Name;
        iconImg.PictureName = science.Picture;
        infoLab.Text = record.lv > 0 ? science.Effect : science.scienceConfigVo.Info;
        // Exactly one of the two boxes shows, depending on the lock.
        levelBox.Active = !science._isLock;
        lockBox.Active = science._isLock;
        // Of an unlocked science exactly one of these three is on: with 100 of 100 experience
        // below the top level it is lvUpBt, with 40 of 100 upgradeBt, and at the top fullLevel.
        lvUpBt.Node.Active = science._isAllowUp;
        upgradeBt.Node.Active = science.TakesExp;
        fullLevel.Active = science.IsAtTop;
        nextTipLab.Active = nextInfoLab.Node.Active = !science.IsAtTop;
        nextInfoLab.Text = science.NextEffect;
        lvNumLab.Text = $"Lv.{record.lv}";
        barImg.Value = science.Progress;
        expLab.Text = science.IsAtTop ? "" : IncClass.Inter(Say.ScienceExperience, Figures.OutOf(record.now_num, record.need_num));
        if (record.open_task_info is { } task)
        {
            // Filled only for a locked science; otherwise lockBox is hidden and its old content
            // does not matter.
            lockInfoLab.Show(IncClass.getTaskProgress(task), task.is_finish);
            unlockBt.Disabled = !task.is_finish;
            goBt.Node.Active = !task.is_finish;
            ShowPoint(unlockBt, task.is_finish);
        }

        // Has to follow the labels above, whose texts it copies. refreshBtState comes last and
        // sets the red points for the same science.
        FillUpgradeBox(science);
        refreshBtState();
    }
}
