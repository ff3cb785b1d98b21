using System.Numerics;

namespace Voidrim.Tables;

/// <summary>Where a league's building finds room in a star system: the map marks the place, and the server builds there.</summary>
public static class BuildingSites
{
    private const int Room = 200;

    /// <summary>The free spot that is nearest to a wanted one; null if there is none around it.</summary>
    /// <param name="taken">The places of all that stands there.</param>
    public static Vector2? Find(int area, Vector2 wanted, IReadOnlyCollection<Vector2> taken)
    {
        const int Rings = 10, Directions = 12;
        var (edge, size) = (new Vector2(Room), new Vector2(map_area_config.GetObj(area).Width, map_area_config.GetObj(area).Height));
        var around =
            from ring in Enumerable.Range(1, Rings)
            from direction in Enumerable.Range(0, Directions)
            let angle = MathF.Tau * direction / Directions
            let spot = wanted + (new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * ring * Room / 2)
            where spot == Vector2.Clamp(spot, edge, size - edge)
            select spot;
        return around.Prepend(wanted).Select(spot => (Vector2?)spot)
            .FirstOrDefault(spot => taken.All(place => Vector2.Distance(place, spot!.Value) >= Room));
    }
}
