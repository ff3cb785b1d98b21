using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>What the player has.</summary>
public static partial class IncClass
{
    /// <summary>The bag's entry of some goods. What has run out of time is gone from the bag by then.</summary>
    public static proto_goods_info? getBagGoodsInfo(sbyte goodsSortId, int goodsId)
    {
        DropExpiredGoods();
        return Data.userBagGoodsVos.Find(entry => entry.goods_sort_id == goodsSortId && entry.goods_id == goodsId);
    }

    /// <summary>Call it before going through the bag: else the first look at any goods would change the list on the way.</summary>
    public static void DropExpiredGoods()
    {
        var now = Common.userVo.system_time;
        Data.userBagGoodsVos.RemoveAll(entry => entry.del_time >= 1 && entry.del_time <= now);
    }

    public static int getGoodsNum(List<proto_drop_goods_info> list, sbyte goodsSortId) =>
        int.CreateSaturating(list.Where(entry => entry.goods_sort_id == goodsSortId).Sum(entry => (long)entry.num));

    public static int getGoodsNum(List<proto_goods_info> list, sbyte goodsSortId) =>
        int.CreateSaturating(list.Where(entry => entry.goods_sort_id == goodsSortId).Sum(entry => (long)entry.num));

    /// <summary>How many cards for draws the player holds.</summary>
    public static int getCardNum() =>
        item_config.OfSort(ItemSort.Card).FirstOrDefault() is { } card
            ? Data.userBagGoodsVos.Find(entry => entry.goods_sort_id == GoodsSort.Item && entry.goods_id == card.Id)?.num ?? 0
            : 0;

    /// <summary>Whether the player can pay all of a price.</summary>
    public static bool checkGoodsIsEnough(List<proto_goods_info> list) => list.TrueForAll(price => price.goods_sort_id switch
    {
        GoodsSort.GameMoney or GoodsSort.Metal or GoodsSort.Particle => getMoney(price.goods_sort_id) >= price.num,
        _ => Data.userBagGoodsVos.Exists(entry =>
            entry.goods_sort_id == price.goods_sort_id && entry.goods_id == price.goods_id && entry.num >= price.num),
    });
}
