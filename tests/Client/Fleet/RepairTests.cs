/*
 * Wrecks the player's three ships and brings them back by each way of repair: waiting, quick
 * repairs, kits, crystals and the automatic mode. The constructor enters the game and keeps the
 * server's own player object in me, so tests compare that state with what the repair window shows.
 * Most window tests begin with Wreck, which damages the ships and opens the window through its
 * button. Changes to the world go through Change and jumps in time through Wait, both of which let
 * the client run on before anything is checked.
 */
using Voidrim.Driver;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>A newcomer's guard of three has come home as wrecks.</summary>
public sealed class RepairTests : Errand
{
    private const string Dock = "Main/RepairWin";
    private const string Wrench = "Main/SysWin/AnchorBottomLeft/leftFunctionList/repairTipBt";
    /// <summary>
    /// Goods id of the crane, which adds a repair line without costing crystals.
    /// </summary>
    private const int Crane = 60;

    /// <summary>
    /// The player as the server holds him, not a copy on the client. It is altered inside Change,
    /// so that the client hears of it before the next check.
    /// </summary>
    private Player me = null!;

    public RepairTests()
    {
        Driver = GameDriver.InGame();
        Driver.Server.Do(world => me = world.Players.Single());
        Driver.OpenWindow<SysWin>();
        // The button shows only while there is something to repair, and nothing is damaged yet.
        Assert.False(Driver.Get(Wrench).Active);
    }

    private List<Ship> Ships => me.Get<Hangar>().Ships;

    /// <summary>
    /// Read anew at each use. A finished ship drops out and the rest move up, so index 0 is the
    /// first ship still waiting.
    /// </summary>
    private List<ItemRepairList> Rows => [.. Driver.Get(Dock).AllBelow<ItemRepairList>().Where(row => row.IsShown)];

    [Fact]
    public void Repairs_cost_metal_take_a_line_each_and_end_by_themselves()
    {
        Wreck();
        // Prices are noted before the first press, while all three rows are still unrepaired.
        var (metal, prices) = (Common.userVo.metal, Rows.ConvertAll(row => row.dataVo.repair_info!.need_metal));
        Press(0, "repairBt");
        Press(1, "repairBt");
        Press(2, "repairBt");
        // There are two lines, so the third press is refused, and the metal below shows that it
        // cost nothing.
        Assert.Equal((IncClass.Inter(Say.RepairLinesBusy), "0/2"), (Tip, Driver.Text($"{Dock}/repairNum")));
        Assert.Equal(metal - prices[0] - prices[1], Common.userVo.metal);

        // A fleet with ships under repair must not leave, so its captain has to stay Free.
        Net.send(new send_team_move
        {
            atk_info = new() { team_id = me.Get<Hangar>().Fleets[0].Id, one3 = me.Info.my_x + 500, one4 = me.Info.my_y },
        });
        Driver.Run(0.5);
        Assert.Equal(HeroState.Free, me.Get<Hangar>().Fleets[0].CaptainState);

        // Long enough for both repairs. The third ship was refused a line and keeps its full
        // damage of 1.
        Wait(170);
        Assert.Equal([0, 0, 1], Ships.Select(ship => ship.Damage));
        Assert.Equal((1, "2/2"), (Rows.Count, Driver.Text($"{Dock}/repairNum")));

        // Its last minutes are free.
        Press(0, "repairBt");
        Press(0, "repairingTip/finishBt");
        Assert.Empty(Rows);
        Assert.True(Driver.Get($"{Dock}/noTips").IsShown);
        Assert.Contains("2/2", Driver.Text($"{Dock}/repairNum/timesLab"));
        Assert.False(Driver.Get(Wrench).Active);
    }

    [Fact]
    public void The_map_shows_the_wrecks_of_a_lost_fleet_until_all_are_in_the_dock()
    {
        Wreck();
        // Counts the ships that the map shows for the fleet. The work runs on the server, and the
        // captured variable carries the result out.
        int Seen()
        {
            var ships = 0;
            Change(() =>
            {
                var fleet = me.World.Module<FleetFinder>().OnMap(me, me.Get<Hangar>().Fleets[0].Id)!;
                me.World.Module<StarSystems>().Put(fleet);
                ships = fleet.SeenBy(me).team_info!.rig_list.Count;
            });
            return ships;
        }

        Assert.Equal(3, Seen());
        Driver.Auditor.Rests = true;
        // With a repair end in the far future the ships count as lying in the dock, so none is
        // left to be seen.
        Change(() => Ships.ForEach(ship => ship.RepairEnds = int.MaxValue));
        Assert.Equal(0, Seen());
    }

