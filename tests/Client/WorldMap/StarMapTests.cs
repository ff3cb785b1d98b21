/*
 * Drives the star map through pointer, wheel and keys as a player would, and checks what the
 * client shows against the data it holds. Every test begins with a new game, on the map, with the
 * player's city loaded. Click and Drag turn places on the map into points on the screen, while
 * Own, Find and Nearest look things up in the client's list. Some tests change the world on the
 * server, and others hand made-up things to Map.showObjects to reach rare states. Game time passes
 * only through the driver, so the waits between steps are part of each gesture.
 */
using System.Numerics;
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>A player on the star map: what he finds there, and what his fleets do.</summary>
public sealed class StarMapTests : IDisposable
{
    private readonly GameDriver driver = GameDriver.InGame();

    public StarMapTests()
    {
        GameDriver.Main.openScene(WinName.Map);
        driver.WaitUntil(() => Map.Instance?.myCity is not null, "the own city to be on the map");
        driver.Run(1);
    }

    private static Map Map => Map.Instance!;

    /// <summary>
    /// xUnit calls this after each test, and it ends that test's game.
    /// </summary>
    public void Dispose() => driver.Dispose();

    [Fact]
    public void A_fleet_is_dragged_onto_pirates_fights_and_comes_back()
    {
        var metal = Common.userVo.metal;
        var fleet = Own(MapItemSort.StandArmy);
        var post = fleet.Node.Position;
        var pirates = Nearest(MapItemSort.NPC, fleet);

        Drag(fleet, pirates.Node.Position);

        // Looked up anew by its kind on the move; First throws if the fleet has not set out.
        fleet = Own(MapItemSort.ArmyTeam);
        Assert.Equal(pirates._id, fleet._tMapId);
        var way = Vector2.Distance(fleet.Node.Position, pirates.Node.Position);
        driver.Run(2);
        // After two seconds the fleet must be between 10 and 200 units nearer, so it neither
        // stands still nor jumps to its target.
        Assert.InRange(Vector2.Distance(fleet.Node.Position, pirates.Node.Position), way - 200, way - 10);

        // In the first star system nobody is asked whether to enter.
        driver.WaitUntil(() => Battle.Instance is { IsShown: true, allRigList.Count: > 3 }, "the battle", 90);
        // Closing the screen does not end the battle: it goes on upon the map, where the fleet and
        // the pirates carry the same battle id.
        Battle.Instance!.closeWin();
        driver.WaitUntil(() => Map.Instance?.IsShown == true && Find(fleet._id) is { _battleId: > 0 }, "the fleet to fight on the map");
        Assert.Equal(Find(fleet._id)!._battleId, Map.selectMapItem(pirates._id, MapItemSort.NPC)!._battleId);
        driver.WaitUntil(() => Map.selectMapItem(pirates._id, MapItemSort.NPC) is null, "the pirates to be beaten", 120);
        driver.WaitUntil(() => Common.userVo.metal > metal, "the loot");

        driver.WaitUntil(() => Find(fleet._id) is { _sortId: MapItemSort.StandArmy }, "the fleet to stand at its post again", 90);
        // The post was noted before the drag, and the fleet has to return to it within two units.
        Assert.InRange(Vector2.Distance(Find(fleet._id)!.Node.Position, post), 0, 2);
    }

