/*
 * Shows a ware from its shop row, taking name and buy price from the goods that itemGoods
 * resolves, so the icon has to be filled first.
 */
using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A ware in the shop's showcase.</summary>
public sealed class ItemActivityWinShowGoodsList : Component
{
    [Child("itemGoods")] private readonly ItemGoods itemGoods = null!;
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("price")] private readonly Label price = null!;

    public void initData(shop_config row)
    {
        itemGoods.initData((sbyte)row.GoodsSortId, (short)row.GoodsId);
        itemGoods.hideNum();
        var goods = itemGoods.goodsVo;
        nameLab.Text = goods._name;
        // Without a buy price above 0, the row's price serves for both figures.
        price.Text = Bargain.Write(row.Price, goods._buyPrice > 0 ? goods._buyPrice : row.Price);
    }
}
