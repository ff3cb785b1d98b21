/*
 * Shapes city buildings by adding simple solids to the model that the caller passes in. The
 * methods are independent of one another, keep no state and return nothing, so their only result
 * is what they leave in that model. Positions are relative to the middle of the building, with
 * height counted up from 0. CityPaint supplies both the finishes and the level, and the level
 * decides how tall or how numerous some parts are. Heights are written as plain numbers that have
 * to agree from one part to the next, so raising one part usually means moving whatever rests on
 * it.
 */
using System.Numerics;
using Voidrim.Art.Solids;

namespace Voidrim.Art.City;

/// <summary>Buildings where people rule, learn, live and trade.</summary>
internal static class Civic
{
    public static void CommandCentre(Model b, CityPaint p)
    {
        b.Prism(Outline.Polygon(0, 0, 3.6f, 8, MathF.PI / 8), 0, 1f, 0.25f, p.Wall, p.Windows);
        b.Prism(Outline.Polygon(0, 0, 2.7f, 8, MathF.PI / 8), 0.9f, 2.1f, 0.25f, p.Wall, p.Windows);
        b.Prism(Outline.Polygon(0, 0, 1.7f, 8, MathF.PI / 8), 2f, 4f + (p.Level * 0.5f), 0.2f, p.Wall, p.BrightWindows);
        // Repeats the upper height of the third tier above, which is 5 at level 2. Disc, dome and
        // mast are stacked from it, so the two formulas have to change together or the crown
        // floats or sinks.
        var top = 4f + (p.Level * 0.5f);
        b.Cylinder(0, 0, top, 2.1f, 0.3f, p.Trim, 24, 0.1f);
        b.Dome(0, 0, top + 0.3f, 1.3f, 0.9f, p.Glass, 20);
        b.Mast(0, 0, top + 1.1f, 1.1f, p);
        for (var i = 0; i < 4; i++)
        {
            // SinCos returns the sine first, hence the order of the names. The four steps are
            // quarter turns, which puts the side towers on the x and y axes.
            var (sin, cos) = MathF.SinCos(MathF.PI * i / 2);
            b.Box(cos * 3.1f, sin * 3.1f, 0, 1.1f, 1.1f, 1.5f + (p.Level * 0.4f), 0.15f, p.Steel, p.Windows);
            // The lamp starts at exactly the height of the tower below it, 1.9 at level 1, so both
            // formulas must stay equal.
            b.Box(cos * 3.1f, sin * 3.1f, 1.5f + (p.Level * 0.4f), 0.5f, 0.5f, 0.12f, 0, p.Lamp);
        }
    }

    public static void Academy(Model b, CityPaint p)
    {
        b.Box(0, 0, 0, 6, 5, 0.5f, 0.12f, p.Wall);
        b.Box(-0.4f, 0, 0.5f, 4.2f, 4, 2.2f, 0.15f, p.Wall, p.Windows);
        for (var i = 0; i < 5; i++)
        {
            // The columns stand on the 0.5 high base and are 2.1 tall, so they end at 2.6, where
            // the roof slab begins.
            b.Cylinder(2.2f, (i - 2) * 0.9f, 0.5f, 0.22f, 2.1f, p.Plain, 10);
        }

        b.Box(0.2f, 0, 2.6f, 5f, 4.6f, 0.35f, 0.1f, p.Trim);
        b.Prism(Outline.Polygon(-0.4f, 0, 1.6f, 8, MathF.PI / 8), 2.9f, 3.9f, 0.1f, p.Wall, p.BrightWindows);
        b.Dome(-0.4f, 0, 3.9f, 1.5f, 1.3f, p.Colour);
        b.Mast(-0.4f, 0, 5.1f, 1f, p);
        // The level tests build on each other: level 3 gets this wing and the tower below as well.
        if (p.Level >= 2)
        {
            b.Box(-0.4f, 3f, 0.3f, 2.4f, 1.4f, 2.6f, 0.15f, p.Wall, p.Windows);
            b.Box(-0.4f, 3f, 2.9f, 1.2f, 0.7f, 0.12f, 0, p.Lamp);
        }

        if (p.Level >= 3)
        {
            b.Cylinder(-2.6f, -2.2f, 0, 0.75f, 3.9f, p.Wall, 14, 0.1f);
            b.Lathe(-2.6f, -2.2f, 3.9f, [new(0.95f, 0), new(0, 1.2f)], 14, p.Colour);
        }
    }

