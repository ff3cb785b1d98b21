/*
 * Answers the requests of the team raid hall and keeps the room lists on players' screens up to
 * date. Asking for a kind's rooms makes the player a reader of that kind, and Changed then pushes
 * each changed room to the readers. One kind is held for each player, in memory, so asking for
 * another replaces it. The wishes about calls live in TeamRaidState and are shown by one handler
 * and replaced by another.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The hall of team raids: kinds, difficulties, the rooms that gather, and which calls a player wants to hear.</summary>
public sealed class RaidHall : Module
{
    /// <summary>The kind whose rooms each player has last asked for.</summary>
    private readonly Dictionary<long, sbyte> readers = [];

    private TeamRaids Raids => World.Module<TeamRaids>();

    private static IEnumerable<fb_config> TeamRaidRows => fb_config.GetList().Where(raid => !raid.IsSolo);

    /// <summary>
    /// A player who enters hears of no rooms until the list is asked for again.
    /// </summary>
    public override void Enter(Player player) => readers.Remove(player.Id);

    public override void FillPlayground(Player player) => player.Get<TeamRaidState>().Score = 30;

    public recv_get_team_hall_info Handle(Player player, send_get_team_hall_info request)
    {
        // A player without a stored result counts as here for the first time. Each raid is listed
        // as wanted unless it is in Muted.
        var state = player.Get<TeamRaidState>();
        return new()
        {
            // Clients take a kind as open only after its first second.
            fb_type_list =
            [
                .. from kind in Raids.Kinds
                   let opening = World.Calendar.Next(kind.Hours)
                   select new proto_index_fb_type_info { fb_type_id = kind.Kind, begin_time = opening.Begins - 1, end_time = opening.Ends },
            ],
            fb_score = (short)state.Score, is_frist = state.LastResult is null,
            double_num = (sbyte)player.Get<RewardedRuns>().Left, ref_last_time = Clock.TodayEnds - Clock.Now,
            set_team_info = new()
            {
                push_chat = state.HearsCalls, push_friend = state.HearsFriends, push_guild = state.HearsLeague,
                set_fb_list =
                [
                    .. TeamRaidRows.Select(raid => new proto_set_fb_info
                    {
                        fb_type_id = raid.Fb_Type_Id, fb_hard = raid.Hard, is_push = !state.Muted.Contains(raid.Id),
                    }),
                ],
            },
        };
    }

    public void Handle(Player player, send_set_team_info request)
    {
        var (wanted, state) = (request.set_team_info ?? throw new Refusal(Say.WrongInput), player.Get<TeamRaidState>());
        // A null entry would break the search below, after some of the wishes had been changed.
        // All checks come before the first assignment.
        if (wanted.set_fb_list.Contains(null!))
        {
            throw new Refusal(Say.WrongInput);
        }

        state.HearsCalls = wanted.push_chat;
        state.HearsFriends = wanted.push_friend;
        state.HearsLeague = wanted.push_guild;
        // Built anew from the table: a raid that the request leaves out is no longer muted, and
        // pairs of kind and difficulty that the table lacks have no effect.
        state.Muted =
        [
            .. TeamRaidRows.Where(raid =>
                wanted.set_fb_list.Exists(one => (one.fb_type_id, one.fb_hard, one.is_push) == (raid.Fb_Type_Id, raid.Hard, false)))
                .Select(raid => raid.Id),
        ];
    }

    public recv_get_fb_hard_list Handle(Player player, send_get_fb_hard_list request) =>
        new() { hard_list = [.. fb_config.OfKind(Raids.Of(request.fb_type_id).Kind).Select(raid => RoomRecords.Of(World, raid))] };

    public recv_get_room_list Handle(Player player, send_get_room_list request)
    {
        var kind = Raids.Of(request.fb_type_id);
        // The player stops reading while OpenRooms may add rooms, so that those come with the
        // reply and not as pushes ahead of it. Kind is looked up first, since it must be known
        // before the old entry is given up.
        readers.Remove(player.Id);
        World.Module<RoomMates>().OpenRooms(kind, player);
        readers[player.Id] = kind.Kind;
        var rooms = World.Module<Rooms>().Gathering.Where(room => room.Raid.Fb_Type_Id == kind.Kind);
        return new() { room_list = [.. rooms.OrderBy(room => room.RaidId).Select(room => RoomRecords.Of(World, room))] };
    }

    /// <summary>A room that has set out or closed is sent without its raid.</summary>
    internal void Changed(Room room)
    {
        // Spares building a record that nobody would get. In the push, a player who reads nothing
        // counts as kind 0.
        if (readers.ContainsValue(room.Raid.Fb_Type_Id))
        {
            // Clients get the bare id for a room that can no longer be joined.
            var record = room.HasBegun || room.Members.Count == 0 ? new() { room_id = room.Id } : RoomRecords.Of(World, room);
            World.Push(
                new recv_ref_room_list { room_list = [record] }, player => readers.GetValueOrDefault(player.Id) == room.Raid.Fb_Type_Id);
        }
    }
}
