using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Where tasks are done: each kind leads to a window, a building or a thing on the map.</summary>
public static partial class IncClass
{
    /// <summary>Windows that need neither city nor map below them.</summary>
    private static readonly string[] OpenAnywhere =
    [
        WinName.FormationWin, WinName.LeagueBaseWin, WinName.HeroWin, WinName.TaskWin, WinName.BagWin, WinName.ActivityWin,
        WinName.ActiveCenterWin, WinName.RepairWin,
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
            case TaskSort.RaiseBuilding:
                return PrepareBuilding(toolId);
            case TaskSort.Win or TaskSort.Defeat or TaskSort.Gather or TaskSort.DestroyShip or TaskSort.FindCity or TaskSort.GatherGoods
                or TaskSort.FindPlanet or TaskSort.FindStargate or TaskSort.FindOutlaws:
                return PrepareMapObject(taskSortId, toolId, taskId);
            case TaskSort.Talk:
                return !StartDialogue(taskId);
            case TaskSort.DrawCards:
                return Queue(WinName.BoxWin, FunId.isOpenCard);
            case TaskSort.BuildShip:
                return QueueBuilding(BuildId.RigFactroy, WinName.RigFactoryWin, () =>
                {
                    Common.autoOpenRigId = toolId > 0 ? toolId : RigFactoryWin.AnyShip;
                    Common.isTipRigFactoryButton = true;
                });
            case TaskSort.UseItem:
                Common.autoOpenItemId = toolId;
                return Queue(WinName.BagWin);
            case TaskSort.Explore or TaskSort.ExplorePlanet:
                return Queue(WinName.StarExplorationWin, FunId.isOpenStarExplore);
            case TaskSort.RaiseEquipment or TaskSort.RaiseShip or TaskSort.RaiseEquipmentOfType or TaskSort.Strengthen:
                Common.autoOpenUpRigTypeId = taskSortId == TaskSort.RaiseShip ? toolId : 0;
                Common.autoOpenEquipTypeId = taskSortId == TaskSort.RaiseEquipmentOfType ? toolId : 0;
                return QueueBuilding(BuildId.Dock, WinName.StrengthenWin, () => Common.isTipStrengthenButton = true);
            case TaskSort.PlaceTower:
                return PrepareTower();
            case TaskSort.Harvest:
                if (CityWin.Instance is { } city)
                {
                    city.LeadToHarvest();
                }
                else
                {
                    SysWin.Instance?.goCity(null);
                }

                return true;
            case TaskSort.RaiseScience or TaskSort.OwnScience:
                return Windows.IsOpen(WinName.ScienceCivilizedWin) || (checkBuildIsUnlock(BuildId.Science)
                    && QueueBuilding(BuildId.Science, WinName.ScienceCivilizedWin, () =>
                    {
                        Common.autoOpenScienceId = toolId;
                        Common.isTipScienceButton = true;
                    }));
            case TaskSort.RepairShip:
                return PrepareRepair();
            case TaskSort.FreeTown or TaskSort.Travel:
                return Queue(WinName.MarchWin, FunId.isOpenMarch);
            case TaskSort.WinBattle:
                return PrepareBattle((ServerBattleType)toolId, taskId);
            case TaskSort.WinRaid or TaskSort.WinRaidOfKind:
                return Queue(WinName.RaidWin, FunId.isOpenRaid);
            case TaskSort.Recruit:
                return QueueBuilding(BuildId.Employ, WinName.EmployHeroWin, () => Common.isTipEmployButton = true);
            case TaskSort.WinStory or TaskSort.WinEliteStory:
                // Whoever plays elite levels is there already; the others find the button framed.
                var isElite = taskSortId == TaskSort.WinEliteStory;
                Common.isTipStoryHardButton = isElite;
                Common.battleStoryIsHard &= isElite;
                return Queue(WinName.StoryWin);
            case TaskSort.FindEvent when toolId is >= 100 and <= 108:
                findTaskMapRes(taskId);
                return true;
            case TaskSort.OwnShip:
                showWaysToGet(GoodsSort.Rig, isTip: true);
                return true;
            case TaskSort.UseItemOfSort when toolId == ItemSort.AddBuildSpeed:
                return PrepareSpeedUp();
            case TaskSort.UseItemOfSort:
                Main.Instance.OpenWindow(toolId switch
                {
                    ItemSort.ExpBook => WinName.HeroWin,
                    ItemSort.Repair => WinName.RepairWin,
                    _ => WinName.BagWin,
                });
                return false;
            case TaskSort.JoinEvent or TaskSort.FollowCalendar:
                return Queue(WinName.ActiveCenterWin, FunId.isOpenActivtyCenter);
            case TaskSort.EarnGoods:
                if (toolId is GoodsSort.GameMoney or GoodsSort.Metal or GoodsSort.Particle)
                {
                    showWaysToGet((sbyte)toolId, isTip: false);
                }

                return false;
            case TaskSort.ClaimTask:
                return PrepareDaily(toolId);
            case TaskSort.Trade:
                return Queue(WinName.TradingWin, FunId.isOpenTrading);
            case TaskSort.FightForHonour:
                return QueueArena(ArenaMode.Honor, FunId.isOpenRealTimeArena);
            case TaskSort.Donate or TaskSort.HelpLeague:
                return Queue(WinName.LeagueWin, FunId.isOpenLeague);
            case TaskSort.Name:
                return Queue(WinName.CreateRoleWin);
            case TaskSort.BuySupplies:
                return Queue(WinName.BuyResWin, FunId.isOpenBuyRes);
            case TaskSort.DrawCargo:
                return Queue(WinName.AutoShopWin);
            case TaskSort.GrowStronger:
                return Queue(WinName.StrongerWin);
            case TaskSort.FightInArena:
                return QueueArena(ArenaMode.Champions, FunId.isOpenArena);
            case TaskSort.Crew when HasRedPoint(RedPointId.Captains):
                // Another captain would not help: one of those who are there has yet to board the ship that waits.
                Common.chooseHeroId = HeroWin.AnyWhoseShipWaits;
                return Queue(WinName.HeroWin);
            case TaskSort.Crew:
                return Queue(WinName.EmployHeroWin);
            case TaskSort.RaiseCore:
                Common.autoOpenCoreId = toolId;
                return Queue(WinName.CoreDeviceWin);
            default:
                return true;
        }
    }

    /// <summary>Opens a window at the next chance, if its feature is open and it is not.</summary>
    private static bool Queue(string window, int funId = 0)
    {
        if (funId > 0 && !mayFollow(funId))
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
        else if (Common.autoOpenWin == WinName.NearMapWin && Common.mapAreaId != Common.userVo.my_area_id)
        {
            // Near the player's own city, wherever he has looked last. The map opens the window when it has come.
            jumpMapAreaById(Common.userVo.my_area_id);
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
