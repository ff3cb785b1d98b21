using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The star system in view, and what the map shows of it.</summary>
public static partial class Common
{
    public const int MapGridWidth = map_area_config.CellSize;
    public const int MapGridHeight = map_area_config.CellSize;

    /// <summary>The zoom at which the map opens: the sun, its planets and the own city are in view together, with their names.</summary>
    public const float HomeMapSize = 1.6f;

    public static int mapAreaId;
    public static string? areaName;
    public static bool isSafeArea;

    public static float MapWidth = 25000f;
    public static float MapHeight = 14000f;

    /// <summary>The zoom, and the one with which the map was left.</summary>
    public static float mapSize = 1f;
    public static float preMapSize = HomeMapSize;

    /// <summary>Everything in the system, as the server has sent it.</summary>
    public static recv_map_ui_get_city_list? mapDataVo;
    public static proto_map_info? myCityVo;
    public static List<proto_map_info> nowAreaGateVos = [];

    /// <summary>Everything on the map that has been made visible. To find one thing, ask <see cref="Map.selectMapItem"/>.</summary>
    public static List<MapItem> allMapItemVos = [];

    /// <summary>What the player has chosen; windows that tell about it read this.</summary>
    public static MapItem? nowMapItem;
    public static proto_map_info? nowMapVo;

    /// <summary>The point, or the thing, that the map moves to when it is loaded.</summary>
    public static int moveMapX;
    public static int moveMapY;
    public static long moveTargetId;
    public static int moveTargetSortId;

    /// <summary>The next time the map opens where the player is at home.</summary>
    internal static void ForgetMoveTarget()
    {
        moveMapX = 0;
        moveMapY = 0;
        moveTargetId = 0;
        moveTargetSortId = 0;
    }
}
