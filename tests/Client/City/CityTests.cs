/*
 * Plays building, speeding up, collecting, zooming and shopping in the home city, with a local
 * server behind the client. xUnit makes a new instance for each test, so each begins with its own
 * game and the city already open. State is prepared on the server with Server.Do, and refreshData
 * brings the buildings on the screen up to date; requests then go out by clicks or directly by
 * Net.send. The Run calls between steps give answers, windows and movements time to arrive, so a
 * check moved before one may see the old state.
 */
using System.Numerics;
using Voidrim.Driver;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>A newcomer's errands in the home city.</summary>
public sealed class CityTests : IDisposable
{
    private const string City = "Main/CityWin/buildPanel/movePanel";
    /// <summary>
    /// One bar serves the buildings in turn, so its buttons act on the building chosen last.
    /// </summary>
    private const string Bar = $"{City}/buildButtonList/buildButtonGrid";

    private readonly GameDriver driver = GameDriver.InGame();

    public CityTests() => driver.OpenWindow<CityWin>();

    public void Dispose() => driver.Dispose();

    [Fact]
    public void The_speed_up_that_fits_best_is_pointed_at_as_the_time_shrinks()
    {
        var window = Main.Open<BuildingSpeedUpWin>();
        // Eight hours and one minute must point at goods of different effect.
        Assert.NotEqual(PointedAt(8 * Calendar.Hour), PointedAt(60));

        int PointedAt(int seconds)
        {
            window.initData(1, BuildSort.Fortress, 1, seconds, seconds, 1, 0, "");
            // Single also demands that the old mark is gone when the window is filled again, and
            // does not stay beside the new one.
            return window.Node.AllBelow<ClickFrame>().Single().Node.GetAbove<ItemBuildingSpeedUpWinChooseList>()!.goodsVo._effNum;
        }
    }

    [Fact]
    public void The_city_follows_the_finger_glides_on_and_stays_in_view()
    {
        var panel = driver.Get(City);
        driver.Drag(Vector2.Zero, new Vector2(-200, 0));
        // Taken right after the finger lifts, so whatever is added to it below is gliding.
        var let = panel.X;
        driver.Run(0.2);
        Assert.InRange(panel.X, let - 400, let - 1);

        // Two pulls of 600 and a long glide would carry the city out of view if nothing held it.
        driver.Drag(Vector2.Zero, new Vector2(-600, 0));
        driver.Drag(Vector2.Zero, new Vector2(-600, 0));
        driver.Run(3);
        Assert.True(driver.Get($"{City}/particleBox").WorldPosition.X > -667);
    }

    [Fact]
    public void A_building_is_raised_and_opens_the_way_for_the_next()
    {
        driver.Click($"{City}/exploreBox/lockBt");
        driver.Run(1);
        Assert.Equal("Needs Command centre level 2", driver.Text("Main/WordTipWin/AnchorTop/tipInfo"));

        // The bar of the command centre is open by now.
        driver.Click($"{Bar}/lvUpBt");
        driver.Run(1);
        driver.Click("Main/BuildInfoWin/lvUpBox/buildLvUpBt");
        driver.Run(1);
        // Less than a minute is left, and the 30 seconds below are enough to end the work.
        Assert.StartsWith("00:00:", driver.Text($"{City}/coreBox/lvUpBox/lvUpTime"));

        driver.Run(30);
        Assert.Contains("[Lv.2]", driver.Text($"{City}/coreBox/buildName"));
        // The other building is unlocked a moment after the new level shows.
        driver.Run(1);
        Assert.True(driver.Get($"{City}/exploreBox/unlockBt").IsShown);
    }

