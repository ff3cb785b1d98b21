using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A pack that is on sale until the shop restocks. The cards 4_2 to 4_6 differ only in their picture.</summary>
public class TimedPackCard : PromotionCard
{
    /// <summary>The kind of pack whose card tells of no crystals.</summary>
    private const int WithoutCrystals = 1;

    [Child("timeLab")] private readonly Countdown timeLab = null!;

    protected override int ToolId => Offer.tool_id;

    public override void initData(proto_pay_info offer)
    {
        base.initData(offer);
        timeLab.Until(Windows.Find<PromotionWin>()?.RestockTime ?? 0);
    }

    protected override bool ShowApart(proto_goods_info goods) =>
        (goods.goods_sort_id == GoodsSort.Money && Offer.gift_type == WithoutCrystals) || base.ShowApart(goods);
}
