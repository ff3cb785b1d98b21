/*
 * Plays battles by messages through a ServerProbe, moving the server's clock with Advance, and
 * compares reports, replays and payments. A player logs in first; Open or a call to the Battles
 * module then starts the fight, and Advance lets it run until recv_battle_over can be read. What
 * no message tells, such as the player's metal, is read from the world inside Server.Do. One test
 * keeps the world in a folder and starts several servers on it in turn, with ChangeSeed altering
 * the saved file in between.
 */
using System.IO.Compression;
using System.Text;
using System.Text.Json.Nodes;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>Battles over the wire, without a screen.</summary>
public sealed class BattleServerTests
{
    /// <summary>
    /// A step of the clock long enough for the small battles here to be over after it.
    /// </summary>
    private const int WholeBattle = 200;

    [Fact]
    public async Task A_battle_is_played_live_pays_once_and_its_replay_is_the_same()
    {
        using var probe = new ServerProbe(windows: ["Battle", "BattleReportWin"]);
        var me = (await probe.EnterAsNewcomer()).user_id;
        // Read before the battle, as the base for the check that the loot was paid a single time.
        var metal = MetalOf(probe, me);
        var id = await Open(probe, me, "2013 4013", "1511*2");
        var start = await probe.Ask<recv_get_battle_info>(send_get_battle_info.Id, new send_get_battle_info { battle_id = id });
        Assert.Equal((1, false), (start.user_camps, start.battle_info!.is_infinite));
        // While the battle is still going on there is no report, which the answer tells by the id
        // -1.
        Assert.Equal(-1, (await probe.Ask<recv_get_battle_report>(send_get_battle_report.Id,
            new send_get_battle_report { battle_id = id })).battle_id);

        var skill = new send_battle_skill_hit { battle_id = id, id = 1 };
        // Refused because it comes too early, with a result above zero. The answer still lists the
        // uses left, and the accepted cast below is measured against that number.
        var early = await probe.Ask<recv_battle_skill_hit>(send_battle_skill_hit.Id, skill);
        Assert.Equal((true, 1), (early.result > 0, early.skill_list.Single().id));
        probe.Server.Advance(7);
        var cast = await probe.Ask<recv_battle_skill_hit>(send_battle_skill_hit.Id, skill);
        Assert.Equal((0, early.skill_list[0].skill_num - 1), (cast.result, cast.skill_list[0].skill_num));
        probe.Server.Advance(WholeBattle);
        await probe.Next<recv_battle_over>();

        var report = await probe.Ask<recv_get_battle_report>(send_get_battle_report.Id, new send_get_battle_report { battle_id = id });
        var own = report.user_report_info!;
        // Both enemies were shot down. The shares of the harm are fractions of a hundred, so their
        // sum is rounded before it is compared.
        Assert.Equal((true, 2, 100), (own.is_win, own.hit_list.Single().hit_num, MathF.Round(own.harm_list.Sum(line => line.atk_rate))));
        // Each 1511 is worth 100 metal, and there were two.
        Assert.Equal(200, own.goods_list.Single(goods => goods.goods_sort_id == GoodsSort.Metal).num);
        // The lists sent during the battle hold the loot so far, so the last of them must come to
        // the same sum as the report.
        Assert.Equal(own.goods_list.Sum(goods => goods.num),
            probe.All<recv_get_battle_goods_list>().Last().goods_list.Sum(goods => goods.num));
        // The report has been asked for by now, and that must not have paid again.
        Assert.Equal(metal + 200, MetalOf(probe, me));

        var video = await probe.Ask<recv_get_battle_video>(send_get_battle_video.Id, new send_get_battle_video { battle_id = id });
        var live = probe.All<recv_battle_action>().Select(BytesOf).ToList();
        // The replay may hold more rounds than were sent live, so it is cut to their number; up to
        // there it must match byte for byte.
        Assert.Equal(live, video.action_list.Take(live.Count).Select(BytesOf));
        // An id that was never given out is answered as a battle that is over, not with an error.
        Assert.True((await probe.Ask<recv_get_battle_video>(send_get_battle_video.Id,
            new send_get_battle_video { battle_id = id + 1000 })).is_over);
        Assert.True((await probe.Ask<recv_get_battle_info>(send_get_battle_info.Id, new send_get_battle_info { battle_id = id })).is_over);
    }

