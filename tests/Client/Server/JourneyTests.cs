using System.Numerics;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>What becomes of fleets when their city or their target is no longer where it was.</summary>
public sealed class JourneyTests : IAsyncLifetime
{
    private const int LowHarbour = 3, Patience = 20 * Calendar.Minute;

    private readonly ServerProbe probe = new(ServerSettings.Playground);
    private Player me = null!;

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
        probe.Server.Do(world =>
        {
            var owner = world.Find(city.OwnerId)!;
            if (reason == Say.FleetTargetGone)
            {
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
                world.Module<Leagues>().Leave(me);
                world.Module<Leagues>().Join(me, world.Module<Leagues>().Of(owner)!);
            }
        });
        Wait(() => fleet.State == ArmyState.Back);
        while ((await probe.Next<recv_show_message>()).language_id != reason)
        {
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_fleet_finds_a_city_that_has_flown_on(bool isOwn)
    {
        var city = isOwn ? World.Module<StarSystems>().CityOf(me)! : EnemyCity();
        var fleet = Send(world => isOwn ? world.Module<StarSystems>().Of(city.Area).Last(thing => thing.Sort == MapItemSort.NPC) : city);
        probe.Server.Advance(10);
        probe.Server.Do(world =>
        {
            var owner = world.Find(city.OwnerId)!;
            owner.Info.particle = 1_000_000;
            world.Module<Cities>().Handle(owner, new send_map_ui_move_user_city { map_area_id = city.Area, x = 1000, y = 1000 });
            if (isOwn)
            {
                world.Module<MarchOrders>().Handle(me, new send_re_call { mission_id = fleet.Id });
            }
        });

        var last = Vector2.Zero;
        Wait(() =>
        {
            if (World.Module<FleetFinder>().OnMap(me, fleet.Id) is not { BattleId: 0, Fleet.IsAtPost: false } thing)
            {
                return true;
            }

            last = World.Module<Marches>().PlaceOf(thing);
            return false;
        });
        Assert.InRange(Vector2.Distance(last, World.Module<Marches>().PlaceOf(city)), 0, 600);
    }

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

            fleet = Hangar.Fleets.Single(one => one.Captains.SequenceEqual(order.hero_id_list) && one.CaptainState == HeroState.Out);
        });
        return fleet;
    }

    private void Wait(Func<bool> isSo)
    {
        for (var seconds = 0; !isSo(); seconds++)
        {
            Assert.True(seconds < Patience);
            probe.Server.Advance(1);
        }
    }
}