    [Fact]
    public void Building_that_is_stopped_gives_back_what_it_has_cost()
    {
        (int, int, int) Purse() => (Common.userVo.game_money, Common.userVo.metal, Common.userVo.particle);

        var before = Purse();
        Net.send(new send_build_up { build_id = BuildId.Core });
        driver.Run(0.5);
        // Without a price paid, the comparison at the end would hold even if nothing were given
        // back.
        Assert.NotEqual(before, Purse());
        driver.Click($"{City}/coreBox/buildBt");
        driver.Run(1);
        driver.Click($"{Bar}/cancelBuildBt");
        driver.Run(0.5);
        // Stopping is asked about first; the refund comes after the answer.
        driver.Confirm();
        driver.Run(2);
        Assert.Equal(before, Purse());
        Assert.Contains("[Lv.1]", driver.Text($"{City}/coreBox/buildName"));
    }

    [Fact]
    public void Work_is_finished_with_help_that_is_bought_on_the_spot()
    {
        OfferHelp();
        driver.Confirm();
        driver.Run(0.5);

        // OfferHelp has filled the city to level 3, so the finished work shows 4.
        Assert.Contains("[Lv.4]", driver.Text($"{City}/coreBox/buildName"));
        Assert.Null(BuildingSpeedUpWin.Instance);
        // Of the 1000 from OfferHelp something has been spent, but not everything.
        Assert.InRange(Common.userVo.money, 1, 999);
    }

    [Fact]
    public void The_queue_is_free_when_help_from_it_has_ended_the_work()
    {
        const string Queue = "Main/BuildListWin/buildListBox/buildListGridBox/buildList/ItemBuildListWinBuildList";
        // The purchase below is paid from this.
        driver.Server.Do(world => world.Players.Single().Info.money = 1000);
        Net.send(new send_build_up { build_id = BuildId.Core });
        driver.Run(0.5);
        driver.OpenWindow<BuildListWin>();
        driver.Run(0.5);
        driver.Click($"{Queue}/speedUpBt");
        driver.Run(0.5);
        driver.Click("Main/BuildingSpeedUpWin/chooseBox/chooseListBox/chooseList/ItemBuildingSpeedUpWinChooseList/buyBt");
        driver.Run(0.5);
        driver.Confirm();
        driver.Run(0.5);
        // The row of the queue stays and is reused for the message, so the path to it still holds.
        Assert.Equal(IncClass.Inter(Say.NothingBeingBuilt), driver.Text($"{Queue}/tipsLab"));
    }

    [Fact]
    public void Nobody_is_asked_to_buy_help_for_work_that_is_done()
    {
        OfferHelp();
        // Nobody answers the question; the window has to close by itself when the work ends.
        driver.WaitUntil(() => BuildingSpeedUpWin.Instance is null, "the end of the work", 300);
        driver.Run(0.2);
        // The question lies in a window of its own and must vanish as well.
        Assert.Null(driver.Find(GameDriver.Yes));
    }

    [Fact]
    public void Who_clicks_just_when_the_work_is_done_presses_nothing_behind_the_window_that_speeds_it_up()
    {
        var hasPressed = false;
        Net.send(new send_build_up { build_id = BuildId.Core });
        driver.Run(0.5);
        driver.Click($"{City}/coreBox/lvUpBox/buildQuickUpBt");
        driver.Run(0.5);
        driver.WaitUntil(() => BuildingSpeedUpWin.Instance is null, "the end of the work", 300);
        // Set only now, so that the click which opened the window does not count.
        driver.Stage.Input.Clicked = _ => hasPressed = true;
        // WaitUntil returns as soon as the window is gone, so this click falls in the first moment
        // after it, at the place of the building behind.
        driver.ClickAt(driver.Get($"{City}/coreBox").WorldPosition);
        Assert.False(hasPressed);
    }

