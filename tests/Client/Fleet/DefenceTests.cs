/*
 * Follows a raid on the player's city from its announcement to the damage it leaves, along with
 * the choice of defenders and the mending of the station. The constructor puts the server's player
 * into me, which the tests then read and change. A raid first gathers, then appears as Attacker on
 * the map, then sets battle_id, and clears it when the battle is over. Establish and
 * StrengthenFleet make the city worth a raid and come before the waiting. PassUntil moves the
 * server's clock, while Driver.Run lets the client catch up and draw.
 */
using Voidrim.Driver;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>Choosing the city's defenders, being attacked, and mending the city.</summary>
public sealed class DefenceTests : Errand
{
    private const string City = "Main/CityWin/buildPanel/movePanel";
    private const string Defenders = "Main/DefensSettingWin";
    private const string Danger = "Main/SysWin/AnchorBottom/pushMessageListBox/pushMessageList/pushAttackers";

    /// <summary>
    /// This is the server's own object rather than the client's copy, so its values change as the
    /// server's clock advances.
    /// </summary>
    private Player me = null!;

    public DefenceTests()
    {
        Driver = GameDriver.InGame();
        // Single demands that the world has exactly one player and throws otherwise.
        Driver.Server.Do(world => me = world.Players.Single());
        Driver.OpenWindow<CityWin>();
    }

    private Hangar Hangar => me.Get<Hangar>();

    /// <summary>
    /// The first thing on the map whose way ends at the player's city, or null while a raid is only
    /// gathering. A thing without a way yields null, which equals no city id.
    /// </summary>
    private MapThing? Attacker => me.World.Module<StarSystems>().Things.FirstOrDefault(thing =>
        thing.Way?.TargetId == me.World.Module<StarSystems>().CityOf(me)!.Id);

    [Fact]
    public void The_chosen_defenders_meet_a_neighbour_and_bring_their_damage_to_the_dock()
    {
        Establish();
        CityWin.Instance!.showBuilding(BuildId.CityDef);
        Driver.Run(1);
        Driver.Click($"{City}/buildButtonList/buildButtonGrid/armyBt");
        Driver.Run(0.5);
        // Nobody has been named yet, and the window shows three captains that the city would take
        // by itself.
        Assert.Equal(3, Driver.Get(Defenders).AllBelow<ItemRigHero>().Count(card => card.IsShown));

        var chosen = Hangar.Captains[1];
        Driver.Click($"{Defenders}/warBt");
        Driver.Run(1);
        Driver.Click(WarWin.Instance!.allHeroVos.Single(row => row._id == chosen.Id).Node.Find("heroRig")!);
        Driver.Run(0.5);
        Driver.Click("Main/WarWin/AnchorCenter/cityWarBox/cityGotoWarBt");
        Driver.Run(1);
        var card = Assert.Single(Driver.Get(Defenders).AllBelow<ItemRigHero>(), card => card.IsShown);
        // With a single defender the total must equal the power on that one card.
        Assert.Equal((chosen.Id, Figures.Whole(card._power)), (card.dataVo!.user_hero_id, Driver.Text($"{Defenders}/allBattlePoint")));

        // Without this the newcomer's fleet would be too weak for raiders to bother with.
        Driver.Server.Do(_ => StrengthenFleet());
        Driver.Server.Advance(70);
        WaitForTip(Say.HostileFleetGathers);
        Driver.Server.Advance(100);
        Driver.Run(0.5);
        Driver.Server.Do(world =>
        {
            Assert.Null(Attacker);
            var raid = world.Module<Missions>().Handle(me, new send_get_mission_list()).mission_list[0];
            // After 70 + 100 seconds the raid is listed but still gathering: nothing is on the
            // map, at most 20 seconds remain, and the entry belongs to somebody else.
            Assert.True(raid is { state: ArmyState.Preparing, need_time: > 0 and <= 20 } && raid.user_id != me.Id);
        });
        Assert.True(Driver.Get(Danger).IsShown);
        var city = me.World.Module<StarSystems>().CityOf(me)!;
        // A shield takes the warning sign away even though the raid has not set out yet.
        Driver.Server.Do(world => world.Module<Shields>().Protect(city, Calendar.Hour));
        Driver.Run(1);
        Assert.Null(Driver.Find(Danger));
        Driver.Server.Do(world =>
        {
            world.Module<Shields>().Drop(city);

            // Who comes back from the login finds them still on their way.
            world.Module<Raiders>().Enter(me);
        });
        // The 20 seconds are the upper bound of need_time checked above, so neither the shield nor
        // the login may have prolonged the gathering.
        PassUntil(() => Attacker is not null, seconds: 20);
        WaitForTip(Say.HostileFleetComing);
        Assert.True(Driver.Get(Danger).IsShown);
        PassUntil(() => me.Info.battle_id > 0, seconds: 400);
        Driver.WaitForBattle();
        Assert.Null(Driver.Find(Danger));
        Assert.False(IncClass.isShown(WinName.DefensSettingWin));
        PassUntil(() => me.Info.battle_id == 0, seconds: 400);
        // Only the ship of the named captain is damaged, which proves that he fought and not the
        // strongest three.
        Assert.Equal(chosen.ShipId, Assert.Single(Hangar.Ships, ship => ship.Damage > 0).Id);
        Driver.Server.Do(world => Assert.Single(world.Module<RepairDock>().Handle(me, new send_get_repair_rig_list()).rig_list));
    }

