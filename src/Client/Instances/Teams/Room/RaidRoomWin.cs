/*
 * Runs the room in which a team gathers before a raid. Open stores the room and asks for its data;
 * the replies and pushes come in through requestData. getRoomInfo sets up the raid and empties the
 * seats, refreshUser puts members into them, and refreshData then derives the buttons from what
 * the seats hold. The seats are the only store of members: the player's own record and the host's
 * role are looked up there each time.
 */
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The room of a team raid: the members get ready, and the host starts.</summary>
public sealed partial class RaidRoomWin : BaseUI, IServerWindow, IRefreshable, IResumable
{
    [Child("AnchorCenter/chatBox")] private readonly TeamChatWin chatBox = null!;
    [Child("AnchorCenter/setShipBt")] private readonly Button setShipBt = null!;
    [Child("AnchorCenter/readyBt")] private readonly Button readyBt = null!;
    [Child("AnchorCenter/cancelReadyBt")] private readonly Button cancelReadyBt = null!;
    [Child("AnchorCenter/startBt")] private readonly Button startBt = null!;
    [Child("AnchorCenter/exitBt")] private readonly Button exitBt = null!;
    [Child("AnchorCenter/raidInfoBox/rankImg")] private readonly Sprite rankImg = null!;
    [Child("AnchorCenter/raidInfoBox/raidNameLab")] private readonly Label raidNameLab = null!;
    [Child("AnchorCenter/raidInfoBox/raidInfoLabBox/raidInfoLabGridBox/raidInfoLab")] private readonly Label raidInfoLab = null!;
    [Child("AnchorCenter/raidInfoBox/starMinNumLab")] private readonly Label starMinNumLab = null!;
    [Child("AnchorCenter/raidInfoBox/starMaxNumLab")] private readonly Label starMaxNumLab = null!;
    [Child("AnchorCenter/raidInfoBox/playerNumLab")] private readonly Label playerNumLab = null!;
    [Child("AnchorCenter/teamLeaderBox")] private readonly RaidSeat teamLeaderBox = null!;
    [Child("AnchorCenter/playerList/playerBox{2..5}")] private readonly RaidSeat[] playerBoxes = null!;

    /// <summary>
    /// Starts as an empty record, so that its id can be read before the room's data has come.
    /// </summary>
    private proto_index_fb_info raidVo = new();

    public static RaidRoomWin? Instance => Windows.Find<RaidRoomWin>();

    public Shown Shows => Shown.League;

    public long roomId { get; private set; }

    /// <summary>Null until the room has been told.</summary>
    private proto_room_user_info? myInfoVo =>
        Seats.Select(seat => seat.roomUserVo).FirstOrDefault(member => member?.user_id == Common.userId);

    /// <summary>
    /// False also while the player's own seat is unknown.
    /// </summary>
    private bool _isHost => myInfoVo is { is_room_host: true };

    /// <summary>
    /// The leader's box comes first, so index 0 is the leader and 1 to 4 are boxes 2 to 5.
    /// </summary>
    private IEnumerable<RaidSeat> Seats => playerBoxes.Prepend(teamLeaderBox);

    /// <summary>Shows a room in place of the hall, or asks anew for the one that is shown.</summary>
    public static void Open(long room)
    {
        Windows.Close(WinName.RaidTeamWin);
        var window = Instance ?? Main.Open<RaidRoomWin>();
        // The id is set before the request, since every later request of this window reads roomId.
        Common.roomId = window.roomId = room;
        window.chatBox.initData();
        Net.send(new send_get_room_info_list { room_id = room });
    }

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_room_info_list reply:
                getRoomInfo(reply);
                break;
            case recv_ref_room_user_info push:
                refreshUser(push.user_list);
                break;
            case recv_room_open_battle reply:
                startGameBack(reply);
                break;
            case recv_set_room_pwd reply:
                setLockRoomBack(reply);
                break;
            case recv_get_room_please_user_list reply:
                getOnlineUser(reply.user_list);
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    public void refreshData()
    {
        // Until the player has a seat, neither role nor readiness is known, so the buttons stay as
        // they are.
        if (myInfoVo is not { } own)
        {
            return;
        }

        // The host never has to get ready, and a member needs at least one ship to do so.
        var mayGetReady = !_isHost && own.hero_list.Count > 0;
        readyBt.Node.Active = mayGetReady && !own.is_ok;
        cancelReadyBt.Node.Active = mayGetReady && own.is_ok;
        startBt.Node.Active = exitBt.Node.Active = inviteBt.Node.Active = settingBt.Node.Active = lockRoomBt.Node.Active = _isHost;
        setShipBt.Node.Active = true;
        // A member who is ready must cancel that before changing ships.
        setShipBt.Disabled = own.is_ok;
        // Undoes the lock that startGame puts on the button while its request is under way.
        startBt.Disabled = false;
        // Grey, unlike Disabled, leaves the click to startGame, which explains the refusal. An
        // empty seat does not match the pattern, so two ready members and two free seats leave the
        // button normal.
        startBt.Grey = Array.Exists(playerBoxes, seat => seat.roomUserVo is { is_ok: false });

        // What to do next stands out.
        var isAlone = Array.TrueForAll(playerBoxes, seat => seat.roomUserVo is null);
        // With nobody but the leader seated, inviting is the next step; otherwise it is starting.
        startBt.Kind = isAlone ? ButtonKind.Normal : ButtonKind.Main;
        inviteBt.Kind = isAlone ? ButtonKind.Main : ButtonKind.Normal;
        Array.ForEach(playerBoxes, seat => seat.ShowKick(_isHost));
        if (inviteBox.Active)
        {
            AskWhoIsOnline();
        }

        // A member who is not ready is pointed to the ready button, or to the ship button while
        // the fleet is empty.
        if (!_isHost && !own.is_ok)
        {
            IncClass.buttonTip(mayGetReady ? readyBt.Node : setShipBt.Node);
        }
    }

