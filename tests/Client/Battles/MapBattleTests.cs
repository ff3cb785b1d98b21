/*
 * Plays encounters on the star map through the server's own handlers, from the order and its
 * refusals to loot, reports and the way home. Enter creates the player, then Place and Post add
 * targets and rivals, and Send returns as soon as the target is in battle. Until waits for a
 * BattleId to return to 0, which marks the settlement, and the asserts compare the world with
 * values noted before the attack. A few tests skip the map and open a fight directly, and Wins
 * repeats a fight over many seeds to measure its odds.
 */
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>Fleets that meet somebody on the star map.</summary>
public sealed class MapBattleTests : MapBattleErrand
{
    /// <summary>
    /// Ids of map_res_config rows, which Place looks up for sort and level; EnemyFleets.OfMapObject
    /// takes the same ids.
    /// </summary>
    private const int Lookout = 201, Scouts = 202, Squid = 1801, MetalField = 401;

    [Theory]
    [InlineData(Lookout, 100)]
    [InlineData(Scouts, 95)]
    public async Task A_newcomer_wins_the_first_fights_without_giving_an_order(int outlaws, int perCent)
    {
        await Enter();
        var guard = FightFleets.Of(Me, Me.Get<Hangar>().FindFleet(Guard.Id)!, Side.Attackers);
        // With 100 seeds the number of wins is also the percentage, so 95 tolerates five defeats
        // and 100 none.
        Assert.InRange(Wins(guard, outlaws, seeds: 100), perCent, 100);
    }

    [Fact]
    public async Task Outlaws_fight_with_the_ships_that_scouts_saw_and_leave_what_they_promised()
    {
        await Enter();
        var (outlaws, metal) = (Place(Lookout), Me.Info.metal);
        // Scouting has to come before the attack, since its answer is the yardstick for both the
        // enemy ships and the loot.
        var seen = Do(() => World.Module<LocalServer.Scouts>().Handle(Me, new() { id = outlaws.Id, map_sort_id = (sbyte)outlaws.Sort }));
        var battle = Send(Me, Guard, outlaws);
        Assert.Equal(battle, (await Probe.Next<recv_battle_open>()).battle_id);
        Assert.Equal((battle, ArmyState.Battle), (Guard.BattleId, Guard.Fleet!.State));
        // A fleet in battle cannot be called back.
        Assert.Throws<Refusal>(() => World.Module<MarchOrders>().Handle(Me, new send_re_call { mission_id = Guard.Id }));

        var start = await Probe.Ask<recv_get_battle_info>(send_get_battle_info.Id, new send_get_battle_info { battle_id = battle });
        // Units with user_id 0 are the outlaws. Type and hull must agree with the scouts' list in
        // the same order.
        Assert.Equal(
            seen.user_list.Single().hero_list.Select(ship => (ship.rig_id, ship.now_hp)),
            start.battle_info!.army_list.Where(unit => unit.user_id == 0).Select(unit => (unit.rig_id, unit.now_hp)));
        // The settlement clears BattleId, takes the beaten outlaws off the map and pays out
        // exactly the metal that the scouts had seen.
        Until(() => outlaws.BattleId == 0);
        Assert.DoesNotContain(outlaws, Systems.Things);
        Assert.Equal(metal + seen.goods_list.Single(goods => goods.goods_sort_id == GoodsSort.Metal).num, Me.Info.metal);
        Assert.Contains(Me.Get<Hangar>().Ships, ship => ship.Damage > 0);
        // Experience may show as a higher level instead of as Exp, so either one counts.
        Assert.Contains(Me.Get<Hangar>().Captains, captain => captain.Exp > 0 || captain.Level > 1);
        Until(() => Guard.Fleet!.State == ArmyState.Stand);
    }

