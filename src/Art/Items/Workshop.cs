/*
 * Models ship parts, materials and the tools that shape them, each public method adding one object
 * to the given model. Some coordinates are given straight to the solids, others pass through At,
 * Shape or Even, so the two kinds of numbers must not be mixed without converting. Repeated or
 * slanted parts are built once per step in a model of their own and then added with an offset and
 * a turn. Neighbouring solids overlap slightly to hide their seams, which is why many heights and
 * lengths differ by about 0.1 from an exact fit. Nothing is kept between calls.
 */
using SkiaSharp;
using Voidrim.Art.Solids;
using static Voidrim.Art.Items.Relief;
using static Voidrim.Art.Items.Treasures;

namespace Voidrim.Art.Items;

/// <summary>Parts of ships, and what works on them.</summary>
internal static class Workshop
{
    public static void Barrels(Model model, SKColor accent)
    {
        // A barrel with its jacket, springs and breech.
        var gun = new Model();
        // The gun is built upright and only turned, by about 49 degrees, when it is added. The
        // jacket and the muzzle are wider than the barrel and slide over it, so the barrel's own
        // ends are hidden.
        gun.Bar(At(0, -1, 1.2f), At(0, 4.4f, 1.2f), 0.62f, 0.5f, Steel, 18);
        gun.Bar(At(0, 4, 1.2f), At(0, 5.3f, 1.2f), 0.95f, 0.95f, Dark, 18);
        gun.Bar(At(0, -0.8f, 1.2f), At(0, 1.8f, 1.2f), 1, 1, Painted(accent), 18);
        gun.Prism(Shape((-1.5f, -0.6f), (1.5f, -0.6f), (1.5f, -3.4f), (0.9f, -4.2f), (-1.5f, -4.2f)), 0.2f, 2.1f, 0.25f, Steel);
        // Starts at 2.05, a little below the breech's top of 2.1, so the two faces never share a
        // plane.
        gun.Prism(Shape((-0.8f, -1.3f), (0.8f, -1.3f), (0.8f, -2.7f), (-0.8f, -2.7f)), 2.05f, 2.3f, 0.08f, Painted(accent));
        gun.Bar(At(1.4f, -2.6f, 1.2f), At(2.7f, -2.6f, 1.2f), 0.35f, 0.35f, Gold, 10);
        model.Add(gun, 0.3f, -0.3f, 0, -0.85f, 0.92f);
    }

    public static void Armour(Model model, SKColor accent)
    {
        for (var i = 0; i < 3; i++)
        {
            var scale = new Model();
            // Each plate is narrower than the one before by 0.5 a side. Even is handed only the
            // corners on the middle line and to one side of it.
            scale.Prism(Even((0, 1.7f), (3.2f - (i * 0.5f), 2.1f), (3 - (i * 0.5f), 0), (0, -1.6f)), 0, 0.7f, 0.25f,
                i == 1 ? Painted(accent) : Steel);
            scale.Ball(-0.9f, 2.1f - (i * 0.4f), 0.7f, 0.28f, Gold, 10);
            scale.Ball(-0.9f, -2.1f + (i * 0.4f), 0.7f, 0.28f, Gold, 10);
            // Plates are 2.1 apart but up to 3.7 long, so they overlap like roof tiles. The lift
            // falls 1.1, 0.55, 0; its step is less than the thickness of 0.7, so no gap opens
            // between them.
            model.Add(scale, -2.1f + (i * 2.1f), 0, (2 - i) * 0.55f);
        }
    }

