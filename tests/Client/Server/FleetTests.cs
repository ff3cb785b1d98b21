/*
 * Checks the numbers of ships and the rules for fleets against the local server and its config
 * tables. The first test asks ShipStats alone; the others get a ServerProbe from Entered, in which
 * a new player has already entered, and read or change the world in actions handed to Server.Do.
 * Where flights or repairs need game time, Server.Advance lets it pass between two such actions. A
 * refusal shows either as a thrown Refusal or as false from world.Try. Ids and most expected
 * values are written out by hand, so a change to the tables can break these tests without any
 * change to the code.
 */
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

public sealed class FleetTests
{
    private const int Thistle = 1011, Spearhead = 2101, Weaving = 2301, HotBarrels = 101, FrigateRefit = 311, SparkCore = 1;

    [Fact]
    public void A_ship_that_nobody_owns_has_its_design_and_the_slots_that_its_rank_has_opened()
    {
        var frigate = ShipStats.Of(rig_config.GetObj(Thistle), equipLevel: 1, rig_position_config.MainWeaponOf(101));
        Assert.Equal((1000 + 190, 46 + 22f, 2, 0f), (frigate.Hull, frigate.Attack, frigate.Weapons.Length, frigate.Less));
        // The sum comes first and the factor after it: 0.96 * 1.02 = 0.9792. Adding all three
        // shares would give 0.98, which four decimals tell apart.
        Assert.Equal((0.9 + 0.06) * 1.02, frigate.Dodge, 4);
        Assert.Null(frigate.Skill);

        var carrier = ShipStats.Of(rig_config.Of(401, 7)!, equipLevel: 1, rig_position_config.MainWeaponOf(401)!.AtLevel(1));
        Assert.Equal((1, 2, 15), (carrier.Weapons.Length, carrier.Wings.Length, carrier.Skill!.SkillId));
        // The base is read from the table row, so only the addition of 2 * 260 = 520 is pinned
        // here.
        Assert.Equal(rig_config.Of(401, 7)!.MaxHp + (2 * 260), carrier.Hull);
        Assert.Equal(0.02, carrier.Less, 4);
    }

    [Fact]
    public async Task Who_asks_for_the_ships_of_an_expedition_too_early_goes_on_hearing_from_the_dock()
    {
        using var probe = await Entered();
        probe.Server.Do(world =>
        {
            var me = world.Players.Single();
            me.Info.fun_list.Find(feature => feature.fun_id == FunId.isOpenMarch)!.state = 0;
            Assert.Throws<Refusal>(() => world.Module<Expeditions>().Handle(me, new send_team_expedition_hero_list()));
            // No assertion follows. The test passes if this update still runs without an exception
            // for a player whose feature is closed and who has just been refused.
            world.Module<RepairDock>().Update(me);
        });
    }

    [Theory]
    [InlineData(2, 0.02)]
    [InlineData(3, 0.022)]
    [InlineData(4, 0.024)]
    [InlineData(5, 0.027)]
    public async Task The_shares_of_all_sources_add_up(int alikeTactics, double tactic)
    {
        using var probe = await Entered();
        probe.Server.Do(world =>
        {
            var player = world.Players.Single();
            var hangar = player.Get<Hangar>();
            var captain = hangar.Captains.First(captain => hangar.ShipOf(captain)!.RigId == Thistle);
            captain.Command = 20;
            captain.Growth = 4;
            captain.Level = 16;
            captain.Lines = [new(101, 0.07f)];
            hangar.Cores.Add(new() { Id = SparkCore });
            hangar.ShipOf(captain)!.CoreId = SparkCore;
            player.Get<Research>().Levels = new() { [HotBarrels] = 3, [FrigateRefit] = 5 };
            // The second effect ends at this very moment and must no longer count: the sum below
            // holds its neighbour's 0.1 but not its 0.5.
            player.Get<Research>().Running =
                [new(EffectId.For(Stat.Attack), 0.1f, world.Clock.Now + 1), new(EffectId.For(Stat.Attack), 0.5f, world.Clock.Now)];
            // Positions below alikeTactics get one tactic and the rest the other. With 2, places 0
            // and 1 are alike, which is worth 0.02 below.
            foreach (var (position, place) in hangar.FormationOf(2).Places.Index())
            {
                place.Tactic = position < alikeTactics ? Spearhead : Weaving;
            }

            var league = world.Module<Leagues>().All[0];
            // This effect belongs to the league, not to the player, so its 0.04 can reach the ship
            // only through the membership.
            league.Effects.Add(new(EffectId.LeagueAttack, 0.04f, world.Clock.Now + 1));
            world.Module<Leagues>().Join(player, league);

            // This fleet is made up for the question and never added to the hangar. One captain
            // brings one ship, hence Single.
            var ship = Fleets.LineUp(player, new() { Captains = [captain.Id], Formation = 2 }).Single();

            // The shares are added up before they multiply, so none compounds with another. Two
            // alike tactics give 80 * 1.42 = 113.6, five give 80 * 1.427 = 114.16.
            Assert.Equal((46 + 22 + 12) * (1 + 0.16 + 0.07 + 0.03 + 0.1 + 0.04 + tactic), ship.Stats.Attack, 2);
            // The hull is the 1190 of the first test times 1.1.
            Assert.Equal((1309, 240, 20), (ship.Stats.Hull, ship.X, ship.Y));
        });
    }

