/*
 * Draws the larger warships, one method to a class, on the Shipwright that the caller passes in. A
 * method asks s.About for its main measure, adds plates straight to s.Ship and fittings through
 * the helpers of s, and returns what s.Launch gives, which comes last. The measure is kept in a
 * local and used again by the parts that must meet at that edge. Outlines for Mirrored list one
 * side only, from stern to bow.
 */
using Voidrim.Art.Solids;

namespace Voidrim.Art.Ships;

/// <summary>The other classes of cruisers, carriers and battleships.</summary>
internal static class HeavyDesigns
{
    /// <summary>A broad ray whose wings grow out of the hull.</summary>
    public static Model Ray(Shipwright s)
    {
        var span = s.About(3.3f);
        s.Ship.Prism(Outline.Mirrored(new(-2.8f, 0.8f), new(-3.6f, span - 0.3f), new(-2.6f, span + 0.2f), new(-0.6f, span - 0.5f),
            new(1.6f, 1.6f), new(3.4f, 1.5f), new(3.6f, 1.1f), new(2.4f, 0.6f)), 0, 0.6f, 0.2f, s.Paint.Hull);
        // These two strips trace the front of the wing outline above, bend included: with a span
        // of 3.3 they run from y 3.4 to 2.8, then from 2.75 to 1.6. Move them with its corners.
        s.Edge(new(-2.5f, span + 0.1f), new(-0.6f, span - 0.5f), 0.1f, 0.8f);
        s.Edge(new(-0.6f, span - 0.55f), new(1.5f, 1.6f), 0.1f, 0.8f);
        s.Hull(1.05f, new(-3.4f, 0.7f), new(-2.6f, 1.2f), new(0.6f, 1.2f), new(2.6f, 0.6f), new(3.4f, 0.1f));
        s.Bridge(-1.2f, 1.4f, 1.7f, 1.1f);
        s.Gun(0.8f, 0, 1.4f, 0.6f, 3);
        s.Gun(-1.4f, 2, 0.6f, 0.55f);
        s.Engines(-3.8f, (0.5f, 0.5f), (1.7f, 0.36f));
        return s.Launch(-3.2f, 1.6f, 1.05f);
    }

    /// <summary>Two hulls, joined by the bridge.</summary>
    public static Model Twin(Shipwright s)
    {
        var y = s.About(1.75f);
        s.Pod(-3.9f, 4.5f, y, 1.5f, 1);
        // A width of twice y takes the beam from the middle of one hull to the middle of the
        // other, so its ends stay buried however far apart they are.
        s.Ship.Box(-1.4f, 0, 0.2f, 2.6f, y * 2, 0.7f, 0.15f, s.Paint.Second);
        s.Ship.Box(1.5f, 0, 0.25f, 0.7f, y * 2, 0.5f, 0.1f, s.Paint.Second);
        // The strip lies on the front beam, whose top is at 0.25 + 0.5 = 0.75.
        s.Ship.Box(1.5f, 0, 0.75f, 0.2f, y * 1.2f, 0.08f, 0, s.Paint.Lamp);
        s.Bridge(-1.4f, 0.85f, 1.8f, 1.2f);
        s.Gun(0.4f, y, 1.1f, 0.56f);
        s.Gun(-2.6f, y, 1.1f, 0.5f);
        s.Edge(new(-1.6f, y + 0.8f), new(2.6f, y + 0.8f), 0.3f, 0.9f);
        return s.Launch(-3.6f, 2.2f, 1);
    }

    /// <summary>A heavy keel with outriggers that reach forward.</summary>
    public static Model Outrigger(Shipwright s)
    {
        var y = s.About(2.7f);
        s.Pod(-0.8f, 4.4f, y, 0.9f);
        // The strut starts at y 1, inside the hull drawn next, and ends on the centre line of the
        // pods.
        s.Ship.Prism(Outline.Mirrored(new(-2.4f, 1), new(-1.2f, y), new(0.6f, y), new(0.2f, 1)), 0.1f, 0.55f, 0.14f, s.Paint.Second);
        s.Hull(1.1f, new(-4, 0.9f), new(-3.4f, 1.6f), new(-0.4f, 1.5f), new(1.2f, 0.9f), new(3, 0.7f), new(3.6f, 0.2f));
        s.Edge(new(-3.2f, 1.6f), new(-0.5f, 1.5f), 0.4f, 1.2f);
        s.Bridge(-2.2f, 1.4f, 1.7f, 1.1f);
        s.Gun(0, 0, 1.4f, 0.62f, 3);
        s.Gun(1.7f, 0, 1.2f, 0.5f);
        s.Engines(-4.4f, (0, 0.5f), (1, 0.44f));
        return s.Launch(-3.5f, 1.5f, 1.1f);
    }

