using Voidrim.Engine;

namespace Voidrim.Shots;

/// <summary>Finds lists that are empty and say nothing of it.</summary>
internal static class SilentLists
{
    public static IEnumerable<string> Below(Node root) => root.Children.SelectMany(window => window.AllBelow<ScrollView>()
        .Where(view => view.IsShown && IsEmpty(view) && !window.AllBelow<Label>().Any(label => IsWrittenOn(view, label)))
        .Select(view => $"empty without a word: {view.Node}"));

    private static bool IsEmpty(ScrollView view) =>
        view.Node.AllBelow<Widget>().All(widget => widget is ScrollView or Grid or { IsShown: false } or Label { Text: "" });

    private static bool IsWrittenOn(ScrollView view, Label label)
    {
        var middle = label.Node.ToWorld(new(label.Box.MidX, -label.Box.MidY));
        return label is { IsShown: true, Text.Length: > 0 } && view.Covers(middle);
    }
}
