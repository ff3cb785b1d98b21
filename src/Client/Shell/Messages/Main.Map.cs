/*
 * Keeps Common.mapDataVo, the content of the area on view, in step with the server. getMapInfo
 * replaces it whole, refreshMapInfo merges changed objects into it, and deleteMapItem takes
 * objects out. Both kinds of arrival pass through Mark first, then Tell informs the open windows
 * and ShowOnMap draws. Ordinary objects and task objects stay in two separate lists throughout.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>What is in the star system that the client shows: the whole of it, and then what changes.</summary>
public sealed partial class Main
{
    /// <summary>
    /// Seconds between the arrival of another area's data and its banner.
    /// </summary>
    private const double BannerDelay = 2;

    /// <summary>
    /// Prepares what has arrived: whoever shows it must know that it is new, shields begin to run out, and the own city may be in it.
    /// </summary>
    private static void Mark(List<proto_map_info> objects, List<proto_map_info> tasks)
    {
        foreach (var item in objects.Concat(tasks))
        {
            item.is_update = true;
            CityShields.EndOf(item);
        }

        // A list without the player's city leaves the last known one in place, since an update
        // carries only what changed.
        Common.myCityVo = objects.Find(item => item.user_id == Common.userId && item.sort_id == MapItemSort.City) ?? Common.myCityVo;
    }

    /// <summary>
    /// Passes on objects of the area on view only. Task objects never reach the user window, even
    /// if id and sort match what it shows.
    /// </summary>
    private static void Tell(List<proto_map_info> objects, bool isTask = false)
    {
        var (near, window, war) = (NearMapWin.Instance, UserInfoWin.Instance, WarWin.Instance);
        foreach (var item in objects.Where(item => item.map_area_id == Common.mapAreaId))
        {
            near?.refreshData(item);
            war?.refreshData(item);
            if (!isTask && window?.dataVo?.id == item.id && window.dataVo.sort_id == item.sort_id)
            {
                window.refreshData(item);
            }
        }
    }

    /// <summary>
    /// Replaces by removing and appending, so a changed object moves to the end: A, B with a new A
    /// becomes B, A. Unknown objects are added, those of other areas skipped.
    /// </summary>
    private static void Merge(List<proto_map_info> held, List<proto_map_info> changed)
    {
        foreach (var item in changed.Where(item => item.map_area_id == Common.mapAreaId))
        {
            if (held.FindIndex(old => old.Is(item.id, item.sort_id)) is var index and >= 0)
            {
                held.RemoveAt(index);
            }

            held.Add(item);
        }
    }

    private static void deleteMapItem(recv_ref_hide message)
    {
        if (Common.mapDataVo is not { } area)
        {
            return;
        }

        foreach (var gone in message.hide_list)
        {
            NearMapWin.Instance?.deleteMapItem(gone.id, gone.sort_id);
            Map.Instance?.removeObject(gone.id, gone.sort_id);
            // The sign of the id picks the list: 7 is sought among the ordinary objects, -7 among
            // the task objects.
            if (gone.id >= 0)
            {
                area.map_list.RemoveAll(item => item.Is(gone.id, gone.sort_id));
            }
            else
            {
                area.task_map_list.RemoveAll(item => item.id == gone.id && item.sort_id == gone.sort_id);
            }
        }

        Windows.Refresh(Shown.Map);
    }

    private void getMapInfo(recv_map_ui_get_city_list message)
    {
        Mark(message.map_list, message.task_map_list);
        Common.MapWidth = message.width >= 1 ? message.width : Common.MapWidth;
        Common.MapHeight = message.height >= 1 ? message.height : Common.MapHeight;
        var isChangeArea = message.map_area_id != Common.mapAreaId;
        // Must run before mapDataVo is replaced below. If mapAreaId is already 7 while the held
        // data are of area 5, only the second test notices the arrival. Cancelling first leaves
        // one banner when two areas come within the delay.
        if (isChangeArea || (Common.mapDataVo is { } before && before.map_area_id != message.map_area_id))
        {
            Cancel(playEnterMapMovie);
            Later(BannerDelay, playEnterMapMovie);
        }

        Common.mapDataVo = message;
        if (!isChangeArea)
        {
            Tell(message.map_list);
            Tell(message.task_map_list, isTask: true);
        }

        ShowOnMap(message, isChangeArea);
    }

    private void refreshMapInfo(recv_ref_map_data_list message)
    {
        Mark(message.map_list, message.task_map_list);
        // Changes have nothing to merge into without a filled list of the same area. Mark has run
        // by then, so the player's own city is kept current even so.
        if (Common.mapDataVo is not { map_list.Count: > 0 } area || area.map_area_id != Common.mapAreaId)
        {
            return;
        }

        // A negative world_camp_id leaves both camps of the held area as they are.
        if (message.map_area_id == Common.mapAreaId && message.world_camp_id >= 0)
        {
            var isNews = area.t_world_camp_id != message.t_world_camp_id;
            area.world_camp_id = message.world_camp_id;
            area.t_world_camp_id = message.t_world_camp_id;
            if (isNews)
            {
                // Whoever helps a fortress at war falls in its enemy's esteem.
                FortressEventWin.Instance?.Ask();
            }
        }

        Merge(area.map_list, message.map_list);
        Merge(area.task_map_list, message.task_map_list);
        Tell(message.map_list);
        Tell(message.task_map_list, isTask: true);
        // Carries only the changed objects, and no isChangeArea is given, which tells ShowOnMap
        // that this is not a whole area.
        ShowOnMap(new recv_map_ui_get_city_list
        {
            map_list = message.map_list,
            task_map_list = message.task_map_list,
            world_camp_id = message.world_camp_id,
            t_world_camp_id = message.t_world_camp_id,
        });
    }

    /// <summary>
    /// Both callers make sure that mapDataVo is set, as the music depends on it. A null
    /// isChangeArea means a partial update; with the map hidden, only a whole area has its pictures
    /// prepared.
    /// </summary>
    private void ShowOnMap(recv_map_ui_get_city_list changed, bool? isChangeArea = null)
    {
        if (IncClass.isShown(WinName.Map))
        {
            Map.Instance?.showObjects(changed, isChangeArea);
            SoundAction.PlayMusic(Common.mapDataVo!.t_world_camp_id >= 1 ? "battle" : "bigmap");
        }
        else if (isChangeArea is not null)
        {
            Stage.Pictures.PrepareAhead([.. MapPictures.SeenFirst(changed)]);
        }

        Windows.Refresh(Shown.Map);
        checkShowChooseWorldCampWin();
    }

    /// <summary>Says where the player has arrived.</summary>
    private void playEnterMapMovie()
    {
        // The banner must not come down over a battle, or over a window that was opened meanwhile.
        if (IncClass.isShown(WinName.Map) && !Node.Children.Any(child => child.Get<BaseUI>() is { IsShown: true, CoversScreen: true }))
        {
            Open<MapTipWin>().initData();
        }
    }
}
