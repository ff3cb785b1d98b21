using System.Reflection;
using Voidrim.Client;
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.LocalServer;

namespace Voidrim.Shots;

/// <summary>The scenes of all classes of <see cref="Tour"/>, by name.</summary>
public static class Scenes
{
    public const string Everything = "tour";

    /// <summary>The game's layouts and the samples.</summary>
    internal static readonly Layouts Layouts = new(typeof(Game).Assembly, typeof(Scenes).Assembly) { Texts = Game.WordsOf };

    private static readonly Dictionary<string, MethodInfo> All = typeof(Tour).Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(Tour)) && !type.IsAbstract)
        .OrderBy(type => type.Name, StringComparer.Ordinal)
        .SelectMany(type => type.GetMethods(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly))
        .ToDictionary(method => $"{method.DeclaringType!.Name.Replace(nameof(Tour), "")}-{method.Name}");

    /// <summary>The scenes from which somebody can play on.</summary>
    public static IEnumerable<string> Playable =>
        All.Where(scene => !scene.Value.IsDefined(typeof(OnlyAPictureAttribute))).Select(scene => scene.Key);

    /// <summary>The scenes that a word stands for: all, or those of one class. Any other word is the name of one scene or layout.</summary>
    public static IEnumerable<string> Named(string word) =>
        All.Keys.Where(name => word == Everything || name.StartsWith($"{word}-", StringComparison.Ordinal)).DefaultIfEmpty(word);

    public static bool AreAllAmong(IEnumerable<string> names) => !All.Keys.Except(names).Any();

    /// <summary>
    /// What is wrong with the screen: texts that don't fit, lie on others or are hard to read, numbers whose digits are not parted, symbols
    /// without a name, rows that no click reaches, empty lists without a word, cells out of line, red points on words, more than one amber
    /// button, stand-in pictures.
    /// </summary>
    public static IEnumerable<string> Flaws()
    {
        var root = Main.Instance.Node;
        var standIns = root.AllBelow<Sprite>().Where(sprite => sprite.IsStandIn)
            .Select(sprite => $"no picture \"{sprite.PictureName}\": {sprite.Node}");
        return
        [
            .. TightTexts.Below(root), .. OverlappingTexts.Below(root), .. FaintTexts.Below(root), .. BareNumbers.Below(root),
            .. NamelessButtons.Below(root), .. DeafAreas.Below(root), .. SilentLists.Below(root), .. RaggedGrids.Below(root),
            .. PointsOnWords.Below(root), .. AmberButtons.Below(root), .. standIns,
        ];
    }

    /// <summary>A game at its login, where each scene begins.</summary>
    /// <param name="pictures">Kept from one game to the next, they are drawn only once.</param>
    public static GameDriver NewGame(PictureStore? pictures = null, string language = LanguageKey.en, ServerSettings? settings = null)
    {
        var stage = Game.MakeStage(new Desktop(), pictures ?? Game.MakePictures(), Layouts);
        new Node("sky", stage.Root).Add<Sky>();
        return new(stage, settings, language);
    }

    /// <summary>Plays a scene up to its picture, or else opens the layout of that name.</summary>
    /// <param name="isPlayedOn">See <see cref="Tour.IsPlayedOn"/>.</param>
    /// <param name="doors">Is told where the walk begins, and of the shortcuts that it can't see.</param>
    /// <param name="isForNewcomer">See <see cref="Tour.IsForNewcomer"/>.</param>
    public static void Play(string name, GameDriver driver, bool isPlayedOn = false, DoorWatch? doors = null, bool isForNewcomer = false)
    {
        if (All.TryGetValue(name, out var scene))
        {
            var tour = (Tour)Activator.CreateInstance(scene.DeclaringType!)!;
            tour.Driver = driver;
            tour.IsPlayedOn = isPlayedOn;
            tour.Doors = doors;
            tour.IsForNewcomer = isForNewcomer;
            scene.CreateDelegate<Action>(tour)();
        }
        else if (driver.Stage.Layouts.HasPath(name))
        {
            driver.Enter();
            Main.Instance.OpenWindow(name);
            driver.Run(1);
        }
        else
        {
            throw new DriverException("There is no such scene or layout");
        }
    }
}
