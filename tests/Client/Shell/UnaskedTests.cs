/*
 * Tests how dialogs and notices that the player did not ask for take their turn with questions,
 * loading screens and clicks already under way. Each case starts a GameDriver in the playground,
 * opens the city and brings news about, either through the client's own calls or by opening a
 * battle on the local server. The driver then runs the game for short spans and checks which
 * window is open. Many of these spans matter, because a click that comes just after a window has
 * changed is treated differently from a later one.
 */
using Voidrim.Driver;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>Dialogs that the server's news bring, while the player is busy with something else.</summary>
public sealed class UnaskedTests : IDisposable
{
    private const string Notice = "Main/TipWin/infoListBox/infoListGridBox/tipInfo";

    private readonly GameDriver driver = GameDriver.InPlayground();

    public void Dispose() => driver.Dispose();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void News_wait_for_the_answer_to_the_players_question_and_for_each_other(bool hasQuestion)
    {
        driver.OpenCity();
        if (hasQuestion)
        {
            IncClass.confirmWin("Mine", "@Buy", _ => { });
            driver.Run(0.5);
        }

        Main.Instance.OpenWhenFree(() => IncClass.tipWin("First"));
        Main.Instance.OpenWhenFree(() => IncClass.tipWin("Second"));
        // Long enough for the news to open if nothing held it back; with a question on the screen
        // TipWin must still be closed afterwards.
        driver.Run(3);
        if (hasQuestion)
        {
            Assert.False(Windows.IsOpen(WinName.TipWin));
            driver.Confirm();
        }

        foreach (var news in (string[])["First", "Second"])
        {
            driver.WaitFor("Main/TipWin");
            // The wait shows that the second notice does not push the first aside: "First" must
            // still be there until Return dismisses it.
            driver.Run(3);
            Assert.Equal(news, driver.Text(Notice));
            driver.Press(Engine.Key.Return);
            driver.Run(0.5);
        }
    }

    [Fact]
    public void News_that_come_during_a_loading_screen_are_shown_after_it()
    {
        driver.OpenCity();
        // The city is closed and opened again as a scene only to bring up a loading screen.
        Windows.Close(WinName.CityWin);
        GameDriver.Main.openScene(WinName.City);
        IncClass.tipTextWin("Won", TipKind.News);
        driver.Run(0.3);
        Assert.True(driver.IsLoading);
        // The tip's node already exists during loading but is invisible. Its alpha must be 1 after
        // the loading screen has gone, so the message was kept and not shown unseen.
        Assert.Equal(0, driver.Get("Main/WordTipWin/AnchorTop").Alpha);

        driver.WaitUntil(() => !driver.IsLoading, "the scene", 20);
        driver.Run(2);
        Assert.Equal(1, driver.Get("Main/WordTipWin/AnchorTop").Alpha);
        Assert.Equal("Won", driver.Text("Main/WordTipWin/AnchorTop/tipInfo"));
    }

    [Fact]
    public void A_call_to_battle_that_had_to_wait_is_asked_once_and_not_kept_back_by_an_open_chat()
    {
        driver.OpenCity();
        driver.OpenWindow<ChatWin>();
        Common.userVo.battle_id = 77;
        Main.AskToDefendCity();
        driver.WaitFor("Main/ConfirmWin");
        // This click comes at once, with no run after the dialog has appeared, and must not count
        // as a Yes.
        driver.ClickAt(driver.Get(GameDriver.Yes).WorldPosition);
        Assert.True(Windows.IsOpen(nameof(ConfirmWin)), "A click was meant for what lay there before");
        driver.Click("Main/ConfirmWin/cancelBt");
        driver.Run(3);
        Windows.Close(WinName.ChatWin);

        IncClass.confirmWin("Mine", "@Buy", _ => { });
        driver.Run(0.5);
        // Asked twice while the player's own question is open. After that is answered the call
        // must appear once, and refusing it must not bring up a second.
        Main.AskToDefendCity();
        Main.AskToDefendCity();
        driver.Confirm();
        driver.Run(3);
        Assert.Contains(IncClass.Inter(Say.AskGoToOwnCityBattle), driver.Texts("Main/ConfirmWin"));
        driver.Click("Main/ConfirmWin/cancelBt");
        driver.Run(4);
        Assert.False(Windows.IsOpen(nameof(ConfirmWin)));
    }

    [Fact]
    public void Who_clicks_twice_answers_only_one_question()
    {
        var hasPaid = false;
        driver.OpenCity();
        // The answer to the first question opens the second, whose Yes lies where the pointer
        // already is.
        IncClass.confirmWin("Go?", "@Move city", _ => IncClass.confirmWin("Pay?", "@Move city", _ => hasPaid = true));
        driver.Run(0.5);
        driver.Confirm();
        // The first click, 0.7 after the confirmation, must not pay; the second, another 0.7
        // later, must.
        foreach (var expected in (bool[])[false, true])
        {
            driver.Run(0.7);
            driver.ClickAt(driver.Stage.Input.Position);
            Assert.Equal(expected, hasPaid);
        }
    }

