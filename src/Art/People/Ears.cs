/*
 * Shapes one ear as a distance field, an ellipsoid with a hollow cut into it, and adds it to the
 * model as a pair.
 */
using System.Numerics;
using Voidrim.Art.Solids;

namespace Voidrim.Art.People;

internal static class Ears
{
    /// <param name="point">0 for round human ears; larger values draw the tips up and out.</param>
    public static void Add(Model model, float point, Finish skin)
    {
        Vector3 middle = new(-0.02f, 0.76f, -0.14f);
        Shell ear = new(middle, p =>
        {
            float flap = Field.Ellipsoid(p - middle, new(0.14f, 0.07f, 0.2f));
            flap = Field.Cut(flap, Field.Ellipsoid(p - middle - new Vector3(0.09f, 0.06f, 0.03f), new(0.09f, 0.05f, 0.11f)), 0.04f);
            // With point 0.8 the tip ends at (-0.16, 0.128, 0.336) from the middle.
            return point > 0 ? Field.Melt(flap, Field.Bar(p, middle, middle + new Vector3(-0.2f, 0.16f, 0.42f) * point, 0.045f), 0.12f) : flap;
        }, 20);
        Model one = new();
        ear.AddTo(one, skin);
        model.AddPair(one, 0, 0);
    }
}
