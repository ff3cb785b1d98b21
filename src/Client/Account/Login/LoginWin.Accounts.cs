/*
 * Leads the player through three boxes, of which ShowOnly shows one at a time: phone number and
 * code, name and password, or a new account. ListenToAccounts connects the buttons. Registration
 * and the phone login ask the back-end in a routine and hand its answer to LogInAsGiven, which
 * calls LogIn with the account received or deals with the refusal. In the phone box one button
 * serves both steps, with phoneStr and _isSendPhoneCodeYet carrying the state between them.
 * KeepForm and AskForPassword bring the password form back for another try.
 */
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The game's own accounts: guest, name or phone. Each of them ends in the web login.</summary>
public sealed partial class LoginWin
{
    [Child("AnchorCenter/loginBox/accountBox/inputNumBox")] private readonly Node inputNumBox = null!;
    [Child("AnchorCenter/loginBox/accountBox/inputNumBox/inputid")] private readonly InputField phoneNumInput = null!;
    /// <summary>
    /// Despite its node's name this field takes the code that was sent, not a password.
    /// </summary>
    [Child("AnchorCenter/loginBox/accountBox/inputNumBox/inputpw")] private readonly InputField codeNumInput = null!;
    [Child("AnchorCenter/loginBox/accountBox/inputNumBox/inputpw/backBt")] private readonly Button phoneBackBt = null!;
    [Child("AnchorCenter/loginBox/accountBox/inputNumBox/loginBt")] private readonly Button phoneLoginBt = null!;
    [Child("AnchorCenter/loginBox/accountBox/inputNumBox/loginBt/btLab")] private readonly Label phoneLoginLab = null!;
    [Child("AnchorCenter/loginBox/accountBox/inputNumBox/getConfirmNumBt")] private readonly CodeButton getConfirmNumBt = null!;
    [Child("AnchorCenter/loginBox/accountBox/inputNumBox/quickLoginBt")] private readonly Button quickLoginBt = null!;
    [Child("AnchorCenter/loginBox/accountBox/inputNumBox/accountLoginBt")] private readonly Button accountLoginBt = null!;

    [Child("AnchorCenter/loginBox/accountBox/inputAccountBox")] private readonly Node inputAccountBox = null!;
    [Child("AnchorCenter/loginBox/accountBox/inputAccountBox/inputid")] private readonly InputField inputid = null!;
    [Child("AnchorCenter/loginBox/accountBox/inputAccountBox/inputpw")] private readonly InputField inputpw = null!;
    [Child("AnchorCenter/loginBox/accountBox/inputAccountBox/loginBt")] private readonly Button loginBt = null!;
    [Child("AnchorCenter/loginBox/accountBox/inputAccountBox/numLoginBt")] private readonly Button numLoginBt = null!;
    [Child("AnchorCenter/loginBox/accountBox/inputAccountBox/forgetBt")] private readonly Button forgetBt = null!;
    /// <summary>
    /// Two nodes are called registeredBt: this one only opens the form for a new account, the one
    /// in registeredBox sends it.
    /// </summary>
    [Child("AnchorCenter/loginBox/accountBox/inputAccountBox/registeredBt")] private readonly Button toRegisterBt = null!;
    [Child("AnchorCenter/loginBox/accountBox/inputAccountBox/showPasswordBt")] private readonly Button showPasswordBt = null!;

    [Child("AnchorCenter/loginBox/accountBox/registeredBox")] private readonly Node registeredBox = null!;
    [Child("AnchorCenter/loginBox/accountBox/registeredBox/inputid")] private readonly InputField newIdInput = null!;
    [Child("AnchorCenter/loginBox/accountBox/registeredBox/inputpw")] private readonly InputField newPasswordInput = null!;
    [Child("AnchorCenter/loginBox/accountBox/registeredBox/registeredBt")] private readonly Button registeredBt = null!;
    [Child("AnchorCenter/loginBox/accountBox/registeredBox/numLoginBt")] private readonly Button numLoginBt2 = null!;
    [Child("AnchorCenter/loginBox/accountBox/registeredBox/accountLoginBt")] private readonly Button backToAccountBt = null!;
    [Child("AnchorCenter/loginBox/accountBox/registeredBox/showPasswordBt")] private readonly Button showNewPasswordBt = null!;

    /// <summary>
    /// The number as it stood when the login button was last pressed. The requests for a code and
    /// for the account both use it, so they speak of the same phone while the number field is
    /// hidden.
    /// </summary>
    private string phoneStr = "";

    /// <summary>A code has been asked for, and is waited for.</summary>
    private bool _isSendPhoneCodeYet;

    /// <summary>Only the Chinese log in by their phone's number.</summary>
    private static bool IsByPhone => Common.languageKey == LanguageKey.cn;

