/*
 * Plays battles through the client's own windows with a GameDriver and checks what they show
 * against the Fight that the local server runs. The constructor brings up the map; Open or Keep
 * then starts a battle and stores its id and its Fight in battleId and fight. Enter goes back to
 * that stored battle, live or as a replay, so it needs one of them to have run before. Tests wait
 * for conditions instead of fixed moments, and AssertOutcomeIsShown and LeaveAfterTheEnd close a
 * battle that was fought out.
 */
using System.Numerics;
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>A player in battles that the server fights.</summary>
public sealed class BattleScreenTests : IDisposable
{
    private const string Overlay = "Main/Battle/BattleWin";
    private const string Orders = $"{Overlay}/BottomRight/heroActBox";
    private const string FirstHead = $"{Overlay}/Bottom/heroPanel/heroList/heroBox1";
    private const string Fleet = "5013 3023 4013 2033 1013";

    private readonly GameDriver driver = GameDriver.InGame();
    /// <summary>
    /// Set together with fight by Keep, and handed to the screen again by Enter.
    /// </summary>
    private long battleId;
    /// <summary>
    /// The server goes on with this fight while a test runs, so Outcome turns from null to a value
    /// under the eyes of WaitUntil. It stays null until Keep has run.
    /// </summary>
    private Fight fight = null!;

    /// <summary>
    /// xUnit makes a new instance for each case, so each begins on the map with a driver of its
    /// own.
    /// </summary>
    public BattleScreenTests()
    {
        Main.Instance.openScene(WinName.Map);
        WaitForMap();
    }

    /// <summary>
    /// Looked up at each use, not kept in a field, because tests leave the battle screen and enter
    /// it again.
    /// </summary>
    private static Battle Screen => Battle.Instance!;

    public void Dispose() => driver.Dispose();

    /// <summary>
    /// The battle is seen twice, live on automatic and then as a replay, and both times the screen
    /// is held against the same fight.Outcome.
    /// </summary>
    [Theory]
    [InlineData("5015:124 3015:114 2015:106 1015:128 4015:119", "5015:108 3015:122 2015:112 1015:135 4015:115 @15 3015:132 2015:125")]
    [InlineData("5015:101 3015:103 2015:126 1015:130 3015:134", "1000 t61 t63 t64 t65 1513*2")]
    public void A_replay_ends_as_its_battle_did(string own, string others)
    {
        Open(own, others);
        driver.Click($"{Orders}/autoBattleBt");
        driver.WaitUntil(() => fight.Outcome is not null, "the end", 200);
        driver.Run(3.5);
        AssertOutcomeIsShown();
        // The player's ships are the attackers. A draw has no winner, so it would count as
        // "Defeat" here.
        Assert.Equal(fight.Outcome!.Winner == Side.Attackers ? "Victory" : "Defeat", driver.Text($"{Overlay}/Center/resultBox/resultLab"));
        LeaveAfterTheEnd();

        Enter(Battle.Replay);
        // A replay takes no commands, so the heads of the own ships stay hidden.
        Assert.False(driver.Get(FirstHead).IsShown);
        driver.WaitFor($"{Overlay}/Center/resultBox", 200);
        driver.Run(1.3);
        AssertOutcomeIsShown();
        LeaveAfterTheEnd();
    }

    [Fact]
    public void Skills_that_are_switched_on_do_not_repair_scratches()
    {
        // Finds a piece of equipment that carries the repair skill, so that the first ship has
        // something it could cast.
        var drones = equip_config.GetList().First(row => row.SkillId == BattleSkill.RepairDrones).ParentEquipId;
        Open($"5015:{drones} 3015:0", "1511:0*4");
        driver.Click($"{Orders}/autoBattleBt");
        driver.WaitUntil(() => fight.Outcome is not null, "the end", 200);
        var own = fight.Fleets[0].Ships;
        // Without damage the missing skill orders would prove nothing, so somebody must have been
        // hit.
        Assert.Contains(own, ship => ship.Taken > 0);
        // The cast matters: as whole numbers, 90 of 100 would give 0. The hull has to end at or
        // above the share where repair begins, which makes any cast a wasted one.
        Assert.All(own, ship => Assert.InRange((float)ship.Hull / ship.Ship.Stats.Hull, BattleSkill.HullToRepair, 1));
        Assert.DoesNotContain(fight.Orders, order => order.Kind == OrderKind.Skill);
    }