    /// <summary>
    /// The raider turns friend while still gathering, while under way, and while under way with the
    /// client's connection cut.
    /// </summary>
    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void Who_threatens_the_city_and_is_a_friend_by_now_is_no_danger_any_more(bool isUnderWay, bool isLineLost)
    {
        Establish();
        Driver.Server.Do(world =>
        {
            StrengthenFleet();
            world.Module<DefenceTeam>().Handle(me, new send_set_city_def { team_info = new() });
        });
        Driver.Server.Advance(70);
        WaitForTip(Say.HostileFleetGathers);
        var raider = me.World.Module<Raiders>().AnnouncedTo(me)!.Value.Raider;
        if (isUnderWay)
        {
            PassUntil(() => Attacker is not null, seconds: 190);
            // Once somebody is on the map, the raider is read from the attacking fleet's owner
            // instead of from the announcement.
            raider = me.World.Find(Attacker!.OwnerId)!;
        }

        Driver.Run(1);
        Assert.True(Driver.Get(Danger).IsShown);

        // It counts the attackers anew by itself.
        Driver.Auditor.Rests = true;
        if (isLineLost)
        {
            Driver.Server.Cut();
        }

        Driver.Server.Do(world =>
        {
            var leagues = world.Module<Leagues>();
            // The raider has to leave his own league before he can join the one that the player
            // founds here.
            leagues.Leave(raider);
            leagues.Join(raider, leagues.Found(me, new() { Name = "Ours" }));
        });
        // The five seconds must also suffice for a client whose line was cut to learn of the new
        // friendship.
        Driver.Run(5);
        Assert.Null(Driver.Find(Danger));
        if (isUnderWay)
        {
            // Friendship is judged by the present membership: the fleet is still flying, so the
            // sign returns as soon as its owner leaves the league.
            Driver.Server.Do(world => world.Module<Leagues>().Leave(raider));
            Driver.Run(1);
            Assert.True(Driver.Get(Danger).IsShown);
        }

        // Nor does anybody come in the place of one who stays at home.
        for (var seconds = 0; seconds < 300 && !isUnderWay; seconds += 5)
        {
            // The loop is skipped for a fleet under way, as Attacker is rightly set then.
            // Otherwise it looks 60 times in 300 seconds.
            Driver.Server.Advance(5);
            Driver.Server.Do(_ => Assert.Null(Attacker));
        }
    }

