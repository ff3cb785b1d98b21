using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Star systems and the routes between them: where one may travel, and where one may fight.</summary>
public static partial class IncClass
{
    /// <summary>The column or row of the map's grid, as players read it.</summary>
    public static int showMapLocationX(float x) => (int)MathF.Ceiling(x / Common.MapGridWidth);

    /// <inheritdoc cref="showMapLocationX"/>
    public static int showMapLocationY(float y) => (int)MathF.Ceiling(y / Common.MapGridHeight);

    /// <summary>A place as the overlay names it, by its star system and its cell of the grid.</summary>
    internal static string getPlaceText(int mapAreaId, int column, int row) =>
        $"{ColorType.Yellow}{map_area_config.GetObj(mapAreaId).Name}{EndOfColour} ({column},{row})";

    /// <summary>"Dawnreach(60,45)": a place, wherever a list, a link or a message names one.</summary>
    internal static string getPlaceName(int mapAreaId, int column, int row) => $"{map_area_config.GetObj(mapAreaId).Name}({column},{row})";

    /// <summary>The same for a point in the map's units.</summary>
    internal static string getPointName(int mapAreaId, float x, float y) =>
        getPlaceName(mapAreaId, showMapLocationX(x), showMapLocationY(y));

    /// <summary>A system of exiles. Another server keeps these, which messages call the index.</summary>
    public static bool checkIsIndexArea(int mapAreaId) => map_area_config.GetObj(mapAreaId).IsExile;

    public static bool checkIsSafeArea(int mapAreaId) => map_area_config.GetObj(mapAreaId).IsSafe;

    /// <summary>Whether one may choose a way between two systems: into exile or out of it there is none.</summary>
    public static bool checkisAllowChooseRoad(int fromAreaId, int toAreaId) => checkIsIndexArea(fromAreaId) == checkIsIndexArea(toAreaId);

    /// <summary>Whether those of one system may fight those of another. If not, the player learns why.</summary>
    public static bool checkIsAllowWar(int fromAreaId, int toAreaId)
    {
        var isAllowed = checkIsSafeArea(fromAreaId) == checkIsSafeArea(toAreaId);
        if (!isAllowed)
        {
            tipTalkWin(Say.NoAttackAcrossSafeBorder);
        }

        return isAllowed;
    }

    /// <summary>Whether the player may move the city into a system, whatever it costs. If not, the player learns why.</summary>
    public static bool MayMoveCity(int areaId)
    {
        var reason = Common.userVo.battle_id > 0
            ? Say.NotDuringBattle
            : map_area_config.GetObj(Common.userVo.my_area_id).BarTo(map_area_config.GetObj(areaId));
        if (reason > 0)
        {
            tipTextWin(reason);
        }

        return reason == 0;
    }

    /// <summary>Whether two systems are the same, or joined by a stargate.</summary>
    public static bool checkIsNearArea(int fromAreaId, int toAreaId) => planet_line_config.AreNeighbours(fromAreaId, toAreaId);

    /// <summary>Whether the stargate between two systems lets the player pass. One that nobody has seen does.</summary>
    public static bool checkStarGateIsAllowPass(int fromGateId, int toGateId) =>
        planet_line_config.Between(fromGateId, toGateId) is not { } route
        || Common.nowAreaGateVos.Find(gate => gate.id == route.Id) is not { } gate
        || !checkGateIsNoPass(gate);

    /// <summary>Whether a stargate stops the player.</summary>
    public static bool checkGateIsNoPass(proto_map_info mapVo) =>
        IsStopped(mapVo.is_no_pass, mapVo.short_guild_info, mapVo.last_red_pass_time, mapVo.limit_red_list);

    /// <inheritdoc cref="checkGateIsNoPass(proto_map_info)"/>
    public static bool checkGateIsNoPass(proto_planet_info stargateVo) =>
        IsStopped(stargateVo.is_no_pass, stargateVo.short_guild_info, stargateVo.last_red_pass_time, stargateVo.limit_red_list);

    /// <summary>What a thing on the map is called.</summary>
    public static string getMapResName(proto_map_info mapVo) => mapVo.sort_id switch
    {
        MapItemSort.Planet or MapItemSort.SmallPlanet =>
            $"{map_area_config.GetObj(mapVo.map_area_id).Name}-{planet_config.GetObj((int)mapVo.id).Name}",
        MapItemSort.StarGate => planet_line_config.GetObj((int)mapVo.id).Name,
        _ => mapVo.res_id > 0 ? map_res_config.GetObj(mapVo.res_id).Name : getUserName(mapVo.short_user_name),
    };

    /// <summary>What things of a kind are called.</summary>
    public static string GetMapSortName(int mapSortId) => mapSortId switch
    {
        MapItemSort.City => Inter(Say.City),
        MapItemSort.NPC => Inter(Say.Outlaws),
        _ when MapItemSort.IsField((short)mapSortId) => Inter(Say.Resource),
        MapItemSort.ArmyTeam => Inter(Say.Fleet),
        MapItemSort.Planet => Inter(Say.Planet),
        MapItemSort.StarGate => Inter(Say.Stargate),
        MapItemSort.Event => Inter(Say.Event),
        _ => "",
    };

    /// <summary>
    /// A closed gate lets its own league pass; an open one stops players whose wanted level is too high, unless that rule is lifted.
    /// </summary>
    private static bool IsStopped(bool isClosed, proto_short_guild_info owner, int redPassTime, List<sbyte> limits) => isClosed
        ? owner.guild_id != Common.userVo.short_guild_info.guild_id
        : redPassTime <= 0 && limits.Exists(level => Common.userVo.wanted_num >= wanted_status_config.GetObj(level).MinNum);
}
