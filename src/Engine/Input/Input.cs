using System.Numerics;

namespace Voidrim.Engine;

/// <summary>
/// Pointers and keys of a stage. The host, or a test, reports what happens; positions are canvas units with the origin in the
/// middle and y up.
/// </summary>
public sealed partial class Input(Stage stage)
{
    /// <summary>A press that moves no further than this drags nothing yet.</summary>
    private const float DragThreshold = 10;

    private readonly List<Pointer> pointers = [];

    /// <summary>Pointers that are down, and those that ended in this frame.</summary>
    public IReadOnlyList<Pointer> Pointers => pointers;

    /// <summary>Where the mouse is, or the last finger was.</summary>
    public Vector2 Position { get; private set; }

    public KeyModifiers Modifiers { get; set; }

    /// <summary>Told after each click that somebody has listened to, for the sound that all clicks share.</summary>
    public Action<Node>? Clicked { get; set; }

    /// <summary>The topmost area under a point.</summary>
    public TouchArea? Hit(Vector2 point) => stage.RootPanel.Hit(point);

    /// <summary>All areas that a pointer could press now, the topmost first: not those behind a dialog, nor outside their list.</summary>
    public IEnumerable<TouchArea> Reachable(Func<TouchArea, bool> isWanted) => stage.RootPanel.Areas().Where(isWanted).Where(CanReach);

    /// <summary>Does what a click on an area does.</summary>
    public void Click(TouchArea area)
    {
        if (area is { IsShown: true, Disabled: false, Click: { } click })
        {
            Tell(area, () => click(area.Node));
            Tell(area, () => Clicked?.Invoke(area.Node));
        }
    }

    /// <summary>Does it for a key, unless that was meant for what it has pressed just before.</summary>
    public void Click(TouchArea area, Key key)
    {
        if (!IsUnseen(area, default, key))
        {
            BeginSeries(area, default, key);
            Click(area);
        }
    }

    public void PointerDown(int id, Vector2 position)
    {
        Position = position;
        pointers.RemoveAll(pointer => pointer.Id == id);
        var pointer = new Pointer(id, position) { Area = Hit(position) };
        pointers.Add(pointer);
        HideTip();
        pointer.IsUnseen = pointer.Area is { } hit && IsUnseen(hit, position, Key.Unknown);
        if (pointer.IsUnseen)
        {
            return;
        }

        if (Focus is { } focus && pointer.Area?.Node.Get<ITextTarget>() != focus)
        {
            SetFocus(null);
        }

        if (pointer.Area is { } area)
        {
            Touch(area, true, area.IsHovered);
            if (!area.Disabled)
            {
                pointer.IsTold = true;
                Tell(area, () => area.Press?.Invoke(area.Node, true));
                if (!area.IsShown)
                {
                    // The press has put it away, and will end as no click; the rest of a double click still belongs to it.
                    BeginSeries(area, position, Key.Unknown);
                }
            }
        }
    }

    /// <summary>What was pressed or clicked has been made anew: the press goes on there, and so does a quick series of clicks.</summary>
    public void GoOn(TouchArea pressed, TouchArea successor)
    {
        foreach (var pointer in pointers.Where(pointer => pointer.Area == pressed))
        {
            pointer.Area = successor;
        }

        clicked = clicked == pressed ? successor : clicked;
    }

    public void PointerMoved(int id, Vector2 position)
    {
        Position = position;
        if (pointers.Find(pointer => pointer.Id == id && pointer.Phase is not PointerPhase.Ended) is not { } pointer)
        {
            hasMouse = true;
            PointAt(Hit(position));
            return;
        }

        var delta = position - pointer.Position;
        pointer.Position = position;
        pointer.Phase = PointerPhase.Moved;
        if (!pointer.HasMoved && Vector2.Distance(position, pointer.Start) > DragThreshold && pointer.Area?.FindDragTarget() is { } dragged)
        {
            pointer.HasMoved = true;
            delta = position - pointer.Start;
            StartDrag(pointer, dragged);
        }

        if (pointer is { IsUnseen: false, Area: { Alive: true } area })
        {
            Touch(area, IsClick(pointer, area), area.IsHovered);
        }

        if (pointer.Dragging is (not Component { Alive: false }) and { } target)
        {
            Tell(target, () => target.Dragged(DragOf(pointer, delta)));
        }
    }

