/*
 * Builds small goods and signal pictures out of solids added to the caller's model; the methods
 * share no state and can be called in any order. Two layouts occur. Standing objects use z as
 * height and have their details on the +x side, while flat pictures such as the letter, the arrow
 * and the cap lie in x and y and stack their layers along z. In the flat ones, Shape, Even, Star
 * and At take right and up, but Ring and Cylinder take x and y, where up is -x. Neighbouring parts
 * mostly overlap a little, which hides the joins.
 */
using System.Numerics;
using SkiaSharp;
using Voidrim.Art.Solids;
using static Voidrim.Art.Items.Relief;
using static Voidrim.Art.Items.Treasures;

namespace Voidrim.Art.Items;

/// <summary>Trade goods, and signals for fleets and cities.</summary>
internal static class Curios
{
    /// <summary>A bowl with a heap of something pale, and a scoop.</summary>
    public static void Salt(Model model, SKColor accent)
    {
        model.Lathe(0, 0, 0, [new(1.5f, 0), new(1.7f, 0.5f), new(3.2f, 1.4f), new(3.8f, 3), new(3.4f, 3)], 32, Painted(accent));
        // The heap begins at z = 2.6, below the bowl's rim at 3, and with a radius just inside the
        // wall, so no gap opens between them.
        model.Lathe(0, 0, 2.6f, [new(3.5f, 0), new(2, 1.5f), new(0.7f, 2.6f), new(0, 2.7f)], 24, new Finish(0xF4F8FF) { Gloss = 0.9f });
        foreach (var (x, y, z) in ((float, float, float)[])[(1.6f, -1, 3.7f), (1.8f, 0.8f, 3.5f), (0.9f, 0, 4.6f)])
        {
            model.Box(x, y, z, 0.7f, 0.7f, 0.7f, 0.1f, new Finish(0xC8E4FF) { Gloss = 1.4f });
        }

        model.Bar(new(0, 1.4f, 3.6f), new(0, 4, 6.2f), 0.28f, 0.28f, Gold, 10);
    }

    /// <summary>
    /// The pot's body is turned around z, with the spout towards -y and the handle towards +y.
    /// Spout and handle both begin inside the body, so their ends need no fitting to its curve.
    /// </summary>
    public static void Teapot(Model model, SKColor accent)
    {
        var clay = new Finish(accent) { Gloss = 1 };
        model.Lathe(0, 0, 0, [new(1.4f, 0), new(2.5f, 0.9f), new(2.7f, 2.3f), new(2, 3.6f), new(1.2f, 4)], 32, clay);
        model.Dome(0, 0, 3.9f, 1.4f, 0.8f, new Finish(accent.Lighter(0.25f)) { Gloss = 1 });
        model.Ball(0, 0, 5, 0.42f, Gold, 12);
        model.Bar(new(0, -2.1f, 1.4f), new(0, -3.4f, 2.6f), 0.75f, 0.5f, clay, 14);
        // Takes over the end point and the size 0.5 of the bar before it, so the spout bends
        // without a step; its tip reaches z = 4, level with the body's rim.
        model.Bar(new(0, -3.4f, 2.6f), new(0, -4.1f, 4), 0.5f, 0.4f, clay, 14);
        var handle = new Model();
        handle.Ring(0, 0, 0, 1.3f, 0.3f, Gold, 24);
        // A ring is made lying flat, so a quarter turn about y stands it up. Its centre at 2.9 is
        // near the body's widest radius of 2.7, which buries the inner half and leaves a handle.
        model.Add(handle, Matrix4x4.CreateRotationY(MathF.PI / 2) * Matrix4x4.CreateTranslation(0, 2.9f, 2.3f));
    }

    /// <summary>A lamp that hangs from a ring.</summary>
    public static void Lamp(Model model, SKColor accent)
    {
        model.Cylinder(0, 0, 0, 2.3f, 1.2f, Painted(accent), 28, 0.25f);
        model.Lathe(0, 0, 1.2f, [new(1.3f, 0), new(1.8f, 1.4f), new(1.3f, 3)], 24, Glowing(new(0xFFFFC040), 0.9f));
        model.Lathe(0, 0, 4.1f, [new(2.1f, 0), new(0.8f, 1.2f), new(0.5f, 1.7f)], 24, Painted(accent));
        foreach (var side in (float[])[-1.95f, 1.95f])
        {
            model.Bar(new(0, side, 0.8f), new(0, side, 4.3f), 0.2f, 0.2f, Gold, 8);
        }

        var ring = new Model();
        ring.Ring(0, 0, 0, 0.9f, 0.2f, Gold, 20);
        // The ring's centre at 6.6 less its radius of 0.9 is 5.7, just under the roof's top at
        // 5.8, so it looks fastened and does not float.
        model.Add(ring, Matrix4x4.CreateRotationY(MathF.PI / 2) * Matrix4x4.CreateTranslation(0, 0, 6.6f));
    }

