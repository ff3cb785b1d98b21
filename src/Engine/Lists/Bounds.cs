using System.Numerics;
using SkiaSharp;

namespace Voidrim.Engine;

/// <summary>How much room nodes take.</summary>
public static class Bounds
{
    /// <summary>The room that the node takes on the screen; y down, around the middle.</summary>
    public static SKRect BoxOnScreen(this Node node)
    {
        var box = node.BoundsOf();
        var (from, to) = (node.ToWorld(new Vector2(box.Left, -box.Top)), node.ToWorld(new Vector2(box.Right, -box.Bottom)));
        return new(from.X, -from.Y, to.X, -to.Y);
    }

    /// <summary>The box of the node's widget, or of all that is shown below; like all boxes it counts y down.</summary>
    internal static SKRect BoundsOf(this Node node) => node.Get<Widget>()?.Box ?? node.BoundsBelow();

    internal static SKRect BoundsBelow(this Node node)
    {
        var all = SKRect.Empty;
        for (var i = 0; i < node.Children.Count; i++)
        {
            var child = node.Children[i];
            if (!child.Active || child.IsLeaving)
            {
                continue;
            }

            var box = child.BoundsOf();
            if (!box.IsEmpty)
            {
                var (x, y) = (child.Position.X, -child.Position.Y);
                var (across, down) = (child.Scale.X, child.Scale.Y);
                var placed = new SKRect(
                    x + (box.Left * across), y + (box.Top * down), x + (box.Right * across), y + (box.Bottom * down));
                all = all.IsEmpty ? placed : SKRect.Union(all, placed);
            }
        }

        return all;
    }
}
