using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>What a draw has brought: it leaves its slot for a light in the colour of its rank. Hidden until then.</summary>
public sealed class DrawnPrize : Component
{
    private const double EntrySeconds = 0.6;

    [Child("lightBox")] private readonly PrizeLight lightBox = null!;
    [Child("itemGoods")] private readonly ItemGoods itemGoods = null!;

    /// <param name="slot">Stands in the same box as the light.</param>
    public void Show(PrizeSlot slot)
    {
        var goods = slot.itemGoods.goodsVo;
        Node.Active = true;
        itemGoods.initData(goods);
        lightBox.Dye(goods);
        lightBox.Open(EntrySeconds);
        var prize = itemGoods.Node;
        prize.Position = (slot.Node.Position - Node.Position) / Node.Scale;
        prize.MoveTo(default, EntrySeconds, Ease.QuartOut);
    }
}
