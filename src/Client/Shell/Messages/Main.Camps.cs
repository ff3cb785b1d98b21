/*
 * Asks the server whether a player in the starter system may choose a camp, opens the choice if it
 * agrees, and passes new wanted counts on to the map.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Choosing a camp, and wanted players.</summary>
public sealed partial class Main
{
    private static void checkShowChooseWorldCampWin()
    {
        var home = Common.userVo.my_area_id;
        // The loaded area must be the player's own, and no gate warden may be left in it.
        if (Common.mapDataVo is { } area && area.map_area_id == home && map_area_config.GetObj(home).Area_Sort == AreaSort.NewGuide
            && !area.map_list.Exists(item => item.res_id == MapResId.GateWarden) && ChooseWorldCampWin.Instance is null)
        {
            Net.send(send_check_new_convey.Id);
        }
    }

    private static void refreshCityWanted(recv_ref_city_wanted_num message)
    {
        if (Common.mapDataVo?.map_list.Find(item => item.sort_id == message.sort_id
            && item.id == message.id) is { city_info: { } info } city)
        {
            // The held city is changed first, so the count is kept even while no map is there to
            // show it.
            info.wanted_num = message.wanted_num;
            city.is_update = true;
            Map.Instance?.showObjects(new recv_map_ui_get_city_list { map_list = [city] });
        }
    }

    private void checkShowCamps(recv_check_new_convey message)
    {
        if (IncClass.getBackResult(message.result) && !Windows.IsOpen(WinName.WorldCampWin))
        {
            Open<ChooseWorldCampWin>();
        }
    }
}
