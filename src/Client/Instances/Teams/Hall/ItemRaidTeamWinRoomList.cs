/*
 * Shows one room of the hall: raid and difficulty, host, ranks, players, needed score and whether
 * it is locked. A click runs the action that initData was given, so asking and joining are up to
 * the hall. dataVo keeps the room last shown.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A room in the hall. A click anywhere on it joins.</summary>
public sealed class ItemRaidTeamWinRoomList : Component
{
    [Child("")] private readonly Button thisBt = null!;
    [Child("rankImg")] private readonly Sprite rankImg = null!;
    [Child("activityNameLab")] private readonly Label activityNameLab = null!;
    [Child("teamLeaderLab")] private readonly Label teamLeaderLab = null!;
    [Child("starMinNumLab")] private readonly Label starMinNumLab = null!;
    [Child("starMaxNumLab")] private readonly Label starMaxNumLab = null!;
    [Child("playerNumLab")] private readonly Label playerNumLab = null!;
    [Child("scoreNumLab")] private readonly Label scoreNumLab = null!;
    [Child("lockImg")] private readonly Node lockImg = null!;
    [Child("enterImg")] private readonly Node enterImg = null!;

    public proto_room_info dataVo { get; private set; } = new();

    public void initData(proto_room_info room, Action enterRoom)
    {
        dataVo = room;
        thisBt.Click = _ => enterRoom();
        rankImg.PictureName = RaidLooks.IconOf(room.hard);
        activityNameLab.Text = $"{fb_config.GetObj(room.fb_id).Kind.Name} · {RaidLooks.NameOf(room.hard)}";
        // A room without a host gets an empty text, which also clears a name from an earlier fill.
        teamLeaderLab.Text = room.head_info is { } host ? IncClass.Inter(Say.RoomHost, IncClass.getUserName(host.short_user_name)) : "";
        // Ranks are shown one lower than sent: a min_rank of 1 reads 0.
        starMinNumLab.Text = $"{room.min_rank - 1}";
        starMaxNumLab.Text = $"{room.max_rank - 1}";
        playerNumLab.Text = Figures.OutOf(room.now_num, room.max_num);
        scoreNumLab.Text = $"{room.need_socre}";
        // A pwd of 0 shows the enter sign, one above it the lock, never both.
        lockImg.Active = room.pwd > 0;
        enterImg.Active = room.pwd < 1;
    }
}
