using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// Goods that can be drawn, the more often the more they weigh. Currencies and crates make no prizes: the client announces them at
/// once, and would give the draw away.
/// </summary>
internal sealed record Prize(sbyte Sort, int GoodsId, int Num, int Weight)
{
    public static Prize Item(int id, int num, int weight) => new(GoodsSort.Item, id, num, weight);

    public static Prize Material(int id, int num, int weight) => new(GoodsSort.Material, id, num, weight);

    /// <summary>Blueprints of one class for a type of ship, 1 to 5.</summary>
    public static Prize Blueprint(int rigType, int rigClass, int num, int weight) =>
        Material(1000 + (rigType * 100) + rigClass, num, weight);

    public static Prize Draw(IReadOnlyList<Prize> prizes, Random random)
    {
        var lot = random.Next(prizes.Sum(prize => prize.Weight));
        return prizes.First(prize => (lot -= prize.Weight) < 0);
    }

    /// <summary>Gives the goods without a word: the window shows them when its suspense is over.</summary>
    public void Give(Player player)
    {
        player.LogType = Reason.Silent;
        player.Give(Sort, GoodsId, Num);
    }

    /// <summary>The same goods have the same id in every list.</summary>
    public proto_goods_info Record() =>
        new() { id = (Sort * 10_000) + GoodsId, goods_sort_id = Sort, goods_id = (short)GoodsId, num = Num };
}
