using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>An offer of the mystery shop.</summary>
public sealed class ItemSpecialShopList : Component
{
    [Child("itemGoods")] private readonly ItemGoods itemGoods = null!;
    [Child("goodsName")] private readonly Label goodsName = null!;
    [Child("haveLab")] private readonly Label haveLab = null!;
    [Child("moneyBuyBt")] private readonly Button moneyBuyBt = null!;
    [Child("moneyBuyBt/costMoney")] private readonly Label costMoney = null!;
    [Child("moneyBuyBt/costMoney/moneyIcon")] private readonly Sprite moneyIcon = null!;
    [Child("haveBuyImg")] private readonly Node haveBuyImg = null!;

    private proto_shop_info? offer;

    /// <summary>0 until it holds an offer.</summary>
    public int _id => offer?.id ?? 0;

    public void initData(proto_shop_info offer)
    {
        this.offer = offer;
        Node.GetOrAdd<Subject>().Set(GoodsGrid.KeyOf(offer.goods_info!));
        itemGoods.Node.Active = true;
        refreshData();
    }

    public void MarkBought()
    {
        offer?.isbuy = true;
        refreshData();
    }

    public void refreshData()
    {
        if (offer is null)
        {
            return;
        }

        var goods = IncClass.getGoodsVo(offer.goods_info!);
        goods._num = offer.num;
        itemGoods.showNum();
        itemGoods.initData(goods);
        goodsName.Text = goods._name;
        haveLab.Text = IncClass.Inter(Say.Owned, Figures.Whole(goods._nowNum));
        haveBuyImg.Active = offer.isbuy;
        moneyBuyBt.Node.Active = !offer.isbuy;
        costMoney.Node.Active = PriceIn(GoodsSort.Money) + PriceIn(GoodsSort.GameMoney) > 0;
        if (costMoney.Node.Active)
        {
            costMoney.Text = Figures.Whole(offer.price);
            moneyIcon.PictureName = $"GoodsSort_{offer.price_goods_sort}";
            costMoney.Colour = IncClass.getMoney(offer.price_goods_sort) < offer.price ? ColorType.RedColor : ColorType.NoColor;
        }
    }

    protected override void OnCreate()
    {
        moneyBuyBt.Click = _ => Buy();
        moneyBuyBt.Node.Active = false;
        itemGoods.Node.Active = false;
    }

    private int PriceIn(sbyte currency) => offer?.price_goods_sort == currency ? offer.price : 0;

    private void Buy()
    {
        if (IncClass.checkMoney(PriceIn(GoodsSort.Money)) && IncClass.checkResources(PriceIn(GoodsSort.GameMoney), 0, 0))
        {
            Net.send(new send_mystery_buy_shop { shop_id = _id });
        }
    }
}
