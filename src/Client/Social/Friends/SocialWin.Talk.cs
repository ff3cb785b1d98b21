/*
 * Holds the talk with one contact at a time, kept in partner. Choosing a row sets partner through
 * ShowPartner, empties the list and asks for the history, which getChatList fills in; later
 * messages come through refreshChatInfo, and the player's own through sendChatBack once the server
 * has accepted them. All go through addChat, which must run inside chatList.Change so that the
 * rows are stacked anew. Contacts not yet listed by the server make the lists reload.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The private conversation with the chosen contact.</summary>
public sealed partial class SocialWin
{
    private const int MostMessages = 50;
    private const double SecondsBetweenMessages = 1;

    [Child("chatBox/noInfoTips")] private readonly Node noInfoTips = null!;
    [Child("chatBox/chatInfoBox")] private readonly Node chatInfoBox = null!;
    [Child("chatBox/chatInfoBox/partnerLab")] private readonly Label partnerLab = null!;
    [Child("chatBox/chatInfoBox/relationshipLab")] private readonly Label relationshipLab = null!;
    [Child("chatBox/chatInfoBox/deleteInfoBt")] private readonly Button deleteInfoBt = null!;
    [Child("chatBox/chatInfoBox/chatInfoListBox/chatListGridBox/chatList")] private readonly MessageList chatList = null!;
    [Child("chatBox/chatInfoBox/noTalkTips")] private readonly Node noTalkTips = null!;
    [Child("chatBox/chatInfoBox/inputChatTxt")] private readonly InputField inputChatTxt = null!;
    [Child("chatBox/chatInfoBox/sendChatBt")] private readonly Button sendChatBt = null!;

    /// <summary>
    /// Replies do not name the contact, and the player may have chosen another meanwhile. They come in the order of the requests.
    /// </summary>
    private readonly Queue<long> historiesFor = [], sentTo = [];

    /// <summary>
    /// Null while no talk is open. ShowPartner sets it together with the boxes and the marks on the
    /// rows, so change it only there.
    /// </summary>
    private proto_friend_info? partner;
    private bool isAllowSend = true;

    public void chooseFriend(long userId)
    {
        if (RowOf(userId) is { } row)
        {
            chooseFriend(row);
        }
    }

    /// <summary>
    /// Each row compares the key itself, so two rows with the same text both take the answer, and
    /// the player's own rows have no Translation. It runs inside Change because a translated text
    /// may need another height.
    /// </summary>
    public void transBack(recv_chat_translate translation) =>
        chatList.Change(() => chatList.Rows<ItemSocialWinChatList>().ToList().ForEach(row => row.Translation?.setChatInfo(translation)));

    private void BindTalk()
    {
        chatList.EmptyHint = noTalkTips;
        inputChatTxt.SendBy(sendChatBt, sendChat);
        deleteInfoBt.Click = _ =>
        {
            // There is a partner here, as the button lies in chatInfoBox, which is shown only with
            // one.
            ContactLists.Remove(ContactList.Recent, partner!.user_id);
            removeContact(ContactList.Recent, partner.user_id);
        };
    }

    private void chooseFriend(ItemSocialWinPlayerList row)
    {
        // Must be read before ShowPartner replaces partner. Choosing the same contact again keeps
        // the messages and the half-written text, and asks for nothing.
        var isNew = partner?.user_id != row.dataVo.user_id;
        ShowPartner(row.dataVo);
        // A player may stand in both lists, so both records are marked as read; otherwise the red
        // point would be back in the other one.
        foreach (var contact in newestVos.Concat(friendVos).Where(contact => contact.user_id == row.dataVo.user_id))
        {
            contact.is_red = false;
        }

        partnerLab.Text = IncClass.getUserName(row.dataVo.short_user_name);
        relationshipLab.Text = IncClass.Inter(row.dataVo.is_my_friend ? Say.Friend : Say.NotAFriendYet);
        if (isNew)
        {
            chatList.Clear();
            inputChatTxt.Text = "";
            historiesFor.Enqueue(row.dataVo.user_id);
            Net.send(new send_get_private_chat_info { user_id = row.dataVo.user_id });
        }
    }

    /// <summary>From now on the server counts what that player writes as unread.</summary>
    private void LeaveTalk()
    {
        // With partner null, even the same contact counts as new when chosen next, and the history
        // is loaded again.
        if (partner is not null)
        {
            ShowPartner(null);
            Net.send(send_out_private_chat.Id);
        }
    }

    private void ShowPartner(proto_friend_info? contact)
    {
        partner = contact;
        chatInfoBox.Active = contact is not null;
        noInfoTips.Active = contact is null;
        foreach (var row in playerList.Rows)
        {
            row.choose(row.dataVo == contact);
        }
    }

    private void getChatList(recv_get_private_chat_info reply)
    {
        // TryDequeue stands first, so that each reply uses up its entry even if it is not shown.
        // After a quick choice of A and then B the queue holds A, B: the first reply takes A and
        // is dropped, the second takes B and is shown.
        if (historiesFor.TryDequeue(out var userId) && userId == partner?.user_id)
        {
            // Removes what arrived since the request, and the rows of an earlier reply if the
            // contact was left and chosen again. An empty list also counts as standing at its end,
            // so the history opens at the newest message.
            chatList.Clear();
            chatList.Change(() => reply.chat_info_list.ForEach(addChat));
        }
    }

    private void refreshChatInfo(proto_private_chat_info message)
    {
        if (message.user_id == partner?.user_id)
        {
            chatList.Change(() => addChat(message));
        }

        // The row of another sender gets its red point.
        if (message.user_id != partner?.user_id || !IsListed(message.user_id))
        {
            reloadLists();
        }
    }

    private void sendChat()
    {
        if (partner is null || string.IsNullOrWhiteSpace(inputChatTxt.Text))
        {
            return;
        }

        if (!isAllowSend)
        {
            IncClass.tipTextWin(Say.NotSoFast);
            return;
        }

        sentTo.Enqueue(partner.user_id);
        Net.send(new send_private_chat { user_id = partner.user_id, content = ReplaceKey.doReplace(inputChatTxt.Text) });
        inputChatTxt.Text = "";
        // The next message has to wait for the timer, not for the server's answer.
        isAllowSend = false;
        Later(SecondsBetweenMessages, setAllowSend);
    }

    private void setAllowSend() => isAllowSend = true;

    private void sendChatBack(recv_private_chat reply)
    {
        // Taken out before the result is looked at: a refused message must use up its entry too,
        // or later answers would be matched to the wrong contact.
        sentTo.TryDequeue(out var userId);
        if (!IncClass.getBackResult(reply.result))
        {
            return;
        }

        if (userId == partner?.user_id)
        {
            // The text is the one the server sent back, so the player sees the message as it was
            // accepted.
            var message = new proto_private_chat_info
            {
                user_id = Common.userId, time = Common.userVo.system_time, is_read = true, content = reply.content,
            };
            // The player's own message is brought into view even if the list was scrolled back.
            chatList.Change(() => addChat(message), toEnd: true);
        }

        if (!IsListed(userId))
        {
            reloadLists();
        }
    }

    /// <summary>The server lists a new contact once something has been said, and knows more than the line that led here.</summary>
    private bool IsListed(long userId) => newestVos.Exists(contact => contact.user_id == userId && contact != newContact);

    private void addChat(proto_private_chat_info message)
    {
        // Passing over a message that already has a row lets a history and single messages overlap
        // without doubles.
        if (chatList.Rows<ItemSocialWinChatList>().Any(row => row.Shows(message)))
        {
            return;
        }

        if (message.user_id == Common.userId)
        {
            chatList.Add<ItemSocialWinChatList>("ItemSocialWinMeChatList")
                .initData(message, Common.userVo.my_user_name, Common.userVo.user_pic);
        }
        else
        {
            // The callers have compared ids with partner before they bring another player's
            // message, so it is not null here.
            chatList.Add<ItemSocialWinChatList>("ItemSocialWinOtherChatList").initData(message, partnerLab.Text, partner!.user_pic);
        }

        // Each call adds one row, so taking out one is enough: the 51st message removes the
        // oldest. It goes at once, so that Count is right for the next message of a history.
        if (chatList.Count > MostMessages)
        {
            chatList.Node.Children[0].DestroyNow();
        }
    }
}