    private void ListenToAccounts()
    {
        guestBt.Click = quickLoginBt.Click = randomAccAndPwd;
        loginBt.Click = onLogin;
        accountLoginBt.Click = showInputAccountBox;
        phoneLoginBt.Click = doPhoneLogin;
        phoneBackBt.Click = backPhoneInput;
        getConfirmNumBt.Click = _ => sendGetPhoneCode();
        numLoginBt.Click = numLoginBt2.Click = showPhoneAcountBox;
        toRegisterBt.Click = _ => ShowRegistration();
        backToAccountBt.Click = _ => ShowOnly(inputAccountBox);
        registeredBt.Click = _ => doRegister(isVisitor: false);
        forgetBt.Click = openSafeWin;
        showPasswordBt.Click = _ => showHidePassword(showPasswordBt, inputpw);
        showNewPasswordBt.Click = _ => showHidePassword(showNewPasswordBt, newPasswordInput);
        inputid.Changed = () => inputid.Text = inputid.Text.Replace(" ", "");
        newIdInput.Changed = () => newIdInput.Text = newIdInput.Text.Replace(" ", "");
        phoneNumInput.Changed = codeNumInput.Changed = ShowPhoneAnswer;
    }

    /// <summary>After a mistyped password the player tries again in the same form, as he does if the saved one is out of date.</summary>
    private void KeepForm()
    {
        // The login that was tried must equal what the visible form holds; otherwise it came from
        // elsewhere, and the form is left alone unless the account is ownName.
        var isTyped = accountBox.Active && inputAccountBox.Active && (accountStr, passwordStr) == (inputid.Text, inputpw.Text);
        if (isTyped || accountStr == ownName)
        {
            AskForPassword(accountStr);
        }
    }

    private void AskForPassword(string account)
    {
        // Forgotten here, so that this name does not bring up the form again in KeepForm until
        // ownName is set anew.
        ownName = "";
        quickLoginBox.Active = sdkLoginBt.Node.Active = false;
        loginBox.Active = accountBox.Active = true;
        ShowOnly(inputAccountBox);
        inputid.Text = account;
        inputpw.Text = "";
        inputpw.TakeFocus();
    }

    private static void showHidePassword(Button eye, InputField password)
    {
        // The picture itself is the state: PasswordImg_0 means masked. A click on it changes to
        // PasswordImg_1, and the next line then sets Masked to false.
        eye.PictureName = eye.PictureName == "PasswordImg_0" ? "PasswordImg_1" : "PasswordImg_0";
        password.Masked = eye.PictureName == "PasswordImg_0";
    }

    /// <summary>Shows one of the three boxes in which an account is given.</summary>
    private void ShowOnly(Node box)
    {
        inputNumBox.Active = box == inputNumBox;
        inputAccountBox.Active = box == inputAccountBox;
        registeredBox.Active = box == registeredBox;
        // Both ways into the phone box are hidden in other languages, whichever box is shown.
        numLoginBt.Node.Active = numLoginBt2.Node.Active = IsByPhone;
    }

    private void showInputAccountBox(Node go)
    {
        ShowOnly(inputAccountBox);
        // The pattern does not match null: without a usable saved login the fields keep what they
        // hold.
        if (Credentials.GetPair(PrefsName.MyRegAccount) is var (account, password))
        {
            inputid.Text = account;
            inputpw.Text = password;
        }
    }

    /// <summary>Opens the form for a new account, emptied of what was typed there before.</summary>
    private void ShowRegistration()
    {
        ShowOnly(registeredBox);
        newIdInput.Text = newPasswordInput.Text = "";
    }

    private void showPhoneAcountBox(Node go)
    {
        ShowOnly(inputNumBox);
        ShowLastPhone();
        // Whoever looked into another box after asking for a code comes back to the code field,
        // not to the number.
        ShowPhoneStep(_isSendPhoneCodeYet);
    }

    private void ShowLastPhone()
    {
        if (Stage.Preferences.GetText(PrefsName.PrePhoneNum) is { Length: > 0 } last)
        {
            phoneNumInput.Text = last;
        }
    }

    /// <summary>First the number, then the code that was sent to it.</summary>
    private void ShowPhoneStep(bool isCode)
    {
        phoneLoginLab.Text = IncClass.Inter(isCode ? Say.LoginWithCode : Say.LoginNext);
        getConfirmNumBt.Node.Active = codeNumInput.Node.Active = isCode;
        phoneNumInput.Node.Active = !isCode;
        // This must come last: ShowPhoneAnswer looks at whether the code field is active to decide
        // which of the two fields colours the word.
        ShowPhoneAnswer();
    }

    /// <summary>The word on the button, which is amber once something is written.</summary>
    private void ShowPhoneAnswer() =>
        phoneLoginLab.Colour = (codeNumInput.Node.Active ? codeNumInput : phoneNumInput).Text.Length > 0 ? Colours.OnAmber : Colours.Faint;

