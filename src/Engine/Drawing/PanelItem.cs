using System.Numerics;
using SkiaSharp;

namespace Voidrim.Engine;

/// <summary>Anything that has a place in the drawing order: it is seen, touched, or both.</summary>
public abstract class PanelItem : Component
{
    private int depth;

    /// <summary>Higher ones lie on top. Equal depths keep the order of the tree, which is enough for most windows.</summary>
    public int Depth
    {
        get => depth;
        set
        {
            if (depth != value)
            {
                depth = value;
                Node.MarkOrder();
            }
        }
    }

    /// <summary>The area covered, around the node's origin. Like everything that is drawn, it counts y downwards.</summary>
    public abstract SKRect Box { get; }

    /// <summary>Where <see cref="DamageFinder"/> has noted it.</summary>
    internal int ShownIndex { get; set; }

    /// <param name="point">A point of the canvas.</param>
    public bool Covers(Vector2 point)
    {
        var local = Node.FromWorld(point);
        return Box.Contains(local.X, -local.Y);
    }
}
