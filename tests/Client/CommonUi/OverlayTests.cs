/*
 * Checks the overlay window of the client against a running game and its server. Each test gets a
 * fresh game with the overlay open, brings about a change through the world, a pushed message, a
 * click or a direct call, lets game time pass, and reads the result back from nodes found by path.
 * Push carries messages from the server to the client, while Look and Tidy serve the test that
 * tries one button after another. Time matters throughout: many effects show only after the driver
 * has run for a while, and what Push runs counts towards it.
 */
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>What a player looks at all day.</summary>
public sealed class OverlayTests : IDisposable
{
    /// <summary>
    /// The paths below are built on this one, so a renamed node in the window has to be followed
    /// here, and a wrong path shows up as a node that isn't found rather than as a compile error.
    /// </summary>
    private const string Overlay = "Main/SysWin";
    private const string Functions = $"{Overlay}/AnchorBottomRight/functionBox/functionList";
    private const string Task = $"{Overlay}/AnchorBottom/taskListBox/ItemSysWinTaskList1";
    private const string Pushes = $"{Overlay}/AnchorBottom/pushMessageListBox/pushMessageList";

    /// <summary>
    /// xUnit makes a new instance of the class for each test and each row of a theory, so no two of
    /// them share this game.
    /// </summary>
    private readonly GameDriver driver = GameDriver.InGame();

    /// <summary>
    /// The second that runs here lets the window settle. Tests that measure time start counting
    /// after it.
    /// </summary>
    public OverlayTests()
    {
        driver.OpenWindow<SysWin>();
        driver.Run(1);
    }

    public void Dispose() => driver.Dispose();

    [Fact]
    public void Numbers_run_to_what_the_player_has()
    {
        // The gift of 500 brings the total to 2,500. After 0.2 seconds the label must still be on
        // its way, and after 0.7 it must have arrived, so this fails both for a label that jumps
        // and for one that crawls.
        driver.Server.Do(world => world.Players.Single().Give(GoodsSort.Money, 0, 500));
        driver.Run(0.2);
        Assert.NotEqual("2,500", driver.Text($"{Overlay}/AnchorTopRight/moneyBox/moneyNumLab"));
        driver.Run(0.5);
        Assert.Equal("2,500", driver.Text($"{Overlay}/AnchorTopRight/moneyBox/moneyNumLab"));
    }

    [Fact]
    public void Only_the_three_most_urgent_points_are_red()
    {
        // Sorted by name, since the order in the tree says nothing about urgency. A quiet point is
        // shown but not red, so it is left out.
        string[] Red() =>
            [.. driver.Get(Overlay).AllBelow<RedPoint>().Where(point => point is { IsShown: true, IsQuiet: false })
                .Select(point => point.Node.Parent!.Name).Order()];
        // Sets every point one way or the other, so that exactly five are lit whatever the game
        // had lit before.
        foreach (var point in driver.Get(Overlay).AllBelow<RedPoint>())
        {
            point.Node.Active = point.Node.Parent!.Name is "shopBt" or "bagBt" or "taskBt" or "heroBt" or "socialBt";
        }

        driver.Run(0.1);
        // Five are lit and three may be red. Once taskBt goes out, bagBt moves up into the free
        // place, while shopBt is still the one left quiet.
        Assert.Equal(["heroBt", "socialBt", "taskBt"], Red());
        driver.Get($"{Functions}/taskBt/redPoint").Active = false;
        driver.Run(0.1);
        Assert.Equal(["bagBt", "heroBt", "socialBt"], Red());
    }

