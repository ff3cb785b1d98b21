using Voidrim.Client;
using Voidrim.Engine;

namespace Voidrim.Shots;

/// <summary>Finds buttons that are only a symbol and show no name under the mouse.</summary>
internal static class NamelessButtons
{
    public static IEnumerable<string> Below(Node root) => root.AllBelow<Button>()
        .Where(button => button is { IsShown: true, Text: "", Tip: "" } && !button.Node.AllBelow<Label>().Any())
        .Where(button => button.IconName.Length > 0 || button.Node.Children.Any(child => child.Get<ClickFrame>() is null))
        .Select(button => $"no tip: {button.Node}");
}
