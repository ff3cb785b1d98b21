/*
 * Shows the unlock tasks of one star system, either from a record that the caller has at hand or,
 * without one, by asking the server about the system in Common.mapAreaId. The answer arrives in
 * requestData and ends in the same initData(area) as the direct way. A claim that
 * UnlockTasks.rewardBack accepts closes the window; a refused one leaves it open.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>What it takes to unlock a star system for exploration.</summary>
public sealed class CivilizationTravelWin : BaseUI, IServerWindow
{
    [Child("AnchorCenter/areaNameLab")] private readonly Label areaNameLab = null!;
    [Child("AnchorCenter/taskBox")] private readonly UnlockTasks taskBox = null!;

    /// <summary>For the system that the star map shows.</summary>
    public void initData()
    {
        // The name comes from the table and stands at once, while the tasks wait for the reply.
        areaNameLab.Text = map_area_config.GetObj(Common.mapAreaId).Name;
        Net.send(new send_get_area_explore_info { area_id = Common.mapAreaId });
    }

    public void initData(proto_explore_area_info area)
    {
        areaNameLab.Text = map_area_config.GetObj(area.area_id).Name;
        taskBox.initData(area);
    }

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_area_explore_info { explore_area_info: { } area }:
                initData(area);
                break;
            case recv_receive_unlock_goods reply:
                if (UnlockTasks.rewardBack(reply))
                {
                    closeWin();
                }

                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }
}
