using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>What the fleet is sent out for. A <see cref="WarTarget"/> sets it all; the war window reads it.</summary>
public static partial class Common
{
    /// <summary>The least power of a fleet for the target.</summary>
    public static int needBattlePoint { get; private set; }

    /// <summary>The rally that the fleet joins.</summary>
    public static long missionId { get; private set; }

    /// <summary>The position in a mine that is attacked.</summary>
    public static int battleMinePosition { get; private set; }

    /// <summary>The star system of the target.</summary>
    public static int battleAreaId { get; private set; }

    /// <summary>The target's kind of map object, one of <c>MapItemSort</c>.</summary>
    public static short battleMapSortId { get; private set; }

    /// <summary>The target's id on the map.</summary>
    public static long battleMapId { get; private set; }

    /// <summary>Places to fly to one after the other.</summary>
    public static List<proto_area_x_y_info> battleTargetList { get; private set; } = [];

    /// <summary>The name of the target's owner.</summary>
    public static string? battleTUserName { get; private set; }

    /// <summary>The id of the target's owner.</summary>
    public static long battleTUserId { get; private set; }

    /// <summary>The league of the target's owner.</summary>
    public static long battleTLeagueId { get; private set; }

    /// <summary>The cell of the map in which the target is.</summary>
    public static int battleMapX { get; private set; }

    /// <inheritdoc cref="battleMapX"/>
    public static int battleMapY { get; private set; }

    /// <summary>The point of the map that the fleet is sent to.</summary>
    public static int battleMoveX { get; private set; }

    /// <inheritdoc cref="battleMoveX"/>
    public static int battleMoveY { get; private set; }

    /// <summary>Fire power of the target.</summary>
    public static int battleTargetPower { get; private set; }

    /// <summary>The contract of an escort.</summary>
    public static int battleTaskId { get; private set; }

    /// <summary>The cargo that the fleet escorts.</summary>
    public static int battleTradingGoodsId { get; private set; }

    /// <summary>The town of the expedition.</summary>
    public static int battleMarchPosition { get; private set; }

    /// <summary>The famous captain who is challenged.</summary>
    public static int battleChallengeId { get; private set; }

    /// <summary>The fort that is attacked.</summary>
    public static int battleBaseId { get; private set; }

    /// <summary>The fort of a league's base that is attacked.</summary>
    public static int battleLeagueBaseId { get; private set; }

    /// <summary>The treasure that the fleet fetches.</summary>
    public static int battleTreasureId { get; private set; }

    /// <summary>The level of the story that the fleet is sent to.</summary>
    public static long battleStoryId { get; private set; }

    /// <summary>The story level is played on hard.</summary>
    public static bool battleStoryIsHard;

    /// <summary>Takes over a target whole, so that nothing is left of the last one.</summary>
    internal static void SetTarget(WarTarget target)
    {
        battleType = target.Type;
        isIndex |= target.Type == BattleType.BaseBattle;
        battleId = target.BattleId;
        missionId = target.MissionId;
        needBattlePoint = target.LeastPower;
        battleAreaId = target.Area;
        battleMapId = target.Thing.id;
        battleMapSortId = target.Thing.sort_id;
        MeetAt(target.Place.X, target.Place.Y);
        battleMoveX = (int)target.Place.X;
        battleMoveY = (int)target.Place.Y;
        battleMinePosition = target.MinePosition;
        battleTargetList = target.Stops;
        battleTargetPower = target.EnemyPower;
        battleTUserName = target.Name;
        battleTUserId = target.Owner;
        battleTLeagueId = target.Thing.short_guild_info.guild_id;
        battleBaseId = SubjectOf(BattleType.BaseBattle);
        battleLeagueBaseId = SubjectOf(BattleType.LeagueBase);
        battleMarchPosition = SubjectOf(BattleType.March);
        battleChallengeId = SubjectOf(BattleType.Challenge);
        battleStoryLevelId = SubjectOf(BattleType.Story);
        battleStoryId = SubjectOf(BattleType.Story);
        battleTradingGoodsId = SubjectOf(BattleType.Trading);
        battleTreasureId = SubjectOf(BattleType.AttackLocation);
        battleTaskId = SubjectOf(BattleType.LeagueBusiness);
        raidId = target.Type is BattleType.RaidTeam or BattleType.RaidTeamEdit ? target.Subject : 0;
        int SubjectOf(BattleType type) => target.Type == type ? target.Subject : 0;
    }

    /// <summary>The player has chosen a road, or the server another place to meet the target at.</summary>
    internal static void TakeRoadTo(int area) => battleAreaId = area;

    /// <summary>The fleet gathers at another place of the mine.</summary>
    internal static void TakeMinePosition(int position) => battleMinePosition = position;

    /// <inheritdoc cref="TakeRoadTo"/>
    internal static void MeetAt(float x, float y)
    {
        battleMapX = IncClass.showMapLocationX(x);
        battleMapY = IncClass.showMapLocationY(y);
    }

    /// <summary>The target has become stronger or weaker.</summary>
    internal static void MeetPower(int power) => battleTargetPower = power;

    /// <summary>The war window has closed. The place stays, for the map.</summary>
    internal static void ForgetTarget()
    {
        missionId = 0;
        battleId = 0;
        battleMapSortId = 0;
        battleMinePosition = 0;
        battleTaskId = 0;
        battleTargetPower = 0;
        battleTargetList = [];
    }
}
