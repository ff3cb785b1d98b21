/*
 * Tests fields whose places are taken, shared and fought over by the player and the computer's
 * commanders. The constructor picks the nearest metal field, and all tests work on it. Gather
 * sends the player's own guard there through the windows, while SendTo gives another commander his
 * order directly on the server. SkipUntil then passes the time until the server's state fits, and
 * the tests compare the windows with that state. The field is a live object of the server, so its
 * BattleId can be asked again and again.
 */
using Voidrim.Driver;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>Fields with several slots.</summary>
public sealed class MineTests : MapErrand
{
    /// <summary>
    /// The number of the place completes the path: 1 and 2 exist on this field, and the third row
    /// stays inactive.
    /// </summary>
    private const string Slots = "Main/MineWin/mineListBox/mine";
    private const string First = $"{Slots}1/itemMineTeamList", Second = $"{Slots}2/itemMineTeamList";

    private readonly MapThing field;

    public MineTests()
    {
        StartOnMap(GameDriver.InGame());
        field = OnServer(me => Nearest(me, MapItemSort.Metal));
    }

    [Fact]
    public void A_field_is_shared_with_a_neighbour_and_left_with_what_was_gathered()
    {
        Gather();
        Assert.True(Driver.Get($"{Slots}2/pickBt").IsShown);
        Assert.False(Driver.Get($"{Slots}3").Active);
        // Taken before the wait for the neighbour, so that the stock has time to fall while the
        // guard gathers.
        var (stock, metal) = (Stock(), Common.userVo.metal);
        Driver.WaitUntil(() => Driver.Get(Second).Active, "a neighbour to come", 80);
        // The server's own count of seconds until the guard is done; the label may differ by two,
        // since it is read a moment later.
        var left = OnServer(me => me.World.Get<Galaxy>().FleetActions.Single(work => work.Fleet.OwnerId == me.Id).End - me.World.Clock.Now);
        Assert.Equal(left, TimeSpan.Parse(Driver.Text($"{First}/pickTimeLab")).TotalSeconds, tolerance: 2);
        Assert.True(Stock() < stock);
        // What a stranger has gathered is not told, unlike the time of the own fleet.
        Assert.Equal("-/-", Driver.Text($"{Second}/pickNum"));

        Click(Second, $"{Second}/actBox/infoBt");
        Assert.NotEmpty(Driver.Get("Main/MineWin/rigListBox/mineRigGridBox/mineRigList").Children);
        Click("Main/MineWin/rigListBox/closeBt", First, $"{First}/actBox/backBt");
        Driver.Run(1);
        Assert.True(Common.userVo.metal > metal);
        Assert.True(Driver.Get($"{Slots}1/pickBt").IsShown);
        // The neighbour still gathers after the guard has left, so the field's state stays the
        // same.
        Assert.Equal(ArmyState.Mine, OnServer(me => field.SeenBy(me).state));
    }

    [Fact]
    public void A_stronger_fleet_is_seen_coming_and_drives_the_player_off_with_what_he_has_gathered()
    {
        Gather();
        // The strongest commander is sent to place 1, which the guard holds, so that he arrives as
        // an attacker and wins.
        var rival = OnServer(me => SendTo(me.World.Module<Commanders>().In(field.Area).MaxBy(other => other.Info.fire_power)!, 1));
        Driver.Run(1.5);
        // The text holds all states in one string divided by bars; index 3 is the one shown while
        // an attacker approaches.
        Assert.Contains(IncClass.Inter(Say.MineStates).Split('|')[3], Driver.Text($"{First}/battleLabel"));

        var metal = Common.userVo.metal;
        SkipUntil(_ => field.BattleId > 0, "the battle");
        // The yield is credited by the time the battle has begun, without waiting for its outcome.
        Assert.True(Common.userVo.metal > metal);
        // The battle's screen opens by itself and has to be there before it can be closed; only
        // then does the test skip on to the end.
        Driver.WaitUntil(() => Battle.Instance is { IsShown: true, allRigList.Count: > 0 }, "the battle's screen");
        Battle.Instance!.closeWin();
        SkipUntil(_ => field.BattleId == 0, "its end");
        var atWork = OnServer(me => me.World.Get<Galaxy>().FleetActions.FindAll(work => work.TargetId == field.Id));
        Assert.Equal(rival.Id, atWork.Single(work => work.Slot == 1).Fleet.OwnerId);
    }