    [Fact]
    public void Long_repairs_are_ended_by_the_quick_repairs_of_the_day_then_by_kits_then_by_crystals()
    {
        // Swaps the ships for designs with longer repairs, as short ones can be finished for
        // nothing.
        Change(() => Ships.ForEach(ship => ship.RigId += 5));
        Wreck();
        var crystals = Common.userVo.money;
        // Uses up both quick repairs of the day, after which the time until new ones is shown.
        Enumerable.Range(0, 2).ToList().ForEach(_ => RepairAtOnce());
        Assert.True(Driver.Get($"{Dock}/repairNum/reTimeLab").IsShown);

        Wreck();
        // Exactly as many kits as the first ship needs, so none is left and the next ship has to
        // cost crystals.
        var kits = Rows[0].dataVo.repair_info!.need_num;
        Change(() => me.Give(GoodsSort.Item, GoodsIdEum.Repair, kits));
        RepairAtOnce();
        Assert.Equal((2, "0", crystals), (Rows.Count, Driver.Text($"{Dock}/itemNum"), Common.userVo.money));

        RepairAtOnce();
        // A missing kit costs 5 crystals, so a need of 12 kits would come to 60.
        var price = Rows[0].dataVo.repair_info!.need_num * 5;
        Assert.Contains(IncClass.Inter(Say.AskFinishRepair, price), Driver.Texts("Main/ConfirmWin"));
        // Nothing is spent or repaired until the question is confirmed.
        Assert.Equal((2, crystals), (Rows.Count, Common.userVo.money));
        Confirm();
        Assert.Equal((1, crystals - price), (Rows.Count, Common.userVo.money));
    }

    [Fact]
    public void Automatic_repair_works_through_all_ships_while_the_window_is_closed()
    {
        Wreck();
        Driver.Click($"{Dock}/repairBt");
        Driver.Run(0.5);
        Assert.Equal([true, true, false], Rows.Select(row => row.isRepair));
        Assert.True(Rows[2].Node.Find("repairWaitTip")!.IsShown);
        Driver.Click($"{Dock}/closeBt");
        // Two jumps are needed: the third ship gets a line only when the first two are done, and
        // then takes its own time.
        Wait(170);
        Wait(170);
        Assert.All(Ships, ship => Assert.Equal(0, ship.Damage));
    }

    [Fact]
    public void A_repair_that_begins_with_a_harvest_shows_at_once_what_it_has_cost()
    {
        Net.send(new send_auto_repair { is_repair = true });
        Driver.Run(0.2);
        // The dock is not told of the damage here, so the repair has to begin with the request
        // that follows.
        Change(() => Ships.ForEach(ship => ship.Damage = 1));
        var metal = me.Info.metal;
        Net.send(new send_get_build_res { user_build_id = BuildId.Core });
        Driver.Run(0.5);
        // The repair costs more than the harvest brings in, and the client must know the lower sum
        // at once.
        Assert.True(me.Info.metal < metal);
        Assert.Equal(me.Info.metal, Common.userVo.metal);
    }

    [Fact]
    public void Who_has_only_wrecks_and_no_metal_gets_one_ship_back()
    {
        // Far below the price of a repair. The first ship is still repaired for what there is,
        // leaving 0, while the second is refused.
        Change(() => me.Info.metal = 7);
        Wreck();
        RepairAtOnce();
        Assert.Equal((2, 0), (Rows.Count, Common.userVo.metal));
        Press(0, "repairBt");
        Assert.True(Windows.IsOpen(WinName.GetResTipsWin));
    }

