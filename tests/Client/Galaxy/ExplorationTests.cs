/*
 * Checks how planets are explored, from the order on the map to the reward, and what the safe
 * border and exile change about it. Tests that need saved state or a certain hour begin with
 * Start, which enters a playground game on the errand's folder and settles the player in the
 * starter system. Orders are given by clicks or messages, while OnServer reads or changes the
 * player's state directly. Between a change on the server and a check on the client, Driver.Run or
 * SkipUntil has to let time pass.
 */
using Voidrim.Driver;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>A player explores a system to its end, and sends explorers across the border of the safe systems.</summary>
public sealed class ExplorationTests : MapErrand
{
    private const string Window = "Main/StarExplorationWin/AnchorCenter";
    /// <summary>
    /// Puddle is a small planet of the starter system. The border of the safe systems has to run
    /// between SafeSystem and Neighbour.
    /// </summary>
    private const int Puddle = 112, SafeSystem = 7, Neighbour = 14;

    /// <summary>
    /// Searched anew at each use, so it shows the rows as they are now; the exploration window must
    /// be open.
    /// </summary>
    private List<ItemStarExplorationWinStarInfoList> Cards => [.. Driver.Get(Window).AllBelow<ItemStarExplorationWinStarInfoList>()];

    [Fact]
    public void Visits_from_the_ring_outlast_restarts_and_each_reward_is_paid_once()
    {
        Start(GameDriver.Noon);
        for (var visit = 0; visit < 3; visit++)
        {
            Choose(OnServer(me => me.World.Module<StarSystems>().Find(me.Info.my_area_id, Puddle, MapItemSort.SmallPlanet)!));
            Click($"{Ring}/attackArmyBt", $"{War}/autoRigBt", $"{Trip}/mapGotoWarBt");
            SkipUntil(IsExploring, "the fleet to arrive");
            // Once is enough: a second order for a planet on which a fleet is at work brings a tip
            // and no war window.
            if (visit == 0)
            {
                Driver.Run(1);
                Click(Map.Instance!.selectMapItem(Puddle, MapItemSort.SmallPlanet)!.movieTexture.Node);
                Driver.Run(1);
                Click($"{Ring}/attackArmyBt");
                Assert.Equal((IncClass.Inter(Say.PlanetBeingExplored), false), (Tip, Windows.IsOpen(WinName.WarWin)));
            }

            // Read before the driver is disposed of. The game stops while the fleet is still
            // exploring and starts two hours later, so the visit has to be finished from the saved
            // state.
            var now = OnServer(me => me.World.Clock.Now);
            Driver.Dispose();
            Start(now + (2 * Calendar.Hour));
            Windows.Close(WinName.TalkWin, WinName.TipWin);
        }

        StarExplorationWin.Open(Puddle);
        Driver.Run(1);
        // Taken before the clicks: the two cards and the big gift together bring 14,000 money and
        // 25 crystals.
        var (money, crystals) = (Common.userVo.game_money, Common.userVo.money);
        Click(Cards[0].Node.Find("rewardBt")!);
        Click(Cards[1].Node.Find("rewardBt")!);
        Click($"{Window}/planetBox/areaBox/bigGiftBt", $"{Window}/giftBox/getBt");
        Assert.True(Driver.Get($"{Window}/planetBox/areaBox/bigGiftBt/receivedImg").IsShown);
        Assert.All(Cards, card => Assert.False(card.Node.Find("rewardBt")!.IsShown));

        // Asks for the planet and the system once more, past the hidden buttons. The sums below
        // stay those of the first payment only if the server refuses both.
        Net.send(new send_receive_explore { planet_id = Puddle });
        Net.send(new send_receive_explore { area_id = Common.userVo.my_area_id });
        Driver.Run(1);
        Assert.Equal((money + 14_000, crystals + 25), (Common.userVo.game_money, Common.userVo.money));
    }

    [Fact]
    public void A_reward_that_was_left_in_exile_can_still_be_claimed()
    {
        Start(GameDriver.Noon);
        OnServer(me =>
        {
            var exploration = me.World.Module<Exploration>();
            var exile = map_area_config.GetList().First(area => area.IsExile).Id;
            // Asks the server each time, so the answer follows the changes made between the calls.
            bool IsListed() => exploration.Handle(me, new send_get_explore_info()).area_list.Exists(area => area.area_id == exile);
            var planet = exploration.Handle(me, new send_get_area_explore_info { area_id = exile }).explore_area_info!.explore_info_list[0];
            Assert.False(IsListed());

            // Counts the planet as fully explored without sending a fleet; this alone brings the
            // exile onto the list.
            me.Get<ExplorationState>().Visits[planet.planet_id] = planet.max_num;
            Assert.True(IsListed());

            // Both the planet's reward and the system's are claimed before the exile leaves the
            // list again.
            exploration.Handle(me, new send_receive_explore { area_id = exile, planet_id = planet.planet_id });
            exploration.Handle(me, new send_receive_explore { area_id = exile });
            Assert.False(IsListed());
        });
    }

