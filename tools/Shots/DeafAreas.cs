using Voidrim.Engine;

namespace Voidrim.Shots;

/// <summary>Finds what listens to clicks and has no size, so that no pointer ever reaches it.</summary>
internal static class DeafAreas
{
    public static IEnumerable<string> Below(Node root) => root.AllBelow<TouchArea>()
        .Where(area => area is { IsShown: true, Box.IsEmpty: true } && (area.Click is not null || area.Press is not null))
        .Select(area => $"can't be clicked: {area.Node}");
}
