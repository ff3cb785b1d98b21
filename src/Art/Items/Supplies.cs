using System.Numerics;
using SkiaSharp;
using Voidrim.Art.Solids;
using static Voidrim.Art.Items.Treasures;

namespace Voidrim.Art.Items;

/// <summary>Things that are opened, used up or handed over.</summary>
internal static class Supplies
{
    public static void Chest(Model model, SKColor accent)
    {
        var shell = new Finish(accent) { Gloss = 0.25f };
        model.Prism(Outline.Chamfered(0, 0, 4.6f, 6.6f, 0.5f), 0, 2.3f, 0.1f, Steel);
        model.Prism(Outline.Chamfered(0, 0, 4.3f, 6.3f, 0.4f), 2.2f, 2.5f, 0, Finish.Light(accent.Lighter(0.5f), 0.9f));
        model.Prism(Outline.Chamfered(0, 0, 4.8f, 6.8f, 0.5f), 2.5f, 4.1f, 0.8f, shell);
        foreach (var y in (float[])[-2.1f, 2.1f])
        {
            model.Box(0, y, 0, 4.9f, 0.7f, 2.3f, 0.08f, Gold);
            model.Prism(Outline.Rectangle(0, y, 5f, 0.7f), 2.5f, 4.25f, 0.75f, Gold);
        }

        model.Box(2.4f, 0, 1.5f, 0.5f, 1.3f, 1.6f, 0.12f, Gold);
        model.Box(2.6f, 0, 2, 0.4f, 0.5f, 0.6f, 0.05f, Finish.Light(accent.Lighter(0.5f), 1));
    }

    public static void Gift(Model model, SKColor accent)
    {
        var wrap = new Finish(accent) { Gloss = 0.7f };
        model.Box(0, 0, 0, 5, 5, 3.4f, 0.12f, wrap);
        model.Box(0, 0, 3.1f, 5.4f, 5.4f, 0.9f, 0.14f, new Finish(accent.Lighter(0.15f)) { Gloss = 0.7f });
        model.Box(0, 0, 0, 5.1f, 1, 4.1f, 0.05f, Gold);
        model.Box(0, 0, 0, 1, 5.1f, 4.1f, 0.05f, Gold);
        model.Prism(Outline.Rectangle(0, 0, 5.5f, 1), 3.1f, 4.1f, 0.05f, Gold);
        model.Prism(Outline.Rectangle(0, 0, 1, 5.5f), 3.1f, 4.1f, 0.05f, Gold);
        for (var i = 0; i < 4; i++)
        {
            var loop = new Model();
            loop.Ring(1.1f, 0, 0, 0.85f, 0.3f, Gold, 20);
            model.Add(loop,
                Matrix4x4.CreateRotationY(-0.5f) * Matrix4x4.CreateRotationZ((MathF.PI / 4) + (i * MathF.PI / 2))
                    * Matrix4x4.CreateTranslation(0, 0, 4.2f));
        }

        model.Ball(0, 0, 4.4f, 0.5f, Gold, 12);
    }

    public static void Clock(Model model, SKColor accent)
    {
        model.Cylinder(0, 0, 0, 3.5f, 1, Dark, 40, 0.15f);
        model.Ring(0, 0, 0.9f, 3.2f, 0.42f, new Finish(accent) { Gloss = 1.1f }, 44);
        model.Cylinder(0, 0, 0.9f, 2.9f, 0.12f, Relief.Paper, 36);
        for (var i = 0; i < 12; i++)
        {
            var tick = new Model();
            tick.Box(2.35f, 0, 1, i % 3 == 0 ? 0.8f : 0.4f, i % 3 == 0 ? 0.34f : 0.18f, 0.08f, 0, Dark);
            model.Add(tick, 0, 0, 0, MathF.Tau * i / 12);
        }

        model.Bar(new(0, 0, 1.3f), new(-1.9f, 0, 1.3f), 0.2f, 0.12f, Dark, 8);
        model.Bar(new(0, 0, 1.4f), new(0.8f, 1.2f, 1.4f), 0.24f, 0.16f, Dark, 8);
        model.Cylinder(0, 0, 1, 0.42f, 0.6f, Gold, 14, 0.1f);
        model.Bar(new(-3.6f, 0, 0.7f), new(-4.4f, 0, 0.7f), 0.5f, 0.5f, Gold, 12);
    }

    public static void Badge(Model model, SKColor accent)
    {
        model.Prism(Outline.Chamfered(0.3f, 0, 6.2f, 4.8f, 0.5f), 0, 0.4f, 0.12f, Relief.Paper);
        model.Prism(Outline.Chamfered(-2.2f, 0, 1.3f, 4.8f, 0.4f), 0.35f, 0.55f, 0.05f, new Finish(accent) { Gloss = 0.8f });
        model.Box(-3.1f, 0, 0.1f, 0.5f, 1.5f, 0.6f, 0.1f, Steel);
        model.Cylinder(-0.3f, 0, 0.4f, 0.85f, 0.14f, new Finish(accent.Darker(0.2f)), 20);
        model.Prism([new(0.6f, -1.5f), new(0.6f, 1.5f), new(1.2f, 1.7f), new(1.5f, 1.7f), new(1.5f, -1.7f), new(1.2f, -1.7f)], 0.4f, 0.54f,
            0.02f, new Finish(accent.Darker(0.2f)));
        model.Box(2.2f, 0, 0.4f, 0.3f, 3.4f, 0.06f, 0, Dark);
        model.Box(2.8f, 0.4f, 0.4f, 0.3f, 2.6f, 0.06f, 0, Dark);
    }