    [Theory]
    [InlineData(WinName.SysWin)]
    [InlineData(WinName.BagWin)]
    public void Tips_cover_no_button_and_many_gains_take_turns(string view)
    {
        // The constructor has already opened the overlay, so only another view needs opening. The
        // overlay stays below it, and the gains are looked for there in both cases.
        if (view != WinName.SysWin)
        {
            GameDriver.Main.OpenWindow(view);
            driver.Run(1);
        }

        var items = item_config.GetList().Take(12).Select(row => IncClass.getGoodsVo(GoodsSort.Item, (short)row.Id)).ToList();
        items.ForEach(IncClass.getItemMovie);
        IncClass.tipTextWin(string.Concat(Enumerable.Repeat("A tip that has much to say. ", 4)));
        // The buttons are taken once, before time runs, so the loop compares with those that were
        // shown at the start. The set holds nodes and not items, and therefore counts each gain
        // once however many steps it stays in sight.
        var (buttons, seen) = (driver.Get($"Main/{view}").AllBelow<Button>().Where(button => button.IsShown).ToList(), new HashSet<Node>());
        // Fourteen steps of half a second give seven seconds, in which all twelve gains must have
        // had their turn and gone again. Looking at each step catches an overlap that lasts only
        // while something moves.
        for (var step = 0; step < 14; step++)
        {
            driver.Run(0.5);
            var gains = driver.Get(Overlay).AllBelow<ItemTipsGoods>().Select(tip => tip.Node).Where(tip => tip.Alpha > 0).ToList();
            seen.UnionWith(gains);
            // The strip of the tip may be gone by a later step. Find then gives null, which OfType
            // drops, so only what exists is compared.
            foreach (var tip in gains.Append(driver.Find("Main/WordTipWin/AnchorTop/strip")).OfType<Node>())
            {
                Assert.DoesNotContain(buttons, button => Overlap(button, tip.Get<Widget>()!));
            }
        }

        Assert.Equal(items.Count, seen.Count);
        Assert.Empty(driver.Get(Overlay).AllBelow<ItemTipsGoods>());

        // Takes positions as centres. Two boxes overlap on an axis when twice the distance of
        // their centres is less than the sum of their sizes: at 30 apart and 40 wide each, 60 - 80
        // = -20 is an overlap, at 40 apart 0 is not. Both axes must be negative, so boxes that
        // only touch pass.
        static bool Overlap(Widget one, Widget other) =>
            (System.Numerics.Vector2.Abs(one.Node.WorldPosition - other.Node.WorldPosition) * 2) - one.Size - other.Size is { X: < 0,
                Y: < 0 };
    }

    [Fact]
    public void Tips_and_gains_stand_beside_the_chat()
    {
        driver.Click($"{Overlay}/AnchorBottomLeft/chatBt");
        driver.Run(1);
        IncClass.tipTextWin(string.Concat(Enumerable.Repeat("A tip that has much to say. ", 4)));
        item_config.GetList().Take(5).ToList().ForEach(row => IncClass.getItemMovie(IncClass.getGoodsVo(GoodsSort.Item, (short)row.Id)));
        driver.Run(0.5);

        // Read after half a second, while the five gains and the tip are still up together. The
        // count below keeps the comparison from passing on an empty list.
        var chat = driver.Get<Widget>("Main/ChatWin/chatBox");
        var gains = driver.Get(Overlay).AllBelow<ItemTipsGoods>().Select(gain => gain.Node.Get<Widget>()!).ToList();
        Assert.Equal(5, gains.Count);
        Assert.All(gains.Append(driver.Get<Sprite>("Main/WordTipWin/AnchorTop/strip")), tip =>
        {
            // Positions are centres and the stage has its zero in the middle, so half a width
            // leads to an edge, and the right edge of the stage lies at half its size.
            var left = tip.Node.WorldPosition.X - (tip.Width / 2);
            Assert.True(left > chat.Node.WorldPosition.X + (chat.Width / 2));
            Assert.True(left + tip.Width < GameDriver.Main.Stage.Size.X / 2);
        });
    }

    [Fact]
    public void The_calendar_covers_no_button_when_it_appears()
    {
        var calendar = driver.Get($"{Overlay}/AnchorTopRight/activeOpenBt");
        calendar.Active = false;
        // Lays the buttons out with the calendar hidden, so that its place has to be made anew
        // when it appears.
        SysWin.Instance!.showSystemButton();

        // No time runs between this call and the checks: the calendar must be up and the offers
        // moved by the time it returns.
        IncClass.getUnlockFunList();

        Assert.True(calendar.Active);
        var offers = driver.Get($"{Overlay}/AnchorTopLeft/payActiveList").Children.First(button => button.Active);
        // Compares centre with centre, and only with the first offer that is active. The offer
        // must stand to the right by at least the width of the calendar button.
        Assert.True(offers.WorldPosition.X - calendar.WorldPosition.X >= calendar.Get<Button>()!.Width);
    }

