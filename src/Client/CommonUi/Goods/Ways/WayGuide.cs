using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Leads the player to where goods are won: to a window, or to a thing on the map.</summary>
public static class WayGuide
{
    private const int MapSpot = 10;

    /// <summary>Windows that wait below the tip, so that closing it is enough.</summary>
    private static readonly string[] MayWaitBelow =
    [
        WinName.StrengthenWin, WinName.SpecialShopWin, WinName.RaidWin, WinName.NearMapWin, WinName.MarchWin, WinName.PromotionWin,
        WinName.BoxWin,
    ];

    private static readonly string[] OnTheMap = [WinName.NearMapWin, WinName.StarExplorationWin];
    private static readonly string[] InTheCity = [WinName.RaidWin, WinName.MarchWin, WinName.SpecialShopWin];

    private static readonly Dictionary<int, Way> Ways = new()
    {
        [1] = new(WinName.RaidWin, FunId.isOpenRaid, () => Common.raidIndex = 1),
        [2] = new(WinName.RaidWin, FunId.isOpenRaid, () => Common.raidIndex = 2),
        [3] = new(WinName.RaidWin, FunId.isOpenRaid, () => Common.raidIndex = 3),
        [4] = new(WinName.RaidWin, FunId.isOpenRaid, () => Common.raidIndex = 4),
        [5] = new(WinName.PromotionWin, Prepare: () => Common.shopType = PromotionWin.ForCrystals),
        [7] = new(WinName.ArenaWin, FunId.isOpenArena, () => Common.autoOpenArenaType = 1),
        [8] = new(WinName.MarchWin, FunId.isOpenMarch),
        [9] = new(WinName.BoxWin),
        [11] = new(WinName.SpecialShopWin),
        [12] = new(WinName.LeagueWin, Prepare: () => Common.autoOpenleagueWinType = Common.userVo.short_guild_info.guild_id >= 1 ? 1 : 0),
        [13] = new(WinName.StrengthenWin),
        [14] = new(WinName.ActiveCenterWin, FunId.isOpenActivtyCenter),
        [15] = new(WinName.AutoShopWin),
        [16] = new(WinName.VipWin),
        [GetWay.CrystalOffers] = new(WinName.PromotionWin, Prepare: () => Common.shopType = PromotionWin.ForOffers),
        [GetWay.FirstPurchase] = new(WinName.FirstPayWin),
        [GetWay.GiftOffers] = new(WinName.PromotionWin, Prepare: () => Common.shopType = 0),
        [20] = new(WinName.ActivityWin),
        [21] = new(WinName.TradingWin, FunId.isOpenTrading),
        [22] = new(WinName.BuyResWin),
        [23] = new(WinName.TaskWin),
        [24] = new(WinName.TaskWin),
        [25] = new(WinName.InteriorWin, FunId.isOpenInterior),
        [26] = new(WinName.ArenaWin, FunId.isOpenArena),
        [27] = new(WinName.InteriorWin, FunId.isOpenInterior),
        [28] = new(WinName.LeagueWin),
        [29] = new(WinName.NearMapWin, Prepare: () => Common.autoOpenNearMapWinSort = NearMapWin.Outlaws),
        [30] = new(WinName.NearMapWin, Prepare: () => Common.autoOpenNearMapWinSort = NearMapWin.Fields),
        [31] = new(WinName.NearMapWin, Prepare: () => Common.autoOpenNearMapWinSort = NearMapWin.Planets),
        [32] = new(WinName.NearMapWin, Prepare: () => Common.autoOpenNearMapWinSort = NearMapWin.Cities),
        [33] = new(WinName.StarExplorationWin, FunId.isOpenStarExplore, () => Common.autoOpenExplorationType = 0),
        [34] = new(WinName.StarExplorationWin, FunId.isOpenStarExplore, () => Common.autoOpenExplorationType = 1),
        [35] = new(WinName.ActiveCenterWin, FunId.isOpenActivtyCenter),
        [36] = new(WinName.BoxWin, Prepare: () => Common.autoOpenBoxWinType = 1),
        [GetWay.PowerGift] = new(WinName.ActivityWin, Prepare: () => Common.autoOpenActivityType = ActivityWin.ForPowerGift),
        [38] = new(WinName.WorldCampWin, FunId.isOpenWorldCamp, () => Common.autoOpenWorldCampType = 1),
        [39] = new(WinName.RaidTeamWin, FunId.isOpenRaidTeam),
        [40] = new(WinName.RaidTeamWin, FunId.isOpenRaidTeam, () => Common.autoOpenRaidTeamWinType = 1),
        [41] = new(WinName.RigFactoryWin, FunId.isOpenRigFactory),
        [42] = new(WinName.BattlePassWin),
        [43] = new(WinName.CaptainAssessmentWin, FunId.isOpenWeekSign),
        [44] = new(WinName.RaidTeamWin, FunId.isOpenRaidTeam),
        [45] = new(WinName.StoryWin),
    };

    /// <summary>Follows a way to get goods. False if it is locked: the player has been told why, and the tip stays.</summary>
    public static bool Go(GetWay way, Goods goods)
    {
        if (way.Type == MapSpot)
        {
            return GoToPirates(way, goods);
        }

        if (Ways.GetValueOrDefault(way.Type) is not { } known)
        {
            IncClass.tipTextWin(Say.WayClosed);
            return false;
        }

        if (known.FunId > 0 && !IncClass.tipUnlockFun(known.FunId))
        {
            return false;
        }

        known.Prepare?.Invoke();
        return GoTo(known.Window);
    }

    /// <summary>Opens a way's window over the others: the player comes back to where he was short of something.</summary>
    public static bool OpenOnTop(GetWay way)
    {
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

    /// <summary>Whether the feature behind a way is open.</summary>
    public static bool IsOpen(int type) => type switch
    {
        MapSpot => IncClass.tipUnlockFun(FunId.isOpenMap, 3),
        23 => IncClass.tipUnlockFun(FunId.isOpenTask, 3),
        _ => Ways.GetValueOrDefault(type) is not { FunId: > 0 } way || IncClass.tipUnlockFun(way.FunId, 3),
    };

    private static bool GoTo(string window)
    {
        if (MayWaitBelow.Contains(window) && Windows.IsOpen(window))
        {
            return true;
        }

        IncClass.closeAllWin();
        Common.autoOpenWin = window;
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
        var here = map_area_config.GetObj(map?.map_area_id ?? user.my_area_id);
        var pirates = way.Pirates ?? GetWay.FromPirates(goods).FirstOrDefault()?.Pirates;
        if (pirates is not null && !here.Resources.Contains(pirates.Id)
            && GetWay.SystemsOf(pirates).MinBy(area => float.Hypot(area.UI_X - here.UI_X, area.UI_Y - here.UI_Y)) is { } there)
        {
            IncClass.tipTextWin(IncClass.Inter(Say.PiratesElsewhere, pirates.Name, there.Name));
            return false;
        }

        var place = map?.map_list.Where(thing => thing.res_id == pirates?.Id && !MapItemSort.IsFleet(thing.sort_id))
            .MinBy(thing => IncClass.CellsBetween(user.my_x, user.my_y, thing));
        IncClass.closeAllWin();
        if (place is not null)
        {
            IncClass.gotoMoveToMap(place.map_area_id, place.sort_id, place.id);
        }
        else
        {
            Net.send(new send_get_goods_x_y { guild_id = pirates?.GuildId ?? 0 });
        }

        return true;
    }

    /// <param name="FunId">The feature that must be open; 0 for none.</param>
    private sealed record Way(string Window, int FunId = 0, Action? Prepare = null);
}
