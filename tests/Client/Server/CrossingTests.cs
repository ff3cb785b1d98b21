/*
 * Takes a player from world 1001 to Ascending.HigherWorld and compares what existed before with
 * what is found afterwards. Server.Do reaches the old world when no number is given and the higher
 * one when its number is passed; both run in the same server under one clock. The theory closes
 * the server, leaves the two world files in a chosen state and starts again on the same folder,
 * while the facts look at both worlds without a restart. PossessionsOf and MailsOf turn the
 * player's state into text, so that it can be compared across servers.
 */
using System.Text.Json;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>The move between two worlds loses nothing and doubles nothing, however their files were left.</summary>
public sealed class CrossingTests : IDisposable
{
    /// <summary>
    /// xUnit builds a new instance for each test case, so each case gets an empty folder, and
    /// Dispose removes it after the servers in it are closed.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public enum Mishap
    {
        None,
        /// <summary>
        /// The old file is put back as it was before the move, so both files hold the player; the
        /// higher world has to win.
        /// </summary>
        KilledBetweenTheFiles,
        /// <summary>
        /// Only the old file is left, yet the player must still turn up in the higher world, so the
        /// old file has to carry enough to repeat the move.
        /// </summary>
        HigherFileLost,
        /// <summary>
        /// The move never reaches the disk, so the player must be found in world 1001 as before.
        /// </summary>
        HigherFileCannotBeWritten,
    }

    /// <summary>
    /// This path and the next must match the names the server gives its files, since the test
    /// overwrites and deletes them by these names.
    /// </summary>
    private string OldFile => Path.Combine(folder, "world-1001.json");

