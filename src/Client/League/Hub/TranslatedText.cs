using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>What a member has written, with the button that changes between it and its translation.</summary>
public sealed class TranslatedText
{
    private readonly sbyte type;
    private readonly Button transBt;
    private readonly Label label;
    private string? source;
    private bool _isTrans;

    public TranslatedText(sbyte type, Button transBt, Label label)
    {
        this.type = type;
        this.transBt = transBt;
        this.label = label;
        transBt.Node.Active = false;
        transBt.Click = _ =>
        {
            Originals.Around(transBt).Choose(IncClass.getMd5Hash(source!), isOriginal: _isTrans);
            IncClass.transTxt(type, transBt, label, source!, ref _isTrans);
        };
    }

    /// <summary>The same text again keeps its translation.</summary>
    public void Show(string text)
    {
        if (text != source)
        {
            source = text;
            var known = Originals.Around(transBt).TranslationOf(IncClass.getMd5Hash(text));
            _isTrans = known.Length > 0;
            label.Text = _isTrans ? known : text;
            transBt.PictureName = _isTrans ? "TransImg1" : "TransImg0";
            transBt.Node.Active = Common.serverLanguage == LanguageKey.en && text.Length > 0;
        }
    }

    /// <summary>A translation shows wherever its text stands, as it does in the chat.</summary>
    public void transInfo(recv_chat_translate translation)
    {
        if (source is not null && translation.type == type && translation.key == IncClass.getMd5Hash(source))
        {
            _isTrans = true;
            label.Text = translation.info;
            transBt.PictureName = "TransImg1";
            transBt.Node.Active = true;
        }
    }
}
