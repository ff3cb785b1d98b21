/*
 * Shows a pack of a sale and routes its purchase by currency. initData fills the row from the
 * entry and hangs the click on it: a pack for crystals asks first and then sends the request, one
 * for money goes to the payment with its product. The row keeps no copy of the entry's state, so a
 * change shows only after another initData.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A pack of a sale, for crystals or for money.</summary>
public sealed class ItemActivityWinSellList : Component
{
    private const int Colours = 4;

    [Child("topImg")] private readonly Sprite topImg = null!;
    [Child("titleLab")] private readonly Label titleLab = null!;
    [Child("buyNum")] private readonly Label buyNum = null!;
    [Child("finishImg")] private readonly Node finishImg = null!;
    [Child("buyBt")] private readonly Button buyBt = null!;
    [Child("buyBt/price")] private readonly Label price = null!;
    [Child("buyBt/moneyImg")] private readonly Node moneyImg = null!;
    [Child("goodsListBox/goodsGridBox/goodsList")] private readonly Grid<ItemGoods> goodsList = null!;

    public void initData(proto_activity_info entry, int activityId, string info, int position, bool isForMoney)
    {
        var product = entry.pay_info?.pay_game_id ?? 0;
        // Backgrounds repeat every four rows: position 3 gives 4, position 4 gives 1 again.
        topImg.PictureName = $"Sell_TopBg{(position % Colours) + 1}";
        titleLab.Text = info;
        buyNum.Text = IncClass.Inter(Say.ActivityPurchasesLeft, entry.last_num);
        finishImg.Active = entry.last_num < 1;
        // finishImg follows the count alone, while the button also needs the Ready state, so a
        // pack with purchases left can show neither.
        buyBt.Node.Active = entry is { last_num: > 0, state: ActivityState.Ready };
        moneyImg.Active = !isForMoney;
        price.Text = isForMoney ? IncClass.getPrice(product) : Bargain.Write(entry.old_price, entry.price);
        goodsList.Fill(entry.goods_list);
        buyBt.Click = _ =>
        {
            if (!isForMoney)
            {
                IncClass.confirmPay(
                    entry.price, IncClass.Inter(Say.AskBuyForCrystals, entry.price), "@Buy",
                    () => Net.send(new send_activity_data_buy_shop { activity_id = activityId, activity_list_id = entry.id }));
            }
            else if (IncClass.FindProduct(product) is null)
            {
                IncClass.tipTextWin("PayGame data error");
            }
            else
            {
                IncClass.gotoPay(product, 0, activityId, entry.id);
            }
        };
    }
}