    [Fact]
    public async Task Who_drags_a_battered_fleet_onto_an_enemy_is_warned()
    {
        await Enter();
        var outlaws = Place(Lookout);
        // Damage is the lost share of a ship: 0.7 leaves 0.3, which the warning reports as 30.
        Probe.Server.Do(_ => Me.Get<Hangar>().Ships.ForEach(ship => ship.Damage = 0.7f));
        Do(() => Orders.Handle(Me, new send_team_atk_map_goods { atk_info = Order(Guard, outlaws.Id) }));
        Assert.Equal(["30"], (await Probe.Next<recv_show_message>()).parameter_list);
    }

    [Fact]
    public async Task Who_comes_back_while_a_fleet_fights_is_called_to_its_battle()
    {
        await Enter();
        var battle = Send(Me, Guard, Place(Lookout));
        Probe.Server.Advance(Battles.SecondsToEnter);
        // The attack itself has already announced this battle. Without clearing, Next could return
        // that old message and the test would pass without any call after the return.
        Probe.Received.Clear();
        await Probe.Enter("commander", "correct horse");
        Probe.Server.Advance(5);
        Assert.Equal(battle, (await Probe.Next<recv_battle_open>()).battle_id);
    }

    [Fact]
    public async Task A_fight_on_the_map_is_settled_after_a_restart()
    {
        var folder = Directory.CreateTempSubdirectory();
        // The probe from the base class has no folder of this test's own, so it is closed and
        // replaced before the player enters.
        Probe.Dispose();
        Probe = new(new() { Folder = folder.FullName });
        await Enter();
        var (outlaws, metal) = (Place(Lookout), Me.Info.metal);
        Send(Me, Guard, outlaws);
        // Goes a little beyond the time for entering, so that the server stops while the fight is
        // on.
        Probe.Server.Advance(Battles.SecondsToEnter + 6);
        Probe.Dispose();

        Probe = new(new() { Folder = folder.FullName, StartTime = ServerProbe.Noon + Calendar.Hour });
        // Me still belongs to the stopped server's world. Its id finds the player in the new one,
        // and World and Systems follow from there.
        Probe.Server.Do(world => Me = world.Find(Me.Id)!);
        Until(() => Guard.Fleet!.State == ArmyState.Stand);
        // Compared by id, because the outlaws object comes from the old world and could not equal
        // anything in the new one.
        Assert.DoesNotContain(Systems.Things, thing => thing.Id == outlaws.Id);
        Assert.Equal(metal + 400, Me.Info.metal);
        Probe.Dispose();
        folder.Delete(recursive: true);
        // Dispose of the base class closes whatever Probe holds, so it is given a fresh one after
        // the folder is gone.
        Probe = new();
    }

    [Fact]
    public async Task A_giant_keeps_its_damage_and_who_joins_the_hunt_hears_how_it_ended()
    {
        await Enter();
        var giant = Place(Squid);
        // Reads the hull from the map's state at every call, so the same function serves before
        // and after the battle.
        int Hull() => World.Module<MapBattles>().EnemiesAt(giant).Single().Ships.Sum(ship => ship.Hull);
        var whole = Hull();
        // The weakest commander hunts, because the giant has to survive for its damage to be seen.
        var hunter = World.Commanders.MinBy(commander => commander.Info.fire_power)!;
        var battle = Send(hunter, Post(hunter, giant), giant);
        // Here the target in the order is the id of the battle, not that of a thing on the map.
        Do(() => Orders.Handle(Me, new send_team_add_battle { atk_info = Order(Guard, battle) }));
        Until(() => Guard.BattleId == battle);
        Assert.Equal(Side.Attackers, World.Module<Battles>().Find(battle)!.SideOf(Me.Id));
        // The list keeps the order of joining: first the hunter, then the player who came to help.
        Assert.Equal([hunter.Id, Me.Id], Do(() => giant.SeenBy(Me)).battle_user_list.Select(user => user.user_id));
        Until(() => giant.BattleId == 0);
        Assert.Equal(Say.LostUnwatched, (await Probe.Next<recv_show_message>()).language_id);
        Assert.Contains(giant, Systems.Things);
        // At least one point of hull is gone and at least one is left, so the giant was neither
        // healed nor replaced when the battle ended.
        Assert.InRange(Hull(), 1, whole - 1);
    }

