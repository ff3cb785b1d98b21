/*
 * Builds machines, medals and relics out of solids added to the caller's model, mostly as a stack
 * along z in which a part starts a little below the top of the one beneath it. Parts that repeat
 * around a centre are built once along +x in a model of their own and then turned into place. The
 * accent colours the field, gem or light, while metal parts keep fixed finishes. The methods hold
 * no state; Core alone also needs a shape number, which it passes on to CoreShard.
 */
using System.Numerics;
using SkiaSharp;
using Voidrim.Art.Solids;
using static Voidrim.Art.Items.Treasures;

namespace Voidrim.Art.Items;

/// <summary>Machines, parts and tokens of honour.</summary>
internal static class Devices
{
    /// <summary>Sends a city or a fleet to another place.</summary>
    public static void Beacon(Model model, SKColor accent)
    {
        model.Prism(Outline.Polygon(0, 0, 3.2f, 6), 0, 0.8f, 0.2f, Steel);
        model.Cylinder(0, 0, 0.7f, 1.9f, 0.5f, Dark, 24, 0.1f);
        model.Ring(0, 0, 1.2f, 1.6f, 0.16f, Finish.Light(accent, 1), 32);
        for (var i = 0; i < 3; i++)
        {
            var arm = new Model();
            // The foot is at z = 0.6, inside the base that ends at 0.8; the next bar starts from
            // the same elbow and size, so the arm bends without a step.
            arm.Bar(new(2.5f, 0, 0.6f), new(2.9f, 0, 2.6f), 0.34f, 0.24f, Gold, 10);
            arm.Bar(new(2.9f, 0, 2.6f), new(1.9f, 0, 4.2f), 0.24f, 0.12f, Gold, 10);
            model.Add(arm, 0, 0, 0, MathF.Tau * i / 3);
        }

        // Pointed at both ends, from z = 1.8 to 5.4. The lower point is above the ring at 1.2, so
        // the crystal hovers between the arms.
        model.Lathe(0, 0, 1.8f, [new(0, 0), new(1.05f, 1.5f), new(0, 3.6f)], 6,
            new Finish(accent) { Gloss = 1.7f, Glow = accent.Rgb() * 0.5f }, false);
    }

    public static void Probe(Model model, SKColor accent)
    {
        // An eighth of pi is half the 45 degrees between two corners. The upper octagon has the
        // same turn, which keeps the edges of both parallel.
        model.Prism(Outline.Polygon(0, 0, 1.5f, 8, MathF.PI / 8), 0, 2.4f, 0.3f, Gold);
        model.Prism(Outline.Polygon(0, 0, 1.1f, 8, MathF.PI / 8), 2.3f, 3, 0.2f, Steel);
        var panel = new Finish(accent.Darker(0.3f)) { Gloss = 1.3f }.Plated(0.42f);
        foreach (var side in (int[])[-1, 1])
        {
            model.Bar(new(0, side * 1.2f, 1.4f), new(0, side * 2, 1.4f), 0.16f, 0.16f, Steel, 8);
            // Centred at 3.1 and 2.2 wide, the panel starts at 2, just where its rod ends. Change
            // one and the other must follow.
            model.Box(0, side * 3.1f, 1.3f, 2.6f, 2.2f, 0.16f, 0.03f, panel);
            model.Box(0, side * 3.1f, 1.28f, 2.9f, 0.14f, 0.26f, 0, Steel);
        }

        var dish = new Model();
        dish.Lathe(0, 0, 0, [new(0, 0), new(0.9f, 0.2f), new(1.6f, 0.8f)], 24, new Finish(0xE4ECF4) { Gloss = 0.8f });
        dish.Bar(Vector3.Zero, new(0, 0, 1.4f), 0.1f, 0.06f, Dark, 6);
        dish.Ball(0, 0, 1.45f, 0.22f, Finish.Light(accent, 1), 10);
        // Mast and receiver belong to the dish's model, so one tilt moves them together; the tilt
        // leans towards +x and comes before the lift to the probe's top.
        model.Add(dish, Matrix4x4.CreateRotationY(0.5f) * Matrix4x4.CreateTranslation(0, 0, 3.1f));
    }

