using Voidrim.Protocol;

namespace Voidrim.LocalServer;

public sealed class TeamRaids : Module
{
    private const int Begins = 12 * 3600;
    private const int Ends = 22 * 3600;

    /// <summary>Team raids are open every afternoon; after the end the client is told of the next day's.</summary>
    public recv_ref_index_room Handle(Player player, send_ref_index_room request)
    {
        var day = Clock.Now < Clock.TodayBegan + Ends ? Clock.TodayBegan : Clock.TodayEnds;
        return new() { fb_begin_time = day + Begins, fb_end_time = day + Ends };
    }

    /// <summary>There are no rooms yet, so the player is in none.</summary>
    public recv_get_room_id Handle(Player player, send_get_room_id request) => new();
}