    [Fact]
    public async Task The_stronger_fleet_takes_an_occupied_field()
    {
        await Enter();
        var (field, rival, metal) = (Place(MetalField), Strongest(), Me.Info.metal);
        var robbers = Post(rival, field);
        Do(() => World.Module<MarchOrders>().Handle(Me, new send_team_atk_map_goods { atk_info = Order(Guard, field.Id) }));
        // The field has to be occupied before the rival sets out, or there would be no owner to
        // fight.
        Until(() => field.SeenBy(Me).user_id == Me.Id);
        Send(rival, robbers, field);
        Assert.Equal((short)ServerBattleType.Server_MapRes, (await Probe.Next<recv_battle_open>()).battle_type_id);
        Until(() => field.BattleId == 0);
        var seen = Do(() => field.SeenBy(Me));
        // The winner does not fly home but stays as the new owner and mines.
        Assert.Equal((rival.Id, ArmyState.Mine), (seen.user_id, seen.state));
        Until(() => Guard.Fleet!.State == ArmyState.Stand);

        // The loser keeps the little that he had gathered before the attack.
        Assert.InRange(Me.Info.metal - metal, 1, 100);
    }

    [Fact]
    public async Task A_city_that_falls_loses_what_the_attackers_can_carry_and_is_left_in_peace()
    {
        await Enter();
        var (city, rival) = (Systems.CityOf(Me)!, Strongest());
        // Sets the player's metal and notes it in one step. The large stock gives the robbers
        // enough to fill at least half of their holds.
        var (own, theirs) = (Me.Info.metal = 900_000, rival.Info.metal);
        // The cargo room of the whole fleet, taken before the battle can cost it ships, is the
        // upper limit for the plunder.
        var holds = Fleets.LineUp(rival, Fleets.Strongest(rival)).Sum(ship => ship.Stats.Cargo);
        var battle = Send(rival, Post(rival, city), city);
        Assert.Equal(battle, Me.Info.battle_id);

        // Nobody attacks from behind a shield.
        var shield = (short)item_config.GetList().First(row => row.Item_Sort_Id == ItemSort.Shield).Id;
        Probe.Server.Do(_ => rival.Give(GoodsSort.Item, shield, 1));
        Assert.Equal(Say.NoShieldWhileAttacking,
            Refused(() => World.Module<LocalServer.Goods>().Handle(rival, new send_use_goods { goods_id = shield, num = 1 })));
        Until(() => city.BattleId == 0);
        Assert.Equal(Say.LostUnwatched, (await Probe.Next<recv_show_message>()).language_id);

        var plunder = await Probe.Ask<recv_get_plunder_report>(send_get_plunder_report.Id, new send_get_plunder_report
        {
            battle_id = battle,
        });
        var goods = plunder.user_list.Single().plunder_list;
        var taken = goods.Single(one => one.goods_sort_id == GoodsSort.Metal).num;
        // The limit holds for all goods together, not for metal alone.
        Assert.InRange(goods.Sum(one => one.num), holds / 2, holds);
        // Metal only changes hands: what the city loses is what the rival gains, and the owner's
        // battle_id is back at 0.
        Assert.Equal((own - taken, theirs + taken, 0), (Me.Info.metal, rival.Info.metal, Me.Info.battle_id));
        Assert.True(World.Module<Shields>().Protects(city));
        Assert.Equal(0, Do(() => Guard.SeenBy(Me)).power);

        // The station has a card among the ships, but is none.
        var report = await Probe.Ask<recv_get_battle_report>(send_get_battle_report.Id, new send_get_battle_report { battle_id = battle });
        var defence = report.user_report_info!;
        // With five ships lost, for example, rig_list has six entries while rig_num and
        // loss_rig_num are both 5.
        Assert.Equal((defence.rig_list.Count - 1, defence.rig_num), (defence.rig_num, defence.loss_rig_num));
    }

