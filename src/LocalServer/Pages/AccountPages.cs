/*
 * Answers the web pages for accounts: registering, codes by phone or mail, changing a password,
 * binding a platform and letting guests in. Each page reads its query, checks the form of what it
 * needs and leaves the work to the AccountBook. A code is sent first and comes back in a later
 * request together with the phone or mail it was sent to. Pages with nothing to tell return 0, and
 * failures are thrown as a Refusal.
 */
using System.Collections.Specialized;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

internal sealed class AccountPages : WebPages
{
    /// <summary>
    /// Looked up at each use, because Server is set only after the page object is constructed.
    /// </summary>
    private AccountBook Book => Server.Accounts;

    public object register_account(NameValueCollection query)
    {
        var (name, password) = (Text(query, "sid"), Text(query, "pwd"));
        // Only "0" makes a visitor; a missing or different value registers a full account.
        var kind = query["is_user"] == "0" ? AccountKind.Visitor : AccountKind.Registered;
        // The mere presence of the key counts, whatever its value.
        Book.Register(name, password, kind, isSecondPlayers: query[IsVisitor] is not null);
        return new { my_acc = name, pwd = password };
    }

    public object send_tel_code(NameValueCollection query)
    {
        var phone = Text(query, "tel");
        // Only the digits 0 to 9 pass; digits of other scripts, spaces and a leading plus are
        // refused.
        if (phone.Length != AccountRules.PhoneLength || !phone.All(char.IsAsciiDigit))
        {
            throw new Refusal(Say.WrongInput);
        }

        Book.Codes.Send(phone);
        return 0;
    }

    public object get_account(NameValueCollection query)
    {
        var (account, password) = Book.EnterByPhone(Text(query, "tel"), Number(query["code"]));
        return new { my_acc = account.Name, pwd = password };
    }

    public object send_mail_code(NameValueCollection query)
    {
        var mail = Text(query, "mail");
        if (mail.IndexOf('@') is < 1 || mail.EndsWith('@') || mail.Any(char.IsWhiteSpace))
        {
            throw new Refusal(Say.WrongInput);
        }

        Book.Codes.Send(mail);
        return 0;
    }

    public object check_code(NameValueCollection query)
    {
        // The mail goes first if both are given; the phone is used only when the mail is missing
        // or empty. A code that is no number is refused before the check.
        Book.Codes.Check(Text(query, "mail") is { Length: > 0 } mail ? mail : Text(query, "tel"), Number(query["code"]));
        return 0;
    }

    public object update_account_pwd(NameValueCollection query)
    {
        Book.ChangePassword(Text(query, "mail"), Number(query["code"]), Text(query, "new_pwd"));
        return 0;
    }

    /// <summary>Lets a platform's user log in to the account.</summary>
    public object bind_account(NameValueCollection query)
    {
        // The account's own name and password must fit before a platform user is tied to it.
        var account = Book.Enter(Text(query, "sid"), Text(query, "pwd")) ?? throw new Refusal(Say.WrongAccountOrPassword);
        Book.BindPlatform(account, PlatformUser.OfBinding(Text(query, "bind_sid"), Text(query, "plat")));
        return 0;
    }

    /// <summary>
    /// Lets a guest in by his name. Only this user's own games know the back-end's secret, such as that of a second player, whose keyring
    /// may be locked like the first one's.
    /// </summary>
    public object readmit_guest(NameValueCollection query) =>
        Text(query, "sid") is { Length: > 0 } name && Book.ReadmitGuest(name) is var (account, password)
            ? new { my_acc = account, pwd = password }
            : throw new Refusal(Say.WrongAccountOrPassword);

    /// <summary>
    /// An unknown account gets 0 seconds instead of a refusal.
    /// </summary>
    public object get_user_code_time(NameValueCollection query) =>
        new { online_time = Book.Find(Text(query, "open_id"))?.OnlineToday(Server.Clock) ?? 0 };
}
