/*
 * Shapes the buildings of war in the caller's model, with the level adding barrels, rows of seats,
 * posts or guns. Parts that are turned as a whole, such as the gun house and the pylons, are first
 * built around their own origin in a separate model. They are then added with a position and an
 * angle, so their pieces keep their places relative to each other. The methods hold no state and
 * do not call one another.
 */
using Voidrim.Art.Solids;

namespace Voidrim.Art.City;

/// <summary>Buildings of war: defence, fleets and the gates to battles.</summary>
internal static class Military
{
    public static void DefenceTower(Model b, CityPaint p)
    {
        b.Prism(Outline.Polygon(0, 0, 3f, 6), 0, 0.9f, 0.25f, p.Steel);
        b.Lathe(0, 0, 0.9f, [new(2.2f, 0), new(1.5f, 1.2f), new(1.4f, 2f)], 8, p.Wall, false);
        b.Cylinder(0, 0, 2.8f, 2f, 0.5f, p.Trim, 20, 0.12f);

        var turret = new Model();
        turret.Prism([new(-1.8f, -1.1f), new(-0.8f, -1.5f), new(1f, -1.2f), new(1.5f, -0.6f), new(1.5f, 0.6f), new(1f, 1.2f),
            new(-0.8f, 1.5f), new(-1.8f, 1.1f)], 0, 1.5f, 0.3f, p.Wall);
        turret.Box(-0.6f, 0, 1.5f, 1.2f, 1f, 0.4f, 0.1f, p.Colour);
        var barrels = p.Level + 1;
        for (var i = 0; i < barrels; i++)
        {
            // Centres the barrels on the turret: two lie at -0.33 and 0.33, three at -0.66, 0 and
            // 0.66. Dividing by 2f matters, since whole numbers would push an even count off to
            // one side.
            var y = (i - ((barrels - 1) / 2f)) * 0.66f;
            turret.Bar(new(1.2f, y, 0.8f), new(4f, y, 1.1f), 0.24f, 0.18f, p.Dark, 10);
            // The sleeve follows the slope of its barrel, which has risen to about 1.02 at x =
            // 3.3, and reaches 0.05 past the muzzle.
            turret.Bar(new(3.3f, y, 1.02f), new(4.05f, y, 1.1f), 0.27f, 0.25f, p.Colour, 10);
        }

        turret.Mast(-1.2f, 0.7f, 1.5f, 1f, p);
        // Placed at 3.3, the top of the disc below, and turned as one piece together with barrels
        // and mast.
        b.Add(turret, -0.4f, -0.4f, 3.3f, 0.25f);
        for (var i = 0; i < 6; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / 6);
            b.Box(cos * 2.5f, sin * 2.5f, 0.8f, 0.5f, 0.5f, 0.3f, 0.06f, i % 2 == 0 ? p.Lamp : p.Steel);
        }
    }

    public static void ArenaGate(Model b, CityPaint p)
    {
        // A bowl of stands around a bright ring; the front is open.
        for (var step = 0; step < 2 + p.Level; step++)
        {
            // A row is 0.42 deep and the next begins where it ends, 0.4 higher. Level 2 has four
            // rows, the last one 1.6 high and ending at 3.78.
            float inner = 2.1f + (step * 0.42f), height = 0.4f + (step * 0.4f);
            b.Lathe(0, 0, 0, [new(inner, 0), new(inner, height), new(inner + 0.42f, height), new(inner + 0.42f, 0)], 32,
                step % 2 == 0 ? p.Wall : p.Steel);
            b.Ring(0, 0, height, inner + 0.05f, 0.05f, p.Lamp, 36);
        }

        b.Cylinder(0, 0, 0, 1.9f, 0.12f, p.Dark, 32);
        b.Ring(0, 0, 0.16f, 1.5f, 0.07f, p.Lamp, 36);
        b.Cylinder(0, 0, 0.1f, 0.6f, 0.08f, p.Lamp, 6);
        for (var i = 0; i < 6; i++)
        {
            var pylon = new Model();
            pylon.Prism(
                [new(-0.35f, -0.3f), new(0.35f, -0.3f), new(0.35f, 0.3f), new(-0.35f, 0.3f)], 0, 3.2f + (p.Level * 0.3f), 0.2f, p.Colour);
            // The arm leaves the pylon 0.1 below its top and points along negative x. Its height
            // uses the same level term as the pylon, so the joint holds as the pylon grows.
            pylon.Bar(new(0, 0, 3.1f + (p.Level * 0.3f)), new(-0.9f, 0, 3.7f + (p.Level * 0.3f)), 0.2f, 0.12f, p.Trim, 6);
            pylon.Ball(-0.95f, 0, 3.72f + (p.Level * 0.3f), 0.2f, Finish.Light(new(0xFFFFF0C8), 1.1f), 8);
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / 6);
            // The angle that places the pylon also turns it, which makes the arms lean over the
            // middle of the arena. The first stands at x 3.5 with its light at 2.55.
            b.Add(pylon, cos * 3.5f, sin * 3.5f, 0, MathF.Tau * i / 6);
        }
    }

    public static void RaidGate(Model b, CityPaint p)
    {
        b.Box(0, 0, 0, 2.6f, 6.4f, 0.6f, 0.15f, p.Steel);
        b.Box(1.6f, 0.5f, 0, 1.4f, 2.6f, 0.3f, 0.1f, p.Wall);
        b.Portal(2.5f, p);
        for (var i = 0; i < p.Level; i++)
        {
            // Up to three posts, one per level, run along the gate at y -2.6, 0.1 and 2.8,
            // stepping back by 0.3 each time.
            b.Box(2.4f - (i * 0.3f), -2.6f + (i * 2.7f), 0, 0.7f, 0.7f, 1.2f, 0.12f, p.Colour);
            b.Box(2.4f - (i * 0.3f), -2.6f + (i * 2.7f), 1.2f, 0.3f, 0.3f, 0.16f, 0, p.Lamp);
        }
    }

    public static void FleetHall(Model b, CityPaint p)
    {
        b.Prism([new(-3.4f, -2.8f), new(2.2f, -2.8f), new(3.4f, -1.4f), new(3.4f, 1.4f), new(2.2f, 2.8f), new(-3.4f, 2.8f)], 0, 1.3f, 0.25f,
            p.Wall, p.Windows);
        b.Prism([new(-2.9f, -1.9f), new(1.2f, -1.9f), new(2.2f, -0.8f), new(2.2f, 0.8f), new(1.2f, 1.9f), new(-2.9f, 1.9f)], 1.2f, 2.3f,
            0.25f, p.Steel, p.BrightWindows);
        b.Box(3.35f, 0, 0, 0.2f, 1.8f, 1f, 0, p.Lamp);

        // Three blades rise behind the hall like raised wings.
        for (var i = -1; i <= 1; i++)
        {
            var height = (i == 0 ? 5.6f : 4.4f) + (p.Level * 0.25f);
            // The blades start at 2.1, inside the upper hall that ends at 2.3, then lean back and
            // spread from 1.3 to 1.9 at the sides. The middle one is 1.2 taller.
            b.Bar(new(-2f, i * 1.3f, 2.1f), new(-2.9f, i * 1.9f, height), 0.55f, 0.08f, i == 0 ? p.Colour : p.Wall, 4);
        }

        for (var i = 0; i < p.Level; i++)
        {
            // The first and third guns stand on the upper roof at 2.3. The second goes to the side
            // at y 2.3 and so rests on the lower roof at 1.3.
            b.Add(
                Ships.Parts.Turret(new Ships.Livery(Side.Own, 3), 0.8f), 0.9f - (i * 1.3f), i == 1 ? 2.3f : 0, i == 1 ? 1.3f : 2.3f, 0.2f);
        }
    }
}
