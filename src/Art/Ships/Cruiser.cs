/*
 * Builds a cruiser around two random measures: how far out the pods sit and how long the nose is.
 * One side with strut, pod and engine is made first and added as a pair, then the hull goes
 * between them. Turrets, a third engine and small details follow, with pod turrets from rank 3 and
 * fins from rank 5.
 */
using Voidrim.Art.Solids;

namespace Voidrim.Art.Ships;

/// <summary>Type 3: a broad arrowhead with an engine pod on each side.</summary>
internal static class Cruiser
{
    public static Model Build(Livery paint, int rank, Rng rng)
    {
        var ship = new Model();
        float pod = rng.Range(2.5f, 2.9f), nose = rng.Range(4.3f, 4.8f);

        var side = new Model();
        // The strut runs from y = 1, inside the hull, out to the pod's middle, and is lower than
        // both, so its ends stay hidden whatever pod is.
        side.Prism([new(-2.8f, 1f), new(-2.9f, pod), new(-1.6f, pod), new(0.2f, 1f)], 0.1f, 0.45f, 0.1f, paint.Second);
        // All side points move with pod: at 2.7 the body spans 2.25 to 3.25.
        side.Prism([new(-3.8f, pod - 0.45f), new(-3.9f, pod + 0.25f), new(-3.2f, pod + 0.55f), new(0.6f, pod + 0.5f), new(2.2f, pod + 0.1f),
            new(1.2f, pod - 0.35f)], 0, 0.85f, 0.2f, paint.Hull);
        side.Prism(
            [new(-2.6f, pod - 0.1f), new(-2.5f, pod + 0.3f), new(0.4f, pod + 0.3f), new(1.2f, pod + 0.05f)],
            0.8f, 1.02f, 0.08f, paint.Trim);
        side.Add(Parts.Engine(paint, 0.45f, 1.4f), -4.3f, pod + 0.05f, 0.45f);
        ship.AddPair(side, 0, 0);

        // The last point lies on the centre line, so the mirrored halves meet in a tip. The upper
        // deck and the blades are tied to nose as well and stretch with it.
        ship.Prism(Outline.Mirrored(new(-3.2f, 0.7f), new(-2.8f, 1.5f), new(-1f, 1.75f), new(1.2f, 1.35f), new(nose - 0.5f, 0.3f),
            new(nose, 0)), 0, 0.9f, 0.24f, paint.Hull);
        ship.Prism(Outline.Mirrored(new(-2.9f, 0.5f), new(-2.4f, 1f), new(-0.8f, 1.15f), new(1f, 0.8f), new(nose - 1.5f, 0.14f)), 0.8f,
            1.2f, 0.16f, paint.Second);

        var blade = new Model();
        blade.Prism([new(0.6f, 0.95f), new(1.1f, 1.2f), new(nose - 0.7f, 0.28f), new(nose - 0.9f, 0.14f)], 0.8f, 1.02f, 0.06f, paint.Trim);
        ship.AddPair(blade, 0, 0);

        ship.Add(Parts.Bridge(paint, 1.7f, 1.1f), -1.5f, 0, 1.1f);
        ship.Add(Parts.Turret(paint, 0.62f, 3), 0.7f, 0, 1.15f);
        ship.AddPair(Parts.Turret(paint, 0.5f), -0.2f, 1.32f, 0.85f);
        ship.Add(Parts.Engine(paint, 0.5f, 1.4f), -3.8f, 0, 0.5f);
        if (rank >= 3)
        {
            // These stand on the pods, so their place follows pod and not the hull.
            ship.AddPair(Parts.Turret(paint, 0.42f, 1), 0.3f, pod + 0.1f, 0.95f);
        }

        if (rank >= 5)
        {
            ship.AddPair(Parts.Fin(
                paint, new(-3f, pod + 0.4f), new(-4.1f, pod + 1.3f), new(-2.4f, pod + 1.2f), new(-0.6f, pod + 0.4f), 0.2f), 0, 0);
        }

        // Keeps the machines on the ledge between the upper deck, at most 1.15 to the side, and
        // the hull's edge.
        Parts.Machines(ship, paint, rng, 6, -2.4f, 0.6f, 1.1f, 1.35f, 0.86f);
        Parts.Lamps(ship, paint, 2 + (rank / 2), -2.2f, 0.2f, 1.55f, 1.6f, 0.88f);
        return ship;
    }
}
