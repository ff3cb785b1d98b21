/*
 * Plays the lord of a planet through the manor's windows and the galaxy map, against a playground
 * world that the constructor arranges. State reads the planet's record on the server, while Shown
 * is what the open ManorWin displays. Skip moves the server's clock and sets the client's to
 * match; SkipUntil waits for a condition on the way. Restart closes the game and enters it again
 * on the same folder, which shows whether orders and buildings were saved. Rows and Shown depend
 * on their window being open, so Open or a click must come first.
 */
using System.Numerics;
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>The lord of a planet equips it, escorts its convoys, shops, commands its army and builds around it.</summary>
public sealed class PlanetTests : MapErrand
{
    /// <summary>
    /// These paths end in a slash, so the name of a button is appended directly.
    /// </summary>
    private const string Manor = "Main/ManorWin/AnchorCenter/manorInfoBox/", Admin = Manor + HoldingView.Admin + "/";
    private const string Army = "Main/ManorArmyWin/AnchorCenter/";
    private const string Info = "Main/ManorBuildInfoWin/btList/";
    /// <summary>
    /// RivalsGate is the star gate whose holder plays the enemy, and Savings is what the planet's
    /// treasury holds at the start; later sums are worked out from it.
    /// </summary>
    private const int Planet = 2401, Area = 24, RivalsGate = 3, Savings = 50_000, Mine = 2601, Portal = 3001;

    public PlanetTests()
    {
        // Takes the settings with this test's folder, so that Restart can open the same world
        // again.
        Driver = new GameDriver(settings: Settings);
        Driver.Enter();
        OnServer(me =>
        {
            // No raid on the city interrupts the hours that pass.
            me.World.Module<Shields>().Protect(me.World.Module<StarSystems>().CityOf(me)!, Calendar.Day);

            // The system is made while nobody holds it, so that nothing is built there yet.
            me.World.Module<StarSystems>().Of(Area);
            var leagues = me.World.Module<Leagues>();
            var league = leagues.Of(me)!;
            // Frees the player from other holdings before he becomes lord of this one. FindAll
            // returns a list of its own, so Hold may change league.Holdings during the loop.
            league.Holdings.FindAll(one => one.Lord == me.Id).ForEach(one => leagues.Hold(league, one with { Lord = 0 }));
            leagues.Hold(league, new(MapItemSort.Planet, Planet, me.Id));
            return State(me).Money = Savings;
        });
    }

    private ServerSettings Settings => ServerSettings.Playground with { Folder = Folder };

    /// <summary>
    /// Needs an open ManorWin that has loaded its planet. The name hides Client.Shown inside this
    /// class, which is why the repair test writes that one out.
    /// </summary>
    private static proto_planet_info Shown => ManorWin.Instance!.nowVo!;

