using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>What a window fills in before it opens the war window or the battle.</summary>
public static partial class Common
{
    /// <summary>Battle points that an attack on the target costs.</summary>
    public static int needBattlePoint;

    /// <summary>The mission that the war window sends along with the attack.</summary>
    public static long missionId;

    /// <summary>The kind of the chosen raid.</summary>
    public static sbyte raidTypeId;

    /// <summary>The chosen raid.</summary>
    public static int raidId;

    /// <summary>The team raid's board, to which the player returns after a battle on it.</summary>
    public static long raidTeamToolId;

    /// <summary>The room of the team raid that the player is in; its chat reads this.</summary>
    public static long roomId;

    /// <summary>The difficulty chosen for a raid.</summary>
    public static int nowCHooseRaidHard;

    /// <summary>Position of the chosen raid in its list.</summary>
    public static int raidIndex;

    /// <summary>The kind of battle that is being prepared or played.</summary>
    public static BattleType battleType = BattleType.Sigle;

    /// <summary>How the battle scene is entered: 1 for a live battle, 2 for a replay.</summary>
    public static int openBattleType = 1;

    /// <summary>Set when the battle scene closes, so that the overlay does not offer to enter that battle again.</summary>
    public static bool isBackFromBattle;

    /// <summary>The battle runs on the cross-server "index"; requests send it as <c>is_index</c>.</summary>
    public static bool isIndex;

    /// <summary>The battle to show.</summary>
    public static long battleId;

    /// <summary>The position in a mine that is attacked.</summary>
    public static int battleMinePosition;

    /// <summary>The star system of the target.</summary>
    public static int battleAreaId;

    /// <summary>The target's kind of map object, one of <c>MapItemSort</c>.</summary>
    public static short battleMapSortId;

    /// <summary>The target's id on the map.</summary>
    public static long battleMapId;

    /// <summary>The places of an attack that has several targets.</summary>
    public static List<proto_area_x_y_info> battleTargetList = [];

    /// <summary>The task that the attack is for.</summary>
    public static int battleTaskId;

    /// <summary>The name of the target's owner.</summary>
    public static string? battleTUserName;

    /// <summary>The id of the target's owner.</summary>
    public static long battleTUserId;

    /// <summary>The league of the target's owner.</summary>
    public static long battleTLeagueId;

    /// <summary>Where the target is on the map.</summary>
    public static int battleMapX;

    /// <inheritdoc cref="battleMapX"/>
    public static int battleMapY;

    /// <summary>The point of the map that the fleet is sent to.</summary>
    public static int battleMoveX;

    /// <inheritdoc cref="battleMoveX"/>
    public static int battleMoveY;

    /// <summary>Fire power of the target.</summary>
    public static int battleTargetPower;

    /// <summary>The goods of the trade convoy that is attacked.</summary>
    public static int battleTradingGoodsId;

    /// <summary>The stage of the expedition.</summary>
    public static int battleMarchPosition;

    /// <summary>The level of a challenge.</summary>
    public static int battleChallengeId;

    /// <summary>The base that is attacked.</summary>
    public static int battleBaseId;

    /// <summary>The league base that is attacked.</summary>
    public static int battleLeagueBaseId;

    /// <summary>The treasure that an exploration is for.</summary>
    public static int battleTreasureId;

    /// <summary>The level within the story.</summary>
    public static int battleStoryLevelId;

    /// <summary>The story that the level belongs to.</summary>
    public static long battleStoryId;

    /// <summary>The story level is played on hard.</summary>
    public static bool battleStoryIsHard;

    /// <summary>The kind of arena.</summary>
    public static sbyte battleArenaType;

    /// <summary>The interval of the arena's season.</summary>
    public static sbyte battleArenaIntervalId;
}