    public static void Shield(Model model, SKColor accent)
    {
        // Raw points, with x pointing down the shield: the top edge is near -3.8 and the tip at
        // 3.9. The two halves mirror each other in y.
        Vector2[] shape =
        [
            new(-3.4f, -2.7f), new(-3.8f, 0), new(-3.4f, 2.7f), new(0.4f, 2.6f), new(2.6f, 1.5f), new(3.9f, 0), new(2.6f, -1.5f),
            new(0.4f, -2.6f),
        ];
        model.Prism(shape, 0, 0.9f, 0.25f, Gold);
        // Made from the same outline, so the gold rim keeps its width of 0.5 if the shape is
        // changed.
        model.Prism(Outline.Inset(shape, 0.5f), 0.8f, 1.2f, 0.25f, new Finish(accent) { Gloss = 1.3f });
        model.Prism([new(-3.2f, -0.3f), new(-3.2f, 0.3f), new(3.2f, 0.3f), new(3.2f, -0.3f)], 1, 1.4f, 0.1f, Steel);
        model.Box(-0.8f, 0, 1, 0.6f, 4.2f, 0.4f, 0.1f, Steel);
        // Shares x = -0.8 with the crossbar, which puts the boss on the crossing.
        model.Prism(Outline.Polygon(-0.8f, 0, 0.9f, 6), 1.2f, 1.8f, 0.2f, Finish.Light(accent.Lighter(0.5f), 0.8f));
    }

    public static void Medal(Model model, SKColor accent)
    {
        var ribbon = new Finish(accent) { Gloss = 0.3f };
        model.Prism([new(-4, -1.9f), new(-4, -0.5f), new(-0.4f, 0.8f), new(-0.4f, -0.8f)], 0, 0.2f, 0.04f, ribbon);
        // Crosses the first band and ends on the same lower edge. It lies 0.18 higher and is
        // lighter, so the two can be told apart where they overlap.
        model.Prism([new(-4, 1.9f), new(-0.4f, 0.8f), new(-0.4f, -0.8f), new(-4, 0.5f)], 0.18f, 0.36f, 0.04f,
            ribbon with { Colour = accent.Lighter(0.2f).Rgb() });
        // The stars' up of -1.4 and the disc's x of 1.4 are the same centre, as up is -x.
        model.Prism(Relief.Star(5, 2.9f, 1.9f, 0, -1.4f), 0, 0.7f, 0.15f, Steel);
        model.Cylinder(1.4f, 0, 0.3f, 2, 0.7f, Gold, 32, 0.15f);
        model.Prism(Relief.Star(5, 1.3f, 0.6f, 0, -1.4f), 0.95f, 1.3f, 0.15f, Finish.Light(accent.Lighter(0.3f), 0.4f));
    }

    /// <summary>A large coin whose field has the accent's colour: money that only one place takes.</summary>
    public static void Token(Model model, SKColor accent)
    {
        model.Prism(Outline.Polygon(0, 0, 3.6f, 12, 0.26f), 0, 1, 0.22f, Gold);
        // Rises 0.05 above the coin's face; the ring has the same radius of 2.8 and hides the edge
        // of the field.
        model.Cylinder(0, 0, 0.95f, 2.8f, 0.1f, new Finish(accent) { Gloss = 1 }, 36);
        model.Ring(0, 0, 1, 2.8f, 0.14f, Gold, 40);
        model.Prism(Relief.Star(5, 2, 0.85f), 1, 1.45f, 0.16f, Gold);
    }

    public static void Gear(Model model, SKColor accent)
    {
        const int Teeth = 10;
        for (var i = 0; i < Teeth; i++)
        {
            var tooth = new Model();
            // Spans 2.4 to 3.7 from the centre, so 0.4 of the tooth is hidden in the disc of
            // radius 2.8 and no gap shows at its root.
            tooth.Box(3.05f, 0, 0, 1.3f, 1, 1.2f, 0.15f, Steel);
            model.Add(tooth, 0, 0, 0, MathF.Tau * i / Teeth);
        }

        model.Cylinder(0, 0, 0, 2.8f, 1.3f, Steel, 36, 0.15f);
        model.Cylinder(0, 0, 1.25f, 2.1f, 0.12f, Dark, 32);
        model.Ring(0, 0, 1.35f, 1.5f, 0.2f, Finish.Light(accent, 0.8f), 32);
        model.Prism(Outline.Polygon(0, 0, 0.95f, 6), 1.3f, 2, 0.15f, new Finish(accent) { Gloss = 1.2f });
    }

    public static void Alloy(Model model, SKColor accent)
    {
        for (var i = 0; i < 3; i++)
        {
            var x = (i - 1) * 0.55f;
            // Each plate is shifted, smaller and turned a little further than the last. For i = 2
            // the centre is (0.55, -0.55), the radius 2.8, the turn 0.4 and the height 2.1 to
            // 2.85. Steps of 1.05 leave gaps of 0.3.
            model.Prism(Outline.Polygon(x, -x, 3.3f - (i * 0.25f), 6, 0.2f * i), i * 1.05f, (i * 1.05f) + 0.75f, 0.15f,
                i == 2 ? new Finish(accent) { Gloss = 1.2f } : Steel);
        }

        // Repeats the centre and turn of the top plate by hand, so a change to the loop's numbers
        // must be made here too.
        model.Prism(Outline.Polygon(0.55f, -0.55f, 1.3f, 6, 0.4f), 2.8f, 3.05f, 0.06f, Finish.Light(accent.Lighter(0.5f), 0.7f));
    }

