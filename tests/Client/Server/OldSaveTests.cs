/*
 * Loads worlds saved by older versions and checks that nothing is lost, that what was under way
 * gets finished, and that the world is brought up to the present tables. A test unpacks a save
 * into its own folder and opens it with Play, often several times at later moments. Disposing one
 * driver before the next starts makes the later session read what the earlier one left. Some tests
 * also read or change world-1001.json directly, and they do so while no server has the folder
 * open.
 */
using System.Text.Json.Nodes;
using Voidrim.Driver;
using Voidrim.LocalServer;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>Players' worlds must go on loading. The files in Saves were written by earlier versions of the game: never edit them.</summary>
public sealed class OldSaveTests : IDisposable
{
    /// <summary>
    /// The id of an item, not an amount: the save holds 5 of it.
    /// </summary>
    private const int ExtraHands = 200;

    /// <summary>
    /// xUnit makes a new instance for each test case, so no two cases share a folder, and Dispose
    /// clears it away.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory("voidrim").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>It was saved with a shield up, the command centre being raised, one fleet gathering and one in flight.</summary>
    [Fact]
    public void A_save_of_version_1_keeps_all_and_finishes_what_was_under_way()
    {
        SavedStates.Unpack("version-1", folder);
        // Ten seconds after noon the shield is still up and the command centre still at level 5.
        // The second session, a day later, sees both finished.
        using (var driver = Play(GameDriver.Noon + 10))
        {
            var user = Common.userVo;
            Assert.Equal((100100001, "Ada Veteran", 480, 85_000, 96_300),
                (user.user_id, user.my_user_name, user.money, user.game_money, user.metal));
            Assert.Equal(0, user.new_step);
            driver.Server.Do(world =>
            {
                var player = world.Find(user.user_id)!;
                Assert.Equal(5, player.Count(GoodsSort.Item, ExtraHands));
                Assert.Equal(5, CoreLevel(player));
                Assert.Equal(30, world.Module<Supplies>().Handle(player, new Protocol.send_get_buy_res_info()).res_list[1].price);
                Assert.True(world.Module<Shields>().Protects(world.Module<StarSystems>().CityOf(player)!));

                // The world has got its people, and both fleets their ships.
                var cities = world.Module<StarSystems>().Of(user.my_area_id).Where(thing => thing.Sort == MapItemSort.City);
                var neighbours = world.Module<Commanders>().In(user.my_area_id).Select(commander => commander.Id);
                // Both sides are sorted lists with duplicates kept, so a commander without a city,
                // or with two, fails here just as a city of a stranger does.
                Assert.Equal(neighbours.Append(player.Id).Order(), cities.Select(city => city.OwnerId).Order());
                Assert.Equal(200, world.Commanders.Count);
                Assert.Equal([3, 3], player.Get<Hangar>().Fleets.Select(fleet => Fleets.LineUp(player, fleet).Count));

                // The planets have gone to where the tables have them now, and nothing lies under them.
                var things = world.Module<StarSystems>().Of(user.my_area_id);
                Assert.All(planet_config.GetList().Where(body => body.Map_Area_Id == user.my_area_id), body =>
                {
                    var shown = things.Single(thing => thing.Is(body.Id, body.Map_Sort_Id));
                    Assert.Equal((body.MapX, body.MapY), (shown.X, shown.Y));
                    // The planet itself is the one match allowed. Another thing 119 away on both
                    // axes would be a second match and fail, while one that is 120 away on either
                    // axis is far enough.
                    Assert.Single(things, thing => Math.Abs(thing.X - body.MapX) < 120 && Math.Abs(thing.Y - body.MapY) < 120);
                });
            });
        }

        // By now it has been saved in the current version.
        using (var driver = Play(GameDriver.Noon + Calendar.Day))
        {
            driver.Server.Do(world =>
            {
                var (player, systems) = (world.Find(Common.userId)!, world.Module<StarSystems>());
                Assert.Equal(6, CoreLevel(player));
                Assert.False(world.Module<Shields>().Protects(systems.CityOf(player)!));
                // The metal was exactly 96,300 at the first loading, so anything above it was
                // gained since.
                Assert.True(player.Info.metal > 96_300, "The gathering fleet has brought nothing");
                // A fleet still gathering or in flight would be a thing of another sort on the
                // map, so this shows that both have ended their journeys.
                Assert.DoesNotContain(systems.Things,
                    thing => thing.OwnerId == player.Id && thing.Sort is not (MapItemSort.City or MapItemSort.StandArmy));
            });
        }
    }