    public static void Habitat(Model b, CityPaint p)
    {
        ReadOnlySpan<(float X, float Y, float Width, float Height)> towers =
            [(-1.9f, -1.9f, 1.7f, 5f), (0.5f, -2.2f, 1.6f, 3.6f), (-2.2f, 0.7f, 1.6f, 4f), (0.2f, 0.2f, 1.8f, 4.8f),
            (2.5f, -0.6f, 1.4f, 2.4f), (-0.4f, 2.6f, 1.5f, 2.7f), (2.2f, 1.9f, 1.5f, 1.5f)];
        // The multiplication comes before the whole-number division, so levels 1, 2 and 3 give 4,
        // 5 and 7 towers. Level 3 thus uses the full list.
        for (var i = 0; i < 3 + (p.Level * 4 / 3); i++)
        {
            // The remainder keeps the index inside the list when a higher level asks for more than
            // seven towers.
            var (x, y, width, height) = towers[i % towers.Length];
            // Towers grow with the level as well as in number: the first one is 4.1 high at level
            // 1 and 5.1 at level 3.
            height *= 0.72f + (p.Level * 0.1f);
            b.Box(x, y, 0, width, width, height, 0.14f, p.Wall, i % 2 == 0 ? p.Windows : p.BrightWindows);
            b.Box(x, y, height, width * 0.5f, width * 0.5f, 0.3f, 0.08f, i % 2 == 0 ? p.Colour : p.Steel);
        }

        b.Prism(Outline.Polygon(2.3f, 2.2f, 1f, 12), 0, 0.12f, 0.03f, new Finish(0x4C9A58));
        b.Dome(2.3f, 2.2f, 0.1f, 0.6f, 0.6f, new Finish(0x3C8A4C), 10);
    }

    public static void LeagueEmbassy(Model b, CityPaint p)
    {
        b.Prism(Outline.Polygon(0, 0, 3.7f, 24), 0, 0.4f, 0.12f, p.Wall);
        b.Prism(Outline.Polygon(0, 0, 3f, 24), 0.4f, 0.8f, 0.12f, p.Trim);
        for (var i = 0; i < 12; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / 12);
            // Twelve columns, 30 degrees apart, fill the gap between the base at 0.8 and the roof
            // disc at 2.5. They stand at 2.6 from the middle, outside the inner hall of radius 2.
            b.Cylinder(cos * 2.6f, sin * 2.6f, 0.8f, 0.2f, 1.7f, p.Plain, 8);
        }

