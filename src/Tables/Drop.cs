using Voidrim.Protocol;

namespace Voidrim.Tables;

/// <summary>A number of some goods: what a reward brings, a shop sells or a ship drops.</summary>
public readonly record struct Drop(sbyte Sort, int Id, int Num)
{
    /// <summary>One entry for each kind of goods.</summary>
    public static List<proto_goods_info> Sum(IEnumerable<Drop> drops) =>
    [
        .. drops.GroupBy(drop => (drop.Sort, drop.Id))
            .Select(same => new proto_goods_info
            {
                goods_sort_id = same.Key.Sort, goods_id = (short)same.Key.Id, num = same.Sum(drop => drop.Num),
            })
            .Where(goods => goods.num != 0),
    ];

    public static Drop Of(proto_goods_info goods) => new(goods.goods_sort_id, goods.goods_id, goods.num);

    /// <summary>Reads a cell of goods, "sort,id,number|…".</summary>
    internal static IReadOnlyList<Drop> Read(string cell) =>
        [.. NumberLists.Read(cell, atLeast: 3).Select(entry => new Drop((sbyte)entry[0], entry[1], entry[2]))];
}
