/*
 * Starts the game as a process of its own on a virtual screen and drives it by mouse and keyboard,
 * then judges it by pixels, window place, log and exit code. As nothing tells the tests when the
 * game is done with a step, they poll with a time limit before going on. xUnit makes a new
 * instance for each test, so each has a screen of its own, and the games on it are disposed before
 * Dispose takes it away.
 */
using SkiaSharp;
using Voidrim.Driver;
using Xunit;

namespace Voidrim.Window.Tests;

/// <summary>The real game in a real window: what can't be seen without a screen.</summary>
public sealed class WindowTests : IDisposable
{
    /// <summary>
    /// The side in pixels of the square examined in each corner of the window: 60 by 60 makes 3600
    /// pixels, of which more than 20 must differ in colour.
    /// </summary>
    private const int Corner = 60;
    /// <summary>
    /// Mixes Latin and Chinese, so that typing and copying are tested beyond ASCII.
    /// </summary>
    private const string Name = "Ada-星尘";

    /// <summary>
    /// Must match a pixel exactly, so a new caret colour in the game has to be repeated here.
    /// </summary>
    private static readonly SKColor Caret = new(0xFF4FD1FF);

    private readonly VirtualScreen screen = new(1600, 900);

    /// <summary>
    /// Both ways of drawing have to pass the same steps.
    /// </summary>
    [Theory]
    [InlineData("--driver")]
    [InlineData("--no-driver")]
    public void The_game_opens_takes_clicks_and_text_changes_its_size_and_ends(string drawing)
    {
        using var game = new RunningGame(screen, drawing);
        game.SkipFilm();
        WaitUntilFilled();

        // From the rules to the field for the account.
        game.WaitForMain(60, 248);
        screen.Press("Return");
        // The place found is kept, as the field is clicked 71 pixels below it.
        var guest = game.WaitForMain(-140, 62);
        screen.Click(guest.X, guest.Y + 71);
        // Keys sent before the field has the focus would be lost, and the caret is the sign that
        // it has.
        WaitUntil(() => Shows(Caret), "The field has no caret");
        screen.Type(Name);
        // The field's content can't be read from outside, so it is selected and copied, and the
        // clipboard shows what arrived.
        screen.Press("ctrl+a");
        screen.Press("ctrl+c");
        Assert.Equal(Name, screen.Clipboard);

        screen.Resize(1000, 700);
        WaitUntilFilled(1000, 700);
        // F11 and alt+Return are tried one after the other: the first fills the screen, the second
        // has to bring back the size from before, 1000 × 700, and not the one at the start.
        screen.Press("F11");
        WaitUntilFilled(1600, 900);
        screen.Press("alt+Return");
        WaitUntilFilled(1000, 700);

        Assert.Equal(0, game.Quit());
        Assert.DoesNotContain("Error", game.Log);
        Assert.DoesNotContain("Warning:", game.Log);
    }

    [Fact]
    public void A_player_goes_from_the_login_through_city_map_and_a_battle_to_its_report()
    {
        using var game = new RunningGame(screen, "--no-driver", "--playground");
        game.EnterAsGuest();
        Assert.True(game.Opens("CityWin"), game.Log);

        // The gate to the star map, the list of what is near, and in its second row outlaws that any good fleet beats.
        game.ClickToOpen(595, 303, "Map");
        game.ClickToOpen(-529, 281, "NearMapWin");
        game.ClickToOpen(324, -64, "NpcInfoWin");
        game.ClickMain(-420, 262);

        // Fill the fleet, attack, and come along when it has arrived.
        game.ClickMain(-455, -25);
        game.WaitForMain(260, 283);
        game.ClickToOpen(260, 283, "BattleWarningWin");
        game.ClickToOpen(128, 136, "Battle");
        // The battle is played out before this can appear, hence the long limit.
        game.WaitForMain(330, 247, seconds: 200);

        Assert.True(game.Opens("BattleReportWin"), game.Log);
        Assert.Equal(0, game.Quit());
        Assert.DoesNotContain("Error", game.Log);
        Assert.DoesNotContain("Warning:", game.Log);
    }

