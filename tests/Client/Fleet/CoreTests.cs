/*
 * Plays the building, raising and tuning of ship cores through the game window against the local
 * server. OnServer blocks prepare or inspect the player's Hangar, clicks and raw messages act from
 * the client's side, and the outcome is read from labels, from Tip or from the stats that InBattle
 * gives. Fit hangs the core on the first captain's ship before its effect is measured. Open leads
 * to the window and picks a card, and has to be called again after a Restart.
 */
using System.Text.Json;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>Building, raising and tuning a core.</summary>
public sealed class CoreTests() : FleetErrand(WinName.CoreDeviceWin)
{
    /// <summary>
    /// Spark is a magic_id and the next two are ids of materials. Shard + 1 serves core Spark + 1
    /// in the same way. ForkPrice is counted in money, not in metal.
    /// </summary>
    private const int Spark = 1, Shard = 301, Plasma = 321, ForkPrice = 25;
    private const string Card = "AnchorCenter/coreBox/coreListBox/coreGridBox/coreList/ItemCoreDeviceWinCoreList";
    private const string Box = "coreDevelopBox/coreUpgradeBox", Raising = $"{Box}/mainAttrBox", Tuning = $"{Box}/secondAttrBox";
    private const string Slot = $"{Tuning}/attrList/ItemCoreDeviceWinAttrList";

    [Fact]
    public void A_core_is_built_from_shards_and_grows_up_to_the_shipyard_and_so_does_its_ship_in_battle()
    {
        // Measured before there is a core, so that the end of the test can compare three stages:
        // bare, built and raised.
        var bare = InBattle()[0].Stats.Attack;
        Open();
        Click($"{Raising}/makeBt");
        Assert.Equal((IncClass.Inter(Say.NotEnoughMaterials), 10_000), (Tip, Common.userVo.metal));

        OnServer(me =>
        {
            me.Give(GoodsSort.Material, Shard, 20);
            me.Give(GoodsSort.Material, Plasma, 20);
        });
        Assert.Equal(IncClass.Inter(Say.CoreReadyToBuild), Text($"{Card}/tipsLab"));
        Click($"{Raising}/makeBt");
        // Building took 400 metal, 10,000 - 400 = 9,600, while the refused click above took none.
        Assert.Equal(("12", "14", 9_600), (Text($"{Raising}/nowAttrNumLab"), Text($"{Raising}/nextAttrNumLab"), Common.userVo.metal));
        OnServer(Fit);
        var built = InBattle()[0].Stats.Attack;

        // A built core has level 1, so CityLevel - 1 clicks bring it exactly to the shipyard's
        // level, where the button disappears.
        Click([.. Enumerable.Repeat($"{Raising}/upgradeBt", CityLevel - 1)]);
        Assert.Equal((IncClass.Inter(Say.CoreNeedsBuilding, "Shipyard", CityLevel + 1), false),
            (Text($"{Box}/tipsLab"), IsShown($"{Raising}/upgradeBt")));
        Assert.Equal("Max. 10.00%", Text($"{Slot}/maxAttrLab"));
        Assert.True(bare < built && built < InBattle()[0].Stats.Attack);

        // With the button hidden, the message is sent directly to show that the server keeps the
        // limit by itself.
        Net.send(new send_up_magic { magic_id = Spark });
        Driver.Run(0.2);
        Assert.Equal(IncClass.Inter(Say.CoreAboveShipyard), Tip);
    }