    public void PointerUp(int id, Vector2 position)
    {
        PointerMoved(id, position);
        if (pointers.Find(pointer => pointer.Id == id && pointer.Phase is not PointerPhase.Ended) is not { } pointer)
        {
            return;
        }

        pointer.Phase = PointerPhase.Ended;
        if (pointer.Dragging is { } target)
        {
            pointer.Dragging = null;
            Tell(target, () => target.DragEnded(DragOf(pointer, Vector2.Zero)));
        }

        if (pointer is { IsUnseen: false, Area: { Alive: true } area })
        {
            Touch(area, false, area.IsHovered);
            if (pointer.IsTold)
            {
                Tell(area, () => area.Press?.Invoke(area.Node, false));
            }

            if (IsClick(pointer, area))
            {
                BeginSeries(area, position, Key.Unknown);
                Click(area);
            }
        }
    }

    /// <summary>The system has taken the pointer away: what it pressed is let go, but not clicked.</summary>
    public void PointerLost(int id)
    {
        if (pointers.Find(pointer => pointer.Id == id && pointer.Phase is not PointerPhase.Ended) is { } pointer)
        {
            pointer.HasMoved = true;
            PointerUp(id, pointer.Position);
        }
    }

    /// <summary>Hands a drag that is going on, or a press that has not moved yet, to somebody else.</summary>
    public void Redirect(Pointer pointer, IDragTarget target)
    {
        if (pointer.Dragging is { } before)
        {
            Tell(before, () => before.DragEnded(DragOf(pointer, Vector2.Zero)));
        }

        pointer.HasMoved = true;
        StartDrag(pointer, target);
    }

    public void WheelTurned(Vector2 position, float turns)
    {
        Position = position;
        if (Hit(position)?.Node.GetAbove<IWheelTarget>() is { } target)
        {
            Tell(target, () => target.WheelTurned(position, turns));
        }
    }

    /// <summary>Ends what holds for one frame only.</summary>
    internal void EndFrame()
    {
        pointers.RemoveAll(static pointer => pointer.Phase is PointerPhase.Ended);
        foreach (var pointer in pointers)
        {
            pointer.Phase = PointerPhase.Still;
        }

        KeepFocus();
        KeepHover();
    }

    /// <summary>What covers the whole screen lies behind its window: it is reached at the screen's edge.</summary>
    private bool CanReach(TouchArea area) =>
        Hit(area.IsGround ? new(1 - (stage.Size.X / 2), 0) : area.Node.ToWorld(new(area.Box.MidX, -area.Box.MidY))) == area;

    private static Drag DragOf(Pointer pointer, Vector2 delta) => new(pointer.Start, pointer.Position, delta);

    private static void Tell(object who, Action call)
    {
        try
        {
            call();
        }
        catch (Exception error)
        {
            Log.Error($"Input for {who}", error);
        }
    }

    /// <summary>Whether a release now would be a click: a press that drags nothing may move about on what it has pressed.</summary>
    private static bool IsClick(Pointer pointer, TouchArea area) =>
        !pointer.HasMoved && (Vector2.Distance(pointer.Position, pointer.Start) <= DragThreshold || area.Covers(pointer.Position));

    private static void Touch(TouchArea area, bool pressed, bool hovered) => Tell(area, () => area.Touch(pressed, hovered));

    private static void StartDrag(Pointer pointer, IDragTarget? target)
    {
        pointer.Dragging = target;
        if (target is not null)
        {
            Tell(target, () => target.DragStarted(DragOf(pointer, Vector2.Zero)));
        }
    }
}
