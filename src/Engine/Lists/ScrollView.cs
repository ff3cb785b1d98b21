using System.Numerics;
using SkiaSharp;

namespace Voidrim.Engine;

public enum ScrollWay
{
    Down,
    Across,

    /// <summary>Scrolls both ways and without an end, for content that sets its own limits, such as the map.</summary>
    Free,
}

/// <summary>
/// Shows a part of its children and moves them under a finger or the wheel. What moves is its own node, so its position tells how
/// far it has come, and whoever sets the position scrolls.
/// </summary>
public sealed partial class ScrollView : Widget, IDragTarget, IWheelTarget
{
    private const float WheelStep = 110;

    private Panel panel = null!;
    private Vector2? home;
    private Vector2 offset;
    private Vector2 dragged;
    private Vector2 speed;
    private Vector2? goal;
    private bool isDragged;
    private IDragTarget? outer;

    public ScrollWay Way { get; set; }

    /// <summary>Whether a bar beside the list, or under a row, shows where it stands when not all of it fits.</summary>
    public bool Bar { get; set; } = true;

    /// <summary>The view, which stays where it is while the node moves.</summary>
    public override SKRect Box
    {
        get
        {
            var box = base.Box;
            box.Offset(-offset.X, offset.Y);
            return box;
        }
    }

    private bool HasBar => Bar && Way is not ScrollWay.Free;

    /// <summary>Where the node is when nothing has been scrolled.</summary>
    internal Vector2 Home
    {
        get => home ??= Node.Position;
        set
        {
            home = value;
            Node.Position = value + offset;
        }
    }

    /// <summary>Goes back to the beginning.</summary>
    public void Reset()
    {
        Stop();
        MoveTo(Limits().Start);
    }

    /// <summary>Goes to the end, where a conversation has its newest lines.</summary>
    public void ShowEnd()
    {
        Stop();
        MoveTo(Limits().End);
    }

    /// <summary>Brings the content back if it has become shorter than where the view stands.</summary>
    public void KeepWithin()
    {
        Stop();
        MoveTo(Within(offset));
    }

    /// <summary>Scrolls as little as brings a row into view.</summary>
    public void Show(Node row)
    {
        var (view, box, at) = (Box, row.BoundsOf(), Node.FromWorld(row.WorldPosition));
        box.Offset(at.X, -at.Y);
        var across = MathF.Max(view.Left - box.Left, MathF.Min(0, view.Right - box.Right));
        var down = MathF.Min(box.Top - view.Top, MathF.Max(0, box.Bottom - view.Bottom));
        Stop();
        MoveTo(Within(offset + Allowed(new(across, down))));
    }

    public void DragStarted(Drag drag)
    {
        // A list that goes down leaves sideways drags to the one around it, and the other way round.
        var way = Vector2.Abs(drag.Position - drag.Start);
        var isMine = Way switch { ScrollWay.Down => way.Y >= way.X, ScrollWay.Across => way.X >= way.Y, _ => true };
        outer = isMine ? null : Node.Parent?.GetAbove<IDragTarget>();
        outer?.DragStarted(drag);
        isDragged = outer is null;
        Stop();
    }

    public void Dragged(Drag drag)
    {
        if (outer is not null)
        {
            outer.Dragged(drag);
            return;
        }

        // Beyond its ends a list gives way only a little.
        var delta = Allowed(drag.Delta);
        var next = offset + delta;
        dragged += delta;
        MoveTo(offset + (Within(next) == next ? delta : delta * 0.4f));
    }

    public void DragEnded(Drag drag)
    {
        outer?.DragEnded(drag);
        outer = null;
        isDragged = false;
    }

    public void WheelTurned(Vector2 position, float turns)
    {
        speed = Vector2.Zero;
        var step = Way is ScrollWay.Across ? new Vector2(turns, 0) : new Vector2(0, -turns);
        var from = goal ?? offset;
        goal = Within(from + (step * WheelStep));

        // A list that can go no further leaves the wheel to the one around it.
        if (goal == from)
        {
            Node.Parent?.GetAbove<ScrollView>()?.WheelTurned(position, turns);
        }
    }

