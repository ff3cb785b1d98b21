using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>The wait window, and closing all windows.</summary>
public static partial class IncClass
{
    /// <summary>What outlasts <see cref="closeAllWin"/>. Every other window belongs to a feature, and goes.</summary>
    private static readonly HashSet<string> LastingWindows =
    [
        // The scenes, and what leads into and through them.
        WinName.SysWin, WinName.CityWin, WinName.Map, WinName.Battle, WinName.LoadingWin, WinName.WaitWin, WinName.LoginWin,
        WinName.NoticeWin, WinName.CGACT, WinName.CgOpenWin, WinName.NewGuideWin, WinName.TalkWin,

        // Tips and questions.
        WinName.WordTipWin, WinName.TipWin, WinName.DesTipWin, WinName.MapTipWin, WinName.HelpWin, nameof(ConfirmWin),
        WinName.ConfirmYesWin, WinName.ExitGameWin,

        // They clear the screen themselves, for the place that they lead to.
        WinName.ItemGoodsWin, WinName.GetResTipsWin, WinName.GoBuyRmbWin, WinName.StrongerWin,

        // They come once, and the player has no way back to them.
        WinName.NewHeroWin, WinName.UnlockFunWin, WinName.VipExpWin, WinName.VipUpgradeWin, WinName.JoinLeagueGiftWin,
        WinName.RecommendLeagueWin, WinName.ApplyFriendWin, WinName.InviteLeagueWin, WinName.EvaluateWin,

        // The game does not go on without them, or a payment is under way.
        WinName.CreateRoleWin, WinName.ChooseWorldCampWin, WinName.CheckIdWin, WinName.CivilizationTransferWin, WinName.PayChooseWin,
        WinName.BuyRmbWin, nameof(StandInWin), nameof(StandInFormWin), nameof(StandInTrialWin),
    ];

    public static void showWaitWin() => OpenAtOnce<WaitWin>();

    public static void hideWaitWin() => Windows.Find<WaitWin>()?.closeWin();

    /// <summary>Clears the screen before a battle, or before the player is led elsewhere.</summary>
    public static void closeAllWin()
    {
        // A report ends its battle, and that brings back the window from which the player set out.
        Windows.Close(WinName.BattleReportWin);
        closeFeatureWindows(Main.Instance.Node.Children.Reverse().Where(child => !Main.Instance.IsInterrupted(child))
            .Select(child => child.Name));
        CityWin.Instance?.hideBuildButtonList();
    }

    /// <summary>Closes those of some windows that belong to a feature.</summary>
    internal static void closeFeatureWindows(IEnumerable<string> names) =>
        Windows.Close([.. names.Where(BelongsToFeature)]);

    internal static bool BelongsToFeature(string window) => !LastingWindows.Contains(window);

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