    public static void Flask(Model model, SKColor accent)
    {
        var glass = new Finish(accent.Lighter(0.55f)) { Gloss = 1.8f };
        var liquid = new Finish(accent) { Gloss = 1.6f, Glow = accent.Rgb() * 0.4f };
        model.Lathe(0, 0, 0, [new(0, 0), new(2.4f, 0), new(2.8f, 0.5f), new(2.1f, 2.8f)], 28, liquid);
        model.Lathe(0, 0, 0, [new(2.1f, 2.8f), new(1, 4.2f), new(0.95f, 5.4f)], 28, glass);
        model.Ring(0, 0, 5.4f, 1.05f, 0.22f, glass, 24);
        model.Cylinder(0, 0, 5.3f, 0.9f, 0.9f, Gold, 18, 0.15f);
        model.Ring(0, 0, 0.4f, 2.75f, 0.18f, Steel, 32);
    }

    /// <summary>A canister whose filling shines between two caps.</summary>
    public static void Cell(Model model, SKColor accent)
    {
        model.Cylinder(0, 0, 0, 2.2f, 1.2f, Steel, 28, 0.2f);
        model.Cylinder(0, 0, 1.1f, 1.7f, 3.2f, new Finish(accent) { Gloss = 1.5f, Glow = accent.Rgb() * 0.7f }, 28);
        model.Cylinder(0, 0, 4.2f, 2.2f, 1.1f, Steel, 28, 0.3f);
        model.Cylinder(0, 0, 5.2f, 0.9f, 0.5f, Gold, 18, 0.1f);
        for (var i = 0; i < 5; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / 5);
            model.Bar(new(cos * 1.95f, sin * 1.95f, 1), new(cos * 1.95f, sin * 1.95f, 4.4f), 0.2f, 0.2f, Dark, 8);
        }
    }

    public static void Ticket(Model model, SKColor accent)
    {
        var sheet = new Finish(accent) { Gloss = 0.6f };
        model.Prism(Notched(6.8f, 4), 0, 0.3f, 0.08f, sheet);
        model.Prism(Notched(6.2f, 3.4f), 0.28f, 0.36f, 0.02f, new Finish(accent.Lighter(0.35f)) { Gloss = 0.6f });
        model.Prism(Relief.Star(5, 1.2f, 0.55f, 0, -0.9f), 0.34f, 0.6f, 0.08f, Gold);
        for (var i = 0; i < 5; i++)
        {
            model.Box(-1.6f, -1.2f + (i * 0.6f), 0.34f, 0.16f, 0.34f, 0.06f, 0, Dark);
        }

        static Vector2[] Notched(float length, float width)
        {
            float l = length / 2, w = width / 2;
            return [new(-l, -w), new(-2f, -w), new(-1.6f, -w + 0.45f), new(-1.2f, -w), new(l, -w), new(l, w), new(-1.2f, w),
                new(-1.6f, w - 0.45f), new(-2f, w), new(-l, w)];
        }
    }

    public static void Flag(Model model, SKColor accent)
    {
        model.Cylinder(0, 0, 0, 1.7f, 0.7f, Steel, 20, 0.2f);
        model.Bar(new(0, 0, 0.5f), new(0, 0, 7), 0.2f, 0.16f, Gold, 10);
        model.Ball(0, 0, 7.1f, 0.36f, Gold, 12);
        var cloth = new Finish(accent) { Gloss = 0.3f };
        for (var i = 0; i < 8; i++)
        {
            // The cloth moves in a wind that grows towards its free end.
            float from = i * 0.5f, to = from + 0.5f;
            model.Quad(Edge(from, 3.2f), Edge(to, 3.2f), Edge(to, 6.6f), Edge(from, 6.6f), cloth);
            model.Quad(Edge(from, 4.6f, 0.03f), Edge(to, 4.6f, 0.03f), Edge(to, 5.2f, 0.03f), Edge(from, 5.2f, 0.03f), Gold);
        }

        static Vector3 Edge(float along, float height, float off = 0) =>
            new((MathF.Sin(along * 1.8f) * along * 0.14f) + off, 0.1f + along, height - (along * 0.08f));
    }

    public static void Shards(Model model, SKColor accent)
    {
        var gem = new Finish(accent) { Gloss = 1.6f, Glow = accent.Rgb() * 0.25f };
        (float X, float Y, float Size, float Turn)[] pieces =
        [
            (-1.6f, -1.5f, 1.9f, 0.3f), (1.4f, -1.2f, 1.6f, 1.9f), (0, 1.5f, 2.1f, 3.4f), (2.3f, 1.6f, 1f, 0.9f),
            (-2.6f, 1.2f, 1.1f, 2.5f),
        ];
        foreach (var (x, y, size, turn) in pieces)
        {
            var shard = new Model();
            shard.Prism([new(-size, -size * 0.5f), new(size * 0.2f, -size * 0.9f), new(size, 0.1f * size), new(-size * 0.1f, size * 0.8f)],
                0, 0.9f * size, 0.3f * size, gem);
            model.Add(shard, x, y, 0, turn);
        }
    }
}