    /// <summary>A rocket on wheels, to pull along.</summary>
    public static void Toy(Model model, SKColor accent)
    {
        model.Bar(new(0, 2.6f, 2.6f), new(0, -1.8f, 2.6f), 1.5f, 1.5f, Painted(accent), 20);
        model.Bar(new(0, -1.8f, 2.6f), new(0, -4.2f, 2.6f), 1.5f, 0.2f, new Finish(0xF0B838) { Gloss = 0.8f }, 20);
        model.Box(0, 2.4f, 3.6f, 0.5f, 2, 2.2f, 0.1f, new Finish(0xC83A48) { Gloss = 0.8f });
        // Its centre is 1.3 from the hull's axis, inside the radius of 1.5, so only 0.45 of the
        // window bulges out.
        model.Ball(1.2f, -0.5f, 3.1f, 0.65f, Glowing(new(0xFF7AD8FF)), 14);
        foreach (var along in (float[])[-1.5f, 1.9f])
        {
            // Wheels are made for the +x side only. The hubs start at 1.6, inside the wheel, and
            // end 0.15 in front of it.
            model.Bar(new(1, along, 0.9f), new(1.7f, along, 0.9f), 1.1f, 1.1f, new Finish(0xC83A48) { Gloss = 0.8f }, 20);
            model.Bar(new(1.6f, along, 0.9f), new(1.85f, along, 0.9f), 0.4f, 0.4f, Gold, 12);
        }
    }

    /// <summary>A mouse with a key in its back.</summary>
    public static void Mouse(Model model, SKColor accent)
    {
        var tin = new Finish(accent) { Gloss = 1.2f };
        model.Dome(0, 0.4f, 0.6f, 2.4f, 3, tin, 28);
        model.Bar(new(0, -1, 1.4f), new(0, -3.6f, 1), 1.5f, 0.25f, tin, 20);
        model.Ball(0, -3.8f, 1, 0.35f, new Finish(0xC83A48), 10);
        model.Ball(0.9f, -1.7f, 3, 0.95f, Gold, 14);
        model.Ball(0.9f, -2.2f, 1.8f, 0.25f, Dark, 8);
        // The shaft starts at 3.4, inside the back, and carries the two loops of the key at its
        // top.
        model.Bar(new(0, 0.8f, 3.4f), new(0, 0.8f, 4.6f), 0.2f, 0.2f, Steel, 8);
        foreach (var side in (float[])[-0.75f, 0.75f])
        {
            var wing = new Model();
            wing.Ring(0, 0, 0, 0.62f, 0.2f, Gold, 16);
            // The loops are 0.75 to either side of the shaft. Radius and thickness add up to 0.82,
            // so they meet in the middle.
            model.Add(wing, Matrix4x4.CreateRotationY(MathF.PI / 2) * Matrix4x4.CreateTranslation(0, 0.8f + side, 5.2f));
        }

        model.Bar(new(0, 2.6f, 0.8f), new(0, 3.6f, 1), 0.2f, 0.16f, Dark, 8);
        model.Bar(new(0, 3.6f, 1), new(0, 4.2f, 2.6f), 0.16f, 0.1f, Dark, 8);
    }

