using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>The player and the account, and what windows hand on about them.</summary>
public static partial class Common
{
    public static bool isBindMail;
    public static bool isBindPhone;
    public static bool isAcccount;
    public static bool isMyAccount;
    public static bool isAutoLogin;
    public static string accountStr = "";
    public static string openId = "";
    public static string password = "";
    public static short userAge;
    public static bool isNeedCheckId;
    public static long userId;
    public static int mapAreaId;
    public static string? areaName;
    public static bool isSafeArea;
    public static bool isSpecialNewStep;
    public static bool isTipStronger;
    public static int maxTowerNum;
    public static bool isFreeGather;
    public static int talkStep;
    public static short talkStepSortId;
    public static int newUnlockFunId;
    public static string userName = "";
    public static int taskNeedRepairRigNum;
    public static bool isInitSysWin = true;
    public static int showRankType = 1;
    public static int chatChanel;
    public static bool isFirstLoad = true;

    public static proto_user_info userVo = new();
    public static proto_map_info? myCityVo;
    public static recv_map_ui_get_city_list? mapDataVo;
    public static proto_map_info? nowMapVo;
    public static List<proto_build_info> buildFortressVos = [];
    public static List<proto_build_info> buildModuleVos = [];
    public static List<proto_map_info> nowAreaGateVos = [];

    /// <summary>Forgets what belongs to the player who was logged in.</summary>
    public static void ClearPlayer()
    {
        unlockFun.Clear();
        newRigList.Clear();
        newHeroList.Clear();
        funList.Clear();
        redTipList.Clear();
        activeList.Clear();
        myFriendVos.Clear();
        myBlackVos.Clear();
        nowAreaGateVos.Clear();
        buildFortressVos.Clear();
        buildModuleVos.Clear();
        allBuildItemVos.Clear();
        allFortressBuildItemVos.Clear();
        allMapItemVos.Clear();
        allServerVos.Clear();
        productIdList.Clear();
        nowBuild = null;
        nowMapItem = null;
        myCityVo = null;
        nowMapVo = null;
        pushServerClientId = "";
        gamecenterUserName = "";
        gamecenterUserId = "";
        IncClass.setFalseAllTip();
        battleType = BattleType.None;
        battleArenaType = 0;
        newUnlockFunId = 0;
        autoOpenWin = "";
        autoOpenBuildId = 0;
        isTipMinLvBuildButton = false;
        userVo = new();
        userId = 0;
        talkStep = 0;
        userAge = 0;
        mapDataVo = null;
        isPaying = isOrdering = isTipStronger = battleStoryIsHard = false;
        isInitSysWin = true;
    }
}
