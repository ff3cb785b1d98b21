/*
 * Damages, removes or edits the files a local server has saved into a temporary folder, then
 * starts another server there and checks what it loads, what it keeps and which notices the player
 * gets. Many tests begin with PlayAndLeave, which leaves a save behind whose commander is known by
 * an amount of money. Servers from Start share the folder and the queue of notices. Disposing of a
 * probe closes its server, which saves, and then fails on any fault still logged; so a test must
 * clear the faults it expects, and must close the probe before it reads what the closing has
 * written.
 */
using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.Json.Nodes;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>Whatever goes wrong with a save, the player is told and nothing is overwritten.</summary>
public sealed class SavingTests : IDisposable
{
    /// <summary>
    /// The commander's mark as well as its money: StatesOfCommander finds the player in a save by
    /// this amount, so no other player there may have it.
    /// </summary>
    private const int Crystals = 4321;

    /// <summary>
    /// xUnit creates an instance per test case, so each case starts with an empty folder.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory("voidrim").FullName;
    /// <summary>
    /// Notices of successive servers from Start pile up here in order, so an expected list covers
    /// the whole test up to that point.
    /// </summary>
    private readonly ConcurrentQueue<SaveNotice> notices = [];

    /// <summary>
    /// The backup, the copies set aside and the file being written have this path with .backup,
    /// .broken-1 or .new after it.
    /// </summary>
    private string WorldFile => Path.Combine(folder, "world-1001.json");

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <param name="part">A state of the commander and a member of it; empty for the whole file.</param>
    [Theory]
    [InlineData("world-1001", "", "")]
    [InlineData("world-1001", "", "{\"Version\":2,\"States\":{\"gal")]
    [InlineData("world-1001", "", "\0\0\0\0\0\0\0\0")]
    [InlineData("world-1001", "", "null")]
    [InlineData("world-1001", "", "{}")]
    [InlineData("world-1001", "", "{\"States\":{},\"Players\":[null]}")]
    [InlineData("world-1001", "hangar", "null")]
    [InlineData("world-1001", "hangar", "[]")]
    [InlineData("world-1001", "hangar Ships", "null")]
    [InlineData("world-1001", "hangar Ships", "[null]")]
    [InlineData("world-1001", "hangar Defence", "{\"Captains\":null}")]
    [InlineData("world-1001", "info money", "\"many\"")]
    [InlineData("accounts", "", "")]
    [InlineData("accounts", "", "[null]")]
    [InlineData("accounts", "", "[{\"OpenId\":\"1\",\"Name\":\"commander\",\"Passwords\":[null]}]")]
    public async Task A_file_damaged_at_any_depth_is_set_aside_and_its_backup_loaded(string name, string part, string damage)
    {
        await PlayAndLeave();
        var path = Path.Combine(folder, name + ".json");
        // The part "hangar Ships" becomes the path hangar, Ships, and only that member is replaced
        // in a file that is otherwise sound. An empty part puts the damage in place of the whole
        // text.
        var damaged = part.Length == 0 ? damage : WithPart(File.ReadAllText(path), part.Split(' '), damage);
        File.WriteAllText(path, damaged);

        using (var probe = Start())
        {
            // The damaged file cannot give this amount, so the backup must hold it too.
            Assert.Equal(Crystals, (await Enter(probe)).money);
            probe.Faults.Clear();
        }

        Assert.Equal([SaveNotice.Restored], notices);
        Assert.Equal(damaged, File.ReadAllText(path + ".broken-1"));
        // The faults of this second start are not cleared, so it passes only if the files load
        // without anything being logged.
        using var later = Start();
        Assert.Equal(Crystals, (await Enter(later)).money);
    }

    [Fact]
    public async Task Nothing_is_said_of_damage_if_a_file_is_only_gone()
    {
        await PlayAndLeave();
        File.Delete(WorldFile);

        // No faults are cleared here either: a missing file earns a notice, but a logged fault
        // would fail the test on disposal.
        using var probe = Start();
        Assert.Equal(Crystals, (await Enter(probe)).money);
        Assert.Equal([SaveNotice.Missing], notices);
    }

