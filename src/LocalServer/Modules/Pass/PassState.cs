using Voidrim.Tables;

namespace Voidrim.LocalServer;

[Saved("battle-pass")]
public sealed class PassState
{
    public PassSeason? Running { get; set; }

    /// <summary>Passes that the player has had before.</summary>
    public HashSet<int> Past { get; set; } = [];

    /// <summary>Products whose payment came after the season's end. They count for the next.</summary>
    public List<int> Owed { get; set; } = [];

    /// <summary>Paid levels for which there was no room below the last. They count for the next season too.</summary>
    public int OwedLevels { get; set; }
}

/// <summary>One player's run through a pass.</summary>
public sealed class PassSeason
{
    public sbyte Id { get; set; }

    public int OpenedAt { get; set; }

    /// <summary>All experience of the season. That of the first level counts too.</summary>
    public int Exp { get; set; }

    public bool IsHonor { get; set; }

    public int GiftDay { get; set; }

    public HashSet<int> FreeLevels { get; set; } = [];

    public HashSet<int> HonorLevels { get; set; } = [];

    public HashSet<int> ClaimedTasks { get; set; } = [];

    /// <summary>By task.</summary>
    public Dictionary<int, int> Deeds { get; set; } = [];

    internal war_order_config Row => war_order_config.GetObj(Id);

    internal int Level => Exp / Row.UpExp;

    internal int Ends => OpenedAt + (Row.DayNum * Calendar.Day);

    internal HashSet<int> Claimed(bool isHonor) => isHonor ? HonorLevels : FreeLevels;

    /// <summary>The rewards that are earned and not yet taken.</summary>
    internal List<(int Level, bool IsHonor)> Waiting() =>
    [
        .. from level in Enumerable.Range(1, Level)
           from isHonor in new[] { false, true }
           where (IsHonor || !isHonor) && !Claimed(isHonor).Contains(level)
           select (level, isHonor),
    ];
}

[Saved("pass-ends")]
public sealed record PassEnds(long PlayerId);
