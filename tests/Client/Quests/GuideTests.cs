/*
 * Plays the beginner's guide and the short introductions of single features in a driven client
 * against a local server, and checks that interruptions, refusals and stray input neither strand
 * the player nor skip a lesson. A test first calls Start, StartWithoutFilm or Announce, which set
 * the Driver that the other steps use. Driver.FollowGuide then takes step after step until its
 * callback returns true, and leaves that step on the screen untaken; without a callback it plays
 * to the end. Restart puts a new Driver on the same Folder, so progress must come back from what
 * was saved.
 */
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

public sealed class GuideTests : Errand
{
    private const string Login = "Main/LoginWin/AnchorCenter", Leave = "Main/NewGuideWin/newGuideBg/exitBt";
    /// <summary>
    /// A NewGuideSortId, not a feature's id: it picks the row of unlock_fun_config whose
    /// introduction is then left by its exit button.
    /// </summary>
    private const int LeagueLessons = 3;

    /// <summary>
    /// Rows without a NewGuideStep have no introduction to show, and Announce would wait for a
    /// guide window that has no reason to come.
    /// </summary>
    public static TheoryData<short> Introduced =>
        [.. unlock_fun_config.GetList().Where(row => row.NewGuideStep > 0).Select(row => (short)row.Id)];

    /// <summary>
    /// Both boxes of a comparison must be measured on the screen, since the parts of the guide
    /// window are placed independently of each other.
    /// </summary>
    private SkiaSharp.SKRect Box(string part) => Driver.Get($"Main/NewGuideWin/{part}").BoxOnScreen();

    [Fact]
    public void A_first_start_leads_through_film_login_and_guide()
    {
        Start();
        // Start has already run half a second, so the film must still be on after 35 seconds and
        // give way to the login within the next 5.
        Driver.Run(34.5);
        Assert.True(Windows.IsOpen(WinName.CgOpenWin) && !Windows.IsOpen(WinName.LoginWin));
        Driver.WaitFor(Login, 5);
        Assert.False(Windows.IsOpen(WinName.CgOpenWin));
        LogIn();

        List<int> seen = [];
        // The callback returns false throughout, so the guide is played to its end, and the checks
        // run on a step before it is taken.
        Driver.FollowGuide(step =>
        {
            seen.Add(step.Id);
            Assert.False(Driver.Get(Leave).IsShown);

            // Only a step with both a frame and a tip can hide its own target; where TipName is
            // "none" there is no tip box to compare.
            if (step is { HasTarget: true, TipName: not "none" })
            {
                Assert.False(Box("newGuideBg").IntersectsWith(Box("clickFrame")), $"Step {step.Id} covers what it points at");
            }

            // Neither a key nor a click beside the frame leads astray.
            Driver.Press(Key.Return);
            // A step of mere words is taken by a click on the wide clickBox, so the stray click is
            // tried only where a button is asked for.
            if (step.IsButton && step.TipName != "none")
            {
                Driver.ClickAt(new(-620, 330));
            }

            Assert.Equal(step, GuideFollower.Shown);
            return false;
        });

        // The comparison covers order and number too, so a step shown twice fails. Left out are
        // the steps that can be left, which belong to introductions, and the special and server
        // steps, which FollowGuide does not hand to its callback.
        Assert.Equal(new_guide_config.GetList().Where(step => step is { CanBeLeft: false, IsSpecialNewStep: false, IsServerStep: false })
            .Select(step => step.Id), seen);
        AssertAllIsDone();
        Restart();
        Driver.Run(3);
        Assert.Null(NewGuideWin.Instance);
    }

    /// <summary>Each step is interrupted once, when it is first seen.</summary>
    [Theory]
    [InlineData("quits")]
    [InlineData("loses the line")]
    [InlineData("reads a notice")]
    public void The_guide_goes_on_after_an_interruption_at_any_step(string player)
    {
        StartWithoutFilm();
        // Add returns true only the first time, so IsNew stops FollowGuide at a step not met
        // before and lets it take one that has already been interrupted. That is what makes the
        // loop move on: stop at a step, interrupt, take it, stop at the next.
        HashSet<int> interrupted = [];
        for (Driver.FollowGuide(IsNew); NewGuideWin.Instance is { } guide; Driver.FollowGuide(IsNew))
        {
            switch (player)
            {
                case "quits":
                    Restart();
                    break;
                case "loses the line":
                    Driver.Server.Cut();
                    // The window from before the cut is held in guide, so the wait ends as soon as
                    // that very instance is gone, whether or not another has replaced it. The
                    // loop's own FollowGuide then picks up the new one.
                    Driver.WaitUntil(() => NewGuideWin.Instance != guide, "the line to come back", 60);
                    break;
                default:
                    IncClass.tipWin("News");
                    Driver.Run(3);
                    Driver.Press(Key.Escape);
                    break;
            }
        }

        // Guards against a loop that ends early: if the guide vanished after a few interruptions,
        // the loop would simply stop without failing.
        Assert.True(interrupted.Count > 25);
        AssertAllIsDone();

        // The last words are not said again.
        bool IsNew(new_guide_config step) => step.NextStep > 0 && interrupted.Add(step.Id);
    }