    /// <summary>Earlier versions may have written them, so that no backup is better.</summary>
    [Fact]
    public async Task Nulls_in_both_files_cost_nothing_that_stands_beside_them()
    {
        await PlayAndLeave();
        var save = JsonNode.Parse(File.ReadAllText(WorldFile))!;
        var hangar = StatesOfCommander(save)["hangar"]!;
        // Counted before the null goes in, so the loaded hangar must have dropped the null and
        // kept every ship.
        var ships = hangar["Ships"]!.AsArray().Count;
        hangar["Ships"]!.AsArray().Insert(0, null);
        hangar["Formations"] = null;
        // With the same nulls in both files, falling back to the backup would gain nothing.
        WriteBoth(save);

        using var probe = Start();
        var id = (await Enter(probe)).user_id;
        probe.Server.Do(world => Assert.Equal(ships, world.Find(id)!.Get<Hangar>().Ships.Count));
        Assert.Contains("hangar", string.Join('\n', probe.Faults));
        probe.Faults.Clear();
    }

    [Fact]
    public async Task A_state_that_cannot_be_read_and_one_that_nobody_knows_stay_in_the_save()
    {
        await PlayAndLeave();
        var save = JsonNode.Parse(File.ReadAllText(WorldFile))!;
        var states = StatesOfCommander(save);
        // A text that cannot be read as this member's type spoils the city state alone; info stays
        // readable, so the money still loads.
        states["city"]!["WreckageAt"] = "soon";
        states["unknown"] = 7;
        WriteBoth(save);

        // The block closes the server before the file is read again below, so that the test sees
        // what was written on closing.
        using (var probe = Start())
        {
            Assert.Equal(Crystals, (await Enter(probe)).money);
            probe.Faults.Clear();
        }

        var kept = StatesOfCommander(JsonNode.Parse(File.ReadAllText(WorldFile))!);
        // Exactly one notice, for the city: the unknown state is kept without a word to the
        // player.
        Assert.Equal([SaveNotice.PartUnreadable], notices);
        // The unreadable state moves to a numbered key in its old form, which leaves the key
        // "city" free.
        Assert.True(JsonNode.DeepEquals(states["city"], kept["city.unreadable-1"]));
        Assert.Equal(7, (int)kept["unknown"]!);
    }

    [Fact]
    public async Task A_member_that_is_no_longer_known_stays_in_a_copy_and_the_rest_of_its_state_goes_on()
    {
        await PlayAndLeave();
        var save = JsonNode.Parse(File.ReadAllText(WorldFile))!;
        StatesOfCommander(save)["info"]!["medals"] = 3;
        File.WriteAllText(WorldFile, save.ToJsonString());

        using (var probe = Start())
        {
            Assert.Equal(Crystals, (await Enter(probe)).money);
            // One fault, and it must name the member, so that the log shows what was not
            // understood.
            Assert.Contains("medals", Assert.Single(probe.Faults));
            probe.Faults.Clear();
        }

        // The copy holds the medals, while StatesOfCommander finds the player only if the live
        // info state still has its money.
        Assert.Equal(3, (int)StatesOfCommander(JsonNode.Parse(File.ReadAllText(WorldFile))!)["info.unreadable-1"]!["medals"]!);
    }

    [Fact]
    public async Task Goods_that_an_update_has_taken_out_of_the_game_are_made_up_for()
    {
        await PlayAndLeave();
        var save = JsonNode.Parse(File.ReadAllText(WorldFile))!;
        // The entry has an Id of its own, 77,777, by which the test looks for it in the bag
        // afterwards.
        StatesOfCommander(save)["bag"]!["Entries"]!.AsArray()
            .Add(new JsonObject { ["Id"] = 77_777, ["Sort"] = GoodsSort.Item, ["GoodsId"] = 30_001, ["Num"] = 3 });
        File.WriteAllText(WorldFile, save.ToJsonString());

        using var probe = Start();
        var id = (await Enter(probe)).user_id;
        probe.Server.Do(world =>
        {
            var player = world.Find(id)!;
            // Single demands one letter of this kind, and the check below one item in it: the
            // three pieces come back as 1,500 game money.
            var letter = world.Module<Mails>().Handle(player, new send_get_mail_list()).mail_list
                .Single(mail => mail.mail_id == (int)MailKind.Compensation);
            Assert.Equal((GoodsSort.GameMoney, 1_500), (letter.goods_list.Single().goods_sort_id, letter.goods_list.Single().num));
            Assert.DoesNotContain(
                world.Module<LocalServer.Goods>().Handle(player, new send_get_bag_list()).goods_list, goods => goods.user_bag_id == 77_777);
        });
    }

