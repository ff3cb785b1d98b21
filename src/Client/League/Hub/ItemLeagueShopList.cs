/*
 * Fills a shop row from an offer and shows at most one of two buttons, buying for an effect or
 * exchanging for goods. The sort of the price decides which. Both buttons hand the row itself to
 * the league window, where its offer can be read from dataVo and goodsVo.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>An offer of the league's shop: goods for the player's honour, or an effect for the league's money.</summary>
public sealed class ItemLeagueShopList : Component
{
    [Child("itemGoods")] private readonly ItemGoods itemGoods = null!;
    [Child("goodsName")] private readonly Label goodsName = null!;
    [Child("numLab")] private readonly Label numLab = null!;
    [Child("buyBt")] private readonly Button buyBt = null!;
    [Child("buyBt/costLeagueMoney")] private readonly Price costLeagueMoney = null!;
    [Child("exchangeBt")] private readonly Button exchangeBt = null!;
    [Child("exchangeBt/costLeagueHonor")] private readonly Price costLeagueHonor = null!;
    [Child("soldOutLab")] private readonly Label soldOutLab = null!;

    public proto_shop_info dataVo { get; private set; } = new();

    public Goods goodsVo { get; private set; } = new();

    public void initData(proto_shop_info offer)
    {
        var isEffect = offer.price_goods_sort == GoodsSort.LeagueGameMoney;
        dataVo = offer;
        goodsVo = IncClass.getGoodsVo(offer.goods_info!);

        // An effect's number is its strength, which its description has taken already.
        goodsVo._num = 1;
        itemGoods.hideNum();
        if (isEffect)
        {
            goodsVo._goodsBg = "goodsBg_2_5";
            itemGoods.removeEvent();
        }

        itemGoods.initData(goodsVo);
        goodsName.Text = IncClass.rankColor(goodsVo._name, goodsVo._rank);
        numLab.Text = isEffect ? IncClass.Inter(Say.ForAllMembers) : IncClass.Inter(Say.InStock, offer.num);
        // Both prices take the same amount, since the two buttons are not shown together.
        costLeagueMoney.Amount = costLeagueHonor.Amount = offer.price;
        // With num at 3 an effect shows buyBt and goods show exchangeBt; at 0 both give way to
        // soldOutLab.
        buyBt.Node.Active = offer.num > 0 && isEffect;
        exchangeBt.Node.Active = offer.num > 0 && !isEffect;
        soldOutLab.Node.Active = offer.num < 1;
        soldOutLab.Text = Game.WordsOf(isEffect ? "@In effect" : "@Sold out");
    }

    protected override void OnCreate()
    {
        // Handed over as functions, so that each reading gets the current balance; without a
        // league window the treasury counts as 0.
        costLeagueMoney.Purse = static () => LeagueWin.Instance?.Treasury ?? 0;
        costLeagueHonor.Purse = static () => Common.userVo.guild_honor;
        buyBt.Click = exchangeBt.Click = _ => LeagueWin.Instance?.showBuyInfo(this);
    }
}
