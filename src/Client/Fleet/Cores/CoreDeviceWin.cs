/*
 * Asks the server for the cores when it starts, fills one row for each, and shows only the rows of
 * the chosen rank. Messages arrive in requestData, which hands each kind to its own method.
 * getCoreList stores the yard level and mastery levels before it fills the rows; refreshCore
 * replaces a single core. Both end in refreshData, which works out anew what can be raised, then
 * the red points, then the open details.
 */
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>The core devices by rank. A click on one opens the box in which it is built, raised and tuned.</summary>
public sealed partial class CoreDeviceWin : BaseUI, IServerWindow, IRefreshable
{
    [Child("AnchorCenter/typeBt{1..3}")] private readonly Button[] typeBts = null!;
    [Child("AnchorCenter/typeBt{1..3}/redPoint")] private readonly Node[] typePoints = null!;
    [Child("AnchorCenter/coreBox/coreListBox/coreGridBox/coreList")] private readonly Grid<ItemCoreDeviceWinCoreList> coreList = null!;
    /// <summary>
    /// The same node as coreList, bound as a plain Grid so that showType can lay it out again.
    /// </summary>
    [Child("AnchorCenter/coreBox/coreListBox/coreGridBox/coreList")] private readonly Grid coreGrid = null!;

    private Tabs ranks = null!;
    private ItemCoreDeviceWinCoreList? nowChooseItem;

    /// <summary>The level of the shipyard.</summary>
    private int _buildLv;

    public static CoreDeviceWin? Instance => Windows.Find<CoreDeviceWin>();

    public Shown Shows => Shown.Values | Shown.Bag;

    /// <summary>The rows of all cores. Those of ranks that are not chosen are hidden.</summary>
    public IReadOnlyList<ItemCoreDeviceWinCoreList> allCoreVos => coreList.Rows;

    public void refreshData()
    {
        // Whether a core can be raised depends on the goods the player holds, so rows are worked
        // out again even if their own data are unchanged. This comes before the points, which read
        // _isAllowUp.
        foreach (var row in allCoreVos)
        {
            row.initData(row.dataVo, _buildLv);
        }

        foreach (var (index, point) in typePoints.Index())
        {
            // Tabs count from 0 and ranks from 1, so the first tab stands for rank 1. Hidden rows
            // count too, so a tab can call attention to itself while another is open.
            point.Active = allCoreVos.Any(row => row._isAllowUp && row.magicConfigVo.Rank == index + 1);
        }

        ShowChosen();
    }

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_magic_list reply:
                getCoreList(reply);
                break;
            case recv_up_magic reply:
                upLvBack(reply);
                break;
            case recv_baptize_magic reply:
                baptizeBack(reply);
                break;
            // Matches only if a core is carried; a message with none falls through to getResult.
            case recv_ref_magic_info { magic_info: { } core }:
                refreshCore(core);
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        ranks = new Tabs(typeBts, showType);
        BindDetails();
        BindTuning();
    }

    protected override void OnStart()
    {
        base.OnStart();
        Net.send(send_get_magic_list.Id);
    }

    private void getCoreList(recv_get_magic_list reply)
    {
        // Set before the rows are filled, since each compares its next level with it: at yard
        // level 5, a core whose next level is 6 cannot be raised.
        _buildLv = reply.build_lv;
        masterExpList = reply.master_list;
        masterTipsList.Fill(masterExpList, (row, level) => row.initData(level), level => level.lv);
        coreList.Fill(reply.magic_list, (row, core) =>
        {
            row.initData(core, _buildLv);
            row.Node.Get<TouchArea>()!.Click = _ => showInfo(row);
        }, core => core.magic_id);
        // The chosen row is looked up again by its core's id, and becomes null if that core is not
        // in the list.
        nowChooseItem = Find(nowChooseItem?.dataVo.magic_id ?? 0);
        if (Find(Common.autoOpenCoreId) is { } wanted)
        {
            // Cleared before opening, so that the next list does not open the same core again.
            Common.autoOpenCoreId = 0;
            showInfo(wanted);
        }

        showType(ranks.Index);
        refreshData();
    }

    private void showType(int index)
    {
        foreach (var row in allCoreVos)
        {
            row.Node.Active = row.magicConfigVo.Rank == index + 1;
        }

        coreGrid.Relay();
        coreList.Reset();
    }

    private void refreshCore(proto_magic_info core)
    {
        // The player may have opened another one meanwhile, and keeps it.
        Find(core.magic_id)?.initData(core, _buildLv);
        refreshData();
    }

    private ItemCoreDeviceWinCoreList? Find(int magicId) => allCoreVos.FirstOrDefault(row => row.dataVo.magic_id == magicId);
}
