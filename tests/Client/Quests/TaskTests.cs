/*
 * Plays the task windows of the client against the local server and checks how deeds are counted,
 * rewards claimed and lists renewed. A test mostly sets up the player's state inside OnServer,
 * then clicks nodes by their path, lets the client run a moment so that the answer can arrive, and
 * compares the client's own values with those from before. Dailies, Cards and Rows are read afresh
 * at each use, so a value that is to be compared later has to be taken before the click.
 */
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

public sealed class TaskTests() : FleetErrand(WinName.TaskWin)
{
    private const string TaskBt = "Main/SysWin/AnchorBottomRight/functionBox/functionList/taskBt";
    /// <summary>
    /// Relative to the task window: Click, Text and IsShown take it as it stands, while a call to
    /// the Driver needs Main/TaskWin/ before it.
    /// </summary>
    private const string Daily = "AnchorCenter/dailyTaskBox";
    private const int SupplyCard = 1;

    [Fact]
    public void The_daily_tasks_of_a_young_city_are_enough_for_all_boxes()
    {
        Driver.Auditor.Rests = true;
        OnServer(me =>
        {
            // Math.Min only lowers: level 7 becomes 2, level 1 stays 1. It has to happen before
            // the features open and the list is asked for.
            me.Get<CityState>().Buildings.ForEach(building => building.Level = Math.Min(building.Level, 2));
            me.World.Module<Features>().Open(me);
            var today = me.World.Module<TaskLists>().Handle(me, new send_task_list { task_type_id = TaskType.Daily });
            // The dearest box may need no more than all listed tasks yield together, or it could
            // never be opened. The lower bound of 1 also fails a list whose boxes need nothing.
            Assert.InRange(today.task_active_list.Max(box => box.need_active), 1, today.task_list.Sum(task => task.active_num));
        });
    }

    /// <summary>The game asks for the new day's lists by itself.</summary>
    [Fact]
    public void Who_has_no_features_yet_is_refused_nothing_at_midnight()
    {
        PassMidnight(before: () => OnServer(me => me.Info.fun_list.Clear()));
        Assert.Null(Driver.Find("Main/WordTipWin"));
    }

    [Fact]
    public void Daily_tasks_open_three_boxes_and_begin_anew_at_midnight()
    {
        // Each task is reported with its own NeedNum, so all are finished at once, but none is
        // claimed yet.
        OnServer(me => task_config.OfType(TaskType.Daily).ToList().ForEach(task => me.Did(task.Task_SortId, task.Tool, task.NeedNum)));
        Assert.True(Driver.Get($"{TaskBt}/redPoint").Active);
        Open();
        // Finished tasks alone do not open a box; their activity counts only once they are
        // claimed.
        Assert.True(Driver.Get<Button>($"Main/TaskWin/{Daily}/dailyGoodsBt1").Disabled);

        // Both are taken before the click, because the claimed task then moves from the first row
        // to the last.
        var (money, first) = (Common.userVo.game_money, Dailies[0].dataVo);
        Click(Dailies[0], "receiveBt");
        Assert.Equal((money + 1000, first.task_id), (Common.userVo.game_money, Dailies[^1].dataVo.task_id));

        // Neither a second claim nor a second push counts.
        Net.send(new send_task_receive { task_id = first.task_id });
        var claimed = Dailies[^1].dataVo;
        // Pushes the claimed task to the client once more. The activity shown must stay at that
        // one task's active_num and not double.
        OnServer(me => me.Push(new recv_ref_task { task_list = [claimed] }));
        Driver.Run(1);
        Assert.Equal((money + 1000, $"{first.active_num}"), (Common.userVo.game_money, Text($"{Daily}/activeBall/activeNum")));

        // Claimed rows sink to the end, so the first row is a claimed one only when all are.
        while (!Dailies[0].dataVo.is_receive)
        {
            Click(Dailies[0], "receiveBt");
        }

        var (crystals, cards) = (Common.userVo.money, Cards);
        Click($"{Daily}/dailyGoodsBt1", $"{Daily}/dailyGoodsBt2", $"{Daily}/dailyGoodsBt3");
        // This claim goes past the buttons, after the boxes were opened. The total must still be
        // 30 crystals and one card.
        Net.send(new send_receive_active { active_num = 30 });
        Driver.Run(0.5);
        Assert.Equal((crystals + 30, cards + 1), (Common.userVo.money, Cards));

        // Open is the step before midnight, so the rows and the box marks have to be renewed
        // without another click on the task button.
        PassMidnight(before: Open);
        Assert.All(Dailies, row => Assert.Equal(0, row.dataVo.now_num));
        Assert.False(IsShown($"{Daily}/dailyGoodsBt1/pickImg"));
    }

    [Fact]
    public void Quick_clicks_claim_one_reward_after_the_other()
    {
        OnServer(me => task_config.OfType(TaskType.Daily).ToList().ForEach(task => me.Did(task.Task_SortId, task.Tool, task.NeedNum)));
        Open();
        // All three clicks go to the button found at the start, although each claim reorders the
        // rows. Three different tasks must end up claimed.
        Driver.Hammer(Dailies[0].Node.Find("receiveBt")!, 3);
        Assert.Equal(3, Dailies.Count(row => row.dataVo.is_receive));
    }

