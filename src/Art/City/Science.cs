/*
 * Shapes the buildings for research, watching and energy out of simple solids in the caller's
 * model. Round bodies are stacked from the ground up, and smaller parts are then set around them
 * by angle, their number often following the level. Dish, telescope and claws are built in local
 * models, in a pose that is easy to write down, and brought into place in one step. The methods
 * share no state, so a building can be changed without touching the others.
 */
using System.Numerics;
using Voidrim.Art.Solids;

namespace Voidrim.Art.City;

/// <summary>Buildings that research, watch and power the city.</summary>
internal static class Science
{
    public static void Laboratory(Model b, CityPaint p)
    {
        b.Cylinder(0, 0, 0, 3.1f, 0.9f, p.Wall, 28, 0.2f);
        b.Ring(0, 0, 0.95f, 2.45f, 0.1f, p.Lamp);
        b.Cylinder(0, 0, 0.9f, 2.2f, 0.6f, p.Steel, 28, 0.1f);

        // A glass dome is suggested by its ribs around a glowing core.
        b.Ball(0, 0, 2.5f, 1f, new Finish(p.Accent) { Glow = p.Accent.Rgb() * 0.6f, Gloss = 1.5f }, 20);
        b.Cylinder(0, 0, 1.4f, 0.5f, 0.6f, p.Trim, 12);
        for (var i = 0; i < 8; i++)
        {
            var angle = MathF.Tau * i / 8;
            var last = Rib(angle, 0);
            // A rib is five straight pieces, each starting where the last one ended. Dividing by
            // 5f keeps the fraction; whole numbers would give 0 until the last step.
            for (var step = 1; step <= 5; step++)
            {
                var next = Rib(angle, step / 5f);
                b.Bar(last, next, 0.09f, 0.09f, p.Plain, 6);
                last = next;
            }
        }

        // The eight ribs meet in one point at height 4, and this cap from 3.95 to 4.25 covers the
        // joint.
        b.Cylinder(0, 0, 3.95f, 0.5f, 0.3f, p.Trim, 12, 0.08f);
        b.Mast(0, 0, 4.2f, 0.9f, p);
        for (var i = 0; i < p.Level; i++)
        {
            // The side domes are 1.35 radians apart with the second at 45 degrees, so level 1
            // shows only the one at about -32 degrees.
            var (sin, cos) = MathF.SinCos((MathF.PI / 4) + ((i - 1) * 1.35f));
            b.Cylinder(cos * 3.3f, sin * 3.3f, 0, 0.95f, 1.6f, p.Wall, 16, 0.15f);
            b.Dome(cos * 3.3f, sin * 3.3f, 1.6f, 0.75f, 0.6f, p.Glass, 14);
        }

        // Gives a point on a rib, where height runs from 0 at the foot to 1 at the top and is
        // turned into a quarter circle. At 0.4 the angle is 36 degrees, so the point is 1.62 from
        // the middle and 2.93 high.
        static Vector3 Rib(float angle, float height)
        {
            var (up, outward) = MathF.SinCos(height * MathF.PI / 2);
            var (sin, cos) = MathF.SinCos(angle);
            return new(cos * outward * 2f, sin * outward * 2f, 1.4f + (up * 2.6f));
        }
    }

