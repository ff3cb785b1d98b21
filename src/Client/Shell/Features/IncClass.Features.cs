using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// Features open one by one; the server alone says which are open. Their buttons are hidden or darkened until then, and what leads into
/// a feature asks <see cref="tipUnlockFun"/> first.
/// </summary>
public static partial class IncClass
{
    private const int HiddenWhileClosed = 1;
    private const int DarkWhileClosed = 2;
    private const sbyte Silent = 3;

    /// <summary>Takes over what the server has opened.</summary>
    public static void getFunList()
    {
        foreach (var fun in Common.funList)
        {
            Common.unlockFun[fun.funId] = fun.isOpen;
        }

        getUnlockFunList();
        Windows.Refresh(Shown.Features);
    }

    /// <summary>Shows, hides or darkens the buttons of all features, as far as their windows are open.</summary>
    public static void getUnlockFunList()
    {
        var grids = new HashSet<Grid>();
        foreach (var row in unlock_fun_config.GetList())
        {
            if (row.WinName == WinName.City || row.ControlName.Length == 0 || Main.Instance.Node.Find(row.WinName) is not { } window)
            {
                continue;
            }

            if (window.Find(row.ControlName) is not { } control)
            {
                Log.WarnOnce($"Feature {row.FunId} has no button {row.WinName}/{row.ControlName}");
            }
            else if (Common.funList.Find(fun => fun.funId == row.FunId) is { } fun)
            {
                Show(control, row, fun.isOpen);
                grids.Add(control.Parent?.Get<Grid>()!);
            }
        }

        grids.Remove(null!);
        foreach (var grid in grids)
        {
            grid.Relay();
        }

        SysWin.Instance?.showSystemButton();
    }

    /// <summary>Whether a feature is open. Nobody is told.</summary>
    public static bool isOpen(int funId) => Common.unlockFun.GetValueOrDefault(funId);

    /// <summary>Whether a feature is open. If not, the player learns what is missing.</summary>
    /// <param name="showType">0 for the usual hint, 2 for that of the civilization, 3 for none.</param>
    public static bool tipUnlockFun(int funId, sbyte showType = 0)
    {
        if (!isOpen(funId) && showType != Silent && unlock_fun_config.OfFeature(funId) is { } row)
        {
            if (WaitsBehindGate(funId))
            {
                tipTextWin(whatOpens(funId)!);
                SysWin.Instance?.PointAtAreaTip();
            }
            else if (row.Requirement(showType) is { } requirement)
            {
                tipTextWin(requirement);
                if (!row.AsksForCivilization(showType))
                {
                    CityWin.Instance?.showBuilding(row.BuildId);
                }
            }
        }

        return isOpen(funId);
    }

    /// <summary>
    /// The gate for whoever is led to a feature by a task or a hint. He learns what is missing even where the usual hint is silent because
    /// the feature's buttons are hidden.
    /// </summary>
    public static bool mayFollow(int funId)
    {
        if (!tipUnlockFun(funId) && unlock_fun_config.OfFeature(funId)?.Requirement(0) is null && !WaitsBehindGate(funId))
        {
            tipTextWin(whatOpens(funId)!);
        }

        return isOpen(funId);
    }

    /// <summary>What the player still lacks for a feature; null if it is open.</summary>
    public static string? whatOpens(int funId) =>
        isOpen(funId) ? null
        : WaitsBehindGate(funId) ? Inter(FunId.IsOfCamps(funId) ? Say.BeyondTheGate : Say.LeaguesBeyondStarterSystem)
        : unlock_fun_config.OfFeature(funId)?.BuildingNeeded ?? Inter(Say.WayClosed);

    /// <summary>Whether the player is still in the system where all begin, which has no leagues.</summary>
    public static bool isBehindGate() =>
        Common.userVo.short_guild_info.guild_id == 0 && map_area_config.GetObj(Common.userVo.my_area_id).Area_Sort == AreaSort.NewGuide;

    /// <summary>Name of a civilization's level, 0 to 3.</summary>
    public static string getCivilizationName(int level) => user_up_civilization_config.NameOf(level);

    private static bool WaitsBehindGate(int funId) => FunId.BeginsBeyondStarterSystem(funId) && isBehindGate();

    private static void Show(Node control, unlock_fun_config row, bool isOpen)
    {
        const int ForChineseServers = 124;
        if (row.ShowType == HiddenWhileClosed)
        {
            control.Active = isOpen && (row.FunId != ForChineseServers || Common.serverLanguage is LanguageKey.cn or LanguageKey.ch);
        }
        else if (row.ShowType == DarkWhileClosed && control.Get<Control>() is { } button)
        {
            button.Grey = !isOpen;
        }
    }
}
