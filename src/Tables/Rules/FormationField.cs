using System.Numerics;

namespace Voidrim.Tables;

/// <summary>The ellipse inside which the ships of a formation stand.</summary>
public static class FormationField
{
    public static readonly Vector2 Centre = new(-15, 20), SemiAxes = new(380, 240);

    /// <summary>A place outside is brought to the edge, on its line to the centre.</summary>
    public static Vector2 Limit(Vector2 place)
    {
        var reach = ((place - Centre) / SemiAxes).Length();
        return reach > 1 ? Centre + ((place - Centre) / reach) : place;
    }
}