    [Fact]
    public void The_player_is_warned_takes_command_and_is_obeyed()
    {
        // Only newcomers are taken into their battles unasked.
        Common.userVo.my_area_id = (short)map_area_config.GetList().First(area => area.Area_Sort != AreaSort.NewGuide).Id;
        // Keep runs within the same server call as the opening, so the fight is at hand before the
        // warning has even been clicked.
        driver.Server.Do(world =>
            Keep(world, world.Module<Battles>().Open(Skirmish.Of("3013 1013", "4511*3", world.Players.Single().Card()))));
        driver.Run(0.5);
        driver.Click("Main/BattleWarningWin/enterBattleBt");
        driver.WaitForBattle();
        var (ship, enemy) = (Screen.myRigList[0], Screen.allRigList.Find(rig => rig is { IsFriend: false, _isHero: true })!);

        // Nobody is chosen yet, so nobody leaves the automatic.
        driver.ClickAt(new(-300, -200));
        Assert.Equal("FunctionBt2_1", driver.Get<Button>($"{Orders}/battleActionBt1").PictureName);

        // The zoom is changed before ToField is asked below, so the goal is worked out with the
        // view that the click will meet.
        driver.Stage.Input.WheelTurned(Vector2.Zero, -20);
        driver.Run(1);
        Assert.Equal(3.3f, Screen.nowMapSize);
        driver.Click($"{FirstHead}/rigImg");
        var goal = Screen.ToField(new(-330, -150));
        driver.ClickAt(new(-330, -150));
        // The destination changes when the order has been to the server and back, hence the wait;
        // within 20 of the goal is near enough.
        driver.WaitUntil(() => Vector2.Distance(ship.flight.Destination, goal) < 20, "the server to send the ship there");
        Assert.Equal("FunctionBt2_0", driver.Get<Button>($"{Orders}/battleActionBt1").PictureName);

        var auto = driver.Get<Button>($"{Orders}/battleActionBt1");
        // The move order has just ended the automatic. The first press of C therefore brings it
        // back and the second ends it again, which leaves the ship in the player's hands for the
        // steps below.
        foreach (var looks in new[] { "FunctionBt2_1", "FunctionBt2_0" })
        {
            driver.Press(Key.C);
            Assert.Equal(looks, auto.PictureName);
        }

        // Switching the automatic must not change the choice: one of the two own ships is still
        // the chosen one.
        Assert.Single(Screen.myRigList, rig => rig.ChosenAt is not null);

        // A single ship was chosen up to here, yet after this key the target goes to both. The
        // enemy moves, so its place on the screen is worked out at the moment of the click.
        driver.Press(Key.A);
        driver.ClickAt(Screen.ToScreen(enemy.Position));
        Assert.All(Screen.myRigList, rig => Assert.Same(enemy, rig._moveTarget));
        driver.WaitUntil(() => enemy._nowHp < enemy._maxHp, "the target to be hit", 30);

        // The first time the ship casts by itself, and its head tells; then it leaves the player time to do it.
        driver.Press(Key.D1);
        driver.ClickAt(new(-330, -150));
        driver.WaitFor($"{FirstHead}/readyImg", 60);
        // Read once the head says that the skill is ready again. The cast the ship made by itself
        // is then already counted, and a different number after Q can be put down to the key.
        var unasked = driver.Text($"{FirstHead}/skillBt/skillNum");
        Assert.True(ship.LastSkill.Id > 0);
        driver.Press(Key.Q);
        driver.Run(1);
        Assert.NotEqual(unasked, driver.Text($"{FirstHead}/skillBt/skillNum"));
        Assert.Contains(fight.Orders, order => order.Kind == OrderKind.Skill);
    }

