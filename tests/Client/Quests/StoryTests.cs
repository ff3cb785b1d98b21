/*
 * Plays the campaign's levels and dialogues and the challenges to famous captains through the
 * client's windows, and uses OnServer to prepare or inspect the player. Attack opens a level and
 * passes on to SendFleet, which fills the fleet automatically and starts the battle. LeaveBattle
 * then waits for the report, closes it and waits for the window from which the battle was begun,
 * so that the next click finds it ready. Dialogues are followed by comparing the text on the
 * screen with rows of story_config.
 */
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

public sealed class StoryTests() : FleetErrand(WinName.StoryWin, cityLevel: 7)
{
    private const string Talk = "Main/TalkWin", Line = $"{Talk}/AnchorBottomRight/talkInfo";
    private const string Report = "Main/BattleReportWin/pvpReportPanel";

    [Fact]
    public void The_prologue_is_told_and_fought_and_its_reward_opens_a_chapter_with_replays()
    {
        OpenAt(BuildId.Story, "storyBt");
        // Level 101 has not been won yet, so the click must bring the tip and open nothing.
        Click(Level(102));
        Assert.Equal(IncClass.Inter(Say.WinPreviousLevelFirst), Tip);

        var metal = Common.userVo.metal;
        Attack(101);
        Driver.WaitFor(Talk, 20);
        Driver.Run(1);
        Assert.Equal(story_config.OfLevel(101, isVictory: false)!.StoryInfo, Driver.Text(Line));
        LeaveBattle<StoryWin>();
        // The first victory pays 400 metal, measured against the sum before the attack, and gives
        // three stars.
        Assert.Equal((metal + 400, 3), (Common.userVo.metal, Rows<ItemStoryList>()[0].dataVo.star_num));

        Attack(102);
        Driver.WaitForBattle();
        // The restart interrupts a running battle. Afterwards the level asks a question instead of
        // taking a fleet, so Confirm stands where SendFleet would, and the same battle is seen
        // through to its report.
        Restart();
        OpenAt(BuildId.Story, "storyBt");
        Click(Level(102));
        Confirm();
        LeaveBattle<StoryWin>();

        // What is said after the victory comes before the report.
        Attack(103);
        var last = story_config.Before(story_config.OfLevel(103, isVictory: true)!.SortId, 0)!.StoryInfo;
        // The last line must be caught while it is on the screen, for only then does the missing
        // report prove the order of the two.
        Driver.WaitUntil(() => TalkWin.Instance is not null && Driver.Text(Line) == last, "the chapter's last line", 200);
        Assert.Null(BattleReportWin.Instance);
        LeaveBattle<StoryWin>();

        Click("rewardBt", "rewardBox/getBt");
        Driver.Run(3);
        Assert.Equal("2. First light", Text("chapterBt/sortNameLab"));
        Click(Level(201), "enemyBox/replayBt", "replayBox/playerInfoBox1/holderBox/lookBt");
        Driver.WaitUntil(() => Battle.Instance is { IsShown: true, allRigList.Count: > 0 }, "the replay", 20);
    }

    [Fact]
    public void Elite_levels_follow_the_normal_ones_and_a_vip_need_not_watch()
    {
        OnServer(me => me.Get<Hangar>().Ships.ForEach(ship => ship.RigId = rig_config.Of(101, 6)!.Id));
        OpenAt(BuildId.Story, "storyBt");
        // The two refusals need this order: elite level 102 fails because 101 is not won, while
        // 101 has no predecessor and so shows the other condition, the normal story.
        Click("hardBt", Level(102));
        Assert.Equal(IncClass.Inter(Say.WinPreviousLevelFirst), Tip);
        Click(Level(101));
        Assert.Equal(IncClass.Inter(Say.NormalStoryFirst), Tip);
        OnServer(me =>
        {
            // The same order goes straight to the server with one3 set to 1 for elite, because the
            // client's tip alone would not show that the server refuses it too.
            var order = new send_team_atk_chapte
            {
                atk_info = new() { one2 = 101, one3 = 1, hero_id_list = Fleets.Strongest(me).Captains },
            };
            Assert.Equal(Say.NormalStoryFirst, Assert.Throws<Refusal>(() => me.World.Module<Campaign>().Handle(me, order)).Text);
            me.World.Module<Campaign>().FillPlayground(me);
        });
        Click("hardBt", Level(101), "enemyBox/chooseAutoBt");
        Assert.Equal(IncClass.Inter(Say.NeedsVipTitle, IncClass.getVipTitle(2)), Tip);
        OnServer(me => me.Info.vip_lv = 2);
        // The refusal has opened the window for raising the vip level, which would lie over the
        // story window and take the next clicks.
        Windows.Close(WinName.VipUpgradeWin);
        Click("enemyBox/chooseAutoBt", "enemyBox/closeBt");
        // With the automatic mode chosen the battle is not shown, so there is no report to close
        // and the result is there when SendFleet returns.
        Attack(101);
        var money = Common.userVo.game_money;
        Assert.True(money > 5_000 && Rows<ItemStoryList>()[1]._isOpen);

        // The level is won a second time, and the unchanged sum shows that its money is paid for
        // the first victory only.
        Attack(101);
        Assert.Equal(money, Common.userVo.game_money);
    }

