using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>Scenes, clock, languages and the platform's accounts.</summary>
public static partial class Common
{
    public static string gamecenterUserName = "";
    public static string gamecenterUserId = "";
    public static string PreScence = "";
    public static string NowLoadScene = "City";
    public static string ReadyLoadScene = "";
    public static string? QQGroup;
    public static string? QQGroupKey;
    public static string Connect_Info = "";
    public static string pushClientId = "";
    public static string pushServerClientId = "";
    public static bool isPaying;
    public static string systemLanguageKey = "en";
    public static float discount = 1f;
    public static string serverLanguage = "cn";
    public static string appLanguage = "cn";
    public static string shareInfo = "";

    public static Random random = new();

    /// <summary>The language of all texts. Chinese letters take the shapes that its readers know.</summary>
    public static string languageKey
    {
        get;
        set
        {
            field = value;
            Fonts.Language = SystemLanguages.NameOf(value);
        }
    } = LanguageKey.cn;

    /// <summary>The server's clock; it runs on locally between two heartbeats.</summary>
    public static DateTime systemTime;
}