    [Fact]
    public async Task Windows_power_and_battles_have_the_same_numbers()
    {
        using var probe = await Entered(ServerSettings.Playground);
        probe.Server.Do(world =>
        {
            var player = world.Players.Single();
            var (hangar, records) = (player.Get<Hangar>(), new FleetRecords(player));
            // The player's total must equal the sum over all ships, whether or not a captain flies
            // them.
            Assert.Equal(hangar.Ships.Sum(ship => records.Of(ship).base_info!.power), player.Info.fire_power);

            // Cards show a ship without the tactics of its formation.
            hangar.Formations.Clear();
            foreach (var ship in Fleets.LineUp(player, Fleets.Strongest(player)))
            {
                var shown = records.Of(ship.Captain).user_rig_info!;
                // Compared without tolerance: the battle line-up and the card shown to the client
                // must come to exactly the same values.
                Assert.Equal(
                    (ship.Stats.Power, ship.HullLeft, ship.Stats.Dodge), (shown.base_info!.power, shown.now_hp, shown.base_info.dodge));
                // Single also proves that just one slot of the card carries a skill.
                Assert.Equal(ship.Stats.Skill!.EquipId, shown.base_info.equip_list.Single(slot => slot.skill_id > 0).goods_id);
                Assert.True(shown.next_base_info!.power > shown.power);
            }

            // The commander with the most power is taken because the next line needs at least one
            // tower.
            var veteran = world.Commanders.MaxBy(commander => commander.Info.fire_power)!;
            var (tower, attackers) = (CityDefence.TowersOf(veteran)[0].Stats, CityDefence.ForAttackers(veteran));
            Assert.True(tower.Attack > equip_config.GetObj(tower.Weapons[0].EquipId).Atk);
            Assert.True(attackers[Stat.Hit] < 0);
        });
    }

    [Fact]
    public async Task Captains_and_ships_come_as_goods_and_go_back_with_a_refusal()
    {
        using var probe = await Entered();
        probe.Server.Do(world =>
        {
            var player = world.Players.Single();
            // Both are taken before the refused attempt. The same hangar object is read again
            // afterwards, so a rollback has to show in it too.
            var (hangar, power) = (player.Get<Hangar>(), player.Info.fire_power);
            void Give()
            {
                player.Give(GoodsSort.Hero, 1, 1);
                player.Give(GoodsSort.Rig, Thistle, 2);
            }

            // Give succeeds inside the attempt and the payment of three is then refused, so the
            // new captain and both ships must vanish again: 3 and 3, not 4 and 5.
            Assert.False(world.Try(() =>
            {
                Give();
                player.Pay(GoodsSort.Rig, Thistle, 3);
            }));
            Assert.Equal((3, 3, power), (hangar.Captains.Count, hangar.Ships.Count, player.Info.fire_power));
            // Each captain must still find a ship by its id after the rollback.
            Assert.All(hangar.Captains, captain => Assert.Equal(1, hangar.ShipOf(captain)!.Levels[0]));

            Give();
            Assert.Equal((4, 5), (hangar.Captains.Count, hangar.Ships.Count));
            Assert.True(player.Info.fire_power > power);
        });
    }

