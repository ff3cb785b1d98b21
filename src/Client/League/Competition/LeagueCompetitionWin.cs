/*
 * Runs the competition window: three tabs under a shared header of scores and times, a waiting
 * screen, and a box for the final reward. Choosing a tab sends that tab's request, and requestData
 * routes each reply to the part it fills. The task list reply is the main one: getLeagueTaskList
 * sets the header, the countdowns and the tasks, and ends with ShowPhase. ShowPhase picks the
 * visible box from two pieces of state, isWaiting and whether endRewardBox is active. OnCreate
 * must build the poll and the tabs before OnStart chooses the first tab.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// The leagues' competition: tasks that score for the league, the members' ranking, and the rewards that the league's score wins.
/// </summary>
public sealed partial class LeagueCompetitionWin : BaseUI, IServerWindow
{
    private const int TaskTab = 0, RewardTab = 2;
    /// <summary>
    /// Compared with the league's score before any cap: 1999 leaves the reward button disabled,
    /// 2000 enables it.
    /// </summary>
    private const int LeastForRewardButton = 2000;

    /// <summary>
    /// Indexed by tab, so the order must match typeBts, the Pages set in OnCreate and the tab
    /// constants: 0 tasks, 1 scores, 2 rewards.
    /// </summary>
    private static readonly ushort[] TabRequests =
        [send_get_user_guild_task_list.Id, send_get_user_score_list.Id, send_get_guild_task_reward.Id];

    [Child("AnchorCenter/typeBt{1..3}")] private readonly Button[] typeBts = null!;
    [Child("AnchorCenter/mainBox")] private readonly Node mainBox = null!;
    [Child("AnchorCenter/mainBox/timeLab")] private readonly Countdown timeLab = null!;
    [Child("AnchorCenter/mainBox/myScoreLab")] private readonly Label myScoreLab = null!;
    [Child("AnchorCenter/mainBox/myScoreBar")] private readonly ProgressBar myScoreBar = null!;
    [Child("AnchorCenter/mainBox/leagueNameLab")] private readonly Label leagueNameLab = null!;
    [Child("AnchorCenter/mainBox/leagueIcon")] private readonly Sprite leagueIcon = null!;
    [Child("AnchorCenter/mainBox/leagueScoreLab")] private readonly Label leagueScoreLab = null!;
    [Child("AnchorCenter/mainBox/leagueScoreBar")] private readonly ProgressBar leagueScoreBar = null!;
    [Child("AnchorCenter/mainBox/boxImg")] private readonly Sprite boxImg = null!;
    [Child("AnchorCenter/mainBox/rewardBt")] private readonly Button rewardBt = null!;
    [Child("AnchorCenter/mainBox/taskPage")] private readonly Node taskPage = null!;
    [Child("AnchorCenter/mainBox/rankBox")] private readonly Node rankBox = null!;
    [Child("AnchorCenter/mainBox/rankBox/rankListGridBox/rankList")]
    private readonly Grid<ItemLeagueCompetitionWinRankList> rankList = null!;
    [Child("AnchorCenter/mainBox/rewardBox")] private readonly Node rewardBox = null!;
    [Child("AnchorCenter/mainBox/rewardBox/rewardListGridBox/rewardList")]
    private readonly Grid<ItemLeagueCompetitionWinRewardList> rewardList = null!;
    [Child("AnchorCenter/coolBox/timeLab")] private readonly Countdown coolTimeLab = null!;
    [Child("AnchorCenter/waitBox")] private readonly Node waitBox = null!;
    [Child("AnchorCenter/waitBox/timeLab")] private readonly Countdown waitTimeLab = null!;
    [Child("AnchorCenter/waitBox/waitBar")] private readonly ProgressBar waitBar = null!;
    [Child("AnchorCenter/endRewardBox")] private readonly Node endRewardBox = null!;
    [Child("AnchorCenter/endRewardBox/goodsList")] private readonly Grid<ItemGoods> endGoodsList = null!;
    [Child("AnchorCenter/endRewardBox/getBt")] private readonly Button getBt = null!;

    private Tabs tabs = null!;
    private Poll poll = null!;
    /// <summary>
    /// Set only by the task list reply. ShowPhase also reads it when a final reward arrives or is
    /// taken, so it keeps the last known answer between replies.
    /// </summary>
    private bool isWaiting;

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_user_guild_task_list reply:
                getLeagueTaskList(reply);
                break;
            case recv_ref_user_guild_task_info:
                // The task list is asked for whichever tab is open, because its reply also carries
                // the header. The open tab's own request follows, except on the task tab, where it
                // would be the same request twice.
                poll.Now();
                if (tabs.Index != TaskTab)
                {
                    Net.send(TabRequests[tabs.Index]);
                }

                break;
            case recv_ref_user_guild_task_list push:
                // Accepted tasks are kept from the rows and the pushed ones added behind them, so
                // a push that leaves the accepted task out does not bring the list back. The new
                // list is complete before ShowTasks refills the rows it was read from.
                ShowTasks([.. taskList.Rows.Select(row => row.dataVo).Where(task => task.is_accept), .. push.task_info_list]);
                break;
            // Matches a result of 0 only; the same message with another result falls through to
            // the last case and goes to getResult.
            case recv_cancel_guild_task { result: 0 }:
                performTaskBox.Node.Active = false;
                break;
            case recv_get_user_score_list reply:
                rankList.Fill(reply.score_list, (row, entry) => row.initData(entry), entry => entry.user_id);
                break;
            case recv_get_guild_task_reward reply:
                // Sorted by needed score before numbering, so the numbers rise with the score:
                // tiers that need 500, 100 and 300 become number 3, 1 and 2. The league's score
                // goes to each row as well.
                rewardList.Fill(
                    reply.reward_list.OrderBy(tier => tier.need_score).Index(),
                    (row, tier) => row.initData(tier.Item, tier.Index + 1, reply.guild_score),
                    tier => tier.Item.need_score);
                break;
            case recv_get_guild_task_end_goods_list push:
                getAllowGetRewardList(push);
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        poll = new Poll(this, () => Net.send(send_get_user_guild_task_list.Id));
        tabs = new Tabs(typeBts, index => Net.send(TabRequests[index])) { Pages = [taskPage, rankBox, rewardBox] };
        // Whichever of the three countdowns ends, the phase or the cooldown may have changed, so
        // the task list has to be asked for again.
        foreach (var time in new[] { timeLab, coolTimeLab, waitTimeLab })
        {
            time.Ended = poll.Again;
        }

        waitTimeLab.Bar = waitBar;
        rewardBt.Click = _ => tabs.Choose(RewardTab);
        getBt.Click = _ => sendGetRewardGoods();
        BindTasks();
    }

    protected override void OnStart()
    {
        base.OnStart();
        // Nothing is requested here directly; the first request comes from the tabs' callback when
        // the task tab is chosen.
        tabs.Choose(TaskTab);
    }

    protected override void OnDestroy()
    {
        Net.send(send_out_guild_task.Id);
        base.OnDestroy();
    }

    /// <summary>
    /// Caps the score for text and bar alike: 2300 with a most of 2000 is shown as 2000 of 2000
    /// with a full bar.
    /// </summary>
    private static void ShowScore(Label label, ProgressBar bar, int score, int most)
    {
        label.Text = Figures.OutOf(Math.Min(score, most), most);
        bar.Value = Ratio.Of(Math.Min(score, most), most);
    }

    private void getLeagueTaskList(recv_get_user_guild_task_list reply)
    {
        var league = Common.userVo.short_guild_info;
        // A start that is still ahead means waiting. The two countdowns exclude each other: while
        // waiting, waitTimeLab gets the start and timeLab gets 0, and afterwards timeLab gets the
        // end and waitTimeLab gets 0.
        isWaiting = reply.begin_time > Common.userVo.system_time;
        waitTimeLab.Until(isWaiting ? reply.begin_time : 0, reply.next_need_time);
        timeLab.Until(isWaiting ? 0 : reply.end_time);
        // One test greys the accept button and shows the cooldown box, which is the parent of the
        // countdown's label.
        acceptBt.Grey = coolTimeLab.Node.Parent!.Active = reply.cool_time > 0;
        // cool_time is a span and not a moment like begin_time, so the clock is added for Until:
        // 30 left at a clock of 1000 gives 1030.
        coolTimeLab.Until(reply.cool_time > 0 ? Common.userVo.system_time + reply.cool_time : 0);
        leagueIcon.PictureName = $"league{league.guild_icon_id}";
        leagueNameLab.Text = league.guild_name;
        ShowScore(myScoreLab, myScoreBar, reply.my_score, reply.my_max_score);
        ShowScore(leagueScoreLab, leagueScoreBar, reply.guild_score, reply.guild_max_score);
        // Whole division of the capped score gives the picture's number, and it is at least 1.
        // With 1000 points per prize and a maximum of 5000, a score of 400 gives 1, 2700 gives 2
        // and 6200 gives 5.
        boxImg.PictureName = $"BoxIcon{Math.Max(1, Math.Min(reply.guild_score, reply.guild_max_score) / LeagueRules.PointsPerPrize)}";
        rewardBt.Disabled = reply.guild_score < LeastForRewardButton;
        ShowTasks(reply.task_list);
        ShowPhase();
    }

    private void getAllowGetRewardList(recv_get_guild_task_end_goods_list push)
    {
        // Has to be active before ShowPhase runs, because the box's own visibility is the flag for
        // a waiting reward.
        endRewardBox.Active = true;
        endGoodsList.Fill(push.goods_list);
        ShowPhase();
    }

    private void sendGetRewardGoods()
    {
        Net.send(send_receive_guild_goods.Id);
        // Hidden without waiting for a reply, so ShowPhase goes back to the competition or the
        // waiting screen at once.
        endRewardBox.Active = false;
        ShowPhase();
    }

    /// <summary>A reward that waits comes before all else; without one the competition either runs or is waited for.</summary>
    private void ShowPhase()
    {
        // With the reward box open, both this and waitBox are off; otherwise isWaiting turns on
        // exactly one of them.
        mainBox.Active = !isWaiting && !endRewardBox.Active;
        waitBox.Active = isWaiting && !endRewardBox.Active;
        // The range skips the first button, so the task tab stays enabled as the one to fall back
        // to.
        Array.ForEach(typeBts[1..], button => button.Disabled = !mainBox.Active);
        // Choosing the task tab also requests the task list, whose reply leads back here. The
        // index test ends that circle, since the second time the task tab is already chosen.
        if (!mainBox.Active && tabs.Index != TaskTab)
        {
            tabs.Choose(TaskTab);
        }
    }
}
