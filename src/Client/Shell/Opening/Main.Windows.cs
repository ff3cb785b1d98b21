using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A window that fills itself anew when it is opened while it is open.</summary>
public interface IReopenable
{
    void initData();
}

/// <summary>Opening windows by name.</summary>
public sealed partial class Main
{
    /// <summary>A request for one of these is ignored while it is open, even if others lie over it.</summary>
    private static readonly HashSet<string> SingleWindows =
    [
        WinName.TalkWin, WinName.BuildingSpeedUpWin, WinName.InitialSceneWin, WinName.CheckIdWin, WinName.ActiveCenterWin,
        WinName.ActivityWin, WinName.CaptainAssessmentWin, WinName.RepairWin, WinName.BattleReportListWin, WinName.NearMapWin,
        WinName.LeagueWin, WinName.BoxWin, WinName.HeroWin, WinName.SocialWin, WinName.FormationWin, WinName.StarExplorationWin,
        WinName.TaskWin, WinName.BagWin, WinName.ChooseWorldCampWin, WinName.StoryWin, WinName.UnlockFunWin, WinName.SysWin,
        WinName.CityWin, WinName.ManorArmyWin, WinName.ExitGameWin, WinName.CivilizationTransferWin, WinName.ConfirmYesWin,
    ];

    /// <summary>
    /// Opens a window as <see cref="OpenWindow"/> does, and returns it to be filled: <c>Main.Open&lt;SafeWin&gt;().initData(…)</c>
    /// </summary>
    public static T Open<T>()
        where T : WindowBase
    {
        Instance.OpenWindow(typeof(T).Name);
        return Windows.Find<T>() ?? throw new InvalidOperationException($"{typeof(T).Name} did not open");
    }

    /// <summary>
    /// Opens the window whose layout and class have this name. It exists when the call returns, and starts before the next frame: the
    /// caller fills it in between. A window that is open already, or on top, stays as it is; one that lies under others comes anew.
    /// </summary>
    public void OpenWindow(string openWinName)
    {
        BringForth(openWinName);
        if (Windows.Find<IReopenable>(openWinName) is { } open)
        {
            open.initData();
            return;
        }

        if (openWinName == WinName.WarWin && !MaySendFleets())
        {
            IncClass.tipTextWin(Say.ExileBorder);
            Common.battleId = 0;
            return;
        }

        if (Windows.Find<WindowBase>(openWinName) is { } existing)
        {
            if (existing.Node == Common.NowWin || SingleWindows.Contains(openWinName))
            {
                return;
            }

            existing.Node.DestroyNow();
        }

        if (!Stage.Layouts.HasPath(openWinName))
        {
            Log.Error($"No window is called \"{openWinName}\"");
            return;
        }

        if (Stage.Layouts.Create(openWinName, Node) is { } window && openWinName != WinName.CityWin)
        {
            Common.NowWin = window;
        }
    }

    /// <summary>Fleets can't be sent into exile or out of it.</summary>
    private static bool MaySendFleets() =>
        !BattleKind.Current.Has(BattleTrait.KeepsToItsSide)
        || IncClass.checkisAllowChooseRoad(Common.userVo.my_area_id, Common.battleAreaId);
}
