using System.Numerics;
using SkiaSharp;

namespace Voidrim.Engine;

/// <summary>Something that is seen: a box around the node's origin, and what is drawn into it.</summary>
public abstract class Widget : PanelItem
{
    private Vector2 size = new(100, 100);
    private Vector2 pivot = Pivots.Centre;
    private SKColor colour = SKColors.White;

    public Vector2 Size
    {
        get => size;
        set
        {
            if (size != value)
            {
                size = value;
                OnResized();
                Stage.Redraw();
            }
        }
    }

    public float Width
    {
        get => size.X;
        set => Size = size with { X = value };
    }

    public float Height
    {
        get => size.Y;
        set => Size = size with { Y = value };
    }

    /// <summary>Which point of the box lies on the node's origin: see <see cref="Pivots"/>.</summary>
    public Vector2 Pivot
    {
        get => pivot;
        set
        {
            pivot = value;
            Stage.Redraw();
        }
    }

    /// <summary>Tint; white leaves things as they are.</summary>
    public SKColor Colour
    {
        get => colour;
        set
        {
            if (colour != value)
            {
                colour = value;
                Stage.Redraw();
            }
        }
    }

    /// <summary>The size that it takes in a layout if none is given; NaN where it takes the room there is.</summary>
    public virtual Vector2 NaturalSize => new(float.NaN);

    public override SKRect Box => SKRect.Create(-pivot.X * size.X, (pivot.Y - 1) * size.Y, size.X, size.Y);

    /// <summary>Draws into <see cref="Box"/>.</summary>
    protected internal abstract void Draw(Pen pen);

    protected virtual void OnResized()
    {
    }
}

/// <summary>Points of a box, in parts of its size from the lower left.</summary>
public static class Pivots
{
    public static readonly Vector2 Centre = new(0.5f, 0.5f);
    public static readonly Vector2 Left = new(0, 0.5f);
    public static readonly Vector2 Right = new(1, 0.5f);
    public static readonly Vector2 Top = new(0.5f, 1);
    public static readonly Vector2 Bottom = new(0.5f, 0);
    public static readonly Vector2 TopLeft = new(0, 1);
    public static readonly Vector2 TopRight = new(1, 1);
    public static readonly Vector2 BottomLeft = new(0, 0);
    public static readonly Vector2 BottomRight = new(1, 0);
}
