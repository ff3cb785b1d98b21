/*
 * Goes through daily life in a camp: events, fortresses, the shop, bounties, exile and wormhole
 * attacks. Most tests settle the city by SettleInCamp, act through the windows with Click and
 * SendFleet, and let SkipUntil pass the time until the server reports the result. Standing, Things
 * and FortressOf read fame, marks and the state of the system before and after, so that a test can
 * compare the difference. Things and FortressOf look at Low Harbour whatever home was chosen, and
 * Standing at the Haulers' fame.
 */
using System.Numerics;
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

public sealed class CampLifeTests : MapErrand
{
    /// <summary>
    /// Low Harbour is the default home and holds the fortress of the Haulers. Tarn and Castaway are
    /// homes from which no outlaws are offered, and BeatGiant is the task that asks for a giant.
    /// </summary>
    private const int LowHarbour = 3, Tarn = 5, Castaway = 100, Haulers = 1, BeatGiant = 3034;
    private const string Shop = "Main/WorldCampWin/AnchorCenter/shopBox";

    [Fact]
    public void A_hunt_keeps_to_whom_it_names_and_never_names_a_fellow_of_the_league()
    {
        const int Hunt = 8004;
        SettleInCamp();
        var thing = OnServer(player => Things(player).First(thing => thing.ResId == 2201));
        // Asks the server anew at each call, so two equal answers mean that the target was kept
        // and not merely remembered by the test.
        long Quarry() => OnServer(player => player.World.Module<CampEvents>()
            .Handle(player, new send_get_map_event_info { map_id = thing.Id }).task_info!.target_list[0].user_id);
        thing.TaskId = Hunt;
        var first = Quarry();
        Driver.Server.Advance(Calendar.Day);
        Assert.Equal(first, Quarry());

        // Gives the quarry the card of the player's own league, which makes him a fellow; the
        // event then has to name somebody else.
        OnServer(player => player.World.Find(first)!.Info.short_guild_info = player.World.Module<Leagues>().Of(player)!.Card());
        Assert.NotEqual(first, Quarry());
    }

    /// <summary>
    /// The same task tells the way differently by home: from Low Harbour it names the nearest
    /// systems, from Tarn it offers a random jump. Both must end in a system that has a giant.
    /// </summary>
    [Theory]
    [InlineData(LowHarbour, "The nearest are in")]
    [InlineData(Tarn, "Random jump")]
    public void A_task_that_asks_for_a_giant_leads_to_one_and_tells_the_way(int home, string way)
    {
        SettleInCamp(home);
        var task = task_config.GetObj(BeatGiant);
        IncClass.gotoTask(task.Task_SortId, task.Tool, task.Id);
        Driver.WaitUntil(() => Driver.Texts().Any(text => text.Contains(way)), "the tip");
        Driver.WaitUntil(() => Common.mapDataVo?.map_list.Exists(thing => thing.sort_id == MapItemSort.Boss) == true, "the giant's system");
    }

