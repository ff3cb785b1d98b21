/*
 * Fills the card of a crystal product. It lets PromotionCard set the name, price and button, then
 * adds the amount, the bonus and one of two hints.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Crystals, which can be bought again and again.</summary>
public sealed class ItemPromotionWinPromotionBox3 : PromotionCard
{
    [Child("payImg")] private readonly Sprite payImg = null!;
    [Child("crystalNumLab1")] private readonly Label crystalNumLab1 = null!;
    [Child("crystalNumLab2")] private readonly Label crystalNumLab2 = null!;
    [Child("firstTipsLab")] private readonly Node firstTipsLab = null!;
    [Child("tipsLab")] private readonly Node tipsLab = null!;

    /// <summary>
    /// The base class reads this for the button and the price, so the card stays open for purchase
    /// and keeps its price even when offer.isbuy is set.
    /// </summary>
    protected override bool IsBought => false;

    public override void initData(proto_pay_info offer)
    {
        base.initData(offer);
        var product = pay_game_config.GetObj(offer.pay_game_id);
        // The bonus depends on the offer's ext_money as well as on the product. At zero or below
        // its label is hidden.
        var bonus = product.BonusWith(offer.ext_money);
        payImg.PictureName = product.Pic;
        crystalNumLab1.Text = Figures.Whole(product.DefaultMoney);
        crystalNumLab2.Text = Figures.Signed(bonus);
        crystalNumLab2.Node.Active = bonus > 0;

        // The flag says that the first purchase has been made.
        firstTipsLab.Active = !offer.is_first;
        tipsLab.Active = offer.is_first;
    }
}
