using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>Rows of rewards and prices: a cell for each of some goods.</summary>
public static class GoodsGrid
{
    public static void Fill(
        this Grid<ItemGoods> grid, IEnumerable<proto_goods_info> all, Action<ItemGoods, proto_goods_info>? fill = null) =>
        grid.Fill(all, fill ?? ((cell, goods) => cell.initData(goods)), KeyOf);

    public static void Fill(this Grid<ItemGoods> grid, IEnumerable<Goods> all) =>
        grid.Fill(all, (cell, goods) => cell.initData(goods), goods => (goods._goodsSortId, goods._goodsId));

    /// <summary>What tells goods apart in a list of them.</summary>
    public static object KeyOf(proto_goods_info goods) => (goods.goods_sort_id, goods.goods_id);
}
