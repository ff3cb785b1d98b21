namespace Voidrim.LocalServer;

public sealed record ServerSettings
{
    /// <summary>The world of "./play --playground", the tour and the monkey: a far advanced commander finds everything open.</summary>
    public static readonly ServerSettings Playground = new() { IsPlayground = true, StartsAdvanced = true };

    /// <summary>Where accounts and worlds are kept from one start to the next. Without it they end with the server.</summary>
    public string? Folder { get; init; }

    /// <summary>The same seed makes the same world.</summary>
    public int Seed { get; init; } = 1;

    /// <summary>Seconds since 1970 at which time stands until <see cref="Server.Advance"/> moves it. Without it, real time runs.</summary>
    public int? StartTime { get; init; }

    /// <summary>Where real time comes from: the system's clock, in seconds since 1970.</summary>
    public Func<double> SystemClock { get; init; } = () => (DateTime.UtcNow - DateTime.UnixEpoch).TotalSeconds;

    /// <summary>Newcomers find every feature open and have plenty of resources.</summary>
    public bool IsPlayground { get; init; }

    /// <summary>Newcomers begin with all that the modules add in <see cref="Module.FillPlayground"/>.</summary>
    public bool StartsAdvanced { get; init; }

    /// <summary>
    /// Newcomers are led through their first battle and works, and features introduce themselves, as in the world of "./play".
    /// </summary>
    public bool HasGuide { get; init; }

    /// <summary>Players must prove their age, and minors may play for a limited time.</summary>
    public bool ChecksAge { get; init; }

    /// <summary>Older versions of the game are sent to get a new one.</summary>
    public Version? LeastVersion { get; init; }

    /// <summary>Unless empty, the login shows this text in place of letting anybody in.</summary>
    public string ClosedNotice { get; init; } = "";

    /// <summary>
    /// Takes the recipient and the verification code that would go to a phone or by mail. Without it they are written to "codes.txt" in
    /// the folder.
    /// </summary>
    public Action<string, string>? Deliver { get; init; }

    /// <summary>How often a new password is hashed. Tests take 1, to log in quickly.</summary>
    public int PasswordRounds { get; init; } = Password.DefaultRounds;

    /// <summary>Real time from a request to the save that holds what it has changed.</summary>
    public TimeSpan SaveDelay { get; init; } = TimeSpan.FromSeconds(4);

    /// <summary>Real time until a connection on which nobody has logged in is cut off.</summary>
    public TimeSpan Patience { get; init; } = TimeSpan.FromMinutes(1);

    /// <summary>Takes the server's faults: exceptions, unanswered requests, failures to load or save. Any thread may call.</summary>
    public Action<string> Log { get; init; } = _ => { };

    /// <summary>For those who check the world: takes what each request has come to, on the world's thread.</summary>
    internal Action<Answer>? Answered { get; init; }

    /// <summary>Takes what the player must be told about the save. Any thread may call.</summary>
    public Action<SaveNotice> Tell { get; init; } = _ => { };
}