    [Theory]
    [InlineData(nameof(ConfirmWin))]
    [InlineData(WinName.TalkWin)]
    public void A_click_that_comes_just_as_a_window_has_gone_by_itself_presses_nothing_behind_it(string window)
    {
        const int TalkOfTask = 1020;
        var (isOver, hasPressed) = (false, false);
        driver.OpenCity();
        if (window == WinName.TalkWin)
        {
            // The talk ends by itself, so isOver plays no part in this case; the wait of up to 60
            // below leaves it time for that.
            IncClass.gotoTask(TaskSort.Talk, 0, TalkOfTask);
        }
        else
        {
            // IsMoot reads the captured variable each time it is asked, so setting isOver to true
            // further down is enough to make the dialog close itself.
            IncClass.confirmWin("Mine", "@Buy", _ => { }).IsMoot = () => isOver;
        }

        driver.WaitFor($"Main/{window}");
        isOver = true;
        driver.WaitUntil(() => !Windows.IsOpen(window), "its end", 60);
        // Replacing the handler records whether a click gets through to the stage, whatever the
        // building would do with it.
        driver.Stage.Input.Clicked = _ => hasPressed = true;
        var building = driver.Get("Main/CityWin/buildPanel/movePanel/raidBt").WorldPosition;
        driver.ClickAt(building);
        Assert.False(hasPressed);

        // After this pause the same click on the same place must get through, so the block is
        // brief.
        driver.Run(0.5);
        driver.ClickAt(building);
        Assert.True(hasPressed);
    }

    /// <summary>It covers only a part of the screen, and the player goes on beside it.</summary>
    [Theory]
    [InlineData("Main/BattleWarningWin/enterBattleBt", false)]
    [InlineData("Main/CityWin/buildPanel/movePanel/raidBt", true)]
    public void A_warning_that_goes_by_itself_takes_with_it_only_the_click_that_was_meant_for_it(string aim, bool isFree)
    {
        driver.OpenCity();
        BeginBattle();
        driver.WaitFor("Main/BattleWarningWin");
        driver.Run(0.5);
        // The position is read while the warning is still open, because its button cannot be
        // looked up once the window has gone.
        var (place, hasPressed) = (driver.Get(aim).WorldPosition, false);
        // The pointer rests on the aim before the warning closes. Over the warning's button the
        // next click is swallowed; over the raid button beside it the click goes through at once.
        driver.PointerMoved(place);
        driver.WaitUntil(() => !Windows.IsOpen(WinName.BattleWarningWin), "its end", 60);
        driver.Stage.Input.Clicked = _ => hasPressed = true;
        driver.ClickAt(place);
        Assert.Equal(isFree, hasPressed);

        driver.Run(0.5);
        driver.ClickAt(place);
        Assert.True(hasPressed);
    }

    /// <param name="isFollowed">Another battle against the same enemy has begun meanwhile.</param>
    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void A_fleets_battle_is_offered_when_the_players_question_is_answered_unless_it_is_over(bool isOver, bool isFollowed)
    {
        driver.OpenCity();
        IncClass.confirmWin("Mine", "@Buy", _ => { });
        driver.Run(0.5);
        var battle = BeginBattle();
        driver.Run(10);
        if (isFollowed)
        {
            BeginBattle();
        }

        // If the battle is not to be over, the condition holds at once. Otherwise this waits until
        // the server no longer finds the battle, for at most the length of a fight.
        driver.WaitUntil(() => !isOver || IsOver(battle), "its end", new FightSetup().Seconds);
        Assert.False(Windows.IsOpen(WinName.BattleWarningWin));
        driver.Confirm();
        driver.Run(3);
        // A running battle is offered (false, false) and a finished one is not (true, false),
        // unless another against the same enemy has begun since (true, true).
        Assert.Equal(!isOver || isFollowed, Windows.IsOpen(WinName.BattleWarningWin));

        bool IsOver(long id)
        {
            var fight = default(Fight);
            // The lambda hands the fight out through the captured variable, so Do must have run it
            // by the time it returns. BeginBattle relies on the same.
            driver.Server.Do(world => fight = world.Module<Battles>().Find(id));
            return fight is null;
        }
    }

    [Fact]
    public void A_call_to_battle_lies_over_the_raids_to_which_the_player_is_led_back()
    {
        driver.OpenCity();
        Common.userVo.battle_id = 77;
        // The reply to this request leads the player back to the raids, while the call to battle
        // is asked at once, so both windows come up together.
        Net.send(send_get_room_id.Id);
        Main.AskToDefendCity();
        driver.WaitFor("Main/RaidTeamWin");
        driver.WaitFor("Main/ConfirmWin");
        driver.Run(0.5);
        driver.Click("Main/ConfirmWin/cancelBt");
    }

    [Fact]
    public void A_new_feature_is_introduced_after_all_that_is_to_be_told()
    {
        driver.OpenCity();
        IncClass.announce(() => IncClass.tipTalkWin("First"));
        IncClass.announce(() => IncClass.tipTalkWin("Second"));
        // Set while both talks are still waiting, the unlocked feature must hold back until each
        // has been read and closed.
        Common.newUnlockFunId = FunId.isOpenForamtion;
        foreach (var news in (string[])["First", "Second"])
        {
            driver.Run(0.5);
            Assert.Equal(news, driver.Text("Main/TalkWin/AnchorBottomRight/talkInfo"));
            TalkWin.Instance!.closeWin();
        }

        driver.WaitFor("Main/UnlockFunWin");
    }

    /// <summary>
    /// Opens a battle in the server's world that includes the player and is announced with a
    /// warning, and returns its id so that a test can ask whether it is still going on.
    /// </summary>
    private long BeginBattle()
    {
        var id = 0L;
        driver.Server.Do(world =>
            id = world.Module<Battles>().Open(Skirmish.Of("4019*5", "1511", world.Players.Single().Card()), call: BattleCall.Warn));
        return id;
    }
}
