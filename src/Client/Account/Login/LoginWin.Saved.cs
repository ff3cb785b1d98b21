using System.Security.Cryptography;
using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// Guests and phone numbers log in with what this device has saved. A refusal deletes none of it: the server may be wrong.
/// </summary>
public sealed partial class LoginWin
{
    private const int GuestLength = 18;

    /// <summary>After a click on the guest's button: the guest that is being tried, and those that come after him.</summary>
    private List<(string Account, string Password)> visitorsToTry = [];

    private (string Account, string Password)? refusedLogin;

    /// <summary>
    /// The name that the player has chosen, while its password is unknown: whoever took it when his keyring was locked has a guest's saved.
    /// </summary>
    private string ownName = "";

    /// <summary>None if it has just been refused: who has changed his password gets in with a new code.</summary>
    private (string Account, string Password)? SavedPhoneLogin =>
        Credentials.GetPair(Credentials.PhoneKey(phoneStr)) is { } saved && saved != refusedLogin ? saved : null;

    private void randomAccAndPwd(Node go)
    {
        _isSdkLogin = false;
        visitorsToTry = Credentials.Visitors();
        if (Credentials.GetPair(PrefsName.NewAccount) is { } renamed)
        {
            visitorsToTry.Insert(0, renamed);
        }

        TryVisitor(IncClass.Inter(Say.AskStartAsGuest));
    }

    /// <param name="question">Asked if there is nobody to try.</param>
    private void TryVisitor(string question)
    {
        if (visitorsToTry is [var (account, password), ..])
        {
            LogIn(account, password);
        }
        else if (ReadmittedGuest() is var (name, newPassword))
        {
            LogIn(name, newPassword);
        }
        else if (ownName.Length > 0 && Credentials.GetPair(PrefsName.MyRegAccount)?.Account != ownName)
        {
            // Its password was never saved, because the keyring was locked.
            AskForPassword(ownName);
        }
        else
        {
            IncClass.confirmWin(question, "@Play as a guest", confirmVistorReg);
        }
    }

    /// <summary>By any name that this device knows. One that has other logins, and no name of a guest, has never had one.</summary>
    private (string Account, string Password)? ReadmittedGuest()
    {
        var names = Credentials.Visitors().Select(visitor => visitor.Account)
            .Prepend(refusedLogin?.Account ?? "")
            .Prepend(Stage.Preferences.GetText(PrefsName.PreAccount))
            .Where(name => name.Length > 0)
            .ToList();
        return (names.Count > 0 || !Stage.Secrets.IsEmpty ? names : [""])
            .Select(name => Game.ReadmitGuest?.Invoke(name)).FirstOrDefault(guest => guest is not null);
    }

    private void confirmVistorReg(object? obj)
    {
        newIdInput.Text = RandomNumberGenerator.GetString(CodeLetters, GuestLength);
        newPasswordInput.Text = RandomNumberGenerator.GetString(CodeLetters, GuestLength);
        doRegister(isVisitor: true);
    }

    private void Refused()
    {
        refusedLogin = (accountStr, passwordStr);
        if (visitorsToTry.Remove((accountStr, passwordStr)))
        {
            TryVisitor(Game.WordsOf("@The server does not know your guest. Start from the beginning as a new one? The old login stays on this device."));
        }
        else if (Credentials.GetPair(PrefsName.NewAccount) is var (account, password) && refusedLogin != (account, password))
        {
            // A guest was about to take a name when the game ended.
            LogIn(account, password);
        }
        else
        {
            IncClass.tipTextWin(Say.WrongAccountOrPassword);
        }
    }
}
