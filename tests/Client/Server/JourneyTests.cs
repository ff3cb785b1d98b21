/*
 * Follows fleets whose home, target or orders change while they are under way. Each test gets its
 * own probe with one player, me, who has entered before the test begins. Send gives an order
 * through the handlers, as a client would, and the fleet then flies while Wait or Server.Advance
 * moves the clock. Arrive skips orders and flight and sets a fleet to work at its target at once,
 * which suits tests about what happens on arrival. Raid builds on Arrive to start a battle by an
 * outsider.
 */
using System.Numerics;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>What becomes of fleets when their city or their target is no longer where it was.</summary>
public sealed class JourneyTests : IAsyncLifetime
{
    /// <summary>
    /// Patience serves twice: as the longest Wait, in seconds, and as the length of a shield, so
    /// that no shield ends while a test still waits for a fleet to meet it.
    /// </summary>
    private const int LowHarbour = 3, Patience = 20 * Calendar.Minute;

    private readonly ServerProbe probe = new(ServerSettings.Playground);
    private Player me = null!;

    /// <summary>
    /// Read through me each time, so it is usable only after InitializeAsync has set the player.
    /// </summary>
    private World World => me.World;

    private Hangar Hangar => me.Get<Hangar>();

    public async ValueTask InitializeAsync()
    {
        await probe.EnterAsNewcomer();
        probe.Server.Do(world => me = world.Players.Single());
    }

    public ValueTask DisposeAsync()
    {
        probe.Dispose();
        return ValueTask.CompletedTask;
    }

    [Theory]
    [InlineData(MapItemSort.Metal, ArmyState.Mine)]
    [InlineData(MapItemSort.NPC, ArmyState.Battle)]
    public void Whatever_a_fleet_does_it_comes_along_when_the_city_jumps(short target, sbyte state)
    {
        var fleet = Send(world => world.Module<StarSystems>().Of(me.Info.my_area_id).Last(thing => thing.Sort == target));
        Wait(() => fleet.State == state);
        probe.Server.Do(world => world.Module<Cities>().Resettle(me, LowHarbour));
        // Either the fleet has left the map or it is in no battle. In both cases its captain must
        // be free, without any order to come home.
        Wait(() => World.Module<FleetFinder>().OnMap(me, fleet.Id) is null or { BattleId: 0 });
        Assert.Equal(HeroState.Free, Hangar.StateOf(Hangar.FindCaptain(fleet.Captains[0])!));
    }

    [Theory]
    [InlineData(Say.FleetTargetGone)]
    [InlineData(Say.FleetMeetsShield)]
    [InlineData(Say.FleetMeetsLeague)]
    public async Task Who_comes_in_vain_says_why(int reason)
    {
        var city = EnemyCity();
        var fleet = Send(_ => city);
        // The fleet is already flying here, so the obstacle must be noticed on arrival and not
        // when the order is given.
        probe.Server.Do(world =>
        {
            var owner = world.Find(city.OwnerId)!;
            if (reason == Say.FleetTargetGone)
            {
                // The owner gets money because the move is paid for with it.
                owner.Info.money = 10_000;
                world.Module<Cities>().Handle(owner, new send_move_user_city_paymoney
                {
                    is_money = true, map_area_id = city.Area, x = 1000, y = 1000,
                });
            }
            else if (reason == Say.FleetMeetsShield)
            {
                world.Module<Shields>().Protect(city, Patience);
            }
            else
            {
                // The player leaves the old league before joining the owner's. EnemyCity picks
                // only owners with a league, so Of gives one here.
                world.Module<Leagues>().Leave(me);
                world.Module<Leagues>().Join(me, world.Module<Leagues>().Of(owner)!);
            }
        });
        Wait(() => fleet.State == ArmyState.Back);
        // Other messages may come first, so this reads on until the expected reason turns up.
        while ((await probe.Next<recv_show_message>()).language_id != reason)
        {
        }
    }

