/*
 * Plays the way into the game as a user would: the tests click nodes of the login window by path,
 * and a local server answers them. Start builds the driver from a temporary folder, so the
 * client's files and the server's save outlive a restart within a test and vanish with it. A test
 * usually goes from Start over Accept to a guest, a registration or a login, and then waits for
 * the home city. Helpers such as Register and LogIn end with a click and do not wait for the
 * outcome, since the caller decides whether success or refusal is expected. Common, Credentials,
 * Game, Net and Settings hold static state, so what a test changes there can reach the next one.
 */
using System.Net;
using System.Net.Sockets;
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>From the first window into the game, on all roads that players take.</summary>
public sealed class LoginTests : IDisposable
{
    /// <summary>
    /// Paths lead from the root of the stage through named children. The longer ones build on this
    /// one, so a renamed node in the layout has to be followed here.
    /// </summary>
    private const string Login = "Main/LoginWin/AnchorCenter";
    private const string Account = Login + "/loginBox/accountBox/inputAccountBox";
    private const string Phone = Login + "/loginBox/accountBox/inputNumBox";
    private const string Info = Login + "/chooseServerBox/functionBox/infoBox";
    private const string Slots = Login + "/chooseServerBox/serverBox/movePanel/serverListBox/class0_All/positionList";
    private const string NewAccount = Login + "/loginBox/accountBox/registeredBox";

    /// <summary>
    /// The server's save lies at the top level and the client's files in the subfolder "client".
    /// Tests that lose, swap or restore one side rely on this split.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory("voidrim").FullName;
    /// <summary>
    /// Codes by receiver, be it a phone number or a mail address. The server's Deliver callback in
    /// Start fills it, and a newer code replaces the older one.
    /// </summary>
    private readonly Dictionary<string, string> codes = [];
    /// <summary>
    /// Null until Start has run, so a test has to call Start before it touches the driver or ends.
    /// A restart puts a new driver here, and with it a new Server.
    /// </summary>
    private GameDriver driver = null!;

