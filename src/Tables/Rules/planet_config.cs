namespace Voidrim.Tables;

public sealed partial class planet_config
{
    private static readonly RowIndex<(int Area, int Sort), planet_config> ByArea =
        new(() => GetList(), row => (row.Map_Area_Id, row.Map_Sort_Id));

    /// <summary>The planet of a star system that leagues can hold.</summary>
    public static planet_config? OfArea(int area) => ByArea.First((area, MapItemSort.Planet));

    public static planet_config? SunOf(int area) => ByArea.First((area, MapItemSort.Sun));

    /// <summary>Why no league may take the planet: the number of a text, or 0 if one may.</summary>
    public int BarToWar => map_area_config.GetObj(Map_Area_Id) switch
    {
        { IsSafe: true } => Say.SafeZone,
        { Area_Sort: AreaSort.Camp } => Say.CampPlanet,
        { IsExile: true } => Say.ExilePlanet,
        _ => 0,
    };
}