    [Fact]
    public void A_stranger_is_attacked_from_the_window_and_a_slot_that_does_not_exist_is_refused()
    {
        var weakest = OnServer(me => me.World.Module<Commanders>().In(field.Area).MinBy(other => other.Info.fire_power)!);
        // The field has two places, so an order for a third is refused on the server, whatever the
        // window would offer.
        OnServer(_ => Assert.Throws<Refusal>(() => SendTo(weakest, 3)));
        OnServer(_ => SendTo(weakest, 2));
        SkipUntil(me => field.SeenBy(me).state == ArmyState.Mine, "the stranger to gather");
        Choose(field);
        Click($"{Ring}/attackArmyBt", Second, $"{Second}/actBox/atkBt");
        // Before anyone has looked into the stranger's fleet the window gives a rough estimate.
        // After infoBt it shows the exact power, which is why the attack window is closed and
        // opened again.
        Assert.Equal(IncClass.Inter(Say.StoreEstimates).Split('|')[0], Driver.Text($"{Trip}/targetPowerLab"));
        Windows.Close(WinName.WarWin);
        Driver.Run(0.5);
        Click(Second, $"{Second}/actBox/infoBt", "Main/MineWin/rigListBox/closeBt", Second, $"{Second}/actBox/atkBt");
        var power = OnServer(_ => FieldPower.Of(weakest, weakest.Get<Hangar>().Fleets.Single(fleet => fleet.Journey.TargetId == field.Id)));
        Assert.Equal(Figures.Short(power), Driver.Text($"{Trip}/targetPowerLab"));
        SendGuard();
        Assert.Contains(IncClass.Inter(Say.MineStates).Split('|')[1], Driver.Text($"{Second}/battleLabel"));
        SkipUntil(_ => field.BattleId > 0, "the battle");
    }

    [Fact]
    public void The_second_neighbour_who_follows_an_established_player_wants_his_slot()
    {
        Gather();
        // Prepares what the visit depends on: filled buildings and one visit already counted, so
        // that the next neighbour is the second. The returned value merely gives the lambda a
        // result.
        OnServer(me =>
        {
            me.World.Module<Buildings>().Fill(me, 6);
            return me.Get<ProspectorState>().Visits = 1;
        });
        Driver.WaitUntil(
            () => Driver.Text($"{First}/battleLabel").Contains(IncClass.Inter(Say.MineStates).Split('|')[3]), "an attacker to set out");
    }

    /// <param name="isSeen">The window with the places is open, and hears of each that is taken.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_wants_to_gather_does_not_fight_those_who_have_come_meanwhile(bool isSeen)
    {
        // They come from different leagues, so neither counts as a companion of the other at the
        // field.
        var others = Strangers(2);
        if (isSeen)
        {
            OnServer(_ => SendTo(others[0], 2));
            SkipUntil(_ => IsHeldBy(others[0]), "a neighbour");
        }

        Choose(field);
        Click($"{Ring}/attackArmyBt");
        if (isSeen)
        {
            Click($"{Slots}1/pickBt");
        }

        Click($"{War}/autoRigBt");
        // Those who already hold a place are left out before the numbers are given. If others[0]
        // sits in place 2, others[1] alone remains with index 0 and goes to place 1; otherwise the
        // two go to 1 and 2.
        OnServer(_ => others.Where(other => !IsHeldBy(other)).Index().ToList().ForEach(other => SendTo(other.Item, other.Index + 1)));
        SkipUntil(_ => others.TrueForAll(IsHeldBy), "all places to be taken");
        if (isSeen)
        {
            // The open window hears that its place is gone and closes the fleet's window without a
            // click.
            Driver.Run(1.5);
            Assert.False(Windows.IsOpen(WinName.WarWin));
        }
        else
        {
            // The third stranger attacks place 1, so a battle runs when the player sends his
            // fleet. His order was to gather, and it must be refused instead of making him join
            // the fight.
            OnServer(_ => SendTo(Strangers(3)[2], 1));
            SkipUntil(_ => field.BattleId > 0, "a battle for one of them");
            Click($"{Trip}/mapGotoWarBt");
        }

        AssertTip(Say.PlaceTaken);
        Assert.DoesNotContain(OnServer(me => me.Get<Hangar>().Fleets), fleet => fleet.Journey.TargetId == field.Id);
    }

    [Fact]
    public void A_fleet_that_is_dragged_onto_a_full_field_attacks_nobody_there()
    {
        var others = Strangers(2);
        OnServer(_ => others.Index().ToList().ForEach(other => SendTo(other.Item, other.Index + 1)));
        SkipUntil(_ => others.TrueForAll(IsHeldBy), "all places to be taken");
        var guard = Common.allMapItemVos.First(item => item is { IsOwn: true, _sortId: MapItemSort.StandArmy });
        // Calls the move directly, as if the fleet had been dropped on the field, so no window
        // asks for a place first.
        guard.doMove(Common.allMapItemVos.Single(item => item._id == field.Id && item._sortId == field.Sort), default);
        Driver.Run(0.5);
        AssertTip(Say.PlaceTaken);
        Assert.DoesNotContain(OnServer(me => me.Get<Hangar>().Fleets), fleet => fleet.Journey.TargetId == field.Id);
    }

