using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// What the player sets out for, in <see cref="Common.battleType"/>. The kinds that the server names are others:
/// <see cref="ServerBattleType"/>.
/// </summary>
public enum BattleType
{
    None = 0,

    /// <summary>An attack on a thing of the map.</summary>
    Sigle = 1,
    SupportBegin = 2,
    SupportBattle = 3,
    SupportDef = 4,

    /// <summary>A fleet stations itself in open space.</summary>
    Stand = 6,
    March = 7,
    Raid = 8,
    Trading = 9,
    Arena = 10,
    Challenge = 11,
    Discover = 12,
    Story = 13,
    ReplayLeague = 14,
    ReplayReportPVP = 15,
    ReplayReportGVG = 17,
    ArenaSet = 18,
    BaseBattle = 19,
    CityDef = 20,
    Invade = 21,
    Chess = 23,
    LeagueBusiness = 25,
    LeagueBase = 26,
    AttackLocation = 27,
    Event = 28,
    FortressEvent = 29,
    Sneak = 30,
    RaidTeam = 31,
    RaidTeamEdit = 32,
}