    [Fact]
    public void The_map_knows_what_has_gone_while_the_guide_had_no_line()
    {
        StartWithoutFilm();
        Driver.FollowGuide(step => step.NewGuideSortId == new_guide_config.FirstWorks);
        // Taken from the client's map before the cut, so that the server can look up the same
        // thing by id and sort, and the client's later list can be searched for it.
        var field = Common.mapDataVo!.map_list.Find(thing => MapItemSort.IsField(thing.sort_id))!;
        Driver.Server.Cut();
        Driver.Server.Do(world =>
        {
            var systems = world.Module<StarSystems>();
            systems.Remove(systems.Find(Common.mapAreaId, field.id, field.sort_id)!, "it is exhausted");
        });
        // The list must hold something as well as lack the field: an empty list, as there may be
        // before the new map has come, would otherwise pass at once.
        Driver.WaitUntil(
            () => Common.mapDataVo.map_list is [_, ..] things && !things.Exists(thing => thing.id == field.id), "the new map", 60);
    }

    [Fact]
    public void The_guide_goes_on_by_itself_but_spends_nothing_and_sends_no_fleet()
    {
        StartWithoutFilm();
        // Ends at the first step that is a press. Until then a step that waits for the player must
        // still be there after 15 seconds alone.
        while (GuideFollower.Shown is not { IsPress: true })
        {
            Driver.WaitUntil(() => GuideFollower.Shown is { WaitsForPlayer: true }, "a step that waits for the player", 600);
            var step = GuideFollower.Shown;
            Driver.Run(15);
            Assert.Equal(step, GuideFollower.Shown);
            // For an ordinary step the callback is false on the step itself, which is taken, and
            // true on the next, where it stops. For a press it is true at once, so the step stays
            // untaken and the loop's condition ends it.
            Driver.FollowGuide(next => next != step || step!.IsPress);
        }

        // Open space is not what the guide has asked for.
        var fleet = Common.allMapItemVos.Single(item => item is { IsOwn: true, _sortId: MapItemSort.StandArmy });
        // The null target and a point 300 away on both axes make this a move into empty space. The
        // fleet must stay standing and the guide must still wait for its press.
        fleet.doMove(null, fleet.Node.Position + new System.Numerics.Vector2(300));
        Driver.Run(1);
        Assert.Equal((ArmyState.Stand, true), (fleet._state, GuideFollower.Shown!.IsPress));
    }

    [Fact]
    public void The_last_words_do_not_lie_over_the_battle_that_the_fleet_begins_nor_come_back_after_it()
    {
        StartWithoutFilm();
        // Stops on the last words without taking them; nobody clicks from here on, so the battle
        // has to open and clear them away by itself.
        Driver.FollowGuide(step => step is { CanBeLeft: false, NextStep: 0 });
        Driver.WaitUntil(() => IncClass.isShown(WinName.Battle) && !IncClass.isShown(WinName.LoadingWin), "the battle", 20);
        Driver.Run(3);
        Assert.Null(NewGuideWin.Instance);
    }

    /// <summary>On words, and on the button that brings the first ship, which would be put away unseen.</summary>
    [Theory]
    [InlineData(101)]
    [InlineData(212)]
    public void A_double_click_takes_only_one_step(int id)
    {
        StartWithoutFilm();
        Driver.FollowGuide(step => step.Id == id);
        // Words are taken through clickBox and a target through clickFrame, so the two clicks must
        // go to the part that would accept them.
        Driver.Hammer(Driver.Get(GuideFollower.Shown!.HasTarget ? "Main/NewGuideWin/clickFrame" : "Main/NewGuideWin/clickBox"), 2);
        // From step 101 the guide must stand at 102; had both clicks counted, it would be at 103.
        Assert.Equal(id + 1, NewGuideWin.Instance!.newGuideConfigVo!.Id);
    }