    [Theory]
    [InlineData(8011)]
    [InlineData(8012)]
    [InlineData(8004)]
    public void An_errand_a_battle_and_a_hunt_bring_fame_and_marks_and_give_way_to_another_event(int task)
    {
        SettleInCamp();
        var thing = OnServer(player => Things(player).First(thing => thing.ResId == 2201));
        OnServer(_ => thing.TaskId = task);
        // Read before the fleet leaves, because fame and marks are compared with it after the
        // event is over.
        var before = Standing();
        Choose(thing);
        Click($"{Ring}/eventBt", "Main/EventWin/goodsBox/getTaskBt");
        SendFleet();
        Assert.Null(EventWin.Instance);

        // Opens the event again while the fleet is on its way. The window takes its data from
        // nowMapVo, so this has to be set first, and the button must be disabled so that no second
        // fleet can go.
        Common.nowMapVo = OnServer(thing.SeenBy);
        Driver.OpenWindow<EventWin>();
        Driver.Run(0.5);
        Assert.True(Driver.Get<Button>("Main/EventWin/goodsBox/getTaskBt").Disabled);

        SkipUntil(player => !Things(player).Contains(thing), "the event to be done");
        // Fame must rise by exactly the task's number; for the marks any gain will do.
        Assert.Equal(before.Fame + task_config.GetObj(task).ActiveNum, Standing().Fame);
        Assert.True(Standing().Marks > before.Marks);
        var reports = OnServer(player => player.World.Module<Reports>().Handle(player, new send_get_battle_report_list()).report_list);
        // Reports of event battles must name the same fame that was paid. A task that ends without
        // a battle leaves no such report, and Assert.All passes on an empty list.
        Assert.All(reports.Where(report => report.battle_type == (int)ServerBattleType.Server_Event), report =>
            Assert.Contains(report.user_list.Single(user => user.user_id == Common.userId).goods_list, goods =>
                (goods.goods_sort_id, goods.num) == (GoodsSort.Fame, task_config.GetObj(task).ActiveNum)));
        Assert.Contains($"{TaskSort.ClaimTask}/{TaskType.Event}",
            OnServer(player => SavedStates.Member<Dictionary<string, int>>(player, "deed-counts", "Times").Keys.ToList()));
        // The finished event must be replaced, so the wait goes on until two events of its kind
        // with a task are on the map again.
        SkipUntil(player => Things(player).Count(other => other.ResId == thing.ResId && other.TaskId > 0) == 2, "the next event");
    }

    [Fact]
    public void The_task_that_asks_for_events_leads_from_the_city_to_a_list_of_them()
    {
        const int FirstEventTask = 1113;
        SettleInCamp();
        // Leaves the map at another system and then enters the city, so the task has to lead both
        // out of the city and back to the home system.
        IncClass.jumpMapAreaById(Tarn);
        Driver.Run(3);
        SysWin.Instance!.goCity(null);
        Driver.Run(3);
        var task = task_config.GetObj(FirstEventTask);
        IncClass.gotoTask(task.Task_SortId, task.Tool, task.Id);
        Driver.WaitFor("Main/NearMapWin");
        Driver.Run(0.5);
        Assert.Equal((true, LowHarbour), (IncClass.isShown(WinName.Map), Common.mapAreaId));
        Assert.Contains(NearRows, row => row.dataVo.sort_id == MapItemSort.Event);
    }

    [Fact]
    public void Who_moves_to_a_neighbouring_system_is_told_that_the_fleets_come_along_and_sees_the_city_there()
    {
        const int Neighbour = 12;
        SettleInCamp();
        IncClass.gotoMoveToMap(Neighbour, 3000, 2000);
        Driver.Run(6);
        Click(Map.Instance!.Node.Search("dragLayer")!);
        Driver.Run(1);
        Click($"{Ring}/moveBt");
        Assert.Contains(Driver.Texts("Main/ConfirmWin"), text => text.Contains("come along"));
        Driver.Confirm();
        Driver.Run(3);
        Assert.Equal(Neighbour, Common.mapAreaId);
        // The map shall be centred on the moved city, give or take 5 units.
        Assert.InRange(Vector2.Distance(Map.Instance.myCity!.Node.Position, new(Map.Instance.nowMapX, Map.Instance.nowMapY)), 0, 5);
    }

