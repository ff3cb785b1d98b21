/*
 * Answers the client's request for the list of events. The fixed table is joined with two raids
 * whose hours are asked of their modules on each request, the league base is dropped where it does
 * not apply, and RecordOf turns each remaining event into a protocol record. For an event with
 * hours the calendar supplies the opening; one without them spans today.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The calendar of events: what has opening hours, and what can be done at any hour.</summary>
public sealed class ActivityCenter : Module
{
    /// <summary>
    /// Rows without hours are open all day and have no feature. The two raids are missing here
    /// because their hours come from module instances, which a static field cannot reach.
    /// </summary>
    private static readonly Event[] Events =
    [
        new(EventKind.Giants, [GoodsSort.Exp, GoodsSort.Metal]),
        new(EventKind.Convoy, [GoodsSort.GameMoney, GoodsSort.LeagueHonor, GoodsSort.LeagueGameMoney]),
        new(EventKind.PlanetBattle, [GoodsSort.Metal, GoodsSort.Particle]),
        new(EventKind.StargateBattle, [GoodsSort.GameMoney]),
        new(EventKind.Comets, [GoodsSort.Metal, GoodsSort.Particle], Comets.Hours, FunId.isOpenMineBattle),
        new(EventKind.LeagueWar, [GoodsSort.GameMoney, GoodsSort.Metal, GoodsSort.Particle], Rallies.WarHours, FunId.isOpenRally),
        new(EventKind.LeagueContest, [GoodsSort.GameMoney, GoodsSort.Money], LeagueCompetition.Hours, FunId.isOpenLeagueTask),
        new(EventKind.FortBattle, [GoodsSort.LeagueHonor, GoodsSort.Money, GoodsSort.Metal], BaseBattles.Hours, FunId.isOpenBaseBattle),
        new(EventKind.LeagueBase, [GoodsSort.LeagueHonor, GoodsSort.Money, GoodsSort.Metal], LeagueBases.Hours, FunId.isOpenBaseBattle),
        new(EventKind.HonourArena, [GoodsSort.ArenaMoney, GoodsSort.Money], ArenaMatches.HonorHours, FunId.isOpenRealTimeArena),
    ];

    public recv_active_remind_type_list Handle(Player player, send_active_remind_type_list request)
    {
        // False for a player without a league, too, so that he is not shown the league base.
        var hasBaseHours = World.Module<Leagues>().Of(player) is { } league && World.Module<LeagueBases>().KeepsHours(league);
        Event[] raids =
        [
            new(EventKind.Invasion, [GoodsSort.RaidMoney], World.Module<Invasions>().Hours, FunId.isOpenRaidTeam),
            new(EventKind.MysteryBoard, [GoodsSort.RaidMoney], World.Module<MysteryBoards>().Hours, FunId.isOpenRaidTeam),
        ];
        return new()
        {
            type_list = [.. Events.Concat(raids).Where(one => one.Kind != EventKind.LeagueBase || hasBaseHours).Select(RecordOf)],
        };
    }

    /// <summary>The first two openings of a day show the rhythm: "00:15, 01:15, …".</summary>
    private static string TimesOf(OpeningHours hours)
    {
        // The remainder finds the first opening after midnight. If Offset and ShownAhead add up to
        // 4500 and Every is 3600, first is 900, which gives "00:15, 01:15, …".
        var first = (hours.Offset + WorldClock.ShownAhead) % hours.Every;
        return $@"{TimeSpan.FromSeconds(first):hh\:mm}, {TimeSpan.FromSeconds(first + hours.Every):hh\:mm}, …";
    }

    private proto_active_remind_type_info RecordOf(Event one)
    {
        var opening = one.Hours is null ? new(0, Clock.TodayBegan, Clock.TodayEnds, IsOpen: true) : World.Calendar.Next(one.Hours);
        // The goods have id 0 and amount 1: they show which sorts an event brings, not how much.
        return new()
        {
            type = one.Kind, fun_id = (short)one.Feature, begin_time = opening.Begins, end_time = opening.Ends,
            open_week = [0, 1, 2, 3, 4, 5, 6], open_begin_time = one.Hours is null ? "" : TimesOf(one.Hours),
            goods_list = Drop.Sum(one.Brings.Select(sort => new Drop(sort, 0, 1))),
        };
    }

    /// <param name="Hours">None for what is open all day.</param>
    /// <param name="Feature">With one, the overlay's button shows the event while it runs.</param>
    private sealed record Event(int Kind, sbyte[] Brings, OpeningHours? Hours = null, int Feature = 0);
}