    [Fact]
    public void Donations_build_a_tower_that_fights_beside_the_guards_whose_damage_the_lord_repairs()
    {
        const string Up = Manor + "defenseBox/defenseUpBox/";
        Open("defenseBt");
        var (money, honour) = (Common.userVo.game_money, Common.userVo.guild_honor);
        Click(Up + "donateBt");
        Assert.True(Driver.Get<Button>(Up + "donateBt").Disabled);
        // A donation locks the button for a while; 31 seconds are enough to free it for the
        // second.
        Skip(31);
        Click(Up + "donateBt");
        Assert.Equal(("Lv.1", "Donations left: 8/10"), (Driver.Text(Up + "nowLvLab"), Driver.Text(Up + "residualTimesLab")));
        // Two donations, at 2,000 money and 10 honour each.
        Assert.Equal((money - 4_000, honour + 20), (Common.userVo.game_money, Common.userVo.guild_honor));
        Click(Manor + "defenseBox/closeBt");

        // Strong enough to hold, so that there is something left to repair.
        OnServer(me => State(me).Guards.ConvertAll(ship => ship.RigId = rig_config.Of(rig_config.GetObj(ship.RigId).RigSortId, 9)!.Id));
        Besiege();
        SkipUntil(me => State(me).Siege is not null, "the battle");
        // The tower fights as a ship whose Stats.RigId is 0, which tells it from the guards with
        // their real rigs.
        Assert.Contains(OnServer(me =>
            me.World.Module<Battles>().Find(State(me).Siege!.BattleId)!.Fleets.SelectMany(fleet => fleet.Ships).ToList()),
            tally => tally.Ship.Stats.RigId == 0);
        SkipUntil(me => State(me).Siege is null, "its end");

        Click(Admin + "shipBt");
        // A team's repair button is enabled while it has damage, so this finds one that the battle
        // has hurt.
        Click(Rows<ItemManorArmyWinArmyList>().First(team => !team.repairBt.Disabled).repairBt.Node);
        var metal = Common.userVo.metal;
        Click(Rows<ItemManorArmyWinRepairList>()[0].repairBt.Node);
        Assert.False(Rows<ItemManorArmyWinRepairList>()[0].repairBt.Node.Active);
        Assert.True(Common.userVo.metal < metal);
        Assert.Equal(1, OnServer(me => State(me).Guards.Count(ship => ship.RepairEnds > 0)));

        // The repair goes on, whatever else is told of fleets.
        int Left() => Rows<ItemManorArmyWinRepairList>().Max(ship => ship.Node.Find<Countdown>("timeLab")!.Left);
        // One ship is under repair, so the largest countdown is its own.
        var left = Left();
        // Moves just the client's clock and then announces a change of fleets. The countdown must
        // lose exactly these 20 seconds and not start over when the rows are refreshed.
        Common.userVo.system_time += 20;
        Windows.Refresh(Client.Shown.Fleets);
        Assert.Equal(left - 20, Left());
        Click(Army + "repairBox/autoRepairBt");
        SkipUntil(me => State(me).Guards.TrueForAll(ship => ship.Damage == 0), "all repairs");
        Assert.All(Rows<ItemManorArmyWinArmyList>(), team => Assert.True(team.repairBt.Disabled && !team.upgradeBt.Disabled));
    }

    [Fact]
    public void A_planet_whose_guards_are_all_wrecks_falls_without_a_battle()
    {
        Besiege();
        OnServer(me =>
        {
            // A damage of 1 is a wreck, so no guard can fight.
            State(me).Guards.ForEach(ship => ship.Damage = 1);
            var helpers = me.World.Module<Leagues>().MembersOf(me.World.Module<Leagues>().Of(me)!).Where(member => member.IsCommander);
            return helpers.ToList().ConvertAll(member => member.Get<Hangar>().Fleets.ToList().ConvertAll(fleet =>
                me.World.Try(() => me.World.Module<MarchOrders>().Handle(member, new send_re_call { mission_id = fleet.Id }))));
        });
        SkipUntil(me => State(me).Holder != me.Info.short_guild_info.guild_id, "the planet to fall");
    }

    [Fact]
    public void An_escort_is_open_again_when_recalled_and_pays_the_player_and_the_planet_after_a_restart()
    {
        Open("cocBt");
        // The ranks are copied as numbers before the reset, since the rows will show new tasks
        // afterwards.
        var (crystals, ranks) = (Common.userVo.money, Rows<ItemManorWinBusinessTaskList>().ConvertAll(row => (int)row.dataVo.rank));
        Click(Manor + "businessBox/resetBt", GameDriver.Yes);
        // The reset costs 5 crystals for each listed task and has to raise the ranks in sum.
        Assert.Equal(crystals - (5 * ranks.Count), Common.userVo.money);
        Assert.True(Rows<ItemManorWinBusinessTaskList>().Sum(row => row.dataVo.rank) > ranks.Sum());

        Net.send(new send_re_call { mission_id = Escort() });
        // The planet's guards count among the player's fleets, so home is reached when nothing but
        // guards is left.
        SkipUntil(me => me.Get<Hangar>().Fleets.TrueForAll(fleet => fleet.IsGuard), "the fleet to come home");
        Assert.All(Rows<ItemManorWinBusinessTaskList>(), row => Assert.Equal(0, row.dataVo.now_num));

        Escort();
        // Restarted while the convoy is being prepared: both its departure and its arrival must
        // come from what was saved.
        Restart();
        Open("cocBt");
        SkipUntil(me => me.Get<Hangar>().Fleets.Exists(fleet => fleet.State == ArmyState.BusinessTask), "the convoy to set out");
        SkipUntil(_ => Shown.shop_task_num == ranks.Count, "the convoy to arrive");
        Driver.Run(0.5);
        var (done, money) = (Rows<ItemManorWinBusinessTaskList>()[0], Common.userVo.game_money);
        Click(done.Node.Find("getBt")!);
        // A contract pays by rank. With rank 2 the player gets 6,000 and the planet's treasury
        // 600, and the finished contract leaves the list.
        Assert.Equal(money + (3_000 * done.dataVo.rank), Common.userVo.game_money);
        Assert.Equal((ranks.Count - 1, Savings + (300 * done.dataVo.rank)),
            (Rows<ItemManorWinBusinessTaskList>().Count, Shown.league_money));
    }

