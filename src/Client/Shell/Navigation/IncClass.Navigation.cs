using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Opening windows of other subsystems. The methods that take an object also serve as callbacks of dialogs.</summary>
public static partial class IncClass
{
    /// <summary>The player's league, or the leagues that can be joined.</summary>
    public static void openLeagueWin() =>
        Main.Instance.OpenWindow(Common.userVo.short_guild_info.guild_id < 1 ? WinName.JoinLeagueWin : WinName.LeagueWin);

    /// <summary>The rewards for levels.</summary>
    public static void openActivityType2(object? obj)
    {
        Common.autoOpenActivityType = ActivityWin.ForPowerGift;
        Main.Open<ActivityWin>();
    }

    public static void showMemberBoxWin(List<proto_guild_atk_info> leagues) => OpenMemberBox()?.initData(leagues);

    public static void showMemberBoxWin(List<proto_user_ask_info> players) => OpenMemberBox()?.initData(players);

    /// <summary>Begins the tutorial, or lets it go on.</summary>
    public static void openNewGuideWin()
    {
        if (NewGuideWin.Instance is { } guide)
        {
            guide.sendGetNextSetp();
        }
        else
        {
            Main.Open<NewGuideWin>();
        }
    }

    /// <summary>The skill that a row or an icon stands for.</summary>
    public static void showSpecialSkillWin(Node go)
    {
        if (go.Get<ItemData>()?.specialSkillVo is { } skill)
        {
            Main.Open<SpecialSkillWin>().initData(skill);
        }
    }

    public static void showSpecialSkillWin(string name, string info) => Main.Open<SpecialSkillWin>().initData(name, info);

    /// <summary>Asks before repair items are used up, unless the player does not want to be asked.</summary>
    public static void showFinishRepair(int needNum, ConfirmWin.ConfirmClick callBack)
    {
        if (needNum == 0)
        {
            callBack(null);
            return;
        }

        confirmWin(Inter(Say.AskUseRepairKits, needNum), "@Repair", callBack, $"{PrefsName.IsNoTipUseRepairItem_}{Common.userId}");
    }

    /// <summary>For a window that had music of its own, and closes.</summary>
    public static void playMusicOfView()
    {
        if (CityWin.Instance is { IsShown: true })
        {
            SoundAction.PlayMusic("city");
        }
        else if (Map.Instance is { IsShown: true })
        {
            SoundAction.PlayMusic("bigmap");
        }
    }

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

    private static MemberBoxWin? OpenMemberBox() => MemberBoxWin.Instance is null ? Main.Open<MemberBoxWin>() : null;
}
