/*
 * Builds three creatures, each as a new Model made of a body on the centre line and a half drawn
 * only at positive y, which AddPair then sets on both sides. Limb sweeps the soft parts as
 * tapering tubes through a few joints and writes their faces straight into the model, while Eye
 * sets a pair of balls. Spots, gills and plates are placed by hand from the body's measures, so a
 * change to a body's joints means moving them too.
 */
using System.Numerics;
using SkiaSharp;
using Voidrim.Art.Solids;

namespace Voidrim.Art.Ships;

/// <summary>The beasts of the void. They fight as ships do, but have no engines, and their skin is the same at every rank.</summary>
internal static class Giants
{
    /// <summary>It swims with its arms ahead.</summary>
    public static Model Squid()
    {
        Finish skin = new Finish(0x5A6490) { Gloss = 1.5f }.Plated(0.4f), veil = new(0x5A2868) { Gloss = 1.5f };
        var light = Finish.Light(new SKColor(0xFFFF5AB4), 1.1f);
        Model squid = new(), half = new();
        // Limb closes no ends, so the open ones are tucked away: this body stops at x -0.2 with
        // half-width 0.6, where the next limb is already about 0.8 wide.
        Limb(squid, skin, 0.8f, new(-5.5f, 0, 0), new(-4, 0, 0.75f), new(-2.2f, 0, 1.25f), new(-0.7f, 0, 1.15f), new(-0.2f, 0, 0.6f));
        Limb(squid, veil, 0.8f, new(-0.8f, 0, 0.6f), new(0.3f, 0, 1), new(1.2f, 0, 0.75f), new(1.7f, 0, 0));
        Limb(half, veil, 0.15f, new(-3.7f, 0, 1.3f), new(-3.8f, 0.9f, 1.15f), new(-4.1f, 1.8f, 0.55f), new(-4.6f, 2.5f, 0));
        Limb(half, skin, 1, new(1, 0.15f, 0.3f), new(2.4f, 0.2f, 0.25f), new(3.5f, 0.55f, 0.17f), new(4.6f, 0.25f, 0.03f));
        Limb(half, skin, 1, new(1, 0.4f, 0.3f), new(2.2f, 1.1f, 0.25f), new(3.3f, 1.15f, 0.17f), new(4.1f, 1.7f, 0.03f));
        Limb(half, skin, 1, new(0.7f, 0.6f, 0.3f), new(1.3f, 1.8f, 0.24f), new(1.1f, 2.8f, 0.16f), new(1.8f, 3.6f, 0.03f));
        Limb(
            half, veil, 1, new(0.9f, 0.5f, 0.25f), new(1.9f, 1.7f, 0.16f), new(3, 2.6f, 0.13f), new(4.2f, 2.6f, 0.32f), new(5.1f, 1.9f, 0));
        // The arm is 0.32 thick at this joint, so a ball at height 0.25 with radius 0.16 comes out
        // 0.09 above it.
        half.Ball(4.2f, 2.6f, 0.25f, 0.16f, light, 10);
        Eye(half, new(0.5f, 0.66f, 0.45f), 0.28f, light);
        // The spots sit in the skin. Near x -2.1 the body is about 1.25 wide to each side, so at y
        // 0.55 its skin lies at 0.8 * sqrt(1.25² - 0.55²) = 0.90, and the spot's centre at 0.88.
        foreach (var spot in (Vector3[])[new(-3.7f, 0.25f, 0.64f), new(-2.9f, 0.45f, 0.78f), new(-2.1f, 0.55f, 0.88f),
            new(-1.3f, 0.55f, 0.88f)])
        {
            half.Ball(spot.X, spot.Y, spot.Z, 0.14f, light, 10);
        }

        squid.AddPair(half, 0, 0);
        return squid;
    }