    [Fact]
    public void A_battle_waits_for_its_opening_and_a_lost_line_is_asked_for_again()
    {
        OnServer(me =>
        {
            me.World.Module<Campaign>().FillPlayground(me);
            me.World.Module<Campaign>()
                .Handle(me, new send_team_atk_chapte { atk_info = new() { one2 = 401, hero_id_list = Fleets.Strongest(me).Captains } });
        });
        Driver.WaitFor(Talk, 20);
        Assert.False(Driver.IsLoading);
        Driver.Run(10);
        var battle = Common.battleId;
        var clock = Battle.Instance!.battleTimeSecond;
        Driver.Run(8);

        // Its last line is being read.
        OnServer(me => Assert.Equal(0, me.World.Module<Battles>().Find(battle)!.Rounds));
        // Both sides are checked after 18 seconds of talk: the server has fought no round and the
        // client's clock has not moved. A talkStep of 0 means that no further line follows, so 4
        // seconds later the rounds must have begun.
        Assert.Equal((0, clock), (Common.talkStep, Battle.Instance.battleTimeSecond));
        Driver.Run(4);
        OnServer(me => Assert.True(me.World.Module<Battles>().Find(battle)!.Rounds > 0));

        Restart();
        IncClass.gotoTask(TaskSort.Talk, 0, 1020);
        Driver.Run(1);
        Driver.Server.Cut();
        // Closing the window asks for the next line while the line to the server is cut. The
        // request must be repeated after the reconnection, or the second line would never come.
        TalkWin.Instance!.closeWin();
        Driver.WaitUntil(() => Driver.Text(Line) == story_config.Of(1, 2)!.StoryInfo, "the second line", 20);

        // Who clicks just when a line turns by itself has not read the next one.
        Driver.WaitUntil(() => Driver.Text(Line) == story_config.Of(1, 3)!.StoryInfo, "the third line", 20);
        Driver.Click($"{Talk}/AnchorCenter/clickBox");
        Driver.Run(0.5);
        Assert.Equal(story_config.Of(1, 3)!.StoryInfo, Driver.Text(Line));
        // The same click as before, but after the new line has stood for half a second; now it
        // must count.
        Driver.Click($"{Talk}/AnchorCenter/clickBox");
        Driver.Run(0.5);
        Assert.NotEqual(story_config.Of(1, 3)!.StoryInfo, Driver.Text(Line));
    }

    [Fact]
    public void A_dialogue_that_a_log_out_cuts_short_is_not_taken_up_by_the_next_remark()
    {
        IncClass.gotoTask(TaskSort.Talk, 0, 1020);
        Driver.Run(1);
        Assert.True(Common.talkStep > 0);
        IncClass.returnLoginWin(false);
        Driver.WaitUntil(() => Windows.IsOpen(WinName.LoginWin), "the login", 20);
        Driver.Run(1);
        // The step is kept in Common and not in the dialogue's window, so closing the window does
        // not clear it. A value left over would make the next dialogue begin in the middle.
        Assert.Equal(0, Common.talkStep);
    }

