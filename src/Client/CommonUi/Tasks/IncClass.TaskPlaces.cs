using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Where tasks are done: each kind leads to a window, a building or a thing on the map.</summary>
public static partial class IncClass
{
    /// <summary>Windows that need neither city nor map below them.</summary>
    private static readonly string[] OpenAnywhere =
    [
        WinName.FormationWin, WinName.LeagueBaseWin, WinName.HeroWin, WinName.TaskWin, WinName.BagWin, WinName.ActivityWin, WinName.ActiveCenterWin,
        WinName.RepairWin,
    ];

    /// <summary>Takes the player to where a task is done. If that is not open yet, he learns why.</summary>
    /// <param name="toolId">What the task is about; 0 for anything of the kind.</param>
    public static void gotoTask(int taskSortId, int toolId, int taskId)
    {
        if (Prepare(taskSortId, toolId, taskId))
        {
            OpenPrepared();
        }
    }

    /// <summary>Sets what is to open. False if that is all: the player has been answered already.</summary>
    private static bool Prepare(int taskSortId, int toolId, int taskId)
    {
        switch (taskSortId)
        {
            case 1:
                return PrepareBuilding(toolId);
            case 2 or 3 or 4 or 15 or 17 or 45 or 46 or 47 or 55:
                return PrepareMapObject(taskSortId, toolId, taskId);
            case 5:
                return !StartDialogue(taskId);
            case 6:
                return Queue(WinName.BoxWin);
            case 7:
                return QueueBuilding(BuildId.RigFactroy, WinName.RigFactoryWin, () => (Common.autoOpenRigId, Common.isTipRigFactoryButton) = (toolId, true));
            case 8:
                Common.autoOpenItemId = toolId;
                return Queue(WinName.BagWin);
            case 9 or 50:
                return Queue(WinName.StarExplorationWin, FunId.isOpenStarExplore);
            case 10 or 11 or 29 or 42:
                (Common.autoOpenUpRigTypeId, Common.autoOpenEquipTypeId) = (taskSortId == 11 ? toolId : 0, taskSortId == 29 ? toolId : 0);
                return QueueBuilding(BuildId.Dock, WinName.StrengthenWin, () => Common.isTipStrengthenButton = true);
            case 12:
                return PrepareTower();
            case 13:
                Windows.Find<IViewSwitch>(WinName.SysWin)?.goCity(null);
                PointAtHarvest();
                return true;
            case 14 or 31:
                return Windows.IsOpen(WinName.ScienceCivilizedWin) || (checkBuildIsUnlock(BuildId.Science)
                    && QueueBuilding(BuildId.Science, WinName.ScienceCivilizedWin, () => (Common.autoOpenScienceId, Common.isTipScienceButton) = (toolId, true)));
            case 16:
                return PrepareRepair();
            case 18 or 48:
                return Queue(WinName.MarchWin, FunId.isOpenMarch);
            case 19:
                return PrepareBattle(toolId, taskId);
            case 20 or 52:
                return Queue(WinName.RaidWin, FunId.isOpenRaid);
            case 21:
                return QueueBuilding(BuildId.Employ, WinName.EmployHeroWin, () => Common.isTipEmployButton = true);
            case 23 or 25:
                (Common.battleStoryIsHard, Common.isTipStoryHardButton) = (false, taskSortId == 25);
                return Queue(WinName.StoryWin);
            case 26 when toolId is >= 100 and <= 108:
                findTaskMapRes(taskId);
                return true;
            case 28:
                showWaysToGet(GoodsSort.Rig, isTip: true);
                return true;
            case 30:
                Main.Instance.OpenWindow(toolId switch { ItemSort.ExpBook => WinName.HeroWin, ItemSort.Repair => WinName.RepairWin, _ => WinName.BagWin });
                return false;
            case 32 or 61:
                return Queue(WinName.ActiveCenterWin, FunId.isOpenActivtyCenter);
            case 37:
                if (toolId is GoodsSort.GameMoney or GoodsSort.Metal or GoodsSort.Particle)
                {
                    showWaysToGet((sbyte)toolId, isTip: false);
                }

                return false;
            case 38:
                return PrepareDaily(toolId);
            case 39:
                return Queue(WinName.TradingWin, FunId.isOpenTrading);
            case 40:
                return QueueArena(2, FunId.isOpenRealTimeArena);
            case 41 or 51:
                return Queue(WinName.LeagueWin, FunId.isOpenLeague);
            case 43:
                return Queue(WinName.CreateRoleWin);
            case 44:
                return Queue(WinName.BuyResWin, FunId.isOpenBuyRes);
            case 49:
                return Queue(WinName.AutoShopWin);
            case 53:
                return Queue(WinName.StrongerWin);
            case 54:
                return QueueArena(1, FunId.isOpenArena);
            case 56:
                return Queue(WinName.EmployHeroWin);
            case 60:
                Common.autoOpenCoreId = toolId;
                return Queue(WinName.CoreDeviceWin);
            default:
                return true;
        }
    }

