using System.Numerics;
using SkiaSharp;
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// Fleets and cities on their way. The server tells start, end and speed; between its messages they fly on by themselves, every frame
/// as far as its time takes them.
/// </summary>
public sealed partial class MapItem
{
    private const float LongestChase = 30_000;

    /// <summary>A hunter stays so far behind its quarry until the fight begins, for which both stand as far apart.</summary>
    private const float HuntersDistance = 190;

    /// <summary>Where it goes; the place of what it follows, if it follows something.</summary>
    public Vector2 _endPosition;

    /// <summary>What it heads for, as far as that is on the map.</summary>
    public MapItem? _target;
    public long _tMapId;
    public int _tSortId;

    /// <summary>Server time at which it arrives.</summary>
    public int _endTime;

    /// <summary>Units of the map per second.</summary>
    public float _moveSpeed;
    public float _nowDistance;
    public float _allDistance;
    public float _mapX;
    public float _mapY;

    /// <summary>It is on its way.</summary>
    public bool _isWalk;

    private Vector2 _thisVec;
    private ArmyRoad? _nowRoadSprite;

    /// <summary>Seconds until it arrives.</summary>
    public int _moveNeedTime => Math.Max(0, _endTime - Now);

    /// <summary>Learns from a record where it goes, and returns where it should be by now.</summary>
    internal Vector2 Plan(proto_map_info record, Vector2 start)
    {
        var way = record.Way() ?? default;
        _endPosition = new(way.X, way.Y);
        _endTime = way.End;
        _target = null;
        if (record.team_info is { } fleet)
        {
            _tMapId = fleet.tid;
            _tSortId = fleet.tsort_id;
            _target = _tMapId >= 1 && _tSortId >= 1 ? Map.Instance?.selectMapItem(_tMapId, _tSortId) : null;
            if (record.state == ArmyState.AtkArmyTeam)
            {
                return start;
            }
        }

        var share = Math.Max(0, Now - way.Begin) / (way.End - way.Begin + 1f);
        return Vector2.Lerp(start, _endPosition, Math.Clamp(share, 0, 1));
    }

    /// <summary>Sets out for the end of its way, or goes on from where it is.</summary>
    public void moveTo()
    {
        _thisVec = Node.Position;
        _moveSpeed = dataVo.team_info?.speed ?? dataVo.city_info?.speed ?? _moveSpeed;
        _nowDistance = Vector2.Distance(_thisVec, _endPosition);
        _isWalk = true;
        _nowRoadSprite?.Node.DestroyNow();
        _nowRoadSprite = Map.Instance is { } map ? ArmyRoad.Make(map.roadLayer, "") : null;
        if (_nowRoadSprite is not null)
        {
            ColourRoad(_nowRoadSprite);
        }

        if (_sortId == MapItemSort.ArmyTeam)
        {
            TurnTo(_endPosition);
        }

        LayRoad();
    }

    /// <summary>Stays where it is, without having arrived.</summary>
    public void stopMove()
    {
        _nowDistance = 0;
        _allDistance = 0;
        _endTime = 0;
        _isWalk = false;
        _endPosition = Vector2.Zero;
        _nowRoadSprite?.Node.DestroyNow();
        _nowRoadSprite = null;
    }

    /// <summary>
    /// Puts it there, and lets its picture follow: a fleet that sets out or takes its place in a fight would hop, for the clocks of client
    /// and server may be a second's flight apart.
    /// </summary>
    internal void GlideTo(Vector2 place)
    {
        const double SecondsToFollow = 0.5;
        movieTexture.Node.Position += Node.Position - place;
        movieTexture.Node.MoveTo(Vector2.Zero, SecondsToFollow);
        Node.Position = place;
    }

    protected override void OnFrame()
    {
        if (_target is { Alive: false })
        {
            // It flies on to where it was going.
            _target = null;
        }

        if (_isWalk)
        {
            onMove(Stage.Clock.Delta);
        }

        aim?.Follow();
    }

