using Voidrim.Client;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Shots;

/// <summary>The windows over the star map.</summary>
internal sealed class TargetsTour : Tour
{
    private const string Tab = "Main/NearMapWin/nearTypeListBox/nearTypeGridBox/nearTypeList/nearSortBt";
    private const int OpenSystem = 8;

    public void Near()
    {
        Enter(WinName.Map);
        Open<NearMapWin>();
    }

    public void NearFields() => NearTab(2);

    public void NearPlanets() => NearTab(3);

    public void NearCities() => NearTab(4);

    public void NearEvents() => NearTab(5);

    public void NearLeagueWorks() => NearTab(6);

    public void Mine()
    {
        Enter(WinName.Map);
        OnServer((world, player) =>
        {
            var field = Common.nowMapVo = world.Module<StarSystems>().Of(player.Info.my_area_id)
                .First(thing => thing.sort_id == MapItemSort.Metal);
            field.lv = 5;
            foreach (var (slot, owner) in world.Module<Commanders>().In(field.map_area_id).Take(2).Prepend(player).Index())
            {
                var fleet = Fleets.Strongest(owner, owner.Get<Hangar>().IsReady);
                var order = Outings.OrderOf(fleet, field);
                order.one3 = slot + 1;
                world.Module<MarchOrders>().Handle(owner, new send_team_atk_map_goods { atk_info = order });
                var thing = world.Module<StarSystems>().Of(field.map_area_id).Last();
                world.Module<FleetActions>().Begin(thing, field);
            }
        });
        Open<MineWin>();
        Click("Main/MineWin/mineListBox/mine2/itemMineTeamList");
    }

    public void MineShips()
    {
        Mine();
        Click("Main/MineWin/mineListBox/mine2/itemMineTeamList/actBox/infoBt");
    }

    public void Giant()
    {
        Enter(WinName.Map);
        OnServer((world, _) => Common.nowMapVo = world.Module<StarSystems>().Of(OpenSystem)
            .First(thing => thing.sort_id == MapItemSort.Boss));
        Open<BossWin>();
    }

    public void Rally()
    {
        Enter(WinName.Map);
        long rally = 0;
        OnServer((world, player) =>
        {
            rally = world.Module<Rallies>().Handle(player, new send_get_mass_list()).mass_list[0].id;
            Common.userVo.short_guild_info = player.Info.short_guild_info;
        });
        Driver.Run(10);
        Open<GatherInfoWin>(window => window.initData(rally));
    }

    public void NoPlaces() => Open<PositionListWin>();

    public void Places()
    {
        Enter();
        OnServer((world, player) =>
        {
            foreach (var kind in map_res_config.GetList().Take(5).Index())
            {
                var place = new proto_record_posi_info
                {
                    map_area_id = kind.Index + 1, x = 60, y = 32, info = kind.Item.Name, icon = (sbyte)(kind.Index + 1),
                };
                world.Module<Bookmarks>().Handle(player, new send_edit_record_posi { record_posi_info = place });
            }
        });
        Open<PositionListWin>();
    }

    public void EditPlace()
    {
        Places();
        Driver.Click(Driver.Get("Main/PositionListWin").AllBelow<ItemPositionListWinPositionList>().Last().Node.Find("editBt")!);
        Driver.Run(1);
    }

    public void Banner()
    {
        Enter(WinName.Map);
        Open<MapTipWin>(window => window.initData());
    }

    public void Gift() => Open<AreaTipWin>();

    public void Attacked() => Open<UnderAttackWin>(window => window.initData(new()
    {
        metal_num = Millions, particle_num = 4_200,
        report_list =
        [
            .. new[] { 30, 5_000, 100_000 }.Select(seconds => new proto_user_atk_info
            {
                short_user_name = new() { user_name = LongName, user_nickname = LongName, is_no_key = true },
                user_pic = Common.userVo.user_pic,
                time = Common.userVo.system_time - seconds,
            }),
        ],
    }));

    public void Shields()
    {
        EnterAsNewcomer();
        OnServer((_, player) => player.Give(GoodsSort.Item, item_config.GetList().First(row => row.Item_Sort_Id == ItemSort.Shield).Id, 2));
        Open<UseShieldWin>();
    }

    [OnlyAPicture]
    public void Missile()
    {
        Enter(WinName.Map);
        proto_map_info battery = null!;
        OnServer((world, _) => battery = world.Module<StarSystems>().Of(OpenSystem)
            .First(thing => thing.sort_id == MapItemSort.ManorBuildBattery));
        IncClass.gotoMoveToMap(OpenSystem, battery.x, battery.y);
        Driver.WaitUntil(() => Driver.Find("Main/Map/mainLayer/rigLayer/MapBuild_Missile_1") is not null, "a missile", 400);
        Driver.Run(0.6);
    }

    public void HoldingAFleet()
    {
        Enter(WinName.Map);
        var fleet = Common.allMapItemVos.First(item => item is { IsOwn: true, _sortId: MapItemSort.StandArmy });
        Driver.Stage.Input.PointerDown(0, fleet.Node.WorldPosition);
        Driver.Run(0.1);
    }

    private void NearTab(int tab)
    {
        Near();
        Click(Tab + tab);
    }
}
