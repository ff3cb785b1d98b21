/*
 * Keeps a tree of sciences that are bought with points instead of experience. No balance is
 * stored: PointsOf adds up what the player has earned, SpentBy sums the levels learned, and the
 * difference is free to spend. Sciences routes list and raise requests here, while a reset arrives
 * directly. Levels stand in Research beside those of other trees, so sums and removals go through
 * All, which Has limits to this tree.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The battle sciences. A level costs one point; points come with the levels of the laboratory, and as rewards.</summary>
public sealed class BattleSciences : ScienceTree
{
    public const int PointsPerLaboratoryLevel = 3, CrystalsPerPoint = 5, TopLevel = 10;

    private const int Sort = 3;

    public override sbyte Type => ScienceType.Battle;

    private IEnumerable<science_config> All => science_config.GetList().Where(Has);

    public override bool Has(science_config science) => science.ScienceSortId == Sort;

    public override recv_science_science_list List(Player player) =>
        new() { battle_sp = PointsOf(player), science_list = [.. All.Select(science => RecordOf(player, science))] };

    public override proto_science_info Raise(Player player, science_config science)
    {
        Features.Require(player, FunId.isOpenBattleScience);
        var (level, fronts) = (LevelOf(player, science.Id), FrontsOf(science.Id));
        // One front at its level is enough, so the refusal needs all of them to be too low. The
        // length check matters because All is true for an empty array, which would lock sciences
        // without fronts for good.
        var refusal = level >= TopLevel ? Say.CoreAtTop
            : fronts.Length > 0 && fronts.All(front => LevelOf(player, front.Science) < front.Level) ? Say.ScienceBeforeItFirst
            : SpentBy(player) >= PointsOf(player) ? Say.AllSciencePointsSpent
            : 0;
        if (refusal > 0)
        {
            throw new Refusal(refusal);
        }

        // Raising the level is itself the payment, since SpentBy counts levels.
        player.Get<Research>().Levels[science.Id] = level + 1;
        return RecordOf(player, science);
    }

    /// <summary>Names the price when asked; a price of 0 says that it is done.</summary>
    public recv_reset_science Handle(Player player, send_reset_science request)
    {
        // Taken before the levels are removed, as SpentBy reads them: 12 levels cost 60.
        var price = CrystalsPerPoint * SpentBy(player);
        if (request.is_ask)
        {
            return new() { need_money = price };
        }

        player.Pay(GoodsSort.Money, 0, price);
        foreach (var science in All)
        {
            // Removes only this tree's levels. RewardPoints stay, so all points can be spent
            // again.
            player.Get<Research>().Levels.Remove(science.Id);
        }

        // After Raise, Sciences regroups the fleets; a reset does not pass through there and must
        // do it here.
        Fleets.Regroup(player);
        return new();
    }

    /// <summary>
    /// Returns whether the sort belongs here, and leaves the state alone if not.
    /// </summary>
    public override bool Keep(Player player, sbyte sort, int id, int num)
    {
        if (sort == GoodsSort.BattleScience)
        {
            player.Get<Research>().RewardPoints += num;
        }

        return sort == GoodsSort.BattleScience;
    }

    public override int? Count(Player player, sbyte sort, int id) =>
        sort == GoodsSort.BattleScience ? player.Get<Research>().RewardPoints : null;

    /// <summary>Sciences in every state, and points left to spend.</summary>
    public override void FillPlayground(Player player)
    {
        (int Science, int Level)[] learned = [(101, TopLevel), (102, 3), (201, 4), (303, 3), (313, 1)];
        // Gives 21 points, exactly what the levels below use up, so the laboratory's points remain
        // to be spent.
        player.Give(GoodsSort.BattleScience, 0, learned.Sum(one => one.Level));
        Array.ForEach(learned, one => player.Get<Research>().Levels[one.Science] = one.Level);
    }

    /// <summary>What opens a science; one of them is enough.</summary>
    private static (int Science, int Level)[] FrontsOf(int science) => science switch
    {
        102 or 103 => [(101, 3)],
        104 => [(102, 5), (103, 5)],
        202 or 203 => [(201, 3)],
        204 => [(202, 5), (203, 5)],
        >= 311 and <= 315 => [(science - 10, 3)],
        306 or 316 => [(314, 3)],
        _ => [],
    };

    private static int LevelOf(Player player, int science) => player.Get<Research>().Levels.GetValueOrDefault(science);

    /// <summary>
    /// Laboratory level 4 with 5 reward points makes 3 * 4 + 5 = 17.
    /// </summary>
    private static int PointsOf(Player player) =>
        (PointsPerLaboratoryLevel * Buildings.LevelOf(player, BuildSort.Science)) + player.Get<Research>().RewardPoints;

    private static proto_science_info RecordOf(Player player, science_config science)
    {
        var level = LevelOf(player, science.Id);
        return new()
        {
            science_id = (short)science.Id, position = science.Position, sort_id = Sort, lv = (short)level, maxlv = TopLevel,
            use_ys_sp = level, need_ys_sp = 1, eff_list = Research.EffectsAt(science.Id, level),
            eff_list_next = level < TopLevel ? Research.EffectsAt(science.Id, level + 1) : [],
            front_list = [.. FrontsOf(science.Id)
                .Select(front => new proto_science_front_info { science_id = (short)front.Science, lv = (short)front.Level })],
        };
    }

    private int SpentBy(Player player) => All.Sum(science => LevelOf(player, science.Id));
}
