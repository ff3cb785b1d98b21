namespace Voidrim.LocalServer;

internal sealed class Account
{
    /// <summary>As the game servers know it; it never changes, whatever name and password the player takes.</summary>
    public required string OpenId { get; init; }

    /// <summary>What the player logs in with.</summary>
    public required string Name { get; set; }

    /// <summary>Sealed passwords, the newest last. A phone that logs in by code gets one of its own.</summary>
    public List<string> Passwords { get; set; } = [];

    public AccountKind Kind { get; set; }

    public string Phone { get; set; } = "";

    public string Mail { get; set; } = "";

    /// <summary>Proves the age and nothing else: see <see cref="IdentityNumber"/>.</summary>
    public string AgeProof { get; set; } = "";

    /// <summary>Seconds played on <see cref="OnlineDay"/>, as far as minors' limits count them.</summary>
    public int OnlineTime { get; set; }

    public int OnlineDay { get; set; }

    /// <summary>The game server that was played last.</summary>
    public int ServerId { get; set; }
}

/// <summary>Numbers of the protocol.</summary>
internal enum AccountKind
{
    Visitor = 0,
    Phone = 1,
    Registered = 2,
}
