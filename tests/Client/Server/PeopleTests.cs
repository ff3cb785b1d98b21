/*
 * Checks the computer-run commanders and their leagues: that the map, cards, rankings, scouts and
 * battles agree about them, that they grow and fly, and that leagues and weeks keep their rules.
 * Most tests enter through FleetTests.Entered and compare answers of several modules inside one
 * Server.Do, so that no time passes between them. MapOf gives the map as the player sees it.
 * Census starts a server of its own and lists the commanders, so that worlds of different seeds,
 * folders and days can be compared.
 */
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

public sealed class PeopleTests : IDisposable
{
    /// <summary>
    /// Used by the test of the seed, whose worlds must outlive the server that made them.
    /// </summary>
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory();

    public void Dispose() => folder.Delete(recursive: true);

    [Fact]
    public async Task A_commander_is_the_same_on_the_map_in_the_league_and_on_the_card()
    {
        using var probe = await FleetTests.Entered();
        probe.Server.Do(world =>
        {
            var (player, leagues) = (world.Players.Single(), world.Module<Leagues>());
            // Sets the client's static player before the client's IncClass helpers are called
            // below.
            Common.userVo = player.Info;
            var things = map_area_config.GetList().SelectMany(area => MapOf(world, area.Id)).ToList();
            // ToDictionary throws on a repeated key, so a person with two cities fails here, and
            // the next line finds those with none.
            var cities = things.Where(thing => thing.sort_id == MapItemSort.City).ToDictionary(city => city.user_id);
            Assert.Equal(world.Everybody.Select(one => one.Id).Order(), cities.Keys.Order());
            // The player and 200 commanders make 201, so no two people share a name.
            Assert.Equal(201, cities.Values.Select(city => IncClass.getUserName(city.short_user_name)).Distinct().Count());
            foreach (var commander in world.Commanders)
            {
                var (city, info, records) = (cities[commander.Id], commander.Info, new FleetRecords(commander));
                Assert.Equal((info.my_user_name, info.my_x, info.my_y), (IncClass.getUserName(city.short_user_name), city.x, city.y));
                Assert.Equal(commander.Get<Hangar>().Ships.Sum(ship => records.Of(ship).power), info.fire_power);
                // SingleOrDefault throws if two leagues count the same commander as a member. One
                // without a league must show an empty name.
                Assert.Equal(leagues.All.SingleOrDefault(league => league.Find(commander.Id) is not null)?.Name ?? "",
                    IncClass.getGuildName(city.short_guild_info));
                // The result is not used. The test fails if picking the commander's own strongest
                // captains throws.
                Fleets.Pick(commander, Fleets.Strongest(commander).Captains, 1);
            }

            Assert.Equal(8, leagues.All.Count);
            // Both values must occur among the leagues, and no other.
            Assert.Equal([0, 1], leagues.All.Select(league => (int)LeagueRecords.Of(league, player).condition).Distinct().Order());
            Assert.InRange(world.Commanders.Count(commander => leagues.Of(commander) is null), 20, 60);
            // DistinctBy counts a thing once even if the maps of two areas list it. Ids up to
            // NobodysLeague mean that no player's or commander's league holds it.
            Assert.Equal(leagues.All.Sum(league => league.Holdings.Count), things.DistinctBy(thing => thing.id).Count(thing =>
                thing.sort_id is MapItemSort.Planet or MapItemSort.StarGate
                    && thing.short_guild_info.guild_id > guild_config.NobodysLeague));
            // The commanders must spread widely around a new player: somebody weaker, and somebody
            // more than 15 times as strong.
            Assert.Contains(world.Commanders, commander => commander.Info.fire_power < player.Info.fire_power);
            Assert.Contains(world.Commanders, commander => commander.Info.fire_power > 15 * player.Info.fire_power);
        });
    }

    [Fact]
    public async Task A_commander_has_a_face_that_suits_the_name()
    {
        using var probe = await FleetTests.Entered();
        probe.Server.Do(world =>
        {
            // Portraits of men have odd numbers.
            var faces = world.Commanders.ToLookup(one => one.Info.my_user_name.Split(' ')[0], one => int.Parse(one.Info.user_pic) % 2);
            string[] men = ["Diego", "Luca", "Omar", "Sven"], women = ["Anouk", "Farah", "Mira", "Vera"];
            Assert.Equal([1], men.SelectMany(name => faces[name]).Distinct());
            Assert.Equal([0], women.SelectMany(name => faces[name]).Distinct());
        });
    }

