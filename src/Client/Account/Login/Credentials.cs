using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>Saved logins: account and password with "|" between them. They are always kept in the secret store.</summary>
internal static class Credentials
{
    /// <summary>Fewest characters of an account's name, and of a password.</summary>
    public const int LeastLength = 6;

    public const int PhoneLength = 11;

    /// <summary>Where a guest's login is kept.</summary>
    public static string VisitorKey => PrefsName.VisitorAccount_ + Common.PlatCode;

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
    public static (string Account, string Password)? GetPair(string key)
    {
        var text = Get(key);
        var line = text.IndexOf('|');
        return line > 0 && line < text.Length - 1 ? (text[..line], text[(line + 1)..]) : null;
    }

    public static void SetPair(string key, string account, string password) => Set(key, $"{account}|{password}");
}
