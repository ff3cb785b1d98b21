/*
 * Uses the galaxy map as a player does: systems are read, unlocked and entered, cities move,
 * fleets follow routes, and planets and treasures are explored. The route tests share
 * AimBehindClosedGate, which places the city before a gate closed by a foreign league and aims at
 * a mine behind it; ClickThroughGate then picks the way straight through. What the client hides or
 * greys out is also asked of the server's modules directly, so that both sides keep the same rule.
 * Changes made on the server reach the windows only after Driver.Run or a wait.
 */
using System.Numerics;
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>A player reads the galaxy map, chooses routes, explores planets and lifts a treasure.</summary>
public sealed class GalaxyTests : MapErrand
{
    private const string Chart = "Main/CivilizationMapWin", Details = $"{Chart}/AnchorRight/manorBox";
    private const string Planets = "Main/StarExplorationWin/AnchorCenter", Detector = $"{Planets}/tuinsBox/detectorBox";
    /// <summary>
    /// The route tests rest on this geography: the direct way from Ashfall to WidowsLoom leads
    /// through ClosedGate, and the way by OldCrown goes round it.
    /// </summary>
    private const int Pebble = 111, Ashfall = 18, OldCrown = 19, WidowsLoom = 20, ClosedGate = 33;

    [Fact]
    public void A_system_is_read_unlocked_by_its_tasks_and_entered()
    {
        StartOnMap(GameDriver.InPlayground());
        ClickOnOverlay("worldMapBt");
        Click($"{Chart}/AnchorTop/viewChangeBox/leftBt");
        Click(CivilizationMapWin.Instance!.Layer.Chart.findStellar(OldCrown)!.thisPic.Node);
        Driver.Run(1);
        Assert.Equal("Old Crown", Driver.Text($"{Details}/galaxyNameLab"));

        var tasks = OnServer(me => me.World.Module<Exploration>().Handle(me, new send_get_area_explore_info { area_id = OldCrown }));
        // The server refuses to unlock the system while its tasks are open.
        Assert.False(OnServer(me =>
            me.World.Try(() => me.World.Module<Exploration>().Handle(me, new send_receive_unlock_goods { area_id = OldCrown }))));
        // Reports each task as done with the full number it needs, so one call per task completes
        // it.
        Driver.Server.Do(world => tasks.explore_area_info!.unlock_task_list
            .ForEach(task => world.Find(Common.userId)!.Did(task.task_sort_id, task.tool_id, task.need_num)));
        // The panel was filled before the tasks were done, so the system is clicked again.
        Click(CivilizationMapWin.Instance.nowChooseStellar!.thisPic.Node);
        Click($"{Details}/exploreBox/lockBox/lookBt", "Main/CivilizationTravelWin/AnchorCenter/taskBox/getBt");
        Assert.True(Driver.Get($"{Details}/exploreBox/unlockBox").IsShown);

        // The next system asks for more than this one.
        Assert.False(OnServer(me =>
            me.World.Try(() => me.World.Module<Exploration>().Handle(me, new send_receive_unlock_goods { area_id = WidowsLoom }))));

        Driver.Run(3);
        Click($"{Details}/infoBt", $"{Details}/infoBox/btList/goBt");
        // Waits for the id and the unlocking together, since the former system's data stay in
        // place until the new ones arrive.
        Driver.WaitUntil(() => Common.mapDataVo is { map_area_id: OldCrown, is_unlock: true }, "the system to be shown");
        Assert.Null(CivilizationMapWin.Instance);

        // A jump from the bag begins on the chart, too, and the system is in view by now.
        Driver.OpenWindow<BagWin>();
        Click(Driver.OpenWindow<CivilizationMapWin>().Layer.Chart.findStellar(OldCrown)!.thisPic.Node);
        Driver.Run(1);
        Click($"{Details}/infoBt", $"{Details}/infoBox/btList/goBt");
        Assert.True(IncClass.checkIsAllowScale());
    }

