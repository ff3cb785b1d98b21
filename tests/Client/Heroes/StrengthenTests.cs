/*
 * Checks the window where ships are raised, given stars, fitted with cores and dismantled, by
 * pressing its buttons in a running client that talks to a local server. A test first puts the
 * player into the state it needs inside OnServer, then calls Open with the paths to press in
 * order, and at the end compares the window's texts, the client's Common.userVo and the server's
 * Hangar. Where the window itself would stop a request, some tests send the message with Net.send,
 * so that the server's answer is checked too. First is looked up anew at every read, so values
 * needed after a change must be copied beforehand.
 */
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>A newcomer, with two frigates and a cruiser, works on his ships.</summary>
public sealed class StrengthenTests : Errand
{
    private const string Window = "Main/StrengthenWin/AnchorCenter", Work = $"{Window}/strengthenBox", Equip = $"{Work}/equipInfoBox";
    /// <summary>
    /// Ship is a prefix and not a whole path: a row number counted from 1 is appended, so {Ship}1
    /// is the first row of the list as it now stands.
    /// </summary>
    private const string Ships = $"{Window}/rigListPanel/rigListBox/rigGridBox/rigStrengthenList", Ship = $"{Ships}/ItemRigStrengthenList";
    private const string Core = $"{Work}/coreDeviceBox", Box = $"{Window}/destroyBox";
    private const string Tuning = "Main/CoreDeviceWin/coreDevelopBox",
        FirstLine = $"{Tuning}/coreUpgradeBox/secondAttrBox/attrList/ItemCoreDeviceWinAttrList";
    /// <summary>
    /// The first three are ids of goods of the sort Material; the last is written to my_area_id.
    /// </summary>
    private const int GunParts = 101, FrigateStar = 131, CruiserStar = 133, OutsideStarterSystem = 2;

    /// <summary>
    /// xUnit builds a new instance for each test case, so each case works with a driver from its
    /// own InGame call.
    /// </summary>
    public StrengthenTests() => Driver = GameDriver.InGame();

    /// <summary>
    /// Reads the row that is first at this moment. After a sort button, a dismantling or a new
    /// opening this can be another ship, which is why tests keep its id or power in locals.
    /// </summary>
    private ItemRigStrengthenList First => Driver.Get<ItemRigStrengthenList>($"{Ship}1");

    [Fact]
    public void Equipment_rises_once_and_to_the_limit_and_then_the_ship_gets_a_star()
    {
        OnServer(player =>
        {
            player.Info.my_area_id = OutsideStarterSystem;
            player.Give(GoodsSort.Material, FrigateStar, 4);
        });
        // The four star materials are already in hand, so the tip that follows is about the
        // unraised equipment and not about materials.
        Open($"{Ship}1", $"{Work}/openLvUpBt", $"{Work}/rigLvUpBox/rigLvUpBt");
        AssertTip(Say.RaiseAllEquipmentFirst);
        // Starting values, taken before anything is paid. The later checks are differences from
        // them, such as metal - 180 and money - 4000, and do not depend on what a newcomer owns.
        var (power, total, metal, money) = (First.dataVo.power, Common.userVo.fire_power, Common.userVo.metal, Common.userVo.game_money);

        // A double click pays for one level.
        Click($"{Work}/openStrengthenBt");
        // The delegate is called twice with no Driver.Run between the calls, so the second press
        // comes before the client has had a frame to take in the server's answer.
        var raise = Driver.Get<Button>($"{Equip}/strengthenBt");
        raise.Click!(raise.Node);
        raise.Click!(raise.Node);
        Driver.Run(0.5);
        // Level 2 at a cost of 180 proves a single purchase; a second one would show in the level
        // and in the metal.
        Assert.Equal(("Lv.2", metal - 180), (Driver.Text($"{Equip}/lvNumLab"), Common.userVo.metal));
        Assert.True(First.dataVo.power > power);

        // Each time the tab moves on to the next slot that can rise.
        for (var slot = 0; slot < 4; slot++)
        {
            Click($"{Equip}/quickStrengthenBt", GameDriver.Yes);
        }

        // With one star the open slots stop at level 5. Four presses were enough for four slots
        // because the tab moved on by itself, and the tip and the row's rankPoint now ask for the
        // star.
        Assert.Equal([5, 5, 5, 5], First.OpenEquipment.Select(equip => equip.lv));
        Assert.Equal(IncClass.Inter(Say.NextLevelNeedsStars, 1), Driver.Text($"{Equip}/equipTip"));
        Assert.True(Driver.Get($"{Ship}1/rankPoint").IsShown);

        Click($"{Work}/openLvUpBt");
        // Read before the star is bought, because the purchase changes the box. The same text must
        // then stand in battlePoint.
        var promised = Driver.Text($"{Work}/rigLvUpBox/powerGain/qualityNumAfter");
        Click($"{Work}/rigLvUpBox/rigLvUpBt");
        Assert.Equal((2, promised, money - 4000), (First._rank, Driver.Text($"{Work}/battlePoint"), Common.userVo.game_money));
        // The player's total may grow by exactly what this ship gained: the old total, plus its
        // new power, minus its old power.
        Assert.Equal(total + First.dataVo.power - power, Common.userVo.fire_power);
        // Looks at the server's side: 1012 is 1011 plus one star, the same sum that the test of
        // refused levels uses.
        OnServer(player => Assert.Contains(Fleets.LineUp(player, Fleets.Strongest(player)), ship => ship.Stats.RigId == 1012));

        // The step into the next stage takes parts.
        Driver.Run(2);
        Click($"{Equip}/equipBox/equipList/ItemEquipStrengthenList2", $"{Equip}/strengthenBt");
        AssertTip(Say.NotEnoughMaterials);
        // Refused without parts, the same press succeeds once four are there. The stock of 0 below
        // shows that the step to level 6 takes all four.
        OnServer(player => player.Give(GoodsSort.Material, GunParts, 4));
        Click($"{Equip}/strengthenBt");
        Assert.Equal(("Lv.6", 0), (Driver.Text($"{Equip}/lvNumLab"), IncClass.getGoodsVo(GoodsSort.Material, GunParts)._nowNum));
    }

