/*
 * Lists what a system still asks for and sends the claim when all of it is done. A window passes
 * the system's record to initData, and later passes the server's answer to the static rewardBack,
 * which needs no instance. From there the star map, the shared map data and the exploration window
 * learn of the unlocking, each only if it is present.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The tasks that unlock a star system for exploration, with their reward and the button that claims it.</summary>
public sealed class UnlockTasks : Component
{
    [Child("taskLab{1..2}")] private readonly Condition[] taskLabs = null!;
    [Child("goodsListBox/goodsListGridBox/goodsList")] private readonly Grid<ItemGoods> goodsList = null!;
    [Child("getBt")] private readonly Button getBt = null!;

    /// <summary>Tells all that show the system that it is unlocked now.</summary>
    /// <returns>False for a refusal, which has been shown.</returns>
    public static bool rewardBack(recv_receive_unlock_goods reply)
    {
        if (!IncClass.getBackResult(reply.result))
        {
            return false;
        }

        if (CivilizationMapWin.Instance?.nowChooseStellar?.Id == reply.area_id)
        {
            Net.send(new send_get_area_detailed_info { map_area_id = reply.area_id });
        }

        // The shared record is changed in place, and only if it belongs to the system just
        // unlocked.
        if (Common.mapDataVo is { } shown && shown.map_area_id == reply.area_id)
        {
            shown.is_unlock = true;
        }

        StarExplorationWin.Instance?.ShowArea(reply.area_id);
        return true;
    }

    public void initData(proto_explore_area_info area)
    {
        Array.ForEach(taskLabs, line => line.Node.Active = false);
        foreach (var (index, task) in area.unlock_task_list.Index())
        {
            // The index stops at the last line: a third task would overwrite the second instead of
            // running past the array.
            var line = taskLabs[Math.Min(index, taskLabs.Length - 1)];
            line.Node.Active = true;
            line.Show(task.need_num > 1 ? IncClass.getTaskProgress(task) : IncClass.getTaskTitle(task), task.is_finish);
        }

        // With no tasks at all this is true, so the claim is open at once.
        var isDone = area.unlock_task_list.TrueForAll(task => task.is_finish);
        getBt.Disabled = !isDone;
        getBt.Text = IncClass.Inter(isDone || area.is_unlock ? Say.Claim : Say.Locked);
        // Set at each filling, so that the click claims for the system shown now.
        getBt.Click = _ => Net.send(new send_receive_unlock_goods { area_id = area.area_id });
        goodsList.Fill(area.unlock_goods_list);
    }

    protected override void OnCreate()
    {
        // Before initData there is no system to claim for, so the button starts out disabled.
        getBt.Disabled = true;
        getBt.Text = IncClass.Inter(Say.Locked);
    }
}
