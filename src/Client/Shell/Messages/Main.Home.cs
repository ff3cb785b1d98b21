/*
 * Follows two changes of the player's record, which the handler of changed values reports after
 * storing them: a new home area goes to MoveHome, a new battle id to CallToBattle. MoveHome
 * updates the windows and, for some moves, lets FollowHome lead the map to the city. CallToBattle
 * asks through AskToDefendCity, whose dialog waits until the player is free.
 */
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>What happens to the player's own city: it moves, or it is attacked.</summary>
public sealed partial class Main
{
    private int callsToCity;

    private static void MoveHome(int from, int to)
    {
        var (left, reached) = (map_area_config.GetObj(from), map_area_config.GetObj(to));
        // A first area, from 0 to 7 say, is no move: nothing is announced and no window is closed.
        if (to != from && from >= 1)
        {
            IncClass.announce(() => IncClass.tipTalkWin(IncClass.Inter(Say.CityArrived, reached.Name)));
            if (Windows.IsOpen(WinName.CivilizationMapWin))
            {
                Windows.Close(WinName.CivilizationMapWin);
                IncClass.jumpMapAreaById(to);
            }

            Windows.Close(WinName.ActivityWin);
        }

        if (IncClass.isShown(WinName.CityWin))
        {
            Common.areaName = reached.Name;
        }

        // No area is on view yet, so the new home becomes it; FollowHome then finds both areas
        // equal and does not jump.
        if (Common.mapAreaId == 0)
        {
            Common.mapAreaId = to;
            IncClass.getMapResList();
        }

        var isSettled = left.Area_Sort == AreaSort.NewGuide && reached.Area_Sort == AreaSort.Camp;
        if (to >= 1 && (left.Area_Sort == AreaSort.Exile || isSettled))
        {
            FollowHome(to);
            if (isSettled)
            {
                SysWin.Instance?.hideAreaTip();
            }
        }
    }

    private static void FollowHome(int area)
    {
        if (area != Common.mapAreaId)
        {
            IncClass.jumpMapAreaById(area);
        }

        if (Map.Instance is { } map)
        {
            map.moveToCity();
        }
        else
        {
            Common.moveMapX = Common.userVo.my_x;
            Common.moveMapY = Common.userVo.my_y;
        }
    }

    internal static void AskToDefendCity()
    {
        // Of several calls that wait only the last is asked.
        var (battle, call) = (Common.userVo.battle_id, ++Instance.callsToCity);
        Instance.OpenWhenFree(
            () => IncClass.confirmWin(IncClass.Inter(Say.AskGoToOwnCityBattle), "@Join battle", SysWin.enterCityBattle).IsMoot = IsMoot,
            () => IsMoot() || Instance.callsToCity != call);

        // Another battle id, or 0, makes the question pointless. The call count is checked only
        // while waiting, so a newer call does not make an open dialog moot.
        bool IsMoot() => Common.userVo.battle_id != battle || IncClass.isShown(WinName.Battle);
    }

    private static void CallToBattle(long battle)
    {
        if (battle >= 1 && map_area_config.GetObj(Common.userVo.my_area_id).Area_Sort != AreaSort.NewGuide
            && !IncClass.isShown(WinName.Battle))
        {
            AskToDefendCity();
        }

        // Outside the check above, so that a battle id of 0 refreshes the city's window too.
        if (IncClass.isShown(WinName.CityWin))
        {
            CityWin.Instance?.refreshData();
        }
    }
}
