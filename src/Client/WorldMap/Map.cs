using System.Numerics;
using SkiaSharp;
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// The map of one star system. Its things lie in units of the map on <see cref="mainLayer"/>, whose position is that of the view, turned
/// round. The zoom, <see cref="Common.mapSize"/>, says how many units a unit of the screen shows: it makes this node smaller, and what
/// keeps its size on the screen larger.
/// </summary>
public sealed partial class Map : WindowBase, IServerWindow, IWheelTarget
{
    private const float NearestZoom = 1;
    private const float FarthestZoom = 8;

    /// <summary>How fast the picture follows the zoom, as a power of e in a second.</summary>
    private const float ZoomPace = 14;

    /// <summary>For so long the map stays dark rather than show itself piece by piece.</summary>
    private const double Patience = 1;

    /// <summary>So faint a map is drawn, but not seen.</summary>
    private const float Unseen = 0.001f;

    private const float bg1Speed = 0.005f;
    private const float bg2Speed = 0.1f;
    private const float bg3Speed = 0.05f;
    private const float skySpeed = 0.002f;

    [Child("mainLayer")] private readonly MapScroll mainLayer = null!;
    [Child("mainLayer/roadLayer")] public readonly Node roadLayer = null!;
    [Child("mainLayer/rigLayer")] private readonly Node rigLayer = null!;
    [Child("mainLayer/orbits")] private readonly Orbits orbits = null!;
    [Child("dragLayer")] private readonly TouchArea dragLayer = null!;
    [Child("bgLayer")] private readonly Node bgLayer = null!;
    [Child("bgLayer/skyBox")] private readonly SkyBox skyBox = null!;
    [Child("bgLayer/bg1")] private readonly SkyPlane bg1 = null!;
    [Child("bgLayer/bg2")] private readonly Node bg2 = null!;
    [Child("bgLayer/bg3")] private readonly Node bg3 = null!;

    private readonly MapTags tags = new();
    private readonly Zooming zooming = new();

    /// <summary>The zoom that is seen; it follows the one that is asked for.</summary>
    private float shownSize = Common.mapSize;

    private float oldMapSize = 1;

    /// <summary>The point of the screen that stays in place while the zoom changes.</summary>
    private Vector2 zoomedAt;

    public static Map? Instance => Windows.Find<Map>();

    public MapItemActBox mapItemActBox { get; private set; } = null!;

    /// <summary>The thing whose actions are offered.</summary>
    public MapItem? nowMapItem { get; set; }

    /// <summary>The player's own city, if it is in this system.</summary>
    public MapItem? myCity { get; private set; }

    /// <summary>What lies in the middle of the screen.</summary>
    public int nowMapX => (int)-mainLayer.Node.X;

    public int nowMapY => (int)-mainLayer.Node.Y;

    private Vector2 Centre => -mainLayer.Node.Position;

    /// <summary>Fits everything to the zoom, at once.</summary>
    public void mapChange() => ShowZoom(Common.mapSize);

    /// <summary>The point of the map at a point of the screen; never outside the map.</summary>
    public Vector2 ToMap(Vector2 position)
    {
        var point = mainLayer.Node.FromWorld(position);
        return Vector2.Clamp(point, Vector2.One, new(Common.MapWidth - 1, Common.MapHeight - 1));
    }

    /// <summary>Remembers what is in view for the way back.</summary>
    public void keepPlace()
    {
        Common.moveMapX = nowMapX;
        Common.moveMapY = nowMapY;
        Common.moveTargetId = 0;
        Common.moveTargetSortId = 0;
    }

    public override void closeWin()
    {
        Common.preMapSize = Common.mapSize;
        Common.mapSize = 1;
        Common.allMapItemVos.Clear();
        Common.nowAreaGateVos.Clear();
        Common.nowMapItem = null;
        base.closeWin();
    }

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_map_ui_move_user_city_res reply:
                mapItemActBox.showCost(reply.particle);
                break;
            case recv_move_user_city_paymoney reply:
                if (IncClass.getBackResult(reply.result) && reply.need_money > 0)
                {
                    mapItemActBox.AskToPay(reply.need_money);
                }