    [Fact]
    public void Without_a_try_no_fleet_is_chosen_for_a_captain()
    {
        OpenAt(BuildId.Employ, "challengeBt");
        OnServer(me =>
        {
            me.Info.money = 1000;
            // Uses up the purchases on the server, so that the client has neither tries nor a way
            // to buy more.
            for (var purchases = 0; purchases < 3; purchases++)
            {
                me.World.Module<CaptainTrials>().Handle(me, new send_buy_atk_hero_famous());
            }
        });
        Driver.Run(0.5);
        OnServer(me =>
        {
            var list = me.World.Module<FamousCaptains>().Handle(me, new send_get_hero_famous_list());
            // Only the list pushed to the client says that the tries are used up, which is enough
            // to test what the client does with it.
            list.now_atk_num = list.max_atk_num;
            me.Push(list);
        });
        Click(Driver.Get("Main/ChallengeWin").AllBelow<ItemChallengeWinChallengeList>().First(), "battleBt");
        AssertTip(Say.NoChallengeTries);
        Assert.False(Windows.IsOpen(WinName.WarWin));
        Driver.Click("Main/ChallengeWin/AnchorCenter/addChallengeTime/ClickFrame/clickFrame");
        Driver.Run(0.5);
        AssertTip(Say.NoMoreChallengeTries);

        // The server knows nothing of these tries.
        ChallengeWin.Instance!.closeWin();
    }

