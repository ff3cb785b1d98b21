using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Which events of the calendar the player may enter, and which of them the overlay counts down.</summary>
internal static class EventGate
{
    /// <summary>The event that the overlay shows: of those that run and whose feature is open, the shortest.</summary>
    public static proto_active_remind_type_info? Shown => Common.activeList
        .Where(entry => entry.fun_id != 0 && ItemActiveCenterList.IsRunning(entry) && IncClass.isOpen(entry.fun_id))
        .MinBy(entry => (entry.end_time - entry.begin_time, entry.begin_time));

    /// <summary>What the player lacks for an event, whether it runs or not; null if nothing.</summary>
    public static string? Missing(proto_active_remind_type_info entry) =>
        entry.type == EventKind.Giants && IncClass.isBehindGate() ? IncClass.Inter(Say.BeyondTheGate)
        : FeatureOf(entry) is > 0 and var feature && IncClass.whatOpens(feature) is { } closed ? closed
        : TakesLeague(entry) && Common.userVo.short_guild_info.guild_id == 0 ? IncClass.Inter(Say.JoinLeagueFirst)
        : null;

    public static bool TakesLeague(proto_active_remind_type_info entry) =>
        entry.type is EventKind.Convoy or (>= EventKind.LeagueContest and <= EventKind.LeagueWar) or EventKind.LeagueBase;

    private static int FeatureOf(proto_active_remind_type_info entry) => entry.type switch
    {
        EventKind.Giants or EventKind.Comets => FunId.isOpenWorldMap,
        EventKind.Convoy or EventKind.PlanetBattle or EventKind.StargateBattle => FunId.isOpenLeague,
        _ => entry.fun_id,
    };
}
