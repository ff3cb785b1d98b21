/*
 * Runs an exam whose days open one by one, counted from the day the player first entered. Tasks of
 * an open day are claimed singly, and when all of them are, the day's own reward can be taken;
 * claiming the last outstanding day closes the feature. AssessmentState keeps only the first day
 * and what was claimed. RecordOf builds a day's record from that and the tables, and the lists,
 * red points and claims all work on such records.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// The exam of the first week. A day opens with each day of the calendar and never closes; all its tasks together earn a ship. With the
/// last ship the exam's button goes.
/// </summary>
public sealed class Assessment : Module
{
    /// <summary>
    /// Days are numbered from 1 to this, and RecordOf looks up the table row by that number.
    /// </summary>
    private static int Days => exam_config.GetList().Length;

    public override void OnFirstEnter(Player player) => player.Get<AssessmentState>().FirstDay = Clock.Today;

    /// <summary>
    /// Four days back makes today the fifth, so several days are open at once.
    /// </summary>
    public override void FillPlayground(Player player) => player.Get<AssessmentState>().FirstDay = Clock.Today - 4;

    public override void ShowRedPoints(Player player)
    {
        if (!player.IsCommander)
        {
            // Only open days count. A day whose ship is due has no task left to claim, so it
            // counts as one.
            var days = Enumerable.Range(1, DaysOpen(player)).Select(day => RecordOf(player, day));
            World.Module<RedPoints>()
                .Show(player, RedPointId.Exam, days.Sum(day => IsShipDue(day) ? 1 : day.task_list.Count(RecordRules.IsClaimable)));
        }
    }

    public override void OnNewDay(Player player)
    {
        // The client's list still has yesterday's max_day_num, so it is told to ask again.
        player.Refetch(send_get_task_day_type_list.Id);
        ShowRedPoints(player);
    }

    public override void OnDeed(Player player, Deed deed)
    {
        ShowRedPoints(player);
        var claimed = player.Get<AssessmentState>().TasksClaimed;
        // Tasks of days that are not open yet are included; only claimed ones are left out.
        Goals.Tell(player, deed, task_config.OfType(TaskType.StarRoad).Where(task => !claimed.Contains(task.Id)), () => ListOf(player));
    }

    public recv_get_task_day_type_list Handle(Player player, send_get_task_day_type_list request) => ListOf(player);

    public recv_receive_task_day Handle(Player player, send_receive_task_day request)
    {
        // Searched within the requested day, so a task of a later day cannot be claimed under the
        // number of an open one.
        var task = Require(player, request.day_num).task_list.Find(task => task.task_id == request.task_id);
        Goals.Claim(player, task, player.Get<AssessmentState>().TasksClaimed);
        ShowRedPoints(player);
        return new() { task_id = request.task_id, day_num = request.day_num };
    }

    public recv_receive_task_day_type Handle(Player player, send_receive_task_day_type request)
    {
        var day = Require(player, request.day_num);
        if (!IsShipDue(day))
        {
            throw new Refusal(day.is_receive ? Say.Claimed : Say.NotReachedYet);
        }

        Goals.Give(player, day.goods_list);
        // Has to precede IsPassed, which counts the claimed days, or the last claim would not
        // close the feature.
        player.Get<AssessmentState>().DaysClaimed.Add(day.day_num);
        if (IsPassed(player))
        {
            Features.Close(player, FunId.isOpenWeekSign);
        }

        ShowRedPoints(player);
        return new() { day_num = day.day_num, max_day_num = DaysOpen(player) };
    }

    internal static bool IsPassed(Player player) => !player.IsCommander && player.Get<AssessmentState>().DaysClaimed.Count == Days;

    /// <summary>
    /// Tasks must be claimed, not merely finished. A day without tasks would be due at once.
    /// </summary>
    private static bool IsShipDue(proto_task_day_type_info day) => !day.is_receive && day.task_list.TrueForAll(task => task.is_receive);

    private static proto_task_day_type_info RecordOf(Player player, int day)
    {
        var state = player.Get<AssessmentState>();
        return new()
        {
            day_num = day, is_receive = state.DaysClaimed.Contains(day), goods_list = Goals.GoodsOf(exam_config.GetObj(day).Goods),
            task_list =
            [
                .. from row in task_config.OfType(TaskType.StarRoad)
                   where row.Day_Num == day
                   select Goals.Claimable(player, row, state.TasksClaimed),
            ],
        };
    }

    /// <summary>
    /// With a first day of 100, day 100 gives 1 and day 102 gives 3. The limits keep one day open
    /// if the clock is behind the first day, and stop at the last.
    /// </summary>
    private int DaysOpen(Player player) => Math.Clamp(Clock.Today - player.Get<AssessmentState>().FirstDay + 1, 1, Days);

    /// <summary>
    /// Closed days are listed too; max_day_num tells the client how far it may go.
    /// </summary>
    private recv_get_task_day_type_list ListOf(Player player) => new()
    {
        max_day_num = DaysOpen(player), task_day_type_list = [.. Enumerable.Range(1, Days).Select(day => RecordOf(player, day))],
    };

    /// <summary>
    /// Both claims pass through here, so the range is checked before RecordOf looks for the day's
    /// row.
    /// </summary>
    private proto_task_day_type_info Require(Player player, int day) =>
        day >= 1 && day <= DaysOpen(player) ? RecordOf(player, day) : throw new Refusal(Say.DayOpensLater);
}

[Saved("assessment")]
internal sealed class AssessmentState
{
    /// <summary>As <see cref="WorldClock.Today"/> numbers it.</summary>
    public int FirstDay { get; set; }

    public HashSet<int> TasksClaimed { get; set; } = [];

    /// <summary>
    /// IsPassed compares its size with the number of days, so it may hold only numbers that Require
    /// has let through.
    /// </summary>
    public HashSet<int> DaysClaimed { get; set; } = [];
}