    [Fact]
    public void Who_leaves_the_choice_to_the_city_keeps_the_formation()
    {
        // One captain and formation 2 are set on the server first, so that the click has both
        // something to replace and something to keep.
        Driver.Server.Do(_ => Hangar.Defence = new() { Captains = [Hangar.Captains[1].Id], Formation = 2 });
        Driver.OpenWindow<DefensSettingWin>();
        Driver.Run(0.5);
        Driver.Click($"{Defenders}/strongestBt");
        Driver.Run(0.5);
        Assert.Equal(3, Driver.Get(Defenders).AllBelow<ItemRigHero>().Count(card => card.IsShown));
        Assert.Equal(2, Hangar.Defence.Formation);

        // They stay in sight while news of fleets come.
        var fewest = int.MaxValue;
        // Looking after every frame catches a list that is emptied and refilled within the half
        // second, which a look at the end would miss. Starting from int.MaxValue makes the test
        // fail if no frame ran.
        Driver.FrameEnded += () =>
            fewest = Math.Min(fewest, Driver.Get(Defenders).AllBelow<ItemRigHero>().Count(card => card.IsShown));
        Driver.Server.Do(world => world.Module<Missions>().Changed(me));
        Driver.Run(0.5);
        Assert.Equal(3, fewest);
    }

    /// <summary>
    /// Each case isolates one reason for peace: the first has neither an established city nor a
    /// shield, the second has both.
    /// </summary>
    [Theory]
    [InlineData(false, false)]
    [InlineData(true, true)]
    public void Newcomers_and_shielded_cities_are_left_in_peace(bool isEstablished, bool hasShield)
    {
        if (isEstablished)
        {
            Establish();
        }

        // The newcomer gets a duration of 0, so that no shield can explain the peace. The eight
        // hours of the other case far outlast the 1800 seconds watched below.
        Driver.Server.Do(world => world.Module<Shields>()
            .Protect(world.Module<StarSystems>().CityOf(me)!, hasShield ? 8 * Calendar.Hour : 0));
        Net.send(new send_set_city_def { team_info = new() { hero_id_list = [Hangar.Captains[0].Id] } });
        Driver.Run(0.2);
        for (var seconds = 0; seconds < 1800; seconds += 5)
        {
            Driver.Server.Advance(5);
            Driver.Server.Do(_ => Assert.Null(Attacker));
        }
    }

    /// <summary>All neighbours in the open are older, and most are stronger than the newcomer's fleet.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_first_tower_helps_to_beat_off_the_first_attackers(bool isInOpen)
    {
        const int SecondsToBuild = 200;
        Fight fight = null!;
        Establish();
        Driver.Server.Do(world => world.Module<Towers>().Handle(me, new send_make_build { build_id = 61, build_posi_id = 1 }));
        // The tower must be finished before the raid arrives, or it could not take part.
        Driver.Server.Advance(SecondsToBuild);
        Driver.Server.Do(world =>
        {
            if (isInOpen)
            {
                StrengthenFleet();
                // The Gate Warden is booked as beaten before the move to the camp is ordered.
                me.Did(TaskSort.Defeat, MapResId.GateWarden);
                world.Module<Camps>().Handle(me, new send_new_convey { world_camp_id = 1 });
            }

            world.Module<DefenceTeam>().Handle(me, new send_set_city_def { team_info = new() });
        });
        PassUntil(() => Attacker is not null, seconds: 190);
        // Raiders pick a fight they believe to be easy: against defenders worth 1000, a raid may
        // have 700 at most.
        Driver.Server.Do(_ => Assert.InRange(Attacker!.SeenBy(me).power, 1, 0.7 * FieldPower.Of(MapBattles.DefendersOfCity(me))));
        PassUntil(() => me.Info.battle_id > 0, seconds: 400);
        // The fight is fetched while battle_id still names it. Once the battle is over the id is 0
        // and leads nowhere, but the object keeps the outcome.
        Driver.Server.Do(world => fight = world.Module<Battles>().Find(me.Info.battle_id)!);
        PassUntil(() => me.Info.battle_id == 0, seconds: 400);
        Assert.Equal(Side.Defenders, fight.Outcome!.Winner);
        // The tower stands among the first defending fleet's ships without being the main one, and
        // must have dealt damage itself.
        Assert.Contains(fight.Outcome.Of(Side.Defenders).First().Ships, ship => !ship.Ship.IsMain && ship.Dealt > 0);
    }