    public static void Turbine(Model model, SKColor accent)
    {
        for (var i = 0; i < 5; i++)
        {
            var blade = new Model();
            // The blade's root at 0.8 lies well inside the hub's radius of 1.5 and stays hidden.
            // With five blades the finishes cannot alternate all the way round: the first and the
            // last are both steel and stand side by side.
            blade.Prism([new(0.8f, -0.5f), new(2.4f, -1.5f), new(4.1f, -1), new(4, 0.5f), new(2.4f, 0.4f), new(0.8f, 0.6f)], 0.2f, 0.9f,
                0.2f, i % 2 == 0 ? Steel : new Finish(0xB8C8DA) { Gloss = 1.2f });
            model.Add(blade, 0, 0, 0, MathF.Tau * i / 5);
        }

        model.Cylinder(0, 0, 0, 1.5f, 1.2f, Painted(accent), 24, 0.2f);
        model.Dome(0, 0, 1.1f, 1, 0.9f, Gold, 18);
    }

    public static void Wings(Model model, SKColor accent)
    {
        var wing = new Model();
        // Only one side is drawn, and AddPair supplies the other. Wing and tail start at 0.5 and
        // 0.3 from the middle, so that the body covers their roots; the tail starts nearer because
        // the body narrows to 0.5 there.
        wing.Prism(Shape((0.5f, 2.4f), (1.6f, 1), (4.2f, -1.6f), (4.2f, -2.8f), (1.4f, -1.7f), (0.5f, -1.8f)), 0, 0.6f, 0.15f, Steel);
        wing.Prism(Shape((2.6f, -0.1f), (4.2f, -1.6f), (4.2f, -2.8f), (2.6f, -2.2f)), 0.55f, 0.75f, 0.05f, Painted(accent));
        wing.Prism(Shape((0.3f, -2.3f), (1.9f, -3.6f), (1.9f, -4.2f), (0.3f, -3.7f)), 0, 0.5f, 0.1f, Painted(accent));
        model.AddPair(wing, 0, 0);
        model.Bar(At(0, -3.8f, 0.7f), At(0, 2, 0.7f), 0.5f, 0.8f, Steel, 16);
        // Begins with the radius of 0.8 at which the body ends, so the nose continues it without a
        // step.
        model.Bar(At(0, 2, 0.7f), At(0, 4.2f, 0.7f), 0.8f, 0.1f, Gold, 16);
    }

    /// <summary>Sheets with folds, stacked crosswise.</summary>
    public static void Sheets(Model model, SKColor accent)
    {
        for (var i = 0; i < 3; i++)
        {
            var sheet = new Model();
            var finish = i == 1 ? Painted(accent) : Steel;
            sheet.Box(0, 0, 0, 3.4f, 8, 0.35f, 0.05f, finish);
            for (var fold = 0; fold < 3; fold++)
            {
                sheet.Box(-1.1f + (fold * 1.1f), 0, 0.3f, 0.45f, 8, 0.3f, 0.1f, finish);
            }

            // Only the middle sheet is turned, by 1.2 radians. A sheet with its folds is 0.6 high
            // and the steps are 0.9, which leaves 0.3 of air between them.
            model.Add(sheet, 0, 0, i * 0.9f, i % 2 * 1.2f);
        }
    }

    /// <summary>A fortress as it grows.</summary>
    public static void Rook(Model model, SKColor accent)
    {
        var stone = new Finish(accent) { Gloss = 0.5f };
        // The profile runs from the foot upwards and ends at radius 0, which closes the roof that
        // the merlons stand on.
        model.Lathe(0, 0, 0,
            [new(2.7f, 0), new(2.7f, 0.8f), new(1.9f, 1.4f), new(1.6f, 4.4f), new(2.5f, 5.1f), new(2.5f, 5.9f), new(0, 5.9f)], 28, stone);
        for (var i = 0; i < 6; i++)
        {
            var merlon = new Model();
            // Spans 1.7 to 2.5 from the axis, so its outer face is flush with the crown, and
            // starts 0.1 below the roof.
            merlon.Box(2.1f, 0, 5.8f, 0.8f, 1.3f, 1.2f, 0.08f, stone);
            model.Add(merlon, 0, 0, 0, (MathF.Tau * i / 6) + 0.2f);
        }

        model.Ring(0, 0, 1.1f, 2.35f, 0.2f, Gold, 32);
        model.Box(1.5f, 0, 2, 0.5f, 0.8f, 1.6f, 0.05f, Finish.Light(new(0xFFFFC860), 1));
    }

