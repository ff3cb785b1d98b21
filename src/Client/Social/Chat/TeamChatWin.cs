/*
 * Keeps one room's chat as finished lines and shows them twice: in full in the big box, and as a
 * preview in the small one; openChatBox shows one box and hides the other. initData registers the
 * window, empties the conversation if the room has changed, and asks for the history. Answers
 * reach requestData, which replaces the lines through getChat or appends through addChat; either
 * way addChat writes both labels anew from the list. Sending adds no line by itself: a message is
 * seen here once the server brings it back.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// The chat of the room <see cref="Common.roomId"/>: a panel of its host's, made of the part "teamChat". The host calls
/// <see cref="initData"/>.
/// </summary>
public sealed class TeamChatWin : Component, IServerWindow
{
    private const int PreviewLines = 2;

    [Child("sendBt")] private readonly Button sendBt = null!;
    [Child("inputChatTxt")] private readonly InputField inputChatTxt = null!;
    [Child("chatOpenBt")] private readonly Button chatOpenBt = null!;
    [Child("chatCloseBt")] private readonly Button chatCloseBt = null!;
    [Child("chatNormalBox")] private readonly Node chatNormalBox = null!;
    [Child("chatNormalBox/chatBg")] private readonly TouchArea chatBg = null!;
    [Child("chatNormalBox/chatLab")] private readonly Label chatLab = null!;
    [Child("chatBigBox")] private readonly Node chatBigBox = null!;
    [Child("chatBigBox/scrollView")] private readonly ScrollView scrollView = null!;
    [Child("chatBigBox/scrollView/chatLab")] private readonly Label bigChatLab = null!;

    private readonly List<string> lines = [];
    /// <summary>
    /// The room whose lines are held. Null until the first initData, so that this call starts
    /// afresh whatever the room's id is.
    /// </summary>
    private long? room;

    /// <summary>Takes the room's messages from any other panel. In another room the conversation starts afresh.</summary>
    public void initData()
    {
        Windows.Opened(WinName.TeamChatWin, this);
        if (room != Common.roomId)
        {
            room = Common.roomId;
            getChat([]);
            openChatBox(false);
        }

        Net.send(new send_get_index_chat_list { room_id = Common.roomId });
    }

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_index_chat_list { chat_list.Count: 0 }:
                // The room may have closed. What was said in it can still be read.
                break;
            case recv_get_index_chat_list reply:
                getChat(reply.chat_list.OrderBy(chat => chat.time));
                break;
            // Unlike the history, which is sorted by time and replaces the lines, a push is
            // appended in the order in which it came.
            case recv_index_world_chat push:
                addChat(push.content_list);
                break;
            case var reply:
                IncClass.getResult(reply);
                break;
        }
    }

    protected override void OnCreate()
    {
        inputChatTxt.SendBy(sendBt, sendChat);
        chatOpenBt.Click = chatBg.Click = _ => openChatBox(true);
        chatCloseBt.Click = _ => openChatBox(false);
    }

    protected override void OnDestroy() => Windows.Closed(WinName.TeamChatWin, this);

    /// <summary>Null for a notice that cannot be written out.</summary>
    private static string? LineOf(proto_chat_info chat)
    {
        if (chat.notice_id > 0)
        {
            var line = IncClass.addSystemTip(notice_config.Find(chat.notice_id)?.Info, chat.parameter_list);
            if (line is null)
            {
                Log.WarnOnce($"Notice {chat.notice_id} is unknown, or does not fit its values");
            }

            return line;
        }

        // A text from a player of another server language is not shown; a fixed phrase takes its
        // place.
        var sender = chat.user_info.short_user_info.short_user_name;
        var text = sender.server_language == Common.userVo.server_language
            ? MarkedText.Escape(chat.content)
            : IncClass.Inter(Say.OtherLanguage, "???");
        // Name and text are escaped, so that brackets typed by a player stay text; the colour
        // before the name, closed by [-], is the markup added here.
        return $"{ColorType.OfSpeaker(isLeagues: false)}{MarkedText.Escape(IncClass.getUserName(sender))}:[-] {text}";
    }

    private void getChat(IEnumerable<proto_chat_info> history)
    {
        lines.Clear();
        addChat(history);
    }

    private void addChat(IEnumerable<proto_chat_info> batch)
    {
        // OfType drops the nulls of notices that could not be written out.
        lines.AddRange(batch.Select(LineOf).OfType<string>());
        bigChatLab.Text = string.Join('\n', lines);

        // The newest line has the first claim to the small box, and one that is repeated stands there once.
        var latest = lines.Where((line, i) => i == 0 || line != lines[i - 1]).TakeLast(PreviewLines).ToList();
        // Without the limit, TextSize gives the full height of the wrapped text. If the older of
        // two lines wraps once, three lines stand against the two allowed, and the newest is left
        // alone. Only neighbours count as repeats: a, b, b gives a, b, but a, b, a gives b, a.
        chatLab.Lines = 0;
        chatLab.Text = string.Join('\n', latest);
        if (latest.Count > 1 && chatLab.TextSize.Y > PreviewLines * (chatLab.Style.LineHeight + chatLab.Spacing))
        {
            chatLab.Text = latest[^1];
        }

        // Set back after measuring, as a single newest line may itself be longer than the box.
        chatLab.Lines = PreviewLines;
        scrollView.ShowEnd();
    }

    private void openChatBox(bool isOpen)
    {
        chatBigBox.Active = chatCloseBt.Node.Active = isOpen;
        chatNormalBox.Active = chatOpenBt.Node.Active = !isOpen;
        scrollView.ShowEnd();
    }

    /// <summary>
    /// Blank text sends nothing, yet the field is emptied and loses the focus in either case, so
    /// submitting an empty field is a way out of the chat.
    /// </summary>
    private void sendChat()
    {
        if (!string.IsNullOrWhiteSpace(inputChatTxt.Text))
        {
            Net.send(new send_send_index_chat_info
            {
                content = ReplaceKey.doReplace(inputChatTxt.Text), room_id = Common.roomId, chat_sort = ChatChannel.Team,
            });
        }

        // The keys belong to the battle again.
        inputChatTxt.Text = "";
        Stage.Input.SetFocus(null);
    }
}