    protected override void OnCreate()
    {
        panel = Node.GetOrAdd<Panel>();
        Node.GetOrAdd<TouchArea>();
        MakeBar();
        OnResized();
    }

    protected override void OnResized() => panel.Clip = Visible();

    protected override void OnFrame()
    {
        if (Node.Position != Home + offset)
        {
            Stop();
            MoveTo(Node.Position - Home);
        }

        FollowBar();
        var seconds = Stage.Clock.Delta;
        if (seconds <= 0)
        {
            return;
        }

        if (speed != Vector2.Zero && !isDragged && IsHeld())
        {
            Stop();
        }

        if (isDragged)
        {
            speed = Vector2.Lerp(speed, dragged / seconds, 0.35f);
            dragged = Vector2.Zero;
            return;
        }

        Glide(seconds);
    }

    /// <summary>A finger on a list that glides stops it.</summary>
    private bool IsHeld()
    {
        var pointers = Stage.Input.Pointers;
        for (var i = 0; i < pointers.Count; i++)
        {
            if (pointers[i].Phase is not PointerPhase.Ended && Covers(pointers[i].Position))
            {
                return true;
            }
        }

        return false;
    }

    private void Glide(float seconds)
    {
        var within = Within(offset);
        if (speed != Vector2.Zero)
        {
            var isInside = offset == within;
            MoveTo(offset + (speed * seconds));
            speed *= MathF.Exp(-(isInside ? 3.5f : 20) * seconds);
            if (speed.Length() < 12)
            {
                speed = Vector2.Zero;
            }
        }
        else if ((goal ?? within) is var end && end != offset)
        {
            // The last bit at once: whole units keep the writing sharp.
            var left = end - offset;
            MoveTo(left.Length() < 0.5f ? end : offset + (left * (1 - MathF.Exp(-16 * seconds))));
        }
        else
        {
            goal = null;
        }
    }

    private void Stop()
    {
        speed = Vector2.Zero;
        dragged = Vector2.Zero;
        goal = null;
    }

    private void MoveTo(Vector2 next)
    {
        var position = Home + next;
        offset = next;
        Node.Position = position;
        panel.Clip = Visible();
    }

    /// <summary>The view and the bar beside it.</summary>
    private SKRect Visible()
    {
        var view = Box;
        if (HasBar && IsAcross)
        {
            view.Bottom += BarRoomBelow;
        }
        else if (HasBar)
        {
            view.Right += BarRoom;
        }

        return view;
    }

    private Vector2 Allowed(Vector2 delta) => Way switch
    {
        ScrollWay.Down => new(0, delta.Y),
        ScrollWay.Across => new(delta.X, 0),
        _ => delta,
    };

    private Vector2 Within(Vector2 wanted)
    {
        if (Way is ScrollWay.Free)
        {
            return wanted;
        }

        var (start, end) = Limits();
        return Vector2.Clamp(wanted, Vector2.Min(start, end), Vector2.Max(start, end));
    }

    /// <summary>How far the node is from home when the view shows the beginning of the content, and its end.</summary>
    private (Vector2 Start, Vector2 End) Limits()
    {
        var (view, content) = (base.Box, Content());
        if (content.IsEmpty || Way is ScrollWay.Free)
        {
            return default;
        }

        // The node counts y up, boxes count it down.
        return Way is ScrollWay.Down
            ? (new(0, content.Top - view.Top), new(0, MathF.Max(content.Top - view.Top, content.Bottom - view.Bottom)))
            : (new(view.Left - content.Left, 0), new(MathF.Min(view.Left - content.Left, view.Right - content.Right), 0));
    }

    private SKRect Content() => Node.BoundsBelow();
}
