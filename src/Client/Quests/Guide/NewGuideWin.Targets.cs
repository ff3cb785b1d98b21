using System.Numerics;
using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Finding what a step points at, and bringing it before the player's eyes.</summary>
public sealed partial class NewGuideWin
{
    private const string BattleRoot = "BattleRoot", BuildingButtons = "buildButtonList";

    private static bool IsLoading => IncClass.isShown(WinName.LoadingWin);

    private static Node? getComponent(string __winName, string __comName) => __winName switch
    {
        _ when __winName.Length == 0 || __comName.Length == 0 => null,
        WinName.BattleWin => Battle.Instance?.Node.Find($"{WinName.BattleWin}/{__comName}"),
        BattleRoot => Battle.Instance?.Node.Find(__comName),
        _ => Windows.Find<Component>(__winName)?.Node.Find(__comName),
    };

    /// <summary>Another window has come up over the step's own. The guide never lies between the player and a question.</summary>
    private static bool IsCovered(new_guide_config step)
    {
        var windows = Main.Instance.Node.Children;

        // What lies under the first scene can be neither seen nor closed.
        for (var i = windows.Count - 1; i >= 0 && windows[i].Name != WinName.InitialSceneWin; i--)
        {
            if (windows[i] is { IsShown: true, Name: not (WinName.WordTipWin or WinName.MapTipWin) } window
                && window.Get<BaseUI>() is not null)
            {
                return window.Name != step.WinName;
            }
        }

        return false;
    }

    /// <summary>The weakest and nearest of the things that a fleet is to be sent to.</summary>
    private MapItem? DropTarget(new_guide_config step) => step.MapSort_Id == 0 ? null : Common.allMapItemVos
        .Where(item => item._sortId == step.MapSort_Id)
        .MinBy(item => (item.dataVo.lv, Vector2.Distance(item.Node.WorldPosition, funBt!.WorldPosition)));

    private static void Prepare(new_guide_config step)
    {
        // City or overlay may have been made after the scene.
        if (!IsCovered(step))
        {
            InitialSceneWin.Instance?.Node.MoveLast();
        }

        if (step.WinName == WinName.CityWin && !IncClass.isShown(WinName.CityWin))
        {
            SysWin.Instance?.goCity(null);
        }
        else if (step.WinName == WinName.Map && !IncClass.isShown(WinName.Map))
        {
            SysWin.Instance?.goMap(null);
        }
    }

    private void BringIntoView(new_guide_config step)
    {
        var path = step.ControlName;
        if (path.Contains(nameof(ItemSysWinTaskList)))
        {
            SysWin.Instance?.mainTaskItem?.resetPosition();
        }
        else if (step.WinName == WinName.SysWin && funBt?.GetAbove<FunctionPanel>() is not null)
        {
            SysWin.Instance!.showFunctions();
        }
        else if (step.WinName == WinName.CityWin && funBt is not null && !path.Contains(BuildingButtons))
        {
            CityWin.Instance!.Node.Get<CityView>()!.Center((funBt.GetAbove<Build>()?.Node ?? funBt).Position);
        }
        else if (step.WinName == WinName.Map && funBt?.GetAbove<MapItem>() is { } thing)
        {
            // Both ends of a way must be in view, as the map cannot be moved meanwhile.
            var middle = (thing.Node.Position + (DropTarget(step) ?? thing).Node.Position) / 2;
            Map.Instance!.moveToXY(middle.X, middle.Y);
        }
    }
}
