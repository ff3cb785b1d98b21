/*
 * Offers chat, league invitation, friend, block and complaint actions for one player. Both
 * initData overloads end in Show, which stores the player in contact and decides which buttons are
 * visible. OnCreate ties the buttons to their actions through Bind, and these read contact when
 * clicked. Changes to a list go to ContactLists first and then to the social window, if it is
 * open.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>What can be done about another player. Each action closes the menu and waits for no reply.</summary>
public sealed class HeadFunctionWin : BaseUI
{
    [Child("clickBox")] private readonly TouchArea clickBox = null!;
    [Child("")] private readonly ContactCard card = null!;
    [Child("functionList")] private readonly Grid functionList = null!;
    [Child("functionList/sendChatBt")] private readonly Button sendChatBt = null!;
    [Child("functionList/inviteLeagueBt")] private readonly Button inviteLeagueBt = null!;
    [Child("functionList/removeListBt")] private readonly Button removeListBt = null!;
    [Child("functionList/addFriendBt")] private readonly Button addFriendBt = null!;
    [Child("functionList/delFriendBt")] private readonly Button delFriendBt = null!;
    [Child("functionList/addBlackBt")] private readonly Button addBlackBt = null!;
    [Child("functionList/reportBt")] private readonly Button reportBt = null!;

    /// <summary>
    /// The handlers read this at the click, so they act on whoever Show stored last. Until then it
    /// is an empty contact, not null.
    /// </summary>
    private proto_friend_info contact = new();

    private long _userId => contact.user_id;

    private string _userName => IncClass.getUserName(contact.short_user_name);

    /// <summary>For a contact of the social window.</summary>
    public void initData(ItemSocialWinPlayerList row) => Show(row.dataVo, isListed: true);

    /// <summary>For a player who was met anywhere else.</summary>
    public void initData(long userId, string userName, string leagueName, short leagueIconId, string headPic) =>
        Show(ContactCard.Of(userId, userName, headPic, leagueIconId, leagueName), isListed: false);

    protected override void OnCreate()
    {
        base.OnCreate();
        clickBox.Click = clickCloseWin;
        Bind(sendChatBt, sendChat);
        Bind(inviteLeagueBt, () => Net.send(new send_guild_ask { t_user_id = _userId }));
        Bind(addFriendBt, () => ContactLists.Add(ContactList.Friends, _userId));
        Bind(delFriendBt, () => Remove(ContactList.Friends));
        Bind(removeListBt, () => Remove(ContactList.Recent));
        Bind(addBlackBt, addBlack);
        Bind(reportBt, () => Main.Open<ReportWin>().initData(_userId, _userName));
    }

    /// <summary>
    /// Closes the menu before the action runs, so a window that the action opens, such as
    /// ReportWin, comes after the menu is gone. The action can still read contact, which is a field
    /// of this object.
    /// </summary>
    private void Bind(Button button, Action action) => button.Click = _ =>
    {
        closeWin();
        action();
    };

    private void Show(proto_friend_info player, bool isListed)
    {
        contact = player;
        card.Show(player);
        // Adding and deleting a friend exclude each other, so one of these two buttons is shown
        // and the other hidden.
        addFriendBt.Node.Active = !player.is_my_friend;
        delFriendBt.Node.Active = player.is_my_friend;
        // This button removes the player from the recent contacts, so it is offered just for a row
        // that came from the social window.
        removeListBt.Node.Active = isListed;
        // The invitation depends on the league of the player who is logged in, not on that of the
        // contact.
        inviteLeagueBt.Node.Active = Common.userVo.short_guild_info.guild_id > 0;
        // Runs after the buttons have been switched, so the grid is laid out with the ones that
        // are visible now.
        functionList.Relay();
    }

    private void sendChat()
    {
        var league = contact.short_guild_info;
        Common.friendUserId = _userId;
        // An open social window just switches to this friend; otherwise a new one is opened and
        // given the contact's details, since it has nothing chosen yet.
        if (SocialWin.Instance is { } social)
        {
            social.chooseFriend(_userId);
        }
        else
        {
            Main.Open<SocialWin>().initData(_userId, _userName, contact.user_pic, league.guild_icon_id, IncClass.getGuildName(league));
        }

        // An open chat window is closed in both cases; if there is none, nothing happens.
        ChatWin.Instance?.closeWin();
    }

    private void Remove(ContactList list)
    {
        ContactLists.Remove(list, _userId);
        // Takes the row out of the social window as well; with that window closed, the change to
        // ContactLists is all there is to do.
        SocialWin.Instance?.removeContact(list, _userId);
    }

    private void addBlack()
    {
        ContactLists.Add(ContactList.Black, _userId);
        // A blocked player also disappears from the recent contacts that the social window shows,
        // if it is open.
        SocialWin.Instance?.removeContact(ContactList.Recent, _userId);
    }
}
