/*
 * Gathers the ways listed with items and materials, keeps one sample good for each type of way,
 * and follows them one after another in a running game. Each must bring up a window; a solo raid
 * must also show its name, and a listed shop the very goods that were asked for.
 */
using Voidrim.Driver;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>"Where to get it" leads to where goods can be got.</summary>
public sealed class WayTests : Errand
{
    /// <summary>
    /// Windows that may be on show anyway, so that seeing them proves nothing.
    /// </summary>
    private static readonly string[] Places = [WinName.CityWin, WinName.Map, WinName.SysWin, WinName.LoadingWin];

    /// <summary>Ways to shops that have all their wares on one shelf.</summary>
    private static readonly int[] Shops = [WayKind.Arena, WayKind.LeagueShop, WayKind.TeamRaidShop];

    public WayTests() => Driver = GameDriver.InPlayground();

    [Fact]
    public void Each_way_to_an_item_or_a_material_opens_its_window()
    {
        // Items come first, and DistinctBy keeps the first entry of a type, so a type that both
        // tables use is tried with an item.
        var ways = item_config.GetList().Select(row => (Sort: GoodsSort.Item, row.Id, row.Way))
            .Concat(material_config.GetList().Select(row => (Sort: GoodsSort.Material, row.Id, row.Way)))
            .SelectMany(row => GetWay.Read(row.Way).Select(way => (Way: way, Goods: IncClass.getGoodsVo(row.Sort, (short)row.Id))))
            .DistinctBy(entry => entry.Way.Type).ToList();
        Assert.NotEmpty(ways);
        Driver.OpenCity();
        foreach (var (way, goods) in ways)
        {
            Assert.True(WayGuide.Go(way, goods), way.Text);
            Driver.WaitUntil(() => !Driver.IsLoading && GameDriver.AllWindows.Except(Places).Any(IncClass.isShown), way.Text, 20);
            Driver.Run(1);
            if (RaidKind.Solo.Contains((sbyte)way.Type))
            {
                Assert.Equal(way.Text, Driver.Text("Main/RaidWin/raidNameLab"));
            }
            else if (Shops.Contains(way.Type))
            {
                Assert.Contains(GameDriver.Main.Node.AllBelow<ItemGoods>(), ware => ware.Node.IsShown
                    && (ware.goodsVo._goodsSortId, ware.goodsVo._goodsId) == (goods._goodsSortId, goods._goodsId));
            }

            // A window left open would satisfy the next way's wait at once.
            IncClass.closeAllWin();
            Driver.Run(1);
        }
    }
}
