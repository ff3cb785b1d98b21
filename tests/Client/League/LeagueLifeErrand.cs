/*
 * Prepares a player with a grown city and some resources, on whom derived tests build. JoinOthers
 * and FoundOwn pass through Enrol, which changes the membership on the server and then clicks the
 * welcome. Pass moves the server's clock and waits for the client to follow, while Held reads
 * stocks from the server.
 */
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client.Tests;

/// <summary>A player of the ordinary world who has left the starter system and may have a league.</summary>
public abstract class LeagueLifeErrand : SocialErrand
{
    private const int HomeSystem = 2, Level = 6;

    protected LeagueLifeErrand()
    {
        // The place is set on the client here and on the server below, because both keep their own
        // copy.
        Common.userVo.my_area_id = HomeSystem;
        OnServer((world, player) =>
        {
            player.Info.my_area_id = HomeSystem;
            world.Module<Buildings>().Fill(player, Level);
            player.Info.game_money = 60_000;
            player.Info.metal = 50_000;
            player.Info.particle = 50_000;
            player.Refetch(send_get_build_list.Id);
        });
        Driver.WaitFor("Main/UnlockFunWin");
        // The filled buildings unlock a feature; its window must have come and gone before a test
        // clicks.
        Driver.WaitUntil(() => Driver.Find("Main/UnlockFunWin") is null, "the new feature to be shown");
    }

    protected static long OwnLeague => Common.userVo.short_guild_info.guild_id;

    /// <summary>As a plain member of a league of commanders.</summary>
    protected void JoinOthers() => Enrol((leagues, player) => leagues.Join(player, leagues.All.First(league => league.IsOpen)));

    protected void FoundOwn() => Enrol((leagues, player) => leagues.Found(player, new() { Name = "Ours", CodeName = "OURS", Icon = 1 }));

    protected IReadOnlyList<TRow> RowsOf<TRow>(string window)
        where TRow : Component, new() => Driver.Get(window).GetBelow<Grid<TRow>>()!.Rows;

    /// <summary>The answer to a heartbeat sets the client's clock, behind all that was pushed meanwhile.</summary>
    protected void Pass(int seconds)
    {
        Driver.Server.Advance(seconds);
        var now = Driver.Server.Clock.Now;
        Net.send(send_heart_beat.Id);
        // The time is noted before the heartbeat, so reaching it proves the answer came after the
        // advance.
        Driver.WaitUntil(() => Common.userVo.system_time >= now, "the client to catch up", 120);
        Driver.Run(0.5);
    }

    protected int Held(sbyte sort, int id = 0)
    {
        var held = 0;
        OnServer((_, player) => held = player.Count(sort, id));
        return held;
    }

    protected int Honour => Held(GoodsSort.LeagueHonor);

    private void Enrol(Action<Leagues, Player> enrol)
    {
        OnServer((world, player) => enrol(world.Module<Leagues>(), player));
        Driver.Run(0.5);
        Click(Welcome);
    }
}
