/*
 * Holds what the shop's offer cards share: name, price, buy button and the row of goods.
 * PromotionWin creates a card and calls initData, which stores the offer and runs each of its
 * goods through ShowApart. Subclasses override ShowApart to give goods their own place, and call
 * the base version for the rest.
 */
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>An offer in the shop: its name, what it holds and its price.</summary>
public abstract class PromotionCard : Component
{
    [Child("bagNameLab")] private readonly Label bagNameLab = null!;
    [Child("buyBt")] private readonly Button buyBt = null!;
    [Child("buyBt/priceLab")] private readonly Label priceLab = null!;
    [Child("goodsList")] private readonly Grid<ItemGoods> goodsList = null!;
    /// <summary>
    /// Optional, like bgImg below: a layout without this label shows crystals in the row of cells
    /// instead.
    /// </summary>
    [Child("crystalNumLab")] private readonly Label? crystalNumLab = null;
    [Child("sky/bgImg")] private readonly Sprite? bgImg = null;

    protected proto_pay_info Offer { get; private set; } = new();

    protected virtual int ToolId => 0;

    protected virtual bool IsBought => Offer.isbuy;

    public virtual void initData(proto_pay_info offer)
    {
        // Stored first, because IsBought reads it a few lines below and gotoBuy reads it at the
        // click.
        Offer = offer;
        var product = pay_game_config.GetObj(offer.pay_game_id);
        bgImg?.PictureName = product.PromotionImg;
        bagNameLab.Text = product.Name;
        buyBt.Disabled = IsBought;
        priceLab.Text = IsBought ? IncClass.Inter(Say.Bought) : IncClass.getPrice(offer.pay_game_id);
        priceLab.TextColour = IsBought ? Colours.Faint : Colours.Text;
        // Hidden before the goods are walked through; ShowApart turns it on again if the pack
        // holds crystals.
        crystalNumLab?.Node.Active = false;
        // The filter also does the drawing: ShowApart shows what has a place and returns true, and
        // what returns false fills the row. A ship pack with a ship, a captain and a material puts
        // just the material in the row.
        goodsList.Fill((offer.goods_info?.goods_list ?? []).FindAll(goods => !ShowApart(goods)));
    }

    /// <summary>Shows goods that have a place of their own on the card; false for those that go into the row of cells.</summary>
    protected virtual bool ShowApart(proto_goods_info goods)
    {
        if (goods.goods_sort_id != GoodsSort.Money || crystalNumLab is null)
        {
            return false;
        }

        crystalNumLab.Text = Figures.Signed(goods.num);
        // An amount of zero hides the label, yet true is still returned, so no empty cell appears.
        crystalNumLab.Node.Active = goods.num > 0;
        return true;
    }

    protected override void OnCreate() => buyBt.Click = gotoBuy;

    private void gotoBuy(Node go) => IncClass.gotoPay(Offer.pay_game_id, ToolId);
}