    [Fact]
    public void Yesterdays_contract_is_not_taken_for_one_of_today()
    {
        Open("cocBt");
        // Built from a contract of today and sent after the day has changed. It goes straight to
        // the handler, because the window might show new contracts by then.
        var order = new send_planet_acc_task
        {
            map_goods_id = Planet, posi = Rows<ItemManorWinBusinessTaskList>()[0].dataVo.tool_id, atk_info = new(),
        };
        // Half a day and one second: from noon or later this passes midnight.
        Driver.Server.Advance((Calendar.Day / 2) + 1);
        Assert.Equal(Say.ContractGone,
            OnServer(me => Assert.Throws<Refusal>(() => me.World.Module<Escorts>().Handle(me, order)).Text));
    }

    [Fact]
    public void What_an_escort_has_earned_comes_by_mail_once_the_planet_is_lost()
    {
        Open("cocBt");
        Escort();
        SkipUntil(_ => Shown.shop_task_num == Rows<ItemManorWinBusinessTaskList>().Count, "the convoy to arrive");
        int Rewards() => OnServer(me => me.World.Module<Mails>()
            .Handle(me, new send_get_mail_list()).mail_list.Count(mail => mail.mail_id == (int)MailKind.Reward));
        var before = Rewards();
        OnServer(me =>
        {
            // A null league takes the planet away from its holder. The unclaimed reward can no
            // longer be collected there and must come as exactly one mail more.
            me.World.Module<Leagues>().Hold(null, new(MapItemSort.Planet, Planet));
            return true;
        });
        Assert.Equal(before + 1, Rewards());
    }

    [Fact]
    public void The_shop_sells_to_the_whole_league_until_the_allowance_is_spent()
    {
        StartOnMap(Driver);
        Open("purchaseBt");
        var (rallies, particles) = (Rows<ItemManorWinShopList>()[0].buyBt.Node, Rows<ItemManorWinShopList>()[3].buyBt.Node);
        Click(rallies);
        Assert.True(Common.isFreeGather);
        // The same button again, to show that an effect already running is refused instead of
        // being paid for twice.
        Click(rallies);
        Assert.Equal("The league has this effect already.", Tip);

        int Mails() => OnServer(me => me.World.Module<Mails>().Handle(me, new send_get_mail_list()).mail_list.Count);
        var mails = Mails();
        // Four purchases, of which three arrive by mail and the last goes beyond the allowance.
        // The treasury pays 9,500 in total, the rally's effect included.
        Enumerable.Repeat(particles, 4).ToList().ForEach(Click);
        Assert.Equal(("This goes beyond today's allowance.", mails + 3, Savings - 9_500), (Tip, Mails(), Shown.league_money));
    }

