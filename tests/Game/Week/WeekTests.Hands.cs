/*
 * Finds controls, clicks them through the driver's input, and clears away whatever covers the
 * screen. Tap reports whether it could click, while Press retries for a while and then throws
 * MissingControl. A successful Tap ends in Settle, which lets the game run and waits out loading,
 * announcements and attacks on the city. Settle also raises the count of interruptions, by which
 * UnlessInterrupted tells a disturbed errand from a broken one. Ask reads the server's state for
 * decisions and checks.
 */
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.LocalServer;

namespace Voidrim.Client.Tests;

/// <summary>How the newcomer finds buttons and puts windows away.</summary>
public sealed partial class WeekTests
{
    /// <summary>In one sitting. A button that does nothing would otherwise be pressed for ever.</summary>
    private const int MostClicks = 2000;

    /// <summary>
    /// Settle raises the first and UnlessInterrupted compares it before and after; Tap raises the
    /// second up to MostClicks.
    /// </summary>
    private int interruptions, clicks;

    private static Node Screen => GameDriver.Main.Node;

    private static bool IsInBattle => Battle.Instance is { IsShown: true };

    /// <summary>
    /// Without a city the comparison with null gives false.
    /// </summary>
    private bool IsCityInBattle => Ask(me => me.World.Module<StarSystems>().CityOf(me)?.BattleId > 0);

    private int Now => Ask(me => me.World.Clock.Now);

    /// <summary>
    /// Goes into failure messages. OpenWindows leaves WordTipWin out, so it is added here to have
    /// its text shown too.
    /// </summary>
    private string Situation => $"Day {Day}, task {Next?.task_id}. "
        + string.Join("; ",
        OpenWindows().Append(WinName.WordTipWin).Where(Windows.IsOpen)
            .Select(window => $"{window}: {string.Join('|', Driver.Texts($"Main/{window}"))}"));

    private static List<T> Shown<T>()
        where T : Component => [.. Screen.AllBelow<T>().Where(one => one.IsShown)];

    /// <summary>
    /// The last child comes first, which ReadOn relies on. The city, the map and the battle don't
    /// count, so an empty list means that nothing lies over them.
    /// </summary>
    private static List<string> OpenWindows() =>
    [
        .. Screen.Children.Where(node => node.IsShown && node.Get<WindowBase>() is not null).Select(node => node.Name).Reverse()
            .Except([WinName.SysWin, WinName.CityWin, WinName.Map, WinName.LoadingWin, WinName.WordTipWin, WinName.Battle]),
    ];

    /// <summary>
    /// For controls the errand can't do without: unlike Tap it throws, and UnlessInterrupted may
    /// catch that.
    /// </summary>
    private Node Control(string path) => Driver.Find(path) ?? throw new MissingControl($"There is no {path}. {Situation}");

    /// <summary>Clicks a control, or the frame on it, if nothing covers it.</summary>
    private bool Tap(Node? node)
    {
        if (node is not null)
        {
            Driver.LookAt(node);
        }

        if (node is not { IsShown: true } || node.Get<TouchArea>() is not { Disabled: false } area)
        {
            return false;
        }

        // Scrolling moves the node, so this has to come before its point is worked out.
        node.GetAbove<ScrollView>()?.Show(node);
        // The middle of the touch area, with Y negated for the node's own axes: MidX 40 and MidY
        // 15 give (40, -15).
        var point = node.ToWorld(new(area.Box.MidX, -area.Box.MidY));
        // The click counts only if it would land on this area, or on a ClickFrame attached to this
        // very node. Anything else on top means the control is covered.
        if (Driver.Stage.Input.Hit(point) is not { } hit || (hit != area && hit.Node.GetAbove<ClickFrame>()?.Node.Parent != node))
        {
            return false;
        }

        Require(++clicks < MostClicks, $"The newcomer goes round in circles at {node.Name}.");
        Driver.ClickAt(point);
        Settle();
        return true;
    }

    /// <summary>Clicks a control of this name if one can be reached.</summary>
    private bool Tap(string name, Node? within = null) =>
        (within ?? Screen).AllBelow<TouchArea>().Where(area => area.Node.Name == name).Reverse().ToList().Exists(area => Tap(area.Node));

    /// <summary>Clicks controls that must be there, or come within moments.</summary>
    private void Press(params string[] names)
    {
        foreach (var name in names)
        {
            Press(() => Tap(name), name);
        }
    }

    private void Press(Func<bool> tap, string what)
    {
        if (!TapSoon(tap))
        {
            throw new MissingControl($"There is no {what} to press. {Situation}");
        }
    }

