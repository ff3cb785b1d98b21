using Voidrim.App;
using Voidrim.Client;
using Voidrim.Engine;

// Started from its source, the game shows changed layouts at once.
const string sources = "src/Client";

Log.Written += (level, message) => Console.WriteLine($"{level}: {message}");
using var log = new LogFile(Path.Combine(Folders.Data(Game.Name), "game.log"));

// The first scene is made while the window opens: each takes a quarter of a second.
var making = Task.Run(MakeStage);
var graphics = args.Contains("--driver") ? Graphics.Driver : args.Contains("--no-driver") ? Graphics.Plain : Graphics.Automatic;
using var window = new GameWindow(Game.Name, graphics);
var stage = making.GetAwaiter().GetResult();
using var sound = new SoundDevice(stage.Sounds);
window.Run(stage);

static Stage MakeStage()
{
    var stage = Game.MakeStage(new SystemDesktop(), Folders.Data(Game.Name), Folders.Cache(Game.Name), hasSound: true);
    stage.Layouts.Add(typeof(StartScene).Assembly);
    if (Directory.Exists(sources))
    {
        stage.Layouts.Watch(sources, stage.Post);
    }

    stage.Layouts.Create<StartScene>(stage.Root);
    return stage;
}
