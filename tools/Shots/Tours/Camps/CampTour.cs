using Voidrim.Client;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Shots;

/// <summary>The camps with their events and fortresses, the wanted list and the wormholes.</summary>
internal sealed class CampTour : Tour
{
    private const string Hub = "Main/WorldCampWin/AnchorCenter";
    private const int LowHarbour = 3, Rescue = 8011, Hunt = 8004;

    public void Choice() => Open<ChooseWorldCampWin>();

    public void Camps() => Show(() => Main.Open<WorldCampWin>(), 2);

    public void Detail() => InHub("campBox1");

    public void Shop() => InHub("shopBt", "shopBox/campShopBt2");

    public void Bounties() => InHub("wantedBt");

    public void Event() => Look<EventWin>(MapItemSort.Event, Rescue);

    public void HuntEvent() => Look<EventWin>(MapItemSort.Event, Hunt);

    public void FortressEvent() => Look<FortressEventWin>(MapItemSort.FortressEvent);

    public void Fortress() => Look<FortressInfoWin>(MapItemSort.Fortress);

    public void Ruin()
    {
        Fortress();
        Windows.Close(WinName.FortressInfoWin);
        OnServer((world, player) =>
        {
            var fortresses = world.Module<Fortresses>();
            var war = fortresses.Handle(player, new send_get_world_camp_fort_info { map_area_id = LowHarbour, world_camp_id = 1 }).world_camp_info!;
            while (!fortresses.HasFallen(LowHarbour))
            {
                fortresses.Help(player, war.base_info!.battle_fort_info!.area_id, hull: 0, exp: 0, armySeconds: Calendar.Hour);
            }
        });
        var ruin = Common.mapDataVo!.map_list.First(thing => thing.sort_id == MapItemSort.Fortress);
        Show(() => IncClass.gotoMoveToMap(LowHarbour, ruin.x, ruin.y), 8);
    }

    public void Fortresses() => Open<FortressInfoListWin>(window => window.initData(1));

    public void Wanted()
    {
        Enter();
        OnServer((world, player) => world.Module<Cities>().Resettle(player, LowHarbour));
        Driver.Run(1);
        Windows.Close(WinName.TalkWin);
        Open<WantedWin>();
    }

    public void Exiles()
    {
        Wanted();
        Click("Main/WantedWin/exileBt");
    }

    public void Wormhole()
    {
        Open<WormholeBattleWin>();
        Windows.Close(WinName.HelpWin);
        Driver.Run(1);
    }

    public void WormholeTarget()
    {
        Wormhole();
        var captains = new List<long>();
        OnServer((_, player) => captains = Fleets.Strongest(player, player.Get<Hangar>().IsReady).Captains);
        Show(() => Net.send(new send_edit_convey_team { atk_info = new() { formation_id = 1, hero_id_list = captains } }), 2);
    }

    private void InHub(params string[] controls)
    {
        Camps();
        Click([.. controls.Select(control => $"{Hub}/{control}")]);
    }

    private void Look<T>(short sort, int task = 0)
        where T : WindowBase
    {
        Enter(WinName.Map);
        Show(() => IncClass.gotoMoveToMap(LowHarbour, 12_000, 7000), 4);
        OnServer((world, _) => world.Module<StarSystems>().Of(LowHarbour).First(thing => thing.sort_id == sort).task_id = task);
        Common.nowMapVo = Common.mapDataVo!.map_list.First(thing => thing.sort_id == sort);
        Open<T>();
    }
}