    [Fact]
    public void One_team_is_upgraded_and_patrols_on_the_map_while_the_other_fights_in_a_rally()
    {
        Open("shipBt");
        var power = Shown.team_power;
        Click(Rows<ItemManorArmyWinArmyList>()[0].upgradeBt.Node);
        Click(Rows<ItemManorArmyWinUpgradeList>()[0].upgradeBt.Node);
        Assert.True(Shown.team_power > power && Shown.league_money < Savings);
        Click(Army + "upgradeBox/closeBt");
        Click(Rows<ItemManorArmyWinArmyList>()[0].patrolBt.Node);
        Click(Army + "patrolBox/patrolList/direction2/patrolBt");
        Click(Rows<ItemManorArmyWinArmyList>()[1].supportBt.Node);
        Click(Rows<ItemBattleListWinGatherList>()[0].Node.Find("enterBattleBt")!);
        Assert.Equal(["On patrol", "Supporting"], Rows<ItemManorArmyWinArmyList>().Select(team => team.Node.Find<Label>("stateLab")!.Text));

        SkipUntil(me => State(me).Teams[1].BattleId > 0, "the rally's battle");
        // The planet's team appears in the battle as a fleet without a player, recognised by
        // UserId 0, with its five ships on the attackers' side.
        Assert.Contains(OnServer(me => me.World.Module<Battles>().Find(State(me).Teams[1].BattleId)!.Fleets.ToList()),
            fleet => fleet is { UserId: 0, Fleet.Side: Side.Attackers, Ships.Count: 5 });
        // The supporting team is dropped when the battle ends; the one that remains is the patrol
        // of the first team.
        SkipUntil(me => State(me).Teams.Count == 1, "its end");
        Assert.False(Rows<ItemManorArmyWinArmyList>()[1].patrolBt.Disabled);

        var patrol = OnServer(me => State(me).Teams[0].Id);
        Windows.Close(WinName.ManorWin);
        // Advances nothing. It sets the client's clock to the server's and gives the client half a
        // second to run.
        Skip(0);
        ShowPlanetOnMap();
        Driver.WaitUntil(() => Map.Instance!.selectMapItem(patrol, MapItemSort.ArmyTeam) is not null, "the patrol to show");
        Open("shipBt");
        Click(Rows<ItemManorArmyWinArmyList>()[0].callBackBt.Node);
        Driver.WaitUntil(() => Map.Instance!.selectMapItem(patrol, MapItemSort.ArmyTeam) is null, "the patrol to leave");
    }

    [Fact]
    public void A_mine_is_placed_sped_up_sends_its_loads_after_a_restart_and_is_torn_down()
    {
        Build(Mine);
        Assert.Equal((true, Savings - 6_000), (Works.IsUnderConstruction(Built(Mine)!), OnServer(me => State(me).Money)));
        OnServer(me => Give(me, 200));
        Choose(Built(Mine)!);
        var end = Built(Mine)!.Until;
        Click($"{Ring}/lookArmyBt", Info + "speedUpBt");
        Click(Rows<ItemBuildingSpeedUpWinChooseList>()[0].Node.Find("useBt")!);
        // The first item on offer takes off 300 seconds. The text that follows shows 24 minutes
        // and some seconds, so a little under 30 were left before.
        Assert.Equal(end - 300, Built(Mine)!.Until);
        Assert.StartsWith("00:24:", Driver.Text("Main/ManorBuildingSpeedUpWin/buildInfoBox/lvUpTime"));

        var waiting = OnServer(me => State(me).Wages[GoodsSort.Metal]);
        // The hours pass while the game is closed, so the two loads of 1,000 metal have to be
        // caught up after the start.
        Restart(later: 7 * Calendar.Hour);
        SkipUntil(me => State(me).Wages[GoodsSort.Metal] == waiting + 2_000, "two loads");
        ShowPlanetOnMap();
        Choose(Built(Mine)!);
        Click($"{Ring}/lookArmyBt", Info + "destroyBt", GameDriver.Yes);
        Assert.Null(Built(Mine));
    }

    [Fact]
    public void A_portal_takes_a_fleet_from_home_to_the_planets_system_and_closes_in_time()
    {
        Build(Portal);
        Click("Main/ManorPortalWin/portalBox/chooseBt");
        Click(Rows<ItemWarWinTeamList>()[0].Node.Find("chooseBt")!);
        Click("Main/ManorPortalWin/portalBox/buildBt");
        Assert.Contains(Driver.Texts("Main/TipWin"), text => text.Contains("04:00:00"));
        Windows.Close(WinName.TipWin);

        // Time passes while the game is closed, and the portal is then looked for on the server
        // and used from the map.
        Restart();
        StartOnMap(Driver);
        Choose(OnServer(me => Nearest(me, MapItemSort.ManorPortal)));
        Click($"{Ring}/attackArmyBt", $"{War}/autoRigBt", $"{Trip}/mapGotoWarBt");
        Skip(30);
        Assert.Contains(OnServer(me => me.World.Module<StarSystems>().Of(Area).ToList()),
            thing => thing.OwnerId == Common.userId && thing.Fleet?.State == ArmyState.Stand);
        // The portal lasts four hours and 30 seconds have already gone by, so this is certainly
        // past its end.
        Skip(4 * Calendar.Hour);
        Assert.False(OnServer(me => me.World.Module<StarSystems>().Things.Any(thing => thing.ResId == Portal)));
    }