    /// <summary>A drill, to bore what will be a barrel.</summary>
    public static void Drill(Model model, SKColor accent)
    {
        var body = Painted(accent);
        // Body, chuck and bit follow one another on a single axis, each starting where the last
        // one ends.
        model.Bar(At(-3.6f, 1.8f, 1.2f), At(0.6f, 1.8f, 1.2f), 1.2f, 1.2f, body, 20);
        model.Bar(At(0.6f, 1.8f, 1.2f), At(1.8f, 1.8f, 1.2f), 1, 0.5f, Dark, 20);
        model.Bar(At(1.8f, 1.8f, 1.2f), At(4.3f, 1.8f, 1.2f), 0.3f, 0.16f, Steel, 8);
        // The grip's top at 1.2 is inside the body, whose underside is at 1.8 - 1.2 = 0.6. Its
        // foot at -2.6 likewise goes into the battery, which starts at -2.4.
        model.Prism(Shape((-2.8f, 1.2f), (-0.9f, 1.2f), (-1.6f, -2.6f), (-3.4f, -2.6f)), 0.5f, 1.7f, 0.25f, Dark);
        model.Prism(Shape((-4, -2.4f), (-0.6f, -2.4f), (-0.6f, -3.9f), (-4, -3.9f)), 0.3f, 1.9f, 0.25f, body);
        model.Prism(Shape((-1.2f, 0.6f), (-0.3f, 0.6f), (-0.9f, -0.6f), (-1.3f, -0.6f)), 0.8f, 1.4f, 0.1f, Gold);
    }

    public static void Anvil(Model model, SKColor accent)
    {
        var iron = new Finish(0x6A7C94) { Gloss = 1.1f };
        // Foot, waist and top each start 0.1 below the end of the one beneath: 0.8 against 0.9,
        // then 2.1 against 2.2.
        model.Box(0, 0, 0, 3, 4.6f, 0.9f, 0.2f, iron);
        model.Box(0, 0, 0.8f, 1.8f, 2.4f, 1.4f, 0, iron);
        model.Box(0, 0.5f, 2.1f, 2.6f, 5.4f, 1.4f, 0.15f, iron);
        model.Bar(new(0, -2.1f, 2.9f), new(0, -4.5f, 3.2f), 0.75f, 0.1f, iron, 14);
        model.Bar(new(0, -1.2f, 4.7f), new(0, 3.2f, 6.4f), 0.3f, 0.3f, Wood, 10);
        // The hammer's head stands at nearly a right angle to the handle, and the middle of its
        // lower face is at 3.6, just above the anvil's top at 3.5. If one end of either bar moves,
        // the other bar must be tilted to match.
        model.Bar(new(0, -1.6f, 3.6f), new(0, -2.5f, 5.8f), 0.8f, 0.8f, Painted(accent), 8);
    }

    /// <summary>A burning torch for welding.</summary>
    public static void Welder(Model model, SKColor accent)
    {
        model.Bar(At(1.9f, -4, 1.2f), At(1.9f, 0.4f, 1.2f), 1.5f, 1.5f, Painted(accent), 24);
        model.Bar(At(1.9f, 0.4f, 1.2f), At(1.9f, 1.4f, 1.2f), 1.5f, 0.6f, Painted(accent), 24);
        model.Bar(At(1.9f, 1.4f, 1.2f), At(1.9f, 2.4f, 1.2f), 0.5f, 0.5f, Gold, 12);
        model.Bar(At(2.2f, 2.3f, 1.2f), At(-0.8f, 3, 1.2f), 0.42f, 0.42f, Steel, 12);
        model.Bar(At(-0.7f, 3, 1.2f), At(-1.5f, 2, 1.2f), 0.45f, 0.6f, Steel, 12);
        // The first two corners are the flame's root. Their midpoint, (-1.55, 2.05), is where the
        // nozzle ends, and the edge between them is square to the nozzle.
        model.Prism(
            Shape((-1.1f, 1.7f), (-2, 2.4f), (-3.4f, 1), (-4, -1.2f), (-2.4f, -0.2f)), 0.8f, 1.5f, 0.2f, Finish.Light(new(0xFF58C8FF), 1));
    }

