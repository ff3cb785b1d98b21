/*
 * Follows one pass from its opening to the next, partly through the window and partly on the
 * server's modules alone. The first test leaves the game shortly before the second week and
 * watches the open window cross into it. The others set Exp as a level times UpExp, then check
 * which sales are still offered near level 100 and where paid levels go that no longer fit.
 */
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
        // Returns thirty seconds before the second week begins, so the window can be opened in the
        // first and the run of thirty seconds below reaches the second.
        Restart(Calendar.Week - 30);
        Driver.Click("Main/SysWin/AnchorTopLeft/payActiveList/battlePassBt");
        Driver.Run(1);
        Click("AnchorCenter/buyPassBox/closeBt", "AnchorCenter/headBox/taskBt");
        Click("AnchorCenter/taskBox/taskListBox/taskListGridBox/taskList/ItemBattlePassWinTaskList/getBt");
        var weeks = Driver.Get<Grid<ItemBattlePassWinTaskTypeList>>(Weeks);
        Driver.Click(weeks.Rows[1].Node);
        Assert.Equal(1, weeks.Chosen!.dataVo.open_week);

        Driver.Run(30);
        // Read from the same grid and the same chosen row, without reopening anything: the window
        // has to renew its data itself.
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
            // Set again for each row, as a purchase that succeeded has raised the level for the
            // next one.
            season.Exp = level * season.Row.UpExp;
            return world.Try(() => world.Module<Shops>().Handle(me, new send_buy_shop { id = row.Id, num = 1 }));
        }));
        // The purchases above moved the level, so it is put back before asking for the passes on
        // sale. At 95 one of the two is gone already.
        season.Exp = level * season.Row.UpExp;
        Assert.Equal(passes, world.Module<PassSales>().Handle(me, new send_get_buy_war_order_list()).pay_list.Count);
    });

    /// <summary>Levels may be won between an order and its payment, and two orders be paid one after the other.</summary>
    [Theory]
    [InlineData(1, 1 + 7, false)]
    [InlineData(2, 1 + 7 + 10, true)]
    public void What_is_paid_and_has_no_room_in_a_pass_waits_for_the_next(int orders, int nextLevel, bool isNextPaid) => OnServer(me =>
    {
        const int LineAndTenLevels = 32;
        var (world, pass, state) = (me.World, me.World.Module<BattlePass>(), me.Get<PassState>());
        pass.Handle(me, new send_open_war_order { war_order_id = 1 });
        // At level 97 three of the ten paid levels fit and seven wait, so the next pass starts at
        // 1 + 7 = 8. A second order finds no room at all, which makes it 1 + 7 + 10 = 18, and its
        // paid line waits too.
        state.Running!.Exp = 97 * state.Running.Row.UpExp;
        for (var order = 0; order < orders; order++)
        {
            world.Module<PassSales>().Deliver(me, new() { ProductId = LineAndTenLevels });
        }

        Assert.Equal((100, true), (state.Running.Level, state.Running.IsHonor));

        // Moves the opening back by the whole length of the pass and delivers its end by hand, so
        // no days have to be run through.
        state.Running.OpenedAt -= Calendar.Day * state.Running.Row.DayNum;
        pass.OnTime(new PassEnds(me.Id));
        pass.Handle(me, new send_open_war_order { war_order_id = 2 });
        Assert.Equal((nextLevel, isNextPaid), (state.Running!.Level, state.Running.IsHonor));
    });
}
