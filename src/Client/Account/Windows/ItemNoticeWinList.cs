/*
 * Reads title and text from a notice's JSON and keeps both for NoticeWin, while the row itself
 * shows just the title and whether it is chosen.
 */
using System.Text.Json;
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>The title of a notice.</summary>
public sealed class ItemNoticeWinList : Component, IChoosable
{
    [Child("noteTitleLab")] private readonly Label noteTitleLab = null!;
    [Child("")] private readonly Button thisBt = null!;

    public string _title { get; private set; } = "";

    public string _info { get; private set; } = "";

    public void initData(JsonElement notice)
    {
        _title = TextOf(notice, "title");
        _info = TextOf(notice, "info");
        noteTitleLab.Text = _title;
    }

    public void choose(bool isChosen)
    {
        thisBt.PictureName = isChosen ? "TypeBt_1" : "TypeBt_0";
        noteTitleLab.Colour = isChosen ? ColorType.NoColor : ColorType.BigWhiteGrayColor;
    }

    /// <summary>
    /// Turns a backslash followed by an n into a real line break; a missing text becomes empty.
    /// </summary>
    private static string TextOf(JsonElement notice, string key) => BackEnd.TextOf(notice, key)?.Replace("\\n", "\n") ?? "";
}