    [Fact]
    public void Who_can_not_build_learns_why()
    {
        // Sends the request directly, so the refusal comes from the server and not from a window
        // that checks beforehand.
        string Build(short id)
        {
            Net.send(new send_build_up { build_id = id });
            driver.Run(0.2);
            return Tip();
        }

        string Tip() => driver.Text("Main/WordTipWin/AnchorTop/tipInfo");

        Assert.Equal(IncClass.Inter(Say.NotReachedYet), Build(BuildId.Science));

        // Levels of 3 take away the first reason for refusal, so that the next one can show. Each
        // step below removes one obstacle and leaves another.
        driver.Server.Do(world => world.Module<Buildings>().Fill(world.Players.Single(), 3));
        driver.Server.Do(world =>
        {
            world.Players.Single().Info.metal = 10;
            // With a single line, one piece of work keeps the builders busy.
            world.Players.Single().Info.now_build_line = 1;
        });
        Assert.Equal(IncClass.Inter(Say.NotEnoughMetal), Build(BuildId.Core));

        driver.Server.Do(world => world.Players.Single().Info.metal = 10_000);
        // This one is accepted and takes the only line, which the tower then lacks.
        Build(BuildId.Core);
        Net.send(new send_make_build { build_posi_id = 1, build_id = 61 });
        driver.Run(0.2);
        Assert.Equal(IncClass.Inter(Say.BuildersBusy), Tip());
    }

    [Fact]
    public void A_tower_takes_its_place_and_no_building_with_the_same_number()
    {
        driver.Server.Do(world => world.Module<Buildings>().Fill(world.Players.Single(), 2));
        CityWin.Instance!.refreshData();

        // The place gets the number of the metal mine on purpose: places of towers and numbers of
        // buildings are counted separately, and the two must not be confused.
        Net.send(new send_make_build { build_posi_id = BuildId.Metal, build_id = 61 });
        driver.Run(0.5);

        Assert.StartsWith("Cannon Tower", driver.Text($"{City}/fortress{BuildId.Metal}/buildName"));
        Assert.True(driver.Get($"{City}/fortress{BuildId.Metal}/lvUpBox").IsShown);
        Assert.Equal("Metal mine [8BA3BE][Lv.2][-]", driver.Text($"{City}/metalBox/buildName"));
        // The mine has kept its level 2 and shows no work.
        Assert.False(driver.Get($"{City}/metalBox/lvUpBox").IsShown);
    }

    [Fact]
    public void What_has_gathered_is_collected_as_far_as_the_store_has_room()
    {
        var user = Common.userVo;
        // Leaves room for exactly 500, less than an hour of gathering brings.
        driver.Server.Do(world => world.Players.Single().Info.metal = user.metal_max - 500);
        driver.Server.Advance(Calendar.Hour);
        // The server's clock has jumped ahead, and the client has to catch up before it can show
        // what has gathered.
        driver.WaitUntil(() => Common.userVo.system_time > GameDriver.Noon + Calendar.Hour, "the clocks to agree", 40);
        driver.Click($"{City}/metalBox/pickUpBox");
        driver.Run(0.5);
        // Half a second after the click the store still shows the old amount; it rises only later.
        Assert.Equal(Common.userVo.metal_max - 500, Common.userVo.metal);

        driver.Run(2);
        Assert.Equal(Common.userVo.metal_max, Common.userVo.metal);
        // What found no room stays at the mine. Some 900 had gathered: 500 went into the store,
        // which leaves 400 and the little that has been added since.
        Assert.InRange(int.Parse(driver.Text($"{City}/metalBox/pickUpBox/pickUpNum")), 400, 420);

        // With the store full, another click explains itself instead of collecting.
        driver.Click($"{City}/metalBox/pickUpBox");
        Assert.Equal(IncClass.Inter(Say.MetalStoreTooSmall), driver.Text("Main/ConfirmWin/infoListBox/infoListGridBox/infoLab"));
    }

    [Fact]
    public void The_gate_leads_to_the_star_map_and_back_within_a_second()
    {
        driver.Click("Main/SysWin/AnchorTopRight/mapBt");
        driver.WaitFor("Main/Map", seconds: 1);
        // The city is only hidden while the map is open, whereas the map is gone altogether after
        // the way back.
        Assert.False(driver.Get("Main/CityWin").IsShown);

        driver.WaitFor("Main/SysWin/AnchorTopRight/cityBt");
        driver.Click("Main/SysWin/AnchorTopRight/cityBt");
        driver.WaitFor("Main/CityWin", seconds: 1);
        driver.Run(1);
        // Both have changed during the passage if it is animated, and must have come back to
        // exactly 1.
        Assert.Equal((1, 1), (driver.Get("Main/CityWin").Alpha, driver.Get("Main/CityWin").Get<CityView>()!.Scale));
        Assert.Null(driver.Find("Main/Map"));
    }

