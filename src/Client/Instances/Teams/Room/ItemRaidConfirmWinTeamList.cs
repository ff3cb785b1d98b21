/*
 * Fills one row of the list of open rooms. The raid's name and difficulty are looked up in
 * fb_config by the room's fb_id, and the click runs the action that RaidConfirmWin hands in.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A room that calls for players.</summary>
public sealed class ItemRaidConfirmWinTeamList : Component
{
    [Child("fbNameLab")] private readonly Label fbNameLab = null!;
    [Child("rankImg")] private readonly Sprite rankImg = null!;
    [Child("rankLab")] private readonly Label rankLab = null!;
    [Child("playerNumLab")] private readonly Label playerNumLab = null!;
    [Child("enterBt")] private readonly Button enterBt = null!;

    public void initData(proto_chat_room_info room, Action joinRoom)
    {
        var raid = fb_config.GetObj(room.fb_id);
        fbNameLab.Text = raid.Kind.Name;
        rankImg.PictureName = RaidLooks.IconOf(raid.Hard);
        // A difficulty without a name leaves the label blank.
        rankLab.Text = RaidLooks.NameOf(raid.Hard) is { Length: > 0 } name ? IncClass.Inter(Say.Difficulty, name) : "";
        playerNumLab.Text = IncClass.Inter(Say.PlayersCount, Figures.OutOf(room.now_num, room.max_num));
        // A full room, such as 5 of 5, stays listed but cannot be entered.
        enterBt.Disabled = room.now_num >= room.max_num;
        enterBt.Click = _ => joinRoom();
    }
}
