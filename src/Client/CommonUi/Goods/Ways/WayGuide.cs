/*
 * Turns a way to get goods into a move through the game. Go sends pirates to a search of their own
 * and looks other types up in a table; it checks the feature the entry names, lets the entry write
 * its settings into Common, and passes the window's name to GoTo. GoTo opens the window from where
 * the player is, or brings up the map or the city first. True tells the caller that its tip may
 * close, false that it should stay. OpenOnTop uses the same table but leaves the other windows
 * open, and GoToField works without it.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Leads the player to where goods are won: to a window, or to a thing on the map.</summary>
public static class WayGuide
{
    /// <summary>Windows that wait below the tip, so that closing it is enough.</summary>
    private static readonly string[] MayWaitBelow =
    [
        WinName.StrengthenWin, WinName.SpecialShopWin, WinName.RaidWin, WinName.NearMapWin, WinName.MarchWin, WinName.PromotionWin,
        WinName.BoxWin,
    ];

    /// <summary>
    /// GoTo brings up the map before these, unless it is already shown.
    /// </summary>
    private static readonly string[] OnTheMap = [WinName.NearMapWin, WinName.StarExplorationWin];
    /// <summary>
    /// GoTo goes to the city before these, unless it is already shown or there is no SysWin to do
    /// it.
    /// </summary>
    private static readonly string[] InTheCity = [WinName.RaidWin, WinName.MarchWin, WinName.SpecialShopWin];

    /// <summary>
    /// Several ways share a window and differ only in what Prepare writes, as the four raids do
    /// with raidIndex. Prepare is a delegate so that it runs when the way is followed, not when the
    /// table is built: the league shop thus sees the current guild_id, where 0 gives type 0 and 5
    /// gives type 1. A new kind of way needs an entry here, or Go reports it as closed.
    /// </summary>
    private static readonly Dictionary<int, Way> Ways = new()
    {
        [WayKind.Scrapyard] = new(WinName.RaidWin, FunId.isOpenRaid, () => Common.raidIndex = WayKind.Scrapyard),
        [WayKind.LostAcademy] = new(WinName.RaidWin, FunId.isOpenRaid, () => Common.raidIndex = WayKind.LostAcademy),
        [WayKind.StarQuarry] = new(WinName.RaidWin, FunId.isOpenRaid, () => Common.raidIndex = WayKind.StarQuarry),
        [WayKind.SleepingCores] = new(WinName.RaidWin, FunId.isOpenRaid, () => Common.raidIndex = WayKind.SleepingCores),
        [WayKind.CrystalPacks] = new(WinName.PromotionWin, Prepare: () => Common.shopType = PromotionWin.ForCrystals),
        [WayKind.Arena] = new(WinName.ArenaWin, FunId.isOpenArena, () => Common.autoOpenArenaType = 1),
        [WayKind.Expedition] = new(WinName.MarchWin, FunId.isOpenMarch),
        [WayKind.SupplyDraws] = new(WinName.BoxWin, FunId.isOpenCard),
        [WayKind.Merchant] = new(WinName.SpecialShopWin),
        [WayKind.LeagueShop] = new(
            WinName.LeagueWin, FunId.isOpenLeague,
            () => Common.autoOpenleagueWinType = Common.userVo.short_guild_info.guild_id >= 1 ? 1 : 0),
        [WayKind.Strengthening] = new(WinName.StrengthenWin, FunId.isOpenRig),
        [WayKind.ActivityCenter] = new(WinName.ActiveCenterWin, FunId.isOpenActivtyCenter),
        [WayKind.LuckyCargo] = new(WinName.AutoShopWin),
        [WayKind.Vip] = new(WinName.VipWin),
        [WayKind.CrystalOffers] = new(WinName.PromotionWin, Prepare: () => Common.shopType = PromotionWin.ForOffers),
        [WayKind.FirstPurchase] = new(WinName.FirstPayWin),
        [WayKind.GiftOffers] = new(WinName.PromotionWin, Prepare: () => Common.shopType = 0),
        [WayKind.Activities] = new(WinName.ActivityWin),
        [WayKind.Trading] = new(WinName.TradingWin, FunId.isOpenTrading),
        [WayKind.BuyResources] = new(WinName.BuyResWin, FunId.isOpenBuyRes),
        [WayKind.Tasks] = new(WinName.TaskWin),
        [WayKind.Achievements] = new(WinName.TaskWin),
        [WayKind.CityErrands] = new(WinName.InteriorWin, FunId.isOpenInterior),
        [WayKind.ArenaHall] = new(WinName.ArenaWin, FunId.isOpenArena),
        [WayKind.LeagueErrands] = new(WinName.InteriorWin, FunId.isOpenInterior),
        [WayKind.League] = new(WinName.LeagueWin, FunId.isOpenLeague),
        [WayKind.NearOutlaws] = new(WinName.NearMapWin, Prepare: () => Common.autoOpenNearMapWinSort = NearMapWin.Outlaws),
        [WayKind.NearFields] = new(WinName.NearMapWin, Prepare: () => Common.autoOpenNearMapWinSort = NearMapWin.Fields),
        [WayKind.NearPlanets] = new(WinName.NearMapWin, Prepare: () => Common.autoOpenNearMapWinSort = NearMapWin.Planets),
        [WayKind.NearCities] = new(WinName.NearMapWin, Prepare: () => Common.autoOpenNearMapWinSort = NearMapWin.Cities),
        [WayKind.Exploration] = new(WinName.StarExplorationWin, FunId.isOpenStarExplore, () => Common.autoOpenExplorationType = 0),
        [WayKind.Treasures] = new(WinName.StarExplorationWin, FunId.isOpenStarExplore, () => Common.autoOpenExplorationType = 1),
        [WayKind.ActivityHours] = new(WinName.ActiveCenterWin, FunId.isOpenActivtyCenter),
        [WayKind.DrawPoints] = new(WinName.BoxWin, FunId.isOpenCard, () => Common.autoOpenBoxWinType = 1),
        [WayKind.PowerGift] = new(WinName.ActivityWin, Prepare: () => Common.autoOpenActivityType = ActivityWin.ForPowerGift),
        [WayKind.CampShop] = new(WinName.WorldCampWin, FunId.isOpenWorldCamp, () => Common.autoOpenWorldCampType = 1),
        [WayKind.TeamRaids] = new(WinName.RaidTeamWin, FunId.isOpenRaidTeam),
        [WayKind.TeamRaidShop] = new(WinName.RaidTeamWin, FunId.isOpenRaidTeam, () => Common.autoOpenRaidTeamWinType = 1),
        [WayKind.Shipyard] = new(WinName.RigFactoryWin, FunId.isOpenRigFactory),
        [WayKind.BattlePass] = new(WinName.BattlePassWin, FunId.isOpenBattlePass),
        [WayKind.Exam] = new(WinName.CaptainAssessmentWin, FunId.isOpenWeekSign),
        [WayKind.TeamRaidHall] = new(WinName.RaidTeamWin, FunId.isOpenRaidTeam),
        [WayKind.Story] = new(WinName.StoryWin),
    };

    /// <summary>Follows a way to get goods. False if it is locked: the player has been told why, and the tip stays.</summary>
    public static bool Go(GetWay way, Goods goods)
    {
        // Asked before the table, which has no entry for pirates.
        if (way.Type == WayKind.Pirates)
        {
            return GoToPirates(way, goods);
        }

        if (Ways.GetValueOrDefault(way.Type) is not { } known)
        {
            IncClass.tipTextWin(Say.WayClosed);
            return false;
        }

        // An entry without a feature has 0 and skips the check.
        if (known.FunId > 0 && !IncClass.mayFollow(known.FunId))
        {
            return false;
        }

        // Fame and marks are earned in the camps' window itself, and only spent in its shops.
        if (way.Type != WayKind.CampShop || goods._goodsSortId is GoodsSort.Item or GoodsSort.Material)
        {
            // Has to run before GoTo, since the window may open within that call. When it is
            // skipped, autoOpenWorldCampType keeps the value it had.
            known.Prepare?.Invoke();
        }

        return GoTo(known.Window);
    }

    /// <summary>Opens a way's window over the others: the player comes back to where he was short of something.</summary>
    public static bool OpenOnTop(GetWay way)
    {
        // The type must have an entry: the indexer throws for an unknown one, where Go shows a
        // tip. The entry's feature is not checked here.
        var known = Ways[way.Type];
        known.Prepare?.Invoke();
        Main.Instance.OpenWindow(known.Window);
        return true;
    }

    /// <summary>Shows a field of a resource in the system in view.</summary>
    public static bool GoToField(sbyte goodsSortId)
    {
        if (!IncClass.tipUnlockFun(FunId.isOpenMap))
        {
            return false;
        }

        var kind = goodsSortId switch
        {
            GoodsSort.Particle => MapItemSort.Particle,
            GoodsSort.Metal => MapItemSort.Metal,
            GoodsSort.Money => MapItemSort.Money,
            _ => 0,
        };
        // Only the system whose data is loaded can be searched, and Find takes the first match in
        // the list, not the nearest. Without that data the search is skipped, the windows close
        // and the result is still true.
        if (Common.mapDataVo is { } area)
        {
            if (area.map_list.Find(thing => thing.sort_id == kind) is not { } field)
            {
                IncClass.tipTextWin(Say.NothingNearby);
                return false;
            }

            IncClass.gotoMoveToMap(area.map_area_id, field.sort_id, field.id);
        }

        IncClass.closeAllWin();
        return true;
    }

    /// <summary>False for a way that is shut until its feature opens. The others say themselves what they need.</summary>
    public static bool IsOpen(int type) => type switch
    {
        WayKind.Pirates => IncClass.isOpen(FunId.isOpenMap),
        WayKind.Tasks => IncClass.isOpen(FunId.isOpenTask),
        WayKind.Trading or WayKind.CityErrands or WayKind.LeagueErrands => IncClass.isOpen(Ways[type].FunId),
        _ => true,
    };

    private static bool GoTo(string window)
    {
        // Nothing is closed or opened here: the window is already there, and the caller only has
        // to remove the tip above it.
        if (MayWaitBelow.Contains(window) && Windows.IsOpen(window))
        {
            return true;
        }

        IncClass.closeAllWin();
        // None of the calls below takes the window's name, so it is left here before any of them
        // runs.
        Common.autoOpenWin = window;
        // If the map is already shown, control falls through to autoOpenWin at the end. Otherwise
        // the result of openMap becomes the answer to the caller.
        if (OnTheMap.Contains(window) && !IncClass.isShown(WinName.Map))
        {
            return IncClass.openMap();
        }

        if (InTheCity.Contains(window) && !IncClass.isShown(WinName.CityWin) && SysWin.Instance is { } overlay)
        {
            overlay.goCity(null);
            return true;
        }

        IncClass.autoOpenWin();
        return true;
    }

    /// <summary>
    /// Shows the nearest pirates who drop the goods, or names the nearest star system that has them. They are known by their kind: the
    /// number of their league is also that of a players' league.
    /// </summary>
    private static bool GoToPirates(GetWay way, Goods goods)
    {
        if (!IncClass.tipUnlockFun(FunId.isOpenMap))
        {
            return false;
        }

        var (user, map) = (Common.userVo, Common.mapDataVo);
        // The system in view counts as here; without map data it is the player's own.
        var here = map_area_config.GetObj(map?.map_area_id ?? user.my_area_id);
        // A way made by FromPirates carries its pirates. For one that doesn't, the first who drop
        // the goods are taken, which may be none.
        var pirates = way.Pirates ?? GetWay.FromPirates(goods).FirstOrDefault()?.Pirates;
        // Distance is measured on the galaxy map: systems offset by (3, 4) and (6, 8) are 5 and 10
        // away, so the first is named. If no system within reach has the pirates, MinBy gives null
        // and the search goes on below.
        if (pirates is not null && !here.Resources.Contains(pirates.Id)
            && GetWay.SystemsOf(pirates).MinBy(area => float.Hypot(area.UI_X - here.UI_X, area.UI_Y - here.UI_Y)) is { } there)
        {
            IncClass.tipTextWin(IncClass.Inter(Say.OutlawsElsewhere, pirates.Name, there.Name));
            return false;
        }

        // Without pirates the comparison with null matches nothing, so place stays null. Distance
        // counts from the player's own cell, not from the middle of the view.
        var place = map?.map_list.Where(thing => thing.res_id == pirates?.Id && !MapItemSort.IsFleet(thing.sort_id))
            .MinBy(thing => IncClass.CellsBetween(user.my_x, user.my_y, thing));
        // Closed only now, so that the refusals above leave the player's windows as they were.
        IncClass.closeAllWin();
        if (place is not null)
        {
            IncClass.gotoMoveToMap(place.map_area_id, place.sort_id, place.id);
        }
        else
        {
            // With no match in the loaded map, the server is asked by league number, or by 0 if no
            // pirates are known.
            Net.send(new send_get_goods_x_y { guild_id = pirates?.GuildId ?? 0 });
        }

        return true;
    }

    /// <param name="FunId">The feature that must be open; 0 for none.</param>
    private sealed record Way(string Window, int FunId = 0, Action? Prepare = null);
}
