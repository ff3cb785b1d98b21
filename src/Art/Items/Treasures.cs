using System.Numerics;
using SkiaSharp;
using Voidrim.Art.Solids;

namespace Voidrim.Art.Items;

/// <summary>
/// The models behind the pictures of money and the oldest goods. They lie on the ground plane within ±4 units;
/// the accent colours the part that gives a thing its name.
/// </summary>
internal static class Treasures
{
    public static readonly Finish Gold = new(0xF0B838) { Gloss = 1.3f };
    public static readonly Finish Steel = new(0x9FB4CA) { Gloss = 1.1f };
    public static readonly Finish Dark = new(0x26344A) { Gloss = 0.5f };

    public static void Credits(Model model, SKColor accent)
    {
        var coin = new Finish(accent) { Gloss = 1.3f };
        Stack(-1.5f, -1.3f, 6);
        Stack(1.6f, -1.6f, 4);
        Stack(0.5f, 1.6f, 3);

        void Stack(float x, float y, int coins)
        {
            for (var i = 0; i < coins; i++)
            {
                var shift = i % 2 * 0.14f;
                model.Prism(Outline.Polygon(x + shift, y - shift, 1.75f, 8, 0.39f), i * 0.62f, (i * 0.62f) + 0.54f, 0.12f, coin);
            }

            var top = (coins * 0.62f) - 0.08f;
            model.Prism(
                Outline.Polygon(x, y, 1.15f, 8, 0.39f), top - 0.05f, top + 0.1f, 0.06f, new Finish(accent.Darker(0.25f)) { Gloss = 1 });
            model.Prism([new(x - 0.6f, y), new(x, y - 0.6f), new(x + 0.6f, y), new(x, y + 0.6f)], top, top + 0.24f, 0.08f, coin);
        }
    }

    public static void Metal(Model model, SKColor accent)
    {
        var metal = new Finish(accent) { Gloss = 1.1f };
        Bar(-1.1f, 0, 0);
        Bar(1.3f, 0, 0);
        Bar(0.1f, 0, 1.35f);

        void Bar(float x, float y, float z)
        {
            var bar = new Model();
            Vector2[] foot = Outline.Rectangle(0, 0, 2.2f, 5), cap = Outline.Rectangle(0, 0, 1.5f, 4.2f);
            for (var i = 0; i < 4; i++)
            {
                var next = (i + 1) % 4;
                bar.Quad(new(foot[i], 0), new(foot[next], 0), new(cap[next], 1.25f), new(cap[i], 1.25f), metal);
            }

            bar.Quad(new(cap[0], 1.25f), new(cap[1], 1.25f), new(cap[2], 1.25f), new(cap[3], 1.25f), metal);
            bar.Prism(Outline.Rectangle(0, 0, 0.8f, 2.6f), 1.2f, 1.36f, 0.06f, new Finish(accent.Darker(0.3f)) { Gloss = 1 });
            model.Add(bar, x, y, z);
        }
    }

    public static void Particle(Model model, SKColor accent)
    {
        var core = new Finish(accent) { Gloss = 1.6f, Glow = accent.Rgb() * 0.35f };
        model.Ball(0, 0, 2.2f, 1.7f, core, 28);
        for (var i = 0; i < 3; i++)
        {
            var orbit = new Model();
            orbit.Ring(0, 0, 0, 3.1f, 0.13f, new Finish(accent.Lighter(0.7f)) { Gloss = 1.2f }, 48);
            orbit.Ball(3.1f, 0, 0, 0.42f, Finish.Light(accent.Lighter(0.7f), 0.9f), 12);
            model.Add(orbit,
                Matrix4x4.CreateRotationX(1.05f) * Matrix4x4.CreateRotationZ(i * MathF.PI * 2 / 3) * Matrix4x4.CreateTranslation(
                    0, 0, 2.2f));
        }
    }

