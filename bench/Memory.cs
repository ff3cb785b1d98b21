using Voidrim.Driver;

namespace Voidrim.Bench;

/// <summary>What the game holds, with its own server, half a minute after a player has come back to the city.</summary>
internal static class Memory
{
    public const int LookAround = 30;

    public static string Measure()
    {
        using var screen = new VirtualScreen(1600, 900);
        using (var first = new RunningGame(screen, "--no-guide"))
        {
            first.EnterAsGuest();
            Thread.Sleep(TimeSpan.FromSeconds(LookAround));
            first.Quit();
        }

        using var game = new RunningGame(screen);
        game.WaitUntilOpen();
        Thread.Sleep(TimeSpan.FromSeconds(LookAround));
        return $"{game.Megabytes:F0} MB";
    }
}