    [Fact]
    public void Raising_to_the_limit_stops_where_the_metal_ends()
    {
        OnServer(player =>
        {
            player.Info.my_area_id = OutsideStarterSystem;
            // The level and the metal left give the costs: 400 - 20 = 380 is spent on two levels.
            // With 180 for the first, as in the test above, the second takes 200, and the raise
            // stops at the 20 that remain.
            player.Info.metal = 400;
        });
        Open($"{Ship}1", $"{Work}/openStrengthenBt", $"{Equip}/quickStrengthenBt", GameDriver.Yes);
        Assert.Equal(("Lv.3", 20), (Driver.Text($"{Equip}/lvNumLab"), Common.userVo.metal));
    }

    [Fact]
    public void The_age_limits_stars_and_the_last_star_closes_the_tab()
    {
        const int CarrierOfRank8 = 4018, CarrierSort = 401, CarrierStar = 134;
        OnServer(player =>
        {
            // Eight slots at level 40 fit eight stars at five levels each, as one star allows
            // level 5. With the materials and money given here too, the age is what stands between
            // the ship and its ninth star.
            player.Get<Hangar>().Add(new Ship { RigId = CarrierOfRank8, Levels = [.. Enumerable.Repeat(40, 8)] });
            player.Give(GoodsSort.Material, CarrierStar, rig_config.GetObj(CarrierOfRank8).UpMatNum);
            player.Give(GoodsSort.GameMoney, 0, 5_000_000);
        });
        // The sort button comes first, so that row 1, and with it First, is the carrier.
        Open($"{Window}/rigListPanel/rigSortBt4", $"{Ship}1", $"{Work}/openLvUpBt");
        Assert.Equal(IncClass.Inter(Say.AgeAllowsStars, 5), Driver.Text($"{Work}/rigLvUpBox/tips"));
        // Sent past the window, so that the server has to refuse the star by itself; the short run
        // lets its answer arrive.
        Net.send(new send_up_rig_rank { user_rig_id = First._id });
        Driver.Run(0.3);
        AssertTip(Say.AgeAllowsNoMore);

        // One chained assignment raises the limit in the server's player and in the client's copy,
        // as both sides check it.
        OnServer(player => player.Info.civilization_max_rank = Common.userVo.civilization_max_rank = 9);
        Click($"{Work}/openLvUpBt", $"{Work}/rigLvUpBox/rigLvUpBt");
        Assert.Equal(9, First._rank);
        // Declared outside because the delegate fills it. The last LastStar line is taken, and its
        // two parameters are put through the client's own formatter, where the ship's name must
        // come second.
        List<proto_parameter_info> names = [];
        OnServer(player => names = player.World.Get<ChatHistory>().Lines.Last(line => line.Info.notice_id == NoticeId.LastStar)
            .Info.parameter_list);
        Assert.EndsWith($" {rig_sort_config.GetObj(CarrierSort).StrName}", IncClass.addSystemTip("{0} {1}", names));
        Assert.NotNull(Driver.Find($"{Work}/rigBigImg/ItemRigLvUpEff"));
        Click($"{Work}/openLvUpBt");
        AssertTip(Say.ShipHasAllStars);
        // The slots repeat their types, so Distinct reduces them to four. The comparison goes by
        // sequence, so the order in which the types appear counts as well.
        var types = Driver.Get($"{Equip}/equipBox/equipList").AllBelow<ItemEquipStrengthenList>().Select(slot => slot._equipTypeId);
        Assert.True(Driver.Get(Equip).IsShown);
        Assert.Equal([EquipType.Weapon, EquipType.Army, EquipType.Armor, EquipType.Propeller], types.Distinct());
    }