    [Fact]
    public async Task If_the_backup_is_damaged_too_both_files_are_kept_and_the_player_is_told()
    {
        await PlayAndLeave();
        // Neither text is JSON, and they differ, so the check at the end shows which file each
        // copy came from.
        File.WriteAllText(WorldFile, "first");
        File.WriteAllText(WorldFile + ".backup", "second");

        using (var probe = Start())
        {
            // The accounts stand in a file of their own, so the login still succeeds. The money is
            // not checked, as both copies of the world are lost.
            await Enter(probe);
            probe.Faults.Clear();
        }

        Assert.Equal([SaveNotice.Damaged], notices);
        Assert.Equal(("first", "second"), (File.ReadAllText(WorldFile + ".broken-1"), File.ReadAllText(WorldFile + ".backup.broken-1")));
    }

    /// <summary>Such a property would be empty after a restart, and nobody would be told.</summary>
    [Fact]
    public void No_state_holds_a_property_that_cannot_be_loaded()
    {
        HashSet<Type> seen = [];
        List<string> lost = [];
        SavedStates.Classes.Values.ToList().ForEach(Look);
        Assert.Empty(lost);

        void Look(Type type)
        {
            // Looks through collections before the assembly check, which would otherwise stop at
            // the framework's own types. GetElementType gives null for anything but arrays,
            // by-refs and pointers, and OfType drops it.
            type.GenericTypeArguments.Append(type.GetElementType()).OfType<Type>().ToList().ForEach(Look);
            if (type.Assembly != typeof(World).Assembly || !seen.Add(type))
            {
                return;
            }

            foreach (var property in type.GetProperties(BindingFlags.Instance | BindingFlags.Public))
            {
                // The compiler marks the accessors of auto-properties with this attribute. A
                // getter with a written body counts as computed, so it may lack a setter.
                var isStored = property.GetMethod!.IsDefined(typeof(CompilerGeneratedAttribute));
                // GetSetMethod finds public setters only: a get-only property or one with a
                // private setter is reported, while one with a public init passes.
                if (isStored && property.GetSetMethod() is null)
                {
                    lost.Add($"{type.Name}.{property.Name}");
                }

                // The type of a computed property is not followed. Passing the class itself
                // instead does nothing, as it has already been seen.
                Look(isStored ? property.PropertyType : type);
            }

            Array.ForEach(type.GetFields(BindingFlags.Instance | BindingFlags.Public), field => Look(field.FieldType));
        }
    }

    [Fact]
    public async Task The_save_of_a_newer_game_is_left_alone()
    {
        await PlayAndLeave();
        var save = JsonNode.Parse(File.ReadAllText(WorldFile))!;
        save["Version"] = 999;
        File.WriteAllText(WorldFile, save.ToJsonString());

        using (var probe = Start())
        {
            // Only the web login is made, not the entry into the game, so nothing is demanded of a
            // world that cannot be opened.
            await probe.WebLogin("commander", "correct horse");
            probe.Faults.Clear();
        }

        Assert.Equal([SaveNotice.CannotOpen], notices);
        // Compared after the server has closed, so neither loading nor the save on closing may
        // have touched the file.
        Assert.Equal(save.ToJsonString(), File.ReadAllText(WorldFile));
    }

    [Fact]
    public async Task A_state_that_cannot_be_written_keeps_its_last_form_and_the_rest_is_saved()
    {
        using (var probe = Start())
        {
            var id = (await probe.EnterAsNewcomer()).user_id;
            // This value is saved first and becomes the last good form, to which the gauge must
            // return.
            probe.Server.Do(world => world.Get<Gauge>().Value = 1.5f);
            probe.Server.Save();
            probe.Server.Do(world =>
            {
                // System.Text.Json refuses to write NaN unless told otherwise. The money changes
                // in the same step, to show that one unwritable state does not hold up the others.
                world.Get<Gauge>().Value = float.NaN;
                world.Find(id)!.Info.money = Crystals;
            });
            probe.Server.Save();
            // Cleared before the server closes, so a further fault logged during closing would
            // fail the test.
            probe.Faults.Clear();
        }

        using var later = Start();
        Assert.Equal(Crystals, (await Enter(later)).money);
        later.Server.Do(world => Assert.Equal(1.5f, world.Get<Gauge>().Value));
        Assert.Equal([SaveNotice.PartNotSaved], notices);
    }