    /// <summary>The wrecks that it has eaten have grown into its back.</summary>
    public static Model Whale()
    {
        Finish hide = new Finish(0x7E4630) { Gloss = 0.5f }.Plated(0.9f), fin = new(0x54302A) { Gloss = 0.6f },
            scrap = new Finish(0x7A7470).Plated(0.3f);
        var light = Finish.Light(new SKColor(0xFFFFB040), 1.1f);
        Model whale = new(), half = new();
        Limb(whale, hide, 0.7f,
            new(-4.6f, 0, 0.2f), new(-3.2f, 0, 0.55f), new(-1.2f, 0, 1.35f), new(1.2f, 0, 1.85f), new(3.4f, 0, 1.7f), new(4.7f, 0, 1.1f),
            new(5.2f, 0, 0));
        Limb(half, fin, 0.25f, new(-4.1f, 0, 0.4f), new(-4.5f, 0.8f, 0.62f), new(-4.9f, 1.6f, 0.4f), new(-5.4f, 2.2f, 0));
        Limb(half, fin, 0.25f, new(2, 1.2f, 0.55f), new(1.4f, 2.3f, 0.66f), new(0.5f, 3.2f, 0.45f), new(-0.7f, 3.8f, 0));
        Eye(half, new(3.6f, 1.27f, 0.58f), 0.22f, light);
        for (var gill = 0; gill < 3; gill++)
        {
            // The gills stand at x 2.3, 1.88 and 1.46, and their ends follow the hide: at
            // half-width 1.85 it lies at 1.17 for y 0.8 and at 0.89 for y 1.35.
            var x = 2.3f - (gill * 0.42f);
            half.Bar(new(x, 0.8f, 1.14f), new(x - 0.2f, 1.35f, 0.88f), 0.04f, 0.06f, light, 6);
        }

        whale.AddPair(half, 0, 0);
        // Each z is a little below the top of the back, which buries the plate's foot: at x 1.4
        // the hide reaches about 1.29 and the plate starts at 1.1. They go on the whale itself
        // because a pair would double them.
        foreach (var (x, z, size) in ((float, float, float)[])[(1.4f, 1.1f, 1), (0.2f, 1, 1), (-0.9f, 0.85f, 0.85f), (-1.9f, 0.6f, 0.7f),
            (-2.8f, 0.35f, 0.55f)])
        {
            var plate = new Model();
            plate.Prism([new(-0.7f, 0), new(0.2f, -0.45f), new(0.55f, 0), new(0.2f, 0.45f)], 0, 0.55f, 0.2f, scrap);
            whale.Add(plate, x, 0, z, scale: size);
        }

        return whale;
    }

    /// <summary>Embers glow between the shields of its shell.</summary>
    public static Model Turtle()
    {
        Finish skin = new Finish(0x8A8078).Plated(0.35f), shell = new(0x57525A) { Gloss = 0.5f },
            light = Finish.Light(new SKColor(0xFFFF5A1E), 0.9f);
        Model turtle = new(), half = new();
        Limb(turtle, skin, 0.7f, new(2, 0, 0.75f), new(3.3f, 0, 0.62f), new(4.2f, 0, 0.85f), new(4.9f, 0, 0.55f), new(5.3f, 0, 0));
        Limb(turtle, skin, 0.7f, new(-3.2f, 0, 0.55f), new(-4.3f, 0, 0.3f), new(-5.2f, 0, 0));
        Limb(half, skin, 0.3f, new(1.3f, 1.6f, 0.6f), new(2.2f, 3, 0.75f), new(1.6f, 4.1f, 0.55f), new(0.1f, 4.8f, 0));
        Limb(half, skin, 0.3f, new(-2, 1.4f, 0.6f), new(-3.1f, 2.5f, 0.65f), new(-4.4f, 2.9f, 0));
        Eye(half, new(4.45f, 0.5f, 0.36f), 0.2f, light);
        turtle.AddPair(half, 0, 0);

        var back = new Model();
        back.Dome(0, 0, 0.2f, 2.7f, 0.6f, light);
        // A hexagon of radius 0.92 has its flats 0.80 from the middle. Neighbours 1.72 apart thus
        // leave a gap of about 0.13, through which the glowing dome shows.
        back.Prism(Outline.Polygon(0, 0, 0.92f, 6, MathF.PI / 6), 0.3f, 1.7f, 0.4f, shell);
        for (var i = 0; i < 6; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / 6);
            back.Prism(Outline.Polygon(cos * 1.72f, sin * 1.72f, 0.92f, 6, MathF.PI / 6), 0.2f, 1.25f, 0.4f, shell);
        }

