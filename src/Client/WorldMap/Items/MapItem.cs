using System.Numerics;
using SkiaSharp;
using Voidrim.Art;
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// One thing on the map: its picture, a plate with its name and state, and what goes on there. It is built anew from its record
/// whenever the server tells something new about it.
/// </summary>
public sealed partial class MapItem : Component
{
    /// <summary>The least size of the touch area, at any zoom.</summary>
    private const float LeastTouchSize = 40;

    private const float LeastRingSize = 56;

    /// <summary>It outshines its planets.</summary>
    private const float SunSize = 1.4f;
    private const float ShipScale = 0.55f;

    /// <summary>Ships of a fleet stand this much closer together than in its formation.</summary>
    private const float ShipDistance = 0.4f;

    [Child("mapItemTexture")] public readonly Sprite movieTexture = null!;
    [Child("chooseBg")] private readonly ChosenRing chooseBg = null!;
    [Child("teamNumLab")] private readonly Label teamNumLab = null!;

    private TouchArea touchArea = null!;

    /// <summary>From the middle of the fleet to its outermost ships, as long as it heads right; null without ships to show.</summary>
    private Vector2? shipsReach;
    private readonly List<Node> ships = [];

    /// <summary>The record that is shown. The next properties read it.</summary>
    public proto_map_info dataVo = new();

    public long _id => dataVo.id;
    public short _sortId => dataVo.sort_id;
    public long _userId => dataVo.user_id;
    public sbyte _worldCampId => dataVo.world_camp_id;
    public sbyte _state => dataVo.state;
    public long _missionId => dataVo.mission_id;
    public int _missionType => dataVo.team_info?.mission_type ?? 0;
    public long _battleId => dataVo.battle_id;

    /// <summary>How far its radar reaches.</summary>
    public int _atkArea => dataVo.atk_area;
    public List<proto_user_ask_info> _battleUserList => dataVo.battle_user_list;

    public string _name => IncClass.getMapResName(dataVo);
    public string _userName => IncClass.getUserName(dataVo.short_user_name);
    public string _leagueName => IncClass.getGuildName(dataVo.short_guild_info);

    public string _pic = "";

    public bool IsOwn => dataVo.user_id == Common.userId;

    public long LeagueId => dataVo.short_guild_info.guild_id;

    public bool IsOwnLeague => dataVo.short_guild_info.IsOwn;

    /// <summary>The radius of the arcs around it when it is chosen, in units of the screen.</summary>
    internal float ChosenRadius => chooseBg.Width / 2 / Common.mapSize;

    private bool IsFleet => MapItemSort.IsFleet(_sortId);

    /// <summary>Shows a record, for the first time or again.</summary>
    public void initData(proto_map_info __dataVo)
    {
        dataVo = __dataVo;
        _isWalk = false;
        ShowPicture();
        ShowNames();
        ShowOverlays();
        ShowRadar();
        ShowMining();
        ShowShield();
        if (_sortId == MapItemSort.StarGate && IsOwnLeague)
        {
            dataVo.is_no_pass = false;
        }

        ShowState();
        mapChange();
        if (_allDistance > 0)
        {
            moveTo();
        }

        if (_sortId == MapItemSort.ArmyTeam && _moveNeedTime == 0 && _state != ArmyState.AtkArmyTeam)
        {
            destroyClearData();
        }
    }

    /// <summary>Whether the camp that it belongs to is with the player (1), against (-1) or neither.</summary>
    public sbyte checkCampFriend()
    {
        if (_worldCampId <= 0)
        {
            return 0;
        }

        var status = world_camp_status_config.Of(_worldCampId, Common.userVo.FameWith(_worldCampId))?.State ?? 1;
        return _sortId switch
        {
            MapItemSort.ArmyTeam or MapItemSort.StandArmy => (sbyte)(status < 0 ? -1 : 0),
            MapItemSort.Tower => (sbyte)(status == -2 ? -1 : 0),
            MapItemSort.Fortress => (sbyte)Math.Sign(status),
            _ => 0,
        };
    }

    /// <summary>The player's standing with a camp has changed.</summary>
    public void refreshColor()
    {
        ShowNames();
        ShowRadar();
        if (_nowRoadSprite is { Alive: true } road)
        {
            ColourRoad(road);
        }
    }

    /// <summary>Flashes the object, to point it out.</summary>
    internal void Flash()
    {
        if (_sortId != MapItemSort.Sun)
        {
            movieTexture.Node.GetOrAdd<NamedThing>().Plate = tagBg;
            IncClass.buttonTip(movieTexture.Node);
            movieTexture.Node.Find<Sprite>("ClickFrame/clickFrame")!.Depth = MapDepth.Fleet;
        }
    }

