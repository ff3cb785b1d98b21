using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Using one or several of an item at once.</summary>
/// <param name="Request">For items that let the player choose.</param>
public sealed record ItemUse(item_config Item, int Num, send_use_goods Request)
{
    /// <summary>What the items hold together: resources, or seconds.</summary>
    public int Amount => (int)Math.Min(int.MaxValue, (long)Item.Num * Num);
}