    [Fact]
    public async Task Rankings_search_spies_and_the_battle_tell_the_same_of_a_commander_who_has_grown()
    {
        using var probe = await FleetTests.Entered();
        probe.Server.Do(world => world.Players.Single().Give(GoodsSort.Item, GoodsIdEum.Detect, 60));
        probe.Server.Cut();
        probe.Server.Advance(Calendar.Day);
        probe.Server.Do(world =>
        {
            var (player, rankings) = (world.Players.Single(), world.Module<Rankings>());
            var powers = rankings.Handle(player, new send_get_rank_info()).user_list.ToDictionary(entry => entry.user_id);
            // Each ranked commander is looked up on the map, by search, by spying and in battle
            // form, and the answers are compared with the ranking and with one another.
            foreach (var entry in rankings.Handle(player, new send_get_team_power_rank_list()).user_list)
            {
                var (owner, name) = (world.Find(entry.user_id)!, entry.short_user_name.user_name);
                var city = MapOf(world, owner.Info.my_area_id)
                    .Single(thing => thing.sort_id == MapItemSort.City && thing.user_id == owner.Id);
                var card = world.Module<Friends>()
                    .Handle(player, new send_search_user_list { name = name }).user_list.Single(one => one.user_id == owner.Id);
                Assert.Equal((name, card.user_pic, card.short_guild_info.guild_id),
                    (city.short_user_name.user_name, city.user_pic, city.short_guild_info.guild_id));
                // The map gives 0 as the power of a city, whereas the ranking gives the true
                // figure.
                Assert.Equal((0, owner.Info.fire_power), (city.power, powers[owner.Id].value));

                // The same request goes out three times before the scouts are asked. The counter
                // is no part of it.
                for (var level = 0; level < 3; level++)
                {
                    world.Module<Spies>().Handle(player, new send_map_ui_probe { id = city.id, map_sort_id = MapItemSort.City });
                }

                var spied = world.Module<Scouts>().Handle(player, new() { id = city.id, map_sort_id = city.sort_id });
                var ships = spied.user_list.Single().hero_list;
                // Two separate sums: the scouts tell the power of the city's defenders in the
                // field, while the ranking's value is the total of the ships it lists.
                Assert.Equal(
                    (FieldPower.Of(MapBattles.DefendersOfCity(owner)), entry.value),
                    (spied.fire_power, entry.hero_list.Sum(captain => captain.user_rig_info!.power)));
                // Sequences are compared, so the ships must also stand in the same order.
                Assert.Equal(entry.hero_list.Select(captain => captain.user_rig_info!.rig_id), ships.Select(ship => ship.rig_id));
                Assert.Equal(
                    FightFleets.Of(owner, Fleets.DefendersOf(owner), Side.Defenders).Ships.Select(ship => (ship.Stats.RigId, ship.Hull)),
                    ships.Select(ship => (ship.rig_id, ship.now_hp)));
            }
        });
    }

    [Fact]
    public async Task Commanders_fly_their_own_ships_where_somebody_looks_and_come_home()
    {
        using var probe = await FleetTests.Entered();
        // The answer is thrown away. What counts is that the player has looked at area 1, since
        // commanders fly where somebody looks.
        probe.Server.Do(world => MapOf(world, 1));
        probe.Server.Advance(45);
        // Declared outside, because the fleet found in one visit to the world is sought again in a
        // later one.
        long id = 0;
        probe.Server.Do(world =>
        {
            // Takes something on the map that has a team and belongs to a commander, not to the
            // player.
            var thing = MapOf(world, 1).First(thing => thing.team_info is not null && world.Find(thing.user_id) is { IsCommander: true });
            id = thing.id;
            var owner = world.Find(thing.user_id)!;
            var ships = new FleetRecords(owner).ShipsOf(owner.Get<Hangar>().FindFleet(thing.id)!);
            var spied = world.Module<Scouts>().Handle(world.Players.Single(), new() { id = thing.id, map_sort_id = thing.sort_id });
            Assert.Equal(ships.Select(ship => ship.rig_id), thing.team_info!.rig_list.Select(ship => ship.rig_id));
            Assert.Equal(ships.Select(ship => ship.power), spied.user_list.Single().hero_list.Select(ship => ship.power));
        });

        probe.Server.Advance(300);

        // After 300 seconds more no commander may have a fleet under that id, so it has come home
        // and been dissolved.
        probe.Server.Do(world => Assert.All(world.Commanders, commander => Assert.Null(commander.Get<Hangar>().FindFleet(id))));
    }

    [Fact]
    public void The_seed_makes_the_people_who_are_saved_and_grow_while_the_game_is_closed()
    {
        // The first census leaves a world in the folder. A world without a folder but with the
        // same seed must equal it, and seed 2 must differ. Seed 2 with the folder gives the first
        // people again, as the save goes before the seed.
        var first = Census(new() { Folder = folder.FullName });
        Assert.Equal(first, Census(new()));
        Assert.NotEqual(first, Census(new() { Seed = 2 }));
        Assert.Equal(first, Census(new() { Folder = folder.FullName, Seed = 2 }));

        var later = Census(new() { Folder = folder.FullName }, days: 30);

        Assert.Equal(first.Select(one => one.Who), later.Select(one => one.Who));
        // Zip pairs by position, which the line above has just shown to be the same people.
        Assert.All(first.Zip(later), pair => Assert.True(pair.Second.Power >= pair.First.Power));
        // Growth must reach a fair part of the people but not all: between 50 and 150 of them.
        Assert.InRange(first.Zip(later).Count(pair => pair.Second.Power > pair.First.Power), 50, 150);
        // Loading once more at the same moment must add no growth, or each start of the game would
        // make commanders stronger.
        Assert.Equal(later, Census(new() { Folder = folder.FullName }, days: 30));
    }

