/*
 * Holds the settings window together: it connects the list of operations, shows those that suit
 * the player and platform, and takes the server's answers. OnCreate connects the handlers, those
 * for card, notifications, sound and binding included, before ShowOperations and refreshData fill
 * the window. An operation opens another window or a box inside this one, and money and gift codes
 * are asked for through Net.send. Answers arrive in requestData, which hands those about the
 * account to bindAccountBack; from there ShowOperations runs again, because binding changes which
 * buttons apply.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The player's card, and all that can be set: account, language, messages, sounds.</summary>
public sealed partial class OperationWin : BaseUI, IServerWindow, IRefreshable, IServerClock
{
    private const string Operations = "userInfoBox/operationListBox/operationListGridBox/operationList";

    /// <summary>A channel that has its own way back to the login.</summary>
    private const int ChannelWithoutLogout = 114;

    [Child("closePanel/closeBt")] private readonly Button closeBt = null!;
    [Child(Operations)] private readonly Grid operationList = null!;
    [Child(Operations + "/operation1")] private readonly Button accountSetBt = null!;
    [Child(Operations + "/operation2")] private readonly Button languageSetBt = null!;
    [Child(Operations + "/operation3")] private readonly Button operation3 = null!;
    [Child(Operations + "/operation4")] private readonly Button operation4 = null!;
    [Child(Operations + "/operation5")] private readonly Button operation5 = null!;
    [Child(Operations + "/operation6")] private readonly Button operation6 = null!;
    [Child(Operations + "/operation7")] private readonly Button operation7 = null!;
    [Child(Operations + "/operation8")] private readonly Button operation8 = null!;
    [Child(Operations + "/operation9")] private readonly Button joinGroupBt = null!;
    [Child(Operations + "/operation10")] private readonly Button nowMoneyBt = null!;
    [Child(Operations + "/operation11")] private readonly Button bindMailBt = null!;
    [Child("btList")] private readonly Grid btList = null!;
    [Child("btList/backLoginBt")] private readonly Button backLoginBt = null!;
    [Child("btList/exitGameBt")] private readonly Button exitGameBt = null!;

    [Child("rulesLanguageBox")] private readonly Node rulesLanguageBox = null!;
    [Child("rulesLanguageBox/confirmBt")] private readonly Button rulesConfirmBt = null!;
    [Child("giftCodeBox")] private readonly Node giftCodeBox = null!;
    [Child("giftCodeBox/inputGiftCode")] private readonly InputField inputGiftCode = null!;
    [Child("giftCodeBox/pickBt")] private readonly Button pickBt = null!;
    [Child("moneyBox")] private readonly Node moneyBox = null!;
    [Child("moneyBox/clickBox")] private readonly TouchArea moneyClickBox = null!;
    [Child("moneyBox/payNumLab")] private readonly Label payNumLab = null!;
    [Child("moneyBox/freeNumLab")] private readonly Label freeNumLab = null!;

    /// <summary>
    /// Searched for at each read; null has to be expected when no such window is found.
    /// </summary>
    public static OperationWin? Instance => Windows.Find<OperationWin>();

    public Shown Shows => Shown.Values;

    public void requestData(ServerData e)
    {
        // Net.recv turns the raw data into a typed reply, and its type picks the branch.
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_pay_money reply:
                // The answer to showMoneyBox. Both labels are set together, so paid and free money
                // come from the same reply.
                payNumLab.Text = Figures.Whole(reply.pay_money);
                freeNumLab.Text = Figures.Whole(reply.gift_money);
                break;
            case recv_update_account reply:
                bindAccountBack(reply);
                break;
            // Takes whatever the cases above did not, and leaves it to getResult. A new kind of
            // reply that needs its own handling must be given a case before this one.
            case var reply:
                IncClass.getResult(reply);
                break;
        }
    }

    /// <summary>Which buttons this player has; binding an account takes some away.</summary>
    public void ShowOperations()
    {
        // Offered to a guest who is not yet bound. Bound changes both conditions, so the button
        // goes after a successful binding.
        accountSetBt.Node.Active = !Common.isAcccount && IsVisitor;
        languageSetBt.Node.Active = Common.IsTest || AppKey.IsInternational || AppKey.IsJapanese;
        // All three conditions must hold, and tipUnlockFun is called only when platform and server
        // language already fit.
        joinGroupBt.Node.Active = Common.PlatCode is PlatCode.Test or PlatCode.OurAndriod or PlatCode.AppStoreIOS_CN
            && Common.serverLanguage == LanguageKey.cn && IncClass.tipUnlockFun(FunId.isOpenJoinQQ);
        // For an own account with neither mail nor phone bound. Binding a name sets isMyAccount,
        // so this button can appear just as accountSetBt goes.
        bindMailBt.Node.Active = Common.isMyAccount && !Common.isBindMail && !Common.isBindPhone;
        // Each of the two grids is laid out again after its own buttons have been switched, so
        // that it matches the ones now active.
        operationList.Relay();
        backLoginBt.Node.Active = Common.QuickPlatCode != ChannelWithoutLogout;
        // Written with Client in front because Platform alone would mean this class's constant of
        // that name.
        exitGameBt.Node.Active = !Client.Platform.IsPhone;
        btList.Relay();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        closeBt.Click = clickCloseWin;
        accountSetBt.Click = showAccountBox;
        languageSetBt.Click = _ => Main.Open<LanguageChangeWin>();
        operation3.Click = showPushBox;
        operation4.Click = _ => Main.Open<UserRankWin>();
        operation5.Click = openNoticeWin;
        operation6.Click = _ => giftCodeBox.Active = true;
        operation7.Click = showSettingBox;
        operation8.Click = _ => rulesLanguageBox.Active = true;
        joinGroupBt.Click = joinGroup;
        nowMoneyBt.Click = showMoneyBox;
        bindMailBt.Click = openSafeWin;
        backLoginBt.Click = _ => IncClass.confirmWin(IncClass.Inter(Say.AskBackToLogin), "@Back to the login", backLogin);
        exitGameBt.Click = _ => IncClass.exitGame();
        // One handler serves both boxes, as closing is all that either of them needs here.
        rulesConfirmBt.Click = moneyClickBox.Click = IncClass.closeMiniWin;
        inputGiftCode.SendBy(pickBt, sendGiftCode);
        ListenToCard();
        ListenToPushes();
        ListenToSettings();
        ListenToBinding();
        // Runs after the listeners, as ListenToBinding also puts accountBox away; the window is
        // then filled for the first time.
        ShowOperations();
        refreshData();
    }

    private static void openNoticeWin(Node go)
    {
        // Null means that no news has been loaded, so a tip is shown in place of an empty window.
        if (Common.noticeVos is null)
        {
            IncClass.tipTextWin(Game.WordsOf("@There is no news."), TipKind.News);
            return;
        }

        Main.Open<NoticeWin>().isNoCheck = true;
    }

    private static void openSafeWin(Node go)
    {
        // The same window serves several purposes, so it has to be told right after opening that
        // this is about mail.
        Main.Open<SafeWin>().initData(SafeWin.ForMail);
    }

    private static void backLogin(object? obj)
    {
        if (SdkClass.HasLogin)
        {
            // The platform's logout callback returns to the login.
            SdkClass.loginOut();
        }
        else
        {
            // Without a platform login no logout callback would come, so the return is made
            // directly.
            IncClass.returnLoginWin(false);
        }
    }

    /// <summary>
    /// Checked in the order Japanese, Chinese, international, with the first match deciding; if
    /// none applies, the tap does nothing.
    /// </summary>
    private void joinGroup(Node go)
    {
        if (AppKey.IsJapanese)
        {
            IncClass.OpenPage(Settings.Current.GroupInvitationJP);
        }
        else if (AppKey.IsChinese)
        {
            SdkClass.joinQQGroup();
        }
        else if (AppKey.IsInternational)
        {
            IncClass.OpenPage(Settings.Current.GroupInvitation);
        }
    }

    private void showMoneyBox(Node go)
    {
        // The box opens without waiting, so the labels keep their former text until
        // recv_get_pay_money arrives. The request has no content, and its id alone is sent.
        moneyBox.Active = true;
        Net.send(send_get_pay_money.Id);
    }

    private void sendGiftCode()
    {
        // An empty code is not sent, yet the box closes in both cases.
        if (inputGiftCode.Text.Length > 0)
        {
            Net.send(new send_use_code { code = inputGiftCode.Text });
        }

        giftCodeBox.Active = false;
    }
}
