/*
 * Handles the use buttons beside the chosen goods. ShowUses decides which of them appear, and a
 * click then either sends send_use_goods to the server or goes on in the window where the goods
 * are spent. The click handlers read the row chosen in bagList and the number in useNum, so
 * BindUses has to run once and ShowUses for each choice. The reply to a request arrives in
 * requestData, which enables the buttons again.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Using things: here, or in the window that they are made for.</summary>
public sealed partial class BagWin
{
    /// <summary>
    /// Values of _useType. Goods marked Once get the single button whatever their count, while Many
    /// offers a number as long as more than one is held.
    /// </summary>
    private const int Once = 1;
    private const int Many = 2;

    [Child("AnchorCenter/goodsInfoBox/lookBt")] private readonly Button lookBt = null!;
    [Child("AnchorCenter/goodsInfoBox/onceUseBt")] private readonly Button onceUseBt = null!;
    [Child("AnchorCenter/goodsInfoBox/moreUseBox")] private readonly Node moreUseBox = null!;
    [Child("AnchorCenter/goodsInfoBox/moreUseBox/useBt")] private readonly Button useBt = null!;
    [Child("AnchorCenter/goodsInfoBox/moreUseBox/maxBt")] private readonly Button maxBt = null!;
    [Child("AnchorCenter/goodsInfoBox/moreUseBox/useNum")] private readonly Counter useNum = null!;

    /// <summary>The goods for which a number can be chosen.</summary>
    private (int Sort, int Id, int Num) counted;

    private void BindUses()
    {
        lookBt.Click = showItemGoodsWin;
        onceUseBt.Click = useItem;
        // Both buttons share a handler, which tells them apart by the node that was clicked.
        useBt.Click = maxBt.Click = sendUseItem;

        // The last one of several has a button of its own, and is used in the same quick series.
        onceUseBt.Node.Get<TouchArea>()!.StandsFor = useBt.Node.Get<TouchArea>();
    }

    /// <summary>
    /// The three conditions exclude each other, so at most one way of use is on view. With Many and
    /// 5 held, moreUseBox shows; once 4 are used, _nowNum is 1 and onceUseBt takes over.
    /// </summary>
    private void ShowUses(Goods goods)
    {
        var isSingle = goods._useType == Once || (goods._useType == Many && goods._nowNum == 1);
        lookBt.Node.Active = goods._useType == 0 && GetWay.To(goods).Any();
        onceUseBt.Node.Active = isSingle;
        moreUseBox.Active = goods._useType == Many && !isSingle;

        // The bag comes again with every gain: a number that has been chosen stays.
        var kind = (goods._goodsSortId, goods._goodsId, goods._nowNum);
        // The held count is part of the comparison. Using 3 of 10 leaves 7 and resets the counter,
        // while a gain of other goods leaves all three values equal and the number untouched.
        if (kind != counted)
        {
            counted = kind;
            useNum.Reset(goods._nowNum, least: 0);
        }
    }

    private void showItemGoodsWin(Node go)
    {
        if (nowItem is { } item)
        {
            IncClass.showItemInfo(item.itemGoods, isShowGetWar: true);
        }
    }

    /// <summary>
    /// Needs a chosen row. With 12 held and 5 set on the counter, maxBt sends 12 and useBt sends 5.
    /// </summary>
    private void sendUseItem(Node go)
    {
        var goods = nowItem!.goodsVo;
        SendUse(goods, go == maxBt.Node ? goods._nowNum : useNum.Value);
    }

    private void useItem(Node go)
    {
        if (nowItem?.goodsVo is not { } goods)
        {
            return;
        }

        // Each branch switches on its own sort field: _itemSortId for items, _materialSortId for
        // everything else.
        if (goods._goodsSortId == GoodsSort.Item)
        {
            UseItem(goods);
        }
        else
        {
            UseMaterial(goods);
        }
    }

    /// <summary>
    /// Only the default branch sends a request from here. The kinds listed before it lead to a
    /// window, a choice or a tip instead.
    /// </summary>
    private void UseItem(Goods goods)
    {
        switch (goods._itemSortId)
        {
            case ItemSort.Card:
                Leave(WinName.BoxWin);
                break;
            case ItemSort.ExpBook or ItemSort.HeroWash:
                Leave(WinName.HeroWin);
                break;
            case ItemSort.FlyCity:
                OpenIf(FunId.isOpenWorldMap, WinName.CivilizationMapWin);
                break;
            case ItemSort.AddRepair:
                // Set before RepairWin is opened, so that the flag already stands when that window
                // starts.
                Common.isUseAddRepair = true;
                Leave(WinName.RepairWin);
                break;
            case ItemSort.ChangeName:
                Main.Open<ChangeUserNameWin>();
                break;
            case ItemSort.ChooseGift:
                showUseChooseItem();
                break;
            // Has to stand before the plain LeagueTogether case, which would otherwise take
            // players without a league as well. A guild_id of 0 means no league.
            case ItemSort.LeagueTogether when Common.userVo.short_guild_info.guild_id == 0:
                IncClass.tipTextWin(Say.JoinLeagueFirst);
                break;
            case ItemSort.LeagueTogether:
                Main.Open<LeagueWin>();
                break;
            case ItemSort.TreasureFragment or ItemSort.Treasure:
                Common.autoOpenExplorationType = 1;
                OpenIf(FunId.isOpenStarExplore, WinName.StarExplorationWin);
                break;
            case ItemSort.EtherGift or ItemSort.EtherGiftKey:
                Main.Open<EtherGiftWin>();
                break;
            default:
                // Blocks a quick second click until requestData gets the reply and enables the
                // button again.
                onceUseBt.Disabled = true;
                // One piece per click. Without a choice, SendUse fills both my_goods fields with
                // 0.
                SendUse(goods, 1);
                break;
        }
    }

    private void UseMaterial(Goods goods)
    {
        switch (goods._materialSortId)
        {
            case MaterialSort.RigStrengthen or MaterialSort.RigSkill or MaterialSort.RigRank:
                Leave(WinName.StrengthenWin);
                break;
            case MaterialSort.RigPaper:
                Leave(WinName.RigFactoryWin);
                break;
            case MaterialSort.Core or MaterialSort.CoreUp:
                Leave(WinName.CoreDeviceWin);
                break;
            case MaterialSort.Formation when IncClass.tipUnlockFun(FunId.isOpenForamtion):
                Leave(WinName.FormationWin);
                break;
            // Reached when tipUnlockFun has refused the feature. Without this empty case, default
            // would take over and close the bag.
            case MaterialSort.Formation:
                break;
            default:
                closeWin();
                break;
        }
    }

    /// <summary>Goes on in another window, which takes the place of the bag.</summary>
    private void Leave(string window)
    {
        Main.Instance.OpenWindow(window);
        closeWin();
    }

    /// <summary>
    /// Unlike Leave, this does not close the bag, whether or not the feature is unlocked.
    /// </summary>
    private static void OpenIf(int funId, string window)
    {
        if (IncClass.tipUnlockFun(funId))
        {
            Main.Instance.OpenWindow(window);
        }
    }

    /// <param name="choice">What the player wants out of it, if there is a choice.</param>
    private static void SendUse(Goods goods, int num, Goods? choice = null) => Net.send(new send_use_goods
    {
        goods_id = goods._goodsId, num = num, my_goods_id = choice?._goodsId ?? 0, my_goods_sort_id = choice?._goodsSortId ?? 0,
    });
}
