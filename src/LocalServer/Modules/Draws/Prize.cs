using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// Goods that can be drawn, the more often the more they weigh. Currencies and crates make no prizes: the client announces them at
/// once, and would give the draw away.
/// </summary>
internal sealed record Prize(sbyte Sort, int GoodsId, int Num, int Weight)
{
    internal Drop Goods => new(Sort, GoodsId, Num);

    /// <summary>What is in a draw, by its name in the table.</summary>
    /// <param name="choose">Chooses where one of several goods is in the draw, by their number.</param>
    public static List<Prize> In(string draw, Func<int, int> choose) =>
    [
        .. draw_config.GetList().Where(row => row.Draw == draw).Select(row =>
        {
            var (sort, id, num) = row.Goods.Count > 1 ? row.Goods[choose(row.Goods.Count)] : row.Goods[0];
            return new Prize(sort, id, num, row.Weight);
        }),
    ];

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
