/*
 * Checks on the server alone, without a window, which captains make up the guard as ships are sent
 * out, swapped, damaged or outclassed. A newcomer starts with three captains in the guard, and the
 * tests send orders to the modules as the client would, inside probe.Server.Do. Time moves only
 * where a test calls Advance, after the orders are given. Guard looks the fleet up anew at each
 * use, and AssertStands compares the hangar with what stands on the map.
 */
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>The fleet that waits beside the city, which the guide teaches to drag.</summary>
public sealed class GuardTests : IAsyncLifetime
{
    private const int Ada = 1, FrigateSort = 101;

    private readonly ServerProbe probe = new();
    private Player me = null!;
    private Hangar hangar = null!;

    private Fleet Guard => hangar.Fleets.Single(fleet => fleet is { IsGuard: true, CaptainState: HeroState.Free });

    private StarSystems Systems => me.World.Module<StarSystems>();

    public async ValueTask InitializeAsync()
    {
        await probe.EnterAsNewcomer();
        // Both are taken once and kept, so tests see later changes through the same objects.
        probe.Server.Do(world => (me, hangar) = (world.Players.Single(), world.Players.Single().Get<Hangar>()));
    }

    public ValueTask DisposeAsync()
    {
        probe.Dispose();
        return ValueTask.CompletedTask;
    }

    [Fact]
    public void Captains_who_left_with_a_new_fleet_stand_beside_the_city_again_when_they_are_back()
    {
        // A copy, since the guard is dissolved below and its captains are compared again at the
        // end.
        var captains = Guard.Captains.ToList();
        probe.Server.Do(_ =>
        {
            Send(captains);
            Assert.DoesNotContain(hangar.Fleets, fleet => fleet.IsGuard);
            // The sent captains are now the only fleet, and its id serves as the mission id. It is
            // called back at once, so the 30 seconds below are enough for the way home.
            me.World.Module<MarchOrders>().Handle(me, new send_re_call { mission_id = hangar.Fleets.Single().Id });
        });

        probe.Server.Advance(30);

        AssertStands(captains);
        Assert.Contains(Systems.FleetsGone, line => line.EndsWith("it has come home"));
    }

    [Fact]
    public void Captains_who_left_their_ships_join_again_with_the_next()
    {
        var captains = Guard.Captains.ToList();
        probe.Server.Do(world =>
        {
            // The ship ids are noted before the captains leave, as they are needed to pair each
            // captain with the same ship again.
            var (quarters, ships) = (world.Module<Quarters>(), captains.ConvertAll(id => hangar.FindCaptain(id)!.ShipId));
            captains.ForEach(id => quarters.Handle(me, new send_hero_out_rig { user_hero_id = id }));
            Assert.Empty(hangar.Fleets);
            foreach (var (captain, ship) in captains.Zip(ships))
            {
                quarters.Handle(me, new send_hero_update_rig { user_hero_id = captain, user_rig_id = ship });
            }
        });
        AssertStands(captains);
    }

    [Fact]
    public void Who_changes_ships_with_another_takes_over_the_places_in_the_guard_and_in_the_defence()
    {
        var (first, last) = (Guard.Captains[1], Guard.Captains[2]);
        probe.Server.Do(world =>
        {
            // The 0 in front must survive the swap, so the test covers the place in the list and
            // not just the captain.
            hangar.Defence.Captains = [0, first];
            world.Module<Quarters>().Handle(me, new send_hero_update_rig { user_hero_id = last, user_rig_id = ShipOf(first) });
        });
        // The places go with the ships: captains 1 and 2 of the guard trade positions, and the
        // defence now names the one who took over the ship.
        Assert.Equal([last, first], Guard.Captains[1..]);
        Assert.Equal([0, last], hangar.Defence.Captains);
    }

    [Fact]
    public void While_the_guard_is_out_the_next_ships_stand_in_for_it()
    {
        var (guard, best) = (Guard, Guard.Captains.ToList());
        probe.Server.Do(_ =>
        {
            var spare = AddShip(rank: 1);
            best.AddRange([AddShip(rank: 3), AddShip(rank: 3)]);
            // Six ships compete for five places. The three first ones and the two of rank 3 get
            // in, while the spare of rank 1 stays out although it was added before them.
            Assert.Equal(best.Order(), guard.Captains.Order());
            // No captains are listed, as the fleet's id says who goes.
            Send([], guard.Id);
            Assert.Equal([spare], Guard.Captains);
            me.World.Module<MarchOrders>().Handle(me, new send_re_call { mission_id = guard.Id });
        });

        probe.Server.Advance(30);

        Assert.Same(guard, Guard);
        AssertStands(best);
    }

    [Fact]
    public void Who_cannot_go_out_leaves_the_guard_to_those_who_can() => probe.Server.Do(world =>
    {
        var (captains, ships) = (Guard.Captains.ToList(), hangar.Ships);
        ships[0].Damage = 1;
        ships[1].Damage = 0.5f;
        // The first ship is fully damaged and the second goes into repair, which leaves only the
        // third able to go out.
        world.Module<RepairDock>().Handle(me, new send_repair_rig { user_rig_id = ships[1].Id });
        Assert.Equal([hangar.CaptainOf(ships[2])!.Id], Guard.Captains);

        ships[2].Damage = 1;
        // Damage was written straight into the ship, so the dock is run by hand to take notice.
        // With no sound ship left the guard holds all three captains again, not nobody.
        world.Module<RepairDock>().Update(me);
        Assert.Equal(captains.Order(), Guard.Captains.Order());
    });

