using Voidrim.Protocol;

namespace Voidrim.LocalServer;

/// <summary>The calendar of events. A module that runs an event adds it to the world's <see cref="EventCalendar"/>.</summary>
public sealed class ActivityCenter : Module
{
    public recv_active_remind_type_list Handle(Player player, send_active_remind_type_list request)
    {
        var events = World.Get<EventCalendar>().Events;
        events.RemoveAll(entry => entry.end_time <= Clock.Now);
        return new() { type_list = events };
    }
}

[Saved("calendar")]
public sealed class EventCalendar
{
    public List<proto_active_remind_type_info> Events { get; set; } = [];
}