    [Fact]
    public void Nobody_sells_a_way_past_the_warden()
    {
        Driver = GameDriver.InGame();
        Driver.OpenWindow<CivilizationMapWin>();
        Click($"{Chart}/AnchorBottomRight/randomTransferBt");
        Assert.Equal(IncClass.Inter(Say.NoJumpFromHere), Tip);
        Assert.False(Windows.IsOpen(nameof(ConfirmWin)));
        OnServer(me =>
        {
            var cities = me.World.Module<Cities>();
            // Enough particles, so that the refusal is not for want of them.
            me.Info.particle = 10_000;
            return Assert.Throws<Refusal>(() => cities.Handle(me, new send_map_ui_move_user_city { map_area_id = OldCrown, x = 9, y = 9 }));
        });
    }

    [Fact]
    public void A_city_that_does_not_jump_minds_closed_gates_and_the_border_of_the_safe_systems()
    {
        AimBehindClosedGate();
        // Takes the first route of the table that leads out of the safe systems: FromAreaId is
        // inside, ToAreaId outside.
        var border = planet_line_config.GetList().First(route =>
            map_area_config.GetObj(route.FromAreaId).IsSafe && !map_area_config.GetObj(route.ToAreaId).IsSafe);
        OnServer(me =>
        {
            var cities = me.World.Module<Cities>();
            me.Info.particle = 100_000;
            // Gives the text of the refusal, and fails the test if the move goes through.
            int RefusalTo(int area) =>
                Assert.Throws<Refusal>(() => cities.Handle(me, new send_map_ui_move_user_city { map_area_id = area, x = 9, y = 9 })).Text;
            // Seen from Ashfall the safe system is refused for its distance; the rule about the
            // border shows only below, once the city stands at the other end of that route.
            Assert.Equal((Say.GateOnRouteClosed, Say.SystemTooFar), (RefusalTo(WidowsLoom), RefusalTo(border.FromAreaId)));
            // The paid jump takes the city to the very system that was just refused because of the
            // gate; a refusal here would throw and end the test.
            cities.Handle(me, new send_move_user_city_paymoney { map_area_id = WidowsLoom, x = 9, y = 9 });

            cities.Resettle(me, border.ToAreaId);
            Assert.Equal(Say.NoMoveAcrossSafeBorder, RefusalTo(border.FromAreaId));
        });
    }

    [Fact]
    public void A_fleet_takes_the_chosen_route_round_a_closed_gate()
    {
        AimBehindClosedGate();
        // The reset clears the proposed route, so that the clicks below build a new one.
        Click($"{War}/autoRigBt", $"{Trip}/setRoadBt/ClickFrame/clickFrame", "Main/ChooseRoadWin/AnchorBottomRight/resetBt");
        foreach (var area in new[] { OpenSystem, OldCrown, WidowsLoom })
        {
            Click(Windows.Find<ChooseRoadWin>()!.Chart.findStellar(area)!.thisPic.Node);
        }

        Click("Main/ChooseRoadWin/AnchorBottomRight/confirmBt");
        // The list leaves out where the fleet starts and ends with the target; the click on
        // OpenSystem leaves no entry.
        Assert.Equal([OldCrown, WidowsLoom], WarWin.Instance!._roadList);

        // The same target by the direct way. Places of the team without a captain hold no positive
        // id and are left out.
        var straight = new proto_team_atk
        {
            hero_id_list = [.. Team.Where(id => id > 0)], map_area_id = WidowsLoom, one2 = 9000, one3 = 7000,
            to_map_area_id_list = [WidowsLoom],
        };
        Assert.False(OnServer(me =>
            me.World.Try(() => me.World.Module<MarchOrders>().Handle(me, new send_team_garrison { atk_info = straight }))));
        Click($"{Trip}/mapGotoWarBt");
        Assert.True(OnServer(me => me.Get<Hangar>().Fleets.Exists(fleet => fleet.Journey.Road is [OldCrown, WidowsLoom])));

        SkipUntil(me => me.Get<Hangar>().Fleets.Exists(fleet => fleet.State == ArmyState.Mine), "the fleet to gather");
        var fleet = OnServer(me => me.Get<Hangar>().Fleets.Single(fleet => fleet.State == ArmyState.Mine));
        // Recalls the fleet from its mine. Its road was OldCrown, WidowsLoom; the way back drops
        // the system where it stands and ends with the home, which gives OldCrown, Ashfall.
        Net.send(new send_re_call { mission_id = fleet.Id });
        Driver.Run(0.5);
        Assert.Equal([OldCrown, Ashfall], fleet.Journey.Road);
    }