    /// <summary>
    /// A far advanced commander, saved while one fleet fought, one gathered, one flew, one traded and one waited for its rally. The
    /// server logs every member that it no longer knows, which fails the test.
    /// </summary>
    [Fact]
    public void A_save_of_version_2_is_read_to_the_last_member_and_all_is_finished_a_month_later()
    {
        SavedStates.Unpack("version-2", folder);
        // Parsed before the driver starts, so that ReadAll goes by the states that the old file
        // names and not by those of a file written since.
        var save = JsonNode.Parse(File.ReadAllText(Path.Combine(folder, "world-1001.json")))!;
        using (var driver = Play(GameDriver.Noon + 8))
        {
            Assert.Equal(("Ada Veteran", 101_980), (Common.userVo.my_user_name, Common.userVo.money));

            // The planet whose lord she was belongs to nobody in the world that has grown around her.
            Assert.Equal(0, Common.userVo.map_area_id);
            driver.Server.Do(world =>
            {
                // The world has states of its own beside those of its players, so both levels are
                // walked.
                ReadAll(world, save);
                Assert.All(save["Players"]!.AsArray(), player => ReadAll(world.Find((long)player!["Id"]!)!, player));
                Assert.Contains(world.Players.Single().Get<Hangar>().Fleets, fleet => fleet.State == ArmyState.Battle);

                // Its star systems have got the fortresses that came later.
                var fortresses = Enumerable.Range(1, 3).SelectMany(camp => world.Module<Fortresses>()
                    .Handle(world.Players.Single(), new Protocol.send_get_world_camp_fort_list { world_camp_id = (sbyte)camp }).fort_list);
                Assert.All(fortresses, fortress => Assert.True(fortress.x > 0));
            });
            driver.Run(0.1);

            // Its commanders had outgrown what players can have in their age.
            driver.Server.Advance(2 * Calendar.Minute);
            // The limits are checked after two minutes of play and not at loading. Max throws on
            // an empty list, so this also demands that each commander has a ship.
            driver.Server.Do(world =>
            {
                var limits = user_up_civilization_config.Of(world.Civilization)!;
                Assert.All(world.Commanders, commander =>
                {
                    Assert.InRange(CoreLevel(commander), 1, limits.Build_Max);
                    Assert.InRange(
                        commander.Get<Hangar>().Ships.Max(ship => rig_config.GetObj(ship.RigId).Rank), 1, limits.Max_Rank);
                });
            });
        }

        // Thirty days are enough for the five fleets that were busy in the save to be home again.
        using (var driver = Play(GameDriver.Noon + (30 * Calendar.Day)))
        {
            driver.Server.Do(world =>
            {
                var player = world.Players.Single();
                SavedStates.AssertAllAreHome(player);
                Assert.Equal((21, 16), (CoreLevel(player), player.Get<Hangar>().Ships.Count));
            });
        }

        // Asking the owner for each saved state by its key makes sure that none is passed over
        // unread. The entry "info" is left out of the walk.
        static void ReadAll(object owner, JsonNode saved) =>
            Assert.All(saved["States"]!.AsObject().Where(state => state.Key != "info"), state => SavedStates.Get(owner, state.Key));
    }

    [Fact]
    public void A_damaged_map_and_a_damaged_replay_in_an_old_save_do_not_cost_the_rest()
    {
        SavedStates.Unpack("version-2", folder);
        var file = Path.Combine(folder, "world-1001.json");
        var save = JsonNode.Parse(File.ReadAllText(file))!;
        // A word where a number belongs makes the star systems unreadable, and three bytes replace
        // one finished battle's replay. The rest of the file stays as it was.
        save["States"]!["galaxy"]!["Systems"]!["1"]![0]!["x"] = "far";
        var replays = save["States"]!["battles"]!["Finished"]!.AsObject();
        replays[replays.First().Key] = Convert.ToBase64String([1, 2, 3]);
        File.WriteAllText(file, save.ToJsonString());

        // A probe gathers the server's complaints in Faults, where this test can expect one. The
        // other tests here use a GameDriver.
        using var probe = new ServerProbe(new() { Folder = folder, StartTime = GameDriver.Noon + 8 });
        probe.Server.Do(world =>
        {
            var (player, systems) = (world.Players.Single(), world.Module<StarSystems>());
            // The damaged map must have been made anew, with a city for the player and planets
            // around it.
            Assert.NotNull(systems.CityOf(player));
            Assert.Contains(systems.Of(player.Info.my_area_id), thing => thing.Sort == MapItemSort.Planet);
        });
        Assert.Contains("galaxy", string.Join('\n', probe.Faults));
        // The expected complaint is taken out before the probe is disposed at the end of the
        // method.
        probe.Faults.Clear();
    }

