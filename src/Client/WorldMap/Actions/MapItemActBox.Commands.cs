/*
 * Carries out the commands of the ring of buttons around a chosen thing or point. ListenToButtons
 * binds each button, mostly through Hiding, which closes the ring and restores Common.nowMapItem
 * before the command reads it. The commands then open a window, move the view or send an order to
 * the server. OpenInfo, LinksToRoutes and WatchBattle also serve callers outside these commands,
 * and PlaceOf supplies the coordinates for chat and saved positions.
 */
using System.Numerics;
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>What the buttons do, but for the attack. All act on the chosen thing or, without one, on the point.</summary>
public sealed partial class MapItemActBox
{
    private static int MyArea => Common.userVo.my_area_id;

    private static int AreaSortOf(int area) => map_area_config.GetObj(area).Area_Sort;

    private void ListenToButtons()
    {
        positionBt.Click = Hiding(sendSavePosition);
        lookArmyBt.Click = Hiding(sendGetMapItemInfo);
        lookBattleBt.Click = Hiding(lookBattle);
        attackArmyBt.Click = Hiding(sendCheckAttack);
        eventBt.Click = Hiding(OpenEvent<EventWin>);
        fortressEventBt.Click = Hiding(OpenEvent<FortressEventWin>);
        // Not wrapped in Hiding: sendMoveCity closes the ring itself and leaves it open in some
        // cases, such as a lack of particles in the own system.
        moveBt.Click = _ => sendMoveCity();
        flyBt.Click = Hiding(sendFlyCity);
        locationBt.Click = Hiding(sendLocationToChat);
        gotoBt.Click = Hiding(gotoGateMap);
        stopBt.Click = Hiding(stopArmyMove);
        buildBt.Click = Hiding(openManorBuildWin);
        destroyBt.Click = Hiding(destroyBuild);
    }

    /// <summary>
    /// The order counts: the command runs last, because it reads Common.nowMapItem, which is set
    /// from Chosen just before.
    /// </summary>
    private Action<Node> Hiding(Action command) => _ =>
    {
        hideActBox();

        // A window about another thing may have come and gone since the ring was opened.
        Common.nowMapItem = Chosen;
        command();
    };

    private static void sendGetMapItemInfo()
    {
        // With only a point chosen there is nothing to tell about, so the command does nothing.
        if (Common.nowMapItem is { } item)
        {
            OpenInfo(item.dataVo);
        }
    }

    /// <summary>
    /// Opens the window that tells about a kind of thing. It must be the chosen one, or in <see cref="Common.nowMapVo"/>.
    /// </summary>
    internal static void OpenInfo(proto_map_info thing)
    {
        var id = (int)thing.id;
        // The first match wins. A field opens the mine window only in the Mine state; otherwise it
        // goes on to the later cases and, if none fits, to NpcInfoWin.
        switch (thing.sort_id)
        {
            case var kind when MapItemSort.IsField(kind) && thing.state == ArmyState.Mine:
                Main.Open<MineWin>();
                break;
            case MapItemSort.Boss:
                Main.Open<BossWin>();
                break;
            case MapItemSort.Event:
                OpenEvent<EventWin>();
                break;
            case MapItemSort.FortressEvent:
                OpenEvent<FortressEventWin>();
                break;
            case MapItemSort.Planet or MapItemSort.StarGate:
                IncClass.showOnGalaxy(thing.sort_id, id);
                break;
            case MapItemSort.SmallPlanet:
                StarExplorationWin.Open(id);
                break;
            case MapItemSort.Fortress:
                Main.Open<FortressInfoWin>();
                break;
            case var kind when kind == MapItemSort.ManorPortal || MapItemSort.IsManorBuild(kind):
                Main.Open<ManorBuildInfoWin>().initData(thing);
                break;
            case MapItemSort.City:
                Main.Open<UserInfoWin>();
                break;
            default:
                Main.Open<NpcInfoWin>();
                break;
        }
    }

    private static void lookBattle()
    {
        if (Common.nowMapItem is { } item)
        {
            WatchBattle(item);
        }
    }

    private static void WatchBattle(MapItem item) =>
        Main.Instance.WatchBattle(item._battleId, IncClass.checkIsIndexArea(item.dataVo.map_area_id));

    private static void OpenEvent<T>()
        where T : EventWindow
    {
        // Cleared before the window opens, so that it does not find the battle type of an earlier
        // action.
        Common.battleType = BattleType.None;
        Main.Open<T>();
    }

