using System.Numerics;
using Voidrim.Art.Solids;
using SkiaSharp;

namespace Voidrim.Art.People;

internal enum GearKind
{
    None,
    Visor,
    Headset,
    Cap,
    OpenHelmet,
    ClosedHelmet,
    Hood,
    Horns,
    Crest,
    EyeRing,
}

/// <summary>What people wear or grow on their heads.</summary>
internal static class Gear
{
    /// <summary>Whether hair would stick out of it.</summary>
    public static bool HidesHair(GearKind kind) => kind is GearKind.OpenHelmet or GearKind.ClosedHelmet or GearKind.Hood or GearKind.Crest or GearKind.Cap;

    public static void Add(Model model, Shell head, GearKind kind, SKColor cloth, SKColor trim, Finish skin)
    {
        Finish plate = new(cloth.Lighter(0.12f)) { Gloss = 0.35f }, dark = new(0x1C2430) { Gloss = 0.4f }, bright = new(trim) { Gloss = 0.4f };
        switch (kind)
        {
            case GearKind.Visor:
                head.Layer(p => p.X < -0.25f ? -1 : 0.16f - (MathF.Pow(MathF.Abs(p.Z + 0.02f) * 5.4f, 4) * 0.16f)).AddTo(model, Glass(trim));
                break;
            case GearKind.Headset:
                Headset(model, dark, bright);
                break;
            case GearKind.Cap:
                Cap(model, head, plate, bright);
                break;
            case GearKind.OpenHelmet:
                head.Layer(p => Window(p, 0.2f)).AddTo(model, Striped(plate, bright));
                Headset(model, dark, bright);
                break;
            case GearKind.ClosedHelmet:
                new Shell(HeadShape.Centre, ClosedHelmet).AddTo(model, Visored(Striped(plate, bright), dark, Glass(trim)));
                break;
            case GearKind.Hood:
                head.Layer(p => Window(p, 0.3f + (0.05f * MathF.Abs(MathF.Sin(p.Z * 7))))).AddTo(model, new Finish(cloth.Darker(0.2f)) { Gloss = 0 });
                break;
            case GearKind.Horns:
                Horns(model);
                break;
            case GearKind.Crest:
                Crest(model, skin);
                break;
            case GearKind.EyeRing:
                EyeRing(model, dark, trim);
                break;
        }
    }

    // A layer all around with an opening for the face.
    private static float Window(Vector3 p, float thickness)
    {
        float aside = MathF.Abs(p.Y) / 0.56f, height = (p.Z + 0.3f) / 0.66f;
        float opening = MathF.Max(MathF.Pow(aside, 4) + MathF.Pow(MathF.Abs(height), 4), p.X > 0.1f ? 0 : 2);
        return (thickness * Tint.Step(0.86f, 1.25f, opening)) - (0.06f * Tint.Step(1f, 0.8f, opening));
    }

    private static float ClosedHelmet(Vector3 p)
    {
        float skull = Field.Ellipsoid(p - new Vector3(-0.04f, 0, 0.2f), new(1.14f, 0.96f, 1.12f));
        return Field.Melt(skull, Field.Ellipsoid(p - new Vector3(0.3f, 0, -0.66f), new(0.84f, 0.66f, 0.56f)), 0.18f);
    }

    private static Finish Visored(Finish shell, Finish frame, Finish glass) => shell with
    {
        Paint = p =>
        {
            // Wide above, narrow towards the chin.
            float width = 0.62f + ((p.Z + 0.3f) * 0.32f);
            float across = MathF.Abs(p.Y) / width, upright = MathF.Abs(p.Z + 0.12f) / 0.46f;
            float edge = MathF.Max(across, upright) + (MathF.Min(across, upright) * 0.18f);
            return p.X < 0.1f || edge > 1.08f ? shell.Paint!(p) : edge > 1 ? frame : glass.Paint!(p);
        },
    };

    private static Finish Striped(Finish plate, Finish stripe)
    {
        Finish seam = plate with { Colour = plate.Colour * 0.45f };
        return plate with
        {
            Paint = p =>
            {
                float aside = MathF.Abs(p.Y);
                return aside < 0.1f && p.Z > 0 ? stripe : MathF.Abs(aside - 0.5f) < 0.012f ? seam : plate;
            },
        };
    }

    // Dark glass that mirrors a bright sky above a dark ground.
    private static Finish Glass(SKColor light)
    {
        Vector3 colour = light.Rgb();
        Finish deep = new(colour * 0.22f) { Gloss = 1, Glow = colour * 0.05f }, sky = new(colour * 0.8f) { Gloss = 1, Glow = colour * 0.3f }, shine = new(Vector3.One) { Glow = colour * 0.6f };
        return deep with
        {
            Paint = p =>
            {
                float slant = p.Z + (p.Y * 0.35f);
                return slant is > 0.06f and < 0.1f ? shine : slant > 0.1f ? sky : deep;
            },
        };
    }

