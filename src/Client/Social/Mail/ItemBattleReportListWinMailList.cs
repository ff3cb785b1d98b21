/*
 * Draws one mail as a row and keeps the words it worked out. chooseMail reads the title, text and
 * icon from here, so the open mail matches its row. initData sets everything once; ShowState
 * redraws just the marks that depend on reading and collecting.
 */
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A mail in the list. Its words come from its template; whatever the template lacks, from the mail itself.</summary>
public sealed class ItemBattleReportListWinMailList : Component
{
    private const string PlainIcon = "MailTypeIcon_08";

    [Child("typeImg")] private readonly Sprite typeImg = null!;
    [Child("mailTitle")] private readonly Label mailTitle = null!;
    [Child("mailTime")] private readonly Label mailTime = null!;
    [Child("mailImg")] private readonly Node mailImg = null!;
    [Child("newImg")] private readonly Node newImg = null!;

    public proto_mail_info dataVo { get; private set; } = new();

    public string _title { get; private set; } = "";

    public string _info { get; private set; } = "";

    public string Icon => typeImg.PictureName;

    public void initData(proto_mail_info mail)
    {
        dataVo = mail;
        // A mail without a positive template id relies wholly on its own words and the plain icon.
        var template = mail.mail_id > 0 ? mail_config.Find(mail.mail_id) : null;
        // Title and text fall back separately, so a template with a title but no text gives its
        // title above the mail's own text.
        _title = template is { Title.Length: > 0 } ? template.Title : mail.title;
        _info = IncClass.addSystemTip(template?.Info, mail.parameter_list) is { Length: > 0 } text ? text : mail.info;
        typeImg.PictureName = template?.TypeIcon ?? PlainIcon;
        mailTitle.Text = _title;
        Age.ShowAgo(mailTime, mail.time);
        ShowState();
    }

    /// <summary>
    /// Reads dataVo afresh, so a caller changes the mail first and then calls this, as chooseMail
    /// does.
    /// </summary>
    public void ShowState()
    {
        newImg.Active = !dataVo.is_read;
        mailImg.Active = dataVo.HasGoodsWaiting;
        // A read mail with goods waiting keeps its full colour. The faded ones meet the same
        // condition by which deleteAllMail picks what to delete.
        var isDone = dataVo is { is_read: true, HasGoodsWaiting: false };
        (mailTitle.TextColour, typeImg.Node.Alpha) = isDone ? (Colours.Muted, 0.55f) : (Colours.Text, 1);
    }
}