        // Eighteen shields stand 20 degrees apart. Their widest corner, 0.48 at 2.9, takes 9.4
        // degrees to each side, so they don't touch; from 20 shields on they would overlap.
        const int Rim = 18;
        for (var i = 0; i < Rim; i++)
        {
            var shield = new Model();
            shield.Prism(
                [new(2.1f, -0.34f), new(2.9f, -0.48f), new(3.2f, 0), new(2.9f, 0.48f), new(2.1f, 0.34f)], 0.1f, 0.75f, 0.16f, shell);
            back.Add(shield, 0, 0, turn: MathF.Tau * i / Rim);
        }

        // The scale comes first, so the shift stays at -0.4. The rim then reaches 3.2 * 1.1 - 0.4
        // = 3.12 and covers the open end of the neck at x 2.
        turtle.Add(back, Matrix4x4.CreateScale(1.1f, 0.92f, 1) * Matrix4x4.CreateTranslation(-0.4f, 0, 0));
        return turtle;
    }

    /// <summary>
    /// The light must rise out of the dark ball, and the fixed drop of 0.08 sees to that. Above a
    /// radius of about 0.78 it would no longer be enough, and the light would vanish inside.
    /// </summary>
    private static void Eye(Model model, Vector3 at, float radius, Finish light)
    {
        model.Ball(at.X, at.Y, at.Z - 0.08f, radius * 1.25f, new Finish(0x14101C) { Gloss = 1.2f }, 12);
        model.Ball(at.X, at.Y + (radius * 0.2f), at.Z + (radius * 0.3f), radius * 0.8f, light, 12);
    }

    /// <summary>A smooth body that lies on the ground and bends through some joints: x, y, and how thick it is there.</summary>
    /// <param name="height">In parts of its width.</param>
    private static void Limb(Model model, Finish finish, float height, params Vector3[] joints)
    {
        // Each gap between two joints costs 6 * 14 * 2 = 168 triangles.
        const int Steps = 6, Sides = 14;
        var rings = (joints.Length - 1) * Steps;
        for (var ring = 0; ring < rings; ring++)
        {
            for (var side = 0; side < Sides; side++)
            {
                var (a, b, c, d) = (Skin(ring, side), Skin(ring + 1, side), Skin(ring + 1, side + 1), Skin(ring, side + 1));
                model.Faces.Add(new Face(a.At, b.At, c.At, a.Normal, b.Normal, c.Normal, finish));
                model.Faces.Add(new Face(a.At, c.At, d.At, a.Normal, c.Normal, d.Normal, finish));
            }
        }

        (Vector3 At, Vector3 Normal) Skin(int ring, int side)
        {
            var along = (float)ring / Steps;
            // The direction is measured across 0.1 of a gap and flattened, since z holds thickness
            // and not height. Neighbouring joints must differ in x or y, or there is no direction
            // to normalize.
            Vector3 spine = Spine(along), change = Spine(along + 0.05f) - Spine(along - 0.05f), way = change with { Z = 0 };
            var (up, aside) = MathF.SinCos(MathF.Tau * side / Sides);
            Vector3 forward = Vector3.Normalize(way), outward = new Vector3(-forward.Y, forward.X, 0) * aside;
            // The curve can dip below zero near a thin tip, and the clamp keeps the skin from
            // turning inside out. An ellipse's normal divides by the height where its points
            // multiply, so height must not be 0; the last term tilts the normal where the limb
            // tapers.
            return (
                spine with { Z = 0 } + ((outward + new Vector3(0, 0, up * height)) * MathF.Max(0, spine.Z)),
                Vector3.Normalize(outward + new Vector3(0, 0, up / height) - (forward * change.Z / way.Length())));
        }

        // A Catmull-Rom curve through the joints.
        Vector3 Spine(float along)
        {
            // The last ring falls on the last joint, which has no gap of its own, so it is the end
            // (t = 1) of the gap before. Samples just past either end extend the curve.
            var i = Math.Clamp((int)along, 0, joints.Length - 2);
            // At the ends the missing neighbour is replaced by the end joint itself.
            Vector3 before = joints[Math.Max(0, i - 1)], from = joints[i], to = joints[i + 1],
                after = joints[Math.Min(joints.Length - 1, i + 2)];
            var t = along - i;
            return from
                + (t * 0.5f
                * (to - before + (t * ((2 * before) - (5 * from) + (4 * to) - after + (t * ((3 * (from - to)) + after - before))))));
        }
    }
}
