/*
 * Fills one gift row and tells its owner when the row should go, either because the countdown
 * ended or because the player opened the gift. The owner then reads dataVo to find the gift and
 * PointsPosition as the start of the flying points.
 */
using System.Numerics;
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A gift of the league, with the points that opening it brings.</summary>
public sealed class ItemLeagueGiftWinList : Component
{
    [Child("itemGoods")] private readonly ItemGoods itemGoods = null!;
    [Child("goodsName")] private readonly Label goodsName = null!;
    [Child("getIntegralNumLab")] private readonly Label getIntegralNumLab = null!;
    [Child("getIntegralNumLab/icon")] private readonly Node icon = null!;
    [Child("timeLab")] private readonly Countdown timeLab = null!;
    [Child("getBt")] private readonly Button getBt = null!;

    public proto_goods_info dataVo { get; private set; } = null!;

    public Vector2 PointsPosition => icon.WorldPosition;

    /// <param name="remove">Called when the gift is opened or has expired.</param>
    public void initData(proto_goods_info gift, Action<ItemLeagueGiftWinList> remove)
    {
        dataVo = gift;
        itemGoods.initData(gift);
        goodsName.Text = itemGoods.goodsVo._name;
        // Counts only contents of the league points' sort: 20 and 30 points beside 5 of another
        // item show 50, and a gift without points shows 0.
        getIntegralNumLab.Text = Figures.Signed(gift.goods_list.Where(goods => goods.goods_sort_id == GoodsSort.LeagueGiftIngegral)
            .Sum(goods => goods.num));
        // Set before the countdown starts, so that a reused row does not end with the handler of
        // the gift it showed before.
        timeLab.Ended = () => remove(this);
        timeLab.Until(gift.del_time);
        getBt.Click = _ =>
        {
            // The row goes without waiting for the answer; if the server refuses, the window asks
            // for the whole state again.
            Net.send(new send_receive_guild_gift { guild_gift_id = gift.user_bag_id });
            remove(this);
        };
    }
}
