using System.Numerics;
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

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

    /// <summary>How many things are made in a frame while nobody sees the map yet.</summary>
    private const int HiddenPace = 30;

    /// <summary>The records that are still to be loaded; the last one comes first.</summary>
    private readonly List<proto_map_info> waiting = [];

    /// <summary>A load has begun, and its closing steps are still to come.</summary>
    private bool isLoadingRes;

    /// <summary>No load has come to its end in this system yet.</summary>
    private bool isFirstLoad = true;

    /// <summary>The view has not been at the own city yet.</summary>
    private bool isFirstLoadyMyCity = true;

    /// <summary>Another system is coming: the view jumps there.</summary>
    private bool isChangeArea;

    private int shownArea;
    private Vector2? culledAt;

    /// <summary>Shows all objects of an area, or those that have changed. <see cref="Common.mapDataVo"/> holds them by then.</summary>
    /// <param name="isChangeArea">An answer for another area than the one in view; null if only some objects have changed.</param>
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
            if (isFirstLoad)
            {
                GoToStart(list);
            }
        }

        Add(list, isWhole: isChangeArea is not null);
    }

    /// <summary>What can be seen from all over the system.</summary>
    private static bool IsLandmark(int sort) =>
        sort is MapItemSort.Planet or MapItemSort.StarGate or MapItemSort.SmallPlanet or MapItemSort.Sun or MapItemSort.Fortress;

    private static bool IsTarget(proto_map_info record) =>
        record.id == Common.moveTargetId && record.sort_id == Common.moveTargetSortId;

    private static Vector2 PlaceOf(proto_map_info record) => new(record.x, record.y);

    /// <summary>Moves the view to its destination first, so that the objects there are loaded first.</summary>
    private void GoToStart(recv_map_ui_get_city_list list)
    {
        if (list.map_list.Find(IsTarget) is { } target)
        {
            JumpTo(PlaceOf(target));
        }
        else if (Common.moveMapX > 0 || Common.moveMapY > 0)
        {
            JumpTo(new(Common.moveMapX, Common.moveMapY));
        }
        else
        {
            if (list.map_list.Find(record => record.sort_id == MapItemSort.City && record.user_id == Common.userId) is { } city)
            {
                JumpTo(PlaceOf(city));
            }

            return;
        }

        isFirstLoadyMyCity = false;
    }

    /// <param name="isWhole">A system's list may hold fleets of other systems; of changes elsewhere only theirs matter here.</param>
    private void Add(recv_map_ui_get_city_list list, bool isWhole)
    {
        var centre = Centre;
        var here = list.map_list.Concat(list.task_map_list).Distinct()
            .Where(record => isWhole || record.map_area_id == shownArea || selectMapItem(record.id, record.sort_id) is not null).ToList();
        var news = here.Select(record => KeyOf(record.id, record.sort_id)).ToHashSet();
        waiting.RemoveAll(record => news.Contains(KeyOf(record.id, record.sort_id)));
        waiting.AddRange(here.OrderByDescending(record => Vector2.Distance(PlaceOf(record), centre)));
        isLoadingRes = true;
    }

    /// <summary>Looks again at all that the system holds.</summary>
    private void Reload()
    {
        if (Common.mapDataVo is { } area && area.map_area_id == shownArea)
        {
            waiting.Clear();
            Add(area, isWhole: true);
        }
    }

    private void Load()
    {
        if (!isLoadingRes)
        {
            return;
        }

        var room = isFirstLoad ? HiddenPace : 1;
        while (waiting.Count > 0)
        {
            var record = waiting[^1];
            waiting.RemoveAt(waiting.Count - 1);
            if (Show(record) && --room == 0 && waiting.Count > 0)
            {
                return;
            }
        }

        isLoadingRes = false;
        EndLoad();
    }

    private void EndLoad()
    {
        if (Common.moveTargetId >= 1 && Common.moveTargetSortId >= 1)
        {
            moveToTarget(Common.moveTargetId, Common.moveTargetSortId, __isLock: true);
            Common.ForgetMoveTarget();
        }
        else if (Common.moveMapX > 0 || Common.moveMapY > 0)
        {
            moveToXY(Common.moveMapX, Common.moveMapY);
            Common.ForgetMoveTarget();
        }

        if (isFirstLoad)
        {
            Windows.Find<LoadingWin>()?.readyCloseWin();
            isFirstLoad = false;
        }

        Later(1, autoOpenWin);
    }

    private void autoOpenWin() => IncClass.autoOpenWin();

    /// <summary>Makes a thing, or brings it up to date; false if there was nothing to do.</summary>
    private bool Show(proto_map_info record)
    {
        if (record.sort_id == MapItemSort.StarGate)
        {
            // A gate may change hands, or be opened, while the player looks at it.
            Common.nowAreaGateVos.RemoveAll(gate => gate.id == record.id);
            Common.nowAreaGateVos.Add(record);
        }

        var item = selectMapItem(record.id, record.sort_id);
        if (item is null ? !IsTarget(record) && IsLeftOut(record) : !record.is_update)
        {
            return false;
        }

        try
        {
            Put(record, item ?? Make(record), isNew: item is null);
        }
        catch (Exception error)
        {
            // One bad record must not stop the others from loading.
            Log.Error($"Map object {record.id} of kind {record.sort_id}", error);
        }

        record.is_update = false;
        return true;
    }

    private bool IsLeftOut(proto_map_info record)
    {
        var isOwn = record.user_id == Common.userId;
        if (Vector2.Distance(PlaceOf(record), Centre) > LoadReach && record.sort_id != MapItemSort.ArmyTeam && !isOwn
            && !IsLandmark(record.sort_id))
        {
            return true;
        }

        if (Common.mapDataVo is { task_map_list: { Count: > 0 } tasks } && record.id >= 0)
        {
            return !isOwn
                && record.sort_id is not (MapItemSort.Planet or MapItemSort.StarGate or MapItemSort.SmallPlanet or MapItemSort.Sun)
                && tasks.Exists(task => Vector2.Distance(PlaceOf(task), PlaceOf(record)) < TaskReach);
        }

        return record.team_info is { tid: >= 1 } team && team.end_time < Common.userVo.system_time;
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
