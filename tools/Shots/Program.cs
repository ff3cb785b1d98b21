/*
 * Draws each chosen scene in a game of its own, writes its PNG and prints the flaws found in it.
 * The pictures are made once and handed to every game. A scene that fails is counted and the loop
 * goes on. The exit code is 2 for arguments that can't be read, 1 if a scene failed and 0
 * otherwise; layout mistakes and flaws are printed but don't change it.
 */
using Voidrim.Client;
using Voidrim.Driver;
using Voidrim.Shots;

if (Options.Read(args) is not { } options)
{
    Console.Error.WriteLine("""
        Shots NAME... [-c PATH-TO-CLICK]... [-o FOLDER] [-s WIDTHxHEIGHT] [-l en|cn|tc|jp|kr|ru] [-n]
        A PNG of each layout or scene, and a line for each flaw: texts that are tight, faint or lie on others, bare numbers, nameless
        symbols, silent empty lists, cells out of line, stand-in pictures.
        NAME is a layout (BagWin), a scene (Bag-Materials), the scenes of one class (Bag) or all of them (tour); none, the samples.
        -n shows a newcomer instead of somebody who owns a lot, and names the scenes that a newcomer can't reach.
        """);
    return 2;
}

var pictures = Game.MakePictures();
foreach (var mistake in Scenes.Layouts.Check())
{
    Console.Error.WriteLine(mistake);
}

var failed = 0;
var unseen = GameDriver.AllWindows.ToList();
foreach (var name in options.Names)
{
    using var driver = Scenes.NewGame(pictures, options.Language);
    try
    {
        Scenes.Play(name, driver, isForNewcomer: options.IsForNewcomer);
        foreach (var path in options.Clicks)
        {
            driver.Click($"Main/{name}/{path}");
        }

        driver.Run(options.Clicks.Count);
        if (options.Screen is var (width, height))
        {
            // Only now, as by a player who pulls the window to another size.
            driver.Stage.Resize(width, height);
            driver.Frame();
        }

        var file = Path.Combine(options.Folder, $"{name}.png");
        driver.Shoot(file);
        Console.WriteLine(file);
        // Asked after the clicks, while this game is still open: a window that a click has closed
        // stays on the list unless another scene shows it.
        unseen.RemoveAll(IncClass.isShown);
        foreach (var text in Scenes.Flaws())
        {
            Console.WriteLine($"  {text}");
        }
    }
    catch (Exception error) when (error is DriverException || options.IsForNewcomer)
    {
        // For a newcomer any exception counts as a scene out of reach; otherwise only a
        // DriverException comes here, and others end the program.
        Console.Error.WriteLine($"{name}: {error.Message}");
        failed++;
    }
}

if (Scenes.AreAllAmong(options.Names) && unseen.Count > 0)
{
    Console.WriteLine($"No scene shows: {string.Join(", ", unseen)}");
}

return failed == 0 ? 0 : 1;
