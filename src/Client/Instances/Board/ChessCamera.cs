using System.Numerics;
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>The view of the board. It is dragged, and zoomed by the wheel or two fingers.</summary>
public sealed class ChessCamera : Component, IDragTarget, IWheelTarget
{
    private const float LeastScale = 0.6f, Pace = 12;

    /// <summary>The plates at the right edge of the screen.</summary>
    private const float PlatesWidth = 148;

    /// <summary>From the side of what they leave free to the middle of the board's outermost cells, seen from afar.</summary>
    private const float RoomAtSide = 92;

    private readonly Zooming zooming = new();

    [Child("mapBox")] private readonly Node mapBox = null!;

    /// <summary>The point of the board that is to be in the middle, and the one that is.</summary>
    private Vector2 centre, shownCentre;

    private float oldScaleSize = 1, shownLift;

    public float newScaleSize { get; private set; } = 1;

    /// <summary>The corners of the board: its middle never leaves them.</summary>
    public (Vector2 Least, Vector2 Most) Limits { get; set; }

    /// <summary>How far the middle of what the plates leave free lies above that of the screen.</summary>
    public float Lift { get; set; }

    /// <summary>Centres a cell at the full size.</summary>
    public void moveTo(int position, bool atOnce = false)
    {
        newScaleSize = 1;
        Follow(position);
        if (atOnce)
        {
            shownCentre = centre;
            shownLift = Lift;
        }
    }

    /// <summary>Centres a cell, and keeps the zoom.</summary>
    public void Follow(int position) => centre = Fill(ItemChessWinPoint.PlaceOf(position));

    public void DragStarted(Drag drag) => centre = shownCentre;

    public void Dragged(Drag drag)
    {
        if (Stage.Input.Pointers.Count < 2)
        {
            shownCentre = centre = Vector2.Clamp(centre - (drag.Delta / newScaleSize), Limits.Least, Limits.Most);
        }
    }

    public void WheelTurned(Vector2 position, float turns) => Zoom(newScaleSize * Zooming.Wheel(turns), position);

    protected override void OnFrame()
    {
        cameraControl();
        var share = 1 - MathF.Exp(-Pace * Stage.Clock.Delta);
        shownCentre = Vector2.Distance(shownCentre, centre) < 0.5f ? centre : Vector2.Lerp(shownCentre, centre, share);
        var scale = MathF.Abs(mapBox.Scale.X - newScaleSize) < 0.003f ? newScaleSize : float.Lerp(mapBox.Scale.X, newScaleSize, share);
        mapBox.Scale = new(scale);
        shownLift = MathF.Abs(shownLift - Lift) < 0.5f ? Lift : float.Lerp(shownLift, Lift, share);
        mapBox.Position = Vector2.Round((-shownCentre * scale) + new Vector2(-PlatesWidth / 2, shownLift));
    }

    /// <summary>At full size any cell can be in the middle. The farther away the board is seen, the more of it stays in sight.</summary>
    private Vector2 Fill(Vector2 place)
    {
        var (middle, half) = ((Limits.Least.X + Limits.Most.X) / 2, (Limits.Most.X - Limits.Least.X) / 2);
        var free = (Stage.Size.X - PlatesWidth) / newScaleSize;
        var nearness = (newScaleSize - LeastScale) / (1 - LeastScale);
        var way = MathF.Max(half * nearness, half + RoomAtSide - (free / 2));
        return place with { X = Math.Clamp(place.X, middle - way, middle + way) };
    }

    /// <summary>What is under the pointer stays there.</summary>
    private void Zoom(float scale, Vector2 pointer)
    {
        pointer -= new Vector2(-PlatesWidth / 2, Lift);
        var place = centre + (pointer / newScaleSize);
        newScaleSize = Math.Clamp(scale, LeastScale, 1);
        centre = Fill(Vector2.Clamp(place - (pointer / newScaleSize), Limits.Least, Limits.Most));
    }

    private void cameraControl()
    {
        if (zooming.Pinch(Stage.Input.Pointers) is { } growth)
        {
            Zoom(oldScaleSize * growth, zooming.Middle);
        }
        else
        {
            oldScaleSize = newScaleSize;
        }
    }
}