    /// <summary>Opens a window at the next chance, if its feature is open and it is not.</summary>
    private static bool Queue(string window, int funId = 0)
    {
        if (funId > 0 && !tipUnlockFun(funId))
        {
            return false;
        }

        if (!Windows.IsOpen(window))
        {
            (Common.autoOpenWin, Common.autoOpenBuildId) = (window, 0);
        }

        return true;
    }

    /// <summary>Leads to a building, where the player finds the window himself.</summary>
    private static bool QueueBuilding(int buildId, string window, Action prepare)
    {
        if (!Windows.IsOpen(window))
        {
            Common.autoOpenBuildId = buildId;
            prepare();
        }

        return true;
    }

    private static bool QueueArena(sbyte mode, int funId)
    {
        Common.battleArenaType = mode;
        return Queue(WinName.ArenaWin, funId);
    }

    private static bool PrepareBuilding(int buildId)
    {
        if (Common.allBuildItemVos.Find(build => build.buildId == buildId && build.missionId > 0) is { } building)
        {
            if (Windows.Find<Component>(WinName.CityWin) is { IsShown: false })
            {
                Windows.Find<IViewSwitch>(WinName.SysWin)?.goCity(null);
            }

            BuildingSpeedUpWin.Show(building);
            return false;
        }

        prepareBuildUp(buildId);
        return true;
    }

    /// <summary>The command centre always makes something.</summary>
    private static void PointAtHarvest()
    {
        if (Main.Instance.Node.Find("CityWin/buildPanel/movePanel/coreBox/pickUpBox") is { IsShown: true } harvest)
        {
            buttonTip(harvest);
        }
    }

    private static bool PrepareMapObject(int taskSortId, int toolId, int taskId)
    {
        if (Windows.IsOpen(WinName.NearMapWin))
        {
            return true;
        }

        if (!tipUnlockFun(FunId.isOpenMap))
        {
            return false;
        }

        if (toolId < 1)
        {
            Common.autoOpenNearMapWinSort = taskSortId switch { 2 or 45 => 2, 3 or 55 => 1, 46 or 47 => 3, _ => 4 };
            if (!isShown(WinName.Map))
            {
                openMap();
            }

            if (Main.Instance.Node.Find("SysWin/AnchorBottomLeft/leftFunctionList/nearMapBt") is { } nearMapBt)
            {
                buttonTip(nearMapBt);
            }

            return true;
        }

        if (taskSortId is 2 or 3 or 45)
        {
            findTaskMapRes(taskId);
            return false;
        }

        if (Common.mapDataVo?.map_list.Find(thing => thing.res_id == toolId) is { } target)
        {
            gotoMoveToMap(Common.mapAreaId, target.sort_id, target.id);
        }

        return true;
    }

    private static bool StartDialogue(int taskId)
    {
        if (story_config.OfTask(taskId) is not { } line)
        {
            return false;
        }

        (Common.talkStep, Common.talkStepSortId) = (1, (short)line.SortId);
        Main.Instance.OpenWindow(WinName.TalkWin);
        return true;
    }