    /// <summary>The bulb that plasma begins in.</summary>
    public static void Bulb(Model model, SKColor accent)
    {
        model.Cylinder(0, 0, 0, 1.5f, 1.8f, Steel, 24, 0.15f);
        model.Ring(0, 0, 0.6f, 1.55f, 0.18f, Dark, 24);
        model.Ring(0, 0, 1.2f, 1.55f, 0.18f, Dark, 24);
        // The open foot, 1.2 wide, starts inside the socket of radius 1.5 and is hidden by it. The
        // last point at radius 0 closes the top.
        model.Lathe(0, 0, 1.7f, [new(1.2f, 0), new(2.2f, 1.5f), new(2.5f, 2.7f), new(2.1f, 3.9f), new(1.1f, 4.7f), new(0, 4.9f)], 28,
            Glowing(accent, 0.5f));
    }

    /// <summary>A great reactor: a ball of plasma within rings.</summary>
    public static void Reactor(Model model, SKColor accent)
    {
        model.Ball(0, 0, 3, 2.1f, Glowing(accent, 0.7f), 28);
        model.Ring(0, 0, 3, 3.5f, 0.45f, Steel, 44);
        // The caps fill 0 to 1 and 5 to 6, while the plasma reaches from 0.9 to 5.1, so it touches
        // both.
        foreach (var z in (float[])[0, 5])
        {
            model.Cylinder(0, 0, z, 1.4f, 1, Gold, 24, 0.2f);
        }

        for (var i = 0; i < 4; i++)
        {
            var (sin, cos) = MathF.SinCos((MathF.Tau * i / 4) + 0.5f);
            // Set on the ring's own radius and height; at 0.75 they are thicker than its 0.45 and
            // stand out from it.
            model.Ball(cos * 3.5f, sin * 3.5f, 3, 0.75f, Painted(new(0xFF3A6AA8)), 14);
        }
    }

    /// <summary>Finds buried metal: a coil on a long rod.</summary>
    public static void Detector(Model model, SKColor accent)
    {
        model.Ring(1.9f, -1.9f, 0.5f, 1.9f, 0.42f, Gold, 36);
        model.Ring(1.9f, -1.9f, 0.5f, 1, 0.22f, Finish.Light(accent, 0.9f), 30);
        // The coil above is placed directly at x 1.9, y -1.9, whereas the rod starts at At(-1.9,
        // -1.9). The two meet because At takes right and then up, and up is minus x.
        model.Bar(At(-1.9f, -1.9f, 0.7f), At(3, 3, 1.4f), 0.28f, 0.28f, Steel);
        model.Bar(At(2.6f, 2.6f, 1.4f), At(4, 4, 1.4f), 0.45f, 0.45f, Dark);
        var box = new Model();
        box.Box(0, 0, 1.2f, 1.8f, 2.4f, 1, 0.2f, Painted(accent.Darker(0.35f)));
        box.Box(0, 0, 2.1f, 0.9f, 1.5f, 0.15f, 0, Finish.Light(accent, 1));
        // The same place in direct coordinates as At(1.2, 1.2), so the box sits on the rod. The
        // turn of 0.78, an eighth of a circle, lines its long side up with it.
        model.Add(box, -1.2f, 1.2f, 0, 0.78f);
    }
}
