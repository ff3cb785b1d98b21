using SkiaSharp;

namespace Voidrim.Engine;

/// <summary>How much room nodes take.</summary>
internal static class Bounds
{
    /// <summary>The box of the node's widget, or of all that is shown below; like all boxes it counts y down.</summary>
    public static SKRect BoundsOf(this Node node) => node.Get<Widget>()?.Box ?? node.BoundsBelow();

    public static SKRect BoundsBelow(this Node node)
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
