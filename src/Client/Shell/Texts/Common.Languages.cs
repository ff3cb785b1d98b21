using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>Languages, by their keys in <see cref="LanguageKey"/>.</summary>
public static partial class Common
{
    /// <summary>The language of all texts. Chinese letters take the shapes that its readers know.</summary>
    [field: Lasting]
    public static string languageKey
    {
        get;
        set
        {
            field = value;
            Fonts.Language = SystemLanguages.NameOf(value);
        }
    } = LanguageKey.cn;

    /// <summary>The system's, into which the words of other players are translated.</summary>
    public static string systemLanguageKey = "en";

    /// <summary>The one that most people on the server speak.</summary>
    public static string serverLanguage = "cn";
    public static string appLanguage = "cn";
}