    [Fact]
    public async Task A_league_has_one_head_until_its_last_member_goes_and_frees_what_it_held()
    {
        using var probe = await FleetTests.Entered();
        probe.Server.Do(world =>
        {
            var (player, leagues) = (world.Players.Single(), world.Module<Leagues>());
            var (league, expel) = (leagues.All[1], 6);
            var planet = league.Holdings.First(holding => holding.Sort == MapItemSort.Planet);
            leagues.Join(player, league);
            // Whoever is in a league cannot join a second, and a plain member lacks the right that
            // expel stands for.
            Assert.False(world.Try(() => leagues.Join(player, leagues.All[0])));
            Assert.False(world.Try(() => leagues.Require(player, expel)));

            leagues.Appoint(player, LeaguePost.Cabinet);
            Assert.Same(league, leagues.Require(player, expel));
            // ToList fixes the list before the appointments below begin to change the posts it is
            // filtered by.
            var members = leagues.MembersOf(league).Where(member => member.Info.guild_post == LeaguePost.Member).ToList();
            var seats = guild_post_config.GetObj(LeaguePost.Cabinet).SeatsAt(league.Level);
            // Two seats are taken already, one of them by the player. If the level gave 5 seats, 3
            // more appointments would succeed and the others be refused.
            Assert.Equal(seats - 2, members.Count(member => world.Try(() => leagues.Appoint(member, LeaguePost.Cabinet))));

            // The copy is needed because Leave changes the membership during the loop. The check
            // stands before each departure, so when the head goes the post must have passed to
            // another by the next turn.
            foreach (var member in leagues.MembersOf(league).ToList())
            {
                Assert.Single(leagues.MembersOf(league), one => one.Info.guild_post == LeaguePost.Head);
                leagues.Leave(member);
            }

            // With the last member gone, the league, the agreements, its lord's claim to the
            // planet and its name on the map must all have vanished.
            Assert.Null(leagues.Find(league.Id));
            Assert.Empty(leagues.Agreements);
            Assert.Equal(0, world.Find(planet.Lord)!.Info.map_area_id);
            Assert.DoesNotContain(
                MapOf(world, planet_config.GetObj(planet.Id).Map_Area_Id), thing => thing.short_guild_info.guild_id == league.Id);
        });

        // The first message of this type tells the post that Join gave, not the seat in the
        // cabinet that came later.
        Assert.Equal(LeaguePost.Member, (await probe.Next<recv_ref_proto_short_guild_info>()).guild_post);
    }

    [Fact]
    public void Weeks_begin_on_monday_and_openings_come_round()
    {
        // Sixty hours are two and a half days, so from noon on a Friday they lead to midnight as
        // Monday begins.
        const int Monday = ServerProbe.Noon + (60 * Calendar.Hour);
        // Opens 900 seconds into each hour for 600 seconds. It is open at 900 and 1499, but at
        // 1500 it has closed and the next opening is at 900 + 3600 = 4500.
        var hours = new OpeningHours(every: Calendar.Hour, lasts: 600, offset: 900);
        using var server = Server.Start(new() { StartTime = Monday - 1 });
        (int Second, int Season, int Begins, bool IsOpen)[] moments =
            [(-1, 1, 900, false), (0, 2, 900, false), (900, 2, 900, true), (1499, 2, 900, true), (1500, 2, 4500, false)];
        foreach (var moment in moments)
        {
            // Advance takes a span and not a moment, so the present time is subtracted. The first
            // step is 0, as the server starts at Monday - 1.
            server.Advance(Monday + moment.Second - server.Clock.Now);
            server.Do(world =>
            {
                var (calendar, opening) = (world.Calendar, world.Calendar.Next(hours));
                Assert.Equal(moment, (moment.Second, calendar.Season, opening.Begins - Monday, opening.IsOpen));
                // Whatever the moment, the week must end at midnight on a Monday by the client's
                // own conversion.
                var shown = IncClass.LiunxTimeToDateTime(calendar.WeekEnds);
                Assert.Equal((DayOfWeek.Monday, TimeSpan.Zero), (shown.DayOfWeek, shown.TimeOfDay));
            });
        }
    }

    /// <summary>
    /// Asks in the player's name, so it also counts as the player looking at that area.
    /// </summary>
    private static List<proto_map_info> MapOf(World world, int area) =>
        world.Module<StarSystems>().Handle(world.Players.Single(), new send_map_ui_get_city_list { map_area_id = area }).map_list;

    /// <summary>
    /// Any line in the server's log fails the test. The list holds plain values, so it stays usable
    /// after the server is disposed, which must happen before another census opens the same folder.
    /// </summary>
    private static List<(string Who, int Power)> Census(ServerSettings settings, int days = 0)
    {
        using var server = Server.Start(settings with { StartTime = ServerProbe.Noon + (days * Calendar.Day), Log = Assert.Fail });
        List<(string, int)> all = [];
        server.Do(world => all.AddRange(world.Commanders.Select(commander => commander.Info)
            .Select(info => ($"{info.my_user_name} {info.my_x} {info.short_guild_info.guild_name}", info.fire_power))));
        return all;
    }
}
