/*
 * Lists the rooms of a server reply and joins the one that is clicked, giving each row an action
 * bound to its own room.
 */
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>The rooms that call for players.</summary>
public sealed class RaidConfirmWin : BaseUI
{
    [Child("teamBox/teamListBox/teamListGridBox/teamList")] private readonly Grid<ItemRaidConfirmWinTeamList> teamList = null!;
    [Child("noTips")] private readonly Node noTips = null!;

    public void initData(recv_get_room_push_list reply)
    {
        teamList.EmptyHint = noTips;
        teamList.Fill(reply.room_list, (row, room) => row.initData(room, () => joinRoom(room)), room => room.room_id);
    }

    private void joinRoom(proto_chat_room_info room)
    {
        // The code comes from the room's own record, so the player need not type it.
        Net.send(new send_join_room_200 { is_index = true, room_id = room.room_id, fb_id = room.fb_id, pwd = room.pwd });
        closeWin();
    }
}
