/*
 * Runs the login screen from the first box up to the request for the server list. OnStart connects
 * the buttons, hides the boxes, picks the entries for the platform and then tries the saved login,
 * falling back to the first box if that cannot be used. Saved and typed logins both pass through
 * LogIn, which stores account and password in fields and starts the request. The flag _isSdkLogin
 * has to be right before LogIn is called, because LogIn does not set it. Going back runs through
 * backLogin, which decides between the quick login box and the single login button.
 */
using System.Numerics;
using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// The first window: from no login at all to a commander in the game. Every road fills account and password and ends in
/// <see cref="onLogin()"/>; then come the choice of a server and the way in.
/// </summary>
public sealed partial class LoginWin : BaseUI, IServerWindow
{
    private const double MusicDelay = 1;

    [Child("AnchorTop/gameLogo")] private readonly Sprite gameLogo = null!;
    [Child("AnchorTopLeft/noteBt")] private readonly Button noteBt = null!;
    [Child("AnchorTopLeft/languageChangeBt")] private readonly Button languageChangeBt = null!;
    [Child("AnchorTopLeft/checkIdBt")] private readonly Button checkIdBt = null!;
    [Child("AnchorTopLeft/problemBt")] private readonly Button problemBt = null!;
    [Child("AnchorBottomRight/verNum")] private readonly Label verNum = null!;
    [Child("AnchorBottom/healthTips")] private readonly Label healthTips = null!;

    [Child("AnchorCenter/sdkLoginBt")] private readonly Button sdkLoginBt = null!;
    [Child("AnchorCenter/quickLoginBox")] private readonly Node quickLoginBox = null!;
    [Child("AnchorCenter/quickLoginBox/accountList")] private readonly Grid accountList = null!;
    [Child("AnchorCenter/quickLoginBox/accountList/guestBt")] private readonly Button guestBt = null!;
    [Child("AnchorCenter/quickLoginBox/accountList/facebookBt")] private readonly Button facebookBt = null!;
    [Child("AnchorCenter/quickLoginBox/accountList/googleBt")] private readonly Button googleBt = null!;
    [Child("AnchorCenter/quickLoginBox/accountList/amazonBt")] private readonly Button amazonBt = null!;
    [Child("AnchorCenter/quickLoginBox/accountList/gamecenterBt")] private readonly Button gamecenterBt = null!;
    [Child("AnchorCenter/quickLoginBox/accountList/huaweiBt")] private readonly Button huaweiBt = null!;
    [Child("AnchorCenter/quickLoginBox/accountList/vivoBt")] private readonly Button vivoBt = null!;
    [Child("AnchorCenter/quickLoginBox/accountList/accountBt")] private readonly Button accountBt = null!;

    [Child("AnchorCenter/loginBox")] private readonly Node loginBox = null!;
    [Child("AnchorCenter/loginBox/closeBt")] private readonly Button loginCloseBt = null!;
    [Child("AnchorCenter/loginBox/accountBox")] private readonly Node accountBox = null!;

    [Child("AnchorCenter/enterGameBox")] private readonly Node enterGameBox = null!;
    [Child("AnchorCenter/enterGameBox/enterGameBt")] private readonly Button enterGameBt = null!;
    [Child("AnchorCenter/enterGameBox/backLoginBt")] private readonly Button backLoginBt = null!;

    /// <summary>
    /// LogIn writes it together with passwordStr just before the request, so that the two belong to
    /// the same login. A road that sets one has to set the other.
    /// </summary>
    private string accountStr = "";
    private string passwordStr = "";

    /// <summary>The account comes from the platform, which vouches for it.</summary>
    private bool _isSdkLogin;

    /// <summary>
    /// Looked up at every read and not kept, so a caller has to reckon with null when no such
    /// window is found.
    /// </summary>
    public static LoginWin? Instance => Windows.Find<LoginWin>();

    /// <summary>Back to the first box.</summary>
    /// <param name="isClear">Forgets who was logged in, so that the next start asks again.</param>
    public void backLoginInput(bool isClear)
    {
        // backLogin touches neither of these boxes, so without this line they would stay on screen
        // together with the first box.
        enterGameBox.Active = chooseServerBox.Active = false;
        backLogin();
        if (isClear)
        {
            // If the saved pair were left, TakeSavedLogin would log the same player in again
            // without asking.
            ForgetLogin();
        }
    }

    /// <summary>The password has been changed: what stands in the fields is of no use any more.</summary>
    public void setPasswordAndLogin() => inputid.Text = inputpw.Text = "";

    /// <summary>
    /// Leaves sdkLoginBt as it is, unlike backLogin, which sets the two against each other.
    /// </summary>
    public void showQuickLoginBox() => quickLoginBox.Active = true;