    [Fact]
    public async Task A_fleet_keeps_its_captains_busy_and_brings_its_damage_home()
    {
        using var probe = await Entered();
        Hangar hangar = null!;
        probe.Server.Do(world =>
        {
            var (player, orders) = (world.Players.Single(), world.Module<MarchOrders>());
            hangar = player.Get<Hangar>();
            var (guard, cruiser) = (hangar.Fleets.Single(), hangar.Captains[0].Id);
            // Fleet 0 asks for a new fleet of the given captains; another id sends the fleet that
            // exists, with the captains it has.
            bool Send(long fleet, params long[] captains) => world.Try(() => orders.Handle(player, new send_team_move
            {
                atk_info = new()
                {
                    team_id = fleet, hero_id_list = [.. captains], map_area_id = 1, one3 = player.Info.my_x + 500, one4 = player.Info.my_y,
                },
            }));

            // Refused in turn: no captain at all, the same captain twice, and a captain the player
            // does not have.
            Assert.Equal([false, false, false], [Send(0), Send(0, cruiser, cruiser), Send(0, 999)]);
            Assert.True(Send(0, cruiser));
            Assert.False(Send(0, cruiser));
            Assert.True(Send(guard.Id));
            Assert.Equal(2, world.Module<FleetFinder>().OnMap(player, guard.Id)!.SeenBy(player).team_info!.rig_list.Count);
            // This query is lazy, so the cards are made in the assertion below, when both fleets
            // are already out.
            var cards = hangar.Captains.Select(new FleetRecords(player).Of);
            Assert.All(cards, card => Assert.Equal((HeroState.Out, ArmyState.Move), (card.state, card.team_state)));

            // With no hull left the guard may not be sent again, but both fleets can still be
            // called home.
            hangar.Ships.ForEach(ship => ship.SetHull(0, 100));
            Assert.False(Send(guard.Id));
            hangar.Fleets.ForEach(fleet => orders.Handle(player, new send_re_call { mission_id = fleet.Id }));
        });

        probe.Server.Advance(19);

        Assert.All(hangar.Captains, captain => Assert.Equal(HeroState.Free, hangar.StateOf(captain)));
        // Being free is not enough to be ready: the captains are home, but their ships are wrecks.
        Assert.DoesNotContain(hangar.Captains, hangar.IsReady);
        // Of the two fleets only one is still on the map; the other is gone after its return.
        probe.Server.Do(world =>
            Assert.Single(
                world.Module<StarSystems>().Things, thing => thing.OwnerId == world.Players.Single().Id && thing.Fleet is not null));
    }

    [Fact]
    public async Task Every_ship_that_leaves_burns_fuel_and_the_dock_lets_out_no_more_than_it_says()
    {
        using var probe = await Entered(ServerSettings.Playground);
        probe.Server.Do(world =>
        {
            const int Free = 3;
            var player = world.Players.Single();
            var hangar = player.Get<Hangar>();
            // A made-up fleet of captains with id 0 fills the dock up to three places. If 20 may
            // be out and 2 are, it holds 15.
            hangar.Fleets.Add(new()
            {
                Id = 1, Captains = [.. Enumerable.Repeat(0L, Trips.MostCaptainsOut(player) - Trips.CaptainsOut(player) - Free)],
            });
            // Gives the particles spent, or 0 if the order was refused. Captains already out are
            // not ready, so each call picks others. All targets are equally far away, which makes
            // the costs comparable.
            int FuelFor(int ships)
            {
                var particles = player.Info.particle;
                var isSent = world.Try(() => world.Module<MarchOrders>().Handle(player, new send_team_move
                {
                    atk_info = new()
                    {
                        hero_id_list = [.. hangar.Captains.Where(hangar.IsReady).Take(ships).Select(captain => captain.Id)],
                        map_area_id = player.Info.my_area_id, one3 = player.Info.my_x + 500, one4 = player.Info.my_y,
                    },
                }));
                return isSent ? particles - player.Info.particle : 0;
            }

            // The order of these calls matters, as they share three places: four ships are
            // refused, one leaves two places, two fill them, and one more is refused.
            Assert.Equal(0, FuelFor(Free + 1));
            var fuel = FuelFor(1);
            Assert.True(fuel > 0);
            Assert.Equal(2 * fuel, FuelFor(2));
            Assert.Equal(0, FuelFor(1));
        });
    }

    [Fact]
    public async Task Repairs_go_on_while_the_game_is_closed()
    {
        var folder = Directory.CreateTempSubdirectory();
        // The first server must be disposed before the second opens the same folder.
        using (var before = await Entered(new() { Folder = folder.FullName }))
        {
            before.Server.Do(world =>
            {
                var player = world.Players.Single();
                player.Get<Hangar>().Ships.ForEach(ship => ship.Damage = 1);
                world.Module<RepairDock>().Handle(player, new send_auto_repair { is_repair = true });
            });
        }

        using (var after = new ServerProbe(new() { Folder = folder.FullName, StartTime = ServerProbe.Noon + Calendar.Hour }))
        {
            List<Ship> ships = [];
            // The list is kept for reading after the clock has moved on by a second.
            after.Server.Do(world => ships = world.Players.Single().Get<Hangar>().Ships);
            after.Server.Advance(1);
            Assert.Equal([0, 0, 0], ships.Select(ship => ship.Damage));
        }

        folder.Delete(recursive: true);
    }

    /// <summary>
    /// The caller owns the probe and has to dispose it.
    /// </summary>
    internal static async Task<ServerProbe> Entered(ServerSettings? settings = null)
    {
        var probe = new ServerProbe(settings);
        await probe.EnterAsNewcomer();
        return probe;
    }
}
