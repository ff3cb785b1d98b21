/*
 * Lists the shields of the item table and lets the player spend one. The window fills its grid
 * when it starts: each row gets the goods it stands for and an action, and shows either its use or
 * its buy button. Both buttons run that same action, which leads through IncClass.useOrBuy; the
 * request to use the shield and the closing of the window wait in the callback given to it.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Raises a shield over the city: one from the bag, or one that is bought for it.</summary>
public sealed class UseShieldWin : BaseUI
{
    [Child("useShieldListBox/useShieldGridBox/useShieldList")] private readonly Grid<ItemUserInfoWinUseShieldList> useShieldList = null!;

    protected override bool PaysAtOnce => true;

    protected override void OnStart()
    {
        base.OnStart();
        useShieldList.Fill(
            item_config.GetList().Where(row => row.Item_Sort_Id == ItemSort.Shield)
                .Select(row => IncClass.getGoodsVo(GoodsSort.Item, (short)row.Id)),
            (row, shield) => row.initData(shield, () => useShield(shield)),
            shield => shield._goodsId);
    }

    private void useShield(Goods shield) => IncClass.useOrBuy(shield, 1, "", () =>
    {
        Net.send(new send_use_goods { goods_id = shield._goodsId, num = 1 });
        closeWin();
    });
}

/// <summary>A kind of shield.</summary>
public sealed class ItemUserInfoWinUseShieldList : Component
{
    [Child("itemGoods")] private readonly ItemGoods itemGoods = null!;
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("itemInfoLab")] private readonly Label itemInfoLab = null!;
    [Child("useBt")] private readonly Button useBt = null!;
    [Child("buyBt")] private readonly Button buyBt = null!;
    [Child("buyBt/saleNumLab")] private readonly Label saleNumLab = null!;

    public void initData(Goods shield, Action use)
    {
        itemGoods.initData(shield);
        itemGoods.showNum();
        nameLab.Text = shield._name;
        itemInfoLab.Text = shield._info;
        saleNumLab.Text = Figures.Whole(shield._buyPrice);
        // The two conditions exclude each other, so one button shows at a time: with 0 held it is
        // the buy button, with 1 or more the use button.
        useBt.Node.Active = shield._nowNum > 0;
        buyBt.Node.Active = shield._nowNum < 1;
        useBt.Click = buyBt.Click = _ => use();
    }
}
