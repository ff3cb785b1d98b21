/*
 * Shows what a daily VIP claim has brought: today's gain, tomorrow's, the days in a row and the
 * progress within the level. VipWin opens it when recv_get_day_vip arrives and passes that reply
 * to initData. A click on either the area or the button closes it.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>What today's collection of VIP experience has brought.</summary>
public sealed class VipExpWin : BaseUI
{
    [Child("vipIconImg")] private readonly Sprite vipIconImg = null!;
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("todayVipExp")] private readonly Label todayVipExp = null!;
    [Child("tomorrowVipExp")] private readonly Label tomorrowVipExp = null!;
    [Child("loginNumLab")] private readonly Label loginNumLab = null!;
    [Child("vipExpNumLab")] private readonly Label vipExpNumLab = null!;
    [Child("nowVipExpBar")] private readonly ProgressBar nowVipExpBar = null!;
    [Child("clickBox")] private readonly TouchArea clickBox = null!;
    [Child("confirmBt")] private readonly Button confirmBt = null!;

    public void initData(recv_get_day_vip __dataVo)
    {
        // The reply gives only the gains and the day count. Level, icon and bar come from
        // Common.userVo as it stands at this moment, before VipWin has asked for the new standing.
        var user = Common.userVo;
        vipIconImg.PictureName = IncClass.getVipIcon(user.vip_lv);
        nameLab.Text = IncClass.getVipTitle(user.vip_lv);
        todayVipExp.Text = IncClass.Inter(Say.VipToday, Figures.Signed(__dataVo.day_vip_exp));
        tomorrowVipExp.Text = IncClass.Inter(Say.VipTomorrow, Figures.Signed(__dataVo.next_day_vip_exp));
        loginNumLab.Text = IncClass.Inter(Say.VipDaysInRow, __dataVo.login_day);
        VipWin.ShowProgress(nowVipExpBar, vipExpNumLab, user.vip_lv, user.now_vip_exp, user.next_vip_exp);
        SoundAction.PlayUISound(SoundName.GetGoodsItemTip);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        clickBox.Click = confirmBt.Click = clickCloseWin;
    }
}
