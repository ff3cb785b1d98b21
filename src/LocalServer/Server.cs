using System.Text.Json;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// A web back-end and game servers on this machine, for a game without any other:
/// <code>
/// using var server = Server.Start(new ServerSettings { Folder = … });
/// Common.URLHead = server.Address;
/// </code>
/// </summary>
public sealed class Server : IDisposable
{
    /// <summary>A longer gap between two ticks means that the computer has slept.</summary>
    private const int LongestGap = 10 * Calendar.Minute;

    /// <summary>Where a world with a folder writes the codes that would go to phones and by mail.</summary>
    public const string CodesFile = "codes.txt";

    private static readonly TimeSpan BetweenTicks = TimeSpan.FromSeconds(0.1);

    private readonly Lock gate = new();
    private readonly Dictionary<int, World> worlds = [];
    private readonly GameListener game;
    private readonly WebListener web;
    private readonly Timer ticking;
    private readonly Saver saver;

    private Server(ServerSettings settings)
    {
        Settings = settings;
        Files = new SaveFolder(settings);
        Updates = new TableUpdates(settings.Folder is null ? null : Path.Combine(settings.Folder, "updates"));
        Clock = new WorldClock(settings.StartTime, settings.SystemClock, Run);
        Accounts = new AccountBook(Files, new Codes(Clock, settings.Deliver ?? Files.Deliver), settings.PasswordRounds);
        saver = new Saver(this);
        game = new GameListener(this);
        web = new WebListener(this);
        ticking = new Timer(_ => Tick(), null, BetweenTicks, BetweenTicks);
    }

    /// <summary>The web back-end, "http://127.0.0.1:1234/SECRET/". The secret is new at each start.</summary>
    public string Address => web.Address;

    /// <summary>The same for the game of a second player.</summary>
    public string VisitorAddress => web.VisitorAddress;

    /// <summary>Where <see cref="BrowserPages"/> are found without the secret.</summary>
    internal string PublicAddress => web.PublicAddress;

    /// <summary>The game servers' port; the login's server list names it too.</summary>
    public int GamePort => game.Port;

    public WorldClock Clock { get; }

    internal ServerSettings Settings { get; }

    internal AccountBook Accounts { get; }

    internal TableUpdates Updates { get; }

    internal SaveFolder Files { get; }

    internal bool CannotSave => saver.IsFailing;

    /// <summary>The worlds that have been loaded.</summary>
    internal IEnumerable<World> Worlds => worlds.Values;

    /// <exception cref="IOException">Another server uses the folder.</exception>
    /// <exception cref="UnauthorizedAccessException">The folder cannot be written.</exception>
    public static Server Start(ServerSettings? settings = null) => new(settings ?? new ServerSettings());

    /// <summary>Advances a clock that was set by <see cref="ServerSettings.StartTime"/>; timers that fall due fire in order.</summary>
    public void Advance(double seconds) => Alone(() =>
    {
        Clock.Advance(seconds);
        return true;
    });

    /// <summary>Passes time in which nobody has played: the lines are cut, and the worlds go on as if the game had been closed.</summary>
    public void Sleep(double seconds) => Alone(() =>
    {
        game.Cut();
        Clock.Skip(seconds);
        return true;
    });

    /// <summary>How often <see cref="Do(Action{World}, int)"/> has run.</summary>
    public int Visits { get; private set; }

    /// <summary>Runs code in a world under the server's lock, for tests and tools. Changes are pushed afterwards.</summary>
    public void Do(Action<World> work, int serverId = 1001) => Do(() =>
    {
        var world = WorldOf(serverId) ?? throw new ArgumentException($"There is no open server {serverId}.");
        Visits++;
        work(world);
        world.PushChanges();
        return true;
    });

    /// <summary>Closes all connections, to simulate a network failure.</summary>
    public void Cut() => Do(() =>
    {
        game.Cut();
        return true;
    });

    /// <summary>
    /// Whether the client at a port has its answers to all that it has sent, and has got all that was sent to it; null if there is none.
    /// </summary>
    public bool? IsQuiet(int port, int sent, int received) =>
        Do<bool?>(() => game.Find(port) is { } client ? client.Traffic == (sent, received) && !saver.IsAwaited : null);

    /// <summary>Gives a guest whose login is lost a new password, for whoever runs the world on his own machine.</summary>
    /// <param name="name">Empty for the first guest of the game that runs the world.</param>
    public (string Name, string Password)? ReadmitGuest(string name) => Do(() =>
    {
        SaveSoon();
        return Accounts.ReadmitGuest(name);
    });