    [Fact]
    public void The_fortress_leads_to_a_work_that_mends_it_and_then_rests()
    {
        SettleInCamp();
        Choose(OnServer(player => Things(player).Find(thing => thing.Sort == MapItemSort.Fortress)!));
        Click($"{Ring}/lookArmyBt", "Main/FortressInfoWin/rankBt");
        Assert.Equal(4, Driver.Get("Main/FortressInfoListWin").AllBelow<ItemFortressInfoListWinFortressList>().Count());
        Assert.Equal("Low Harbour", Driver.Text("Main/FortressInfoListWin/infoBox/galaxyNameLab"));
        Click("Main/FortressInfoListWin/closeBt", "Main/FortressInfoWin/hpBox/joinBt");
        Assert.Null(FortressInfoWin.Instance);

        // Fame is noted before the fleet leaves, as its rise is the sign that the freight has
        // arrived.
        var (work, fame) = (OnServer(player => Things(player).Find(thing => thing.ResId == 8002)!), Standing().Fame);
        Choose(work);
        Click($"{Ring}/fortressEventBt", "Main/FortressEventWin/goodsBox/getTaskBt");
        SendFleet();
        var hull = 0;
        // The right side never ends the wait; it is there to note the hull at each look while fame
        // has not risen. Once fame rises, || skips it, so hull keeps the value from just before
        // the unloading: 40000 noted last means 40600 expected. A value read before the trip might
        // be out of date, since the siege goes on meanwhile.
        SkipUntil(
            player => Reputation.FameOf(player, Haulers) > fame || (hull = FortressOf(player).now_hp) < 0, "the freight to be unloaded");
        Assert.Equal(hull + 600, OnServer(FortressOf).now_hp);

        Choose(work);
        Click($"{Ring}/fortressEventBt");
        // The work is still on the map but rests, so its window tells when help is possible again.
        Assert.StartsWith("You can help again", Driver.Text("Main/FortressEventWin/taskBox/failureInfoLab"), StringComparison.Ordinal);
    }

    [Fact]
    public void The_fortress_of_the_own_camp_is_refused_before_a_fleet_is_chosen()
    {
        SettleInCamp();
        var fortress = OnServer(player => Things(player).Find(thing => thing.Sort == MapItemSort.Fortress)!);
        // Makes the fortress one of the player's own camp, which is the only thing that sets this
        // attack apart from the storming in the next test.
        OnServer(player => SavedStates.Set(player, "camp", "Camp", fortress.Camp));
        Choose(fortress);
        Click($"{Ring}/attackArmyBt");
        Driver.Run(1);
        Assert.Contains(IncClass.Inter(Say.FortressOfOwnCamp), Driver.Texts());
        Assert.Null(WarWin.Instance);
    }

    [Fact]
    public void Storming_a_fortress_damages_it_and_costs_fame_and_a_clean_record()
    {
        SettleInCamp();
        var (fame, points) = (Standing().Fame, Common.userVo.wanted_num);
        Aim(OnServer(player => Things(player).Find(thing => thing.Sort == MapItemSort.Fortress)!));
        SendFleet();
        var hull = 0;
        // Notes the hull until the wanted points rise, in the same way as the test with the
        // freight, so the damage of 1500 is counted from the last moment before the guard fell.
        SkipUntil(player => player.Info.wanted_num > points || (hull = FortressOf(player).now_hp) < 0, "the guard to fall");
        Assert.Equal((fame - 300, hull - 1500), (Standing().Fame, OnServer(FortressOf).now_hp));
        Driver.WaitUntil(() => Driver.Texts().Any(text => text.EndsWith("fame -300, wanted points +20")), "the word on what it costs", 10);
    }

    [Fact]
    public void A_fortress_that_was_helped_outlasts_its_enemy_and_pays_the_helper()
    {
        Driver = GameDriver.InPlayground();
        var (marks, war) = (Standing().Marks, OnServer(FortressOf));
        // Help with 5000 points of hull is what lets this fortress outlast the other; no
        // experience and no army time are given, so nothing else speeds up the end.
        Driver.Server.Do(world => world.Module<Fortresses>()
            .Help(world.Find(Common.userId)!, LowHarbour, hull: 5000, exp: 0, armySeconds: 0));
        // Uses now_num as the seconds that the war has left, with five more so that its end is
        // surely past.
        Driver.Server.Advance(war.now_num + 5);
        Assert.Equal((FortressState.Ready, marks + 100), (OnServer(FortressOf).state, Standing().Marks));
        // Reads the enemy from the state taken before the end, when the two fortresses were still
        // matched.
        Assert.True(OnServer(player => player.World.Module<Fortresses>().HasFallen(war.battle_fort_info!.area_id)));
    }

