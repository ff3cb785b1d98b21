using Voidrim.Tables;
using static Voidrim.Client.BattleType;

namespace Voidrim.Client;

/// <summary>What each kind of battle asks of a fleet.</summary>
internal static class DispatchRules
{
    public const int Slots = FleetSize.Most;

    private static BaseBattleWin? Fort => BaseBattleWin.Instance;

    private static arena_service_config Bracket => arena_service_config.Of(Common.battleArenaType, Common.battleArenaIntervalId);

    /// <summary>Whether the fleet flies over the map even if its target is no thing there.</summary>
    public static bool FliesOverMap(BattleType type) =>
        type is SupportBegin or SupportBattle or SupportDef or Stand or Trading or LeagueBusiness or AttackLocation;

    /// <summary>The battle begins as soon as the fleet is chosen.</summary>
    public static bool FightsAtOnce(BattleType type) => type is March or Raid or Challenge or Story;

    /// <summary>The captains are away although the fleet does not fly over the map.</summary>
    public static bool CountsCaptains(BattleType type) => type is BaseBattle or LeagueBase or RaidTeam or RaidTeamEdit;

    public static bool LeavesOnlyFromHome(BattleType type) =>
        type is March or Raid or Trading or Challenge or Story or ArenaSet or BaseBattle
        or CityDef or Invade or LeagueBusiness or LeagueBase or FortressEvent or Sneak or RaidTeam or RaidTeamEdit;

    /// <summary>Any number of captains may be out.</summary>
    public static bool HasNoLimit(BattleType type) => type is March or Raid or Arena or Story or ArenaSet or CityDef;

    /// <summary>Ships take part as if they were whole and at home.</summary>
    public static bool TakesAnyShip(BattleType type) => type is Raid or Challenge or Story or ArenaSet or CityDef;

    /// <summary>Ships that can leave fight as if they were whole. Wrecks and ships in the dock stay behind.</summary>
    public static bool MendsShips(BattleType type) => type is RaidTeam or RaidTeamEdit;

    public static bool NeedsFiveShips(BattleType type) => type is ArenaSet or FortressEvent or RaidTeam or RaidTeamEdit;

    /// <summary>Some levels of the story are for fewer.</summary>
    public static int MostShips(BattleType type) =>
        type is Story && story_battle_config.Find((int)Common.battleStoryId) is { } level ? level.MostShips : Slots;

    public static int? LeastPower(BattleType type) => type is Discover or Invade or LeagueBusiness or Event ? Common.needBattlePoint : null;

    public static int? MostPower(BattleType type) => type switch
    {
        BaseBattle => Fort?._allowPower,
        ArenaSet => Bracket.Power,
        _ => null,
    };

    /// <summary>What the numbers of the fleet's power are: its own, and a limit that the kind of battle sets.</summary>
    public static string PowerName(BattleType type) => type switch
    {
        BaseBattle when Fort is not null => "@Your power / left",
        ArenaSet => "@Your power / at most",
        _ => LeastPower(type) is null ? "@Your power" : "@Your power / needed",
    };

    /// <summary>Why a ship of some rank may not take part; empty if it may.</summary>
    /// <param name="rank">0 for a captain without a ship.</param>
    public static string LockOf(BattleType type, int rank)
    {
        (int, int)? allowed = type switch
        {
            ArenaSet => (Bracket.MinRank, Bracket.MaxRank),
            RaidTeam or RaidTeamEdit when fb_config.GetObj(Common.raidId) is var raid => (raid.MinRank, raid.MaxRank),
            BaseBattle when Fort is { } fort => (fort.minRank, fort.maxRank),
            _ => null,
        };
        return Outside((Common.userVo.civilization_min_rank, Common.userVo.civilization_max_rank), Say.AgeAllowsShipsOfStars)
            ?? Outside(allowed, Say.OnlyShipsOfStars) ?? "";

        string? Outside((int Min, int Max)? ranks, int text) =>
            ranks is var (min, max) && (rank < min || rank > max) ? IncClass.Inter(text, RankLimits.Show(min, max)) : null;
    }
}
