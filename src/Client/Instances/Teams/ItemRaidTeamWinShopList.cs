/*
 * Shows one ware with its price and what is left of it, and orders a single piece per click. The
 * click handler is set once in OnCreate and reads dataVo when clicked, so initData can swap the
 * ware without binding the button again.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A ware for raid coins; each click buys one.</summary>
public sealed class ItemRaidTeamWinShopList : Component
{
    private const int LeftTodayText = 10517;

    [Child("itemGoods")] private readonly ItemGoods itemGoods = null!;
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("numLab")] private readonly Label numLab = null!;
    [Child("tipsLab")] private readonly Node tipsLab = null!;
    [Child("buyBt")] private readonly Button buyBt = null!;
    [Child("buyBt/needNumLab")] private readonly Price needNumLab = null!;

    public proto_shop_info dataVo { get; private set; } = new();

    /// <summary>
    /// Stock and money are judged apart: at num 0 the button gives way to tipsLab, while too few
    /// coins only disable it.
    /// </summary>
    public void initData(proto_shop_info ware)
    {
        dataVo = ware;
        itemGoods.initData(ware.goods_info ?? new());
        itemGoods.showTheNum();
        (nameLab.Text, numLab.Text) = (itemGoods.goodsVo._name, IncClass.Inter(LeftTodayText, ware.num));
        (needNumLab.Sort, needNumLab.Amount) = (GoodsSort.RaidMoney, ware.price);
        (buyBt.Disabled, buyBt.Node.Active, tipsLab.Active) = (needNumLab.IsShort, ware.num > 0, ware.num < 1);
    }

    protected override void OnCreate() => buyBt.Click = _ => Net.send(new send_buy_room_shop { id = dataVo.id, num = 1 });
}
