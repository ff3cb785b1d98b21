using System.Numerics;
using System.Text.RegularExpressions;
using Voidrim.Client;
using Voidrim.Engine;

namespace Voidrim.Driver;

/// <summary>A control that a pointer can reach now, and where.</summary>
/// <param name="Key">Its path without ids, and its <see cref="Subject"/>: the same for like rows of a list, and in every game.</param>
internal sealed partial record Target(TouchArea Area, Vector2 Point, string Key)
{
    /// <summary>Where a control is tried, as shares of its box from the middle: something may lie over a part of it.</summary>
    private static readonly Vector2[] Spots = [new(0, 0), new(-0.4f, -0.4f), new(0.4f, 0.4f), new(-0.4f, 0.4f), new(0.4f, -0.4f)];

    /// <summary>The name of the window that it is in.</summary>
    public string Window => Key.Split('/', ' ').ElementAtOrDefault(1) ?? "";

    /// <summary>It lies on the map, beyond the screen.</summary>
    public bool IsAway { get; private init; }

    /// <summary>The map itself, where nothing is.</summary>
    public bool IsGround => Area.DragTarget is MapScroll;

    public static List<Target> AllOn(Stage stage)
    {
        var targets = new List<Target>();
        foreach (var area in Shown<TouchArea>(stage.Root))
        {
            var listens = area.Click is not null || area.Press is not null || area.DragTarget is not null
                || area.Node.Get<Control>() is not null;
            if (listens && !area.Disabled && Reach(area) is { } point)
            {
                targets.Add(new(area, point, KeyOf(area)));
            }
        }

        return targets;
    }

    /// <summary>With the nearest of each kind of thing on the map that the view would have to be dragged to.</summary>
    public static List<Target> AllNear(Stage stage)
    {
        var targets = AllOn(stage);
        if (targets.Exists(target => target.IsGround))
        {
            targets.AddRange(Common.allMapItemVos.Where(thing => thing.IsShown && !IsOnScreen(stage, thing.Node.WorldPosition))
                .OrderBy(thing => thing.Node.WorldPosition.Length())
                .Select(thing => thing.movieTexture.Node.Get<TouchArea>()!)
                .Select(area => new Target(area, area.Node.WorldPosition, KeyOf(area)) { IsAway = true })
                .ExceptBy([.. targets.Select(target => target.Key)], target => target.Key));
        }

        return targets;
    }

    /// <summary>All components of a kind that are on the screen.</summary>
    public static List<T> Shown<T>(Node node, List<T>? found = null)
        where T : Component
    {
        found ??= [];
        if (node.IsShown)
        {
            if (node.Get<T>() is { Enabled: true } own)
            {
                found.Add(own);
            }

            for (var i = 0; i < node.Children.Count; i++)
            {
                Shown(node.Children[i], found);
            }
        }

        return found;
    }

    public static bool IsOnScreen(Stage stage, Vector2 point) =>
        MathF.Abs(point.X) < stage.Size.X / 2 && MathF.Abs(point.Y) < stage.Size.Y / 2;

    public static Vector2? Reach(TouchArea area)
    {
        var (box, edge) = (area.Box, (area.Stage.Size / 2) - Vector2.One);
        foreach (var spot in Spots)
        {
            var point = Vector2.Clamp(
                area.Node.ToWorld(new(box.MidX + (spot.X * box.Width), -box.MidY + (spot.Y * box.Height))), -edge, edge);
            if (area.Covers(point) && area.Stage.Input.Hit(point) == area)
            {
                return point;
            }
        }

        return null;
    }

    private static string KeyOf(TouchArea area) => area.Node.GetAbove<MapItem>() is { } thing
        ? $"Main/{WinName.Map}/{Subject.Of(thing)}"
        : $"{Id().Replace(area.Node.ToString(), "#")} {Subject.Of(area.Node)}";

    [GeneratedRegex(@"\d{3,}")]
    private static partial Regex Id();
}