    public static void Crystal(Model model, SKColor accent)
    {
        var gem = new Finish(accent) { Gloss = 1.8f, Glow = accent.Rgb() * 0.2f };
        var pale = gem with { Colour = accent.Lighter(0.5f).Rgb() };
        Shard(0, 0, 1.25f, 6.2f, 0, 0);
        Shard(0.9f, 1.1f, 0.85f, 4.2f, 0.42f, 0.9f);
        Shard(1.2f, -0.9f, 0.8f, 3.8f, 0.5f, -0.6f);
        Shard(-0.9f, 1, 0.8f, 4.4f, 0.4f, 2.2f);
        Shard(-1.1f, -0.9f, 0.85f, 4.6f, 0.36f, 3.9f);

        void Shard(float x, float y, float radius, float height, float lean, float towards)
        {
            var shard = new Model();
            shard.Lathe(0, 0, -0.4f, [new(radius * 0.7f, 0), new(radius, height * 0.68f)], 6, gem, false);
            shard.Lathe(0, 0, -0.4f, [new(radius, height * 0.68f), new(0, height)], 6, pale, false);
            model.Add(shard,
                Matrix4x4.CreateRotationY(lean) * Matrix4x4.CreateRotationZ(towards) * Matrix4x4.CreateTranslation(x * 0.6f, y * 0.6f, 0));
        }
    }

    public static void Energy(Model model, SKColor accent)
    {
        var bolt = new Finish(accent) { Gloss = 1.3f, Glow = accent.Rgb() * 0.25f };
        model.Prism([new(0.9f, -3.8f), new(-2.2f, 0.5f), new(-0.3f, 0.5f), new(-1.1f, 3.9f), new(2.3f, -0.7f), new(0.4f, -0.7f),
            new(2.1f, -3.8f)], 0, 1.2f, 0.3f, bolt);
    }

    public static void Book(Model model, SKColor accent)
    {
        Finish cover = new Finish(accent) { Gloss = 0.8f }, paper = new(0xE8E4D4);
        model.Box(0, 0, 0, 6, 4.8f, 0.3f, 0.08f, cover);
        model.Box(0.1f, 0, 0.3f, 5.6f, 4.4f, 1.1f, 0, paper);
        model.Box(0, 0, 1.4f, 6, 4.8f, 0.3f, 0.1f, cover);
        model.Box(0, -2.3f, 0, 6, 0.3f, 1.6f, 0.1f, cover);
        model.Prism(Outline.Chamfered(0, 0.1f, 4.9f, 3.6f, 0.5f), 1.6f, 1.78f, 0.06f, Gold);
        model.Prism(Outline.Chamfered(0, 0.1f, 4.5f, 3.2f, 0.4f), 1.7f, 1.84f, 0.02f, cover);
        model.Prism(
            Relief.Star(5, 1.35f, 0.6f, 0.1f), 1.8f, 2.06f, 0.1f, Finish.Light(new(0xFFFFE08A), 0.5f) with { Colour = Tint.Rgb(0xFFD858) });
    }

    public static void Blueprint(Model model, SKColor accent)
    {
        Finish sheet = new Finish(accent) { Gloss = 0.4f }, line = new Finish(accent.Lighter(0.8f)) { Glow = accent.Rgb() * 0.4f };
        model.Box(0.2f, 0, 0, 5, 5.4f, 0.12f, 0, sheet);
        model.Bar(new(-2.5f, -2.9f, 0.5f), new(-2.5f, 2.9f, 0.5f), 0.6f, 0.6f, sheet, 16);
        model.Bar(new(2.8f, -2.9f, 0.45f), new(2.8f, 2.9f, 0.45f), 0.5f, 0.5f, sheet, 16);
        for (var i = 0; i < 5; i++)
        {
            model.Box(0.2f, -2f + i, 0.12f, 4f, 0.05f, 0.02f, 0, sheet with { Colour = accent.Lighter(0.25f).Rgb() });
        }

        model.Prism(
            Outline.Mirrored(new(-1.4f, 0.5f), new(-1.1f, 1.6f), new(-0.2f, 0.8f), new(1.2f, 0.45f), new(2f, 0)), 0.12f, 0.24f, 0, line);
        model.Prism(Outline.Mirrored(new(-1.1f, 0.35f), new(-0.3f, 0.5f), new(1f, 0.25f), new(1.5f, 0)), 0.2f, 0.28f, 0, sheet);
    }

