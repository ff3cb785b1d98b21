/*
 * Builds a battleship from overlapping blocks, with x running forward and y out to the side. Two
 * random widths come first and shape hull and armour; turrets, extras for rank, engines and small
 * details follow. Outline.Mirrored takes one half of an outline, and AddPair puts a part on both
 * sides. Many parts are placed relative to these widths, so they stay on the hull when it varies.
 */
using Voidrim.Art.Solids;

namespace Voidrim.Art.Ships;

/// <summary>Type 5: a fortress with a hammer bow, stepped decks and many guns.</summary>
internal static class Battleship
{
    public static Model Build(Livery paint, int rank, Rng rng)
    {
        var ship = new Model();
        // Half widths of the hull and of its bow. Parts.Machines gets the same rng later, so
        // another draw here, or a different order, changes the ships that existing seeds give.
        float beam = rng.Range(2f, 2.4f), hammer = rng.Range(1.7f, 2.2f);

        ship.Prism(Outline.Mirrored(new(-4.2f, 1.2f), new(-3.6f, beam), new(-0.8f, beam), new(0.2f, 1.4f), new(2f, 1.2f), new(2.7f, hammer),
            new(3.6f, hammer), new(4.5f, 0.9f), new(4.8f, 0.3f)), 0, 1f, 0.24f, paint.Hull);
        // The decks span heights of 0 to 1, 0.9 to 1.4 and 1.3 to 1.8; each starts 0.1 inside the
        // one below, so no gap opens.
        ship.Prism(Outline.Mirrored(new(-3.9f, 0.9f), new(-3.3f, beam - 0.6f), new(-1f, beam - 0.6f), new(0f, 0.95f), new(2.2f, 0.8f),
            new(3f, 0.3f)), 0.9f, 1.4f, 0.18f, paint.Second);
        ship.Prism(
            Outline.Mirrored(new(-3.4f, 0.6f), new(-2.9f, 0.95f), new(-1.2f, 0.95f), new(-0.4f, 0.5f)), 1.3f, 1.8f, 0.16f, paint.Hull);
        ship.Add(Parts.Bridge(paint, 1.5f, 1f), -2f, 0, 1.75f);

        // Its points are already ship coordinates, hence the pair at 0, 0. With a beam of 2.2 the
        // first plate runs from 1.95 to 2.55, standing 0.35 out from the hull.
        var armour = new Model();
        armour.Prism([new(-3.4f, beam - 0.25f), new(-3.2f, beam + 0.35f), new(-1.5f, beam + 0.35f), new(-0.9f, beam - 0.25f)], 0.2f, 0.8f,
            0.12f, paint.Second);
        armour.Prism([new(-2.9f, beam + 0.2f), new(-2.8f, beam + 0.45f), new(-1.8f, beam + 0.45f), new(-1.5f, beam + 0.2f)], 0.3f, 0.95f,
            0.06f, paint.Trim);
        armour.Prism([new(2.8f, hammer - 0.45f), new(2.9f, hammer + 0.18f), new(3.5f, hammer + 0.18f), new(4.3f, 1.05f), new(4f, 0.8f)],
            0.5f, 1.15f, 0.1f, paint.Hull);
        armour.Prism([new(2.75f, hammer + 0.1f), new(2.8f, hammer + 0.28f), new(3.6f, hammer + 0.28f), new(4.4f, 1.12f), new(4.3f, 1f),
            new(3.5f, hammer + 0.1f)], 0.45f, 1.2f, 0.05f, paint.Trim);
        ship.AddPair(armour, 0, 0);

        ship.Add(Parts.Turret(paint, 0.8f, 3), 0.6f, 0, 1.38f);
        ship.Add(Parts.Turret(paint, 0.66f, 3), 2.6f, 0, 1.1f);
        ship.AddPair(Parts.Turret(paint, 0.56f), -0.9f, beam - 0.45f, 0.98f);
        ship.AddPair(Parts.Turret(paint, 0.56f), -2.6f, beam - 0.3f, 0.98f);
        if (rank >= 3)
        {
            ship.AddPair(Parts.Turret(paint, 0.45f), 3.2f, hammer - 0.55f, 1f);
        }

        // Extras add up: a ship of rank 4 has the bow turrets above as well as these fins.
        if (rank >= 4)
        {
            ship.AddPair(Parts.Fin(
                paint, new(-4f, beam - 0.3f), new(-4.9f, beam + 1f), new(-3.6f, beam + 0.9f), new(-3f, beam - 0.1f), 0.2f), 0, 0);
        }

        ship.AddPair(Parts.Engine(paint, 0.44f, 1.2f), -4.6f, 1.45f, 0.5f);
        ship.AddPair(Parts.Engine(paint, 0.52f, 1.3f), -4.75f, 0.5f, 0.6f);
        Parts.Machines(ship, paint, rng, 9, -3f, -1.1f, 0.85f, 1.1f, 1.36f);
        // Whole-number division: rank 1 asks for 3 lamps, ranks 2 and 3 for 4, ranks 4 and 5 for
        // 5.
        Parts.Lamps(ship, paint, 3 + (rank / 2), 0.2f, 2.2f, 1.2f, 1.05f, 1f);
        Parts.Lamps(ship, paint, 3 + (rank / 2), -3.2f, -1.1f, beam - 0.2f, beam - 0.2f, 1f);
        return ship;
    }
}
