using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>Rows of rewards and prices: a cell for each of some goods.</summary>
public static class GoodsGrid
{
    public static void Fill(this Grid<ItemGoods> grid, IEnumerable<proto_goods_info> all) =>
        grid.Fill(all, (cell, goods) => cell.initData(goods));

    public static void Fill(this Grid<ItemGoods> grid, IEnumerable<Goods> all) => grid.Fill(all, (cell, goods) => cell.initData(goods));
}
