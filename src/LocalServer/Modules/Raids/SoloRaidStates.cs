namespace Voidrim.LocalServer;

[Saved("raid-tries")]
internal sealed class RaidTries : DailyState
{
    /// <summary>The tries that were used, by kind, less those that were bought for it.</summary>
    public Dictionary<int, int> Used { get; set; } = [];

    /// <summary>The tries that were bought, for all kinds together.</summary>
    public int Bought { get; set; }

    public void Use(int kind, int tries) => Used[kind] = Used.GetValueOrDefault(kind) + tries;
}

[Saved("raid-progress")]
internal sealed class RaidProgress
{
    /// <summary>The raids that were ever won.</summary>
    public HashSet<int> Won { get; set; } = [];

    /// <summary>The last battle, which may be over, and its kind of raid.</summary>
    public long BattleId { get; set; }

    public int Kind { get; set; }

    /// <summary>The day on which the battle began, to which its try belongs.</summary>
    public int Day { get; set; }
}

/// <param name="Value">Seconds or power, as its sort says.</param>
internal sealed record RaidRecord(int RaidId, sbyte Sort, long UserId, int Value, long BattleId);

[Saved("raid-records")]
internal sealed class RaidRecords
{
    public List<RaidRecord> All { get; set; } = [];
}