    [Fact]
    public void Leaving_and_a_cut_line_cost_neither_the_screen_nor_the_loot()
    {
        Open("5015 3015", "1511 @25 3513");
        // Loot has to be on board before the player leaves, or the check of the bag at the end
        // would say nothing about leaving.
        driver.WaitFor($"{Overlay}/TopRight/rewardBt", 30);
        driver.Press(Key.Escape);
        driver.Run(0.5);
        driver.Confirm();
        WaitForMap();
        Enter(Battle.Live);

        driver.Server.Cut();
        // The old screen must be seen to go first. Otherwise WaitForBattle could be content with
        // the one that still stands from before the cut.
        driver.WaitUntil(() => !Screen.IsShown, "the line to be back", 30);
        driver.WaitForBattle();
        // Two ships were sent; loading the battle again must neither lose nor double them.
        Assert.Equal(2, Screen.myRigList.Count);
        driver.WaitUntil(() => fight.Outcome is not null, "the end", 120);
        driver.Run(3.5);
        AssertOutcomeIsShown();
        LeaveAfterTheEnd();
        Assert.Contains(Data.userBagGoodsVos, goods => goods is { goods_sort_id: GoodsSort.Item, goods_id: GoodsIdEum.Repair, num: >= 2 });
    }

    [Fact]
    public void Nobody_is_asked_about_leaving_a_battle_that_is_over()
    {
        Open("5019 3019", "1511");
        driver.Press(Key.Escape);
        driver.Run(0.5);
        Assert.True(Windows.IsOpen(nameof(ConfirmWin)));
        // The question is left unanswered on purpose: the end of the battle has to take it away.
        driver.WaitUntil(() => fight.Outcome is not null, "the end", 60);
        driver.Run(1);
        Assert.False(Windows.IsOpen(nameof(ConfirmWin)));

        // With the battle decided, the same key leads straight to the report.
        driver.Press(Key.Escape);
        Assert.True(Windows.IsOpen(nameof(BattleReportWin)));
    }

    [Fact]
    public void Who_comes_back_from_one_battle_hears_of_the_one_in_the_own_city_until_that_is_over()
    {
        Open("3013", "4513");
        // Any id but that of the battle on the screen will do: it stands for a second battle,
        // which the player is told about once back on the map.
        driver.Server.Do(world => world.Players.Single().Info.battle_id = battleId + 1);
        driver.Run(0.5);
        Screen.closeWin();
        WaitForMap();
        Assert.True(Windows.IsOpen(nameof(ConfirmWin)));

        // Zero means that no battle is waiting, and the question has to vanish without an answer.
        driver.Server.Do(world => world.Players.Single().Info.battle_id = 0);
        driver.Run(0.5);
        Assert.False(Windows.IsOpen(nameof(ConfirmWin)));
    }

    [Fact]
    public void A_call_to_the_own_city_waits_until_the_player_has_answered_another_question()
    {
        // The call comes while a purchase is being confirmed. If it took the place of that
        // question, Return would answer the wrong one and isBought would stay false.
        var isBought = false;
        IncClass.confirmWin("Buy it?", "@Buy", _ => isBought = true);
        driver.Run(0.5);
        Common.userVo.battle_id = 1;
        Main.AskToDefendCity();
        driver.Run(2);
        driver.Press(Key.Return);
        Assert.True(isBought);
        driver.WaitUntil(() => driver.Texts().Contains(IncClass.Inter(Say.AskGoToOwnCityBattle)), "the call");
    }

