namespace Voidrim.Tables;

/// <summary>What a login may be.</summary>
public static class AccountRules
{
    /// <summary>Fewest characters of an account's name, and of a password.</summary>
    public const int LeastLength = 6;

    public const int PhoneLength = 11;

    /// <summary>The age from which the law sets no limits.</summary>
    public const short Adult = 18;
}

public static class MailLimits
{
    /// <summary>Mails that a player keeps.</summary>
    public const int Most = 50;
}

/// <summary>What a commander may be called.</summary>
public static class CommanderNames
{
    /// <summary>In UTF-8.</summary>
    public const int MostBytes = 21;

    /// <summary>A code name is the civilization's code, which is given, then three letters and four digits.</summary>
    public const int CivilizationLength = 2, Letters = 3, CodeLength = 7;

    /// <summary>Whether a text can be the part of a code name that the player chooses.</summary>
    public static bool IsCode(string code) =>
        code.Length == CodeLength && code[..Letters].All(char.IsAsciiLetterUpper) && code[Letters..].All(char.IsAsciiDigit);
}