    [Fact]
    public void An_achievement_pays_once_and_makes_way_for_the_next_of_its_chain()
    {
        OnServer(me => me.Did(TaskSort.RaiseBuilding, BuildSort.Core));
        Open();
        // Takes the client's own way to the achievement tab, the one a task's go button would use.
        IncClass.gotoTask(TaskSort.ClaimTask, TaskType.Achieve, 0);
        Driver.Run(0.5);
        var crystals = Common.userVo.money;
        Click(Rows<ItemTaskWinAchieveTaskList>()[0], "receiveBt");
        var listed = Rows<ItemTaskWinAchieveTaskList>().ConvertAll(row => row.dataVo.task_id);
        // Task 3001 pays 20 crystals and leaves the list, and 3002 takes its place. The red point
        // then goes out, as nothing more can be claimed.
        Assert.Equal((crystals + 20, false, true), (Common.userVo.money, listed.Contains(3001), listed.Contains(3002)));
        Assert.False(Driver.Get($"{TaskBt}/redPoint").Active);

        // The one for claiming daily tasks leads to the other tab.
        var row = Rows<ItemTaskWinAchieveTaskList>().Single(row => row.dataVo.task_sort_id == TaskSort.ClaimTask);
        // The row may lie outside the visible part of the list, so it is scrolled into view before
        // the click.
        row.Node.GetAbove<ScrollView>()!.Show(row.Node);
        Driver.Run(0.5);
        Click(row, "gotoBt");
        Assert.True(IsShown(Daily));
    }

    [Fact]
    public void Every_kind_of_task_leads_somewhere()
    {
        OnServer(me => me.World.Module<Buildings>().Fill(me, 10));
        var listed = new[] { TaskType.Daily, TaskType.Achieve, TaskType.StarRoad }.SelectMany(type => task_config.OfType(type));
        // One task stands for all that lead the same way. Battles differ by their exact tool, the
        // others only by its sign: tools 5 and 9 of one sort are tried once, tool 0 separately.
        foreach (var task in listed.DistinctBy(task =>
            (task.Task_SortId, task.Task_SortId == TaskSort.WinBattle ? task.Tool : Math.Sign(task.Tool))))
        {
            // A window or click frame left by the task before would satisfy the wait at once.
            Restart();
            IncClass.gotoTask(task.Task_SortId, task.Tool, task.Id);
            Driver.WaitUntil(
                () => Driver.Get("Main").AllBelow<ClickFrame>().Any(frame => frame.IsShown)
                    || Driver.Get("Main").AllBelow<BaseUI>().Any(window => window.IsShown),
                $"task {task.Id} to lead somewhere");
        }
    }

    [Fact]
    public void The_chronicle_opens_chapter_by_chapter()
    {
        const string Win = "Main/HistoryWin", Chapters = $"{Win}/AnchorBottom/btListBox/btListGridBox/btList",
            Claim = $"{Win}/AnchorCenter/taskBox/getBt";
        Driver.Click("Main/SysWin/AnchorBottomRight/functionBox/functionList/historyBt");
        Driver.Run(0.5);
        Assert.True(Driver.Get<Button>(Claim).Disabled);
        // Children count from 0, so this is the second chapter, which stays shut while the first
        // is unfinished.
        Driver.Click(Driver.Get(Chapters).Children[1]);
        Driver.Run(0.5);
        Assert.Equal(IncClass.Inter(Say.FinishPreviousChapter), Tip);

        OnServer(me => me.Did(TaskSort.WinStory, 103));
        // The open window still holds the list from before the deed, so the client is made to ask
        // for it again.
        OnServer(me => me.Refetch(send_get_world_task_list.Id));
        var crystals = Common.userVo.money;
        Driver.Click(Claim);
        Driver.Run(0.5);
        Assert.Equal((crystals + 100, "The Drifters"), (Common.userVo.money, Driver.Text($"{Win}/AnchorCenter/storyBox/storyTitleLab")));
    }

    [Fact]
    public void The_first_weeks_button_goes_with_its_last_ship()
    {
        const string Button = "Main/SysWin/AnchorTopLeft/payActiveList/sevenLoginBt";
        // Writes the claimed tasks straight into the saved state, so that only the seven ships are
        // left to take.
        OnServer(me => SavedStates.Member<HashSet<int>>(me, "assessment", "TasksClaimed")
            .UnionWith(task_config.OfType(TaskType.StarRoad).Select(task => task.Id)));
        // Ten days on, all seven days have begun and each ship can be claimed in turn.
        Restart(secondsLater: 10 * Calendar.Day);
        for (var day = 1; day <= 7; day++)
        {
            Assert.True(Driver.Get($"{Button}/redPoint").Active);
            Net.send(new send_receive_task_day_type { day_num = day });
            Driver.Run(0.5);
        }

        Assert.False(Driver.Get(Button).Active);
        // The button must also stay away when the client builds its view from the server's state
        // alone.
        Restart();
        Assert.False(Driver.Get(Button).Active);
    }

