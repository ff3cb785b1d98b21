/*
 * Shows the prize for a range of places: the range as picture or text, then a cell with its number
 * for each of the goods.
 */
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>What some places get at the end of the season.</summary>
public sealed class ItemArenaWinRankGoodsList : Component
{
    [Child("rankImg")] private readonly Sprite rankImg = null!;
    [Child("rankNumLab")] private readonly Label rankNumLab = null!;
    [Child("goodsList")] private readonly Grid<ItemGoods> goodsList = null!;

    public void initData(proto_arena_service_rank_goods_info prize)
    {
        var (from, to) = (prize.min_rank, prize.max_rank);
        // A max_rank below 1 means the range has no end: 51 and 0 give "51+", while 4 and 10 give
        // "4-10".
        RankRow.ShowPlace(rankImg, rankNumLab, from, to < 1 ? $"{from}+" : $"{from}-{to}");
        goodsList.Fill(prize.goods_list, (cell, goods) =>
        {
            cell.initData(goods);
            cell.showTheNum();
        });
    }
}
