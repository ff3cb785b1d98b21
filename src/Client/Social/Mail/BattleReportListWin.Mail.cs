/*
 * Runs the mail tab on one local list, mailVos, whose objects are shared with the rows. AskForMail
 * empties it and sends the request, getMailList sorts the reply into it, and ShowMails draws it.
 * Opening, collecting and deleting each send their message and change the local objects at once,
 * then redraw from them. Collecting passes through CheckStores first, so it may finish only after
 * the player has confirmed, by which time the window can be gone.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The mail tab. Collecting and deleting get no reply: they show at once, and the next list brings the server's view.</summary>
public sealed partial class BattleReportListWin
{
    private const string MailBox = "AnchorCenter/mailBox", MailPane = MailBox + "/mailInfoBox";
    /// <summary>
    /// From this many mails on the counter turns yellow, unless the limit itself is reached.
    /// </summary>
    private const int NearlyFull = 40;

    [Child(MailBox + "/mailListBox/mailGridBox/mailList")] private readonly Grid<ItemBattleReportListWinMailList> mailList = null!;
    [Child(MailBox + "/noTips")] private readonly Node noMailTips = null!;
    [Child(MailBox + "/maxMailNumLab")] private readonly Label maxMailNumLab = null!;
    [Child(MailBox + "/pickAllBt")] private readonly Button pickAllBt = null!;
    [Child(MailBox + "/deleteAllBt")] private readonly Button deleteAllBt = null!;
    [Child(MailPane)] private readonly Node mailInfoBox = null!;
    [Child(MailPane + "/typeImg")] private readonly Sprite mailTypeImg = null!;
    [Child(MailPane + "/mailTitle")] private readonly Label mailTitle = null!;
    [Child(MailPane + "/mailTime")] private readonly Countdown mailTime = null!;
    [Child(MailPane + "/mailNoteBox/mailNoteGridBox")] private readonly ScrollView mailNoteView = null!;
    [Child(MailPane + "/mailNoteBox/mailNoteGridBox/mailInfo")] private readonly Label mailInfo = null!;
    [Child(MailPane + "/giftsLab")] private readonly Node giftsLab = null!;
    [Child(MailPane + "/mailGoodsBox/mailGoodsGridBox/mailGoodsList")] private readonly Grid<ItemGoodsGet> mailGoodsList = null!;
    [Child(MailPane + "/pickBt")] private readonly Button pickBt = null!;
    [Child(MailPane + "/deleteBt")] private readonly Button deleteBt = null!;

    private List<proto_mail_info> mailVos = [];

    /// <summary>Asks first if metal or particles would be more than the stores hold.</summary>
    private static void CheckStores(IEnumerable<proto_mail_info> mails, Action collect)
    {
        // Goods already collected are left out, since they would not be added to the stores again.
        var goods = mails.Where(mail => mail.HasGoodsWaiting).SelectMany(mail => mail.goods_list).ToList();
        // With 900 held, 150 more and a maximum of 1000 this is true. If the mails bring nothing
        // of the sort it is false even when the store is already over its maximum, so unrelated
        // goods raise no question.
        bool Overfills(sbyte sort, long held, int most) => IncClass.getGoodsNum(goods, sort) is > 0 and var more && held + more > most;
        var user = Common.userVo;
        if (Overfills(GoodsSort.Metal, user.metal, user.metal_max) || Overfills(GoodsSort.Particle, user.particle, user.particle_max))
        {
            IncClass.confirmWin(IncClass.Inter(Say.AskOverfillStores), "@Claim", _ => collect());
        }
        else
        {
            collect();
        }
    }

    /// <summary>
    /// The single-mail buttons take the row chosen at the moment of the click and need one to be
    /// chosen. Deleting all works differently: its mails are picked when the question is confirmed,
    /// not when it is asked.
    /// </summary>
    private void BindMail()
    {
        mailList.Changed = chooseMail;
        mailList.Details = mailInfoBox;
        mailList.EmptyHint = noMailTips;
        mailGoodsList.Details = giftsLab;
        mailTime.Write = seconds => IncClass.Inter(Say.MailDeletedIn, IncClass.secondToDayTime(seconds));
        pickBt.Click = _ => receiveMail([mailList.Chosen!.dataVo]);
        pickAllBt.Click = _ => receiveMail(mailVos.FindAll(mail => mail.goods_list.Count > 0));
        deleteBt.Click = _ => deleteMail([mailList.Chosen!.dataVo]);
        deleteAllBt.Click = _ => IncClass.confirmWin(IncClass.Inter(Say.AskDeleteReadMail), Deed.Loss("@Delete"), _ => deleteAllMail());
    }

    private void AskForMail()
    {
        mailVos = [];
        ShowMails();
        // This has to follow ShowMails, which fills the grid from an empty list: until the reply
        // is in, nobody knows whether the box is empty, so the hint must not say so.
        noMailTips.Active = false;
        Net.send(send_get_mail_list.Id);
    }

    private void getMailList(recv_get_mail_list reply)
    {
        // Nothing is opened unseen, and the tab asks again whenever it is chosen.
        if (mailBox.Active)
        {
            // The ids serve as row keys, so repeated mails are dropped first. False sorts before
            // true, which puts unread mails on top; within each half those with goods come first,
            // then the newest. An unread mail without goods therefore stands above a read one with
            // goods.
            mailVos =
            [
                .. reply.mail_list.DistinctBy(mail => mail.id)
                    .OrderBy(mail => mail.is_read).ThenByDescending(mail => mail.goods_list.Count > 0).ThenByDescending(mail => mail.time),
            ];
            ShowMails();
        }
    }

    /// <summary>Opens the first.</summary>
    private void ShowMails()
    {
        mailList.Reset();
        mailList.Fill(mailVos, (row, mail) => row.initData(mail), mail => mail.id);
        refreshData();
    }

    private void refreshData()
    {
        // The limit is tested first because a full box also passes the test for NearlyFull and
        // would otherwise show yellow.
        var colour = mailVos.Count >= MailLimits.Most ? ColorType.Red : mailVos.Count >= NearlyFull ? ColorType.Yellow : ColorType.No;
        maxMailNumLab.Text = IncClass.Inter(Say.MailCount, $"{colour}{mailVos.Count}/{MailLimits.Most}[-]");
        maxMailNumLab.Node.Active = deleteAllBt.Node.Active = mailVos.Count > 0;
        pickAllBt.Node.Active = mailVos.Exists(mail => mail.HasGoodsWaiting);
    }

    private void chooseMail(ItemBattleReportListWinMailList row)
    {
        var mail = row.dataVo;
        // The server is told only at the first opening. The local mark keeps a second choice of
        // the same row from sending again, and ShowState redraws the row from it.
        if (!mail.is_read)
        {
            Net.send(new send_open_user_mail { id = mail.id });
            mail.is_read = true;
            row.ShowState();
        }

        mailTypeImg.PictureName = row.Icon;
        mailTitle.Text = row._title;
        mailInfo.Text = row._info;
        mailNoteView.Reset();
        mailTime.Until(mail.delete_time);
        // The two buttons exclude each other, so a mail with goods still waiting offers collecting
        // and not deletion.
        pickBt.Node.Active = mail.HasGoodsWaiting;
        deleteBt.Node.Active = !mail.HasGoodsWaiting;
        mailGoodsList.Reset();
        mailGoodsList.Fill(mail.goods_list, (cell, goods) => cell.initData(goods, mail.is_receive), GoodsGrid.KeyOf);
    }

    private void receiveMail(List<proto_mail_info> mails) => CheckStores(mails, () => doReceiveMail(mails));

    /// <summary>
    /// Marks the same objects that mailVos and the rows hold, so refilling is enough to show the
    /// change. The list is not sorted again, and the mails keep their places.
    /// </summary>
    private void doReceiveMail(List<proto_mail_info> mails)
    {
        Net.send(new send_receive_mail_goods { id_list = mails.ConvertAll(mail => mail.id) });
        mails.ForEach(mail =>
        {
            mail.is_read = true;
            mail.is_receive = true;
        });
        // The question about full stores may be answered after the window has closed; the message
        // still goes out, but there is nothing left to draw.
        if (Alive)
        {
            mailList.Fill(mailVos, (row, mail) => row.initData(mail), mail => mail.id);
            refreshData();
        }
    }

    private void deleteAllMail() => deleteMail(mailVos.FindAll(mail => mail is { is_read: true, HasGoodsWaiting: false }));

    private void deleteMail(List<proto_mail_info> mails)
    {
        // Deleting all may find no mail that is both read and without waiting goods; then no
        // message is sent.
        if (mails.Count > 0)
        {
            Net.send(new send_mail_ui_delete { id_list = mails.ConvertAll(mail => mail.id) });
        }

        mailVos.RemoveAll(mails.Contains);
        if (Alive)
        {
            ShowMails();

            // "Delete" stands for the next one now, and counts again as soon as its title can have been read.
            Stage.Input.PauseSeries();
        }
    }
}
