/*
 * Hands incoming chat lines to the open chat window and the latest to the preview, and routes
 * translations and changed friend lists to the windows concerned. A line passes the blacklist
 * first, then reaches the chat, and is previewed only if the player's preference for its channel
 * allows it.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A window whose texts can be translated.</summary>
public interface ITranslated
{
    void transBack(recv_chat_translate translation);
}

/// <summary>Chat lines: all of them for the chat, the latest for the screens that have a place for it.</summary>
public sealed partial class Main
{
    /// <summary>How long the latest line is shown.</summary>
    private const int PreviewSeconds = 300;

    private static void transBack(recv_chat_translate message) => Windows.Find<ITranslated>(message.type switch
    {
        Translation.OfChat => WinName.ChatWin,
        Translation.OfPrivateChat => WinName.SocialWin,
        LeagueWin.OfNotice or LeagueWin.OfTopic or LeagueWin.OfReply => WinName.LeagueWin,
        _ => "",
    })?.transBack(message);

    private static void refreshFriends(recv_ref_friend_back lists)
    {
        // Compared before the lists are replaced, since the chat is reloaded only for a changed
        // blacklist. Order counts: 1, 2 against 2, 1 is a change.
        var hasBlackListChanged = !Common.myBlackVos.SequenceEqual(lists.back_id_list);
        Common.myFriendVos = lists.friend_id_list;
        Common.myBlackVos = lists.back_id_list;
        SocialWin.reloadLists();
        SysWin.Instance?.removeAnswered();
        if (hasBlackListChanged)
        {
            ChatWin.Instance?.reloadChat();
        }
    }

    /// <summary>
    /// The name is escaped so that markup in it is not obeyed. A known notice replaces both name
    /// and text; a shared battle drops the text and names only the speaker.
    /// </summary>
    private static string PreviewOf(proto_chat_info chat)
    {
        var name = MarkedText.Escape(IncClass.getUserName(chat.user_info.short_user_info.short_user_name));
        var text = IncClass.showChatText(chat.content);
        if (chat.notice_id > 0 && notice_config.GetList().FirstOrDefault(row => row.Id == chat.notice_id) is { } notice)
        {
            // A notice with a mistake is shown as it stands.
            name = IncClass.Inter(Say.SystemSpeaker);
            text = IncClass.replaceChatLocation(IncClass.addSystemTip(notice.Info, chat.parameter_list) ?? notice.Info);
        }

        return chat.chat_type == ChatType.SharedBattle
            ? IncClass.Inter(Say.SharedBattle, name)
            : $"{ColorType.OfSpeaker(chat.chat_sort == ChatChannel.League)}[{name}][-] {text}";
    }

    private void getChatInfo(recv_world_chat message)
    {
        foreach (var chat in message.content_list.Where(chat => !Common.myBlackVos.Contains(chat.user_id)))
        {
            try
            {
                ChatWin.Instance?.loadGlobalChat(chat);
                // Restarts with each line that the chat window took without error, even one that
                // is not previewed.
                _chatTime = PreviewSeconds;
                if (IsPreviewed(chat))
                {
                    showChatPreview(PreviewOf(chat));
                }
            }
            catch (Exception error)
            {
                // One bad line must not cost the player the others.
                Log.Error("A chat line", error);
            }
        }
    }

    /// <summary>
    /// Only a stored 1 hides a channel. World lines without a positive user id follow the
    /// preference for system lines.
    /// </summary>
    private bool IsPreviewed(proto_chat_info chat) => Stage.Preferences.GetInt(chat.chat_sort switch
    {
        ChatChannel.World => chat.user_id > 0 ? PrefsName.HideWorldChat : PrefsName.HideSystemChat,
        ChatChannel.League => PrefsName.HideLeagueChat,
        ChatChannel.Team => PrefsName.HideBattleChat,
        _ => "",
    }) != 1;
}
