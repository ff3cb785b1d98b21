/*
 * Builds models of books, passes and torn chart pieces out of simple solids. Outlines made with
 * Shape or Relief.Star are given as right and up, while boxes, bars and rings use the model's own
 * axes, where x runs down the page and y to the right. Keep the two apart when moving a part.
 * Composite things are built in a model of their own first, then turned, shrunk and lifted into
 * the caller's model as a whole.
 */
using System.Numerics;
using SkiaSharp;
using Voidrim.Art.Solids;
using static Voidrim.Art.Items.Relief;
using static Voidrim.Art.Items.Treasures;

namespace Voidrim.Art.Items;

/// <summary>Books and passes. No two lie in the same way.</summary>
internal static class Papers
{
    /// <summary>Lies open.</summary>
    public static void Logbook(Model model, SKColor accent)
    {
        model.Prism(Even((0, 2.5f), (4.2f, 2.9f), (4.2f, -2.5f), (0, -2.9f)), 0, 0.3f, 0.08f, Painted(accent));
        var page = new Model();
        page.Prism(
            Shape((0.05f, 2.2f), (0.8f, 2.6f), (3.9f, 2.5f), (3.9f, -2.3f), (0.8f, -2.2f), (0.05f, -2.6f)), 0.3f, 0.9f, 0.12f, Parchment);
        // Lines of writing, stacked along x and 2.4 long in y. They start at 0.9, the top of the
        // page, and belong to the page so that AddPair carries them to both halves.
        for (var i = 0; i < 4; i++)
        {
            page.Box(-1.5f + (i * 0.95f), 2.2f, 0.9f, 0.24f, 2.4f, 0.04f, 0, Dark);
        }

        model.AddPair(page, 0, 0);
        model.Prism(Shape((0.9f, -2), (1.6f, -2), (1.6f, -4), (1.25f, -3.5f), (0.9f, -4)), 0.9f, 1, 0.02f, new Finish(0xC83A38));
    }

    /// <summary>Folds like a chart, to fit a pocket.</summary>
    public static void Manual(Model model, SKColor accent)
    {
        for (var i = 0; i < 4; i++)
        {
            // The sign of low flips from panel to panel, which makes the folds meet: the first
            // panel's upper edge falls from 3.2 to 1.8, and the second's climbs from 1.8 back to
            // 3.2.
            float left = -4 + (i * 2), low = i % 2 == 0 ? -0.7f : 0.7f;
            var colour = i % 2 == 0 ? accent : accent.Lighter(0.35f);
            model.Prism(Shape((left, 2.5f - low), (left + 2, 2.5f + low), (left + 2, -2.5f + low), (left, -2.5f - low)), 0, 0.35f, 0.05f,
                Painted(colour));
            // The first panel gets no writing, as the star stands there. A line starts and ends
            // 0.6 of the way from the panel's middle to its edges, so 0.6 of low gives it the same
            // slant as the panel.
            for (var line = 0; i > 0 && line < 3; line++)
            {
                var up = 1.3f - (line * 1.2f);
                model.Prism(Shape((left + 0.4f, up + 0.15f - (low * 0.6f)), (left + 1.6f, up + 0.15f + (low * 0.6f)),
                    (left + 1.6f, up - 0.15f + (low * 0.6f)), (left + 0.4f, up - 0.15f - (low * 0.6f))), 0.34f, 0.4f, 0, Paper);
            }
        }

        model.Prism(Relief.Star(5, 0.8f, 0.36f, -3), 0.34f, 0.55f, 0.05f, Gold);
    }