    [Fact]
    public void A_tuning_buys_its_fork_waits_over_a_restart_and_counts_only_when_it_is_kept()
    {
        // No roll gives so much, so any new line takes hull away.
        OnServer(me =>
        {
            me.Get<Hangar>().Cores.Add(new() { Id = Spark, Level = CityLevel, Lines = [new(102, 0.5f)] });
            // Enough for exactly two forks, one for the roll that is cancelled and one for the
            // roll that is kept.
            me.Info.money = 2 * ForkPrice;
            Fit(me);
        });
        var hull = InBattle()[0].Stats.Hull;
        Open();
        Click("coreDevelopBox/reformTypeBt");
        Assert.Equal(IncClass.Inter(Say.ChooseLinesToTune), Text($"{Box}/tipsLab"));
        Click($"{Slot}/chooseBt", $"{Tuning}/reformBt");
        Assert.Contains(IncClass.Inter(Say.AskBuyGoods, "Tuning fork", ForkPrice), Driver.Texts("Main/ConfirmWin"));
        Confirm();
        Click($"{Tuning}/cancelBt");
        // Cancelling brings back the old hull but not the fork: 50 - 25 = 25 money is left.
        Assert.Equal((hull, ForkPrice, false), (InBattle()[0].Stats.Hull, Common.userVo.money, IsShown($"{Slot}/nextAttrLab")));

        // The slot is not ticked again, so the choice made before the cancel has to hold.
        Click($"{Tuning}/reformBt");
        Confirm();
        var rolled = Text($"{Slot}/nextAttrLab");
        // While a roll waits for a decision, neither another tuning nor a lock is accepted. The
        // slot is number 1, as positions count from one.
        Net.send(new send_baptize_magic { magic_id = Spark, posi_list = [1] });
        Driver.Run(0.2);
        Assert.Equal(IncClass.Inter(Say.DecideTuningFirst), Tip);
        OnServer(me =>
        {
            var bearer = me.Get<Hangar>().Ships.Find(ship => ship.CoreId == Spark)!;
            var order = new send_lock_baptize { user_rig_id = bearer.Id, position = 1, is_lock = true };
            // Calling the module directly lets the refusal surface as an exception instead of a
            // tip.
            Assert.Throws<Refusal>(() => me.World.Module<Strengthening>().Handle(me, order));
        });

        Restart();
        // The waiting roll has outlived the restart but does not touch the stats until saveBt is
        // clicked.
        Assert.Equal(hull, InBattle()[0].Stats.Hull);
        Open();
        Click("coreDevelopBox/reformTypeBt", $"{Tuning}/saveBt");
        Assert.Equal((rolled, "20/100"), (Text($"{Slot}/nowAttrLab"), Text("coreDevelopBox/coreShowBox/reformMasterBox/barNumLab")));
        Assert.True(InBattle()[0].Stats.Hull < hull);
    }

    /// <summary>
    /// The core has a single line, so only slot 1 is open. An empty list, slot 1 named twice and
    /// slot 2 are each refused, and both forks must remain.
    /// </summary>
    [Theory]
    [InlineData(new int[0])]
    [InlineData(new[] { 1, 1 })]
    [InlineData(new[] { 2 })]
    public void Only_open_slots_are_tuned_and_each_once(int[] slots)
    {
        OnServer(me =>
        {
            me.Get<Hangar>().Cores.Add(new() { Id = Spark, Level = CityLevel, Lines = [new(102, 0.05f)] });
            me.Give(GoodsSort.Material, GoodsIdEum.WashCore, 2);
        });
        Driver.OpenWindow<CoreDeviceWin>();
        Net.send(new send_baptize_magic { magic_id = Spark, posi_list = [.. slots] });
        Driver.Run(0.2);
        Assert.Equal(
            (IncClass.Inter(Say.ChooseLinesToTune), 2), (Tip, IncClass.getGoodsVo(GoodsSort.Material, GoodsIdEum.WashCore)._nowNum));
    }