    [Fact]
    public void An_arena_cannot_be_left_before_it_is_decided()
    {
        Open(Fleet, Fleet);
        // Set after opening, so an ordinary skirmish is treated as an arena by the client. Both
        // sides have the same ships.
        Common.battleType = BattleType.Arena;
        driver.Click($"{Overlay}/TopRight/exitBattleBt");
        driver.Run(0.5);
        driver.Confirm();
        driver.Run(0.5);
        Assert.True(Screen.IsShown);
        Assert.Contains(IncClass.Inter(Say.StayToTheEnd), driver.Texts());
    }

    [Fact]
    public void A_spectator_tells_the_sides_apart_and_gives_no_orders()
    {
        // No player's card is given, so both fleets belong to others and the player can merely
        // watch.
        driver.Server.Do(world => Keep(world, world.Module<Battles>().Open(Skirmish.Of("3013", "3013"))));
        driver.Run(5);
        Enter(Battle.Live);
        Assert.False(driver.Get(Orders).IsShown);
        Assert.NotEqual(Screen.allRigList[0].Colour, Screen.allRigList[1].Colour);
        // Neither ship is the player's own, but one side still has to count as friendly, or the
        // two could not be told apart.
        Assert.Single(Screen.allRigList, rig => rig.IsFriend);
    }

    [Theory]
    [InlineData(Battle.Live, Say.BattleOver)]
    [InlineData(Battle.Replay, Say.ReplayGone)]
    public void A_battle_that_is_gone_says_so_and_leads_back(int kind, int text)
    {
        // The second time the screen is there already.
        for (var time = 0; time < 2; time++)
        {
            Common.openBattleType = kind;
            Common.battleId = 404;
            Main.Instance.openScene(WinName.Battle);
            driver.WaitUntil(() => driver.Texts().Contains(IncClass.Inter(text)), "the reason");
            WaitForMap();
            driver.Run(3);
        }
    }

    /// <summary>
    /// Compares the survivors by unit id, so a ship too many fails as well as one too few. The hull
    /// on the screen may differ by a hundredth of the full hull: with 5000 points, by 50.
    /// </summary>
    private void AssertOutcomeIsShown()
    {
        var survivors = fight.Outcome!.Fleets.SelectMany(fleet => fleet.Ships).Where(ship => ship is { UnitId: > 0, Hull: > 0 }).ToList();
        Assert.Equal(survivors.Select(ship => ship.UnitId).Order(),
            Screen.allRigList.Where(rig => rig._isHero).Select(rig => rig._id).Order());
        Assert.All(survivors, ship => Assert.Equal(ship.Hull, Screen.selectRig(ship.UnitId)!._nowHp, 0.01 * ship.Ship.Stats.Hull));
    }

    /// <summary>
    /// Needs exactly one player in the world, since Single throws otherwise.
    /// </summary>
    private void Open(string own, string others)
    {
        driver.Server.Do(world => Keep(world, Skirmish.Open(world.Players.Single(), own, others)));
        driver.WaitForBattle();
    }

    private void Keep(World world, long id)
    {
        battleId = id;
        fight = world.Module<Battles>().Find(id)!;
    }

    /// <summary>
    /// The scene takes the kind and the id from Common, so both must be set before it is opened.
    /// </summary>
    private void Enter(int kind)
    {
        Common.openBattleType = kind;
        Common.battleId = battleId;
        Main.Instance.openScene(WinName.Battle);
        driver.WaitForBattle();
    }

    private void LeaveAfterTheEnd()
    {
        driver.WaitFor("Main/BattleReportWin");
        Windows.Close(WinName.BattleReportWin);
        WaitForMap();
    }

    /// <summary>
    /// A map that is there but still covered by the loading window does not count as reached.
    /// </summary>
    private void WaitForMap() => driver.WaitUntil(
        () => Map.Instance is { IsShown: true } && SysWin.Instance is { IsShown: true } && !driver.Get("Main/LoadingWin").IsShown,
        "the map", 20);
}