    [Fact]
    public async Task Towers_count_in_the_report_with_the_station_that_they_guard()
    {
        await Enter();
        var setup = Skirmish.Of("4019*3", "1000 t61 t63", new() { user_id = Me.Id });
        var report = Do(() => World.Module<Reports>().Find(World.Module<Battles>().Open(setup, call: BattleCall.Instant)))!;
        // Each side's ship powers must add up to its FieldPower, and its shares of the damage to
        // 100. Rounding absorbs the small errors of adding floats.
        Assert.Equal(
            setup.Fleets.Select(fleet => (FieldPower.Of(fleet), 100f)),
            report.user_list.Select(user =>
                (user.rig_list.Sum(ship => ship.power), MathF.Round(user.harm_list.Sum(ship => ship.atk_rate)))));
    }

    [Fact]
    public async Task Attackers_who_are_all_destroyed_take_nothing_from_a_city()
    {
        await Enter();
        var (city, rival, metal) = (Systems.CityOf(Me)!, Strongest(), Me.Info.metal = 900_000);
        var wrecks = FightFleets.Whole(rival, Fleets.Strongest(rival), Side.Attackers);
        // All hulls are set to 0, so nobody is left to carry anything home.
        var robbers = new FleetOutcome(wrecks with { Ships = [.. wrecks.Ships.Select(ship => ship with { Hull = 0 })] })
        {
            // Half of the metal, 450,000, is entered as plunder on purpose; a settlement that
            // overlooked the lost ships would hand it out.
            Plunder = new(0, 0, metal / 2),
        };
        var defenders = new FleetOutcome(FightFleets.CityOf(Me));
        // No fight is run here. The city is marked as fighting by hand, and Settle has to clear
        // that mark like after a real battle.
        city.BattleId = 1;
        Probe.Server.Do(world => world.Module<MapBattles>().Settle(1, city.Id, new(Side.Defenders, 60, [robbers, defenders])));
        Assert.Equal(0, city.BattleId);
        Assert.All(robbers.Gains.Concat(defenders.Gains), goods => Assert.Equal(0, goods.Num));
    }

    [Fact]
    public async Task Ships_that_defend_the_city_stay_until_the_battle_is_over()
    {
        await Enter();
        var (city, rival, field) = (Systems.CityOf(Me)!, Strongest(), Place(MetalField));
        Send(rival, Post(rival, city), city);

        Assert.Equal(
            Say.NotDuringBattle, Refused(() => Orders.Handle(Me, new send_team_atk_map_goods { atk_info = Order(Guard, field.Id) })));

        // Nor under another captain.
        Probe.Server.Do(world =>
        {
            var hangar = Me.Get<Hangar>();
            // Goes from the guard fleet to its first captain and from him to his ship, which is
            // one of those now in battle.
            var ship = hangar.Ships.Find(one => one.Id == hangar.FindCaptain(hangar.FindFleet(Guard.Id)!.Captains[0])!.ShipId)!;
            var type = rig_config.GetObj(ship.RigId).RigTypeId;
            // The new captain is made for the ship's own type, so that the ship can be handed to
            // him and the refusal below concerns the battle, not a mismatch.
            var stranger = hangar.Add(Captain.Roll(hero_config.GetList().First(row => row.RigTypeId == type), world.Random));
            world.Module<Quarters>().Handle(Me, new send_hero_update_rig { user_hero_id = stranger.Id, user_rig_id = ship.Id });
            // The lock belongs to the ship: neither a new fleet under the stranger nor dismantling
            // gets past it.
            Assert.Equal(Say.NotDuringBattle, Assert.Throws<Refusal>(() => Fleets.Pick(Me, [stranger.Id], 1)).Text);
            var dismantling = new send_rig_cabin_ui_out { user_rig_id = ship.Id };
            Assert.Equal(Say.NotDuringBattle, Assert.Throws<Refusal>(() => world.Module<Strengthening>().Handle(Me, dismantling)).Text);
        });

        // The player hears so when he chooses them.
        Assert.Equal(Say.NotDuringBattle, Refused(() => World.Module<Dispatch>().Handle(Me, new send_team_get_battle_res
        {
            map_goods_id = field.Id, map_sort_id = field.Sort, team_atk = Order(Guard, field.Id),
        })));
    }