    [Fact]
    public void A_core_is_fitted_moves_to_another_ship_and_is_taken_out()
    {
        // Fractions become percentages: 0.05 is shown as 5.00% and 0.02 as 2.00%. At level 12 the
        // third line is still closed, as it opens at 18.
        OnServer(player => player.Get<Hangar>().Cores.Add(new() { Id = 1, Level = 12, Lines = [new(101, 0.05f), new(102, 0.02f)] }));
        Open($"{Ship}1", $"{Work}/coreDeviceBt");
        // Power without a core. It is used twice: fitting must exceed it, and moving the core away
        // must bring back exactly this value.
        var power = First.dataVo.power;
        Click($"{Core}/notLoadedBox/loadedBt", $"{Window}/coreChooseBox/loadedBt");
        Assert.True(First.dataVo.power > power);
        Assert.Equal(
            ["[E452FF]5.00% more attack[-]", "[2CFF72]2.00% more hull[-]", "Opens at level 18"],
            Driver.Texts($"{Core}/coreLoadedBox/secondAttrBox").Take(3));

        // A locked line cannot be tuned.
        Click($"{Core}/coreLoadedBox/washBox1/washNumBg1/lockBt", $"{Core}/coreLoadedBox/coreDeviceBt");
        Driver.Run(0.3);
        Click($"{Tuning}/reformTypeBt", $"{FirstLine}/chooseBt");
        AssertTip(Say.TuningLineLocked);
        Assert.True(Driver.Get($"{FirstLine}/lockImg").IsShown);
        // The tip is closed before the message is sent, so the same text found again below belongs
        // to the server's answer and not to the click.
        Windows.Close(WinName.WordTipWin);
        Driver.Run(0.3);
        Net.send(new send_baptize_magic { magic_id = 1, posi_list = [1] });
        Driver.Run(0.3);
        AssertTip(Say.TuningLineLocked);
        Windows.Close(WinName.CoreDeviceWin);
        Driver.Run(0.3);

        // The core still sits on the first ship, and the chooser names its bearer. Fitting it here
        // takes it from there in one step, which the two loadedImg marks and the old power
        // confirm.
        Click($"{Ship}2", $"{Work}/coreDeviceBt", $"{Core}/notLoadedBox/loadedBt");
        Assert.Equal("Thistle", Driver.Text($"{Window}/coreChooseBox/loadedLab"));
        Click($"{Window}/coreChooseBox/loadedBt");
        Assert.Equal(
            (power, false, true), (First.dataVo.power, Driver.Get($"{Ship}1/loadedImg").IsShown, Driver.Get($"{Ship}2/loadedImg").IsShown));

        Click($"{Core}/coreLoadedBox/uninstallBt");
        Assert.True(Driver.Get($"{Core}/notLoadedBox").IsShown);
    }

    /// <summary>
    /// The two cases differ in when the player leaves: after five seconds the result is on show,
    /// with no wait it is not yet. Metal, ship count and fire power must come out the same way in
    /// both.
    /// </summary>
    [Theory]
    [InlineData("getBt", 5)]
    [InlineData("closeBt", 0)]
    public void Dismantling_pays_what_it_showed_times_the_multiplier(string wayOut, double wait)
    {
        Open($"{Ship}1");
        // The total is reckoned without the ship in advance, because First is another ship once
        // this one is gone.
        var (id, metal, total) = (First._id, Common.userVo.metal, Common.userVo.fire_power - First.dataVo.power);
        var shown = First._getGoodsList.Single(goods => goods.goods_sort_id == GoodsSort.Metal).num;
        Dismantle();
        Driver.Run(wait);
        // The payment must be a whole multiple of the shown amount. If 300 were shown and 900
        // paid, times would be 3 and rest 0; the multiplier must lie from 1 to 5 and also name the
        // lit numBt.
        var times = Math.DivRem(Common.userVo.metal - metal, shown, out var rest);
        Assert.Equal((true, 0), (times is >= 1 and <= 5, rest));
        Assert.Equal(wait > 0, Driver.Get($"{Box}/successTipsLab").IsShown && Driver.Get($"{Box}/numBt{times}/chooseImg").IsShown);

        Click($"{Box}/{wayOut}");
        Assert.Equal(("Ships: 2/12", total), (Driver.Text($"{Window}/rigListPanel/rigMaxNum"), Common.userVo.fire_power));
        Assert.False(Driver.Get(Work).IsShown);
        // No captain may keep the id of a ship that no longer exists.
        OnServer(player => Assert.DoesNotContain(player.Get<Hangar>().Captains, captain => captain.ShipId == id));
    }