    [Fact]
    public void Who_clicks_just_when_a_step_takes_itself_has_not_read_the_next()
    {
        const int Words = 101;
        StartWithoutFilm();
        Driver.FollowGuide(step => step.Id == Words);
        Driver.WaitUntil(() => GuideFollower.Shown?.Id == Words + 1, "the next words", 20);
        // The first click falls just after the guide has turned from 101 to 102 and must be
        // ignored, so 102 stays. The second comes half a second later and counts, which gives 103.
        // Without it, a guide that ignores clicks altogether would pass.
        foreach (var expected in (int[])[Words + 1, Words + 2])
        {
            Driver.Hammer(Driver.Get("Main/NewGuideWin/clickBox"), 1);
            Driver.Run(0.5);
            Assert.Equal(expected, NewGuideWin.Instance!.newGuideConfigVo!.Id);
        }
    }

    [Theory]
    [InlineData(nameof(BuildInfoWin))]
    [InlineData(WinName.BattleWin)]
    public void Escape_leads_to_the_settings_while_the_guide_speaks_and_back_to_the_lesson(string window)
    {
        StartWithoutFilm();
        Driver.FollowGuide(step => step.WinName == window);
        Driver.Press(Key.Escape);
        Driver.Run(0.5);
        Assert.Null(GuideFollower.Shown);

        Driver.Click("Main/ExitGameWin/settingBt");
        Driver.Run(0.5);
        Assert.True(Driver.Get("Main/OperationWin/settingBox").IsShown);
        // Two windows were opened, the exit window and the settings, so two presses are needed,
        // with time between them for the first to take effect.
        Driver.Press(Key.Escape);
        Driver.Run(0.5);
        Driver.Press(Key.Escape);
        Driver.FollowGuide();
        AssertAllIsDone();
    }

    [Fact]
    public void The_key_of_what_the_guide_points_at_takes_the_step()
    {
        StartWithoutFilm();
        // The order must be that in which the guide reaches these controls, because FollowGuide
        // only goes forward from where the last pass has stopped.
        foreach (var (button, key) in new[] { ("battleActionBt2", Key.A), ("skillBt", Key.Q), ("clickPanel/clickBox", Key.Escape) })
        {
            Driver.FollowGuide(step => step.ControlName.EndsWith(button, StringComparison.Ordinal));
            var step = GuideFollower.Shown;

            // A double press takes one step only.
            Driver.Press(key);
            Driver.Press(key);
            // NextStep names a Step, not an Id, so the two are compared as such. A second press
            // that counted would have moved the guide beyond it.
            Assert.Equal(step!.NextStep, NewGuideWin.Instance!.newGuideConfigVo!.Step);
        }

        Driver.FollowGuide();
        AssertAllIsDone();
    }

    [Fact]
    public void The_guide_goes_on_if_the_first_battle_is_over_before_the_player_has_come()
    {
        StartWithoutFilm();
        // Stops one step before the server's own step, so that the test can take this one by hand
        // and keep FollowGuide from going on into the battle.
        Driver.FollowGuide(step => step.Next!.IsServerStep);
        Driver.Run(1);
        Driver.Click("Main/NewGuideWin/clickBox");
        Driver.WaitUntil(() => NewGuideWin.Instance!.newGuideConfigVo!.IsServerStep, "the call to the bridge");
        Driver.WaitForServer();
        // Only the server's time moves on, so the battle can run its course there while the client
        // still stands at the call to the bridge.
        Driver.Server.Advance(5 * Calendar.Minute);
        Driver.FollowGuide();
        AssertAllIsDone();
    }

    [Fact]
    public void The_first_battle_cannot_be_left()
    {
        StartWithoutFilm();
        Driver.FollowGuide(step => step.ControlName == "leadEnemy");
        Driver.Click("Main/NewGuideWin/clickFrame");
        Driver.Run(1);

        // Escape asks whether to leave and Confirm says yes; the answer must be a message, with
        // the battle still shown and the guide going on to its next button.
        Driver.Press(Key.Escape);
        Driver.Run(0.5);
        Driver.Confirm();
        Driver.Run(0.2);
        Assert.Contains(IncClass.Inter(Say.SeeBattleThrough), Driver.Texts());
        Driver.WaitUntil(() => !Common.isSpecialNewStep, "the lesson on skills", 15);
        Driver.Run(1);
        Assert.True(Battle.Instance!.IsShown && GuideFollower.Shown is { IsButton: true });
    }

