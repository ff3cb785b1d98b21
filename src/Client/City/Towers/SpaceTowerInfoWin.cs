/*
 * Shows the tower that Common.nowBuild holds when the window starts. OnStart fills the fixed texts
 * and the list of effects once and keeps the tower, and OnFrame then follows its hull for as long
 * as the window runs.
 */
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>One tower: what it does, and its hull while that mends.</summary>
public sealed class SpaceTowerInfoWin : BaseUI
{
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("lvNumLab")] private readonly Label lvNumLab = null!;
    [Child("buildInfoLab")] private readonly Label buildInfoLab = null!;
    [Child("buildImg")] private readonly Sprite buildImg = null!;
    [Child("hpNumLab")] private readonly Label hpNumLab = null!;
    [Child("hpBarImg")] private readonly ProgressBar hpBarImg = null!;
    [Child("qualityList")] private readonly Grid<ItemSpaceTowerInfoWinQualityList> qualityList = null!;

    private Build? tower;
    /// <summary>
    /// No real hull is -1, so the first frame draws the numbers even for a tower at 0.
    /// </summary>
    private int shownHp = -1;

    protected override void OnStart()
    {
        base.OnStart();
        // Without a tower place that has data, the field stays null, and OnFrame does nothing.
        if (Common.nowBuild is not { IsTowerPlace: true, dataVo: { } kind })
        {
            return;
        }

        tower = Common.nowBuild;
        var goods = TowerKinds.GoodsOf(kind);
        nameLab.Text = goods._name;
        lvNumLab.Text = $"Lv.{kind.lv}";
        buildInfoLab.Text = goods._info;
        buildImg.PictureName = goods._bigPic;
        qualityList.Fill(
            TowerKinds.EffectsOf(kind, kind.now_equip_info),
            (row, effect) => row.initData(effect.eff_name, effect.eff_str),
            effect => effect.eff_name);
    }

    protected override void OnFrame()
    {
        // The label and bar are written only when the hull has moved, not on each frame.
        if (tower is not null && tower.nowHp != shownHp)
        {
            shownHp = tower.nowHp;
            hpNumLab.Text = Figures.OutOf(shownHp, tower.maxHp);
            hpBarImg.Value = Ratio.Of(shownHp, tower.maxHp);
        }
    }
}
