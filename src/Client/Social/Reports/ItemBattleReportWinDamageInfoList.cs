/*
 * Fills one row of the table that showDamageInfo opens: the ship's picture, class and captain, and
 * the damage it dealt and took. The picture and the class come from the design tables, the figures
 * from the report.
 */
using Voidrim.Art;
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>What one ship dealt and took.</summary>
public sealed class ItemBattleReportWinDamageInfoList : Component
{
    [Child("rigImg")] private readonly Sprite rigImg = null!;
    [Child("rigName")] private readonly Label rigName = null!;
    [Child("captainLab")] private readonly Label captainLab = null!;
    [Child("star")] private readonly Sprite star = null!;
    [Child("battlePoint")] private readonly Label battlePoint = null!;
    [Child("atkNum")] private readonly Label atkNum = null!;
    [Child("unAtkNum")] private readonly Label unAtkNum = null!;
    [Child("atkPro")] private readonly Label atkPro = null!;
    [Child("atkBar")] private readonly ProgressBar atkBar = null!;

    /// <param name="captain">Tells ships of one class apart; null if nobody leads it, or it is not known who.</param>
    public void initData(proto_report_rig_info ship, proto_hero_info? captain, bool isFoe)
    {
        var design = rig_config.GetObj(ship.rig_id);
        // An enemy ship is turned by half a circle and drawn as hostile; one's own keeps the plain
        // picture.
        rigImg.PictureName = isFoe ? Pictures.Turned(design.RigPic, MathF.PI, Side.Hostile) : design.RigPic;
        // The name is that of the ship's class, found through the design's RigSortId, so different
        // designs can read alike.
        rigName.Text = rig_sort_config.GetObj(design.RigSortId).StrName;
        captainLab.Node.Active = captain is not null;
        captainLab.Text = captain is null ? "" : CaptainFigure.NameOf(captain);
        IncClass.setStarImg(star, ship.rig_rank);
        battlePoint.Text = ship.power > 0 ? Figures.Whole(ship.power) : "–";
        atkNum.Text = Figures.Whole(ship.atk_harm);
        unAtkNum.Text = Figures.Whole(ship.def_harm);
        // atk_rate is already a percentage and is printed as it is, while the bar takes a share of
        // 1: 50 fills half of it.
        atkPro.Text = string.Create(Figures.Signs, $"{ship.atk_rate:0.00}%");
        atkBar.Value = ship.atk_rate / 100;
    }
}
