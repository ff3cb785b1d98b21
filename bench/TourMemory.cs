using Voidrim.Client;
using Voidrim.Driver;
using Voidrim.Shots;

namespace Voidrim.Bench;

/// <summary>
/// What the game holds after every window and ten battles, and after all that once more. It is a first start: in the first round all
/// pictures are drawn, in the second they come from the cache on disk.
/// </summary>
internal static class TourMemory
{
    public static string Measure()
    {
        var scenes = Scenes.Named(Scenes.Everything).Select(scene => string.Join(' ', [scene, .. WindowsOf(scene)])).ToList();
        using var screen = new VirtualScreen(1600, 900);
        var runtimeSettings = Path.ChangeExtension(RunningGame.Program(), "runtimeconfig.json");
        using var game = screen.Start("dotnet",
            ["exec", "--runtimeconfig", runtimeSettings, typeof(TourMemory).Assembly.Location, TouredGame.Name, .. scenes]);
        var errors = game.StandardError.ReadToEndAsync();
        var rounds = game.StandardOutput.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries);
        game.WaitForExit();
        return game.ExitCode == 0 ? string.Join("; then ", rounds) : throw new DriverException($"The tour broke off: {errors.Result}");
    }

    private static List<string> WindowsOf(string scene)
    {
        using var driver = Scenes.NewGame();
        Scenes.Play(scene, driver);
        return [.. GameDriver.AllWindows.Where(IncClass.isShown)];
    }
}