    /// <summary>One long deck down the middle, the island beside it.</summary>
    public static Model Island(Shipwright s)
    {
        var beam = s.About(2.2f);
        s.Ship.Prism(Outline.Mirrored(new(-4.1f, beam - 0.5f), new(-3.6f, beam), new(2.6f, beam), new(4.2f, beam - 0.8f), new(4.6f, 0.8f)),
            0, 0.8f, 0.2f, s.Paint.Hull);
        s.FlightDeck(-3.9f, 4.4f, 0, 1.7f, 0.76f);
        s.Edge(new(-3.4f, beam), new(2.5f, beam), 0.2f, 0.95f);
        s.Edge(new(2.6f, beam), new(4.2f, beam - 0.8f), 0.2f, 0.95f);
        // The island stands on one side only, so it is added by hand. With a beam of 2.2 its
        // middle is at y -1.5 and it covers -1.95 to -1.05, clear of the flight deck, which is 1.7
        // wide and ends at 0.85.
        s.Ship.Add(Parts.Bridge(s.Paint, 2, 0.9f), -1.4f, -beam + 0.7f, 0.8f);
        s.Gun(1.5f, beam - 0.6f, 0.8f, 0.5f);
        s.Gun(-2.8f, beam - 0.6f, 0.8f, 0.5f);
        s.Engines(-4.5f, (0.6f, 0.46f), (1.6f, 0.42f));
        return s.Launch(-3.6f, beam, 0.8f);
    }

    /// <summary>Two decks that spread like an open book.</summary>
    public static Model Spread(Shipwright s)
    {
        s.Hull(1.1f, new(-4, 0.7f), new(-3.2f, 1.1f), new(0.8f, 0.9f), new(2.8f, 0.5f), new(4, 0.1f));
        // The wing is drawn around its own middle, so that the turn swings it in place before it
        // moves out to y 2.1.
        var wing = new Model();
        wing.Prism(Outline.Chamfered(0, 0, 6.6f, 1.8f, 0.5f), 0, 0.6f, 0.16f, s.Paint.Hull);
        wing.Box(0, 0.92f, 0.2f, 5, 0.16f, 0.6f, 0.04f, s.Paint.Trim);
        wing.Add(Parts.Engine(s.Paint, 0.5f, 1.3f), -3.8f, 0, 0.3f);
        var turn = s.About(0.24f);
        s.Ship.AddPair(wing, 0, 2.1f, 0, turn);
        // The deck gets the same y and turn as the wing, or it would lie askew on it. At 6 by 1.15
        // it fits within the wing's 6.6 by 1.8.
        s.FlightDeck(-3, 3, 2.1f, 1.15f, 0.56f, turn);
        s.Bridge(-1.8f, 1.4f, 1.9f, 1.1f);
        s.Gun(0.5f, 0, 1.4f, 0.56f);
        s.Engines(-4.4f, (0.4f, 0.44f));
        return s.Launch(-3.4f, 1, 1.1f);
    }

    /// <summary>A block of hangars with four launching tubes in the bow.</summary>
    public static Model Hive(Shipwright s)
    {
        var beam = s.About(2.5f);
        s.Hull(1.2f, new(-3.9f, 1.4f), new(-3.3f, beam), new(1, beam), new(1.6f, beam - 0.5f), new(2.2f, 1.9f));
        for (var i = 0; i < 2; i++)
        {
            // The inner tube is at y 0.62 and ends at x 4.6, the outer at 1.82 and 3.9. Tubes 1.08
            // wide thus leave 0.12 between them and 0.16 at the centre line, and the trim, 1.14
            // wide, still fits.
            float y = 0.62f + (i * 1.2f), bow = 4.6f - (i * 0.7f);
            s.FlightDeck(0.6f, bow, y, 0.8f, 0.72f);
            var tube = new Model();
            // The box is placed by its middle: for a bow of 4.6 that is 2.6, with a length of 4,
            // so its rear stays at x 0.6 inside the hull.
            tube.Box((0.6f + bow) / 2, y, 0, bow - 0.6f, 1.08f, 0.74f, 0.12f, s.Paint.Second);
            tube.Box(bow - 0.3f, y, 0.1f, 0.3f, 1.14f, 0.8f, 0.05f, s.Paint.Trim);
            s.Ship.AddPair(tube, 0, 0);
        }

        s.Edge(new(-3.2f, beam), new(0.9f, beam), 0.3f, 1.3f);
        s.Bridge(-2, 1.5f, 2, 1.3f);
        s.Gun(-1, 1.8f, 1.15f, 0.5f);
        s.Engines(-4.3f, (0.7f, 0.5f), (1.8f, 0.46f));
        return s.Launch(-3.5f, beam, 1.2f);
    }

