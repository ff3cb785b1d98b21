/*
 * Puts fleets together in the window and sends them off, then compares what the window promised
 * with what the server does. Most tests call StartOnMap first, which also sets Driver, then open
 * the window with Aim, fill the team and read price, time or Tip. Others send messages directly to
 * show that the server refuses by itself what the window would not offer. Belongings is the
 * snapshot taken before and after an order to prove that a refusal costs nothing. Tests that
 * replace the arena's table read it again in a finally block, since the table outlives the test.
 */
using System.Numerics;
using Voidrim.Driver;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>A player puts a fleet together and sends it.</summary>
public sealed class DispatchTests : DispatchErrand
{
    private const string Saved = $"{War}/shipBox/warShipBox/teamBox";
    private const string Attack = "Main/Map/mainLayer/mapItemActBox/attackArmyBt";
    private const int BoosterII = 204;

    [Fact]
    public void Three_clicks_send_a_newcomers_fleet_which_wins_and_comes_home()
    {
        StartOnMap(GameDriver.InGame());
        var target = OnServer(me => Nearest(me, MapItemSort.NPC));
        // Selecting the pirates through the map opens the panel with the attack button. The three
        // clicks of the test's name are attack, automatic choice and departure.
        var pirates = Map.Instance!.selectMapItem(target.Id, MapItemSort.NPC)!;
        pirates.showControlPanel(pirates.Node);
        Driver.Run(1);
        // Sending an empty team is refused and leaves the window open, so the next click still
        // finds its button.
        Click(Attack, $"{Trip}/mapGotoWarBt");
        Assert.Equal(IncClass.Inter(Say.ChooseCaptain), Tip);

        Click($"{War}/autoRigBt");
        Driver.Run(1);
        // Price and time are read now, because the window is gone after the departure.
        var (particles, price) = (Common.userVo.particle, int.Parse(Driver.Text($"{Trip}/costParticle")));
        var seconds = TimeSpan.Parse(Driver.Text($"{Trip}/warTime")).TotalSeconds;
        // The automatic choice takes all that a newcomer has, so the team's power equals the
        // player's whole fire power.
        Assert.Equal(Figures.Whole(Common.userVo.fire_power), Driver.Text($"{War}/allBattlePoint"));
        Assert.Equal(Figures.Whole(OnServer(target.SeenBy).power), Driver.Text($"{Trip}/targetPowerLab"));
        Click($"{Trip}/mapGotoWarBt");

        Assert.Null(WarWin.Instance);
        Assert.Equal(IncClass.Inter(Say.FleetArrivesIn, IncClass.secondToTime((int)seconds)), Tip);
        Assert.True(price > 0);
        Assert.Equal(particles - price, Common.userVo.particle);
        // The journey on the map has to last exactly as long as the window said.
        var way = Common.allMapItemVos.Single(item => item is { IsOwn: true, _sortId: MapItemSort.ArmyTeam }).dataVo.team_info!;
        Assert.Equal(seconds, way.end_time - way.begin_time);
        // A fleet that has been sent out is not a guard, so this holds only when the last one has
        // come home.
        SkipUntil(me => me.Get<Hangar>().Fleets.TrueForAll(fleet => fleet.IsGuard), "the fleet to be home");
        // Either sign will do, so a captain whose Exp stands at 0 after gaining a level still
        // passes.
        Assert.True(OnServer(me => me.Get<Hangar>().Captains.TrueForAll(captain => captain.Exp > 0 || captain.Level > 1)));
    }