    private string HigherFile => Path.Combine(folder, $"world-{Ascending.HigherWorld}.json");

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Theory]
    [InlineData(Mishap.None)]
    [InlineData(Mishap.KilledBetweenTheFiles)]
    [InlineData(Mishap.HigherFileLost)]
    [InlineData(Mishap.HigherFileCannotBeWritten)]
    public async Task At_the_next_start_the_player_lives_in_one_world_with_everything(Mishap mishap)
    {
        var (owned, mails, before) = ("", "", Array.Empty<byte>());
        using (var probe = Start())
        {
            await probe.EnterAsNewcomer();
            // Turned into text at once, because the player's objects go on changing after this.
            probe.Server.Do(world =>
            {
                owned = PossessionsOf(world.Players.Single());
                mails = MailsOf(world.Players.Single());
            });
            // Saved before the move, so that the bytes read next show the player still living in
            // the old world.
            probe.Server.Save();
            before = File.ReadAllBytes(OldFile);
            if (mishap == Mishap.HigherFileCannotBeWritten)
            {
                // A directory that already has this name keeps a file from being written there,
                // which makes saving the higher world fail. It stays in place during the second
                // start too.
                Directory.CreateDirectory(HigherFile + ".new");
            }

            probe.Server.Do(world => Ascending.Alone(world.Players.Single()));
            probe.Server.Save();
            if (mishap == Mishap.HigherFileCannotBeWritten)
            {
                // Closed early so that faults from the last save are collected as well. They may
                // only be about saving, and are cleared before the using block disposes the probe.
                probe.Server.Dispose();
                Assert.All(probe.Faults, fault => Assert.Contains("is not saved", fault));
                probe.Faults.Clear();
            }
        }

        if (mishap == Mishap.KilledBetweenTheFiles)
        {
            File.WriteAllBytes(OldFile, before);
        }
        else if (mishap == Mishap.HigherFileLost)
        {
            // The backup goes too, so that the higher world cannot be read from either copy.
            Array.ForEach([HigherFile, HigherFile + ".backup"], File.Delete);
        }

        using var again = Start();
        await again.EnterAsNewcomer();
        // The login lists the account's roles over the worlds: two would mean that the player was
        // doubled, none that he was lost.
        var role = Assert.Single((await again.WebLogin("commander", "correct horse")).GetProperty("user_list").EnumerateArray());
        var home = mishap == Mishap.HigherFileCannotBeWritten ? 1001 : Ascending.HigherWorld;
        Assert.Equal(home, role.GetProperty("server_id").GetInt32());
        again.Server.Do(
            world =>
            {
                Assert.Equal(owned, PossessionsOf(world.Players.Single()));
                // New mail may have come with the move, so the old mails need only be the
                // beginning; MailsOf cuts off the end of the list for this.
                Assert.StartsWith(mails, MailsOf(world.Players.Single()));
                SavedStates.AssertAllAreHome(world.Players.Single());
            },
            home);
    }

    [Fact]
    public async Task What_is_under_way_ends_in_the_higher_world_and_the_old_one_stays_shut()
    {
        using var probe = Start();
        await probe.EnterAsNewcomer("newcomer");
        // The next entry replaces probe.OpenId, so the first account, which stays in the old
        // world, is kept for the logins below.
        var (newcomer, level) = (probe.OpenId, 0);
        var id = (await probe.EnterAsNewcomer()).user_id;
        probe.Server.Do(world =>
        {
            var me = world.Resident(id)!;
            level = CoreOf(me);
            me.Info.game_money = 100_000_000;
            me.Info.metal = 100_000_000;
            me.Info.particle = 100_000_000;
            // Left unfinished on purpose: the work begins in the old world and has to end in the
            // higher one. The stocks above pay for it.
            world.Module<Buildings>().Handle(me, new send_build_up { build_id = BuildId.Core });
            world.Module<Shields>().Protect(world.Module<StarSystems>().CityOf(me)!, 100 * Calendar.Day);
            world.Module<Expeditions>().Handle(me, new send_get_expedition_info());
            Ascending.Alone(me);
        });
        probe.Server.Do(
            world => world.Module<Expeditions>().Handle(world.Resident(id)!, new send_get_expedition_info()), Ascending.HigherWorld);
        probe.Server.Advance(2 * Calendar.Day);
        probe.Server.Do(
            world =>
            {
                Assert.Equal(level + 1, CoreOf(world.Resident(id)!));
                // 100 days of shield less the 2 that were advanced leave exactly 98, so the move
                // itself may neither cost nor add time.
                Assert.Equal(98 * Calendar.Day, world.Module<Shields>().TimeLeft(world.Module<StarSystems>().CityOf(world.Resident(id)!)!));
            },
            Ascending.HigherWorld);

        // The one who moved is refused at the old world, and the one who stayed is refused at the
        // higher one; a result other than 0 is a refusal.
        foreach (var (account, server) in new[] { (probe.OpenId, 1001), (newcomer, Ascending.HigherWorld) })
        {
            var login = new send_login { open_id = account, pwd = "correct horse", server_id = server, language = "en" };
            Assert.NotEqual(0, (await probe.Ask<recv_login>(send_login.Id, login)).result);
        }

        // The id of a player who has left must not be given out again in the old world.
        Assert.True((await probe.EnterAsNewcomer("latecomer")).user_id > id);
    }

    [Fact]
    public async Task A_system_that_could_be_unlocked_in_the_old_galaxy_pays_by_mail()
    {
        using var probe = new ServerProbe();
        var id = (await probe.EnterAsNewcomer()).user_id;
        List<proto_goods_info> reward = [];
        probe.Server.Do(world =>
        {
            var me = world.Resident(id)!;
            var system = map_area_config.GetList().First(area => !Exploration.IsUnlocked(me, area));
            // Fulfils the tasks without unlocking the system, so that its reward is still owed
            // when the player leaves.
            ExplorationRules.UnlockTasksOf(me, system).ForEach(task => me.Did(task.task_sort_id, task.tool_id, task.need_num));
            reward = ExplorationRules.UnlockRewardOf(system);
            Ascending.Alone(me);
        });
        probe.Server.Do(
            world =>
            {
                var mails = world.Module<Mails>().Handle(world.Resident(id)!, new send_get_mail_list()).mail_list;
                var mail = Assert.Single(mails, mail => mail.mail_id == (int)MailKind.Reward);
                Assert.Equal(reward.Select(Drop.Of), mail.goods_list.Select(Drop.Of));
            },
            Ascending.HigherWorld);
    }

    [Fact]
    public async Task A_lord_leaves_buildings_and_patrol_behind_and_keeps_the_pass_and_the_weeks_scores()
    {
        // The numbers must agree with the tables: Planet and Mine are used together with Area in
        // the requests below.
        const int Area = 24, Planet = 2401, Mine = 2601, Spent = 500;
        using var probe = new ServerProbe(ServerSettings.Playground with { Folder = folder });
        var id = (await probe.EnterAsNewcomer()).user_id;
        probe.Server.Do(world =>
        {
            var (me, leagues) = (world.Resident(id)!, world.Module<Leagues>());
            // The player already belongs to a league here and leaves it before founding the one
            // that holds the planet.
            leagues.Leave(me);
            world.Module<StarSystems>().Of(Area);
            leagues.Hold(leagues.Found(me, new() { Name = "Last Ones", CodeName = "LAST" }), new(MapItemSort.Planet, Planet, id));
            world.Module<Holdings>().Of(Planet).Money = 50_000;
            world.Module<Works>().Handle(me, new send_make_planet_build { map_area_id = Area, map_res_id = Mine, x = 300, y = 300 });
            world.Module<GuardTeams>()
                .Handle(me, new send_start_planet_patrol { planet_id = Planet, direction = 1, user_rig_id_list = [1, 2] });
            world.Module<ActivityScores>().OnCrystalsSpent(me, Spent);
            world.Module<BattlePass>().Handle(me, new send_open_war_order { war_order_id = war_order_config.GetList()[0].Id });
            // Full experience comes first, because this test moves by the player's own request and
            // not by calling Ascending.Alone.
            me.Info.exp = me.Info.exp_max;
            world.Module<Ascensions>().Handle(me, new send_guild_up_civilization());
        });
        probe.Server.Advance(Calendar.Minute);
        probe.Server.Do(old =>
        {
            Assert.Empty(old.Module<Holdings>().Of(Planet).Teams);
            Assert.DoesNotContain(
                old.Module<StarSystems>().Of(Area), thing => old.Module<MapRecords>().LeagueOf(thing).guild_name == "Last Ones");
        });
        probe.Server.Do(
            world =>
            {
                var me = world.Resident(id)!;
                world.Module<ActivityScores>().Enter(me);
                // At least the 500 spent in the old world must be counted; more is accepted.
                Assert.InRange(me.Get<ActivityWeek>().Counts[ActivityKind.Spend], Spent, int.MaxValue);
                Assert.NotNull(me.Get<PassState>().Running);
            },
            Ascending.HigherWorld);

        // The mine is finished, and both worlds go on without missing anybody.
        probe.Server.Advance(Calendar.Hour);
    }

    private static int CoreOf(Player player) =>
        player.World.Module<Buildings>().Handle(player, new send_build_ref { user_build_id = BuildId.Core }).build_list.Single().lv;

    /// <summary>Without their end: what the old world still owes comes by mail.</summary>
    private static string MailsOf(Player player) =>
        JsonSerializer.Serialize(SavedStates.Get(player, "mail"), SavedStates.Json).Split("],\"LastId\"")[0];

    /// <summary>
    /// The order of the entries is part of the comparison, so a new one belongs in this one place,
    /// where both sides get it.
    /// </summary>
    private static string PossessionsOf(Player player) => JsonSerializer.Serialize(
        new object[]
        {
            player.Id, player.Info.my_user_name, player.Info.money, player.Info.metal, player.Info.vip_lv, player.Info.my_area_id,
            player.Get<Hangar>().Ships, player.Get<Hangar>().Captains, player.Get<Hangar>().Fleets.Select(guard => guard.Captains),
            SavedStates.Get(player, "bag"), SavedStates.Get(player, "city"),
            SavedStates.Get(player, "research"),
        },
        SavedStates.Json);

    private ServerProbe Start() => new(new() { Folder = folder, StartsAdvanced = true });
}
