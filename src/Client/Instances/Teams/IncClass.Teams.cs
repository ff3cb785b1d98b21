using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The way of a team into its raid.</summary>
public static partial class IncClass
{
    /// <summary>Goes with the team: into the battle or onto the board.</summary>
    public static void joinRaidTeam(int radiTypeId, long toolId)
    {
        switch (radiTypeId)
        {
            case RaidKind.Invasion:
                Main.Instance.EnterBattle(toolId, BattleType.Invade, isIndex: true);
                break;
            case RaidKind.Board:
                Main.Open<ChessWin>().fbToolId = toolId;
                break;
            default:
                return;
        }

        Windows.Close(WinName.RaidRoomWin, WinName.RaidTeamWin);
    }
}
