using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Boxes out of which the player takes one thing.</summary>
public sealed partial class BagWin
{
    [Child("AnchorCenter/useChooseBox")] private readonly Node useChooseBox = null!;
    [Child("AnchorCenter/useChooseBox/closeBt")] private readonly Button chooseCloseBt = null!;
    [Child("AnchorCenter/useChooseBox/itemGoods")] private readonly ItemGoods choiceGoods = null!;
    [Child("AnchorCenter/useChooseBox/nameLab")] private readonly Label choiceNameLab = null!;
    [Child("AnchorCenter/useChooseBox/numLab")] private readonly Label choiceNumLab = null!;
    [Child("AnchorCenter/useChooseBox/infoListBox/infoGridBox/goodsInfo")] private readonly Label choiceInfoLab = null!;
    [Child("AnchorCenter/useChooseBox/chooseGoodsListBox/chooseGoodsGridBox/chooseGoodsList")] private readonly Grid chooseGoodsList = null!;
    [Child("AnchorCenter/useChooseBox/useBt")] private readonly Button choiceUseBt = null!;
    [Child("AnchorCenter/useChooseBox/addBt")] private readonly Button choiceAddBt = null!;
    [Child("AnchorCenter/useChooseBox/reduceBt")] private readonly Button choiceReduceBt = null!;
    [Child("AnchorCenter/useChooseBox/maxBt")] private readonly Button choiceMaxBt = null!;
    [Child("AnchorCenter/useChooseBox/useNum")] private readonly Label choiceUseNum = null!;

    private ItemBagWinChooseGoodsList? nowChoice;

    private void BindChoice()
    {
        useChooseBox.Active = false;
        choiceGoods.removeCollider();
        chooseCloseBt.Click = IncClass.closeMiniWin;
        choiceUseBt.Click = choiceMaxBt.Click = sendUseChooseItem;
        choiceAddBt.Click = choiceReduceBt.Click = changeUseChooseNum;
    }

    private void showUseChooseItem()
    {
        var item = nowItem!;
        useChooseBox.Active = true;
        nowChoice = null;
        choiceNameLab.Text = item.goodsVo._name;
        choiceNumLab.Text = IncClass.Inter(1568, item.goodsVo._nowNum);
        chooseGoodsList.Node.Clear();
        foreach (var goods in item.dataVo.goods_list)
        {
            var row = Stage.Layouts.Create<ItemBagWinChooseGoodsList>(chooseGoodsList.Node);
            row.initData(goods, clickChooseItem);
        }

        chooseGoodsList.Relay();
        choiceGoods.Node.Active = choiceUseBt.Node.Active = chooseGoodsList.Node.Children.Count > 0;
        if (chooseGoodsList.Node.Children is [var first, ..])
        {
            clickChooseItem(first);
        }
    }

    private void clickChooseItem(Node go)
    {
        nowChoice?.choose(false);
        nowChoice = go.Get<ItemBagWinChooseGoodsList>()!;
        nowChoice.choose(true);
        nowUseNum = 1;
        ShowCount(choiceUseNum);
        choiceGoods.initData(nowChoice.goodsVo);
        choiceInfoLab.Text = nowChoice.goodsVo._info;
    }

    private void changeUseChooseNum(Node go)
    {
        nowUseNum = Math.Clamp(nowUseNum + (go == choiceAddBt.Node ? 1 : -1), 1, nowItem!.goodsVo._nowNum);
        ShowCount(choiceUseNum);
    }

    private void sendUseChooseItem(Node go)
    {
        if (nowChoice is { } choice)
        {
            var goods = nowItem!.goodsVo;
            SendUse(goods, go == choiceMaxBt.Node ? goods._nowNum : nowUseNum, choice.goodsVo);
            useChooseBox.Active = false;
        }
    }
}
