/*
 * Fills three tabs about one system from its table row, the card's data and the server's detailed
 * reply. initData passes each part on: ShowPlanet to the first tab, ShowCamps to the second and
 * ShowDiscoveries, if the reply has exploration data, to the third. ShowPlanet also decides
 * whether the third tab can be opened, which showInfo reads, so initData should run before
 * showInfo. The ways into the system all go through CivilizationMapWin.goMap with coordinates
 * worked out in ShowPlanet.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>What the galaxy map tells of a star system: its planet and what is in it, the camps, and how far it is explored.</summary>
public sealed class StellarPanel : Component
{
    private const string Info = "infoBox/infoCutBox/infoGridBox/infoList", Camps = "campBox/campCutBox/campGridBox/campList/";
    private const string Explored = "exploreBox/unlockBox/exploreCutBox/exploreGridBox/exploreList/";
    /// <summary>
    /// The two tab numbers are positions in the lists that OnCreate gives to Tabs, so they must
    /// change along with the order there.
    /// </summary>
    private const int InfoTab = 0, ExploreTab = 2, LockedFortress = 3;

    [Child("infoBox/btList/adminBt")] public readonly Button adminBt = null!;
    [Child("infoBox/btList/goBt")] private readonly Button goBt = null!;
    [Child("campBox/goBt")] private readonly Button campGoBt = null!;
    [Child("sunImg")] private readonly Sprite sunImg = null!;
    [Child("galaxyNameLab")] private readonly Label galaxyNameLab = null!;
    [Child("kindLab")] private readonly Label kindLab = null!;
    [Child("infoBt")] private readonly Button infoBt = null!;
    [Child("campBt")] private readonly Button campBt = null!;
    [Child("exploreBt")] private readonly Button exploreBt = null!;
    [Child("infoBox")] private readonly Node infoBox = null!;
    [Child("campBox")] private readonly Node campBox = null!;
    [Child("exploreBox")] private readonly Node exploreBox = null!;
    [Child(Info)] private readonly HolderLines holder = null!;
    [Child(Info + "/planetImg")] private readonly Sprite planetImg = null!;
    [Child(Info + "/starNameLab")] private readonly Label starNameLab = null!;
    [Child(Info + "/positionLab")] private readonly Label positionLab = null!;
    [Child(Info + "/manorLvLab")] private readonly Label manorLvLab = null!;
    [Child(Info + "/manorExpLab")] private readonly Label manorExpLab = null!;
    [Child(Info + "/alliedBaseNumLab")] private readonly Label alliedBaseNumLab = null!;
    [Child(Info + "/enemyBaseNumLab")] private readonly Label enemyBaseNumLab = null!;
    [Child(Info + "/metalNumLab")] private readonly Label metalNumLab = null!;
    [Child(Info + "/particleNumLab")] private readonly Label particleNumLab = null!;
    [Child(Info + "/monsterNumLab")] private readonly Label monsterNumLab = null!;
    /// <summary>
    /// In each of these arrays index i is the camp with id i + 1. ShowCamps loops over the length
    /// of this one, so the others must be as long.
    /// </summary>
    [Child(Camps + "campImg{1..3}")] private readonly Sprite[] campImgs = null!;
    [Child(Camps + "campNameLab{1..3}")] private readonly Label[] campNameLabs = null!;
    [Child(Camps + "fortessBarImg_{1..3}")] private readonly ProgressBar[] fortessBarImgs = null!;
    [Child(Camps + "towerNumLab{1..3}")] private readonly Label[] towerNumLabs = null!;
    [Child(Camps + "eventNumLab{1..3}")] private readonly Label[] eventNumLabs = null!;
    [Child(Camps + "shipNumLab{1..3}")] private readonly Label[] shipNumLabs = null!;
    [Child("exploreBox/lockBox")] private readonly Node lockBox = null!;
    [Child("exploreBox/lockBox/lookBt")] private readonly Button lockLookBt = null!;
    [Child("exploreBox/taskBox")] private readonly UnlockTasks taskBox = null!;
    [Child("exploreBox/unlockBox")] private readonly Node unlockBox = null!;
    [Child("exploreBox/unlockBox/lookBt")] private readonly Button lookBt = null!;
    [Child(Explored + "areaNameLab")] private readonly Label areaNameLab = null!;
    [Child(Explored + "allBarImg")] private readonly ProgressBar allBarImg = null!;
    [Child(Explored + "nameLab{1..3}")] private readonly Label[] nameLabs = null!;
    [Child(Explored + "barImg{1..3}")] private readonly ProgressBar[] barImgs = null!;
    [Child(Explored + "goodsList")] private readonly Grid<ItemGoods> goodsList = null!;

    private Tabs tabs = null!;

    public void initData(ItemStellar card, recv_get_area_detailed_info details)
    {
        var row = card.mapAreaConfigVo;
        // Asks for the pictures of this system's sky and bodies ahead of time, as the panel's
        // buttons lead into it.
        Stage.Pictures.PrepareAhead([.. SkyBox.PicturesOf(row.Id), .. MapPictures.BodiesIn(row.Id)]);
        sunImg.PictureName = card.SunPicture;
        galaxyNameLab.Text = row.Name;
        kindLab.Text = area_sort_config.GetObj((short)row.Area_Sort).Name;
        alliedBaseNumLab.Text = Figures.Whole(details.guild_city_num);
        enemyBaseNumLab.Text = Figures.Whole(details.enemy_city_num);
        metalNumLab.Text = Figures.Whole(details.met_num);
        particleNumLab.Text = Figures.Whole(details.par_num);
        monsterNumLab.Text = Figures.Whole(details.foe_num);
        campGoBt.Node.Active = row.Area_Sort != AreaSort.NewGuide;
        // Needs a card whose data has come: the map refuses to choose one without it. The planet
        // itself may still be null, which ShowPlanet allows for.
        ShowPlanet(row, card.dataVo!.planet_info);
        ShowCamps(details.world_camp_list);
        if (details.explore_area_info is { } discoveries)
        {
            ShowDiscoveries(row, discoveries);
        }
    }

    /// <summary>Opens the tab that goes with a view of the map.</summary>
    public void showInfo(ChartView view) => tabs.Choose(view == ChartView.Discoveries && !exploreBt.Disabled ? ExploreTab : InfoTab);

    /// <summary>
    /// Button and page are matched by position: info, camps, exploration.
    /// </summary>
    protected override void OnCreate() => tabs = new Tabs([infoBt, campBt, exploreBt]) { Pages = [infoBox, campBox, exploreBox] };

    private static void ShowProgress(ProgressBar bar, long now, long most)
    {
        bar.Value = Ratio.Of(now, most);
        bar.Node.Find<Label>("numLab")!.Text = Figures.OutOf(now, most);
    }

    private void ShowPlanet(map_area_config area, proto_planet_info? planet)
    {
        var row = planet_config.OfArea(area.Id);
        holder.initData(planet);
        planetImg.PictureName = row?.Pic ?? "";
        starNameLab.Text = row?.Name ?? "-";
        manorLvLab.Text = planet is null ? "-" : $"Lv.{planet.star_lv}";
        manorExpLab.Text = planet is { max_exp: > 0 } ? Figures.OutOf(planet.now_exp, planet.max_exp) : "-";
        // Without a planet from the server there is nothing to manage or point at. The exploration
        // tab is barred too, and showInfo falls back to the first tab.
        adminBt.Node.Active = positionLab.Node.Active = planet is not null;
        exploreBt.Disabled = planet is null;

        // Takes the server's position, else the table's, else the middle of the area. Only the
        // size is halved, as division binds tighter than ??: with neither planet nor row, a width
        // of 1000 gives x = 500.
        var (x, y) = (planet?.x ?? row?.MapX ?? area.Width / 2, planet?.y ?? row?.MapY ?? area.Height / 2);
        positionLab.Text = $"[u]{IncClass.showMapLocationX(x)},{IncClass.showMapLocationY(y)}[/u]";
        // Three controls share one handler, which replaces that of the system shown before. It
        // passes on the plain x and y, not the converted figures of the label.
        goBt.Click = campGoBt.Click = positionLab.Node.Get<TouchArea>()!.Click = _ => CivilizationMapWin.goMap(area.Id, x, y);
    }

    private void ShowCamps(List<proto_area_world_camp_info> present)
    {
        for (var i = 0; i < campImgs.Length; i++)
        {
            var row = world_camp_config.GetObj((sbyte)(i + 1));
            // Matched by id, because the reply may leave camps out. A missing one keeps its name
            // and picture but shows dashes and a bar of 0 out of 0.
            var camp = present.Find(one => one.world_camp_id == row.Id);
            campImgs[i].PictureName = row.CampImg;
            campNameLabs[i].Text = row.Name;
            fortessBarImgs[i].Value = Ratio.Of(camp?.fort_info?.now_num ?? 0, camp?.fort_info?.max_num ?? 0);
            // The lock shows in three cases: no such camp, a camp without fortress data, or a
            // fortress in the locked state.
            fortessBarImgs[i].Node.Find("lockImg")!.Active = camp?.fort_info is null or { state: LockedFortress };
            (towerNumLabs[i].Text, eventNumLabs[i].Text, shipNumLabs[i].Text) =
                camp is null ? ("-", "-", "-") : ($"{camp.tower_num}", $"{camp.event_num}", $"{camp.team_num}");
        }
    }

    private void ShowDiscoveries(map_area_config row, proto_explore_area_info area)
    {
        var (planets, isHome) = (area.explore_info_list, row.Id == Common.userVo.my_area_id);
        // Exactly one of the three boxes shows: the progress if the system is unlocked, the tasks
        // if it is locked and the player's home, and the lock if it is locked and elsewhere.
        unlockBox.Active = area.is_unlock;
        taskBox.Node.Active = !area.is_unlock && isHome;
        lockBox.Active = !area.is_unlock && !isHome;
        taskBox.initData(area);
        lockLookBt.Click = _ => Main.Open<CivilizationTravelWin>().initData(area);
        // Opens at the first planet of the list, or passes 0 if the list is empty.
        lookBt.Click = _ => StarExplorationWin.Open(planets.FirstOrDefault()?.planet_id ?? 0);
        areaNameLab.Text = row.Name;

        // The starter system has no way to its planets here, but a reward that waits there must be within reach.
        lookBt.Node.Active = !row.IsAlwaysUnlocked || ItemStarExplorationWinStarList.HasReward(area);
        // The casts make both sums run in long, so that adding up many planets does not overflow a
        // narrower type.
        ShowProgress(allBarImg, planets.Sum(planet => (long)planet.now_num), planets.Sum(planet => (long)planet.max_num));
        goodsList.Fill(area.goods_list);
        for (var i = 0; i < barImgs.Length; i++)
        {
            // Rows without a planet are hidden: with two planets, the third name and bar go. A
            // fourth planet would count in the total above but have no row.
            nameLabs[i].Node.Active = barImgs[i].Node.Active = i < planets.Count;
            if (i < planets.Count)
            {
                nameLabs[i].Text = planet_config.GetObj(planets[i].planet_id).Name;
                ShowProgress(barImgs[i], planets[i].now_num, planets[i].max_num);
            }
        }
    }
}