    private static void Headset(Model model, Finish dark, Finish bright)
    {
        Model cup = new();
        cup.Bar(new(-0.02f, 0.78f, -0.12f), new(-0.02f, 1f, -0.12f), 0.26f, 0.22f, dark, 24);
        cup.Bar(new(-0.02f, 0.98f, -0.12f), new(-0.02f, 1.04f, -0.12f), 0.13f, 0.12f, bright, 20);
        model.AddPair(cup, 0, 0);
        model.Bar(new(0.05f, -0.94f, -0.24f), new(0.68f, -0.62f, -0.66f), 0.035f, 0.03f, dark, 8);
        model.Ball(0.7f, -0.6f, -0.67f, 0.07f, bright, 12);
    }

    private static void Cap(Model model, Shell head, Finish plate, Finish bright)
    {
        // A band around the head, a crown that is wider than the band, and a peak over the eyes.
        head.Layer(p => p.Z is > 0.3f and < 0.66f ? 0.09f : -1).AddTo(model, plate with { Colour = plate.Colour * 0.6f });
        Model cap = new();
        cap.Lathe(0, 0, 0, [new(0.8f, 0), new(0.98f, 0.3f), new(0.93f, 0.4f), new(0.01f, 0.56f)], 40, plate);
        cap.Ring(0, 0, 0, 0.82f, 0.035f, bright);
        model.Add(cap, Matrix4x4.CreateScale(1.1f, 0.94f, 1) * Matrix4x4.CreateRotationY(0.1f) * Matrix4x4.CreateTranslation(-0.08f, 0, 0.72f));
        Model peak = new();
        peak.Dome(0, 0, 0, 1, 0.2f, new Finish(0x141A24) { Gloss = 0.8f }, 32);
        model.Add(peak, Matrix4x4.CreateScale(0.62f, 0.64f, 0.6f) * Matrix4x4.CreateRotationY(0.3f) * Matrix4x4.CreateTranslation(0.54f, 0, 0.4f));
        model.Ball(0.98f, 0, 0.86f, 0.09f, bright, 12);
    }

    private static void Horns(Model model)
    {
        Finish horn = new(0xC8B498) { Gloss = 0.3f };
        Model one = new();
        Vector3 last = Curve(0);
        const int Steps = 12;
        for (int i = 1; i <= Steps; i++)
        {
            float t = i / (float)Steps;
            Vector3 next = Curve(t);
            one.Bar(last, next, 0.2f * (1.1f - t), 0.2f * (1.02f - t), horn, 14);
            last = next;
        }

        model.AddPair(one, 0, 0);

        // Like a ram's: back from the temples, then down and forward beside the ears.
        static Vector3 Curve(float t)
        {
            (float sin, float cos) = MathF.SinCos(0.5f + (t * 4.4f));
            float radius = 0.5f - (t * 0.14f);
            return new(0.02f + (cos * radius), 0.6f + (t * 0.5f), 0.42f + (sin * radius));
        }
    }

    private static void Crest(Model model, Finish skin)
    {
        for (int i = 0; i < 7; i++)
        {
            (float sin, float cos) = MathF.SinCos(0.55f + (i * 0.34f));
            Vector3 foot = new(-0.12f + (cos * 0.84f), 0, 0.3f + (sin * 0.8f));
            model.Bar(foot, foot + new Vector3((cos * 0.3f) - 0.16f, 0, (sin * 0.3f) + 0.04f), 0.13f, 0.01f, skin, 10);
            if (i is > 0 and < 5)
            {
                Model side = new();
                side.Bar(new(foot.X, 0.34f, foot.Z - 0.1f), new(foot.X + (cos * 0.16f) - 0.14f, 0.42f, foot.Z + (sin * 0.18f)), 0.09f, 0.01f, skin, 10);
                model.AddPair(side, 0, 0);
            }
        }
    }

    private static void EyeRing(Model model, Finish dark, SKColor light)
    {
        Model lens = new();
        lens.Ring(0, 0, 0, 0.17f, 0.05f, dark, 28);
        lens.Cylinder(0, 0, -0.05f, 0.15f, 0.07f, Finish.Light(light, 0.9f), 24);
        lens.Cylinder(0, 0, 0, 0.07f, 0.05f, dark, 16);
        model.Add(lens, Matrix4x4.CreateRotationY(MathF.PI / 2) * Matrix4x4.CreateRotationZ(-0.25f) * Matrix4x4.CreateTranslation(0.82f, -0.33f, -0.03f));
        model.Bar(new(0.72f, -0.48f, 0), new(0.1f, -0.8f, 0.06f), 0.05f, 0.05f, dark, 10);
    }
}