    [Fact]
    public void A_closed_gate_in_the_way_becomes_the_target()
    {
        AimBehindClosedGate();
        ClickThroughGate();
        // The yes accepts the gate as the new target. It is reached from Ashfall itself, so no
        // system is left on the road.
        Click(GameDriver.Yes, "Main/ChooseRoadWin/AnchorBottomRight/confirmBt");
        Assert.Equal(
            (MapItemSort.StarGate, ClosedGate, Ashfall), ((short)Common.battleMapSortId, (int)Common.battleMapId, Common.battleAreaId));
        Assert.Empty(WarWin.Instance!._roadList);
    }

    [Fact]
    public void The_galaxy_map_hears_of_changes_while_a_route_is_chosen()
    {
        AimBehindClosedGate();
        var map = Driver.OpenWindow<CivilizationMapWin>();
        // Opened on top of the map, so that two charts are alive at once and both have to hear of
        // the change. WarWin.Instance exists because the preparation has aimed at a mine.
        Main.Open<ChooseRoadWin>().initData(WarWin.Instance!);
        Driver.Run(0.5);
        bool IsClosedOn(StarChart chart) => chart.findLine(ClosedGate)!.dataVo!.is_no_pass;
        Assert.True(IsClosedOn(map.Layer.Chart));

        Driver.Server.Do(world =>
        {
            var holdings = world.Module<Holdings>();
            // The flag is set first and then announced by Changed. AimBehindClosedGate sets it
            // without an announcement, which is enough there because the charts open later.
            holdings.Of(ClosedGate).IsClosed = false;
            holdings.Changed(holdings.Of(ClosedGate));
        });
        Driver.Run(0.5);
        Assert.Equal((false, false), (IsClosedOn(map.Layer.Chart), IsClosedOn(Windows.Find<ChooseRoadWin>()!.Chart)));
    }

    [Fact]
    public void An_agreement_on_free_passage_opens_a_closed_gate()
    {
        AimBehindClosedGate();
        Driver.Server.Do(world =>
        {
            var leagues = world.Module<Leagues>();
            var (mine, holder) = (leagues.Of(world.Find(Common.userId)!)!, leagues.HolderOf(MapItemSort.StarGate, ClosedGate)!);
            // Clears the field first, so that the new agreement is the only one that can open the
            // gate.
            leagues.Agreements.Clear();
            leagues.Accept(leagues.Offer(mine, holder, [LeagueAgreements.FreePassage]));
        });
        // The gate is still closed, but no question comes up this time: the route is confirmed at
        // once and keeps the direct way.
        ClickThroughGate();
        Click("Main/ChooseRoadWin/AnchorBottomRight/confirmBt", $"{Trip}/mapGotoWarBt");
        Assert.True(OnServer(me => me.Get<Hangar>().Fleets.Exists(fleet => fleet.Journey.Road is [WidowsLoom])));
    }

    [Fact]
    public void Every_stargate_can_be_clicked_and_the_wheel_zooms_about_the_pointer()
    {
        StartOnMap(GameDriver.InPlayground());
        var map = Driver.OpenWindow<CivilizationMapWin>();
        Driver.Run(1);
        Click($"{Chart}/AnchorTop/viewChangeBox/rightBt");

        // Where nothing is, left of the panel.
        Vector2 Gap() => Enumerable.Range(0, 20).Select(place => new Vector2(-100 * (place / 4), (100 * (place % 4)) - 150)).MaxBy(point =>
            map.Layer.Chart.Node.AllBelow<TouchArea>().Min(thing => Vector2.Distance(thing.Node.WorldPosition, point)));
        foreach (var line in map.Layer.Chart.gateItemVos)
        {
            // Clicks a point on the screen and not the node, so anything lying over the gate would
            // take the click and fail the next check.
            Driver.ClickAt(line.gateBox.Node.WorldPosition);
            Assert.Same(line, map.nowChooseStargate);
            // Changing the view there and back must keep the chosen gate and its box.
            Click($"{Chart}/AnchorTop/viewChangeBox/rightBt", $"{Chart}/AnchorTop/viewChangeBox/leftBt");
            Driver.Run(0.5);
            Assert.True(Driver.Get($"{Chart}/AnchorRight/stargateBox").Active);
            // Gap tries 20 points, in five columns from 0 to -400 and four rows from -150 to 150;
            // place 7 gives (-100, 150). It takes the one whose nearest touch area is farthest
            // away, and does so anew for each gate.
            Driver.ClickAt(Gap());
            Driver.Run(0.5);
        }

        var card = map.Layer.Chart.findStellar(OldCrown)!.Node;
        var place = card.WorldPosition;
        // Zooms in at the card's own position, so the card has to stay where it was, within 2
        // units, while the map reaches size 1.
        map.Layer.WheelTurned(place, 20);
        Driver.Run(1);
        Assert.Equal(1, map.Layer.mapSize);
        Assert.InRange((card.WorldPosition - place).Length(), 0, 2);
        // Drags 200 units to the left by the card itself. A little of the way may be lost, hence
        // the range from 170 to 202, and the drag must not count as a click that chooses the
        // system.
        Driver.Drag($"{Chart}/AnchorCenter/stellarBox/CivilizationMapStellarWin/movePanel/StarChart/positionList/{card.Name}/thisPic",
            new(-200, 0));
        Driver.Run(1);
        Assert.InRange(place.X - card.WorldPosition.X, 170, 202);
        Assert.Null(map.nowChooseStellar);
    }

