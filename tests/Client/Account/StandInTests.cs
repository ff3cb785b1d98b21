/*
 * Starts the game with the start-up file of one build after another and walks the sign-in,
 * binding, age, version and push roads that differ between them. Each test calls Start first,
 * which puts a fresh driver into the inherited Driver; SignIn, OpenSettings and WaitForCity are
 * the steps the roads share. From the constructor until Dispose, Note gathers what is logged, so
 * that tests can check both what the log must say and what it must not.
 */
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>The roads of the phone builds, walked on the stand-in platform.</summary>
public sealed class StandInTests : Errand
{
    private const string Login = "Main/LoginWin/AnchorCenter";
    private const string Ways = Login + "/quickLoginBox/accountList";
    private const string Form = "Main/StandInFormWin";
    private const string Dialog = "Main/StandInWin";
    private const string Settings = "Main/OperationWin";

    /// <summary>
    /// Filled by Note and also the object Note locks on.
    /// </summary>
    private readonly List<string> log = [];

    /// <summary>
    /// Listening begins before a test calls Start, so the lines of the start-up are gathered as
    /// well.
    /// </summary>
    public StandInTests() => Log.Written += Note;

    public override void Dispose()
    {
        // Log.Written belongs to the type and outlives the test; a handler left on it would keep
        // this instance alive and go on filling its list.
        Log.Written -= Note;
        base.Dispose();
    }

    [Fact]
    public void A_cancelled_sign_in_leads_back_and_a_finished_one_into_the_game()
    {
        Start("config.store.json");
        // Opened, closed and opened again: cancelling must leave the button ready for a second
        // try.
        Click($"{Ways}/googleBt", $"{Form}/closeBt", $"{Ways}/googleBt");
        SignIn("Ada");
        WaitForCity();

        // The argument is worked out before Click runs, so the settings window is open by the time
        // its button is pressed.
        Click(OpenSettings("btList/backLoginBt"), GameDriver.Yes);
        Driver.WaitFor($"{Ways}/googleBt");
        Assert.False(Net.IsConnected);
    }

    [Theory]
    [InlineData("config.store.json", "account6", "googleBt")]
    [InlineData("config.ios.json", "account3", "gamecenterBt")]
    public void A_guest_binds_his_progress_and_finds_it_through_the_platform(string build, string bind, string way)
    {
        Start(build);
        Click($"{Ways}/guestBt", GameDriver.Yes);
        WaitForCity();
        // Remembered to prove at the end that the platform leads to this same commander and not to
        // a new one.
        var commander = Common.userId;

        Click(OpenSettings("userInfoBox/operationListBox/operationListGridBox/operationList/operation1"));
        Click($"{Settings}/accountBox/bindingBox/accountListBox/accountListGridBox/accountList/{bind}", GameDriver.Yes);
        SignIn("Ada");
        Assert.Contains(IncClass.Inter(Say.ProgressSafe), Driver.Texts());

        // With PreAccount gone, the way back to the commander has to be the platform button and
        // not a login kept on the device.
        Driver.Stage.Preferences.Remove(PrefsName.PreAccount);
        IncClass.returnLoginWin(false);
        Driver.WaitFor($"{Ways}/{way}");
        // Set as in Start, so that the return to the login counts as a first load.
        Common.isFirstLoad = true;
        Driver.Run(0.5);
        Click($"{Ways}/{way}");
        // The form may stay away when the button is pressed this time, so it is filled in only if
        // it has opened.
        if (Windows.IsOpen(nameof(StandInFormWin)))
        {
            SignIn("Ada");
        }

        WaitForCity();
        Assert.Equal(commander, Common.userId);
        Assert.DoesNotContain(log, line => line.Contains(Common.password));
    }

    [Theory]
    [InlineData("config.android.json")]
    [InlineData("config.ios.json")]
    public void The_server_learns_a_phones_push_id_and_the_log_does_not(string build)
    {
        Start(build);
        Driver.Enter();

        // The id comes some time after the entry, and the check below needs it to know what to
        // look for in the log.
        Driver.WaitUntil(() => Common.pushServerClientId.Length > 0, "the server to know the device");

        Assert.DoesNotContain(log, line => line.Contains(Common.pushServerClientId));
    }