    public static void Radar(Model b, CityPaint p)
    {
        b.Prism(Outline.Polygon(-0.3f, -0.3f, 2.4f, 8, MathF.PI / 8), 0, 1.2f, 0.2f, p.Wall, p.Windows);
        b.Cylinder(-0.3f, -0.3f, 1.2f, 1.1f, 1.4f, p.Steel, 16, 0.1f);
        b.Cylinder(-0.3f, -0.3f, 2.5f, 1.3f, 0.3f, p.Colour, 16);

        var dish = new Model();
        // The dish is built lying flat and open to the top, with its lowest point at the origin,
        // which is the point it later tilts around.
        dish.Lathe(0, 0, 0, [new(0, 0), new(1.1f, 0.16f), new(2f, 0.6f), new(2.6f, 1.2f)], 28, p.Plain);
        dish.Ring(0, 0, 1.2f, 2.6f, 0.1f, p.Trim, 32);
        dish.Bar(new(0, 0, 0), new(0, 0, 2.2f), 0.12f, 0.07f, p.Dark, 6);
        dish.Ball(0, 0, 2.25f, 0.26f, p.Lamp, 10);
        for (var i = 0; i < 3; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / 3);
            // The struts start at 2.4 from the middle, 0.05 above the surface of the dish, and
            // meet below the lamp.
            dish.Bar(new(cos * 2.4f, sin * 2.4f, 1.05f), new(0, 0, 2.2f), 0.05f, 0.05f, p.Dark, 5);
        }

