using Voidrim.Driver;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>A player reads the galaxy map, chooses routes, explores planets and lifts a treasure.</summary>
public sealed class GalaxyTests : MapErrands
{
    private const string Chart = "Main/CivilizationMapWin", Details = $"{Chart}/AnchorRight/manorBox";
    private const string Planets = "Main/StarExplorationWin/AnchorCenter", Detector = $"{Planets}/tuinsBox/detectorBox";
    private const int Pebble = 111, Ashfall = 18, OldCrown = 19, WidowsLoom = 20;

    [Fact]
    public void A_system_is_read_unlocked_by_its_tasks_and_entered()
    {
        StartOnMap(GameDriver.InPlayground());
        ClickOnOverlay("worldMapBt");
        Windows.Close(nameof(HelpWin));
        Click($"{Chart}/AnchorTop/viewChangeBox/leftBt");
        Click(CivilizationMapWin.Instance!.Layer.Chart.findStellar(OldCrown)!.thisPic.Node);
        Driver.Run(1);
        Assert.Equal("Old Crown", Driver.Text($"{Details}/galaxyNameLab"));

        var tasks = OnServer(me => me.World.Module<Exploration>().Handle(me, new send_get_area_explore_info { area_id = OldCrown }));
        Assert.False(OnServer(me => me.World.Try(() => me.World.Module<Exploration>().Handle(me, new send_receive_unlock_goods { area_id = OldCrown }))));
        Driver.Server.Do(world => tasks.explore_area_info!.unlock_task_list
            .ForEach(task => world.Find(Common.userId)!.Did(task.task_sort_id, task.tool_id, task.need_num)));
        Click(CivilizationMapWin.Instance.nowChooseStellar!.thisPic.Node);
        Click($"{Details}/exploreBox/lockBox/lookBt", "Main/CivilizationTravelWin/AnchorCenter/taskBox/getBt");
        Assert.True(Driver.Get($"{Details}/exploreBox/unlockBox").IsShown);

        Driver.Run(3);
        Click($"{Details}/infoBt", $"{Details}/infoBox/btList/goBt");
        Driver.WaitUntil(() => Common.mapDataVo is { map_area_id: OldCrown, is_unlock: true }, "the system to be shown");
        Assert.Null(CivilizationMapWin.Instance);
    }

    [Fact]
    public void A_fleet_takes_the_chosen_route_round_a_closed_gate()
    {
        StartOnMap(GameDriver.InPlayground());
        Driver.Server.Do(world => world.Module<Cities>().Resettle(world.Find(Common.userId)!, Ashfall));
        Driver.Run(2);
        Windows.Close(WinName.TalkWin, WinName.TipWin);
        Driver.Server.Do(world =>
        {
            var (leagues, gate) = (world.Module<Leagues>(), planet_line_config.Between(Ashfall, WidowsLoom)!.Id);
            leagues.Hold(leagues.All.First(league => league.Find(Common.userId) is null), new(MapItemSort.StarGate, gate));
            world.Module<Holdings>().Of(gate).IsClosed = true;
        });
        Aim(OnServer(me => Nearest(me, MapItemSort.Metal, WidowsLoom)));
        Click($"{War}/autoRigBt", $"{Trip}/setRoadBt/ClickFrame/clickFrame", "Main/ChooseRoadWin/AnchorBottomRight/resetBt");
        foreach (var area in new[] { OpenSystem, OldCrown, WidowsLoom })
        {
            Click(Windows.Find<ChooseRoadWin>()!.Chart.findStellar(area)!.thisPic.Node);
        }

        Click("Main/ChooseRoadWin/AnchorBottomRight/confirmBt");
        Assert.Equal([OldCrown, WidowsLoom], WarWin.Instance!._roadList);

        var straight = new proto_team_atk
        {
            hero_id_list = [.. Team.Where(id => id > 0)], map_area_id = WidowsLoom, one2 = 9000, one3 = 7000, to_map_area_id_list = [WidowsLoom],
        };
        Assert.False(OnServer(me => me.World.Try(() => me.World.Module<MarchOrders>().Handle(me, new send_team_garrison { atk_info = straight }))));
        Click($"{Trip}/mapGotoWarBt");
        Assert.True(OnServer(me => me.Get<Hangar>().Fleets.Exists(fleet => fleet.Journey.Road is [OldCrown, WidowsLoom])));
    }

    [Fact]
    public void A_newcomer_explores_a_planet_and_lifts_a_treasure()
    {
        StartOnMap(GameDriver.InGame());
        StarExplorationWin.Open(Pebble);
        Driver.Run(1);
        ItemStarExplorationWinStarInfoList Card() => Driver.Get(Planets).AllBelow<ItemStarExplorationWinStarInfoList>().First();
        Click(Card().Node.Find("warBt")!);
        Click($"{War}/autoRigBt", $"{Trip}/mapGotoWarBt");
        Assert.Equal(MissionType.Exploration_Move, Card().dataVo.mission_type);
        SkipUntil(me => me.Get<Hangar>().Fleets.Count == 0, "the explorers to be home");
        Driver.Run(3);
        Click($"{Planets}/planetBt");
        Assert.Equal(1, Card().dataVo.now_num);

        OnServer(me => Enumerable.Range(GoodsIdEum.TreasureFragmentsA, 4).Sum(fragment => Give(me, fragment)));
        Click($"{Planets}/tuinsBt", $"{Planets}/tuinsBox/fusionBt");
        Driver.Run(3);
        Click($"{Detector}/useBt");
        Driver.Run(6);
        var crystals = Common.userVo.money;
        Click($"{Detector}/foundBox/goBt", $"{War}/autoRigBt", $"{Trip}/mapGotoWarBt");
        SkipUntil(me => me.Get<Hangar>().Fleets.Count == 0, "the fleet to be home");
        Assert.True(Common.userVo.money > crystals);
    }

    [Fact]
    public void A_random_jump_moves_the_city_and_shows_its_new_system()
    {
        StartOnMap(GameDriver.InPlayground());
        Driver.Server.Do(world => world.Module<Cities>().Resettle(world.Find(Common.userId)!, Ashfall));
        OnServer(me => Give(me, GoodsIdEum.RandomMoveCity));
        Driver.Run(2);
        Windows.Close(WinName.TalkWin, WinName.TipWin);
        ClickOnOverlay("worldMapBt");
        Windows.Close(nameof(HelpWin));
        Click($"{Chart}/AnchorBottomRight/randomTransferBt");
        Click(Driver.Get("Main/ConfirmWin").Search("confirmBt")!);
        Driver.WaitUntil(() => Common.userVo.my_area_id != Ashfall && Common.mapAreaId == Common.userVo.my_area_id, "the new system");
        Assert.Null(CivilizationMapWin.Instance);
    }
}
