/*
 * Shows one building queue in one of three states: a running work with picture, bar and countdown,
 * a free line, or an offer of more lines. initData, showFreeBuild and showGoVip each pass the
 * fitting button and text to the private Show, which switches the nodes. The buttons, wired in
 * OnCreate, lead to the speed-up window, the lowest building or the VIP window.
 */
using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>One construction queue: busy, free, or still locked.</summary>
public sealed class ItemBuildListWinBuildList : Component
{
    [Child("buildImg")] private readonly Sprite buildImg = null!;
    [Child("idleImg")] private readonly Node idleImg = null!;
    [Child("tipsLab")] private readonly Label tipsLab = null!;
    [Child("barImg")] private readonly ProgressBar barImg = null!;
    [Child("speedUpBt")] private readonly Button speedUpBt = null!;
    [Child("speedUpBt/timeLab")] private readonly Countdown timeLab = null!;
    [Child("buildBt")] private readonly Button buildBt = null!;
    [Child("goBt")] private readonly Button goBt = null!;

    private Build? buildVo;

    public void initData(Build build)
    {
        const float PictureWidth = 120, PictureHeight = 104;
        buildVo = build;
        // A tower is named with its present level, another building with the one it is rising to:
        // at lv 4 the text gets 5.
        Show(speedUpBt,
            build.IsTowerPlace
                ? IncClass.Inter(Say.TowerLevel, build.lv, build.buildName)
                : IncClass.Inter(Say.BuildingToLevel, build.lv + 1, build.buildName));
        buildImg.PictureName = build.buildBt.PictureName;
        buildImg.FitInto(PictureWidth, PictureHeight);
        timeLab.For(build.nowTime, build.needTime);
    }

    public void showFreeBuild() => Show(buildBt, IncClass.Inter(Say.NothingBeingBuilt));

    public void showGoVip() => Show(goBt, IncClass.Inter(Say.BuildMoreWithVip));

    protected override void OnCreate()
    {
        // Only initData offers this button, after setting buildVo, so a click finds a building
        // there.
        speedUpBt.Click = _ => BuildingSpeedUpWin.Show(buildVo!);
        buildBt.Click = _ => gotoBuild();
        goBt.Click = _ => openVipWin();
        timeLab.Bar = barImg;
        // By then nowTime is 0, so the list is rebuilt without this work.
        timeLab.Ended = () => BuildListWin.Instance?.initData();
    }

    /// <summary>Leads to the lowest building, to upgrade it.</summary>
    private static void gotoBuild()
    {
        IncClass.closeAllWin();
        if (CityWin.Instance?.Lowest is { } lowest)
        {
            IncClass.gotoBuildUp(lowest.buildId);
        }
    }

    private static void openVipWin()
    {
        Main.Open<VipWin>();
        Windows.Close(WinName.BuildListWin, WinName.BuildInfoWin, WinName.SpaceTowerUpgradeWin);
    }

    /// <summary>
    /// Besides the offered button, the layout hangs on buildVo, so initData must set that before it
    /// calls this.
    /// </summary>
    private void Show(Button offered, string text)
    {
        const float OverBar = 16;
        tipsLab.Text = text;
        tipsLab.Node.Y = buildVo is null ? 0 : OverBar;
        speedUpBt.Node.Active = offered == speedUpBt;
        buildBt.Node.Active = offered == buildBt;
        goBt.Node.Active = offered == goBt;
        barImg.Node.Active = buildImg.Node.Active = buildVo is not null;
        idleImg.Active = buildVo is null;
    }
}