    /// <summary>An envelope, open at the top, with a seal.</summary>
    public static void Letter(Model model, SKColor accent)
    {
        // The layers rise from back to front: back 0 to 0.3, sheet to 0.5, front 0.4 to 0.8, seal
        // from 0.75. The back is darker than the front, to set the two apart.
        model.Prism(
            Shape((-4, 1), (0, 4), (4, 1), (4, -3.4f), (-4, -3.4f)), 0, 0.3f, 0.05f, Parchment with { Colour = Tint.Rgb(0xB89A60) });
        model.Prism(Shape((-2.9f, 2.9f), (2.9f, 2.9f), (2.9f, -1), (-2.9f, -1)), 0.3f, 0.5f, 0.02f, Glowing(new(0xFFB080FF), 0.35f));
        // The notch down to (0, -1.6) leaves the glowing sheet in view; the sheet's own lower edge
        // at -1 is hidden at the sides only.
        model.Prism(Shape((-4, 1), (0, -1.6f), (4, 1), (4, -3.4f), (-4, -3.4f)), 0.4f, 0.8f, 0.06f, Parchment);
        // Here x = 1.7 means 1.7 down, the same centre that the star below writes as up -1.7.
        // Change both to move the seal.
        model.Cylinder(1.7f, 0, 0.75f, 1.2f, 0.4f, new Finish(accent) { Gloss = 1.1f }, 14, 0.15f);
        model.Prism(Relief.Star(4, 0.85f, 0.25f, 0, -1.7f), 1.1f, 1.3f, 0.03f, Gold);
    }

    /// <summary>A jar in which a star burns.</summary>
    public static void Jar(Model model, SKColor accent)
    {
        var glass = new Finish(accent) { Gloss = 1.6f };
        model.Cylinder(0, 0, 0, 2.5f, 0.7f, glass, 28, 0.1f);
        model.Lathe(0, 0, 4.2f, [new(2.5f, 0), new(1.9f, 1), new(1.5f, 1.2f)], 28, glass);
        model.Cylinder(0, 0, 5.3f, 1.7f, 1.1f, Wood, 24, 0.2f);
        // Six thin struts stand for the jar's wall, so the star inside stays visible between them.
        // They reach into the base and the shoulder, which have a radius of 2.5 against the
        // struts' 2.4.
        for (var i = 0; i < 6; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / 6);
            model.Bar(new(cos * 2.4f, sin * 2.4f, 0.5f), new(cos * 2.4f, sin * 2.4f, 4.4f), 0.16f, 0.16f, glass, 6);
        }

