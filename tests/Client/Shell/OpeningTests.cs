/*
 * Checks the life of windows: when one is reused or built anew, how it closes, how it scales with
 * the screen, and how questions follow each other. The tests open windows either through the
 * driver or directly through Main, then let time run, since a window needs a moment to come in or
 * go away. Questions share the one ConfirmWin, so the answers of an earlier question must not leak
 * into a later one.
 */
using Voidrim.Driver;
using Voidrim.Engine;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>How windows open, lie over each other and close, and how one question leads to the next.</summary>
public sealed class OpeningTests : IDisposable
{
    private const string Question = $"Main/{nameof(ConfirmWin)}";

    private readonly GameDriver driver = GameDriver.InGame();

    public void Dispose() => driver.Dispose();

    [Fact]
    public void A_window_on_top_stays_one_that_lies_under_others_comes_anew_and_some_exist_only_once()
    {
        driver.OpenWindow(WinName.GmWin);
        // Keeps the window object itself, so that Same and Alive can tell a reused window from a
        // new one with the same path.
        var first = driver.Get("Main/GmWin");
        GameDriver.Main.OpenWindow(WinName.GmWin);
        Assert.Same(first, driver.Get("Main/GmWin"));

        driver.OpenWindow(WinName.ExitGameWin);
        var exit = driver.Get("Main/ExitGameWin");
        GameDriver.Main.OpenWindow(WinName.GmWin);
        // The window lay under another, so opening it replaced the old object. ExitGameWin, now
        // covered in its turn, is brought back as the same object instead.
        Assert.False(first.Alive);
        GameDriver.Main.OpenWindow(WinName.ExitGameWin);
        Assert.Same(exit, driver.Get("Main/ExitGameWin"));
    }

    [Fact]
    public void A_window_that_is_closing_takes_no_clicks_and_can_be_opened_again_at_once()
    {
        driver.OpenWindow(WinName.ExitGameWin);
        driver.Click("Main/ExitGameWin/closeBt");

        // Opened while the old one is still going away. The click further down must reach the new
        // window and not the one that is closing.
        GameDriver.Main.OpenWindow(WinName.ExitGameWin);
        driver.Run(0.5);

        driver.Click("Main/ExitGameWin/closeBt");
        Assert.False(Windows.IsOpen(WinName.ExitGameWin));
    }

    [Fact]
    public void A_window_is_larger_on_a_screen_that_is_high_for_its_width()
    {
        driver.OpenWindow(WinName.BagWin);
        driver.Run(1);
        // A function and not a value, since the position has to be read again after each resize.
        float ToEdge() => driver.Get("Main/BagWin/AnchorCenter/closeBt").WorldPosition.X;
        var before = ToEdge();

        // At 4:3 the window must grow by at least a tenth, yet its close button must stay within
        // the right half of the stage. The wide screen after it brings back the first size.
        driver.Stage.Resize(1024, 768);
        Assert.InRange(ToEdge(), before * 1.1f, driver.Stage.Size.X / 2);

        driver.Stage.Resize(2560, 1080);
        Assert.Equal(before, ToEdge(), 0.1f);
    }

    [Fact]
    public void The_help_of_a_first_visit_comes_with_the_window_and_only_once()
    {
        // Without this entry the window counts as never visited, so the help comes with it.
        driver.Stage.Preferences.Remove(PrefsName.HelpWin_ + WinName.RaidWin);
        GameDriver.Main.OpenWindow(WinName.RaidWin);
        driver.Frame();
        Assert.True(Windows.IsOpen(WinName.HelpWin));

        // Put away before the window behind has come in.
        driver.Run(0.15);
        driver.Press(Key.Escape);
        driver.Run(1);
        Assert.False(Windows.IsOpen(WinName.HelpWin));
        Assert.True(Windows.IsOpen(WinName.RaidWin));

        Windows.Close(WinName.RaidWin);
        driver.OpenWindow(WinName.RaidWin);
        // Long enough for a late help window to show up, if one were still coming.
        driver.Run(4);
        Assert.False(Windows.IsOpen(WinName.HelpWin));
    }

    [Fact]
    public void A_question_may_be_asked_by_the_answer_to_another()
    {
        var answers = new List<string>();
        IncClass.confirmWin(
            "First?", "@OK", _ => IncClass.confirmWin("Second?", "@OK", _ => answers.Add("second")), _ => answers.Add("first refused"));
        driver.Run(0.5);

        driver.Click($"{Question}/confirmBt");
        driver.Run(0.5);
        Assert.Contains("Second?", driver.Texts(Question));

        // The second question has no answer for a refusal; that of the first must not come in its place.
        driver.Click($"{Question}/cancelBt");
        // Empty means that neither the second answer nor the first question's refusal was called.
        Assert.Empty(answers);
        Assert.Null(Windows.Find<ConfirmWin>());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_question_goes_with_its_window_but_a_notice_waits_for_its_answer(bool isNotice)
    {
        driver.OpenWindow(WinName.BagWin);
        driver.Run(0.5);
        // What makes it a notice is the action for a refusal: with one, the window waits for an
        // answer; without one, it goes when the bag closes.
        IncClass.confirmWin("Well?", "@OK", _ => { }, isNotice ? _ => { } : null);
        driver.Run(1);
        Windows.Close(WinName.BagWin);
        driver.Run(0.1);
        Assert.Equal(isNotice, Windows.IsOpen(nameof(ConfirmWin)));
    }

    [Fact]
    public void Who_does_not_want_to_be_asked_again_has_answered_for_good()
    {
        var answers = 0;
        // The key ends with the user id, so the choice holds for this player and not for others on
        // the same machine.
        void Ask() =>
            IncClass.confirmWin("Spend crystals?", "@OK", _ => answers++, $"{PrefsName.IsNoTipQuickBuildUseMoney_}{Common.userId}");
        Ask();
        driver.Run(0.5);
        driver.Click($"{Question}/noTipBt");
        driver.Click($"{Question}/confirmBt");

        // Answered at once with yes and without a window, which brings the count to 2.
        Ask();

        Assert.Equal(2, answers);
        Assert.Null(Windows.Find<ConfirmWin>());
    }
}