    [Fact]
    public void One_arrow_slides_all_functions_away_and_tells_of_their_news()
    {
        var away = driver.Get($"{Overlay}/AnchorBottomRight/arrowRightBt");
        var back = driver.Get($"{Overlay}/AnchorBottomRight/arrowLeftBt");
        var bag = driver.Get($"{Functions}/bagBt");
        // IsShown also depends on the nodes above, Active on the node alone. That is why the bag
        // is asked for the first and the arrows for the second.
        Assert.Equal((true, true, false), (bag.IsShown, away.Active, back.Active));

        driver.Click(away);
        // The slide needs about a second. Asked earlier, the bag could still be in sight and the
        // arrows not yet exchanged.
        driver.Run(1.1);
        // The news comes while the bag is out of sight. One frame must be enough for the arrow
        // that brings the list back to take over its point.
        bag.Find("redPoint")!.Active = true;
        driver.Frame();
        Assert.Equal((false, false, true), (bag.IsShown, away.Active, back.Active));
        Assert.True(back.Find("redPoint")!.IsShown);

        driver.Click(back);
        driver.Run(1.1);
        // A real click at the place of the button, which proves that the list is back where it can
        // be reached and not merely active.
        driver.Click(bag);
        driver.WaitFor("Main/BagWin");
    }

    [Fact]
    public void A_closed_league_stays_in_sight_and_says_what_opens_it()
    {
        // Closes the feature in the client's own list, then calls getFunList before the click. The
        // button has to stay clickable, since the path is clicked like any other, but must give a
        // tip in place of the window.
        Common.funList.Find(fun => fun.funId == FunId.isOpenLeague)!.isOpen = false;
        IncClass.getFunList();
        driver.Click($"{Functions}/leagueBt");

        Assert.False(Windows.IsOpen(WinName.JoinLeagueWin));
        Assert.NotEmpty(driver.Text("Main/WordTipWin/AnchorTop/tipInfo"));
    }

    [Fact]
    public void The_card_of_a_running_event_opens_the_calendar()
    {
        var card = driver.Get($"{Overlay}/AnchorTopRight/activeOpenBt/runningBg");
        // The card opens the calendar only for an event that is running, so the test waits for its
        // effect to show before it clicks.
        driver.WaitUntil(() => card.Find("effImg")!.IsShown, "an event to run");
        driver.Click(card);
        driver.WaitFor("Main/ActiveCenterWin");
    }

    [Fact]
    public void Every_button_leads_somewhere()
    {
        // Copied into an array because clicks add and remove nodes while the loop goes on. The
        // minimum of 25 keeps the test from passing when the overlay has come up almost empty.
        var buttons = SysWin.Instance!.Node.AllBelow<TouchArea>().Where(area => area is { IsShown: true, Click: not null }).ToArray();
        Assert.True(buttons.Length > 25);
        foreach (var button in buttons)
        {
            // A button counts as working if it changes what can be read or touched, or if it sends
            // something. Either is enough, as some only ask the server and show nothing within the
            // one frame that is run.
            var traffic = Net.socketVo!.Traffic.Sent;
            var before = Look();
            // Called directly and not through the pointer, so a button that lies under another is
            // tried as well. Tidy then removes the windows it opened, though a change to the
            // overlay itself stays for the buttons that follow.
            button.Click!(button.Node);
            driver.Frame();
            Assert.True(before != Look() || traffic != Net.socketVo.Traffic.Sent, $"{button.Node} does nothing");
            Tidy();
        }
    }

    [Fact]
    public void A_closed_feature_says_what_it_needs()
    {
        // Works as for the league: the feature is closed on the client before the click, which
        // must then leave the map unopened and give a reason.
        Common.funList.Find(fun => fun.funId == FunId.isOpenMap)!.isOpen = false;
        IncClass.getFunList();
        driver.Click($"{Overlay}/AnchorTopRight/mapBt");

        Assert.False(IncClass.isShown(WinName.Map));
        Assert.NotEmpty(driver.Text("Main/WordTipWin/AnchorTop/tipInfo"));
    }