    [Fact]
    public void A_planet_rests_from_the_visit_on_that_explores_it_fully()
    {
        Start(GameDriver.Noon);
        OnServer(me =>
        {
            var exploration = me.World.Module<Exploration>();
            // Require throws when a visit is not allowed, so the first three pass silently. No
            // time goes by between the calls, which shows that the rest starts with the third
            // Finish and not later.
            for (var visit = 0; visit < 3; visit++)
            {
                exploration.Require(me, Puddle);
                exploration.Finish(me, Puddle);
            }

            Assert.Equal(Say.PlanetBeingExplored, Assert.Throws<Refusal>(() => exploration.Require(me, Puddle)).Text);
        });
    }

    [Fact]
    public void The_playgrounds_commander_can_explore_the_system_in_which_he_lives()
    {
        StartOnMap(GameDriver.InPlayground());
        Choose(OnServer(me => me.World.Module<StarSystems>().Of(me.Info.my_area_id).Find(thing => thing.Sort == MapItemSort.SmallPlanet)!));
        Click($"{Ring}/attackArmyBt", $"{War}/autoRigBt", $"{Trip}/mapGotoWarBt");
        SkipUntil(IsExploring, "the fleet to arrive");
    }

    [Fact]
    public void Explorers_of_a_safe_system_cross_its_border_but_take_no_other_orders_there()
    {
        Start(GameDriver.Noon);
        Driver.Server.Do(world => world.Module<Cities>().Resettle(world.Find(Common.userId)!, SafeSystem));
        Driver.Run(2);
        Windows.Close(WinName.TalkWin, WinName.TipWin);
        // The city is in a safe system and the planet beyond the border, so the order leads to the
        // travel window instead of a refusal.
        Choose(OnServer(me => Nearest(me, MapItemSort.SmallPlanet, Neighbour)));
        Click($"{Ring}/attackArmyBt");
        Assert.True(Windows.IsOpen(WinName.CivilizationTravelWin));
        Assert.False(Windows.IsOpen(WinName.TalkWin));

        Driver.Server.Do(world =>
        {
            var (me, systems) = (world.Find(Common.userId)!, world.Module<StarSystems>());
            // Puts a fleet of the player beyond the border by hand. Fleet and target are then in
            // the same system, and the garrison is still refused.
            var fleet = systems.Things.First(thing => thing.OwnerId == me.Id && MapItemSort.IsFleet(thing.Sort));
            systems.Transfer(fleet, Neighbour);
            systems.Put(fleet);
            var order = new proto_team_atk { team_id = fleet.Id, map_area_id = Neighbour, one2 = 9000, one3 = 7000 };
            Assert.Equal(Say.NoAttackAcrossSafeBorder,
                Assert.Throws<Refusal>(() => world.Module<MarchOrders>().Handle(me, new send_team_garrison { atk_info = order })).Text);
        });
    }

    [Fact]
    public void A_treasure_is_not_lost_when_the_city_moves_into_the_safe_systems()
    {
        Start(GameDriver.Noon);
        OnServer(me => me.Give(GoodsSort.Item, GoodsIdEum.Treasure, 1));
        // The treasure is searched for while the city is still outside; the run after it lets the
        // server answer before the city moves.
        Net.send(new send_use_goods { goods_id = GoodsIdEum.Treasure, num = 1 });
        Driver.Run(1);
        OnServer(me => me.World.Module<Cities>().Resettle(me, SafeSystem));
        Driver.Run(2);
        Windows.Close(WinName.TalkWin, WinName.TipWin);
        StarExplorationWin.Open(Puddle);
        Driver.Run(1);
        Click($"{Window}/tuinsBt", $"{Window}/tuinsBox/detectorBox/foundBox/goBt", $"{War}/autoRigBt", $"{Trip}/mapGotoWarBt");
        Assert.True(OnServer(me => me.Get<Hangar>().Fleets.Exists(fleet => fleet.Journey.TreasureId > 0)));
    }

    /// <summary>
    /// Holds only once the fleet is at work; on its way there it has the mission Exploration_Move.
    /// </summary>
    private static bool IsExploring(Player player) =>
        player.Get<Hangar>().Fleets.Exists(fleet => fleet.Journey.Mission == MissionType.Exploration);

    /// <summary>
    /// May be called again within a test if the former driver has been disposed of; the shared
    /// Folder then carries the progress over to the new time.
    /// </summary>
    private void Start(int time)
    {
        var driver = new GameDriver(settings: ServerSettings.Playground with { Folder = Folder, StartTime = time });
        driver.Enter();
        StartOnMap(driver.SettleInStarterSystem());
    }
}