    [Fact]
    public void A_famous_captain_is_challenged_and_given_gifts_and_joins_as_a_friend()
    {
        OnServer(me =>
        {
            me.Info.money = 100;
            me.LogType = Reason.Silent;
        });
        OpenAt(BuildId.Employ, "challengeBt");
        // Looks the card up anew at each call, since the list may be rebuilt after a battle or a
        // gift and an old item would show old values.
        ItemChallengeWinChallengeList Card() => Driver.Get("Main/ChallengeWin").AllBelow<ItemChallengeWinChallengeList>().First();
        Click(Card(), "battleBt");
        SendFleet();
        LeaveBattle<ChallengeWin>();
        Assert.Equal((13, "2"), (Card().dataVo.good_num, Driver.Text("Main/ChallengeWin/AnchorCenter/challengeTime")));

        var hero = Card().dataVo.hero_id;
        Driver.Click("Main/ChallengeWin/AnchorCenter/addChallengeTime");
        Driver.Run(0.5);
        Confirm();
        // A purchase costs 60 and brings two tries: 100 crystals become 40, and 2 tries become 4.
        // The next one again needs 60, which is why the client then reports 20 as missing.
        Assert.Equal((40, "4"), (Common.userVo.money, Driver.Text("Main/ChallengeWin/AnchorCenter/challengeTime")));
        Driver.Click("Main/ChallengeWin/AnchorCenter/addChallengeTime");
        Driver.Run(0.5);
        Confirm();
        Assert.Equal(IncClass.Inter(Say.AskGetMissingCrystals, 20), Driver.Text("Main/GoBuyRmbWin/info"));
        Driver.Press(Key.Escape);
        Driver.Run(0.5);

        OnServer(me => me.Give(GoodsSort.Item, 33, 4));
        Click(Card(), "giftBt");
        // One gift is sent per click, so the four that were given need four rounds.
        for (var gifts = 0; gifts < 4; gifts++)
        {
            Driver.Click("Main/GeneralWin/AnchorCenter/gift3/sendGiftBt");
            Driver.Run(0.5);
        }

        Driver.Press(Key.Escape);
        Driver.Run(0.5);
        Click(Card(), "employBt");
        Net.send(new send_recruito_famous { hero_id = hero });
        Driver.Run(0.5);
        OnServer(me => Assert.Single(me.Get<Hangar>().Captains, captain => captain.HeroId == hero));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Commanders_of_the_chapters_level_win_its_battles(bool isElite) => OnServer(me =>
    {
        const int TopLevel = 30;
        // The city level that a story level is meant for, rising by one with each second position,
        // as the division drops the remainder: building level 10 and position 5 give 12.
        static int MadeFor(StoryLevel level) => level.BuildingLevel + (level.Row.Position / 2);
        // A level counts as lost only if none of the four commanders nearest to its intended
        // strength wins. They are raised to it where they are below it, never lowered, and stay
        // raised for the levels that follow.
        var lost = story_battle_config.GetList().Select(row => new StoryLevel(row, isElite)).Where(level =>
            !me.World.Commanders.OrderBy(commander => Math.Abs(Cities.LevelOf(commander) - MadeFor(level))).Take(4).Any(peer =>
            {
                // The last chapters are made for more than the first age allows.
                Estate.Raise(peer, Math.Clamp(MadeFor(level), Cities.LevelOf(peer), TopLevel));
                var fleet = Fleets.Strongest(peer);
                // The level's own limit on ships applies, so a strong commander cannot win by
                // numbers that a player could not send. The fixed seed makes the outcome
                // repeatable.
                fleet.Captains = [.. fleet.Captains.Take(level.Row.MostShips)];
                var fight = new Fight(level.SetupFor(peer, fleet), seed: 1);
                fight.Run([]);
                return fight.Outcome!.Winner == fight.Setup.Fleets[0].Side;
            }));
        // The query is lazy and runs only as it is enumerated here, still inside OnServer, where
        // the commanders may be changed. The ids name the levels that nobody has won.
        Assert.Empty(lost.Select(level => level.Row.Id));
    });

    [Fact]
    public void A_battle_that_ends_unwatched_leaves_the_other_mode_on_the_screen()
    {
        Driver.OpenWindow<StoryWin>();
        Driver.Run(0.5);
        Attack(101);
        Driver.WaitForBattle();
        Restart();
        Driver.OpenWindow<StoryWin>();
        Driver.Run(0.5);
        Click("hardBt");
        // Long enough for the battle that the restart left behind to end while the elite levels
        // are on the screen. Its result belongs to the normal mode and must not mark an elite row.
        Driver.Run(120);
        Assert.DoesNotContain(Rows<ItemStoryList>(), level => level._isFinish);

        // The words after the victory may lie over the story window and would catch the click on
        // the mode button.
        Windows.Close(WinName.TalkWin);
        Click("normalBt");
        Assert.Contains(Rows<ItemStoryList>(), level => level._isFinish);
    }

    [Theory]
    [InlineData(TaskSort.WinStory, false)]
    [InlineData(TaskSort.WinEliteStory, true)]
    public void A_task_leads_whoever_plays_elite_levels_to_those_that_it_asks_for(int task, bool isElite)
    {
        Driver.OpenWindow<StoryWin>();
        Driver.Run(0.5);
        // Leaves the elite mode chosen in both cases, so the normal task must switch it back and
        // the elite task must keep it.
        Click("hardBt");
        Windows.Close(WinName.StoryWin);
        IncClass.gotoTask(task, toolId: 0, taskId: 0);
        Driver.Run(1);
        Assert.Equal((true, isElite), (Windows.IsOpen(WinName.StoryWin), Common.battleStoryIsHard));
    }

    /// <summary>
    /// Splits an id into chapter and position: 102 leads to townBox1/town1_2, and 201 to
    /// townBox2/town2_1.
    /// </summary>
    private static string Level(int id) => $"cutBox/townPanel/townBox{id / 100}/town{id / 100}_{id % 100}/townBt";

    private void Attack(int level)
    {
        Click(Level(level), "enemyBox/warBt");
        SendFleet();
    }

    private void SendFleet()
    {
        Driver.Run(1);
        Driver.Click("Main/WarWin/AnchorCenter/autoRigBt");
        Driver.Run(0.5);
        Driver.Click("Main/WarWin/AnchorCenter/cityWarBox/cityGotoWarBt");
        Driver.Run(1);
    }

    /// <summary>
    /// TWindow is the window that the battle was begun from. It may exist again while the loading
    /// screen still covers it, so both are awaited before the test goes on.
    /// </summary>
    private void LeaveBattle<TWindow>()
        where TWindow : BaseUI
    {
        Driver.WaitFor(Report, 200);
        Driver.Run(0.5);
        Driver.Click($"{Report}/closeBt");
        Driver.WaitUntil(() => Windows.Find<TWindow>() is not null && !Driver.IsLoading, "the window again");
        Driver.Run(1);
    }
}