    [Fact]
    public void A_fortress_falls_to_ruins_before_the_player_s_eyes()
    {
        SettleInCamp();
        var thing = OnServer(player => Things(player).Find(thing => thing.Sort == MapItemSort.Fortress)!);
        Choose(thing);
        LetFortressFall();
        // Finds the map item again at each look, so the picture is seen even if the item was
        // replaced.
        Driver.WaitUntil(() => Map.Instance!.selectMapItem(thing.Id, thing.Sort)!._pic == "Camp_Ruin_1", "the ruin");
    }

    [Fact]
    public void Freight_stays_on_board_if_the_fortress_has_fallen_meanwhile()
    {
        SettleInCamp();
        Choose(OnServer(player => Things(player).Find(thing => thing.ResId == 8002)!));
        Click($"{Ring}/fortressEventBt", "Main/FortressEventWin/goodsBox/getTaskBt");
        SendFleet();
        // The fortress must fall while the fleet is still out, or the freight would be unloaded as
        // usual.
        LetFortressFall();
        // Taken after the fall, because time has passed until then and the belongings may have
        // changed for other reasons.
        var before = OnServer(Belongings);
        // Makes sure that the fleet is still under way; if it were home already, the comparison
        // below would prove nothing.
        Assert.False(OnServer(IsHome));

        SkipUntil(IsHome, "the fleet to come home");
        Assert.Equal(before, OnServer(Belongings));

        // A guard fleet stays in the list while at home, so it does not count as being out.
        static bool IsHome(Player player) => player.Get<Hangar>().Fleets.TrueForAll(fleet => fleet.IsGuard);
        static (int, int, int, int) Belongings(Player player) =>
            (player.Info.game_money, player.Info.metal, player.Info.particle, Reputation.FameOf(player, Haulers));
    }

    [Fact]
    public void A_battle_on_the_map_lists_who_fights_there_and_can_be_joined()
    {
        SettleInCamp();
        var pirate = OnServer(player => Nearest(player, MapItemSort.NPC));
        Choose(pirate);
        var fighter = OnServer(player =>
        {
            // Needs a commander without any fleet out, so that his strongest ships are free to
            // take the order.
            var commander = player.World.Module<Commanders>().In(LowHarbour).First(one => one.Get<Hangar>().Fleets.Count == 0);
            var order = Outings.OrderOf(Fleets.Strongest(commander), pirate);
            player.World.Module<MarchOrders>().Handle(commander, new send_team_atk_map_goods { atk_info = order });
            return commander;
        });
        SkipUntil(_ => pirate.BattleId > 0, "the commander's battle");
        OnServer(player =>
        {
            // A patrol that flies past would take the click.
            var systems = player.World.Module<StarSystems>();
            // FindAll returns a new list, so things can be removed from the system while it is
            // gone through.
            systems.Of(LowHarbour).FindAll(thing => thing is { Sort: MapItemSort.ArmyTeam, OwnerId: 0 })
                .ForEach(patrol => systems.Remove(patrol, "it is in the way"));
            return true;
        });
        // Closes the ring that was opened on the pirate before the battle; the new click must open
        // one that offers to join.
        Map.Instance!.mapItemActBox.hideActBox();
        Click(Map.Instance.selectMapItem(pirate.Id, pirate.Sort)!.movieTexture.Node);
        Click($"{Ring}/attackArmyBt");
        Assert.Contains(IncClass.getUserName(fighter.ShortName()), Driver.Texts("Main/MemberBoxWin"));
        Click("Main/MemberBoxWin/joinBattleBt");
        SendFleet();
        // The joining fleet travels to the pirate itself, since the battle is found by the target
        // on the map.
        Assert.Contains(OnServer(player => player.Get<Hangar>().Fleets), fleet => fleet.Journey.TargetId == pirate.Id);
    }

