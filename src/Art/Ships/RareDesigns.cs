/*
 * Draws one unusual ship per method on the Shipwright that is passed in, and returns what s.Launch
 * gives at the end. The measures are plain numbers, with none taken from s.About, so parts are
 * fitted to each other by hand. Shapes that leave the centre line open are drawn for one side and
 * added as a pair.
 */
using Voidrim.Art.Solids;

namespace Voidrim.Art.Ships;

/// <summary>The rarest class of each type, built like no other.</summary>
internal static class RareDesigns
{
    /// <summary>A frigate between two sickles.</summary>
    public static Model Crescent(Shipwright s)
    {
        var sickle = new Model();
        // The corners run along the outer edge to the tip at x 4.2 and back along the inner one;
        // in another order the outline would cross itself.
        sickle.Prism([new(-2.8f, 0.4f), new(-2.3f, 2), new(-0.6f, 3.1f), new(1.8f, 3.1f), new(4.2f, 1.9f), new(1.6f, 2.3f),
            new(-0.1f, 1.8f), new(-0.6f, 0.4f)], 0, 0.45f, 0.14f, s.Paint.Hull);
        sickle.Prism([new(-2.2f, 0.8f), new(-1.9f, 1.8f), new(-0.5f, 2.75f), new(1.6f, 2.75f), new(-0.4f, 2.05f), new(-1, 0.8f)], 0.4f,
            0.6f, 0.06f, s.Paint.Second);
        s.Ship.AddPair(sickle, 0, 0);
        s.Edge(new(1.7f, 3.05f), new(4.2f, 1.9f), 0.1f, 0.6f);
        s.Hull(0.85f, new(-3.5f, 0.45f), new(-2.6f, 0.85f), new(0.2f, 0.65f), new(2.2f, 0.1f));
        s.Ship.Dome(0, 0, 1.1f, 0.4f, 0.3f, s.Paint.Glass);
        s.Engines(-3.9f, (0.45f, 0.42f));
        s.Gun(-0.9f, 1.9f, 0.6f, 0.36f, 1);
        return s.Launch(-3.2f, 0.9f, 0.85f);
    }

    /// <summary>A destroyer with wings that reach fore and aft.</summary>
    public static Model Cross(Shipwright s)
    {
        s.Wing(new(-1.8f, 0.6f), new(-4.2f, 3), new(-2.9f, 3.1f), new(0.2f, 0.6f));
        // Both roots lie at y 0.6 within the hull. Halfway out, at y 1.8, this wing spans x 0.9 to
        // 2.55 and the other -3 to -1.35, which is why the side guns stand at 1.7 and -2.2.
        s.Wing(new(-0.4f, 0.6f), new(2.2f, 3), new(3.5f, 2.9f), new(1.6f, 0.6f));
        s.Hull(1, new(-4, 0.6f), new(-3, 0.9f), new(-0.2f, 1.4f), new(2.4f, 0.7f), new(4.6f, 0.15f));
        s.Bridge(-1.4f, 1.3f);
        s.Gun(0.8f, 0, 1.3f, 0.6f);
        s.Gun(1.7f, 1.8f, 0.5f, 0.42f, 1);
        s.Gun(-2.2f, 1.8f, 0.5f, 0.42f, 1);
        s.Engines(-4.4f, (0.45f, 0.44f));
        return s.Launch(-3.5f, 0.9f, 1);
    }

    /// <summary>A cruiser that runs through a ring.</summary>
    public static Model Halo(Shipwright s)
    {
        var half = new Model();
        // The arc stops 0.15 short of the centre line at both ends, which leaves a gap of at most
        // 0.51 to each side. The hull is wider there and hides it.
        half.Prism(Outline.Arc(2.4f, 3.4f, 0.15f, MathF.PI - 0.15f), 0, 0.65f, 0.16f, s.Paint.Hull);
        half.Prism(Outline.Arc(2.65f, 3.15f, 0.5f, MathF.PI - 0.5f), 0.6f, 0.8f, 0.05f, s.Paint.Second);
        // The spoke runs from y 0.8, inside the hull, to 2.6, past the ring's inner edge at 2.4.
        half.Box(0, 1.7f, 0.1f, 0.7f, 1.8f, 0.4f, 0.1f, s.Paint.Trim);
        s.Ship.AddPair(half, -0.4f, 0);
        s.Hull(1.1f, new(-4.1f, 0.7f), new(-3.2f, 1.05f), new(1.6f, 0.8f), new(3.4f, 0.9f), new(4.9f, 0.1f));
        s.Bridge(-1.8f, 1.4f);
        s.Gun(0.4f, 0, 1.4f, 0.6f, 3);
        s.Gun(-0.4f, 2.9f, 0.8f, 0.5f);
        s.Engines(-4.5f, (0.5f, 0.48f));
        return s.Launch(-3.6f, 1, 1.1f);
    }

