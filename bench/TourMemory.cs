using System.Diagnostics;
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
    /// <summary>Names a process that tells which windows its scenes show, so that the measured game can leave most scenes out.</summary>
    public const string ScoutName = "tour-scout";

    private static string Program => typeof(TourMemory).Assembly.Location;

    public static string Measure()
    {
        var scouts = Environment.ProcessorCount;
        var scenes = Scenes.Named(Scenes.Everything).ToList();
        var known = scenes.Chunk((scenes.Count + scouts - 1) / scouts).AsParallel().AsOrdered().WithDegreeOfParallelism(scouts)
            .SelectMany(Ask).ToList();
        using var screen = new VirtualScreen(1600, 900);
        var runtimeSettings = Path.ChangeExtension(RunningGame.Program(), "runtimeconfig.json");
        using var game = screen.Start("dotnet", ["exec", "--runtimeconfig", runtimeSettings, Program, TouredGame.Name, .. known]);
        var errors = game.StandardError.ReadToEndAsync();
        var rounds = game.StandardOutput.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries);
        game.WaitForExit();
        return game.ExitCode == 0 ? string.Join("; then ", rounds) : throw new DriverException($"The tour broke off: {errors.Result}");
    }

    /// <summary>Writes a line for each scene: its name and those of its windows, with spaces between.</summary>
    public static int Scout(string[] scenes)
    {
        foreach (var scene in scenes)
        {
            using var driver = Scenes.NewGame();
            Scenes.Play(scene, driver);
            Console.WriteLine(string.Join(' ', [scene, .. GameDriver.AllWindows.Where(IncClass.isShown)]));
        }

        return 0;
    }

    private static string[] Ask(string[] scenes)
    {
        using var scout = Process.Start(new ProcessStartInfo("dotnet", [Program, ScoutName, .. scenes]) { RedirectStandardOutput = true })!;
        var known = scout.StandardOutput.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries);
        scout.WaitForExit();
        return known.Length == scenes.Length ? known : throw new DriverException($"A scene can't be played: {scenes[known.Length]}");
    }
}