        var star = new Model();
        // Runs from -0.3 to 0.3, so the tilt turns the star about its own middle.
        star.Prism(Relief.Star(4, 2.1f, 0.6f), -0.3f, 0.3f, 0.15f, Finish.Light(new(0xFFFFF0A0), 1));
        model.Add(star, Matrix4x4.CreateRotationY(1.3f) * Matrix4x4.CreateTranslation(0, 0, 2.6f));
    }

    /// <summary>
    /// The cube spans z 0.2 to 4.6, so its centre is at 2.4, and the pips and the orbit are placed
    /// from that. Only three faces get pips: five on top, three towards +x and two towards +y.
    /// </summary>
    public static void Die(Model model, SKColor accent)
    {
        model.Box(0, 0, 0.2f, 4.4f, 4.4f, 4.4f, 0.35f, Painted(accent));
        var pip = new Finish(0xF8FCFF) { Gloss = 0.5f };
        foreach (var (a, b) in ((float, float)[])[(-1.2f, -1.2f), (1.2f, 1.2f), (0, 0), (-1.2f, 1.2f), (1.2f, -1.2f)])
        {
            // Starts 0.02 under the top face and ends 0.06 above it, so the pip is seen without
            // sharing the face's plane.
            model.Cylinder(a, b, 4.58f, 0.48f, 0.08f, pip, 14);
        }

        foreach (var a in (float[])[-1.1f, 0, 1.1f])
        {
            // Taking a away from the height sets the pips on a diagonal: -1.1 gives z = 3.5 and
            // 1.1 gives 1.3.
            model.Bar(new(2.15f, a, 2.4f - a), new(2.28f, a, 2.4f - a), 0.45f, 0.45f, pip, 14);
        }

        foreach (var a in (float[])[-1, 1])
        {
            model.Bar(new(a, 2.15f, 2.4f + a), new(a, 2.28f, 2.4f + a), 0.45f, 0.45f, pip, 14);
        }

        var orbit = new Model();
        orbit.Ring(0, 0, 0, 4.1f, 0.22f, Finish.Light(new(0xFF7AD8FF), 1), 48);
        // The cube's corners are 2.2 * sqrt(3), about 3.81, from the centre. The ring's 4.1 less
        // its thickness of 0.22 is 3.88, so it clears them at any tilt.
        model.Add(orbit, Matrix4x4.CreateRotationX(0.45f) * Matrix4x4.CreateTranslation(0, 0, 2.4f));
    }

    /// <summary>Calls from far away.</summary>
    public static void Horn(Model model, SKColor accent)
    {
        model.Bar(At(-2.6f, -1.1f, 1.8f), At(1.6f, 0.9f, 1.8f), 0.8f, 1.9f, Painted(accent), 28);
        // Begins slightly inside the body and at the body's end size of 1.9, so the bell carries
        // the flare on.
        model.Bar(At(1.5f, 0.85f, 1.8f), At(2.2f, 1.2f, 1.8f), 1.9f, 2.5f, Gold, 28, Dark);
        model.Bar(At(-2.6f, -1.1f, 1.8f), At(-3.4f, -1.5f, 1.8f), 0.95f, 0.95f, Dark, 20);
        model.Bar(At(-1.4f, -1, 1.8f), At(-0.7f, -3.4f, 1.8f), 0.5f, 0.5f, Dark, 12);
        foreach (var (right, up) in ((float, float)[])[(3.4f, 3.5f), (4.1f, 1.9f), (1.9f, 4.1f)])
        {
            model.Bar(
                At(right - 0.5f, up - 0.4f, 1.8f), At(right + 0.1f, up + 0.1f, 1.8f), 0.28f, 0.28f, Finish.Light(new(0xFFFFD858), 1), 8);
        }
    }

    /// <summary>Turns round and comes home.</summary>
    public static void Recall(Model model, SKColor accent)
    {
        var arrow = Glowing(accent);
        var bend = new Model();
        bend.Prism(Outline.Arc(1.2f, 2.9f, -MathF.PI / 2, MathF.PI / 2), 0, 1, 0.25f, arrow);
        // Half a turn brings the bend's open side to face down. Its right end then covers 0.2 +
        // 1.2 = 1.4 to 0.2 + 2.9 = 3.1, the width of the straight leg below, which overlaps it by
        // 0.1.
        model.Add(bend, -0.9f, 0.2f, 0, MathF.PI);
        model.Prism(Shape((1.4f, 1), (3.1f, 1), (3.1f, -3.8f), (1.4f, -3.8f)), 0, 1, 0.25f, arrow);
        model.Prism(Shape((-0.1f, 1), (-1.8f, 1), (-1.8f, -0.5f), (-3.7f, -0.5f), (-0.9f, -3.8f), (1.7f, -0.5f), (-0.1f, -0.5f)), 0, 1,
            0.25f, arrow);
    }

    /// <summary>A cabin's door, ajar.</summary>
    public static void Door(Model model, SKColor accent)
    {
        model.Prism(Outline.Chamfered(0, 0, 8, 5.6f, 0.8f), 0, 0.6f, 0.15f, Steel);
        // Smaller than the frame and sunk 0.05 into it, so a steel border stays visible all round.
        model.Prism(Outline.Chamfered(0.2f, 0, 7, 4.4f, 0.6f), 0.55f, 1, 0.15f, Painted(accent));
        model.Ring(-1.7f, 0, 1.1f, 1.1f, 0.25f, Gold, 28);
        model.Cylinder(-1.7f, 0, 1, 1, 0.1f, Finish.Light(new(0xFFFFD070), 0.9f), 24);
        model.Bar(At(1.4f, -0.6f, 1.4f), At(1.4f, -1.8f, 1.4f), 0.28f, 0.28f, Gold, 10);
    }

    /// <summary>A captain's cap.</summary>
    public static void Cap(Model model, SKColor accent)
    {
        var cloth = new Finish(accent) { Gloss = 0.4f };
        // Crown, band and peak overlap in the picture, and the band's top at 1.5 is the highest of
        // the three, so it covers both seams.
        model.Prism(Even((0, 3), (2.6f, 2.5f), (4.2f, 1), (2.8f, -0.7f), (0, -0.9f)), 0, 1.2f, 0.4f, cloth);
        model.Prism(Even((0, -0.6f), (2.7f, -0.4f), (2.7f, -1.6f), (0, -1.9f)), 0.3f, 1.5f, 0.15f, Gold);
        model.Prism(Even((0, -1.7f), (2.7f, -1.4f), (2.3f, -2.8f), (0, -3.6f)), 0.2f, 1.1f, 0.25f, Dark with { Gloss = 1.2f });
        model.Prism(Relief.Star(5, 1.3f, 0.6f, 0, 0.9f), 1.1f, 1.6f, 0.1f, Gold);
    }
}
