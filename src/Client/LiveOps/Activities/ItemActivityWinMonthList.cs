/*
 * Draws one month card from the server's data and the product table, as an offer or as a claim.
 * The buttons only start a payment or send a request; the row changes when initData is called
 * again with a new reply.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A month card: to buy, or with today's gift to claim.</summary>
public sealed class ItemActivityWinMonthList : Component
{
    [Child("monthImg")] private readonly Sprite monthImg = null!;
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("moneyNumLab")] private readonly Label moneyNumLab = null!;
    [Child("dayNumLab")] private readonly Label dayNumLab = null!;
    [Child("goodsList")] private readonly Grid<ItemGoods> goodsList = null!;
    [Child("buyMedalBt")] private readonly Button buyMedalBt = null!;
    [Child("pickBt")] private readonly Button pickBt = null!;

    public void initData(proto_pay_info card)
    {
        // Days left decide which half is shown: with 0 the offer and the price, with 1 or more the
        // days and the claim button.
        var (product, isOwned) = (pay_game_config.GetObj(card.pay_game_id), card.loss_day_num > 0);
        monthImg.PictureName = product.Pic;
        nameLab.Text = product.Name;
        buyMedalBt.Text = IncClass.getPrice(card.pay_game_id);
        moneyNumLab.Text = IncClass.Inter(Say.MonthCardOffer, card.get_money, product.DayNum);
        dayNumLab.Text = IncClass.Inter(Say.MonthCardDaysLeft, card.loss_day_num);
        moneyNumLab.Node.Active = buyMedalBt.Node.Active = !isOwned;
        dayNumLab.Node.Active = pickBt.Node.Active = isOwned;
        pickBt.Disabled = card.is_receive;
        pickBt.Text = IncClass.Inter(card.is_receive ? Say.Claimed : Say.Claim);
        // goods_info may be a single item or a pack. Without inner goods it is the gift itself,
        // otherwise its contents are listed, and null gives an empty grid.
        List<proto_goods_info> gift = card.goods_info switch
        {
            null => [],
            { goods_list.Count: 0 } one => [one],
            var many => many.goods_list,
        };
        goodsList.Fill(gift);
        buyMedalBt.Click = _ => IncClass.gotoPay(card.pay_game_id, 0);
        pickBt.Click = _ => Net.send(new send_receive_month_goods { shop_id = card.pay_game_id });
    }
}
