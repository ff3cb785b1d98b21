/*
 * Serves two tasks that start with the same mail form, and initData chooses between them. For
 * both, getBindCode has a code mailed to the address. Binding then sends address and code over the
 * game connection, and the answer arrives in requestData. A new password goes through back-end
 * requests instead: checkCode tests the code and swaps the mail form for the password form, and
 * ChangePassword sends the code again with the new password.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Binds a mail address to the account, or replaces a forgotten password. Both are proved by a code that is mailed.</summary>
public sealed class SafeWin : BaseUI, IServerWindow
{
    /// <summary>
    /// These modes decide which button follows the code: ForMail shows bindBt, ForPassword shows
    /// nextBt.
    /// </summary>
    public const int ForMail = 1;
    public const int ForPassword = 2;

    [Child("mailBox")] private readonly Node mailBox = null!;
    [Child("mailBox/closeBt")] private readonly Button mailCloseBt = null!;
    [Child("mailBox/inputMail")] private readonly InputField inputMail = null!;
    [Child("mailBox/inputConfirmNum")] private readonly InputField inputConfirmNum = null!;
    [Child("mailBox/getConfirmNumBt")] private readonly CodeButton getConfirmNumBt = null!;
    [Child("mailBox/confirmBt")] private readonly Button bindBt = null!;
    [Child("mailBox/nextBt")] private readonly Button nextBt = null!;
    [Child("setPasswordBox")] private readonly Node setPasswordBox = null!;
    [Child("setPasswordBox/closeBt")] private readonly Button passwordCloseBt = null!;
    [Child("setPasswordBox/inputPassword")] private readonly InputField inputPassword = null!;
    [Child("setPasswordBox/inputPasswordAgain")] private readonly InputField inputPasswordAgain = null!;
    [Child("setPasswordBox/confirmBt")] private readonly Button passwordBt = null!;

    public static SafeWin? Instance => Windows.Find<SafeWin>();

    /// <param name="mode"><see cref="ForMail"/> or <see cref="ForPassword"/>.</param>
    public void initData(int mode)
    {
        bindBt.Node.Active = mode == ForMail;
        nextBt.Node.Active = mode == ForPassword;
        // The password form stays hidden in both modes until checkCode has accepted the code.
        setPasswordBox.Active = false;
    }

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_update_account reply:
                bindAccountBack(reply);
                break;
            case var reply:
                IncClass.getResult(reply);
                break;
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        mailCloseBt.Click = passwordCloseBt.Click = clickCloseWin;
        getConfirmNumBt.Click = _ => Run(getBindCode());
        bindBt.Click = sendBindMail;
        nextBt.Click = _ => Run(checkCode());
        passwordBt.Click = sendChangePassword;
        inputPassword.Changed = inputPasswordAgain.Changed = onInputChange;
        setPasswordBox.Active = false;
    }

    private IEnumerator<Wait> getBindCode()
    {
        // Begun before the request goes out, not when the answer comes.
        getConfirmNumBt.Begin();
        var request = BackEnd.Ask(Common.GetEMailCodeUrl, Common.AppKeyId, inputMail.Text, Common.languageKey);
        yield return Wait.For(request);
        if (request.Result.Error is not null)
        {
            IncClass.tipTextWin(Say.RequestFailed);
            // The request itself failed, so the button is released at once and the player can ask
            // again.
            getConfirmNumBt.End();
        }
        else if (BackEnd.NumberOf(request.Result) is { } result)
        {
            // A refusal puts the cursor back into the address field, so that the address can be
            // corrected.
            if (!IncClass.getBackResult(result))
            {
                inputMail.TakeFocus();
            }
            else if (!CodeButton.TellOfFile())
            {
                IncClass.tipTextWin(Say.CodeOnItsWay, TipKind.Success);
            }
        }
    }

    private void sendBindMail(Node go)
    {
        var mail = inputMail.Text.Replace(" ", "");
        // The code travels as a number, so anything but an integer is refused here, and "0123" is
        // sent as 123. Spaces are taken out of the address first, so one made of spaces alone
        // counts as empty.
        if (mail.Length > 0 && int.TryParse(inputConfirmNum.Text, out var code))
        {
            Net.send(new send_update_account { mail = mail, code = code, plat = Common.CPSCode });
        }
        else
        {
            IncClass.tipTextWin(Say.WrongInput);
        }
    }

    private void bindAccountBack(recv_update_account reply)
    {
        // On a refusal the window stays open with its input, and the account does not count as
        // bound.
        if (IncClass.getBackResult(reply.result))
        {
            IncClass.tipTextWin(Say.MailAddressBound, TipKind.Success);
            Common.isBindMail = true;
            OperationWin.Instance?.ShowOperations();
            closeWin();
        }
    }

    private IEnumerator<Wait> checkCode()
    {
        var request = BackEnd.Ask(Common.CheckCodeUrl, inputMail.Text, inputConfirmNum.Text, "");
        yield return Wait.For(request);
        // Without an accepted result the mail form stays, so that the player can correct the code
        // and try again.
        if (BackEnd.NumberOf(request.Result) is { } result && IncClass.getBackResult(result))
        {
            // The form is only hidden, not cleared: ChangePassword still reads the address and the
            // code from its fields.
            mailBox.Active = false;
            setPasswordBox.Active = true;
        }
    }

    private void onInputChange()
    {
        // Both fields lose their spaces whichever one changed, so a password can't contain any and
        // the comparison is not upset by a stray one.
        inputPassword.Text = inputPassword.Text.Replace(" ", "");
        inputPasswordAgain.Text = inputPasswordAgain.Text.Replace(" ", "");
    }

    private void sendChangePassword(Node go)
    {
        // Length is tested before equality, so two short passwords that differ are reported as too
        // short.
        if (inputPassword.Text.Length < AccountRules.LeastLength)
        {
            IncClass.tipWin(Say.PasswordTooShort);
        }
        else if (inputPassword.Text != inputPasswordAgain.Text)
        {
            IncClass.tipWin(Say.PasswordsDiffer);
        }
        else
        {
            Run(ChangePassword());
        }
    }

    private IEnumerator<Wait> ChangePassword()
    {
        // Address and code go along once more, so this request carries its own proof and does not
        // lean on the earlier check.
        var request = BackEnd.Ask(Common.ChangePassword, inputMail.Text, inputConfirmNum.Text, "", inputPassword.Text);
        yield return Wait.For(request);
        if (BackEnd.NumberOf(request.Result) is { } result && IncClass.getBackResult(result))
        {
            IncClass.tipWin(Say.PasswordChanged);
            // The login window may not be there; the password is changed all the same, and only
            // the login that follows is left out.
            LoginWin.Instance?.setPasswordAndLogin();
            closeWin();
        }
    }
}
