using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>Goods that are ticked off once they have been collected.</summary>
public sealed class ItemGoodsGet : Component
{
    [Child("itemGoods")] private readonly ItemGoods itemGoods = null!;
    [Child("getImg")] private readonly Node getImg = null!;

    public void initData(proto_goods_info goods, bool isCollected)
    {
        itemGoods.initData(goods);
        itemGoods.Node.Alpha = isCollected ? 0.4f : 1;
        getImg.Active = isCollected;
    }
}
