/*
 * Checks when the red points on the main screen's buttons light up and go out. A test changes the
 * player on the server through OnServer, or sends the client's own requests through Net, and then
 * asks IsLit, which turns a point's number into the buttons that carry it. Most checks look at the
 * dark state as well, so that a point that is lit all the time cannot pass. The player starts with
 * a city of level 10.
 */
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

public sealed class RedPointTests() : FleetErrand(WinName.CityWin, cityLevel: 10)
{
    private const int FirstCampSystem = 3;
    /// <summary>
    /// Row ids of button_tip_config, from which IsLit reads the paths of the buttons.
    /// </summary>
    private const short Dock = 15, Laboratory = 16, CityHall = 19, Galaxy = 23, OwnPlanet = 24;

    [Fact]
    public void A_grown_city_of_the_ordinary_world_has_the_buttons_of_all_features()
    {
        OnServer(me => me.World.Module<Cities>().Resettle(me, FirstCampSystem));
        Restart();
        // Rows without a ControlName have no button to show and are skipped. Comparing names
        // instead of a count lets a failure tell which button is missing.
        var hidden = unlock_fun_config.GetList().Where(row => row.ControlName.Length > 0 && !Common.unlockFun[row.FunId]);
        Assert.Empty(hidden.Select(row => row.ControlName));
    }

    [Fact]
    public void The_dock_calls_while_a_level_can_be_paid()
    {
        OnServer(me => me.Info.metal = 0);
        Driver.Server.Advance(10);
        Assert.False(IsLit(Dock));

        // Gives exactly the price of one level: the material and metal that the piece in the first
        // slot beside the main place costs at its present level. With the metal at 0 before, this
        // alone must light the point.
        OnServer(me =>
        {
            var ship = me.Get<Hangar>().Ships[0];
            var slot = rig_position_config.OfSort(rig_config.GetObj(ship.RigId).RigSortId)
                .First(slot => slot.Position != rig_position_config.MainPlace);
            var piece = equip_config.GetObj(slot.EquipId).AtLevel(ship.Levels[slot.Position]);
            me.Give(GoodsSort.Material, piece.UpMatId, piece.UpMatNum);
            me.Info.metal = piece.UpGameMoney;
        });
        Driver.Server.Advance(10);
        Assert.True(IsLit(Dock));
    }

    [Fact]
    public void The_laboratory_calls_while_a_bar_is_full()
    {
        const short Science = 601;
        OnServer(me =>
        {
            // Sciences that wait to be opened would call too.
            SavedStates.Member<List<int>>(me, "civil-sciences", "Unlocked").AddRange(science_config.GetList().Select(row => (int)row.Id));
            me.Info.particle = 10_000;
        });
        Restart();
        Assert.False(IsLit(Laboratory));

        // Two uses must fill the bar of this science; raising it then empties the bar, which puts
        // the point out.
        for (var use = 0; use < 2; use++)
        {
            Net.send(new send_science_use_mar { science_id = Science, num = CivilSciences.ParticlesPerUse });
        }

        Assert.True(IsLit(Laboratory));
        Net.send(new send_science_up_science { science_id = Science });
        Assert.False(IsLit(Laboratory));
    }

    [Fact]
    public void The_command_centre_calls_when_an_errand_is_done()
    {
        proto_task_info errand = new();
        OnServer(me => errand = me.World.Module<Interior>()
            .Handle(me, new send_get_build_task_list { task_type = TaskType.Interior }).task_list[0]);
        Net.send(new send_build_lib_begion_task { task_id = errand.task_id });
        Driver.Run(0.5);
        // Stops 20 seconds short of the end. For a need_num of 600 the point is still dark at 580
        // and must be lit once the next 20 have passed, so fewer than 20 seconds may go by in
        // between.
        Restart(secondsLater: errand.need_num - 20);
        Assert.False(IsLit(CityHall));

        Driver.Server.Advance(20);
        Assert.True(IsLit(CityHall));
        Net.send(new send_build_lib_receive_goods { task_id = errand.task_id });
        Assert.False(IsLit(CityHall));
    }