    [Fact]
    public void A_team_is_picked_by_hand_rearranged_saved_and_found_again()
    {
        StartOnMap(GameDriver.InPlayground());
        var target = OnServer(me => Nearest(me, MapItemSort.NPC));
        Aim(target);
        var (first, second, third) = (Ships[0], Ships[2], Ships[4]);
        Click($"{Saved}/teamBt2");
        // The three cards fill slots 1 to 3, and the second click on the first card changes
        // nothing. The click on slot 2 then empties it without moving the others up, which leaves
        // [first, 0, third, 0, 0].
        Array.ForEach([first, second, third, first], Click);
        Click(Slot(2));
        Assert.Equal([first._id, 0, third._id, 0, 0], Team);

        Click($"{War}/formationBt", $"{War}/formationBox/typeBt2");
        Vector2 PlaceOf(int place) => Driver.Get($"{War}/formationBox/movePanel/position{place}").WorldPosition;
        // The offset comes from the places on the screen. Dropping position 1 on position 3 swaps
        // the two, so the team becomes [third, 0, first, 0, 0].
        Driver.Drag($"{War}/formationBox/movePanel/position1/rigBt", PlaceOf(3) - PlaceOf(1));
        Assert.True(Driver.Get($"{War}/formationBox/attrInfoBox/gapLab").IsShown);
        Click($"{War}/formationBox/attrInfoBox/confirmBt", $"{Saved}/saveTeamBt");
        long[] team = [third._id, 0, first._id, 0, 0];
        Assert.Equal(team, Team);

        Click($"{War}/closeBt");
        Aim(target);
        // The saved team returns with one click, but the formation is chosen anew. Leaving by
        // closeBt, without confirming, must keep it as well.
        Click($"{Saved}/teamBt2", $"{War}/formationBt", $"{War}/formationBox/typeBt2", $"{War}/formationBox/closeBt");
        Assert.Equal(team, Team);
        Click($"{Trip}/mapGotoWarBt");
        var fleet = OnServer(me => me.Get<Hangar>().Fleets.Single(fleet => !fleet.IsGuard));
        // The empty slot is not sent: the server gets two captains in slot order.
        Assert.Equal([team[0], team[2]], fleet.Captains);
        Assert.Equal(2, fleet.Formation);
    }

    [Fact]
    public void Locked_ships_stay_out_of_every_team_and_auto_fill_stops_exactly_at_the_limit()
    {
        StartOnMap(GameDriver.InPlayground());
        Driver.Auditor.Rests = true;
        var target = OnServer(me => Nearest(me, MapItemSort.Metal));
        Aim(target);
        // The team is saved while all ships are still free, so that it contains the best captain
        // when his ship is locked later.
        Click($"{Saved}/teamBt1", $"{War}/autoRigBt", $"{Saved}/saveTeamBt", $"{War}/closeBt");
        var best = OnServer(me =>
        {
            var hangar = me.Get<Hangar>();
            var strongest = Fleets.Strongest(me).Captains[0];
            // A made-up fleet of zeros uses up all but three places. With a limit of 8, for
            // example, five zeros would count as out.
            hangar.Fleets.Add(new() { Id = 1, Captains = [.. Enumerable.Repeat(0L, Trips.MostCaptainsOut(me) - 3)] });
            return strongest;
        });
        // Lowering the rank on the client alone locks the strongest ships in the window.
        Common.userVo.civilization_max_rank = 5;

        Aim(target);
        Click($"{Saved}/teamBt1");
        // The saved team is loaded without its first captain, whose ship is locked by now.
        Assert.Equal(0, Team[0]);
        Click($"{Saved}/freeTeamBt", $"{War}/autoRigBt");
        Assert.Equal(3, Team.Count(id => id > 0));
        Assert.DoesNotContain(best, Team);
        // The three free places are taken, so one more captain picked by hand must be refused.
        Click(Ships.First(row => row.CanGo && !Team.Contains(row._id)));
        Assert.Equal(IncClass.Inter(Say.TooManyCaptainsOut), Tip);
    }

    [Fact]
    public void Automatic_repairs_leave_the_chosen_ships_alone_until_the_window_closes()
    {
        StartOnMap(GameDriver.InGame());
        Aim(OnServer(me => Nearest(me, MapItemSort.NPC)));
        Click($"{War}/autoRigBt");
        OnServer(me =>
        {
            me.Get<DockState>().IsAutomatic = true;
            // Every ship is damaged, so the dock has reason to take any of them when it is
            // updated.
            me.Get<Hangar>().Ships.ForEach(ship => ship.Damage = 0.3f);
            me.World.Module<RepairDock>().Update(me);
        });
        // None of the chosen ships may go into repair while the window is open. Closing it
        // releases them, and the dock then takes at least one.
        Assert.Equal(3, Enumerable.Range(1, 5).Count(place => Slot(place).CanGo));

        Click($"{War}/closeBt");
        Assert.Contains(OnServer(me => me.Get<Hangar>().Ships), ship => ship.RepairEnds > 0);
    }

