using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>What the fleet is sent out for. <see cref="WarTarget"/> sets it all; the war window reads it.</summary>
public static partial class Common
{
    /// <summary>The least power of a fleet for the target.</summary>
    public static int needBattlePoint;

    /// <summary>The rally that the fleet joins.</summary>
    public static long missionId;

    /// <summary>The position in a mine that is attacked.</summary>
    public static int battleMinePosition;

    /// <summary>The star system of the target.</summary>
    public static int battleAreaId;

    /// <summary>The target's kind of map object, one of <c>MapItemSort</c>.</summary>
    public static short battleMapSortId;

    /// <summary>The target's id on the map.</summary>
    public static long battleMapId;

    /// <summary>Places to fly to one after the other.</summary>
    public static List<proto_area_x_y_info> battleTargetList = [];

    /// <summary>The name of the target's owner.</summary>
    public static string? battleTUserName;

    /// <summary>The id of the target's owner.</summary>
    public static long battleTUserId;

    /// <summary>The league of the target's owner.</summary>
    public static long battleTLeagueId;

    /// <summary>The cell of the map in which the target is.</summary>
    public static int battleMapX;

    /// <inheritdoc cref="battleMapX"/>
    public static int battleMapY;

    /// <summary>The point of the map that the fleet is sent to.</summary>
    public static int battleMoveX;

    /// <inheritdoc cref="battleMoveX"/>
    public static int battleMoveY;

    /// <summary>Fire power of the target.</summary>
    public static int battleTargetPower;

    /// <summary>The contract of an escort.</summary>
    public static int battleTaskId;

    /// <summary>The cargo that the fleet escorts.</summary>
    public static int battleTradingGoodsId;

    /// <summary>The town of the expedition.</summary>
    public static int battleMarchPosition;

    /// <summary>The famous captain who is challenged.</summary>
    public static int battleChallengeId;

    /// <summary>The fort that is attacked.</summary>
    public static int battleBaseId;

    /// <summary>The fort of a league's base that is attacked.</summary>
    public static int battleLeagueBaseId;

    /// <summary>The treasure that the fleet fetches.</summary>
    public static int battleTreasureId;

    /// <summary>The level of the story that the fleet is sent to.</summary>
    public static long battleStoryId;

    /// <summary>The story level is played on hard.</summary>
    public static bool battleStoryIsHard;
}
