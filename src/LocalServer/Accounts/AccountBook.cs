using System.Security.Cryptography;
using System.Text.Json;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// All accounts, and the rules by which they change. What breaks a rule is refused, and so is what cannot be saved: the client forgets
/// its old way in when it is told of a new one.
/// </summary>
internal sealed class AccountBook(SaveFolder files, Codes codes, int passwordRounds)
{
    private const string FileName = "accounts";
    private const int MostLength = 64;

    /// <summary>Devices that a phone account remembers.</summary>
    private const int MostPasswords = 5;

    private readonly List<Account> accounts = files.Load<List<Account>>(FileName, ifLost: SaveNotice.Restored) ?? FindInWorlds(files);

    /// <summary>What the file holds, as far as that is known.</summary>
    private byte[] saved = [];

    public Codes Codes => codes;

    /// <summary>The account of that name, if the password is right.</summary>
    public Account? Enter(string name, string password) => Open(accounts.Find(account => account.Name == name), password);

    /// <summary>The same for a game server, which knows the account by its open id.</summary>
    public Account? EnterById(string openId, string password) => Open(Find(openId), password);

    public Account? Find(string openId) => accounts.Find(account => account.OpenId == openId);

    /// <summary>
    /// Writes what has changed. The file is small, so this happens under the server's lock: nothing older can take its place afterwards.
    /// </summary>
    /// <returns>False if it could not be written.</returns>
    public bool Save()
    {
        var content = Serialize();
        if (!files.IsOpen || content.AsSpan().SequenceEqual(saved))
        {
            return true;
        }

        // An older backup would lack the newest owner of a city.
        var isSaved = files.Save(FileName, file => file.Write(content), twice: true);
        saved = isSaved ? content : [];
        return isSaved;
    }

    public void Register(string name, string password, AccountKind kind, bool isSecondPlayers)
    {
        CheckName(name);
        CheckPassword(password);
        Keep(() => Add(name, password, kind).IsSecondPlayers = isSecondPlayers);
    }

    /// <summary>The account of a phone number, with a new password for the device that asks.</summary>
    public (Account Account, string Password) EnterByPhone(string phone, int code)
    {
        codes.Use(phone, code);
        var password = NewPassword();
        return Keep(() =>
        {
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
        });
    }

    /// <summary>
    /// A guest has neither phone nor mail to which a code could be sent. The password that his device keeps stays the first one: it may
    /// only be out of reach today.
    /// </summary>
    public (string Name, string Password)? ReadmitGuest(string name)
    {
        if (accounts.Find(account => account.Kind == AccountKind.Visitor
            && (name.Length == 0 ? !account.IsSecondPlayers : account.Name == name)) is not { } guest)
        {
            return null;
        }

        var password = NewPassword();
        guest.Passwords = [.. guest.Passwords.Take(1), Password.Hash(password, passwordRounds)];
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
            return Keep(() =>
            {
                var newcomer = Add(NewName(), token, AccountKind.Bound);
                newcomer.PlatformKey = key;
                return newcomer;
            });
        }

        if (Open(account, token) is null)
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
        Keep(() =>
        {
            account.PlatformKey = key;
            Bind(account);
        });
    }

    public void Rename(Account account, string name, string password)
    {
        CheckPassword(password);
        if (name != account.Name)
        {
            CheckName(name);
        }

        Keep(() =>
        {
            account.Name = name;
            account.Passwords = [Password.Hash(password, passwordRounds)];
            account.Kind = AccountKind.Registered;
        });
    }

    public void BindPhone(Account account, string phone, int code)
    {
        CheckFree(accounts.Exists(other => other != account && other.Phone == phone));
        codes.Use(phone, code);
        Keep(() =>
        {
            account.Phone = phone;
            Bind(account);
        });
    }

    public void BindMail(Account account, string mail, int code)
    {
        CheckFree(accounts.Exists(other => other != account && other.Mail == mail));
        codes.Use(mail, code);
        Keep(() => account.Mail = mail);
    }

    public void ChangePassword(string mail, int code, string password)
    {
        CheckPassword(password);
        codes.Use(mail, code);
        var account = accounts.Find(account => account.Mail == mail) ?? throw new Refusal(Say.PlayerNotFound);
        Keep(() => account.Passwords = [Password.Hash(password, passwordRounds)]);
    }

    public void ProveAge(Account account, string number)
    {
        var proof = IdentityNumber.ToAgeProof(number);
        Keep(() => account.AgeProof = proof);
    }

    /// <summary>Without a file of their own: each world's has a copy of its players' accounts, and the newest is right.</summary>
    private static List<Account> FindInWorlds(SaveFolder files) =>
    [
        .. GameServers.All.Select(server => files.Load<SavedWorld>($"world-{server.Id}")).OfType<SavedWorld>()
            .OrderByDescending(world => world.Time.World).SelectMany(world => world.Players)
            .Select(player => player.Account).OfType<Account>().DistinctBy(account => account.OpenId),
    ];

    /// <summary>A name for accounts whose player never types one.</summary>
    private static string NewName() => "P" + Convert.ToHexString(RandomNumberGenerator.GetBytes(8));

    private static string NewPassword() => Convert.ToHexString(RandomNumberGenerator.GetBytes(9));

    private static Account? Open(Account? account, string password) =>
        account is not null && account.Passwords.Exists(known => Password.Matches(password, known)) ? account : null;

    /// <summary>Who can be found by more than his name is no visitor any more.</summary>
    private static void Bind(Account account) =>
        account.Kind = account.Kind == AccountKind.Visitor ? AccountKind.Bound : account.Kind;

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

    /// <summary>
    /// Clients keep name and password in one text with "|" between them, and let nobody type a blank. Other blanks and unseen signs would
    /// make two names out of one.
    /// </summary>
    private void CheckName(string name)
    {
        if (name.Length is < AccountRules.LeastLength or > MostLength || name.AsSpan().ContainsAny('|', ' ')
            || name != VisibleText.Of(name))
        {
            throw new Refusal(Say.NameNotAllowed);
        }

        CheckFree(accounts.Exists(account => account.Name == name));
    }

    private byte[] Serialize() => JsonSerializer.SerializeToUtf8Bytes(accounts, States.Json);

    private void Keep(Action change) => Keep(() =>
    {
        change();
        return true;
    });

    /// <summary>Changes accounts for good, or not at all.</summary>
    private T Keep<T>(Func<T> change)
    {
        var before = Serialize();
        var result = change();
        if (!Save())
        {
            accounts.Clear();
            accounts.AddRange(JsonSerializer.Deserialize<List<Account>>(before, States.Json)!);
            throw new Refusal(Say.CannotBeSaved);
        }

        return result;
    }

    private void AddPassword(Account account, string password) =>
        account.Passwords = [.. account.Passwords.TakeLast(MostPasswords - 1), Password.Hash(password, passwordRounds)];

    private Account Add(string name, string password, AccountKind kind)
    {
        var account = new Account
        {
            OpenId = Guid.NewGuid().ToString("N"), Name = name, Kind = kind,
            Passwords = [Password.Hash(password, passwordRounds)],
        };
        accounts.Add(account);
        return account;
    }
}
