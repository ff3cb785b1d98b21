using System.Runtime.InteropServices;
using Voidrim.App;
using Voidrim.Art;
using Voidrim.Client;
using Voidrim.Engine;
using Voidrim.LocalServer;

// Started from its source, the game shows changed layouts at once.
const string sources = "src/Client";

Allocator.ReturnLargePieces();
Log.Written += (level, message) => Console.WriteLine($"{level}: {message}");
using var log = new LogFile(Path.Combine(Folders.Data(Game.Name), "game.log"));
Settings.Current = Settings.Read(Path.Combine(AppContext.BaseDirectory, "settings.json"));

// Where no back-end is set, the player has a small world on this machine.
using var world = Settings.Current.HasBackEnd ? null : StartWorld();

// The first scene is made while the window opens: each takes a quarter of a second.
var making = Task.Run(MakeStage);
var graphics = args.Contains("--driver") ? Graphics.Driver : args.Contains("--no-driver") ? Graphics.Plain : Graphics.Automatic;
using var window = new GameWindow(Game.Name, Wordmark.DrawIcon, graphics);
var stage = making.GetAwaiter().GetResult();
using var sound = new SoundDevice(stage.Sounds);

// Ended from outside, the game keeps what has happened all the same.
using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, Quit);
using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Quit);
using var hungUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, Quit);
window.Run(stage);
Net.Leave();

void Quit(PosixSignalContext signal)
{
    signal.Cancel = true;
    stage.Desktop.Quit();
}

static Stage MakeStage()
{
    var stage = Game.MakeStage(new SystemDesktop(), Folders.Data(Game.Name), Folders.Cache(Game.Name), hasSound: true);
    if (Directory.Exists(sources))
    {
        stage.Layouts.Watch(sources, stage.Post);
    }

    Main.Begin(stage);
    return stage;
}

static Server StartWorld()
{
    var server = Server.Start(new ServerSettings
    {
        Folder = Path.Combine(Folders.Data(Game.Name), "world"),
        ChecksAge = Settings.Current.ChecksAge,
        LeastVersion = Version.TryParse(Settings.Current.LeastVersion, out var least) ? least : null,
        ClosedNotice = Settings.Current.ClosedNotice,
        Log = message => Log.Warn($"The local server: {message}"),
    });
    Settings.Current = Settings.Current with { URL_CN = server.Address, URL_EN = server.Address, URL_JP = server.Address };
    return server;
}