    /// <summary>Saves now, and returns when the files are written.</summary>
    public void Save() => saver.Save();

    public void Dispose()
    {
        ticking.Dispose();
        web.Dispose();
        Do(() =>
        {
            game.Dispose();
            return true;
        });
        saver.Dispose();
        Files.Dispose();
    }

    /// <summary>Runs work under the server's one lock. All access to accounts and worlds goes through here.</summary>
    internal T Do<T>(Func<T> work) => Alone(() =>
    {
        if (Clock.Lag is var gap and > LongestGap)
        {
            Sleep(gap);
        }

        Clock.Advance();
        return work();
    });

    /// <summary>Saves without the usual delay, as after a new account.</summary>
    internal void SaveSoon() => saver.SaveSoon();

    /// <summary>
    /// Saves without delay, and calls back under the server's lock with whether the files hold all that has happened until now.
    /// </summary>
    internal void AfterSave(Action<bool> then) => saver.AfterSave(then);

    /// <summary>A page's answer that goes out when the files hold all that has happened until now, or cannot be written.</summary>
    internal Task<string?> AfterSave(object answer)
    {
        var saved = new TaskCompletionSource<string?>(TaskCreationOptions.RunContinuationsAsynchronously);
        AfterSave(_ => saved.SetResult(JsonSerializer.Serialize(answer, States.Json)));
        return saved.Task;
    }

    internal void SaveAfterRequest() => saver.SaveAfterRequest();

    internal World? WorldOf(int serverId)
    {
        if (worlds.TryGetValue(serverId, out var world) || !GameServers.All.Any(server => server.Id == serverId && server.IsOpen))
        {
            return world;
        }

        SavedWorld? saved;
        try
        {
            saved = Files.Load<SavedWorld>($"world-{serverId}", world => world.FindFault());
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return KeepClosed(serverId, error.Message);
        }

        if (saved?.Version > SavedWorld.CurrentVersion)
        {
            return KeepClosed(serverId, $"Its save has version {saved.Version}.");
        }

        Clock.Resume(saved?.Time ?? default);
        world = worlds[serverId] = new World(serverId, this, saved);
        Clock.CatchUp();
        world.Module<Crossings>().Resume();
        return world;
    }

    /// <summary>Makes the world that newcomers enter before they ask for it. One that exists waits for its players.</summary>
    public void PrepareWorld()
    {
        var first = GameServers.All[0].Id;
        Task.Run(() => Do(() => HasWorld(first) ? null : WorldOf(first)));
    }

    /// <summary>Whether anybody has entered the world yet.</summary>
    internal bool HasWorld(int serverId) => worlds.ContainsKey(serverId) || Files.Has($"world-{serverId}");

    /// <summary>A world that nobody has entered yet is not made for this: it would be peopled and saved for nothing.</summary>
    internal IEnumerable<Player> PlayersOf(Account account) =>
        GameServers.All.Where(server => HasWorld(server.Id)).Select(server => WorldOf(server.Id)?.Find(account.OpenId)).OfType<Player>();

    /// <summary>Gives an account its first player, on the first server.</summary>
    internal void MakePlayer(Account account)
    {
        var world = WorldOf(GameServers.All[0].Id) ?? throw new Refusal(Say.ServerUnderMaintenance);
        world.Enter(world.PlayerOf(account.OpenId));
        account.ServerId = world.Id;
    }

    private T Alone<T>(Func<T> work)
    {
        lock (gate)
        {
            return Names.ReadAsStored(work);
        }
    }

    /// <summary>
    /// The holder of the lock has advanced the clock. Ticks that waited behind long work would take up the threads that requests need.
    /// </summary>
    private void Tick()
    {
        if (!gate.TryEnter())
        {
            return;
        }

        try
        {
            Do(() => true);
        }
        finally
        {
            gate.Exit();
        }
    }

    /// <summary>Runs a timer's work. An exception in it must not stop the clock.</summary>
    private void Run(Action work)
    {
        try
        {
            work();
        }
        catch (Exception error)
        {
            Settings.Log($"Planned work: {error}");
        }

        foreach (var world in worlds.Values)
        {
            world.PushChanges();
        }
    }

    /// <summary>A world that is not opened is not saved either, so its file stays as it is.</summary>
    private World? KeepClosed(int serverId, string reason)
    {
        Settings.Log($"World {serverId} stays closed. {reason}");
        Files.Tell(SaveNotice.CannotOpen);
        return null;
    }
}
