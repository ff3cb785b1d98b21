using System.Numerics;
using SkiaSharp;

namespace Voidrim.Engine;

/// <summary>
/// An area that can be touched. It is as large as the widget on its node unless it is given a size. What lies under it is
/// covered, whether it listens or not.
/// </summary>
public sealed class TouchArea : PanelItem
{
    private Widget? widget;
    private SKRect? box;

    /// <summary>A press and release without a drag between them. One listener: who sets it replaces the earlier one.</summary>
    public Action<Node>? Click { get; set; }

    /// <summary>Pressed (true) and let go (false), wherever the pointer is by then.</summary>
    public Action<Node, bool>? Press { get; set; }

    /// <summary>A mouse comes over the area or leaves it.</summary>
    public Action<bool>? Hover { get; set; }

    /// <summary>Its name, shown while the mouse rests on it. Whatever is only a symbol needs one.</summary>
    public string Tip { get; set; } = "";

    /// <summary>A key that presses it, for the window that it is in.</summary>
    public Key? Shortcut { get; set; }

    /// <summary>The control below it that it presses for the player, as a frame does: quick clicks take the two for one.</summary>
    public TouchArea? StandsFor { get; set; }

    /// <summary>Still covers what lies under it and can be dragged, but tells nobody of clicks and presses.</summary>
    public bool Disabled { get; set; }

    /// <summary>A pointer holds it and has not begun to drag.</summary>
    public bool IsPressed { get; private set; }

    /// <summary>The mouse is over it.</summary>
    public bool IsHovered { get; private set; }

    /// <summary>For the widget of the node, which shows that it is touched.</summary>
    internal Action? Touched { get; set; }

    /// <summary>Who is moved by a drag that begins here; by default the nearest one above, such as a scroll view.</summary>
    public IDragTarget? DragTarget { get; set; }

    /// <summary>An own area, y down around the node; null to follow the widget.</summary>
    public SKRect? OwnBox
    {
        get => box;
        set => box = value;
    }

    public override SKRect Box => box ?? (widget ??= Node.Get<Widget>())?.Box ?? SKRect.Empty;

    /// <summary>It fills the screen: a map, or what catches the clicks beside a window.</summary>
    internal bool IsGround => Box.Width >= Stage.LeastSize.X && Box.Height >= Stage.LeastSize.Y;

    /// <summary>It is there to be pressed.</summary>
    internal bool Invites => !Disabled && (Click is not null || Press is not null) && !IsGround;

    internal void Touch(bool pressed, bool hovered)
    {
        if ((pressed, hovered) != (IsPressed, IsHovered))
        {
            IsPressed = pressed;
            IsHovered = hovered;
            Touched?.Invoke();
            Light(hovered && Invites && Node.Get<Widget>() is Area or Sprite { IsSurface: true });
        }
    }

    internal IDragTarget? FindDragTarget() => DragTarget ?? Node.GetAbove<IDragTarget>();

    protected override void OnDestroy() => Node.Get<HoverLight>()?.Enabled = false;

    private void Light(bool isLit) => (isLit ? Node.GetOrAdd<HoverLight>() : Node.Get<HoverLight>())?.Enabled = isLit;
}

/// <summary>Something that a pointer can drag: a list, a map, an item.</summary>
public interface IDragTarget
{
    void DragStarted(Drag drag)
    {
    }

    void Dragged(Drag drag);

    void DragEnded(Drag drag)
    {
    }
}

/// <summary>A drag that is going on, in canvas units.</summary>
/// <param name="Start">Where the press began.</param>
/// <param name="Position">Where it is.</param>
/// <param name="Delta">How far it has come since the last call.</param>
public readonly record struct Drag(Vector2 Start, Vector2 Position, Vector2 Delta);
