/*
 * Draws the rows for timed tasks from the record that InteriorWin hands to initData. ErrandRow
 * holds what the city and league rows share: the open, running and finished states, the countdown
 * and the two buttons. Its subclasses call the base initData first and then add their own pictures
 * and rewards. OnCreate wires handlers that read dataVo when they fire, so a row can be given
 * another task. Clicks and the end of the countdown go back to InteriorWin, which keeps the list
 * and redraws the rows.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A task that only takes time: it is started, counts up by itself, and is claimed.</summary>
public abstract class ErrandRow : Component
{
    [Child("extraRewardImg")] protected readonly Node extraRewardImg = null!;
    [Child("taskNameLab")] protected readonly Label taskNameLab = null!;
    [Child("needNumLab")] protected readonly Label needNumLab = null!;
    [Child("taskBarImg")] protected readonly ProgressBar taskBarImg = null!;
    [Child("taskBarImg/countDownNumLab")] protected readonly Countdown countDownNumLab = null!;
    [Child("startTaskBt")] protected readonly Button startTaskBt = null!;
    [Child("getRewardBt")] protected readonly Button getRewardBt = null!;

    public proto_task_info dataVo { get; private set; } = new();

    public task_config taskConfigVo => task_config.GetObj(dataVo.task_id);

    /// <summary>
    /// A finished task holds its line until it is claimed; with now_num 0 and is_finish false it is
    /// still open.
    /// </summary>
    public static bool TakesLine(proto_task_info task) => task.now_num > 0 || task.is_finish;

    /// <summary>The amount of one sort of goods in a task's reward.</summary>
    public static string Amount(proto_task_info task, sbyte sort, string none) =>
        task.goods_list.FindLast(goods => goods.goods_sort_id == sort) is { } found ? Figures.Whole(found.num) : none;

    public virtual void initData(proto_task_info task, bool hasFreeLine)
    {
        dataVo = task;
        taskNameLab.Text = IncClass.rankColor(taskConfigVo.StrTitle, task.rank);
        needNumLab.Text = IncClass.secondToTime2(task.need_num);
        needNumLab.Node.Active = !TakesLine(task);
        startTaskBt.Node.Active = hasFreeLine && !TakesLine(task);
        getRewardBt.Node.Active = task.is_finish;
        taskBarImg.Node.Active = TakesLine(task) && !task.is_finish;
        if (taskBarImg.Node.Active)
        {
            // A second more, so that the server agrees that it is done.
            countDownNumLab.For(task.need_num - task.now_num + 1, task.need_num);
        }
    }

    protected override void OnCreate()
    {
        countDownNumLab.Write = IncClass.secondToTime2;
        countDownNumLab.Bar = taskBarImg;
        // Reverses the sum in initData: with need_num 600, now_num 1 gives 600 seconds left, and
        // 600 left gives now_num 1 again. The lower bound of 1 keeps TakesLine true while the task
        // runs; the upper one stops 0 left from giving 601.
        countDownNumLab.Tick = left => dataVo.now_num = Math.Clamp(dataVo.need_num - left + 1, 1, dataVo.need_num);
        countDownNumLab.Ended = () => InteriorWin.Instance?.Finish(dataVo);
        startTaskBt.Click = _ => InteriorWin.Instance?.goTask(dataVo);
        getRewardBt.Click = _ => InteriorWin.Instance?.rewardGift(dataVo);
    }
}

/// <summary>A task of the city.</summary>
public sealed class ItemInteriorWinInteriorTaskList : ErrandRow
{
    private const int PlainRewards = 3;

    [Child("rankImg")] private readonly Sprite rankImg = null!;

    public override void initData(proto_task_info task, bool hasFreeLine)
    {
        base.initData(task, hasFreeLine);
        rankImg.PictureName = $"TaskRank{task.rank}";
        // Up to three entries without a goods_id count as plain; a fourth entry, or one with a
        // goods_id, shows the extra mark.
        extraRewardImg.Active = task.goods_list.Count > PlainRewards || task.goods_list.Exists(goods => goods.goods_id != 0);
    }
}

/// <summary>A task of the league, as a card with its reward.</summary>
public sealed class ItemInteriorWinLeagueTaskList : ErrandRow
{
    private const int Pictures = 5;

    [Child("bg")] private readonly Sprite bg = null!;
    [Child("gameMoneyNumLab")] private readonly Label gameMoneyNumLab = null!;
    [Child("leagueMoneyNumLab")] private readonly Label leagueMoneyNumLab = null!;
    [Child("leagueHonorNumLab")] private readonly Label leagueHonorNumLab = null!;

    public override void initData(proto_task_info task, bool hasFreeLine)
    {
        base.initData(task, hasFreeLine);
        // The remainder picks one of five pictures, counted from 1: task 12 gets LeagueTask3, task
        // 10 gets LeagueTask1.
        bg.PictureName = $"LeagueTask{(task.task_id % Pictures) + 1}";
        // Amount takes the last entry of a sort and does not add entries up; a missing sort shows
        // as 0.
        gameMoneyNumLab.Text = Amount(task, GoodsSort.GameMoney, "0");
        leagueMoneyNumLab.Text = Amount(task, GoodsSort.LeagueGameMoney, "0");
        leagueHonorNumLab.Text = Amount(task, GoodsSort.LeagueHonor, "0");
        extraRewardImg.Active = task.goods_list.Exists(
            goods => goods.goods_sort_id is not (GoodsSort.GameMoney or GoodsSort.LeagueGameMoney or GoodsSort.LeagueHonor));
    }
}
