using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A small card of a ship: picture, power and stars.</summary>
public sealed class ItemRigs : Component
{
    [Child("rigImg")] private readonly Sprite rigImg = null!;
    [Child("battlePoint")] private readonly Label battlePoint = null!;
    [Child("star")] private readonly Sprite star = null!;

    public proto_rig_info dataVo { get; private set; } = new();

    public Goods rigGoodsVo { get; private set; } = new();

    public void initData(proto_rig_info ship)
    {
        dataVo = ship;
        rigGoodsVo = IncClass.getGoodsVo(GoodsSort.Rig, ship.rig_id);
        rigImg.PictureName = rigGoodsVo._rigPic;
        battlePoint.Text = Figures.Short(ship.power);
        IncClass.setStarImg(star, ship.rig_rank);
    }

    /// <summary>Hides what a scout of this level has not seen: level 1 sees the ship, level 2 its numbers too.</summary>
    public void showHideInfo(int spyLv)
    {
        rigImg.PictureName = spyLv == 0 ? ItemRigHero.HiddenShip : rigGoodsVo._rigPic;
        battlePoint.Node.Active = spyLv > 1;
        star.Node.Active = spyLv > 1 && dataVo.rig_rank > 1;
    }
}