    [Fact]
    public async Task A_spectator_who_comes_late_misses_no_round_and_gets_the_report_of_both_sides()
    {
        using var probe = new ServerProbe(windows: ["Battle", "BattleReportWin"]);
        await probe.EnterAsNewcomer();
        var id = 0L;
        probe.Server.Do(world => id = world.Module<Battles>().Open(Skirmish.Of("4012 1012", "4011 2011")));
        // The battle is well under way before the spectator asks, so the snapshot below does not
        // show its beginning.
        probe.Server.Advance(12);
        var start = await probe.Ask<recv_get_battle_info>(send_get_battle_info.Id, new send_get_battle_info { battle_id = id });
        Assert.Equal((-1, true), (start.user_camps, start.battle_info!.is_infinite));
        probe.Server.Advance(2);
        var order = new send_battle_move_x_y { battle_id = id, type = BattleOrderType.KeepFormation };
        // Somebody without ships in the battle gets a result other than 0 for an order.
        Assert.NotEqual(0, (await probe.Ask<recv_battle_move_x_y>(send_battle_move_x_y.Id, order)).result);
        // No round has been sent so far. Those since the snapshot have to follow later without a
        // gap, because the checker below starts from the snapshot and builds on each of them.
        Assert.Empty(probe.All<recv_battle_action>());

        probe.Server.Advance(WholeBattle);
        await probe.Next<recv_battle_over>();
        var screen = new RoundChecker(start.battle_info, [], isLate: true);
        var rounds = probe.All<recv_battle_action>().ToList();
        // The first message is checked by itself and left out of the play below, which starts with
        // the second.
        Assert.Contains(rounds[0].action_list, action => action is { skill_id: BattleSkill.CloseRanks, is_team: false });
        rounds.Skip(1).ToList().ForEach(round => screen.Play(new(null, round)));
        var report = await probe.Ask<recv_get_battle_report>(send_get_battle_report.Id, new send_get_battle_report { battle_id = id });
        Assert.Null(report.user_report_info);
        // The report lists lost ships with a hull of 0, while the checker has dropped them, so
        // they are filtered out. The order of the ships counts too.
        Assert.Equal(
            report.report_info!.user_list.SelectMany(user => user.rig_list).Select(ship => ship.now_hp).Where(hull => hull > 0),
            screen.Units.Values.Where(unit => unit.Record.is_hero).Select(unit => unit.Hull));
    }

    [Fact]
    public async Task A_battle_ends_and_pays_once_while_the_game_is_closed()
    {
        // Outlives the single server: each probe below starts from what the one before it has
        // saved here.
        var folder = Directory.CreateTempSubdirectory();
        try
        {
            long me, id;
            int metal;
            using (var probe = new ServerProbe(new() { Folder = folder.FullName }, windows: ["Battle"]))
            {
                me = (await probe.EnterAsNewcomer()).user_id;
                (metal, id) = (MetalOf(probe, me), await Open(probe, me, "2013", "1511"));
                await probe.Ask<recv_get_battle_info>(send_get_battle_info.Id, new send_get_battle_info { battle_id = id });
                probe.Server.Advance(3);
                // The goal of 300, 300 serves as a mark: finding it in the replay later shows that
                // the order was saved and carried out again.
                var order = new send_battle_move_x_y { battle_id = id, type = BattleOrderType.Move, bid_list = [1], x = 300, y = 300 };
                await probe.Ask<recv_battle_move_x_y>(send_battle_move_x_y.Id, order);
                probe.Server.Advance(3);
            }

            // In the first hour the battle has ended while no server ran, and it pays 100 for the
            // single enemy. The second start finds it finished and must leave the metal as it is.
            for (var hour = 1; hour <= 2; hour++)
            {
                using var probe = new ServerProbe(new() { Folder = folder.FullName, StartTime = ServerProbe.Noon + (hour * Calendar.Hour) },
                    ["Battle"]);
                await probe.Enter("commander", "correct horse");
                Assert.Equal(metal + 100, MetalOf(probe, me));
                var video = await probe.Ask<recv_get_battle_video>(send_get_battle_video.Id, new send_get_battle_video { battle_id = id });
                Assert.Contains(video.action_list.SelectMany(round => round.action_list), action => action is { move_x: 300, move_y: 300 });
            }

            // Another seed stands for rules that have changed since.
            ChangeSeed(Path.Combine(folder.FullName, "world-1001.json"), id);
            using var later = new ServerProbe(new() { Folder = folder.FullName, StartTime = ServerProbe.Noon + 10_000 }, ["Battle"]);
            await later.Enter("commander", "correct horse");
            // With the changed seed the stored battle can no longer be shown as it was, and the
            // answer is the same as for an unknown id.
            Assert.True((await later.Ask<recv_get_battle_video>(send_get_battle_video.Id,
                new send_get_battle_video { battle_id = id })).is_over);
        }
        finally
        {
            // Runs after a failed check too. The probes are disposed before it, as they belong to
            // the inner block.
            folder.Delete(recursive: true);
        }
    }