    [Fact]
    public void A_shop_lets_nobody_in_without_an_age_and_asks_before_the_end()
    {
        Start("config.channel.json", new() { ChecksAge = true });
        Click($"{Login}/sdkLoginBt");
        SignIn("Ada");
        // Signing in is not enough here: there must be no connection until the age has been given.
        Assert.False(Net.IsConnected);
        Click("Main/TipWin/confirmBt");
        Driver.Stage.Input.TextTyped("15");
        Click($"{Form}/confirmBt", $"{Login}/chooseServerBox/functionBox/infoBox/haveRoleBox/enterBt");
        WaitForCity();
        Assert.Equal((15, "29"), (Common.userAge, Common.ChanelId));
        Assert.DoesNotContain(TightTexts.Below(SysWin.Instance!.Node), text => text.Contains("checkIdBt"));
        Assert.Contains(log, line => line.Contains("role Entered"));
        Assert.DoesNotContain(log, line => line.Contains(Common.password));

        Driver.Press(Key.Escape);
        Driver.Run(0.5);
        // Escape alone must not end the program; only the confirmed dialog does.
        Assert.False(Driver.Stage.Desktop.IsQuitting);
        Click($"{Dialog}/confirmBt");
        Assert.True(Driver.Stage.Desktop.IsQuitting);
    }

    [Fact]
    public void An_old_version_is_sent_to_the_download()
    {
        // A least version of 1.1.0 is above that of the build, so the guest login ends in the
        // request to download.
        Start("config.android.json", new() { LeastVersion = new(1, 1, 0) });
        Click($"{Ways}/guestBt", GameDriver.Yes);
        Assert.Contains(IncClass.Inter(Say.AskDownloadVersion, "help@voidrim.example"), Driver.Texts());

        // The first click agrees to the download, the second confirms the platform's dialog; then
        // a dialog is awaited again before the progress is read.
        Click(GameDriver.Yes, $"{Dialog}/confirmBt");
        Driver.WaitFor(Dialog);
        Assert.Equal("100.00%", Driver.Text($"{Login}/downloadBox/numLab1"));
    }

    [Fact]
    public void A_closed_world_says_why()
    {
        Start("config.json", new() { ClosedNotice = "Back at noon" });
        Click($"{Ways}/guestBt", GameDriver.Yes);
        // Only the texts below ConfirmWin are searched, so the notice must stand in that window.
        Assert.Contains("Back at noon", Driver.Texts("Main/ConfirmWin"));
    }

    [Fact]
    public void Game_Center_hears_nothing_before_the_sign_in()
    {
        Start("config.ios-cn.json");
        var centre = GameCenterManager.GetInstance();
        // Neither call may open a dialog yet. The exact text expected at the end, "ships: 9", also
        // shows that this early score was not saved up and sent later.
        centre.ReportScore("power", 7);
        centre.ShowLeaderboard();
        Assert.Null(Driver.Find(Dialog));

        Click($"{Ways}/gamecenterBt");
        SignIn("Ada");
        WaitForCity();
        centre.ReportScore("ships", 9);
        centre.ShowLeaderboard();
        Assert.Equal("ships: 9", Driver.Text($"{Dialog}/infoLab"));
    }

    [Theory]
    [InlineData("config.json", 0)]
    [InlineData("config.android.json", 1)]
    public void Only_phones_report_what_the_player_gets(string build, int reports)
    {
        Start(build);
        Driver.Enter();
        Driver.Server.Do(world => world.Players.Single(player => player.Id == Common.userId).Give(GoodsSort.Money, 0, 50));
        Driver.Run(0.2);
        // For the phone exactly one line is expected, so a reward reported twice, or one reported
        // on entering, would fail as well.
        Assert.Equal(reports, log.Count(line => line.StartsWith("Analytics: reward", StringComparison.Ordinal)));
    }

    /// <summary>
    /// Makes the stage by hand because the preference must be set before the driver starts the game
    /// on it. Without a world of its own, a test gets the default server settings.
    /// </summary>
    private void Start(string build, ServerSettings? world = null)
    {
        Common.isFirstLoad = true;
        var stage = Game.MakeStage(new Desktop());
        stage.Preferences.Set(PrefsName.IsNoTipAgreement, 1);
        Driver = new GameDriver(stage, world ?? new(), startUpFile: build);
        Driver.Run(0.5);
    }

    private void SignIn(string name)
    {
        Driver.Get<InputField>($"{Form}/input").Text = name;
        Click($"{Form}/confirmBt");
    }

    /// <summary>
    /// Opens the window as well as giving the path, so call it right where the path is used.
    /// </summary>
    private string OpenSettings(string control)
    {
        Driver.OpenWindow<OperationWin>();
        return $"{Settings}/{control}";
    }

    /// <summary>
    /// An id alone is too early: the city window must be open and loading over before a test may
    /// click on.
    /// </summary>
    private void WaitForCity() => Driver.WaitUntil(
        () => Common.userId > 0 && Windows.IsOpen(WinName.CityWin) && !Driver.IsLoading, "the home city", 20);

    private void Note(LogLevel level, string line)
    {
        // Lines can be written from several threads, and a List does not bear two additions at
        // once.
        lock (log)
        {
            log.Add(line);
        }
    }
}
