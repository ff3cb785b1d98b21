/*
 * Builds a destroyer whose two bow prongs leave a slot for a barrel along the centre line. Random
 * bow length and slot width come first; one prong is made and added as a pair, and the rear hull
 * overlaps both and joins them. The barrel, its collars, fins, engines and turrets follow, and the
 * later details run along the bow's length.
 */
using Voidrim.Art.Solids;

namespace Voidrim.Art.Ships;

/// <summary>Type 2: a long gun ship whose bow is split around one great barrel.</summary>
internal static class Destroyer
{
    public static Model Build(Livery paint, int rank, Rng rng)
    {
        var ship = new Model();
        // gap is half the slot. The barrel's radius of 0.3 and the collars' 0.34 depend on its
        // lower limit of 0.34: a smaller one would let the prongs cut into them.
        float bow = rng.Range(4.3f, 4.9f), gap = rng.Range(0.34f, 0.5f);

        var prong = new Model();
        prong.Prism([new(-1.2f, gap), new(-1.2f, 1.35f), new(0.8f, 1.5f), new(bow - 1.1f, 1.05f), new(bow, 0.6f), new(bow - 0.4f, gap),
            new(1.2f, gap)], 0, 0.7f, 0.18f, paint.Hull);
        prong.Prism([new(0.2f, 0.75f), new(0.9f, 1.15f), new(bow - 1.3f, 0.85f), new(bow - 1f, 0.65f)], 0.6f, 0.85f, 0.08f, paint.Second);
        prong.Prism([new(1.4f, 1.5f), new(1.8f, 1.75f), new(bow - 1.2f, 1.2f), new(bow - 1f, 1f)], 0.15f, 0.5f, 0.08f, paint.Trim);
        ship.AddPair(prong, 0, 0);

        ship.Prism(Outline.Mirrored(new(-4.2f, 0.9f), new(-3.6f, 1.55f), new(-1.6f, 1.7f), new(-0.6f, 1.2f), new(0.6f, 0.9f)), 0, 0.95f,
            0.22f, paint.Hull);
        ship.Prism(
            Outline.Mirrored(new(-3.8f, 0.5f), new(-3.2f, 1f), new(-1.8f, 1.05f), new(-1f, 0.6f)), 0.85f, 1.25f, 0.14f, paint.Second);
        ship.Add(Parts.Bridge(paint, 1.5f, 0.9f), -2.6f, 0, 1.15f);

        // Starts inside the rear hull, which ends at x = 0.6, and stops 0.5 short of the prongs'
        // tips.
        ship.Bar(new(-0.6f, 0, 0.6f), new(bow - 0.5f, 0, 0.6f), 0.3f, 0.2f, paint.Dark, 12);
        // Five collars for any bow in the range: they start at 0.4, 1.15, 1.9, 2.65 and 3.4, and
        // the next, at 4.15, would lie beyond even the longest bow's limit of 4.1. From rank 3
        // they wear the lamp paint.
        for (var x = 0.4f; x < bow - 0.8f; x += 0.75f)
        {
            ship.Bar(new(x, 0, 0.6f), new(x + 0.18f, 0, 0.6f), 0.34f, 0.34f, rank >= 3 ? paint.Lamp : paint.Trim, 12);
        }

        var fin = new Model();
        fin.Prism([new(-4.1f, 1.3f), new(-4.9f, 2.5f), new(-3.6f, 2.5f), new(-2.2f, 1.5f)], 0.2f, 0.5f, 0.1f, paint.Second);
        fin.Prism([new(-4.75f, 2.4f), new(-4.9f, 2.62f), new(-3f, 2.62f), new(-3.5f, 2.35f)], 0.15f, 0.6f, 0.06f, paint.Trim);
        ship.AddPair(fin, 0, 0);

        ship.AddPair(Parts.Engine(paint, 0.36f, 1.3f), -4.6f, 0.95f, 0.5f);
        ship.Add(Parts.Engine(paint, 0.46f, 1.4f), -4.7f, 0, 0.6f);
        ship.AddPair(Parts.Turret(paint, 0.5f), -0.5f, 0.92f, 0.7f);
        if (rank >= 4)
        {
            ship.AddPair(Parts.Turret(paint, 0.42f, 1), 1.5f, 0.92f, 0.8f);
        }

        Parts.Machines(ship, paint, rng, 5, -3.4f, -1.4f, 1.15f, 1.4f, 0.9f);
        // The row moves inward from 1.3 to 0.95 as the prongs taper, and ends 1.6 behind the tip.
        Parts.Lamps(ship, paint, 2 + (rank / 2), 0.4f, bow - 1.6f, 1.3f, 0.95f, 0.66f);
        return ship;
    }
}
