using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A VIP level as a row: the days left of the player's own, or the price of a higher one. No window lists these.</summary>
public sealed class ItemVipList : Component
{
    [Child("vipIconImg")] private readonly Sprite vipIconImg = null!;
    [Child("money")] private readonly Label money = null!;
    [Child("vipDayNum")] private readonly Label vipDayNum = null!;

    public void initData(int vipLv, int day, int needMoney)
    {
        vipDayNum.Node.Active = vipLv == Common.userVo.vip_lv;
        money.Node.Active = vipLv > Common.userVo.vip_lv;
        vipIconImg.PictureName = IncClass.getVipIcon(vipLv);
        money.Text = $"{needMoney}";
        vipDayNum.Text = IncClass.Inter(Say.VipDaysLeft, day);
    }
}