    [Fact]
    public void A_window_that_comes_in_between_hides_the_guide_and_leaves_no_dead_end()
    {
        StartWithoutFilm();
        Driver.FollowGuide(step => step.ControlName.EndsWith("lvUpBt", StringComparison.Ordinal));
        IncClass.tipWin("News");
        Driver.Run(15);
        // The notice must hide the guide rather than lie beside it, and the guide must not have
        // moved on unseen in those 15 seconds, or what follows could not finish.
        Assert.Null(GuideFollower.Shown);

        Driver.Press(Key.Escape);
        Driver.FollowGuide();
        AssertAllIsDone();
    }

    [Fact]
    public void A_second_player_cannot_attack_whoever_is_in_the_guide_nor_disturb_the_lessons()
    {
        StartWithoutFilm();
        using var other = new SecondClient(Driver);
        // The second player needs a league before he can send an invitation to join one.
        Driver.Server.Do(world => world.Module<Leagues>().Found(world.Find(other.Info.user_id)!, new() { Name = "Theirs", Icon = 1 }));
        Driver.FollowGuide(step =>
        {
            // Behind the last words the lessons are over.
            if (step.NextStep == 0)
            {
                return false;
            }

            other.Send(new send_guild_ask { t_user_id = Common.userId });
            other.Send(new send_add_friend { user_id = Common.userId });
            // An order that goes through is recorded as null, whose Text is null too, so it fails
            // here just as a refusal for another reason does.
            Assert.All(AttackAll(), refusal => Assert.Equal(Say.CommanderStillLearning, (refusal as Refusal)?.Text));
            return false;
        });
        AssertAllIsDone();
        // Proves that the protection ends with the guide: null stands for an order that threw
        // nothing, and one such order is enough.
        Assert.Contains(null, AttackAll());

        // His city and his fleets.
        List<Exception?> AttackAll()
        {
            List<Exception?> refusals = [];
            Driver.Server.Do(world =>
            {
                var (attacker, orders) = (world.Find(other.Info.user_id)!, world.Module<MarchOrders>());
                // The things are copied to a list first, since an accepted order may change the
                // collection while it is being walked.
                foreach (var target in world.Module<StarSystems>().Things.Where(thing => thing.OwnerId == Common.userId).ToList())
                {
                    var order = Outings.OrderOf(Raiders.FleetOf(attacker), target);
                    // A city and a fleet are attacked by different requests. Their answers have
                    // different types, so the cast gives both branches a common one.
                    refusals.Add(Record.Exception(() => target.Sort == MapItemSort.City
                        ? (object)orders.Handle(attacker, new send_team_atk_city { atk_info = order })
                        : orders.Handle(attacker, new send_team_atk_head_off { atk_info = order })));
                }
            });
            return refusals;
        }
    }

    [Theory]
    [InlineData(nameof(BuildInfoWin))]
    [InlineData(nameof(EmployHeroWin))]
    public void After_a_refusal_the_guide_teaches_the_same_again(string window)
    {
        StartWithoutFilm();
        Driver.FollowGuide(step => step.WinName == window && step.IsCostly);
        // Both are kept before the money is taken away: the step to recognise the lesson by, and
        // the sum to give back so that the guide can be finished.
        var (refused, money) = (GuideFollower.Shown, Common.userVo.game_money);
        Driver.Server.Do(world => world.Find(Common.userId)!.Info.game_money = 0);
        Driver.Click("Main/NewGuideWin/clickFrame");
        Driver.Run(1);
        // Compared by CorrectStep and not by the step itself, because the guide may resume at
        // another step of the same lesson.
        Driver.WaitUntil(() => GuideFollower.Shown?.CorrectStep == refused!.CorrectStep, "the lesson to come back", 6);

        Driver.Server.Do(world => world.Find(Common.userId)!.Info.game_money = money);
        Driver.FollowGuide();
        AssertAllIsDone();
    }

    /// <summary>After a cut line there is a moment without the guide, in which a window can be opened.</summary>
    [Fact]
    public void A_window_under_the_first_scene_does_not_stop_the_guide()
    {
        StartWithoutFilm();
        Driver.FollowGuide(_ => true);
        InitialSceneWin.Instance!.Node.DestroyNow();
        Driver.OpenWindow(WinName.HeadFunctionWin);
        // With the scene destroyed nothing is left to ask for the next step, so the test asks in
        // its place while the other window is already open.
        NewGuideWin.Instance!.sendGetNextSetp();

        Driver.WaitUntil(() => IncClass.isShown(WinName.Battle) && !IncClass.isShown(WinName.LoadingWin), "the battle", 60);
        Driver.Press(Key.Escape);
        Driver.FollowGuide(_ => true);
        Assert.Equal(WinName.BattleWin, GuideFollower.Shown?.WinName);
    }

