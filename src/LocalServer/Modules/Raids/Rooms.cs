/*
 * Seats players and commanders in raid rooms and ties their fleets to the seats. Open, Join and
 * RoomMates lead to Seat, which takes the lowest free place; Unseat and Close give places and
 * fleets back. The host is whoever has Room.HostSeat, so hosting passes on by a change of seats.
 * Changed must follow each change to a room: it updates chat and hall, and while players gather it
 * also sends them the seats and wakes the commanders. SetFleet leaves that call to its caller.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Keeps the rooms of team raids: who sits where with which fleet. Every change reaches the members and the hall.</summary>
public sealed partial class Rooms : Module, IFleetHost
{
    /// <summary>
    /// This is the live list, which Open and Close alter. A loop that may close rooms has to run
    /// over a copy.
    /// </summary>
    internal List<Room> All => World.Get<RoomBook>().Rooms;

    /// <summary>Those that can be joined now: they have not set out, and their kind is open.</summary>
    internal IEnumerable<Room> Gathering => All.Where(room => !room.HasBegun && World.Calendar.Next(Raids.Of(room.Raid).Hours).IsOpen);

    private TeamRaids Raids => World.Module<TeamRaids>();

    public override void Start()
    {
        All.ForEach(room => World.Module<RoomChat>().Seat(room.Id, PlayersIn(room)));
        Clock.Every(Calendar.Minute, ReplaceLostHosts);
    }

    /// <summary>The result that comes along names a room of the old world, which no new room must be taken for.</summary>
    public override void OnArrive(Player player, Player before) =>
        World.Get<RoomBook>().LastId = Math.Max(World.Get<RoomBook>().LastId, before.World.Get<RoomBook>().LastId);

    /// <summary>
    /// Rooms whose raid has begun count too, so their members cannot enter another one meanwhile.
    /// </summary>
    internal Room? Of(Player player) => All.Find(room => room.Find(player.Id) is not null);

    /// <summary>The members of a room, players and commanders, in the order of their seats.</summary>
    internal IEnumerable<Player> PlayersIn(Room room) =>
        room.Members.OrderBy(member => member.Seat).Select(member => World.Find(member.Id)!);

    public bool HasFleet(Player player, Fleet fleet) => MissionsOf(player).Any(mission => mission.id == fleet.Id);

    internal bool IsFull(Room room) => room.Members.Count >= Raids.Of(room.Raid).MostMembers;

    internal bool HasPlayers(Room room) => PlayersIn(room).Any(player => !player.IsCommander);

    internal Room Open(Player host, fb_config raid, Fleet fleet)
    {
        var room = new Room { Id = ++World.Get<RoomBook>().LastId, RaidId = raid.Id, Made = Clock.Now };
        // The room enters the list before its host sits down, so that Of and MissionsOf find it
        // while Seat reports the change.
        All.Add(room);
        Seat(room, host, fleet);
        return room;
    }

    internal void Seat(Room room, Player player, Fleet? fleet = null)
    {
        // One place more than there are members is tried, so a free one is certain to turn up:
        // with the first and third places taken, three are tried and the second is given. The
        // limit of the raid is not checked here; callers that add to a room ask IsFull first.
        var seat = Enumerable.Range(Room.HostSeat, room.Members.Count + 1).First(free => !room.Members.Exists(other => other.Seat == free));
        room.Members.Add(new() { Id = player.Id, Seat = seat });
        if (fleet is not null)
        {
            SetFleet(player, room.Members[^1], fleet);
        }

        Changed(room);
    }

    /// <summary>Frees all fleets.</summary>
    internal void Close(Room room)
    {
        // Fleets are freed while the members are still listed. The list is then emptied, which
        // also tells a delayed invitation that the room is gone.
        room.Members.ForEach(Release);
        room.Members.Clear();
        All.Remove(room);
        Changed(room);
    }

    internal void Changed(Room room)
    {
        World.Module<RoomChat>().Seat(room.Id, PlayersIn(room));
        World.Module<RaidHall>().Changed(room);
        if (HasPlayers(room) && !room.HasBegun)
        {
            var seats = new recv_ref_room_user_info { user_list = RoomRecords.SeatsOf(World, room) };
            World.Push(seats, player => room.Find(player.Id) is not null);
            World.Module<RoomMates>().Watch(room);
        }
    }

    /// <summary>The fleet in a room, for the list of missions.</summary>
    internal IEnumerable<proto_mission_info> MissionsOf(Player player) =>
        from room in All
        let fleet = room.Find(player.Id)?.Fleet
        where fleet?.Captains.Count > 0
        select new proto_mission_info
        {
            id = fleet.Id, team_num = fleet.Number, state = ArmyState.RaidRoom, user_id = player.Id,
            atk_short_user_name = player.ShortName(),
            hero_list = new FleetRecords(player).WholeCaptainsOf(fleet), target_name = RaidFleets.TitleOf(room.Raid),
            map_area_id = player.Info.my_area_id, tmap_area_id = player.Info.my_area_id,
            x = player.Info.my_x, y = player.Info.my_y, tx = player.Info.my_x, ty = player.Info.my_y,
        };

    private void Join(Player player, long roomId, int code)
    {
        var room = All.Find(one => one.Id == roomId && !one.HasBegun) ?? throw new Refusal(Say.RoomGone);
        if (Of(player) == room)
        {
            return;
        }

        CheckMayEnter(player, room.Raid);
        // The first obstacle that applies is the one reported, and 0 means none. Somebody with a
        // wrong code and too low a score thus hears only that the room is locked. A room with code
        // 0 accepts any code.
        var obstacle = room.Kicked.Contains(player.Id) ? Say.SentOutOfRoom
            : room.Code > 0 && room.Code != code ? Say.RoomLocked
            : TeamRaidState.ScoreOf(player) < room.NeededScore ? Say.RoomScoreTooLow
            : IsFull(room) ? Say.RoomFull
            : 0;
        Seat(obstacle == 0 ? room : throw new Refusal(obstacle), player);
    }

    private void CheckMayEnter(Player player, fb_config raid)
    {
        Features.Require(player, FunId.isOpenRaidTeam);
        if (Of(player) is not null || !World.Calendar.Next(Raids.Of(raid).Hours).IsOpen)
        {
            throw new Refusal(Of(player) is null ? Say.RaidClosed : Say.InTeamAlready);
        }
    }

    /// <summary>Commanders keep no room for themselves, and the host's seat goes to a player.</summary>
    private void Unseat(Room room, RoomMember member)
    {
        Release(member);
        room.Members.Remove(member);
        // The search serves two ends: finding nobody means that only commanders are left and the
        // room closes, and the one found inherits if the host is leaving. Close reports the change
        // itself.
        if (room.Members.Find(other => !World.Find(other.Id)!.IsCommander) is not { } heir)
        {
            Close(room);
            return;
        }

        if (member.Seat == Room.HostSeat)
        {
            MakeHost(heir);
        }

        Changed(room);
    }

    /// <summary>
    /// The caller must have emptied the host's seat. A host starts the raid instead of getting
    /// ready, so the mark is cleared.
    /// </summary>
    private static void MakeHost(RoomMember heir)
    {
        heir.Seat = Room.HostSeat;
        heir.IsReady = false;
    }

    /// <summary>Only the host can start. One who left the game a minute ago changes seats with a player who is there.</summary>
    private void ReplaceLostHosts()
    {
        foreach (var room in All.Where(room => !room.HasBegun && IsLost(World.Find(room.Host.Id)!)))
        {
            if (room.Members.Find(member => World.Find(member.Id)!.IsOnline) is { } heir)
            {
                var host = room.Host;
                // The old host takes the heir's seat before MakeHost overwrites it; otherwise that
                // number would be lost. If nobody is online, the room stays as it is.
                host.Seat = heir.Seat;
                host.IsReady = host.Fleet.Captains.Count > 0;
                MakeHost(heir);
                Changed(room);
            }
        }

        bool IsLost(Player host) => host is { IsCommander: false, IsOnline: false } && Clock.Now - host.LastHeard >= Calendar.Minute;
    }

    /// <summary>The fleet that a request asks for, or a refusal. The captains of the one that it replaces count as free.</summary>
    private static Fleet Pick(Player player, fb_config raid, proto_team_atk? order, Fleet? replaced = null)
    {
        var (hangar, own) = (player.Get<Hangar>(), replaced?.Captains ?? []);
        if (order?.hero_id_list.Count != Fleet.Size)
        {
            throw new Refusal(Say.FiveShips);
        }

        // All captains are first picked in any state, since some may be out with the replaced
        // fleet. The newcomers are then picked again under the stricter rule, and that result is
        // dropped: the second call matters only for its refusal.
        var fleet = Fleets.Pick(player, order.hero_id_list, order.formation_id, inAnyState: true);
        if (fleet.Captains.Except(own).ToList() is { Count: > 0 } newcomers)
        {
            Fleets.Pick(player, newcomers, order.formation_id);
        }

        // Captains of the replaced fleet are already counted as out. With 10 out, 5 of them in
        // that fleet, and a limit of 10, the sum is 10 - 5 + 5 = 10 and passes.
        return !fleet.Captains.All(id => raid.AllowsRank(hangar.ShipOf(hangar.FindCaptain(id)!)!.Design.Rank))
            ? throw new Refusal(Say.WrongStarsForRaid)
            : Trips.CaptainsOut(player) - own.Count + Fleet.Size > Trips.MostCaptainsOut(player) ? throw new Refusal(Say.TooManyOfYoursOut)
            : fleet;
    }

    private void SetFleet(Player player, RoomMember member, Fleet fleet)
    {
        // The old fleet is disbanded before the new one goes out, because the same captains may be
        // in both. A commander's fleet is only noted on the seat and is not sent out.
        Release(member);
        member.Fleet = fleet;
        if (!player.IsCommander)
        {
            fleet.CaptainState = HeroState.AcorssRaidTeam;
            fleet.State = ArmyState.RaidRoom;
            World.Module<Fleets>().SendOut(player, fleet);
            World.Module<Missions>().Changed(player);
        }
    }

    private void Release(RoomMember member)
    {
        // Nothing happens for commanders or where the hangar has no such fleet. The member keeps
        // the old Fleet value, which callers overwrite or drop along with the member.
        if (World.Find(member.Id) is { IsCommander: false } player && player.Get<Hangar>().FindFleet(member.Fleet.Id) is { } fleet)
        {
            Fleets.Disband(player, fleet);
            World.Module<Missions>().Changed(player);
        }
    }
}