    [Fact]
    public void The_price_of_a_chase_follows_its_target()
    {
        StartOnMap(GameDriver.InPlayground());
        Aim(OnServer(me =>
        {
            var (systems, now, x, y) = (me.World.Module<StarSystems>(), me.World.Clock.Now, me.Info.my_x, me.Info.my_y);
            // The band starts 400 away and flies off for 3000 in 100 seconds, which is the speed
            // of 30 given in its way. After 20 seconds it is 600 further off.
            var band = new MapThing
            {
                Id = systems.NewId(), Sort = MapItemSort.ArmyTeam, ResId = 201,
                Area = me.Info.my_area_id, X = x + 400, Y = y,
                Way = new(now, now + 100, x + 3400, y, 30),
            };
            systems.Put(band);
            return band;
        }));
        Click($"{War}/autoRigBt");
        int Price() => int.Parse(Driver.Text($"{Trip}/costParticle"));
        Driver.Run(1);
        var price = Price();
        Driver.Run(20);
        // The window stayed open all the time, so the price must have risen without a click.
        Assert.InRange(Price(), price + 1, int.MaxValue);
    }

    [Fact]
    public void The_toll_follows_who_holds_the_stargates_on_the_way()
    {
        const int Mothlight = 10, GateToIt = 4, Toll = 5 * 5 * LeagueRules.TollPerPercent;
        StartOnMap(GameDriver.InPlayground().SettleInStarterSystem());
        void Take(bool isOwn)
        {
            OnServer(me =>
            {
                var leagues = me.World.Module<Leagues>();
                // The comparison reads as (league is mine) == isOwn: true picks the player's own
                // league, false the first league that is not his.
                leagues.Hold(leagues.All.First(league => league == leagues.Of(me) == isOwn), new(MapItemSort.StarGate, GateToIt));
            });
            // Gives the news of the new holder time to reach the client.
            Driver.Run(2);
        }

        Take(isOwn: true);
        Aim(OnServer(me => Nearest(me, MapItemSort.Metal, Mothlight)));
        Click($"{War}/autoRigBt");
        Assert.Equal("0", Driver.Text($"{Trip}/costGameMoneyLab"));
        // The gate changes hands while the window is open, so the toll has to follow without a new
        // choice of ships.
        Take(isOwn: false);
        Assert.Equal(Figures.Whole(Toll), Driver.Text($"{Trip}/costGameMoneyLab"));
    }

    [Fact]
    public void The_guard_counts_as_at_home_when_it_is_sent_on_from_its_post()
    {
        StartOnMap(GameDriver.InPlayground());
        Driver.Auditor.Rests = true;
        // All places but one are taken. The guard has not counted as out until now, so sending its
        // several captains exceeds the limit.
        OnServer(me => me.Get<Hangar>().Fleets
            .Add(new() { Id = 1, Captains = [.. Enumerable.Repeat(0L, Trips.MostCaptainsOut(me) - 1)] }));
        Aim(OnServer(me => Nearest(me, MapItemSort.NPC)));
        Click($"{War}/outsideTeamBt");
        Click(Driver.Get(War).AllBelow<ItemWarWinTeamList>().First().Node.Find("chooseBt")!);
        Click($"{Trip}/mapGotoWarBt");
        Assert.Equal(IncClass.Inter(Say.TooManyCaptainsOut), Tip);
        Assert.NotNull(WarWin.Instance);
    }

    [Fact]
    public void A_level_of_the_story_for_three_ships_takes_no_fourth()
    {
        // A subject of the story, from another range of numbers than the goods id BoosterII.
        const int ForThree = 204;
        StartOnMap(GameDriver.InPlayground());
        WarWin.Open(new(BattleType.Story) { Subject = ForThree });
        Driver.Run(0.5);
        Click($"{War}/autoRigBt");
        Assert.Equal(3, Team.Count(id => id > 0));
        // The automatic choice stops at three by itself. Here a fourth is tried by hand, which
        // must give the tip and leave the team unchanged.
        Click(Ships.First(row => row.CanGo && !Team.Contains(row._id)));
        Assert.Equal((IncClass.Inter(Say.OnlyThreeShips), 3), (Tip, Team.Count(id => id > 0)));
    }

    [Fact]
    public void Filling_up_takes_the_first_of_the_list_also_a_battered_one()
    {
        StartOnMap(GameDriver.InPlayground());
        Aim(OnServer(me => Nearest(me, MapItemSort.NPC)));
        var best = Ships.First(row => row.CanGo);
        // Only the client's copy is damaged, and initData has to run again for the card to take
        // the new value.
        best.Ship.now_hp = 1;
        best.initData(best.dataVo!);
        Click($"{War}/autoRigBt");
        // The order of the list decides, not the condition: the first five that can go include the
        // ship with 1 point left.
        Assert.Equal(Ships.Where(row => row.CanGo).Take(5).Select(row => row._id), Team);
    }

