using System.Text.Json;
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>The title of a notice.</summary>
public sealed class ItemNoticeWinList : Component
{
    [Child("noteTitleLab")] private readonly Label noteTitleLab = null!;

    private Button thisBt = null!;

    public string _title { get; private set; } = "";

    public string _info { get; private set; } = "";

    public void initData(JsonElement notice)
    {
        (_title, _info) = (TextOf(notice, "title"), TextOf(notice, "info"));
        noteTitleLab.Text = _title;
        choose(false);
    }

    public void choose(bool isChosen)
    {
        thisBt.PictureName = isChosen ? "TypeBt_1" : "TypeBt_0";
        noteTitleLab.Colour = isChosen ? ColorType.NoColor : ColorType.BigWhiteGrayColor;
    }

    protected override void OnCreate()
    {
        thisBt = Node.Get<Button>()!;
        thisBt.Click = _ => NoticeWin.Instance?.chooseNoteItem(this);
    }

    private static string TextOf(JsonElement notice, string key) => BackEnd.TextOf(notice, key)?.Replace("\\n", "\n") ?? "";
}
