using System.Diagnostics;
using Voidrim.Driver;

namespace Voidrim.Bench;

/// <summary>What the game takes of one core while the player does nothing: in a real window, without a graphics card, with music.</summary>
internal static class IdleCpu
{
    /// <summary>All pictures are made by then, also of the first fleets that fly by.</summary>
    private static readonly TimeSpan Settling = TimeSpan.FromSeconds(45);
    private static readonly TimeSpan Watching = TimeSpan.FromSeconds(15);

    public static string Measure()
    {
        using var screen = new VirtualScreen(1600, 900);
        using var game = new RunningGame(screen, "--playground");
        game.EnterAsGuest();
        Thread.Sleep(Settling);

        // The gate to the star map, then the player's portrait.
        var window = screen.Window();
        screen.Click(window.Right - 72, window.Bottom - 72);
        var map = Share(game);
        screen.Click(window.Left + 60, window.Top + 60);
        return $"{Share(game):F1} % under a still window, {map:F1} % on the bare map";
    }

    private static double Share(RunningGame game)
    {
        Thread.Sleep(Settling);
        var (before, clock) = (game.ProcessorTime, Stopwatch.StartNew());
        Thread.Sleep(Watching);
        return 100 * (game.ProcessorTime - before) / clock.Elapsed;
    }
}
