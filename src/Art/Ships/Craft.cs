/*
 * Builds four kinds of small craft from a single shape number. Build takes the remainder by 4 as
 * the kind and the quotient as the variant, which the bomber, drone and gunboat builders reduce
 * again to a few sizes. No random numbers are involved, so a shape number fixes the form. Each
 * builder makes the middle first and then adds side parts in pairs.
 */
using Voidrim.Art.Solids;

namespace Voidrim.Art.Ships;

/// <summary>Small craft: interceptors, bombers, drones and gunboats in turn, each shape with its own wings.</summary>
internal static class Craft
{
    /// <summary>
    /// Shape 5 is a bomber of variant 1, since 5 % 4 = 1 and 5 / 4 = 1. Shapes 0, 4 and 8 give the
    /// same fighter, which takes no variant. A negative shape that is not a multiple of 4 has a
    /// negative remainder and ends up as a gunboat.
    /// </summary>
    public static Model Build(Livery paint, int shape) => (shape % 4) switch
    {
        0 => Structures.Fighter(paint),
        1 => Bomber(paint, shape / 4),
        2 => Drone(paint, shape / 4),
        _ => Gunboat(paint, shape / 4),
    };

    /// <summary>One broad wing with its load below it.</summary>
    private static Model Bomber(Livery paint, int variant)
    {
        // Half the wing's width: 3.4, 3.7 or 4 for variants 0, 1 and 2, then again from the start,
        // so shape 13 looks like shape 1.
        var span = 3.4f + (variant % 3 * 0.3f);
        var craft = new Model();
        craft.Prism(Outline.Mirrored(new(-2.4f, 0.6f), new(-3.4f, span), new(-2.2f, span + 0.2f), new(2.6f, 0.8f), new(3.2f, 0)), 0, 0.6f,
            0.18f, paint.Hull);
        craft.Prism(
            Outline.Mirrored(new(-2.6f, 0.6f), new(-1.8f, 0.95f), new(1.2f, 0.8f), new(2.8f, 0.2f)), 0.5f, 1.3f, 0.25f, paint.Second);
        craft.Prism(Outline.Mirrored(new(0.6f, 0.4f), new(1.4f, 0.45f), new(2.3f, 0.15f)), 1.2f, 1.5f, 0.12f, paint.Glass);
        var side = new Model();
        side.Prism(
            [new(-3.4f, span - 0.4f), new(-3.6f, span + 0.25f), new(-1.8f, span + 0.25f), new(-1.2f, span - 0.4f)],
            0.1f, 0.8f, 0.1f, paint.Trim);
        // The load lies at a height of 0.7 with a radius of 0.3, across the wing's upper face at
        // 0.6, so it shows from above. The next bar starts at the same point and radius and tapers
        // to a nose.
        side.Bar(new(-1.4f, 1.9f, 0.7f), new(1, 1.9f, 0.7f), 0.3f, 0.3f, paint.Dark, 10);
        side.Bar(new(1, 1.9f, 0.7f), new(1.7f, 1.9f, 0.7f), 0.3f, 0.05f, paint.Trim, 10);
        side.Add(Parts.Engine(paint, 0.5f, 1.5f), -3.2f, 1, 0.5f);
        craft.AddPair(side, 0, 0);
        return craft;
    }

    /// <summary>A ring of sensors around a core, without a pilot.</summary>
    private static Model Drone(Livery paint, int variant)
    {
        // Three, four or five spokes, for shapes 2, 6 and 10.
        var spokes = 3 + (variant % 3);
        var craft = new Model();
        craft.Ring(0.4f, 0, 0.5f, 2.5f, 0.34f, paint.Hull, 48);
        craft.Ring(0.4f, 0, 0.86f, 2.5f, 0.1f, paint.Lamp, 48);
        // An eighth of half a turn sets the octagon with flat sides, not corners, to the front and
        // the sides. Core, dome and rings share the centre x = 0.4 and must move together.
        craft.Prism(Outline.Polygon(0.4f, 0, 1.2f, 8, MathF.PI / 8), 0, 1, 0.3f, paint.Second);
        craft.Dome(0.4f, 0, 0.9f, 0.7f, 0.5f, paint.Trim with { Pattern = Pattern.Plain }, 18);
        for (var i = 0; i < spokes; i++)
        {
            // Built along x from the origin and turned when added, so it points outward from the
            // shared centre. It bridges core and ring; four spokes stand at 0, 90, 180 and 270
            // degrees.
            var spoke = new Model();
            spoke.Box(1.7f, 0, 0.3f, 1.8f, 0.34f, 0.4f, 0.08f, paint.Dark);
            craft.Add(spoke, 0.4f, 0, 0, MathF.Tau * i / spokes);
        }

        craft.AddPair(Parts.Fin(paint, new(-1.6f, 1f), new(-4f, 2.6f), new(-2.9f, 2.8f), new(-0.4f, 2.2f), 0.2f), 0, 0);
        craft.AddPair(Parts.Engine(paint, 0.42f, 1.4f), -3.3f, 0.7f, 0.5f);
        return craft;
    }

    /// <summary>A stub with two long guns.</summary>
    private static Model Gunboat(Livery paint, int variant)
    {
        var craft = new Model();
        craft.Prism(Outline.Mirrored(new(-3.2f, 0.9f), new(-2.4f, 1.4f), new(1.2f, 1.3f), new(2.8f, 0.6f)), 0, 1.1f, 0.3f, paint.Hull);
        craft.Prism(Outline.Mirrored(new(-0.2f, 0.5f), new(0.6f, 0.7f), new(1.9f, 0.4f)), 1, 1.5f, 0.2f, paint.Glass);
        var side = new Model();
        // The barrel ends at 3.6 for even variants and 4.1 for odd ones, so only two lengths
        // exist. Its rear end is hidden in the box added next.
        side.Bar(new(-0.8f, 1.9f, 0.6f), new(3.6f + (variant % 2 * 0.5f), 1.9f, 0.6f), 0.26f, 0.18f, paint.Dark, 10);
        side.Box(-0.8f, 1.9f, 0.1f, 2.2f, 0.9f, 0.9f, 0.2f, paint.Trim);
        side.Add(Parts.Fin(paint, new(-3f, 1.2f), new(-4f, 2.7f), new(-2.8f, 2.6f), new(-1.6f, 1.2f), 0.3f), 0, 0);
        side.Add(Parts.Engine(paint, 0.55f, 1.3f), -3.8f, 0.7f, 0.5f);
        craft.AddPair(side, 0, 0);
        return craft;
    }
}
