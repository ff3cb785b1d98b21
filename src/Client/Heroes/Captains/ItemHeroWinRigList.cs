/*
 * Shows one ship from its record and, on a click, asks HeroWin to give it to the chosen captain.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A ship that a captain can board, with the head of whoever leads it now.</summary>
public sealed class ItemHeroWinRigList : Component
{
    [Child("rigImg")] private readonly Sprite rigImg = null!;
    [Child("head")] private readonly CaptainPortrait head = null!;
    [Child("star")] private readonly Sprite star = null!;
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("powerLab")] private readonly Label powerLab = null!;

    public proto_rig_info dataVo { get; private set; } = new();

    public void initData(proto_rig_info ship)
    {
        dataVo = ship;
        var rigGoodsVo = IncClass.getGoodsVo(GoodsSort.Rig, ship.rig_id);
        rigImg.PictureName = rigGoodsVo._bigPic;
        nameLab.Text = rigGoodsVo._name;
        powerLab.Text = Figures.Whole(ship.power);
        IncClass.setStarImg(star, ship.rig_rank);
        // hero_info tells who leads the ship; without anybody the head has nothing to show.
        head.ShowIfAny(ship.hero_info);
    }

    /// <summary>
    /// The ship is looked up at the click, not when the handler is set, so a row that has been
    /// filled again sends its present ship. If the window has gone, nothing happens.
    /// </summary>
    protected override void OnCreate() => Node.Get<Button>()!.Click = _ => HeroWin.Instance?.sendChangeRig(dataVo.user_rig_id);
}
