using Voidrim.Protocol;

namespace Voidrim.LocalServer;

[Saved("arena-season")]
internal sealed class ArenaSeason
{
    /// <summary>0 before the first season.</summary>
    public int Ends { get; set; }

    public List<ArenaEntry> Entries { get; set; } = [];
}

/// <summary>A player or a commander in one mode of the season.</summary>
internal sealed class ArenaEntry
{
    public const int FirstScore = 1000;

    public long UserId { get; set; }

    public sbyte Mode { get; set; }

    public int Bracket { get; set; }

    /// <summary>What the fights of players have added and taken.</summary>
    public int Won { get; set; }

    public int Fights { get; set; }

    /// <summary>What a commander gains over the whole season in fights that nobody simulates.</summary>
    public int Pace { get; set; }

    /// <summary>Commanders have none: they bring their strongest ships.</summary>
    public Fleet Team { get; set; } = new();
}

[Saved("arena-season-ends")]
internal sealed record ArenaSeasonEnds(int Time);

[Saved("arena-day")]
internal sealed class ArenaDay : DailyState
{
    /// <summary>Begun today, by mode.</summary>
    public Dictionary<sbyte, int> Fights { get; set; } = [];

    public int Bought { get; set; }
}

/// <summary>A fight as it was matched.</summary>
internal sealed record ArenaBout(sbyte Mode, int Bracket, long RivalId, int Power, int RivalPower, bool IsPaid)
{
    public long BattleId { get; init; }
}

[Saved("arena-history")]
internal sealed class ArenaHistory
{
    /// <summary>The fight that is under way, or else the last one.</summary>
    public ArenaBout? Bout { get; set; }

    /// <summary>By mode, the newest last.</summary>
    public Dictionary<sbyte, List<proto_arena_log_info>> Logs { get; set; } = [];
}
