using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The part "howMany": asks how many of a ware the player wants, from 1 to its stock, and shows what they cost.</summary>
public sealed class HowManyBox : Component
{
    /// <summary>The highest number that can be typed: the stock of a shop without limits.</summary>
    public const int Most = 9999;

    [Child("itemGoods")] private readonly ItemGoods itemGoods = null!;
    [Child("goodsName")] private readonly Label goodsName = null!;
    [Child("goodsInfo")] private readonly Label goodsInfo = null!;
    [Child("goodsExplain")] private readonly Label goodsExplain = null!;
    [Child("inputNum")] private readonly InputField inputNum = null!;
    [Child("reduceBt")] private readonly Button reduceBt = null!;
    [Child("addBt")] private readonly Button addBt = null!;
    [Child("maxBt")] private readonly Button maxBt = null!;
    [Child("costImg")] private readonly Sprite costImg = null!;
    [Child("costMoney")] private readonly Label costMoney = null!;
    [Child("buyBt")] private readonly Button buyBt = null!;
    [Child("cancelBt")] private readonly Button cancelBt = null!;

    private proto_shop_info offer = new();
    private Func<int> held = static () => 0;
    private Action<short>? buy;
    private int shortText;

    private int Typed => int.TryParse(inputNum.Text, out var num) ? num : 0;

    private long Cost => (long)Typed * offer.price;

    private int Affordable => held() / Math.Max(1, offer.price);

    private bool IsShort => Cost > held();

    /// <param name="offer">With price, currency and stock.</param>
    /// <param name="held">How much of the currency there is to spend.</param>
    /// <param name="shortText">The tip for too little of it.</param>
    /// <param name="buy">Gets a number that is in stock and can be paid.</param>
    /// <param name="note">Stands in place of the stock.</param>
    public void Show(Goods goods, proto_shop_info offer, Func<int> held, int shortText, Action<short> buy, string? note = null)
    {
        this.offer = offer;
        this.held = held;
        this.shortText = shortText;
        this.buy = buy;
        Node.Active = true;
        itemGoods._isHideNum = goods._num <= 1;
        itemGoods.initData(goods);
        itemGoods.removeCollider();
        goodsName.Text = goods._name;
        goodsInfo.Text = goods._info;
        goodsExplain.Text = note ?? IncClass.Inter(Say.InStock, offer.num);
        costImg.PictureName = $"GoodsSort_{offer.price_goods_sort}";
        buyBt.Text = Game.WordsOf(offer.price_goods_sort == GoodsSort.LeagueHonor ? "@Exchange" : "@Buy");
        Set(1);
    }

    protected override void OnCreate()
    {
        inputNum.Changed = ShowCost;
        reduceBt.Click = _ => Set(Typed - 1);
        addBt.Click = _ => Set(Typed + 1);
        maxBt.Click = _ => Set(Affordable);
        buyBt.Click = _ => Buy();
        cancelBt.Click = IncClass.closeMiniWin;
    }

    private void Set(int num)
    {
        inputNum.Text = $"{WithinStock(num)}";
        ShowCost();
    }

    private int WithinStock(int num) => Math.Clamp(num, 1, Math.Max(1, offer.num));

    private void ShowCost()
    {
        costMoney.Text = IsShort ? $"{ColorType.Red}{Figures.Whole(Cost)}[-]" : Figures.Whole(Cost);
        reduceBt.Grey = Typed <= 1;
        addBt.Grey = Typed >= offer.num;
        maxBt.Grey = Typed == WithinStock(Affordable);
    }

    private void Buy()
    {
        if (Typed < 1)
        {
            Set(1);
        }
        else if (Typed > offer.num || IsShort)
        {
            IncClass.tipTextWin(Typed > offer.num ? Say.StockShort : shortText);
        }
        else
        {
            Node.Active = false;
            buy?.Invoke((short)Typed);
        }
    }
}
