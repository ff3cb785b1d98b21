using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>What a band of places in a ranking of tasks wins.</summary>
public sealed class ItemTaskWinRankGoodsList : Component
{
    [Child("rankImg")] private readonly Sprite rankImg = null!;
    [Child("rankNumLab")] private readonly Label rankNumLab = null!;
    [Child("goodsList")] private readonly Grid<ItemGoods> goodsList = null!;

    /// <param name="rewards">All of one band.</param>
    public void initData(List<proto_goods_info> rewards)
    {
        var (from, to) = (rewards[0].rank_min, rewards[0].rank_max);
        RankRow.ShowPlace(rankImg, rankNumLab, from, to < 1 ? $"{from}" : from < 1 ? $"{to}" : $"{from}-{to}");
        goodsList.Fill(rewards);
    }
}
