/*
 * Checks what a league keeps when the server stops and starts again. Each test runs three servers
 * one after another on the same temporary folder: the first acts, the second compares shortly
 * after, and the third starts late enough for something to have ended. Ids and amounts are carried
 * between them in locals, since player objects belong to the world that made them.
 */
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

public sealed class LeagueRestartTests : IDisposable
{
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory();

    /// <summary>
    /// Runs after the test method, whose using declarations have by then closed the last server on
    /// this folder.
    /// </summary>
    public void Dispose() => folder.Delete(recursive: true);

    [Fact]
    public async Task Gifts_and_calls_for_help_are_kept_and_a_round_that_ended_meanwhile_pays()
    {
        long id;
        List<long> gifts = [], calls = [];
        // The block ends before the next server starts, so the first has been disposed of when the
        // second reads the folder.
        using (var first = Start(0))
        {
            id = (await first.EnterAsNewcomer()).user_id;
            first.Server.Do(world =>
            {
                var (player, competition) = (world.Find(id)!, world.Module<LeagueCompetition>());
                var task = competition.Handle(player, new send_get_user_guild_task_list()).task_list[0];
                competition.Handle(player, new send_accept_guild_task { task_id = task.task_id });
                // Reports the accepted task as done in full, which earns the score that the third
                // server must pay for.
                player.Did(task.task_sort_id, task.tool_id, task.need_num);
                (gifts, calls) = (GiftsOf(player), CallsTo(player));
            });
        }

        using (var soon = Start(Calendar.Minute))
        {
            soon.Server.Do(world => Assert.Equal([.. gifts, .. calls], GiftsOf(world.Find(id)!).Concat(CallsTo(world.Find(id)!))));
            // Two empty lists would be equal as well, so this makes sure that there was something
            // to keep.
            Assert.True(gifts.Count > 0 && calls.Count > 0);
        }

        using var later = Start(5 * Calendar.Hour);
        later.Server.Do(world =>
        {
            var (player, competition) = (world.Find(id)!, world.Module<LeagueCompetition>());
            var money = player.Info.game_money;
            // The round ended while no server ran. Its reward must still be there to collect, and
            // the new round starts from a score of 0.
            competition.Handle(player, new send_receive_guild_goods());
            Assert.True(player.Info.game_money > money);
            Assert.Equal(0, competition.Handle(player, new send_get_user_guild_task_list()).my_score);
        });
    }

    [Fact]
    public async Task The_hub_keeps_its_notice_board_and_limits_and_an_effect_runs_out_meanwhile()
    {
        long id;
        int topic = 0, money = 0;
        using (var first = Start(0))
        {
            id = (await first.EnterAsNewcomer()).user_id;
            first.Server.Do(world =>
            {
                var (player, board, shop) = (world.Find(id)!, world.Module<LeagueBoard>(), world.Module<LeagueShop>());
                world.Module<LeagueHall>().Handle(player, new send_update_guild_info { info = "Rally at noon" });
                world.Module<LeagueDonations>().Handle(player, new send_guild_donate());
                world.Module<LeagueWages>().Handle(player, new send_receive_guild_wage());
                topic = board.Handle(player, new send_get_discuss_message()).discuss_message!.id;
                // Counts up to and including RepliesPerPage and so posts one reply more than a
                // page holds. "Reply 0", the oldest, slips to the second page.
                for (var count = 0; count <= LeagueBoard.RepliesPerPage; count++)
                {
                    board.Handle(player, new send_discuss_user_info { id = topic, info = $"Reply {count}" });
                }

                shop.Handle(
                    player, new send_guild_buy_shop { id = shop.Handle(player, new send_get_exchange_list()).shop_list[0].id, num = 1 });
                // Read last, after the donation has raised the treasury and the purchase has
                // lowered it.
                money = HubOf(player).now_league_money;
            });
        }

        using (var soon = Start(1))
        {
            soon.Server.Do(world =>
            {
                var (player, hub) = (world.Find(id)!, HubOf(world.Find(id)!));
                Assert.Equal(("Rally at noon", money, LeaguePost.Cabinet), (hub.info, hub.now_league_money, hub.now_post));
                // One second lies between the two starts, so one second less remains of the wait
                // between donations.
                Assert.Equal((1, LeagueDonations.SecondsBetween - 1), (hub.donate_num, hub.donate_time));
                Assert.True(hub.member_list.Single(member => member.user_id == id).is_receive);
                Assert.Contains(hub.log_list, line => line.parameter_list.Contains($"{LeagueDonations.Price}"));
                Assert.Equal("Reply 0",
                    world.Module<LeagueBoard>().Handle(player, new send_get_discuss_user_list { id = topic, page = 2 }).info_list[0].info);
                Assert.Equal(0, world.Module<LeagueShop>().Handle(player, new send_get_exchange_list()).shop_list[0].num);
            });
        }

        // By now the effect bought on the first server has run out, and the offer that stood at 0
        // can be bought once more.
        using var later = Start(LeagueShop.EffectSeconds);
        later.Server.Do(world =>
            Assert.Equal(1, world.Module<LeagueShop>().Handle(world.Find(id)!, new send_get_exchange_list()).shop_list[0].num));
    }

    private static proto_user_guild_info HubOf(Player player) =>
        player.World.Module<LeagueHall>().Handle(player, new send_get_guild_info()).user_guild_info!;

    private static List<long> GiftsOf(Player player) =>
        player.World.Module<LeagueGifts>().Handle(player, new send_get_guild_gift_info()).goods_list.ConvertAll(gift => gift.user_bag_id);

    private static List<long> CallsTo(Player player) =>
        player.World.Module<LeagueHelp>().Handle(player, new send_get_build_help_list()).build_list.ConvertAll(call => call.mission_id);

    /// <summary>
    /// The seconds count from the same noon for each server, not from the previous start: 5 hours
    /// means five after the first.
    /// </summary>
    private ServerProbe Start(int later) =>
        new(new() { Folder = folder.FullName, StartTime = ServerProbe.Noon + later, IsPlayground = true, StartsAdvanced = true });
}