    [Fact]
    public void Who_was_offered_a_free_field_gathers_though_others_have_begun_to_fight_there()
    {
        OpenNear(2);
        // The offer is opened while the field is still free; the battle begins behind the open
        // window, and the fleet must keep the purpose it was offered.
        Click(NearRows.Single(row => row.dataVo.id == field.Id).Node.Find("infoBt")!);
        BeginBattle();
        Click("Main/NpcInfoWin/atkBt", $"{War}/autoRigBt");
        Assert.Equal("Gather", Driver.Text($"{Trip}/mapGotoWarBt"));
        Click($"{Trip}/mapGotoWarBt");
        Assert.False(OnServer(me => me.Get<Hangar>().Fleets.Single(fleet => fleet.Journey.TargetId == field.Id).Journey.IsForBattle));
    }

    [Fact]
    public void Who_joins_a_battle_at_a_field_comes_to_fight_though_there_is_a_free_place()
    {
        BeginBattle();
        Choose(field);
        Click($"{Ring}/attackArmyBt", "Main/MemberBoxWin/joinBattleBt", $"{War}/autoRigBt");
        Assert.Equal("Attack", Driver.Text($"{Trip}/mapGotoWarBt"));
        Click($"{Trip}/mapGotoWarBt");
        // The battle fills one place and the other is free, so having a side in the battle proves
        // that the fleet did not simply settle down to gather.
        SkipUntil(me => me.World.Module<Battles>().Find(field.BattleId)!.SideOf(me.Id) is not null, "the fleet to fight");
    }

    /// <summary>For the first place of the field.</summary>
    private void BeginBattle()
    {
        // Both go to place 1, one after the other: the first takes it, and the second finds him
        // there and fights. The wait therefore ends on either event.
        foreach (var other in Strangers(2))
        {
            OnServer(_ => SendTo(other, 1));
            SkipUntil(_ => IsHeldBy(other) || field.BattleId > 0, "him to arrive");
        }
    }

    /// <summary>Each from another league, the strongest first.</summary>
    private List<Player> Strangers(int count) => OnServer(me => me.World.Module<Commanders>().In(field.Area)
        .OrderByDescending(other => other.Info.fire_power).DistinctBy(me.World.Module<Leagues>().Of).Take(count).ToList());

    /// <summary>
    /// A commander holds a place once his fleet is at work there; one still on its way does not
    /// count.
    /// </summary>
    private bool IsHeldBy(Player commander) => commander.World.Get<Galaxy>().FleetActions.Exists(
        work => work.TargetId == field.Id && work.Fleet.OwnerId == commander.Id);

    private int Stock() => int.Parse(Driver.Text("Main/MineWin/mineNumBox/mineNum").Replace(",", ""));

    private void SendGuard() => Click($"{War}/autoRigBt", $"{Trip}/mapGotoWarBt");

    /// <summary>Sends the guard, and looks at the field once it is there.</summary>
    private void Gather()
    {
        Choose(field);
        Assert.Contains("Gather", Driver.Texts($"{Ring}/attackArmyBt"));
        Click($"{Ring}/attackArmyBt");
        SendGuard();
        // Waits for the client's map, not the server, because the list opened next is drawn from
        // what the client knows. Afterwards the window with the places is left open for the
        // caller.
        Driver.WaitUntil(() => Map.Instance!.selectMapItem(field.Id, field.Sort)!._state == ArmyState.Mine, "the guard to gather", 60);
        OpenNear(2);
        Click(NearRows.Single(row => row.Node.Find("myTeam")!.Active).Node.Find("infoBt")!);
    }

    /// <summary>The fleet starts beside the field.</summary>
    private Player SendTo(Player commander, int slot)
    {
        // Moving the city sets the length of the journey. At 700 units the rival is still under
        // way after the 1.5 seconds that one test waits before it reads the warning.
        var city = commander.World.Module<StarSystems>().CityOf(commander)!;
        city.X = field.X + 700;
        city.Y = field.Y;
        var order = Outings.OrderOf(Fleets.Strongest(commander), field);
        // The order carries the wanted place in one3, counted from 1; a number the field does not
        // have makes Handle throw a Refusal.
        order.one3 = slot;
        commander.World.Module<MarchOrders>().Handle(commander, new send_team_atk_map_goods { atk_info = order });
        return commander;
    }
}
