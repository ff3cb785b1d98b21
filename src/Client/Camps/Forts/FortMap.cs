using System.Numerics;
using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The forts of either battle and the lanes between them. It is dragged, and zoomed with the wheel or two fingers.</summary>
public sealed class FortMap : Component, IDragTarget, IWheelTarget
{
    /// <summary>At the middle zoom the whole map is on the screen.</summary>
    private const float LeastZoom = 0.3f, WholeZoom = 0.7f, MostZoom = 1;

    /// <summary>How fast the picture follows the zoom, as a power of e in a second.</summary>
    private const float ZoomPace = 14;

    private const float SkySpeed = 0.25f, LaneGap = 34;

    /// <summary>The middle lies a little lower than that of the screen, whose upper edge belongs to plates.</summary>
    private static readonly Vector2 RingDistance = new(190, 102), Middle = new(0, -8), Reach = new(600, 300);

    private readonly Dictionary<(int, int), Sprite> lineList = [];
    private readonly Zooming zooming = new();

    [Child("bigBg")] private readonly Node bigBg = null!;
    [Child("dragLayer")] private readonly TouchArea dragLayer = null!;
    [Child("movePanel")] private readonly Node movePanel = null!;
    [Child("movePanel/lineBox")] private readonly Node lineBox = null!;
    [Child("movePanel/positionBox")] private readonly Node positionBox = null!;

    private float oldMapSize;

    /// <summary>The zoom that is seen; it follows the one that is asked for.</summary>
    private float shownScale = WholeZoom;

    /// <summary>What stays in place while the zoom changes.</summary>
    private Vector2 zoomedAt;

    public List<ItemBaseBattlePositionList> itemList { get; } = [];

    public float scaleNum { get; private set; } = WholeZoom;

    /// <param name="firstId">What is added to a fort's number to make its id.</param>
    public void Build(FortChart chart, int firstId, Action<ItemBaseBattlePositionList> click)
    {
        foreach (var number in chart.Numbers)
        {
            var fort = Stage.Layouts.Create<ItemBaseBattlePositionList>(positionBox);
            fort._id = firstId + number;
            fort.Node.Name = $"position{number}";
            fort.Node.Position = Middle + (chart.PlaceOf(number) * RingDistance);
            fort.Button.Click = _ => click(fort);
            if (number == 1)
            {
                fort.MakeMiddle();
            }

            fort.ShowLane(false);
            itemList.Add(fort);
        }
    }

    public ItemBaseBattlePositionList? Find(int id) => itemList.Find(fort => fort._id == id);

    /// <summary>Opens the lanes that lead on from the forts of the player's league, and the forts at their ends.</summary>
    public void setPositionIsEnable()
    {
        var open = new HashSet<Sprite>();
        foreach (var fort in itemList)
        {
            var ids = fort.dataVo?.list_front_id ?? [];
            var fronts = ids.Select(Find).OfType<ItemBaseBattlePositionList>().ToList();
            foreach (var front in fronts)
            {
                var lane = loadLine(front, fort);
                if (front.IsOwn)
                {
                    open.Add(lane);
                }
            }

            fort.ShowLane(ids.Count == 0 || fronts.Exists(front => front.IsOwn));
        }

        foreach (var lane in lineList.Values)
        {
            lane.PictureName = open.Contains(lane) ? "Route_1" : "Route_0";
        }
    }

    public void Centre(ItemBaseBattlePositionList fort)
    {
        ShowZoom(scaleNum);
        movePanel.MoveTo(-fort.Node.Position * movePanel.Scale, 0.6, Ease.QuadOut);
        IncClass.buttonTip(fort.Button.Node);
    }

    public void WheelTurned(Vector2 position, float turns) => Zoom(scaleNum * Zooming.Wheel(turns), position);

    public void DragStarted(Drag drag) => movePanel.StopTweens();

    public void Dragged(Drag drag) => Move(movePanel.Position + (zooming.IsPinching ? default : drag.Delta));

    protected override void OnCreate() => dragLayer.DragTarget = this;

    protected override void OnFrame()
    {
        if (zooming.Pinch(Stage.Input.Pointers) is { } growth)
        {
            Zoom(oldMapSize * growth, zooming.Middle);
        }
        else
        {
            oldMapSize = scaleNum;
        }

        if (shownScale != scaleNum)
        {
            var next = float.Lerp(shownScale, scaleNum, 1 - MathF.Exp(-ZoomPace * Stage.Clock.Delta));
            ShowZoom(MathF.Abs(next - scaleNum) < 0.002f ? scaleNum : next);
        }

        bigBg.Position = movePanel.Position * SkySpeed * WholeZoom / shownScale;
    }

    private void Zoom(float wanted, Vector2 around)
    {
        movePanel.StopTweens();
        zoomedAt = Node.FromWorld(around);
        scaleNum = Math.Clamp(wanted, LeastZoom, MostZoom);
    }

    private void ShowZoom(float scale)
    {
        var growth = scale / shownScale;
        shownScale = scale;
        movePanel.Scale = new(scale / WholeZoom);
        Move(zoomedAt + ((movePanel.Position - zoomedAt) * growth));
    }

    private void Move(Vector2 place) => movePanel.Position = Vector2.Clamp(place, -Reach * movePanel.Scale, Reach * movePanel.Scale);

    /// <summary>The lane between two forts, made if it is missing.</summary>
    private Sprite loadLine(ItemBaseBattlePositionList from, ItemBaseBattlePositionList to)
    {
        var ends = (Math.Min(from._id, to._id), Math.Max(from._id, to._id));
        if (!lineList.TryGetValue(ends, out var lane))
        {
            var way = to.Node.Position - from.Node.Position;
            var length = Math.Max(way.Length(), 2 * LaneGap);
            var node = Stage.Layouts.Create("ItemLeagueBaseLine", lineBox)!;
            lane = lineList[ends] = node.Get<Sprite>()!;
            node.Name = $"{from._id}_{to._id}";
            node.Position = from.Node.Position + (way * LaneGap / length);
            lane.Width = length - (2 * LaneGap);
            node.Face(way);
        }

        return lane;
    }
}