    /// <summary>The answer opens what the team is doing now: the room, or the raid.</summary>
    public void Resume() => Net.send(send_get_room_id.Id);

    /// <summary>The host and those who are ready leave their fleets in the room; others leave for good.</summary>
    public override void clickCloseWin(Node go)
    {
        // Without a seat there is nothing to keep or give up, so the window closes without a
        // message to the server.
        if (myInfoVo is not { } own)
        {
            closeWin();
        }
        else if (own.is_room_host || own.is_ok)
        {
            AskToLeave(own.is_room_host ? Say.AskStepOutAsHost : Say.AskStepOut, "@Step out", keepsSeat: true);
        }
        else
        {
            Leave(keepsSeat: false);
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        readyBt.Click = _ => Net.send(new send_room_user_ok { room_id = roomId, is_ok = true });
        cancelReadyBt.Click = _ => Net.send(new send_room_user_ok { room_id = roomId, is_ok = false });
        startBt.Click = _ => startGame();
        // Here the host gives up the seat, whereas closing the window as host keeps it.
        exitBt.Click = _ => AskToLeave(Say.AskLeaveRoomAsHost, Deed.Loss("@Leave"), keepsSeat: false);
        // The seats read these actions at the click, so setting them once is enough, whoever sits
        // there later.
        foreach (var seat in Seats)
        {
            seat.Look = lookPlayerTeam;
            seat.Kick = member => Net.send(new send_room_kick_member { room_id = roomId, user_id = member.user_id });
        }

        BindLineUp();
        BindHostTools();
    }

    private void getRoomInfo(recv_get_room_info_list room)
    {
        raidVo = room.fb_info ?? new();
        var kind = fb_type_config.GetObj(raidVo.fb_type_id);
        rankImg.PictureName = RaidLooks.IconOf(raidVo.hard);
        raidNameLab.Text = $"{kind.Name} · {RaidLooks.NameOf(raidVo.hard)}";
        // Ranks are shown one lower than they are stored: a min_rank of 3 reads as 2.
        starMinNumLab.Text = $"{raidVo.min_rank - 1}";
        starMaxNumLab.Text = $"{raidVo.max_rank - 1}";
        raidInfoLab.Text = kind.Info;
        playerNumLab.Text = $"{raidVo.min_member}~{raidVo.max_member}";
        ShowSettings(room.pwd, room.need_socre);
        ShowCallTime(room.last_time);
        // All seats are emptied first, because refreshUser touches only those named in its list.
        // With max_member at 3, indexes 0 to 2 wait for players and 3 and 4 are closed.
        foreach (var (index, seat) in Seats.Index())
        {
            seat.Clear(isOpen: index < raidVo.max_member);
        }

        refreshUser(room.user_list);
    }

    /// <summary>
    /// The list may name just some of the seats; the others keep their member. The host goes to the
    /// leader's box whatever posi says. For others posi counts from 1, so 2 leads to index 1, the
    /// first of playerBoxes, and a posi outside the seats is passed over. An entry with a user_id
    /// below 1 frees its seat.
    /// </summary>
    private void refreshUser(List<proto_room_user_info> members)
    {
        foreach (var member in members)
        {
            (member.is_room_host ? teamLeaderBox : Seats.ElementAtOrDefault(member.posi - 1))?.initData(member);
        }

        RefreshLineUp();
        refreshData();
    }

    private void startGame()
    {
        if (startBt.Grey)
        {
            IncClass.tipTextWin(Say.NotEverybodyReady);
            return;
        }

        // Stops a second request before the answer. If the start fails, startGameBack calls
        // refreshData, which enables the button again.
        startBt.Disabled = true;
        Net.send(new send_room_open_battle { room_id = roomId });
    }

    private void startGameBack(recv_room_open_battle reply)
    {
        if (IncClass.getBackResult(reply.result))
        {
            // For the raid kinds that it handles, joinRaidTeam also closes this window.
            IncClass.joinRaidTeam(raidVo.fb_type_id, reply.tool_id);
        }
        else
        {
            refreshData();
        }
    }

    /// <summary>The raid may begin meanwhile.</summary>
    private void AskToLeave(int question, Deed deed, bool keepsSeat) =>
        IncClass.confirmWin(IncClass.Inter(question), deed, _ => Leave(keepsSeat)).IsMoot = () => !Alive;

    /// <summary>
    /// The window closes at once, without waiting for an answer. keepsSeat goes out as
    /// is_trusteeship, which tells the server whether the fleet stays behind.
    /// </summary>
    private void Leave(bool keepsSeat)
    {
        Net.send(new send_room_out_member { room_id = roomId, is_trusteeship = keepsSeat });
        closeWin();
    }
}
