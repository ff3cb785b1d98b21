using System.Numerics;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>
/// What a fleet is sent out for. Handing it over sets every field of <see cref="Common"/> that the war window reads, so nothing is left of
/// the last target.
/// </summary>
/// <param name="Thing">What it is on the map; without any, the kind of battle tells what to do.</param>
/// <param name="Name">How the window calls it.</param>
public sealed record WarTarget(BattleType Type, proto_map_info Thing, string Name)
{
    public WarTarget(BattleType type, string name = "")
        : this(type, new(), name)
    {
    }

    /// <summary>The fort, the town, the captain, the level of the story, the raid, the cargo, the treasure or the contract.</summary>
    public int Subject { get; init; }

    /// <summary>The point of the map that the fleet flies to.</summary>
    public Vector2 Place { get; init; } = new(Thing.x, Thing.y);

    /// <summary>The star system that the fleet flies to.</summary>
    public int Area { get; init; } = Thing.map_area_id;

    /// <summary>The battle that is fought there already.</summary>
    public long BattleId { get; init; }

    /// <summary>The rally that the fleet joins.</summary>
    public long MissionId { get; init; }

    /// <summary>Whose it is, or who gathers there.</summary>
    public long Owner { get; init; } = Thing.user_id;

    /// <summary>That the fleet must have.</summary>
    public int LeastPower { get; init; }

    /// <summary>The power that waits there. 0 for nobody or friends, and where it is a secret.</summary>
    public int EnemyPower { get; init; } = Thing.user_id == Common.userId || Thing.short_guild_info.IsOwn ? 0 : Thing.power;

    public int MinePosition { get; init; }

    /// <summary>Places to fly to one after the other.</summary>
    public List<proto_area_x_y_info> Stops { get; init; } = [];

    public void HandOver()
    {
        Common.battleType = Type;
        Common.isIndex |= Type == BattleType.BaseBattle;
        Common.battleId = BattleId;
        Common.missionId = MissionId;
        Common.needBattlePoint = LeastPower;
        Common.battleAreaId = Area;
        Common.battleMapId = Thing.id;
        Common.battleMapSortId = Thing.sort_id;
        Common.battleMapX = IncClass.showMapLocationX(Place.X);
        Common.battleMapY = IncClass.showMapLocationY(Place.Y);
        Common.battleMoveX = (int)Place.X;
        Common.battleMoveY = (int)Place.Y;
        Common.battleMinePosition = MinePosition;
        Common.battleTargetList = Stops;
        Common.battleTargetPower = EnemyPower;
        Common.battleTUserName = Name;
        Common.battleTUserId = Owner;
        Common.battleTLeagueId = Thing.short_guild_info.guild_id;
        Common.battleBaseId = SubjectOf(BattleType.BaseBattle);
        Common.battleLeagueBaseId = SubjectOf(BattleType.LeagueBase);
        Common.battleMarchPosition = SubjectOf(BattleType.March);
        Common.battleChallengeId = SubjectOf(BattleType.Challenge);
        Common.battleStoryLevelId = SubjectOf(BattleType.Story);
        Common.battleStoryId = SubjectOf(BattleType.Story);
        Common.battleTradingGoodsId = SubjectOf(BattleType.Trading);
        Common.battleTreasureId = SubjectOf(BattleType.AttackLocation);
        Common.battleTaskId = SubjectOf(BattleType.LeagueBusiness);
        Common.raidId = Type is BattleType.RaidTeam or BattleType.RaidTeamEdit ? Subject : 0;
    }

    private int SubjectOf(BattleType type) => Type == type ? Subject : 0;
}