    public void cancelChoose()
    {
        chooseBg.Node.Active = false;
        PutPlate();
    }

    /// <summary>Fits all that keeps its size on the screen to the zoom.</summary>
    public void mapChange()
    {
        var reach = Vector2.Max(movieTexture.Size, new(LeastTouchSize * Common.mapSize)) / 2;
        if (shipsReach is { } ships)
        {
            // Between its ships a fleet is touched, too.
            reach = Vector2.Max(reach, ships + new Vector2(ShipReach));
        }

        touchArea.OwnBox = new SKRect(-reach.X, -reach.Y, reach.X, reach.Y);
        chooseBg.Size = new(MathF.Max(MathF.Max(movieTexture.Width, movieTexture.Height) * 1.1f, LeastRingSize * Common.mapSize));
        PutPlate();
    }

    /// <summary>Takes it off the map, with its road and marks.</summary>
    public void destroy()
    {
        EndSending();
        _nowRoadSprite?.Node.DestroyNow();
        Map.Instance?.Forget(this);
        NearMapWin.Instance?.deleteMapItem(_id, _sortId);
        Node.DestroyNow();
    }

    protected override void OnCreate()
    {
        touchArea = movieTexture.Node.Get<TouchArea>()!;
        Listen(touchArea);
        chooseBg.Depth = MapDepth.Plate;
        CreatePlate();
    }

    private void Listen(TouchArea area)
    {
        area.Click = showControlPanel;
        area.Press = onPressItem;
    }

    private void ShowPicture()
    {
        var isOwnFleet = IsFleet && IsOwn;
        teamNumLab.Text = isOwnFleet && dataVo.team_info is { } team ? $"{team.team_num}" : "";
        teamNumLab.Node.Active = teamNumLab.Text.Length > 0;

        // The guide finds the player's fleets by these names.
        Node.Name = isOwnFleet ? $"myTeam{teamNumLab.Text}" : Node.Name;

        _pic = FindPicture();
        if (_pic.Length == 0)
        {
            Log.WarnOnce($"Map object {dataVo.res_id} of kind {_sortId} has no picture");
        }

        movieTexture.PictureName = IsFleet ? Pictures.Turned(_pic, 0, MapPictures.SideOf(dataVo)) : _pic;
        movieTexture.MakeNativeSize();
        if (_sortId == MapItemSort.Sun)
        {
            movieTexture.Size *= SunSize;
        }

        ShowShips();
        movieTexture.Depth = touchArea.Depth = _sortId switch
        {
            MapItemSort.City => MapDepth.City,
            _ when IsFleet => MapDepth.Fleet,
            _ when Map.IsBody(_sortId) => MapDepth.Body,
            _ => MapDepth.Thing,
        };
    }

    private string FindPicture()
    {
        var team = dataVo.team_info;
        switch (_sortId)
        {
            case MapItemSort.ArmyTeam:
                return _state == ArmyState.Trading || team is { rig_list.Count: 0 } ? "shipTeam2" : "shipTeam3";
            case MapItemSort.StandArmy:
                return "standTeam";
            default:
                return IncClass.PictureOf(dataVo);
        }
    }

    /// <summary>The ships of a fleet take the place of its sign.</summary>
    private void ShowShips()
    {
        movieTexture.Node.Clear();
        ships.Clear();
        shipsReach = null;
        if (!IsFleet || dataVo.team_info is not { rig_list: { Count: > 0 } rigs })
        {
            return;
        }

        shipsReach = rigs.Count == 1
            ? Vector2.Zero
            : new Vector2(rigs.Max(ship => Math.Abs(ship.x)), rigs.Max(ship => Math.Abs(ship.y))) * ShipDistance;
        foreach (var ship in rigs)
        {
            var sprite = new Node($"TeamRig_{ship.posi}", movieTexture.Node) { Scale = new(ShipScale) }.Add<Sprite>();
            sprite.PictureName = MapPictures.ShipOf(dataVo, ship.rig_id);
            sprite.Colour = dataVo.power > 0 ? ColorType.NoColor : ColorType.BurntOut;
            sprite.MakeNativeSize();
            sprite.Depth = MapDepth.Fleet;
            if (rigs.Count > 1)
            {
                sprite.Node.Position = new Vector2(ship.x, ship.y) * ShipDistance;
            }

            ships.Add(sprite.Node);
            var area = sprite.Node.Add<TouchArea>();
            area.Depth = MapDepth.Fleet;
            Listen(area);
        }
    }
}