    [Fact]
    public void A_newcomer_explores_a_planet_and_lifts_a_treasure()
    {
        StartOnMap(GameDriver.InGame());
        StarExplorationWin.Open(Pebble);
        Driver.Run(1);
        // Fetched anew at each use, to read the row as it is after the window has been refreshed.
        ItemStarExplorationWinStarInfoList Card() => Driver.Get(Planets).AllBelow<ItemStarExplorationWinStarInfoList>().First();
        Click(Card().Node.Find("warBt")!);
        Click($"{War}/autoRigBt", $"{Trip}/mapGotoWarBt");
        Assert.Equal(MissionType.Exploration_Move, Card().dataVo.mission_type);
        // The fleets are home when each one is on guard again.
        SkipUntil(me => me.Get<Hangar>().Fleets.TrueForAll(fleet => fleet.IsGuard), "the explorers to be home");
        Driver.Run(3);
        Click($"{Planets}/planetBt");
        Assert.Equal(1, Card().dataVo.now_num);

        // One of each of four fragments with consecutive ids. Sum is what makes the lazy sequence
        // run, besides giving OnServer a result.
        OnServer(me => Enumerable.Range(GoodsIdEum.TreasureFragmentsA, 4).Sum(fragment => Give(me, fragment)));
        Click($"{Planets}/tuinsBt", $"{Planets}/tuinsBox/fusionBt");
        Driver.Run(3);
        Click($"{Detector}/useBt");
        // Remembers the text shown during the search; the search is over as soon as it changes,
        // within 7 seconds.
        var searching = Driver.Text($"{Detector}/treasureLab");
        Driver.WaitUntil(() => Driver.Text($"{Detector}/treasureLab") != searching, "the end of the search", 7);
        // Read before the fleet leaves, so that the treasure's crystals show as a gain once it is
        // back.
        var crystals = Common.userVo.money;
        Click($"{Detector}/foundBox/goBt", $"{War}/autoRigBt", $"{Trip}/mapGotoWarBt");
        SkipUntil(me => me.Get<Hangar>().Fleets.TrueForAll(fleet => fleet.IsGuard), "the fleet to be home");
        Assert.True(Common.userVo.money > crystals);
    }

    [Fact]
    public void The_map_marks_just_the_stargates_whose_windows_offer_an_attack()
    {
        StartOnMap(GameDriver.InPlayground());
        // Set before the map opens, which then starts in the view of the leagues.
        Common.autoOpenMapType = (int)ChartView.Leagues;
        var gates = Driver.OpenWindow<CivilizationMapWin>().Layer.Chart.gateItemVos;
        Driver.Run(1);
        bool IsMarked(ItemStargate gate) => gate.Node.Find<Sprite>("gateBox/battleStateImg")!.PictureName == ItemStellar.CanAttackIcon;
        // Opens the gate's own window and counts the attack as offered only if the button is shown
        // and not grey.
        bool IsOffered(ItemStargate gate)
        {
            StargateWin.Open(gate.planetLineConfigVo.Id);
            Driver.Run(0.3);
            return Driver.Get<Button>("Main/StargateWin/AnchorCenter/stargateInfoBox/starBox/atkBt") is { Node.IsShown: true, Grey: false };
        }

        // Without this, a map with no marks and windows with no offers would agree with each other
        // and pass the comparison. The comparison collects names, so a failure tells which gates
        // differ.
        Assert.Contains(gates, gate => IsMarked(gate));
        Assert.Empty(gates.Where(gate => IsMarked(gate) != IsOffered(gate)).Select(gate => gate.planetLineConfigVo.Name));
    }

