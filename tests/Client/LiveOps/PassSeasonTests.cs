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

    [Theory]
    [InlineData(90, 2, 2)]
    [InlineData(95, 1, 2)]
    [InlineData(100, 1, 0)]
    public void Nobody_pays_for_levels_above_the_last(int level, int passes, int offers) => OnServer(me =>
    {
        var world = me.World;
        world.Module<BattlePass>().Handle(me, new send_open_war_order { war_order_id = 1 });
        var season = me.Get<PassState>().Running!;
        me.Info.money = 10_000;
        Assert.Equal(offers, shop_config.GetList().Where(row => row.State == ShopState.PassLevels).Count(row =>
        {
            season.Exp = level * season.Row.UpExp;
            return world.Try(() => world.Module<Shops>().Handle(me, new send_buy_shop { id = row.Id, num = 1 }));
        }));
        season.Exp = level * season.Row.UpExp;
        Assert.Equal(passes, world.Module<PassSales>().Handle(me, new send_get_buy_war_order_list()).pay_list.Count);
    });
}