    [Fact]
    public void A_task_is_followed_and_its_reward_taken()
    {
        const int Harvest = 13;
        var money = Common.userVo.game_money;
        Assert.Contains("0/1", driver.Text($"{Task}/infoBox/taskBg/taskInfo"));

        // The deed is done on the server, and the 0.2 seconds bring the progress to the client,
        // without which there would be no reward to pick.
        driver.Server.Do(world => world.Players.Single().Did(Harvest));
        driver.Run(0.2);
        driver.Click($"{Task}/buttonBox/pickBt");
        driver.Run(0.5);

        // Compares with the money noted at the start, so the reward of task 1001 must have been
        // added exactly once. The count then goes from 0/1 to 1/2, which shows that the row has
        // moved on to another task.
        Assert.Equal(money + task_config.GetObj(1001).GameMoney, Common.userVo.game_money);
        Assert.Contains("1/2", driver.Text($"{Task}/infoBox/taskBg/taskInfo"));

        driver.ClickAndWait(Task);
        Assert.True(IncClass.isShown(WinName.CityWin));
    }

    [Fact]
    public void The_task_row_collapses_into_a_sign_that_brings_it_back_but_never_under_a_press()
    {
        // Place and task are set by hand so that the button of the row leads to the window for
        // buying supplies. The row reads its data only in initData, hence the call after the
        // change.
        Common.userVo.my_area_id = (short)map_area_config.GetList().First(area => area.Area_Sort == AreaSort.Camp).Id;
        var row = SysWin.Instance!.mainTaskItem!;
        row.dataVo!.task_sort_id = TaskSort.BuySupplies;
        row.initData(row.dataVo);

        // Held for longer than the row usually stays open. It must not collapse under the finger,
        // so that letting go still counts as a click and opens the window. Only after that may it
        // collapse, within another 14 seconds.
        driver.Hold($"{Task}/buttonBox/gotoBt", seconds: 14);
        driver.WaitFor("Main/BuyResWin");
        driver.WaitUntil(() => !driver.Get($"{Task}/buttonBox").IsShown, "the row to collapse", 14);

        Windows.Close(WinName.BuyResWin);
        driver.Run(3);
        // Puts the pointer where the row stood. Collapsed, it must not take the pointer, or an
        // unseen row would catch what is meant for the things behind it.
        driver.PointerMoved(row.Node.WorldPosition);
        driver.Frame();
        Assert.False(row.Node.Get<TouchArea>()!.IsHovered);
        driver.Click($"{Overlay}/AnchorBottom/taskListBox/mainTaskMovieBt");
        driver.WaitUntil(() => driver.Get($"{Task}/buttonBox").IsShown, "the row to come back");
    }

    [Fact]
    public void Signs_that_come_and_go_push_no_other_aside()
    {
        var left = driver.Get($"{Overlay}/AnchorBottomLeft/leftFunctionList");
        var wrench = left.Find("repairTipBt")!;
        // The wrench is left out because it is one of the two that are switched. Only horizontal
        // places are compared, with no tolerance, so a shift of any size fails.
        var signs = left.Children.Concat(driver.Get($"{Overlay}/AnchorRight").Children).Where(sign => sign != wrench).ToList();
        List<float> Places() => signs.ConvertAll(sign => sign.WorldPosition.X);
        // The places are first noted with both signs off, then compared with both on, and again
        // after each of two windows has opened over the overlay.
        wrench.Active = left.Find("mainTaskBt")!.Active = false;
        SysWin.Instance!.showSystemButton();
        var before = Places();

        wrench.Active = left.Find("mainTaskBt")!.Active = true;
        SysWin.Instance!.showSystemButton();
        Assert.Equal(before, Places());

        driver.OpenWindow<BattleListWin>();
        Assert.Equal(before, Places());
        driver.OpenWindow<BagWin>();
        Assert.Equal(before, Places());
    }

