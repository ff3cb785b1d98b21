/*
 * Builds the part of a figure below the head and adds it to the caller's model. Add sets a neck
 * bar first, then a shell whose form comes from Body and whose colours come from Cloth, and last
 * the collar and, for armour, the shoulder plates. The width of the shoulders goes into the neck,
 * the body, the officer's yoke and the plates, so these change together. X points to the viewer, Y
 * to the side and Z up.
 */
using System.Numerics;
using Voidrim.Art.Solids;
using SkiaSharp;
using static Voidrim.Art.People.Field;

namespace Voidrim.Art.People;

internal enum Cut
{
    Officer,
    Pilot,
    Armour,
    Robe,
}

/// <summary>Neck, shoulders and clothes.</summary>
internal static class Uniform
{
    private static readonly Vector3 Middle = new(-0.34f, 0, -2.2f);
    private static readonly Vector3 NeckTop = new(-0.2f, 0, -0.5f);
    private static readonly Vector3 NeckFoot = new(-0.34f, 0, -1.7f);

    public static void Add(Model model, Cut cut, float shoulders, Finish skin, SKColor cloth, SKColor trim)
    {
        // Shoulders of 1 give a neck of 0.35 at the top and 0.392 at the foot, which ends inside
        // the body so that no gap shows.
        float neck = 0.22f + (shoulders * 0.13f);
        model.Bar(NeckTop, NeckFoot, neck, neck * 1.12f, skin, 28);

        Finish fabric = new(cloth) { Gloss = 0.05f }, second = new(cloth.Lighter(0.2f)) { Gloss = 0.05f };
        Finish dark = new(cloth.Darker(0.5f)) { Gloss = 0.05f }, shade = new(cloth.Darker(0.25f)) { Gloss = 0.05f };
        Finish bright = new(trim) { Gloss = 0.3f };
        Finish lamp = Finish.Light(trim, 0.75f);
        new Shell(Middle, p => Body(p, shoulders), 40).AddTo(model, fabric with { Paint = p => Cloth(cut, p, shoulders, fabric, second, shade, dark, bright) });
        switch (cut)
        {
            case Cut.Officer:
                Collar(model, neck, 0.36f, fabric, bright);
                break;
            case Cut.Pilot:
                Collar(model, neck, 0.24f, dark, bright);
                break;
            case Cut.Robe:
                Collar(model, neck + 0.16f, 0.6f, second, bright);
                break;
            // Armour lands here, while the default in Cloth is the robe, so a new cut needs a case
            // in both switches.
            default:
                Collar(model, neck + 0.1f, 0.3f, dark, lamp);
                Pauldrons(model, shoulders, second, bright);
                break;
        }
    }

    private static float Body(Vector3 p, float shoulders)
    {
        // Folding one side onto the other lets a single shoulder and a single slope serve for
        // both.
        p.Y = MathF.Abs(p.Y);
        float body = Ellipsoid(p - new Vector3(-0.3f, 0, -2.43f), new(0.6f, shoulders * 0.78f, 1f));
        body = Melt(body, Ball(p - new Vector3(-0.36f, shoulders * 0.72f, -1.9f), 0.34f), 0.3f);
        return Melt(body, Bar(p, new(-0.4f, 0.1f, -1.38f), new(-0.4f, shoulders * 0.6f, -1.74f), 0.2f), 0.3f);
    }

    private static Finish Cloth(Cut cut, Vector3 p, float shoulders, Finish fabric, Finish second, Finish shade, Finish dark, Finish bright)
    {
        float aside = MathF.Abs(p.Y);
        // The back stays plain: seams, straps and lapels end here.
        if (p.X < -0.45f)
        {
            return fabric;
        }

        switch (cut)
        {
            case Cut.Officer:
                // A coat that closes on one side, with lighter shoulders.
                float yoke = -1.86f + ((aside - (shoulders * 0.55f)) * 0.7f);
                // The seam is tested first, so it runs over the yoke, and it takes the signed Y to
                // stay on one side. With shoulders of 1, a point 0.75 out has its yoke at -1.72,
                // trim up to -1.685 and lighter cloth above.
                return MathF.Abs(p.Y - 0.2f) < 0.018f ? bright
                    : aside > shoulders * 0.55f && p.Z > yoke ? (p.Z > yoke + 0.035f ? second : bright)
                    : p.Y > 0.2f ? fabric : shade;
            // Straps are 0.2 wide around 0.56: a point at 0.6 is dark, one at 0.65 has the trim
            // colour.
            case Cut.Pilot:
                // A flight suit with harness straps.
                return MathF.Abs(aside - 0.56f) < 0.1f ? (MathF.Abs(aside - 0.56f) < 0.078f ? dark : bright)
                    : aside < 0.02f ? dark : p.Z < -2.1f ? second : fabric;
            case Cut.Armour:
                return aside < 0.36f ? (aside > 0.325f ? bright : dark) : fabric;
            default:
                // The opening widens downwards: 0.12 from the middle at a height of -1.38, 0.52 at
                // -2.38.
                float lapel = 0.12f + ((-1.38f - p.Z) * 0.4f);
                return MathF.Abs(aside - lapel) < 0.05f ? bright : aside < lapel ? dark : fabric;
        }
    }

    private static void Collar(Model model, float radius, float height, Finish finish, Finish edge)
    {
        Model collar = new();
        collar.Lathe(0, 0, 0, [new(radius + 0.2f, -0.16f), new(radius + 0.07f, height)], 36, finish);
        // Begins 0.01 below the top of the collar so that the two overlap, then folds inward to
        // the bare radius.
        collar.Lathe(0, 0, 0, [new(radius + 0.085f, height - 0.01f), new(radius + 0.08f, height + 0.045f), new(radius, height + 0.045f)], 36, edge);

        // The collar is lower at the throat.
        model.Add(collar, Matrix4x4.CreateRotationY(0.22f) * Matrix4x4.CreateTranslation(-0.3f, 0, -1.42f));
    }

    private static void Pauldrons(Model model, float shoulders, Finish plate, Finish edge)
    {
        Model pauldron = new();
        pauldron.Dome(0, 0, 0, 1, 1, plate, 28);
        pauldron.Ring(0, 0, 0, 1, 0.07f, edge, 36);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            // The matrices act from left to right: the dome is flattened, then tilted, then moved.
            // The sign of side mirrors both the tilt and the place.
            model.Add(pauldron, Matrix4x4.CreateScale(0.6f, 0.5f, 0.42f) * Matrix4x4.CreateRotationX(side * -0.5f) * Matrix4x4.CreateTranslation(-0.34f, side * shoulders * 0.8f, -1.86f));
        }
    }
}
