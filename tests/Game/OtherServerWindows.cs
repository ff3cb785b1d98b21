using Voidrim.Driver;
using Voidrim.Protocol;
using Voidrim.Shots;
using Xunit;

namespace Voidrim.Client.Tests;

public sealed class OtherServerActivitiesToCampTests() : OtherServerWindows(0);

public sealed class OtherServerCaptainsToGuideTests() : OtherServerWindows(1);

public sealed class OtherServerHoldingsToShellTests() : OtherServerWindows(2);

public sealed class OtherServerShipToYardTests() : OtherServerWindows(3);

/// <summary>
/// All windows that the scenes of some tours show. Together they would take one process as long as all other tests take the rest of the
/// machine, so there is a class for each part of the alphabet.
/// </summary>
public abstract class OtherServerWindows(int part) : OtherServerSweep
{
    private static readonly string[] FirstTours = ["", "Captains", "Holdings", "Ship"];

    /// <summary>What the root handles changes the player's state under any window, and redraws many.</summary>
    [Fact]
    public void Every_window_outlasts_its_own_messages_and_those_of_the_root()
    {
        var waiting = GameDriver.AllWindows.ToList();
        foreach (var scene in Scenes.Named(Scenes.Everything).Where(IsOurs))
        {
            foreach (var window in ShownBy(scene, waiting))
            {
                waiting.Remove(window);
                Send(For(window), window, driver => Scenes.Play(scene, driver));
                Send(For(nameof(Main)), window, driver => Scenes.Play(scene, driver), isHasty: true);
            }
        }

        CheckFailures();
    }

    /// <summary>Those that lead to another scene come first, so that the window is still there to be closed after the rest.</summary>
    private static IEnumerable<ushort> For(string window) => OtherServer.Messages.Where(id => Routes.Of(id).Contains(window))
        .OrderByDescending(id => id is recv_battle_id.Id or recv_get_goods_x_y.Id);

    private static List<string> ShownBy(string scene, List<string> windows)
    {
        using var driver = Scenes.NewGame();
        Scenes.Play(scene, driver);
        return windows.FindAll(IncClass.isShown);
    }

    private bool IsOurs(string scene) => Array.FindLastIndex(FirstTours, first => string.CompareOrdinal(scene, first) >= 0) == part;
}
