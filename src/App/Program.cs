using System.Runtime.InteropServices;
using Voidrim.App;
using Voidrim.Art;
using Voidrim.Client;
using Voidrim.Engine;

// Started from its source, the game shows changed layouts at once.
const string sources = "src/Client";

Allocator.ReturnFreeMemory();
Settings.Current = Settings.Read(Path.Combine(AppContext.BaseDirectory, "settings.json"));
using var folder = new PlayerFolder(args.Contains("--playground"), args.Contains("--visitor"), !args.Contains("--no-guide"));
StandInDialog.ForDevelopers = args.Contains("--playground");
AppDomain.CurrentDomain.UnhandledException += (_, fault) => Log.Error($"The game ends by a fault: {fault.ExceptionObject}");
var place = folder.WindowPlace;

// The first scene is made while the window opens: each takes a quarter of a second.
var making = Task.Run(MakeStage);
var graphics = args.Contains("--driver") ? Graphics.Driver : args.Contains("--no-driver") ? Graphics.Plain : Graphics.Automatic;
using var window = OpenWindow();
if (window is null)
{
    return 1;
}

var stage = making.GetAwaiter().GetResult();
using var sound = new SoundDevice(stage.Sounds);

// Ended from outside, the game keeps what has happened all the same.
using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, Quit);
using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Quit);
using var hungUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, Quit);

// The end comes without a way back to here when the screen is lost.
AppDomain.CurrentDomain.ProcessExit += (_, _) => folder.Dispose();
window.Run(stage);
stage.Preferences.Set(PrefsName.WindowPlace, window.Place);
Net.Leave();
return folder.IsUsable ? 0 : 1;

GameWindow? OpenWindow()
{
    try
    {
        return new GameWindow(Game.Name, Wordmark.DrawIcon, graphics, place);
    }
    catch (InvalidOperationException error)
    {
        Log.Error(error.Message);
        return null;
    }
}

void Quit(PosixSignalContext signal)
{
    signal.Cancel = true;
    stage.Desktop.Quit();
    if (OperatingSystem.IsWindows() && signal.Signal is not PosixSignal.SIGINT)
    {
        // The console is closed or the user logs out: Windows ends the process as soon as this returns.
        folder.Dispose();
    }
}

Stage MakeStage()
{
    var stage = folder.MakeStage();
    if (Directory.Exists(sources))
    {
        stage.Layouts.Watch(sources, stage.Post);
    }

    return stage;
}
