/*
 * Builds a frigate from a pair of wings with a slim hull laid over their roots. Random reach and
 * sweep are drawn first and move only the outer wing points, so the roots fit the hull in each
 * ship. Engines, small machines and lamps come last; rank 3 adds a middle engine and rank 4 fins.
 */
using Voidrim.Art.Solids;

namespace Voidrim.Art.Ships;

/// <summary>Type 1: a fast dart with wings swept forward.</summary>
internal static class Frigate
{
    public static Model Build(Livery paint, int rank, Rng rng)
    {
        var ship = new Model();
        float reach = rng.Range(2.7f, 3.3f), sweep = rng.Range(0.2f, 1.4f);

        var wing = new Model();
        // The roots stay at y = 0.4, under the hull. With a reach of 3 and a sweep of 0.8 the tip
        // runs from x = -0.8 to 1.9, and even the least sweep puts its front at 1.3, ahead of the
        // root's 0.9.
        wing.Prism([new(-2.6f, 0.4f), new(-3.1f, 1.5f), new(sweep - 1.6f, reach), new(sweep + 1.1f, reach + 0.15f),
            new(sweep - 0.9f, reach - 0.7f), new(0.9f, 0.4f)], 0, 0.3f, 0.1f, paint.Hull);
        wing.Prism([new(-2.2f, 0.8f), new(-2.5f, 1.45f), new(sweep - 1.35f, reach - 0.25f), new(sweep - 0.9f, reach - 0.35f),
            new(-0.9f, 0.8f)], 0.2f, 0.42f, 0.06f, paint.Second);
        wing.Prism([new(sweep - 1.5f, reach - 0.08f), new(sweep - 1.55f, reach + 0.16f), new(sweep + 1.7f, reach + 0.3f),
            new(sweep + 1.1f, reach)], 0.05f, 0.45f, 0.07f, paint.Trim);
        // The guns keep to y = 1.5 and ignore reach and sweep; the wider second bar forms a sleeve
        // around the barrel.
        wing.Bar(new(-1.2f, 1.5f, 0.35f), new(1.6f, 1.5f, 0.35f), 0.13f, 0.08f, paint.Dark);
        wing.Bar(new(0.4f, 1.5f, 0.35f), new(0.8f, 1.5f, 0.35f), 0.17f, 0.17f, paint.Trim);
        ship.AddPair(wing, 0, 0);

        ship.Prism(Outline.Mirrored(new(-3.5f, 0.5f), new(-2.6f, 0.95f), new(-0.4f, 0.85f), new(2f, 0.5f), new(4.6f, 0.12f), new(4.9f, 0)),
            0, 0.75f, 0.22f, paint.Hull);
        // Hull, upper deck and glass begin at 0, 0.6 and 0.9, each below the top of the layer
        // beneath, so they join without a gap.
        ship.Prism(
            Outline.Mirrored(new(-2.9f, 0.3f), new(-2.2f, 0.55f), new(0.6f, 0.42f), new(2.6f, 0.14f)), 0.6f, 1f, 0.14f, paint.Second);
        ship.Prism(Outline.Mirrored(new(0.3f, 0.2f), new(0.8f, 0.3f), new(1.9f, 0.14f), new(2.3f, 0)), 0.9f, 1.16f, 0.12f, paint.Glass);
        ship.Prism(Outline.Mirrored(new(2.9f, 0.22f), new(3.3f, 0.24f), new(4.1f, 0.12f), new(4.2f, 0)), 0.6f, 0.8f, 0.06f, paint.Trim);

        ship.AddPair(Parts.Engine(paint, 0.42f, 1.8f), -3.9f, 0.62f, 0.4f);
        if (rank >= 3)
        {
            ship.Add(Parts.Engine(paint, 0.3f, 1.4f), -3.7f, 0, 0.75f);
        }

        if (rank >= 4)
        {
            ship.AddPair(Parts.Fin(paint, new(-3.9f, 1.1f), new(-4.7f, 2.2f), new(-3.3f, 2.1f), new(-2.2f, 1.1f), 0.1f), 0, 0);
        }

        Parts.Machines(ship, paint, rng, 4, -2.4f, -0.4f, 0.6f, 0.75f, 0.7f);
        // Rank 1 asks for one lamp, ranks 2 and 3 for two, ranks 4 and 5 for three.
        Parts.Lamps(ship, paint, 1 + (rank / 2), -1.9f, 0.1f, 1.1f, 1.1f, 0.42f);
        return ship;
    }
}
