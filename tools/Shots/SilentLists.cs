using Voidrim.Client;
using Voidrim.Engine;

namespace Voidrim.Shots;

/// <summary>Finds lists and notes that are empty and say nothing of it.</summary>
internal static class SilentLists
{
    public static IEnumerable<string> Below(Node root) => root.AllBelow<ScrollView>()
        .Where(view => view.IsShown && IsEmpty(view) && !HasHint(view))
        .Select(view => $"empty without a word: {view.Node}");

    private static bool IsEmpty(ScrollView view) =>
        view.Node.AllBelow<Widget>().All(widget => widget is ScrollView or Grid or { IsShown: false } or Label { Text: "" });

    /// <summary>The list's own hint, wherever it stands, or any words in its place.</summary>
    private static bool HasHint(ScrollView view) => view.Node.AllBelow<Grid>().Any(grid => grid.EmptyHint is { IsShown: true })
        || SheetOf(view).AllBelow<Label>().Any(label => label is { IsShown: true, Text.Length: > 0 } && SheetOf(label) == SheetOf(view)
            && view.Covers(label.Node.ToWorld(new(label.Box.MidX, -label.Box.MidY))));

    /// <summary>Words of the window behind a popup don't count.</summary>
    private static Node SheetOf(Widget widget) =>
        widget.Node.GetAbove<Popup>()?.Node ?? widget.Node.GetAbove<WindowBase>()?.Node ?? Main.Instance.Node;
}
