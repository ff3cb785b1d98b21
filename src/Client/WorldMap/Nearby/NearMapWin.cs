/*
 * Lists what the loaded map data holds near the player, or near the map's position while it shows
 * another system. OnCreate builds the tabs, OnStart chooses one, and choosing a tab runs
 * loadNearItem, which measures, filters, limits and sorts the records before Show fills the rows.
 * refreshData and deleteMapItem change the rows on show without measuring again. A row is known by
 * kind and id together.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>What is in the star system on view, kind by kind and the nearest first.</summary>
public sealed class NearMapWin : BaseUI
{
    /// <summary>
    /// Its tabs, for <see cref="Common.autoOpenNearMapWinSort"/>; any other number opens the last one, the works of leagues.
    /// </summary>
    public const int Outlaws = 1, Fields = 2, Planets = 3, Cities = 4, Events = 5;

    /// <summary>How far the list reaches, in cells of the map.</summary>
    private const int Reach = 250;

    /// <summary>
    /// Indexed by tabs.Index, so the lines have to stay in the order of the buttons nearSortBt1 to
    /// nearSortBt6.
    /// </summary>
    private static readonly short[][] KindsOfTabs =
    [
        [MapItemSort.NPC, MapItemSort.Boss],
        [MapItemSort.Particle, MapItemSort.Metal, MapItemSort.Money],
        [MapItemSort.Planet, MapItemSort.SmallPlanet, MapItemSort.StarGate],
        [MapItemSort.City],
        [MapItemSort.Event, MapItemSort.FortressEvent],
        [MapItemSort.ManorBuildBattery, MapItemSort.ManorBuildMetal, MapItemSort.ManorBuildParticle, MapItemSort.ManorPortal],
    ];

    /// <summary>Outlaws that are one of a kind: the player has to find them.</summary>
    private static readonly int[] Unlisted = [MapResId.GateWarden, MapResId.ShelteredPirates, MapResId.ShelteredTraders];

    [Child("nearListBox/nearGridBox/nearList")] private readonly Grid<ItemNearMapWinNearList> nearList = null!;
    [Child("nearTypeListBox/nearTypeGridBox/nearTypeList/nearSortBt{1..6}")] private readonly Button[] nearSortBts = null!;

    private Tabs tabs = null!;

    public static NearMapWin? Instance => Windows.Find<NearMapWin>();

    public void loadNearItem()
    {
        // Without map data both lists are empty, and so is the window.
        var (objects, tasks) = (Common.mapDataVo?.map_list ?? [], Common.mapDataVo?.task_map_list ?? []);
        var (x, y) = Map.Instance is { IsShown: true } map && Common.mapAreaId != Common.userVo.my_area_id
            ? (map.nowMapX, map.nowMapY)
            : (Common.userVo.my_x, Common.userVo.my_y);
        // The distance is written into the records themselves, where the filter, the sorting and
        // the rows read it.
        objects.ForEach(record => record.dis = IncClass.CellsBetween(x, y, record));

        var kinds = KindsOfTabs[tabs.Index];
        // Sorted twice: first so that Take keeps the nearest of each kind, then because SelectMany
        // puts the kinds one after the other. Of 9 metal fields in reach the nearest 6 stay, and
        // are then mixed with the particle fields by distance. A record at exactly 250 cells is
        // left out.
        var near = objects.Union(tasks)
            .Where(record => kinds.Contains(record.sort_id) && record.dis < Reach && !Unlisted.Contains(record.res_id))
            .OrderBy(record => record.dis).GroupBy(record => record.sort_id).SelectMany(kind => kind.Take(MostOf(kind.Key)))
            .OrderBy(record => record.dis).ToList();
        nearList.Reset();
        // Tasks come first and the farthest of them leads; the rest follow from the nearest on.
        // Tasks at 5 and 9 with objects at 3 and 7 give 9, 5, 3, 7.
        Show([.. near.Where(IsTask).Reverse(), .. near.Where(record => !IsTask(record))]);
    }

    /// <summary>The row keeps its place and its distance.</summary>
    public void refreshData(proto_map_info __mapVo)
    {
        if (FindRow(__mapVo.id, __mapVo.sort_id) is { } row)
        {
            // Copied before initData, which writes the distance into the row.
            __mapVo.dis = row.dataVo.dis;
            row.initData(__mapVo);
        }
    }

    public void deleteMapItem(long __id, int __sortId)
    {
        if (FindRow(__id, __sortId) is { } gone)
        {
            // Fills from the rows that remain, in their order. A record that MostOf had cut off
            // does not move up until the list is loaded again.
            Show([.. nearList.Rows.Where(row => row != gone).Select(row => row.dataVo)]);
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        tabs = new Tabs(nearSortBts, _ => loadNearItem());
        if (IncClass.isBehindGate())
        {
            // There is no other system yet in which he could look.
            nearList.Node.Get<Grid>()!.Empty = IncClass.Inter(Say.BeyondTheGate);
        }
    }

    protected override void OnStart()
    {
        base.OnStart();
        // The constants count from 1 and the tabs from 0: Cities, which is 4, opens tab 3. A
        // number outside 1 to 5 opens tab 5.
        tabs.Choose(Common.autoOpenNearMapWinSort is >= Outlaws and <= Events ? Common.autoOpenNearMapWinSort - 1 : 5);
        // The wish holds for one opening; the next starts with the outlaws unless it is set again.
        Common.autoOpenNearMapWinSort = Outlaws;
    }

    /// <summary>
    /// The sign of the id tells a task from an object, whichever of the two lists it came from.
    /// </summary>
    private static bool IsTask(proto_map_info record) => record.id < 0;

    /// <summary>
    /// The limit is for a kind, not for a tab: the tab of fields can show 6 of metal, 6 of particle
    /// and every money field in reach.
    /// </summary>
    private static int MostOf(short kind) => kind switch
    {
        MapItemSort.Metal or MapItemSort.Particle => 6,
        MapItemSort.NPC => 16,
        MapItemSort.City => 21,
        _ => int.MaxValue,
    };

    private ItemNearMapWinNearList? FindRow(long id, int kind) =>
        nearList.Rows.FirstOrDefault(row => row.dataVo.id == id && row.dataVo.sort_id == kind);

    private void Show(List<proto_map_info> records) => nearList.Fill(
        records, (row, record) => row.initData(record), record => (record.sort_id, record.id));
}