                break;
            case { } other:
                IncClass.getResult(other);
                break;
        }
    }

    public void WheelTurned(Vector2 position, float turns)
    {
        if (IncClass.checkIsAllowScale())
        {
            Zoom(Common.mapSize * Zooming.Wheel(-turns), position);
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        mapItemActBox = Stage.Layouts.Create<MapItemActBox>(mainLayer.Node);
        mapItemActBox.Node.Name = "mapItemActBox";
        dragLayer.OwnBox = SKRect.Create(-1e5f, -1e5f, 2e5f, 2e5f);
        dragLayer.DragTarget = mainLayer;
        dragLayer.Click = onClickBlack;
        Common.allMapItemVos.Clear();
        mainLayer.Node.Position = new(-Common.MapWidth / 2, -Common.MapHeight / 2);
        ShowSky();
        mapChange();
    }

    protected override void OnStart()
    {
        Run(Appear());
        if (SysWin.Instance is { } overlay)
        {
            overlay.initData(false);
        }
        else
        {
            Main.Open<SysWin>();
        }

        if (Common.mapDataVo is { map_list.Count: > 0 } area && area.map_area_id == Common.mapAreaId)
        {
            SoundAction.PlayMusic(area.t_world_camp_id < 1 ? "bigmap" : "battle");
            Common.isSafeArea = IncClass.checkIsSafeArea(Common.mapAreaId);
            showObjects(area, isChangeArea: false);
            AskForChases(area);
        }
        else
        {
            IncClass.jumpMapAreaById(Common.mapAreaId);
        }
    }

    protected override void OnFrame()
    {
        Pinch();
        if (shownSize != Common.mapSize)
        {
            var next = shownSize + ((Common.mapSize - shownSize) * (1 - MathF.Exp(-ZoomPace * Stage.Clock.Delta)));
            next = MathF.Abs(next - Common.mapSize) < 0.003f * next ? Common.mapSize : next;
            mainLayer.Node.Position -= zoomedAt * (shownSize - next);
            ShowZoom(next);
        }

        Load();
        var place = Vector2.Clamp(mainLayer.Node.Position, new(-Common.MapWidth, -Common.MapHeight), Vector2.Zero);
        mainLayer.Node.Position = place;
        bg1.Node.Position = place * bg1Speed;
        bg2.Position = place * bg2Speed;
        bg3.Position = place * bg3Speed;
        skyBox.Node.Position = (place + (new Vector2(Common.MapWidth, Common.MapHeight) / 2)) * skySpeed;
        ShowPlace();
        if (Stage.Clock.Frame % 28 == 0)
        {
            Cull();
        }

        // While the view still flies to its zoom, things are not where their names would be placed.
        if (Stage.Clock.Frame % 8 == 0 && MathF.Abs(shownSize - Common.mapSize) < 0.05f * shownSize)
        {
            tags.Place(Common.allMapItemVos, Stage);
        }
    }

    /// <summary>Fleets that chase others have moved since the list was made.</summary>
    private static void AskForChases(recv_map_ui_get_city_list area)
    {
        var chases = area.map_list
            .Where(record => record is { sort_id: MapItemSort.ArmyTeam, state: ArmyState.AtkArmyTeam, is_update: false })
            .Select(record => record.id)
            .ToList();
        if (chases.Count > 0)
        {
            Net.send(new send_ref_team_info { mission_id_list = chases });
        }
    }

    /// <summary>Names and orbits should not hang in the dark before their worlds and their sky are there.</summary>
    private IEnumerator<Wait> Appear()
    {
        SkyBox.Prepare(Stage.Pictures);
        var seen = SkyBox.PicturesOf(Common.mapAreaId);
        if (Common.mapDataVo is { } area && area.map_area_id == Common.mapAreaId)
        {
            seen = seen.Concat(MapPictures.SeenFirst(area));
        }

        if (Stage.Pictures.Lacks(seen))
        {
            // Drawn unseen, all is made for the size at which it will be seen.
            var end = Stage.Clock.Now + Patience;
            Node.Alpha = Unseen;
            yield return Wait.Until(() => Stage.Clock.Now > end || Stage.Pictures.Open == 0);
            Node.FadeTo(1, 0.25);
        }
    }

    private void ShowSky()
    {
        skyBox.setColor();
        bg1.PictureName = $"Sky_{Common.mapAreaId}_3";
    }

    private void Zoom(float size, Vector2 around)
    {
        mainLayer.Stop();
        zoomedAt = around;
        Common.mapSize = Math.Clamp(size, NearestZoom, FarthestZoom);
    }

    private void ShowZoom(float size)
    {
        shownSize = size;
        Node.Scale = new(1 / size);
        bgLayer.Scale = mapItemActBox.Node.Scale = new(size);
        foreach (var item in Common.allMapItemVos)
        {
            item.mapChange();
        }

        mapItemActBox.LayOut();
    }

    /// <summary>Two fingers zoom; meanwhile they move nothing.</summary>
    private void Pinch()
    {
        if (zooming.Pinch(Stage.Input.Pointers) is not { } growth)
        {
            oldMapSize = Common.mapSize;
        }
        else if (IncClass.checkIsAllowScale())
        {
            Zoom(oldMapSize / growth, zooming.Middle);
        }

        if (zooming.IsPinching)
        {
            mainLayer.Stop();
        }
    }
}
