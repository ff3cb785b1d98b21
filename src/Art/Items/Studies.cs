using System.Numerics;
using SkiaSharp;
using Voidrim.Art.Solids;
using static Voidrim.Art.Items.Relief;
using static Voidrim.Art.Items.Treasures;

namespace Voidrim.Art.Items;

/// <summary>What is known about a science: a written leaf, under the tool of those who wrote it.</summary>
internal static class Studies
{
    private static readonly Finish Handle = new(0x9A6234) { Gloss = 0.5f };

    public static void Notebook(Model model, SKColor accent)
    {
        model.Prism(Outline.Chamfered(0.3f, 0, 6.6f, 5.2f, 0.3f), 0, 0.3f, 0.06f, Painted(accent));
        model.Box(0.4f, 0, 0.3f, 6, 4.7f, 0.4f, 0, Paper);
        for (var i = 0; i < 5; i++)
        {
            var ring = new Model();
            ring.Ring(0, 0, 0, 0.65f, 0.16f, Steel, 14);
            model.Add(ring, Matrix4x4.CreateRotationX(MathF.PI / 2) * Matrix4x4.CreateTranslation(-3, -2 + i, 0.5f));
            model.Box(-1.4f + (i * 0.95f), -0.2f, 0.7f, 0.2f, 3.4f, 0.04f, 0, Dark);
        }

        model.Bar(At(0.4f, -2.3f, 1.1f), At(4, 2.6f, 1.1f), 0.4f, 0.4f, new Finish(0xF0B838) { Gloss = 0.7f }, 6);
        model.Bar(At(0.4f, -2.3f, 1.1f), At(-0.25f, -3.2f, 1.1f), 0.4f, 0.05f, Parchment, 6);
    }

    public static void Building(Model model, SKColor accent)
    {
        Leaf(model, -1, 0.8f);
        var rule = new Finish(accent) { Gloss = 1 };
        model.Prism(Shape((3.9f, 3.9f), (3.9f, -3.9f), (2.6f, -3.9f), (2.6f, 1.2f)), 0.5f, 1.1f, 0.08f, rule);
        model.Prism(Shape((2.6f, -3.9f), (-4, -3.9f), (-2.3f, -2.6f), (2.6f, -2.6f)), 0.5f, 1.1f, 0.08f, rule);
        model.Prism(Shape((3.9f, 3.9f), (-4, -3.9f), (-2, -3.4f), (3.4f, 2)), 0.5f, 1.1f, 0.08f, rule);
    }

    public static void Mining(Model model, SKColor accent)
    {
        Leaf(model, 1, -0.9f);
        model.Bar(At(2.6f, -3.8f, 0.9f), At(-1.5f, 2.2f, 0.9f), 0.42f, 0.36f, Handle);
        var head = new Model();
        head.Prism([new(-2.1f, -4.4f), new(-3.2f, -2.4f), new(-3.6f, 0), new(-3.2f, 2.4f), new(-2.1f, 4.4f), new(-2.3f, 2.2f),
            new(-2.5f, 0), new(-2.3f, -2.2f)], 0.5f, 1.5f, 0.2f, Steel);
        head.Box(-3, 0, 0.4f, 1.5f, 1.3f, 1.3f, 0.15f, Painted(accent));
        model.Add(head, 0.3f, 0.3f, 0, 0.6f);
    }

    public static void Particle(Model model, SKColor accent)
    {
        Leaf(model, -1.1f, -1.2f);
        var magnet = new Model();
        magnet.Prism(Outline.Arc(1.1f, 2.9f, -MathF.PI / 2, MathF.PI / 2), 0.5f, 1.6f, 0.25f, Painted(accent));
        foreach (var side in (float[])[-2, 2])
        {
            magnet.Box(-0.9f, side, 0.5f, 1.8f, 1.8f, 1.1f, 0.2f, Painted(accent));
            magnet.Box(-2.4f, side, 0.5f, 1.2f, 1.8f, 1.1f, 0.2f, Steel);
        }

        model.Add(magnet, -0.6f, 0.8f, 0, 2.5f);
        model.Ball(2.9f, -0.2f, 1, 0.6f, Finish.Light(accent.Lighter(0.5f), 1), 12);
    }