    [Fact]
    public async Task The_player_is_told_once_when_saving_fails_and_again_when_it_has_caught_up()
    {
        using var probe = Start();
        var id = (await probe.EnterAsNewcomer()).user_id;
        probe.Server.Save();

        // A folder in the place of the new file fails like a full disk.
        var obstacle = Directory.CreateDirectory(WorldFile + ".new");
        probe.Server.Do(world => world.Find(id)!.Info.my_user_name = "Patience");
        probe.Server.Save();
        // The second failure in a row must add no notice.
        probe.Server.Save();
        Assert.Equal([SaveNotice.NotSaving], notices);

        obstacle.Delete();
        // Nothing has changed since the failed saves, so the name reaches the file only if the
        // server still counts it as unsaved.
        probe.Server.Save();
        Assert.Equal([SaveNotice.NotSaving, SaveNotice.SavingAgain], notices);
        Assert.Contains("Patience", File.ReadAllText(WorldFile));
        probe.Faults.Clear();
    }

    [Fact]
    public async Task What_a_request_has_changed_is_saved_soon_without_an_orderly_end()
    {
        await PlayAndLeave();
        // Built without Start to shorten the delay to 50 milliseconds; the notices of this server
        // are not collected.
        using var probe = new ServerProbe(new() { Folder = folder, SaveDelay = TimeSpan.FromSeconds(0.05) });
        await Enter(probe);

        await probe.Ask<recv_update_user_name>(send_update_user_name.Id, new send_update_user_name { user_name = "Survivor" });

        // Looks every 20 milliseconds, for 20 seconds at most, while the server is still running.
        // Save is not called, so only the delayed save can bring the name into the file.
        for (var end = DateTime.UtcNow.AddSeconds(20); !File.ReadAllText(WorldFile)
            .Contains("Survivor"); await Task.Delay(20, TestContext.Current.CancellationToken))
        {
            Assert.True(DateTime.UtcNow < end, "The new name has not been saved");
        }
    }

    /// <summary>Of commanders only what has been asked for is saved anew, and the map moves their fleets by itself.</summary>
    [Fact]
    public void What_a_commanders_fleet_does_on_the_map_is_saved_with_the_map()
    {
        MapThing fleet = null!;
        using (var probe = Start())
        {
            probe.Server.Do(world =>
            {
                // Nobody logs in during this test, and a commander without fleets makes the one
                // sent out its only fleet.
                var commander = world.Commanders.First(one => one.Get<Hangar>().Fleets.Count == 0);
                var city = world.Module<StarSystems>().CityOf(commander)!;
                fleet = world.Module<Marches>().ThingOf(
                    commander, world.Module<Fleets>().SendOut(commander, Fleets.Strongest(commander)), city);
                world.Module<Marches>().Stand(fleet, new(city.X, city.Y));
            });
            probe.Server.Save();
            // Changes the fleet after the save and through the map alone. Looking up the commander
            // here would count as asking for it and spoil the test.
            probe.Server.Do(world => world.Module<Marches>().Stand(fleet, new(fleet.X, fleet.Y), ArmyState.StandPlanet));
        }

        using var later = Start();
        // The state is read from the commander's hangar, not from the map, so the two must agree
        // after loading.
        later.Server.Do(world => Assert.Equal(
            ArmyState.StandPlanet, world.Find(fleet.OwnerId)!.Get<Hangar>().FindFleet(fleet.Id)!.State));
    }