    [Fact]
    public void What_a_ship_returns_is_told_even_if_an_alarm_closes_the_window_first()
    {
        Open($"{Ship}1");
        var returns = First._getGoodsList.Count;
        Dismantle();
        // The same list is read twice: still empty right after the dismantling, and filled once
        // closeAllWin has cut the show short. The expected count was taken while First was still
        // the ship.
        var gains = GameDriver.Main.getGoodsMovieList;
        Assert.Empty(gains);
        IncClass.closeAllWin();
        Assert.Equal(returns, gains.Count);
    }

    [Fact]
    public void A_dismantled_ship_leaves_the_defence_and_no_longer_calls_for_repairs()
    {
        const string RepairTip = "Main/SysWin/AnchorBottomLeft/leftFunctionList/repairTipBt";
        Main.Instance.openScene(WinName.City);
        Driver.Run(3);
        Open($"{Ship}1");
        var id = First._id;
        OnServer(player =>
        {
            var hangar = player.Get<Hangar>();
            // The defence gets the id of every captain, so the two left at the end show that the
            // dismantling changes this list too. Update is called last, when the damage that it
            // has to take in is already set.
            hangar.Defence.Captains = hangar.Captains.ConvertAll(captain => captain.Id);
            hangar.FindShip(id)!.Damage = 0.5f;
            player.World.Module<RepairDock>().Update(player);
        });
        Assert.True(Driver.Get(RepairTip).Active);
        Dismantle();
        Assert.False(Driver.Get(RepairTip).Active);
        OnServer(player => Assert.Equal(2, player.Get<Hangar>().Defence.Captains.Count));
    }

    [Fact]
    public void A_refused_dismantling_keeps_the_ship_and_its_buttons()
    {
        Open($"{Ship}1");
        var id = First._id;
        OnServer(player =>
        {
            // Leaves the server with this one ship, so that the request reaches the rule about the
            // last ship.
            player.Get<Hangar>().Ships.RemoveAll(ship => ship.Id != id);
            player.World.Module<RepairDock>().Update(player);
        });
        Dismantle();
        AssertTip(Say.LastShip);
        // The box has to answer after the refusal as before it, and First must still be the same
        // ship.
        Click($"{Box}/cancelBt");
        Assert.Equal(id, First._id);
    }

    /// <summary>
    /// Level 5 is the limit with one star, so (1, 5, 0) asks for another, while the same slot with
    /// one star more passes that check and fails for want of parts. Slots 0 and 5 ask for a star
    /// even at low levels. Eight levels are stored, so -1 and 8 lie just outside the indices 0 to
    /// 7.
    /// </summary>
    [Theory]
    [InlineData(1, 5, 0, Say.NeedsAnotherStar)]
    [InlineData(5, 1, 0, Say.NeedsAnotherStar)]
    [InlineData(0, 2, 0, Say.NeedsAnotherStar)]
    [InlineData(1, 5, 1, Say.NotEnoughMaterials)]
    [InlineData(8, 1, 0, Say.WrongInput)]
    [InlineData(-1, 1, 0, Say.WrongInput)]
    public void The_server_refuses_levels_that_the_ship_cannot_have(short slot, int level, int stars, int refusal)
    {
        long id = 0;
        OnServer(player => id = player.Get<Hangar>().Add(new Ship { RigId = 1011 + stars, Levels = [.. Enumerable.Repeat(level, 8)] }).Id);
        Open();
        var metal = Common.userVo.metal;
        Net.send(new send_up_user_rig_equip { user_rig_id = id, posi = slot, is_auto = true });
        Driver.Run(0.3);
        AssertTip(refusal);
        Assert.Equal(metal, Common.userVo.metal);
    }

