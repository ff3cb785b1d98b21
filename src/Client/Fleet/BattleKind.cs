using Voidrim.Tables;
using static Voidrim.Client.BattleTrait;
using static Voidrim.Client.BattleType;

namespace Voidrim.Client;

/// <summary>
/// What a kind of battle asks of a fleet, and how the player comes out of it. A new kind is a row here; <see cref="DispatchOrders"/> has
/// its request.
/// </summary>
internal sealed record BattleKind(BattleTrait Traits = 0)
{
    private static readonly Dictionary<BattleType, BattleKind> Rows = new()
    {
        // Fleets on the map.
        [None] = new(AsksAboutTarget),
        [Sigle] = new(AsksAboutTarget | KeepsToItsSide),
        [SupportBegin] = new(FliesOverMap | IsRally | AsksAboutTarget),
        [SupportBattle] = new(FliesOverMap | IsRally | NeedsNoRally | AsksAboutTarget),
        [SupportDef] = new(FliesOverMap | IsRally | NeedsNoRally),
        [Stand] = new(FliesOverMap | GoesToPoint | KeepsToItsSide),
        [AttackLocation] = new(FliesOverMap | GoesToPoint | IsNamedAfterTarget),
        [Trading] = new(FliesOverMap | NeedsNoRally | PassesAnyGate | LeavesFromHome),
        [LeagueBusiness] = new(FliesOverMap | NeedsNoRally | PassesAnyGate | IsNamedAfterTarget | LeavesFromHome | NeedsPower),
        [Discover] = new(AsksAboutTarget | NeedsPower),
        [Event] = new(AsksAboutTarget | IsNamedAfterTarget | NeedsPower),
        [FortressEvent] = new(AsksAboutTarget | IsNamedAfterTarget | LeavesFromHome | NeedsFiveShips),

        // Battles of one player.
        [March] = new(FightsAtOnce | LeavesFromHome | TakesAnyNumber)
        {
            WayBack = WinName.MarchWin, VipToLeave = VipRules.SkipsExpeditions,
        },
        [Raid] = new(FightsAtOnce | LeavesFromHome | TakesAnyNumber | TakesAnyShip)
        {
            WayBack = WinName.RaidWin, VipToLeave = VipRules.SkipsRaids,
        },
        [Story] = new(FightsAtOnce | LeavesFromHome | TakesAnyNumber | TakesAnyShip)
        {
            WayBack = WinName.StoryWin, VipToLeave = VipRules.SkipsStoryBattles,
            Limit = () => new() { Ships = story_battle_config.Find((int)Common.battleStoryId)?.MostShips ?? FleetSize.Most },
        },
        [Challenge] = new(FightsAtOnce | LeavesFromHome | TakesAnyShip) { WayBack = WinName.ChallengeWin, Hold = Say.StayToTheEnd },

        // Battles with other players and their leagues.
        [Arena] = new(TakesAnyNumber | MayBeLost) { WayBack = WinName.ArenaWin, Hold = Say.StayToTheEnd },
        [ArenaSet] = new(LeavesFromHome | TakesAnyNumber | TakesAnyShip | NeedsFiveShips) { Limit = LimitOfBracket },
        [CityDef] = new(LeavesFromHome | TakesAnyNumber | TakesAnyShip),
        [Sneak] = new(IsNamedAfterTarget | LeavesFromHome) { Hold = Say.StayToTheEnd },
        [BaseBattle] = new(LeavesFromHome | CountsCaptains | MayBeLost) { WayBack = WinName.BaseBattleWin, Limit = LimitOfFort },
        [LeagueBase] = new(LeavesFromHome | CountsCaptains | MayBeLost) { WayBack = WinName.LeagueBaseWin },
        [RaidTeam] = new(LeavesFromHome | CountsCaptains | MendsShips | NeedsFiveShips) { Limit = LimitOfTeamRaid },
        [RaidTeamEdit] = new(LeavesFromHome | CountsCaptains | MendsShips | NeedsFiveShips) { Limit = LimitOfTeamRaid },
        [Invade] = new(LeavesFromHome | NeedsPower | IsOfRoom),
        [Chess] = new(IsOfRoom | MayBeLost) { Hold = Say.CannotLeaveBoardBattle },

        // What is over.
        [ReplayReportPVP] = new() { WayBack = WinName.BattleReportListWin },
        [ReplayReportGVG] = new() { WayBack = WinName.BattleReportListWin },
    };

    private static readonly BattleKind Plain = new();

    public static BattleKind Current => Of(Common.battleType);

    /// <summary>The window that the player finds again after the battle; empty for none.</summary>
    public string WayBack { get; private init; } = "";

    /// <summary>The text that keeps the player in a battle that is still undecided; 0 if he may leave.</summary>
    public int Hold { get; private init; }

    /// <summary>Below this VIP level he must stay as well.</summary>
    public int VipToLeave { get; private init; }

    public int? LeastPower => Has(NeedsPower) ? Common.needBattlePoint : null;

    public int? MostPower => Limit().Power;

    public int MostShips => Limit().Ships;

    /// <summary>What the numbers of the fleet's power are: its own, and a limit that the kind of battle sets.</summary>
    public string PowerName => Limit().PowerName ?? (LeastPower is null ? "@Your power" : "@Your power / needed");

    private Func<FleetLimit> Limit { get; init; } = static () => new();

    public static BattleKind Of(BattleType type) => Rows.GetValueOrDefault(type, Plain);

    public bool Has(BattleTrait trait) => Traits.HasFlag(trait);

    /// <summary>Why a ship of some rank may not take part; empty if it may.</summary>
    /// <param name="rank">0 for a captain without a ship.</param>
    public string LockOf(int rank)
    {
        return Outside((Common.userVo.civilization_min_rank, Common.userVo.civilization_max_rank), Say.AgeAllowsShipsOfStars)
            ?? Outside(Limit().Ranks, Say.OnlyShipsOfStars) ?? "";

        string? Outside((int Min, int Max)? ranks, int text) =>
            ranks is var (min, max) && (rank < min || rank > max) ? IncClass.Inter(text, RankLimits.Show(min, max)) : null;
    }

    private static FleetLimit LimitOfBracket()
    {
        var bracket = arena_service_config.Of(Common.battleArenaType, Common.battleArenaIntervalId);
        return new() { Power = bracket.Power, PowerName = "@Your power / at most", Ranks = (bracket.MinRank, bracket.MaxRank) };
    }

    private static FleetLimit LimitOfFort() => BaseBattleWin.Instance is { } fort
        ? new() { Power = fort._allowPower, PowerName = "@Your power / left", Ranks = (fort.minRank, fort.maxRank) } : new();

    private static FleetLimit LimitOfTeamRaid()
    {
        var raid = fb_config.GetObj(Common.raidId);
        return new() { Ranks = (raid.MinRank, raid.MaxRank) };
    }

    /// <summary>What the target allows at this moment.</summary>
    private sealed record FleetLimit
    {
        public int? Power { get; init; }

        public string? PowerName { get; init; }

        public (int Min, int Max)? Ranks { get; init; }

        /// <summary>Some levels of the story are for fewer.</summary>
        public int Ships { get; init; } = FleetSize.Most;
    }
}