    /// <summary>
    /// Run with one and with two battles, as a second call that arrives together with the first
    /// must not lose the words either.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Who_is_writing_when_battles_come_gives_no_orders_and_finds_the_words_again(int battles)
    {
        const string Field = "Main/ChatWin/chatBox/inputChatTxt";
        driver.OpenWindow<ChatWin>();
        driver.Type(Field, "Hold on, ");
        driver.Server.Do(world =>
        {
            for (var i = 0; i < battles; i++)
            {
                world.Module<Battles>().Open(Skirmish.Of("4019*3", "1511*2", world.Players.Single().Card()), call: BattleCall.Warn);
            }
        });
        driver.WaitUntil(() => IncClass.isShown(WinName.Battle), "the battle");
        // The letter still reaches the chat, which later reads "Hold on, a", though the battle has
        // come up. After two seconds the field must have let go of the keyboard.
        driver.Stage.Input.TextTyped("a");
        driver.Press(Engine.Key.A);
        driver.Run(2);
        Assert.Null(driver.Stage.Input.Focus);

        driver.Click("Main/Battle/BattleWin/BottomLeft/chatBt");
        driver.Run(0.5);
        Assert.Equal((true, "Hold on, a"), (driver.Get(Field).IsShown, driver.Get<Engine.InputField>(Field).Text));

        // Cutting the line closes the battle's screen and brings it back once the client is
        // connected again; the text has to outlive this as well.
        driver.Server.Cut();
        driver.WaitUntil(() => !IncClass.isShown(WinName.Battle), "the line to be back");
        driver.WaitForBattle();
        driver.WaitFor("Main/BattleReportWin/pvpReportPanel", 120);
        BattleReportWin.Instance!.closeWin();
        driver.WaitUntil(() => Map.Instance?.IsShown == true && !driver.IsLoading, "the map");
        Assert.Equal((true, "Hold on, a"), (driver.Get(Field).IsShown, driver.Get<Engine.InputField>(Field).Text));
    }

    [Fact]
    public void Where_another_battle_may_begin_the_player_comes_back_anew()
    {
        driver.OpenWindow<ArenaWin>();
        driver.Server.Do(world => world.Module<Battles>().Open(
            Skirmish.Of("4019*3", "1511*2", world.Players.Single().Card()), call: BattleCall.Warn));
        driver.WaitForBattle();
        // The window is gone, not merely hidden, so the arena seen after the battle is a new one.
        Assert.Null(ArenaWin.Instance);

        Battle.Instance!.closeWin();
        driver.WaitUntil(() => ArenaWin.Instance is not null, "the arena");
    }

    [Fact]
    public void A_cut_line_keeps_the_way_back_from_a_battle()
    {
        long battle = 0;
        // Neither side is the player's and nobody is called, so the battle opens for him only
        // through WatchBattle below. The id is handed out of the lambda through the captured
        // variable.
        driver.Server.Do(world => battle = world.Module<Battles>().Open(Skirmish.Of("4019*3", "4019*3"), call: BattleCall.None));
        // The last argument is the way back: it opens the list when the player leaves the battle.
        GameDriver.Main.WatchBattle(battle, isIndex: false, () => Main.Open<BattleListWin>());
        driver.WaitForBattle();
        driver.Server.Cut();
        driver.WaitUntil(() => !Battle.Instance!.IsShown, "the line to be back", 30);
        driver.WaitForBattle();
        // The battle's screen closed when the line was cut, but that was not the player leaving,
        // so the way back must be kept and not yet taken.
        Assert.Null(BattleListWin.Instance);

        Battle.Instance!.closeWin();
        driver.WaitUntil(() => BattleListWin.Instance is not null, "the list from which the player came");
    }

    [Fact]
    public void A_fleet_on_its_way_stops_where_it_is()
    {
        var fleet = Own(MapItemSort.StandArmy);
        Drag(fleet, fleet.Node.Position + new Vector2(-350, -150));
        fleet = Own(MapItemSort.ArmyTeam);
        driver.Run(2);

        // The fleet has moved on for two seconds, so its position is read at the moment of the
        // click.
        Click(fleet.Node.Position);
        driver.Run(1);
        driver.Click("Main/Map/mainLayer/mapItemActBox/stopBt");
        driver.Run(0.2);

        // The same item changes its kind from a moving to a standing fleet, so the reference from
        // before the stop still holds.
        Assert.Equal(MapItemSort.StandArmy, fleet._sortId);
        Assert.False(fleet._isWalk);
    }

