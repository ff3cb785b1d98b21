/*
 * Carries out the tasks that need a check, a hint, a request to the server or a dialogue before a
 * window, or instead of one. Prepare calls these methods and gotoTask acts on the result: true
 * lets OpenPrepared open what waits in Common and put the task list away, false ends the matter
 * here. Fields in Common must therefore be set before true is returned; with nothing pending, true
 * merely closes the list.
 */
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Tasks for which it takes more than to open a window. Each says whether something is left to open.</summary>
public static partial class IncClass
{
    private static bool PrepareBuilding(int buildId)
    {
        // 0 stands for any building, so there is none to lead to, only a general hint.
        if (buildId == 0)
        {
            SysWin.tipFreeBuild();
            return false;
        }

        // A mission id above 0 means that work on this building is under way, so speeding it up
        // takes the place of raising it.
        if (Common.allBuildItemVos.Find(build => build.buildId == buildId && build.missionId > 0) is { } building)
        {
            ShowSpeedUp(building);
            return false;
        }

        prepareBuildUp(buildId);
        return true;
    }

    /// <summary>Speeds up what is being built; without any, something has to be begun first.</summary>
    private static bool PrepareSpeedUp()
    {
        if (Common.allBuildItemVos.Find(build => build.missionId > 0) is { } building)
        {
            ShowSpeedUp(building);
        }
        else
        {
            SysWin.tipFreeBuild();
        }

        return false;
    }

    private static void ShowSpeedUp(Build building)
    {
        // The pattern does not match null: the way to the city is taken only if CityWin exists and
        // is hidden.
        if (CityWin.Instance is { IsShown: false })
        {
            SysWin.Instance?.goCity(null);
        }

        BuildingSpeedUpWin.Show(building);
    }

    /// <summary>
    /// Tries the nearest means first: a list that is already open, then a hint at the list, then a
    /// fitting thing in the loaded map data, and last a request to the server.
    /// </summary>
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

        // Below 1 the task takes any thing of its kind. The sort is set for the list, but the
        // window is not queued; the player is shown the button for it instead.
        if (toolId < 1)
        {
            Common.autoOpenNearMapWinSort = taskSortId switch
            {
                TaskSort.Win or TaskSort.Gather or TaskSort.GatherGoods => NearMapWin.Fields,
                TaskSort.Defeat or TaskSort.FindOutlaws => NearMapWin.Outlaws,
                TaskSort.FindPlanet or TaskSort.FindStargate => NearMapWin.Planets,
                _ => NearMapWin.Cities,
            };
            if (!isShown(WinName.Map))
            {
                openMap();
            }

            // Found by its path in the scene: if a node on it is renamed, the hint is silently
            // left out.
            if (Main.Instance.Node.Find("SysWin/AnchorBottomLeft/leftFunctionList/nearMapBt") is { } nearMapBt)
            {
                buttonTip(nearMapBt);
            }

            return true;
        }

        // For these kinds the loaded map is not searched, even though toolId names something.
        if (taskSortId is TaskSort.Win or TaskSort.Defeat or TaskSort.GatherGoods)
        {
            findTaskMapRes(taskId);
            return false;
        }

        // A field where the player is at work already comes first.
        var fitting = Common.mapDataVo?.map_list.FindAll(thing => thing.res_id == toolId) ?? [];
        // Without map data the list is empty and target is null, which leads on to the request
        // below.
        if ((fitting.Find(thing => thing.atk_user_list.Contains(Common.userId)) ?? fitting.FirstOrDefault()) is { } target)
        {
            gotoMoveToMap(Common.mapAreaId, target.sort_id, target.id);
            return true;
        }