    private void onMove(float seconds)
    {
        if (_target is not null)
        {
            _endPosition = _target.Node.Position;
            _nowDistance = MathF.Min(Vector2.Distance(_thisVec, _endPosition), LongestChase);
            TurnTo(_endPosition);
        }

        var isHunting = _target is not null && _state == ArmyState.AtkArmyTeam;
        var left = MathF.Max(0, _nowDistance - (isHunting ? HuntersDistance : 0));
        var step = MathF.Min(_moveSpeed * seconds, left);
        if (step > 0 && _thisVec != _endPosition)
        {
            _thisVec += Vector2.Normalize(_endPosition - _thisVec) * step;
        }

        _nowDistance -= step;
        Show(_thisVec);
        LayRoad();
        if (_sortId == MapItemSort.City && IsOwn)
        {
            Common.userVo.my_x = (int)_mapX;
            Common.userVo.my_y = (int)_mapY;
            BringGuard();
        }
        else if (_sortId == MapItemSort.ArmyTeam && _state == ArmyState.AtkArmyTeam)
        {
            dataVo.x = (int)_mapX;
            dataVo.y = (int)_mapY;
        }

        // A fleet that is called back turns round where it is shown, which may be nearer to the city than it is: it is no sooner there.
        // Nor does a hunt end sooner because the quarry comes to meet the hunter.
        if (left - step <= 1 && _endTime < Now)
        {
            walkEnd();
        }
    }

    /// <summary>The guard's post goes with the city. Their records say where both have set out.</summary>
    private void BringGuard()
    {
        var way = _thisVec - new Vector2(dataVo.x, dataVo.y);
        for (var i = 0; i < Common.allMapItemVos.Count; i++)
        {
            if (Common.allMapItemVos[i] is { IsOwn: true, _sortId: MapItemSort.StandArmy } guard
                && guard.dataVo.team_info is { tsort_id: (sbyte)MapItemSort.City })
            {
                guard.Show(way + new Vector2(guard.dataVo.x, guard.dataVo.y));
            }
        }
    }

    private void Show(Vector2 place)
    {
        Node.Position = place;
        _mapX = place.X;
        _mapY = place.Y;
        if (Map.Instance is { mapItemActBox: { IsShown: true } ring } map && map.nowMapItem == this)
        {
            ring.Node.Position = place;
        }
    }

    /// <summary>On arrival, a fleet sent to an object takes part in what happens there; one sent to a point stays there.</summary>
    private void walkEnd()
    {
        _isWalk = false;
        _nowRoadSprite?.Node.DestroyNow();
        _nowRoadSprite = null;
        if (_sortId == MapItemSort.City || (_state != ArmyState.Back && dataVo.team_info is { tid: 0 }))
        {
            return;
        }

        if (_state == ArmyState.AtkArmyTeam)
        {
            _target?.destroy();
        }

        destroyClearData();
    }

    /// <summary>The server takes it off the map. A fleet that goes through a gate of its league leaves a flash there.</summary>
    internal void Leave()
    {
        if (dataVo.team_info is { tsort_id: (sbyte)MapItemSort.ManorPortal or (sbyte)MapItemSort.StarGate } team && _moveNeedTime <= 1
            && Map.Instance?.selectMapItem(team.tid, team.tsort_id) is { IsShown: true } gate && gate.LeagueId == LeagueId)
        {
            gate.ShowArrival();
        }

        destroy();
    }

    /// <summary>Takes a fleet off the map for good.</summary>
    private void destroyClearData()
    {
        Leave();
        if (_sortId == MapItemSort.ArmyTeam && Common.mapDataVo is { } area)
        {
            (_id < 0 ? area.task_map_list : area.map_list).RemoveAll(record => record.id == _id && record.sort_id == _sortId);
        }
    }

    private void ShowArrival()
    {
        var flash = new Node("Eff_Send1", Node) { Scale = Vector2.Zero };
        flash.Add<FilmPlayer>().Play("Eff_Send1");
        flash.Get<Sprite>()!.MakeNativeSize();
        flash.Get<Sprite>()!.Depth = MapDepth.Thing;
        flash.ScaleTo(1, 0.45);
        flash.Destroy(0.5);
        SoundAction.PlayAudio(SoundName.Disappear, Node);
    }

    private void TurnTo(Vector2 end) => movieTexture.Node.Face(end - Node.Position);

    private void LayRoad()
    {
        if (_nowRoadSprite is null)
        {
            return;
        }

        _nowRoadSprite.Lay(_thisVec, _endPosition);
        if (_state != ArmyState.AtkArmyTeam)
        {
            _nowRoadSprite.LayTrail(new(dataVo.x, dataVo.y), _thisVec);
        }
    }

    private void ColourRoad(ArmyRoad road)
    {
        var friend = checkCampFriend();
        (road.PictureName, road.TrailColour) = IsOwn || friend == 1 ? ("ArmyRoad_1", Faint(Colours.Own))
            : IsOwnLeague || friend == 0 ? ("ArmyRoad_2", Faint(Colours.Neutral))
            : ("ArmyRoad_0", Faint(Colours.Hostile));

        // A patrol that is after nobody must not look like an attack.
        road.Node.Alpha = _userId == 0 && _tMapId == 0 ? 0.3f : 1;
        static SKColor Faint(SKColor colour) => colour.Fade(0.25f);
    }
}
