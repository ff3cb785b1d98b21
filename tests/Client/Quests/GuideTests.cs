using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

public sealed class GuideTests : IDisposable
{
    private const string Login = "Main/LoginWin/AnchorCenter", Leave = "Main/NewGuideWin/newGuideBg/exitBt";
    private const int LeagueLessons = 3;

    private readonly string folder = Directory.CreateTempSubdirectory("voidrim").FullName;
    private GameDriver driver = null!;

    public static TheoryData<short> Introduced =>
        [.. unlock_fun_config.GetList().Where(row => row.NewGuideStep > 0).Select(row => (short)row.Id)];

    private SkiaSharp.SKRect Box(string part) => driver.Get($"Main/NewGuideWin/{part}").BoxOnScreen();

    public void Dispose()
    {
        driver.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void A_first_start_leads_through_film_login_and_guide()
    {
        Start();
        driver.Run(34.5);
        Assert.True(Windows.IsOpen(WinName.CgOpenWin) && !Windows.IsOpen(WinName.LoginWin));
        driver.WaitFor(Login, 5);
        Assert.False(Windows.IsOpen(WinName.CgOpenWin));
        LogIn();

        List<int> seen = [];
        driver.FollowGuide(step =>
        {
            seen.Add(step.Id);
            Assert.False(driver.Get(Leave).IsShown);

            if (step is { HasTarget: true, TipName: not "none" })
            {
                Assert.False(Box("newGuideBg").IntersectsWith(Box("clickFrame")), $"Step {step.Id} covers what it points at");
            }

            // Neither a key nor a click beside the frame leads astray.
            driver.Press(Key.Escape);
            if (step.IsButton && step.TipName != "none")
            {
                driver.ClickAt(new(-620, 330));
            }

            Assert.Equal(step, GuideFollower.Shown);
            return false;
        });

        Assert.Equal(new_guide_config.GetList().Where(step => step is { CanBeLeft: false, IsSpecialNewStep: false, IsServerStep: false })
            .Select(step => step.Id), seen);
        AssertAllIsDone();
        Restart();
        driver.Run(3);
        Assert.Null(NewGuideWin.Instance);
    }

    /// <summary>Each step is interrupted once, when it is first seen.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_guide_goes_on_after_an_interruption_at_any_step(bool quits)
    {
        StartWithoutFilm();
        HashSet<int> interrupted = [];
        for (driver.FollowGuide(IsNew); NewGuideWin.Instance is { } guide; driver.FollowGuide(IsNew))
        {
            if (quits)
            {
                Restart();
            }
            else
            {
                driver.Server.Cut();
                driver.WaitUntil(() => NewGuideWin.Instance != guide, "the line to come back", 60);
            }
        }

        Assert.True(interrupted.Count > 25);
        AssertAllIsDone();

        // The last words are not said again.
        bool IsNew(new_guide_config step) => step.NextStep > 0 && interrupted.Add(step.Id);
    }

    [Fact]
    public void The_guide_goes_on_by_itself_but_spends_nothing_and_sends_no_fleet()
    {
        StartWithoutFilm();
        while (GuideFollower.Shown is not { IsPress: true })
        {
            driver.WaitUntil(() => GuideFollower.Shown is { WaitsForPlayer: true }, "a step that waits for the player", 600);
            var step = GuideFollower.Shown;
            driver.Run(15);
            Assert.Equal(step, GuideFollower.Shown);
            driver.FollowGuide(next => next != step || step!.IsPress);
        }

        // Open space is not what the guide has asked for.
        var fleet = Common.allMapItemVos.Single(item => item is { IsOwn: true, _sortId: MapItemSort.StandArmy });
        fleet.doMove(null, fleet.Node.Position + new System.Numerics.Vector2(300));
        driver.Run(1);
        Assert.Equal((ArmyState.Stand, true), (fleet._state, GuideFollower.Shown!.IsPress));
    }

    [Fact]
    public void The_last_words_do_not_lie_over_the_battle_that_the_fleet_begins_nor_come_back_after_it()
    {
        StartWithoutFilm();
        driver.FollowGuide(step => step is { CanBeLeft: false, NextStep: 0 });
        driver.WaitUntil(() => IncClass.isShown(WinName.Battle) && !IncClass.isShown(WinName.LoadingWin), "the battle", 20);
        driver.Run(3);
        Assert.Null(NewGuideWin.Instance);
    }

    [Fact]
    public void The_first_battle_cannot_be_left()
    {
        StartWithoutFilm();
        driver.FollowGuide(step => step.ControlName == "leadEnemy");
        driver.Click("Main/NewGuideWin/clickFrame");
        driver.Run(1);

        // The question is still open when the next step comes.
        driver.Press(Key.Escape);
        driver.WaitUntil(() => !Common.isSpecialNewStep, "the lesson on skills", 15);
        driver.Confirm();
        driver.Run(1);
        Assert.True(Battle.Instance!.IsShown && GuideFollower.Shown is { IsButton: true });
    }

    [Fact]
    public void A_window_that_comes_in_between_hides_the_guide_and_leaves_no_dead_end()
    {
        StartWithoutFilm();
        driver.FollowGuide(step => step.ControlName.EndsWith("lvUpBt", StringComparison.Ordinal));
        IncClass.tipWin("News");
        driver.Run(15);
        Assert.Null(GuideFollower.Shown);

        driver.Press(Key.Escape);
        driver.FollowGuide();
        AssertAllIsDone();
    }

    [Theory]
    [InlineData(nameof(BuildInfoWin))]
    [InlineData(nameof(EmployHeroWin))]
    public void After_a_refusal_the_guide_teaches_the_same_again(string window)
    {
        StartWithoutFilm();
        driver.FollowGuide(step => step.WinName == window && step.IsCostly);
        var (refused, money) = (GuideFollower.Shown, Common.userVo.game_money);
        driver.Server.Do(world => world.Find(Common.userId)!.Info.game_money = 0);
        driver.Click("Main/NewGuideWin/clickFrame");
        driver.Run(1);
        driver.WaitUntil(() => GuideFollower.Shown?.CorrectStep == refused!.CorrectStep, "the lesson to come back", 6);

        driver.Server.Do(world => world.Find(Common.userId)!.Info.game_money = money);
        driver.FollowGuide();
        AssertAllIsDone();
    }

    /// <summary>After a cut line there is a moment without the guide, in which a window can be opened.</summary>
    [Fact]
    public void A_window_under_the_first_scene_does_not_stop_the_guide()
    {
        StartWithoutFilm();
        driver.FollowGuide(_ => true);
        InitialSceneWin.Instance!.Node.DestroyNow();
        driver.OpenWindow(WinName.HeadFunctionWin);
        NewGuideWin.Instance!.sendGetNextSetp();

        driver.WaitUntil(() => IncClass.isShown(WinName.Battle) && !IncClass.isShown(WinName.LoadingWin), "the battle", 60);
        driver.Press(Key.Escape);
        driver.FollowGuide(_ => true);
        Assert.Equal(WinName.BattleWin, GuideFollower.Shown?.WinName);
    }

    [Theory]
    [MemberData(nameof(Introduced))]
    public void A_feature_introduces_itself(short feature)
    {
        var row = unlock_fun_config.GetObj(feature);
        Announce(row);

        List<int> seen = [];
        driver.FollowGuide(step =>
        {
            seen.Add(step.Id);
            return false;
        });

        Assert.Equal(new_guide_config.GetList().Where(step => step.NewGuideSortId == row.NewGuideSortId).Select(step => step.Id), seen);
    }

    [Fact]
    public void An_introduction_can_be_left_and_comes_back_only_once()
    {
        Announce(unlock_fun_config.GetList().First(row => row.NewGuideSortId == LeagueLessons));
        driver.FollowGuide(_ => true);
        Restart();
        driver.FollowGuide(_ => true);

        // The question lies over the guide, and takes the keys.
        driver.Click(Leave);
        driver.Run(0.5);
        driver.Press(Key.Escape);
        driver.Run(0.5);
        driver.Click(Leave);
        driver.Run(0.5);
        driver.Confirm();
        Assert.Equal((null, 0), (NewGuideWin.Instance, Common.userVo.new_step));

        Restart();
        Assert.Null(NewGuideWin.Instance);
    }

    private void Start(bool hasGuide = true)
    {
        var stage = Game.MakeStage(new Desktop(), Path.Combine(folder, "client"));
        driver = new GameDriver(stage, new ServerSettings { Folder = folder, HasGuide = hasGuide }, hasSeenFilm: false);
        driver.Run(0.5);
    }

    private void StartWithoutFilm(bool hasGuide = true)
    {
        Start(hasGuide);
        driver.Click("Main/CGACT/AnchorTopRight/closePanel/closeBt");
        LogIn();
    }

    private void LogIn()
    {
        driver.Run(0.5);
        driver.Click($"{Login}/agreementBox/chooseBox/confirmBt");
        driver.Click($"{Login}/quickLoginBox/accountList/guestBt");
        driver.Confirm();
        WaitForScene();
    }

    private void Restart()
    {
        driver.Dispose();
        Start();
        WaitForScene();
    }

    private void WaitForScene()
    {
        driver.WaitUntil(() => SysWin.Instance is not null && !IncClass.isShown(WinName.LoadingWin), "the first scene", 20);
        driver.Run(0.1);
    }

    /// <summary>Lets the city grow until a feature is open, and has that one announced.</summary>
    private void Announce(unlock_fun_config feature)
    {
        const int AllBuildingsStand = 8, CampSystem = 3;
        StartWithoutFilm(hasGuide: false);
        if (FunId.IsOfCamps(feature.FunId))
        {
            driver.Server.Do(world =>
            {
                var player = world.Find(Common.userId)!;
                world.Module<Cities>().Resettle(player, CampSystem);
                SavedStates.Set(player, "camp", "Camp", (sbyte)1);
            });
        }

        // The guide does not take a player who has begun without it for a newcomer.
        Restart();
        Windows.Close(WinName.NoticeWin);
        driver.Server.Do(world =>
        {
            var player = world.Find(Common.userId)!;
            world.Module<Buildings>().Fill(player, Math.Max(AllBuildingsStand, feature.BuildLv));
            player.Refetch(send_get_build_list.Id);
        });
        driver.Run(1);
        Main.Open<UnlockFunWin>().initData(feature.FunId);
        driver.WaitUntil(() => NewGuideWin.Instance is not null, "the introduction");
    }

    /// <summary>Once each: two tasks, the centre, a ship, a captain on it, and a fleet that beats the scouts.</summary>
    private void AssertAllIsDone()
    {
        const int ThirdTask = 1003, DefeatScouts = 1004;
        driver.Run(1);
        Assert.Equal((0, 1f), (Common.userVo.new_step, SysWin.Instance!.Node.Alpha));
        Assert.Equal((ThirdTask, 2),
            (SysWin.Instance.mainTaskItem!.dataVo!.task_id, Common.allBuildItemVos.Single(build => build.buildId == BuildId.Core).lv));
        driver.Server.Advance(300);
        driver.Server.Do(world =>
        {
            var player = world.Find(Common.userId)!;
            var hangar = player.Get<Hangar>();
            Assert.Equal((4, 4), (hangar.Ships.Count, hangar.Captains.Count(captain => captain.ShipId > 0)));
            var quests = world.Module<LocalServer.Quests>();
            world.Module<Buildings>().Fill(player, 2);
            quests.Handle(player, new send_task_receive { task_id = ThirdTask });
            Assert.True(quests.Handle(player, new send_task_navigate_list()).task_list is [{ task_id: DefeatScouts, is_finish: true }]);
        });
    }
}
