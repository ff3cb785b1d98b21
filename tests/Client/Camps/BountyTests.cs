/*
 * Checks on the server alone, without clicking through windows, whom the camps offer as outlaws
 * and how much room other cities leave around the player's own. The tests enter the game, settle
 * the player in a system and then call the handlers inside Probe.Server.Do. Level and home have to
 * be set before the outlaws are asked for, because the expected power and travel time are measured
 * from them.
 */
using System.Numerics;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>Whom the camps put a price on, for those who live far from the beginners.</summary>
public sealed class BountyTests : MapBattleErrand
{
    private const int Longwall = 4, Candlemere = 8, Verge = 15;

    /// <summary>
    /// The last number is the least power an outlaw may have, in percent of the player's; it is 50
    /// unless a case names another, as level 8 in Longwall does with 35.
    /// </summary>
    [Theory]
    [InlineData(5, Longwall)]
    [InlineData(5, Verge)]
    [InlineData(13, Candlemere)]
    [InlineData(13, Longwall)]
    [InlineData(8, Longwall, 35)]
    public async Task Each_camp_names_somebody_who_is_worth_a_fight_and_lives_within_ten_minutes(
        int level, int home, int leastPercent = 50)
    {
        await Enter();
        Probe.Server.Do(_ =>
        {
            Estate.Raise(Me, level);
            World.Module<Cities>().Resettle(Me, home);
            var (power, fleet) = (Towns.MeasureOf(Me), Fleets.Strongest(Me));
            var bounties = World.Module<Wanted>().Handle(Me, new send_get_world_camp_user_reward()).user_list;
            Assert.Equal(3, bounties.Count);
            foreach (var outlaw in bounties.Select(bounty => World.Find(bounty.user_info!.user_id)!))
            {
                var there = new Journey
                {
                    Area = outlaw.Info.my_area_id, X = outlaw.Info.my_x, Y = outlaw.Info.my_y,
                    Road = Roads.Find(home, outlaw.Info.my_area_id)!,
                };
                // With a power of 1000 and the usual 50 percent, an outlaw must take between 500
                // and 1000 to beat: never more than the player has.
                Assert.InRange(MapBattles.PowerToTake(outlaw), power * leastPercent / 100, power);
                // The march is measured with the player's strongest fleet from his own city, and
                // 600 seconds are the ten minutes of the test's name.
                Assert.InRange(
                    World.Module<Marches>().Measure(Me, fleet, home, new Vector2(Me.Info.my_x, Me.Info.my_y), there).Seconds, 0, 600);
            }
        });
    }

    [Fact]
    public async Task Outlaws_who_come_near_leave_room_around_the_players_city()
    {
        await Enter();
        Probe.Server.Do(_ =>
        {
            World.Module<Cities>().Resettle(Me, Longwall);
            // Asking again at rising levels lets outlaws of different strength come to the same
            // system, so the distance is checked against all who gathered there.
            foreach (var level in (int[])[5, 6, 8, 9, 13, 17])
            {
                Estate.Raise(Me, level);
                World.Module<Wanted>().Handle(Me, new send_get_world_camp_user_reward());
            }

            var cities = World.Module<StarSystems>().Of(Longwall).Where(thing => thing.Sort == MapItemSort.City && thing.OwnerId != Me.Id);
            Assert.All(cities, city => Assert.True(
                Vector2.Distance(new(city.X, city.Y), new(Me.Info.my_x, Me.Info.my_y)) > 250, $"{city.X}, {city.Y} is too near"));
        });
    }

    [Fact]
    public async Task Cities_that_lie_over_the_players_own_make_room_once_unless_he_attacks_them()
    {
        await Enter();
        Probe.Server.Do(_ =>
        {
            World.Module<Cities>().Resettle(Me, Longwall);
            var own = Systems.CityOf(Me)!;
            var others = Systems.Of(Longwall).Where(thing => thing.Sort == MapItemSort.City && thing != own).Take(3).ToList();
            // Puts three cities 20 units beside the player's own, far inside the 250 that are to
            // stay free.
            foreach (var city in others)
            {
                city.X = own.X + 20;
                city.Y = own.Y;
            }

            // The order must be given before OnFirstEnter, which has to spare the city that is
            // under attack.
            Orders.Handle(Me, new send_team_atk_city { atk_info = Order(Guard, others[0].Id) });

            World.Module<Cities>().OnFirstEnter(Me);
            // True means that a city still lies too near: the attacked one stayed where it was,
            // the other two were moved.
            Assert.Equal([true, false, false], others.ConvertAll(city => Vector2.Distance(new(city.X, city.Y), new(own.X, own.Y)) < 250));
        });
    }
}