    [Fact]
    public void A_reward_that_is_taken_in_the_exploration_is_no_longer_marked_on_the_map()
    {
        StartOnMap(GameDriver.InPlayground());
        var map = Driver.OpenWindow<CivilizationMapWin>();
        Driver.Run(1);
        var card = map.Layer.Chart.stellarItemVos.First(card => card.HasReward);
        StarExplorationWin.Open(planet_config.GetList()
            .First(planet => planet.Map_Area_Id == card.Id && planet.Map_Sort_Id == MapItemSort.SmallPlanet).Id);
        Driver.Run(1);
        // Searches for the next visible button after each click and ends when none is left, so it
        // relies on every taken reward hiding its button.
        while (Driver.Get(Planets).AllBelow<ItemStarExplorationWinStarInfoList>().Select(row => row.Node.Find("rewardBt")!)
            .FirstOrDefault(button => button.IsShown) is { } reward)
        {
            Click(reward);
        }

        Assert.False(card.HasReward);
    }

    [Fact]
    public void A_random_jump_takes_the_playgrounds_city_away_from_its_lords_planet_and_shows_the_new_system()
    {
        StartOnMap(GameDriver.InPlayground());
        // The system of the one planet whose lord is the player; Single fails if he holds none or
        // several.
        var home = OnServer(me => planet_config.GetObj(
            me.World.Module<Leagues>().Of(me)!.Holdings.Single(holding => holding.Lord == me.Id).Id).Map_Area_Id);
        Assert.Equal(home, Common.userVo.my_area_id);

        OnServer(me => Give(me, GoodsIdEum.RandomMoveCity));
        ClickOnOverlay("worldMapBt");
        Click($"{Chart}/AnchorBottomRight/randomTransferBt");
        Click(Driver.Get("Main/ConfirmWin").Search("confirmBt")!);
        // Two things have to come true: the city is in another system, and the map shows that
        // system and no longer the old one.
        Driver.WaitUntil(() => Common.userVo.my_area_id != home && Common.mapAreaId == Common.userVo.my_area_id, "the new system");
        Assert.Null(CivilizationMapWin.Instance);
    }

    /// <summary>
    /// The city moves first, and the client gets two seconds to follow and has its windows closed
    /// before the aim is taken. The gate must belong to a league without the player, as his own
    /// would not stand in his way.
    /// </summary>
    private void AimBehindClosedGate()
    {
        StartOnMap(GameDriver.InPlayground());
        Driver.Server.Do(world => world.Module<Cities>().Resettle(world.Find(Common.userId)!, Ashfall));
        Driver.Run(2);
        Windows.Close(WinName.TalkWin, WinName.TipWin);
        Driver.Server.Do(world =>
        {
            var leagues = world.Module<Leagues>();
            leagues.Hold(leagues.All.First(league => league.Find(Common.userId) is null), new(MapItemSort.StarGate, ClosedGate));
            world.Module<Holdings>().Of(ClosedGate).IsClosed = true;
        });
        Aim(OnServer(me => Nearest(me, MapItemSort.Metal, WidowsLoom)));
    }

    /// <summary>
    /// Picks the target alone, which gives the direct way through the gate. It stops before the
    /// confirmation because the callers differ there: a closed gate raises a question first, a free
    /// passage does not.
    /// </summary>
    private void ClickThroughGate()
    {
        Click($"{War}/autoRigBt", $"{Trip}/setRoadBt/ClickFrame/clickFrame", "Main/ChooseRoadWin/AnchorBottomRight/resetBt");
        Click(Windows.Find<ChooseRoadWin>()!.Chart.findStellar(WidowsLoom)!.thisPic.Node);
    }
}
