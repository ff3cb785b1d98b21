using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>The wait window, and closing all windows.</summary>
public static partial class IncClass
{
    /// <summary>Everything that covers the world, but for the overlay, questions and tips.</summary>
    private static readonly string[] FeatureWindows =
    [
        WinName.ArenaWin, WinName.ActivityWin, WinName.AutoShopWin, WinName.BuyResWin, WinName.BaseBattleWin, WinName.BattleReportWin,
        WinName.BagWin, WinName.BattleReportListWin, WinName.BattleListWin, WinName.BattleScienceWin, WinName.BossWin,
        WinName.BuildInfoWin, WinName.BattleWarningWin, WinName.BoxWin, WinName.ChatWin, WinName.ChallengeWin, WinName.ChangeUserHeadWin,
        WinName.CoreDeviceWin, WinName.ChessWin, WinName.CodeNameWin, WinName.EmployHeroWin, WinName.EventWin, WinName.EtherGiftWin,
        WinName.FirstPayWin, WinName.FormationWin, WinName.GeneralWin, WinName.HeroWin, WinName.InteriorWin, WinName.InitialSceneWin,
        WinName.JoinLeagueWin, WinName.LeagueWin, WinName.LeagueBaseWin, WinName.LeagueGiftWin, WinName.MemberBoxWin, WinName.MineWin,
        WinName.MarchWin, WinName.ModuleWin, WinName.ManorWin, WinName.NearMapWin, WinName.NewItemWin, WinName.NpcInfoWin,
        WinName.OperationWin, WinName.PromotionWin, WinName.RigFactoryWin, WinName.RaidWin, WinName.RepairWin, WinName.RenameLeagueWin,
        WinName.RaidTeamWin, WinName.RaidRoomWin, WinName.RaidConfirmWin, WinName.RaidEndWin, WinName.RaidInvadeSkillWin, WinName.RaidRewardWin,
        WinName.SpaceTowerChooseWin, WinName.SocialWin, WinName.ScienceCivilizedWin, WinName.StrengthenWin, WinName.SpecialShopWin,
        WinName.StoryWin, WinName.StarExplorationWin, WinName.StargateWin, WinName.CaptainAssessmentWin, WinName.TaskWin,
        WinName.TradingWin, WinName.UserInfoWin, WinName.UserRankWin, WinName.VipWin, WinName.WarWin, WinName.CivilizationMapWin,
        WinName.SpaceTowerUpgradeWin, WinName.SpaceTowerInfoWin, WinName.PolicyWin, WinName.DefensSettingWin, WinName.HistoryWin,
        WinName.CivilizationTravelWin, WinName.BattlePassWin, WinName.ActiveCenterWin, WinName.ShareWin,
    ];

    public static void showWaitWin() => OpenAtOnce<WaitWin>();

    public static void hideWaitWin() => Windows.Find<WaitWin>()?.closeWin();

    /// <summary>Clears the screen before a battle, or before the player is led elsewhere.</summary>
    public static void closeAllWin()
    {
        Windows.Close(FeatureWindows);
        CityWin.Instance?.hideBuildButtonList();
    }

    /// <summary>Hides a box inside a window: the parent of the button that was clicked.</summary>
    public static void closeMiniWin(Node go) => go.Parent!.Active = false;

    /// <summary>Whether city and map may be zoomed: not while a window covers them.</summary>
    public static bool checkIsAllowScale()
    {
        foreach (var child in Main.Instance.Node.Children)
        {
            if (child.Name is not (WinName.MapTipWin or WinName.WordTipWin) && child.Get<BaseUI>() is { IsShown: true })
            {
                return false;
            }
        }

        return true;
    }
}
