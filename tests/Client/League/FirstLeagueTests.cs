/*
 * Checks the leagues that exist when a world begins: the player can leave his and find others, a
 * holding without a lord gets one again, and texts come in the reader's language. The first test
 * goes through the client's messages and windows, the other two work on the server's modules
 * inside Server.Do.
 */
using Voidrim.Driver;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>The leagues that a world begins with.</summary>
public sealed class FirstLeagueTests
{
    [Fact]
    public void The_playgrounds_commander_is_a_lord_and_finds_other_leagues_after_leaving()
    {
        using var driver = GameDriver.InPlayground();
        Assert.True(Common.userVo.map_area_id > 0);

        // The player is a lord here, so he resigns from that post before he quits the league.
        Net.send(new send_quit_planet_head { is_quit = true });
        Net.send(send_quit_guild.Id);
        driver.Run(3);
        driver.OpenWindow<JoinLeagueWin>();
        driver.Run(0.5);
        Assert.NotEmpty(JoinLeagueWin.Instance!.Node.GetBelow<Grid<ItemJoinLeagueWinLeagueList>>()!.Rows);
    }

    [Fact]
    public void They_leave_nothing_without_a_lord()
    {
        using var driver = new GameDriver(settings: new());
        driver.Enter();
        Holding held = null!;
        driver.Server.Do(world =>
        {
            var league = world.Module<Leagues>().All[0];
            held = league.Holdings[0];
            // The changed copy goes to the league, while held keeps the place's kind and number,
            // by which it is found again after ten minutes.
            world.Module<Leagues>().Hold(league, held with { Lord = 0 });
        });
        driver.Server.Advance(10 * Calendar.Minute);
        driver.Server.Do(world => Assert.NotEqual(0, world.Module<Leagues>().HolderOf(held.Sort, held.Id)!.Holdings
            .Find(holding => holding.Id == held.Id)!.Lord));
    }

    [Fact]
    public void Their_texts_are_read_in_ones_own_language_and_sending_them_back_is_no_change()
    {
        using var driver = new GameDriver(settings: new(), language: LanguageKey.ru);
        driver.Enter();
        driver.Server.Do(world =>
        {
            var (player, league) = (world.Players.First(), world.Module<Leagues>().All[0]);
            world.Module<Leagues>().Join(player, league);
            var record = LeagueRecords.Of(league, player);
            Assert.All([record.info, record.info_des], text => Assert.Matches(@"^\p{IsCyrillic}", text));

            // Sends back the very texts that the player was shown in Russian. Result 0 is
            // expected, so they must not count as new ones.
            var same = new send_update_guild_info { info = record.info, info_Des = record.info_des, condition = record.condition };
            Assert.Equal(0, world.Module<LeagueHall>().Handle(player, same).result);
        });
    }
}
