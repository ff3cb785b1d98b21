namespace Voidrim.Tables;

public sealed partial class map_area_config
{
    /// <summary>Exile: no routes lead in or out.</summary>
    public bool IsExile => Area_Sort == 4;

    /// <summary>Safe: no wars across its border.</summary>
    public bool IsSafe => Area_Sort == 5;

    /// <summary>Whether map objects of this kind are found in the system.</summary>
    public bool HasResource(int mapResource) => NumberLists.ReadEntry(AreaRes).Contains(mapResource);
}
