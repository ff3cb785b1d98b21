/*
 * Fills one entry for a gift: picture, coloured name, description, price, friendship limit and the
 * button that hands it over. initData sets all of it from its arguments, so a change in stock or
 * friendship shows only after another call.
 */
using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A gift for a famous captain, from the bag or bought on the spot. Each impresses only up to a certain friendship.</summary>
public sealed class ItemGeneralGift : Component
{
    [Child("itemGoods")] private readonly ItemGoods itemGoods = null!;
    [Child("goodsNameLab")] private readonly Label goodsNameLab = null!;
    [Child("infoLab")] private readonly Label infoLab = null!;
    [Child("limitLab")] private readonly Label limitLab = null!;
    [Child("sendGiftBt")] private readonly Button sendGiftBt = null!;
    [Child("buyGiftBt")] private readonly Button buyGiftBt = null!;
    [Child("buyGiftBt/priceLab")] private readonly Price price = null!;

    public void initData(Goods gift, int friendship, Action give)
    {
        itemGoods.initData(gift);
        goodsNameLab.Text = IncClass.rankColor(gift._name, gift._rank);
        infoLab.Text = gift._info;
        price.Amount = gift._buyPrice;
        limitLab.Text = IncClass.Inter(Say.FriendshipLimit, gift._maxNum);
        sendGiftBt.Node.Active = gift._nowNum > 0;
        buyGiftBt.Node.Active = gift._nowNum == 0;
        // The limit itself already stops the gift: with a limit of 50, friendship 49 still allows
        // it and 50 does not.
        sendGiftBt.Disabled = buyGiftBt.Disabled = friendship >= gift._maxNum;
        buyGiftBt.Node.Alpha = buyGiftBt.Disabled ? 0.4f : 1;
        // Both buttons share one handler, which passes the gift, a count of 1 and the give
        // callback to useOrBuy.
        sendGiftBt.Click = buyGiftBt.Click = _ => IncClass.useOrBuy(gift, 1, "", give);
    }
}