    [Fact]
    public void A_task_tells_only_of_progress()
    {
        // Closes any earlier tip first, so a tip that is open afterwards can only come from this
        // call. Null means that nothing was told.
        string? ToldAt(int count)
        {
            Windows.Close(nameof(WordTipWin));
            SysWin.Instance!.mainTaskItem!.initData(new() { task_id = 1002, task_sort_id = 13, need_num = 10, now_num = count });
            return Windows.IsOpen(nameof(WordTipWin)) ? driver.Text("Main/WordTipWin/AnchorTop/tipInfo") : null;
        }

        // The order matters, as the row remembers what it saw last: 6 is the first it hears of
        // this task, the second 6 brings nothing new, and only the step to 7 is progress.
        Assert.Null(ToldAt(6));
        Assert.Null(ToldAt(6));
        Assert.Contains("7/10", ToldAt(7));
    }

    [Theory]
    [InlineData(5, 600)]
    [InlineData(-600, 5)]
    public void The_button_of_team_raids_is_right_when_their_hours_begin_and_when_they_end(int begin, int end)
    {
        // In both rows the next change lies five seconds ahead: the raids begin at now + 5, or
        // they began 600 seconds ago and end at now + 5. Push takes 0.2 seconds and the first run
        // 3, so at 3.2 nothing may have been asked. At 8.2 the moment has passed and the client
        // must have asked the server again.
        var (now, asked) = (Common.userVo.system_time, 0);
        Net.Sent += Count;
        Push(new recv_ref_index_room { fb_begin_time = now + begin, fb_end_time = now + end });
        driver.Run(3);
        Assert.Equal(0, asked);
        driver.Run(5);
        Assert.True(asked > 0);
        Net.Sent -= Count;

        // Counts by the id of the request, as other requests may go out during the same seconds.
        void Count(ushort request, IRecord? body) => asked += request == send_ref_index_room.Id ? 1 : 0;
    }

    [Fact]
    public void The_way_home_does_not_stay_when_a_gliding_map_is_left()
    {
        SysWin.Instance!.goMap(null);
        driver.WaitUntil(() => IncClass.isShown(WinName.Map) && !driver.IsLoading, "the map");
        driver.Run(2);
        // The target is 4,000 away and only a tenth of a second is run, so the map is still
        // gliding when it is left. An arrow that appears during the glide must not outlive the
        // map.
        Map.Instance!.moveToXY(Common.userVo.my_x + 4000, Common.userVo.my_y);
        driver.Run(0.1);
        SysWin.Instance.goCity(null);
        driver.WaitUntil(() => IncClass.isShown(WinName.CityWin) && !driver.IsLoading, "the city", 20);
        driver.Run(1);
        Assert.False(driver.Get($"{Overlay}/AnchorTopRight/locationArrowBt").Active);
    }

    [Fact]
    public void A_shield_from_the_bag_counts_down_on_the_overlay()
    {
        const int ShieldFor8Hours = 41;
        IncClass.getMapResList();
        driver.Server.Do(world => world.Players.Single().Give(GoodsSort.Item, ShieldFor8Hours, 1));
        driver.Run(0.2);
        driver.OpenWindow<BagWin>();
        driver.Click("Main/BagWin/AnchorCenter/goodsInfoBox/onceUseBt");
        driver.Run(3);

        // The prefix leaves the last digit open and accepts 07:59:50 to 07:59:59. With eight hours
        // and about three seconds gone, the label stands near 07:59:57, and a slow load does no
        // harm.
        Assert.StartsWith("07:59:5", driver.Text($"{Overlay}/AnchorTopLeft/functionBox/shieldBt/timeLab"));
    }

    [Fact]
    public void Requests_of_others_wait_once_each()
    {
        // Player 5 asks twice and the call for help comes twice, yet each gets one row. The id is
        // part of the name of the row, which is how a second request is told from a new one, and
        // the rows keep the order in which they came.
        Push(new recv_friend_ask { ask_list = [Ask(5, "Rey"), Ask(6, "[FF0000]Orla")] });
        Push(new recv_friend_ask { ask_list = [Ask(5, "Rey"), Ask(7, "Venn")] });
        Push(new recv_push_build_help());
        Push(new recv_push_build_help());

        Assert.Equal(["pushFriend5", "pushFriend6", "pushFriend7", "pushLeagueHelp"], driver.Get(Pushes).Children.Select(row => row.Name));
        // This name begins with something that reads as a colour code. A plain label shows it as
        // it is, so a player can't style the overlay through his name.
        Assert.True(driver.Get<Label>($"{Pushes}/pushFriend6/nameLab").Plain);

        driver.Click($"{Pushes}/pushLeagueHelp");
        driver.Run(0.1);
        Assert.Null(driver.Find($"{Pushes}/pushLeagueHelp"));
    }

