/*
 * Shows an event as locked, running or yet to come, with a countdown to its next change. initData
 * draws this state once; when the countdown ends, the changed callback is left to have the row
 * filled again.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>An event of the calendar, with the time until it begins or ends.</summary>
public sealed class ItemActiveCenterList : Component
{
    [Child("activeImg")] private readonly Sprite activeImg = null!;
    [Child("activeName")] private readonly Label activeName = null!;
    [Child("stateLab")] private readonly Label stateLab = null!;
    [Child("activeTimeLab")] private readonly Countdown activeTimeLab = null!;

    public proto_active_remind_type_info dataVo { get; private set; } = new();

    public bool _isStart => IsRunning(dataVo);

    /// <summary>
    /// The begin counts as running and the end does not: an event from 100 to 200 runs from 100 to
    /// 199.
    /// </summary>
    public static bool IsRunning(proto_active_remind_type_info entry) =>
        entry.begin_time <= Common.userVo.system_time && Common.userVo.system_time < entry.end_time;

    /// <param name="changed">Called when the event begins or ends.</param>
    public void initData(proto_active_remind_type_info entry, Action changed)
    {
        dataVo = entry;
        var (kind, isRunning) = (active_remind_type_config.GetObj(entry.type), _isStart);
        activeImg.PictureName = kind.Pic;
        activeName.Text = kind.Name;
        var mayEnter = EventGate.Missing(entry) is null;
        // Locked outranks the time, so a running event that the player may not enter is red too.
        stateLab.Text = IncClass.Inter(!mayEnter ? Say.Locked : isRunning ? Say.OpenNow : Say.NotOpenYet);
        stateLab.Colour = mayEnter && isRunning ? ColorType.GreenColor : ColorType.RedColor;
        activeTimeLab.Node.Get<Label>()!.Colour = mayEnter && isRunning ? ColorType.GreenColor : ColorType.NoColor;
        activeTimeLab.Write = left => IncClass.Inter(isRunning ? Say.EndsIn : Say.ActivityOpensIn, IncClass.secondToTime(left));
        activeTimeLab.Ended = changed;
        // Counts to the end, or to a begin still ahead; an event already over gets 0.
        activeTimeLab.Until(isRunning ? entry.end_time : entry.begin_time > Common.userVo.system_time ? entry.begin_time : 0);
    }
}
