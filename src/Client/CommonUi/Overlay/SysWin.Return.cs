using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>Back from a battle: the player finds the window again from which he set out.</summary>
public sealed partial class SysWin
{
    private void autoOpenWin()
    {
        var (kind, afterBattle) = (Common.battleType, Main.Instance.AfterBattle);
        Main.Instance.AfterBattle = null;
        if (Common.isTipStronger)
        {
            // It closes all other windows, so the way back begins behind it.
            Main.Open<StrongerWin>().WayBack = () => LeadBack(kind, afterBattle);
        }
        else
        {
            Main.Instance.ResumeInterrupted();
            LeadBack(kind, afterBattle);
        }

        // The list of reports has yet to start, and then chooses its tab by the kind.
        if (kind is not (BattleType.ReplayReportPVP or BattleType.ReplayReportGVG))
        {
            Common.battleType = BattleType.None;
        }

        IncClass.getFunList();
    }

    private static void LeadBack(BattleType kind, Action? afterBattle)
    {
        var window = kind switch
        {
            BattleType.March => WinName.MarchWin,
            BattleType.Raid => WinName.RaidWin,
            BattleType.Arena => WinName.ArenaWin,
            BattleType.Challenge => WinName.ChallengeWin,
            BattleType.Story when Common.userVo.new_step == 0 => WinName.StoryWin,
            BattleType.ReplayReportPVP or BattleType.ReplayReportGVG => WinName.BattleReportListWin,
            BattleType.BaseBattle => WinName.BaseBattleWin,
            BattleType.LeagueBase => WinName.LeagueBaseWin,
            _ => "",
        };
        if (window.Length > 0)
        {
            Main.Instance.OpenWindow(window);
        }

        if (kind == BattleType.Chess)
        {
            ReturnToBoard();
        }

        afterBattle?.Invoke();
    }

    private static void ReturnToBoard()
    {
        if (Common.raidTeamToolId < 1)
        {
            Net.send(send_get_room_id.Id);
        }
        else
        {
            Main.Open<ChessWin>().fbToolId = Common.raidTeamToolId;
        }
    }
}
