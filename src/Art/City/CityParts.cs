using System.Numerics;
using Voidrim.Art.Solids;

namespace Voidrim.Art.City;

/// <summary>Things that several buildings have.</summary>
internal static class CityParts
{
    // A corner of the hexagon points to the left of the picture and one to the right.
    private const float PlatformTurn = MathF.PI * 3 / 4;

    /// <summary>The six-sided foot that every building stands on; its top is at height 0.</summary>
    public static void Platform(this Model model, CityPaint paint)
    {
        model.Prism(Outline.Polygon(0, 0, 4.5f, 6, PlatformTurn), -1.35f, -0.8f, 0.1f, paint.Dark);
        model.Prism(Outline.Polygon(0, 0, 5f, 6, PlatformTurn), -0.85f, -0.1f, 0.22f, paint.Steel);
        model.Prism(Outline.Polygon(0, 0, 4.5f, 6, PlatformTurn), -0.2f, 0, 0.08f, new Finish(0x3A4B62) { Gloss = 0.35f }.Plated(1.3f));
        for (var i = 0; i < 6; i++)
        {
            var (sin, cos) = MathF.SinCos(PlatformTurn + (MathF.Tau * i / 6));
            model.Cylinder(cos * 4.35f, sin * 4.35f, -0.1f, 0.3f, 0.34f, paint.Trim, 8, 0.08f);
            model.Cylinder(cos * 4.35f, sin * 4.35f, 0.2f, 0.15f, 0.14f, paint.Lamp, 8);
        }

        // Light strips on the two sides that face the viewer.
        for (var i = 0; i < 6; i++)
        {
            Vector2 a = Corner(i, 5.01f), b = Corner(i + 1, 5.01f);
            Vector2 from = Vector2.Lerp(a, b, 0.2f), to = Vector2.Lerp(a, b, 0.8f);
            model.Quad(new(from, -0.62f), new(to, -0.62f), new(to, -0.48f), new(from, -0.48f), paint.Lamp);
        }
    }

    /// <summary>What grows around a building: lamps, then a wall behind it, then towers on the wall.</summary>
    public static void Surround(this Model model, CityPaint paint, int stage)
    {
        // Corners 1 and 2 are the far ones, 0 and 3 lie at the sides, 4 and 5 in front.
        for (var corner = 0; corner < 4 && stage >= 3; corner++)
        {
            Vector2 at = Corner(corner, 4.3f), next = Corner(corner + 1, 4.3f);
            if (corner < 3)
            {
                Wall(model, Vector2.Lerp(at, next, 0.08f), Vector2.Lerp(at, next, 0.92f), 0.5f + (stage * 0.12f), paint);
            }

            var far = corner is 1 or 2;
            var height = far ? (stage * 0.95f) - 1.2f : (stage * 0.5f) - 0.5f;
            if (stage >= 4)
            {
                model.Prism(Outline.Polygon(at.X, at.Y, 0.62f, 6), 0, height, 0.12f, paint.Wall, paint.Windows);
                model.Prism(Outline.Polygon(at.X, at.Y, 0.72f, 6), height, height + 0.22f, 0.06f, paint.Trim);
                model.Dome(at.X, at.Y, height + 0.2f, 0.46f, 0.36f, paint.Lamp, 12);
            }
        }

        for (var corner = 0; corner < 6 && stage >= 2; corner++)
        {
            if (corner > 3 || stage < 4)
            {
                var at = Corner(corner, 4.35f);
                model.Bar(new(at, 0.2f), new(at, 1.1f + (stage * 0.1f)), 0.11f, 0.08f, paint.Plain, 6);
                model.Ball(at.X, at.Y, 1.2f + (stage * 0.1f), 0.19f, paint.Lamp, 8);
            }
        }
    }

    /// <summary>A thin pole with a lamp on top.</summary>
    public static void Mast(this Model model, float x, float y, float z, float height, CityPaint paint)
    {
        model.Bar(new(x, y, z), new(x, y, z + height), 0.09f, 0.04f, paint.Plain, 6);
        model.Ball(x, y, z + height, 0.11f, paint.Lamp, 8);
    }

    public static void Crate(this Model model, float x, float y, float z, float size, Finish finish) =>
        model.Box(x, y, z, size * 1.5f, size, size * 0.9f, size * 0.08f, finish);

    /// <summary>A pipe that leaves the ground, runs along and enters the ground again.</summary>
    public static void Pipe(this Model model, Vector3 start, Vector3 end, float radius, Finish finish)
    {
        model.Bar(start, end, radius, radius, finish, 8);
        model.Bar(start, start with { Z = 0 }, radius, radius, finish, 8);
        model.Bar(end, end with { Z = 0 }, radius, radius, finish, 8);
        model.Ball(start.X, start.Y, start.Z, radius * 1.25f, finish, 8);
        model.Ball(end.X, end.Y, end.Z, radius * 1.25f, finish, 8);
    }

    /// <summary>A ring standing upright with a field of light in it, facing the viewer's left.</summary>
    public static void Portal(this Model model, float radius, CityPaint paint)
    {
        var gate = new Model();
        gate.Ring(0, 0, 0, radius, radius * 0.13f, paint.Steel, 36);
        gate.Ring(0, 0, 0.1f * radius, radius * 0.86f, radius * 0.04f, paint.Lamp, 36);
        for (var i = 0; i < 5; i++)
        {
            float outer = radius * (0.86f - (i * 0.17f)), inner = radius * (0.69f - (i * 0.17f));
            var light = Finish.Light(paint.Accent.Mix(SkiaSharp.SKColors.White, i * 0.16f), 0.34f + (i * 0.14f));
            gate.Lathe(0, 0, 0, [new(outer, 0), new(MathF.Max(0, inner), 0.01f)], 36, light);
        }

        for (var i = 0; i < 8; i++)
        {
            var clamp = new Model();
            clamp.Box(0, 0, -radius * 0.2f, radius * 0.26f, radius * 0.34f, radius * 0.4f, 0.05f, i % 2 == 0 ? paint.Trim : paint.Wall);
            var (sin, cos) = MathF.SinCos(MathF.Tau * (i + 0.5f) / 8);
            gate.Add(clamp, cos * radius, sin * radius, 0, (MathF.Tau * (i + 0.5f) / 8) + (MathF.PI / 2));
        }

        model.Add(gate,
            Matrix4x4.CreateRotationY(MathF.PI / 2) * Matrix4x4.CreateRotationZ(0.35f) * Matrix4x4.CreateTranslation(0, 0, radius * 1.02f));
    }

    private static void Wall(Model model, Vector2 from, Vector2 to, float height, CityPaint paint)
    {
        Vector2 middle = (from + to) / 2, along = to - from;
        var wall = new Model();
        wall.Box(0, 0, 0, along.Length(), 0.36f, height, 0.06f, paint.Steel);
        wall.Box(0, 0, height, along.Length() * 0.9f, 0.12f, 0.07f, 0, paint.Lamp);
        model.Add(wall, middle.X, middle.Y, 0, MathF.Atan2(along.Y, along.X));
    }

    private static Vector2 Corner(int i, float radius)
    {
        var (sin, cos) = MathF.SinCos(PlatformTurn + (MathF.Tau * i / 6));
        return new(cos * radius, sin * radius);
    }
}
