/*
 * Fills the rows of two lists, the bag itself and the things that a box offers. Each row hands its
 * record to ItemGoods and then reads the resulting Goods back for its tip and level, so initData
 * has to run before goodsVo is of use. ShowLevel is shared, which keeps the rule for levels the
 * same in both.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A thing in the bag.</summary>
public sealed class ItemBagWinBagList : Component
{
    [Child("itemGoods")] public readonly ItemGoods itemGoods = null!;
    [Child("redPoint")] private readonly Node redPoint = null!;
    [Child("lvNumLab")] private readonly Label lvNumLab = null!;

    /// <summary>
    /// Null until the first initData, and replaced by each later one.
    /// </summary>
    public proto_goods_info dataVo { get; private set; } = null!;

    public Goods goodsVo => itemGoods.goodsVo;

    public void initData(proto_goods_info entry)
    {
        dataVo = entry;
        // Has to precede the lines below, since goodsVo comes from itemGoods and would still be
        // that of the previous entry.
        itemGoods.initData(entry);
        Node.Get<TouchArea>()!.Tip = goodsVo._name;
        redPoint.Active = BagWin.IsGift(entry);
        ShowLevel(lvNumLab, goodsVo);
    }

    /// <summary>Only tactics have levels that count here.</summary>
    internal static void ShowLevel(Label label, Goods goods)
    {
        label.Node.Active = goods is { _goodsSortId: GoodsSort.Material, _materialSortId: MaterialSort.Formation };
        label.Text = $"Lv.{goods._lv}";
    }

    protected override void OnCreate() => itemGoods.removeCollider();
}

/// <summary>A thing that a box offers.</summary>
public sealed class ItemBagWinChooseGoodsList : Component
{
    [Child("itemGoods")] private readonly ItemGoods itemGoods = null!;
    [Child("lvNumLab")] private readonly Label lvNumLab = null!;

    public Goods goodsVo => itemGoods.goodsVo;

    public void initData(proto_goods_info goods)
    {
        itemGoods.initData(goods);
        Node.Get<TouchArea>()!.Tip = goodsVo._name;
        ItemBagWinBagList.ShowLevel(lvNumLab, goodsVo);
    }

    protected override void OnCreate() => itemGoods.removeCollider();
}
