/*
 * Fills the card of a pack built round a captain. PromotionCard.initData passes the pack's goods
 * to ShowApart, which writes the captain's portrait, abilities, ship type and talent from
 * hero_info. Other goods go to the base class, apart from HeroNum goods, which are left off the
 * card.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A pack with a captain.</summary>
public sealed class ItemPromotionWinPromotionBox2 : PromotionCard
{
    [Child("heroRankImg")] private readonly Sprite heroRankImg = null!;
    [Child("heroRankImg/headImg")] private readonly Sprite headImg = null!;
    [Child("heroNameLab")] private readonly Label heroNameLab = null!;
    [Child("heroSkill")] private readonly Label heroSkill = null!;
    [Child("heroSkill/rigTypeIcon")] private readonly Sprite rigTypeIcon = null!;
    [Child("captainNumLab")] private readonly Label captainNumLab = null!;
    [Child("controlNumLab")] private readonly Label controlNumLab = null!;
    [Child("perceiveNumLab")] private readonly Label perceiveNumLab = null!;
    [Child("growthNumLab")] private readonly Label growthNumLab = null!;
    [Child("growthNumLab/growthBt")] private readonly Button growthBt = null!;
    [Child("talent")] private readonly CaptainTalent talent = null!;

    protected override void OnCreate()
    {
        base.OnCreate();
        growthBt.Click = _ => IncClass.tipWin(Say.GrowthHelp);
    }

    protected override bool ShowApart(proto_goods_info goods)
    {
        if (goods is not { goods_sort_id: GoodsSort.Hero, hero_info: { } hero })
        {
            // Reached by goods that are not a captain, and by a captain without hero_info. HeroNum
            // goods return true with nothing drawn, which keeps them out of the row as well. A
            // captain without details falls to the base class and so ends up in the row as a plain
            // cell.
            return goods.goods_sort_id == GoodsSort.HeroNum || base.ShowApart(goods);
        }

        // The picture name is built from the rank, so rank 3 needs a picture called HeroBg3.
        heroRankImg.PictureName = $"HeroBg{hero.hero_rank}";
        headImg.PictureName = hero.hero_pic;
        // The name comes from the goods lookup, while the figures below come straight from
        // hero_info.
        heroNameLab.Text = IncClass.getGoodsVo(goods)._name;
        captainNumLab.Text = $"{hero.hero_captain}";
        controlNumLab.Text = $"{hero.hero_control}";
        perceiveNumLab.Text = $"{hero.hero_perceive}";
        growthNumLab.Text = $"{hero.growing_value}";
        heroSkill.Text = IncClass.getRigTypeName(hero.rig_type_id);
        rigTypeIcon.PictureName = rig_type_config.GetObj(hero.rig_type_id).RigTypeIcon;
        talent.initData(hero);
        return true;
    }
}