        findTaskMapRes(taskId);
        return false;
    }

    /// <summary>
    /// Answers the other way round from its neighbours: true means that the dialogue has begun.
    /// Prepare negates it, so a task without a line in story_config goes on to OpenPrepared.
    /// </summary>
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

    /// <summary>
    /// Queues no window. It points at the repair button while that is active, or says that nothing
    /// needs repair; true then has the task list closed in either case.
    /// </summary>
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
    private static bool PrepareBattle(ServerBattleType kind, int taskId)
    {
        switch (kind)
        {
            // Only the request is sent here; its answer moves the player later. True still puts
            // the task list away meanwhile.
            case ServerBattleType.Server_MapRes or ServerBattleType.Server_Event or ServerBattleType.Server_Fortress:
                findTaskMapRes(taskId);
                return true;
            case ServerBattleType.Server_MapArmy:
                // Negated, because an opened map leaves nothing more to open.
                return !openMap();
            case ServerBattleType.Server_MapCity:
                // Besides queueing the list, this leads home: OpenPrepared first jumps to the
                // player's own area if another one is loaded.
                Common.autoOpenNearMapWinSort = NearMapWin.Cities;
                return Queue(WinName.NearMapWin);
            case ServerBattleType.Server_Raid:
                return Queue(WinName.RaidWin, FunId.isOpenRaid);
            case ServerBattleType.Server_March:
                return Queue(WinName.MarchWin, FunId.isOpenMarch);
            case ServerBattleType.Server_Arena:
                return QueueArena(ArenaMode.Champions, FunId.isOpenArena);
            case ServerBattleType.Server_General:
                return Queue(WinName.ChallengeWin, FunId.isOpenChallenge);
            case ServerBattleType.Server_Story:
                return Queue(WinName.StoryWin);
            case ServerBattleType.Server_Peak or ServerBattleType.Server_Boss or ServerBattleType.Server_Invade or (ServerBattleType)14:
                return Queue(WinName.ActiveCenterWin);
            case ServerBattleType.Server_LeagueBase:
                return Queue(WinName.LeagueWin);
            case ServerBattleType.Server_RealTimeArena:
                return QueueArena(ArenaMode.Honor, FunId.isOpenRealTimeArena);
            case ServerBattleType.Server_Sneak:
                return Queue(WinName.WormholeBattleWin, FunId.isOpenWormholeBattle);
            default:
                return true;
        }
    }

    /// <summary>Tasks that ask for other tasks.</summary>
    private static bool PrepareDaily(int kind)
    {
        // The order of the cases counts: those with a condition stand before the plain case of the
        // same kind, which takes what they let through.
        switch (kind)
        {
            case TaskType.Achieve or TaskType.Daily when TaskWin.Instance is { } tasks:
                tasks.chooseTaskType(kind);
                // False keeps OpenPrepared from closing the very window whose tab was just chosen.
                return false;
            case TaskType.Achieve or TaskType.Daily:
                return Queue(WinName.TaskWin);
            case TaskType.Main:
                return Queue("");
            case TaskType.Interior or TaskType.LeagueInterior:
                return Queue(WinName.InteriorWin, FunId.isOpenInterior);
            // A guild id of 0 means no league, so the player is asked whether to find one, and the
            // task list stays.
            case TaskType.League when Common.userVo.short_guild_info.guild_id == 0:
                confirmWin(Inter(Say.AskFindLeague), "@Find a league", static _ => Main.Open<LeagueWin>());
                return false;
            case TaskType.League:
                Main.Open<LeagueCompetitionWin>();
                // The window is open already; true is returned to have the task list closed.
                return true;
            case TaskType.LeagueBusiness:
                return Queue(WinName.LeagueWin, FunId.isOpenLeague);
            case TaskType.StarRoad:
                return Queue(WinName.CaptainAssessmentWin, FunId.isOpenWeekSign);
            case TaskType.Event when isBehindGate():
                tipTextWin(Say.BeyondTheGate);
                return false;
            case TaskType.Event:
                // Set before Queue, which can also return true without queueing if the window is
                // open.
                Common.autoOpenNearMapWinSort = NearMapWin.Events;
                return Queue(WinName.NearMapWin);
            default:
                return true;
        }
    }
}