    protected override void OnCreate()
    {
        base.OnCreate();
        MakeSlots();
    }

    protected override void OnStart()
    {
        base.OnStart();

        // No fade-in: the login is the game's first picture, and the background of whatever opens over it.
        Node.StopTweens();
        // Alpha and scale are set outright, so the window is fully visible whatever point the
        // stopped tweens had reached.
        Node.Alpha = 1;
        Node.Scale = Vector2.One;
        var music = AppKey.IsChinese ? "login2" : "login";
        // The track is prepared now and played after MusicDelay; both calls use the same name, so
        // what is played is what was prepared.
        SoundAction.PrepareMusic(music);
        Later(MusicDelay, () => SoundAction.PlayMusic(music));
        PreparePictures();
        IncClass.getProductList();
        ListenToAccounts();
        ListenToPlatforms();
        ListenToAgreements();
        ListenToServers();
        sdkLoginBt.Click = showLoginBox;
        loginCloseBt.Click = showSdkLoginBt;
        accountBt.Click = accountRegLogin;
        enterGameBt.Click = showChooseServerBox;
        backLoginBt.Click = backLogigBox;
        noteBt.Click = openNoticeWin;
        languageChangeBt.Click = _ => Main.Open<LanguageChangeWin>();
        checkIdBt.Click = _ => CheckIdWin.Open();
        problemBt.Click = openProbleMUrl;

        chooseServerBox.Active = enterGameBox.Active = downloadBox.Active = testListBox.Active = false;
        accountBox.Active = registeredBox.Active = loginBox.Active = false;
        // This has to run before checkAutoLogin: where there is no quick login box, backLogin
        // turns sdkLoginBt on, and hiding it afterwards would leave the player without an entry.
        sdkLoginBt.Node.Active = noteBt.Node.Active = checkIdBt.Node.Active = false;
        languageChangeBt.Node.Active = AppKey.IsInternational || AppKey.IsJapanese || Common.IsTest;
        problemBt.Node.Active = Common.PlatCode != PlatCode.SDK_Quick;
        healthTips.Node.Active = AppKey.IsChinese;
        gameLogo.PictureName = ComingPictures.Logo;
        gameLogo.MakeNativeSize();

        ShowLastPhone();
        ShowPhoneStep(false);
        ShowAgreement();
        ShowEntries();
        loadData();
        // Comes after ShowEntries, which hides quickLoginBox; in the other order the box that
        // backLogin has just shown would vanish again.
        checkAutoLogin();
        Common.redTipList = [];
        Windows.Close(WinName.Battle);
        verNum.Text = "App:" + Common.Ver;
    }

    /// <summary>
    /// Account and password both have to go. With the password alone cleared, TakeSavedLogin would
    /// still put the player's own account into ownName, and showLoginBox would ask for that
    /// account's password instead of offering the full form.
    /// </summary>
    private static void ForgetLogin()
    {
        Main.Instance.Stage.Preferences.Remove(PrefsName.PreAccount);
        Credentials.Set(PrefsName.PrePassword, "");
    }

    /// <summary>Shows the login buttons that this platform has.</summary>
    private void ShowEntries()
    {
        // The box stays hidden while its buttons are chosen; whether it is shown at all is decided
        // later in backLogin.
        quickLoginBox.Active = false;
        guestBt.Node.Active = AppKey.IsInternational;
        facebookBt.Node.Active = false;
        googleBt.Node.Active = Common.PlatCode is PlatCode.Samsung or PlatCode.Samsung_JP or PlatCode.GooglePlay or PlatCode.GooglePlay_JP;
        amazonBt.Node.Active = Common.PlatCode is PlatCode.Amazon or PlatCode.Amazon_JP;
        gamecenterBt.Node.Active = Common.PlatCode is PlatCode.AppStoreIOS_EN or PlatCode.AppStoreIOS_CN or PlatCode.AppStoreIOS_JP;
        huaweiBt.Node.Active = Common.PlatCode is PlatCode.Huawei_JP or PlatCode.Huawei;
        vivoBt.Node.Active = Common.PlatCode is PlatCode.Vivo;
        accountBt.Node.Active =
            Common.PlatCode is PlatCode.OurAndriod or PlatCode.AppStoreIOS_CN or PlatCode.AppStoreIOS_JP or PlatCode.GooglePlay_JP;
        // Overrides the choices above and so must follow them: in an international app on Huawei,
        // guestBt was switched on a few lines earlier and is switched off here.
        if (Common.PlatCode is PlatCode.Vivo or PlatCode.Huawei_JP or PlatCode.Huawei)
        {
            guestBt.Node.Active = accountBt.Node.Active = false;
        }

        // Comes after the last switch, so that the grid is laid out for the buttons that are now
        // active.
        accountList.Relay();
    }

