/*
 * Shows the titles of the old and the new VIP level beside the icon of the new one, and plays a
 * sound as initData fills it in; OnCreate ties the click area and the button to the same closing
 * handler.
 */
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>Tells of a VIP level that has just been reached.</summary>
public sealed class VipUpgradeWin : BaseUI
{
    [Child("vipIconImg")] private readonly Sprite vipIconImg = null!;
    [Child("vipName1")] private readonly Label vipName1 = null!;
    [Child("vipName2")] private readonly Label vipName2 = null!;
    [Child("clickBox")] private readonly TouchArea clickBox = null!;
    [Child("confirmBt")] private readonly Button confirmBt = null!;

    public void initData(int __oldLv, int __newLv)
    {
        vipName1.Text = IncClass.getVipTitle(__oldLv);
        vipName2.Text = IncClass.getVipTitle(__newLv);
        vipIconImg.PictureName = IncClass.getVipIcon(__newLv);
        SoundAction.PlayUISound(SoundName.lvUpTip);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        clickBox.Click = confirmBt.Click = clickCloseWin;
    }
}
