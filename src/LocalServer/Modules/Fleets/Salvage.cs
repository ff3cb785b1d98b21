using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>What dismantling returns: a share of all that went into a ship, so small that the best luck only brings it all back.</summary>
internal static class Salvage
{
    /// <summary>Of a hundred draws, how many give each multiplier from 1 up.</summary>
    private static readonly int[] Odds = [40, 30, 17, 9, 4];

    private static readonly int[] Lots = [.. Odds.SelectMany((count, index) => Enumerable.Repeat(index + 1, count))];

    public static int DrawMultiplier(Random random) => Lots[random.Next(Lots.Length)];

    /// <summary>What a ship returns, before the multiplier.</summary>
    public static List<proto_goods_info> Of(Ship ship) =>
    [
        .. Spent(ship).GroupBy(cost => (cost.Sort, cost.Id), cost => cost.Num)
            .Select(costs =>
            new proto_goods_info { goods_sort_id = costs.Key.Sort, goods_id = (short)costs.Key.Id, num = costs.Sum() / Odds.Length })
            .Where(goods => goods.num > 0),
    ];

    private static IEnumerable<(sbyte Sort, int Id, int Num)> Spent(Ship ship)
    {
        var built = rig_config.Of(ship.Design.RigSortId, 1) ?? ship.Design;
        yield return (GoodsSort.Metal, 0, built.MakeMetal);
        yield return (GoodsSort.GameMoney, 0, built.MakeGameMoney);
        for (var design = built; design.Rank < ship.Design.Rank; design = design.NextRank!)
        {
            yield return (GoodsSort.GameMoney, 0, design.UpGameMoney);
            yield return (GoodsSort.Material, design.UpMatId, design.UpMatNum);
        }

        foreach (var (_, row) in ship.Equipment())
        {
            foreach (var step in Enumerable.Range(0, row.Lv).Select(level => equip_config.Of(row.ParentEquipId, level))
                .OfType<equip_config>())
            {
                yield return (GoodsSort.Metal, 0, step.UpGameMoney);
                yield return (GoodsSort.Material, step.UpMatId, step.UpMatNum);
            }
        }
    }
}