        b.Prism(Outline.Polygon(0, 0, 2f, 16), 0.8f, 2.5f, 0, p.Wall, p.BrightWindows);
        b.Cylinder(0, 0, 2.5f, 3f, 0.35f, p.Wall, 28, 0.12f);
        b.Dome(0, 0, 2.85f, 2.3f, 1.7f, p.Colour, 28);
        b.Ring(0, 0, 2.9f, 2.35f, 0.12f, p.Trim);
        b.Mast(0, 0, 4.5f, 1.2f, p);
        // Two flags per level in steps of 60 degrees, so level 3 closes the circle with six. More
        // would land on places already taken.
        for (var i = 0; i < p.Level * 2; i++)
        {
            var (sin, cos) = MathF.SinCos((MathF.Tau * i / 6) + 0.3f);
            // The foot lies 0.1 below the top of the lowest step, so no gap shows under the pole.
            var foot = new Vector3(cos * 3.4f, sin * 3.4f, 0.3f);
            b.Bar(foot, foot + new Vector3(0, 0, 3.2f), 0.07f, 0.05f, p.Plain, 6);
            // The cloth hangs the same way on each pole instead of pointing outwards, as if in one
            // wind. Its free edge is 0.1 lower than the edge at the pole.
            b.Quad(foot + new Vector3(0, 0, 3.1f), foot + new Vector3(-0.6f, 0.6f, 3f), foot + new Vector3(-0.6f, 0.6f, 1.9f),
                foot + new Vector3(0, 0, 2f), p.Colour);
        }
    }

    public static void Store(Model b, CityPaint p)
    {
        b.Prism(Outline.Chamfered(0, 0, 5.4f, 5.4f, 1.1f), 0, 1.7f, 0.2f, p.Wall, p.BrightWindows);
        b.Prism(Outline.Chamfered(0, 0, 5.9f, 5.9f, 1.2f), 1.5f, 1.85f, 0.12f, p.Colour);
        b.Prism(Outline.Chamfered(-0.3f, -0.3f, 3.6f, 3.6f, 0.7f), 1.8f, 2.9f, 0.2f, p.Wall, p.Windows);
        b.Box(2.75f, 0, 0, 0.3f, 1.7f, 1.3f, 0, p.Lamp);
        b.Cylinder(-0.3f, -0.3f, 2.9f, 0.9f, 0.3f, p.Trim, 16, 0.1f);

        // The sign: a floating gem.
        var gem = new Finish(p.Accent) { Gloss = 1.6f, Glow = p.Accent.Rgb() * 0.28f };
        var size = 0.95f + (p.Level * 0.15f);
        // The outline is a list of radius and height pairs, from the lower tip to the flat top. At
        // level 3 size is 1.4, so the gem is 2.52 high. Its tip at 3.5 leaves 0.3 of air above the
        // disc.
        b.Lathe(
            -0.3f, -0.3f, 3.5f, [new(0, 0), new(size, size * 1.25f), new(size * 0.6f, size * 1.8f), new(0, size * 1.8f)], 8, gem, false);
        if (p.Level >= 2)
        {
            b.Crate(0.6f, 3.4f, 0, 0.7f, p.Colour);
            b.Crate(-0.9f, 3.5f, 0, 0.6f, p.Steel);
        }

        if (p.Level >= 3)
        {
            b.Ring(-0.3f, -0.3f, 4.5f, 1.7f, 0.07f, p.Lamp, 32);
        }
    }

    public static void TradePort(Model b, CityPaint p)
    {
        b.Cylinder(1.1f, -0.9f, 0, 2.6f, 0.5f, p.Steel, 32, 0.12f);
        b.Ring(1.1f, -0.9f, 0.5f, 2.1f, 0.06f, p.Lamp, 32);
        b.Cylinder(1.1f, -0.9f, 0.45f, 1.8f, 0.1f, p.Dark, 32);
        b.Add(Ships.Hauler.Build(Side.Neutral, 1), 1.1f, -0.9f, 0.75f, 2.2f, 0.46f);

        b.Box(-2.3f, 0.4f, 0, 1.7f, 1.7f, 3.4f, 0.15f, p.Wall, p.Windows);
        b.Prism(Outline.Polygon(-2.3f, 0.4f, 1.5f, 8, MathF.PI / 8), 3.3f, 4.2f, 0.2f, p.Wall, p.BrightWindows);
        b.Mast(-2.3f, 0.4f, 4.2f, 1.3f, p);
        ReadOnlySpan<uint> colours = [0xC8643A, 0x3A8AB8, 0xD8A83A, 0x5A9A5A];
        // One layer holds six crates, three along x and two along y, so levels 1, 2 and 3 give one
        // layer, one and a half, and two.
        for (var i = 0; i < 3 + (p.Level * 3); i++)
        {
            // Stepping through the colours by three gives a crate another colour than its
            // neighbours in the row, in the other row and in the layer below.
            var box = new Finish(colours[(i * 3) % 4]);
            // The divisions are whole-number ones and run before the multiplication. Crate 7 lands
            // in column 1, row 0, layer 1, which is x 0.05, y 2.3 and height 0.65.
            b.Crate(-1.2f + (i % 3 * 1.25f), 2.3f + (i / 3 % 2 * 0.85f), i / 6 * 0.65f, 0.72f, box);
        }
    }
}
