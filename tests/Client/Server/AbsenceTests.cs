/*
 * Closes the local server in the middle of things, starts it again at another time and checks what
 * the saved world makes of the gap. Play is one session: it starts a server on the shared folder
 * at the moment held in time, enters, lets seconds pass and runs the test's work. Only the folder
 * and time link one session to the next, and a test moves time itself between them.
 * LeaveWithAllUnderWay leaves a save with fleets and work in progress, which two tests then damage
 * before they go on.
 */
using System.Text.Json.Nodes;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>The game is closed while fleets fly, gather and fight.</summary>
public sealed class AbsenceTests : IDisposable
{
    private const int Lookout = 201, MetalField = 401, Month = 30 * Calendar.Day;

    /// <summary>
    /// xUnit creates the class anew for each test case, so no two cases share a folder or a clock.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory("voidrim").FullName;
    private int time = ServerProbe.Noon;

    private string WorldFile => Path.Combine(folder, "world-1001.json");

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Theory]
    [InlineData(Lookout, 1)]
    [InlineData(Lookout, 20)]
    [InlineData(MetalField, 1)]
    [InlineData(MetalField, 20)]
    public async Task A_fleet_that_was_out_is_home_after_a_month_and_has_been_paid_once(int target, int seconds)
    {
        var metal = 0;
        await Play(player =>
        {
            metal = player.Info.metal;
            Send(player, new() { team_id = player.Get<Hangar>().Fleets[0].Id }, target);
        }, seconds);

        // The first start settles what happened during the absence. The second must change
        // nothing: the metal stays at 400 more than before the errand, not 800.
        for (var start = 0; start < 2; start++)
        {
            time += Month;
            await Play(player =>
            {
                SavedStates.AssertAllAreHome(player);
                Assert.Equal(metal + 400, player.Info.metal);
                var reports = player.World.Module<Reports>().Handle(player, new send_get_battle_report_list()).report_list;
                Assert.Equal(target == Lookout ? 1 : 0, reports.Count);
                // A report bears the time of the fight, within 200 seconds of noon, and not that
                // of the return a month later.
                Assert.All(reports, report => Assert.InRange(report.time, ServerProbe.Noon, ServerProbe.Noon + 200));
            });
        }
    }

    [Fact]
    public async Task Goods_of_a_mail_wait_through_a_long_absence_and_come_once()
    {
        var metal = 0;
        await Play(player =>
        {
            metal = player.Info.metal;
            player.World.Module<Mails>().Send(player, MailKind.Compensation, Drop.Sum([new(GoodsSort.Metal, 0, 70)]));
        });
        time += Month;
        await Play(player =>
        {
            var mails = player.World.Module<Mails>();
            var letter = mails.Handle(player, new send_get_mail_list()).mail_list
                .Single(mail => mail.mail_id == (int)MailKind.Compensation);
            // After thirty days the mail must still have time left, or its goods would be lost to
            // a player who was away.
            Assert.True(letter.delete_time > player.World.Clock.Now);
            mails.Handle(player, new send_receive_mail_goods { id_list = [letter.id] });
            Assert.Equal(metal + 70, player.Info.metal);
        });
        // After another month the mail itself is gone, and its 70 metal has not been paid again.
        time += Month;
        await Play(player =>
        {
            Assert.Equal(metal + 70, player.Info.metal);
            Assert.DoesNotContain(
                player.World.Module<Mails>().Handle(player, new send_get_mail_list()).mail_list,
                mail => mail.mail_id == (int)MailKind.Compensation);
        });
    }

    [Fact]
    public async Task Outlaws_that_were_beaten_have_been_replaced_after_a_restart()
    {
        int Bands(Player player) =>
            player.World.Module<StarSystems>().Things.Count(thing => thing is { ResId: Lookout, Sort: MapItemSort.NPC });
        var before = 0;
        await Play(player =>
        {
            Send(player, new() { team_id = player.Get<Hangar>().Fleets[0].Id }, Lookout);
            // Counted after Send has put its own target on the map, so the number includes the
            // band that is about to be beaten.
            before = Bands(player);
        }, 80);
        // Play does not move time, so the 80 seconds it ran are added here and the next session
        // joins on where this one ended.
        time += 80;
        await Play(player => Assert.Equal(before - 1, Bands(player)));
        time += Calendar.Hour;
        await Play(player => Assert.Equal(before, Bands(player)));
    }

    [Fact]
    public async Task A_clock_that_was_set_back_takes_nothing_from_the_stores()
    {
        var metal = 0;
        await Play(player => metal = player.Info.metal);
        // The next start lies two hours before the last one. Taken as it is, the time since the
        // last harvest would be negative and could draw metal out of the stores.
        time -= 2 * Calendar.Hour;
        await Play(player =>
        {
            player.World.Module<Harvests>().Handle(player, new send_get_build_res { user_build_id = BuildId.Metal });
            Assert.Equal(metal, player.Info.metal);
        });
    }

    [Fact]
    public async Task Luck_is_not_the_same_after_every_start()
    {
        List<int> draws = [];
        // Takes the first number of each session; a generator that started from a fixed seed would
        // give the same one three times.
        for (var start = 0; start < 3; start++, time += Calendar.Hour)
        {
            await Play(player => draws.Add(player.World.Random.Next()));
        }

        Assert.Distinct(draws);
    }

    [Fact]
    public async Task Whichever_state_is_lost_the_game_goes_on_and_all_fleets_come_home()
    {
        await LeaveWithAllUnderWay();
        // Every round starts again from this text and this moment, so that damage to one state
        // does not carry over to the next.
        var (sound, left) = (File.ReadAllText(WorldFile), time);
        foreach (var key in AllStates(JsonNode.Parse(sound)!).SelectMany(states => states.Select(state => state.Key)).Distinct())
        {
            var save = JsonNode.Parse(sound)!;
            // The world and the player may both have a state of this name; then both are spoilt in
            // the same round.
            foreach (var states in AllStates(save).Where(states => states.ContainsKey(key)))
            {
                states[key] = "unreadable";
            }

            File.WriteAllText(WorldFile, save.ToJsonString());
            // Without this the server could fall back on the sound copy, and the loss would not be
            // tried at all.
            File.Delete(WorldFile + ".backup");
            time = left + Calendar.Day;
            // The 120 seconds pass before the check, which gives fleets time to get home. Only log
            // lines that name this very state as unreadable are accepted.
            var error = await Record.ExceptionAsync(() =>
                Play(SavedStates.AssertAllAreHome, 120, isFirst: false, expected: $"\"{key}\" cannot be read"));
            Assert.True(error is null, $"Without {key}: {error}");
        }
    }

    [Fact]
    public async Task Timers_that_nobody_takes_any_more_hold_up_neither_fleets_nor_work()
    {
        await LeaveWithAllUnderWay();
        var save = JsonNode.Parse(File.ReadAllText(WorldFile))!;
        // Gives every saved timer a kind that the server does not know, so none of them can end a
        // flight, a repair or building work.
        foreach (var (_, timer) in save["States"]!["timers"]!["ById"]!.AsObject())
        {
            timer!["Kind"] = "retired";
        }

        File.WriteAllText(WorldFile, save.ToJsonString());
        time += Month;
        await Play(player =>
        {
            SavedStates.AssertAllAreHome(player);
            Assert.All(player.Get<Hangar>().Ships, ship => Assert.Equal(0, ship.RepairEnds));
            Assert.Equal(20, player.World.Module<StarSystems>().CityOf(player)!.SeenBy(player).lv);
            // The commander whose fleet was left standing about must have it home as well, not
            // only the player.
            SavedStates.AssertAllAreHome(player.World.Module<Commanders>().In(1).First());
        }, 120, isFirst: false, expected: "\"retired\"");
    }

    /// <summary>The world's and the player's, not the commanders'.</summary>
    private static IEnumerable<JsonObject> AllStates(JsonNode save) =>
        [save["States"]!.AsObject(), save["Players"]![0]!["States"]!.AsObject()];

    private static void Send(Player player, proto_team_atk order, int resId)
    {
        var systems = player.World.Module<StarSystems>();
        var (row, city) = (map_res_config.GetObj(resId), systems.CityOf(player)!);
        // The target lies 500 to the side of the player's city in the same area, with sort and
        // level from its table row.
        var target = new MapThing
        {
            Id = systems.NewId(), ResId = resId, Sort = row.Map_Sort_Id, Level = row.Lv, Area = city.Area, X = city.X + 500,
            Y = city.Y,
        };
        // The target must be on the map before the order names it. The order passed in is changed:
        // one2 takes the target's id.
        systems.Put(target);
        order.map_area_id = target.Area;
        order.one2 = target.Id;
        player.World.Module<MarchOrders>().Handle(player, new send_team_atk_map_goods { atk_info = order });
    }

    /// <summary>
    /// One fleet fights, one gathers, one flies and one waits for its rally; a commander's stands about; dock and builders work.
    /// </summary>
    private async Task LeaveWithAllUnderWay()
    {
        using var probe = new ServerProbe(new() { Folder = folder, StartsAdvanced = true });
        var id = (await probe.EnterAsNewcomer()).user_id;
        probe.Server.Do(world =>
        {
            var (player, idler) = (world.Find(id)!, world.Module<Commanders>().In(1).First());
            // Each order is sent before the next is made up, as OneShip takes the first captain
            // who is ready and would otherwise pick the same one twice.
            Send(player, OneShip(player), Lookout);
            Send(player, OneShip(player), MetalField);
            var (rally, stay) = (OneShip(player), OneShip(idler));
            // With this index the fleet waits for a rally instead of setting out, which gives the
            // Support state checked below.
            rally.set_index = 1;
            Send(player, rally, map_res_config.GetList().First(row => row.Map_Sort_Id == MapItemSort.Boss).Id);
            stay.map_area_id = 1;
            // For a move without a target, one3 and one4 hold the place to go to, here 100 beside
            // the commander's own.
            stay.one3 = idler.Info.my_x + 100;
            stay.one4 = idler.Info.my_y;
            world.Module<MarchOrders>().Handle(idler, new send_team_move { atk_info = stay });
            world.Module<Buildings>().Handle(player, new send_build_up { build_id = BuildId.Core });
            world.Module<RepairDock>()
                .Handle(player, new send_repair_rig { user_rig_id = player.Get<Hangar>().Ships.Find(ship => ship.Damage >= 1)!.Id });
        });
        // Long enough for the first two fleets to arrive and begin their fight and their
        // gathering.
        probe.Server.Advance(8);
        probe.Server.Do(world =>
        {
            var player = world.Find(id)!;
            // Sent only now, so that one fleet is still flying when the server closes.
            Send(player, OneShip(player), MetalField);
            // The expected states come first: each must occur among the fleets, and others may
            // too.
            Assert.Superset(
                new HashSet<sbyte> { ArmyState.Battle, ArmyState.Mine, ArmyState.Move, ArmyState.Support },
                player.Get<Hangar>().Fleets.Select(fleet => fleet.State).ToHashSet());
        });
        // The next session has to start from this server's clock and not from noon, where the
        // field began.
        time = probe.Server.Clock.Now;

        static proto_team_atk OneShip(Player player) =>
            new() { hero_id_list = [player.Get<Hangar>().Captains.First(player.Get<Hangar>().IsReady).Id], formation_id = 1 };
    }

    /// <param name="isFirst">The work is done before the seconds pass, else after them.</param>
    /// <param name="expected">A part of the lines that the server may log.</param>
    private async Task Play(Action<Player> work, int seconds = 0, bool isFirst = true, string? expected = null)
    {
        using var probe = new ServerProbe(new() { Folder = folder, StartTime = time });
        // With a folder that already holds the account, this enters as the same player again.
        var id = (await probe.EnterAsNewcomer()).user_id;
        probe.Server.Advance(isFirst ? 0 : seconds);
        // Faults are sorted out before the work runs, then the list is emptied, so that those
        // accepted here do not turn up again later.
        var faults = probe.Faults.Where(fault => expected is null || !fault.Contains(expected)).ToList();
        probe.Faults.Clear();
        Assert.True(faults.Count == 0, string.Join('\n', faults));
        probe.Server.Do(world => work(world.Find(id)!));
        probe.Server.Advance(isFirst ? seconds : 0);
    }
}
