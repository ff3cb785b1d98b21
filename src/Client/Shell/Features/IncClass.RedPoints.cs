using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Red points: the server counts what is new, a table says which buttons show it.</summary>
public static partial class IncClass
{
    private const string RedPointName = "redPoint";

    /// <summary>Lights the points of all buttons that are there.</summary>
    public static void refreshRedPoint()
    {
        // Some share a button: those that count come last, so that no other puts out what they light.
        foreach (var tip in Common.redTipList.OrderBy(tip => tip.Num > 0))
        {
            foreach (var path in button_tip_config.Find(tip.Id)?.button_name.Split('|', StringSplitOptions.RemoveEmptyEntries) ?? [])
            {
                Light(path, tip);
            }
        }

        var needsRepair = HasRedPoint(RedPointId.DamagedShips);
        BaseBattleWin.Instance?.ShowRepairTip(needsRepair);
        LeagueBaseWin.Instance?.ShowRepairTip(needsRepair);
        SysWin.Instance?.refreshRedPoints();
        Windows.Refresh(Shown.RedPoints);
    }

    internal static bool HasRedPoint(int id) => Common.redTipList.Exists(tip => tip.Id == id && tip.Num > 0);

    /// <summary>Forgets which button the next window should point at.</summary>
    public static void setFalseAllTip() =>
        Common.isTipBuildUpButton = Common.isTipTradeButton = Common.isTipStrengthenButton = Common.isTipRigFactoryButton =
            Common.isTipScienceButton = Common.isTipEmployButton = false;

    private static void Light(string path, RedTip tip)
    {
        // By the window, since one of the same name that has just been closed is still in the tree.
        if (path.Split('/', 2) is not [var name, var control] || Windows.Find<WindowBase>(name) is not { } window)
        {
            return;
        }

        if (window.Node.Find(control) is not { } button)
        {
            Log.WarnOnce($"Red point {tip.Id} has no button {path}");
            return;
        }

        if (tip.Id == RedPointId.DamagedShips)
        {
            button.Active = tip.Num > 0;
        }

        if (button.Find(RedPointName) is { } point)
        {
            point.Active = tip.Num > 0;
        }
        else
        {
            Log.WarnOnce($"The button {path} has no red point");
        }
    }
}