    [Fact]
    public void When_a_science_changes_which_ships_are_the_strongest_they_change_places() => probe.Server.Do(world =>
    {
        const int FrigateDrill = 301, DestroyerSort = 201;
        // Set before ships are added, so the drill already counts when AddShip puts captains on
        // board. It lifts frigates of rank 1 above destroyers of rank 2, and the reset below turns
        // that round.
        me.Get<Research>().Levels[FrigateDrill] = 200;
        // Enough of both kinds are added for either to fill the guard alone, so a mixed guard
        // would be a wrong choice and not a shortage.
        for (var ships = 0; ships < Fleet.Size; ships++)
        {
            var captain = hangar.Add(Captain.Roll(hero_config.GetList().First(row => row.RigTypeId == RigType.Destroyer), world.Random));
            captain.ShipId = hangar.Add(new Ship { RigId = rig_config.Of(DestroyerSort, 2)!.Id }).Id;
            AddShip(rank: 1);
        }

        bool IsFrigate(long captain) => rig_config.GetObj(hangar.FindShip(ShipOf(captain))!.RigId).RigTypeId == RigType.Frigate;
        Assert.All(Guard.Captains, captain => Assert.True(IsFrigate(captain)));
        me.Info.money = 1_000_000;
        world.Module<BattleSciences>().Handle(me, new send_reset_science());
        Assert.All(Guard.Captains, captain => Assert.False(IsFrigate(captain)));
    });

    [Fact]
    public void For_a_chosen_defender_who_is_away_the_strongest_at_home_steps_in() => probe.Server.Do(_ =>
    {
        var (first, second, third) = (Guard.Captains[0], Guard.Captains[1], Guard.Captains[2]);
        hangar.Defence.Captains = [first, second];
        Send([first]);
        // The third captain takes the exact place of the first, and the second stays where he was
        // chosen.
        Assert.Equal([third, second], Fleets.DefendersOf(me).Captains);
    });

    [Fact]
    public void A_fleet_that_is_too_small_for_the_gate_warden_is_not_let_go_by_a_drag_either() => probe.Server.Do(_ =>
    {
        var warden = Systems.Of(me.Info.my_area_id).Find(thing => thing.ResId == MapResId.GateWarden)!;
        // The target travels in the general fields: its area in map_area_id and its id in one2.
        // The guard has three ships, so the order is refused for want of five.
        var order = new proto_team_atk { team_id = Guard.Id, map_area_id = warden.Area, one2 = warden.Id };
        var refusal = Assert.Throws<Refusal>(
            () => me.World.Module<MarchOrders>().Handle(me, new send_team_atk_map_goods { atk_info = order }));
        Assert.Equal(Say.FiveShips, refusal.Text);
    });

    /// <summary>Older versions could lose it for ever.</summary>
    [Fact]
    public void A_save_without_a_guard_gets_one()
    {
        var captains = Guard.Captains.ToList();
        probe.Server.Do(world =>
        {
            // Takes the guard off the map behind the hangar's back, then Strays.Start has to bring
            // it back with the same captains.
            Systems.Remove(world.Module<FleetFinder>().OnMap(me, Guard.Id)!, "an older version has lost it");
            world.Module<Strays>().Start();
        });
        AssertStands(captains);
    }

    private long ShipOf(long captain) => hangar.FindCaptain(captain)!.ShipId;

    /// <summary>With a new captain on board.</summary>
    private long AddShip(int rank)
    {
        // The captain boards through the Quarters order and not by setting ShipId, so the guard is
        // chosen again. The id returned is the captain's, not the ship's.
        var ship = hangar.Add(new Ship { RigId = rig_config.Of(FrigateSort, rank)!.Id });
        var captain = hangar.Add(Captain.Roll(hero_config.GetObj(Ada), me.World.Random));
        me.World.Module<Quarters>().Handle(me, new send_hero_update_rig { user_hero_id = captain.Id, user_rig_id = ship.Id });
        return captain.Id;
    }

    /// <summary>
    /// With fleet 0 the listed captains leave as a new fleet, otherwise the named one moves. The
    /// goal lies 500 to the side of the city at the same height. Call it from inside Server.Do, as
    /// it doesn't enter the server itself.
    /// </summary>
    private void Send(List<long> captains, long fleet = 0) => me.World.Module<MarchOrders>().Handle(me, new send_team_move
    {
        atk_info = new()
        {
            team_id = fleet, hero_id_list = captains, map_area_id = me.Info.my_area_id, one3 = me.Info.my_x + 500, one4 = me.Info.my_y,
        },
    });

    /// <summary>On the map, beside the city, and with these captains only.</summary>
    private void AssertStands(List<long> captains) => probe.Server.Do(world =>
    {
        // Order doesn't matter here, so both sides are sorted. The method enters the server itself
        // and is called outside Do.
        Assert.Equal(captains.Order(), Guard.Captains.Order());
        Assert.Single(hangar.Fleets);
        var thing = Systems.Of(me.Info.my_area_id).Single(thing => thing.OwnerId == me.Id && MapItemSort.IsFleet(thing.Sort));
        Assert.Equal((Guard.Id, MapItemSort.StandArmy, captains.Count), (thing.Id, thing.Sort, thing.SeenBy(me).team_info!.rig_list.Count));
        // Only x is measured: the fleet may not stand on the city's own x, nor more than 300 from
        // it.
        Assert.InRange(Math.Abs(thing.X - me.Info.my_x), 1, 300);
    });
}
