/*
 * Fills whichever child nodes the layout has and skips the missing ones, so one class serves rows
 * of equipment and the skill box. A click passes the row to the yard window, which reads goodsVo
 * to describe it.
 */
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>A piece of a design's equipment in the yard, or its skill. A layout has whichever of the children it wants to show.</summary>
public sealed class ItemRigEquipList : Component
{
    [Child("equipBg")] private readonly Sprite? equipBg = null;
    [Child("equipImg")] private readonly Sprite? equipImg = null;
    [Child("equipType")] private readonly Label? equipType = null;
    [Child("skillImg")] private readonly Sprite? skillImg = null;
    [Child("nameLab")] private readonly Label? nameLab = null;
    [Child("infoLab")] private readonly Label? infoLab = null;

    public Goods goodsVo { get; private set; } = new();

    public void initData(Goods goods)
    {
        goodsVo = goods;
        equipBg?.PictureName = goods._goodsBg;
        equipImg?.PictureName = goods._icon;
        equipType?.Text = goods._equipTypeName;
        // Goods with a skill also fill the skill's picture, name and text; for others those
        // children keep what they had.
        if (goods._skillId > 0)
        {
            initSkill(goods);
        }
    }

    /// <summary>
    /// Can be called without initData, as it stores the goods itself. Empty goods are allowed.
    /// </summary>
    public void initSkill(Goods goods)
    {
        goodsVo = goods;
        skillImg?.PictureName = goods._skillPic;
        nameLab?.Text = goods._skillName;
        infoLab?.Text = goods._skillInfo;
    }

    protected override void OnCreate() => Node.GetOrAdd<TouchArea>().Click = _ => RigFactoryWin.Instance?.showEquipInfo(this);
}
