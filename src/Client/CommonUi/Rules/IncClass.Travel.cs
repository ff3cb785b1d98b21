using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Taking the player to a place on the map, whatever is on the screen now.</summary>
public static partial class IncClass
{
    /// <summary>
    /// Whether a scene is on the screen: <see cref="WinName.Map"/>, <see cref="WinName.CityWin"/>, <see cref="WinName.Battle"/>.
    /// </summary>
    public static bool isShown(string scene) => Windows.Find<Component>(scene) is { IsShown: true };

    /// <summary>Asks for the things in the system that the map shows.</summary>
    public static void getMapResList() =>
        Net.send(new send_map_ui_get_city_list { is_index = checkIsIndexArea(Common.mapAreaId), map_area_id = Common.mapAreaId });

    /// <summary>Shows another system.</summary>
    public static void jumpMapAreaById(int aredId)
    {
        const float TransferSeconds = 1.2f;
        if (Map.Instance is null && !MayOpenMap())
        {
            return;
        }

        Common.mapAreaId = aredId;
        Common.isSafeArea = checkIsSafeArea(aredId);
        loadParticleMovie("ItemTransferEff", "", 1, TransferSeconds);
        if (Map.Instance is { } map)
        {
            map.leaveArea();
            Common.nowAreaGateVos.Clear();
            getMapResList();
            Common.areaName = map_area_config.GetObj(aredId).Name;
        }
        else
        {
            openMap();
        }

        closeAllWin();
    }

    /// <summary>Closes all windows, since they would hide it, and shows a point of a system.</summary>
    public static void leaveForPlace(int areaId, int mapX, int mapY)
    {
        closeAllWin();
        Common.ForgetMoveTarget();
        gotoMoveToMap(areaId, mapX, mapY);
    }

    /// <summary>Shows a point of a system, in units of the map.</summary>
    public static void gotoMoveToMap(int areaId, int mapX, int mapY)
    {
        var map = Map.Instance;
        if (areaId == Common.mapAreaId && map is not null)
        {
            map.moveToXY(mapX, mapY);
            return;
        }

        Common.moveMapX = mapX;
        Common.moveMapY = mapY;
        OpenMapAt(areaId);
    }

    /// <summary>Shows a thing in a system.</summary>
    public static void gotoMoveToMap(int areaId, short mapSortId, long mapId)
    {
        var map = Map.Instance;
        if (areaId == Common.mapAreaId && map is not null)
        {
            map.moveToTarget(mapId, mapSortId, __isLock: true);
            return;
        }

        Common.moveTargetSortId = mapSortId;
        Common.moveTargetId = mapId;
        OpenMapAt(areaId);
    }

    /// <summary>Goes to the map, if the player has it yet.</summary>
    public static bool openMap()
    {
        if (!MayOpenMap())
        {
            return false;
        }

        SysWin.Instance?.goMap(null);
        return true;
    }

    /// <summary>If the map is still locked, the player learns it, and what was to be seen or opened there is forgotten.</summary>
    private static bool MayOpenMap()
    {
        var isOpen = tipUnlockFun(FunId.isOpenMap);
        if (!isOpen)
        {
            Common.autoOpenWin = "";
            Common.ForgetMoveTarget();
        }

        return isOpen;
    }

    private static void OpenMapAt(int areaId)
    {
        if (areaId == Common.mapAreaId)
        {
            openMap();
        }
        else
        {
            jumpMapAreaById(areaId);
        }
    }
}
