/*
 * Shapes the working buildings of the city from simple solids, added to the caller's model around
 * its middle and upwards from 0. A method lays down a fixed body first and then runs loops whose
 * count or test depends on the level, so that an upgrade shows as more arms, heaps, tanks or lit
 * doors. Ships and halls are made as models of their own and then placed as a whole, which lets
 * their parts use simple local positions. No state is shared between the methods, and they can be
 * called in any order.
 */
using Voidrim.Art.Solids;

namespace Voidrim.Art.City;

/// <summary>Buildings that dig, refine, store and build.</summary>
internal static class Industry
{
    public static void ShipYard(Model b, CityPaint p)
    {
        b.Box(0, 0, 0, 7f, 3.4f, 0.4f, 0.1f, p.Steel);
        b.Box(0, 0, 0.4f, 6.4f, 0.5f, 0.1f, 0, p.Lamp);
        // The second value rises by two per level and stops at 6, which is reached at level 3.
        var paint = new Ships.Livery(Side.Own, Math.Min(6, p.Level * 2));
        // The ship gets an Rng made here from constants, so it takes no numbers from a sequence
        // that other parts of the city use.
        b.Add(Ships.Frigate.Build(paint, p.Level + 1, new Rng("yard", 3)), 0.1f, 0, 1.2f, 0, 0.72f);
        for (var i = 0; i < 2 + p.Level; i++)
        {
            // Spreads the arms evenly from -2.9 to 2.9. There is one gap fewer than arms, hence
            // the division by 1 + Level: level 1 has arms at -2.9, 0 and 2.9.
            var x = -2.9f + (i * 5.8f / (1 + p.Level));

            // Arms reach over the ship from the back only, so that it stays in sight.
            b.Box(x, -2.9f, 0, 0.6f, 0.8f, 3.4f, 0.1f, p.Wall);
            b.Bar(new(x, -2.9f, 3.3f), new(x, -0.9f, 3.6f), 0.26f, 0.16f, p.Colour, 6);
            b.Bar(new(x, -0.9f, 3.6f), new(x, -0.6f, 2.6f), 0.12f, 0.08f, p.Steel, 6);
            b.Ball(x, -0.6f, 2.5f, 0.17f, p.Lamp, 8);
        }

        b.Box(0, -2.9f, 3.2f, 6.6f, 0.5f, 0.35f, 0.08f, p.Steel);
        b.Box(0, 2.3f, 0.3f, 6.2f, 0.5f, 0.7f, 0.1f, p.Wall, p.Windows);
    }

    public static void MetalMine(Model b, CityPaint p)
    {
        var ore = new Finish(0xA8683A) { Gloss = 0.7f };
        // The outline climbs to a rim at 0.45 and drops again to a floor near 0, which makes a
        // shallow pit. The glowing disc below is narrower than that floor and lies just above it.
        b.Lathe(0.7f, -0.7f, 0, [new(2.5f, 0), new(2.2f, 0.45f), new(1.7f, 0.45f), new(1.4f, 0.05f), new(0, 0.02f)], 18, p.Steel);
        b.Cylinder(0.7f, -0.7f, 0.03f, 1.3f, 0.05f, Finish.Light(new(0xFFFF8A30), 0.8f), 18);
        // Legs, head, brace and shaft are measured from this height, 4.8 at level 1, so the rig
        // grows as one piece.
        var top = 4.4f + (p.Level * 0.4f);
        for (var i = 0; i < 4; i++)
        {
            // The added 45 degrees put the legs at the corners of a square, in line with the
            // square head.
            var (sin, cos) = MathF.SinCos((MathF.PI / 4) + (MathF.PI * i / 2));
            b.Bar(new(0.7f + (cos * 2.1f), -0.7f + (sin * 2.1f), 0.3f), new(0.7f + (cos * 0.55f), -0.7f + (sin * 0.55f), top), 0.16f, 0.12f,
                p.Colour, 6);
        }

        b.Box(0.7f, -0.7f, top - 0.2f, 1.5f, 1.5f, 0.7f, 0.12f, p.Wall);
        // Halfway up, the legs stand about 0.97 from the middle along x and y, so a brace 1.9 wide
        // just meets them.
        b.Box(0.7f, -0.7f, top * 0.5f, 1.9f, 1.9f, 0.22f, 0.05f, p.Trim);
        b.Bar(new(0.7f, -0.7f, top), new(0.7f, -0.7f, 0.9f), 0.3f, 0.3f, p.Steel, 10);
        // The drill head spans 0.1 to 1.2 with its point down. The shaft above ends at 0.9, inside
        // it, so the two look joined.
        b.Lathe(0.7f, -0.7f, 0.1f, [new(0, 0), new(0.55f, 0.9f), new(0.3f, 1.1f)], 8, p.Trim, false);

        b.Box(-2.4f, 1.2f, 0, 1.9f, 2.6f, 1.7f, 0.15f, p.Wall, p.Windows);
        b.Box(-2.4f, 1.2f, 1.7f, 1f, 1.6f, 0.35f, 0.08f, p.Colour);
        for (var i = 0; i < 2 + (p.Level * 2); i++)
        {
            // Three heaps to a row, with whole-number division giving the row. At level 3 the last
            // heap, number 7, lies at x 0.7 and y 4.
            b.Lathe(-0.4f + (i % 3 * 1.1f), 2.4f + (i / 3 * 0.8f), 0, [new(0.75f, 0), new(0.45f, 0.5f), new(0, 0.75f)], 6, ore, false);
        }
    }