    private static bool PrepareTower()
    {
        Common.autoOpenWin = WinName.CityWin;
        if (Common.allFortressBuildItemVos.Exists(place => place.missionId > 0))
        {
            Main.Instance.OpenWindow(WinName.BuildListWin);
        }
        else if (Common.allFortressBuildItemVos.Find(place => place.lv == 0) is { } free)
        {
            Windows.Find<IBuildingGuide>(WinName.CityWin)?.showTowerPlace(free.position);
        }

        return true;
    }

    private static bool PrepareRepair()
    {
        if (Windows.IsOpen(WinName.RepairWin))
        {
            return true;
        }

        if (Main.Instance.Node.Find("SysWin/AnchorBottomLeft/leftFunctionList/repairTipBt") is { Active: true } repairTipBt)
        {
            buttonTip(repairTipBt);
        }
        else
        {
            tipWin(6344);
        }

        return true;
    }

    /// <summary>Battles of a kind.</summary>
    private static bool PrepareBattle(int kind, int taskId)
    {
        switch (kind)
        {
            case 1 or 19 or 20:
                findTaskMapRes(taskId);
                return true;
            case 2:
                return !openMap();
            case 3:
                Common.autoOpenNearMapWinSort = 4;
                return Queue(WinName.NearMapWin);
            case 4:
                return Queue(WinName.RaidWin, FunId.isOpenRaid);
            case 6:
                return Queue(WinName.MarchWin, FunId.isOpenMarch);
            case 7:
                return QueueArena(1, FunId.isOpenArena);
            case 8:
                return Queue(WinName.ChallengeWin, FunId.isOpenChallenge);
            case 9:
                return Queue(WinName.StoryWin);
            case 10 or 11 or 12 or 14:
                return Queue(WinName.ActiveCenterWin);
            case 16:
                return Queue(WinName.LeagueWin);
            case 18:
                return QueueArena(2, FunId.isOpenRealTimeArena);
            case 21:
                return Queue(WinName.WormholeBattleWin, FunId.isOpenWormholeBattle);
            default:
                return true;
        }
    }

    /// <summary>Tasks that ask for other tasks.</summary>
    private static bool PrepareDaily(int kind)
    {
        switch (kind)
        {
            case 1 or 2 when Windows.Find<ITaskTabs>(WinName.TaskWin) is { } tasks:
                tasks.chooseTaskType(kind);
                return false;
            case 1 or 2:
                return Queue(WinName.TaskWin);
            case 3:
                return Queue("");
            case 4 or 5:
                return Queue(WinName.InteriorWin, FunId.isOpenInterior);
            case 6 when Common.userVo.short_guild_info.guild_id == 0:
                confirmWin(Inter(770), static _ => Main.Instance.OpenWindow(WinName.LeagueWin));
                return false;
            case 6:
                Main.Instance.OpenWindow(WinName.LeagueCompetitionWin);
                return true;
            case 9:
                return Queue(WinName.LeagueWin, FunId.isOpenLeague);
            case 10:
                return Queue(WinName.CaptainAssessmentWin, FunId.isOpenWeekSign);
            case 13:
                Common.autoOpenNearMapWinSort = 5;
                return Queue(WinName.NearMapWin);
            default:
                return true;
        }
    }

    /// <summary>Opens what is set, in the scene where it belongs, and puts the list of tasks away.</summary>
    private static void OpenPrepared()
    {
        if (OpenAnywhere.Contains(Common.autoOpenWin))
        {
            autoOpenWin();
        }
        else if (Common.autoOpenWin == WinName.StarExplorationWin && !isShown(WinName.Map))
        {
            if (!openMap())
            {
                return;
            }
        }
        else if (Common.autoOpenBuildId >= 1)
        {
            OpenInCity();
        }
        else
        {
            autoOpenWin();
        }

        Windows.Close(WinName.TaskWin);
    }
}

/// <summary>The window of all tasks.</summary>
public interface ITaskTabs
{
    void chooseTaskType(int type);
}
