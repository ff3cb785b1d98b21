namespace Voidrim.Client;

/// <summary>What a window fills in before it opens the war window or the battle.</summary>
public static partial class Common
{
    public static int needBattlePoint;
    public static long missionId;
    public static sbyte raidTypeId;
    public static int raidId;
    public static long raidTeamToolId;
    public static long roomId;
    public static int leagueRaidHard = 1;
    public static int nowCHooseRaidHard;
    public static int raidIndex;
    public static BattleType battleType = BattleType.Sigle;
    public static int openBattleType = 1;
    public static int battleRaidIsUseMoney;
    public static bool isBackFromBattle;
    public static bool isIndex;
    public static long battleId;
    public static int battleMinePosition;
    public static int battleAreaId;
    public static short battleMapSortId;
    public static long battleMapId;
    public static int battleTaskId;
    public static string? battleTUserName;
    public static long battleTUserId;
    public static long battleTLeagueId;
    public static int battleMapX;
    public static int battleMapY;
    public static int battleMoveX;
    public static int battleMoveY;
    public static int battleTargetPower;
    public static int battleTradingGoodsId;
    public static int battleArenaRank;
    public static int battleMarchPosition;
    public static int battleChallengeId;
    public static int battleDiscoverId;
    public static int battleBaseId;
    public static int battleLeagueBaseId;
    public static int battleTreasureId;
    public static int battleStoryLevelId;
    public static long battleStoryId;
    public static bool battleStoryIsHard;
    public static sbyte battleArenaType;
    public static sbyte battleArenaIntervalId;
}
