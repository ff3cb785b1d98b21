using System.Numerics;
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The things on the map: making, finding and forgetting them.</summary>
public sealed partial class Map
{
    /// <summary>A thing on its way that is farther than this from where it should be is put there.</summary>
    private const float Slack = 200;

    /// <summary>The size of a fight: a hunter may have come to the other side of its quarry.</summary>
    private const float FightSize = 400;

    private readonly Dictionary<(long Id, int Sort), MapItem> items = [];

    /// <summary>The thing of a kind and id. A fleet is the same whether it flies or stands.</summary>
    public MapItem? selectMapItem(long __id, int __sortId) => items.GetValueOrDefault(KeyOf(__id, __sortId));

    /// <summary>Takes an object off the map.</summary>
    public void removeObject(long id, short sort)
    {
        waiting.RemoveAll(record => KeyOf(record.id, record.sort_id) == KeyOf(id, sort));
        selectMapItem(id, sort)?.Leave();
    }

    /// <summary>The player's standing with a camp has changed, and with it whose side its objects are on.</summary>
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

    /// <summary>
    /// Clears away the system in view, because <see cref="Common.mapAreaId"/> is another one now; its objects are asked for next.
    /// </summary>
    public void leaveArea()
    {
        Clear();
        ShowSky();
    }

    /// <summary>Planets, suns, stargates and what leagues build.</summary>
    internal static bool IsBody(int sort) =>
        MapItemSort.IsManorBuild(sort)
        || sort is MapItemSort.Planet or MapItemSort.StarGate or MapItemSort.SmallPlanet or MapItemSort.Sun or MapItemSort.ManorPortal;

    internal void Forget(MapItem item)
    {
        Common.allMapItemVos.Remove(item);
        items.Remove(KeyOf(item._id, item._sortId));
        if (nowMapItem == item)
        {
            // Its action buttons must go with it.
            nowMapItem = null;
            mapItemActBox.hideActBox();
        }
    }

    private static (long Id, int Sort) KeyOf(long id, int sort) => (id, sort == MapItemSort.StandArmy ? MapItemSort.ArmyTeam : sort);

    private void Clear()
    {
        waiting.Clear();
        items.Clear();
        Common.allMapItemVos.Clear();
        rigLayer.Clear();
        roadLayer.Clear();
        mapItemActBox.hideActBox();
        nowMapItem = null;
        Common.nowMapItem = null;
        myCity = null;
        isLoadingRes = false;
        isFirstLoad = true;
        isFirstLoadyMyCity = true;
        culledAt = null;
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
        var before = (item._state, item._battleId, item._missionId, item.LeagueId);
        Move(record, item, isNew);
        item.initData(record);
        if (!item.Alive)
        {
            return;
        }

        if (mapItemActBox.Node.Active && before != (item._state, item._battleId, item._missionId, item.LeagueId))
        {
            RenewOffer(item);
        }

        foreach (var other in Common.allMapItemVos)
        {
            if (other._tMapId == record.id && other._tSortId == record.sort_id)
            {
                other._target = item;
                break;
            }
        }

        // It comes before the news that this system is its home now.
        if (record.sort_id == MapItemSort.City && record.user_id == Common.userId)
        {
            myCity = item;
            if (isFirstLoadyMyCity)
            {
                isFirstLoadyMyCity = false;
                JumpTo(item.Node.Position);
            }
        }
    }

    /// <summary>Something else can be done now with the thing that has changed or, if that is the own city, at the chosen point.</summary>
    private void RenewOffer(MapItem changed)
    {
        if (changed == nowMapItem || (nowMapItem is null && changed == myCity))
        {
            mapItemActBox.Node.Active = false;
            mapItemActBox.show(nowMapItem);
            if (nowMapItem is null)
            {
                AskForMovePrice();
            }
        }
    }

    /// <summary>Puts a thing where the record says, or lets it fly on from where it is seen.</summary>
    private static void Move(proto_map_info record, MapItem item, bool isNew)
    {
        var place = PlaceOf(record);
        if (record.sort_id == MapItemSort.ArmyTeam || record is { sort_id: MapItemSort.City, state: 0, mission_id: >= 1 })
        {
            place = item.Plan(record, place);
        }
        else
        {
            item.stopMove();
        }

        var reach = record.state == ArmyState.Battle ? FightSize : Slack;
        var isNear = !isNew && Vector2.Distance(item.Node.Position, place) <= reach;
        if (isNear && !item._isWalk && (record.sort_id == MapItemSort.ArmyTeam || record.state == ArmyState.Battle))
        {
            item.GlideTo(place);
        }
        else if (!isNear || !item._isWalk)
        {
            item.Node.Position = place;
        }

        item._mapX = item.Node.X;
        item._mapY = item.Node.Y;
        item._allDistance = item._endPosition.X != 0 ? Vector2.Distance(item.Node.Position, item._endPosition) : 0;
    }
}
