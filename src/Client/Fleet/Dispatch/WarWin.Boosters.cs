/*
 * Offers items that speed up the trip and remembers which one is chosen. A click on quickWarBt
 * opens the box and fills the offers from the item table; using or cancelling one ends in
 * useQuickItem, which stores the id, shuts the box and calls sendNeedBattleRes. The id in
 * _readyUseGoodsId is shared with the order, which carries it as item_id when the fleet leaves.
 */
using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The items that shorten the trip. The chosen one is used up when the fleet leaves.</summary>
public sealed partial class WarWin
{
    private const string ChosenIcon = "Icon:CheckBold";

    [Child(MapBox + "quickWarBt")] private readonly Button quickWarBt = null!;
    [Child("AnchorCenter/quickWarBox")] private readonly Node quickWarBox = null!;
    [Child("AnchorCenter/quickWarBox/clickBox")] private readonly TouchArea besideQuickWarBox = null!;
    [Child("AnchorCenter/quickWarBox/goodsBox{1..3}")] private readonly BoosterOffer[] goodsBoxes = null!;

    /// <summary>0 for none.</summary>
    private int _readyUseGoodsId;

    private void BindBoosters()
    {
        quickWarBt.Click = _ => showQuickWarBox();
        besideQuickWarBox.Click = IncClass.closeMiniWin;
    }

    private void showQuickWarBox()
    {
        if (!IsClosed)
        {
            quickWarBox.Active = true;
            getQuickWarItemList();
        }
    }

    private void getQuickWarItemList()
    {
        // Zip stops at the shorter side. A fourth matching row of the table would get no box, and
        // with two rows the third box is not touched.
        foreach (var (box, row) in goodsBoxes.Zip(item_config.GetList().Where(row => row.Item_Sort_Id == ItemSort.AddMoveSpeed)))
        {
            var booster = IncClass.getGoodsVo(GoodsSort.Item, row.Id);
            box.initData(booster, isChosen: row.Id == _readyUseGoodsId);
            box.useBt.Click = _ => IncClass.useOrBuy(booster, 1, "", () => useQuickItem(row.Id));
            // Cancelling is the same step as choosing, with 0 for no item.
            box.cancelBt.Click = _ => useQuickItem(0);
        }
    }

    private void useQuickItem(int id)
    {
        // The call may come from the answer to useOrBuy, when the window can be closed already;
        // then neither the choice nor the request is made.
        if (!IsClosed)
        {
            _readyUseGoodsId = id;
            quickWarBox.Active = false;
            sendNeedBattleRes();
        }
    }

    private void ShowBooster() => quickWarBt.IconName = _readyUseGoodsId > 0 ? ChosenIcon : "";
}

/// <summary>One of the boosters that the dispatch window offers.</summary>
public sealed class BoosterOffer : Component
{
    [Child("useBt")] public readonly Button useBt = null!;
    [Child("cancelBt")] public readonly Button cancelBt = null!;
    [Child("itemGoods")] private readonly ItemGoods itemGoods = null!;
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("reduceTimeLab")] private readonly Label reduceTimeLab = null!;
    [Child("chooseImg")] private readonly Node chooseImg = null!;

    /// <summary>
    /// Exactly one of the two buttons is shown, depending on isChosen. Their clicks are set by
    /// getQuickWarItemList, which knows the id of the row. With none in stock the button says that
    /// it buys first.
    /// </summary>
    public void initData(Goods booster, bool isChosen)
    {
        itemGoods.initData(booster);
        nameLab.Text = booster._name;
        reduceTimeLab.Text = booster._info;
        chooseImg.Active = isChosen;
        cancelBt.Node.Active = isChosen;
        useBt.Node.Active = !isChosen;
        useBt.Text = Game.WordsOf(booster._nowNum > 0 ? "@Use" : "@Buy and use");
    }
}
