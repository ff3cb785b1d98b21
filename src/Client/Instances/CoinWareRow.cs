using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>A ware in the shop of the team raids or of the arena, paid in their coins; each click buys one.</summary>
/// <param name="soldOut">The name of the label that takes the button's place.</param>
public abstract class CoinWareRow(sbyte coins, string soldOut) : Component
{
    private const int LeftTodayText = 10517;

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

        (nameLab.Text, numLab.Text) = (itemGoods.goodsVo._name, IncClass.Inter(LeftTodayText, ware.num));
        (needNumLab.Sort, needNumLab.Amount) = (coins, ware.price);
        (buyBt.Disabled, buyBt.Node.Active, Node.Find(soldOut)!.Active) = (needNumLab.IsShort, ware.num > 0, ware.num < 1);
    }

    protected abstract void buyItem();

    protected override void OnCreate() => buyBt.Click = _ => buyItem();
}
