/*
 * Leads a tap on the overlay to a window or an action, by the name of the tapped node. BindButtons
 * fills the table of doors and hangs openWin on the touch areas whose names are in it; it has to
 * run first, since the table is null until then. On a tap, openWin looks the name up, asks whether
 * the feature is unlocked and runs the door. Doors that need a condition or a tab go through small
 * methods, some of which the notification rows use too.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Where the buttons lead.</summary>
public sealed partial class SysWin
{
    /// <summary>Kinds of buildings that are gates to other scenes and can't be upgraded.</summary>
    private static readonly int[] Gates = [BuildSort.March, BuildSort.Arena, BuildSort.Raid];

    /// <summary>
    /// The path ends at redPoint, so clicks and visibility set through this field concern that
    /// node, not the one around it.
    /// </summary>
    [Child("AnchorTopLeft/buildFreeBt/redPoint")] private readonly Button buildFreeBt = null!;
    [Child("AnchorRight/battleListBt")] private readonly Node battleListBt = null!;
    [Child("AnchorRight/gatherBt")] private readonly Node gatherBt = null!;
    [Child("AnchorRight/fortressBt")] private readonly Node fortressBt = null!;

    /// <summary>
    /// Keyed by node name. A renamed node loses its door without an error, because BindButtons
    /// passes over names that aren't here.
    /// </summary>
    private Dictionary<string, Door> doors = null!;

    private static bool IsInLeague => Common.userVo.short_guild_info.guild_id >= 1;

    /// <summary>
    /// The list of battles covers its own buttons; it calls this when it opens and closes. Those of closed features stay away.
    /// </summary>
    public void showBattleButtons(bool isShown)
    {
        battleListBt.Active = gatherBt.Active = fortressBt.Active = isShown;
        if (isShown)
        {
            // All three are on by now, whether unlocked or not; this takes the closed ones away
            // again, so it has to come last.
            IncClass.getUnlockFunList();
        }
    }

    /// <summary>
    /// The node's name has to be a key of doors, or the lookup throws. A locked feature ends the
    /// tap after the build buttons are hidden.
    /// </summary>
    public void openWin(Node go)
    {
        CityWin.Instance?.hideBuildButtonList();
        var door = doors[go.Name];
        if (door.FunId == 0 || IncClass.tipUnlockFun(door.FunId))
        {
            door.Open();
        }
    }

    /// <summary>
    /// Opens nothing yet: the action it returns runs prepare at each tap, before the window opens,
    /// so moneyBox has set shopType by then.
    /// </summary>
    private static Action To(string window, Action? prepare = null) => () =>
    {
        prepare?.Invoke();
        Main.Instance.OpenWindow(window);
    };

    private static void OpenOwnPlace()
    {
        // The planet of the player's area goes first, the line id second; with neither, the tap
        // does nothing.
        if (planet_config.OfArea(Common.userVo.map_area_id) is { } planet)
        {
            ManorWin.Open(planet.Id);
        }
        else if (Common.userVo.planet_line_id > 0)
        {
            StargateWin.Open(Common.userVo.planet_line_id);
        }
    }

    private void BindButtons()
    {
        doors = new()
        {
            ["worldMapBt"] = new(To(WinName.CivilizationMapWin), FunId.isOpenWorldMap),
            ["battleReportListBt"] = new(To(WinName.BattleReportListWin)),
            ["moneyBox"] = new(To(WinName.PromotionWin, () => Common.shopType = PromotionWin.ForCrystals)),
            ["shopBt"] = new(To(WinName.PromotionWin)),
            ["historyBt"] = new(To(WinName.HistoryWin)),
            ["teamBt"] = new(() => Net.send(new send_get_room_id { is_index = true }), FunId.isOpenRaidTeam),
            ["joinLeagueBt"] = new(IncClass.openLeagueWin, FunId.isOpenLeague),
            ["leagueBt"] = new(IncClass.openLeagueWin, FunId.isOpenLeague),
            ["policyBt"] = new(To(WinName.PolicyWin), FunId.isOpenPolicy),
            ["activeOpenBt"] = new(To(WinName.ActiveCenterWin), FunId.isOpenActivtyCenter),
            ["battlePassBt"] = new(To(WinName.BattlePassWin)),
            ["chatBt"] = new(To(WinName.ChatWin)),
            ["setBt"] = new(To(WinName.ChatFilterWin)),
            ["collectBt"] = new(To(WinName.PositionListWin)),
            ["exileBt"] = new(To(WinName.WantedWin)),
            ["taskBt"] = new(To(WinName.TaskWin), FunId.isOpenTask),
            ["battleListBt"] = new(() => OpenBattles(0), FunId.isOpenBattleList),
            ["gatherBt"] = new(OpenRallies),
            ["fortressBt"] = new(() => OpenBattles(2), FunId.isOpenWorldCamp),
            ["socialBt"] = new(To(WinName.SocialWin)),
            ["shareBt"] = new(To(WinName.ShareWin)),
            ["nearMapBt"] = new(To(WinName.NearMapWin)),
            ["userImg"] = new(To(WinName.OperationWin)),
            ["sevenLoginBt"] = new(To(WinName.CaptainAssessmentWin), FunId.isOpenWeekSign),
            ["civilizationBt"] = new(To(WinName.CivilizationWin)),
            ["areaTipBt"] = new(OpenAreaTip),
            ["bagBt"] = new(To(WinName.BagWin), FunId.isOpenBag),
            ["firstPayBt"] = new(To(WinName.FirstPayWin)),
            ["shieldBt"] = new(OpenShields),
            ["activityBt"] = new(To(WinName.ActivityWin)),
            ["heroBt"] = new(To(WinName.HeroWin), FunId.isOpenHero),
            ["formationBt"] = new(To(WinName.FormationWin), FunId.isOpenForamtion),
            ["cardBt"] = new(To(WinName.BoxWin), FunId.isOpenCard),
            ["repairTipBt"] = new(To(WinName.RepairWin)),
            ["myManorBt"] = new(OpenOwnPlace),
            ["gmBt"] = new(To(WinName.GmWin)),
            ["vipBt"] = new(To(WinName.VipWin)),
            ["worldCampBt"] = new(To(WinName.WorldCampWin), FunId.isOpenWorldCamp),
        };
        buildFreeBt.Click = _ => tipFreeBuild();

        // The event that is running widens the calendar's plate to the left.
        var running = activeBg.Get<TouchArea>()!;
        // The parent button's width is cut off the right side of the touch box: with a right edge
        // at 100 and a button 40 wide, it ends at 60.
        running.OwnBox = running.Box with { Right = running.Box.Right - activeBg.Parent!.Get<Button>()!.Width };
        // The card's own name has no door, so its parent, activeOpenBt, is passed on.
        running.Click = card => openWin(card.Parent!);
        foreach (var area in Node.AllBelow<TouchArea>().Where(area => doors.ContainsKey(area.Node.Name)))
        {
            area.Click = openWin;
        }
    }

    /// <summary>Leads to the next building that can be raised: an empty plot first, then the lowest.</summary>
    internal static void tipFreeBuild()
    {
        if (!IncClass.isShown(WinName.CityWin))
        {
            // Outside the city nothing is chosen yet: the wish is noted in the flag before the
            // city is called up, and the method ends.
            Common.isTipMinLvBuildButton = true;
            Instance!.goCity(null);
            return;
        }

        var most = Common.userVo.civilization_max_build_lv;
        var plot = Common.allBuildItemVos.Find(build => build.id < 0 && !Gates.Contains(build.buildSortId));
        // A building at the age's limit drops out: with levels 3, 5 and 7 and a limit of 7, the
        // one at 3 is next. Of equals the first in the list wins, and without any match the result
        // is null.
        var next = plot ?? Common.allBuildItemVos
            .Where(build => build is { lv: >= 1, missionId: 0, needGameMoney: >= 1, buildSortId: not BuildSort.Fortress }
            && build.lv < most)
            .MinBy(build => build.lv);
        if (next is not null)
        {
            IncClass.gotoBuildUp(next.buildId);
        }
        else if (IncClass.getBuildingMissionNum() > 0)
        {
            Main.Open<BuildListWin>();
        }
        else
        {
            IncClass.tipTextWin(IncClass.Inter(Say.BuildingLimitOfAge, most));
        }
    }

    private void OpenBattles(int tab)
    {
        // Set before the window opens; the callers pass 0 for the plain list, 1 for rallies and 2
        // for fortressBt.
        Common.autoOpenBattleListType = tab;
        Main.Open<BattleListWin>();
    }

    private void OpenRallies()
    {
        // This door has no FunId, so the condition is checked here, which also covers a tap on the
        // besiegers' row.
        if (IsInLeague)
        {
            OpenBattles(1);
        }
        else
        {
            IncClass.tipTextWin(Say.JoinLeagueFirst);
        }
    }

    private void OpenAreaTip()
    {
        areaTipBt.Find("redPoint")!.Active = false;
        Main.Open<AreaTipWin>();
    }

    private void OpenShields()
    {
        if (IsShielded)
        {
            IncClass.tipTextWin(Say.ShieldStillUp);
        }
        else
        {
            Main.Open<UseShieldWin>();
        }
    }

    /// <param name="FunId">The feature behind it; 0 for one that everybody has.</param>
    private sealed record Door(Action Open, int FunId = 0);
}
