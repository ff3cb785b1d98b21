/*
 * Collects the captions of the shown, enabled main buttons that a click at their middle would
 * reach, and reports them in one line once there are two.
 */
using Voidrim.Engine;
using Voidrim.Engine.Skin;

namespace Voidrim.Shots;

/// <summary>Finds views in which more than one button claims to be the main action.</summary>
internal static class AmberButtons
{
    public static IEnumerable<string> Below(Node root)
    {
        var amber = root.AllBelow<Button>()
            .Where(button => button is { IsShown: true, Kind: ButtonKind.Main, Disabled: false, Grey: false, Text.Length: > 0 })
            .Where(IsOnTop)
            .Select(button => $"\"{button.Text}\"")
            .ToList();
        return amber.Count > 1 ? [$"{amber.Count} amber buttons: {string.Join(", ", amber)}"] : [];
    }

    private static bool IsOnTop(Button button)
    {
        var box = button.Node.BoxOnScreen();
        // The box and the hit test count y in opposite directions, hence the minus.
        return button.Stage.Input.Hit(new(box.MidX, -box.MidY))?.Node == button.Node;
    }
}
