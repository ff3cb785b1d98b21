/*
 * Builds small goods out of simple solids, one public method to a ware, each adding its parts to
 * the model it is handed and returning nothing. Parts that need a turn are first built in a model
 * of their own around the origin and then added with an angle or a matrix. The accent colours some
 * part of each ware, while the rest keeps fixed finishes. Solids are joined by letting them
 * overlap a little, so a changed size or height usually has to be followed by its neighbours. The
 * methods share no changing state and can be called in any order.
 */
using System.Numerics;
using SkiaSharp;
using Voidrim.Art.Solids;
using static Voidrim.Art.Items.Treasures;

namespace Voidrim.Art.Items;

/// <summary>Tools, papers and keepsakes. Flat ones lie with x towards the viewer and y to the right.</summary>
internal static class Wares
{
    private static readonly Finish Wood = new(0x7A4C2C) { Gloss = 0.3f };

    public static void Tools(Model model, SKColor accent)
    {
        // The jaw is a ring around x -2.8 that spans 5 radians and so stays open by about 1.28,
        // facing away from the handle. The handle starts at x -2, which is 0.8 from the jaw's
        // centre and thus inside its metal (0.65 to 1.5), so it joins without filling the mouth.
        var spanner = new Model();
        spanner.Box(0.8f, 0, 0, 5.6f, 0.95f, 0.5f, 0.12f, Steel);
        spanner.Prism([.. Outline.Arc(0.65f, 1.5f, -2.5f, 2.5f).Select(point => point with { X = point.X - 2.8f })], 0, 0.6f, 0.1f, Steel);
        model.Add(spanner, 0, 0, 0, 0.75f);
        // Laid at about a right angle over the spanner. The grip starts at 0.6, just past the
        // spanner's half width of 0.475, so only the thin shaft crosses it.
        var driver = new Model();
        driver.Bar(new(0.6f, 0, 1), new(3.9f, 0, 1), 0.6f, 0.75f, new Finish(accent) { Gloss = 0.9f }, 8);
        driver.Bar(new(-4, 0, 1), new(0.6f, 0, 1), 0.16f, 0.28f, Steel, 8);
        model.Add(driver, 0, 0, 0, -0.75f);
    }

    public static void Fork(Model model, SKColor accent)
    {
        // The half ring runs from radius 0.6 to 1.25, and the tines, 0.65 wide around y 0.92,
        // cover 0.595 to 1.245, so they carry on from its ends at x 0.
        model.Prism(Outline.Arc(0.6f, 1.25f, -MathF.PI / 2, MathF.PI / 2), 0, 0.7f, 0.12f, Steel);
        model.Box(-2, 0.92f, 0, 4, 0.65f, 0.7f, 0.12f, Steel);
        model.Box(-2, -0.92f, 0, 4, 0.65f, 0.7f, 0.12f, Steel);
        model.Bar(new(1.1f, 0, 0.35f), new(3.6f, 0, 0.35f), 0.36f, 0.36f, Gold);
        model.Ball(3.7f, 0, 0.35f, 0.6f, Gold);
        foreach (var radius in (float[])[2, 2.8f])
        {
            var wave = new Model();
            // The angles 1.1 to 2.05 lie around a quarter turn, so the arc bulges along y,
            // outwards from a tine.
            wave.Prism(Outline.Arc(radius, radius + 0.22f, 1.1f, 2.05f), 0, 0.2f, 0, Finish.Light(accent));
            model.AddPair(wave, -2.2f, 0);
        }
    }

    public static void Crane(Model model, SKColor accent)
    {
        var paint = new Finish(accent) { Gloss = 0.7f };
        model.Box(0, -1.8f, 0, 2.8f, 2.8f, 0.8f, 0.2f, Dark);
        model.Box(0, -1.8f, 0.8f, 1, 1, 4.6f, 0.1f, paint);
        model.Box(0, 0, 5.2f, 0.8f, 7, 0.7f, 0.1f, paint);
        model.Box(0, -3.1f, 4.5f, 1.2f, 1.1f, 1.5f, 0.1f, Dark);
        model.Bar(new(0, -1.8f, 3.2f), new(0, 0.6f, 5.3f), 0.2f, 0.2f, paint);
        // The rope ends at 2.6, inside the load, whose top is at 1.2 + 1.5 = 2.7. Move both
        // together, or the load hangs free.
        model.Bar(new(0, 2.5f, 5.2f), new(0, 2.5f, 2.6f), 0.1f, 0.1f, Steel);
        model.Box(0, 2.5f, 1.2f, 1.8f, 2, 1.5f, 0.12f, new Finish(0xB83A38));
    }

    public static void Bottle(Model model, SKColor accent)
    {
        var glass = new Finish(accent) { Gloss = 1.8f };
        model.Box(0.2f, -0.7f, 0, 2.4f, 4.6f, 0.6f, 0.15f, Wood);
        // With its axis at 2.3 and a radius of 1.8 the glass reaches down to 0.5, sinking 0.1 into
        // the stand. Each later piece starts where the last one ends.
        model.Bar(new(0, -3.6f, 2.3f), new(0, 1.2f, 2.3f), 1.8f, 1.8f, glass, 24);
        model.Bar(new(0, 1.2f, 2.3f), new(0, 2.3f, 2.3f), 1.8f, 0.7f, glass, 24);
        model.Bar(new(0, 2.3f, 2.3f), new(0, 3.3f, 2.3f), 0.7f, 0.7f, glass, 24);
        model.Bar(new(0, 3.3f, 2.3f), new(0, 4, 2.3f), 0.55f, 0.6f, Wood, 16);
        var ship = new Model();
        ship.Prism(Outline.Mirrored(new(-1.5f, 0.3f), new(-1.9f, 1.1f), new(-0.4f, 0.5f), new(1.9f, 0)), 0, 0.3f, 0.06f, Gold);
        // Matrices apply from left to right: the ship is turned to lie along the bottle, tipped
        // 1.2 radians towards the viewer, then moved. It ends 1.76 from the bottle's axis, within
        // the radius of 1.8, in nearly the direction it was tipped, so it lies flat against the
        // glass.
        model.Add(ship,
            Matrix4x4.CreateRotationZ(MathF.PI / 2) * Matrix4x4.CreateRotationY(1.2f) * Matrix4x4.CreateTranslation(1.65f, -1.1f, 2.9f));
    }