    public static void ParticleRefinery(Model b, CityPaint p)
    {
        var glow = new Finish(p.Accent.Darker(0.2f)) { Glow = p.Accent.Rgb() * 0.2f, Gloss = 1.4f };
        ReadOnlySpan<(float X, float Y, float Radius)> balls =
        [
            (-1.7f, -1.5f, 1.5f), (1.6f, -1.9f, 1.15f), (-1.6f, 1.9f, 1.15f), (1.6f, 1.4f, 0.95f),
        ];
        // Uses one entry more than the level, and the index does not wrap, so the four entries
        // allow levels up to 3.
        for (var i = 0; i < 1 + p.Level; i++)
        {
            var (x, y, r) = balls[i];
            b.Cylinder(x, y, 0, r * 0.95f, r * 0.75f, p.Steel, 16, 0.1f);
            // The middle is at one and a half radii, so the ball runs from 0.5 to 2.5 radii. It
            // sinks into the base, which is 0.75 high in the same measure, and into the cap that
            // starts at 2.4.
            b.Ball(x, y, r * 1.5f, r, glow, 24);
            b.Ring(x, y, r * 1.5f, r * 1.04f, 0.12f, p.Trim, 28);
            b.Cylinder(x, y, r * 2.4f, r * 0.4f, 0.35f, p.Wall, 12, 0.08f);
        }

        // The pipe ends repeat the ground positions of the first three balls by hand. When a ball
        // moves, its pipe has to be moved too.
        b.Pipe(new(-1.7f, -1.5f, 0.6f), new(-1.6f, 1.9f, 0.6f), 0.2f, p.Wall);
        b.Pipe(new(-1.7f, -1.5f, 0.6f), new(1.6f, -1.9f, 0.6f), 0.2f, p.Wall);
        b.Box(2.8f, 0f, 0, 1.2f, 1.5f, 1.2f, 0.12f, p.Wall, p.Windows);
        b.Cylinder(-3f, 0.4f, 0, 0.42f, 4.4f, p.Wall, 12, 0.05f);
        b.Cylinder(-3f, 0.4f, 4.3f, 0.3f, 0.14f, p.Lamp, 12);
    }

    public static void Warehouse(Model b, CityPaint p)
    {
        for (var i = 0; i < 3; i++)
        {
            var hall = new Model();
            const int Sides = 9;
            for (var s = 0; s < Sides; s++)
            {
                // Nine flat strips make a half round roof from one side to the other, 1 to each
                // side and 1.3 high. Strip s ends at the angle where the next one begins, so there
                // are no gaps.
                var (sinA, cosA) = MathF.SinCos(MathF.PI * s / Sides);
                var (sinB, cosB) = MathF.SinCos(MathF.PI * (s + 1) / Sides);
                hall.Quad(new(-2.6f, cosA, sinA * 1.3f), new(2.6f, cosA, sinA * 1.3f), new(2.6f, cosB, sinB * 1.3f),
                    new(-2.6f, cosB, sinB * 1.3f), s % 4 == 2 ? p.Colour : p.Wall);
                // Closes the end at x = 2.6 with a fan of triangles that meet in the middle of its
                // base. The door is set into this end.
                hall.Triangle(new(2.6f, 0, 0), new(2.6f, cosA, sinA * 1.3f), new(2.6f, cosB, sinB * 1.3f), p.Steel);
            }

            // Three halls stand at any level; the level is the number of doors that are lit.
            hall.Box(2.6f, 0, 0, 0.12f, 1f, 0.85f, 0, i < p.Level ? p.Lamp : p.Dark);
            b.Add(hall, -0.5f, (i - 1) * 2.15f, 0.35f);
            b.Box(-0.5f, (i - 1) * 2.15f, 0, 5.4f, 2.1f, 0.4f, 0.05f, p.Dark);
        }

        for (var i = 0; i < 1 + (p.Level * 2); i++)
        {
            // Four crates fill a layer and the fifth starts the next. Number 5 lies at y -0.85 and
            // height 0.62.
            b.Crate(3f, -1.9f + (i % 4 * 1.05f), i / 4 * 0.62f, 0.68f, i % 2 == 0 ? p.Colour : p.Steel);
        }

        b.Box(-3f, 0, 0, 0.9f, 1f, 2.6f + (p.Level * 0.4f), 0.1f, p.Wall, p.Windows);
    }

