/*
 * Lets the player open a box from the bag and take one of the things it offers. showUseChooseItem
 * fills the list from nowItem and notes which entry was opened, clickChooseItem shows the picked
 * thing and sets the counter, and sendUseChooseItem passes box, count and choice to SendUse.
 * KeepChoice holds the open box in step with the bag. BindChoice must run before the list or the
 * buttons react.
 */
using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Boxes out of which the player takes one thing.</summary>
public sealed partial class BagWin
{
    [Child("AnchorCenter/useChooseBox")] private readonly Node useChooseBox = null!;
    [Child("AnchorCenter/useChooseBox/itemGoods")] private readonly ItemGoods choiceGoods = null!;
    [Child("AnchorCenter/useChooseBox/nameLab")] private readonly Label choiceNameLab = null!;
    [Child("AnchorCenter/useChooseBox/goodsNameLab")] private readonly Label chosenNameLab = null!;
    [Child("AnchorCenter/useChooseBox/numLab")] private readonly Label choiceNumLab = null!;
    [Child("AnchorCenter/useChooseBox/infoListBox/infoGridBox/goodsInfo")] private readonly Label choiceInfoLab = null!;
    [Child("AnchorCenter/useChooseBox/chooseGoodsListBox/chooseGoodsGridBox/chooseGoodsList")]
    private readonly Grid<ItemBagWinChooseGoodsList> chooseGoodsList = null!;
    [Child("AnchorCenter/useChooseBox/useBt")] private readonly Button choiceUseBt = null!;
    [Child("AnchorCenter/useChooseBox/maxBt")] private readonly Button choiceMaxBt = null!;
    [Child("AnchorCenter/useChooseBox/useNum")] private readonly Counter choiceUseNum = null!;

    /// <summary>The bag's entry whose content is offered.</summary>
    private long openedBag;

    private void BindChoice()
    {
        choiceGoods.removeCollider();
        // Both buttons share one handler, which tells them apart by the node it is given.
        choiceUseBt.Click = choiceMaxBt.Click = sendUseChooseItem;
        chooseGoodsList.Changed = clickChooseItem;
    }

    private void showUseChooseItem()
    {
        // Needs a selected item; null would throw on the next line.
        var item = nowItem!;
        openedBag = item.goodsVo._userBagId;
        useChooseBox.Active = true;
        choiceNameLab.Text = item.goodsVo._name;
        ShowChoiceCount(item.goodsVo._nowNum);
        chooseGoodsList.Reset();
        chooseGoodsList.Fill(item.dataVo.goods_list, (row, goods) => row.initData(goods), GoodsGrid.KeyOf);
        // The goods and the use button stay hidden while the list has nothing chosen.
        choiceGoods.Node.Active = choiceUseBt.Node.Active = chooseGoodsList.Chosen is not null;
    }

    /// <summary>The bag has changed below the open choice: it goes with its entry, and else counts what there is now.</summary>
    private void KeepChoice(Goods chosen)
    {
        // The &= can only close the box, never open it, so a change in the bag doesn't bring back
        // a closed choice.
        useChooseBox.Active &= chosen._userBagId == openedBag;
        if (useChooseBox.Active && choiceUseNum.Most != chosen._nowNum)
        {
            ShowChoiceCount(chosen._nowNum);
            // Passes on the number already picked: with 4 picked as 10 boxes become 7, the counter
            // is reset with 7 and 4. An unchanged count skips this step.
            choiceUseNum.Reset(chosen._nowNum, choiceUseNum.Value);
        }
    }

    private void ShowChoiceCount(int count) => choiceNumLab.Text = IncClass.Inter(Say.BagOwned, Figures.Short(count));

    private void clickChooseItem(ItemBagWinChooseGoodsList choice)
    {
        // Each pick starts the counter anew from the number of boxes held.
        choiceUseNum.Reset(nowItem?.goodsVo._nowNum ?? 0);
        choiceGoods.initData(choice.goodsVo);
        chosenNameLab.Text = choice.goodsVo._name;
        choiceInfoLab.Text = choice.goodsVo._info;
    }

    private void sendUseChooseItem(Node go)
    {
        if (chooseGoodsList.Chosen is { } choice && nowItem?.goodsVo is { } goods)
        {
            // The max button uses all boxes of the entry, whatever the counter says.
            SendUse(goods, go == choiceMaxBt.Node ? goods._nowNum : choiceUseNum.Value, choice.goodsVo);
            useChooseBox.Active = false;
        }
    }
}
