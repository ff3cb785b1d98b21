using System.Numerics;
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>The tasks of each week, and the lights that carry their experience to the level's badge.</summary>
public sealed partial class BattlePassWin
{
    private const float LightSize = 28;

    [Child("AnchorCenter/taskBox")] private readonly Node taskBox = null!;
    [Child("AnchorCenter/taskBox/taskTypeListBox/taskTypeListGridBox/taskTypeList")]
    private readonly Grid<ItemBattlePassWinTaskTypeList> taskTypeList = null!;
    [Child("AnchorCenter/taskBox/taskListBox/taskListGridBox/taskList")] private readonly Grid<ItemBattlePassWinTaskList> taskList = null!;
    [Child("AnchorCenter/effectBox")] private readonly Node effectBox = null!;

    /// <summary>The last total that the server has told.</summary>
    private int serverExp;

    private int lightsUnderWay;
    private int shownWeek;

    private void showTaskBox()
    {
        if (taskBox.Active)
        {
            ShowWeeks();
            var newest = taskTypeList.Rows.LastOrDefault(tab => tab._isOpen);
            taskTypeList.Choose(tab => tab == newest);
        }
    }

    /// <summary>The chosen week stays chosen.</summary>
    private void ShowWeeks()
    {
        if (nowPassVo is { } pass)
        {
            taskTypeList.Fill(
                pass.war_order_task_list, (tab, week) => tab.initData(week, pass.open_time, showTaskBox), week => week.open_week);
            refreshTaskPoints(pass);
        }
    }

    private void showTaskList(ItemBattlePassWinTaskTypeList tab)
    {
        if (shownWeek != tab.dataVo.open_week)
        {
            taskList.Reset();
            shownWeek = tab.dataVo.open_week;
        }

        taskList.Fill(tab.dataVo.task_list.OrderBy(task => task.is_receive).ThenByDescending(task => task.is_finish),
            (row, task) => row.initData(task, this), task => task.task_id);
    }

    private void refreshTaskPoints(recv_get_war_order_base_info pass)
    {
        taskBt.Node.Find("redPoint")!.Active = pass.war_order_task_list.Exists(ItemBattlePassWinTaskTypeList.HasReward);
        foreach (var tab in taskTypeList.Rows)
        {
            tab.refreshRedPoint();
        }
    }

    internal void ClaimTask(proto_task_info task, Vector2 from)
    {
        Net.send(new send_receive_war_order_task_goods { war_order_id = nowPassVo!.war_order_id, task_id = task.task_id });
        task.is_receive = true;
        refreshData(0);
        Run(playTaskMovie(task.active_num, from, nowPassVo));
    }

    /// <summary>While lights fly, they move the bar; the server's total waits until they have landed.</summary>
    private void CatchUp()
    {
        if (nowPassVo is { } pass && lightsUnderWay == 0
            && serverExp - pass.now_exp - ((long)pass.lv * pass.max_exp) is > 0 and <= int.MaxValue and var change)
        {
            refreshData((int)change);
        }
    }

    private IEnumerator<Wait> playTaskMovie(int exp, Vector2 from, recv_get_war_order_base_info pass)
    {
        const int MostLights = 40;
        static float Between(float least, float most) => least + (Common.random.NextSingle() * (most - least));

        var lights = Math.Clamp(exp, 0, MostLights);
        lightsUnderWay += lights;
        for (var left = lights; left > 0; left--)
        {
            var (light, share) = (new Node("ItemMissionCompletedLight", effectBox), exp / left);
            exp -= share;
            var glow = light.Add<Sprite>();
            glow.PictureName = "ItemMissionCompletedLight";
            glow.Width = LightSize;
            glow.Height = LightSize;
            glow.Glows = true;
            light.WorldPosition = from;
            light.Scale = new Vector2(Between(0.8f, 1));
            var start = light.Position;
            var bend = start + new Vector2(Between(-220, 120), Between(40, 110));
            light.MoveAlong([start, bend, start + lvBgImg.Node.WorldPosition - from], Between(1, 1.6f), Ease.SineInOut)
                .Then(() => resFlyEnd(light, pass == nowPassVo ? share : 0));
            yield return Wait.Frame;
        }
    }

    private void resFlyEnd(Node light, int exp)
    {
        light.FadeTo(0, 0.15);
        light.ScaleTo(3, 0.15);
        light.Destroy(0.2);
        lightsUnderWay--;
        refreshData(exp);
        CatchUp();
    }
}