    public static void Chip(Model model, SKColor accent)
    {
        for (var i = 0; i < 6; i++)
        {
            var at = -2f + (i * 0.8f);
            model.Box(at, 0, 0, 0.36f, 6.6f, 0.3f, 0.05f, Gold);
            model.Box(0, at, 0, 6.6f, 0.36f, 0.3f, 0.05f, Gold);
        }

        model.Prism(Outline.Chamfered(0, 0, 5.4f, 5.4f, 0.6f), 0.1f, 1, 0.16f, Dark);
        model.Prism(Outline.Chamfered(0, 0, 3.4f, 3.4f, 0.5f), 0.9f, 1.35f, 0.14f, Steel);
        model.Prism(Outline.Chamfered(0, 0, 2.3f, 2.3f, 0.35f), 1.3f, 1.5f, 0.05f, Finish.Light(accent, 0.8f));
    }

    public static void RepairKit(Model model, SKColor accent)
    {
        Finish shell = new Finish(accent) { Gloss = 0.9f }, white = new(0xF4F4F4);
        model.Prism(Outline.Chamfered(0, 0, 4.4f, 6, 0.6f), 0, 2.6f, 0.25f, shell);
        model.Prism(Outline.Chamfered(0, 0, 4.5f, 6.1f, 0.6f), 1.5f, 1.75f, 0, Dark);
        model.Box(0, 0, 2.5f, 0.9f, 3, 0.34f, 0.1f, white);
        model.Box(0, 0, 2.5f, 3, 0.9f, 0.34f, 0.1f, white);
        model.Bar(new(2.4f, -1.1f, 1.7f), new(3.1f, -1.1f, 1.7f), 0.2f, 0.2f, Steel, 8);
        model.Bar(new(2.4f, 1.1f, 1.7f), new(3.1f, 1.1f, 1.7f), 0.2f, 0.2f, Steel, 8);
        model.Bar(new(3.1f, -1.2f, 1.7f), new(3.1f, 1.2f, 1.7f), 0.25f, 0.25f, Steel, 8);
    }

    public static void Key(Model model, SKColor accent)
    {
        model.Ring(0, -2.3f, 0.6f, 1.35f, 0.42f, Gold, 32);
        model.Ball(0, -2.3f, 0.6f, 0.62f, Finish.Light(accent, 0.7f), 14);
        model.Box(0, 1.4f, 0.25f, 0.75f, 4.6f, 0.75f, 0.15f, Gold);
        model.Box(0.8f, 3.2f, 0.25f, 1.1f, 0.6f, 0.75f, 0.12f, Gold);
        model.Box(0.65f, 2.1f, 0.25f, 0.8f, 0.6f, 0.75f, 0.12f, Gold);
        model.Box(0, -0.5f, 0.15f, 1.3f, 0.5f, 0.95f, 0.12f, Steel);
    }

    public static void Card(Model model, SKColor accent)
    {
        var back = new Finish(accent) { Gloss = 0.9f };
        model.Prism(Outline.Chamfered(0.5f, 0.6f, 6.4f, 4.4f, 0.5f), 0, 0.25f, 0.08f, Dark);
        model.Prism(Outline.Chamfered(0, 0, 6.4f, 4.4f, 0.5f), 0.5f, 0.8f, 0.1f, Gold);
        model.Prism(Outline.Chamfered(0, 0, 5.8f, 3.8f, 0.4f), 0.75f, 0.86f, 0.03f, back);
        model.Prism(
            Relief.Star(5, 1.5f, 0.68f), 0.82f, 1.1f, 0.1f, Finish.Light(new(0xFFFFE08A), 0.45f) with { Colour = Tint.Rgb(0xFFD858) });
    }
}