    [Fact]
    public void Frames_lead_through_every_step_to_a_cruisers_star()
    {
        OnServer(player => player.Give(GoodsSort.Material, CruiserStar, 4));
        // Both values must be set before Open, as the window takes from them which ship type and
        // rank it leads to.
        Common.autoOpenUpRigTypeId = RigType.Cruiser;
        Common.autoOpenUpRigRank = 2;
        Open();
        List<string> pressed = [];
        // Ends when the star tab has been pressed. The bound of 30 turns a guide that goes in
        // circles into a failed comparison instead of an endless loop; the right way takes 20
        // presses.
        while (pressed is not [.., "openLvUpBt"] && pressed.Count < 30)
        {
            Driver.Run(1.2);
            // Single also demands that exactly one frame is visible at each step. The frame's
            // parent is the button that it marks, so its name is recorded.
            var frame = Driver.Get(Window).AllBelow<ClickFrame>().Single(frame => frame.IsShown).Node;
            pressed.Add(frame.Parent!.Name);
            Driver.Click(frame.Find("clickFrame")!);
        }

        // Sixteen presses fit four slots going from level 1 to 5, four presses each.
        Assert.Equal(
            ["rigSortBt3", "ItemRigStrengthenList1", "openStrengthenBt", .. Enumerable.Repeat("strengthenBt", 16), "openLvUpBt"], pressed);
        Driver.Run(0.5);
        Click($"{Work}/rigLvUpBox/rigLvUpBt");
        Assert.Equal(2, First._rank);
    }

    [Fact]
    public void A_frame_marks_a_slot_and_the_player_raises_the_one_that_he_has_chosen()
    {
        Common.autoOpenUpRigTypeId = RigType.Frigate;
        Common.autoOpenUpRigRank = 2;
        Open();
        Driver.Run(1);
        Click($"{Ship}1/ClickFrame/clickFrame");
        Driver.Run(1);
        Click($"{Work}/openStrengthenBt/ClickFrame/clickFrame");
        // ToList keeps these row objects, so the levels and frames of the same two slots can be
        // compared after the presses.
        var slots = Driver.Get($"{Equip}/equipBox/equipList").AllBelow<ItemEquipStrengthenList>().Where(slot => !slot._isLock).ToList();
        var (marked, other) = (slots[0], slots[1]);
        Assert.NotNull(Driver.Get($"{Equip}/strengthenBt").Find(nameof(ClickFrame)));
        Click(other.Node);

        // What comes in meanwhile must not turn the window back.
        OnServer(player => player.Give(GoodsSort.Metal, 0, 10));
        Driver.Run(0.5);
        Click($"{Equip}/strengthenBt", $"{Equip}/strengthenBt");
        // Both presses went to the chosen slot, 1 + 2 = 3, and the marked one stayed at 1. The
        // frame has left the button and sits on the marked slot, where the guide still wants the
        // player.
        Assert.Equal((1, 3), (marked._allLv, other._allLv));
        Assert.Null(Driver.Get($"{Equip}/strengthenBt").Find(nameof(ClickFrame)));
        Assert.NotNull(marked.Node.Find(nameof(ClickFrame)));
    }

    [Fact]
    public void Opened_again_from_a_core_it_points_at_the_ship_and_stays_open_on_every_tab()
    {
        OnServer(player =>
        {
            player.Get<Hangar>().Cores.Add(new() { Id = 1 });
            player.Get<Hangar>().Ships.Last().CoreId = 1;
        });
        // A ship is chosen first, so that the second opening has a choice to drop: the work box
        // must be hidden and the ship with the core must now be row 1.
        Open($"{Ship}2");
        Common.autoOpenStrengthenRigType = RigType.Frigate;
        Common.autoOpenCoreId = 1;
        Open();
        Assert.False(Driver.Get(Work).IsShown);
        Assert.NotNull(First.dataVo.magic_info);

        Driver.Run(1);
        Click($"{Ship}1/ClickFrame/clickFrame", $"{Work}/openStrengthenBt");
        Assert.True(Driver.Get(Equip).IsShown);
    }

    /// <summary>
    /// Presses both destroy buttons, the one that leads to the box and the one in it. A ship must
    /// be chosen beforehand, and the box stays open so that the caller decides how to leave it.
    /// </summary>
    private void Dismantle()
    {
        Click($"{Work}/rigInfoBox/destroyBt");
        Windows.Close(nameof(TipWin));
        Driver.Run(0.3);
        Click($"{Box}/destroyBt");
    }

    /// <summary>
    /// Opens the window, or opens it again if it is already there, and presses the paths in the
    /// given order. Without paths nothing is chosen, which lets a test see what the window does by
    /// itself.
    /// </summary>
    private void Open(params string[] clicks)
    {
        Main.Instance.OpenWindow(WinName.StrengthenWin);
        Driver.Run(0.6);
        Click(clicks);
    }
}
