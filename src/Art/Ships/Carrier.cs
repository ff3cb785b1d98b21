/*
 * Builds a carrier from one flight deck, made complete with lamps and engines and then added on
 * both sides, and a narrower spine that covers the inner edges of the pair. Random width and bow
 * length are drawn first, and the deck's outline, markings and fins are measured from them. Rank
 * brings a dome, fins and more parked craft.
 */
using Voidrim.Art.Solids;

namespace Voidrim.Art.Ships;

/// <summary>Type 4: a wide slab with a lit flight deck on each side.</summary>
internal static class Carrier
{
    public static Model Build(Livery paint, int rank, Rng rng)
    {
        var ship = new Model();
        float width = rng.Range(2.9f, 3.3f), bow = rng.Range(3.9f, 4.5f);

        var deck = new Model();
        deck.Prism([new(-3.9f, 1f), new(-4.1f, width - 0.4f), new(-3.6f, width), new(bow - 0.9f, width), new(bow, width - 0.7f),
            new(bow, 1.1f), new(bow - 0.6f, 1f)], 0, 0.6f, 0.16f, paint.Hull);
        deck.Prism([new(-3.4f, 1.35f), new(-3.4f, width - 0.35f), new(bow - 0.7f, width - 0.35f), new(bow - 0.1f, width - 0.85f),
            new(bow - 0.1f, 1.35f)], 0.5f, 0.66f, 0.03f, paint.Dark);
        // Halfway between the edges of the dark runway, 1.35 and width - 0.35: a width of 3.1
        // gives 2.05. The lamps and the parked craft both line up on it.
        var middle = (1.35f + width - 0.35f) / 2;
        // The row grows with the bow: at 4.2 the limit is 3.6, so eleven lamps run from -3 to 3.2.
        // They lie at 0.66, the top of the runway.
        for (var x = -3f; x < bow - 0.6f; x += 0.62f)
        {
            deck.Box(x, middle, 0.66f, 0.32f, 0.07f, 0.02f, 0, paint.Lamp);
        }

        deck.Box(0, 1.4f, 0.6f, bow + 2.6f, 0.06f, 0.12f, 0, paint.Trim);
        deck.Box(-0.3f, width - 0.32f, 0.6f, bow + 2f, 0.06f, 0.12f, 0, paint.Trim);
        deck.Prism(
            [new(-3.95f, 1.3f), new(-3.95f, width - 0.4f), new(-2.9f, width - 0.4f), new(-2.7f, 1.3f)], 0.5f, 1.15f, 0.12f, paint.Second);
        deck.Add(Parts.Engine(paint, 0.4f, 1.1f), -4.5f, 1.55f, 0.35f);
        deck.Add(Parts.Engine(paint, 0.4f, 1.1f), -4.5f, width - 0.55f, 0.35f);
        ship.AddPair(deck, 0, 0);

        // Reaches 1.15 to the side while the decks begin at 1, so the parts overlap. Ahead of x =
        // 1.6 it narrows and leaves the decks standing free.
        ship.Prism(Outline.Mirrored(new(-4f, 0.7f), new(-3.4f, 1.15f), new(1.6f, 1.15f), new(2.6f, 0.7f), new(bow + 0.4f, 0.45f)), 0, 1f,
            0.2f, paint.Hull);
        ship.Prism(Outline.Mirrored(new(-3.5f, 0.5f), new(-3f, 0.85f), new(1.2f, 0.8f), new(2.4f, 0.35f)), 0.9f, 1.3f, 0.14f, paint.Second);
        ship.Add(Parts.Bridge(paint, 1.9f, 1f), -1.7f, 0, 1.25f);
        ship.Add(Parts.Turret(paint, 0.5f), 1.2f, 0, 1.25f);
        if (rank >= 3)
        {
            ship.Dome(0.1f, 0, 1.25f, 0.42f, 0.32f, paint.Trim, 16);
        }

        // Rank 1 parks one craft on each side, ranks 2 and 3 two, ranks 4 and 5 three, and from
        // rank 6 it stays at four, the last at x = 2.1.
        for (var i = 0; i < Math.Min(4, 1 + (rank / 2)); i++)
        {
            // The outline starts at the runway's height of 0.66, so the pair needs no height of
            // its own. Even and odd craft stand 0.38 to either side of the middle line.
            var parked = new Model();
            parked.Prism([new(-0.34f, -0.3f), new(-0.2f, 0), new(-0.34f, 0.3f), new(0.42f, 0)], 0.66f, 0.82f, 0.04f, paint.Hull.Smooth());
            ship.AddPair(parked, -1.8f + (i * 1.3f), middle + (i % 2 == 0 ? 0.38f : -0.38f));
        }

        if (rank >= 5)
        {
            ship.AddPair(Parts.Fin(
                paint, new(-3.6f, width - 0.1f), new(-4.3f, width + 0.9f), new(-1.6f, width + 0.8f), new(0.2f, width - 0.1f), 0.1f), 0, 0);
        }

        // The strip from 0.85 to 1 is the ledge beside the upper block, and 0.95 sinks the
        // machines slightly into the spine's top at 1.
        Parts.Machines(ship, paint, rng, 7, -3f, 1.4f, 0.85f, 1f, 0.95f);
        return ship;
    }
}
