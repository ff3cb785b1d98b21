using System.Collections.Concurrent;
using System.Diagnostics;
using System.Reflection;
using System.Text.Json;
using Voidrim.Client;
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Driver;

/// <summary>
/// Plays the whole game against a local server of its own:
/// <code>
/// using var driver = GameDriver.InGame();
/// driver.Server.Do(world => world.Players.First().Give(GoodsSort.Item, 13, 3));
/// driver.OpenWindow("BagWin");
/// driver.Click("Main/BagWin/AnchorCenter/useBt");
/// </code>
/// The server's time runs with the game's, every message is answered before the next frame, and what the client leaves to chance follows
/// from the world's seed: what a test sees does not depend on how busy the machine is. An exception in the server, or a request that
/// nobody answers, fails the next frame.
/// </summary>
public sealed class GameDriver : StageDriver
{
    /// <summary>Friday noon, 15 January 2027, by the server's clock.</summary>
    public const int Noon = 1_799_985_600;

    /// <summary>The button that agrees to what the game asks.</summary>
    public const string Yes = "Main/ConfirmWin/confirmBt";

    private static readonly TimeSpan Patience = TimeSpan.FromMinutes(5);
    private static readonly StaticState AtStart;

    private readonly ConcurrentQueue<string> serverFaults = new();

    /// <summary>The game's lines, until the server too has seen their end.</summary>
    private readonly List<SocketVo> lines = [];

    // A constructor rather than an initializer, so that it runs before the first game and not only when the field is first read.
    static GameDriver()
    {
        AtStart = new();
        Web.Time = new SlowTime();
    }

    /// <param name="settings">Without any, a newcomer finds every feature open.</param>
    /// <param name="startUpFile">Another one makes the game another build: "config.cn.json".</param>
    /// <param name="hasSeenFilm">The game begins at the login, as at every start but the first.</param>
    public GameDriver(
        Stage? stage = null, ServerSettings? settings = null, string language = LanguageKey.en, string startUpFile = "config.json",
        bool hasSeenFilm = true)
        : base(stage ?? Game.MakeStage(new Desktop()))
    {
        Stage.Preferences.Set(PrefsName.Language, language);
        if (hasSeenFilm)
        {
            Stage.Preferences.Set(PrefsName.IsFirstRun, 1);
        }

        // Nor does the help of a first visit come up over what is to be clicked.
        foreach (var window in AllWindows)
        {
            Stage.Preferences.Set(PrefsName.HelpWin_ + window, 1);
        }

        Auditor = new(this);
        StartServer(settings, startUpFile);
        Main.Begin(Stage);
        Run(0.1);
    }

    public Server Server { get; private set; } = null!;

    public Auditor Auditor { get; }

    public void Confirm() => Click(Yes);

    /// <summary>Is told on the server's thread what each request has come to.</summary>
    internal event Action<Answer>? Answered;

    /// <summary>The server's time stands still: it answers, and nothing else happens in its worlds.</summary>
    internal bool IsWorldStill { get; set; }

    /// <summary>Faults of the server that begin like this are expected, and fail nothing.</summary>
    public string? ExpectedFault { get; set; }

    /// <summary>How long the frames have waited for the server, which those of a real game never do.</summary>
    public TimeSpan Waited { get; private set; }

    /// <summary>The root of the game; another one after a return to the login.</summary>
    public static Main Main => Main.Instance;

