using Voidrim.Client;
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.Shots;

if (Options.Read(args) is not { } options)
{
    Console.Error.WriteLine("""
        Shots NAME... [-c PATH-TO-CLICK]... [-o FOLDER] [-s SCALE] [-l LANGUAGE]
        A PNG of each layout or scene, and a line for each text that does not fit. "tour" stands for all scenes; no name, for the samples.
        """);
    return 2;
}

var pictures = Game.MakePictures();
var layouts = new Layouts(typeof(Game).Assembly, typeof(Options).Assembly) { Texts = Game.WordsOf };
foreach (var mistake in layouts.Check())
{
    Console.Error.WriteLine(mistake);
}

var failed = 0;
foreach (var name in options.Names)
{
    var stage = Game.MakeStage(new Desktop(), pictures, layouts);
    new Node("sky", stage.Root).Add<Sky>();
    Common.isFirstLoad = true;
    using var driver = new GameDriver(stage, language: options.Language);
    try
    {
        if (Scenes.All.GetValueOrDefault(name) is { } scene)
        {
            scene(driver);
        }
        else
        {
            driver.Enter();
            Main.Instance.OpenWindow(name);
            driver.Run(Main.Instance.Node.Find(name) is null ? 0 : 1);
        }

        foreach (var path in options.Clicks)
        {
            driver.Click($"Main/{name}/{path}");
        }

        driver.Run(options.Clicks.Count);
        var file = Path.Combine(options.Folder, $"{name}.png");
        driver.Shoot(file, options.Scale);
        Console.WriteLine(file);
        foreach (var text in TightTexts.Below(Main.Instance.Node))
        {
            Console.WriteLine($"  {text}");
        }
    }
    catch (DriverException error)
    {
        Console.Error.WriteLine($"{name}: {error.Message}");
        failed++;
    }
}

return failed == 0 ? 0 : 1;
