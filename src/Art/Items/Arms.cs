/*
 * Builds solid models of ship fittings from simple bodies and adds them to the model that the
 * caller passes in. Height runs along z, and guns point along positive x. Most builders first lay
 * a shared foot, whose disc ends at height 0.9, and bodies that start at 0.8 sink into it so that
 * no gap shows. The shape number mostly passes through a remainder and so picks one of two or
 * three variants; it should not be negative, as a C# remainder keeps the sign and would lower the
 * counts.
 */
using System.Numerics;
using Voidrim.Art.Ships;
using Voidrim.Art.Solids;

namespace Voidrim.Art.Items;

/// <summary>What ships are fitted with, built of the same parts as the ships and painted in the colour of its rank.</summary>
internal static class Arms
{
    public static void Cannon(Model model, Livery paint, int shape)
    {
        Foot(model, paint);
        model.Add(Parts.Turret(paint, 3.3f, 1 + (shape % 3)), -1.4f, 0, 0.7f);
    }

    public static void Gatling(Model model, Livery paint, int shape)
    {
        Foot(model, paint);
        model.Box(-0.8f, 0, 0.8f, 3, 2.6f, 2, 0.4f, paint.Hull);
        model.Bar(new(0.4f, 0, 2), new(1.2f, 0, 2), 1, 1, paint.Trim, 20);
        var barrels = 5 + (shape % 3);
        for (var i = 0; i < barrels; i++)
        {
            // Spreads 5 to 7 barrels evenly on a circle of radius 0.62 around the axis at height
            // 2.
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / barrels);
            model.Bar(new(1, cos * 0.62f, 2 + (sin * 0.62f)), new(4.2f, cos * 0.62f, 2 + (sin * 0.62f)), 0.22f, 0.2f, paint.Dark, 8);
        }

