/*
 * Shows the help page of an invasion, filled once when the window is created: name, picture and
 * text come from the RaidKind.Invasion row of fb_type_config, and a click on the box closes the
 * window.
 */
using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>How an invasion is played.</summary>
public sealed class RaidHelpWin : BaseUI
{
    [Child("titleLab")] private readonly Label titleLab = null!;
    [Child("raidImg")] private readonly Sprite raidImg = null!;
    [Child("infoListBox/infoListGridBox/infoLab")] private readonly Label noteInfo = null!;
    [Child("clickBox")] private readonly TouchArea clickBox = null!;

    protected override void OnCreate()
    {
        base.OnCreate();
        var invasion = fb_type_config.GetObj(RaidKind.Invasion);
        titleLab.Text = invasion.Name;
        raidImg.PictureName = invasion.Pic;
        noteInfo.Text = invasion.Info;
        clickBox.Click = clickCloseWin;
    }
}
