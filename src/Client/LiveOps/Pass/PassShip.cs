/*
 * Picks the first goods of sort Rig from a prize list and shows its picture, name and type, with a
 * button that hands it to the play callback. Without one, the texts are emptied and both tip and
 * button are hidden. ShipName is read from the label, so it is of use only after initData.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The ship that a pass's top level brings.</summary>
public sealed class PassShip : Component
{
    [Child("bigRigImg")] private readonly Sprite bigRigImg = null!;
    [Child("rigNameLab")] private readonly Label rigNameLab = null!;
    [Child("rigTypeLab")] private readonly Label rigTypeLab = null!;
    [Child("unlockTipsLab")] private readonly Node unlockTipsLab = null!;
    [Child("playBt")] private readonly Button playBt = null!;

    public string ShipName => rigNameLab.Text;

    public void initData(List<proto_goods_info> prize, bool isAhead, Action<Goods> play)
    {
        var ship = prize.Find(goods => goods.goods_sort_id == GoodsSort.Rig) is { } found ? IncClass.getGoodsVo(found) : null;
        bigRigImg.PictureName = ship?._bigPic ?? "";
        rigNameLab.Text = ship?._name ?? "";
        rigTypeLab.Text = ship?._rigTypeName ?? "";
        unlockTipsLab.Active = isAhead && ship is not null;
        playBt.Node.Active = ship is not null;
        playBt.Click = _ => play(ship!);
    }
}
