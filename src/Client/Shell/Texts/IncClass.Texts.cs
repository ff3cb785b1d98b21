using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// Services that every window uses, as the game has always called them; grouped here by theme. Texts: numbered ones, those of tables,
/// and those that the back-end gives.
/// </summary>
public static partial class IncClass
{
    private const string ServerNameKey = "my_service_name_";

    /// <summary>The text of a number in the player's language; the number itself if nobody wrote one.</summary>
    public static string Inter(int keyStrId)
    {
        if (language_config.Find(keyStrId) is { } row)
        {
            return row.Info;
        }

        Log.WarnOnce($"There is no text {keyStrId}");
        return keyStrId.ToString();
    }

    /// <summary>The same with its placeholders filled.</summary>
    public static string Inter(int keyStrId, params ReadOnlySpan<object?> values) => stringFormat(Inter(keyStrId), values);

    /// <summary>The text of a table's key; empty if the language does not have it.</summary>
    public static string getInterLanguage(string __key) => font_config.Translate(__key);

    /// <summary>A name from the server: plain, or the key of a text.</summary>
    public static string getInterLanguageReturnKey(string __keyOrValue, bool is_no_key) =>
        is_no_key ? __keyOrValue : font_config.FindText(__keyOrValue) is null
            ? getServerLanguage(__keyOrValue)
            : font_config.Translate(__keyOrValue);

    /// <summary>A text that the back-end gives in all languages, or its key.</summary>
    public static string getServerLanguage(string __key)
    {
        var texts = Data.serverLanguage.Find(entry => entry.key == __key);
        var text = Common.languageKey switch
        {
            LanguageKey.cn or LanguageKey.ch => texts?.ch,
            LanguageKey.tc => texts?.tw,
            LanguageKey.en => texts?.en,
            LanguageKey.jp => texts?.jp,
            LanguageKey.kr => texts?.kr,
            LanguageKey.ru => texts?.ru,
            _ => null,
        };
        return string.IsNullOrEmpty(text) ? __key : text;
    }

    /// <param name="__serverId">0 for the server that is played on.</param>
    public static string getServerName(int __serverId) =>
        getServerLanguage(ServerNameKey + (__serverId == 0 ? Common.serverId : __serverId));

    /// <summary>Fills the placeholders of a text. A text with a malformed one is returned unchanged.</summary>
    public static string stringFormat(string __str, params ReadOnlySpan<object?> __arr)
    {
        try
        {
            var values = new object?[__arr.Length];
            for (var place = 0; place < values.Length; place++)
            {
                values[place] = __arr[place] is int number ? Figures.Whole(number) : __arr[place];
                __str = values[place] is string name ? Sentences.For(name, __str, place) : __str;
            }

            return string.Format(Figures.Signs, __str, values);
        }
        catch (FormatException)
        {
            return __str;
        }
    }
}
