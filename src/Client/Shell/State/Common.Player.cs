using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>The player. What else belongs to a feature stands in that feature's folder.</summary>
public static partial class Common
{
    public static long userId;
    public static string userName = "";
    public static proto_user_info userVo = new();

    /// <summary>Forgets what belongs to the player who was logged in.</summary>
    public static void ClearPlayer()
    {
        unlockFun.Clear();
        newRigList.Clear();
        newHeroList.Clear();
        newsList.Clear();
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
