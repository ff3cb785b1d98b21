/*
 * Holds a row for each loaded ship in rigItemVos and shows those of the chosen type by switching
 * their nodes on and off. getRigList takes the server's list and loadRig builds the rows over
 * several frames; sortRigList then sets what is visible, renews counts and red dots and takes
 * waiting pointers. A type button leads to doGetRigList and a click on a row to showRigInfo, which
 * sets nowRigItem.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The list of ships, one type at a time.</summary>
public sealed partial class StrengthenWin
{
    private const string ListPanel = "AnchorCenter/rigListPanel";

    /// <summary>
    /// loadRig adds by type and then by falling power, so the first row found of a type is the one
    /// that was strongest at loading.
    /// </summary>
    private readonly List<ItemRigStrengthenList> rigItemVos = [];

    [Child(ListPanel + "/rigSortBt{1..5}")] private readonly Button[] rigSortBts = null!;
    [Child($"{ListPanel}/rigMaxNum")] private readonly Label rigMaxNum = null!;
    [Child($"{ListPanel}/buildUpBt")] private readonly Button buildUpBt = null!;
    [Child($"{ListPanel}/rigListBox/rigGridBox")] private readonly ScrollView rigGridBox = null!;
    [Child($"{ListPanel}/rigListBox/rigGridBox/rigStrengthenList")] private readonly Grid rigStrengthenList = null!;
    [Child("AnchorCenter/noRigTips")] private readonly Node noRigTips = null!;
    [Child("AnchorCenter/noRigTips/goBt")] private readonly Button goBt = null!;
    [Child("AnchorCenter/chooseRigTips")] private readonly Node chooseRigTips = null!;

    private Tabs types = null!;
    /// <summary>
    /// Null while the lower box is folded away; IsOn is then false for every tab.
    /// </summary>
    private ItemRigStrengthenList? nowRigItem;
    private int maxRigNum;

    /// <summary>No equipment rises above this, whatever its ship's rank.</summary>
    public int maxStrengthenLv { get; private set; }

    /// <summary>
    /// Buttons count from 0 and types from 1, so the first button stands for type 1.
    /// </summary>
    private int _rigType => types.Index + 1;

    private void BindList()
    {
        types = new Tabs(rigSortBts, _ => doGetRigList());
        goBt.Click = _ => IncClass.showWaysToGet(GoodsSort.Rig, isTip: true);
        buildUpBt.Click = _ => IncClass.confirmWin(IncClass.Inter(Say.AskRoomForShip), "@To the dock",
            _ => IncClass.openBuildLvBox(BuildSort.Dock));
    }

    private void getRigList(recv_get_user_rig_list reply)
    {
        maxStrengthenLv = reply.max_equip_lv;
        maxRigNum = reply.max_rig_num;
        // Taken from the reply, because the rows are still to come; refreshAllRigNum later counts
        // the rows themselves.
        rigMaxNum.Text = IncClass.Inter(Say.ShipsOwned, Figures.OutOf(reply.rig_list.Count, maxRigNum));
        Run(loadRig([.. reply.rig_list.OrderBy(ship => ship.rig_type_id).ThenByDescending(ship => ship.power)]));
    }

    /// <summary>One ship a frame, so that a large fleet does not stall the window.</summary>
    private IEnumerator<Wait> loadRig(List<proto_rig_info> ships)
    {
        foreach (var ship in ships)
        {
            var row = Stage.Layouts.Create<ItemRigStrengthenList>(rigStrengthenList.Node);
            // Has to come before the type is read below, as the row gets its ship here.
            row.addRigCache(ship);
            row.Node.GetOrAdd<TouchArea>().Click = _ => showRigInfo(row);
            // Compared afresh for each row, since the player may change the type while the rows
            // are still coming.
            row.Node.Active = row._rigTypeId == _rigType;
            rigItemVos.Add(row);
            rigStrengthenList.Relay();
            yield return Wait.Frame;
        }

        sortRigList();
    }

    /// <summary>The ship below is always one of those above.</summary>
    private void doGetRigList()
    {
        // With a ship open, a change of type folds it and opens the first of the new type, or
        // leaves the box closed if there is none. With no ship open, just the list changes.
        if (nowRigItem is { } rig && rig._rigTypeId != _rigType)
        {
            hideStrengthenBox();
            if (rigItemVos.Find(row => row._rigTypeId == _rigType) is { } first)
            {
                showRigInfo(first);
            }
        }

        sortRigList();
    }

    private void sortRigList()
    {
        var shown = 0;
        foreach (var row in rigItemVos)
        {
            row.Node.Active = row._rigTypeId == _rigType;
            // Visible rows are numbered without gaps: if two hidden rows come before three visible
            // ones, those still end in 1, 2 and 3.
            row.Node.Name = nameof(ItemRigStrengthenList) + (row.Node.Active ? $"{++shown}" : "");
        }

        rigStrengthenList.Relay();
        rigGridBox.Reset();
        refreshAllRigNum();
        // Last, because a ship can be pointed at only when its row is active.
        TakePointers();
    }

    private void refreshAllRigNum()
    {
        foreach (var (index, button) in rigSortBts.Index())
        {
            button.Node.Find<Label>("rigNum")!.Text = $"{rigItemVos.Count(row => row._rigTypeId == index + 1)}";
        }

        rigMaxNum.Text = IncClass.Inter(Say.ShipsOwned, Figures.OutOf(rigItemVos.Count, maxRigNum));
        // Offered once the dock is full: at 20 of 20, not at 19.
        buildUpBt.Node.Active = rigItemVos.Count >= maxRigNum;
        rigStrengthenList.EmptyHint = noRigTips;
        noRigTips.Active = !rigItemVos.Exists(row => row._rigTypeId == _rigType);
        chooseRigTips.Active = nowRigItem is null && !noRigTips.Active;
        refreshRedPoint();
    }

    private void refreshRedPoint()
    {
        // Rows are renewed first, since the dots below are read from their flags.
        rigItemVos.ForEach(row => row.initData());
        foreach (var (index, button) in rigSortBts.Index())
        {
            button.Node.Find("redPoint")!.Active = rigItemVos.Exists(row => row._rigTypeId == index + 1
                && (row._isAllowStrengthen || row._isAllowUp));
        }

        openLvUpBt.Node.Find("redPoint")!.Active = nowRigItem is { _isAllowUp: true };
        openStrengthenBt.Node.Find("redPoint")!.Active = nowRigItem is { _isAllowStrengthen: true };
    }
}