    [Fact]
    public async Task League_mates_and_safe_systems_are_spared_and_who_attacks_drops_the_own_shield()
    {
        await Enter();
        var (city, leagues, rival) = (Systems.CityOf(Me)!, World.Module<Leagues>(), Strongest());
        var hunters = Post(rival, city);
        var sheltered = Do(() => Systems.CityOf(World.Commanders.First(one => map_area_config.GetObj(one.Info.my_area_id).IsSafe))!);
        // Built by hand because Order would enter the area of the player's own fleet, while this
        // target lies in another commander's system.
        var raid = new proto_team_atk { team_id = Guard.Id, map_area_id = sheltered.Area, one2 = sheltered.Id };
        var chase = new send_team_atk_head_off { atk_info = Order(Guard, hunters.Id) };
        Assert.Equal(Say.SafeZone, Refused(() => Orders.Handle(Me, new send_team_atk_city { atk_info = raid })));

        Probe.Server.Do(_ => World.Module<Shields>().Protect(city, Calendar.Hour));
        Probe.Server.Do(_ => leagues.Join(Me, leagues.Of(rival)!));
        Assert.Equal(Say.CannotAttackOwnLeague, Refused(() => Orders.Handle(Me, chase)));
        // A refused order must not cost the shield, so the full hour is still left.
        Assert.Equal(Calendar.Hour, World.Module<Shields>().TimeLeft(city));

        Probe.Server.Do(_ => leagues.Leave(Me));
        // The same order goes through once the league is left, and now it ends the shield.
        Do(() => Orders.Handle(Me, chase));
        Assert.Equal(0, World.Module<Shields>().TimeLeft(Systems.CityOf(Me)!));
    }

    [Fact]
    public async Task The_guard_keeps_its_post_beside_a_city_that_has_travelled()
    {
        await Enter();
        var city = Systems.CityOf(Me)!;
        // The guard's place is noted relative to the city, since both are expected to move by the
        // same distance.
        var post = (Guard.X - city.X, Guard.Y - city.Y);
        Do(() => World.Module<Cities>()
            .Handle(Me, new send_map_ui_move_user_city { map_area_id = city.Area, x = city.X + 900, y = city.Y }));
        // Way is null again once the city has arrived.
        Until(() => city.Way is null);
        Assert.Equal(post, (Guard.X - city.X, Guard.Y - city.Y));
    }

    [Fact]
    public async Task The_guard_travels_with_the_city()
    {
        await Enter();
        var (city, start) = (Systems.CityOf(Me)!, Guard.X);
        Do(() => World.Module<Cities>()
            .Handle(Me, new send_map_ui_move_user_city { map_area_id = city.Area, x = city.X + 900, y = city.Y }));
        // The middle of the journey: one that begins at 100 and ends at 160 gives 130.
        var halfway = city.Way!.Begins + ((city.Way.Ends - city.Way.Begins) / 2);
        Until(() => World.Clock.Now >= halfway);
        Probe.Server.Do(world => world.Module<MarchOrders>().Handle(Me, new send_mission_garrison { mission_id = Guard.Id }));
        // Half of 900 is 450; the range leaves room for the clock's whole steps.
        Assert.InRange(Guard.X - start, 400, 500);
    }

