using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>The kind of tactic of which a formation has most, and the bonus that they earn together.</summary>
public sealed class TacticSet
{
    public TacticSet(proto_formation_info formation, IEnumerable<proto_formation_set_info> sets)
    {
        // Of kinds that are equally many, the first to appear wins.
        var most = formation.posi_list.Select(TacticAt).OfType<Goods>().GroupBy(tactic => tactic._miniSortId).MaxBy(kind => kind.Count());
        Leader = most?.First();
        Count = most?.Count() ?? 0;
        Bonus = (sets.OrderBy(set => set.num).LastOrDefault(set => set.num <= Count)?.eff_num ?? 0) / 100f;
    }

    /// <summary>The first tactic of that kind; none in a formation without tactics.</summary>
    public Goods? Leader { get; }

    public int Count { get; }

    /// <summary>The share by which each tactic of that kind is stronger.</summary>
    public float Bonus { get; }

    public static Goods? TacticAt(proto_formation_posi_info place) => place.goods_info is { } tactic ? IncClass.getGoodsVo(tactic) : null;

    /// <summary>The only line of a tactic that is shown.</summary>
    public static EquipEff LineOf(Goods? tactic) => tactic?._effList?.FirstOrDefault() ?? new() { eff_name = "-", eff_str = "-" };

    /// <summary>A tactic's own value, and in green what the set adds.</summary>
    public string ValueOf(Goods? tactic)
    {
        var line = LineOf(tactic);
        return Bonus > 0 && tactic?._miniSortId == Leader!._miniSortId
            ? string.Create(Figures.Signs, $"{line.eff_str} {ColorType.Green}+({Bonus * line.eff_num * 100:F1}%)[-]")
            : line.eff_str;
    }
}