    [Fact]
    public void A_purchase_takes_marks_and_fame_locks_the_better_wares()
    {
        SettleInCamp();
        var marks = Standing().Marks;
        Driver.OpenWindow<WorldCampWin>();
        Driver.Run(1);
        Click("Main/WorldCampWin/AnchorCenter/shopBt", $"{Shop}/campShopBt{Haulers}");
        Click(Driver.Get(Shop).AllBelow<ItemWorldCampWinShopList>().First().Node.Find("buyBt")!);
        // The first ware in the list is number 101, and its price must be gone from the marks
        // shown in the shop.
        Assert.Equal(Figures.Whole(marks - camp_shop_config.GetObj(101).Price), Driver.Text($"{Shop}/campMoneyNumLab"));
        Assert.Contains("Left today: 4", Driver.Texts(Shop));

        // Sent without the window, because the better wares are locked there and the server's own
        // refusal is to be seen.
        Net.send(new send_buy_world_shop { id = 110, num = 1, world_camp_id = Haulers });
        Driver.Run(0.5);
        Assert.Equal(IncClass.Inter(Say.FameTooLow), Tip);
    }

    [Fact]
    public void Points_are_bought_off_or_served_in_exile_from_which_the_city_returns()
    {
        SettleInCamp();
        var points = Common.userVo.wanted_num;
        Driver.OpenWindow<WantedWin>();
        Driver.Run(0.5);
        Click("Main/WantedWin/buyBt");
        Confirm();
        // One pardon takes off 20 points: from 50 the window would show 30.
        Assert.Equal($"{points - 20}", Driver.Text("Main/WantedWin/myWantedBox/myWantedNumLab"));

        Click("Main/WantedWin/goExileBt");
        Confirm();
        // Allows five seconds for the time that passes between the sentence and the look at it.
        Assert.InRange(SysWin.Instance!.ExileLeft, Exile.Seconds - 5, Exile.Seconds);
        // Tries both ways out, the choice of a camp and a paid move to Low Harbour; the city must
        // still be in exile afterwards.
        Net.send(new send_new_convey());
        Net.send(new send_move_user_city_paymoney { is_money = true, map_area_id = LowHarbour, x = 500, y = 500 });
        Driver.Run(1);
        Assert.True(map_area_config.GetObj(Common.userVo.my_area_id).IsExile);

        // No jump leads to a task's target from here.
        IncClass.findTaskMapRes(BeatGiant);
        Driver.WaitUntil(() => Driver.Texts().Contains(IncClass.Inter(Say.ExileBorder)), "the tip");

        // Passes the whole sentence at once and logs in again, so that the client learns of the
        // return from the server.
        Driver.Server.Advance(Exile.Seconds);
        IncClass.returnLoginWin(false);
        Driver.Run(1);
        Driver.Enter();
        Main.Instance.openScene(WinName.Map);
        Driver.WaitUntil(() => Common.userVo is { my_area_id: LowHarbour, wanted_num: 0 }, "the return", 30);

        // So many new points bring a second sentence, during which the server must still count the
        // pardon bought before the first.
        OnServer(player => player.World.Try(() => player.Give(GoodsSort.Wanted, 0, 200)));
        SkipUntil(player => player.Info.exile_last_time > 0, "the sentence");

        // Three a day, and one was bought before.
        var pardons = OnServer(player => Enumerable.Range(0, 3).Select(_ => Record.Exception(
            () => player.World.Module<Wanted>().Handle(player, new send_del_wanted_num { is_money = true }))).ToList());
        // Record.Exception gives null if nothing is thrown, which becomes 0 here. With one of
        // three pardons used, two succeed and the third attempt is refused.
        Assert.Equal([0, 0, Say.NoPardonLeft], pardons.Select(refusal => (refusal as Refusal)?.Text ?? 0));
    }

