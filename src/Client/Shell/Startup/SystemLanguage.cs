namespace Voidrim.Client;

/// <summary>Languages that the player's system may speak, as far as the game does too; the numbers stand in the language table.</summary>
internal enum SystemLanguage
{
    Other = 0,
    Japanese = 22,
    Korean = 23,
    Russian = 30,
    ChineseSimplified = 40,
    ChineseTraditional = 41,
}

internal static class SystemLanguages
{
    /// <summary>The languages of the world in the order of their numbers, which is that of their English names.</summary>
    private static readonly string[] Numbered =
        "af ar eu be bg ca zh cs da nl en et fo fi fr de el he hu is id it ja ko lv lt nb pl pt ro ru sr sk sl es sv th tr uk vi".Split(' ');

    /// <summary>A language's key in the language table, also if the game does not speak it; -1 if it has none.</summary>
    public static int NumberOf(string name) =>
        Find(name) is var spoken and not SystemLanguage.Other
            ? (int)spoken
            : Array.IndexOf(Numbered, name.Split('-', '_')[0].ToLowerInvariant());

    /// <param name="name">As the desktop gives it: "en-US", "zh-TW", "zh-Hant-HK".</param>
    public static SystemLanguage Find(string name)
    {
        var parts = name.Split('-', '_');
        return parts[0].ToLowerInvariant() switch
        {
            "zh" when parts.Any(part => part.ToUpperInvariant() is "TW" or "HK" or "MO" or "HANT") => SystemLanguage.ChineseTraditional,
            "zh" => SystemLanguage.ChineseSimplified,
            "ja" => SystemLanguage.Japanese,
            "ko" => SystemLanguage.Korean,
            "ru" => SystemLanguage.Russian,
            _ => SystemLanguage.Other,
        };
    }

    /// <summary>The game's language for somebody who has not chosen one.</summary>
    public static string KeyOf(SystemLanguage language) => language switch
    {
        SystemLanguage.ChineseSimplified => LanguageKey.cn,
        SystemLanguage.ChineseTraditional => LanguageKey.tc,
        SystemLanguage.Japanese => LanguageKey.jp,
        SystemLanguage.Korean => LanguageKey.kr,
        SystemLanguage.Russian => LanguageKey.ru,
        _ => LanguageKey.en,
    };

    /// <summary>What the world calls a language of the game.</summary>
    public static string NameOf(string key) => key switch
    {
        LanguageKey.tc => "zh-TW",
        LanguageKey.jp => "ja",
        LanguageKey.kr => "ko",
        LanguageKey.ru => "ru",
        LanguageKey.en => "en",
        _ => "zh-CN",
    };
}
