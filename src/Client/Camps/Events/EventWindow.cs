/*
 * Shared course of the event windows, from the target on the map to the fleet window. ShowTarget
 * draws what the map already knows and asks for the task; the reply goes through requestData to
 * getEventInfo, which fills the common parts and then calls the subclass's ShowTask. The number
 * the task asks for is kept in needNum, and openWarWin passes it on with the subclass's Kind. The
 * state of getTaskBt is set from the map first, then from the reply, and last by the subclass.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The task behind an event on the star map, and the way to send a fleet there.</summary>
public abstract class EventWindow : TargetWindow, IServerWindow
{
    [Child("titleLab")] protected readonly Label titleLab = null!;
    [Child("titleBox/titleImg")] protected readonly Sprite titleImg = null!;
    [Child("taskBox/taskInfoLab")] protected readonly Label taskInfoLab = null!;
    [Child("taskBox/successInfoLab")] protected readonly Label successInfoLab = null!;
    [Child("goodsBox/campFameLab")] protected readonly Label campFameLab = null!;
    [Child("goodsBox/effLab")] protected readonly Label effLab = null!;
    [Child("goodsBox/getTaskBt")] protected readonly Button getTaskBt = null!;

    [Child("campIconImg")] private readonly Sprite campIconImg = null!;
    [Child("eventNameLab")] private readonly Label eventNameLab = null!;
    [Child("eventPositionLab")] private readonly Label eventPositionLab = null!;
    [Child("goodsBox/goodsList")] private readonly Grid<ItemGoods> goodsList = null!;

    /// <summary>Power or ships, as the kind of event has it.</summary>
    private int needNum;

    protected abstract BattleType Kind { get; }

    protected string CampName => world_camp_config.GetObj(Target.world_camp_id).Name;

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_map_event_info reply:
                getEventInfo(reply.task_info);
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    /// <summary>
    /// Uses the target at the time of the call, so Target has to be set first.
    /// </summary>
    public void Ask() => Net.send(new send_get_map_event_info { map_id = Target.id });

    /// <summary>
    /// Called at the end of each reply that has a task, after the button's state is set. An
    /// override may therefore disable getTaskBt further, and has to leave it alone if it has no
    /// reason to.
    /// </summary>
    protected abstract void ShowTask(proto_task_info task, task_config taskConfigVo, task_sort_config taskSortConfigVo);

    protected override void OnCreate()
    {
        base.OnCreate();
        getTaskBt.Click = _ => openWarWin();
        eventPositionLab.Node.GetOrAdd<TouchArea>().Click = _ => gotoMap();
    }

    protected override void ShowTarget()
    {
        campIconImg.PictureName = $"CampLogo{Target.world_camp_id}";
        eventPositionLab.Text = $"[u]{CampTexts.CellOf(Target.x, Target.y)}[/u]";
        // A first answer from the map's data, until the reply comes: the player is among the
        // attackers and the army is not on its way back.
        ShowUnderWay(Target.atk_user_list.Contains(Common.userId) && Target.state != ArmyState.Back);
        Ask();
    }

    /// <summary>
    /// Sets the button's state outright, so anything that a subclass adds to it has to come later.
    /// </summary>
    private void ShowUnderWay(bool isUnderWay)
    {
        getTaskBt.Text = IncClass.Inter(isUnderWay ? Say.FleetUnderWay : Say.GoToEvent);
        getTaskBt.Disabled = isUnderWay;
    }

    private void getEventInfo(proto_task_info? task)
    {
        // Without a task there is nothing left to show, so the window closes before any field is
        // read.
        if (task is null)
        {
            closeAlone();
            return;
        }

        var row = task_config.GetObj(task.task_id);
        needNum = task.need_num;
        eventNameLab.Text = row.StrTitle;

        // The map is not told when a fleet turns back, so the reply has the last word.
        ShowUnderWay(task.is_accept);
        // Fortress building is kept out of the grid; EventWin writes it as a line of text instead.
        goodsList.Fill(task.goods_list.Where(goods => goods.goods_sort_id != GoodsSort.FortressBuild), (cell, goods) =>
        {
            cell.initData(goods);
            cell.showNum();
        });
        // Last on purpose: the subclass builds on the labels and the button state set above.
        ShowTask(task, row, task_sort_config.GetObj(task.task_sort_id));
    }

    private void gotoMap() => IncClass.leaveForPlace(Target.map_area_id, Target.x, Target.y);

    private void openWarWin()
    {
        // The title comes from the label that getEventInfo filled, and LeastPower from the same
        // reply.
        WarWin.Open(new(Kind, Target, eventNameLab.Text) { BattleId = Target.battle_id, LeastPower = needNum });
    }
}