    [Fact]
    public async Task A_city_that_is_attacked_on_its_way_stops_there()
    {
        await Enter();
        var (city, rival) = (Systems.CityOf(Me)!, Strongest());
        var (start, goal) = (city.X, city.X + 900);
        Do(() => World.Module<Cities>()
            .Handle(Me, new send_map_ui_move_user_city { map_area_id = city.Area, x = goal, y = city.Y }));
        var robbers = Post(rival, city);
        Send(rival, robbers, city);
        Assert.Null(city.Way);
        // Of the 900 to travel, between 100 and 800 must lie behind the city, so it was stopped
        // neither at once nor at its goal.
        Assert.InRange(city.X, start + 100, goal - 100);
        // Post placed the robbers at the city's starting point, so being near it now shows that
        // they followed it.
        Assert.InRange(Math.Abs(robbers.X - city.X), 0, 200);
    }

    [Fact]
    public async Task A_hunter_flies_to_where_it_will_meet_its_quarry()
    {
        await Enter();
        var quarry = Place(Lookout);
        Do(() =>
        {
            var now = World.Clock.Now;
            quarry.Sort = MapItemSort.ArmyTeam;
            // The numbers agree with each other: 3000 in 100 units of time makes a speed of 30.
            return quarry.Way = new(now, now + 100, quarry.X + 3000, quarry.Y, 30);
        });

        Do(() => Orders.Handle(Me, new send_team_atk_head_off { atk_info = Order(Guard, quarry.Id) }));

        var way = Guard.Way!;
        // The quarry's place when the hunter arrives. If that takes 20 units of time, the quarry
        // is 30 * 20 = 600 further on, and the hunter must aim 150 to 250 short of that point.
        var meeting = quarry.X + (30 * (way.Ends - quarry.Way!.Begins));
        Assert.InRange(meeting - way.X, 150, 250);
    }

    [Fact]
    public async Task A_target_across_the_border_of_the_safe_systems_is_refused_before_ships_are_chosen()
    {
        await Enter();
        var home = map_area_config.GetObj(Me.Info.my_area_id);
        // Picks a system on the other side of the border, whichever side the player lives on.
        var across = map_area_config.GetList().First(area => area.IsSafe != home.IsSafe).Id;
        var field = Do(() => Systems.Of(across).First(thing => MapItemSort.IsField(thing.Sort)));
        var question = new send_team_get_battle_res
        {
            map_goods_id = field.Id, map_sort_id = field.Sort, x = field.X, y = field.Y, team_atk = new() { map_area_id = across },
        };
        Assert.Equal(Say.NoAttackAcrossSafeBorder, Refused(() => World.Module<Dispatch>().Handle(Me, question)));
    }

    [Fact]
    public async Task A_likeness_fights_without_gain_or_harm_to_its_owner()
    {
        await Enter();
        var (likeness, metal) = (FightFleets.Of(Me, Me.Get<Hangar>().FindFleet(Guard.Id)!, Side.Attackers) with { IsLikeness = true },
            Me.Info.metal);
        // An instant battle is over when Open returns, so the results can be read without moving
        // the clock.
        Do(() => World.Module<Battles>()
            .Open(new() { Fleets = [likeness, .. EnemyFleets.OfMapObject(Lookout)] }, call: BattleCall.Instant));
        Assert.Equal((metal, 0, 0),
            (Me.Info.metal, Me.Get<Hangar>().Ships.Sum(ship => ship.Damage), Me.Get<Hangar>().Captains.Sum(captain => captain.Exp)));
    }

