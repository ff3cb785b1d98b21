using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The commanders in team raids: they open rooms, ask players in, fill the players' rooms, get ready and start.</summary>
public sealed class RoomMates : Module
{
    private const int SecondsBetweenSteps = 3, SecondsBetweenCalls = 12 * Calendar.Minute;

    /// <summary>After this time a room that no player has entered is gone.</summary>
    private const int RoomSeconds = 10 * Calendar.Minute;

    /// <summary>Drawn from the closest in power: from several, so that the faces change.</summary>
    private const int Candidates = 8;

    /// <summary>The rooms whose next step is planned.</summary>
    private readonly HashSet<long> watched = [];

    private Rooms Rooms => World.Module<Rooms>();

    public override void Start()
    {
        Rooms.All.Where(room => !room.HasBegun && Rooms.HasPlayers(room)).ToList().ForEach(Watch);
        Clock.Every(SecondsBetweenCalls, () => World.Online.ToList().ForEach(AskIn));
    }

    /// <summary>The commanders look at a room in a moment, and go on for as long as they find something to do.</summary>
    internal void Watch(Room room)
    {
        if (watched.Add(room.Id))
        {
            Clock.After(SecondsBetweenSteps, () =>
            {
                watched.Remove(room.Id);
                Step(room);
            });
        }
    }

    /// <summary>Sees to it that the hall has a room for each difficulty, and two for those that the player can fly.</summary>
    internal void OpenRooms(ITeamRaid kind, Player player)
    {
        CloseOldRooms();
        foreach (var raid in fb_config.OfKind(kind.Kind).Where(_ => World.Calendar.Next(kind.Hours).IsOpen))
        {
            var wanted = FleetFor(player, raid) is null ? 1 : 2;
            for (var open = Rooms.All.Count(room => room.RaidId == raid.Id && !Rooms.HasPlayers(room)); open < wanted; open++)
            {
                OpenRoom(raid, World.Commanders, player);
            }
        }
    }

    internal bool TryJoin(Room room, Player commander)
    {
        var idle = Rooms.Of(commander);
        if (Rooms.IsFull(room) || (idle is not null && Rooms.HasPlayers(idle)) || FleetFor(commander, room.Raid) is not { } fleet)
        {
            return false;
        }

        if (idle is not null)
        {
            Rooms.Close(idle);
        }

        Rooms.Seat(room, commander, fleet);
        return true;
    }

    /// <summary>A friend or somebody of the league invites a player who has rewards to win; without one, a stranger calls.</summary>
    internal void AskIn(Player player)
    {
        if (!Features.Has(player, FunId.isOpenRaidTeam) || Rooms.Of(player) is not null || player.Get<RewardedRuns>().Left == 0)
        {
            return;
        }

        CloseOldRooms();
        var invitations = World.Module<RoomInvitations>();
        var raids = World.Module<TeamRaids>().Kinds.Where(kind => World.Calendar.Next(kind.Hours).IsOpen)
            .Select(kind => fb_config.OfKind(kind.Kind).LastOrDefault(raid => FleetFor(player, raid) is not null)).OfType<fb_config>()
            .ToList();
        if (raids.Count == 0)
        {
            return;
        }

        var chosen = raids[World.Random.Next(raids.Count)];
        var known = invitations.FriendsOf(player).Union(invitations.LeagueOf(player))
            .Where(other => other.IsCommander && World.Module<Commanders>().SecondsAway(other) == 0);
        if (OpenRoom(chosen, known, player) is { } room)
        {
            invitations.Invite(World.Find(room.Host.Id)!, player, room);
        }
        else if (OpenRoom(chosen, World.Commanders, player) is { } strangers)
        {
            invitations.Call(strangers);
        }
    }

    /// <summary>The five strongest ships that may take part, if there are five.</summary>
    private static Fleet? FleetFor(Player player, fb_config raid) =>
        Fleets.Strongest(
            player, captain => raid.AllowsRank(player.Get<Hangar>().ShipOf(captain)!.Design.Rank)) is { Captains.Count: Fleet.Size } fleet
            ? fleet : null;

    private void CloseOldRooms() =>
        Rooms.All.FindAll(room => room.Made + RoomSeconds < Clock.Now && !room.HasBegun && !Rooms.HasPlayers(room)).ForEach(Rooms.Close);

    /// <summary>Coins are shared by score, so a mate should not outshine the ships that the player can bring.</summary>
    private Player? Draw(IEnumerable<Player> commanders, fb_config raid, Player near)
    {
        var power = Fleets.WholePowerOf(near, FleetFor(near, raid) ?? Fleets.Strongest(near));
        var fit = commanders.OrderBy(other => Math.Abs(other.Info.fire_power - power))
            .Where(other => Rooms.Of(other) is null && FleetFor(other, raid) is not null).Take(Candidates).ToList();
        return fit.Count == 0 ? null : fit[World.Random.Next(fit.Count)];
    }

    private Room? OpenRoom(fb_config raid, IEnumerable<Player> hosts, Player near)
    {
        if (Draw(hosts, raid, near) is not { } host)
        {
            return null;
        }

        var room = Rooms.Open(host, raid, FleetFor(host, raid)!);
        for (var mates = World.Random.Next(World.Module<TeamRaids>().Of(raid).MostMembers - 1); mates > 0; mates--)
        {
            Recruit(room, near);
        }

        room.Members.ForEach(member => member.IsReady = member != room.Host);
        return room;
    }

    private bool Recruit(Room room, Player near)
    {
        // No two faces of a team are the same.
        var faces = Rooms.PlayersIn(room).Select(member => member.Info.user_pic).ToHashSet();
        var welcome = World.Commanders.Where(other => !room.Kicked.Contains(other.Id) && TeamRaidState.ScoreOf(other) >= room.NeededScore
            && !faces.Contains(other.Info.user_pic));
        return !Rooms.IsFull(room) && Draw(welcome, room.Raid, near) is { } mate && TryJoin(room, mate);
    }

    /// <summary>Those who came before get ready, and one more comes. When all is done, a commander who is the host starts.</summary>
    private void Step(Room room)
    {
        if (room.HasBegun || Rooms.PlayersIn(room).FirstOrDefault(member => !member.IsCommander) is not { } player)
        {
            return;
        }

        var late = room.Members.FindAll(member => member != room.Host && !member.IsReady && World.Find(member.Id)!.IsCommander);
        if (late.Count > 0)
        {
            late.ForEach(member => member.IsReady = true);
            var phrases = talk_config.On(TalkCue.RaidRoom);
            phrases.AddRange(room.Raid.Fb_Type_Id == RaidKind.Invasion ? talk_config.On(TalkCue.InvasionRoom) : []);
            var phrase = phrases[(int)((room.Id + late[0].Seat) % phrases.Count)];
            World.Module<RoomChat>()
                .Handle(World.Find(late[0].Id)!, new send_send_index_chat_info { room_id = room.Id, content = phrase.In(player.Language) });
            Rooms.Changed(room);
        }

        var hasGrown = (room.Code == 0 || room.CallEnds > Clock.Now) && Recruit(room, player);
        if (late.Count == 0 && !hasGrown && World.Find(room.Host.Id)!.IsCommander)
        {
            World.Try(() => World.Module<TeamRaids>().Begin(room));
        }
    }
}
