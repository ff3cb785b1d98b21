using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A ware in the shop of the team raids or of the arena, paid in their coins; each click buys one.</summary>
/// <param name="soldOut">The name of the label that takes the button's place.</param>
public abstract class CoinWareRow(sbyte coins, string soldOut) : Component
{
    [Child("itemGoods")] private readonly ItemGoods itemGoods = null!;
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("numLab")] private readonly Label numLab = null!;
    [Child("buyBt")] private readonly Button buyBt = null!;
    [Child("buyBt/needNumLab")] private readonly Price needNumLab = null!;

    public proto_shop_info dataVo { get; private set; } = new();

    public void initData(proto_shop_info ware)
    {
        dataVo = ware;
        itemGoods.initData(ware.goods_info ?? new());
        if (ware.goods_info is { num: > 1 })
        {
            itemGoods.showTheNum();
        }
        else
        {
            itemGoods.hideNum();
        }

        nameLab.Text = itemGoods.goodsVo._name;
        numLab.Text = IncClass.Inter(Say.RaidShopLeftToday, ware.num);
        needNumLab.Sort = coins;
        needNumLab.Amount = ware.price;
        buyBt.Disabled = needNumLab.IsShort;
        buyBt.Node.Active = ware.num > 0;
        Node.Find(soldOut)!.Active = ware.num < 1;
    }

    protected abstract void buyItem();

    protected override void OnCreate() => buyBt.Click = _ => buyItem();
}
