/*
 * Turns a guest account into a bound one. A name or phone number is sent with send_update_account
 * and answered in bindAccountBack, while a platform account is bound by a request to the back end
 * in BindToPlatform. These roads end in Bound, which deletes the guest login, so whatever is
 * needed to log in later has to be stored before that call. A chosen name is also kept under
 * NewAccount from sending until the answer. A mail address is the exception: its answer arrives
 * here too, but does not go through Bound.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Binding a guest account to a name, a phone number or a platform account.</summary>
public sealed partial class OperationWin
{
    /// <summary>Who vouches for the player.</summary>
    public const int Platform = 0;
    /// <summary>
    /// Given as the type to bindAccountCallBack, it makes BindToPlatform store the Game Center user
    /// as well.
    /// </summary>
    public const int GameCenter = 1;

    private const string Accounts = "accountBox/bindingBox/accountListBox/accountListGridBox/accountList";
    /// <summary>
    /// Characters are counted before the text is parsed, so 012345 is accepted and sent as the
    /// number 12345.
    /// </summary>
    private const int CodeLength = 6;

    [Child("accountBox")] private readonly Node accountBox = null!;
    [Child("accountBox/bindingBox/closeBt")] private readonly Button bindingCloseBt = null!;
    [Child(Accounts)] private readonly Grid accountList = null!;
    [Child(Accounts + "/account1")] private readonly Button phoneRegBt = null!;
    [Child(Accounts + "/account2")] private readonly Button accountRegBt = null!;
    [Child(Accounts + "/account3")] private readonly Button gamecenterRegBt = null!;
    [Child(Accounts + "/account4")] private readonly Button facebookRegBt = null!;
    [Child(Accounts + "/account5")] private readonly Button twitterRegBt = null!;
    [Child(Accounts + "/account6")] private readonly Button googleRegBt = null!;
    [Child(Accounts + "/account7")] private readonly Button amazonRegBt = null!;

    [Child("accountBox/registeredBox")] private readonly Node registeredBox = null!;
    [Child("accountBox/registeredBox/inputid")] private readonly InputField inputid = null!;
    [Child("accountBox/registeredBox/inputpw")] private readonly InputField inputpw = null!;
    [Child("accountBox/registeredBox/registeredBt")] private readonly Button registeredBt = null!;

    [Child("accountBox/phoneBox")] private readonly Node phoneBox = null!;
    [Child("accountBox/phoneBox/inputid")] private readonly InputField inputPhone = null!;
    [Child("accountBox/phoneBox/inputConfirmNum")] private readonly InputField inputConfirmNum = null!;
    [Child("accountBox/phoneBox/getConfirmNumBt")] private readonly CodeButton getConfirmNumBt = null!;
    [Child("accountBox/phoneBox/registeredBt")] private readonly Button phoneRegisteredBt = null!;

    /// <summary>
    /// A player counts as a guest while the visitor key holds something. Bound empties it, after
    /// which Bind and BindPhone return without sending.
    /// </summary>
    private static bool IsVisitor => Credentials.Get(Credentials.VisitorKey).Length > 0;

    /// <summary>The platform has told who the player is.</summary>
    public void bindAccountCallBack(string acc, string pass, int type)
    {
        // BindToPlatform takes this window down again when the request has ended, whatever came of
        // it.
        IncClass.showWaitWin();
        Run(BindToPlatform(acc, type));
    }

    /// <summary>
    /// Shows the length and not the characters: a password of eight characters becomes eight stars.
    /// </summary>
    private static string Stars(string password) => new('*', password.Length);

    private void ListenToBinding()
    {
        accountBox.Active = false;
        bindingCloseBt.Click = _ => accountBox.Active = false;
        phoneRegBt.Click = _ => phoneBox.Active = true;
        accountRegBt.Click = _ => registeredBox.Active = true;
        gamecenterRegBt.Click = _ =>
            IncClass.confirmWin(IncClass.Inter(Say.AskBindGameCenter), "@Link", _ => GameCenterManager.GetInstance().login());
        googleRegBt.Click = _ => IncClass.confirmWin(IncClass.Inter(Say.AskBindFirstPlatform), "@Link", _ => SdkClass.login());
        amazonRegBt.Click = _ => IncClass.confirmWin(IncClass.Inter(Say.AskBindThirdPlatform), "@Link", _ => SdkClass.login());
        // Filtered at each change, so AskToBind reads text that has been through it already: "my
        // name" has become "myname".
        inputid.Changed = () => inputid.Text = ReplaceKey.doReplace(inputid.Text).Replace(" ", "");
        inputpw.Changed = () => inputpw.Text = inputpw.Text.Replace(" ", "");
        registeredBt.Click = AskToBind;
        getConfirmNumBt.Click = sendPhoneCode;
        phoneRegisteredBt.Click = BindPhone;
    }

    private void showAccountBox(Node go)
    {
        accountBox.Active = true;
        // The close button hides accountBox alone, so an inner box and the texts of the last visit
        // would otherwise show up again.
        registeredBox.Active = phoneBox.Active = false;
        inputid.Text = inputpw.Text = "";
        // Set before accountRegBt, which reads this button's state: with Chinese as the language
        // in the Chinese app, both ways are offered.
        phoneRegBt.Node.Active = Common.languageKey == LanguageKey.cn && AppKey.IsChinese;

        // Where players can log in by name, a guest can also choose one.
        accountRegBt.Node.Active = phoneRegBt.Node.Active || Common.PlatCode is PlatCode.OurAndriod;
        gamecenterRegBt.Node.Active = Common.PlatCode is PlatCode.AppStoreIOS_EN or PlatCode.AppStoreIOS_CN or PlatCode.AppStoreIOS_JP;
        googleRegBt.Node.Active = Common.PlatCode is PlatCode.GooglePlay or PlatCode.GooglePlay_JP;
        amazonRegBt.Node.Active = Common.PlatCode is PlatCode.Amazon or PlatCode.Amazon_JP;
        facebookRegBt.Node.Active = twitterRegBt.Node.Active = false;
        accountList.Relay();
    }

    /// <summary>
    /// Name and password are copied before the question is asked, so what gets bound is what the
    /// question showed, even if the fields change meanwhile. The name is escaped because the
    /// question is marked text, in which typed characters could act as markup.
    /// </summary>
    private void AskToBind(Node go)
    {
        var (account, password) = (inputid.Text, inputpw.Text);
        IncClass.confirmWin(
            IncClass.Inter(Say.AskBindAccount, MarkedText.Escape(account), Stars(password)), "@Link", _ => Bind(account, password));
    }

    private void Bind(string account, string password)
    {
        // Asked here and not when the question opens, since the account may have been bound by
        // another road in the meantime.
        if (!IsVisitor)
        {
            return;
        }

        // Name and password share one least length, and falling short in either ends here without
        // sending.
        if (account.Length < AccountRules.LeastLength || password.Length < AccountRules.LeastLength)
        {
            IncClass.tipTextWin(Say.PasswordTooShort);
        }
        else if (account.Contains('|'))
        {
            // The bar separates account and password in the saved login.
            IncClass.tipTextWin(Say.WrongInput);
        }
        else
        {
            // Should the game end before the answer, the server may know the player by this name alone.
            Credentials.SetPair(PrefsName.NewAccount, account, password);
            // Stays disabled until bindAccountBack, so a second tap cannot send another name while
            // the first is undecided.
            registeredBt.Disabled = true;
            Net.send(new send_update_account { plat = Common.CPSCode, new_acc_id = account, new_pwd = password });
        }
    }

    private void sendPhoneCode(Node go)
    {
        // When Begin returns false, nothing is checked and no code is asked for.
        if (!getConfirmNumBt.Begin())
        {
            return;
        }

        if (inputPhone.Text.Length == AccountRules.PhoneLength)
        {
            BackEnd.Ask(Common.GetPhoneCode, inputPhone.Text);
            CodeButton.TellOfFile();
        }
        else
        {
            inputPhone.TakeFocus();
            IncClass.tipTextWin(Say.PhoneNumberWrong);
        }
    }

    private void BindPhone(Node go)
    {
        if (!IsVisitor)
        {
            return;
        }

        // Checked again although sendPhoneCode has done so, because the number can be edited after
        // the code was requested.
        if (inputPhone.Text.Length != AccountRules.PhoneLength)
        {
            IncClass.tipTextWin(Say.PhoneNumberWrong);
        }
        else if (inputConfirmNum.Text.Length != CodeLength || !int.TryParse(inputConfirmNum.Text, out var code))
        {
            IncClass.tipTextWin(Say.WrongInput);
        }
        else
        {
            // Released in bindAccountBack. Only the phone number and code are filled in; a reply
            // with tel set is handled there as a phone binding.
            phoneRegisteredBt.Disabled = true;
            Net.send(new send_update_account { plat = Common.CPSCode, tel = inputPhone.Text, code = code });
        }
    }

    private void bindAccountBack(recv_update_account reply)
    {
        // Both buttons are released before the result is looked at, so a player who was refused
        // can try again.
        registeredBt.Disabled = phoneRegisteredBt.Disabled = false;
        if (!IncClass.getBackResult(reply.result))
        {
            // The server has refused the name, so it must not remain as one under which the player
            // might be known.
            Credentials.Set(PrefsName.NewAccount, "");
            return;
        }

        // Must come before the test of tel alone, which would take this answer for a name and save
        // an empty login.
        if (reply is { tel: "", new_acc_id: "" })
        {
            // A mail address: its own window was closed before the answer came.
            Common.isBindMail = true;
            // Bound is left out, so the guest login is kept; the buttons are renewed because
            // isBindMail hides bindMailBt.
            ShowOperations();
            return;
        }

        if (reply.tel.Length == 0)
        {
            // These are the entries that the login window's TakeSavedLogin reads, so the next
            // start logs in with the new name. They are taken from the reply and not from the
            // input fields.
            Stage.Preferences.Set(PrefsName.PreAccount, reply.new_acc_id);
            Stage.Preferences.Set(PrefsName.IsPreMyAccount, 1);
            Credentials.Set(PrefsName.PrePassword, reply.new_pwd);
            Credentials.SetPair(PrefsName.MyRegAccount, reply.new_acc_id, reply.new_pwd);
            // The running game needs the new pair too: BindToPlatform, for one, sends these two
            // values.
            Common.accountStr = reply.new_acc_id;
            Common.password = reply.new_pwd;
            Common.isMyAccount = true;
            IncClass.tipWin(IncClass.Inter(Say.AccountBoundAs, MarkedText.Escape(reply.new_acc_id), Stars(reply.new_pwd)));
        }
        else
        {
            Stage.Preferences.Set(PrefsName.PrePhoneNum, reply.tel);
            // The visitor key is copied to the phone's key before Bound empties it; the other way
            // round, an empty text would be stored and the way into the account lost.
            Credentials.Set(Credentials.PhoneKey(reply.tel), Credentials.Get(Credentials.VisitorKey));
            IncClass.tipWin(IncClass.Inter(Say.PhoneBound, reply.tel));
        }

        Bound();
    }

    /// <summary>The account is bound. Only now may the guest login be deleted: it was the only way into the account.</summary>
    private void Bound()
    {
        Common.isAcccount = true;
        Credentials.Set(Credentials.VisitorKey, "");
        Credentials.Set(PrefsName.NewAccount, "");
        accountBox.Active = false;
        // Comes after the flag and the visitor key have changed, since ShowOperations reads both
        // to take accountSetBt away.
        ShowOperations();
    }

    private IEnumerator<Wait> BindToPlatform(string account, int type)
    {
        var request = BackEnd.Ask(Common.BindAccountUrl, Common.CPSCode, Common.accountStr, Common.password, account);
        yield return Wait.For(request);
        // Taken down before the result is judged, so a failed request does not leave the wait
        // window standing.
        IncClass.hideWaitWin();
        // An answer without a number ends here without asking getBackResult. In either failure
        // Bound is not reached and the guest login survives.
        if (BackEnd.NumberOf(request.Result) is not { } result || !IncClass.getBackResult(result))
        {
            yield break;
        }

        if (type == GameCenter)
        {
            // Stored before Bound, while the guest login still exists.
            Credentials.Set(PrefsName.GameCenterAccount, Common.gamecenterUserId);
        }

        IncClass.tipTextWin(Say.ProgressSafe, TipKind.Success);
        Bound();
    }
}
