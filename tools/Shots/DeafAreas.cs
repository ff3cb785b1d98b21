using System.Numerics;
using Voidrim.Client;
using Voidrim.Engine;

namespace Voidrim.Shots;

/// <summary>
/// Finds what looks live and that no click reaches, because it has no size or because something unseen lies over it. What stands on the
/// star map or in a battle is left alone: there things fly past each other.
/// </summary>
internal static class DeafAreas
{
    public static IEnumerable<string> Below(Node root)
    {
        var live = root.AllBelow<TouchArea>()
            .Where(area => area is { IsShown: true, Disabled: false } && (area.Click is not null || area.Press is not null)).ToList();
        foreach (var area in live)
        {
            var point = area.Node.ToWorld(new(area.Box.MidX, -area.Box.MidY));
            if (area.Box.IsEmpty)
            {
                yield return $"can't be clicked: {area.Node}";
            }
            else if (!IsGround(area) && IsInSight(area, point) && area.Stage.Input.Hit(point) is { } hit && IsDeadUnder(hit, area, point))
            {
                yield return $"looks live, but {hit.Node} takes its clicks: {area.Node}";
            }
        }
    }

    /// <summary>What fills the screen takes the clicks beside a window, as everybody knows.</summary>
    private static bool IsGround(TouchArea area) => area.Box.Width >= Stage.LeastSize.X && area.Box.Height >= Stage.LeastSize.Y;

    private static bool IsInSight(TouchArea area, Vector2 point)
    {
        for (var node = area.Node; node is not null; node = node.Parent)
        {
            if (node.Alpha == 0 || node.Get<Panel>()?.Covers(point) is false || node.Get<WindowBase>() is Map or Battle)
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>The guide's frame hands on the clicks that it takes.</summary>
    private static bool IsDeadUnder(TouchArea hit, TouchArea area, Vector2 point) =>
        !IsGround(hit) && !IsBelow(hit.Node, area.Node) && hit.Node.GetAbove<NewGuideWin>() is null
        && !area.Stage.Root.AllBelow<Widget>().SkipWhile(widget => widget.Node != area.Node).Any(widget =>
            widget is { IsShown: true } and not (ScrollView or Area) && widget.Node.Alpha > 0 && widget.Covers(point)
            && !IsBelow(widget.Node, area.Node));

    private static bool IsBelow(Node node, Node above)
    {
        var found = node;
        while (found is not null && found != above)
        {
            found = found.Parent;
        }

        return found is not null;
    }
}
