/*
 * Opens the score shop when its list arrives and offers its goods for points. getCardShopList
 * fills the rows, a row calls showBuyInfo, and the number chosen there goes to the server as an
 * exchange.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The score shop, where the points of the draws are spent.</summary>
public sealed partial class BoxWin
{
    [Child("AnchorCenter/cardShopBt")] private readonly Button cardShopBt = null!;
    [Child("AnchorCenter/cardShopBox")] private readonly Node cardShopBox = null!;
    [Child("AnchorCenter/cardShopBox/cardScore")] private readonly Label cardScore = null!;
    [Child("AnchorCenter/cardShopBox/cardShopListBox/cardShopGridBox/cardShopList")]
    private readonly Grid<ItemCardShopList> cardShopList = null!;
    [Child("AnchorCenter/buyInfoBox")] private readonly HowManyBox buyInfoBox = null!;

    /// <summary>The shop lies over the number of cards.</summary>
    internal bool HidesCards => cardShopBox.Active;

    private void getCardShopList(recv_get_score_goos_list reply)
    {
        cardShopBox.Active = true;
        // Offers without goods have nothing to show and are left out.
        cardShopList.Fill(
            reply.shop_list.Where(offer => offer.goods_info is not null),
            (row, offer) => row.initData(offer, showBuyInfo),
            offer => offer.id);
    }

    private void showBuyInfo(Goods goods, proto_shop_info offer)
    {
        // An offer made up for the box, with the box's own maximum as its number and points as its
        // currency; the request still takes its id from the real offer.
        var endless = new proto_shop_info { num = HowManyBox.Most, price = offer.price, price_goods_sort = GoodsSort.Score };
        buyInfoBox.Show(
            goods, endless, () => Common.userVo.score, Say.DrawPointsShort,
            num => Net.send(new send_convert_goods { id = offer.id, num = num }), cardScore.Text);
    }
}