    [Fact]
    public void A_fleet_on_its_way_is_called_back()
    {
        var fleet = Own(MapItemSort.StandArmy);
        var post = fleet.Node.Position;
        Drag(fleet, post + new Vector2(-350, -150));
        driver.Run(1);

        Click(Own(MapItemSort.ArmyTeam).Node.Position);
        driver.Run(0.5);
        driver.Click("Main/Map/mainLayer/mapItemActBox/lookArmyBt");
        driver.Run(0.5);
        driver.Click("Main/NpcInfoWin/callBackBt");
        driver.Run(0.5);
        driver.Confirm();
        driver.Run(0.5);

        Assert.Equal(ArmyState.Back, Find(fleet._id)!._state);
        // A fleet that vanishes fails at once with a clear message; without the throw, the missing
        // item would end in a null error.
        driver.WaitUntil(
            () => (Find(fleet._id) ?? throw new DriverException("The fleet vanishes on its way"))._sortId == MapItemSort.StandArmy,
            "the fleet to be back", 30);
        Assert.InRange(Vector2.Distance(Find(fleet._id)!.Node.Position, post), 0, 2);

        // Sent past the windows, to see that the server answers a call for a fleet that is already
        // at home with a tip.
        Net.send(new send_re_call { mission_id = fleet._id });
        driver.Run(0.5);
        Assert.Equal(IncClass.Inter(Say.FleetAlreadyHome), driver.Text("Main/WordTipWin/AnchorTop/tipInfo"));
    }

    [Fact]
    public void A_fleet_does_not_attack_planets_or_its_own_city()
    {
        var fleet = Own(MapItemSort.StandArmy);

        // The drop sends no fleet: the tip says why, and the fleet keeps its standing kind.
        Drag(fleet, Map.myCity!.Node.Position);

        Assert.Equal(IncClass.Inter(Say.FleetCannotAttackThis), driver.Text("Main/WordTipWin/AnchorTop/tipInfo"));
        Assert.Equal(MapItemSort.StandArmy, fleet._sortId);
    }

    [Fact]
    public void Pressing_a_fleet_shortly_chooses_it_and_dragging_at_once_moves_the_map()
    {
        var fleet = Own(MapItemSort.StandArmy);
        var place = (Map.nowMapX, Map.nowMapY);

        var point = fleet.Node.WorldPosition;
        driver.Stage.Input.PointerDown(0, point);
        // The pointer moves right after the press, without the 0.3 seconds that Drag waits, so the
        // gesture belongs to the map and not to the fleet.
        driver.Stage.Input.PointerMoved(0, point + new Vector2(120, 0));
        driver.Run(0.5);
        driver.Stage.Input.PointerUp(0, point + new Vector2(120, 0));
        driver.Run(0.1);
        // Pulling the map 120 points to the right moves the view to the left by 120 times mapSize,
        // give or take 5: at mapSize 2 that is 230 to 250 units.
        Assert.InRange(Map.nowMapX, place.nowMapX - (125 * Common.mapSize), place.nowMapX - (115 * Common.mapSize));
        Assert.Null(Map.nowMapItem);
        Assert.Contains(IncClass.Inter(Say.HoldFleetFirst), driver.Texts());

        // The same fleet, pressed and let go without a move, is chosen.
        Click(fleet.Node.Position);
        Assert.Equal(fleet, Map.nowMapItem);
    }

    [Fact]
    public void Open_space_offers_to_move_the_city_there()
    {
        var city = Map.myCity!;
        var point = FreePoint();

        Click(point);
        driver.Run(1);
        driver.Click("Main/Map/mainLayer/mapItemActBox/moveBt");
        driver.Run(0.5);
        driver.Confirm();
        // Two waits are needed: the city does not walk yet just after the confirmation, so waiting
        // for its rest alone would end at once.
        driver.WaitUntil(() => city._isWalk, "the city to move");
        driver.WaitUntil(() => !city._isWalk, "the city to arrive", 60);

        Assert.InRange(Vector2.Distance(city.Node.Position, point), 0, 5);
        Assert.InRange(Common.userVo.my_x - point.X, -5, 5);
    }

