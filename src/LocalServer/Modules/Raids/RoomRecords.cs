/*
 * Turns rooms, their members and their raids into protocol records, without changing any of them.
 * The room's code goes out in two forms: the hall gets only its sign, so 1234 is sent as 1 and an
 * open room as 0, while a call carries the code itself. SeatsOf yields one record for each seat up
 * to the raid's limit, and an empty seat holds just its position, which lets callers filter by
 * user_id.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Rooms and team raids as clients read them.</summary>
internal static class RoomRecords
{
    public static proto_index_fb_info Of(World world, fb_config raid) => new()
    {
        id = raid.Id, fb_type_id = raid.Fb_Type_Id, hard = raid.Hard, min_rank = raid.MinRank, max_rank = raid.MaxRank,
        min_member = Room.LeastMembers, max_member = MostMembers(world, raid),
        goods_list = Drop.Sum([new(GoodsSort.RaidMoney, 0, raid.Coins)]),
    };

    /// <summary>For the hall, which learns that a room is locked but not its code.</summary>
    public static proto_room_info Of(World world, Room room) => new()
    {
        room_id = room.Id, fb_id = room.RaidId, hard = room.Raid.Hard, min_rank = room.Raid.MinRank, max_rank = room.Raid.MaxRank,
        pwd = Math.Sign(room.Code), need_socre = room.NeededScore, now_num = room.Members.Count, max_num = MostMembers(world, room.Raid),
        head_info = Of(world, room.Host),
    };

    /// <summary>A room as a call shows it, which lets its readers in.</summary>
    public static proto_chat_room_info CallOf(World world, Room room) => new()
    {
        room_id = room.Id, fb_id = room.RaidId, pwd = room.Code, now_num = room.Members.Count, max_num = MostMembers(world, room.Raid),
    };

    /// <summary>An empty seat has no user.</summary>
    public static List<proto_room_user_info> SeatsOf(World world, Room room) =>
    [
        .. Enumerable.Range(Room.HostSeat, MostMembers(world, room.Raid))
            .Select(seat => room.Members.Find(member => member.Seat == seat) is { } member
            ? Of(world, member)
            : new() { posi = (sbyte)seat }),
    ];

    /// <summary>
    /// The limit belongs to the raid's kind. Rooms.IsFull compares with the same number, so the
    /// seats that clients see and those that can be taken agree.
    /// </summary>
    private static int MostMembers(World world, fb_config raid) => world.Module<TeamRaids>().Of(raid).MostMembers;

    private static proto_room_user_info Of(World world, RoomMember member)
    {
        // The id must belong to somebody the world can find, for there is no fallback. Being host
        // is read from the seat, so a change of seats is enough to change it here.
        var player = world.Find(member.Id)!;
        return new()
        {
            user_id = player.Id, short_user_name = player.ShortName(), user_pic = player.Info.user_pic, server_id = world.Id,
            short_guild_info = player.Info.short_guild_info, is_room_host = member.Seat == Room.HostSeat, posi = (sbyte)member.Seat,
            is_ok = member.IsReady, fb_score = TeamRaidState.ScoreOf(player),
            hero_list = new FleetRecords(player).WholeCaptainsOf(member.Fleet),
        };
    }
}
