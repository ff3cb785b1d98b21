using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>Goods that the light of a draw runs over.</summary>
public sealed class PrizeSlot : Component
{
    [Child("itemGoods")] public readonly ItemGoods itemGoods = null!;
    [Child("chooseImg")] private readonly Node chooseImg = null!;
    [Child("goodsName")] private readonly Label? goodsName = null;

    public bool IsLit
    {
        get => chooseImg.Active;
        set => chooseImg.Active = value;
    }

    /// <param name="id">What the server calls these goods when they are won.</param>
    public void initData(Goods goods, int id)
    {
        itemGoods._id = id;
        itemGoods.initData(goods);
        goodsName?.Text = goods._name;
    }
}