    /// <summary>A ram with armour like the head of an axe.</summary>
    public static Model Ram(Shipwright s)
    {
        var jaw = s.About(2.5f);
        s.Hull(1.2f, new(-4.2f, 1.2f), new(-3.6f, 2.1f), new(-1, 2), new(0.4f, 1.5f), new(2.2f, 1.5f), new(4, 0.6f), new(4.8f, 0.1f));
        s.Wing(new(0.2f, 1.3f), new(0.9f, jaw), new(3.4f, jaw - 0.3f), new(2.8f, 1.1f), 0.5f);
        s.Edge(new(2.3f, 1.45f), new(4.4f, 0.35f), 0.4f, 1.4f, 0.3f);
        // The first four corners repeat those of the hull, so change both together. The last one
        // draws in to y 1 to leave the bow free.
        s.Deck(1.5f, 0.42f, 0.4f, new(-4.2f, 1.2f), new(-3.6f, 2.1f), new(-1, 2), new(0.4f, 1.5f), new(2.2f, 1));
        s.Bridge(-2.4f, 1.85f, 1.6f, 1.1f);
        s.Gun(0.5f, 0, 1.55f, 0.85f, 3);
        s.Gun(2.2f, 0, 1.4f, 0.62f, 3);
        s.Gun(-1.2f, 1.5f, 1.2f, 0.6f);
        s.Gun(-2.8f, 1.6f, 1.2f, 0.55f);
        s.Engines(-4.6f, (0.5f, 0.54f), (1.5f, 0.46f));
        return s.Launch(-3.8f, 2, 1.2f);
    }

    /// <summary>A cross of gun decks.</summary>
    public static Model Citadel(Shipwright s)
    {
        var reach = s.About(3.3f);
        s.Ship.Prism(Outline.Mirrored(new(-2.2f, 1), new(-2, reach - 0.4f), new(-1.5f, reach), new(0.5f, reach), new(1, reach - 0.4f),
            new(1.2f, 1)), 0, 0.9f, 0.2f, s.Paint.Hull);
        s.Edge(new(-1.5f, reach), new(0.5f, reach), 0.2f, 1.05f, 0.3f);
        s.Hull(1.2f, new(-4.2f, 1), new(-3.6f, 1.5f), new(2.4f, 1.5f), new(3.6f, 1), new(4.6f, 0.9f), new(4.8f, 0.3f));
        s.Edge(new(2.5f, 1.45f), new(3.6f, 0.95f), 0.4f, 1.35f);
        // The gun stands halfway along the arm's tip edge, which runs from x -1.5 to 0.5, and on
        // its top at 0.9.
        s.Gun(-0.5f, reach - 0.9f, 0.9f, 0.8f, 3);
        s.Bridge(-2.3f, 1.5f, 1.8f, 1.2f);
        s.Gun(-0.4f, 0, 1.5f, 0.8f, 3);
        s.Gun(1.6f, 0, 1.5f, 0.7f, 3);
        s.Gun(3.4f, 0, 1.2f, 0.55f);
        s.Engines(-4.6f, (0, 0.5f), (1, 0.5f));
        return s.Launch(-3.8f, 1.5f, 1.2f);
    }

    /// <summary>Three thick hulls behind a common shield.</summary>
    public static Model Bulwark(Shipwright s)
    {
        var y = s.About(2.1f);
        // At y 2.1 a pod 1.5 wide begins at 1.35, just clear of the middle hull, which ends at
        // 1.2.
        s.Pod(-4, 3.2f, y, 1.5f, 1.1f);
        s.Hull(1.3f, new(-4.2f, 0.8f), new(-3.6f, 1.2f), new(2.6f, 1.2f), new(3.4f, 0.8f));
        // The last corner lies on the centre line, where both halves meet in a point. The shield
        // doesn't follow y: it reaches 3.2, while the pods end at y + 0.75, which is 2.85 here.
        s.Ship.Prism(Outline.Mirrored(new(2.4f, 1), new(1.6f, 3), new(2.4f, 3.2f), new(3.9f, 1.9f), new(4.8f, 0.7f), new(4.9f, 0)), 0.2f,
            1.4f, 0.22f, s.Paint.Second);
        s.Edge(new(2.4f, 3.1f), new(4, 1.8f), 0.4f, 1.55f, 0.34f);
        s.Edge(new(4, 1.75f), new(4.8f, 0.4f), 0.4f, 1.55f, 0.34f);
        s.Bridge(-2.4f, 1.65f, 1.8f, 1.2f);
        s.Gun(0, 0, 1.65f, 0.85f, 3);
        s.Gun(1.2f, y, 1.15f, 0.62f);
        s.Gun(-1.6f, y, 1.15f, 0.62f);
        s.Engines(-4.6f, (0.4f, 0.5f));
        return s.Launch(-3.7f, 2.7f, 1.1f);
    }
}