    [Fact]
    public void A_refusal_that_comes_after_the_window_has_closed_is_shown_and_costs_nothing()
    {
        StartOnMap(GameDriver.InPlayground());
        var target = OnServer(me => Nearest(me, MapItemSort.NPC));
        // The item must be there before the window opens, so that its box offers something to use.
        OnServer(me => Give(me, BoosterII));
        Aim(target);
        Click($"{War}/autoRigBt", $"{Trip}/quickWarBt", $"{War}/quickWarBox/goodsBox2/useBt");
        var before = OnServer(Belongings);
        // The target vanishes after the choice is complete, so the window can only learn of it
        // from the server's answer.
        OnServer(me => me.World.Module<StarSystems>().Of(target.Area).Remove(target));
        Click($"{Trip}/mapGotoWarBt");
        Assert.Equal(IncClass.Inter(Say.TargetGone), Tip);
        // The booster that was chosen must still be there too, as Belongings counts it.
        Assert.Equal(before, OnServer(Belongings));
    }

    [Fact]
    public void A_boosted_fleet_takes_the_servers_road_to_another_system_and_back()
    {
        const int Mothlight = 10;
        StartOnMap(GameDriver.InPlayground().SettleInStarterSystem());
        OnServer(me => Give(me, BoosterII));
        Aim(OnServer(me => Nearest(me, MapItemSort.Metal, Mothlight)));
        // Without a ship there is no journey, so the departure button is inactive until the team
        // is filled.
        Assert.False(Driver.Get($"{Trip}/mapGotoWarBt").Active);
        Click($"{War}/autoRigBt");
        double Seconds() => TimeSpan.Parse(Driver.Text($"{Trip}/warTime")).TotalSeconds;
        var (slow, before) = (Seconds(), OnServer(Belongings));
        Click($"{Trip}/quickWarBt", $"{War}/quickWarBox/goodsBox2/useBt");
        var (fast, left) = (Seconds(), OnServer(me => me.World.Clock.Now));
        // The booster halves the time. The two seconds of play allow for rounding: 300 may become
        // anything from 148 to 152.
        Assert.InRange(fast, (slow / 2) - 2, (slow / 2) + 2);
        // The road names every system on the way, beginning with the one where the fleet starts.
        Assert.Equal([24, Mothlight], WarWin.Instance!._roadList);

        Click($"{Trip}/mapGotoWarBt");
        Assert.Equal(before.Boosters - 1, OnServer(Belongings).Boosters);
        SkipUntil(me => me.Get<Hangar>().Fleets.Exists(fleet => fleet.State == ArmyState.Mine), "the fleet to gather");
        // SkipUntil advances three seconds at a time, so the arrival is noticed a little late,
        // never early.
        Assert.InRange(OnServer(me => me.World.Clock.Now) - left, fast, fast + 5);
        SkipUntil(me => me.Get<Hangar>().Fleets.TrueForAll(fleet => fleet.IsGuard), "the fleet to be home");
    }

    [Fact]
    public void A_stationed_fleet_is_sent_on_from_where_it_stands_and_stays_after_the_battle()
    {
        StartOnMap(GameDriver.InPlayground().SettleInStarterSystem());
        // Presses an empty spot of the map. The frame between down and up lets the client see both
        // as separate events.
        Driver.Stage.Input.PointerDown(0, new(-330, 30));
        Driver.Frame();
        Driver.Stage.Input.PointerUp(0, new(-330, 30));
        Driver.Run(1);
        Click(Attack, $"{War}/autoRigBt", $"{Trip}/mapGotoWarBt");
        // Whether a question comes depends on the state of the world, so it is answered only if it
        // is there.
        if (Windows.IsOpen(nameof(ConfirmWin)))
        {
            Click(GameDriver.Yes);
        }

        // Requires exactly one fleet besides the guard, and throws if there are none or several.
        Fleet Sent(Player me) => me.Get<Hangar>().Fleets.Single(fleet => !fleet.IsGuard);
        SkipUntil(me => Sent(me).State == ArmyState.Stand, "the fleet to be stationed");

        Aim(OnServer(me => Nearest(me, MapItemSort.NPC)));
        Click($"{War}/outsideTeamBt");
        var id = OnServer(me => Sent(me).Id);
        Click(Driver.Get(War).AllBelow<ItemWarWinTeamList>().Single(row => row.dataVo.team_id == id).Node.Find("chooseBt")!);
        Click($"{Trip}/mapGotoWarBt");
        SkipUntil(me => Sent(me).State == ArmyState.Battle, "the battle");
        // The battle must first be seen to begin. Otherwise the wait for its end would be over at
        // once, as the fleet is stationed before it too.
        SkipUntil(me => Sent(me).State != ArmyState.Battle, "its end");
        Assert.Equal(ArmyState.Stand, OnServer(me => Sent(me).State));
    }