    [Fact]
    public void The_wheel_and_two_fingers_zoom_within_bounds()
    {
        var view = driver.Get("Main/CityWin").Get<CityView>()!;
        float Turn(float turns)
        {
            driver.Stage.Input.WheelTurned(Vector2.Zero, turns);
            driver.Frame();
            return view.newScaleSize;
        }

        // 1 is the upper bound, so turning in changes nothing there. Each turn out multiplies by
        // 0.8: 0.8, then 0.64, and then 0.6 in place of 0.512, because that is the lower bound.
        Assert.Equal([1, 0.8f, 0.64f, 0.6f, 0.6f], [Turn(1), Turn(-1), Turn(-1), Turn(-1), Turn(-1)], (a, b) => MathF.Abs(a - b) < 0.001f);

        var input = driver.Stage.Input;
        input.PointerDown(1, new(-50, 0));
        input.PointerDown(2, new(50, 0));
        driver.Frame();
        input.PointerMoved(1, new(-55, 0));
        input.PointerMoved(2, new(55, 0));
        driver.Frame();
        input.PointerUp(1, new(-55, 0));
        input.PointerUp(2, new(55, 0));

        // The fingers go from 100 to 110 apart, a ratio of 1.1, and the zoom follows its cube: 1.1
        // x 1.1 x 1.1 = 1.331. From the lower bound of 0.6 that makes about 0.799.
        Assert.Equal(0.6f * 1.331f, view.newScaleSize, 0.001f);
    }

    /// <summary>Without one it could be built and paid for, and nobody would see it.</summary>
    [Fact]
    public void Every_row_of_a_building_has_its_place()
    {
        var kinds = build_config.GetList().Where(row => row.BuildSortId == BuildSort.Fortress).ToList();
        // Modules are looked up by their own number, towers by their rank among the tower rows
        // counted from 1, and the rest among the buildings of the city. A new row therefore needs
        // its node in the matching layout, and a tower inserted in the middle shifts those after
        // it.
        var homeless = build_config.GetList().Where(row => !(row.BuildSortId switch
        {
            BuildSort.Module => HasPath($"ModuleWin/AnchorCenter/position{row.Id}"),
            BuildSort.Fortress => HasPath($"SpaceTowerUpgradeWin/AnchorBottom/buildList/build{kinds.IndexOf(row) + 1}"),
            _ => Common.allBuildItemVos.Exists(build => build.buildId == row.Id),
        }));
        // Compares the numbers instead of counting them, so that a failure names the rows without
        // a place.
        Assert.Equal([], homeless.Select(row => row.Id));
        Assert.Equal(build_posi_config.GetList().Count(), Common.allFortressBuildItemVos.Count);

        bool HasPath(string path) => driver.Stage.Layouts.HasPath(path);
    }

    [Fact]
    public void A_building_stands_where_the_server_says()
    {
        var core = Common.allBuildItemVos.Single(build => build.buildId == BuildId.Core);
        // The usual place has to be kept before the record changes, for the comparison at the end.
        var (record, usual) = (core.dataVo!, core.Node.Position);

        record.posi_list[0].x = 120;
        record.posi_list[0].y = -40;
        core.initData(record);
        Assert.Equal(new(120, -40), core.Node.Position);

        // Without a position from the server the building returns to its usual place, not to the
        // one it had last.
        record.posi_list.Clear();
        core.initData(record);
        Assert.Equal(usual, core.Node.Position);
    }

