using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>A small cell of goods whose number is as large as in any other.</summary>
public sealed class ItemReportGoods : Component
{
    [Child("itemGoods")] private readonly ItemGoods itemGoods = null!;

    public void initData(proto_goods_info goods) => itemGoods.initData(goods);
}
