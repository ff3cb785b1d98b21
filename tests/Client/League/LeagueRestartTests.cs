using Voidrim.LocalServer;
using Voidrim.Protocol;
using Xunit;

namespace Voidrim.Client.Tests;

public sealed class LeagueRestartTests : IDisposable
{
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory();

    public void Dispose() => folder.Delete(recursive: true);

    [Fact]
    public async Task Gifts_and_calls_for_help_are_kept_and_a_round_that_ended_meanwhile_pays()
    {
        long id;
        List<long> gifts = [], calls = [];
        using (var first = Start(0))
        {
            id = (await first.EnterAsNewcomer()).user_id;
            first.Server.Do(world =>
            {
                var (player, competition) = (world.Find(id)!, world.Module<LeagueCompetition>());
                var task = competition.Handle(player, new send_get_user_guild_task_list()).task_list[0];
                competition.Handle(player, new send_accept_guild_task { task_id = task.task_id });
                player.Did(task.task_sort_id, task.tool_id, task.need_num);
                (gifts, calls) = (GiftsOf(player), CallsTo(player));
            });
        }

        using (var soon = Start(Calendar.Minute))
        {
            soon.Server.Do(world => Assert.Equal([.. gifts, .. calls], GiftsOf(world.Find(id)!).Concat(CallsTo(world.Find(id)!))));
            Assert.True(gifts.Count > 0 && calls.Count > 0);
        }

        using var later = Start(5 * Calendar.Hour);
        later.Server.Do(world =>
        {
            var (player, competition) = (world.Find(id)!, world.Module<LeagueCompetition>());
            var money = player.Info.game_money;
            competition.Handle(player, new send_receive_guild_goods());
            Assert.True(player.Info.game_money > money);
            Assert.Equal(0, competition.Handle(player, new send_get_user_guild_task_list()).my_score);
        });
    }

    private static List<long> GiftsOf(Player player) =>
        player.World.Module<LeagueGifts>().Handle(player, new send_get_guild_gift_info()).goods_list.ConvertAll(gift => gift.user_bag_id);

    private static List<long> CallsTo(Player player) =>
        player.World.Module<LeagueHelp>().Handle(player, new send_get_build_help_list()).build_list.ConvertAll(call => call.mission_id);

    private ServerProbe Start(int later) =>
        new(new() { Folder = folder.FullName, StartTime = ServerProbe.Noon + later, IsPlayground = true, StartsAdvanced = true });
}