    [Fact]
    public void The_galaxy_calls_for_the_reward_of_an_explored_planet()
    {
        proto_explore_planet_info planet = new();
        Assert.False(IsLit(Galaxy));
        OnServer(me =>
        {
            planet = me.World.Module<Exploration>().Handle(me, new send_get_explore_info()).area_list
                .First(area => area.explore_info_list.Count > 1).explore_info_list[0];
            // The reward is made ready by setting the visits to the planet's maximum, while the
            // map feature is closed. The point must therefore stay dark until the feature is
            // opened again.
            SavedStates.Member<Dictionary<int, int>>(me, "exploration", "Visits")[planet.planet_id] = planet.max_num;
            Features.Close(me, FunId.isOpenWorldMap);
            me.World.Module<Exploration>().ShowRedPoints(me);
        });
        Assert.False(IsLit(Galaxy));

        OnServer(me => me.World.Module<Features>().Open(me));
        Assert.True(IsLit(Galaxy));
        const string Details = "Main/CivilizationMapWin/AnchorRight/manorBox";
        Driver.OpenWindow<CivilizationMapWin>();
        // Exactly one system may show the reward, which also proves that the tip sits on the right
        // level of the map and not on its neighbours.
        var system = Assert.Single(
            Driver.Get("Main/CivilizationMapWin").AllBelow<ItemStellar>(), system => system.Node.Find("tipList/rewardTip")!.IsShown);
        Click(system.thisPic.Node);
        Driver.Run(1);
        Click(Driver.Get($"{Details}/exploreBt"));
        Click(Driver.Get($"{Details}/exploreBox/unlockBox/lookBt"));
        Assert.True(Windows.IsOpen(WinName.StarExplorationWin));
        Net.send(new send_receive_explore { planet_id = planet.planet_id });
        Assert.False(IsLit(Galaxy));
    }

    [Theory]
    [InlineData(1, 0)]
    [InlineData(0, 1)]
    [InlineData(0, 0)]
    public void The_fleets_call_while_the_city_or_the_league_is_in_danger(int attackers, int besiegers)
    {
        OnServer(me =>
        {
            me.World.Module<RedPoints>().Show(me, RedPointId.Attackers, attackers);
            me.World.Module<RedPoints>().Show(me, RedPointId.Besiegers, besiegers);
        });
        Driver.Run(0.5);
        var fleets = Driver.Get<RedPoint>("Main/SysWin/AnchorRight/battleListBt/redPoint");
        // Either danger lights the fleets' button, but only besiegers light the one for gathering:
        // (1, 0) lights the first alone, (0, 1) both, (0, 0) neither.
        Assert.Equal(attackers + besiegers > 0, fleets is { IsShown: true, IsQuiet: false });
        Assert.Equal(besiegers > 0, Driver.Get("Main/SysWin/AnchorRight/gatherBt/redPoint").Active);
    }

    [Fact]
    public void A_lord_is_called_for_the_income_of_a_new_day()
    {
        var planet = 0;
        OnServer(me =>
        {
            var leagues = me.World.Module<Leagues>();
            var league = leagues.All.First(league => league.Holdings.Exists(holding => holding.Sort == MapItemSort.Planet));
            var holding = league.Holdings.First(holding => holding.Sort == MapItemSort.Planet);
            // The player joins before he is made lord, so that the holding's lord is a member of
            // the league that owns it.
            leagues.Join(me, league);
            leagues.Hold(league, holding with { Lord = me.Id });
            planet = holding.Id;
        });
        PassMidnight();
        Assert.True(IsLit(OwnPlanet));

        // The day's income comes in two parts, metal and particles, and both are collected before
        // the point is expected to go out.
        Net.send(new send_receive_planet_day { planet_id = planet, goods_sort_id = GoodsSort.Metal });
        Net.send(new send_receive_planet_day { planet_id = planet, goods_sort_id = GoodsSort.Particle });
        Assert.False(IsLit(OwnPlanet));
    }

    /// <summary>
    /// Half a second is run first so that pushed changes reach the screen. A point may belong to
    /// several buttons, separated by "|", and they must agree: lit and lit gives true, while lit
    /// and dark leaves two values and makes Single throw.
    /// </summary>
    private bool IsLit(short point)
    {
        Driver.Run(0.5);
        var buttons = button_tip_config.GetObj(point).button_name.Split('|');
        return buttons.Select(path => Driver.Get($"Main/{path}/redPoint").Active).Distinct().Single();
    }
}
