using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Tasks for which it takes more than to open a window. Each says whether something is left to open.</summary>
public static partial class IncClass
{
    private static bool PrepareBuilding(int buildId)
    {
        if (buildId == 0)
        {
            SysWin.tipFreeBuild();
            return false;
        }

        if (Common.allBuildItemVos.Find(build => build.buildId == buildId && build.missionId > 0) is { } building)
        {
            if (CityWin.Instance is { IsShown: false })
            {
                SysWin.Instance?.goCity(null);
            }

            BuildingSpeedUpWin.Show(building);
            return false;
        }

        prepareBuildUp(buildId);
        return true;
    }

    /// <summary>The command centre always produces something.</summary>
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
            Common.autoOpenNearMapWinSort = taskSortId switch { 2 or TaskSort.Gather or 45 => 2, 3 or 55 => 1, 46 or 47 => 3, _ => 4 };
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

        // A field where the player is at work already comes first.
        var fitting = Common.mapDataVo?.map_list.FindAll(thing => thing.res_id == toolId) ?? [];
        if ((fitting.Find(thing => thing.atk_user_list.Contains(Common.userId)) ?? fitting.FirstOrDefault()) is { } target)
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

        Common.talkStep = 1;
        Common.talkStepSortId = (short)line.SortId;
        Main.Open<TalkWin>();
        return true;
    }

    private static bool PrepareTower()
    {
        Common.autoOpenWin = WinName.CityWin;
        CityWin.Instance?.LeadToTowers();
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
            tipWin(Say.NothingToRepair);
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
            case 1 or 2 when TaskWin.Instance is { } tasks:
                tasks.chooseTaskType(kind);
                return false;
            case 1 or 2:
                return Queue(WinName.TaskWin);
            case 3:
                return Queue("");
            case 4 or 5:
                return Queue(WinName.InteriorWin, FunId.isOpenInterior);
            case 6 when Common.userVo.short_guild_info.guild_id == 0:
                confirmWin(Inter(Say.AskFindLeague), "@Find a league", static _ => Main.Open<LeagueWin>());
                return false;
            case 6:
                Main.Open<LeagueCompetitionWin>();
                return true;
            case 9:
                return Queue(WinName.LeagueWin, FunId.isOpenLeague);
            case 10:
                return Queue(WinName.CaptainAssessmentWin, FunId.isOpenWeekSign);
            case TaskType.CampEvent:
                Common.autoOpenNearMapWinSort = 5;
                return Queue(WinName.NearMapWin);
            default:
                return true;
        }
    }
}
