using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>A message's label and the button that changes it between what was written and its translation.</summary>
public sealed class Translation
{
    /// <summary>Comes back with the answer, and tells which window has asked.</summary>
    public const sbyte OfChat = 1, OfPrivateChat = 3;

    private const int LongestTranslated = 500;

    private readonly Button transBt;
    private readonly sbyte type;
    private readonly string key;
    private readonly string words;
    private readonly Action<string> show;
    private bool isTras;

    /// <param name="content">The message as it came, by which its translation is remembered.</param>
    /// <param name="words">The part of it that is translated.</param>
    /// <param name="show">Gets the words or their translation, both without live markup.</param>
    public Translation(Button transBt, sbyte type, string content, string words, Action<string> show)
    {
        this.transBt = transBt;
        this.type = type;
        this.words = words;
        this.show = show;
        key = IncClass.getMd5Hash(content);
        transBt.Click = _ => transChat();
        transBt.Node.Active = Common.serverLanguage == LanguageKey.en;
        Show(Originals.Around(transBt).TranslationOf(key));
    }

    /// <summary>Takes an answer, if it is about this text.</summary>
    public void setChatInfo(recv_chat_translate answer)
    {
        if (answer.key == key)
        {
            IncClass.keepTranslation(answer);
            transBt.Node.Active = true;
            Show(answer.info);
        }
    }

    private void transChat()
    {
        Originals.Around(transBt).Choose(key, isOriginal: isTras);
        var known = IncClass.knownTranslation(key);
        if (isTras || known.Length > 0)
        {
            Show(isTras ? "" : known);
            return;
        }

        transBt.Node.Active = false;
        Net.send(new send_chat_translate
        {
            to = Common.systemLanguageKey, info = words[..Math.Min(words.Length, LongestTranslated)], key = key, type = type,
        });
    }

    private void Show(string translated)
    {
        isTras = translated.Length > 0;
        transBt.PictureName = isTras ? "TransImg1" : "TransImg0";
        show(MarkedText.Escape(isTras ? translated : words));
    }
}
