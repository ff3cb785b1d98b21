using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Where the five ships of a fleet fly, as a player has arranged it, and the tactic at each place.</summary>
public sealed class Formation
{
    /// <summary>From this number of tactics of one kind on, each of them is stronger by this percentage.</summary>
    public static readonly (int Count, int Percent)[] Sets = [(3, 10), (4, 20), (5, 35)];

    public int Id { get; set; }

    public List<FormationPlace> Places { get; set; } = [];

    /// <summary>A formation as it is before the player changes it. For an unknown number it is the first.</summary>
    public static Formation Plain(int id)
    {
        id = formation_config.GetObj(id).Id;
        var places = formation_position_config.GetList().Where(row => row.FormationId == id).OrderBy(row => row.Position);
        return new() { Id = id, Places = [.. places.Select(row => new FormationPlace { X = (int)row.X, Y = (int)row.Y })] };
    }

    public proto_formation_info ToRecord() => new()
    {
        id = Id,
        is_have = true,
        posi_list =
        [
            .. Places.Select((place, position) => new proto_formation_posi_info
            {
                position = (sbyte)position, x = place.X, y = place.Y,
                goods_info = place.Tactic == 0
                    ? null
                    : new BagEntry { Sort = GoodsSort.Material, GoodsId = place.Tactic, Num = 1 }.ToRecord(),
            }),
        ],
    };

    internal int CopiesOf(int tactic) => Places.Count(place => place.Tactic == tactic);

    /// <summary>Adds what the ship at a position gains.</summary>
    internal void AddTo(Bonuses bonuses, int position)
    {
        if (material_config.Find(Places[position].Tactic) is { MaterialSortId: MaterialSort.Formation } tactic)
        {
            var alike = Places.Count(place => place.Tactic != 0 && material_config.GetObj(place.Tactic).MiniSortId == tactic.MiniSortId);
            bonuses.AddTactic(tactic, 1 + (Sets.LastOrDefault(set => set.Count <= alike).Percent / 100f));
        }
    }
}

/// <summary>Enemies are to the right.</summary>
public sealed class FormationPlace
{
    public int X { get; set; }

    public int Y { get; set; }

    /// <summary>The row of a material; 0 for none.</summary>
    public int Tactic { get; set; }
}
