/*
 * Lets the player spend repair items on one damaged building. initData sets the building and lists
 * the items; from then on OnFrame polls the building itself and redraws when its remaining seconds
 * change. Use sends the request, and its effect shows up through the building, not through the
 * reply.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Shortens the repair of a building or a tower with items. It follows the building, and closes when that is whole.</summary>
public sealed class RepairSpeedUpWin : BaseUI, IServerWindow
{
    [Child("buildInfoBox/lvUpPro")] private readonly ProgressBar lvUpPro = null!;
    [Child("buildInfoBox/lvUpTime")] private readonly Label lvUpTime = null!;
    [Child("buildInfoBox/buildInfoLab")] private readonly Label buildInfoLab = null!;
    [Child("chooseBox/chooseListBox/chooseList")] private readonly Grid<ItemBuildingSpeedUpWinChooseList> chooseList = null!;

    /// <summary>
    /// Null until initData runs. OnFrame closes the window on null, so initData must be called
    /// right after opening.
    /// </summary>
    private Build? build;
    private int shownSeconds;

    public void initData(Build damaged)
    {
        build = damaged;
        buildInfoLab.Text = $"{build.buildName} Lv.{build.lv}";
        chooseList.Fill(
            item_config.OfSort(ItemSort.BuildRepair).OrderBy(item => item.Num),
            (row, item) => row.initData(IncClass.getGoodsVo(GoodsSort.Item, item.Id), damaged.repairTimeNum, Use),
            item => item.Id);
    }

    public void requestData(ServerData e) => IncClass.getResult(Net.recv(e.HeadData, e._data));

    protected override void OnFrame()
    {
        // A missing building, one no longer alive and one with no repair time left all fail this
        // pattern and close the window.
        if (build is not { Alive: true, repairTimeNum: > 0 and var seconds })
        {
            closeAlone();
        }
        else if (seconds != shownSeconds)
        {
            // Remembers what is on screen, so frames within the same second skip the redraw.
            shownSeconds = seconds;
            lvUpPro.Value = Ratio.Of(build.nowHp, build.maxHp);
            lvUpTime.Text = IncClass.secondToTime(seconds);
            foreach (var row in chooseList.Rows)
            {
                row.refreshData(seconds);
            }
        }
    }

    /// <summary>
    /// The build is set by then, since the rows that call this are filled in initData.
    /// </summary>
    private void Use(int itemId, int num) =>
        Net.send(new send_fast_repair_build { id = build!.id, build_posi_id = build.position, item_id = itemId, item_num = num });
}
