/*
 * Shows the timed tasks of the chosen tab, starts and claims them, and sells new ones. Opening the
 * window, changing the tab or the end of the refresh countdown leads to AskForList; the reply
 * comes through requestData into board, and refreshData draws from there. The rows share their
 * task objects with board, so a countdown tick, a push or Finish changes the record in place.
 * OnCreate must have set tabs before _nowTaskType is read, since the type follows from the chosen
 * tab.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The timed tasks of the city and of the league.</summary>
public sealed class InteriorWin : BaseUI, IServerWindow
{
    private const string City = "interiorTaskBox", Reward = $"{City}/rewardBox";

    /// <summary>The width of a task's details, with the gap beside them.</summary>
    private const float DetailsWidth = 360;

    [Child("interiorTaskBt")] private readonly Button interiorTaskBt = null!;
    [Child("leagueTaskBt")] private readonly Button leagueTaskBt = null!;
    [Child("refreshTimeLab")] private readonly Countdown refreshTimeLab = null!;
    [Child("refreshBt")] private readonly Button refreshBt = null!;
    [Child(City)] private readonly Node interiorTaskBox = null!;
    [Child($"{City}/interiorListBox/interiorGridBox/interiorList")]
    private readonly Grid<ItemInteriorWinInteriorTaskList> interiorList = null!;
    [Child($"{City}/taskNumLab")] private readonly Label taskNumLab = null!;
    [Child($"{City}/missionNumLab")] private readonly Label missionNumLab = null!;
    [Child($"{City}/buyTaskBt")] private readonly Button buyTaskBt = null!;
    [Child(Reward)] private readonly Node rewardBox = null!;
    [Child($"{Reward}/sceneImg")] private readonly Sprite sceneImg = null!;
    [Child($"{Reward}/nameLab")] private readonly Label nameLab = null!;
    [Child($"{Reward}/metalNumLab")] private readonly Label metalNumLab = null!;
    [Child($"{Reward}/particleNumLab")] private readonly Label particleNumLab = null!;
    [Child($"{Reward}/gameMoneyNumLab")] private readonly Label gameMoneyNumLab = null!;
    [Child($"{Reward}/extraRewardImg/itemGoods")] private readonly ItemGoods extraGoods = null!;
    [Child($"{Reward}/extraRewardImg/nameLab")] private readonly Label extraNameLab = null!;
    [Child("leagueTaskBox")] private readonly Node leagueTaskBox = null!;
    [Child("leagueTaskBox/leagueListBox/leagueGridBox/leagueTaskList")]
    private readonly Grid<ItemInteriorWinLeagueTaskList> leagueTaskList = null!;

    private bool isSpread;
    private Tabs tabs = null!;
    private recv_get_build_task_list board = new();

    public static InteriorWin? Instance => Windows.Find<InteriorWin>();

    private sbyte _nowTaskType => tabs.Chosen == interiorTaskBt ? TaskType.Interior : TaskType.LeagueInterior;

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_build_task_list reply:
                getTaskList(reply);
                break;
            case recv_ref_build_task push:
                refreshTaskInfo(push);
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    public void goTask(proto_task_info task)
    {
        Net.send(new send_build_lib_begion_task { task_id = task.task_id });
        // The chosen row is found by its task in the city's list, which is not filled with league
        // tasks.
        interiorList.Choose(row => row.dataVo == task);
    }

    public void rewardGift(proto_task_info task)
    {
        Net.send(new send_build_lib_receive_goods { task_id = task.task_id });
        // The task leaves the board without waiting for a reply. That frees its line, so the
        // redraw may offer start buttons on other tasks.
        board.task_list.Remove(task);
        refreshData();
    }

    /// <summary>A task's time is over; the server is not asked.</summary>
    public void Finish(proto_task_info task)
    {
        // The row's task is the object held in board, so the redraw sees the change and offers the
        // reward. The task still takes a line until it is claimed.
        task.is_finish = true;
        refreshData();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        // The order of the buttons matters: MayOpen takes index 0 for the city and leaves it open
        // to players without a league. Pages is listed in the same order.
        tabs = new Tabs([interiorTaskBt, leagueTaskBt], _ => AskForList()) { Pages = [interiorTaskBox, leagueTaskBox], MayOpen = MayOpen };
        interiorList.Changed = showRewarInfo;
        interiorList.Details = rewardBox;
        interiorList.EmptyHint = interiorTaskBox.Find("noTaskTips");
        leagueTaskList.EmptyHint = leagueTaskBox.Find("noTaskTips");
        refreshTimeLab.Write = left => IncClass.Inter(Say.NewInteriorTasksIn, left > 0 ? IncClass.secondToTime(left) : Countdown.NoTime);
        refreshBt.Click = _ => sendRefreshTime();
        buyTaskBt.Click = _ => buyTaskNum();
    }

    protected override void OnStart()
    {
        base.OnStart();
        AskForList();
    }

    private static bool MayOpen(int tab)
    {
        var isAllowed = tab == 0 || Common.userVo.short_guild_info.guild_id > 0;
        if (!isAllowed)
        {
            IncClass.tipTextWin(Say.JoinLeagueForTasks);
        }

        return isAllowed;
    }

    private void AskForList() => Net.send(new send_get_build_task_list { task_type = _nowTaskType });

    /// <summary>A list that was on its way when the player changed the tab is dropped.</summary>
    private void getTaskList(recv_get_build_task_list reply)
    {
        // One task of the other type is enough to drop the reply. An empty list has no type to
        // test and is accepted.
        if (reply.task_list.Exists(task => task.task_type_id != _nowTaskType))
        {
            return;
        }

        board = reply;
        // The handler is replaced before the count starts, so one left by an earlier list can't
        // fire for this one. Without a time to wait for it is null, and a count of 0 does not lead
        // to request after request.
        refreshTimeLab.Ended = reply.ref_time > 0 ? AskForList : null;
        refreshTimeLab.For(Math.Max(0, reply.ref_time));
        refreshData();
    }

    private void refreshTaskInfo(recv_ref_build_task push)
    {
        foreach (var news in push.task_list)
        {
            // Matches by task_id and changes the known record, so the rows keep their objects.
            // News of a task that is not on the board is ignored.
            if (board.task_list.Find(task => task.task_id == news.task_id) is { } task)
            {
                task.now_num = news.now_num;
                task.is_finish = news.is_finish;
            }
        }

        refreshData();
    }

    /// <summary>Until its own list has come, a tab keeps what it showed.</summary>
    private void refreshData()
    {
        var (tasks, busy) = (board.task_list, board.task_list.Count(ErrandRow.TakesLine));
        if (tasks.Exists(task => task.task_type_id != _nowTaskType))
        {
            return;
        }

        if (_nowTaskType == TaskType.LeagueInterior)
        {
            // The league has a single line: one running or unclaimed task takes the start button
            // away from the others.
            leagueTaskList.Fill(tasks, (row, task) => row.initData(task, busy == 0), task => task.task_id);
            return;
        }

        // False sorts before true, so finished tasks come first, and the stable sort keeps the
        // board's order within both groups. With line_num 2, one task running and one unclaimed,
        // busy is 2: no start button is shown, and 0 of 2 lines are free.
        interiorList.Fill(
            tasks.OrderBy(task => !task.is_finish), (row, task) => row.initData(task, busy < board.line_num), task => task.task_id);
        Spread(tasks.Count == 0);
        taskNumLab.Text = IncClass.Inter(Say.InteriorTasks, Figures.OutOf(tasks.Count, board.task_num));
        missionNumLab.Text = IncClass.Inter(Say.FreeInteriorLines, Figures.OutOf(board.line_num - busy, board.line_num));
    }

    /// <summary>Without a task there are no details, and the bar below the list reaches to the edge.</summary>
    private void Spread(bool isWide)
    {
        // The moves below are relative, so they may run only when the state changes. Otherwise a
        // second refresh of an empty list would shift the label and the button by another 360.
        if (isWide != isSpread)
        {
            isSpread = isWide;
            taskNumLab.Node.X += isWide ? DetailsWidth : -DetailsWidth;
            buyTaskBt.Node.X += isWide ? DetailsWidth : -DetailsWidth;
        }
    }

    private void showRewarInfo(ItemInteriorWinInteriorTaskList row)
    {
        var task = row.dataVo;
        // The picture depends on whether the id is even: task 4 shows TaskBg_Home_4, task 7 shows
        // TaskBg_Station_7.
        sceneImg.PictureName = $"TaskBg_{(task.task_id % 2 == 0 ? "Home" : "Station")}_{task.task_id}";
        nameLab.Text = row.taskConfigVo.StrTitle;
        metalNumLab.Text = ErrandRow.Amount(task, GoodsSort.Metal, "-");
        particleNumLab.Text = ErrandRow.Amount(task, GoodsSort.Particle, "-");
        gameMoneyNumLab.Text = ErrandRow.Amount(task, GoodsSort.GameMoney, "-");
        // Takes the first entry of another sort; further ones do not appear in the details.
        var extra = task.goods_list.Find(goods =>
            goods.goods_sort_id is not (GoodsSort.Metal or GoodsSort.Particle or GoodsSort.GameMoney));
        // The parent holds both the icon and the name, so they vanish together when there is no
        // extra.
        extraGoods.Node.Parent!.Active = extra is not null;
        if (extra is not null)
        {
            extraGoods.initData(extra);
            extraNameLab.Text = extraGoods.goodsVo._name;
        }
    }

    /// <summary>New tasks may come for nothing while the player is asked.</summary>
    private void sendRefreshTime()
    {
        // Both values are fixed at the moment of asking: the order keeps its task type even if the
        // tab changes. An accepted reply replaces board, which makes the question moot, as its
        // price belonged to the old list.
        var (asked, order) = (board, new send_ref_money_build_task { task_type = _nowTaskType });
        IncClass.checkAndConfirmPay(
            asked.need_money, IncClass.Inter(Say.AskNewInteriorTasks, asked.need_money), "@Refresh", () => Net.send(order))
            ?.IsMoot = () => board != asked;
    }

    private void buyTaskNum()
    {
        // A price below 1 means that no further task is for sale, so the player gets a tip and
        // nothing is sent.
        if (board.buy_task_need_money < 1)
        {
            IncClass.tipTextWin(Say.NoInteriorTaskToBuy);
            return;
        }

        IncClass.confirmPay(
            board.buy_task_need_money, IncClass.Inter(Say.AskBuyInteriorTask, board.buy_task_need_money), "@Buy",
            () => Net.send(new send_buy_task_type { task_type_id = TaskType.Interior }));
    }
}
