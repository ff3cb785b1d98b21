using Voidrim.Protocol;

namespace Voidrim.LocalServer;

[Saved("league-competition")]
internal sealed class CompetitionState
{
    /// <summary>The score in the round that runs.</summary>
    public int Score { get; set; }

    /// <summary>The task that the player has taken; 0 for none.</summary>
    public int Task { get; set; }

    public int Done { get; set; }

    public int Deadline { get; set; }

    public int CoolsUntil { get; set; }

    /// <summary>How often the offers have been renewed.</summary>
    public int Deals { get; set; }

    /// <summary>What rounds that are over have won, until it is taken.</summary>
    public List<proto_goods_info> Prize { get; set; } = [];
}

[Saved("competition-ends")]
internal sealed record CompetitionEnds(int Round);