    [Fact]
    public void A_repair_is_finished_from_the_list_for_crystals()
    {
        StartOnMap(GameDriver.InGame());
        var ship = OnServer(me =>
        {
            // All repair items are taken away and crystals given, so that crystals are the only
            // means of payment.
            me.Pay(GoodsSort.Item, GoodsIdEum.Repair, me.Count(GoodsSort.Item, GoodsIdEum.Repair));
            me.Give(GoodsSort.Money, 0, 1000);
            var (ship, dock) = (me.Get<Hangar>().Ships[0], me.World.Module<RepairDock>());

            // The first repairs of a day are finished for nothing.
            do
            {
                // Each round breaks the ship anew until a finish is no longer free. The first
                // price other than 0 ends the loop and leaves the ship damaged and in repair.
                ship.Damage = 0.9f;
                ship.RepairEnds = me.World.Clock.Now + 3000;
            }
            while (dock.Finish(me, ship, isMoney: false) == 0);
            return ship;
        });
        var crystals = Common.userVo.money;
        Aim(OnServer(me => Nearest(me, MapItemSort.NPC)));
        var row = Ships.Single(row => row._userRigId == ship.Id);
        Click(row);
        Click(GameDriver.Yes, GameDriver.Yes);
        // The ship is the server's object and the row is the client's, so both sides are seen to
        // agree.
        Assert.Equal((0, true), (ship.Damage, row.CanGo));
        Assert.Equal(OnServer(me => me.Info.money), Common.userVo.money);
        Assert.True(Common.userVo.money < crystals);
    }

    [Fact]
    public void Wrecks_can_be_named_for_the_defence_but_the_arena_wants_five_ships()
    {
        Driver = GameDriver.InGame();
        OnServer(me => me.Get<Hangar>().Ships[0].Damage = 1);
        Driver.OpenWindow<DefensSettingWin>();
        Click(Driver.Get("Main/DefensSettingWin").Search("warBt")!);
        Click($"{War}/autoRigBt", $"{War}/cityWarBox/cityGotoWarBt");
        // The wreck is named with the other two: the defence takes ships in any condition.
        Assert.Equal(3, OnServer(me => me.Get<Hangar>().Defence.Captains.Count));

        // The window learns its mode from Common, so these values must be set before it opens.
        Common.battleType = BattleType.ArenaSet;
        Common.battleArenaIntervalId = 1;
        Driver.OpenWindow<WarWin>();
        Click($"{War}/autoRigBt", $"{War}/cityWarBox/cityGotoWarBt");
        // The newcomer has only three ships, so even the automatic choice cannot fill an arena
        // team.
        Assert.Equal(IncClass.Inter(Say.FiveShips), Tip);
    }

    [Fact]
    public void A_team_that_is_too_strong_for_its_division_stays_chosen()
    {
        Driver = GameDriver.InPlayground();
        Driver.Auditor.Rests = true;
        try
        {
            // The sixth value is the power limit, here 9, which any real team exceeds.
            SetBrackets("""[[1,1,1,1,20,9,"Comet"]]""");
            Common.battleType = BattleType.ArenaSet;
            Common.battleArenaType = ArenaMode.Champions;
            Common.battleArenaIntervalId = 1;
            Driver.OpenWindow<WarWin>();
            Click($"{War}/autoRigBt", $"{War}/cityWarBox/cityGotoWarBt");
            Assert.Equal((IncClass.Inter(Say.TeamTooStrongForDivision), true), (Tip, Windows.IsOpen(WinName.WarWin)));
        }
        finally
        {
            // Reads the real table again, even after a failure, so that later tests do not meet
            // these rows.
            arena_service_config.GetList(isRef: true);
        }
    }