    /// <summary>Automatic login with the account of the last run.</summary>
    private void checkAutoLogin()
    {
        // With a platform login the saved one is not even read. Otherwise TakeSavedLogin starts
        // the login itself, and there is nothing left to do when it returns true.
        if (SdkClass.HasLogin || !TakeSavedLogin())
        {
            backLogin();
        }
    }

    /// <summary>
    /// True means that a login has been started, not that it has succeeded. Even when it returns
    /// false it has renewed ownName, on which showLoginBox depends.
    /// </summary>
    private bool TakeSavedLogin()
    {
        var (account, password) = (Stage.Preferences.GetText(PrefsName.PreAccount), Credentials.Get(PrefsName.PrePassword));
        // Set before the check for missing halves: an own account "abc" without a password gives
        // false, but ownName is "abc" and only the password need be asked for.
        ownName = Stage.Preferences.GetInt(PrefsName.IsPreMyAccount) != 0 ? account : "";
        if (account.Length == 0 || password.Length == 0)
        {
            return false;
        }

        // Must precede LogIn, which starts the request at once and leaves this flag alone.
        _isSdkLogin = Stage.Preferences.GetInt(PrefsName.IsPreSdkLogin) != 0;
        LogIn(account, password);
        return true;
    }

    /// <summary>The first box, to which nearly everything comes back.</summary>
    private void backLogin()
    {
        // Box and button are opposites, so one of them is there to go on with. AppStoreIOS_CN gets
        // the box even if the app is neither international nor Japanese.
        quickLoginBox.Active = AppKey.IsInternational || AppKey.IsJapanese || Common.PlatCode is PlatCode.AppStoreIOS_CN;
        sdkLoginBt.Node.Active = !quickLoginBox.Active;
    }

    /// <summary>
    /// The button goes first, so it cannot be tapped again while the platform's login or the game's
    /// own form is under way.
    /// </summary>
    private void showLoginBox(Node go)
    {
        sdkLoginBt.Node.Active = false;
        if (SdkClass.HasLogin)
        {
            SdkClass.login();
        }
        else
        {
            showLoginBox();
        }
    }

    /// <summary>Logs in with a saved account of the game's own, or else asks for one.</summary>
    private void showLoginBox()
    {
        // Has to come before the test of ownName below, because this call brings ownName up to
        // date.
        if (TakeSavedLogin())
        {
            return;
        }

        if (ownName.Length > 0 && !IsByPhone)
        {
            AskForPassword(ownName);
            return;
        }

        // accountBox lies inside loginBox and was switched off on its own in OnStart, so both must
        // be activated for the form to appear.
        loginBox.Active = accountBox.Active = true;
        ShowOnly(IsByPhone ? inputNumBox : inputAccountBox);
    }

    private void accountRegLogin(Node go)
    {
        showLoginBox();
        // Needed when showLoginBox has opened a form or asks for the password; after a saved login
        // onLogin has already hidden the box.
        quickLoginBox.Active = false;
    }

    /// <summary>
    /// What comes back is whatever backLogin picks for this platform, which may be the quick login
    /// box and not the button.
    /// </summary>
    private void showSdkLoginBt(Node go)
    {
        loginBox.Active = false;
        backLogin();
    }

    private void backLogigBox(Node go)
    {
        if (SdkClass.HasLogin)
        {
            SdkClass.loginOut();
        }

        // The saved login is forgotten too; otherwise the player who has just gone back would be
        // logged in again at the next start.
        backLoginInput(true);
    }

    /// <summary>
    /// Both fields are filled before onLogin runs, since it takes the password from the field. The
    /// caller sets _isSdkLogin beforehand.
    /// </summary>
    private void LogIn(string account, string password)
    {
        accountStr = account;
        passwordStr = password;
        onLogin();
    }

    private void onLogin(Node go)
    {
        if (inputid.Text.Length == 0)
        {
            IncClass.tipWin(Say.EnterAccountName);
            return;
        }

        // A typed name is not vouched for by the platform, so a value left from an earlier
        // platform login has to be cleared before LogIn.
        _isSdkLogin = false;
        LogIn(inputid.Text, inputpw.Text);
    }

    private void onLogin()
    {
        // Hiding the boxes before the request keeps the player from starting a second login while
        // the first is waiting.
        quickLoginBox.Active = loginBox.Active = false;
        IncClass.showWaitWin();
        Run(loginGetServerList(passwordStr));
    }

    /// <summary>
    /// A null node means that code opened the window and no button was tapped; isNoCheck is then
    /// false.
    /// </summary>
    private void openNoticeWin(Node? go)
    {
        Main.Open<NoticeWin>().isNoCheck = go is not null;
    }
}
