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
        if (BattleKind.Of(kind).WayBack != WinName.BattleReportListWin)
        {
            Common.battleType = BattleType.None;
        }

        IncClass.getFunList();
    }

    private static void LeadBack(BattleType kind, Action? afterBattle)
    {
        // The guide leads on from the story by itself.
        var isGuided = kind == BattleType.Story && Common.userVo.new_step != 0;
        if (BattleKind.Of(kind).WayBack is { Length: > 0 } window && !isGuided)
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
