using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>A ware of the score shop.</summary>
public sealed class ItemCardShopList : Component
{
    [Child("itemGoods")] private readonly ItemGoods itemGoods = null!;
    [Child("goodsName")] private readonly Label goodsName = null!;
    [Child("buyBt")] private readonly Button buyBt = null!;
    [Child("buyBt/costScore")] private readonly Label costScore = null!;

    public void initData(proto_shop_info offer, Action<Goods, proto_shop_info> buy)
    {
        var goods = IncClass.getGoodsVo(offer.goods_info!);
        itemGoods.hideNum();
        itemGoods.initData(goods);
        goodsName.Text = IncClass.rankColor(goods._name, goods._rank);
        costScore.Text = Figures.Whole(offer.price);
        buyBt.Click = _ => buy(goods, offer);
    }
}