    /// <summary>What the core of this shape breaks into, whole and bright between claws.</summary>
    public static void Core(Model model, SKColor accent, int shape)
    {
        model.Prism(Outline.Polygon(0, 0, 2.9f, 8, MathF.PI / 8), 0, 0.9f, 0.2f, Dark);
        model.Cylinder(0, 0, 0.8f, 2.1f, 0.5f, Steel, 28, 0.1f);
        foreach (var side in (int[])[-1, 1])
        {
            model.Bar(new(0, side * 1.9f, 0.9f), new(0, side * 3.4f, 2.9f), 0.42f, 0.34f, Steel, 10);
            model.Bar(new(0, side * 3.4f, 2.9f), new(0, side * 2.6f, 5.6f), 0.34f, 0.1f, Gold, 10);
        }

        var heart = new Model();
        CoreShard.Build(heart, accent, shape);
        // Shrinks the shard, stands it upright, then moves it; an earlier move would be scaled and
        // turned as well. A thickness of 1.2 becomes about 0.7, so x = -0.3 roughly centres it
        // between the claws.
        model.Add(heart,
            Matrix4x4.CreateScale(0.58f) * Matrix4x4.CreateRotationY(MathF.PI / 2) * Matrix4x4.CreateTranslation(-0.3f, 0, 4));
    }

    public static void Relic(Model model, SKColor accent)
    {
        var stone = new Finish(0x5A6472) { Gloss = 0.3f }.Plated(0.7f);
        model.Prism(Outline.Rectangle(0, 0, 5.4f, 5.4f), 0, 0.8f, 0.2f, stone);
        model.Prism(Outline.Rectangle(0, 0, 4, 4), 0.7f, 1.4f, 0.2f, stone);
        var gem = new Finish(accent) { Gloss = 1.8f, Glow = accent.Rgb() * 0.4f };
        model.Lathe(0, 0, 1.9f, [new(0, 0), new(1.8f, 2), new(0, 4)], 4, gem, false);
        model.Ring(0, 0, 3.9f, 2.4f, 0.13f, Gold, 40);
        // Uses a square's corners as places for the posts: at 2.2 from the middle with a half
        // width of 0.35 they reach 2.55, inside the base's 2.7.
        foreach (var corner in Outline.Rectangle(0, 0, 4.4f, 4.4f))
        {
            model.Box(corner.X, corner.Y, 0.7f, 0.7f, 0.7f, 1.3f, 0.15f, Gold);
        }
    }

    public static void Cube(Model model, SKColor accent)
    {
        // Larger than the box's half width of 1.95, so the bars stand out from its faces. Four
        // uprights here and eight level bars below make the twelve edges.
        const float Half = 2.1f;
        model.Box(0, 0, 0.3f, 3.9f, 3.9f, 3.9f, 0, new Finish(accent) { Gloss = 1.5f, Glow = accent.Rgb() * 0.4f });
        foreach (var x in (float[])[-Half, Half])
        {
            foreach (var y in (float[])[-Half, Half])
            {
                model.Bar(new(x, y, 0.2f), new(x, y, 4.4f), 0.3f, 0.3f, Gold, 8);
            }
        }

        foreach (var z in (float[])[0.2f, 4.4f])
        {
            foreach (var side in (float[])[-Half, Half])
            {
                model.Bar(new(-Half, side, z), new(Half, side, z), 0.3f, 0.3f, Gold, 8);
                model.Bar(new(side, -Half, z), new(side, Half, z), 0.3f, 0.3f, Gold, 8);
            }
        }

        foreach (var side in (int[])[-1, 1])
        {
            var loop = new Model();
            loop.Ring(0, 0, 0, 1.05f, 0.38f, Gold, 24);
            // The loop is stood up first and then turned about the vertical. Both loops get the
            // same turn but opposite places, roughly along that turned line, so they read as one
            // bow tied at the ball.
            model.Add(loop,
                Matrix4x4.CreateRotationY(MathF.PI / 2) * Matrix4x4.CreateRotationZ(MathF.PI / 6)
                    * Matrix4x4.CreateTranslation(-side * 0.6f, side * 1.15f, 5.6f));
        }

        model.Ball(0, 0, 4.8f, 0.6f, Gold, 14);
    }
}
