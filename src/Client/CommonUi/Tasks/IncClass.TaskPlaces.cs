using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Where tasks are done: each kind leads to a window, a building or a thing on the map.</summary>
public static partial class IncClass
{
    /// <summary>Windows that need neither city nor map below them.</summary>
    private static readonly string[] OpenAnywhere =
    [
        WinName.FormationWin, WinName.LeagueBaseWin, WinName.HeroWin, WinName.TaskWin, WinName.BagWin, WinName.ActivityWin,
        WinName.ActiveCenterWin,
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

    /// <summary>Sets the window to open. False if nothing is left to open, because the task was handled here.</summary>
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
                return QueueBuilding(BuildId.RigFactroy, WinName.RigFactoryWin, () =>
                {
                    Common.autoOpenRigId = toolId;
                    Common.isTipRigFactoryButton = true;
                });
            case 8:
                Common.autoOpenItemId = toolId;
                return Queue(WinName.BagWin);
            case 9 or 50:
                return Queue(WinName.StarExplorationWin, FunId.isOpenStarExplore);
            case 10 or 11 or 29 or 42:
                Common.autoOpenUpRigTypeId = taskSortId == 11 ? toolId : 0;
                Common.autoOpenEquipTypeId = taskSortId == 29 ? toolId : 0;
                return QueueBuilding(BuildId.Dock, WinName.StrengthenWin, () => Common.isTipStrengthenButton = true);
            case 12:
                return PrepareTower();
            case 13:
                SysWin.Instance?.goCity(null);
                PointAtHarvest();
                return true;
            case 14 or 31:
                return Windows.IsOpen(WinName.ScienceCivilizedWin) || (checkBuildIsUnlock(BuildId.Science)
                    && QueueBuilding(BuildId.Science, WinName.ScienceCivilizedWin, () =>
                    {
                        Common.autoOpenScienceId = toolId;
                        Common.isTipScienceButton = true;
                    }));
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
                Common.battleStoryIsHard = false;
                Common.isTipStoryHardButton = taskSortId == 25;
                return Queue(WinName.StoryWin);
            case 26 when toolId is >= 100 and <= 108:
                findTaskMapRes(taskId);
                return true;
            case 28:
                showWaysToGet(GoodsSort.Rig, isTip: true);
                return true;
            case 30:
                Main.Instance.OpenWindow(toolId switch { ItemSort.ExpBook => WinName.HeroWin, ItemSort.Repair => WinName.RepairWin,
                    _ => WinName.BagWin });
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
            Common.autoOpenWin = window;
            Common.autoOpenBuildId = 0;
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
        var isOpen = Queue(WinName.ArenaWin, funId);
        Common.battleArenaType = isOpen ? mode : Common.battleArenaType;
        return isOpen;
    }

    /// <summary>Opens what is set, in the scene where it belongs, and puts the list of tasks away.</summary>
    private static void OpenPrepared()
    {
        var isForTasks = Common.autoOpenWin == WinName.TaskWin;
        if (OpenAnywhere.Contains(Common.autoOpenWin))
        {
            autoOpenWin();
        }
        else if (Common.autoOpenWin is WinName.StarExplorationWin or WinName.NearMapWin && !isShown(WinName.Map))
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

        if (!isForTasks)
        {
            Windows.Close(WinName.TaskWin);
        }
    }
}
