/*
 * Fills a ship's card in one call: initData looks the design up by rig_id, then sets the hull, the
 * captain's portrait and ground, the stars and the power. It writes both outcomes of each choice,
 * so a card filled again for another ship keeps nothing of the one before.
 */
using Voidrim.Art;
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A ship in a report, crossed out if it was destroyed.</summary>
public sealed class ItemBattleReportListWinReportBoxRigList : Component
{
    [Child("heroRig")] private readonly Sprite heroRig = null!;
    [Child("heroImg")] private readonly Sprite heroImg = null!;
    [Child("heroBg")] private readonly Sprite heroBg = null!;
    [Child("star")] private readonly Sprite star = null!;
    [Child("battlePoint")] private readonly Label battlePoint = null!;
    [Child("killImg")] private readonly Node killImg = null!;

    public void initData(proto_rig_info ship, bool isFoe)
    {
        var design = IncClass.getGoodsVo(GoodsSort.Rig, ship.rig_id);
        // A foe's hull is turned by MathF.PI, half a turn, and drawn for Side.Hostile; any other
        // ship uses the design's picture as it is.
        heroRig.PictureName = isFoe ? Pictures.Turned(design._rigPic, MathF.PI, Side.Hostile) : design._rigPic;
        heroRig.Node.Alpha = ship.is_kill ? 0.5f : 1;
        killImg.Active = ship.is_kill;
        (heroImg.PictureName, heroBg.PictureName) = ship.hero_info is { } captain
            ? (captain.hero_pic, $"HeroBg{captain.hero_rank}")
            : ("", "");
        IncClass.setStarImg(star, design._rank);
        // Without a power above 0 the label is left empty instead of showing 0.
        battlePoint.Text = ship.power > 0 ? Figures.Short(ship.power) : "";
    }
}
