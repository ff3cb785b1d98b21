using System.Numerics;
using SkiaSharp;
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>
/// Moves the city under the player's hands: it follows a finger, glides on, keeps within its bounds, and grows around the place that the
/// player points at.
/// </summary>
public sealed class CityView : Component, IDragTarget, IWheelTarget
{
    private const float Nearest = 1;
    private const float Farthest = 0.6f;

    private const float EdgeGap = 12;
    private const float BandGap = 4;

    /// <summary>Where the buildings stand, with roofs and names, and the towers at their sides; y down, as on the screen.</summary>
    private static readonly SKRect Buildings = new(-1020, -448, 1020, 410);

    /// <summary>The smallest scale of labels.</summary>
    private const float SmallestWriting = 0.75f;

    /// <summary>How far the city reaches from its middle, with what floats around it.</summary>
    private static readonly Vector2 Reach = new(1300, 920);

    /// <summary>Parallax: the background moves less than the city.</summary>
    private const float SkyShare = 0.06f;

    [Child("sky")] private readonly Node sky = null!;
    [Child("buildPanel/movePanel")] private readonly Node movePanel = null!;
    [Child("buildPanel/movePanel/buildButtonList")] private readonly Node buildButtonList = null!;

    private readonly Zooming zooming = new();

    /// <summary>Units of the screen for one of the city in the nearest view: all buildings are seen then, clear of the overlay.</summary>
    private float fullSize = 0.6f;

    /// <summary>The middle of what the overlay leaves free.</summary>
    private Vector2 free;

    private Vector2 speed;
    private Vector2 dragged;
    private Vector2 focus;
    private Vector2? goal;
    private bool isDragged;

    /// <summary>The player has chosen a view of his own since all buildings were shown.</summary>
    private bool isOwnView;

    /// <summary>What is looked at, in the middle of the free room; null while all buildings are seen.</summary>
    private Vector2? watched;

    /// <summary>The wanted scale at the start of the current pinch.</summary>
    public float oldScaleSize { get; private set; } = 1;

    /// <summary>The wanted scale; the city follows softly.</summary>
    public float newScaleSize { get; private set; } = 1;

    /// <summary>The scale that is seen.</summary>
    public float Scale { get; private set; } = 1;

    /// <summary>Gets the factor by which labels must grow to stay readable.</summary>
    public Action<float>? Scaled { get; set; }

    public Action? Moved { get; set; }

    /// <summary>The player is leaving for the map, so zooming out has no limit.</summary>
    public bool isGoMaping { get; private set; }

    /// <summary>Fits all that stands in the city into the room that the overlay leaves free.</summary>
    /// <param name="room">Around the middle of the screen, y down.</param>
    public void Fit(SKRect room)
    {
        room.Inflate(-EdgeGap, -BandGap);
        fullSize = MathF.Min(room.Width / Buildings.Width, room.Height / Buildings.Height);
        free = new(room.MidX, -room.MidY);
        if (watched is { } place)
        {
            Center(place);
            SetScale(Scale);
            Move(goal!.Value);
        }
        else
        {
            Home();
        }
    }

    /// <summary>Shows all buildings at once.</summary>
    public void Home()
    {
        speed = Vector2.Zero;
        goal = null;
        focus = Vector2.Zero;
        isOwnView = false;
        watched = null;
        SetScale(Scale);
        Move(HomeAt(Scale));
    }

    /// <summary>After a look at one building: glides back to where all are seen, unless the player had chosen another view.</summary>
    public void Return()
    {
        watched = null;
        if (!isOwnView && !isGoMaping)
        {
            goal = HomeAt(Nearest);
        }
    }

    /// <summary>Brings a place of the city into the middle, in its full size.</summary>
    public void Center(Vector2 place)
    {
        watched = place;
        speed = Vector2.Zero;
        focus = Vector2.Zero;
        oldScaleSize = Nearest;
        newScaleSize = Nearest;
        goal = Within(free - (place * Nearest * fullSize), Nearest);
    }

    /// <summary>Zooms in on the city, up to its full size.</summary>
    public void Arrive(double seconds)
    {
        const float Start = 0.3f;
        SetScale(Nearest);
        Home();
        Fly(Start, Nearest, seconds, Ease.CubicOut).Then(() => isGoMaping = false);
    }

    /// <summary>Zooms out until the city is small enough for the map to open.</summary>
    public void Leave(double seconds, Action then)
    {
        const float End = 0.15f;
        speed = Vector2.Zero;
        goal = null;
        focus = Vector2.Zero;
        Fly(Scale, End, seconds, Ease.SineIn).Then(then);
    }