    /// <summary>A closed book over a sword.</summary>
    public static void Diary(Model model, SKColor accent)
    {
        var sword = new Model();
        sword.Prism([new(-5.7f, 0), new(-4.6f, -0.5f), new(2.8f, -0.5f), new(2.8f, 0.5f), new(-4.6f, 0.5f)], 0, 0.5f, 0.15f, Steel);
        sword.Box(2.9f, 0, 0, 0.6f, 2.8f, 0.8f, 0.15f, Gold);
        sword.Bar(new(3.1f, 0, 0.4f), new(4.8f, 0, 0.4f), 0.36f, 0.36f, Dark, 8);
        sword.Ball(5.1f, 0, 0.4f, 0.5f, Gold, 10);
        // The sword is longer than the 8 units a picture holds. Laid across the diagonal at 0.87
        // of its size, its tip at 5.7 comes to about 3.5 on either axis.
        model.Add(sword, 0, 0, 0, -0.8f, 0.87f);
        var book = new Model();
        Book(book, accent);
        // Lifted by 0.6 to clear the blade, which is no more than 0.5 thick.
        model.Add(book, 0, 0, 0.6f, 0.1f, 0.72f);
    }

    /// <summary>Three volumes and a crown.</summary>
    public static void Memoirs(Model model, SKColor accent)
    {
        for (var i = 0; i < 3; i++)
        {
            var volume = new Model();
            var cover = Painted(i == 1 ? accent.Lighter(0.3f) : accent);
            volume.Box(0, 0, 0, 4.6f, 5.8f, 0.22f, 0.05f, cover);
            volume.Box(-0.1f, 0, 0.2f, 4.3f, 5.5f, 1, 0, Parchment);
            volume.Box(0, 0, 1.15f, 4.6f, 5.8f, 0.22f, 0.05f, cover);
            volume.Box(2.2f, 0, 0, 0.3f, 5.8f, 1.3f, 0.05f, cover);
            volume.Box(2.3f, -1.7f, 0.1f, 0.3f, 0.4f, 1.2f, 0, Gold);
            volume.Box(2.3f, 1.7f, 0.1f, 0.3f, 0.4f, 1.2f, 0, Gold);
            // A volume is 1.37 thick, so steps of 1.4 stack them without touching. The turns of
            // -0.16, 0 and 0.16 make the pile look untidy, and its top at 4.17 is why the crown
            // begins at 4.2.
            model.Add(volume, 0, 0, i * 1.4f, (i - 1) * 0.16f);
        }

        for (var i = 0; i < 6; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / 6);
            // The prongs lean outwards, from a radius of 1.5 at the foot to 1.9 at the tip, where
            // a ball closes each.
            model.Bar(new(cos * 1.5f, sin * 1.5f, 4.2f), new(cos * 1.9f, sin * 1.9f, 6.3f), 0.65f, 0.08f, Gold, 6);
            model.Ball(cos * 1.95f, sin * 1.95f, 6.4f, 0.26f, Gold, 8);
        }