    /// <summary>The names of all windows that are built.</summary>
    public static IEnumerable<string> AllWindows => typeof(Main).Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(WindowBase)) && !type.IsAbstract).Select(type => type.Name).Order();

    /// <summary>The fields that outlast a return to the login, of all classes of the client.</summary>
    public static IEnumerable<FieldInfo> State => AtStart.Fields;

    /// <summary>Whether the loading screen covers the scene.</summary>
    public bool IsLoading => Find("Main/LoadingWin") is { IsShown: true };

    /// <summary>A game in which a newcomer has just logged in.</summary>
    public static GameDriver InGame(Stage? stage = null)
    {
        var driver = new GameDriver(stage);
        driver.Enter();
        return driver;
    }

    /// <summary>A game in which the playground's far advanced commander has just logged in.</summary>
    public static GameDriver InPlayground(Stage? stage = null)
    {
        var driver = new GameDriver(stage, ServerSettings.Playground);
        driver.Enter();
        return driver;
    }

    /// <summary>Logs a player in without the login's windows. An account of a new name is made on the way.</summary>
    public void Enter(string name = "commander", string password = "correct horse")
    {
        Ask($"ServerData/register_account?plat=1111&sid={name}&pwd={Uri.EscapeDataString(password)}&is_user=0");
        var login =
            Ask($"Login/login?sid=CQ%23{name}&pwd={Uri.EscapeDataString(password)}&plat=1111&v={Common.Ver}&inter={Common.languageKey}");
        var server = login.GetProperty("service_list").EnumerateArray()
            .First(one => one.GetProperty("service_id").GetInt32() == login.GetProperty("service_id").GetInt32());
        Common.openId = login.GetProperty("open_id").GetString()!;
        Common.password = password;
        Common.serverId = server.GetProperty("service_id").GetInt32();
        Common.serverName = server.GetProperty("name").GetString()!;
        Common.serverLanguage = server.GetProperty("language").GetString()!;
        Common.civilizationLv = server.GetProperty("civilization_lv").GetInt32();
        Common.serverIp = server.GetProperty("ip").GetString()!;
        Common.serverPort = server.GetProperty("service_port").GetInt32();
        if (!Net.Connect(Common.serverIp, Common.serverPort).GetAwaiter().GetResult())
        {
            throw new DriverException("The game server does not answer");
        }

        Net.send(new send_login
        {
            open_id = Common.openId, pwd = password, server_id = Common.serverId, language = Common.languageKey,
        });
        WaitUntil(() => Common.userId != 0, "the player's record to come");
        Windows.Find<LoginWin>()?.Node.DestroyNow();

        // As the overlay does when it starts.
        Net.send(send_get_bag_list.Id);
        Run(0.1);
    }

    /// <summary>Takes the player's city to the system where newcomers begin, unless it is there already.</summary>
    public GameDriver SettleInStarterSystem() => SettleIn(map_area_config.GetList()[0].Id);

    /// <summary>Takes the player's city to a star system, and the map with it.</summary>
    public GameDriver SettleIn(int area)
    {
        Server.Do(
            world =>
            {
                var player = world.Find(Common.userId)!;
                if (player.Info.my_area_id != area)
                {
                    world.Module<Cities>().Resettle(player, area);
                }
            },
            Common.serverId);
        Run(0.2);

        // The city was there from the start, so to speak.
        Windows.Close(WinName.TalkWin);
        Common.mapAreaId = Common.userVo.my_area_id;
        Run(0.3);
        return this;
    }

    /// <summary>Loads the city with the overlay, as the login does.</summary>
    public void OpenCity()
    {
        Main.openScene(WinName.City);
        WaitUntil(() => IncClass.isShown(WinName.SysWin) && !IsLoading, "the city", 20);
    }

    /// <summary>Opens a window as a button would, and waits until it stands still.</summary>
    public T OpenWindow<T>()
        where T : WindowBase
    {
        OpenWindow(typeof(T).Name);
        return Windows.Find<T>()!;
    }

    public void OpenWindow(string name)
    {
        Main.OpenWindow(name);
        WaitFor($"Main/{name}");
        Run(0.5);
    }

    /// <summary>Before the login: starts the game again, as another build or with another server.</summary>
    public void Restart(string startUpFile = "config.json", ServerSettings? settings = null)
    {
        if (Common.userId != 0)
        {
            throw new DriverException("The game can be restarted only before the login");
        }

        WaitForServer();
        Server.Dispose();
        StartServer(settings, startUpFile);
        Get(nameof(StandInPlatform)).DestroyNow();
        Turn(Main.StartAnew);
    }

    /// <summary>The computer sleeps with the game open, which then finds its line again.</summary>
    public void SleepFor(int seconds)
    {
        Server.Sleep(seconds);
        WaitUntil(() => Common.userVo.system_time >= Server.Clock.Now - 5, "the line", 60);
        Run(1);
    }

    /// <summary>Waits until the battle screen can be seen.</summary>
    public void WaitForBattle() =>
        WaitUntil(() => Client.Battle.Instance is { IsShown: true } && !IsLoading, "the battle screen");

    /// <summary>Waits until all that was sent has been answered, without a frame.</summary>
    public void WaitForServer()
    {
        var (start, pause) = (Stopwatch.GetTimestamp(), new SpinWait());
        while (IsBusy() && Stopwatch.GetElapsedTime(start) < Patience)
        {
            pause.SpinOnce();
        }

        Waited += Stopwatch.GetElapsedTime(start);
    }

    protected override void BeforeFrame()
    {
        // Else chance would decide whether a request is answered before or after the step.
        WaitForServer();
        var start = Stopwatch.GetTimestamp();
        Auditor.LookNowAndThen();
        Server.Advance(IsWorldStill ? 0 : Clock.Step);
        Waited += Stopwatch.GetElapsedTime(start);
        WaitForServer();
        ThrowServerFaults();
    }

    protected override void Dispose(bool disposing)
    {
        Auditor.Dispose();
        Net.Leave();
        Main?.Node.DestroyNow();
        Server.Dispose();
        AtStart.Restore();
        base.Dispose(disposing);
        ThrowServerFaults();
    }

    private void StartServer(ServerSettings? settings, string startUpFile)
    {
        settings ??= new() { IsPlayground = true };
        Common.random = new(settings.Seed);
        Server = Server.Start(settings with
        {
            StartTime = settings.StartTime ?? Noon, PasswordRounds = Math.Min(settings.PasswordRounds, 1), Log = NoteFault,
            Answered = answer => Answered?.Invoke(answer),
        });
        Settings.Current = new Settings
        {
            StartUpFile = startUpFile, URL_CN = Server.Address, URL_EN = Server.Address, URL_JP = Server.Address,
        };
    }

    private void NoteFault(string fault)
    {
        if (ExpectedFault is null || !fault.StartsWith(ExpectedFault, StringComparison.Ordinal))
        {
            serverFaults.Enqueue(fault);
        }
    }

    private void ThrowServerFaults()
    {
        if (!serverFaults.IsEmpty)
        {
            var faults = string.Join(Environment.NewLine, serverFaults);
            serverFaults.Clear();
            throw new DriverException($"The server logged: {faults}");
        }
    }

    /// <summary>Requests and messages are on their way, which takes no time that the game could measure.</summary>
    private bool IsBusy()
    {
        if (Net.socketVo is { } line && !lines.Contains(line))
        {
            lines.Add(line);
        }

        lines.RemoveAll(line => line.Ports.Server != Server.GamePort || (line.HasEnded && Server.IsQuiet(line.Ports.Own, 0, 0) is null));
        return Stage.AwaitsTasks || Web.UnderWay > 0 || lines.Exists(IsBusy);
    }

    /// <summary>
    /// A line that the server does not know has still to be accepted, or has been cut and the game is about to learn of it. One that the
    /// game has left must be known to be so: else the server would go on for a while as if the player were there.
    /// </summary>
    private bool IsBusy(SocketVo line) => line.HasEnded || !line.IsConnected
        || Server.IsQuiet(line.Ports.Own, line.Traffic.Sent, line.Traffic.Received) is not true;

    private static JsonElement Ask(string page)
    {
        var answer = Web.Get($"{Common.URLHead}{Common.serverPath}/index.php/Home/{page}", contentType: Settings.Current.HttpHeader)
            .GetAwaiter().GetResult();
        return answer.Error is null ? JsonElement.Parse(answer.Body) : throw new DriverException($"The back-end: {answer.Error}");
    }
}