    [Fact]
    public void Another_leagues_mine_is_attacked_from_its_window_and_destroyed()
    {
        var mine = OnServer(me => Nearest(me, MapItemSort.ManorBuildMetal, OpenSystem));
        StartOnMap(Driver);
        Choose(mine);
        Click($"{Ring}/lookArmyBt", Info + "atkBt", $"{War}/autoRigBt", $"{Trip}/mapGotoWarBt");
        SkipUntil(me => !me.World.Module<StarSystems>().Of(OpenSystem).Contains(mine), "the mine to be destroyed");
    }

    [Fact]
    public void An_exiled_lord_can_neither_open_a_portal_nor_attack_a_mine()
    {
        var mine = OnServer(me =>
        {
            me.World.Module<Cities>().Resettle(me, Area);
            // Exile comes after the move to the planet's system, and the restart below makes the
            // client load the new place.
            me.World.Module<Exile>().Handle(me, new send_delivery_area());
            return Nearest(me, MapItemSort.ManorBuildMetal, OpenSystem);
        });
        Restart();
        Build(Portal);
        Click("Main/ManorPortalWin/portalBox/chooseBt");
        Click(Rows<ItemWarWinTeamList>()[0].Node.Find("chooseBt")!);
        Click("Main/ManorPortalWin/portalBox/buildBt");
        // The click on buildBt went through, yet the server must have placed no portal in any
        // system.
        Assert.False(OnServer(me => me.World.Module<StarSystems>().Things.Any(thing => thing.ResId == Portal)));
        Click("Main/ManorPortalWin/portalBox/closeBt");

        Choose(mine);
        Click($"{Ring}/lookArmyBt", Info + "atkBt");
        Assert.Contains(IncClass.Inter(Say.ExileBorder), Driver.Texts("Main/WordTipWin"));
        Assert.False(Windows.IsOpen(WinName.ManorBuildInfoWin));
    }