    [Fact]
    public void The_box_keeps_its_core_although_another_is_raised_and_a_double_click_pays_for_one_level()
    {
        OnServer(me =>
        {
            me.Get<Hangar>().Cores.Add(new() { Id = Spark });
            me.Give(GoodsSort.Material, Shard, 20);
            me.Give(GoodsSort.Material, Shard + 1, 20);
            me.Give(GoodsSort.Material, Plasma, 20);
        });
        Open();
        // Core 2 is built on the server while the box shows core 1. If the box moved to the
        // newcomer, the clicks below would raise the wrong core and the levels would not be [2,
        // 1].
        OnServer(me => me.World.Module<Cores>().Handle(me, new send_up_magic { magic_id = Spark + 1 }));
        // The position is read once, so that both clicks hit the same spot whatever the first one
        // changes there.
        var raise = Driver.Get(FullPath($"{Raising}/upgradeBt")).WorldPosition;
        Driver.ClickAt(raise);
        Driver.Run(0.15);
        Driver.ClickAt(raise);
        Driver.Run(0.3);
        OnServer(me => Assert.Equal([2, 1], me.Get<Hangar>().Cores.Select(core => core.Level)));
    }

    [Fact]
    public void The_core_that_another_window_asks_for_opens_although_its_rank_is_not_shown()
    {
        // The window takes this request on opening and sets it back to 0. Core 5 fills the box
        // although the list still shows cores 1 to 3 only.
        Common.autoOpenCoreId = 5;
        OpenAt(BuildId.RigFactroy, "coreBt");
        Assert.Equal(("Horizon Core", 0), (Text("coreDevelopBox/coreShowBox/nameLab"), Common.autoOpenCoreId));
        Assert.Equal([1, 2, 3], CoreDeviceWin.Instance!.allCoreVos.Where(row => row.Node.Active).Select(row => row.dataVo.magic_id));
    }

    [Fact]
    public void A_fitted_core_leads_to_the_type_of_its_ship()
    {
        OnServer(me =>
        {
            me.Get<Hangar>().Cores.Add(new() { Id = Spark });
            Fit(me);
        });
        Open();
        Assert.Equal("Lantern", Text("coreDevelopBox/coreShowBox/loadedLab"));
        Click("coreDevelopBox/coreShowBox/lookBt");
        Assert.False(Windows.IsOpen(WinName.CoreDeviceWin));
        // The type is found by its ClickFrame: the texts of the frame's parent have to name the
        // ship's type.
        Assert.Contains("Cruiser", Driver.Texts($"{Driver.Get("Main/StrengthenWin").Search(nameof(ClickFrame))!.Parent}"));
    }

    [Fact]
    public void A_core_does_something_on_every_ship_that_it_fits() => OnServer(me =>
    {
        var hangar = me.Get<Hangar>();
        var ship = hangar.ShipOf(hangar.FindCaptain(hangar.Fleets[0].Captains[0])!)!;
        foreach (var core in me.World.Module<Cores>().Handle(me, new send_get_magic_list()).magic_list)
        {
            // The hangar holds just the core under test, so the difference in stats can come from
            // no other.
            hangar.Cores = [new() { Id = core.magic_id }];
            var designs = rig_config.GetList().Where(design => design is { Rank: 1, IsBoss: false });
            Assert.All(designs.Where(design => core.rig_type_id_list.Contains(design.RigTypeId)), design =>
            {
                ship.RigId = design.Id;
                // Core id 0 means a ship without a core. Comparing the whole stats as JSON lets a
                // change in any one value count.
                Assert.NotEqual(NumbersWith(core.magic_id), NumbersWith(0));
            });
        }

        string NumbersWith(int core)
        {
            ship.CoreId = core;
            return JsonSerializer.Serialize(FightFleets.Of(me, hangar.Fleets[0], Side.Attackers).Ships[0].Stats);
        }
    });

    private static void Fit(Player me)
    {
        // This sets only the id on the ship. The core itself has to be in Hangar.Cores, and the
        // first captain must have a ship.
        var hangar = me.Get<Hangar>();
        hangar.ShipOf(hangar.FindCaptain(hangar.Fleets[0].Captains[0])!)!.CoreId = Spark;
    }

    private void Open()
    {
        OpenAt(BuildId.RigFactroy, "coreBt");
        Click(Card);
    }
}
