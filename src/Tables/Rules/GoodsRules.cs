using System.Globalization;

namespace Voidrim.Tables;

public sealed partial class item_config
{
    /// <summary>The items of a kind, in the order of the table.</summary>
    public static IEnumerable<item_config> OfSort(int sort) => GetList().Where(item => item.Item_Sort_Id == sort);
}

public sealed partial class material_config
{
    private static readonly RowIndex<(int Sort, int Line, int Level), material_config> ByLevel =
        new(() => GetList(), row => (row.MaterialSortId, row.MiniSortId, row.Lv));

    /// <summary>The same material one level up; nothing at the top.</summary>
    public material_config? NextLevel => ByLevel.First((MaterialSortId, MiniSortId, Lv + 1));
}

public sealed partial class eff_config
{
    /// <summary>What the effect does, with the strength that the shop sells it in.</summary>
    public string Description => shop_config.FirstOf(GoodsSort.Eff, Id) is { } sold
        ? string.Format(CultureInfo.InvariantCulture, Info, sold.TimerNum)
        : Info;
}

public sealed partial class shop_config
{
    private static readonly RowIndex<(int Sort, int Goods), shop_config> ByGoods =
        new(() => GetList(), row => (row.GoodsSortId, row.GoodsId));

    private static readonly RowIndex<(int Sort, int Goods, int Currency), shop_config> ByCurrency =
        new(() => GetList(), row => (row.GoodsSortId, row.GoodsId, row.PriceGoodsSortId));

    private static readonly RowIndex<(int Sort, int Goods, int State), shop_config> ByState =
        new(() => GetList(), row => (row.GoodsSortId, row.GoodsId, row.State));

    /// <summary>The first offer of some goods, whatever they cost.</summary>
    public static shop_config? FirstOf(int goodsSort, int goods) => ByGoods.First((goodsSort, goods));

    /// <summary>The offer that prices some goods in crystals.</summary>
    public static shop_config? ForCrystals(int goodsSort, int goods) => ByCurrency.First((goodsSort, goods, GoodsSort.Money));

    /// <summary>The offer by which missing goods are bought and used at once.</summary>
    public static shop_config? InPassing(int goodsSort, int goods) => ByState.First((goodsSort, goods, ShopState.InPassing));

    /// <summary>Crystals that some goods cost in passing; 0 if one of them isn't sold.</summary>
    public static int PriceOf(IReadOnlyList<Drop> goods)
    {
        var prices = goods.Select(some => InPassing(some.Sort, some.Id)?.Price * some.Num).ToList();
        return prices.Contains(null) ? 0 : prices.Sum() ?? 0;
    }

    /// <summary>Crystals that some goods cost after the shop's rebate; 0 when nobody sells them.</summary>
    public static int BuyPrice(int goodsSort, int goods, float rebate) => ForCrystals(goodsSort, goods)?.PriceAfter(rebate) ?? 0;

    /// <summary>The price of one after the shop's rebate, halves to the even neighbour.</summary>
    public int PriceAfter(float rebate) => (int)Math.Round((double)rebate * Price);
}