    [Fact]
    public void Requests_that_are_answered_elsewhere_no_longer_wait()
    {
        Push(new recv_friend_ask { ask_list = [Ask(5, "Rey"), Ask(6, "Orla"), Ask(7, "Venn")] });
        Push(new recv_guild_ask { user_ask_info = Ask(8, "Sten"), guild_info = new() { id = 9 } });
        Push(new recv_push_build_help());

        // Each message settles one kind of request: players 5 and 6 leave through one of the two
        // lists each, the invitation goes because the player is now in the very league 9 that sent
        // it, and the call for help goes with a button entry that carries only its id. Player 7 is
        // named nowhere and must stay.
        Push(new recv_ref_friend_back { friend_id_list = [5], back_id_list = [6] });
        Push(new recv_ref_proto_short_guild_info { short_guild_info = new() { guild_id = 9, guild_name = "Ours" } });
        Push(new recv_get_button_list { button_list = [new() { id = RedPointId.CallsForHelp }] });
        driver.Run(0.1);

        Assert.Equal(["pushFriend7"], driver.Get(Pushes).Children.Select(row => row.Name));
    }

    /// <summary>
    /// The text is found by offset: a feature one above isOpenRaid has its text one above
    /// WhatRaidsBring. Both rows of numbers must therefore keep the same order and the same gaps,
    /// or a feature is announced with the text of another. Features that aren't shown need none.
    /// </summary>
    [Fact]
    public void Every_feature_that_is_announced_says_what_it_is_for() => Assert.All(
        unlock_fun_config.GetList().Where(row => row.IsShow),
        row => Assert.NotNull(language_config.Find(Say.WhatRaidsBring - FunId.isOpenRaid + row.FunId)));

    [Fact]
    public void A_new_feature_is_announced_once()
    {
        // Marks the feature as locked, so that the message counts as news. The same message at the
        // end finds it unlocked and must open nothing.
        Common.unlockFun[FunId.isOpenForamtion] = false;
        Push(new recv_ref_fun_list { fun_list = [new() { fun_id = FunId.isOpenForamtion, state = 1 }] });
        Assert.Equal("Formations", driver.Text("Main/UnlockFunWin/nameLab"));

        // What else there is to tell waits until then.
        Push(new recv_ref_user_info { ref_list = [new() { key = "vip_lv", value = "3" }] });
        Assert.False(Windows.IsOpen(WinName.VipUpgradeWin));
        driver.WaitUntil(() => !Windows.IsOpen(WinName.UnlockFunWin), "the end of the announcement");
        driver.WaitFor("Main/VipUpgradeWin").Get<VipUpgradeWin>()!.closeWin();

        Push(new recv_ref_fun_list { fun_list = [new() { fun_id = FunId.isOpenForamtion, state = 1 }] });
        Assert.False(Windows.IsOpen(WinName.UnlockFunWin));
    }

    [Fact]
    public void Effects_of_the_league_stay_until_they_end()
    {
        var effects = driver.Get($"{Overlay}/AnchorBottomLeft/leagueBuffList");
        int[] Shown() => [.. effects.Children.Select(child => (int)child.Get<ItemLeagueBuff>()!.goodsId)];

        // The first list names the effects that run, the second brings their details. Effect 2
        // comes twice and must give one entry.
        Push(new recv_get_guild_eff_list { eff_id_list = [1, 2], guild_eff_list = [Effect(1, 5), Effect(2, 500), Effect(2, 500)] });
        Assert.Equal([1, 2], Shown());
        // Brings details for effect 3 alone. Effects 1 and 2 must stay all the same, because their
        // ids are still named in the first list.
        Push(new recv_get_guild_eff_list { eff_id_list = [1, 2, 3], guild_eff_list = [Effect(3, 500)] });
        Assert.Equal([1, 2, 3], Shown());
        // Effect 1 had five seconds, and this run with the two pushes makes more than six, so it
        // ends by its own clock and without a message.
        driver.Run(6);
        Assert.Equal([2, 3], Shown());

        static proto_goods_info Effect(short id, int seconds) => new() { goods_id = id, last_time = seconds };
    }

