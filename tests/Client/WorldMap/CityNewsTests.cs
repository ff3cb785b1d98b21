/*
 * Checks that an open map keeps up with the cities on it. Each test first calls StartOnMap with a
 * driver of its own, then lets something happen on the server and compares the client's map items
 * with what the server holds. The map is not reopened in between, so a change can show only if the
 * news of it reaches the client.
 */
using Voidrim.Driver;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>A city on the map is what its owner makes of it, at any moment.</summary>
public sealed class CityNewsTests : MapErrand
{
    [Fact]
    public void Who_has_spied_on_a_city_sees_it_weaker_while_its_fleet_is_out_and_strong_again_when_that_comes_home()
    {
        StartOnMap(GameDriver.InPlayground());
        var (city, owner) = OnServer(me =>
        {
            // The neighbour must have no fleet out. The strength read first is then the full one,
            // and Fleets[0] below is surely the fleet sent here.
            var neighbour = me.World.Module<Commanders>().In(me.Info.my_area_id).First(other => other.Get<Hangar>().Fleets.Count == 0);
            var home = me.World.Module<StarSystems>().CityOf(neighbour)!;
            // With is_money set, the price is agreed to at once and no question comes back.
            me.World.Module<Spies>().Handle(me, new send_map_ui_probe { id = home.Id, map_sort_id = home.Sort, is_money = true });
            return (home, neighbour);
        });
        int Shown() => Map.Instance!.selectMapItem(city.Id, MapItemSort.City)!.dataVo.power;
        var strong = Shown();
        // With a power of 0 the city could never be seen to grow weaker below.
        Assert.True(strong > 0);
        Choose(city);
        Click($"{Ring}/attackArmyBt");

        // The owner sends the fleet to a point 200 units beside the city, just to have it away
        // from home.
        OnServer(me => me.World.Module<MarchOrders>().Handle(owner, new send_team_move
        {
            atk_info = new()
            {
                hero_id_list = Raiders.FleetOf(owner).Captains, formation_id = 1, map_area_id = city.Area,
                one3 = city.X + 200, one4 = city.Y,
            },
        }));
        Driver.WaitUntil(() => Shown() < strong, "the city to be weaker", 3);
        // The attack window was opened before the fleet left, so its figure has to follow too.
        Assert.Equal(Figures.Short(Shown()), Driver.Text($"{Trip}/targetPowerLab"));
        OnServer(_ => owner.World.Module<MarchOrders>().Handle(owner, new send_re_call { mission_id = owner.Get<Hangar>().Fleets[0].Id }));
        Driver.WaitUntil(() => OnServer(_ => owner.Get<Hangar>().Fleets.Count == 0), "the fleet to come home", 30);
        Driver.WaitUntil(() => Shown() == strong, "the city to be strong again", 3);
    }

    [Fact]
    public void Ones_own_city_shows_its_new_level_as_soon_as_the_command_centre_has_risen()
    {
        StartOnMap(GameDriver.InGame());
        var level = Map.Instance!.myCity!.dataVo.lv;
        Net.send(new send_build_up { build_id = BuildId.Core });
        Driver.Run(0.5);
        var work = OnServer(me => me.Get<CityState>().Buildings.Find(building => building.Id == BuildId.Core)!.Work!);
        // Runs for the time the work still needs and half a second more, for the news to arrive:
        // 10 seconds left make 10.5.
        Driver.Run(work.Ends - Driver.Server.Clock.Now + 0.5);
        Assert.Equal(level + 1, Map.Instance.myCity.dataVo.lv);
    }

    [Fact]
    public void A_newcomers_city_and_all_that_has_made_room_for_it_are_where_the_neighbours_see_them()
    {
        StartOnMap(GameDriver.InGame());
        using var other = new SecondClient(Driver);
        Driver.Run(2);
        var there = OnServer(me => me.World.Module<StarSystems>().Of(me.Info.my_area_id)
            .FindAll(thing => thing.Way is null).ConvertAll(thing => (thing.Id, thing.Sort, thing.X, thing.Y)));
        // Only one direction is checked: what the server has must be on the client at the same
        // place, while the client may hold more. Things with a Way are left out.
        Assert.Empty(there.Except(Common.mapDataVo!.map_list.Select(shown => (shown.id, shown.sort_id, shown.x, shown.y))));
        Assert.Contains(Common.mapDataVo.map_list, shown => shown.user_id == other.Info.user_id && shown.sort_id == MapItemSort.City);
    }
}
