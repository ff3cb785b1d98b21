using Voidrim.App;
using Voidrim.Client.Shell;
using Voidrim.Engine;

const string game = "Voidrim";

Log.Written += (level, message) => Console.WriteLine($"{level}: {message}");
using var log = new LogFile(Path.Combine(Folders.Data(game), "game.log"));

var pictures = new PictureStore(Folders.Cache(game));
pictures.Add(new SkinNames());
pictures.Add(new ArtPictures());
var stage = new Stage(pictures) { Desktop = new SystemDesktop() };
using var window = new GameWindow(game, stage);
StartScene.Open(stage);
window.Run();
