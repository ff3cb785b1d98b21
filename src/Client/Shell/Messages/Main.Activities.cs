using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The calendar of activities, and the button that shows what is going on.</summary>
public sealed partial class Main
{
    /// <summary>A calendar that is empty or has an entry that is over is asked for again after so long.</summary>
    private const double CalendarDelay = 10;

    private void refreshActiveCenter()
    {
        if (Common.userId > 0 && (Common.activeList.Count == 0 || Common.activeList.Exists(IsOver))
            && !IsPending(refreshActiveCenterTimer))
        {
            Later(CalendarDelay, refreshActiveCenterTimer);
        }

        if (SysWin.Instance is not { } overlay)
        {
            return;
        }

        if (EventGate.Shown is not { } running)
        {
            overlay.showActivity(IncClass.Inter(Say.NoEventsNow), "activeCenterBg0", null);
            return;
        }

        var type = active_remind_type_config.GetObj(running.type);
        overlay.showActivity(type.Name, type.Pic, running.end_time - Common.userVo.system_time);
    }

    private static bool IsOver(proto_active_remind_type_info entry) => entry.end_time < Common.userVo.system_time;

    private void refreshActiveCenterTimer() => Net.send(send_active_remind_type_list.Id);
}
