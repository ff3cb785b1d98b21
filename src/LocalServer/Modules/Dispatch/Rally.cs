namespace Voidrim.LocalServer;

/// <summary>A league's call to attack together.</summary>
public sealed class Rally
{
    public long Id { get; set; }

    public long League { get; set; }

    public long Leader { get; set; }

    /// <summary>The leader has paid for it, and gets that back if he is not to blame that nobody attacks.</summary>
    public bool IsPaid { get; set; }

    /// <summary>How many fleets it takes.</summary>
    public int Size { get; set; }

    /// <summary>When it attacks at the latest.</summary>
    public int Start { get; set; }

    public int Area { get; set; }

    public long TargetId { get; set; }

    public short TargetSort { get; set; }

    /// <summary>Commanders join only as long as the attack does not become stronger.</summary>
    public double MostPower { get; set; } = double.MaxValue;

    /// <summary>All who have sent a fleet, in their order; they may have recalled it since.</summary>
    public List<long> Players { get; set; } = [];
}

[Saved("rallies")]
internal sealed class RallyBook
{
    public List<Rally> Open { get; set; } = [];

    /// <summary>By league: from when on its commanders will call a rally of their own again.</summary>
    public Dictionary<long, int> NextHunts { get; set; } = [];
}

[Saved("rally-look")]
internal sealed record RallyLook(long RallyId);
