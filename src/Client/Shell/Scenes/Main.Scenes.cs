using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>Going from one scene to another, behind the loading screen.</summary>
public sealed partial class Main
{
    /// <param name="__openSceneName">"City", "Map", "Battle", or "Main" for a new start at the login.</param>
    public void openScene(string __openSceneName)
    {
        Common.ReadyLoadScene = __openSceneName;
        switch (__openSceneName)
        {
            case WinName.Battle:
                Map.Instance?.keepPlace();
                ClearScreenForBattle();
                SetShown(WinName.CityWin, false);
                SetShown(WinName.SysWin, false);
                Windows.Close(WinName.Map);
                break;
            case WinName.City:
                Windows.Close(WinName.Map);
                break;
            case WinName.Map:
                SetShown(WinName.CityWin, false);
                Common.mapSize = Common.preMapSize;
                break;
        }

        (Windows.Find<LoadingWin>() ?? Stage.Layouts.Create<LoadingWin>(Node)).openScene();
    }

    /// <summary>A battle may come unasked, whatever is open.</summary>
    private static void ClearScreenForBattle()
    {
        // Windows that prepare battles of their own forget them when they close, in the same fields.
        var (battle, kind, isIndex) = (Common.battleId, Common.battleType, Common.isIndex);
        IncClass.closeAllWin();
        Windows.Close(WinName.ItemGoodsWin, WinName.GetResTipsWin, WinName.GoBuyRmbWin, WinName.StrongerWin);
        Common.battleId = battle;
        Common.battleType = kind;
        Common.isIndex = isIndex;
    }

    internal static void SetShown(string name, bool isShown)
    {
        if (Windows.Find<Component>(name) is { } window)
        {
            window.Node.Active = isShown;
        }
    }

    /// <summary>Makes the things of a scene; they lie below all windows. False if it does not come about.</summary>
    internal bool LoadScene(string name)
    {
        if (!Windows.IsOpen(name) && Stage.Layouts.HasPath(name) && Stage.Layouts.Create(name, Node) is { Alive: true } scene)
        {
            scene.MoveFirst();
        }

        return Windows.IsOpen(name);
    }
}
