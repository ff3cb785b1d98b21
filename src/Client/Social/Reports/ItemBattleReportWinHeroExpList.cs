/*
 * Shows a captain's experience from a battle and animates the bar. initData sets the old level and
 * starts the bar; if the level has risen, ShowNewLevel follows once the bar is full and runs it
 * again from empty to the new share.
 */
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>What a captain has learned in a battle. The bar runs full before a new level is shown.</summary>
public sealed class ItemBattleReportWinHeroExpList : Component
{
    private const double FillSeconds = 1;

    [Child("heroBg")] private readonly Sprite heroBg = null!;
    [Child("headImg")] private readonly Sprite headImg = null!;
    [Child("lvNumLab")] private readonly Label lvNumLab = null!;
    [Child("expNumLab")] private readonly Label expNumLab = null!;
    [Child("expBarImg")] private readonly ProgressBar expBarImg = null!;
    [Child("levelUpImg")] private readonly FilmPlayer levelUpImg = null!;

    public void initData(proto_report_hero_info captain)
    {
        heroBg.PictureName = $"HeroBg{captain.rank}";
        headImg.PictureName = captain.hero_pic;
        lvNumLab.Text = $"Lv.{captain.old_lv}";
        expNumLab.Text = $"EXP+{Figures.Whole(captain.exp)}";
        var hasRisen = captain.old_lv < captain.new_lv;
        // Both checks are needed: experience is measured against the new level's need, so after a
        // rise new_exp can be below old_exp. Label and bar are hidden only if neither has grown.
        expNumLab.Node.Active = expBarImg.Node.Active = hasRisen || captain.new_exp > captain.old_exp;
        var share = Ratio.Of(captain.new_exp, hero_up_config.Of(captain.new_lv)?.Exp ?? 0);
        // A rise from level 4 to 6 still fills the bar just once; the label then goes straight to
        // 6.
        expBarImg.RunTo(hasRisen ? 1 : share, FillSeconds);
        if (hasRisen)
        {
            Later(FillSeconds, () => ShowNewLevel(captain.new_lv, share));
        }
    }

    private void ShowNewLevel(int level, float share)
    {
        levelUpImg.Play("ItemHeroLevelUp");
        lvNumLab.Text = $"Lv.{level}";
        lvNumLab.TextColour = Colours.Amber;
        // The second run waits for the reset, so that it starts from empty. Its time grows with
        // the share, 0.25 taking a quarter of a second, which keeps the speed even.
        expBarImg.RunTo(0, 0).Then(() => expBarImg.RunTo(share, share * FillSeconds));
    }
}