    [Fact]
    public void Each_mode_of_the_arena_has_its_own_limits()
    {
        Driver = GameDriver.InGame();
        try
        {
            SetBrackets("""[[1,1,1,1,3,8000,"Comet"],[5,2,1,1,5,9000,"Comet"]]""");
            Common.battleArenaType = ArenaMode.Honor;
            Common.battleArenaIntervalId = 1;
            // The two rows differ in their mode. Honor has to take 9000 from the second and not
            // 8000 from the first.
            Assert.Equal((9000, ""), (BattleKind.Of(BattleType.ArenaSet).MostPower, BattleKind.Of(BattleType.ArenaSet).LockOf(rank: 5)));
        }
        finally
        {
            arena_service_config.GetList(isRef: true);
        }
    }

    /// <summary>
    /// The journey goes from system 24 to 10. The roads fail because the first does not begin at
    /// home, the second does not arrive and the third passes 24 twice. With a correct road, an item
    /// that is no booster and a booster the player lacks are refused.
    /// </summary>
    [Theory]
    [InlineData(new[] { 10 }, 0, Say.OutOfReach)]
    [InlineData(new[] { 24 }, 0, Say.OutOfReach)]
    [InlineData(new[] { 24, 1, 24, 10 }, 0, Say.OutOfReach)]
    [InlineData(new[] { 24, 10 }, GoodsIdEum.Repair, Say.WrongInput)]
    [InlineData(new[] { 24, 10 }, BoosterII, Say.GoodsShort)]
    public void The_server_refuses_false_roads_and_boosters(int[] road, int item, int refusal)
    {
        Driver = GameDriver.InGame();
        var before = OnServer(Belongings);
        var captain = OnServer(me => me.Get<Hangar>().Captains[0].Id);
        // Sent without the window, which would work out the road by itself.
        Net.send(new send_team_garrison
        {
            atk_info = new()
            {
                hero_id_list = [captain], map_area_id = 10, one2 = 500, one3 = 500, to_map_area_id_list = [.. road], item_id = item,
            },
        });
        Driver.Run(0.5);
        Assert.Equal(IncClass.Inter(refusal), Tip);
        Assert.Equal(before, OnServer(Belongings));
    }

    [Fact]
    public void The_server_refuses_false_fleets()
    {
        Driver = GameDriver.InGame();
        var (before, target) = (OnServer(Belongings), OnServer(me => Nearest(me, MapItemSort.NPC)));
        var captain = OnServer(me => me.Get<Hangar>().Captains[0].Id);
        // In turn: no captain, the same one twice, an unknown one, a fleet id that is really the
        // target's, two formations out of range, a saved set that does not fit and an impossible
        // item.
        proto_team_atk[] orders =
        [
            new(), new() { hero_id_list = [captain, captain] }, new() { hero_id_list = [-1] }, new() { team_id = target.Id },
            new() { hero_id_list = [captain], formation_id = 4 }, new() { hero_id_list = [captain], formation_id = -1 },
            new() { hero_id_list = [captain], set_index = 1 }, new() { hero_id_list = [captain], item_id = -1 },
        ];
        foreach (var order in orders)
        {
            // Target and system are valid in every order, so only the planted fault can cause the
            // refusal.
            order.map_area_id = target.Area;
            order.one2 = target.Id;
            Net.send(new send_team_atk_map_goods { atk_info = order });
            Driver.Run(0.2);
            Assert.Equal(before, OnServer(Belongings));
        }

        var twice = new send_team_atk_map_goods
        {
            atk_info = new() { hero_id_list = [captain], map_area_id = target.Area, one2 = target.Id },
        };
        Net.send(twice);
        Net.send(twice);
        Driver.Run(0.2);
        // The second of two equal orders finds the captain already gone, so one captain is out and
        // not two.
        Assert.Equal(1, OnServer(Belongings).Out);
    }