    public void Dispose()
    {
        // The driver goes first because its client and server work on the files in the folder that
        // is deleted below.
        driver.Dispose();
        // The hook is static and holds a delegate of this test's server, so it would otherwise
        // reach into the next test.
        Game.ReadmitGuest = null;
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void A_guest_is_in_the_game_at_once_and_comes_back_without_a_click()
    {
        Start();
        Accept();
        driver.Click($"{Login}/quickLoginBox/accountList/guestBt");
        driver.Confirm();
        // The condition also checks: it is evaluated while the driver waits, so a server list that
        // shows up before the guest is known fails the test. A box that is shown but fully
        // transparent passes.
        driver.WaitUntil(
            () =>
            {
                // There is nothing to choose.
                Assert.False(LoginWin.Instance?.Node.Find("AnchorCenter/chooseServerBox") is { IsShown: true, Alpha: > 0 });
                return Common.userId > 0;
            },
            "the guest to be known");
        WaitForCity();
        var commander = Common.userId;
        Assert.True(commander > 0);

        // No Accept and no click follow, so what the client has stored must be enough to lead back
        // into the city.
        StartAgain();
        WaitForCity();
        Assert.Equal(commander, Common.userId);
        Assert.DoesNotContain(Common.password, File.ReadAllText(Path.Combine(folder, "client", "preferences")));
        var guest = Common.accountStr;

        // The world has been lost, but not the way into a new one.
        driver.Dispose();
        // Only the world moves away; the client's own files stay, so the client still remembers a
        // guest whom the new server does not know.
        var lost = Directory.CreateDirectory(Path.Combine(folder, "lost")).FullName;
        MoveSave(folder, lost);
        Start();
        driver.Run(0.5);
        driver.Click($"{Login}/quickLoginBox/accountList/guestBt");
        driver.WaitFor("Main/ConfirmWin");
        // The window that opens must not put the usual question for a new guest, since this player
        // had a game and has lost it.
        Assert.DoesNotContain(IncClass.Inter(Say.AskStartAsGuest), driver.Texts());
        driver.Run(0.5);
        driver.Confirm();
        WaitForCity();

        // The old world is found again, and the first guest with it.
        driver.Dispose();
        // Playing in the new world has written a save of its own. MoveSave overwrites the files of
        // the same name, so the first world counts again.
        MoveSave(lost, folder);
        Start();
        driver.Run(0.5);
        driver.Click($"{Login}/quickLoginBox/accountList/guestBt");
        WaitForCity();
        Assert.Equal(guest, Common.accountStr);
    }

    [Theory]
    [InlineData("secrets")]
    [InlineData("secrets", "preferences")]
    [InlineData("secrets", "../accounts.json", "../accounts.json.backup")]
    public void A_guest_whose_login_is_lost_gets_back_into_the_world_on_this_machine(params string[] lost)
    {
        var commander = PlayAsNewGuest();
        driver.Dispose();
        // The names are relative to the client's folder, so "../accounts.json" reaches up into the
        // server's save. The cases are the loss of the secrets alone, of the preferences with
        // them, and of the server's accounts with their backup.
        Array.ForEach(lost, name => File.Delete(Path.Combine(folder, "client", name)));

        Start();
        // Set after Start, because the delegate has to belong to the server that is running now
        // and not to the one disposed above.
        Game.ReadmitGuest = driver.Server.ReadmitGuest;
        // The consent to the agreement is lost with the preferences, so the box comes up again and
        // must be confirmed before the guest button.
        if (lost.Contains("preferences"))
        {
            Accept();
        }

        driver.Click($"{Login}/quickLoginBox/accountList/guestBt");
        WaitForCity();
        Assert.Equal(commander, Common.userId);
    }

    /// <summary>As on a desktop that logs in by itself, and so does not unlock its keyring.</summary>
    [Fact]
    public void A_guest_gets_in_while_his_keyring_is_locked_and_needs_no_click_when_it_answers_again()
    {
        var commander = PlayAsNewGuest();
        driver.Dispose();
        LockKeyring();
        // Several locked starts in a row show that getting in this way leaves nothing behind that
        // spoils the next attempt. Each one meets the notice about saving first and needs the
        // click on the guest button.
        for (var start = 0; start < 6; start++)
        {
            Start();
            Game.ReadmitGuest = driver.Server.ReadmitGuest;
            driver.Click("SaveNoticeWin/okBt");
            driver.Click($"{Login}/quickLoginBox/accountList/guestBt");
            WaitForCity();
            Assert.Equal(commander, Common.userId);
            driver.Dispose();
        }

        // The keys return while no client runs. The start after it has no click before the city,
        // so the login stored before the locking must have survived the six starts.
        UnlockKeyring();
        Start();
        WaitForCity();
        Assert.Equal(commander, Common.userId);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_took_a_name_while_his_keyring_was_locked_is_asked_for_its_password(bool isLockedAgain)
    {
        var commander = PlayAsNewGuest();
        driver.Dispose();
        LockKeyring();
        Start();
        Game.ReadmitGuest = driver.Server.ReadmitGuest;
        driver.Click("SaveNoticeWin/okBt");
        driver.Click($"{Login}/quickLoginBox/accountList/guestBt");
        WaitForCity();
        // The name is taken while the keys are away, so the next start cannot simply log in with
        // the new password. Both cases therefore end at the form that asks for it.
        TakeName("ada.stern", "correct horse");
        driver.WaitFor("Main/TipWin");
        driver.Dispose();
        if (!isLockedAgain)
        {
            UnlockKeyring();
        }

        Start();
        // With the keyring still locked the player passes the notice and presses the guest button
        // to reach the form; with the keys back the form comes by itself.
        if (isLockedAgain)
        {
            driver.Click("SaveNoticeWin/okBt");
            driver.Click($"{Login}/quickLoginBox/accountList/guestBt");
        }

        driver.WaitFor($"{Account}/inputid");
        if (!isLockedAgain)
        {
            // Whoever leaves instead is asked again.
            driver.Dispose();
            Start();
            driver.Click($"{Login}/quickLoginBox/accountList/accountBt");
            driver.WaitFor($"{Account}/inputid");
        }

        // The name is filled in already, so the player types nothing but the password.
        Assert.Equal(("ada.stern", false), (driver.Text($"{Account}/inputid"), driver.Get($"{Account}/numLoginBt").Active));
        driver.Type($"{Account}/inputpw", "correct horse");
        driver.Click($"{Account}/loginBt");
        WaitForCity();
        // The id is still that of the guest, so taking the name has kept his game and not begun a
        // new one.
        Assert.Equal(commander, Common.userId);
    }

    [Fact]
    public void A_guest_with_an_old_password_is_let_in_although_the_name_that_he_wanted_was_never_given_to_him()
    {
        var commander = PlayAsNewGuest();
        // Builds the state by hand: both stored guest passwords are wrong, and NewAccount holds a
        // name with a password although no request for it went to this server. The client must get
        // over the refusal and still offer the guest's way in.
        Credentials.SetVisitor(Common.accountStr, "outdated");
        Credentials.Set(PrefsName.PrePassword, "outdated");
        Credentials.SetPair(PrefsName.NewAccount, "ada.stern", "correct horse");

        StartAgain();
        Game.ReadmitGuest = driver.Server.ReadmitGuest;
        driver.WaitFor("Main/WordTipWin");
        driver.Click($"{Login}/quickLoginBox/accountList/guestBt");
        WaitForCity();
        Assert.Equal(commander, Common.userId);
    }

    [Fact]
    public void A_guest_who_has_taken_a_name_is_known_by_it_though_the_game_ended_before_it_was_told()
    {
        var commander = PlayAsNewGuest();
        // The handler is attached just around TakeName, and it has to come off again because the
        // event is static.
        Net.Sent += KeepFiles;
        TakeName("ada.stern", "correct horse");
        Net.Sent -= KeepFiles;
        // The client has to be closed before its folder is replaced, or it could still write into
        // it. The server's save is left alone, so the server knows the new name while the client's
        // files date from before the answer.
        driver.Dispose();
        var (client, killed) = (Path.Combine(folder, "client"), Path.Combine(folder, "killed"));
        Directory.Delete(client, recursive: true);
        Directory.Move(killed, client);

        Start();
        WaitForCity();
        Assert.Equal((commander, "ada.stern"), (Common.userId, Common.accountStr));

        // What the disk holds at the moment of the request is what a game that is killed leaves behind.
        void KeepFiles(ushort request, IRecord? body)
        {
            // Other requests pass by. The copy must be taken at the moment this one is sent,
            // before an answer can change the client's files.
            if (request == send_update_account.Id)
            {
                Directory.CreateDirectory(Path.Combine(folder, "killed"));
                // File.Copy without overwriting throws if the target exists, so a second request
                // of this kind would surface here as an error.
                Array.ForEach(
                    Directory.GetFiles(Path.Combine(folder, "client")),
                    file => File.Copy(file, Path.Combine(folder, "killed", Path.GetFileName(file))));
            }
        }
    }

    [Fact]
    public void An_account_finds_its_roles_on_each_server()
    {
        Start();
        Accept();
        Register("ada stern", "correct horse");
        WaitForCity();
        // The blank typed in "ada stern" is dropped, and the account is known as "adastern".
        Assert.Equal("adastern", Common.accountStr);

        // Back at the login the player is asked where to go.
        ReturnToLogin();
        driver.Click("Main/LoginWin/AnchorTopLeft/noteBt");
        driver.Run(0.5);
        Assert.Equal("Welcome, commander", driver.Text("Main/NoticeWin/titleLab"));

        // Start lies behind the news, out of the key's reach.
        driver.Press(Key.Return);
        // The key is pressed while the news is open. Two seconds are given for the game to open,
        // and SysWin must still be closed after them.
        driver.Run(2);
        Assert.False(Windows.IsOpen(WinName.SysWin));
        driver.Click("Main/NoticeWin/closeBt");
        driver.Run(0.5);
        Assert.Equal("Aurora", driver.Text($"{Info}/serverNameLab"));
        // The boxes beside the list follow the chosen server: server_3 shows its shutdown notice,
        // and server_2 the box for a player without a role there. Creating one leads into the game
        // with server id 1002.
        driver.Click($"{Slots}/server_3");
        Assert.Contains("2027-1-", driver.Text($"{Info}/shutdownBox/tipsLab"));
        driver.Click($"{Slots}/server_2");
        driver.Click($"{Info}/noRoleBox/createBt");
        WaitForCity();
        Assert.Equal(1002, Common.serverId);
    }

    [Fact]
    public void A_wrong_password_keeps_the_form_and_is_not_tried_again()
    {
        Start();
        Accept();
        Register("ada.stern", "correct horse");
        WaitForCity();
        ReturnToLogin();
        LogOut();

        LogIn("ada.stern", "wrong horse");
        driver.WaitFor("Main/WordTipWin");
        Assert.Equal(IncClass.Inter(Say.WrongAccountOrPassword), driver.Text("Main/WordTipWin/AnchorTop/tipInfo"));
        // The refusal is told in the tip window and not a second time in the form, which still
        // holds the typed name.
        Assert.DoesNotContain(IncClass.Inter(Say.WrongAccountOrPassword), driver.Texts($"{Login}/loginBox"));
        Assert.Contains("ada.stern", driver.Texts($"{Login}/loginBox"));

        StartAgain();
        // A second passes so that a login sent by the game itself would have shown. LogIn then
        // begins at the list of quick logins, which must be reachable.
        driver.Run(1);
        LogIn("ada.stern", "correct horse");
        WaitForCity();
    }

    [Fact]
    public void Whose_saved_password_was_refused_gets_into_a_guests_game_at_once()
    {
        Start();
        Accept();
        Register("ada.stern", "correct horse");
        WaitForCity();
        // The stored password is made wrong while the account on the server keeps the right one,
        // so the next start is refused and ends at the form.
        Credentials.Set(PrefsName.PrePassword, "outdated");
        StartAgain();
        driver.WaitFor($"{Account}/inputid");

        // The second start must not hang on the refused password: the guest button works, and its
        // question is confirmed as for a new guest.
        StartAgain();
        driver.Click($"{Login}/quickLoginBox/accountList/guestBt");
        driver.Confirm();
        WaitForCity();
    }

    [Fact]
    public void A_phone_needs_its_code_only_once()
    {
        const string Number = "13800138000";
        Start("config.cn.json", LanguageKey.cn);
        Accept("agreementBoxCN");
        driver.Click($"{Login}/sdkLoginBt");
        driver.Type($"{Phone}/inputid", Number);
        driver.Click($"{Phone}/loginBt");
        driver.WaitUntil(() => codes.ContainsKey(Number), "the code to come");
        // Ten seconds after the code has come the button counts 50, which fits a wait of 60
        // seconds before another code may be asked for.
        driver.Run(10);
        Assert.Equal(IncClass.Inter(Say.NewCodeIn, 50), driver.Text($"{Phone}/getConfirmNumBt/lab"));

        driver.Type($"{Phone}/inputpw", codes[Number]);
        driver.Click($"{Phone}/loginBt");
        WaitForCity();

        ReturnToLogin();
        LogOut();
        driver.Click($"{Login}/sdkLoginBt");
        // The number is still filled in after logging out, and the click below leads to the server
        // list although no code is typed.
        Assert.Equal(Number, driver.Text($"{Phone}/inputid"));
        driver.Click($"{Phone}/loginBt");
        driver.WaitFor($"{Info}/haveRoleBox/enterBt");

        // The refusal of somebody else is nothing to the phone.
        LogOut();
        LoginWin.Instance!.SDKLogin("somebody|wrong");
        driver.WaitFor("Main/WordTipWin");
        // The login is stored under a key made from the number, so refusing "somebody" must leave
        // this pair in place.
        Assert.NotNull(Credentials.GetPair(Credentials.PhoneKey(Number)));
    }

    [Fact]
    public void A_forgotten_password_is_replaced_by_mail()
    {
        const string Mail = "ada@example.org";
        Start();
        Accept();
        Register("ada.stern", "forgotten");
        WaitForCity();
        driver.OpenWindow<SafeWin>().initData(SafeWin.ForMail);
        AskForCode(Mail);
        // The right code alone is not enough: with an empty address the window answers that the
        // input is wrong. Typing the address again makes the same code usable, so the failed
        // attempt has not spent it.
        driver.Get<InputField>("Main/SafeWin/mailBox/inputMail").Text = "";
        driver.Click("Main/SafeWin/mailBox/confirmBt");
        Assert.Contains(IncClass.Inter(Say.WrongInput), driver.Texts());
        driver.Type("Main/SafeWin/mailBox/inputMail", Mail);
        driver.Click("Main/SafeWin/mailBox/confirmBt");
        driver.WaitUntil(() => Common.isBindMail, "the address to be bound");

        ReturnToLogin();
        LogOut();
        driver.Click($"{Login}/quickLoginBox/accountList/accountBt");
        driver.Click($"{Account}/forgetBt");
        driver.Run(0.5);
        // AskForCode forgets the code from the binding above, so this step uses the one sent for
        // the new password.
        AskForCode(Mail);
        driver.Click("Main/SafeWin/mailBox/nextBt");
        driver.WaitFor("Main/SafeWin/setPasswordBox");
        // The two entries differ by a blank and still count as equal. Further down the spelling
        // with the blank logs in.
        driver.Type("Main/SafeWin/setPasswordBox/inputPassword", "re membered");
        driver.Type("Main/SafeWin/setPasswordBox/inputPasswordAgain", "remembered");
        driver.Click("Main/SafeWin/setPasswordBox/confirmBt");
        driver.WaitFor("Main/TipWin");
        Assert.Equal(IncClass.Inter(Say.PasswordChanged), driver.Text("Main/TipWin/infoListBox/infoListGridBox/tipInfo"));
        driver.Click("Main/TipWin/confirmBt");
        driver.Run(0.5);

        driver.Type($"{Account}/inputid", "ada.stern");
        driver.Type($"{Account}/inputpw", "re membered");
        driver.Click($"{Account}/loginBt");
        driver.WaitFor($"{Info}/haveRoleBox/enterBt");
    }

    [Fact]
    public void A_mail_address_that_is_bound_late_deletes_no_login()
    {
        Start();
        Accept();
        Register("ada.stern", "correct horse");
        WaitForCity();
        driver.OpenWindow<OperationWin>();
        // The server pushes the record unasked and with no field set. It marks the address as
        // bound, but the stored name and password must not be overwritten with what it lacks.
        driver.Server.Do(world => world.Find(Common.userId)!.Push(new recv_update_account()));
        driver.WaitUntil(() => Common.isBindMail, "the address to be bound");
        Assert.Equal(("ada.stern", "correct horse"), Credentials.GetPair(PrefsName.MyRegAccount));
    }

    [Fact]
    public void When_a_host_is_down_the_next_one_is_tried()
    {
        Start();
        Accept();
        Register("ada.stern", "correct horse");
        WaitForCity();

        // Hosts are separated by a bar. The first is a port of this machine where no server is
        // expected to listen, and the second is the running server. URLHead points at the dead
        // one, so the login begins there and has to move on after the confirmation.
        Common.DomainNameArr = $"http://127.0.0.1:9/|{driver.Server.Address}";
        Common.URLHead = "http://127.0.0.1:9/";
        Common.setHttp();
        driver.Stage.Layouts.Create<LoginWin>(Main.Instance.Node);
        driver.WaitFor("Main/ConfirmWin");
        Assert.Equal(IncClass.Inter(Say.LoginServiceSilent), driver.Text("Main/ConfirmWin/infoListBox/infoListGridBox/infoLab"));
        driver.Confirm();
        driver.WaitFor($"{Info}/haveRoleBox/enterBt");
    }

    [Fact]
    public void A_second_player_finds_the_world_again_that_has_moved_to_another_port()
    {
        Start();
        Accept();
        Register("ada.stern", "correct horse");
        WaitForCity();
        var (before, address) = (Settings.Current, driver.Server.Address);
        // The client now looks for the server at a dead address. The earlier settings are kept
        // because they are static and must be put back.
        Settings.Current = before with { URL_EN = "http://127.0.0.1:9/" };
        try
        {
            // The first search finds nothing, so the player is asked. The second one, run on his
            // confirmation, sets the true address and the login goes through.
            Game.FindWorld = () => { };
            IncClass.returnLoginWin(false);
            driver.WaitFor("Main/ConfirmWin");

            Game.FindWorld = () => Settings.Current = before with { URL_EN = address };
            driver.Confirm();
            driver.WaitFor($"{Info}/haveRoleBox/enterBt");
        }
        finally
        {
            // Undone even when a wait above fails, since both are static and later tests would
            // look for their server at the wrong place.
            Game.FindWorld = null;
            Settings.Current = before;
        }
    }

    /// <summary>Some systems lack what the hashing of passwords needs.</summary>
    [Fact]
    public void A_server_that_fails_is_not_taken_for_a_lost_connection()
    {
        // With zero rounds the server cannot hash the password, so registering fails on its side
        // while the connection is sound. The player must be told of a failing server.
        Start(passwordRounds: 0);
        driver.ExpectedFault = "A page of the back-end fails";
        Accept();
        Register("ada.stern", "correct horse");
        driver.WaitFor("Main/TipWin");
        Assert.Equal(IncClass.Inter(Say.ServerFailed), driver.Text("Main/TipWin/infoListBox/infoListGridBox/tipInfo"));
    }

    [Fact]
    public void Newer_tables_are_fetched_and_a_newer_game_is_offered()
    {
        // Version 6 holds a good table and one the game does not know; version 7 holds text that
        // is no table. The client should end at 6: the unknown table does no harm, while the
        // broken one keeps its version from being stored.
        Offer("1.0/6", "active_goods_config.json", "[]");
        Offer("1.0/6", "{no table of ours}_config.json", "[]");
        Offer("1.0/7", "help_win_config.json", "no table");
        Start();
        Accept();
        Common.IsLoadLocalConfigVer = 0;
        Register("ada.stern", "correct horse");
        driver.WaitUntil(() => driver.Stage.Preferences.GetInt(PrefsName.UploadVer) == 6, "the whole version to be stored");
        WaitForCity();
        Assert.Equal("[]", driver.Stage.Preferences.GetText("active_goods_config"));
        Assert.False(driver.Stage.Preferences.Has("help_win_config"));

        Directory.Delete(Path.Combine(folder, "updates"), recursive: true);
        // Both offers are for a newer game and not just newer tables. The question names 1.3.0 and
        // not 1.2.7, so the middle number outweighs the last.
        Offer("1.2/7", "help_win_config.json", "[]");
        Offer("1.3/0", "help_win_config.json", "[]");
        ReturnToLogin();
        Common.IsLoadLocalConfigVer = 0;
        driver.Click($"{Slots}/server_1");
        driver.WaitFor("Main/ConfirmWin");
        Assert.Equal(IncClass.Inter(Say.AskGetVersion, "1.3.0"), driver.Text("Main/ConfirmWin/infoListBox/infoListGridBox/infoLab"));
    }

    [Fact]
    public void The_notice_of_an_update_stays_until_the_tables_are_in_use()
    {
        Start();
        Accept();
        Register("ada.stern", "correct horse");
        WaitForCity();
        ReturnToLogin();
        LogOut();

        // The offer comes after the account exists and has logged out, so the update falls into
        // the login below and not into the registration.
        Offer("1.0/6", "active_goods_config.json", "[]");
        Common.IsLoadLocalConfigVer = 0;
        LogIn("ada.stern", "correct horse");
        driver.WaitUntil(() => Windows.Find<WaitWin>() is { _isReadyLogin: true }, "the notice");
        // When the notice closes, version 6 must be stored already; the check below would fail if
        // it closed too early.
        driver.WaitUntil(() => !Windows.IsOpen(WinName.WaitWin), "its end");
        Assert.Equal(6, driver.Stage.Preferences.GetInt(PrefsName.UploadVer));
    }

    [Fact]
    public void Newer_texts_count_at_once_even_if_the_login_has_closed_before_they_come()
    {
        Offer("1.0/6", "font_en_config.json", """[[1,"words_text_Cancel","Never mind","","",0]]""");
        Start("config.jp.json");
        LoadRes.loadDataConfig();
        LoginWin.Instance!.Node.DestroyNow();

        driver.WaitUntil(() => Game.WordsOf("@Cancel") == "Never mind", "the new text to be in use");
    }

    [Fact]
    public void Another_language_is_spoken_at_the_login_and_in_the_game()
    {
        Start();
        Accept();
        driver.Click("Main/LoginWin/AnchorTopLeft/languageChangeBt");
        Choose("Ru");
        driver.WaitUntil(() => LoginWin.Instance is { IsShown: true } && !Windows.IsOpen(nameof(LoadingWin)), "the login to come anew");
        Assert.Equal("Играть как гость", driver.Text($"{Login}/quickLoginBox/accountList/guestBt"));
        driver.Click($"{Login}/quickLoginBox/accountList/guestBt");
        driver.Confirm();
        WaitForCity();
        var commander = Common.userId;

        Main.Instance.OpenWindow(WinName.LanguageChangeWin);
        Choose("En");
        // The old city is still open for a moment, and WaitForCity would accept it. Waiting for
        // the id to become 0 makes sure that the city seen next is the new one.
        driver.WaitUntil(() => Common.userId == 0, "the game to be left");
        WaitForCity();
        Assert.Equal((commander, LanguageKey.en), (Common.userId, Common.languageKey));
    }

    /// <summary>
    /// The pattern also takes backups such as accounts.json.backup. Subfolders are not searched, so
    /// the client's files stay where they are.
    /// </summary>
    private static void MoveSave(string from, string to) => Array.ForEach(
        Directory.GetFiles(from, "*.json*"), file => File.Move(file, Path.Combine(to, Path.GetFileName(file)), overwrite: true));

    private long PlayAsNewGuest()
    {
        Start();
        Accept();
        driver.Click($"{Login}/quickLoginBox/accountList/guestBt");
        driver.Confirm();
        WaitForCity();
        return Common.userId;
    }

    /// <summary>
    /// Needs a running game. It returns half a second after the confirmation without checking the
    /// answer, so a caller who depends on the result waits for it himself.
    /// </summary>
    private void TakeName(string name, string password)
    {
        const string Form = "Main/OperationWin/accountBox/registeredBox";
        driver.OpenWindow<OperationWin>();
        driver.Click("Main/OperationWin/userInfoBox/operationListBox/operationListGridBox/operationList/operation1");
        driver.Click("Main/OperationWin/accountBox/bindingBox/accountListBox/accountListGridBox/accountList/account2");
        driver.Type($"{Form}/inputid", name);
        driver.Type($"{Form}/inputpw", password);
        driver.Click($"{Form}/registeredBt");
        driver.Run(0.5);
        driver.Confirm();
        driver.Run(0.5);
    }

    /// <summary>
    /// A locked keyring is played by moving the key files out of the client's folder, which has to
    /// happen while no client runs.
    /// </summary>
    private void LockKeyring() => MoveKeys(Path.Combine(folder, "client"), folder);

    private void UnlockKeyring() => MoveKeys(folder, Path.Combine(folder, "client"));

    /// <summary>
    /// File.Move without overwriting throws if a file of that name exists. Unlocking would
    /// therefore fail if a locked start had written key files under the same names.
    /// </summary>
    private static void MoveKeys(string from, string to) =>
        Array.ForEach(Directory.GetFiles(from, "key*"), key => File.Move(key, Path.Combine(to, Path.GetFileName(key))));

    /// <summary>
    /// The id alone is not enough, as it is known before the city opens. The condition holds at
    /// once when a city is already open, so whoever leaves a game has to see it left first.
    /// </summary>
    private void WaitForCity() => driver.WaitUntil(
        () => Common.userId > 0 && Windows.IsOpen(WinName.CityWin) && !driver.IsLoading, "the home city", 20);

    /// <summary>From the game to the list of servers: the account is known, and the first time there is news.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task A_silent_server_gets_five_seconds_whenever_the_login_is_sent(bool wasConnected)
    {
        // Port 0 lets the system pick a free one, which can be read after Start. The listener
        // never accepts, yet the system completes the connection, so the client is connected to a
        // server that says nothing.
        using var silence = new TcpListener(IPAddress.Loopback, 0);
        silence.Start();
        Start();
        Common.serverIp = "127.0.0.1";
        Common.serverPort = ((IPEndPoint)silence.LocalEndpoint).Port;
        // Without an earlier connection the first half is true and Connect is not called, so the
        // login has to connect by itself.
        Assert.True(!wasConnected || await Net.Connect(Common.serverIp, Common.serverPort));

        // The watch over the first heartbeat is about to run out.
        driver.Run(38.8);
        // The address of the login service is no longer on this machine. The next test leaves it
        // alone and sees no loss even after 20 seconds.
        Common.URLHead = "https://login.example/";
        LoginWin.Instance!.doEnterGame();

        // Counted from the login, nothing is told after 4.8 seconds and the loss is told after
        // 5.3. A watch still running from before would have struck within the first span.
        driver.Run(4.8);
        Assert.DoesNotContain(IncClass.Inter(Say.ConnectionLost), driver.Texts());
        driver.Run(0.5);
        Assert.Contains(IncClass.Inter(Say.ConnectionLost), driver.Texts());
        Assert.False(Windows.IsOpen(WinName.WaitWin));
    }

    [Fact]
    public void A_world_on_this_machine_has_time_to_answer_a_login_but_its_end_is_told_at_once()
    {
        using var slow = new TcpListener(IPAddress.Loopback, 0);
        slow.Start();
        Start();
        Common.serverIp = "127.0.0.1";
        Common.serverPort = ((IPEndPoint)slow.LocalEndpoint).Port;
        LoginWin.Instance!.doEnterGame();
        driver.Run(20);
        Assert.DoesNotContain(IncClass.Inter(Say.ConnectionLost), driver.Texts());

        // Takes the waiting connection and closes it at once, which the client sees as the end of
        // the server.
        slow.AcceptSocket().Dispose();
        // Measured in real time, because the socket has its own pace and playing frames would not
        // hurry it.
        Assert.True(SpinWait.SpinUntil(() => !Net.IsConnected, TimeSpan.FromSeconds(10)));

        // The thread that reads the socket tells of its end a moment later, however many frames the game plays meanwhile.
        bool IsTold()
        {
            Thread.Sleep(5);
            driver.Run(0.001);
            return driver.Texts().Contains(IncClass.Inter(Say.ConnectionLost));
        }

        Assert.True(SpinWait.SpinUntil(IsTold, TimeSpan.FromSeconds(20)));
        Assert.False(Windows.IsOpen(WinName.WaitWin));
    }

    /// <summary>
    /// Expects an account with a role on the selected server, since it waits for the button to
    /// enter. News may open over the list; it is closed here so that it covers nothing the test
    /// clicks next.
    /// </summary>
    private void ReturnToLogin()
    {
        IncClass.returnLoginWin(false);
        driver.WaitFor($"{Info}/haveRoleBox/enterBt");
        driver.Run(0.5);
        if (Windows.IsOpen(WinName.NoticeWin))
        {
            driver.Click("Main/NoticeWin/closeBt");
            driver.Run(0.5);
        }
    }

    /// <summary>
    /// Begins at the list of servers and ends where a login can be chosen, so ReturnToLogin comes
    /// first when a game is running.
    /// </summary>
    private void LogOut()
    {
        driver.Click($"{Login}/chooseServerBox/functionBox/closeBt");
        driver.Click($"{Login}/enterGameBox/backLoginBt");
    }

    /// <summary>
    /// Expects the language window to be opening. The argument completes a node's name: "Ru"
    /// presses the button under languageRu.
    /// </summary>
    private void Choose(string language)
    {
        driver.Run(0.5);
        driver.Click($"Main/LanguageChangeWin/languageListBox/languageListGridBox/languageList/language{language}/chooseBt");
        driver.Click("Main/LanguageChangeWin/confirmBt");
        driver.Run(0.5);
        driver.Confirm();
    }

    /// <summary>
    /// The version becomes two nested folders: "1.0/6" is stored as updates/1.0/6. Missing folders
    /// are created, so offers can be made before Start.
    /// </summary>
    private void Offer(string version, string file, string text)
    {
        var place = Directory.CreateDirectory(Path.Combine(folder, "updates", version));
        File.WriteAllText(Path.Combine(place.FullName, file), text);
    }

    private void AskForCode(string mail)
    {
        // An old code for the same address would end the wait below at once and be typed in place
        // of the new one.
        codes.Remove(mail);
        driver.Type("Main/SafeWin/mailBox/inputMail", mail);
        driver.Click("Main/SafeWin/mailBox/getConfirmNumBt");
        driver.WaitUntil(() => codes.ContainsKey(mail), "the code to come");
        driver.Type("Main/SafeWin/mailBox/inputConfirmNum", codes[mail]);
    }

    /// <summary>
    /// Starts at the quick logins, so the agreement must have been accepted before.
    /// </summary>
    private void Register(string name, string password)
    {
        driver.Click($"{Login}/quickLoginBox/accountList/accountBt");
        driver.Click($"{Account}/registeredBt");
        driver.Type($"{NewAccount}/inputid", name);
        driver.Type($"{NewAccount}/inputpw", password);
        driver.Click($"{NewAccount}/registeredBt");
    }

    private void LogIn(string name, string password)
    {
        driver.Click($"{Login}/quickLoginBox/accountList/accountBt");
        driver.Type($"{Account}/inputid", name);
        driver.Type($"{Account}/inputpw", password);
        driver.Click($"{Account}/loginBt");
    }

    /// <summary>
    /// Due at the first start; later ones find the consent in the preferences. The Chinese
    /// configuration has a box of its own, named by the argument.
    /// </summary>
    private void Accept(string box = "agreementBox") => driver.Click($"{Login}/{box}/chooseBox/confirmBt");

    private void StartAgain()
    {
        // The old game has to let go of the folder before a new one opens it. Hooks taken from the
        // old Server must be set again after this.
        driver.Dispose();
        Start();
    }

    /// <summary>Starts the game as after a double click; what the player and the server have kept is there again.</summary>
    private void Start(string startUpFile = "config.json", string language = LanguageKey.en, int passwordRounds = 1)
    {
        // Codes go into the dictionary instead of out to a phone or mailbox, and a single round
        // keeps the hashing of passwords cheap.
        var settings = new ServerSettings
        {
            Folder = folder, Deliver = (to, code) => codes[to] = code, PasswordRounds = passwordRounds,
        };
        // A driver already in the field is not disposed here; callers that restart do so first.
        driver = new GameDriver(Game.MakeStage(new Desktop(), Path.Combine(folder, "client")), settings, language, startUpFile);
        driver.Run(0.5);
    }
}
