using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Keys press what a pointer could press now, so no window needs to know of them.</summary>
public sealed partial class Main
{
    /// <summary>A button, or the room beside a window that is put away by a click there.</summary>
    private static bool Closes(TouchArea area) => area.Node.GetAbove<BaseUI>() switch
    {
        { IsLocked: true } => false,
        var window => area.Node.Name.StartsWith("closeBt", StringComparison.Ordinal)
            || (area.Node.Name == "clickBox" && window is not null),
    };

    /// <summary>Whoever closes windows or claims rewards one after the other need not read each: it costs nothing.</summary>
    private static string? KindOf(TouchArea area) =>
        Closes(area) ? "close" : area.Node.Get<Button>()?.Text == IncClass.Inter(Say.Claim) ? "claim" : null;

    /// <summary>The amber button of a dialog or a form. That of any other window is too easily pressed by mistake.</summary>
    private static bool Answers(TouchArea area) => AnswersDialog(area)
        || (IsAmber(area) && area.Node.Parent!.AllBelow<InputField>().Any(field => field.IsShown));

    private static bool AnswersDialog(TouchArea area) => IsAmber(area) && IsOnDialog(area.Node);

    private static bool IsAmber(TouchArea area) => area.Node.Get<Button>() is { Kind: ButtonKind.Main, PictureName: "" };

    private static bool IsOnDialog(Node node) =>
        node.GetAbove<WindowBase>()?.Node.AllBelow<Dialog>().Any(dialog => dialog.IsShown && dialog.Covers(node.WorldPosition)) is true;

    /// <summary>
    /// The guide waits for clicks or for the key of what it points at, and leaves only the way to the settings and out. A window that
    /// interrupts it hides it, and takes keys.
    /// </summary>
    private static bool TakesKeys(TouchArea area) =>
        area is { Disabled: false, Click: not null } && !NewGuideWin.IsLeading;

    private void PressKey(Key key)
    {
        key = key is Key.KeypadEnter ? Key.Return : key;
        if (key is Key.Unknown || SaveNoticeWin.TakeKey(Stage, key)
            || NewGuideWin.Instance?.TakeKey(target => target.Shortcut == key || (key is Key.Escape && Closes(target))) is true)
        {
            return;
        }

        var areas = Stage.Input.Reachable(area => TakesKeys(area) && (area.Shortcut is { } own ? own == key : key switch
        {
            Key.Escape => Closes(area),
            Key.Return => Answers(area),
            _ => false,
        })).ToList();

        // Of several amber buttons, in the rows of a list, none is the answer.
        if (areas.Count == 1 || (areas.Count > 1 && key is not Key.Return))
        {
            Stage.Input.Click(areas[0], key);
        }
        else if (key is Key.Escape && (NewGuideWin.IsSpeaking || (!IsCovered() && !PutActionsAway())))
        {
            GoBack();
        }
    }

    /// <summary>Closes the actions around a building or a thing on the map; false if none were open.</summary>
    private static bool PutActionsAway()
    {
        if (Map.Instance?.mapItemActBox is { IsShown: true } ring)
        {
            ring.hideActBox();
            return true;
        }

        if (CityWin.Instance is { IsOffering: true } city)
        {
            city.hideBuildButtonList();
            return true;
        }

        return false;
    }

    /// <summary>The login opens by itself over whatever the player was asked at the end of the film.</summary>
    private bool IsCovered() =>
        NewGuideWin.IsLeading || CGACT.Instance is not null
        || Node.Children.Any(window => window.IsShown && window.Get<BaseUI>() is { CoversScreen: true });
}