    [Fact]
    public void A_team_of_strangers_or_twins_is_refused() => Driver.Server.Do(world =>
    {
        var id = Hangar.Captains[0].Id;
        foreach (var captains in (List<long>[])[[id, id], [id, 999]])
        {
            Assert.Throws<Refusal>(() => world.Module<DefenceTeam>()
                .Handle(me, new send_set_city_def { team_info = new() { hero_id_list = captains } }));
        }

        // A refused team leaves nothing behind, not even its valid first captain.
        Assert.Empty(Hangar.Defence.Captains);
    });

    [Fact]
    public void A_damaged_station_is_weaker_until_items_have_mended_it()
    {
        const string Row = "Main/RepairSpeedUpWin/chooseBox/chooseListBox/chooseList/ItemBuildingSpeedUpWinChooseList";
        var full = 0;
        Driver.Server.Do(world =>
        {
            var city = FightFleets.CityOf(me);
            full = city.Ships[0].Hull;
            // The damage is booked as the result of a battle would be. The with expressions make
            // copies, so the city object read before stays whole.
            world.Module<CityRepairs>().Book(me, new(city with { Ships = [city.Ships[0] with { Hull = full / 2 }] }));
            // For a full hull of 10,000 this accepts 4,990 to 5,010, as the stored damage need not
            // give back the exact half.
            Assert.InRange(FightFleets.CityOf(me).Ships[0].Hull, (full / 2) - 10, (full / 2) + 10);
            me.Give(GoodsSort.Item, GoodsIdEum.BuildRepair1, 10);
        });
        Driver.Run(1);
        Driver.Click($"{City}/coreBox/hpBarImg/speedUpBt");
        Driver.Run(0.5);
        Driver.Click($"{Row}/useBt");
        Driver.Run(0.5);
        // The prefix matches 24 minutes and 50 to 59 seconds, because the clock goes on during the
        // short waits.
        Assert.StartsWith("00:24:5", Driver.Text("Main/RepairSpeedUpWin/buildInfoBox/lvUpTime"));
        Driver.Click($"{Row}/useBt/multipleUseBt");
        Driver.Run(1);

        Assert.False(Windows.IsOpen(WinName.RepairSpeedUpWin));
        // One item was used singly and five at once, 10 - 1 - 5 = 4, so the multiple use stops
        // when the hull is full.
        Driver.Server.Do(_ =>
            Assert.Equal((full, 4), (FightFleets.CityOf(me).Ships[0].Hull, me.Count(GoodsSort.Item, GoodsIdEum.BuildRepair1))));
    }

    private void Establish()
    {
        // The buildings are changed behind the client's back, so it has to ask for the list again
        // before it can show them.
        Driver.Server.Do(world => world.Module<Buildings>().Fill(me, 6));
        Net.send(send_get_build_list.Id);
        Driver.Run(0.5);
    }

    /// <summary>As it is about the time of the Gate Warden. Raiders leave alone who could be beaten by a single ship of theirs.</summary>
    private void StrengthenFleet()
    {
        const int PowerAfterWarden = 3500;
        // Raises all ships by one rank at a time, each within its own sort, until the strongest
        // fleet reaches the power. A fleet that is strong enough stays as it is. A sort that runs
        // out of ranks first ends in an exception. Call it inside Server.Do.
        for (var rank = 2; Fleets.PowerOf(me, Fleets.Strongest(me)) < PowerAfterWarden; rank++)
        {
            Hangar.Ships.ForEach(ship => ship.RigId = rig_config.Of(rig_config.GetObj(ship.RigId).RigSortId, rank)!.Id);
        }
    }

    private void WaitForTip(int text) =>
        Driver.WaitUntil(() => Driver.Texts().Contains(IncClass.Inter(text)), "a warning");

    /// <summary>
    /// Checks after each second and stops at the first success. One second passes even if the
    /// condition already holds, and running out of time fails the test.
    /// </summary>
    private void PassUntil(Func<bool> isSo, int seconds)
    {
        var done = false;
        for (var second = 0; second < seconds && !done; second++)
        {
            Driver.Server.Advance(1);
            Driver.Server.Do(_ => done = isSo());
        }

        Assert.True(done);
    }
}
