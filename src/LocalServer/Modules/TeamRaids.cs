using Voidrim.Protocol;

namespace Voidrim.LocalServer;

public sealed class TeamRaids : Module
{
    private const int Day = 24 * 3600;
    private const int Begins = 12 * 3600;
    private const int Ends = 22 * 3600;

    /// <summary>Team raids are open every afternoon; after the end the client is told of the next day's.</summary>
    public recv_ref_index_room Handle(Player player, send_ref_index_room request)
    {
        var day = Clock.Now / Day * Day;
        day += Clock.Now - day >= Ends ? Day : 0;
        return new() { fb_begin_time = day + Begins, fb_end_time = day + Ends };
    }
}