    private void sendLocationToChat()
    {
        // A fleet is reported at the map's current position instead of its own, or at zero without
        // a map; everything else goes through PlaceOf.
        var place = Common.nowMapItem switch
        {
            { _sortId: MapItemSort.ArmyTeam } => Map.Instance is { } map ? new(map.nowMapX, map.nowMapY) : Vector2.Zero,
            var item => PlaceOf(item),
        };
        if (Common.nowMapItem is { } thing)
        {
            Common.chatMapSortId = thing._sortId;
            Common.chatMapId = thing._id;
            Common.chatResId = thing.dataVo.res_id;
        }

        // The place travels as area, x and y between two tags: area 12 at 30, 45 becomes
        // <ls>[12,30,45]<le>. The coordinates are the displayed ones, not the raw map values.
        Common.chatInfo = $"<ls>[{Common.mapAreaId},{IncClass.showMapLocationX(place.X)},{IncClass.showMapLocationY(place.Y)}]<le>";
        Main.Open<ChatWin>();
    }

    private void sendSavePosition()
    {
        Main.Open<PositionListWin>();
        var place = PlaceOf(Common.nowMapItem);
        var (x, y) = (IncClass.showMapLocationX(place.X), IncClass.showMapLocationY(place.Y));
        // The entry takes the name of the chosen thing or, without one, the name of the place at
        // these coordinates.
        Net.send(new send_edit_record_posi
        {
            record_posi_info = new()
            {
                x = x, y = y, map_area_id = Common.mapAreaId, icon = 1,
                info = Common.nowMapItem?._name ?? IncClass.getPlaceName(Common.mapAreaId, x, y),
            },
        });
    }

    /// <summary>Looks at the other side of a stargate or portal.</summary>
    private static void gotoGateMap()
    {
        // Portals come first, as they carry their own list of ends, whereas a gate's id is looked
        // up among the routes.
        if (Common.nowMapItem?.dataVo is { sort_id: MapItemSort.ManorPortal } portal)
        {
            // The other end is the first that differs in area, x or y, so two portals in the same
            // system still find each other. Without one nothing happens.
            if (portal.area_x_y_list.Find(end => (end.map_area_id, end.x, end.y) != (portal.map_area_id, portal.x, portal.y)) is { } end)
            {
                IncClass.gotoMoveToMap(end.map_area_id, end.x, end.y);
            }
        }
        else if (Common.nowMapItem?.dataVo is { } gate && planet_line_config.Find((int)gate.id) is { } route)
        {
            // The far side depends on the system in view, not on the own city: for a route from 3
            // to 8, looking at 3 leads to 8, and any other view leads to 3.
            var far = Common.mapAreaId == route.FromAreaId ? route.ToAreaId : route.FromAreaId;
            IncClass.gotoMoveToMap(far, MapItemSort.StarGate, gate.id);
        }
    }

    private static void stopArmyMove()
    {
        if (Common.nowMapItem is { } fleet)
        {
            // The order names the mission by the id of the chosen thing, so this counts on a fleet
            // being chosen; no type is checked here.
            Net.send(new send_mission_garrison { mission_id = fleet._id });
        }
    }

    private void openManorBuildWin() =>
        Main.Open<ManorBuildWin>().initData(new() { map_area_id = Common.mapAreaId, x = moveX, y = moveY }, isOverview: false);

    private static void destroyBuild()
    {
        if (Common.nowMapItem?.dataVo is { } build)
        {
            ManorBuildInfoWin.destroyBuild(build);
        }
    }

    /// <summary>A line for each stargate of a system; a click on one leads there.</summary>
    /// <param name="withCamps">Also those that lead to a camp's system.</param>
    internal static string LinksToRoutes(int area, bool withCamps = true) => string.Concat(planet_line_config.GetList()
        .Where(route => route.FromAreaId == area || route.ToAreaId == area)
        .Where(route => withCamps || (AreaSortOf(route.FromAreaId) != AreaSort.Camp && AreaSortOf(route.ToAreaId) != AreaSort.Camp))
        .Select(route => Link(MapItemSort.StarGate, route.Id, route.Name)));

    /// <summary>
    /// The target joins 1, kind and id with bars, so kind 5 and id 17 give 1|5|17. The line break
    /// at the end lets callers string links together without a separator.
    /// </summary>
    private static string Link(short kind, int id, string name) => $"[url=1|{kind}|{id}][u]{name}[/u][/url]\n";

    /// <summary>
    /// The casts cut off fractions, 12.9 to 12. Without a thing the chosen point is used as it is.
    /// </summary>
    private Vector2 PlaceOf(MapItem? item) => item is null ? new(moveX, moveY) : new((int)item._mapX, (int)item._mapY);
}