    /// <summary>
    /// Low Harbour gets a full list of three, the other two homes an empty one, for which the loop
    /// below has nothing to check.
    /// </summary>
    [Theory]
    [InlineData(LowHarbour, 3)]
    [InlineData(Tarn, 0)]
    [InlineData(Castaway, 0)]
    public void The_camps_name_only_outlaws_whom_a_fleet_may_attack(int home, int count)
    {
        Driver = GameDriver.InPlayground();
        OnServer(player =>
        {
            player.World.Module<Cities>().Resettle(player, home);
            var bounties = player.World.Module<Wanted>().Handle(player, new send_get_world_camp_user_reward()).user_list;
            Assert.Equal(count, bounties.Count);
            foreach (var outlaw in bounties.Select(bounty => player.World.Find(bounty.user_info!.user_id)!))
            {
                // The result is not looked at: CheckTarget objects by throwing, which fails the
                // test.
                player.World.Module<MarchOrders>().CheckTarget(player, player.World.Module<StarSystems>().CityOf(outlaw)!);
                Assert.InRange(Roads.Find(home, outlaw.Info.my_area_id)!.Count, 0, 3);
            }
        });
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_outlaw_s_city_brings_the_bounty_and_a_peaceful_one_wanted_points(bool isOutlaw)
    {
        StartOnMap(GameDriver.InPlayground());
        List<proto_world_camp_user_info> Bounties(Player player) =>
            player.World.Module<Wanted>().Handle(player, new send_get_world_camp_user_reward()).user_list;
        // Takes the weakest outlaw, so that the player's fleet can win the city whose fall the
        // test waits for.
        var (points, bounty) = (Common.userVo.wanted_num, OnServer(Bounties).MinBy(bounty => bounty.user_info!.power)!);
        var city = OnServer(player =>
        {
            var owner = player.World.Find(bounty.user_info!.user_id)!;
            // Clearing the points after the bounty was listed turns the owner into a peaceful one,
            // though the list still names him. The player is then moved to the owner's system, so
            // that the march is short.
            owner.Info.wanted_num = isOutlaw ? owner.Info.wanted_num : 0;
            player.World.Module<Cities>().Resettle(player, owner.Info.my_area_id);
            return player.World.Module<StarSystems>().CityOf(owner)!;
        });
        Driver.Run(3);
        Windows.Close(WinName.TalkWin);
        Aim(city);
        SendFleet();
        // An entry without user_info is a bounty that has been earned, so the wait does not depend
        // on the battle itself.
        SkipUntil(player => Bounties(player).Exists(bounty => bounty.user_info is null), "the city to fall");
        Driver.Run(1);
        // An attack on an outlaw leaves the player's points as they were; one on a peaceful city
        // adds PointsPerAttack.
        Assert.Equal(points + (isOutlaw ? 0 : Wanted.PointsPerAttack), Common.userVo.wanted_num);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_wormhole_attack_goes_out_by_hand_or_by_itself(bool byHand)
    {
        const string Target = "Main/WormholeBattleWin/AnchorCenter/cityBox";
        Driver = GameDriver.InPlayground();
        FindTarget();
        var first = Driver.Text($"{Target}/nameLab");
        // Another target must come up before the attack, so the button is tested in both cases.
        Click($"{Target}/changeBt");
        Assert.NotEqual(first, Driver.Text($"{Target}/nameLab"));
        if (byHand)
        {
            Click($"{Target}/movePanel/toolBt6", $"{Target}/atkBt");
        }
        else
        {
            Click($"{Target}/closeBt");
            // Longer than the 60 seconds after which a shown target is attacked by itself, so
            // closing the window must have called the attack off: all five are still left.
            Driver.Run(62);
            Assert.Equal("Attacks left: 5/5", Driver.Get<Label>("Main/WormholeBattleWin/AnchorCenter/enterBox/dailyNumLab").Text);
            FindTarget();
            Driver.Run(60);
        }

        Driver.WaitForBattle();
        // Empties the store during the battle, so any metal found after the end was brought home
        // by the fleet.
        var metal = OnServer(player => player.Info.metal = 0);
        Assert.Equal(Fleet.Size, OnServer(Trips.CaptainsOut));
        Assert.Equal(Common.battleId, Assert.Single(OnServer(player =>
            player.World.Module<Missions>().Handle(player, new send_get_mission_list()).mission_list)).battle_id);
        // The chosen button turns the attack to -45 degrees; if the player does nothing, it stays
        // at 90.
        Assert.Equal(byHand ? -45 : 90, OnServer(player => player.World.Module<Battles>().Find(Common.battleId)!.Setup.Angle));
        SkipUntil(player => player.World.Module<Battles>().Find(Common.battleId) is null, "the end of the battle");
        Assert.True(OnServer(player => player.Info.metal) > metal, "the fleet brings plunder home");
        var info = OnServer(player => player.World.Module<Wormholes>().Handle(player, new send_get_convey_battle_info()));
        // After the battle one attack is counted, no battle is open, a waiting time runs and all
        // captains are home again.
        Assert.Equal((1, 0, true, 0), (info.now_num, info.battle_id, info.last_time > 0, OnServer(Trips.CaptainsOut)));
    }

    [Fact]
    public void Who_closes_the_game_during_a_wormhole_attack_is_back_in_it()
    {
        var settings = ServerSettings.Playground with { Folder = Folder };
        Driver = new GameDriver(settings: settings);
        Driver.Enter();
        FindTarget();
        Click("Main/WormholeBattleWin/AnchorCenter/cityBox/atkBt");
        Driver.WaitForBattle();
        Driver.Run(2);
        var (battle, now) = (Common.battleId, Driver.Server.Clock.Now);
        Driver.Dispose();
        // The second game uses the same folder and goes on at the moment where the first stopped,
        // so the battle has neither ended nor moved on in between.
        Driver = new GameDriver(settings: settings with { StartTime = now });
        Driver.Enter();
        Driver.OpenCity();
        Driver.WaitForBattle();
        Assert.Equal(battle, Common.battleId);
    }

    private static List<MapThing> Things(Player player) => player.World.Module<StarSystems>().Of(LowHarbour);

    private static proto_world_camp_fort_info FortressOf(Player player) => player.World.Module<Fortresses>()
        .Handle(
        player, new send_get_world_camp_fort_info { map_area_id = LowHarbour, world_camp_id = Haulers }).world_camp_info!.base_info!;

    private (int Fame, int Marks) Standing() =>
        OnServer(player => (Reputation.FameOf(player, Haulers), player.Count(GoodsSort.CampMoney1, 0)));

    /// <summary>
    /// Moves the city on the server and gives the client three seconds to follow. The talk that
    /// opens on arrival is closed, since it would lie over what the test clicks next.
    /// </summary>
    private void SettleInCamp(int home = LowHarbour)
    {
        StartOnMap(GameDriver.InPlayground());
        Driver.Server.Do(world => world.Module<Cities>().Resettle(world.Find(Common.userId)!, home));
        Driver.Run(3);
        Windows.Close(WinName.TalkWin);
    }

    private void SendFleet() => Click($"{War}/autoRigBt", $"{Trip}/mapGotoWarBt");

    /// <summary>
    /// Picks the button by its name, and Single fails if the window holds several of that name.
    /// </summary>
    private void Confirm() =>
        Click(Driver.Get("Main/ConfirmWin").AllBelow<Button>().Single(button => button.Node.Name == "confirmBt").Node);

    /// <summary>
    /// Helps the enemy with an hour of army time at each look until the fortress in Low Harbour has
    /// fallen. The enemy is read anew each time, and hull and experience stay at 0 so that nothing
    /// but the siege is hurried.
    /// </summary>
    private void LetFortressFall() => SkipUntil(player =>
    {
        var (fortresses, enemy) = (player.World.Module<Fortresses>(), FortressOf(player).battle_fort_info!);
        fortresses.Help(player, enemy.area_id, hull: 0, exp: 0, armySeconds: Calendar.Hour);
        return fortresses.HasFallen(LowHarbour);
    }, "the enemy's armies");

    /// <summary>
    /// Opens the gate, mans the fleet and confirms it, which ends at the box with a target. From
    /// here the attack can be started, changed or closed, or it goes out by itself after a minute.
    /// </summary>
    private void FindTarget()
    {
        Driver.OpenWindow<WormholeBattleWin>();
        Driver.Run(1);
        Click("Main/WormholeBattleWin/AnchorCenter/enterBox/warBt", $"{War}/autoRigBt");
        Click(Driver.Get(War).AllBelow<Button>().Single(button => button is { Kind: ButtonKind.Main, IsShown: true }).Node);
    }
}
