using System.Numerics;
using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// The chart of the whole galaxy before its sky, filling the screen. It is dragged, and zoomed by the wheel or two fingers.
/// </summary>
public sealed class CivilizationMapStellarWin : Component, IDragTarget, IWheelTarget
{
    private const float MinSize = 1, _maxSize = 4, Pace = 12, StarSteps = 12;

    /// <summary>Names need more room across than down, so a wide screen may pull the chart this much wider.</summary>
    private const float MostStretch = 1.2f;

    /// <summary>Room around the outermost systems for their names, and for the window's controls.</summary>
    private static readonly Vector2 Margin = new(84, 122);

    private readonly Zooming zooming = new();

    /// <summary>A click that hits no system.</summary>
    [Child("dragBox")] public readonly TouchArea dragBox = null!;

    [Child("movePanel")] private readonly Node movePanel = null!;
    [Child("areaBg")] private readonly Sprite areaBg = null!;
    [Child("dustBg")] private readonly Node dustBg = null!;
    [Child("starsBg")] private readonly Node starsBg = null!;

    /// <summary>From the middle of the galaxy to its outermost systems.</summary>
    private Vector2 extent;

    /// <summary>The point of the galaxy that is to be in the middle of the screen, and the one that is.</summary>
    private Vector2 centre, shownCentre;

    private float shownSize = _maxSize;
    private float oldMapSize;
    private Vector2 shownScreen;

    /// <summary>It takes seconds to draw the first time, so the city has it made ahead.</summary>
    public static string SkyPicture => Common.civilizationLv == 0 ? "class0_All" : "class1_Global";

    public StarChart Chart { get; private set; } = null!;

    /// <summary>From 1, the nearest, to 4, which shows all.</summary>
    public float mapSize { get; private set; } = _maxSize;

    /// <summary>How much of the screen's right side a panel hides; the chart can be moved out from under it.</summary>
    public float Covered { get; set; }

    /// <summary>Moves as little as brings something on the chart well into view.</summary>
    public void Reveal(Node thing)
    {
        var place = Chart.Node.FromWorld(thing.WorldPosition) / SpreadAt(shownSize);
        var half = (Stage.Size / 2) - Margin;
        var onScreen = (place - centre) * SpreadAt(mapSize);
        centre = Within(centre + ((onScreen - Vector2.Clamp(onScreen, -half, half - new Vector2(Covered, 0))) / SpreadAt(mapSize)));
    }

    public void DragStarted(Drag drag) => centre = shownCentre;

    public void Dragged(Drag drag)
    {
        if (Stage.Input.Pointers.Count < 2)
        {
            shownCentre = centre = Within(centre - (drag.Delta / SpreadAt(shownSize)));
            mapChange();
        }
    }

    public void WheelTurned(Vector2 position, float turns) => Zoom(mapSize * Zooming.Wheel(-turns), position);

    protected override void OnCreate()
    {
        areaBg.PictureName = SkyPicture;
        Chart = Stage.Layouts.Create<StarChart>(movePanel);
        Chart.initData(map_area_config.GetList());
        extent = Chart.stellarItemVos.Aggregate(Vector2.One, (most, card) => Vector2.Max(most, Vector2.Abs(card.Place)));
        mapChange();
        Chart.gateItemVos.ForEach(line => line.KeepClearOf(Chart.stellarItemVos));
    }

    protected override void OnFrame()
    {
        cameraControl();
        centre = Within(centre);
        if ((shownCentre, shownSize, shownScreen) == (centre, mapSize, Stage.Size))
        {
            return;
        }

        var share = 1 - MathF.Exp(-Pace * Stage.Clock.Delta);
        var isThere = Vector2.Distance(shownCentre, centre) < 0.5f && MathF.Abs(shownSize - mapSize) < 0.003f;
        (shownCentre, shownSize) = isThere
            ? (centre, mapSize)
            : (Vector2.Lerp(shownCentre, centre, share), float.Lerp(shownSize, mapSize, share));
        mapChange();
    }

    /// <summary>How much larger than the whole view: twice at the nearest.</summary>
    private static float GrowthAt(float size) => MathF.Sqrt(_maxSize / size);

    private Vector2 SpreadAt(float size)
    {
        var fit = ((Stage.Size / 2) - Margin) / extent;
        return Vector2.Min(fit, new(fit.Y * MostStretch, fit.X)) * GrowthAt(size);
    }

    private Vector2 Within(Vector2 wanted)
    {
        var spread = SpreadAt(mapSize);
        var free = Vector2.Max(Vector2.Zero, extent - (((Stage.Size / 2) - Margin) / spread));
        return Vector2.Clamp(wanted, -free, free + new Vector2(Covered / spread.X, 0));
    }

    /// <summary>What is under the pointer stays there.</summary>
    private void Zoom(float size, Vector2 pointer)
    {
        var place = centre + (pointer / SpreadAt(mapSize));
        mapSize = Math.Clamp(size, MinSize, _maxSize);
        centre = Within(place - (pointer / SpreadAt(mapSize)));
    }

    private void cameraControl()
    {
        var pointers = Stage.Input.Pointers;
        var isOnChart = pointers is [var first, _, ..] && first.Area?.Node.GetAbove<CivilizationMapStellarWin>() == this;
        if (zooming.Pinch(isOnChart ? pointers : []) is { } growth)
        {
            Zoom(oldMapSize / growth, zooming.Middle);
        }
        else
        {
            oldMapSize = mapSize;
        }
    }

    private void mapChange()
    {
        var (spread, growth) = (SpreadAt(shownSize), GrowthAt(shownSize));
        shownScreen = Stage.Size;

        // Without a graphics card only pictures that keep their size are quick: suns grow in steps, the sky not at all, and the dust is
        // left out.
        var starScale = 0.82f * MathF.Pow(growth, 0.8f);
        (starScale, growth, dustBg.Active) = Stage.IsPlain
            ? (MathF.Round(starScale * StarSteps) / StarSteps, 1, false)
            : (starScale, growth, true);
        Chart.Spread(spread, starScale);
        movePanel.Position = Vector2.Round(-shownCentre * spread);

        // The planes of the sky follow the less the farther they are, and never show their edges.
        var cover = 1.25f * MathF.Max(Stage.Size.X / areaBg.Width, Stage.Size.Y / areaBg.Height);
        foreach (var (plane, nearness) in (ReadOnlySpan<(Node, float)>)[(areaBg.Node, 0.35f), (dustBg, 0.5f), (starsBg, 0.65f)])
        {
            plane.Scale = new(cover * MathF.Pow(growth, nearness));
            var room = ((areaBg.Size * plane.Scale) - Stage.Size) / 2;
            plane.Position = Vector2.Clamp(movePanel.Position * nearness, -room, room);
        }
    }
}
