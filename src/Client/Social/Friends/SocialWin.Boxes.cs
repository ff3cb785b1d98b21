/*
 * Runs two boxes beside the talk, each with a grid whose rows carry a callback. Unblocking and
 * adding work alike: the callback sends the request through ContactLists, takes the player out of
 * the list behind the grid and fills the grid again, without waiting for the server. BindBoxes
 * ties the buttons, and findUserList takes the answer to a search.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The black list, and the search for players.</summary>
public sealed partial class SocialWin
{
    [Child("chatBox/blackListBt")] private readonly Button blackListBt = null!;
    [Child("chatBox/blackListBox")] private readonly Node blackListBox = null!;
    [Child("chatBox/blackListBox/blackListBox/blackListGridBox/blackList")] private readonly Grid<ItemSocialWinBlackList> blackList = null!;
    [Child("chatBox/blackListBox/noInfoTips")] private readonly Node nobodyBlocked = null!;
    [Child("chatBox/addFriendBt")] private readonly Button addFriendBt = null!;
    [Child("chatBox/addFriendBox")] private readonly Node addFriendBox = null!;
    [Child("chatBox/addFriendBox/inputNameLab")] private readonly InputField inputNameLab = null!;
    [Child("chatBox/addFriendBox/findBt")] private readonly Button findBt = null!;
    [Child("chatBox/addFriendBox/searchTips")] private readonly Node searchTips = null!;
    [Child("chatBox/addFriendBox/noInfoTips")] private readonly Node nobodyFound = null!;
    [Child("chatBox/addFriendBox/findPlayerListBox/findPlayerListGridBox/findPlayerList")]
    private readonly Grid<ItemSocialWinFindPlayerList> findPlayerList = null!;

    private void BindBoxes()
    {
        blackList.EmptyHint = nobodyBlocked;
        blackListBt.Click = _ =>
        {
            blackListBox.Active = true;
            ShowBlackList();
        };
        addFriendBt.Click = _ =>
        {
            addFriendBox.Active = true;
            inputNameLab.Text = "";
        };
        inputNameLab.SendBy(findBt, sendFindFriend);
    }

    /// <summary>
    /// A row needs both: a record in blackVos to show, and the id in Common.myBlackVos, which says
    /// who is blocked.
    /// </summary>
    private void ShowBlackList() => blackList.Fill(
        blackVos.Where(player => Common.myBlackVos.Contains(player.user_id)),
        (row, player) => row.initData(player, () =>
        {
            ContactLists.Remove(ContactList.Black, player.user_id);
            // The request leaves Common.myBlackVos as it is, so without this the filter would let
            // the player through again.
            blackVos.Remove(player);
            ShowBlackList();
        }),
        player => player.user_id);

    private void sendFindFriend()
    {
        if (!string.IsNullOrWhiteSpace(inputNameLab.Text))
        {
            Net.send(new send_search_user_list { name = inputNameLab.Text });
        }
    }

    private void findUserList(recv_search_user_list reply)
    {
        // FindAll drops the player's own entry and makes a new list, which the callbacks of
        // ShowFound may shorten without touching the reply.
        var found = reply.user_list.FindAll(player => player.user_id != Common.userId);
        searchTips.Active = false;
        nobodyFound.Active = found.Count == 0;
        findPlayerList.Reset();
        ShowFound(found);
    }

    private void ShowFound(List<proto_friend_info> found) => findPlayerList.Fill(found, (row, player) => row.initData(player, () =>
    {
        ContactLists.Add(ContactList.Friends, player.user_id);
        found.Remove(player);
        // Once the last player found has been added, the grid is empty though the search had
        // succeeded, so the search tip returns and not nobodyFound.
        searchTips.Active = found.Count == 0;
        ShowFound(found);
    }), player => player.user_id);
}