        // Applied from left to right: tilt the dish towards x, turn it around the upright axis,
        // then move it onto the mount. With the move first, the rotations would swing it away from
        // the tower.
        b.Add(dish, Matrix4x4.CreateRotationY(0.8f) * Matrix4x4.CreateRotationZ(0.25f) * Matrix4x4.CreateTranslation(-0.2f, -0.3f, 3.4f));
        b.Bar(new(-0.3f, -0.3f, 2.7f), new(0f, -0.3f, 3.6f), 0.5f, 0.35f, p.Dark, 10);
        for (var i = 0; i < p.Level; i++)
        {
            b.Mast(2.6f - (i * 1.1f), 2.4f + (i * 0.4f), 0, 2.6f + i, p);
            b.Box(2.6f - (i * 1.1f), 2.4f + (i * 0.4f), 0, 0.8f, 0.8f, 0.6f, 0.1f, p.Steel);
        }
    }

    public static void ShieldGenerator(Model b, CityPaint p)
    {
        b.Cylinder(0, 0, 0, 2.9f, 0.6f, p.Steel, 28, 0.15f);
        b.Cylinder(0, 0, 0.6f, 1.7f, 0.6f, p.Wall, 24, 0.15f);
        b.Ring(0, 0, 0.65f, 2.2f, 0.09f, p.Lamp);
        b.Ball(0, 0, 2.9f, 1.15f, new Finish(p.Accent) { Glow = p.Accent.Rgb() * 0.8f, Gloss = 1.5f }, 22);
        b.Bar(new(0, 0, 1.1f), new(0, 0, 2f), 0.5f, 0.3f, p.Trim, 12);
        var claws = 3 + p.Level;
        for (var i = 0; i < claws; i++)
        {
            var claw = new Model();
            // The claw is drawn at its full distance from the middle, so it is added at the origin
            // and only turned. The ball at the elbow covers the joint between the two thick bars.
            claw.Bar(new(2.6f, 0, 0.4f), new(3.1f, 0, 2.2f), 0.38f, 0.3f, p.Wall, 8);
            claw.Bar(new(3.1f, 0, 2.2f), new(2.3f, 0, 4.1f), 0.3f, 0.16f, p.Wall, 8);
            claw.Bar(new(2.3f, 0, 4.1f), new(1.7f, 0, 4.5f), 0.18f, 0.05f, p.Lamp, 8);
            claw.Ball(3.1f, 0, 2.2f, 0.36f, p.Colour, 10);
            // The half step keeps claws off the x axis at the start: level 1 has four, at 45, 135,
            // 225 and 315 degrees.
            b.Add(claw, 0, 0, 0, MathF.Tau * (i + 0.5f) / claws);
        }

        if (p.Level >= 2)
        {
            b.Ring(0, 0, 2.9f, 1.75f, 0.06f, p.Lamp);
        }
    }

    public static void PowerCore(Model b, CityPaint p)
    {
        b.Prism(Outline.Polygon(0, 0, 3.3f, 8, MathF.PI / 8), 0, 0.9f, 0.2f, p.Wall, p.BrightWindows);
        b.Cylinder(0, 0, 0.9f, 2f, 0.5f, p.Steel, 24, 0.1f);
        var top = 4.2f + (p.Level * 0.3f);
        // The height is what remains between 1.3 and top, so the glowing column ends right under
        // the cap at any level.
        b.Cylinder(0, 0, 1.3f, 0.85f, top - 1.3f, Finish.Light(p.Accent.Lighter(0.2f), 0.95f), 20);
        // Stops 0.3 short of the cap to keep the rings clear of it. Level 1 fits three rings, at
        // 1.9, 2.7 and 3.5; levels 2 and 3 fit a fourth at 4.3.
        for (var z = 1.9f; z < top - 0.3f; z += 0.8f)
        {
            b.Ring(0, 0, z, 1.05f, 0.16f, p.Trim, 24);
        }

        b.Cylinder(0, 0, top, 1.5f, 0.5f, p.Wall, 24, 0.15f);
        b.Dome(0, 0, top + 0.5f, 0.9f, 0.5f, p.Colour, 16);
        for (var i = 0; i < 4; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.PI * i / 2);
            // The braces lean inwards and end inside the cap, 1.4 out where the cap has a radius
            // of 1.5, so their ends are hidden.
            b.Bar(new(cos * 2.4f, sin * 2.4f, 0.8f), new(cos * 1.4f, sin * 1.4f, top + 0.2f), 0.26f, 0.2f, p.Steel, 8);
        }

        for (var i = 0; i < p.Level; i++)
        {
            var (sin, cos) = MathF.SinCos((MathF.PI / 4) + ((i - 1) * 1.2f));
            // The outline narrows to a waist, widens to the rim at 1.7, then turns inwards and
            // down to 1.2, which leaves a hollow 0.5 deep in the top.
            b.Lathe(cos * 3.4f, sin * 3.4f, 0,
                [new(0.9f, 0), new(0.6f, 1f), new(0.72f, 1.7f), new(0.55f, 1.7f), new(0.4f, 1.2f), new(0, 1.2f)], 16, p.Plain);
        }
    }

    public static void Observatory(Model b, CityPaint p)
    {
        b.Cylinder(0, 0, 0, 2.7f, 1.5f, p.Wall, 28, 0.15f);
        b.Ring(0, 0, 1.55f, 2.5f, 0.1f, p.Lamp);
        b.Dome(0, 0, 1.5f, 2.4f, 2.2f, p.Wall with { Grain = 0.9f }, 28);
        var tube = new Model();
        tube.Bar(new(0.4f, 0, 0), new(3.3f, 0, 0), 0.75f, 0.62f, p.Steel, 16);
        // This collar is wider than the tapering tube, which is about 0.65 thick where the collar
        // begins, so it encloses the front end.
        tube.Bar(new(2.6f, 0, 0), new(3.4f, 0, 0), 0.72f, 0.72f, p.Trim, 16, p.Lamp);
        tube.Bar(new(3.4f, 0, 0), new(3.43f, 0, 0), 0.55f, 0.5f, p.Lamp, 16);
        // The tube lies along x, and the negative angle lifts its front end by about 43 degrees.
        // Turning and moving come after that, so it pivots around its own origin inside the dome.
        b.Add(tube, Matrix4x4.CreateRotationY(-0.75f) * Matrix4x4.CreateRotationZ(0.2f) * Matrix4x4.CreateTranslation(0, 0, 2.1f));
        for (var i = 0; i < p.Level; i++)
        {
            b.Cylinder(-2.2f + (i * 2f), 3f - (i * 0.2f), 0, 0.8f, 1.1f + (i * 0.3f), p.Steel, 14, 0.12f);
            // Starts at the height of the drum below it, 1.1, 1.4 and 1.7 for the three, so both
            // formulas must change together.
            b.Dome(-2.2f + (i * 2f), 3f - (i * 0.2f), 1.1f + (i * 0.3f), 0.65f, 0.55f, p.Colour, 12);
        }
    }
}
