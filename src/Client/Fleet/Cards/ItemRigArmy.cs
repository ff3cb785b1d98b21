/*
 * Turns a ship's id into goods and shows their picture; rigGoodsVo keeps them for reading and
 * holds blank goods until initData has run.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The bare picture of a ship.</summary>
public sealed class ItemRigArmy : Component
{
    [Child("rigImg")] private readonly Sprite rigImg = null!;

    public Goods rigGoodsVo { get; private set; } = new();

    public void initData(proto_rig_info ship)
    {
        rigGoodsVo = IncClass.getGoodsVo(GoodsSort.Rig, ship.rig_id);
        rigImg.PictureName = rigGoodsVo._rigPic;
    }
}
