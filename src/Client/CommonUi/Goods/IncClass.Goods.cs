/*
 * Builds the Goods that windows show out of the config tables and the player's own data.
 * getGoodsVo with a sort and an id picks the Fill method for the sort and then adds what the bag
 * holds; the overload for a record starts from that result and adds the record's own number,
 * expiry time, ship and captain. Each call returns a new object, so a caller may change it freely,
 * but it doesn't follow later changes to the bag or the currencies.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Goods as windows show them, with what the player has of them.</summary>
public static partial class IncClass
{
    /// <summary>
    /// Looking into the bag drops expired entries from it, so this must not be called while looping
    /// over Data.userBagGoodsVos.
    /// </summary>
    public static Goods getGoodsVo(sbyte goodsSortId, int goodsId)
    {
        // The price uses the discount at this moment; goods that are kept don't follow a later
        // change of it.
        var goods = new Goods
        {
            _goodsSortId = goodsSortId, _goodsId = (short)goodsId, _buyPrice = shop_config.BuyPrice(goodsSortId, goodsId, Common.discount),
        };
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
                // Trade goods and effects set no _goodsBg, so it stays empty for them.
                var trade = goods_config.GetObj(goodsId);
                goods._name = trade.Name;
                goods._info = trade.Info;
                goods._icon = trade.Pic;
                goods._rank = trade.Rank;
                break;
            case GoodsSort.Eff:
                // Effects share this one rank, which is not read from their row.
                const int EffectRank = 5;
                var effect = eff_config.GetObj(goodsId);
                goods._name = effect.Name;
                goods._info = effect.Description;
                goods._icon = effect.EffPic;
                goods._rank = EffectRank;
                break;
            default:
                // Other sorts, the currencies among them, are described by the sort alone. Their
                // count comes from the player's values through getMoney, which gives 0 for a sort
                // it doesn't know.
                var sort = goods_sort_config.GetObj(goodsSortId);
                goods._name = sort.Name;
                goods._info = sort.Info;
                goods._icon = sort.Pic;
                goods._rank = sort.Rank;
                goods._way = sort.Way;
                goods._nowNum = getMoney(goodsSortId);
                break;
        }

        // This has to follow the switch: a bag entry replaces the count set there. Without an
        // entry _userBagId stays 0 and a currency keeps its amount.
        if (getBagGoodsInfo(goodsSortId, goodsId) is { } held)
        {
            goods._userBagId = held.user_bag_id;
            goods._nowNum = held.num;
        }

        return goods;
    }

    /// <summary>The same with what a reward, a price or a bag entry says about them.</summary>
    public static Goods getGoodsVo(proto_goods_info gVo)
    {
        // _nowNum is what the player has and _num what the record holds: a reward of 5 with 12 in
        // the bag gives 12 and 5.
        var goods = getGoodsVo(gVo.goods_sort_id, gVo.goods_id);
        goods._num = gVo.num;
        goods._delTime = gVo.del_time;
        goods._rigInfoVo = gVo.rig_info;
        goods._heroInfoVo = gVo.hero_info;
        // Where the text has no placeholder, Replace changes nothing and the description stays as
        // it is.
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

    /// <summary>
    /// The type isn't in the equipment's row: the row names its sort, and the sort names the type.
    /// </summary>
    private static void FillEquipment(Goods goods, equip_config row)
    {
        var sort = equip_sort_config.GetObj(row.EquipSortId);
        goods._equipSortId = row.EquipSortId;
        goods._equipTypeId = sort.Equip_Type_Id;
        goods._equipTypeName = equip_type_config.GetObj(sort.Equip_Type_Id).Name;
        goods._name = row.EquipName;
        goods._info = row.EquipInfo;
        goods._icon = row.Pic;
        goods._bigPic = row.BigPic;
        goods._rank = row.Rank;
        goods._lv = row.Lv;
        goods._equipParentId = row.ParentEquipId;
        goods._sellPrice = row.SellPrice;
        goods._way = row.Way;
        goods._goodsBg = Ground(goods._goodsSortId, row.Rank);
        goods._skillId = row.SkillId;
        goods._skillPic = row.SkillPic;
        // Filled for each piece; without a skill it is simply the attack.
        goods._skillEff = row.Atk;
        // Ids below 1 mean no skill, and then the skill's name and text stay empty. A skill goes
        // by the name of its equipment.
        if (row.SkillId >= 1)
        {
            goods._skillName = row.EquipName;
            goods._skillInfo = skill_config.GetObj(row.SkillId).Info;
        }

        goods._effList = getEquipInfo(row);
        goods._isMaxLv = row.NextLevel is null;
        // The last level leaves this null, so check _isMaxLv or null before comparing the two
        // lists.
        goods._nextEffList = row.NextLevel is { } next ? getEquipInfo(next) : null;
    }

    private static void FillItem(Goods goods, item_config row)
    {
        goods._name = row.ItemName;
        goods._info = row.ItemInfo;
        goods._icon = row.Icon;
        goods._rank = row.Rank;
        goods._itemSortId = row.Item_Sort_Id;
        goods._sellPrice = row.SellPrice;
        goods._way = row.Way;
        goods._effNum = row.Num;
        goods._minNum = row.MinNum;
        goods._maxNum = row.MaxNum;
        goods._isUse = row.IsUse;
        goods._useType = row.UseType;
        goods._goodsBg = Ground(goods._goodsSortId, row.Rank);
    }

    private static void FillMaterial(Goods goods, material_config row)
    {
        goods._name = row.MatName;
        goods._info = row.MatInfo;
        goods._icon = row.Icon;
        goods._rank = row.Rank;
        goods._lv = row.Lv;
        goods._materialSortId = row.MaterialSortId;
        goods._miniSortId = row.MiniSortId;
        goods._sellPrice = row.SellPrice;
        goods._way = row.Way;
        goods._effNum = row.Num;
        // Filled for materials of any sort; the list is empty for those without such values, not
        // null.
        goods._effList = getAttribByFormation(row.Id);
        // Materials of the sort RigPaper have backgrounds named by rank alone, so rank 3 gives
        // DrawingBg3.
        goods._goodsBg = row.MaterialSortId == MaterialSort.RigPaper ? $"DrawingBg{row.Rank}" : Ground(goods._goodsSortId, row.Rank);
    }

    /// <summary>
    /// Captains get the name and icon of their ship type, but _rigTypeId stays 0, which is how
    /// other code can tell them from ships.
    /// </summary>
    private static void FillCaptain(Goods goods, hero_config row)
    {
        var type = rig_type_config.GetObj(row.RigTypeId);
        goods._name = row.Name;
        goods._icon = row.Pic;
        goods._rank = row.Rank;
        goods._goodsBg = $"HeroBg{row.Rank}";
        goods._rigTypeName = type.Name;
        goods._rigTypeIcon = type.RigTypeIcon;
    }

    /// <summary>
    /// Rank and pictures belong to the row itself, name and text to its sort, and the type is
    /// reached through the sort.
    /// </summary>
    private static void FillShip(Goods goods, rig_config row)
    {
        var sort = rig_sort_config.GetObj(row.RigSortId);
        var type = rig_type_config.GetObj(sort.RigTypeId);
        goods._name = sort.StrName;
        goods._info = sort.RigInfo;
        goods._rank = row.Rank;
        // One picture serves as icon, small picture and ship picture; the big one is separate.
        goods._icon = goods._smallPic = goods._rigPic = row.RigPic;
        goods._bigPic = row.BigPic;
        goods._goodsBg = Ground(goods._goodsSortId, row.Rank);
        goods._rigSortId = sort.Id;
        goods._rigTypeId = sort.RigTypeId;
        goods._rigTypeName = type.Name;
        goods._rigTypeIcon = type.RigTypeIcon;
        // The ways are kept once for all ships, in the row of the sort, not per ship.
        goods._way = goods_sort_config.GetObj(GoodsSort.Rig).Way;
    }

    /// <summary>
    /// The result must match the name of a picture: sort 2 with rank 4 gives goodsBg_2_4.
    /// </summary>
    private static string Ground(sbyte goodsSortId, int rank) => $"goodsBg_{goodsSortId}_{rank}";
}