    [Fact]
    public void When_the_city_arrives_nothing_offers_to_stop_it_any_more()
    {
        const string Move = "Main/Map/mainLayer/mapItemActBox/moveBt";
        var city = Map.myCity!;
        // Sent directly, without the button, so that the menu can be opened on another place while
        // the city is on its way.
        Net.send(new send_map_ui_move_user_city { x = city.dataVo.x + 120, y = city.dataVo.y, map_area_id = Common.mapAreaId });
        driver.WaitUntil(() => city._isWalk, "the city to move");
        Click(FreePoint());
        Assert.Contains("Stop", driver.Texts(Move));
        var price = driver.Text($"{Move}/move/costNum");

        // The menu stays open over the arrival; its button must lose the word "Stop" and show
        // another price without a new click.
        driver.WaitUntil(() => city._missionId == 0, "the city to arrive", 60);
        driver.Run(0.5);

        Assert.DoesNotContain("Stop", driver.Texts(Move));
        Assert.NotEqual(price, driver.Text($"{Move}/move/costNum"));
    }

    [Fact]
    public void The_question_whether_to_move_the_city_here_goes_with_the_city()
    {
        Click(FreePoint());
        driver.Run(1);
        driver.Click("Main/Map/mainLayer/mapItemActBox/moveBt");
        driver.Run(0.5);
        Assert.True(Windows.IsOpen(nameof(ConfirmWin)));

        var elsewhere = map_area_config.GetList().First(area => area.Area_Sort == AreaSort.Fight);
        // The server moves the city to another system while the question is open. The question was
        // about a move within this system, so it has to close by itself.
        driver.Server.Do(world => world.Module<Cities>().Resettle(world.Players.Single(), elsewhere.Id));
        driver.Run(0.5);
        Assert.False(Windows.IsOpen(nameof(ConfirmWin)));
    }

    [Fact]
    public void Once_a_thing_has_been_looked_up_the_next_click_on_open_space_counts()
    {
        Click(Nearest(MapItemSort.NPC, Map.myCity!).Node.Position);
        driver.Run(0.5);
        driver.Click("Main/Map/mainLayer/mapItemActBox/lookArmyBt");
        driver.Run(0.5);
        Windows.Close(WinName.NpcInfoWin);
        driver.Run(0.5);

        // The pirates' menu and window are done with, so this single click must offer the move
        // instead of being spent on clearing the old choice.
        Click(FreePoint());

        Assert.True(driver.Get("Main/Map/mainLayer/mapItemActBox/moveBt").IsShown);
    }

    [Fact]
    public void A_fleet_that_goes_through_a_gate_of_its_league_leaves_a_flash()
    {
        var gate = Map.selectMapItem(Common.nowAreaGateVos[0].id, MapItemSort.StarGate)!;
        // A made-up fleet of the gate's own league, 90 units away at a speed of 90, so it reaches
        // the gate after one second, as end_time says.
        proto_map_info fleet = new()
        {
            id = 900_001, sort_id = MapItemSort.ArmyTeam, state = ArmyState.Move, map_area_id = Common.mapAreaId,
            x = gate.dataVo.x + 90, y = gate.dataVo.y, short_guild_info = gate.dataVo.short_guild_info,
            team_info = new()
            {
                tid = gate._id, tsort_id = (sbyte)MapItemSort.StarGate, speed = 90, tx = gate.dataVo.x, ty = gate.dataVo.y,
                begin_time = Common.userVo.system_time, end_time = Common.userVo.system_time + 1,
            },
        };
        Map.showObjects(new() { map_list = [fleet] });
        driver.Run(0.5);
        // Halfway there nothing flashes yet. The flash comes when the fleet is taken off the map,
        // so the removal below stands for its passage.
        Assert.Null(gate.Node.Find("Eff_Send1"));

        Map.removeObject(fleet.id, fleet.sort_id);

        Assert.NotNull(gate.Node.Find("Eff_Send1"));
    }

