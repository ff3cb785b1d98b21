/*
 * Presses keys in a running game and checks which window, if any, takes them. Windows lie in
 * layers, and a key is meant for the topmost one: Escape removes a layer at a time, Enter answers
 * a question, Tab moves within a form. Time matters as well, since a window that has just appeared
 * does not yet take an answer, so the tests call Run where a key is supposed to count.
 */
using Voidrim.Driver;
using Voidrim.Engine;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>What Escape, Enter and Tab do in windows that know nothing of them.</summary>
public sealed class KeyTests : IDisposable
{
    private const string Operations = "Main/OperationWin/userInfoBox/operationListBox/operationListGridBox/operationList";

    /// <summary>A key that follows sooner was meant for what lay there before.</summary>
    private const double TimeToRead = 0.5;

    private readonly GameDriver driver = GameDriver.InGame();

    public void Dispose() => driver.Dispose();

    /// <summary>
    /// Builds three layers, a question above the settings box above its window, and removes them
    /// with three presses. Escape counts as "no" to the question. A fourth press, with nothing left
    /// to close, asks whether to leave, and a fifth takes that question back.
    /// </summary>
    [Fact]
    public void Escape_puts_away_one_thing_after_the_other_and_only_then_asks_to_leave()
    {
        var answers = new List<string>();
        driver.OpenWindow(WinName.OperationWin);
        driver.Click($"{Operations}/operation7");
        IncClass.confirmWin("Really?", "@Buy", _ => answers.Add("yes"), _ => answers.Add("no"));

        driver.Press(Key.Escape);
        Assert.Equal(["no"], answers);
        Assert.True(driver.Get("Main/OperationWin/settingBox").IsShown);
        driver.Press(Key.Escape);
        Assert.False(driver.Get("Main/OperationWin/settingBox").IsShown);
        driver.Press(Key.Escape);
        Assert.False(Windows.IsOpen(WinName.OperationWin) || Windows.IsOpen(WinName.ExitGameWin));

        driver.Press(Key.Escape);
        Assert.True(Windows.IsOpen(WinName.ExitGameWin));
        driver.Press(Key.Escape);
        Assert.False(Windows.IsOpen(WinName.ExitGameWin));
    }

    [Fact]
    public void Escape_closes_the_actions_around_a_building_before_it_asks_to_leave()
    {
        GameDriver.Main.openScene(WinName.City);
        driver.Run(3);
        driver.Click("Main/CityWin/buildPanel/movePanel/coreBox/buildBt");
        Assert.True(CityWin.Instance!.IsOffering);

        driver.Press(Key.Escape);

        Assert.False(CityWin.Instance.IsOffering || Windows.IsOpen(WinName.ExitGameWin));
    }

    [Theory]
    [InlineData(WinName.CheckIdWin)]
    [InlineData(WinName.CreateRoleWin)]
    public void Escape_does_nothing_to_a_window_that_must_be_answered_nor_behind_it(string window)
    {
        Common.userAge = 0;
        driver.OpenWindow(WinName.BagWin);
        driver.OpenWindow(window);

        driver.Press(Key.Escape);

        // The window in front stays open and also shields the bag behind it, which Escape would
        // otherwise close.
        Assert.True(Windows.IsOpen(window) && Windows.IsOpen(WinName.BagWin));
        Assert.False(Windows.IsOpen(WinName.ExitGameWin) || Windows.IsOpen(nameof(ConfirmWin)));
    }

    [Fact]
    public void Enter_answers_one_question_however_long_it_is_held_and_none_that_means_a_loss()
    {
        var answers = 0;
        void Ask(Deed deed) => IncClass.confirmWin("Really?", deed, _ => Again());
        // The first answer raises the count to 1 and asks another harmless question; the second
        // raises it to 2 and asks one that means a loss.
        void Again() => Ask(++answers < 2 ? "@Buy" : Deed.Loss("@Demolish"));
        Ask("@Buy");
        driver.Frame();

        // Holds the key down without letting go, then presses it twice more. All this happens too
        // quickly for the second question, so the count stays at 1.
        driver.Stage.Input.KeyDown(Key.Return);
        driver.Frame();
        driver.Press(Key.Return);
        driver.Press(Key.Return);
        Assert.Equal(1, answers);

        // After twice the time to read, Enter on the keypad answers the second question. The
        // Return that follows meets the question about a loss and must leave it open.
        driver.Run(TimeToRead * 2);
        driver.Press(Key.KeypadEnter);
        driver.Press(Key.Return);
        Assert.Equal(2, answers);
    }

    [Fact]
    public void A_form_is_filled_and_sent_by_keys_alone_and_takes_none_while_it_is_covered()
    {
        const string Form = "Main/SafeWin/mailBox";
        Main.Open<SafeWin>().initData(SafeWin.ForPassword);
        driver.Frame();

        // Nothing was clicked before, so the form has to give its first field the focus by itself.
        driver.Stage.Input.TextTyped("nobody@example.org");
        driver.Press(Key.Tab);
        driver.Stage.Input.TextTyped("12");
        IncClass.tipWin("Look here first");
        // Typed while the tip covers the form, so these digits must not reach the field; the
        // Return after them closes the tip and does not send the form.
        driver.Stage.Input.TextTyped("34");
        driver.Press(Key.Return);
        Assert.False(Windows.IsOpen(nameof(TipWin)));
        Assert.Equal(["nobody@example.org", "12"], new[] { driver.Text($"{Form}/inputMail"), driver.Text($"{Form}/inputConfirmNum") });

        // The form has just been uncovered and needs its time again before Return sends it.
        driver.Run(TimeToRead);
        driver.Press(Key.Return);
        driver.WaitFor("Main/WordTipWin");
        Assert.Equal("ToastDanger", driver.Get<Sprite>("Main/WordTipWin/AnchorTop/strip").PictureName);
    }
}
