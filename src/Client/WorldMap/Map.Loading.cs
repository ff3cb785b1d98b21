using System.Diagnostics;
using System.Numerics;
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>
/// Which of the system's things are there to be seen: those near the view, and some that matter from afar. They come one in a frame, the
/// nearest first, so that nothing ever halts; while the map is still hidden they come as fast as they can.
/// </summary>
public sealed partial class Map
{
    private const float LoadReach = 3000;
    private const float DestroyReach = 3500;
    private const float ReloadWay = 500;

    /// <summary>A thing of a task covers others that are nearer to it than this.</summary>
    private const float TaskReach = 100;

    /// <summary>A thing on its way that is farther than this from where it should be is put there.</summary>
    private const float Slack = 200;

    private static readonly TimeSpan HiddenWork = TimeSpan.FromMilliseconds(5);

    private readonly Queue<proto_map_info> waiting = [];
    private readonly Dictionary<(long Id, int Sort), MapItem> items = [];

    /// <summary>No load has come to its end in this system yet.</summary>
    private bool isFirstLoad = true;

    /// <summary>The view has not been at the own city yet.</summary>
    private bool isFirstLoadyMyCity = true;

    /// <summary>Another system is coming: the view jumps there.</summary>
    private bool isChangeArea;

    private int shownArea;
    private Vector2? culledAt;

    /// <summary>The thing of a kind and id. A fleet is the same whether it flies or stands.</summary>
    public MapItem? selectMapItem(long __id, int __sortId) => items.GetValueOrDefault(KeyOf(__id, __sortId));

    public void showObjects(recv_map_ui_get_city_list list, bool? isChangeArea = null)
    {
        if (isChangeArea is { } isOther)
        {
            this.isChangeArea = isOther;
            if (shownArea != list.map_area_id)
            {
                Clear();
            }

            shownArea = list.map_area_id;
            waiting.Clear();
            RemoveMissing(list);
            orbits.Show(list.map_list);
        }

        Add(list);
    }

    public void removeObject(long id, short sort) => selectMapItem(id, sort)?.destroy();

    public void refreshColor()
    {
        foreach (var item in Common.allMapItemVos)
        {
            if (item._worldCampId > 0)
            {
                item.refreshColor();
            }
        }
    }

    public void leaveArea()
    {
        Clear();
        ShowSky();
    }

    internal void Forget(MapItem item)
    {
        Common.allMapItemVos.Remove(item);
        items.Remove(KeyOf(item._id, item._sortId));
        if (nowMapItem == item)
        {
            // What was offered to do with it is pointless now.
            nowMapItem = null;
            mapItemActBox.hideActBox();
        }
    }

    private static (long Id, int Sort) KeyOf(long id, int sort) => (id, sort == MapItemSort.StandArmy ? MapItemSort.ArmyTeam : sort);

    /// <summary>Planets, suns, stargates and what leagues build.</summary>
    internal static bool IsBody(int sort) =>
        sort is MapItemSort.Planet or MapItemSort.StarGate or MapItemSort.SmallPlanet or MapItemSort.Sun or MapItemSort.ManorBuildMetal
            or MapItemSort.ManorBuildParticle or MapItemSort.ManorBuildBattery or MapItemSort.ManorPortal;

    /// <summary>What can be seen from all over the system.</summary>
    private static bool IsLandmark(int sort) =>
        sort is MapItemSort.Planet or MapItemSort.StarGate or MapItemSort.SmallPlanet or MapItemSort.Sun or MapItemSort.Fortress;

    private static bool IsTarget(proto_map_info record) =>
        record.id == Common.moveTargetId && record.sort_id == Common.moveTargetSortId;

    private static Vector2 PlaceOf(proto_map_info record) => new(record.x, record.y);

    private void Clear()
    {
        waiting.Clear();
        items.Clear();
        Common.allMapItemVos.Clear();
        rigLayer.Clear();
        roadLayer.Clear();
        mapItemActBox.hideActBox();
        (nowMapItem, Common.nowMapItem, myCity) = (null, null, null);
        (isFirstLoad, isFirstLoadyMyCity, culledAt) = (true, true, null);
    }

    private void RemoveMissing(recv_map_ui_get_city_list list)
    {
        if (items.Count > 0)
        {
            var there = list.map_list.Concat(list.task_map_list).Select(record => KeyOf(record.id, record.sort_id)).ToHashSet();
            foreach (var item in Common.allMapItemVos.Where(item => !there.Contains(KeyOf(item._id, item._sortId))).ToList())
            {
                item.destroy();
            }
        }
    }

    private void Add(recv_map_ui_get_city_list list)
    {
        var centre = Centre;
        var here = list.map_list.Concat(list.task_map_list).Where(record => record.map_area_id == shownArea).Distinct();
        foreach (var record in here.OrderBy(record => Vector2.Distance(PlaceOf(record), centre)))
        {
            waiting.Enqueue(record);
        }
    }

    /// <summary>Looks again at all that the system holds.</summary>
    private void Reload()
    {
        if (Common.mapDataVo is { } area)
        {
            waiting.Clear();
            Add(area);
        }
    }