    public static void Seed(Model model, SKColor accent)
    {
        model.Ball(0, 0, 2.2f, 2.3f, new Finish(0x2C68B8) { Gloss = 0.9f }, 28);
        // At height 3.2 the ball is about 2.07 wide from its axis, so a dome of 2.08 just covers
        // it there.
        model.Dome(0, 0, 3.2f, 2.08f, 1.42f, new Finish(accent));
        model.Bar(new(0, 0, 4.4f), new(0, 0, 5.9f), 0.2f, 0.14f, new Finish(accent));
        var leaf = new Model();
        leaf.Prism([new(0, 0), new(0.75f, 0.9f), new(0.6f, 1.8f), new(0, 2.6f), new(-0.6f, 1.8f), new(-0.75f, 0.9f)], 0, 0.14f, 0.05f,
            new Finish(accent.Lighter(0.2f)));
        var raised = new Model();
        // The roll around the leaf's own length has to come before the lift of its tip; in the
        // other order the roll would also swing the raised tip sideways.
        raised.Add(leaf, Matrix4x4.CreateRotationY(1) * Matrix4x4.CreateRotationX(0.45f));
        model.AddPair(raised, 0, 0, 5.6f);
    }

    public static void Charter(Model model, SKColor accent)
    {
        model.Box(0, 0, 0, 5.6f, 5, 0.12f, 0, Relief.Parchment);
        foreach (var x in (float[])[-2.9f, 2.9f])
        {
            model.Bar(new(x, -2.6f, 0.5f), new(x, 2.6f, 0.5f), 0.55f, 0.55f, Relief.Parchment, 16);
            model.Bar(new(x, -3.2f, 0.5f), new(x, 3.2f, 0.5f), 0.28f, 0.28f, Gold);
        }

        // Three lines end at x 0.32, just short of the seal, which begins at 0.4. A fourth would
        // run under it.
        Writing(model, 0.12f, 3);
        model.Cylinder(1.3f, 1.1f, 0.1f, 0.9f, 0.35f, new Finish(accent) { Gloss = 1 }, 12, 0.12f);
    }

    public static void Cup(Model model, SKColor accent)
    {
        var clay = new Finish(accent) { Gloss = 0.6f };
        model.Cylinder(0, 0, 0, 3.4f, 0.35f, clay, 32, 0.15f);
        model.Lathe(0, 0, 0.3f, [new(1.2f, 0), new(2.2f, 1.2f), new(2.6f, 3.4f), new(2.35f, 3.4f), new(2.2f, 2.7f)], 32, clay);
        // The drink's top is at 3.0, where the inner wall of the cup ends at radius 2.2. Its own
        // 2.25 bites into the wall and leaves no gap.
        model.Cylinder(0, 0, 2.9f, 2.25f, 0.1f, Wood, 32);
        model.Ring(0, 0, 3.7f, 2.5f, 0.14f, Gold);
        var handle = new Model();
        handle.Ring(0, 0, 0, 0.95f, 0.26f, clay, 20);
        model.Add(handle, Matrix4x4.CreateRotationY(MathF.PI / 2) * Matrix4x4.CreateTranslation(0, 2.9f, 2.3f));
    }

    public static void Record(Model model, SKColor accent)
    {
        // Half out of its sleeve.
        const float Out = 1.3f;
        model.Cylinder(0, Out, 0.2f, 2.6f, 0.25f, Dark with { Gloss = 0.05f }, 40, 0.08f);
        foreach (var radius in (float[])[1.5f, 1.9f, 2.3f])
        {
            model.Ring(0, Out, 0.43f, radius, 0.06f, Steel);
        }

        model.Cylinder(0, Out, 0.44f, 1, 0.06f, new Finish(accent), 28);
        // Taller than the disc (0.6 against about 0.5) and reaching to y 1.05, so it swallows the
        // near part of the disc, grooves and label without their poking through.
        model.Box(0, -1.4f, 0, 5.3f, 4.9f, 0.6f, 0.05f, new Finish(accent) { Gloss = 0.4f });
        model.Prism(Relief.Star(4, 1.9f, 0.5f, -1.4f), 0.58f, 0.7f, 0.02f, new Finish(0xF4E8C8));
    }

    private static void Writing(Model model, float z, int lines)
    {
        for (var i = 0; i < lines; i++)
        {
            // Odd lines are 0.8 shorter and moved by 0.4, half of that, so all start at y -1.6 and
            // only their ends differ.
            model.Box(-1.5f + (i * 0.85f), i % 2 * -0.4f, z, 0.24f, 3.2f - (i % 2 * 0.8f), 0.04f, 0, Dark);
        }
    }
}