        model.Cylinder(0, 0, 4.2f, 1.7f, 0.9f, Gold, 24, 0.1f);
    }

    /// <summary>A card on a ribbon, to wear round the neck.</summary>
    public static void Pass(Model model, SKColor accent)
    {
        var ribbon = new Finish(accent.Lighter(0.15f)) { Gloss = 0.4f };
        model.Prism(Shape((-0.5f, 0.9f), (0.3f, 0.9f), (2.4f, 4.2f), (1.4f, 4.2f)), 0, 0.3f, 0.05f, ribbon);
        // Mirrors the first strap but lies 0.1 higher, so that it passes over it where the two
        // cross.
        model.Prism(Shape((0.5f, 0.9f), (-0.3f, 0.9f), (-2.4f, 4.2f), (-1.4f, 4.2f)), 0.1f, 0.4f, 0.05f, ribbon);
        model.Box(-1, 0, 0.1f, 0.9f, 1.1f, 0.7f, 0.15f, Steel);
        model.Prism(Outline.Chamfered(1.8f, 0, 4.6f, 5, 0.4f), 0, 0.6f, 0.12f, Gold);
        model.Prism(Outline.Chamfered(1.8f, 0, 4, 4.4f, 0.3f), 0.55f, 0.7f, 0.03f, Painted(accent));
        model.Prism(Relief.Star(5, 1.6f, 0.74f, 0, -1.8f), 0.68f, 1, 0.1f, new Finish(0xFFE8A0) { Gloss = 1 });
    }

    /// <summary>The same card, with the grades that come along.</summary>
    public static void PassAndLevels(Model model, SKColor accent)
    {
        var pass = new Model();
        Pass(pass, accent);
        // Shrunk and moved to the left to leave room for the chevrons, which lie higher and keep
        // their gold whatever the accent.
        model.Add(pass, 0.1f, -1.3f, 0, 0.12f, 0.82f);
        var grades = new Model();
        Coins.Chevrons(grades, new(0xFFF0B838));
        model.Add(grades, 1, 2.5f, 0.9f, 0, 0.5f);
    }

    /// <summary>One of four pieces of a chart, lying where it belongs.</summary>
    public static void MapPiece(Model whole, int piece)
    {
        // Expects a piece from 0 to 3. Even pieces lie on the left and the first two at the top.
        var model = new Model();
        // The first piece lies at the upper left; the others are torn along the same line.
        var (right, up) = (piece % 2 == 0 ? 1 : -1, piece < 2 ? 1 : -1);
        // Neighbours share a torn line, shifted sideways or up: the right edge of piece 0 begins
        // at (1.9, 4) and the left edge of piece 1 at (0.2, 4), and the next corners keep that
        // distance of 1.7. A corner moved on one side must move on the other too.
        Vector2[] torn = piece switch
        {
            0 => Shape((-4, 4), (1.9f, 4), (1.2f, 2.8f), (2, 1.8f), (0.6f, 0.9f), (0.8f, -0.6f), (-0.8f, -0.2f), (-2, -1.4f),
                (-2.9f, -0.7f), (-4, -1.5f)),
            1 => Shape((4, 4), (0.2f, 4), (-0.5f, 2.8f), (0.3f, 1.8f), (-1.1f, 0.9f), (-0.9f, -0.6f), (0.6f, -2), (1.8f, -1.3f),
                (2.8f, -2.6f), (4, -2)),
            2 => Shape((-4, -4), (-4, 1.9f), (-2.9f, 2.7f), (-2, 2), (-0.8f, 3.2f), (0.3f, 1.2f), (0.1f, -0.4f), (-0.9f, -1.8f),
                (-0.3f, -2.9f), (-0.9f, -4)),
            _ => Shape((4, -4), (4, 0), (2.8f, -0.6f), (1.8f, 0.7f), (0.6f, 0), (-0.9f, 1.4f), (-2.2f, 0.2f), (-3.2f, -1.8f),
                (-2.6f, -2.9f), (-3.2f, -4)),
        };
        model.Prism(torn, 0, 0.35f, 0.06f, Parchment);
        var ink = new Finish(0xC82C28);
        // The middle of the piece's mark in model axes: (-1.9, -1.9) for piece 0 at the upper
        // left, (1.9, 1.9) for piece 3 at the lower right.
        var (x, y) = (-up * 1.9f, -right * 1.9f);
        if (piece == 3)
        {
            model.Bar(new(x - 0.8f, y - 0.8f, 0.4f), new(x + 0.8f, y + 0.8f, 0.4f), 0.26f, 0.26f, ink);
            model.Bar(new(x - 0.8f, y + 0.8f, 0.4f), new(x + 0.8f, y - 0.8f, 0.4f), 0.26f, 0.26f, ink);
        }
        else if (piece == 0)
        {
            model.Ring(x, y, 0.36f, 0.85f, 0.14f, Wood, 20);
            // Takes its offset as right and up, so y and -x put it on the same spot as the ring.
            model.Prism(Relief.Star(4, 1.4f, 0.3f, y, -x), 0.35f, 0.5f, 0.03f, Wood);
        }
        else
        {
            for (var i = 0; i < 5; i++)
            {
                // A trail of five dots. On piece 1 it climbs to the right, from (-0.7, 0.8) to
                // (-3.1, 2.8); on piece 2 it climbs to the left, from (3.1, -1) to (0.7, -3).
                model.Cylinder(x + 1.2f - (i * 0.6f), y - 1.1f + (i * 0.5f * (piece == 1 ? 1 : -1)) + (piece == 1 ? 0 : 2), 0.33f, 0.24f,
                    0.08f, ink, 8);
            }
        }

        whole.Add(model, 0, 0, 0, 0, 0.88f);
    }
}