    [Theory]
    [MemberData(nameof(Introduced))]
    public void A_feature_introduces_itself(short feature)
    {
        var row = unlock_fun_config.GetObj(feature);
        Announce(row);

        List<int> seen = [];
        Driver.FollowGuide(step =>
        {
            seen.Add(step.Id);
            return false;
        });

        // Unlike in the first guide no kind of step is left out: an introduction must show all
        // rows of its sort id, in the table's order.
        Assert.Equal(new_guide_config.GetList().Where(step => step.NewGuideSortId == row.NewGuideSortId).Select(step => step.Id), seen);
    }

    [Fact]
    public void Who_clicks_just_when_an_introduction_has_ended_by_itself_joins_no_team()
    {
        Announce(unlock_fun_config.OfFeature(FunId.isOpenRaidTeam)!);
        Driver.FollowGuide(step => step.NextStep == 0);
        Driver.WaitUntil(() => NewGuideWin.Instance is null, "the end", 15);
        // The introduction is gone by now, so a late click at (0, 0) meets whatever lies beneath;
        // it must not open the raid room.
        Driver.ClickAt(default);
        Driver.Run(1);
        Assert.False(Windows.IsOpen(WinName.RaidRoomWin));
    }

    [Fact]
    public void An_introduction_can_be_left_and_comes_back_only_once()
    {
        Announce(unlock_fun_config.GetList().First(row => row.NewGuideSortId == LeagueLessons));
        Driver.FollowGuide(_ => true);
        Restart();
        Driver.FollowGuide(_ => true);

        // The question lies over the guide, and takes the keys.
        Driver.Click(Leave);
        Driver.Run(0.5);
        // Escape must answer only the question and leave the guide as it was; otherwise the second
        // click on the exit button would find nothing to press.
        Driver.Press(Key.Escape);
        Driver.Run(0.5);
        Driver.Click(Leave);
        Driver.Run(0.5);
        Driver.Confirm();
        // A new_step of 0 means that no guide is under way, which is why the restart below must
        // show none.
        Assert.Equal((null, 0), (NewGuideWin.Instance, Common.userVo.new_step));

        Restart();
        Assert.Null(NewGuideWin.Instance);
    }

    [Fact]
    public void The_news_waits_until_there_is_time_for_it_and_can_be_read_again()
    {
        StartWithoutFilm();
        Driver.FollowGuide(_ => true);
        Restart();
        // The player is still in the middle of the guide, so the news is held back. It appears
        // only on a start after the guide has been finished.
        Assert.False(Windows.IsOpen(WinName.NoticeWin));
        Driver.FollowGuide();

        // As after a change of language.
        Common.isAutoLogin = true;
        IncClass.returnLoginWin(false);
        Driver.Run(1);
        WaitForScene();
        Restart();
        Assert.True(Windows.IsOpen(WinName.NoticeWin));

        // Reading counts once: the start before this one showed the news, so this one must not,
        // and it has to be opened from the settings.
        Restart();
        Assert.False(Windows.IsOpen(WinName.NoticeWin));
        Driver.OpenWindow<OperationWin>();
        Driver.Click("Main/OperationWin/userInfoBox/operationListBox/operationListGridBox/operationList/operation5");
        Driver.Run(0.5);
        Assert.Contains(GiftCodes.All.First(), Driver.Text("Main/NoticeWin/infoListBox/infoListGridBox/noteInfoLab"));
    }

    [Fact]
    public void Who_presses_Escape_as_the_film_ends_can_still_log_in()
    {
        Start();
        Driver.WaitFor("Main/CgOpenWin", seconds: 60);
        Driver.Run(1);
        Driver.Press(Key.Escape);
        Driver.WaitFor("Main/LoginWin");
        Driver.Run(5);
        LogIn();
    }

    /// <summary>
    /// The server keeps its state in Folder and the client in a folder below it, so a second call
    /// in the same test finds the same player. The guide is on by default, even for a player who
    /// began without it.
    /// </summary>
    private void Start(bool hasGuide = true)
    {
        var stage = Game.MakeStage(new Desktop(), Path.Combine(Folder, "client"));
        Driver = new GameDriver(stage, new ServerSettings { Folder = Folder, HasGuide = hasGuide }, hasSeenFilm: false);
        Driver.Run(0.5);
    }