    /// <summary>
    /// Up to 20 tries with 0.2 seconds after each, so about 4 seconds, or longer if Settle has
    /// something to wait out.
    /// </summary>
    private bool TapSoon(Func<bool> tap)
    {
        for (var tries = 0; tries < 20; tries++)
        {
            if (tap())
            {
                return true;
            }

            Settle(0.2);
        }

        return false;
    }

    private void TapWhileOffered(string name, Node? within = null)
    {
        while (Tap(name, within))
        {
        }
    }

    /// <summary>An alarm or the announcement of a feature takes the screen, and the errand is dropped, as a player's would be.</summary>
    private void UnlessInterrupted(Action errand)
    {
        var before = interruptions;
        try
        {
            // A missing control is forgiven only if an interruption was counted during the errand;
            // failed assertions always pass through.
            errand();
        }
        catch (MissingControl) when (interruptions > before)
        {
        }
    }

    /// <summary>
    /// Runs the game, notes the player's state in the books, then waits until the screen can be
    /// used again.
    /// </summary>
    private void Settle(double seconds = 0.4)
    {
        Driver.Run(seconds);
        Driver.Server.Do(world => books.Note(world.Find(Common.userId)!));
        while (Driver.Find("Main/LoadingWin") is { IsShown: true })
        {
            Driver.WaitUntil(() => Driver.Find("Main/LoadingWin") is not { IsShown: true }, "the end of loading", 20);
            Driver.Run(seconds);
        }

        if (Windows.IsOpen(WinName.UnlockFunWin))
        {
            // Counted before the wait, and settled again after it, as something else may follow
            // the announcement.
            interruptions++;
            Driver.WaitUntil(() => !Windows.IsOpen(WinName.UnlockFunWin), "the end of the announcement");
            Settle();
        }

        // Each call during an attack on the city adds one. The wait below stops once the battle
        // itself is on the screen, which ClearScreen then sits out.
        interruptions += IsCityInBattle ? 1 : 0;
        while (!IsInBattle && IsCityInBattle)
        {
            Skip(10);
        }
    }

    /// <summary>Back to the city or the map with nothing over it; a battle, such as a raid on the city, is sat out.</summary>
    private void ClearScreen()
    {
        // One obstacle is dealt with per round, and the list is read again. Windows that want a
        // choice are answered before Escape is tried on the rest.
        for (var tries = 0; IsInBattle || OpenWindows().Count > 0; tries++)
        {
            Require(tries < 200, "There is no way out.");
            if (IsInBattle)
            {
                WaitForFleets();
            }
            else if (Windows.IsOpen(WinName.ChooseWorldCampWin))
            {
                Press("chooseBt2", "goBt");
                Settle(6);
            }
            else if (Windows.IsOpen(WinName.JoinLeagueGiftWin))
            {
                Press("confirmBt");
            }
            else if (!ReadOn())
            {
                Driver.Press(Key.Escape);
                Settle(0.3);
            }
        }

        // Copied to a list first, because destroying nodes changes the tree being searched.
        Screen.AllBelow<ClickFrame>().ToList().ForEach(frame => frame.Node.DestroyNow());
    }

    /// <summary>Clicks on through a dialogue or the card of something new.</summary>
    private bool ReadOn()
    {
        // Only the first window in the list counts; a dialogue beneath another window is left
        // alone.
        if (OpenWindows() is not [WinName.TalkWin or WinName.NewItemWin or WinName.NewHeroWin, ..])
        {
            return false;
        }

        Driver.ClickAt(default);
        Settle(0.3);
        return true;
    }

    private void ReadToEnd()
    {
        while (ReadOn())
        {
        }
    }

    /// <summary>
    /// Situation asks the server and reads the windows, so it is put together only on failure.
    /// </summary>
    private void Require(bool isSo, string otherwise) => Xunit.Assert.True(isSo, isSo ? "" : $"{otherwise} {Situation}");

    /// <summary>
    /// The callback runs inside the server's Do. Queries must be turned into lists there, or they
    /// would run later, outside it.
    /// </summary>
    private T Ask<T>(Func<Player, T> ask)
    {
        T answer = default!;
        Driver.WaitForServer();
        Driver.Server.Do(world => answer = ask(world.Find(Common.userId)!));
        return answer;
    }

    /// <summary>
    /// A type of its own, so that UnlessInterrupted can catch it without swallowing other failures.
    /// </summary>
    private sealed class MissingControl(string message) : Exception(message);
}