    [Fact]
    public void A_condition_that_is_being_built_leads_to_its_speed_up()
    {
        driver.Server.Do(world => world.Module<Buildings>().Fill(world.Players.Single(), 3));
        CityWin.Instance!.refreshData();
        // The command centre is a condition for the dock, and work on it runs while the dock's
        // window is open.
        Net.send(new send_build_up { build_id = BuildId.Core });
        driver.Run(0.5);
        CityWin.Instance.showBuilding(BuildId.Dock);
        driver.Run(1.5);
        driver.Click($"{Bar}/lvUpBt");
        driver.Run(1);

        driver.Click("Main/BuildInfoWin/lvUpBox/buildListBox/buildGridBox/buildList/ItemBuildInfoLvUpBuildList/goBt");

        // The button leads to the speed-up of the running work, as that is what the player is
        // waiting for.
        driver.WaitFor("Main/BuildingSpeedUpWin");
    }

    [Fact]
    public void Upgrade_raises_the_building_that_its_window_shows()
    {
        const string Upgrade = "Main/BuildInfoWin/lvUpBox/buildLvUpBt", Queue = "Main/BuildListWin/buildListBox/buildListGridBox/buildList";
        Build Building(short id) => Common.allBuildItemVos.Single(build => build.buildId == id);
        void OpenUpgrade(short id)
        {
            CityWin.Instance!.showBuilding(id);
            driver.Run(1.5);
            driver.Click($"{Bar}/lvUpBt");
            driver.Run(1);
        }

        driver.Server.Do(world =>
        {
            var player = world.Players.Single();
            world.Module<Buildings>().Fill(player, 3);
            // The command centre stands above the others at 5, so that these can be raised from 3.
            player.Get<CityState>().Of(BuildId.Core).Level = 5;
            player.Get<CityState>().Of(BuildId.SpecialWarehouse).Level = 0;
            // One line only, so the first upgrade occupies it and the second finds nobody free.
            player.Info.now_build_line = 1;
        });
        // The client's own copy is set as well, since the line above changes the server's record.
        Common.userVo.now_build_line = 1;
        CityWin.Instance!.refreshData();
        driver.Run(0.5);

        // A hint leads to another building, below the window.
        OpenUpgrade(BuildId.Employ);
        // Changes the chosen building while the window still shows the other one. The upgrade has
        // to go by the window.
        CityWin.Instance.showBuilding(BuildId.Metal);
        driver.Run(0.5);
        driver.Click(Upgrade);
        driver.Run(0.5);
        // A mission number above 0 marks running work: the building of the window has it, the one
        // chosen below does not.
        Assert.Equal((true, false), (Building(BuildId.Employ).missionId > 0, Building(BuildId.Metal).missionId > 0));

        // The queue that opens while nobody is free leads out of the window, once somebody is, and to what can be raised.
        OpenUpgrade(BuildId.Trading);
        driver.Click(Upgrade);
        // The queue stays open until the first work ends, and only then offers its build button.
        driver.WaitUntil(() => driver.Find($"{Queue}/ItemBuildListWinBuildList/buildBt") is { IsShown: true }, "a free builder", 600);
        driver.Click($"{Queue}/ItemBuildListWinBuildList/buildBt");
        driver.Run(0.5);
        Assert.Equal((false, false), (Windows.IsOpen(WinName.BuildListWin), Windows.IsOpen(WinName.BuildInfoWin)));
        // The button to raise the building is marked, so the player sees where to go on.
        Assert.NotNull(driver.Get($"{Bar}/lvUpBt").Find(nameof(ClickFrame)));
        Assert.NotEqual(BuildId.Core, Common.nowBuild!.buildId);
    }