    [Fact]
    public void A_day_of_the_first_week_earns_its_ship_and_a_refused_claim_is_taken_back()
    {
        const string Win = "Main/CaptainAssessmentWin/AnchorCenter";
        List<ItemCaptainAssessmentWinTaskList> Tasks() => [.. Driver.Get(Win).AllBelow<ItemCaptainAssessmentWinTaskList>()];
        OnServer(me => task_config.OfType(TaskType.StarRoad).ToList().ForEach(task => me.Did(task.Task_SortId, task.Tool, task.NeedNum)));
        Driver.Click("Main/SysWin/AnchorTopLeft/payActiveList/sevenLoginBt");
        Driver.Run(0.5);
        Driver.Click($"{Win}/typeList/typeBt2");
        Driver.Run(0.5);
        Assert.Equal(IncClass.Inter(Say.DayOpensLater), Tip);

        // Gives the row the id of a task that the server refuses. After the refusal every row must
        // offer its button again.
        Tasks()[0].dataVo.task_id = 6021;
        Click(Tasks()[0], "getBt");
        Assert.All(Tasks(), row => Assert.True(row.Node.Find("getBt")!.Active));
        while (!Tasks()[0].dataVo.is_receive)
        {
            Click(Tasks()[0], "getBt");
        }

        Driver.Click($"{Win}/rigInfoBox/getBt");
        Driver.Run(0.5);
        OnServer(me => Assert.Contains(me.Get<Hangar>().Ships, ship => ship.RigId == 1021));
        Assert.True(Windows.IsOpen(WinName.NewItemWin));

        // On the next day the window opens with the second day's ship.
        Restart(secondsLater: Calendar.Day);
        Driver.OpenWindow<CaptainAssessmentWin>();
        Driver.Run(0.5);
        Assert.Equal("Squall", Driver.Text($"{Win}/rigInfoBox/nameLab"));
    }

    [Fact]
    public void What_was_practised_counts_for_the_first_main_task_of_its_kind()
    {
        const int First = 1019, Later = 1062;
        OnServer(me =>
        {
            // Makes the given task the current one by recording its predecessor as the last one
            // done, then asks for the list, which must hold just that task.
            proto_task_info Current(int task)
            {
                SavedStates.Set(me, "quests", "Last", task_config.GetObj(task).FrontTaskId);
                return me.World.Module<Quests>().Handle(me, new send_task_navigate_list()).task_list.Single();
            }

            me.Did(TaskSort.RaiseEquipment, 1, 9);
            // The deed was done before either task was current. The first of its kind counts it,
            // the later one starts from 0.
            Assert.True(Current(First).is_finish);
            Assert.Equal(0, Current(Later).now_num);
        });
    }

    [Fact]
    public void The_daily_task_to_speed_up_a_building_leads_to_one_and_is_done_there()
    {
        const int ExtraHands = 200;
        var task = task_config.OfType(TaskType.Daily)
            .Single(task => task is { Task_SortId: TaskSort.UseItemOfSort, Tool: ItemSort.AddBuildSpeed });
        OnServer(me =>
        {
            // One speed-up item, and stores large enough for the building work to start; without
            // work under way there would be nothing to speed up.
            me.Give(GoodsSort.Item, ExtraHands, 1);
            me.Info.game_money = me.Info.metal = me.Info.particle = 1_000_000;
            me.World.Module<Buildings>().Handle(me, new send_build_up { build_id = BuildId.Core });
        });
        Driver.Run(0.5);
        IncClass.gotoTask(task.Task_SortId, task.Tool, task.Id);
        Driver.Run(0.5);
        var rows = Driver.Get("Main/BuildingSpeedUpWin").AllBelow<ItemBuildingSpeedUpWinChooseList>();
        var use = rows.First(row => row.goodsVo._goodsId == ExtraHands).Node.Find("useBt")!;
        // The guide may have laid a click frame over the button; then the click goes to the frame,
        // otherwise to the button itself.
        Driver.Click(use.Find("ClickFrame/clickFrame") ?? use);
        Driver.Run(0.5);
        // Deeds are counted under "sort/tool", and using the item once must count once.
        OnServer(me => Assert.Equal(
            1, SavedStates.Member<Dictionary<string, int>>(me, "deed-counts", "Times")[$"{task.Task_SortId}/{task.Tool}"]));
    }

    private static int Cards => IncClass.getGoodsVo(GoodsSort.Item, SupplyCard)._nowNum;

    private List<ItemTaskWinDailyTaskList> Dailies => Rows<ItemTaskWinDailyTaskList>();

    /// <summary>
    /// Needs the main window in view, and waits half a second for the task window and its list.
    /// </summary>
    private void Open()
    {
        Driver.Click(TaskBt);
        Driver.Run(0.5);
    }
}
