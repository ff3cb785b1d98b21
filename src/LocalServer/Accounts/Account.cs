namespace Voidrim.LocalServer;

internal sealed class Account
{
    /// <summary>As the game servers know it; it never changes, whatever name and password the player takes.</summary>
    public required string OpenId { get; init; }

    /// <summary>What the player logs in with.</summary>
    public required string Name { get; set; }

    /// <summary>Password hashes, the newest last. Each device that logs in by a phone code gets a password of its own.</summary>
    public List<string> Passwords { get; set; } = [];

    public AccountKind Kind { get; set; }

    /// <summary>Last played in the game of a second player, so that the first one is never taken for its owner.</summary>
    public bool IsSecondPlayers { get; set; }

    public string Phone { get; set; } = "";

    public string Mail { get; set; } = "";

    /// <summary>Who may log in to it from a platform: see <see cref="PlatformUser.Key"/>.</summary>
    public string PlatformKey { get; set; } = "";

    /// <summary>Proves the age and nothing else: see <see cref="IdentityNumber"/>.</summary>
    public string AgeProof { get; set; } = "";

    /// <summary>The last day on which play was counted, and the seconds played then.</summary>
    public int OnlineDay { get; set; }

    public int OnlineTime { get; set; }

    /// <summary>The game server that was played last.</summary>
    public int ServerId { get; set; }

    /// <summary>The last news that the player was shown.</summary>
    public int SeenNews { get; set; }

    public int OnlineToday(WorldClock clock) => OnlineDay == clock.Today ? OnlineTime : 0;

    /// <summary>Takes the client's count for today, which only grows.</summary>
    public void CountOnline(WorldClock clock, int seconds)
    {
        OnlineTime = Math.Max(OnlineToday(clock), seconds);
        OnlineDay = clock.Today;
    }
}

/// <summary>The values are those that the protocol uses.</summary>
internal enum AccountKind
{
    Visitor = 0,

    /// <summary>Found by a phone number or a platform's user.</summary>
    Bound = 1,
    Registered = 2,
}
