/*
 * Runs the planet page and the ruins page from the server's replies: choosing a tab sends a
 * request, and requestData hands each reply to the page concerned. For planets, getAreaList fills
 * the rows and picks a system, and chooseAreaItem then shows its details. The field wantedArea
 * carries the choice from one list to the next, and ends must know a planet before its card is
 * filled. A claim is followed by a new list, while news of a single planet is put into the row
 * that holds it.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The small planets that fleets can explore, system by system; and the ruins, whose fragments lead to treasures.</summary>
public sealed class StarExplorationWin : BaseUI, IServerWindow, IRefreshable
{
    private const string Area = "AnchorCenter/planetBox/areaBox/";
    private const int PlanetTab = 0, RuinsTab = 1;

    [Child("AnchorCenter/planetBt")] private readonly Button planetBt = null!;
    [Child("AnchorCenter/tuinsBt")] private readonly Button tuinsBt = null!;
    [Child("AnchorCenter/planetBox")] private readonly Node planetBox = null!;
    [Child("AnchorCenter/tuinsBox")] private readonly RuinsBox tuinsBox = null!;
    [Child("AnchorCenter/planetBox/starListBox/starListGridBox/starList")]
    private readonly Grid<ItemStarExplorationWinStarList> starList = null!;
    [Child("AnchorCenter/planetBox/areaBox")] private readonly Node areaBox = null!;
    [Child(Area + "infoListBox/infoListGridBox/infoList")] private readonly Grid<ItemStarExplorationWinStarInfoList> infoList = null!;
    [Child(Area + "areaNameLab")] private readonly Label areaNameLab = null!;
    [Child(Area + "proLab")] private readonly Label proLab = null!;
    [Child(Area + "proImg")] private readonly ProgressBar proImg = null!;
    [Child(Area + "bigGiftBt")] private readonly Button bigGiftBt = null!;
    [Child(Area + "bigGiftBt/receivedImg")] private readonly Node receivedImg = null!;
    [Child(Area + "bigGiftBt/redPoint")] private readonly Node redPoint = null!;
    [Child("AnchorCenter/giftBox")] private readonly Node giftBox = null!;
    [Child("AnchorCenter/giftBox/goodsList")] private readonly Grid<ItemGoods> goodsList = null!;
    [Child("AnchorCenter/giftBox/getBt")] private readonly Button getBt = null!;

    /// <summary>By planet: when its mission or its rest ends, on the server's clock.</summary>
    private readonly Dictionary<int, int> ends = [];

    private Tabs tabs = null!;
    /// <summary>
    /// Stays null until a list brings an unlocked system, and is set anew with each list.
    /// </summary>
    private ItemStarExplorationWinStarList? nowChooseAreaItem;

    /// <summary>The system to choose when the list comes; 0 for the player's own.</summary>
    private int wantedArea;

    public static StarExplorationWin? Instance => Windows.Find<StarExplorationWin>();

    public Shown Shows => Shown.Bag;

    /// <summary>Opens it at the system of a small planet, if the player may explore.</summary>
    public static void Open(int planetId)
    {
        if (IncClass.tipUnlockFun(FunId.isOpenStarExplore))
        {
            // Setting this after the window has opened is early enough, since it is read only when
            // the list arrives. An unknown planet gives 0 and so leaves the choice to the order of
            // the rows.
            Main.Open<StarExplorationWin>().wantedArea = planet_config.Find(planetId)?.Map_Area_Id ?? 0;
        }
    }

    /// <summary>Asks for the list again, and then shows this system.</summary>
    public void ShowArea(int area)
    {
        wantedArea = area;
        Net.send(send_get_explore_info.Id);
    }

    /// <summary>
    /// The planet page lives on the server's replies, so only the ruins are painted again from the
    /// goods owned.
    /// </summary>
    public void refreshData() => tuinsBox.refreshData();

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_explore_info reply:
                getAreaList(reply.area_list);
                break;
            case recv_receive_explore reply:
                // Taken or refused, the list tells how things stand now.
                IncClass.getBackResult(reply.result);
                ShowArea(wantedArea);
                break;
            case recv_get_explore_planet_info { explore_planet_info: { } planet }:
                refreshPlanetInfo(planet);
                break;
            case recv_get_map_treasure_info reply:
                tuinsBox.getTreasureList(reply.map_treasure_list);
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        tabs = new Tabs([planetBt, tuinsBt], tab => Net.send(tab == PlanetTab ? send_get_explore_info.Id : send_get_map_treasure_info.Id))
        {
            Pages = [planetBox, tuinsBox.Node],
        };
        planetBox.Find<Button>("helpBt")!.Click = tuinsBox.Node.Find<Button>("helpBt")!.Click = showHelpWin;
        bigGiftBt.Click = _ => showBigGiftBox();
        getBt.Click = _ => sendRewardArea();
        // Hidden until chooseAreaItem has a system to show, since its labels and its gift button
        // mean nothing without one.
        areaBox.Active = false;
    }

    protected override void OnStart()
    {
        base.OnStart();
        // The wish to open at the ruins holds for one opening: it is read here and then set back
        // to 0, so that the next opening starts with the planets.
        tabs.Choose(Common.autoOpenExplorationType == 0 ? PlanetTab : RuinsTab);
        Common.autoOpenExplorationType = 0;
        refreshData();
    }

    private void getAreaList(List<proto_explore_area_info> areas)
    {
        var home = Common.userVo.my_area_id;
        // The star map gets the whole list, with the systems that have no planets; the grid below
        // leaves those out, because a row averages over its planets.
        CivilizationMapWin.Instance?.MarkRewards(areas);
        // This must come before a system is chosen: chooseAreaItem looks up each planet in ends,
        // and a missing key would throw.
        areas.SelectMany(area => area.explore_info_list).ToList().ForEach(NoteEnd);
        // Unlocked systems come first, among them the player's own, then those with a gift, then
        // the rest. A locked home system therefore stands below all unlocked ones. The sort is
        // stable, so equals keep the server's order.
        starList.Fill(
            areas.Where(area => area.explore_info_list.Count > 0).OrderByDescending(area => area.is_unlock)
                .ThenByDescending(area => area.area_id == home)
                .ThenByDescending(area => area.is_unlock && area.explore_info_list.Exists(planet => planet.is_have)),
            (row, area) => row.initData(area, clickChoose),
            area => area.area_id);
        // Locked systems can't be chosen. If the wanted one is locked or absent, the first
        // unlocked row takes its place, which is the player's own system if that is among them.
        var rows = starList.Rows.Where(row => row.dataVo.is_unlock).ToList();
        nowChooseAreaItem = null;
        if ((rows.Find(row => row.dataVo.area_id == wantedArea) ?? rows.FirstOrDefault()) is { } chosen)
        {
            starList.Node.GetAbove<ScrollView>()!.Show(chosen.Node);
            chooseAreaItem(chosen);
        }
    }

    /// <summary>
    /// The server sends the time that is left, and this keeps the moment when it is over: 60 left
    /// at a system_time of 1000 is noted as 1060. A card that is filled again later thus goes on
    /// counting to 1060 instead of starting again from 60.
    /// </summary>
    private void NoteEnd(proto_explore_planet_info planet) =>
        ends[planet.planet_id] = planet.last_time > 0 ? Common.userVo.system_time + planet.last_time : 0;

    private void clickChoose(ItemStarExplorationWinStarList row)
    {
        if (row.dataVo.is_unlock)
        {
            chooseAreaItem(row);
        }
        else
        {
            // The record at hand already holds the tasks, so this window needs no request of its
            // own.
            Main.Open<CivilizationTravelWin>().initData(row.dataVo);
        }
    }

    private void chooseAreaItem(ItemStarExplorationWinStarList row)
    {
        var area = row.dataVo;
        // The old row is unmarked before the new one is marked; the other way round, choosing the
        // same row twice would leave it unmarked.
        nowChooseAreaItem?.choose(false);
        row.choose(true);
        nowChooseAreaItem = row;
        // Remembered so that the next list comes back to this system, and so that sendRewardArea
        // claims for it.
        wantedArea = area.area_id;
        areaBox.Active = true;
        areaNameLab.Text = map_area_config.GetObj(area.area_id).Name;
        proLab.Text = row.Percent;
        receivedImg.Active = area.is_receive;
        redPoint.Active = row.HasAreaReward;
        proImg.RunTo(row.proNum, 0.5);
        infoList.Fill(area.explore_info_list, (card, planet) => card.initData(planet, ends[planet.planet_id]), planet => planet.planet_id);
    }

    private void refreshPlanetInfo(proto_explore_planet_info planet)
    {
        foreach (var row in starList.Rows)
        {
            var planets = row.dataVo.explore_info_list;
            if (planets.FindIndex(one => one.planet_id == planet.planet_id) is var place and >= 0)
            {
                // The new record replaces the old one inside the row's own list, so the system's
                // share and rewards follow from it when the row is filled again. A planet that is
                // in no row changes nothing.
                planets[place] = planet;
                NoteEnd(planet);
                row.initData(row.dataVo, clickChoose);
                // The details show one system only, so a change elsewhere must not switch them
                // over to its row.
                if (row == nowChooseAreaItem)
                {
                    chooseAreaItem(row);
                }
            }
        }
    }

    private void showBigGiftBox()
    {
        var row = nowChooseAreaItem!;
        giftBox.Active = true;
        goodsList.Fill(row.dataVo.goods_list);
        // The box opens even when nothing can be claimed, so that the player can see what the
        // reward will be; only the button depends on HasAreaReward.
        getBt.Disabled = !row.HasAreaReward;
        getBt.Text = IncClass.Inter(row.dataVo.is_receive ? Say.Claimed : Say.Claim);
    }

    private void sendRewardArea()
    {
        // The same message claims a planet's reward; here area_id is set instead of planet_id.
        Net.send(new send_receive_explore { area_id = wantedArea });
        giftBox.Active = false;
    }
}