    private void backPhoneInput(Node go)
    {
        // Without this, leaving the box and returning would show the code step again. The cooldown
        // of the code button is not touched.
        _isSendPhoneCodeYet = false;
        ShowPhoneStep(false);
    }

    private void doRegister(bool isVisitor)
    {
        _isSdkLogin = false;
        // Name and password have the same least length and share one message. Only the name is
        // checked for a bar, because Credentials splits at the first one: "player|a|b" still gives
        // the account "player" and the password "a|b".
        if (newIdInput.Text.Length < AccountRules.LeastLength || newPasswordInput.Text.Length < AccountRules.LeastLength)
        {
            IncClass.tipTextWin(Say.PasswordTooShort);
        }
        else if (newIdInput.Text.Contains('|'))
        {
            // The bar separates account and password in the saved login.
            IncClass.tipTextWin(Say.WrongInput);
        }
        else
        {
            Run(wwwRegister(newIdInput.Text, newPasswordInput.Text, isVisitor));
        }
    }

    private IEnumerator<Wait> wwwRegister(string account, string password, bool isVisitor)
    {
        IncClass.showWaitWin();
        Main.FindWorld();
        // The last value is the kind of account, 0 for a guest and 2 for a chosen name, the same
        // figures that LoginReply.Kind brings back as text.
        var request = BackEnd.Ask(Common.RegisterAccountUrl, Common.PlatCode, account, password, isVisitor ? 0 : 2);
        yield return Wait.For(request);
        LogInAsGiven(request.Result);
    }

    /// <summary>
    /// While the number is shown, a press asks for a code; while the code field is shown, it sends
    /// the code, which must have 4 or 6 characters. A saved login for the phone skips the code in
    /// either step, since sendGetPhoneCode then logs in with it directly.
    /// </summary>
    private void doPhoneLogin(Node go)
    {
        _isSdkLogin = false;
        phoneStr = phoneNumInput.Text;
        if (phoneStr.Length != AccountRules.PhoneLength)
        {
            IncClass.tipTextWin(Say.PhoneNumberWrong);
        }
        else if (!codeNumInput.Node.Active || SavedPhoneLogin is not null)
        {
            sendGetPhoneCode();
        }
        else if (codeNumInput.Text.Length is 4 or 6)
        {
            Run(getPhoneAccount());
        }
        else
        {
            IncClass.tipTextWin(Say.WrongInput);
        }
    }

    private void sendGetPhoneCode()
    {
        if (SavedPhoneLogin is var (account, password))
        {
            LogIn(account, password);
            return;
        }

        // The code field must be visible before Begin is called, which gives the focus to the last
        // input field shown in this box. The other way round, the focus would go to the number
        // field or to none.
        ShowPhoneStep(true);
        // Begin is false while the minute of the last request still runs, so a further press shows
        // the code field but sends no second request.
        if (getConfirmNumBt.Begin())
        {
            _isSendPhoneCodeYet = true;
            BackEnd.Ask(Common.GetPhoneCode, phoneStr);
            CodeButton.TellOfFile();
        }
    }

    private IEnumerator<Wait> getPhoneAccount()
    {
        IncClass.showWaitWin();
        Main.FindWorld();
        var request = BackEnd.Ask(Common.GetPhoneAccount, phoneStr, codeNumInput.Text, Common.PlatCode);
        yield return Wait.For(request);
        LogInAsGiven(request.Result);
    }

    /// <summary>The back-end gives an account to log in with, or the number of the text that tells why not.</summary>
    private void LogInAsGiven(WebAnswer answer)
    {
        // Both my_acc and pwd must be present; an answer with only one of them is treated as a
        // refusal below.
        if (BackEnd.Read(answer) is { } given
            && (BackEnd.TextOf(given, "my_acc"), BackEnd.TextOf(given, "pwd")) is ({ } account, { } password))
        {
            LogIn(account, password);
            return;
        }

        // Reached only without an account: after a successful answer the wait window stays up
        // while LogIn goes on.
        IncClass.hideWaitWin();
        // A failed request is dealt with first, as its body is no answer to rely on. After that a
        // plain number is taken as the number of a text to show, and anything else goes to the
        // log.
        if (answer.Error is not null)
        {
            IncClass.tipWin(BackEnd.FailureOf(answer, Say.ConnectionLost));
        }
        else if (BackEnd.NumberOf(answer) is { } refusal)
        {
            IncClass.tipTextWin(refusal);
        }
        else
        {
            Log.Warn("The back-end gave no account");
        }
    }

    private void openSafeWin(Node go)
    {
        Main.Open<SafeWin>().initData(SafeWin.ForPassword);
    }
}