    [Fact]
    public void The_wheel_zooms_within_its_bounds_and_names_are_read_from_near()
    {
        var name = Map.myCity!.Node.Find("mapItemLvBg/mapItemName")!;
        Assert.True(name.IsShown);

        // Twenty turns are more than the range allows, so mapSize stops at its bounds: 8 seen from
        // farthest away, 1 from nearest.
        driver.Stage.Input.WheelTurned(Vector2.Zero, -20);
        driver.Run(1);
        Assert.Equal(8, Common.mapSize);
        Assert.False(name.IsShown);
        // From far away the name is no longer drawn, but the city's touch area offers it as a tip.
        Assert.Equal(Common.userVo.my_user_name, Map.myCity!.movieTexture.Node.Get<TouchArea>()!.Tip);

        driver.Stage.Input.WheelTurned(Vector2.Zero, 20);
        driver.Run(1);
        Assert.Equal(1, Common.mapSize);
        Assert.True(name.IsShown);
    }

    [Fact]
    public void The_wheel_zooms_on_what_the_pointer_points_at()
    {
        // Set aside from the zero point, where a zoom that ignored the pointer might pass
        // unnoticed.
        var pointer = new Vector2(300, -150);
        foreach (var turns in new[] { -5, 4 })
        {
            var place = Map.ToMap(pointer);
            driver.Stage.Input.WheelTurned(pointer, turns);
            driver.Run(1);
            // The place under the pointer before the zoom must still be there afterwards, within
            // two units.
            Assert.InRange(Vector2.Distance(place, Map.ToMap(pointer)), 0, 2);
        }
    }

    [Fact]
    public void Each_pinch_zooms_on_from_where_the_last_one_ended()
    {
        var input = driver.Stage.Input;
        // Two fingers start at equal distances from the middle and move evenly. The frame between
        // press and move lets the press count with its starting distance.
        float Pinch(float from, float to)
        {
            input.PointerDown(1, new(-from, 0));
            input.PointerDown(2, new(from, 0));
            driver.Frame();
            input.PointerMoved(1, new(-to, 0));
            input.PointerMoved(2, new(to, 0));
            driver.Run(0.1);
            input.PointerUp(1, new(-to, 0));
            input.PointerUp(2, new(to, 0));
            driver.Run(0.1);
            return Common.mapSize;
        }

        // Brings mapSize to 1, the starting point from which the figures below are reckoned.
        input.WheelTurned(Vector2.Zero, 20);
        driver.Run(1);

        // The ratio of the distances counts to the third power: 300 to 200 gives 1.5 cubed, or
        // 3.375. The second pinch, 250 to 300, divides that by 1.2 cubed, or 1.728, which leaves
        // about 1.953.
        Assert.Equal(3.375f, Pinch(300, 200), 0.001f);
        Assert.Equal(3.375f / 1.728f, Pinch(250, 300), 0.001f);
    }

    [Fact]
    public void Another_system_takes_the_place_of_this_one()
    {
        var gate = Common.nowAreaGateVos[0];

        IncClass.gotoMoveToMap(24, MapItemSort.StarGate, 1L);
        // The gate has the id 1 on both of its sides, so the system must be asked too; otherwise
        // the wait would end at once with the gate at home.
        driver.WaitUntil(() => Map.selectMapItem(1, MapItemSort.StarGate)?.dataVo.map_area_id == 24, "the other side of the gate");
        driver.Run(1);

        Assert.Equal(1, gate.id);
        Assert.All(Common.allMapItemVos, item => Assert.Equal(24, item.dataVo.map_area_id));
        Assert.Null(Map.myCity);
        // The view is centred on the gate that was asked for, not just on the new system.
        Assert.InRange(Vector2.Distance(Map.selectMapItem(1, MapItemSort.StarGate)!.Node.Position, new(Map.nowMapX, Map.nowMapY)), 0, 3);
    }