    [Fact]
    public void A_warning_of_a_battle_goes_by_itself()
    {
        // The first warning comes at 0 seconds, the second at 6. At 15 one is left and at 17 none,
        // so a warning lasts more than 9 and at most 11 seconds, and a second one must not prolong
        // the first.
        SysWin.Instance!.pushBattleWarning(new() { battle_id = 1 });
        driver.Run(6);
        SysWin.Instance.pushBattleWarning(new() { battle_id = 2 });
        driver.Run(9);
        Assert.Single(driver.Get(Pushes).Children);
        driver.Run(2);
        Assert.Empty(driver.Get(Pushes).Children);
    }

    [Fact]
    public void Notices_run_one_after_the_other()
    {
        var notice = $"{Overlay}/AnchorTop/systemTipWin/tipInfoPanel/tipInfo";
        Push(new recv_cctv_move { notice_info = "First" });
        // This text has two gaps and only one parameter. It must not break the queue, or the
        // notice after it would never be reached.
        Push(new recv_cctv_move { notice_info = "{0} has a place too many: {1}", parameter_list = [new() { name = "This" }] });
        driver.Server.Do(world => world.Module<Chat>()
            .Announce(NoticeId.PlaceTaken, [new() { name = "Somebody" }, new() { name = "a gate" }]));

        // Two more notices have been sent by now, and the first must still be the one on show.
        Assert.Equal("First", driver.Text(notice));
        driver.WaitUntil(() => driver.Text(notice) == "Somebody took a gate.", "the world's news", 5);
        driver.WaitUntil(() => !driver.Get(notice).IsShown, "the end of the notices", 5);
    }

    [Fact]
    public void Cards_come_one_after_the_other_captains_first()
    {
        var ship = IncClass.getGoodsVo(GoodsSort.Rig, 1);
        var captain = IncClass.getGoodsVo(GoodsSort.Hero, hero_config.GetList().First(row => row.Rank == 4).Id);
        // Two ships are waiting before the captain comes. The first is already on show and stays,
        // but the captain goes ahead of the second.
        IncClass.showNewItemWin("First", ship._bigPic, 1);
        IncClass.showNewItemWin("Second", ship._bigPic, 1);
        IncClass.getItemMovie(captain);
        driver.Run(1);
        // One second is too early: this click must not put the card away. The one that follows
        // after another 1.5 seconds does.
        driver.Click("Main/NewItemWin/clickPanel/clickBox");
        Assert.True(Windows.IsOpen(WinName.NewItemWin));

        driver.Run(1.5);
        driver.Click("Main/NewItemWin/clickPanel/clickBox");
        driver.Run(1);
        Assert.Equal(captain._name, driver.Text("Main/NewHeroWin/heroName"));
        driver.Click("Main/NewHeroWin/clickBox");
        driver.Run(1);
        Assert.Equal("Second", driver.Text("Main/NewItemWin/rigName"));
    }

    [Fact]
    public void What_is_missing_is_found_on_the_map()
    {
        IncClass.getMapResList();
        driver.Run(0.2);
        IncClass.tipNotEnoughMetal(true);
        driver.Run(0.5);
        // Found by its label, since the ways and their order depend on the data. Single fails if
        // the way is missing or offered twice. The click is called directly, so the row need not
        // lie in the visible part of the list.
        var nearby = driver.Get("Main/GetResTipsWin/wayListBox/wayCutBox/wayList").Children.Single(way =>
            way.Find<Label>("btLab")!.Text == "Metal nearby");
        nearby.Get<Button>()!.Click!(nearby);
        driver.WaitUntil(() => IncClass.isShown(WinName.Map), "the map");

        Assert.False(Windows.IsOpen(WinName.GetResTipsWin));
        Assert.True(driver.Get($"{Overlay}/AnchorTopRight/cityBt").IsShown);
    }