    [Fact]
    public void A_shield_keeps_attackers_out_of_the_battle_that_goes_on_under_it_and_lets_help_in() => probe.Server.Do(world =>
    {
        var city = EnemyCity();
        var owner = world.Find(city.OwnerId)!;
        // The battle has to begin before the shield goes up, since Raid itself needs an attack
        // that succeeds.
        Raid(city, owner);
        world.Module<Shields>().Protect(city, Patience);
        var order = new send_team_add_battle { atk_info = new() { map_area_id = city.Area, one2 = city.BattleId } };
        // The order names no captains and is still refused because of the shield, so the text is
        // compared and not just the type.
        Assert.Equal(Say.CityShielded, Assert.Throws<Refusal>(() => world.Module<MarchOrders>().Handle(me, order)).Text);
        // An attacker who is already there gets no battle, while the ally below joins the one
        // under way.
        Assert.Equal(0, Arrive(me, city).BattleId);

        var friend = world.Commanders.First(one => one != owner && MapBattles.AreAllies(one, owner) && one.Get<Hangar>().Fleets.Count == 0);
        Assert.Equal(city.BattleId, Arrive(friend, city).BattleId);
    });

    [Fact]
    public void An_agreement_spares_a_gatherer_and_a_building_also_from_who_has_set_out_before()
    {
        probe.Server.Do(world =>
        {
            var (leagues, systems) = (world.Module<Leagues>(), world.Module<StarSystems>());
            var friend = leagues.All.First(league => league != leagues.Of(me));
            // A member without fleets is taken, so that the work found below can only be that of
            // the fleet sent here.
            var miner = leagues.MembersOf(friend).First(member => member.Get<Hangar>().Fleets.Count == 0);
            leagues.Accept(leagues.Offer(leagues.Of(me)!, friend, [LeagueAgreements.SpareFields, LeagueAgreements.SparePlanets]));

            var field = systems.Of(me.Info.my_area_id).First(thing => MapItemSort.IsField(thing.Sort));
            Arrive(miner, field);
            var mine = world.Module<Mines>().WorkAt(field).Single(work => work.Fleet.OwnerId == miner.Id);
            // The stranger, who has no agreement, gets a battle over the same field and gatherer.
            // This shows that the 0 on the next line comes from the agreement.
            Raid(field, miner, mine.Fleet.Id);
            Assert.Equal(0, Arrive(me, field, mine.Fleet.Id).BattleId);

            var planet = friend.Holdings.First(holding => holding.Sort == MapItemSort.Planet);
            var work = systems.Of(planet_config.GetObj(planet.Id).Map_Area_Id).First(Works.IsWork);
            Assert.Equal(0, Arrive(me, work).BattleId);
        });
    }