    [Fact]
    public void A_gate_that_is_opened_while_the_player_looks_lets_him_pass()
    {
        var gate = Common.nowAreaGateVos[0];
        // A gate and the line between its two systems share their id, which gives the two ends to
        // ask about.
        var route = planet_line_config.GetObj((int)gate.id);
        // Closed comes first, so the second round shows that an opening reaches a map that is
        // already loaded.
        foreach (var isClosed in (bool[])[true, false])
        {
            Map.showObjects(new()
            {
                map_list =
                [
                    new()
                    {
                        id = gate.id, sort_id = gate.sort_id, map_area_id = gate.map_area_id, is_update = true, is_no_pass = isClosed,
                        short_guild_info = new() { guild_id = 123_456 },
                    },
                ],
            });
            driver.Run(1);
            Assert.Equal(!isClosed, IncClass.checkStarGateIsAllowPass(route.FromAreaId, route.ToAreaId));
        }
    }

    [Fact]
    public void A_league_s_mine_has_its_beam_to_a_field_that_is_not_loaded_yet()
    {
        var (near, area) = (Map.myCity!.dataVo, Common.mapDataVo!);
        var field = area.map_list.First(thing => thing.sort_id == MapItemSort.Metal);
        // The field leaves the map but stays in the loaded data, so the mine names a target for
        // which there is no item.
        Map.removeObject(field.id, field.sort_id);
        proto_map_info mine = new()
        {
            id = 900_001, sort_id = MapItemSort.ManorBuildMetal, map_area_id = near.map_area_id, x = near.x, y = near.y,
            pick_id_list = [field.id],
        };

        Map.showObjects(new() { map_list = [mine] });
        driver.Run(0.2);

        Assert.NotNull(Map.selectMapItem(mine.id, mine.sort_id)!.Node.Find("ItemWorldMapMining"));
    }

    [Fact]
    public void Back_in_the_city_the_home_system_counts_again()
    {
        IncClass.jumpMapAreaById(24);
        driver.WaitUntil(() => Common.mapDataVo!.map_area_id == 24, "the other system");

        // Going to the city leaves the foreign system, and the data of the map must become that of
        // the player's home again.
        SysWin.Instance!.goCity(null);

        driver.WaitUntil(() => Common.mapDataVo!.map_area_id == Common.userVo.my_area_id, "the home system");
    }

    [Fact]
    public void A_fleet_that_is_only_held_goes_nowhere()
    {
        var fleet = Own(MapItemSort.StandArmy);

        // The aim ends where it began: the fleet is held long enough to be aimed, yet no target is
        // under it, and a tip is the result.
        Drag(fleet, fleet.Node.Position);

        Assert.Contains(IncClass.Inter(Say.FleetCannotAttackThis), driver.Texts());
    }

    [Fact]
    public void An_aim_follows_its_target_while_the_finger_rests()
    {
        var fleet = Own(MapItemSort.StandArmy);
        var pirates = Nearest(MapItemSort.NPC, fleet);
        var point = pirates.Node.WorldPosition;
        driver.Stage.Input.PointerDown(0, fleet.Node.WorldPosition);
        driver.Run(0.3);
        driver.Stage.Input.PointerMoved(0, point);
        driver.Run(0.1);

        // The target slips 70 units aside while the pointer stays put. The finger is lifted at the
        // old point, and the fleet must still go for the pirates it had aimed at.
        pirates.Node.X += 70;
        driver.Run(0.1);
        driver.Stage.Input.PointerUp(0, point);
        driver.Run(0.3);

        Assert.Equal(pirates._id, Own(MapItemSort.ArmyTeam)._tMapId);
    }