    private void Load()
    {
        if (waiting.Count == 0)
        {
            return;
        }

        var start = Stopwatch.GetTimestamp();
        while (waiting.TryDequeue(out var record))
        {
            if (Show(record) && (!isFirstLoad || Stopwatch.GetElapsedTime(start) > HiddenWork))
            {
                return;
            }
        }

        EndLoad();
    }

    private void EndLoad()
    {
        if (Common.moveTargetId >= 1 && Common.moveTargetSortId >= 1)
        {
            isFirstLoadyMyCity = false;
            moveToTarget(Common.moveTargetId, Common.moveTargetSortId, true);
            ForgetTarget();
        }
        else if (Common.moveMapX > 0 || Common.moveMapY > 0)
        {
            isFirstLoadyMyCity = false;
            moveToXY(Common.moveMapX, Common.moveMapY);
            ForgetTarget();
        }

        if (isFirstLoad)
        {
            Windows.Find<LoadingWin>()?.readyCloseWin();
            isFirstLoad = false;
        }

        Later(1, autoOpenWin);
    }

    private static void ForgetTarget() =>
        (Common.moveTargetId, Common.moveTargetSortId, Common.moveMapX, Common.moveMapY) = (0, 0, 0, 0);

    private void autoOpenWin() => IncClass.autoOpenWin();

    /// <summary>Makes a thing, or brings it up to date; false if there was nothing to do.</summary>
    private bool Show(proto_map_info record)
    {
        if (record.sort_id == MapItemSort.StarGate && !Common.nowAreaGateVos.Exists(gate => gate.id == record.id))
        {
            Common.nowAreaGateVos.Add(record);
        }

        if (!IsTarget(record) && IsLeftOut(record))
        {
            return false;
        }

        var item = selectMapItem(record.id, record.sort_id);
        if (item is not null && !record.is_update)
        {
            return false;
        }

        try
        {
            Put(record, item ?? Make(record), isNew: item is null);
        }
        catch (Exception error)
        {
            // One wrong record must not keep the others away.
            Log.Error($"Map object {record.id} of kind {record.sort_id}", error);
        }

        record.is_update = false;
        return true;
    }

    private bool IsLeftOut(proto_map_info record)
    {
        var isOwn = record.user_id == Common.userId;
        if (Vector2.Distance(PlaceOf(record), Centre) > LoadReach && record.sort_id != MapItemSort.ArmyTeam && !isOwn && !IsLandmark(record.sort_id))
        {
            return true;
        }

        if (Common.mapDataVo is { task_map_list: { Count: > 0 } tasks } && record.id >= 0)
        {
            return !isOwn && record.sort_id is not (MapItemSort.Planet or MapItemSort.StarGate or MapItemSort.SmallPlanet or MapItemSort.Sun)
                && tasks.Exists(task => Vector2.Distance(PlaceOf(task), PlaceOf(record)) < TaskReach);
        }

        return record.team_info is { tid: >= 1 } team && team.end_time < Common.userVo.system_time;
    }

    private MapItem Make(proto_map_info record)
    {
        var item = Stage.Layouts.Create<MapItem>(rigLayer);
        Common.allMapItemVos.Add(item);
        items[KeyOf(record.id, record.sort_id)] = item;
        if (!isFirstLoad)
        {
            item.Node.Alpha = 0;
            item.Node.FadeTo(1, 0.3);
        }

        return item;
    }

    private void Put(proto_map_info record, MapItem item, bool isNew)
    {
        var isCity = record.sort_id == MapItemSort.City;
        item.Take(record);
        var place = PlaceOf(record);
        if (record.sort_id == MapItemSort.ArmyTeam || (isCity && record is { state: 0, mission_id: >= 1 }))
        {
            place = item.Plan(record, place);
        }
        else
        {
            item.stopMove();
        }

        if (isNew || !item._isWalk || Vector2.Distance(item.Node.Position, place) > Slack)
        {
            item.Node.Position = place;
        }

        (item._mapX, item._mapY) = (item.Node.X, item.Node.Y);
        item._allDistance = item._endPosition.X != 0 ? Vector2.Distance(item.Node.Position, item._endPosition) : 0;
        item.initData(record);
        if (!item.Alive)
        {
            return;
        }

        foreach (var other in Common.allMapItemVos)
        {
            if (other._tMapId == record.id && other._tSortId == record.sort_id)
            {
                other._target = item;
                break;
            }
        }

        if (isCity && record.user_id == Common.userId && Common.mapAreaId == Common.userVo.my_area_id)
        {
            myCity = item;
            if (isFirstLoadyMyCity)
            {
                isFirstLoadyMyCity = false;
                JumpTo(item.Node.Position);
            }
        }
    }

    /// <summary>Takes away what has been left far behind, and looks for what has come near.</summary>
    private void Cull()
    {
        if (isFirstLoad || (culledAt is { } before && Vector2.Distance(Centre, before) <= ReloadWay))
        {
            return;
        }

        culledAt = Centre;
        for (var i = Common.allMapItemVos.Count - 1; i >= 0; i--)
        {
            var item = Common.allMapItemVos[i];
            if (!item._isWalk && !item.IsOwn && item._sortId != MapItemSort.ArmyTeam && !IsLandmark(item._sortId)
                && Vector2.Distance(item.Node.Position, Centre) > DestroyReach)
            {
                item.destroy();
            }
        }

        Reload();
    }
}