    [Fact]
    public void A_crane_or_crystals_add_a_line_for_a_week()
    {
        Wreck();
        var crystals = Common.userVo.money;
        Change(() => me.Give(GoodsSort.Item, Crane, 1));
        AddLine();
        // The crane is used up before crystals are asked for; the next line costs 300 and a
        // confirmation.
        Assert.Equal(("3/3", crystals), (Driver.Text($"{Dock}/repairNum"), Common.userVo.money));
        AddLine();
        Confirm();
        Assert.Equal(("4/4", crystals - 300), (Driver.Text($"{Dock}/repairNum"), Common.userVo.money));

        // Both added lines end after a week, so the 4 fall back to 2.
        Driver.Server.Advance(Calendar.Week);
        Change(() => Assert.Equal(2, me.World.Module<RepairDock>().Handle(me, new send_get_repair_rig_list()).max_num));

        void AddLine()
        {
            Driver.Click($"{Dock}/repairNum/repairAddBt");
            Driver.Run(0.5);
        }
    }

    [Fact]
    public void A_standing_fleet_is_repaired_on_the_spot_only_with_kits()
    {
        var (request, metal) = (new send_team_repair { team_id = me.Get<Hangar>().Fleets[0].Id, user_rig_id = Ships[1].Id }, me.Info.metal);
        // Tells by false that the server refused the request.
        bool Repair() => me.World.Try(() => me.World.Module<FieldRepairs>().Handle(me, request));
        Change(() =>
        {
            Ships[1].Damage = 1;
            Assert.Equal((false, metal), (Repair(), me.Info.metal));
            me.Give(GoodsSort.Item, GoodsIdEum.Repair, 2);
            // The first repair uses one kit and 250 metal. The second is refused because the ship
            // is whole, so the other kit remains.
            Assert.Equal([true, false], [Repair(), Repair()]);
            Assert.Equal((0, metal - 250, 1), (Ships[1].Damage, me.Info.metal, me.Count(GoodsSort.Item, GoodsIdEum.Repair)));
        });
    }

    [Fact]
    public void Ships_that_are_out_or_unknown_are_not_repaired()
    {
        var (dock, metal) = (me.World.Module<RepairDock>(), me.Info.metal);
        Change(() =>
        {
            Ships[0].Damage = 0.5f;
            me.Get<Hangar>().Fleets[0].CaptainState = HeroState.Out;
            // Ship 0 is damaged but out, ship 1 has no damage, and 999 is no ship of the player's.
            // Paying with crystals must not help either.
            foreach (var id in (long[])[Ships[0].Id, Ships[1].Id, 999])
            {
                Assert.Throws<Refusal>(() => dock.Handle(me, new send_repair_rig { user_rig_id = id }));
                Assert.Throws<Refusal>(() => dock.Handle(me, new send_over_repair_rig { user_rig_id = id, is_money = true }));
            }
        });
        Assert.Equal((0.5f, metal), (Ships[0].Damage, me.Info.metal));
    }

    /// <summary>
    /// Sets full damage and lets the dock take note of it. The window is opened only if it is
    /// closed, so a test may call this twice.
    /// </summary>
    private void Wreck()
    {
        Change(() =>
        {
            Ships.ForEach(ship => ship.Damage = 1);
            me.World.Module<RepairDock>().Update(me);
        });
        if (!Windows.IsOpen(WinName.RepairWin))
        {
            Driver.Click(Wrench);
            Driver.Run(0.5);
        }
    }

    /// <summary>
    /// Starts the first repair and finishes it at once. When crystals are needed, this stops at the
    /// question, which Confirm answers.
    /// </summary>
    private void RepairAtOnce()
    {
        Press(0, "repairBt");
        Press(0, "repairingTip/finishBt");
    }

    private void Press(int row, string button)
    {
        Driver.Click(Rows[row].Node.Find(button)!);
        Driver.Run(0.5);
    }

    private void Confirm()
    {
        Driver.Confirm();
        Driver.Run(0.5);
    }

    /// <summary>
    /// Moves the server's clock ahead in one jump, then gives the client time to hear what has
    /// ended.
    /// </summary>
    private void Wait(int seconds)
    {
        Driver.Server.Advance(seconds);
        Driver.Run(0.5);
    }

    private void Change(Action change)
    {
        Driver.Server.Do(_ => change());
        Driver.Run(0.2);
    }
}