    [Fact]
    public async Task A_battle_of_leagues_that_nobody_watches_is_reported_by_league_and_can_be_replayed()
    {
        using var probe = new ServerProbe(windows: ["Battle", "BattleReportWin"]);
        var (me, id) = ((await probe.EnterAsNewcomer()).user_id, 0L);
        probe.Server.Do(world =>
        {
            var setup = Skirmish.Of("3013*7", "1511*2", world.Find(me)!.Card()) with
            {
                Kind = ServerBattleType.Server_Planet, Camps = (71, 72),
            };
            // Fought out within the call, which is why the report can be asked for without moving
            // the clock.
            id = world.Module<Battles>().Open(setup, call: BattleCall.Instant);
        });
        var reply = await probe.Ask<recv_get_battle_report>(send_get_battle_report.Id, new send_get_battle_report { battle_id = id });
        // The ships carry the player's card, but in a battle of leagues there is no personal part,
        // just the one by league.
        Assert.Null(reply.user_report_info);
        Assert.Equal(71, reply.report_info!.win_camps);
        // Ships, kills and losses of each side. They mirror each other: the two kills of the seven
        // are the two losses of the others.
        Assert.Equal([(7, 2, 0), (2, 0, 2)],
            reply.report_info.guild_list.Select(side => (side.rig_num, side.kill_rig_num, side.loss_rig_num)));
        var video = await probe.Ask<recv_get_battle_video>(send_get_battle_video.Id, new send_get_battle_video { battle_id = id });
        Assert.Equal(id, video.battle_info!.battle_id);
    }

    /// <summary>
    /// Unpacks the finished battle from Base64, Brotli and JSON, changes its seed and packs it the
    /// same way. No server may be running on the folder, or it could write over the file.
    /// </summary>
    private static void ChangeSeed(string file, long id)
    {
        var world = JsonNode.Parse(File.ReadAllText(file))!;
        var finished = world["States"]!["battles"]!["Finished"]!;
        var packed = new MemoryStream(Convert.FromBase64String((string)finished[$"{id}"]!));
        var battle = JsonNode.Parse(new BrotliStream(packed, CompressionMode.Decompress))!;
        // Half of a number is another number unless it is 0, and it stays within the range of int:
        // 1001 becomes 500.
        battle["Seed"] = (int)battle["Seed"]! / 2;
        var changed = new byte[ushort.MaxValue];
        // The buffer has a fixed size. If the packed battle did not fit, TryCompress would return
        // false and the test would stop here instead of saving a torn file.
        Assert.True(BrotliEncoder.TryCompress(Encoding.UTF8.GetBytes(battle.ToJsonString()), changed, out var length));
        finished[$"{id}"] = Convert.ToBase64String(changed, 0, length);
        File.WriteAllText(file, world.ToJsonString());
    }

    /// <summary>
    /// The id is taken from the message that the server sends to the player, so the player must be
    /// logged in.
    /// </summary>
    private static async Task<long> Open(ServerProbe probe, long me, string own, string enemies)
    {
        probe.Server.Do(world => Skirmish.Open(world.Find(me)!, own, enemies));
        return (await probe.Next<recv_battle_id>()).battle_id;
    }

    private static int MetalOf(ServerProbe probe, long me)
    {
        var metal = 0;
        probe.Server.Do(world => metal = world.Find(me)!.Count(GoodsSort.Metal, 0));
        return metal;
    }

    /// <summary>
    /// As text, two messages are compared by their whole content, and a difference can be read in
    /// the test output.
    /// </summary>
    private static string BytesOf(recv_battle_action round) => Convert.ToHexString(Frames.Write(recv_battle_action.Id, round));
}
