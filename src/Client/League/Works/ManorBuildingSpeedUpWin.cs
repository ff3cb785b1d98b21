/*
 * Runs the countdown of a building under construction and offers items that shorten it. The first
 * initData also fills the item rows; a later call only restarts the clock with new times. Each
 * tick passes the remaining seconds on to the rows, and the end of the countdown closes the
 * window.
 */
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>
/// Shortens the construction of a league's building. <see cref="ManorBuildInfoWin"/> gets the answers, and tells it the new times.
/// </summary>
public sealed class ManorBuildingSpeedUpWin : BaseUI
{
    [Child("buildInfoBox/lvUpPro")] private readonly ProgressBar lvUpPro = null!;
    [Child("buildInfoBox/lvUpTime")] private readonly Countdown lvUpTime = null!;
    [Child("buildInfoBox/buildInfoLab")] private readonly Label buildInfoLab = null!;
    [Child("chooseBox/chooseListBox/chooseList")] private readonly Grid<ItemBuildingSpeedUpWinChooseList> allItemList = null!;

    public void initData(int mapAreaId, long mapGoodsId, int lastTime, int needTime, string buildName)
    {
        lvUpTime.Bar = lvUpPro;
        lvUpTime.Ended = closeAlone;
        buildInfoLab.Text = buildName;
        lvUpTime.Tick = seconds => allItemList.Rows.ToList().ForEach(row => row.refreshData(seconds));
        lvUpTime.For(lastTime, needTime);
        // Existing rows are kept, so their send callback goes on using the area and goods ids of
        // the call that filled them.
        if (allItemList.Rows.Count == 0)
        {
            ItemBuildingSpeedUpWinChooseList.Fill(allItemList, lastTime, (item, num) => Net.send(new send_fast_planet_make_build
            {
                map_area_id = mapAreaId, map_goods_id = mapGoodsId, item_id = item, item_num = num,
            }));
        }
    }
}
