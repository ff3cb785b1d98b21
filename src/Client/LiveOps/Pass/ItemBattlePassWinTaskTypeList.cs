/*
 * Shows one week of the pass as a button that is open or locked, decided in initData by comparing
 * the week's beginning with userVo.system_time. A locked week runs a countdown on its label and
 * answers a click with the time left. When the countdown ends, only the opened callback runs;
 * _isOpen stays false until initData is called again.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A week of the pass. One that is ahead counts down to its beginning.</summary>
public sealed class ItemBattlePassWinTaskTypeList : Component, IChoosable
{
    private const int Week = 7 * 24 * 3600;

    [Child("typeLab")] private readonly Label typeLab = null!;
    [Child("redPoint")] private readonly Node redPoint = null!;

    public proto_war_order_task_info dataVo { get; private set; } = new();

    public bool _isOpen { get; private set; }

    public static bool HasReward(proto_war_order_task_info week) => week.task_list.Exists(task => task.IsClaimable());

    public void initData(proto_war_order_task_info week, int openTime, Action opened)
    {
        // In seconds. open_week counts from 1, so week 1 begins at openTime itself and week 3 at
        // openTime + 2 * 604800.
        var begins = openTime + ((week.open_week - 1) * Week);
        dataVo = week;
        _isOpen = begins <= Common.userVo.system_time;
        typeLab.Text = IncClass.Inter(Say.PassWeek, week.open_week);
        if (!_isOpen)
        {
            var timer = typeLab.Node.GetOrAdd<Countdown>();
            typeLab.Colour = ColorType.BlueColor;
            timer.Ended = opened;
            timer.Write = left => IncClass.Inter(Say.PassWeekLocked, week.open_week, IncClass.secondToDayTime(left));
            timer.Until(begins);
            Node.Get<Button>()!.Click = _ =>
                IncClass.tipTextWin(IncClass.Inter(Say.PassWeekOpensIn, week.open_week, IncClass.secondToDayTime(timer.Left)));
        }
    }

    public void choose(bool isChosen) => Node.Get<Button>()!.PictureName = isChosen ? "TaskTypeBt_1" : "TaskTypeBt_0";

    /// <summary>
    /// A locked week shows no dot, even if it holds a claimable task.
    /// </summary>
    public void refreshRedPoint() => redPoint.Active = _isOpen && HasReward(dataVo);
}