    [Fact]
    public void The_hint_and_the_mark_fit_what_the_aim_is_over()
    {
        var fleet = Own(MapItemSort.StandArmy);
        driver.Stage.Input.PointerDown(0, fleet.Node.WorldPosition);
        driver.Run(0.3);

        driver.Stage.Input.PointerMoved(0, Nearest(MapItemSort.Planet, fleet).Node.WorldPosition);
        driver.Run(0.1);
        Assert.Contains(IncClass.Inter(Say.PlanetsTakeRally), driver.Texts("Main/SysWin"));

        // From twice as far the mark is drawn at twice its scale, so it keeps its size on the
        // screen; hence the Vector2(2) below.
        Common.mapSize = 2;
        var pirates = Nearest(MapItemSort.NPC, fleet);
        driver.Stage.Input.PointerMoved(0, pirates.Node.WorldPosition);
        driver.Run(1.2);
        Assert.Contains(IncClass.Inter(Say.DragToSendByMouse), driver.Texts("Main/SysWin"));
        Assert.Equal(new Vector2(2), pirates.Node.Find(nameof(ItemMapMarkTargetChoose))!.Scale);
    }

    /// <summary>
    /// An empty system and one with 30 things: the end of a load must not depend on there being
    /// something to show.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(30)]
    public void A_load_ends_whatever_it_holds(int count)
    {
        var home = Map.myCity!.dataVo;
        Map.leaveArea();
        // The place to move to after the load; moveMapX back at 0 is the sign that the load has
        // ended.
        Common.moveMapX = home.x;
        Common.moveMapY = home.y;
        // The things name system 999 although the load is for the home system, and all of them
        // still have to be taken in.
        var strangers = Enumerable.Range(1, count)
            .Select(id => new proto_map_info { id = id, sort_id = MapItemSort.Metal, map_area_id = 999, x = home.x, y = home.y });

        Map.showObjects(Common.mapDataVo = new() { map_area_id = home.map_area_id, map_list = [.. strangers] }, false);
        driver.Run(0.1);

        Assert.Equal((0, count), (Common.moveMapX, Common.allMapItemVos.Count));
    }

    [Fact]
    public void A_shield_runs_out_while_nobody_looks_at_it()
    {
        var city = Map.myCity!.dataVo;
        // Off the map nothing draws the shield, so its time has to run on without a view.
        SysWin.Instance!.goCity(null);
        driver.Run(1);
        city.city_info!.shield_time = 600;
        driver.Server.Do(world => world.Push(new recv_ref_map_data_list { map_area_id = city.map_area_id, map_list = [city] }));
        driver.Run(20);

        GameDriver.Main.openScene(WinName.Map);
        driver.Run(2);

        // Of 600 seconds about 22 have passed, 20 away and 2 after the return, which leaves 09:38;
        // the pattern allows one second either way.
        Assert.Matches("09:3[789]$", Map.myCity!.Node.AllBelow<Label>().Single(label => label.Node.Name == "shieldTimeLab").Text);
    }