    public static void Weapon(Model model, SKColor accent)
    {
        Leaf(model, -1.5f, -0.3f);
        var shell = new Finish(accent) { Gloss = 1 };
        model.Bar(At(1.4f, -2.5f, 1.3f), At(1.4f, 1.6f, 1.3f), 1.15f, 1.15f, Steel, 20);
        model.Bar(At(1.4f, 1.6f, 1.3f), At(1.4f, 4.2f, 1.3f), 1.15f, 0.1f, shell, 20);
        model.Bar(At(1.4f, -1.4f, 1.3f), At(1.4f, -0.7f, 1.3f), 1.22f, 1.22f, shell, 20);
        foreach (var side in (float[])[-1, 1])
        {
            model.Prism(Shape((1.4f + side, -1.2f), (1.4f + (side * 2.7f), -2.8f), (1.4f + (side * 2.7f), -4),
                (1.4f + (side * 0.6f), -2.8f)), 1, 1.5f, 0.1f, shell);
        }

        model.Bar(At(1.4f, -2.5f, 1.3f), At(1.4f, -3.4f, 1.3f), 0.7f, 0.95f, Dark, 16);
    }

    public static void Hull(Model model, SKColor accent)
    {
        Leaf(model, 0.4f, -1.4f);
        var steel = new Finish(0xC4D2E2) { Gloss = 1.2f };
        model.Prism(Shape((-3.7f, 2.7f), (3.8f, 2.7f), (3.8f, 1.5f), (-3.7f, 1.5f)), 0.5f, 1.1f, 0.1f, steel);
        model.Prism(Shape((-3.7f, 1.7f), (-2.3f, 1.7f), (-2.3f, 0.3f), (-2.8f, -2.5f), (-3.7f, -1)), 0.5f, 1.1f, 0.1f, steel);
        model.Prism(Shape((2.6f, 1.7f), (1.2f, 1.7f), (1.2f, 0.3f), (1.7f, -2.5f), (2.6f, -1)), 0.5f, 1.1f, 0.1f, steel);
        model.Prism(Shape((0.9f, 3.3f), (3, 3.3f), (3, 1.2f), (0.9f, 1.2f)), 0.9f, 1.6f, 0.15f, Painted(accent));
    }

    public static void Engine(Model model, SKColor accent)
    {
        Leaf(model, 1.3f, 1.1f);
        model.Prism(Even((0, -1.6f), (1.8f, -2), (1, -3.2f), (0, -4.3f)), 0.5f, 1.2f, 0.2f, Finish.Light(new(0xFFFF7A18), 0.8f));
        model.Bar(At(0, 2.6f, 1.2f), At(0, 1, 1.2f), 1.5f, 0.8f, Painted(accent), 20);
        model.Bar(At(0, 1, 1.2f), At(0, -0.6f, 1.2f), 0.8f, 1.9f, Steel, 24);
        model.Bar(At(0, -0.6f, 1.2f), At(0, -1.8f, 1.2f), 1.9f, 2.7f, Steel, 24);
        model.Bar(At(-1.7f, 3, 1.1f), At(1.7f, 3, 1.1f), 0.45f, 0.45f, Gold, 10);
    }

    public static void Trade(Model model, SKColor accent)
    {
        Leaf(model, 0, -1.4f);
        model.Bar(At(0, -3.2f, 1), At(0, 3.6f, 1), 0.35f, 0.3f, Gold);
        model.Bar(At(-3.3f, 2.2f, 1.2f), At(3.3f, 3, 1.2f), 0.26f, 0.26f, Gold);
        model.Ball(-3.7f, 0, 1, 0.45f, Gold, 12);
        model.Prism(Even((0, -2.8f), (1.8f, -3.2f), (1.8f, -3.9f), (0, -3.9f)), 0.5f, 1.4f, 0.15f, Gold);
        foreach (var (right, up) in ((float, float)[])[(-3, 2.2f), (3, 3)])
        {
            model.Bar(At(right, up, 1.2f), At(right - 1, up - 2.6f, 1.2f), 0.1f, 0.1f, Steel, 6);
            model.Bar(At(right, up, 1.2f), At(right + 1, up - 2.6f, 1.2f), 0.1f, 0.1f, Steel, 6);
            model.Prism(Shape((right - 1.4f, up - 2.5f), (right + 1.4f, up - 2.5f), (right + 0.7f, up - 3.5f), (right - 0.7f, up - 3.5f)),
                0.7f, 1.6f, 0.15f, Painted(accent));
        }
    }

