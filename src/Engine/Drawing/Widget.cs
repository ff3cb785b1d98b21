using System.Numerics;
using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Engine;

/// <summary>Something that is seen: a box around the node's origin, and what is drawn into it.</summary>
public abstract class Widget : PanelItem
{
    private Vector2 size;
    private Vector2 pivot = Pivots.Centre;
    private SKColor colour = SKColors.White;

    protected Widget()
        : this(float.NaN, float.NaN)
    {
    }

    /// <param name="width">The natural one, which it has until another is set; NaN if it has none.</param>
    /// <param name="height">The same.</param>
    protected Widget(float width, float height)
    {
        NaturalSize = new Vector2(width, height);
        size = new Vector2(float.IsNaN(width) ? 100 : width, float.IsNaN(height) ? 100 : height);
    }

    public Vector2 Size
    {
        get => Measure(size);
        set
        {
            if (size != value)
            {
                size = value;
                OnResized();
                Node.Redraw();
            }
        }
    }

    /// <summary>The size that was set, whatever <see cref="Measure"/> has made of it.</summary>
    protected internal Vector2 GivenSize => size;

    public float Width
    {
        get => Size.X;
        set => Size = size with { X = value };
    }

    public float Height
    {
        get => Size.Y;
        set => Size = size with { Y = value };
    }

    /// <summary>Which point of the box lies on the node's origin: see <see cref="Pivots"/>.</summary>
    public Vector2 Pivot
    {
        get => pivot;
        set
        {
            pivot = value;
            Node.Redraw();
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
                Node.Redraw();
            }
        }
    }

    /// <summary>The size that it takes in a layout if none is given; NaN where it takes the room there is.</summary>
    public virtual Vector2 NaturalSize { get; }

    public override SKRect Box
    {
        get
        {
            var full = Size;
            return SKRect.Create(-pivot.X * full.X, (pivot.Y - 1) * full.Y, full.X, full.Y);
        }
    }

    /// <summary>All that it may paint on. Where only what has changed is drawn, paint outside of this stays behind on the screen.</summary>
    protected internal virtual SKRect Extent => Box.Grow(Pen.Overdraw);

    /// <summary>Lays the widget from one point to another, both within the parent; its height stays.</summary>
    public void Span(Vector2 from, Vector2 to)
    {
        var way = to - from;
        Pivot = Pivots.Left;
        Width = way.Length();
        Node.Position = from;
        Node.Face(way);
    }

    /// <summary>Draws into <see cref="Box"/>.</summary>
    protected internal abstract void Draw(Pen pen);

    /// <summary>Sets what the widget shows.</summary>
    protected void Set<T>(ref T field, T value)
    {
        if (!EqualityComparer<T>.Default.Equals(field, value))
        {
            field = value;
            Node.Redraw();
        }
    }

    protected virtual void OnResized()
    {
    }

    /// <summary>For things whose size follows from what they show.</summary>
    /// <param name="given">The size that was set.</param>
    protected virtual Vector2 Measure(Vector2 given) => given;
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
