/*
 * Compares the tables that tell players where goods come from with what the pirate fleets really
 * carry, then follows one such hint through the windows. FollowShardOf clicks from the city to the
 * last way of getting a core's shard. Depending on the core, that ends in a tip with the name of a
 * star system or on the map beside the pirates.
 */
using Voidrim.Engine;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>Finding the pirates who carry blueprints, tactics and what cores cost.</summary>
public sealed class LootTests() : FleetErrand(WinName.CoreDeviceWin)
{
    private const int DrifterScouts = 202, NearestWithRaiders = 24;
    private const string Details = "Main/ItemGoodsWin";

    [Fact]
    public void Pirates_carry_what_they_are_said_to_and_all_that_ships_cores_and_formations_need()
    {
        var claims = guild_drop_config.GetList()
            .SelectMany(drop => drop.Sources().Select(source => (source.Object.Id, (int)drop.GoodsSortId, (int)drop.GoodsId)));
        // Both lists hold the same triple of ints, fleet, sort and goods, so Except can match
        // them. A claim without a carrier fails, while a carrier that no claim mentions is
        // accepted.
        var truth = enemy_fleet_config.GetList().SelectMany(ship => ship.Goods.Select(goods => (ship.MapResId, (int)goods.Sort, goods.Id)));
        Assert.Empty(claims.Except(truth));

        // Of the tactics only level 1 has to be dropped, as higher levels are made by fusion.
        var needed = material_config.GetList().Where(row =>
            row is { MaterialSortId: MaterialSort.RigPaper or MaterialSort.Core or MaterialSort.CoreUp }
                or { MaterialSortId: MaterialSort.Formation, Lv: 1 });
        Assert.Empty(needed.Select(row => row.Id)
            .Except(guild_drop_config.GetList().Where(drop => drop.GoodsSortId == GoodsSort.Material).Select(drop => (int)drop.GoodsId)));
    }

    [Fact]
    public void A_shard_leads_to_the_pirates_who_carry_it_or_names_their_star_system()
    {
        FollowShardOf(core: 1);
        Assert.Equal((true, IncClass.Inter(Say.OutlawsElsewhere, "Drifter raiders", map_area_config.GetObj(NearestWithRaiders).Name)),
            (Windows.IsOpen(WinName.ItemGoodsWin), Tip));

        // Both windows must be gone, since the second walk starts at the city's buildings again.
        Windows.Close(WinName.ItemGoodsWin, WinName.CoreDeviceWin);
        Driver.Run(1);
        FollowShardOf(core: 0);
        Driver.WaitUntil(() => Map.Instance is { IsShown: true }, "the map", 20);
        Driver.Run(3);
        // Picks the pirates nearest to the middle of the map as it now stands, which shows where
        // the hint has led.
        var middle = Common.mapDataVo!.map_list.Where(thing => thing.sort_id == MapItemSort.NPC)
            .MinBy(thing => IncClass.CellsBetween((int)Map.Instance!.nowMapX, (int)Map.Instance.nowMapY, thing))!;
        Assert.Equal(DrifterScouts, middle.res_id);
    }

    private void FollowShardOf(int core)
    {
        OpenAt(BuildId.RigFactroy, "coreBt");
        Press(CoreDeviceWin.Instance!.allCoreVos[core].Node);
        // Each press opens what the next one looks for, so the order and the pause in Press
        // matter.
        Press(Rows<ItemGoods>()[0].Node);
        Press(Driver.Get($"{Details}/goodsGridList/goodsInfoBox/lookBt"));
        Press(Driver.Get(Details).AllBelow<ItemGoodsWinGetWaysListBt>().Last().Node);
    }

    private void Press(Node node)
    {
        Driver.Click(node);
        Driver.Run(0.4);
    }
}
