using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The calendar of events. A module that runs an event adds it to the world's <see cref="EventCalendar"/>.</summary>
public sealed class ActivityCenter : Module
{
    /// <summary>What can be done at any hour, with what it brings.</summary>
    private static readonly Dictionary<int, sbyte[]> AllDay = new()
    {
        [EventKind.Giants] = [GoodsSort.Exp, GoodsSort.Metal, GoodsSort.Particle],
        [EventKind.PlanetBattle] = [GoodsSort.LeagueGameMoney, GoodsSort.GameMoney],
        [EventKind.StargateBattle] = [GoodsSort.LeagueGameMoney, GoodsSort.GameMoney],
    };

    public recv_active_remind_type_list Handle(Player player, send_active_remind_type_list request)
    {
        var events = World.Get<EventCalendar>().Events;
        events.RemoveAll(entry => entry.end_time <= Clock.Now);
        var allDay = AllDay.Select(one => new proto_active_remind_type_info
        {
            type = one.Key, begin_time = Clock.TodayEnds - Calendar.Day, end_time = Clock.TodayEnds, open_week = [0, 1, 2, 3, 4, 5, 6],
            goods_list = Drop.Sum(one.Value.Select(sort => new Drop(sort, 0, 1))),
        });
        return new() { type_list = [.. events, .. allDay] };
    }
}

[Saved("calendar")]
public sealed class EventCalendar
{
    public List<proto_active_remind_type_info> Events { get; set; } = [];
}