    [Fact]
    public void Guards_mend_once_their_lord_has_stepped_down_who_rests_before_the_next_post()
    {
        // Half damaged, so that there is something to mend. Nobody orders the repair: it has to
        // begin by itself once the lord has quit.
        OnServer(me => State(me).Guards[0].Damage = 0.5f);
        Net.send(new send_quit_planet_head { is_quit = true });
        Driver.Run(0.5);
        Assert.Equal(Say.LordChangedLately, OnServer(me => Assert.Throws<Refusal>(() => me.World.Module<Lords>()
            .Handle(me, new send_set_planet_chief { planet_id = Planet, tuser_id = me.Id })).Text));
        SkipUntil(me => State(me).Guards[0].Damage == 0, "the repair");
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_patrol_fires_at_strangers_unless_their_league_has_an_agreement(bool hasAgreed)
    {
        Net.send(new send_start_planet_patrol { planet_id = Planet, direction = 1, user_rig_id_list = [1, 2, 3, 4, 5] });
        ShowPlanetOnMap();
        var stranger = OnServer(me =>
        {
            var leagues = me.World.Module<Leagues>();
            var rival = leagues.HolderOf(MapItemSort.StarGate, RivalsGate)!;
            if (hasAgreed)
            {
                leagues.Accept(leagues.Offer(leagues.Require(me), rival, [LeagueAgreements.DefendPlanets]));
            }

            // Chosen because he has no fleet out, so Fleets[0] further down is the one sent from
            // here.
            var commander = leagues.MembersOf(rival).First(member => member.Get<Hangar>().Fleets.Count == 0);
            // For a garrison the target's Id carries the X of the point and one3 its Y: here 600
            // beyond the planet.
            var order = Outings.OrderOf(Fleets.Strongest(commander), new() { Area = Area, Id = planet_config.GetObj(Planet).MapX });
            order.one3 = planet_config.GetObj(Planet).MapY + 600;
            me.World.Module<MarchOrders>().Handle(commander, new send_team_garrison { atk_info = order });
            return commander.Id;
        });
        SkipUntil(me => me.World.Find(stranger)!.Get<Hangar>().Fleets.Exists(fleet => fleet.State == ArmyState.Stand), "the stranger");

        // Only fleets that fly are fired at: this one crosses the patrol's beat.
        OnServer(me =>
        {
            var (commander, row) = (me.World.Find(stranger)!, planet_config.GetObj(Planet));
            return me.World.Module<MarchOrders>().Handle(commander, new send_team_move
            {
                atk_info = new() { team_id = commander.Get<Hangar>().Fleets[0].Id, one3 = row.MapX, one4 = row.MapY + 1_500 },
            });
        });
        Skip(8);
        Assert.Equal(!hasAgreed, OnServer(me => me.World.Find(stranger)!.Get<Hangar>().Ships.Exists(ship => ship.Damage > 0)));
    }

    [Fact]
    public void Guards_support_the_siege_of_another_place_of_the_league_and_mend_once_their_lord_is_recalled()
    {
        const int Gate = 1;
        static HoldingState GateOf(Player me) => me.World.Module<Holdings>().Of(Gate);
        Assert.True(OnServer(me =>
        {
            var leagues = me.World.Module<Leagues>();
            var rival = leagues.HolderOf(MapItemSort.StarGate, RivalsGate)!;
            leagues.Hold(leagues.Of(me), new(MapItemSort.StarGate, Gate));
            // The rival receives the planet of system 1 before it attacks the gate that the
            // player's league has just been given.
            leagues.Hold(rival, new(MapItemSort.Planet, planet_config.OfArea(1)!.Id));
            return me.World.Module<Besiegers>().Attack(rival, GateOf(me));
        }));
        Open("shipBt");
        Click(Rows<ItemManorArmyWinArmyList>()[0].supportBt.Node);
        Click(Rows<ItemBattleListWinGatherList>()[0].Node.Find("enterBattleBt")!);
        SkipUntil(me => GateOf(me).Siege is not null, "the battle");
        // Two defending fleets without a player: the gate's own guards and the team that the
        // planet sent.
        Assert.Equal(2, OnServer(me => me.World.Module<Battles>().Find(GateOf(me).Siege!.BattleId)!.Fleets
            .Count(fleet => fleet is { UserId: 0, Fleet.Side: Side.Defenders })));
        SkipUntil(me => State(me).Teams.Count == 0, "its end");

        OnServer(me => State(me).Guards[0].Damage = 0.5f);
        // Names no successor, which recalls the lord. His army window must close with that, and
        // the guards mend unasked.
        Net.send(new send_set_planet_chief { planet_id = Planet });
        SkipUntil(me => State(me).Guards[0].Damage == 0, "the repair");
        Assert.Null(ManorArmyWin.Instance);
    }

    [Fact]
    public void What_is_to_stand_where_there_is_no_room_is_built_beside_it()
    {
        var planet = planet_config.GetObj(Planet);
        // Asks for the very spot where the planet lies, so the server has to move the mine aside,
        // at least 200 away and at most 500.
        Net.send(new send_make_planet_build { map_res_id = Mine, map_area_id = Area, x = planet.MapX, y = planet.MapY });
        Driver.Run(0.5);
        Assert.InRange(Vector2.Distance(new(Built(Mine)!.X, Built(Mine)!.Y), new(planet.MapX, planet.MapY)), 200, 500);
    }

    [Fact]
    public void The_lord_comes_to_the_battle_for_a_building_as_its_defender()
    {
        Build(Mine);
        var mine = Built(Mine)!;
        var order = OnServer(me => Outings.OrderOf(Fleets.Strongest(me), new() { Area = Area, Id = mine.X }));
        order.one3 = mine.Y + 250;
        Net.send(new send_team_garrison { atk_info = order });
        Driver.Run(0.5);
        // Long enough for the fleet to take its post beside the mine and for the mine to be
        // finished.
        Skip(Calendar.Hour);
        var fleet = OnServer(me =>
        {
            // Sturdy enough for the battle to last until help has come.
            mine.Level = 5;
            var raider = me.World.Module<Commanders>().In(Area).Where(other => !MapBattles.AreAllies(me, other))
                .Where(other => other.Get<Hangar>().Fleets.Count == 0).MaxBy(other => other.Info.fire_power)!;
            me.World.Module<MarchOrders>().Handle(
                raider, new send_team_atk_map_goods { atk_info = Outings.OrderOf(Fleets.Strongest(raider), mine) });
            return me.Get<Hangar>().Fleets.Single(one => !one.IsGuard).Id;
        });
        SkipUntil(_ => mine.BattleId > 0, "the battle");
        Driver.WaitUntil(() => Map.Instance!.selectMapItem(mine.Id, mine.Sort)!._battleId > 0, "the map to show the battle", 40);
        Choose(mine);
        Click($"{Ring}/attackArmyBt", "Main/MemberBoxWin/joinBattleBt");
        Assert.NotNull(WarWin.Instance);

        // The order of the fleet window for a fleet that is out.
        Net.send(new send_team_add_battle { atk_info = new() { map_area_id = Area, one2 = mine.BattleId, team_id = fleet } });
        SkipUntil(me => me.World.Module<Battles>().Find(mine.BattleId)!.SideOf(me.Id) == Side.Defenders, "the fleet to defend it");
    }

    private static HoldingState State(Player me) => me.World.Module<Holdings>().Of(Planet);

    /// <summary>
    /// Searches the whole interface and builds a new list at each call. After a click that redraws
    /// a window, call it again instead of keeping old rows.
    /// </summary>
    private List<T> Rows<T>()
        where T : Component => [.. Driver.Get("Main").AllBelow<T>()];

    private MapThing? Built(int kind) => OnServer(me => me.World.Module<StarSystems>().Of(Area).Find(thing => thing.ResId == kind));

    private void Open(string button)
    {
        ManorWin.Open(Planet);
        Driver.Run(1.5);
        Click(Admin + button);
    }

    private void Skip(int seconds)
    {
        Driver.Server.Advance(seconds);
        // Advancing the server leaves the client's clock behind, so it is set by hand before the
        // client runs on.
        Common.userVo.system_time = OnServer(me => me.World.Clock.Now);
        Driver.Run(0.5);
    }

    private void Restart(int later = 10)
    {
        // The time must be read before the driver is disposed of. The new game starts later than
        // that moment, by 10 seconds unless told otherwise, and nodes taken earlier belong to the
        // old client.
        var now = OnServer(me => me.World.Clock.Now);
        Driver.Dispose();
        Driver = new GameDriver(settings: Settings with { StartTime = now + later });
        Driver.Enter();
    }

    /// <summary>
    /// The attack comes from the league that holds RivalsGate. Asserting the result makes a refused
    /// attack fail here and not in a later wait.
    /// </summary>
    private void Besiege() => Assert.True(OnServer(me =>
        me.World.Module<Besiegers>().Attack(me.World.Module<Leagues>().HolderOf(MapItemSort.StarGate, RivalsGate)!, State(me))));

    /// <returns>The id of the fleet.</returns>
    private long Escort()
    {
        Click(Rows<ItemManorWinBusinessTaskList>()[0].Node.Find("escortBt")!);
        Click($"{War}/autoRigBt", $"{Trip}/mapGotoWarBt");
        Windows.Close(WinName.TalkWin);
        Driver.Run(0.5);
        Assert.Equal(1, Rows<ItemManorWinBusinessTaskList>()[0].dataVo.now_num);
        // Single expects one fleet with a captain on such a task, so an earlier escort has to be
        // home before the next one is sent.
        return OnServer(me => me.Get<Hangar>().Fleets.Single(fleet => fleet.CaptainState == HeroState.BusinessTask).Id);
    }

    private void ShowPlanetOnMap()
    {
        StartOnMap(Driver);
        IncClass.gotoMoveToMap(Area, planet_config.GetObj(Planet).MapX, planet_config.GetObj(Planet).MapY);
        Driver.Run(6);
    }

    private void Build(int kind)
    {
        ShowPlanetOnMap();
        // A spot left of the middle, where the map has just been centred on the planet: a click on
        // the planet itself would not offer a place to build.
        Driver.ClickAt(new(-280, 0));
        Driver.Run(1);
        Click($"{Ring}/buildBt");
        Click(Rows<ItemManorBuildWinBuildList>().Single(row => row.dataVo.map_res_id == kind).buildBt.Node);
    }
}
