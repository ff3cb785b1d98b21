/*
 * Fills the card of a timed pack that holds core shards. ShowApart picks out the core, shows how
 * many the pack gives and how many the player owns, and walks through the core's level table for
 * its picture and two attribute lines. Goods of other kinds go to the base class.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A timed pack with the shards of a core, and what that core gives at its first level and at its best.</summary>
public sealed class ItemPromotionWinPromotionBox4_1 : TimedPackCard
{
    /// <summary>
    /// Must match the Lv of the core's last row in the level table; without a row of that level
    /// maxAttrLab is not written.
    /// </summary>
    private const int TopLevel = 30;

    [Child("coreBox/coreImg")] private readonly Sprite coreImg = null!;
    [Child("coreBox/coreImg/goodsNumLab")] private readonly Label goodsNumLab = null!;
    [Child("coreBox/nameLab")] private readonly Label nameLab = null!;
    [Child("coreBox/haveNumLab")] private readonly Label haveNumLab = null!;
    [Child("coreBox/nowAttrLab")] private readonly Label nowAttrLab = null!;
    [Child("coreBox/maxAttrLab")] private readonly Label maxAttrLab = null!;

    protected override bool ShowApart(proto_goods_info goods)
    {
        // Both sort and sub-sort must match, so materials other than cores still go to the base
        // class.
        if (goods is not { goods_sort_id: GoodsSort.Material, sort_id: MaterialSort.Core })
        {
            return base.ShowApart(goods);
        }

        var core = IncClass.getGoodsVo(goods);
        nameLab.Text = core._name;
        goodsNumLab.Text = $"x{core._num}";
        haveNumLab.Text = IncClass.Inter(Say.Owned, core._nowNum);
        foreach (var level in magic_up_config.OfGoods(goods.goods_sort_id, goods.goods_id))
        {
            // Set again for each row, so the picture of the last row stays.
            coreImg.PictureName = magic_config.GetObj(level.MagicId).Pic;
            // Level 1 gives name and value, level 30 the value alone inside the MaxLevel text.
            // Rows between them change just the picture, and a level without attributes leaves its
            // label as it was.
            if (level.Lv == 1 && LineOf(level) is { } first)
            {
                nowAttrLab.Text = $"{first.eff_name} {first.eff_str}";
            }
            else if (level.Lv == TopLevel && LineOf(level) is { } best)
            {
                maxAttrLab.Text = IncClass.Inter(Say.MaxLevel, best.eff_str);
            }
        }

        return true;
    }

    /// <summary>
    /// Of several attributes the last one is shown; an empty list gives null, which the callers
    /// test for.
    /// </summary>
    private static EquipEff? LineOf(magic_up_config level) => IncClass.getCoreAttribInfo(level.ToRecord()).LastOrDefault();
}
