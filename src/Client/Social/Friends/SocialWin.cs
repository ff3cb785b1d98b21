/*
 * Keeps the contact lists of the social window and decides whose conversation is open. Replies
 * arrive at requestData, which hands them on by type; a friend list reply replaces the stored
 * lists, and getFriendList then redraws through ShowContacts. A change of tab goes through ShowTab
 * to the same ShowContacts, so both paths pick the chosen row by one rule. The tabs object has to
 * exist before either path runs, which is why OnCreate builds it and OnStart sends the first
 * request afterwards.
 */
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Recent conversations, friends and the questions to the support. Here: the tabs and the list of contacts.</summary>
public sealed partial class SocialWin : BaseUI, IServerWindow, ITranslated
{
    /// <summary>The value of <see cref="Common.autoOpenSocialType"/> that leads to the support.</summary>
    public const int OpensSupport = 2;

    /// <summary>
    /// Positions in the button array that OnCreate hands to Tabs. The friends tab between them is
    /// 1, and ShowContacts reaches it as whatever is neither of these two.
    /// </summary>
    private const int RecentTab = 0, SupportTab = 2;

    [Child("newestBt")] private readonly Button newestBt = null!;
    [Child("friendBt")] private readonly Button friendBt = null!;
    [Child("questionBt")] private readonly Button questionBt = null!;
    [Child("chatBox")] private readonly Node chatBox = null!;
    [Child("questionBox")] private readonly Node questionBox = null!;
    [Child("chatBox/playerListBox/playerListGridBox/playerList")] private readonly Grid<ItemSocialWinPlayerList> playerList = null!;
    [Child("chatBox/friendNumLab")] private readonly Label friendNumLab = null!;

    /// <summary>
    /// A friend list reply replaces these whole, so a local change such as the one in removeContact
    /// lasts until the next reply.
    /// </summary>
    private List<proto_friend_info> newestVos = [], friendVos = [], blackVos = [];

    /// <summary>Whom the window was opened for; the server lists that player only once something has been said.</summary>
    private proto_friend_info? newContact;
    private Tabs tabs = null!;

    public static SocialWin? Instance => Windows.Find<SocialWin>();

    /// <summary>Adds a player to the recent conversations. Set <see cref="Common.friendUserId"/> to have that one chosen.</summary>
    public void initData(long userId, string userName, string userPic, short leagueIconId, string leagueName) =>
        newContact = ContactCard.Of(userId, userName, userPic, leagueIconId, leagueName);

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_friend_list reply:
                getFriendList(reply);
                break;
            case recv_add_friend reply:
                addDelFriendBack(reply);
                break;
            case recv_get_private_chat_info reply:
                getChatList(reply);
                break;
            case recv_ref_private_chat_info { chat_info: { } message }:
                refreshChatInfo(message);
                break;
            case recv_private_chat reply:
                sendChatBack(reply);
                break;
            case recv_search_user_list reply:
                findUserList(reply);
                break;
            case var reply:
                IncClass.getResult(reply);
                break;
        }
    }

    /// <summary>Asks for the three lists again. The conversation that is open stays so.</summary>
    public static void reloadLists()
    {
        if (Instance is not null)
        {
            Net.send(send_get_friend_list.Id);
        }
    }

    /// <summary>Shows a removal that has been asked for, without waiting for the server.</summary>
    public void removeContact(ContactList list, long userId)
    {
        (list is ContactList.Friends ? friendVos : newestVos).RemoveAll(contact => contact.user_id == userId);
        // If the remembered contact were kept, getFriendList would insert it again at the next
        // reply and the removed row would come back.
        if (list is ContactList.Recent && newContact?.user_id == userId)
        {
            newContact = null;
        }

        ShowContacts();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        // The first two tabs share chatBox as their page, so it is the refilling of playerList in
        // ShowTab that tells them apart.
        tabs = new Tabs([newestBt, friendBt, questionBt], ShowTab) { Pages = [chatBox, chatBox, questionBox] };
        BindTalk();
        BindBoxes();
        BindSupport();
    }

    protected override void OnStart()
    {
        base.OnStart();
        reloadLists();
    }

    public override void closeWin()
    {
        LeaveTalk();
        base.closeWin();
    }

    private static void addDelFriendBack(recv_add_friend reply)
    {
        // The row has been taken away too soon.
        if (!IncClass.getBackResult(reply.result))
        {
            reloadLists();
        }
    }

    private void getFriendList(recv_get_friend_list reply)
    {
        newestVos = reply.chat_list;
        friendVos = reply.friend_list;
        blackVos = reply.back_list;
        // The check keeps the player from being listed twice once the server knows the
        // conversation. Position 0 matters little, because ShowContacts sorts by time and the
        // stable sort lets the earlier entry win only between equal times.
        if (newContact is { } local && !newestVos.Exists(contact => contact.user_id == local.user_id))
        {
            newestVos.Insert(0, local);
        }

        friendNumLab.Text = Figures.OutOf(friendVos.Count, reply.friend_max);
        ShowContacts();
        ShowBlackList();
        // The wish is cleared before the tab is chosen, so it is honoured once and later replies
        // leave the player on the current tab.
        if (Common.autoOpenSocialType == OpensSupport)
        {
            Common.autoOpenSocialType = 0;
            tabs.Choose(SupportTab);
        }
    }

    private void ShowTab(int tab)
    {
        LeaveTalk();
        deleteInfoBt.Node.Active = tab == RecentTab;
        playerList.Reset();
        ShowContacts();
        if (tab == SupportTab)
        {
            ShowSupport();
        }
    }

    private void ShowContacts()
    {
        // The support tab has no contacts; going on would end in chooseFriend or LeaveTalk for a
        // list that is not on show.
        if (tabs.Index == SupportTab)
        {
            return;
        }

        // Sorted by latest time, with the user id as the row's key. The friend mark is worked out
        // from friendVos just before the row reads it, so friendVos must be current before this
        // runs.
        playerList.Fill((tabs.Index == RecentTab ? newestVos : friendVos).OrderByDescending(contact => contact.time), (row, contact) =>
        {
            contact.is_my_friend = friendVos.Exists(friend => friend.user_id == contact.user_id);
            row.initData(contact, chooseFriend);
        }, contact => contact.user_id);

        // Who knows nobody yet begins here.
        addFriendBt.Kind = playerList.Rows.Count == 0 ? ButtonKind.Main : ButtonKind.Normal;
        // The present partner goes before the player asked for through Common.friendUserId. With
        // partner 7, friendUserId 9 and rows 9 and 12, row 9 is chosen; with neither in the list
        // the talk is left. A missing partner gives a null id, which matches no row.
        if ((RowOf(partner?.user_id) ?? RowOf(Common.friendUserId)) is { } chosen)
        {
            chooseFriend(chosen);
        }
        else
        {
            LeaveTalk();
        }
    }

    private ItemSocialWinPlayerList? RowOf(long? userId) => playerList.Rows.FirstOrDefault(row => row.dataVo.user_id == userId);
}
