namespace Voidrim.LocalServer;

public sealed record ServerSettings
{
    /// <summary>Where accounts and worlds are kept from one start to the next. Without it they end with the server.</summary>
    public string? Folder { get; init; }

    /// <summary>The same seed makes the same world.</summary>
    public int Seed { get; init; } = 1;

    /// <summary>Seconds since 1970 at which time stands until <see cref="Server.Advance"/> moves it. Without it, real time runs.</summary>
    public int? StartTime { get; init; }

    /// <summary>Newcomers find everything open and their stores full: for tests, and for people who want to look around.</summary>
    public bool IsPlayground { get; init; }

    /// <summary>Players must prove their age, and minors may play for a limited time.</summary>
    public bool ChecksAge { get; init; }

    /// <summary>
    /// Takes the codes that would go to a phone or a mail address, after where they go. Without it they are written to "codes.txt" in
    /// the folder.
    /// </summary>
    public Action<string, string>? Deliver { get; init; }

    /// <summary>How often a new password is hashed. Tests take 1, to log in quickly.</summary>
    public int PasswordRounds { get; init; } = Password.DefaultRounds;

    public Action<string> Log { get; init; } = _ => { };
}
