using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Leading the player to a place on the galaxy map.</summary>
public static partial class IncClass
{
    /// <summary>Opens the window of a league's planet or of a stargate over the map that shows where it is.</summary>
    public static void showOnGalaxy(short sort, long target)
    {
        var id = (int)target;
        switch (sort)
        {
            case MapItemSort.Planet:
                Common.autoOpenMapManorPlanetId = id;
                break;
            case MapItemSort.StarGate:
                Common.autoOpenMapStargateId = id;
                break;
            default:
                return;
        }

        Common.autoOpenMapType = (int)ChartView.Leagues;
        (CivilizationMapWin.Instance ?? Main.Open<CivilizationMapWin>()).refreshData();
        if (sort == MapItemSort.Planet)
        {
            ManorWin.Open(id);
        }
        else
        {
            StargateWin.Open(id);
        }
    }
}
