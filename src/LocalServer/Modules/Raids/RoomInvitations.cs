/*
 * Brings members into gathering raid rooms in two ways: by personal invitation and by a call to
 * everybody. A host's request picks guests among friends and league; players get a push that
 * carries the room's code, while commanders answer through RoomMates after a short delay. A call
 * moves the room's CallEnds ahead, and until then even a locked room stands in the list of calls.
 * RoomMates uses Invite and Call as well, without the checks that the request handlers make first.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>How rooms find their members: invitations to friends and league, and calls to everybody.</summary>
public sealed class RoomInvitations : Module
{
    /// <summary>
    /// MostInvited cuts the list of ids as it was sent, before they are matched, so ids that match
    /// nobody count towards it too.
    /// </summary>
    private const int SecondsToAnswer = 2, MostInvited = 50;

    private Rooms Rooms => World.Module<Rooms>();

    public recv_get_room_please_user_list Handle(Player player, send_get_room_please_user_list request) => new()
    {
        is_guild = request.is_guild,
        user_list =
        [
            .. from other in request.is_guild ? LeagueOf(player) : FriendsOf(player)
               where World.Module<Commanders>().SecondsAway(other) == 0 && Rooms.Of(player)?.Find(other.Id) is null
               select new proto_user_convey_info
               {
                   user_id = other.Id, short_user_name = other.ShortName(), user_pic = other.Info.user_pic,
                   short_guild_info = other.Info.short_guild_info,
               },
        ],
    };

    public void Handle(Player player, send_room_please request)
    {
        var room = Rooms.Hosted(player, request.room_id);
        if (Rooms.IsFull(room))
        {
            throw new Refusal(Say.RoomFull);
        }

        // Union keeps somebody who is both friend and league mate from being asked twice. Ids that
        // are neither drop out in silence.
        foreach (var guest in FriendsOf(player).Union(LeagueOf(player))
            .IntersectBy(request.user_id_list.Take(MostInvited), other => other.Id))
        {
            // Join refuses those in Kicked, so a new invitation from the host has to lift the ban
            // first.
            room.Kicked.Remove(guest.Id);
            if (!guest.IsCommander)
            {
                Invite(player, guest, room);
                continue;
            }

            Clock.After(SecondsToAnswer, () =>
            {
                // The room is judged again after the delay. A closed one has no members left;
                // then, or when it has begun or the guest already sits in it, nothing is said.
                // TryJoin comes last because it seats the guest.
                if (room.Members.Count > 0 && !room.HasBegun && room.Find(guest.Id) is null
                    && !World.Module<RoomMates>().TryJoin(room, guest))
                {
                    player.Tell(Say.CannotComeToRaid, guest.Info.my_user_name);
                }
            });
        }
    }

    public void Handle(Player player, send_room_team_chat request)
    {
        var room = Rooms.Hosted(player, request.room_id);
        Call(Clock.HasCome(room.CallEnds) ? room : throw new Refusal(Say.NotPossibleNow));
    }

    /// <summary>The rooms that have called, and those that are open to all.</summary>
    public recv_get_room_push_list Handle(Player player, send_get_room_push_list request) => new()
    {
        room_list =
        [
            .. from room in Rooms.Gathering
               where (room.Code == 0 || room.CallEnds > Clock.Now) && Wants(player, room)
               orderby room.CallEnds descending
               select RoomRecords.CallOf(World, room),
        ],
    };

    internal IEnumerable<Player> FriendsOf(Player player) => player.Info.friend_id_list.Select(World.Resident).OfType<Player>();

    internal IEnumerable<Player> LeagueOf(Player player) =>
        World.Module<Leagues>().Of(player) is { } league ? World.Module<Leagues>().MembersOf(league).Where(other => other != player) : [];

    internal void Call(Room room)
    {
        room.CallEnds = Clock.Now + RoomRules.CallSeconds;
        World.Push(new recv_room_push(), player => player.Get<TeamRaidState>().HearsCalls && Wants(player, room));
        Rooms.Changed(room);
    }

    internal void Invite(Player host, Player guest, Room room)
    {
        var state = guest.Get<TeamRaidState>();
        // The guest's own lists and switches decide: a host whom the guest has not befriended can
        // still get through by way of the league.
        var isWelcome = (state.HearsFriends && FriendsOf(guest).Contains(host)) || (state.HearsLeague && LeagueOf(guest).Contains(host));
        if (isWelcome && Wants(guest, room) && !guest.Info.back_id_list.Contains(host.Id))
        {
            guest.Push(new recv_room_please
            {
                result = Say.InvitesYouToRaid, parameter_list = [BattleReport.NameOf(host.ShortName()), RaidFleets.TitleOf(room.Raid)],
                room_id = room.Id, pwd = room.Code, fb_id = room.RaidId,
            });
        }
    }

    private bool Wants(Player player, Room room) =>
        Features.Has(player, FunId.isOpenRaidTeam) && Rooms.Of(player) is null && !player.Get<TeamRaidState>().Muted.Contains(room.RaidId);
}