    public static void Command(Model model, SKColor accent)
    {
        Leaf(model, 1.2f, 1);
        model.Bar(At(3.9f, -1.6f, 1.3f), At(1.6f, -0.8f, 1.3f), 0.75f, 0.75f, Gold, 20);
        model.Bar(At(1.9f, -0.9f, 1.3f), At(-0.7f, 0.1f, 1.3f), 1, 1, Painted(accent), 20);
        model.Bar(At(-0.5f, 0, 1.3f), At(-3.3f, 1.1f, 1.3f), 1.3f, 1.3f, Handle, 20);
        model.Bar(At(-3.2f, 1.05f, 1.3f), At(-4, 1.4f, 1.3f), 1.6f, 1.6f, Gold, 20);
    }

    /// <summary>For captains who start anew: the cap of those who have learnt.</summary>
    public static void Training(Model model, SKColor accent)
    {
        var cloth = new Finish(accent) { Gloss = 0.3f };
        model.Lathe(0, 0, 0, [new(2.2f, 0), new(2.3f, 1.9f)], 28, cloth);
        model.Prism(Outline.Polygon(0, 0, 4, 4), 1.9f, 2.4f, 0.1f, new Finish(accent.Lighter(0.12f)) { Gloss = 0.5f });
        model.Cylinder(0, 0, 2.4f, 0.4f, 0.25f, Gold, 12);
        model.Bar(new(0, 0, 2.55f), new(1.7f, 2.5f, 2.5f), 0.13f, 0.13f, Gold, 6);
        model.Bar(new(1.7f, 2.5f, 2.5f), new(1.8f, 2.7f, -0.2f), 0.13f, 0.13f, Gold, 6);
        model.Bar(new(1.8f, 2.7f, -0.1f), new(1.8f, 2.7f, -1.6f), 0.25f, 0.5f, Gold, 8);
    }

    public static void Microscope(Model model, SKColor accent)
    {
        var body = Painted(accent);
        model.Prism(Outline.Chamfered(0.2f, 0, 3.4f, 5, 0.7f), 0, 0.8f, 0.15f, Dark);
        model.Bar(new(0, 1.7f, 0.6f), new(0, 2.4f, 2.8f), 0.5f, 0.5f, body, 12);
        model.Bar(new(0, 2.4f, 2.7f), new(0, 1.3f, 5.2f), 0.5f, 0.5f, body, 12);
        model.Box(0, -0.2f, 2.1f, 2.4f, 3, 0.35f, 0.05f, Steel);
        model.Bar(new(0, -0.6f, 2.9f), new(0, 0.4f, 5.2f), 0.55f, 0.8f, Steel, 16);
        model.Bar(new(0, 0.4f, 5.2f), new(0, 1.2f, 7.2f), 0.95f, 0.75f, body, 16);
        model.Bar(new(0, 1.2f, 7.2f), new(0, 1.5f, 7.9f), 1, 1, Gold, 16);
        model.Ball(0, -0.5f, 2.5f, 0.4f, Finish.Light(new(0xFF8AF0C0), 1), 10);
    }

    private static void Leaf(Model model, float right, float up)
    {
        var leaf = new Model();
        leaf.Box(0, 0, 0, 4.6f, 3.8f, 0.2f, 0, Paper);
        for (var i = 0; i < 4; i++)
        {
            leaf.Box(-1.5f + i, 0, 0.2f, 0.22f, 2.8f, 0.04f, 0, Dark);
        }

        model.Add(leaf, -up, right, 0, right * -0.12f);
    }
}