    public static void Forge(Model b, CityPaint p)
    {
        b.Box(-0.4f, 0.2f, 0, 5, 4.4f, 2f, 0.15f, p.Wall, p.Windows);
        for (var i = 0; i < 4; i++)
        {
            var x = -2.2f + (i * 1.2f);
            b.Prism(Outline.Rectangle(x, 0.2f, 0.9f, 4f), 2f, 2.7f, 0.3f, i % 2 == 0 ? p.Steel : p.Colour);
            b.Box(x + 0.3f, 0.2f, 2.3f, 0.35f, 3.2f, 0.15f, 0, p.Lamp);
        }

        // The wall of the body is at 2.1, so this glowing gate stands out by about 0.1 and is not
        // hidden in it.
        b.Box(2.15f, 0.2f, 0, 0.12f, 2f, 1.4f, 0, Finish.Light(new(0xFFFF7A28), 0.9f));
        for (var i = 0; i < 1 + p.Level; i++)
        {
            float y = -2.6f + (i * 0.1f), x = -2.4f + (i * 1.35f);
            // Each further chimney is 0.4 lower, and band and glow drop by the same amount. The
            // third is 3.6 high with its glow at 3.58, so 0.06 of light shows over the rim.
            b.Cylinder(x, y, 0, 0.5f, 4.4f - (i * 0.4f), p.Steel, 14, 0.05f);
            b.Cylinder(x, y, 3.6f - (i * 0.4f), 0.53f, 0.3f, p.Colour, 14);
            b.Cylinder(x, y, 4.38f - (i * 0.4f), 0.34f, 0.08f, Finish.Light(new(0xFFFF8A38), 0.8f), 12);
        }

        b.Crate(3.1f, 2.2f, 0, 0.7f, p.Trim);
    }

    public static void RepairDock(Model b, CityPaint p)
    {
        b.Box(0, 0, 0, 6.4f, 4.6f, 0.35f, 0.1f, p.Steel);
        b.Box(0, -2.2f, 0.3f, 6.4f, 0.8f, 1.5f, 0.15f, p.Wall, p.Windows);
        b.Box(-2.9f, 0, 0.3f, 0.8f, 4.6f, 1.9f, 0.15f, p.Wall, p.Windows);
        var paint = new Ships.Livery(Side.Own, 1);
        b.Add(Ships.Destroyer.Build(paint, 1, new Rng("dock", 1)), 0.7f, 0.5f, 0.7f, 0, 0.52f);
        for (var i = 0; i < p.Level; i++)
        {
            // Cranes stand 1.9 apart. The third is at 2.4 and its hook at 2.8, still over the
            // deck, which ends at 3.2.
            var x = -1.4f + (i * 1.9f);
            b.Box(x, -2.2f, 1.7f, 0.7f, 0.7f, 1.7f, 0.1f, p.Colour);
            // Boom, cable and light share their end points, so a change to one end has to be made
            // in the next part as well.
            b.Bar(new(x, -2.2f, 3.3f), new(x + 0.4f, 0.1f, 3.9f), 0.2f, 0.14f, p.Colour, 8);
            b.Bar(new(x + 0.4f, 0.1f, 3.9f), new(x + 0.4f, 0.5f, 2f), 0.09f, 0.07f, p.Dark, 6);
            b.Ball(x + 0.4f, 0.5f, 1.95f, 0.15f, Finish.Light(new(0xFFBFE8FF), 1.2f), 8);
        }
    }
}
