using System.Security.Cryptography;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>All accounts, and the rules by which they change. What breaks a rule is refused.</summary>
internal sealed class AccountBook(List<Account> accounts, Codes codes, int passwordRounds)
{
    private const int MostLength = 64;

    /// <summary>Devices that a phone account remembers.</summary>
    private const int MostPasswords = 5;

    public List<Account> Accounts => accounts;

    public Codes Codes => codes;

    /// <summary>The account of that name, if the password is right.</summary>
    public Account? Enter(string name, string password) => Open(accounts.Find(account => account.Name == name), password);

    /// <summary>The same for a game server, which knows the account by its open id.</summary>
    public Account? EnterById(string openId, string password) => Open(Find(openId), password);

    public Account? Find(string openId) => accounts.Find(account => account.OpenId == openId);

    public Account Register(string name, string password, AccountKind kind)
    {
        CheckName(name);
        CheckPassword(password);
        return Add(name, password, kind);
    }

    /// <summary>The account of a phone number, with a new password for the device that asks.</summary>
    public (Account Account, string Password) EnterByPhone(string phone, int code)
    {
        codes.Use(phone, code);
        var password = NewPassword();
        var account = accounts.Find(account => account.Phone == phone);
        if (account is null)
        {
            account = Add(NewName(), password, AccountKind.Bound);
            account.Phone = phone;
        }
        else
        {
            AddPassword(account, password);
        }

        return (account, password);
    }

    /// <summary>A guest has neither phone nor mail to which a code could be sent.</summary>
    public (string Name, string Password)? ReadmitGuest(string name)
    {
        if (accounts.Find(account => account.Kind == AccountKind.Visitor && (name.Length == 0 || account.Name == name)) is not { } guest)
        {
            return null;
        }

        var password = NewPassword();
        AddPassword(guest, password);
        return (guest.Name, password);
    }

    /// <summary>The account of a platform's user, made at his first login. The game server takes the token as his password.</summary>
    public Account? EnterByPlatform(PlatformUser user, string token)
    {
        if (!user.IsProvenBy(token))
        {
            return null;
        }

        var key = user.Key;
        var account = accounts.Find(account => account.PlatformKey == key);
        if (account is null)
        {
            account = Add(NewName(), token, AccountKind.Bound);
            account.PlatformKey = key;
        }
        else if (Open(account, token) is null)
        {
            AddPassword(account, token);
        }

        return account;
    }

    public void BindPlatform(Account account, PlatformUser user)
    {
        if (!user.IsWellFormed)
        {
            throw new Refusal(Say.WrongInput);
        }

        // Either side would lose its way into the account that it has.
        var key = user.Key;
        CheckFree(account.PlatformKey != key && (account.PlatformKey.Length > 0 || accounts.Exists(other => other.PlatformKey == key)));
        account.PlatformKey = key;
        account.Kind = account.Kind == AccountKind.Visitor ? AccountKind.Bound : account.Kind;
    }

    public void Rename(Account account, string name, string password)
    {
        CheckPassword(password);
        if (name != account.Name)
        {
            CheckName(name);
        }

        account.Name = name;
        account.Passwords = [Password.Hash(password, passwordRounds)];
        account.Kind = AccountKind.Registered;
    }

    public void BindPhone(Account account, string phone, int code)
    {
        CheckFree(accounts.Exists(other => other != account && other.Phone == phone));
        codes.Use(phone, code);
        account.Phone = phone;
        account.Kind = account.Kind == AccountKind.Visitor ? AccountKind.Bound : account.Kind;
    }

    public void BindMail(Account account, string mail, int code)
    {
        CheckFree(accounts.Exists(other => other != account && other.Mail == mail));
        codes.Use(mail, code);
        account.Mail = mail;
    }

    public void ChangePassword(string mail, int code, string password)
    {
        CheckPassword(password);
        codes.Use(mail, code);
        var account = accounts.Find(account => account.Mail == mail) ?? throw new Refusal(Say.PlayerNotFound);
        account.Passwords = [Password.Hash(password, passwordRounds)];
    }

    /// <summary>A name for accounts whose player never types one.</summary>
    private static string NewName() => "P" + Convert.ToHexString(RandomNumberGenerator.GetBytes(8));

    private static string NewPassword() => Convert.ToHexString(RandomNumberGenerator.GetBytes(9));

    private static Account? Open(Account? account, string password) =>
        account is not null && account.Passwords.Exists(known => Password.Matches(password, known)) ? account : null;

    private static void CheckFree(bool isTaken)
    {
        if (isTaken)
        {
            throw new Refusal(Say.AccountExists);
        }
    }

    private static void CheckPassword(string password)
    {
        if (password.Length is < AccountRules.LeastLength or > MostLength)
        {
            throw new Refusal(Say.WrongInput);
        }
    }

    /// <summary>Clients keep name and password in one text with "|" between them, and let nobody type a blank.</summary>
    private void CheckName(string name)
    {
        if (name.Length is < AccountRules.LeastLength or > MostLength || name.AsSpan().ContainsAny('|', ' '))
        {
            throw new Refusal(Say.NameNotAllowed);
        }

        CheckFree(accounts.Exists(account => account.Name == name));
    }

    private void AddPassword(Account account, string password) =>
        account.Passwords = [.. account.Passwords.TakeLast(MostPasswords - 1), Password.Hash(password, passwordRounds)];

    private Account Add(string name, string password, AccountKind kind)
    {
        var openId = Guid.NewGuid().ToString("N");
        var account = new Account { OpenId = openId, Name = name, Passwords = [Password.Hash(password, passwordRounds)], Kind = kind };
        accounts.Add(account);
        return account;
    }
}