    [Fact]
    public void An_invitation_to_a_raid_outlasts_a_cancelled_question()
    {
        // The row goes only when the question is confirmed. After a cancel it is still there, and
        // the second half of the test depends on that, as it clicks the same row again.
        const string Row = $"{Pushes}/pushInviteRaidRoom";
        Push(new recv_room_please { result = 568 });
        driver.Click(Row);
        driver.Run(0.5);
        driver.Click("Main/ConfirmWin/cancelBt");
        driver.Run(0.5);

        Assert.NotNull(driver.Find(Row));

        driver.Click(Row);
        driver.Run(0.5);
        driver.Confirm();
        driver.Run(0.5);
        Assert.Null(driver.Find(Row));
    }

    [Fact]
    public void An_exile_that_is_lifted_is_counted_no_longer()
    {
        // The order counts: 600 brings the countdown up, so that 0 has one to take away. Any copes
        // with the overlay having no such countdown at all.
        foreach (var seconds in new[] { 600, 0 })
        {
            Push(new recv_ref_user_info { ref_list = [new() { key = "exile_last_time", value = $"{seconds}" }] });
            Assert.Equal(
                seconds > 0, SysWin.Instance!.Node.AllBelow<Countdown>().Any(time => time.Node.Parent!.Name == "exileBt" && time.IsShown));
        }
    }

    [Fact]
    public void Full_experience_lights_the_way_to_the_next_civilization()
    {
        var point = driver.Get($"{Functions}/civilizationBt/redPoint");
        Assert.False(point.Active);

        // Exactly the maximum, the smallest value that must light the point.
        Push(new recv_ref_user_info { ref_list = [new() { key = "exp", value = $"{Common.userVo.exp_max}" }] });
        IncClass.refreshRedPoint();

        Assert.True(point.Active);
    }

    [Theory]
    [InlineData(WayKind.CrystalOffers)]
    [InlineData(WayKind.GiftOffers)]
    [InlineData(WayKind.Activities)]
    [InlineData(WayKind.PowerGift)]
    public void An_offer_leaves_open_the_window_where_something_was_missing(int type)
    {
        driver.OpenWindow<BagWin>();
        IncClass.tipNotEnoughMetal(true);
        driver.Run(0.5);
        // Takes whichever way comes first and gives it the kind under test, so the test doesn't
        // depend on the ways that the data offers for metal.
        var row = Windows.Find<GetResTipsWin>()!.Node.AllBelow<ItemGetResTipsWinWayList>().First();
        Common.userVo.power_gift = 0;
        row.initData(new GetWay("Offer", type), new());

        driver.Click(row.Node);
        driver.Run(0.5);

        // Only the window with the tips may close. The bag was opened before it and stands for the
        // place where the player ran short.
        Assert.Equal((true, false), (Windows.IsOpen(WinName.BagWin), Windows.IsOpen(WinName.GetResTipsWin)));
    }

    /// <summary>
    /// Both names are the same, so the row reads alike whichever of the two the client picks for
    /// the player's language.
    /// </summary>
    private static proto_user_ask_info Ask(long id, string name) =>
        new() { user_id = id, short_user_name = new() { is_no_key = true, user_name = name, user_nickname = name } };

    /// <summary>
    /// Copied first, as destroying a child changes the list that is walked. DestroyNow takes effect
    /// at once, so the next Look doesn't see the old windows.
    /// </summary>
    private static void Tidy()
    {
        foreach (var child in Main.Instance.Node.Children.Where(child => child.Name != WinName.SysWin).ToArray())
        {
            child.DestroyNow();
        }
    }

    /// <summary>
    /// A fingerprint of what can be read and touched. It doesn't notice a mere change of place or
    /// colour.
    /// </summary>
    private string Look() =>
        string.Join('|',
            driver.Texts().Concat(Main.Instance.Node.AllBelow<TouchArea>().Where(area => area.IsShown).Select(area => area.Node.Name)));

    /// <summary>
    /// Goes through the server, so a message takes the same way as in play. The 0.2 seconds let it
    /// arrive and be handled before the caller looks. Single fails unless the world has exactly one
    /// player.
    /// </summary>
    private void Push<T>(T message)
        where T : IMessage
    {
        driver.Server.Do(world => world.Players.Single().Push(message));
        driver.Run(0.2);
    }
}