    [Fact]
    public void Without_metal_the_player_is_led_to_more_and_goes_on()
    {
        // Too little for the upgrade, so the click on it below opens the way to more metal
        // instead.
        driver.Server.Do(world => world.Players.Single().Info.metal = 10);
        driver.Click($"{City}/coreBox/buildBt");
        driver.Run(1);
        driver.Click($"{Bar}/lvUpBt");
        driver.Run(1);
        driver.Click("Main/BuildInfoWin/lvUpBox/buildLvUpBt");
        driver.Run(1);

        Assert.Equal(IncClass.Inter(Say.NotEnoughMetal), driver.Text("Main/GetResTipsWin/resImg/resLab"));
        driver.Click("Main/GetResTipsWin/wayListBox/wayCutBox/wayList/ItemGetResTipsWinWayList");
        driver.Run(2);

        // The next purchase costs more, and the second half of a double click is none.
        const string Buy = "Main/BuyResWin/AnchorCenter/boxList/metalBox/buyBt";
        // Noted before the click, as the price itself changes with the purchase.
        var crystals = Common.userVo.money;
        driver.Click($"{Buy}/ClickFrame/clickFrame");
        // Short enough for the second click to belong to the same double click. If it counted,
        // more than one price would be missing below.
        driver.Run(0.15);
        driver.Click(Buy);
        driver.Run(0.5);
        Assert.Equal(crystals - price_config.Of("Supplies"), Common.userVo.money);

        driver.Click("Main/BuyResWin/AnchorCenter/closeBt");
        driver.Run(1);
        // BuildInfoWin has stayed open underneath, so the same button that failed before now
        // starts the work.
        driver.Click("Main/BuildInfoWin/lvUpBox/buildLvUpBt");
        driver.Run(1);

        Assert.True(driver.Get($"{City}/coreBox/lvUpBox").IsShown);
    }

    [Fact]
    public void A_click_that_comes_before_the_supplies_can_be_seen_buys_none()
    {
        var crystals = Common.userVo.money;
        GameDriver.Main.OpenWindow(WinName.BuyResWin);
        // The window has opened only just now, and the click at the place of the button comes too
        // early to be meant for it.
        driver.Run(0.3);
        driver.ClickAt(driver.Get("Main/BuyResWin/AnchorCenter/boxList/particleBox/buyBt").WorldPosition);
        driver.Run(0.5);
        Assert.Equal(crystals, Common.userVo.money);
    }

    /// <summary>
    /// The first two rows stand on either side of a step: 20 is still one piece, and 21 is already
    /// two.
    /// </summary>
    [Theory]
    [InlineData(20, 1)]
    [InlineData(21, 2)]
    [InlineData(110, 3)]
    [InlineData(1050, 7)]
    public void More_goods_fly_in_more_pieces(float amount, int pieces) => Assert.Equal(pieces, Harvest.IconsFor(amount));

    /// <summary>
    /// Help of 300 seconds rounds up, so 301 needs 2. Larger help goes to the nearest number, and a
    /// half to the even one: 900 / 600 = 1.5 and 1500 / 600 = 2.5 both give 2, while 1799 / 3600
    /// lies just under a half and gives 0.
    /// </summary>
    [Theory]
    [InlineData(301, 300, 2)]
    [InlineData(900, 600, 2)]
    [InlineData(1500, 600, 2)]
    [InlineData(1799, 3600, 0)]
    public void Only_the_smallest_help_rounds_up(int seconds, int effect, int items) =>
        Assert.Equal(items, ItemBuildingSpeedUpWinChooseList.NeededFor(seconds, effect));

    /// <summary>Work has begun, and the player is asked whether to buy what ends it.</summary>
    private void OfferHelp()
    {
        // Level 3 and 1000 crystals are set before the work begins; callers rely on both numbers.
        driver.Server.Do(world =>
        {
            world.Module<Buildings>().Fill(world.Players.Single(), 3);
            world.Players.Single().Info.money = 1000;
        });
        CityWin.Instance!.refreshData();
        Net.send(new send_build_up { build_id = BuildId.Core });
        driver.Run(0.5);
        driver.Click($"{City}/coreBox/lvUpBox/buildQuickUpBt");
        driver.Run(0.5);
        // Ends with the question still open, so the caller decides whether to confirm or to let
        // the time run out.
        driver.Click("Main/BuildingSpeedUpWin/chooseBox/chooseListBox/chooseList/ItemBuildingSpeedUpWinChooseList/buyBt");
        driver.Run(0.5);
    }
}
