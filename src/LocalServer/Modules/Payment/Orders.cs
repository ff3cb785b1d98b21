using System.Text.Json.Serialization;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>A module that owns products of <see cref="pay_game_config"/>. A product without one cannot be ordered.</summary>
public interface IProductSeller
{
    bool Sells(pay_game_config product);

    /// <summary>Refuses if the player may not buy it now. Nothing is paid yet.</summary>
    void CheckOrder(Player player, Order order);

    /// <summary>
    /// Gives all that the product holds, but for its VIP experience. Called once for each paid order, maybe long after the check and
    /// while the player is away; it must not refuse.
    /// </summary>
    void Deliver(Player player, Order order);
}

/// <summary>A product that a player has asked to pay for.</summary>
public sealed class Order
{
    public long Id { get; set; }

    public int ProductId { get; set; }

    /// <summary>Which of a product's offers it is; its seller gives the number a meaning.</summary>
    public int ToolId { get; set; }

    /// <summary>0 until it is paid and delivered.</summary>
    public int PaidAt { get; set; }

    [JsonIgnore]
    public pay_game_config Product => pay_game_config.GetObj(ProductId);
}

[Saved("orders")]
internal sealed class PlayerOrders
{
    public List<Order> All { get; set; } = [];

    /// <summary>How many of the player's crystals were bought. Earned ones are spent first.</summary>
    public int BoughtCrystals { get; set; }
}

[Saved("order-book")]
internal sealed class OrderBook
{
    public long LastId { get; set; }

    /// <summary>Hashes of the transactions that have paid an order.</summary>
    public HashSet<string> Spent { get; set; } = [];
}
