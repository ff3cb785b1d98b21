using System.Security.Cryptography;
using System.Text;
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>Texts of players of other languages, translated into the language of this player's system.</summary>
public static partial class IncClass
{
    private const int LongestTranslated = 1000;
    private const string Original = "TransImg0";
    private const string Translated = "TransImg1";

    /// <summary>Changes a label between a text and its translation, which is asked for when the text is new.</summary>
    /// <param name="__type">Comes back with the translation, and tells where it belongs.</param>
    public static void transTxt(sbyte __type, Button __transBt, Label __txtLab, string __str, ref bool __isTrans)
    {
        __isTrans = !__isTrans;
        __transBt.PictureName = __isTrans ? Translated : Original;
        if (!__isTrans)
        {
            __txtLab.Text = __str;
            return;
        }

        var key = getMd5Hash(__str);
        if (knownTranslation(key) is { Length: > 0 } known)
        {
            __txtLab.Text = known;
            return;
        }

        __transBt.Node.Active = false;
        Net.send(new send_chat_translate
        {
            to = Common.systemLanguageKey, info = __str[..Math.Min(__str.Length, LongestTranslated)], key = key, type = __type,
        });
    }

    /// <summary>The translation that has come for a key; empty if none has.</summary>
    public static string knownTranslation(string key) => Main.Instance.Stage.Preferences.GetText(TranslationKey(key));

    /// <summary>Remembers a translation that has come.</summary>
    public static void keepTranslation(recv_chat_translate translation) =>
        Main.Instance.Stage.Preferences.Set(TranslationKey(translation.key), translation.info);

    /// <summary>A short hash of a text, as a cache key; it is not for security.</summary>
    public static string getMd5Hash(string text) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(text)));

    private static string TranslationKey(string key) => PrefsName.ChatTrans_ + Common.systemLanguageKey + key;
}
