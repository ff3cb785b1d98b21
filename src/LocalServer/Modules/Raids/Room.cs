using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>A module that plays a kind of team raid. The hall lists the kinds that have one.</summary>
public interface ITeamRaid
{
    /// <summary>A <see cref="RaidKind"/>.</summary>
    sbyte Kind { get; }

    OpeningHours Hours { get; }

    int MostMembers { get; }

    /// <summary>Takes over a room whose members all have a fleet, until it calls <see cref="TeamRaids.End"/>.</summary>
    /// <returns>What clients enter: the id of the battle or of the board, above 0.</returns>
    long Begin(Room room);
}

/// <summary>A team, from its gathering to the end of its raid.</summary>
public sealed class Room
{
    public const int HostSeat = 1, LeastMembers = 2;

    public long Id { get; set; }

    public int RaidId { get; set; }

    /// <summary>0 while it is open to all.</summary>
    public int Code { get; set; }

    public int NeededScore { get; set; }

    public List<RoomMember> Members { get; set; } = [];

    /// <summary>The players whom the host has sent away. Only an invitation lets them in again.</summary>
    public HashSet<long> Kicked { get; set; } = [];

    public int Made { get; set; }

    /// <summary>The time until which its call for players is out, which carries its code.</summary>
    public int CallEnds { get; set; }

    /// <summary>What <see cref="ITeamRaid.Begin"/> has returned; 0 while the team gathers.</summary>
    public long ToolId { get; set; }

    public int Began { get; set; }

    internal fb_config Raid => fb_config.GetObj(RaidId);

    internal bool HasBegun => ToolId > 0;

    internal RoomMember Host => Members.Find(member => member.Seat == HostSeat)!;

    internal RoomMember? Find(long player) => Members.Find(member => member.Id == player);
}

public sealed class RoomMember
{
    /// <summary>The player or commander.</summary>
    public long Id { get; set; }

    /// <summary>The member's seat, from 1, which is the host's.</summary>
    public int Seat { get; set; }

    public bool IsReady { get; set; }

    /// <summary>Has closed the room's window, and left the fleet there.</summary>
    public bool IsAway { get; set; }

    /// <summary>Had no rewarded run left on the day on which the raid began.</summary>
    public bool IsUnpaid { get; set; }

    /// <summary>Without captains until the member has chosen them. A player's are busy meanwhile, a commander's are not.</summary>
    public Fleet Fleet { get; set; } = new();
}

[Saved("rooms")]
internal sealed class RoomBook
{
    public List<Room> Rooms { get; set; } = [];

    public long LastId { get; set; }
}

/// <summary>What team raids remember of a player.</summary>
[Saved("team-raids")]
internal sealed class TeamRaidState
{
    /// <summary>Grows with every step that the player's teams reach. Hosts may ask for some.</summary>
    public int Score { get; set; }

    public bool HearsCalls { get; set; } = true;

    public bool HearsFriends { get; set; } = true;

    public bool HearsLeague { get; set; } = true;

    /// <summary>The raids of which the player wants no calls and invitations.</summary>
    public HashSet<int> Muted { get; set; } = [];

    /// <summary>The room of the last raid, and how it ended.</summary>
    public long LastRoom { get; set; }

    public recv_get_index_fb_over_info? LastResult { get; set; }

    /// <summary>The player was not in the game when it ended.</summary>
    public bool IsResultUntold { get; set; }

    /// <summary>Commanders have a past of their own.</summary>
    public static short ScoreOf(Player player) => (short)(player.IsCommander ? player.Id * 7 % 90 : player.Get<TeamRaidState>().Score);
}

[Saved("rewarded-runs")]
internal sealed class RewardedRuns : DailyState
{
    public int Left { get; set; } = 3;
}
