using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>A pass in the ordinary world, over days and restarts.</summary>
public sealed class PassSeasonTests() : FleetErrand(WinName.BattlePassWin)
{
    private const string Weeks = "Main/BattlePassWin/AnchorCenter/taskBox/taskTypeListBox/taskTypeListGridBox/taskTypeList";

    [Fact]
    public void Progress_outlasts_a_restart_and_the_second_week_opens_in_the_open_window()
    {
        OnServer(me =>
        {
            me.World.Module<BattlePass>().Handle(me, new send_open_war_order { war_order_id = 1 });
            me.Did(TaskSort.Trade, times: 4);
        });
        Restart(Calendar.Week - 30);
        Driver.Click("Main/SysWin/AnchorTopLeft/payActiveList/battlePassBt");
        Driver.Run(1);
        Click("AnchorCenter/buyPassBox/closeBt", "AnchorCenter/headBox/taskBt");
        Click("AnchorCenter/taskBox/taskListBox/taskListGridBox/taskList/ItemBattlePassWinTaskList/getBt");
        var weeks = Driver.Get<Grid<ItemBattlePassWinTaskTypeList>>(Weeks);
        Driver.Click(weeks.Rows[1].Node);
        Assert.Equal(1, weeks.Chosen!.dataVo.open_week);

        Driver.Run(30);
        Assert.Equal(2, weeks.Chosen!.dataVo.open_week);
        Assert.Equal("4", Driver.Text("Main/BattlePassWin/AnchorCenter/headBox/lvBgImg/lvLab"));
    }
}