        // A barrel reaches 0.62 + 0.22 = 0.84 from the axis, so a collar of 0.95 encloses them
        // all.
        model.Bar(new(3.3f, 0, 2), new(3.7f, 0, 2), 0.95f, 0.95f, paint.Hull, 20);
        model.Box(-1, 0, 2.8f, 1.4f, 0.9f, 0.3f, 0.06f, paint.Trim);
    }

    public static void Missiles(Model model, Livery paint, int shape)
    {
        Foot(model, paint);
        var rack = new Model();
        rack.Box(0, 0, 0, 4.6f, 4, 2.6f, 0.25f, paint.Hull);
        rack.Box(0, 0, 2.4f, 3, 1, 0.4f, 0.08f, paint.Trim);
        var columns = 2 + (shape % 2);
        for (var column = 0; column < columns; column++)
        {
            for (var row = 0; row < 2; row++)
            {
                // Centres the columns on y 0: two stand at -0.85 and 0.85, three at -1.13, 0 and
                // 1.13. Both this spacing and the 1.15 between rows exceed the width of a tube,
                // 1.0, so tubes stay apart.
                float y = (column - ((columns - 1) / 2f)) * 3.4f / columns, z = 0.75f + (row * 1.15f);
                rack.Bar(new(2, y, z), new(2.5f, y, z), 0.5f, 0.5f, paint.Dark, 14);
                rack.Bar(new(2.2f, y, z), new(3.4f, y, z), 0.36f, 0.04f, paint.Trim with { Pattern = Pattern.Plain }, 12);
            }
        }

        // The rack is built level and tilted as a whole. Rotation comes first, so it turns about
        // the rack's own origin; the negative angle raises the end with the missiles.
        model.Add(rack, Matrix4x4.CreateRotationY(-0.3f) * Matrix4x4.CreateTranslation(-0.2f, 0, 1));
    }

    public static void Laser(Model model, Livery paint, int shape)
    {
        Foot(model, paint);
        model.Box(-1.4f, 0, 0.8f, 2.6f, 2.4f, 2.2f, 0.4f, paint.Hull);
        model.Bar(new(-0.6f, 0, 2), new(3.2f, 0, 2), 0.9f, 0.5f, paint.Second, 18);
        for (var i = 0; i < 3 + (shape % 2); i++)
        {
            // The rings shrink from 1.15 by 0.12 each to follow the tapering barrel, yet stay
            // wider than it.
            model.Bar(
                new(0.4f + (i * 0.8f), 0, 2), new(0.65f + (i * 0.8f), 0, 2), 1.15f - (i * 0.12f), 1.15f - (i * 0.12f), paint.Trim, 20);
        }

        model.Ball(3.5f, 0, 2, 0.62f, paint.Lamp, 16);
    }

    public static void Rail(Model model, Livery paint, int shape)
    {
        Foot(model, paint);
        model.Box(-1.8f, 0, 0.8f, 2.6f, 2.8f, 2, 0.4f, paint.Hull);
        foreach (var side in (int[])[-1, 1])
        {
            model.Box(1.3f, side * 0.75f, 1.2f, 5.8f, 0.6f, 1.1f, 0.15f, paint.Second);
            model.Box(3.4f, side * 0.75f, 1.1f, 1.2f, 0.75f, 1.3f, 0.1f, paint.Trim);
        }

        for (var i = 0; i < 4 + (shape % 2); i++)
        {
            // A width of 0.9 just fills the gap between the rails, whose inner faces lie at y
            // -0.45 and 0.45.
            model.Box(-0.2f + (i * 0.9f), 0, 1.6f, 0.3f, 0.9f, 0.2f, 0, paint.Lamp);
        }
    }

    public static void Armour(Model model, Livery paint, int shape)
    {
        var layers = 2 + (shape % 3);
        for (var i = 0; i < layers; i++)
        {
            // Steps the plates sideways around the middle: three layers shift by -0.8, 0 and 0.8.
            // Each is 0.7 thick at a pitch of 0.95, which leaves a gap of 0.25.
            var shift = (i - ((layers - 1) / 2f)) * 0.8f;
            model.Prism(Outline.Chamfered(shift, -shift * 0.5f, 5, 5.6f, 1.2f), i * 0.95f, (i * 0.95f) + 0.7f, 0.16f,
                i == layers - 1 ? paint.Hull : paint.Second);
        }

        // Repeats the shift of the last plate and starts 0.05 below its upper face, so the badge
        // sits centred on it without a gap.
        float top = ((layers - 1) * 0.95f) + 0.65f, at = (layers - 1) * 0.4f;
        model.Prism(Outline.Chamfered(at, -at * 0.5f, 2.8f, 3.2f, 0.7f), top, top + 0.3f, 0.08f, paint.Trim);
    }

    public static void Thruster(Model model, Livery paint, int shape)
    {
        var engine = Parts.Engine(paint, 2 + (shape % 3 * 0.12f), 5.4f);
        model.Add(engine, Matrix4x4.CreateRotationZ(MathF.PI) * Matrix4x4.CreateTranslation(2.6f, 0, 2.2f));
        model.Box(-1.4f, 0, 3.8f, 2.6f, 1, 0.9f, 0.2f, paint.Trim);
    }

    public static void Emitter(Model model, Livery paint, int shape)
    {
        Foot(model, paint);
        model.Ball(0, 0, 2.8f, 1.2f, paint.Lamp, 22);
        var ribs = 4 + (shape % 3);
        for (var i = 0; i < ribs; i++)
        {
            var rib = new Model();
            rib.Bar(new(2.3f, 0, 0.7f), new(2.6f, 0, 2.6f), 0.34f, 0.28f, paint.Hull, 10);
            // Starts where the lower bar ends and with the same 0.28, so the rib bends inwards
            // over the ball without a step.
            rib.Bar(new(2.6f, 0, 2.6f), new(1, 0, 4.6f), 0.28f, 0.14f, paint.Trim, 10);
            model.Add(rib, 0, 0, 0, MathF.Tau * i / ribs);
        }
    }

    public static void Sensor(Model model, Livery paint, int shape)
    {
        Foot(model, paint);
        model.Cylinder(0, 0, 0.8f, 1, 1.4f, paint.Second, 18, 0.2f);
        var dish = new Model();
        dish.Lathe(0, 0, 0, [new(0, 0), new(1.4f, 0.3f), new(2.7f, 1.2f)], 28, paint.Hull);
        dish.Ring(0, 0, 1.2f, 2.7f, 0.14f, paint.Trim, 32);
        dish.Bar(Vector3.Zero, new(0, 0, 2.2f), 0.14f, 0.08f, paint.Dark, 8);
        dish.Ball(0, 0, 2.3f, 0.34f, paint.Lamp, 12);
        // Built facing straight up, then tipped by 0.75 or 0.95 radians towards positive x before
        // it is lifted onto the column.
        model.Add(dish, Matrix4x4.CreateRotationY(0.75f + (shape % 2 * 0.2f)) * Matrix4x4.CreateTranslation(0, 0, 2.6f));
    }

    /// <summary>Small craft that fly from a ship.</summary>
    public static void Wing(Model model, Livery paint, int shape) => model.Add(Craft.Build(paint, shape), 0, 0, 1, 0, 0.85f);

    private static void Foot(Model model, Livery paint)
    {
        model.Prism(Outline.Polygon(-0.6f, 0, 3.1f, 8, MathF.PI / 8), 0, 0.6f, 0.15f, paint.Second);
        model.Cylinder(-0.6f, 0, 0.5f, 2.3f, 0.4f, paint.Dark, 28, 0.1f);
        model.Ring(-0.6f, 0, 0.7f, 2.5f, 0.1f, paint.Lamp, 36);
    }
}