    [Fact]
    public async Task A_fleet_that_is_attacked_in_open_space_fights_there_and_both_go_home()
    {
        await Enter();
        // The guard is held in a local, so that the checks after the defeat speak of the same
        // thing on the map.
        var (guard, rival) = (Guard, Strongest());
        var hunters = Post(rival, guard);
        var battle = Send(rival, hunters, guard);
        Assert.Equal(rival.Info.my_user_name, (await Probe.Next<recv_battle_open>()).parameter_info!.name);
        Until(() => guard.BattleId == 0);
        var report = await Probe.Ask<recv_get_battle_report>(send_get_battle_report.Id, new send_get_battle_report { battle_id = battle });
        // The player has lost, and all three ships are counted as losses.
        Assert.Equal((false, 3), (report.user_report_info!.is_win, report.user_report_info.loss_rig_num));
        Assert.Equal(ArmyState.Back, hunters.Fleet!.State);
        Until(() => guard.Fleet!.State == ArmyState.Stand);
    }

    [Fact]
    public async Task While_the_guard_is_attacked_those_who_are_left_at_home_stand_in_for_it()
    {
        await Enter();
        Do(() =>
        {
            // There have to be ships and captains beyond the guard's own, or nobody would be left
            // to stand in.
            FirstFleet.GivePlenty(Me);
            World.Module<Guards>().Muster(Me);
            return true;
        });
        // Kept in a local, because a new search through Guard could return the fleet that stands
        // in.
        var (guard, rival, fleets) = (Guard, Strongest(), Me.Get<Hangar>().Fleets);
        Send(rival, Post(rival, guard), guard);
        Assert.Single(fleets, fleet => fleet is { IsGuard: true, CaptainState: HeroState.Free });
        // When the battle is over the substitute is dissolved, which leaves one fleet again.
        Until(() => guard.BattleId == 0 && fleets.Count == 1);
    }

    [Fact]
    public async Task Where_a_player_looks_other_commanders_fight_now_and_then()
    {
        await Enter();
        // The request for the system's list comes first, since the battles between others are
        // expected where a player looks.
        Do(() => Systems.Handle(Me, new send_map_ui_get_city_list { map_area_id = Me.Info.my_area_id }));
        Until(() => Systems.Things.Any(thing => thing.BattleId > 0));
        var battle = Systems.Things.First(thing => thing.BattleId > 0).BattleId;
        var start = await Probe.Ask<recv_get_battle_info>(send_get_battle_info.Id, new send_get_battle_info { battle_id = battle });
        // A mere onlooker belongs to neither camp, which the answer expresses as -1.
        Assert.Equal(-1, start.user_camps);
    }

    [Fact]
    public async Task Commanders_beat_the_outlaws_of_their_own_level()
    {
        await Enter();
        Assert.All(map_res_config.GetList().Where(row => row.Map_Sort_Id == MapItemSort.NPC), outlaws =>
        {
            // Takes the commander whose level is nearest and raises him to the outlaws' level, so
            // that every row meets an equal.
            var peer = World.Commanders.MinBy(commander => Math.Abs(Cities.LevelOf(commander) - outlaws.Lv))!;
            Probe.Server.Do(_ => Estate.Raise(peer, outlaws.Lv));
            // Six wins out of ten are enough, because equals may lose now and then.
            Assert.InRange(Wins(FightFleets.Whole(peer, Fleets.Strongest(peer), Side.Attackers), outlaws.Id, seeds: 10), 6, 10);
        });
    }

    /// <summary>
    /// Fights the same setup once for each seed from 0 to seeds - 1 and counts the attackers'
    /// victories. The seeds are fixed, so the count does not vary from run to run.
    /// </summary>
    private static int Wins(FightFleet fleet, int outlaws, int seeds)
    {
        var setup = new FightSetup { Fleets = [fleet, .. EnemyFleets.OfMapObject(outlaws)] };
        // Without this check, a row that yields no enemy fleet would leave the attacker alone and
        // make the count meaningless.
        Assert.True(setup.Fleets.Count > 1, $"Nobody holds {outlaws}");
        return Enumerable.Range(0, seeds).Select(seed => new Fight(setup, seed)).Count(fight =>
        {
            fight.Run([]);
            return fight.Outcome!.Winner == Side.Attackers;
        });
    }
}
