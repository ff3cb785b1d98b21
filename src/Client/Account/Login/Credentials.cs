using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>Saved logins: account and password with "|" between them. They are always kept in the secret store.</summary>
internal static class Credentials
{
    /// <summary>Where a guest's login is kept.</summary>
    public static string VisitorKey => PrefsName.VisitorAccount_ + Common.PlatCode;

    /// <summary>Guests that another has replaced, one a line, the newest first.</summary>
    private static string FormerVisitorsKey => $"Former{VisitorKey}";

    private static Stage Stage => Main.Instance.Stage;

    public static string PhoneKey(string phone) => $"{PrefsName.PhoneRegAccount_}{Common.PlatCode}_{phone}";

    public static string Get(string key)
    {
        // Earlier versions kept them among the preferences, for everybody to read.
        if (Stage.Preferences.GetText(key) is { Length: > 0 } plain)
        {
            if (Stage.Secrets.Get(key).Length == 0)
            {
                Stage.Secrets.Set(key, plain);
            }

            Stage.Preferences.Remove(key);
        }

        return Stage.Secrets.Get(key);
    }

    public static void Set(string key, string text)
    {
        Stage.Preferences.Remove(key);
        Stage.Secrets.Set(key, text);
    }

    /// <summary>None if there is no entry, or one that can't be used.</summary>
    public static (string Account, string Password)? GetPair(string key) => Split(Get(key));

    public static void SetPair(string key, string account, string password) => Set(key, $"{account}|{password}");

    /// <summary>The guest of this device, then those before him.</summary>
    public static List<(string Account, string Password)> Visitors() =>
        [.. Get(FormerVisitorsKey).Split('\n').Prepend(Get(VisitorKey)).Select(Split).OfType<(string, string)>()];

    /// <summary>A guest has nothing but his login, so the one that is replaced is kept.</summary>
    public static void SetVisitor(string account, string password)
    {
        var former = Visitors().Where(visitor => visitor.Account != account);
        Set(FormerVisitorsKey, string.Join('\n', former.Select(visitor => $"{visitor.Account}|{visitor.Password}")));
        SetPair(VisitorKey, account, password);
    }

    private static (string Account, string Password)? Split(string text) =>
        text.Split('|', 2) is [{ Length: > 0 } account, { Length: > 0 } password] ? (account, password) : null;
}
