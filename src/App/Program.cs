using Voidrim.App;
using Voidrim.Client.Shell;
using Voidrim.Engine;

const string game = "Voidrim";

// Started from its source, the game shows changed layouts at once.
const string sources = "src/Client";

Log.Written += (level, message) => Console.WriteLine($"{level}: {message}");
using var log = new LogFile(Path.Combine(Folders.Data(game), "game.log"));

// The first scene is made while the window opens: each takes a quarter of a second.
var making = Task.Run(MakeStage);
using var window = new GameWindow(game, args.Contains("--driver") ? Graphics.Driver : args.Contains("--no-driver") ? Graphics.Plain : Graphics.Automatic);
window.Run(making.GetAwaiter().GetResult());

static Stage MakeStage()
{
    var pictures = new PictureStore(Folders.Cache(game));
    pictures.Add(new SkinNames());
    pictures.Add(new ArtPictures());
    var layouts = new Layouts(typeof(ArtPictures).Assembly, typeof(StartScene).Assembly);
    var stage = new Stage(pictures, layouts) { Desktop = new SystemDesktop() };
    if (Directory.Exists(sources))
    {
        layouts.Watch(sources, stage.Post);
    }

    layouts.Create<StartScene>(stage.Root);
    return stage;
}
