using System.Numerics;

namespace Voidrim.Engine;

/// <summary>
/// Pointers and keys of a stage. The host, or a test, reports what happens; positions are canvas units with the origin in the
/// middle and y up.
/// </summary>
public sealed class Input(Stage stage)
{
    /// <summary>A press that moves no further than this drags nothing yet.</summary>
    private const float DragThreshold = 10;

    private readonly List<Pointer> pointers = [];
    private readonly HashSet<Key> down = [];
    private readonly HashSet<Key> pressed = [];
    private TouchArea? hovered;
    private bool isComposing;

    /// <summary>Pointers that are down, and those that ended in this frame.</summary>
    public IReadOnlyList<Pointer> Pointers => pointers;

    /// <summary>Where the mouse is, or the last finger was.</summary>
    public Vector2 Position { get; private set; }

    public KeyModifiers Modifiers { get; set; }

    /// <summary>Told after each click that somebody has listened to, for the sound that all clicks share.</summary>
    public Action<Node>? Clicked { get; set; }

    /// <summary>Turns of the wheel in this frame, away from the player counting as positive.</summary>
    public float Wheel { get; private set; }

    /// <summary>The last area that was pressed, even if it is gone by now.</summary>
    public TouchArea? LastPressed { get; private set; }

    /// <summary>Who gets text and editing keys.</summary>
    public ITextTarget? Focus { get; private set; }

    public bool IsDown(Key key) => down.Contains(key);

    /// <summary>Whether the key went down in this frame.</summary>
    public bool WentDown(Key key) => pressed.Contains(key);

    public void SetFocus(ITextTarget? target)
    {
        if (Focus != target)
        {
            var before = Focus;
            (Focus, isComposing) = (target, false);
            before?.FocusChanged(false);
            target?.FocusChanged(true);
        }
    }

    /// <summary>The topmost area under a point.</summary>
    public TouchArea? Hit(Vector2 point) => stage.RootPanel.Hit(point);

    public void PointerDown(int id, Vector2 position)
    {
        Position = position;
        pointers.RemoveAll(pointer => pointer.Id == id);
        var pointer = new Pointer(id, position) { Area = Hit(position) };
        pointers.Add(pointer);
        if (Focus is { } focus && pointer.Area?.Node.Get<ITextTarget>() != focus)
        {
            SetFocus(null);
        }

        LastPressed = pointer.Area;
        if (pointer.Area is { } area)
        {
            Touch(area, true, area.IsHovered);
            if (!area.Disabled)
            {
                pointer.IsTold = true;
                Tell(area, () => area.Press?.Invoke(area.Node, true));
            }
        }
    }

    public void PointerMoved(int id, Vector2 position)
    {
        Position = position;
        if (pointers.Find(pointer => pointer.Id == id && pointer.Phase is not PointerPhase.Ended) is not { } pointer)
        {
            HoverOver(Hit(position));
            return;
        }

        var delta = position - pointer.Position;
        (pointer.Position, pointer.Phase) = (position, PointerPhase.Moved);
        pointer.Delta += delta;
        if (!pointer.HasMoved && Vector2.Distance(position, pointer.Start) > DragThreshold && pointer.Area?.FindDragTarget() is { } dragged)
        {
            pointer.HasMoved = true;
            delta = position - pointer.Start;
            StartDrag(pointer, dragged);
        }

        if (pointer.Area is { Alive: true } area)
        {
            Touch(area, IsClick(pointer, area), area.IsHovered);
        }

        if (pointer.Dragging is { } target)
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

        if (pointer.Area is { Alive: true } area)
        {
            Touch(area, false, area.IsHovered);
            if (pointer.IsTold)
            {
                Tell(area, () => area.Press?.Invoke(area.Node, false));
            }

            if (IsClick(pointer, area) && area is { IsShown: true, Disabled: false, Click: { } click })
            {
                Tell(area, () => click(area.Node));
                Tell(area, () => Clicked?.Invoke(area.Node));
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
        Wheel += turns;
        if (Hit(position)?.Node.GetAbove<IWheelTarget>() is { } target)
        {
            Tell(target, () => target.WheelTurned(position, turns));
        }
    }

    public void KeyDown(Key key)
    {
        // Return, Escape and arrows choose among the input method's words now. Some systems report them all the same.
        if (isComposing)
        {
            return;
        }

        if (down.Add(key))
        {
            pressed.Add(key);
        }

        if (Focus is { } focus)
        {
            Tell(focus, () => focus.KeyPressed(key, Modifiers));
        }
    }

    public void KeyUp(Key key) => down.Remove(key);

    public void TextTyped(string text)
    {
        isComposing = false;
        if (Focus is { } focus)
        {
            Tell(focus, () => focus.TextTyped(text));
        }
    }

    /// <summary>The input method shows what it would write; an empty text ends that.</summary>
    public void TextEdited(string text, int caret)
    {
        isComposing = Focus is not null && text.Length > 0;
        if (Focus is { } focus)
        {
            Tell(focus, () => focus.TextEdited(text, caret));
        }
    }

    /// <summary>Ends what holds for one frame only.</summary>
    internal void EndFrame()
    {
        pressed.Clear();
        Wheel = 0;
        pointers.RemoveAll(static pointer => pointer.Phase is PointerPhase.Ended);
        foreach (var pointer in pointers)
        {
            (pointer.Phase, pointer.Delta) = (PointerPhase.Still, Vector2.Zero);
        }

        if (Focus is Component { IsShown: false })
        {
            SetFocus(null);
        }
    }

    private static Drag DragOf(Pointer pointer, Vector2 delta) => new(pointer.Area!.Node, pointer.Start, pointer.Position, delta);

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

    private void HoverOver(TouchArea? area)
    {
        if (hovered == area)
        {
            return;
        }

        if (hovered is { Alive: true } before)
        {
            Touch(before, before.IsPressed, false);
            Tell(before, () => before.Hover?.Invoke(false));
        }

        hovered = area;
        if (area is not null)
        {
            Touch(area, area.IsPressed, true);
            Tell(area, () => area.Hover?.Invoke(true));
        }
    }
}
