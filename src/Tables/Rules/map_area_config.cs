namespace Voidrim.Tables;

public sealed partial class map_area_config
{
    /// <summary>Players read places in cells of so many map units.</summary>
    public const int CellSize = 200;

    /// <summary>Exile: no routes lead in or out.</summary>
    public bool IsExile => Area_Sort == AreaSort.Exile;

    /// <summary>Safe: no wars across its border.</summary>
    public bool IsSafe => Area_Sort == AreaSort.Safe;

    /// <summary>The starter system and the place of exile can be explored without tasks that unlock them.</summary>
    public bool IsAlwaysUnlocked => Area_Sort is AreaSort.NewGuide or AreaSort.Exile;

    /// <summary>
    /// Why no city moves from here to another system by its owner's will: the number of a text, or 0 if it may. The way out of the starter
    /// system leads past its warden, and exile is served to its end.
    /// </summary>
    public int BarTo(map_area_config other) =>
        other == this ? 0
        : IsExile ? Say.NoWayOutOfExile
        : Area_Sort == AreaSort.NewGuide ? Say.NoJumpFromHere
        : other.Area_Sort is AreaSort.NewGuide or AreaSort.Exile ? Say.NoCityMovesThere
        : 0;

    /// <summary>Kinds of map objects that are found in the system.</summary>
    public int[] Resources => NumberLists.ReadEntry(AreaRes);
}
