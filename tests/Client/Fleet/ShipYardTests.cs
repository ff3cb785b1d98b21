/*
 * Takes the player through the shipyard, the ship information and the guide to growing stronger,
 * and checks separately what the server agrees to build. The constructor enters the game, keeps
 * the server's player object in me and opens the city, from which OpenYard reaches the yard. Goods
 * and levels are set directly on the server, and the client must be given time, or be refreshed,
 * before the screen is read.
 */
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>Looking at ships, and building them.</summary>
public sealed class ShipYardTests : Errand
{
    private const string Yard = "Main/RigFactoryWin";
    private const string Info = "Main/ShipInfoWin/rigInfoBox";
    private const string Captains = "Main/HeroWin/AnchorCenter";
    /// <summary>
    /// Ids from three different tables: a ship design, the material that it is built from, and a
    /// captain who comes without a ship.
    /// </summary>
    private const int Thistle = 1011, Blueprint = 1101, FrigateCaptain = 9;

    private Player me = null!;

    public ShipYardTests()
    {
        Driver = GameDriver.InGame();
        Driver.Server.Do(world => me = world.Players.Single());
        Driver.OpenWindow<CityWin>();
    }

    [Fact]
    public void A_ship_is_built_from_its_blueprint_and_given_to_the_captain_who_had_none()
    {
        // The captain is given before the yard opens; at the end the new ship is offered to him.
        OpenYard(() => me.Give(GoodsSort.Hero, FrigateCaptain, 1));
        var (money, metal) = (Common.userVo.game_money, Common.userVo.metal);
        Click($"{Yard}/makeBt", $"{Yard}/makeBox/makeRigBt");
        // Without the blueprint the button refuses, and no red point invites the player to build.
        Assert.Equal(IncClass.Inter(Say.NotEnoughMaterials), Tip);
        Assert.False(Driver.Get($"{Yard}/makeBt/redPoint").Active);

        Driver.Server.Do(_ => me.Give(GoodsSort.Material, Blueprint, 1));
        // The red point has to appear in the open window, without opening it again.
        Driver.Run(0.5);
        Assert.True(Driver.Get($"{Yard}/rigSortListBt/redPoint").Active);
        Click($"{Yard}/makeBox/makeRigBt");
        Assert.Equal("Thistle", Driver.Text("Main/NewItemWin/rigName"));
        Assert.Equal((money - 3000, metal - 2000), (Common.userVo.game_money, Common.userVo.metal));
        // The slice drops eight characters in front and three behind, which leaves the bare count:
        // 0 blueprints of the 1 needed.
        Assert.Equal(("Owned: 3", "0/1"), (Driver.Text($"{Yard}/nowNum"), Driver.Text($"{Yard}/makeBox/materialBox/goodsNum")[8..^3]));

        Driver.Run(2);
        // A click in the corner puts away the window with the new ship, and then the question
        // about the captain comes.
        Driver.ClickAt(default);
        Driver.Run(0.5);
        Assert.Contains(IncClass.Inter(Say.AskBackToCaptain), Driver.Texts("Main/ConfirmWin"));
        Click(
            GameDriver.Yes, $"{Captains}/infoBox/upRigBt/ClickFrame/clickFrame",
            $"{Captains}/chooseRigBox/rigListBox/rigListGridBox/rigList/ItemRigHeroList1");

        // The ship and the captain were the last to be added, so both stand at the end of their
        // lists.
        Assert.Equal(me.Get<Hangar>().Ships[^1].Id, me.Get<Hangar>().Captains[^1].ShipId);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_task_for_any_ship_leads_to_the_one_whose_blueprints_the_player_has(bool hasMetal)
    {
        var destroyer = rig_config.GetObj(2011);
        Driver.Server.Do(_ =>
        {
            me.Give(GoodsSort.Material, destroyer.MakeMatId1, 1);
            // Either exactly the price or nothing: the way must lead to this design because of its
            // blueprint, whether or not the metal is there.
            me.Info.metal = hasMetal ? destroyer.MakeMetal : 0;
            me.Give(GoodsSort.GameMoney, 0, destroyer.MakeGameMoney);
            me.Get<CityState>().Of(BuildId.RigFactroy).Level = 2;
        });
        // The level of the yard was changed on the server behind the city's back, so the city is
        // refreshed by hand.
        CityWin.Instance!.refreshData();
        Driver.Run(0.5);
        // A toolId of 0 names no design, which leaves the choice to the client.
        IncClass.gotoTask(TaskSort.BuildShip, toolId: 0, taskId: 0);
        Driver.Run(1);
        Click("Main/CityWin/buildPanel/movePanel/buildButtonList/buildButtonGrid/makeShipBt/ClickFrame/clickFrame");
        Assert.Equal(rig_sort_config.GetObj(destroyer.RigSortId).StrName, Driver.Text($"{Yard}/nameLab"));
        Assert.NotNull(Driver.Find($"{Yard}/makeBox/makeRigBt/ClickFrame"));
    }

    [Fact]
    public void A_design_above_the_yard_is_shown_but_locked()
    {
        OpenYard(() => { });
        // This sort lies above the yard's level. Its designs can be looked at, but building asks
        // for level 8 and the button is disabled.
        Click($"{Yard}/rigSortListBt", $"{Yard}/rigSortBox/shipSortListBg/shipSortBt4");
        Assert.Equal(5, Driver.Get(Yard).AllBelow<ItemRigFactoryWinRigList>().Count());
        Assert.Equal("Beehive", Driver.Text($"{Yard}/nameLab"));
        Assert.True(Driver.Get($"{Yard}/infoBox/rigInfoCutBox/fighterBox").Active);
        Click($"{Yard}/makeBt");
        Assert.Equal(IncClass.Inter(Say.NeedsYardLevel, 8), Driver.Text($"{Yard}/makeBox/lockImg/lockTip"));
        Assert.True(Driver.Get<Button>($"{Yard}/makeBox/makeRigBt").Disabled);
    }

    [Fact]
    public void A_full_yard_asks_to_make_room()
    {
        // Nine ships on top of the first three make twelve, which fills the yard.
        OpenYard(() => me.Give(GoodsSort.Rig, Thistle, 9));
        Click($"{Yard}/makeBt", $"{Yard}/makeBox/makeRigBt");
        Assert.Contains(IncClass.Inter(Say.AskRoomForShip), Driver.Texts("Main/ConfirmWin"));
        Driver.Confirm();
        Driver.Run(0.5);
        // Agreeing to make room leads out of the yard.
        Assert.False(Windows.IsOpen(WinName.RigFactoryWin));
    }

    /// <summary>
    /// Each row breaks one rule. The last two use a design that is allowed, once without a
    /// blueprint and once with 3 + 9 ships.
    /// </summary>
    [Theory]
    [InlineData(1012, 1, 0)] // Not the first rank
    [InlineData(1511, 1, 0)] // The outlaws'
    [InlineData(5011, 1, 0)] // Above the yard
    [InlineData(Thistle, 0, 0)]
    [InlineData(Thistle, 1, 9)]
    public void The_server_builds_only_what_is_allowed(int design, int blueprints, int moreShips) => Driver.Server.Do(world =>
    {
        // Gives the design's own blueprint, so that its lack is not the reason for a refusal. A
        // design with a lower material id, such as 0, gets the ordinary Blueprint instead.
        me.Give(GoodsSort.Material, Math.Max(Blueprint, rig_config.GetObj(design).MakeMatId1), blueprints);
        me.Give(GoodsSort.Rig, Thistle, moreShips);
        var money = me.Info.game_money;
        Assert.False(world.Try(() => world.Module<ShipYard>().Handle(me, new send_make_rig { rig_id = design })));
        // A refused order takes no money and adds no ship.
        Assert.Equal((money, 3 + moreShips), (me.Info.game_money, me.Get<Hangar>().Ships.Count));
    });

    [Fact]
    public void Every_video_plays_through_and_leaves_nothing_behind()
    {
        OpenYard(() => { });
        Click($"{Yard}/videoBt");
        var player = Driver.Get<ShipVideo>($"{Yard}/videoBox/videoPlayer");
        foreach (var sort in rig_sort_config.GetList().Where(sort => sort.IsAllowMake))
        {
            player.Play(sort.VideoName);
            var skill = rig_position_config.MainWeaponOf(sort.Id)!.EquipName;
            // The title changes to the name of the sort's main weapon in the course of the video,
            // so reaching it shows that the video has run; 15 limits the wait.
            Driver.WaitUntil(() => Driver.Text($"{Yard}/videoBox/videoPlayer/titleLab") == skill, $"the skill of {sort.StrName}", 15);
        }

        Click($"{Yard}/infoBt");
        // Leaving for the information has to clear the field of what the last video put there.
        Assert.Empty(player.Node.Find("field")!.Children);
    }

    [Fact]
    public void The_information_is_filled_anew_for_each_ship_and_explains_its_skills()
    {
        var ship = ShipRecords.Of(ShipStats.Of(rig_config.GetObj(4011), 1));
        // A hit rate this high is shown in words instead of as a number.
        ship.base_info!.hit = 3.2f;
        ship.passive_skill_list = [new() { skill_id = 101 }, new() { skill_id = 103 }, new() { skill_id = 102, num = 0.125f }];
        // An empty record comes first: it must hide the fighter box, and the real ship after it
        // must bring the box back.
        IncClass.showShipInfoWin(new proto_hero_info());
        Driver.Run(0.5);
        Assert.False(Driver.Get($"{Info}/rigInfoCutBox/rigInfoBox/fighterBox").Active);

        IncClass.showShipInfoWin(ship);
        Driver.Run(0.5);
        Assert.True(Driver.Get($"{Info}/rigInfoCutBox/rigInfoBox/fighterBox").Active);
        Assert.Equal(IncClass.Inter(Say.NeverMisses), Driver.Text($"{Info}/rigInfoCutBox/rigInfoBox/hitRateNum"));
        Click($"{Info}/specialSkillList/specialSkill2");
        // The num of skill 102 is a share, so 0.125 reads as 12.5%.
        Assert.Contains("12.5% more hull", Driver.Texts("Main/SpecialSkillWin"));
    }

    [Fact]
    public void The_guide_clears_the_screen_and_stays_open_when_a_way_is_barred()
    {
        OpenYard(() => { });
        // Leftovers that opening the guide has to clear, together with the open yard.
        Common.isTipStronger = true;
        Common.battleType = BattleType.CityDef;
        Driver.OpenWindow<StrongerWin>();
        Assert.False(Common.isTipStronger || Windows.IsOpen(WinName.RigFactoryWin));
        Assert.NotNull(Driver.Find("Main/StrongerWin/AnchorCenter/gotoBt1/ClickFrame"));
        // This way needs a higher command centre. The guide only says so and stays open, which the
        // next click relies on.
        Click("Main/StrongerWin/AnchorCenter/gotoBt4");
        Assert.Equal("Needs Command centre level 4", Tip);
        Driver.Click("Main/StrongerWin/AnchorCenter/gotoBt2");
        // The open way closes the guide and sets the battle type back to 0.
        Assert.Equal((false, 0), (Windows.IsOpen(WinName.StrongerWin), (int)Common.battleType));
    }

    [Fact]
    public void On_the_map_the_way_to_science_leads_into_the_city_and_says_there_what_is_missing()
    {
        Driver.Click("Main/SysWin/AnchorTopRight/mapBt");
        Driver.WaitUntil(() => IncClass.isShown(WinName.Map), "the map");
        Driver.OpenWindow<StrongerWin>();
        Click("Main/StrongerWin/AnchorCenter/gotoBt4");
        // The change from map to city takes a while, and the reason is given only there, so the
        // test waits for the tip.
        Driver.WaitUntil(() => Driver.Find("Main/WordTipWin") is { IsShown: true }, "a word about the science");
        Assert.Equal("Needs Command centre level 4", Tip);
        Assert.True(IncClass.isShown(WinName.CityWin) && !Windows.IsOpen(WinName.StrongerWin));
    }

    /// <summary>
    /// The preparation runs on the server before the yard opens, so the window starts with those
    /// goods. A test with nothing to prepare passes an empty action.
    /// </summary>
    private void OpenYard(Action prepare)
    {
        Driver.Server.Do(_ => prepare());
        CityWin.Instance!.showBuilding(BuildId.RigFactroy);
        Driver.Run(1);
        Click("Main/CityWin/buildPanel/movePanel/buildButtonList/buildButtonGrid/makeShipBt");
    }
}