    /// <summary>
    /// Takes three runs. The first leaves a moved and resized window, the second must open there
    /// and is left in full screen, and the third must start in full screen and still find the old
    /// place on F11. So the place of the normal window has to outlast a run that ended in full
    /// screen.
    /// </summary>
    [Fact]
    public void The_window_comes_back_as_it_was_left()
    {
        SKRectI place;
        using (var game = new RunningGame(screen, "--no-driver"))
        {
            game.WaitUntilOpen();
            screen.Resize(1000, 700);
            screen.Move(200, 90);
            place = LeaveOnceItIs(1000, 700, game);
        }

        using (var game = new RunningGame(screen, "--no-driver"))
        {
            game.WaitUntilOpen();
            WaitForSize(1000, 700);
            Assert.Equal(place, screen.Window());
            screen.Press("F11");
            LeaveOnceItIs(1600, 900, game);
        }

        using var last = new RunningGame(screen, "--no-driver");
        last.WaitUntilOpen();
        WaitForSize(1600, 900);
        screen.Press("F11");
        Assert.Equal(place, LeaveOnceItIs(1000, 700, last));
    }

    [Fact]
    public void A_second_copy_of_the_game_says_so_and_ends()
    {
        using var first = new RunningGame(screen, "--no-driver");
        first.WaitUntilOpen();

        // The first copy must still be running here. The second opens a window as well, and only
        // the click on it makes it end, with exit code 1.
        using var second = new RunningGame(screen, "--no-driver");
        second.WaitUntilOpen();
        second.ClickMain(-200, 57);

        Assert.Equal(1, second.WaitForExit());
        Assert.Contains("another one uses", second.Log);
    }

    [Fact]
    public void A_visitor_gets_in_only_while_a_world_runs()
    {
        // The visitor is declared after the host and so is disposed first. At the end of the block
        // the host is gone too, and the late visitor finds no world.
        using (var host = new RunningGame(screen, "--no-driver"))
        {
            host.WaitUntilOpen();
            using var visitor = new RunningGame(screen, "--no-driver", "--visitor");
            visitor.WaitUntilOpen();
            Assert.DoesNotContain("Warning", visitor.Log);
        }

        using var late = new RunningGame(screen, "--no-driver", "--visitor");
        late.WaitUntilOpen();
        Assert.Contains("no world runs", late.Log);
    }

    public void Dispose() => screen.Dispose();

    private static void WaitUntil(Func<bool> condition, string otherwise)
    {
        // The condition is tried before the clock is looked at, so what already holds passes at
        // once, and the limit of 60 seconds counts only after a failed try.
        for (var end = DateTime.UtcNow.AddSeconds(60); !condition(); Thread.Sleep(50))
        {
            Assert.True(DateTime.UtcNow < end, otherwise);
        }
    }

    /// <summary>Closes the game when its window has a size, and returns where it was.</summary>
    private SKRectI LeaveOnceItIs(int width, int height, RunningGame game)
    {
        WaitForSize(width, height);

        // Longer than a window manager needs for its last word.
        Thread.Sleep(TimeSpan.FromSeconds(2));
        // Read before quitting, as there is no window to measure afterwards.
        var place = screen.Window();
        Assert.Equal(0, game.Quit());
        return place;
    }

    private void WaitForSize(int width, int height) =>
        WaitUntil(() => screen.Window().Size == new SKSizeI(width, height), $"The window is not {width} × {height}");

    /// <summary>Waits until the window has a size and the picture reaches into all its corners.</summary>
    private void WaitUntilFilled(int width = 1334, int height = 750) => WaitUntil(
        () =>
        {
            // The picture shows the whole screen, so the window's own coordinates serve to find
            // its corners in it. Size and corners are tested together on each try, since a resized
            // window may still show a picture of the old size.
            var window = screen.Window();
            using var picture = screen.Picture();
            return (window.Width, window.Height) == (width, height)
                && new[] { window.Left, window.Right - Corner }.All(left =>
                    new[] { window.Top, window.Bottom - Corner }.All(top => IsDrawn(picture, left, top)));
        },
        $"The picture does not fill a window of {width} × {height}");

    private bool Shows(SKColor colour)
    {
        using var picture = screen.Picture();
        return picture.Pixels.Contains(colour);
    }

    /// <summary>The sky is full of stars and mist; a part that was not drawn has one colour.</summary>
    private static bool IsDrawn(SKBitmap picture, int left, int top) =>
        Enumerable.Range(0, Corner * Corner).Select(i => picture.GetPixel(left + (i % Corner), top + (i / Corner))).Distinct().Count() > 20;
}
