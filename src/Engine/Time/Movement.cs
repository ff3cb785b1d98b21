/*
 * Turns changes of a node into tweens: each method reads the present value once, at the call, and
 * passes Tween an action that mixes it with the end value. The stage's Tweens then runs that
 * action by its clock, with a linear ease if none is given. Starting one stops the node's running
 * tween of the same Change, so the three position movements replace each other, while scale, turn
 * and alpha run beside them.
 */
using System.Numerics;

namespace Voidrim.Engine;

/// <summary>Movements of nodes. Each starts from where the node is now.</summary>
public static class Movement
{
    public static Tween MoveTo(this Node node, Vector2 end, double seconds, Func<float, float>? ease = null)
    {
        var start = node.Position;
        return node.Tween(Change.Position, seconds, ease, t => node.Position = Vector2.Lerp(start, end, t));
    }

    /// <param name="end">A point of the canvas.</param>
    public static Tween MoveToWorld(this Node node, Vector2 end, double seconds, Func<float, float>? ease = null)
    {
        var start = node.WorldPosition;
        return node.Tween(Change.Position, seconds, ease, t => node.WorldPosition = Vector2.Lerp(start, end, t));
    }

    /// <summary>Goes on a smooth curve through all points, which are positions within the parent.</summary>
    public static Tween MoveAlong(this Node node, IReadOnlyList<Vector2> points, double seconds, Func<float, float>? ease = null)
    {
        // The present position becomes the first point, so one given point is enough, but an empty
        // list is not allowed. The copy keeps later changes to the list out of the curve.
        Vector2[] way = [node.Position, .. points];
        return node.Tween(Change.Position, seconds, ease, t => node.Position = On(way, t));
    }

    public static Tween ScaleTo(this Node node, Vector2 end, double seconds, Func<float, float>? ease = null)
    {
        var start = node.Scale;
        return node.Tween(Change.Scale, seconds, ease, t => node.Scale = Vector2.Lerp(start, end, t));
    }

    public static Tween ScaleTo(this Node node, float end, double seconds, Func<float, float>? ease = null) =>
        node.ScaleTo(new Vector2(end), seconds, ease);

    public static Tween TurnTo(this Node node, float end, double seconds, Func<float, float>? ease = null)
    {
        var start = node.Turn;
        // Plain numbers are mixed, with no shorter way round: from 350 to 10 the turn passes 180.
        return node.Tween(Change.Turn, seconds, ease, t => node.Turn = start + ((end - start) * t));
    }

    public static Tween FadeTo(this Node node, float end, double seconds, Func<float, float>? ease = null)
    {
        var start = node.Alpha;
        return node.Tween(Change.Alpha, seconds, ease, t => node.Alpha = start + ((end - start) * t));
    }

    /// <summary>Any other change over time.</summary>
    public static Tween Tween(this Node node, Change change, double seconds, Func<float, float>? ease, Action<float> apply) =>
        node.Stage.Tweens.Start(node, change, seconds, ease, apply);

    public static void StopTweens(this Node node, bool andBelow = false)
    {
        // The node keeps the values it has reached, and actions added by Then do not run.
        node.Stage.Tweens.Stop(node);
        if (andBelow)
        {
            foreach (var child in node.Children)
            {
                child.StopTweens(true);
            }
        }
    }

    private static Vector2 On(Vector2[] way, float t)
    {
        // Each stretch between two points gets an equal share of t, whatever its length. With four
        // points, t = 0.5 gives at = 1.5, so i = 1 and u = 0.5, halfway from the second to the
        // third. At t = 1 the limit on i keeps way[i + 1] inside the array and u becomes 1. The
        // clamp also cuts off any overshoot of the ease.
        var at = Math.Clamp(t, 0, 1) * (way.Length - 1);
        var i = Math.Min((int)at, way.Length - 2);
        Vector2 Point(int index) => way[Math.Clamp(index, 0, way.Length - 1)];
        var (before, from, to, after) = (Point(i - 1), way[i], way[i + 1], Point(i + 2));

        // Catmull-Rom: the curve touches every point.
        var u = at - i;
        return 0.5f * ((2 * from) + ((to - before) * u)
            + (((2 * before) - (5 * from) + (4 * to) - after) * u * u)
            + (((3 * from) - before - (3 * to) + after) * u * u * u));
    }
}