    /// <summary>Whoever has an order's number may pay it, and one of the files may be damaged later.</summary>
    [Fact]
    public async Task An_order_stands_in_both_files_before_its_number_goes_out()
    {
        using var probe = Start();
        await probe.EnterAsNewcomer();

        var order = await probe.Ask<recv_pay_moeny>(send_pay_moeny.Id, new send_pay_moeny { pay_game_id = 1 });

        // Read as soon as the answer is in, with no call of Save between, so both files must have
        // been written before the number was sent.
        Assert.All([WorldFile, WorldFile + ".backup"], file => Assert.Contains($"{order.pay_id}", File.ReadAllText(file)));
    }

    [Fact]
    public async Task Shields_add_up_and_run_out_across_restarts()
    {
        const int ShieldItem = 41;
        using (var probe = Start())
        {
            var id = (await probe.EnterAsNewcomer()).user_id;
            probe.Server.Do(world =>
            {
                var (player, use) = (world.Find(id)!, new send_use_goods { goods_id = ShieldItem, num = 1 });
                // Two pieces, since each of the two requests below uses up one.
                player.Give(GoodsSort.Item, ShieldItem, 2);
                world.Module<LocalServer.Goods>().Handle(player, use);
                world.Module<LocalServer.Goods>().Handle(player, use);
            });
        }

        // The shields start at noon, the probe's default time. Six hours left after ten make
        // sixteen in all, so the second use must have extended the first, not replaced it.
        Assert.Equal(6 * Calendar.Hour, await ShieldAfter(10 * Calendar.Hour));
        // After 72 hours the sixteen are long over, and the rest is given as 0, not as a negative
        // number.
        Assert.Equal(0, await ShieldAfter(72 * Calendar.Hour));

        async Task<int> ShieldAfter(int seconds)
        {
            // Each call starts a new server on the same folder with a later clock, so the time
            // passes while no server runs.
            using var probe = new ServerProbe(new() { Folder = folder, StartTime = ServerProbe.Noon + seconds });
            var user = await Enter(probe);
            recv_map_ui_get_city_list map = null!;
            probe.Server.Do(world => map = world.Module<StarSystems>()
                .Handle(world.Find(user.user_id)!, new send_map_ui_get_city_list { map_area_id = user.my_area_id }));
            return map.map_list.Single(thing => thing.user_id == user.user_id && thing.sort_id == MapItemSort.City).city_info!.shield_time;
        }
    }

    /// <summary>
    /// Name and password must match the defaults of EnterAsNewcomer, which registers the account.
    /// </summary>
    private static Task<proto_user_info> Enter(ServerProbe probe) => probe.Enter("commander", "correct horse");

    /// <summary>
    /// Returns a node inside the given tree, so edits to it change the save. Players without info
    /// or money compare as null and are passed over; no match or several make Single throw.
    /// </summary>
    private static JsonNode StatesOfCommander(JsonNode save) =>
        save["Players"]!.AsArray().Select(player => player!["States"]!).Single(states => (int?)states["info"]?["money"] == Crystals);

    private static string WithPart(string save, string[] names, string damage)
    {
        var root = JsonNode.Parse(save)!;
        // Walks to the parent of the last name and replaces that member. For "hangar" alone there
        // is nothing to walk, so the whole state is replaced. Parsing "null" gives a null node,
        // which is written as JSON null.
        names[..^1].Aggregate(StatesOfCommander(root), (node, name) => node[name]!)[names[^1]] = JsonNode.Parse(damage);
        return root.ToJsonString();
    }

    private void WriteBoth(JsonNode save)
    {
        File.WriteAllText(WorldFile, save.ToJsonString());
        File.WriteAllText(WorldFile + ".backup", save.ToJsonString());
    }

    private ServerProbe Start() => new(new() { Folder = folder, Tell = notices.Enqueue });

    private async Task PlayAndLeave()
    {
        using var probe = Start();
        var id = (await probe.EnterAsNewcomer()).user_id;
        probe.Server.Save();
        // Set after the last call of Save, so the amount reaches the files only through the save
        // on closing.
        probe.Server.Do(world => world.Find(id)!.Info.money = Crystals);
    }

    /// <summary>
    /// A state of the tests' own. SavedStates.Classes searches only the server's assembly, so this
    /// class needs no line in members.txt.
    /// </summary>
    [Saved("gauge")]
    private sealed class Gauge
    {
        public float Value { get; set; }
    }
}
