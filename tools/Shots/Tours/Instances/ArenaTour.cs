/*
 * Tours the arena from its entrance through matching, fight and report to standings and shop. The
 * longest path is a chain, in which Log runs RankChange, Result, Matched, Champions and Entrance,
 * so it plays a whole fight. Waits for a condition stand where the length of a step isn't fixed.
 */
using Voidrim.Client;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Shots;

internal sealed class ArenaTour : Tour
{
    private const string Window = "Main/ArenaWin", ChampionsBox = $"{Window}/championsBox", HonorBox = $"{Window}/honorBox";

    public void Entrance() => FromCity("arenaBt");

    public void Champions()
    {
        Entrance();
        Click($"{Window}/entranceBox/enterChampions/enterBt");
    }

    [OnlyAPicture]
    public void NoFightsLeft()
    {
        Champions();
        var standing = new recv_get_my_arena_service_info();
        // Fetches the player's real standing, so that only the count of fights has to be altered
        // before the client is shown it.
        OnServer((world, player) => standing = world.Module<Arena>()
            .Handle(player, new send_get_my_arena_service_info { type = Common.battleArenaType }));
        standing.num = standing.max_num;
        Pretend(standing);
    }

    public void Honor()
    {
        Entrance();
        Click($"{Window}/entranceBox/enterHonor/nextBt", $"{Window}/entranceBox/enterHonor/chooseBt");
    }

    public void NoTeam()
    {
        Honor();
        Click($"{HonorBox}/playerBox/rigDeployBt");
    }

    public void HonorWait()
    {
        Entrance();
        // The team is set on the server without the client taking part, so the client asks for the
        // list again below before it enters and seeks a match.
        OnServer((world, player) => world.Module<Arena>().Handle(player, new send_set_arena_server_team
        {
            type = ArenaMode.Honor, team_info = new() { one2 = 3, hero_id_list = Fleets.Strongest(player).Captains },
        }));
        Show(() => Net.send(send_get_arena_service_list.Id));
        Click($"{Window}/entranceBox/enterHonor/enterBt", $"{HonorBox}/matchBt");
    }

    public void Team()
    {
        Champions();
        Click($"{ChampionsBox}/playerBox/rigDeployBt");
    }

    public void Matched()
    {
        Champions();
        Click($"{ChampionsBox}/matchBt");
        // The name label stays empty until an opponent is found, so any text in it marks the
        // match.
        Driver.WaitUntil(() => Driver.Text($"{ChampionsBox}/matchBox/otherHeadImg/nameLab").Length > 0, "an opponent", 10);
    }

    public void Result()
    {
        Matched();
        Driver.WaitFor("Main/BattleReportWin/pvpReportPanel", 220);
        Driver.Run(2);
    }

    public void RankChange()
    {
        Result();
        Click("Main/BattleReportWin/pvpReportPanel/closeBt");
        // A box that doesn't exist yet gives null, which fails the pattern just as a hidden one
        // does, so the wait goes on in both cases.
        Driver.WaitUntil(() => Driver.Find($"{Window}/rankChangeBox") is { IsShown: true }, "the new standing", 30);
        Driver.Run(4);
    }

    public void Log()
    {
        RankChange();
        Click($"{Window}/rankChangeBox/confirmBt", $"{ChampionsBox}/fightLogBt");
    }

    public void NoLog()
    {
        // Honor is entered without a fight, which leaves the log empty; Log gets its entry by
        // fighting first.
        Honor();
        Click($"{HonorBox}/fightLogBt");
    }

    public void Ranking()
    {
        Champions();
        Click($"{ChampionsBox}/rankBt");
    }

    public void OtherRanking()
    {
        Ranking();
        Click($"{Window}/arenaRankBox/typeBt4");
    }

    public void Rewards()
    {
        Ranking();
        Click($"{Window}/arenaRankBox/rankGoodsBt");
    }

    public void Shop()
    {
        Champions();
        OnServer((_, player) =>
        {
            // Set before the shop opens, so that the window starts with this amount.
            player.Info.arena_money = 140;
            player.LogType = Reason.Silent;
        });
        Click($"{ChampionsBox}/shopBt");
    }
}
