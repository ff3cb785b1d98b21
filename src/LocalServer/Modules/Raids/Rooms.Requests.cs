/*
 * Answers the requests of players about rooms: to open, join, read, change, leave and start one.
 * Handlers that act on a room first get it through Require, or through Hosted where only the host
 * may act; both refuse by throwing, so nothing has changed by then. The work is left to the
 * helpers in the other half of the class, and a handler that alters a member or the room itself
 * calls Changed to spread the news.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>What players ask of a room.</summary>
public sealed partial class Rooms
{
    /// <summary>Where the team button leads: to the hall, the room, or the raid under way.</summary>
    public recv_get_room_id Handle(Player player, send_get_room_id request) =>
        Of(player) is { } room ? new() { room_id = room.Id, fb_type_id = room.Raid.Fb_Type_Id, tool_id = room.ToolId } : new();

    public recv_create_room Handle(Player player, send_create_room request)
    {
        var raid = fb_config.Find(request.fb_id) ?? throw new Refusal(Say.WrongInput);
        CheckMayEnter(player, raid);
        // Pick runs before Open, so a refused fleet leaves no room behind.
        return new() { room_id = Open(player, raid, Pick(player, raid, request.atk_info)).Id };
    }

    public recv_join_room Handle(Player player, send_join_room request)
    {
        // The player sits down without a fleet and chooses one by a later request. Joining the
        // room one already sits in succeeds and changes nothing.
        Join(player, request.room_id, request.pwd);
        return new() { room_id = request.room_id };
    }

    /// <summary>From an invitation: no window waits for the reply, so the room is shown by its report.</summary>
    public recv_join_room_200 Handle(Player player, send_join_room_200 request)
    {
        Join(player, request.room_id, request.pwd);
        player.Push(Handle(player, new send_get_room_id()));
        return new() { room_id = request.room_id };
    }

    public recv_get_room_info_list Handle(Player player, send_get_room_info_list request)
    {
        var (room, member) = Require(player, request.room_id);
        member.IsAway = false;
        // Reading the room also marks the member as back and wakes the commanders, whose steps end
        // once they find nothing to do. Watch ignores the call if a step is already planned.
        World.Module<RoomMates>().Watch(room);
        return new()
        {
            user_list = RoomRecords.SeatsOf(World, room).FindAll(seat => seat.user_id > 0), fb_info = RoomRecords.Of(World, room.Raid),
            pwd = room.Code, need_socre = room.NeededScore, last_time = Math.Max(0, room.CallEnds - Clock.Now),
        };
    }

    public recv_set_user_room_team Handle(Player player, send_set_user_room_team request)
    {
        var (room, member) = Require(player, request.room_id);
        // The present fleet is passed along so that its captains, who are out because of this very
        // room, can be chosen again.
        SetFleet(player, member, Pick(player, room.Raid, request.atk_info, member.Fleet));
        Changed(room);
        return new();
    }

    public recv_room_user_ok Handle(Player player, send_room_user_ok request)
    {
        var (room, member) = Require(player, request.room_id);
        // Without a fleet even the wish not to be ready is refused.
        member.IsReady = member.Fleet.Captains.Count > 0 ? request.is_ok : throw new Refusal(Say.FiveShips);
        Changed(room);
        return new();
    }

    public recv_room_out_member Handle(Player player, send_room_out_member request)
    {
        var (room, member) = Require(player, request.room_id);
        if (request.is_trusteeship)
        {
            // The seat and the fleet stay taken; reading the room clears the mark.
            member.IsAway = true;
        }
        else
        {
            Unseat(room, member);
        }

        return new();
    }

    public recv_room_kick_member Handle(Player player, send_room_kick_member request)
    {
        var room = Hosted(player, request.room_id);
        // The pattern leaves out the host's seat, so hosts cannot send themselves out.
        var member = room.Find(request.user_id) is { Seat: not Room.HostSeat } other ? other : throw new Refusal(Say.PlayerNotFound);
        room.Kicked.Add(member.Id);
        Unseat(room, member);
        if (member.IsAway)
        {
            World.Find(member.Id)!.Tell(Say.SentOutOfRoom);
        }
        else
        {
            World.Find(member.Id)!.Push(new recv_get_room_id { result = Say.SentOutOfRoom });
        }

        return new();
    }

    /// <summary>A value below 0 stays as it is.</summary>
    public recv_set_room_pwd Handle(Player player, send_set_room_pwd request)
    {
        var room = Hosted(player, request.room_id);
        if (request.pwd > RoomRules.MostCode || request.need_socre > RoomRules.MostNeededScore)
        {
            throw new Refusal(Say.WrongInput);
        }

        // With a code of 1234, a request of -1 keeps 1234 and 0 unlocks the room.
        room.Code = request.pwd < 0 ? room.Code : request.pwd;
        room.NeededScore = request.need_socre < 0 ? room.NeededScore : request.need_socre;
        Changed(room);
        return new() { pwd = request.pwd, need_socre = request.need_socre };
    }

    public recv_room_open_battle Handle(Player player, send_room_open_battle request)
    {
        var room = Hosted(player, request.room_id);
        Raids.Begin(room);
        return new() { tool_id = room.ToolId, fb_type_id = room.Raid.Fb_Type_Id };
    }

    /// <summary>
    /// Two refusals are possible: RoomGone if the player does not sit in that room or it has begun,
    /// NotPossibleNow if another member is the host.
    /// </summary>
    internal Room Hosted(Player player, long roomId) =>
        Require(player, roomId) is (var room, { Seat: Room.HostSeat }) ? room : throw new Refusal(Say.NotPossibleNow);

    /// <summary>The player's room, as long as it gathers.</summary>
    private (Room Room, RoomMember Member) Require(Player player, long roomId) =>
        Of(player) is { HasBegun: false } room && room.Id == roomId ? (room, room.Find(player.Id)!) : throw new Refusal(Say.RoomGone);
}