    private void StartWithoutFilm(bool hasGuide = true)
    {
        Start(hasGuide);
        Driver.Click("Main/CGACT/AnchorTopRight/closePanel/closeBt");
        LogIn();
    }

    private void LogIn()
    {
        Driver.Run(0.5);
        Driver.Click($"{Login}/agreementBox/chooseBox/confirmBt");
        Driver.Click($"{Login}/quickLoginBox/accountList/guestBt");
        Driver.Confirm();
        WaitForScene();
    }

    /// <summary>
    /// The old driver must be disposed before another opens the same folder. Nobody logs in here:
    /// the client is expected to do so by itself. Windows and nodes fetched earlier belong to the
    /// old client and must be looked up again.
    /// </summary>
    private void Restart()
    {
        Driver.Dispose();
        Start();
        WaitForScene();
    }

    /// <summary>
    /// SysWin can exist while the loading window still covers it, so both are checked before a test
    /// clicks anything.
    /// </summary>
    private void WaitForScene()
    {
        Driver.WaitUntil(() => SysWin.Instance is not null && !IncClass.isShown(WinName.LoadingWin), "the first scene", 20);
        Driver.Run(0.1);
    }

    /// <summary>Lets the city grow until a feature is open, and has that one announced.</summary>
    private void Announce(unlock_fun_config feature)
    {
        const int AllBuildingsStand = 8, CampSystem = 3;
        StartWithoutFilm(hasGuide: false);
        // Such a feature needs a player who has left the starter system, so he is moved and his
        // camp is noted as chosen, before the restart makes the client load it.
        if (FunId.BeginsBeyondStarterSystem(feature.FunId))
        {
            Driver.Server.Do(world =>
            {
                var player = world.Find(Common.userId)!;
                world.Module<Cities>().Resettle(player, CampSystem);
                SavedStates.Set(player, "camp", "Camp", (sbyte)1);
            });
        }

        // The guide does not take a player who has begun without it for a newcomer.
        Restart();
        Windows.Close(WinName.NoticeWin);
        Driver.Server.Do(world =>
        {
            var player = world.Find(Common.userId)!;
            // The larger of the two levels counts: a feature with BuildLv 5 gets buildings of
            // level 8, one with BuildLv 12 gets level 12. Refetch then has the client ask for its
            // building list again.
            world.Module<Buildings>().Fill(player, Math.Max(AllBuildingsStand, feature.BuildLv));
            player.Refetch(send_get_build_list.Id);
        });
        Driver.Run(1);
        Main.Open<UnlockFunWin>().initData(feature.FunId);
        Driver.WaitUntil(() => NewGuideWin.Instance is not null, "the introduction");
    }

    /// <summary>Once each: two tasks, the centre, a ship, a captain on it, and a fleet that beats the scouts.</summary>
    private void AssertAllIsDone()
    {
        // The check also changes the player: it advances the server, fills his buildings to level
        // 2 and collects the third task. What a test does afterwards meets that state.
        const int ThirdTask = 1003, DefeatScouts = 1004;
        Driver.Run(1);
        Assert.Equal((0, 1f), (Common.userVo.new_step, SysWin.Instance!.Node.Alpha));
        // The third task being the current one shows that exactly the two before it have been
        // collected.
        Assert.Equal((ThirdTask, 2),
            (SysWin.Instance.mainTaskItem!.dataVo!.task_id, Common.allBuildItemVos.Single(build => build.buildId == BuildId.Core).lv));
        Driver.Server.Advance(300);
        Driver.Server.Do(world =>
        {
            var player = world.Find(Common.userId)!;
            var hangar = player.Get<Hangar>();
            Assert.Equal((4, 4), (hangar.Ships.Count, hangar.Captains.Count(captain => captain.ShipId > 0)));
            var quests = world.Module<LocalServer.Quests>();
            world.Module<Buildings>().Fill(player, 2);
            quests.Handle(player, new send_task_receive { task_id = ThirdTask });
            // The fourth task must be finished the moment it appears, because the victory it asks
            // for was already won during the guide.
            Assert.True(quests.Handle(player, new send_task_navigate_list()).task_list is [{ task_id: DefeatScouts, is_finish: true }]);
        });
    }
}
