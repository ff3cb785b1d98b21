/*
 * Fills one row of the camp shop from a ware, the camp's standing and the marks at hand. Buying
 * only sends a request; the row changes when WorldCampWin has the reply and fills it again.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A ware of a camp. Too little fame locks it.</summary>
public sealed class ItemWorldCampWinShopList : Component
{
    [Child("itemGoods")] private readonly ItemGoods itemGoods = null!;
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("buyNumLab")] private readonly Label buyNumLab = null!;
    [Child("lockLab")] private readonly Label lockLab = null!;
    [Child("tipsLab")] private readonly Node tipsLab = null!;
    [Child("buyBt")] private readonly Button buyBt = null!;
    [Child("buyBt/priceNumLab")] private readonly Price priceNumLab = null!;
    [Child("buyBt/priceNumLab/moneyIconImg")] private readonly Sprite moneyIconImg = null!;

    public void initData(proto_shop_info ware, proto_world_camp_info camp, int nowCampMoney)
    {
        // Here timer_num is the fame that the ware needs, and having exactly that much is enough.
        var isLocked = camp.good_num < ware.timer_num;
        itemGoods.initData(ware.goods_info ?? new());
        // Reads what itemGoods.initData has just set, so it has to come after it.
        nameLab.Text = itemGoods.goodsVo._name;
        buyNumLab.Text = IncClass.Inter(Say.CampShopLeftToday, ware.num);
        // Names the status that is needed, or gives the bare number where no status is found.
        lockLab.Text = IncClass.Inter(
            Say.Fame, world_camp_status_config.NeededFor(camp.world_camp_id, ware.timer_num)?.Name ?? Figures.Whole(ware.timer_num));
        lockLab.Node.Active = isLocked;
        buyNumLab.Node.Active = !isLocked;
        priceNumLab.Purse = () => nowCampMoney;
        priceNumLab.Amount = ware.price;
        moneyIconImg.PictureName = $"CampMoney{camp.world_camp_id}";
        // A sold-out ware shows the tip in place of the button.
        buyBt.Node.Active = ware.num > 0;
        tipsLab.Active = ware.num < 1;
        // IsShort depends on the purse and the amount, so both are set first.
        buyBt.Disabled = isLocked || priceNumLab.IsShort;
        buyBt.Click = _ => Net.send(new send_buy_world_shop { id = ware.id, num = 1, world_camp_id = camp.world_camp_id });
    }
}
