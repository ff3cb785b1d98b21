using System.Collections.Concurrent;
using System.Text;
using Voidrim.Client;
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Tables;

namespace Voidrim.App;

/// <summary>The player's data folder, locked for this process, with the log and the local world that live in it.</summary>
internal sealed class PlayerFolder : IDisposable
{
    /// <summary>After so long the opening film plays, and a newcomer's world can be made without holding it up.</summary>
    private const double SecondsOfFilm = 5;

    private readonly string path;

    /// <summary>The folder of the game that runs the world: for a visitor, that of somebody else.</summary>
    private readonly string home;

    /// <summary>
    /// Tells a visitor where the world runs. The address holds a secret, so it lies only in the folder that is the user's alone.
    /// </summary>
    private readonly string addressFile;
    private readonly IDisposable? claim;
    private readonly LogFile log;
    private readonly Server? world;

    /// <summary>What the world has told before there was a stage to show it.</summary>
    private readonly ConcurrentQueue<SaveNotice> notices = [];
    private volatile Stage? stage;
    private bool hasEnded;

    /// <summary>Why the game cannot start, and the folder that it concerns.</summary>
    private (int Text, string Folder)? obstacle;

    /// <param name="isPlayground">The playground has a folder of its own, and is local whatever back-end is set.</param>
    /// <param name="isVisitor">A second player, with a folder of their own, in the world of the game that runs already.</param>
    public PlayerFolder(bool isPlayground, bool isVisitor, bool hasGuide)
    {
        home = Folders.Data(isPlayground ? $"{Game.Name}-playground" : Game.Name);
        path = isVisitor ? $"{home}-visitor" : home;
        addressFile = Path.Combine(home, "address");
        var error = Attempt(path, () => Folders.Claim(path), out claim);
        obstacle ??= claim is null ? (Say.AlreadyRunning, path) : null;
        log = new LogFile(claim is null ? null : Path.Combine(path, "game.log"), Console.Out);
        if (obstacle is null && isVisitor)
        {
            error = Visit();
        }
        else if (obstacle is null && (isPlayground || !Settings.Current.HasBackEnd))
        {
            error = Attempt(
                WorldPath, () => StartWorld(isPlayground ? ServerSettings.Playground : new() { HasGuide = hasGuide }), out world);
        }

        if (obstacle is not null)
        {
            Log.Warn($"The game cannot start: {error ?? $"another one uses {path}"}");
        }
    }

    public bool IsUsable => obstacle is null;

    /// <summary>Where the game's window stood when it was closed.</summary>
    public string WindowPlace => PreferencesCopy.GetText(PrefsName.WindowPlace);

    private Preferences PreferencesCopy => Preferences.CopyOf(Path.Combine(path, "preferences"));

    private string WorldPath => Path.Combine(home, "world");

    /// <summary>The game at its login; or, if the folder cannot be used, a stage that says why and writes nothing.</summary>
    public Stage MakeStage()
    {
        Stage? made = null;
        Stage Make() => Game.MakeStage(new SystemDesktop(), path, Folders.Cache(Game.Name), hasSound: true);
        if (IsUsable && Attempt(path, Make, out made) is { } error)
        {
            Log.Warn($"The game cannot start: {error}");
        }

        if (obstacle is var (text, folder))
        {
            made = Game.MakeStage(new SystemDesktop());
            made.Preferences.Set(PrefsName.Language, PreferencesCopy.GetText(PrefsName.Language));
            SaveNoticeWin.ShowAndQuit(made, text, folder);
            return made;
        }

        Main.Begin(made!);
        stage = made!;

        if (world is not null)
        {
            Main.Instance.Later(SecondsOfFilm, world.PrepareWorld);
        }

        stage.Post(ShowNotices);
        return stage;
    }

    /// <summary>Returns when all is saved, whichever thread has begun with it.</summary>
    public void Dispose()
    {
        lock (notices)
        {
            if (!hasEnded)
            {
                hasEnded = true;
                world?.Dispose();
                log.Dispose();
                claim?.Dispose();
            }
        }
    }

    private void UseBackEnd(string address)
    {
        Settings.Current = Settings.Current with { URL_CN = address, URL_EN = address, URL_JP = address };
        Game.CodesFile = Path.Combine(WorldPath, Server.CodesFile);
    }

    /// <summary>Does what writes to a folder. If that fails, it becomes the obstacle, and the system's message is returned.</summary>
    private string? Attempt<T>(string folder, Func<T> work, out T? result)
    {
        try
        {
            result = work();
            return null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            result = default;
            obstacle = (Say.FolderNotWritable, folder);
            return error.Message;
        }
    }

    private Server StartWorld(ServerSettings settings)
    {
        var server = Server.Start(settings with
        {
            Folder = WorldPath,
            ChecksAge = Settings.Current.ChecksAge,
            LeastVersion = Version.TryParse(Settings.Current.LeastVersion, out var least) ? least : null,
            ClosedNotice = Settings.Current.ClosedNotice,
            Log = message => Log.Warn($"The local server: {message}"),
            Tell = Tell,
        });
        UseBackEnd(server.Address);
        LeaveAddress(server.VisitorAddress);
        Game.ReadmitGuest = server.ReadmitGuest;
        return server;
    }

    /// <summary>The game itself can do without.</summary>
    private void LeaveAddress(string address)
    {
        try
        {
            PrivateFile.Replace(addressFile, Encoding.UTF8.GetBytes(address));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"No visitor can come: {error.Message}");
        }
    }

    /// <summary>
    /// Returns why there is nobody to visit. A folder that can be claimed has no running game, and its address is an old one.
    /// </summary>
    private string? Visit()
    {
        var error = Attempt(home, () =>
        {
            using var unused = Folders.Claim(home);
            return unused is null && File.Exists(addressFile) ? File.ReadAllText(addressFile) : null;
        }, out var address);
        if (address is null)
        {
            obstacle ??= (Say.NobodyToVisit, home);
            return error ?? $"no world runs in {home}";
        }

        UseBackEnd(address);
        Game.FindWorld = FindWorld;
        Game.ReadmitGuest = AskToReadmit;
        return null;
    }

    private void FindWorld()
    {
        try
        {
            UseBackEnd(File.ReadAllText(addressFile));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"The world's address can't be read: {error.Message}");
        }
    }

    private static (string Account, string Password)? AskToReadmit(string name)
    {
        var answer = Web.Get($"{Settings.Current.URL_EN}readmit_guest?sid={Uri.EscapeDataString(name)}").GetAwaiter().GetResult();
        return BackEnd.Read(answer) is { } given
            && (BackEnd.TextOf(given, "my_acc"), BackEnd.TextOf(given, "pwd")) is ({ } account, { } password)
            ? (account, password)
            : null;
    }

    private void Tell(SaveNotice notice)
    {
        notices.Enqueue(notice);
        stage?.Post(ShowNotices);
    }

    private void ShowNotices()
    {
        while (notices.TryDequeue(out var notice))
        {
            SaveNoticeWin.Show(stage!, (int)notice, WorldPath);
        }
    }
}