    [Fact]
    public void Who_attacks_a_stationed_fleet_is_asked_before_the_own_shield_ends()
    {
        StartOnMap(GameDriver.InGame());
        var fleet = OnServer(me =>
        {
            var (world, other) = (me.World, me.World.Commanders.First(one => one.Info.my_area_id == me.Info.my_area_id));
            var systems = world.Module<StarSystems>();
            var fleet = world.Module<Fleets>().SendOut(other, Fleets.Strongest(other, other.Get<Hangar>().IsReady));
            // The thing on the map carries the fleet's own id and owner, and stands 300 beside the
            // player's city.
            var thing = new MapThing
            {
                Id = fleet.Id, Sort = MapItemSort.StandArmy, OwnerId = other.Id,
                Area = me.Info.my_area_id, X = me.Info.my_x + 300, Y = me.Info.my_y, Fleet = fleet,
            };
            systems.Put(thing);
            // The shield belongs to the attacker. It is what the question is about.
            world.Module<Shields>().Protect(systems.CityOf(me)!, Calendar.Hour);
            return thing;
        });
        Aim(fleet);
        Click($"{War}/autoRigBt", $"{Trip}/mapGotoWarBt");
        Assert.Contains(IncClass.Inter(Say.AskEndOwnShield), Driver.Texts());
        Click(GameDriver.Yes);
        // Out counts captains, so the one fleet gives 3. The client must also see that the shield
        // is gone.
        Assert.Equal((3, 0), (OnServer(Belongings).Out, CityShields.SecondsLeft(Common.myCityVo)));
    }

    [Fact]
    public void A_battle_that_begins_while_the_next_fleet_is_put_together_is_shown_and_nothing_lies_over_it()
    {
        StartOnMap(GameDriver.InGame());
        var target = OnServer(me => Nearest(me, MapItemSort.NPC));
        Aim(target);
        Click($"{War}/autoRigBt", $"{Trip}/mapGotoWarBt");
        // Two windows are open when the battle begins, and neither may stay on top of it.
        Driver.OpenWindow<BuildListWin>();
        Aim(OnServer(me => Nearest(me, MapItemSort.Metal)));

        Driver.WaitUntil(() => IncClass.isShown(WinName.Battle), "the battle to be shown", 120);
        // The battle shown must be the one at the first target, not anything about the fleet still
        // being chosen.
        Assert.Equal(
            OnServer(me => me.World.Module<StarSystems>().Find(target.Area, target.Id, target.Sort)!.BattleId), Common.battleId);
        Assert.False(IncClass.isShown(WinName.BuildListWin));
    }

    [Fact]
    public void One_comet_core_hastens_the_journey_of_the_whole_fleet_but_not_its_battles()
    {
        const int Comet = 6;
        StartOnMap(GameDriver.InGame());
        var target = OnServer(me => Nearest(me, MapItemSort.NPC));
        var (slowly, before) = (SecondsTo(target), OnServer(BattleSpeed));
        OnServer(me =>
        {
            var hangar = me.Get<Hangar>();
            hangar.Cores.Add(new() { Id = Comet, Level = 30 });
            // The core goes to the fastest ship. If the fleet merely kept to its slowest member,
            // that would change nothing.
            hangar.Ships.MaxBy(ship => rig_config.GetObj(ship.RigId).MapSpeed)!.CoreId = Comet;
        });
        // A journey of 100 seconds must now take between 50 and 99.
        Assert.InRange(SecondsTo(target), slowly / 2, slowly - 1);
        Assert.Equal(before, OnServer(BattleSpeed));

        static float BattleSpeed(Player me) => Fleets.LineUp(me, Fleets.Strongest(me)).Sum(ship => ship.Stats.Speed);

        // Closes the window again, so that the second measurement starts from a fresh choice.
        double SecondsTo(MapThing thing)
        {
            Aim(thing);
            Click($"{War}/autoRigBt");
            Driver.Run(1);
            var seconds = TimeSpan.Parse(Driver.Text($"{Trip}/warTime")).TotalSeconds;
            Windows.Close(WinName.WarWin);
            return seconds;
        }
    }

    /// <summary>
    /// Tuples compare by value, so one Equal covers all four. Money here is game_money, not the
    /// crystals, and Out counts captains rather than fleets.
    /// </summary>
    private static (int Particles, int Money, int Boosters, int Out) Belongings(Player me) =>
        (me.Info.particle, me.Info.game_money, me.Count(GoodsSort.Item, BoosterII), Trips.CaptainsOut(me));

    /// <summary>Only a table that has been read takes other rows, whichever test comes first.</summary>
    private static void SetBrackets(string rows)
    {
        // The first call makes sure the table has been read. The order matters, since rows given
        // before that would not be taken.
        arena_service_config.GetList();
        arena_service_config.GetList(tempjson: rows);
    }
}
