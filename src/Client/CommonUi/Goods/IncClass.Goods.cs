using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Goods as windows show them, with what the player has of them.</summary>
public static partial class IncClass
{
    public static Goods getGoodsVo(sbyte goodsSortId, int goodsId)
    {
        var goods = new Goods { _goodsSortId = goodsSortId, _goodsId = (short)goodsId, _buyPrice = shop_config.BuyPrice(goodsSortId, goodsId, Common.discount) };
        switch (goodsSortId)
        {
            case GoodsSort.Equip:
                FillEquipment(goods, equip_config.GetObj(goodsId));
                break;
            case GoodsSort.Item:
                FillItem(goods, item_config.GetObj(goodsId));
                break;
            case GoodsSort.Material:
                FillMaterial(goods, material_config.GetObj(goodsId));
                break;
            case GoodsSort.Hero:
                FillCaptain(goods, hero_config.GetObj(goodsId));
                break;
            case GoodsSort.Rig:
                FillShip(goods, rig_config.GetObj(goodsId));
                break;
            case GoodsSort.TradeGoods:
                var trade = goods_config.GetObj(goodsId);
                (goods._name, goods._info, goods._icon, goods._rank) = (trade.Name, trade.Info, trade.Pic, trade.Rank);
                break;
            case GoodsSort.Eff:
                const int EffectRank = 5;
                var effect = eff_config.GetObj(goodsId);
                (goods._name, goods._info, goods._icon, goods._rank) = (effect.Name, effect.Description, effect.EffPic, EffectRank);
                break;
            default:
                var sort = goods_sort_config.GetObj(goodsSortId);
                (goods._name, goods._info, goods._icon, goods._rank, goods._way) = (sort.Name, sort.Info, sort.Pic, sort.Rank, sort.Way);
                goods._nowNum = getMoney(goodsSortId);
                break;
        }

        if (getBagGoodsInfo(goodsSortId, goodsId) is { } held)
        {
            (goods._userBagId, goods._nowNum) = (held.user_bag_id, held.num);
        }

        return goods;
    }

    /// <summary>The same with what a reward, a price or a bag entry says about them.</summary>
    public static Goods getGoodsVo(proto_goods_info gVo)
    {
        var goods = getGoodsVo(gVo.goods_sort_id, gVo.goods_id);
        (goods._num, goods._delTime, goods._rigInfoVo, goods._heroInfoVo) = (gVo.num, gVo.del_time, gVo.rig_info, gVo.hero_info);
        if (gVo.goods_sort_id == GoodsSort.Eff)
        {
            // An effect that no shop sells has its strength in the record.
            goods._info = goods._info.Replace("{0}", Figures.Whole(gVo.num));
        }

        return goods;
    }

    /// <summary>What the player has of a currency; 0 for goods that are none.</summary>
    public static int getMoney(sbyte goodsSortId) => goodsSortId switch
    {
        GoodsSort.GameMoney => Common.userVo.game_money,
        GoodsSort.Money => Common.userVo.money,
        GoodsSort.Metal => Common.userVo.metal,
        GoodsSort.Particle => Common.userVo.particle,
        GoodsSort.ArenaMoney => Common.userVo.arena_money,
        GoodsSort.RaidMoney => Common.userVo.raid_money,
        _ => 0,
    };

    private static void FillEquipment(Goods goods, equip_config row)
    {
        var sort = equip_sort_config.GetObj(row.EquipSortId);
        (goods._equipSortId, goods._equipTypeId) = (row.EquipSortId, sort.Equip_Type_Id);
        goods._equipTypeName = equip_type_config.GetObj(sort.Equip_Type_Id).Name;
        (goods._name, goods._info, goods._icon, goods._bigPic) = (row.EquipName, row.EquipInfo, row.Pic, row.BigPic);
        (goods._rank, goods._lv, goods._equipParentId) = (row.Rank, row.Lv, row.ParentEquipId);
        (goods._sellPrice, goods._way, goods._goodsBg) = (row.SellPrice, row.Way, Ground(goods._goodsSortId, row.Rank));
        (goods._skillId, goods._skillPic, goods._skillEff) = (row.SkillId, row.SkillPic, row.Atk);
        if (row.SkillId >= 1)
        {
            (goods._skillName, goods._skillInfo) = (row.EquipName, skill_config.GetObj(row.SkillId).Info);
        }

        goods._effList = getEquipInfo(row);
        goods._isMaxLv = row.NextLevel is null;
        goods._nextEffList = row.NextLevel is { } next ? getEquipInfo(next) : null;
    }

    private static void FillItem(Goods goods, item_config row)
    {
        (goods._name, goods._info, goods._icon, goods._rank) = (row.ItemName, row.ItemInfo, row.Icon, row.Rank);
        (goods._itemSortId, goods._sellPrice, goods._way) = (row.Item_Sort_Id, row.SellPrice, row.Way);
        (goods._effNum, goods._minNum, goods._maxNum) = (row.Num, row.MinNum, row.MaxNum);
        (goods._isUse, goods._useType, goods._goodsBg) = (row.IsUse, row.UseType, Ground(goods._goodsSortId, row.Rank));
    }

    private static void FillMaterial(Goods goods, material_config row)
    {
        (goods._name, goods._info, goods._icon, goods._rank) = (row.MatName, row.MatInfo, row.Icon, row.Rank);
        (goods._lv, goods._materialSortId, goods._miniSortId) = (row.Lv, row.MaterialSortId, row.MiniSortId);
        (goods._sellPrice, goods._way, goods._effNum) = (row.SellPrice, row.Way, row.Num);
        goods._effList = getAttribByFormation(row.Id);
        goods._goodsBg = row.MaterialSortId == MaterialSort.RigPaper ? $"DrawingBg{row.Rank}" : Ground(goods._goodsSortId, row.Rank);
    }

    private static void FillCaptain(Goods goods, hero_config row)
    {
        var type = rig_type_config.GetObj(row.RigTypeId);
        (goods._name, goods._icon, goods._rank, goods._goodsBg) = (row.Name, row.Pic, row.Rank, $"HeroBg{row.Rank}");
        (goods._rigTypeName, goods._rigTypeIcon) = (type.Name, type.RigTypeIcon);
    }

    private static void FillShip(Goods goods, rig_config row)
    {
        var sort = rig_sort_config.GetObj(row.RigSortId);
        var type = rig_type_config.GetObj(sort.RigTypeId);
        (goods._name, goods._info, goods._rank) = (sort.StrName, sort.RigInfo, row.Rank);
        goods._icon = goods._smallPic = goods._rigPic = row.RigPic;
        (goods._bigPic, goods._goodsBg) = (row.BigPic, Ground(goods._goodsSortId, row.Rank));
        (goods._rigSortId, goods._rigTypeId, goods._rigTypeName, goods._rigTypeIcon) = (sort.Id, sort.RigTypeId, type.Name, type.RigTypeIcon);
        goods._way = goods_sort_config.GetObj(GoodsSort.Rig).Way;
    }

    private static string Ground(sbyte goodsSortId, int rank) => $"goodsBg_{goodsSortId}_{rank}";
}