    /// <summary>A carrier like a wheel, with three decks that fan out.</summary>
    public static Model Wheel(Shipwright s)
    {
        s.Ship.Prism(Outline.Polygon(-0.6f, 0, 3.5f, 12, MathF.PI / 12), 0, 0.7f, 0.22f, s.Paint.Hull);
        s.Ship.Prism(Outline.Polygon(-0.6f, 0, 2.9f, 12, MathF.PI / 12), 0.6f, 0.85f, 0.1f, s.Paint.Second);
        foreach (var turn in (float[])[-0.75f, 0, 0.75f])
        {
            // The arm is drawn from x 0.8 to 5, away from its origin, so that a turn fans it
            // around the wheel's middle at -0.6.
            var arm = new Model();
            arm.Box(2.9f, 0, 0.2f, 4.2f, 1.3f, 0.72f, 0.1f, s.Paint.Hull);
            s.Ship.Add(arm, -0.6f, 0, 0, turn);
        }

        s.FlightDeck(0.4f, 4.3f, 0, 0.95f, 0.9f);
        // The middle of this deck, x 1.55 and y 2, matches that of the turned arm: -0.6 + 2.9 *
        // cos 0.75 = 1.52 and 2.9 * sin 0.75 = 1.98. Change the angle in both places.
        s.FlightDeck(-0.4f, 3.5f, 2, 0.95f, 0.9f, 0.75f);
        s.Ship.Cylinder(-0.9f, 0, 0.8f, 1.5f, 0.45f, s.Paint.Hull, 12, 0.15f);
        s.Bridge(-0.9f, 1.25f);
        s.Engines(-4.5f, (0, 0.5f), (1.1f, 0.44f));
        return s.Launch(-3.6f, 2, 0.85f);
    }

    /// <summary>A battleship whose split prow holds one great gun.</summary>
    public static Model Fork(Shipwright s)
    {
        var prong = new Model();
        prong.Prism([new(-3.9f, 0.6f), new(-4.2f, 3.1f), new(-2.4f, 3.4f), new(0.4f, 2.5f), new(4.9f, 1.1f), new(4.2f, 0.7f)], 0, 0.95f,
            0.22f, s.Paint.Hull);
        prong.Prism(
            [new(-3.4f, 1.5f), new(-3.6f, 2.7f), new(-2.4f, 2.9f), new(0.3f, 2.1f), new(3.4f, 1.15f)], 0.9f, 1.15f, 0.1f, s.Paint.Second);
        s.Ship.AddPair(prong, 0, 0);
        s.Edge(new(0.4f, 2.5f), new(4.8f, 1.15f), 0.2f, 1.05f);
        // The barrel, 0.36 thick at most, lies in the slot between the prongs, whose inner edges
        // stay at y 0.6 or more. The hull ends at x 0.6 and leaves the rest of it in view.
        s.Ship.Bar(new(0, 0, 0.7f), new(2.8f, 0, 0.7f), 0.36f, 0.22f, s.Paint.Dark, 14);
        s.Ship.Ball(3, 0, 0.7f, 0.34f, s.Paint.Lamp);
        s.Hull(1.35f, new(-4.2f, 0.9f), new(-3.6f, 1.3f), new(-0.8f, 1.2f), new(0.6f, 0.5f));
        s.Bridge(-2.2f, 1.65f, 1.8f, 1.1f);
        // Both pairs of guns stand on the upper plates, whose top is at 1.15.
        s.Gun(-2.4f, 2.2f, 1.15f, 0.62f, 3);
        s.Gun(-0.2f, 1.7f, 1.15f, 0.55f);
        s.Engines(-4.6f, (0.55f, 0.5f), (2.1f, 0.5f));
        return s.Launch(-3.7f, 1.4f, 1.35f);
    }
}
