/*
 * Runs the discussion as a chain of requests and answers. showChamberBox asks for the topic,
 * getDiscussTitleList takes it in and has pageDiscuss ask for page 1, and getDiscussList takes in
 * the replies, while refreshDiscussList adds one that the server pushes. These answers end in
 * ShowReplies, which fills the rows and then updates buttons and page numbers. discussVo is null
 * when there is no topic, and requests that need its id are then not sent. _isEditDiscuss tells
 * whether rows can be ticked.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The discussion: one topic, and pages of replies.</summary>
public sealed partial class LeagueWin
{
    private const string Topic = "AnchorTop/chamberBox/infoBox";

    [Child("AnchorTop/chamberBox/createBt")] private readonly Button createBt = null!;
    [Child("AnchorTop/chamberBox/noChamberBox")] private readonly Node noChamberBox = null!;
    [Child("AnchorCenter/createBox")] private readonly NoteEditor createBox = null!;
    [Child(Topic)] private readonly Node topicBox = null!;
    [Child($"{Topic}/userHeadImg")] private readonly Sprite authorImg = null!;
    [Child($"{Topic}/nameLab")] private readonly Label authorLab = null!;
    [Child($"{Topic}/timeLab")] private readonly Label topicTimeLab = null!;
    [Child($"{Topic}/infoListBox/infoGridListBox/infoLab")] private readonly Label topicLab = null!;
    [Child($"{Topic}/transBt")] private readonly Button topicTransBt = null!;
    [Child($"{Topic}/delBt")] private readonly Button delBt = null!;
    [Child($"{Topic}/editBt")] private readonly Button editBt = null!;
    [Child($"{Topic}/deleteBt")] private readonly Button deleteBt = null!;
    [Child($"{Topic}/pagesNumLab")] private readonly Label pagesNumLab = null!;
    [Child($"{Topic}/prePageBt")] private readonly Button prePageBt = null!;
    [Child($"{Topic}/nextPageBt")] private readonly Button nextPageBt = null!;
    [Child($"{Topic}/inputChatTxt")] private readonly InputField inputChatTxt = null!;
    [Child($"{Topic}/sendBt")] private readonly Button sendBt = null!;
    [Child($"{Topic}/discussBox/discussGridListBox/discussList")] private readonly Grid<ItemLeagueWinDiscussList> discussList = null!;

    private TranslatedText topicText = null!;
    private proto_discuss_message_info? discussVo;
    private List<(proto_discuss_user_info Reply, proto_guild_member_info? Author)> replies = [];
    private int _discussAllPageNum = 1;
    private int _discussNowPageNum = 1;
    private bool _isEditDiscuss;

    /// <summary>
    /// Read from the rows themselves, so it has to be taken before they are filled again.
    /// </summary>
    private List<int> ChosenReplies => [.. discussList.Rows.Where(row => row.isChoose).Select(row => row.dataVo.id)];

    public void refreshDiscuss()
    {
        // Rows call this after each tick, so the delete button comes with the first ticked reply
        // and goes with the last.
        deleteBt.Node.Active = ChosenReplies.Count > 0 && May(LeaguePower.Talk_Notice);
        editBt.Text = Game.WordsOf(_isEditDiscuss ? "@Done" : "@Choose");
    }

    private static bool createDiscuss(string text)
    {
        // Blank text brings a tip and false, and nothing is sent; true means that the request went
        // out.
        if (string.IsNullOrWhiteSpace(text))
        {
            IncClass.tipTextWin(Say.WriteSomething);
            return false;
        }

        Net.send(new send_discuss_message { message = text });
        return true;
    }

    private void BindBoard()
    {
        topicText = new(OfTopic, topicTransBt, topicLab);
        NoteEditor.Filter(inputChatTxt);
        inputChatTxt.SendBy(sendBt, sendDiscussChat);
        createBt.Click = _ => createBox.Show("", createDiscuss);
        delBt.Click = _ => delDiscussTitle();
        editBt.Click = _ => changeDiscussState();
        deleteBt.Click = _ => deleteChooseDiscuss();
        prePageBt.Click = _ => pageDiscuss(_discussNowPageNum - 1);
        nextPageBt.Click = _ => pageDiscuss(_discussNowPageNum + 1);
    }

    private void showChamberBox()
    {
        // Hidden until the answer tells whether a topic exists already.
        createBt.Node.Active = false;
        inputChatTxt.Text = "";
        Net.send(send_get_discuss_message.Id);
    }

    private void getDiscussTitleList(recv_get_discuss_message reply)
    {
        if (reply.is_del)
        {
            IncClass.tipTextWin(Say.TopicDeleted, TipKind.News);
        }

        discussVo = reply.discuss_message;
        // Empties the list first, so that no replies to an earlier topic stand under the new one
        // until its first page arrives.
        replies = [];
        _discussAllPageNum = 1;
        _isEditDiscuss = false;
        ShowReplies();
        topicBox.Active = discussVo is not null;
        // Without a topic, a player with the power gets the create button and the others the empty
        // box.
        createBt.Node.Active = discussVo is null && May(LeaguePower.Talk_Notice);
        noChamberBox.Active = discussVo is null && !createBt.Node.Active;
        if (discussVo is not { } topic)
        {
            return;
        }

        pageDiscuss(1);
        topicText.Show(topic.message);
        authorImg.PictureName = topic.member_info?.user_pic ?? "";
        authorLab.Text = topic.member_info is { } author ? IncClass.getUserName(author.short_user_name) : "";
        topicTimeLab.Text = topic.last_time > 0
            ? IncClass.Inter(Say.TopicClosesIn, IncClass.secondToDayTime(topic.last_time))
            : IncClass.Inter(Say.TopicClosedMark);
        // A topic whose time is up can still be read, but takes no more replies.
        inputChatTxt.Node.Active = sendBt.Node.Active = topic.last_time > 0;
        delBt.Node.Active = May(LeaguePower.Talk_Notice);
    }

    private void delDiscussTitle()
    {
        if (discussVo is { } topic && May(LeaguePower.Talk_Notice, isTip: true))
        {
            IncClass.confirmWin(
                IncClass.Inter(Say.AskDeleteTopic), Deed.Loss("@Delete"), _ => Net.send(new send_delete_discuss { id = topic.id }));
        }
    }

    private void pageDiscuss(int page)
    {
        if (discussVo is { } topic)
        {
            // With 4 pages, 0 becomes 1 and 5 becomes 4. The inner maximum matters when the server
            // reports 0 pages, as Math.Clamp throws if the upper bound lies below the lower.
            _discussNowPageNum = Math.Clamp(page, 1, Math.Max(1, _discussAllPageNum));
            // The page number changes at once; the rows follow when getDiscussList receives the
            // answer.
            ShowPages();
            Net.send(new send_get_discuss_user_list { id = topic.id, page = _discussNowPageNum });
        }
    }

    private void getDiscussList(recv_get_discuss_user_list page)
    {
        _discussAllPageNum = page.max_page;
        // The page named in the answer replaces the one asked for, and is at least 1.
        _discussNowPageNum = Math.Max(1, page.page);
        // A newly loaded page starts outside edit mode, which also makes ShowReplies drop the
        // ticks.
        _isEditDiscuss = false;
        // Find gives null for a writer who is not in the sent member list; the row then shows no
        // name.
        replies = page.info_list.ConvertAll(reply => (reply, page.member_list.Find(member => member.user_id == reply.user_id)));
        discussList.Reset();
        ShowReplies();
    }

    private void refreshDiscussList(recv_ref_discuss_user_list push)
    {
        // A push without a reply changes nothing, not even the number of pages.
        if (push.info is { } reply)
        {
            _discussAllPageNum = push.max_page;
            replies.Insert(0, (reply, push.member));
            ShowReplies();
        }
    }

    /// <summary>What is ticked stays so when another reply comes in.</summary>
    private void ShowReplies()
    {
        // Taken before Fill, because changeState clears the tick of each row; the ids bring it
        // back afterwards.
        var chosen = ChosenReplies;
        discussList.Fill(replies, (row, entry) =>
        {
            // The order counts: initData notes the position that changeState works from, and
            // changeState clears the tick that the next line sets.
            row.initData(entry.Reply, entry.Author);
            row.changeState(_isEditDiscuss);
            row.isChoose = _isEditDiscuss && chosen.Contains(entry.Reply.id);
        }, entry => entry.Reply.id);
        editBt.Node.Active = replies.Count > 0 && May(LeaguePower.Talk_Notice);
        refreshDiscuss();
        ShowPages();
    }

    private void ShowPages()
    {
        pagesNumLab.Text = $"{_discussNowPageNum}/{_discussAllPageNum}";
        prePageBt.Disabled = _discussNowPageNum <= 1;
        nextPageBt.Disabled = _discussNowPageNum >= _discussAllPageNum;
    }

    private void sendDiscussChat()
    {
        if (discussVo is { } topic && !string.IsNullOrWhiteSpace(inputChatTxt.Text))
        {
            Net.send(new send_discuss_user_info { id = topic.id, info = inputChatTxt.Text });
            // Emptied as soon as the reply is sent. Blank input, or input without a topic, is left
            // standing.
            inputChatTxt.Text = "";
        }
    }

    private void changeDiscussState()
    {
        _isEditDiscuss = !_isEditDiscuss;
        // Switches the existing rows without a new fill; ticks are lost both on entering and on
        // leaving edit mode.
        foreach (var row in discussList.Rows)
        {
            row.changeState(_isEditDiscuss);
        }

        refreshDiscuss();
    }

    private void deleteChooseDiscuss()
    {
        if (discussVo is { } topic)
        {
            Net.send(new send_delete_discuss_info { id = topic.id, id_list = ChosenReplies });
            // Asks for the same page again, so that the list comes from the server; its answer
            // ends edit mode.
            pageDiscuss(_discussNowPageNum);
        }
    }
}
