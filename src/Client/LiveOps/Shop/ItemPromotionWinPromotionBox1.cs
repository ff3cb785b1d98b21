/*
 * Fills the card of a pack built round a ship. PromotionCard.initData hands each of the pack's
 * goods to ShowApart, which puts a ship and a captain in their own places and leaves the rest to
 * the base class. The ship is kept in Ship, because PromotionWin reads it when the play button
 * asks for the video.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A pack with a ship, and maybe its captain.</summary>
public sealed class ItemPromotionWinPromotionBox1 : PromotionCard
{
    [Child("shipImg")] private readonly Sprite shipImg = null!;
    [Child("shipNameLab")] private readonly Label shipNameLab = null!;
    [Child("shipNameLab/shipTypeLab")] private readonly Label shipTypeLab = null!;
    [Child("shipNameLab/shipTypeLab/rigTypeIcon")] private readonly Sprite rigTypeIcon = null!;
    [Child("shipInfoLab")] private readonly Label shipInfoLab = null!;
    [Child("skillGridList")] private readonly OfferedShipSkills skillGridList = null!;
    [Child("playBt")] private readonly Button playBt = null!;
    [Child("headBg")] private readonly Sprite headBg = null!;
    [Child("headBg/headImg")] private readonly Sprite headImg = null!;

    /// <summary>
    /// Starts as an empty Goods rather than null and is replaced when ShowApart meets the ship.
    /// </summary>
    public Goods Ship { get; private set; } = new();

    protected override void OnCreate()
    {
        base.OnCreate();
        // A pack may have no captain, so the portrait starts hidden and ShowApart turns it on.
        // This has to run before initData, or it would hide a captain already shown.
        headBg.Node.Active = false;
        playBt.Click = _ => Windows.Find<PromotionWin>()?.showVideoBox(this);
    }

    protected override bool ShowApart(proto_goods_info goods)
    {
        switch (goods.goods_sort_id)
        {
            case GoodsSort.Rig:
                Ship = IncClass.getGoodsVo(goods);
                shipImg.PictureName = Ship._bigPic;
                shipNameLab.Text = Ship._name;
                shipInfoLab.Text = Ship._info;
                shipTypeLab.Text = Ship._rigTypeName;
                rigTypeIcon.PictureName = Ship._rigTypeIcon;
                skillGridList.initData(Ship);
                // True keeps the ship out of the row of cells, where it would appear a second
                // time.
                return true;
            case GoodsSort.Hero:
                var captain = IncClass.getGoodsVo(goods);
                headBg.Node.Active = true;
                headBg.PictureName = captain._goodsBg;
                headImg.PictureName = captain._icon;
                var touch = headImg.Node.Get<TouchArea>()!;
                touch.Tip = captain._name;
                // The handler holds this captain, so the click shows the one on the portrait
                // without looking through the offer again.
                touch.Click = _ => IncClass.showItemInfo(captain, isShowGetWar: false);
                return true;
            default:
                return base.ShowApart(goods);
        }
    }
}