    /// <summary>Kinds from the future, wrong pictures, ships and targets that nobody knows.</summary>
    [Fact]
    public void Nothing_that_the_server_says_breaks_the_map()
    {
        driver.Auditor.Rests = true;
        var count = Common.allMapItemVos.Count;
        var near = Map.myCity!.dataVo;
        proto_map_info Odd(long id, short sort) =>
            new() { id = id, sort_id = sort, map_area_id = near.map_area_id, x = near.x + 50, y = near.y, is_update = true };
        // A fleet with a target nobody knows, a speed that is no number, an end at the largest int
        // and a ship with a negative id.
        var lost = Odd(900_002, MapItemSort.ArmyTeam);
        lost.state = ArmyState.AtkArmyTeam;
        lost.team_info = new() { tid = 123_456_789, tsort_id = 7, speed = float.NaN, end_time = int.MaxValue, tx = -5, ty = 9_999_999,
            rig_list = [new() { rig_id = -1 }] };
        var wrong = Odd(900_003, MapItemSort.City);
        wrong.pic = "../../etc/passwd";
        wrong.battle_id = 5;
        wrong.state = 99;
        var lonely = Odd(900_004, MapItemSort.ManorBuildMetal);
        lonely.pick_id_list = [1, 2, 3];

        Map.showObjects(new() { map_area_id = near.map_area_id, map_list = [Odd(900_001, 777), lost, wrong, lonely] });
        driver.Run(1);
        // Draws the scene once with the odd things in it; the picture itself is not needed, only
        // that drawing it does not throw.
        driver.Picture().Dispose();
        Click(near.x + 50, near.y);
        Map.removeObject(900_002, MapItemSort.ArmyTeam);
        Map.removeObject(42, 42);
        driver.Run(1);

        // Four things come and one goes, which makes three more. The unknown kind 777 counts as
        // well, and removing the unknown id 42 changes nothing.
        Assert.Equal(count + 3, Common.allMapItemVos.Count);
    }

    private static MapItem Own(short sort) => Common.allMapItemVos.First(item => item.IsOwn && item._sortId == sort);

    /// <summary>
    /// Asked for the moving kind, the map also finds the fleet when it stands, as the tests that
    /// wait for its return rely on. Null means that the fleet is not on the map.
    /// </summary>
    private static MapItem? Find(long id) => Map.selectMapItem(id, MapItemSort.ArmyTeam);

    private static MapItem Nearest(short sort, MapItem to) => Common.allMapItemVos
        .Where(item => item._sortId == sort).MinBy(item => Vector2.Distance(item.Node.Position, to.Node.Position))!;

    private Vector2 FreePoint()
    {
        var city = Map.myCity!.Node.Position;
        // Tries a grid of ten by ten points around the city: i = 37 lies at +120 and -60 from it.
        // Points where something other than the bare map would take the click are dropped, and of
        // the rest the one farthest from its nearest thing wins.
        return Enumerable.Range(0, 100).Select(i => city + new Vector2((i % 10 * 60) - 300, (i / 10 * 30) - 150))
            .Where(point => driver.Stage.Input.Hit(Map.Node.Find("mainLayer")!.ToWorld(point))?.Node.Name == "dragLayer")
            .MaxBy(point => Common.allMapItemVos.Min(item => Vector2.Distance(item.Node.Position, point)));
    }

    private void Click(float x, float y) => Click(new(x, y));

    /// <summary>
    /// Takes a place on the map, not on the screen. Press and release have a frame between them, so
    /// the game sees both, and the 0.6 seconds leave time for the choice to show.
    /// </summary>
    private void Click(Vector2 place)
    {
        var point = Map.Node.Find("mainLayer")!.ToWorld(place);
        driver.Stage.Input.PointerDown(0, point);
        driver.Frame();
        driver.Stage.Input.PointerUp(0, point);
        driver.Run(0.6);
    }

    /// <summary>Holds a fleet until it can be aimed, and draws its way to a point.</summary>
    private void Drag(MapItem fleet, Vector2 end)
    {
        var start = fleet.Node.WorldPosition;
        driver.Stage.Input.PointerDown(0, start);
        // This rest makes the fleet ready to be aimed; a move before it would drag the map
        // instead.
        driver.Run(0.3);
        for (var i = 1; i <= 10; i++)
        {
            // The end is turned into a screen point at each step, so the aim stays right if the
            // map moves under the pointer. The ten steps, with a frame each, make it a drawn way
            // and not a jump.
            var way = Vector2.Lerp(start, fleet.Node.Parent!.ToWorld(end), i / 10f);
            driver.Stage.Input.PointerMoved(0, way);
            driver.Frame();
        }

        driver.Stage.Input.PointerUp(0, fleet.Node.Parent!.ToWorld(end));
        driver.Run(0.5);
    }
}