    /// <summary>Fits what has come new to the scale.</summary>
    public void Refit() => SetScale(Scale);

    public void DragStarted(Drag drag)
    {
        isOwnView = true;
        watched = null;
        isDragged = true;
        speed = Vector2.Zero;
        dragged = Vector2.Zero;
        goal = null;
    }

    public void Dragged(Drag drag)
    {
        if (zooming.IsPinching)
        {
            return;
        }

        // Beyond its bounds the city gives way only a little.
        var next = movePanel.Position + drag.Delta;
        var delta = Within(next, Scale) == next ? drag.Delta : drag.Delta * 0.35f;
        dragged += delta;
        Move(movePanel.Position + delta);
    }

    public void DragEnded(Drag drag) => isDragged = false;

    public void WheelTurned(Vector2 position, float turns)
    {
        if (IncClass.checkIsAllowScale())
        {
            Want(newScaleSize * Zooming.Wheel(turns), position);
        }
    }

    protected override void OnFrame()
    {
        Pinch();
        var seconds = Stage.Clock.Delta;
        if (seconds <= 0 || isGoMaping)
        {
            return;
        }

        if (MathF.Abs(Scale - newScaleSize) > 0.0005f)
        {
            SetScale(Scale + ((newScaleSize - Scale) * (1 - MathF.Exp(-12 * seconds))));
        }
        else if (Scale != newScaleSize)
        {
            SetScale(newScaleSize);
        }

        if (isDragged)
        {
            speed = Vector2.Lerp(speed, dragged / seconds, 0.35f);
            dragged = Vector2.Zero;
        }
        else
        {
            Glide(seconds);
        }
    }

    /// <summary>Beyond the farthest view the city fades.</summary>
    private Tween Fly(float start, float end, double seconds, Func<float, float> ease)
    {
        isGoMaping = true;
        return movePanel.Tween(Change.Scale, seconds, ease, t =>
        {
            newScaleSize = start + ((end - start) * t);
            SetScale(newScaleSize);
            Node.Alpha = Math.Clamp((newScaleSize - 0.15f) / (Farthest - 0.15f), 0, 1);
        });
    }

    private void Glide(float seconds)
    {
        var position = movePanel.Position;
        var end = goal ?? Within(position, Scale);
        if (speed != Vector2.Zero)
        {
            Move(position + (speed * seconds));
            speed *= MathF.Exp(-(position == end ? 3.5f : 20) * seconds);
            speed = speed.Length() < 12 ? Vector2.Zero : speed;
        }
        else if (position != end)
        {
            var left = end - position;
            Move(left.Length() < 0.5f ? end : position + (left * (1 - MathF.Exp(-9 * seconds))));
        }
        else
        {
            goal = null;
        }
    }

    private void Pinch()
    {
        var pointers = Stage.Input.Pointers;
        if (zooming.Pinch(pointers.Count > 1 && IncClass.checkIsAllowScale() ? pointers : []) is { } growth)
        {
            Want(oldScaleSize * growth, zooming.Middle);
            return;
        }

        oldScaleSize = newScaleSize;
        if (zooming.IsPinching)
        {
            // The fingers of a pinch must not click anything.
            Stage.Input.Redirect(pointers[0], this);
            Stage.Input.Redirect(pointers[1], this);
        }
        else if (!isDragged && pointers is [.., { Phase: not PointerPhase.Ended }])
        {
            // A finger on the city stops it.
            speed = Vector2.Zero;
        }
    }

    private void Want(float scale, Vector2 around)
    {
        newScaleSize = Math.Clamp(scale, Farthest, Nearest);
        focus = around;
        goal = null;
        isOwnView = true;
    }

    /// <summary>The point that is zoomed on stays in place.</summary>
    private void SetScale(float scale)
    {
        var position = focus + ((movePanel.Position - focus) * scale / Scale);
        Scale = scale;
        movePanel.Scale = new Vector2(scale * fullSize);
        buildButtonList.Scale = new Vector2(1 / (scale * fullSize));
        Scaled?.Invoke(MathF.Max(1, SmallestWriting / MathF.Max(scale, Farthest)) / fullSize);
        Move(position);
    }

    private void Move(Vector2 position)
    {
        movePanel.Position = position;
        sky.Position = position * SkyShare;
        Moved?.Invoke();
    }

    private Vector2 HomeAt(float scale) => free - (new Vector2(Buildings.MidX, -Buildings.MidY) * scale * fullSize);

    private Vector2 Within(Vector2 position, float scale)
    {
        var room = Vector2.Max(Vector2.Zero, (Reach * scale * fullSize) - (Stage.Size / 2));
        return Vector2.Clamp(position, -room, room);
    }
}
