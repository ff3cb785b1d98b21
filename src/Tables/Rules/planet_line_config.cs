namespace Voidrim.Tables;

public sealed partial class planet_line_config
{
    private static readonly RowIndex<(int, int), planet_line_config> ByEnds =
        new(() => GetList(), row => Ends(row.FromAreaId, row.ToAreaId));

    /// <summary>The route that joins two star systems, in whichever direction it is written down.</summary>
    public static planet_line_config? Between(int area, int other) => ByEnds.First(Ends(area, other));

    /// <summary>Whether one can go from one system to the other without a third; a system is its own neighbour.</summary>
    public static bool AreNeighbours(int area, int other) => area == other || Between(area, other) is not null;

    /// <summary>Nobody can take a stargate of the safe zone.</summary>
    public bool LeadsToSafety => map_area_config.GetObj(FromAreaId).IsSafe || map_area_config.GetObj(ToAreaId).IsSafe;

    /// <summary>Why no league may take the route's stargate: the number of a text, or 0 if one may.</summary>
    public int BarToWar => LeadsToSafety ? Say.SafeZoneGate : 0;

    /// <summary>Where the stargate stands in a star system.</summary>
    public (int X, int Y)? PositionIn(int area) =>
        NumberLists.Read(Line_Conect, atLeast: 3).LastOrDefault(entry => entry[0] == area) is { } found ? (found[1], found[2]) : null;

    private static (int, int) Ends(int area, int other) => (Math.Min(area, other), Math.Max(area, other));
}