    /// <summary>It was played in Russian and then in English when names were still saved in translation.</summary>
    [Fact]
    public void Names_that_an_old_save_has_in_translation_are_read_in_every_language_again()
    {
        SavedStates.Unpack("version-2-russian", folder);
        using (var driver = Play(GameDriver.Noon + (2 * Calendar.Day)))
        {
            driver.Server.Do(world =>
            {
                var me = world.Players.Single();
                var said = me.Info.friend_id_list.SelectMany(friend => world.Module<PrivateChat>()
                    .Handle(me, new Protocol.send_get_private_chat_info { user_id = friend }).chat_info_list);
                Assert.All(said, message => Assert.Equal("Glad to have a friend out here.", message.content));
            });
        }

        // The driver is disposed by now, so this reads the file that it left and not the one
        // unpacked.
        var save = JsonNode.Parse(File.ReadAllText(Path.Combine(folder, "world-1001.json")))!;
        var reports = save["States"]!["reports"]!.ToJsonString(States.Json);
        // The reports must hold the key of the enemy's name, and neither its Russian nor its
        // English wording.
        Assert.Contains(EnemyFleets.NameKeyOf(201), reports);
        Assert.DoesNotMatch(@"\p{IsCyrillic}|Drifter lookout", reports);
    }

    /// <summary>The game ends while the attack waits for help, and once more in its battle.</summary>
    [Theory]
    [InlineData("version-1")]
    [InlineData("version-2")]
    public void An_old_save_goes_through_a_battle_for_a_league_s_base(string save)
    {
        // The number of the fort that is attacked. FortOf looks up the same one to follow the
        // battle.
        const int Outer = 11;
        SavedStates.Unpack(save, folder);
        // InWorld captures this variable, so raising it between two calls sets the moment at which
        // the next session opens. Each step must therefore come through a save and a loading.
        var time = GameDriver.Noon + Calendar.Day;
        InWorld(me =>
        {
            var (world, leagues) = (me.World, me.World.Module<Leagues>());
            world.Module<Buildings>().Fill(me, 9);
            // The two saves may differ in whether the player has a league. Leaving comes first, as
            // she is to found her own.
            if (leagues.Of(me) is not null)
            {
                leagues.Leave(me);
            }

            leagues.Found(me, new() { Name = "Old Hands", CodeName = "OLD", Icon = 1 });
            world.Module<LeagueBases>().Handle(me, new Protocol.send_open_guild_battle_fort());
        });
        time += LeagueBases.SecondsToBegin;
        InWorld(me => me.World.Module<LeagueBases>().Handle(me, new Protocol.send_atk_guild_battle_fort
        {
            atk_info = new() { one2 = Outer, formation_id = 1, hero_id_list = Fleets.Strongest(me, me.Get<Hangar>().IsReady).Captains },
        }));
        // One second past the time for reinforcements, so the waiting is over and the battle has
        // begun.
        time += FortWars.SecondsToReinforce + 1;
        InWorld(me => Assert.True(FortOf(me).BattleId > 0));
        // Two minutes later the battle must have ended, which shows as a BattleId of 0 and no
        // fleet left in that state.
        time += 2 * Calendar.Minute;
        InWorld(me =>
        {
            Assert.Equal(0, FortOf(me).BattleId);
            Assert.DoesNotContain(me.Get<Hangar>().Fleets, fleet => fleet.State == ArmyState.LeagueBaseBattle);
        });
        // The reward comes by mail after the opening hours of the bases have run out, so the time
        // moves on by their whole length.
        time += LeagueBases.Hours.Lasts;
        InWorld(me => Assert.Contains(
            me.World.Module<Mails>().Handle(me, new Protocol.send_get_mail_list()).mail_list,
            mail => mail.mail_id == (int)MailKind.Reward && mail.goods_list.Exists(goods => goods.goods_sort_id == GoodsSort.LeagueHonor)));

        void InWorld(Action<Player> deed)
        {
            using var driver = Play(time);
            driver.Server.Do(world => deed(world.Find(Common.userId)!));
        }

        // Works only once the player has a league with a war, which the first session sees to.
        // Otherwise the null-forgiving operators would hide a null until it is used.
        static Fort FortOf(Player me) => me.World.Module<FortWars>().Latest(me.World.Module<Leagues>().Of(me)!.Id)!.Forts
            .Find(fort => fort.Number == Outer)!;
    }

    /// <summary>
    /// Takes the level from the answer to the client's own request, so it checks what a player
    /// would be shown.
    /// </summary>
    private static int CoreLevel(Player player) =>
        player.World.Module<Buildings>()
            .Handle(player, new Protocol.send_get_build_list()).build_list.Single(building => building.build_id == BuildId.Core).lv;

    /// <summary>
    /// The caller must dispose the driver before it calls this again, as each session uses the same
    /// folder. Common.userVo is read by the tests after Enter has returned.
    /// </summary>
    private GameDriver Play(int time)
    {
        var driver = new GameDriver(settings: new ServerSettings { Folder = folder, StartTime = time, HasGuide = true });
        driver.Enter();
        return driver;
    }
}
