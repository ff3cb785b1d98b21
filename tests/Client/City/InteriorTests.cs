/*
 * Plays the timed tasks of the city and of the league through one window, where starting a task
 * takes a line and its reward is due after need_num seconds. Restart with a number of seconds lets
 * that time pass, after which the window has to be opened again. Rows are read afresh through
 * Tasks or Rows, while ids and data needed later are kept from before the restart.
 */
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>The timed tasks of the city and of the league.</summary>
public sealed class InteriorTests() : FleetErrand(WinName.InteriorWin)
{
    private const string Lines = "interiorTaskBox/missionNumLab", Count = "interiorTaskBox/taskNumLab";

    private List<ItemInteriorWinInteriorTaskList> Tasks => Rows<ItemInteriorWinInteriorTaskList>();

    [Fact]
    public void Tasks_take_lines_go_on_after_a_restart_and_pay_once()
    {
        Open();
        // Kept now because the rows are gone after the restart; the task is found again by its id.
        var (first, third) = (Tasks[0].dataVo, Tasks[2].dataVo.task_id);
        Click(Tasks[0], "startTaskBt");
        Click(Tasks[1], "startTaskBt");
        Assert.Equal(("Free lines: 0/2", false), (Text(Lines), Tasks[2].Node.Find("startTaskBt")!.Active));
        // Both requests must fail: no line is free for a third task, and the first is not
        // finished. The money stays at 10,000.
        Net.send(new send_build_lib_begion_task { task_id = third });
        Net.send(new send_build_lib_receive_goods { task_id = first.task_id });
        Driver.Run(0.3);
        Assert.Equal(("Free lines: 0/2", 10_000), (Text(Lines), Common.userVo.game_money));

        // Leaves 20 seconds of the task to run, and the 21 seconds below carry it past its end
        // with the window open.
        Restart(first.need_num - 20);
        Open();
        Driver.Run(21);
        Click(Tasks.Single(row => row.dataVo.task_id == first.task_id), "getRewardBt");
        // Asks for the same reward again; the money may rise just once, by the amount that the
        // task showed.
        Net.send(new send_build_lib_receive_goods { task_id = first.task_id });
        Driver.Run(0.3);
        var shown = first.goods_list.Single(goods => goods.goods_sort_id == GoodsSort.GameMoney).num;
        Assert.Equal(("Free lines: 1/2", 10_000 + shown), (Text(Lines), Common.userVo.game_money));
    }

    [Fact]
    public void Crystals_buy_a_task_or_a_new_board_on_which_started_tasks_stay()
    {
        // Exactly the price of both purchases, so a balance of 0 at the end proves that each was
        // charged once.
        OnServer(me => me.Info.money = price_config.Of("MoreErrands") + Interior.RefreshPrice);
        Open();
        var started = Tasks[0].dataVo.task_id;
        Click(Tasks[0], "startTaskBt");
        Click("interiorTaskBox/buyTaskBt");
        Confirm();
        Assert.Equal("Tasks: 6/7", Text(Count));
        Click("refreshBt");
        Confirm();
        Assert.Equal(("Tasks: 6/7", 0), (Text(Count), Common.userVo.money));
        // Progress above zero marks the started task, which must have survived the new board.
        Assert.Equal(started, Tasks.Single(row => row.dataVo.now_num > 0).dataVo.task_id);
    }

    [Fact]
    public void League_tasks_need_a_league_run_one_at_a_time_and_ignore_a_late_list_of_the_city()
    {
        Open();
        Click("leagueTaskBt");
        Assert.Equal((IncClass.Inter(Say.JoinLeagueForTasks), false), (Tip, IsShown("leagueTaskBox")));

        OnServer(me => me.World.Module<Leagues>().Join(me, me.World.Module<Leagues>().All.First()));
        Windows.Close(WinName.JoinLeagueGiftWin);
        Click("leagueTaskBt");
        // The answer brings the city's tasks while the league page is open, and must not replace
        // the league rows read next.
        Net.send(new send_get_build_task_list { task_type = TaskType.Interior });
        Driver.Run(0.3);
        var task = Rows<ItemInteriorWinLeagueTaskList>()[0].dataVo;
        Click(Rows<ItemInteriorWinLeagueTaskList>()[0], "startTaskBt");
        // One running task is enough to disable the start button on the whole page, unlike the two
        // lines of the city.
        Assert.DoesNotContain(Rows<ItemInteriorWinLeagueTaskList>(), row => row.Node.Find("startTaskBt")!.Active);

        Restart(task.need_num);
        Open();
        Click("leagueTaskBt");
        Click(Rows<ItemInteriorWinLeagueTaskList>()[0], "getRewardBt");
        Assert.Equal(task_config.GetObj(task.task_id).LeagueHonor, Common.userVo.guild_honor);
    }

    private void Open() => OpenAt(BuildId.Core, "interiorBt");
}