    [Fact]
    public void A_fleet_with_a_new_order_does_not_arrive_when_its_old_flight_would_have_ended()
    {
        var fleet = Send(world => world.Module<StarSystems>().Of(me.Info.my_area_id).First(thing => thing.Sort == MapItemSort.NPC));
        var thing = World.Module<FleetFinder>().OnMap(me, fleet.Id)!;
        var end = thing.Way!.Ends;
        // The new target lies at least 11,000 away on the x axis, whichever half the fleet is in,
        // so this flight ends well after the old one.
        probe.Server.Do(world => world.Module<MarchOrders>().Handle(me, new send_team_move
        {
            atk_info = new() { team_id = fleet.Id, one3 = thing.X < 12_000 ? 24_000 : 1_000, one4 = thing.Y },
        }));
        Assert.True(thing.Way.Ends > end + 10);

        // Stops five seconds after the old end and, by the check above, more than five before the
        // new one. An arrival left over from the first order would show as another state.
        probe.Server.Advance(end + 5 - World.Clock.Now);
        Assert.Equal(ArmyState.Move, fleet.State);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_fleet_finds_a_city_that_has_flown_on(bool isOwn)
    {
        var city = isOwn ? World.Module<StarSystems>().CityOf(me)! : EnemyCity();
        var fleet = Send(world => isOwn ? world.Module<StarSystems>().Of(city.Area).Last(thing => thing.Sort == MapItemSort.NPC) : city);
        // The fleet must be on its way before the city moves.
        probe.Server.Advance(10);
        probe.Server.Do(world =>
        {
            var owner = world.Find(city.OwnerId)!;
            owner.Info.particle = 1_000_000;
            world.Module<Cities>().Handle(owner, new send_map_ui_move_user_city { map_area_id = city.Area, x = 1000, y = 1000 });
            // For the player's own city the recall comes after the move, so the way home has to
            // lead to the new place.
            if (isOwn)
            {
                world.Module<MarchOrders>().Handle(me, new send_re_call { mission_id = fleet.Id });
            }
        });

        var last = Vector2.Zero;
        Wait(() =>
        {
            // The wait ends when the fleet is off the map, in battle or at its post. Until then
            // each second notes its place, so last holds the final one before the arrival.
            if (World.Module<FleetFinder>().OnMap(me, fleet.Id) is not { BattleId: 0, Fleet.IsAtPost: false } thing)
            {
                return true;
            }

            last = World.Module<Marches>().PlaceOf(thing);
            return false;
        });
        // The last place was noted up to a second before the arrival, hence the margin of 600.
        Assert.InRange(Vector2.Distance(last, World.Module<Marches>().PlaceOf(city)), 0, 600);
    }

    /// <summary>A stranger to both sides attacks.</summary>
    private void Raid(MapThing target, Player owner, long gatherer = 0)
    {
        // The raider is allied to neither side and has no fleets, so all its ships are at hand and
        // me is not drawn in as a friend.
        var raider = World.Commanders.First(one =>
            !MapBattles.AreAllies(one, owner) && !MapBattles.AreAllies(one, me) && one.Get<Hangar>().Fleets.Count == 0);
        // Makes sure that there is a battle, as the tests that call this would prove nothing
        // without one.
        Assert.NotEqual(0, Arrive(raider, target, gatherer).BattleId);
    }

    /// <summary>A player's best ships have come to do there what they can.</summary>
    private MapThing Arrive(Player player, MapThing target, long ousts = 0)
    {
        var fleet = World.Module<Fleets>().SendOut(player, Fleets.Strongest(player, player.Get<Hangar>().IsReady));
        // Must be set before Begin, which acts on the fleet at once. With 0 no particular gatherer
        // is to be driven out.
        fleet.Journey = new() { Ousts = ousts };
        var thing = World.Module<Marches>().ThingOf(player, fleet, target);
        World.Module<FleetActions>().Begin(thing, target);
        return thing;
    }

    /// <summary>
    /// The city must be open to attack now and its owner in a league, because callers raise the
    /// shield or join that league themselves. First throws if the area has no such city.
    /// </summary>
    private MapThing EnemyCity() => World.Module<StarSystems>().Of(me.Info.my_area_id).First(thing =>
        thing.Sort == MapItemSort.City && World.Find(thing.OwnerId) is { } owner && !MapBattles.AreAllies(me, owner)
        && !World.Module<Shields>().Protects(thing) && World.Module<Leagues>().Of(owner) is not null);

    private Fleet Send(Func<World, MapThing> target)
    {
        Fleet fleet = null!;
        probe.Server.Do(world =>
        {
            var thing = target(world);
            var order = new proto_team_atk
            {
                hero_id_list = Fleets.Strongest(me, Hangar.IsReady).Captains, formation_id = 1, map_area_id = thing.Area, one2 = thing.Id,
            };
            if (thing.Sort == MapItemSort.City)
            {
                world.Module<MarchOrders>().Handle(me, new send_team_atk_city { atk_info = order });
            }
            else
            {
                world.Module<MarchOrders>().Handle(me, new send_team_atk_map_goods { atk_info = order });
            }

            // The handler's answer is not used, so the new fleet is recognised by its captains, in
            // the same order, and by being out.
            fleet = Hangar.Fleets.Single(one => one.Captains.SequenceEqual(order.hero_id_list) && one.CaptainState == HeroState.Out);
        });
        return fleet;
    }

    private void Wait(Func<bool> isSo)
    {
        // The condition is checked before any time passes and then after every second, which
        // callers that note something in it rely on.
        for (var seconds = 0; !isSo(); seconds++)
        {
            Assert.True(seconds < Patience);
            probe.Server.Advance(1);
        }
    }
}
