/*
 * Builds small emblems as solid models, each added to the model that the caller passes in, with
 * the accent colour on the parts that tell them apart. Nearly all lie flat as reliefs, with z as
 * their thickness. Outlines are written as pairs of right and up, while in the model x runs down
 * the picture and y to the right, so up becomes negative x. Coloured inlays start a little below
 * the surface that carries them, which avoids gaps and faces in the same plane.
 */
using System.Numerics;
using SkiaSharp;
using Voidrim.Art.Solids;
using static Voidrim.Art.Items.Relief;
using static Voidrim.Art.Items.Treasures;

namespace Voidrim.Art.Items;

/// <summary>Money and points that only one place takes. Each has an outline of its own, which holds at the size of a price.</summary>
internal static class Coins
{
    /// <summary>A disc under two swords.</summary>
    public static void Arena(Model model, SKColor accent)
    {
        model.Cylinder(0, 0, 0, 2.9f, 0.8f, Gold, 32, 0.2f);
        model.Cylinder(0, 0, 0.78f, 2.3f, 0.1f, new Finish(accent) { Gloss = 1 }, 32);
        foreach (var side in (float[])[-1, 1])
        {
            var sword = new Model();
            sword.Prism([new(-5.4f, 0), new(-4.5f, -0.48f), new(2.2f, -0.48f), new(2.2f, 0.48f), new(-4.5f, 0.48f)], 0.9f, 1.5f, 0.2f,
                new Finish(0xDCE8F4) { Gloss = 1.2f });
            sword.Box(2.3f, 0, 0.9f, 0.6f, 2.5f, 0.8f, 0.15f, Gold);
            sword.Bar(new(2.5f, 0, 1.3f), new(4.2f, 0, 1.3f), 0.36f, 0.36f, Dark, 8);
            sword.Ball(4.4f, 0, 1.3f, 0.5f, Gold, 10);
            // The sword points up along negative x and turns about 45 degrees to either side. One
            // is raised by 0.25, so that the upper faces of the crossing blades do not fall into
            // one plane.
            model.Add(sword, 0, 0, side > 0 ? 0.25f : 0, side * 0.78f);
        }
    }

    /// <summary>Three cells that hold together, with a member in each.</summary>
    public static void League(Model model, SKColor accent)
    {
        foreach (var (right, up) in ((float, float)[])[(0, -2.1f), (-1.95f, 1.25f), (1.95f, 1.25f)])
        {
            // Swaps the pair into model axes: the cell with up -2.1 gets x 2.1 and so stands
            // lowest.
            model.Prism(Outline.Polygon(-up, right, 2.2f, 6), 0, 0.9f, 0.2f, Gold);
            model.Prism(Outline.Polygon(-up, right, 1.65f, 6), 0.85f, 0.98f, 0.02f, new Finish(accent) { Gloss = 1 });
            model.Cylinder(-up - 0.55f, right, 0.95f, 0.58f, 0.35f, Gold, 16, 0.15f);
            model.Prism(Shape((right - 0.95f, up - 0.95f), (right - 0.7f, up - 0.2f), (right, up + 0.02f), (right + 0.7f, up - 0.2f),
                (right + 0.95f, up - 0.95f)), 0.95f, 1.25f, 0.1f, Gold);
        }
    }

    /// <summary>The horned head of what waits at the end of a raid.</summary>
    public static void Raid(Model model, SKColor accent)
    {
        var horn = new Model();
        horn.Prism(Shape((1.2f, 1.5f), (2.3f, 0.6f), (3.6f, 1.5f), (4, 2.8f), (3.5f, 4), (3.1f, 2.9f), (2.5f, 2.2f)), 0, 0.9f, 0.2f,
            new Finish(0xF4ECD8) { Gloss = 0.8f });
        // Only the right horn is modelled; the pair supplies the left. Its root lies inside the
        // outline of the head, which is thicker and hides the joint.
        model.AddPair(horn, 0, 0);
        model.Prism(
            Even((0, 2.4f), (1.8f, 2), (2.7f, 0.7f), (2.5f, -0.9f), (1.5f, -1.9f), (1.3f, -3.3f), (0, -3.8f)), 0, 1.1f, 0.25f, Gold);
        model.Prism(Even((0, 1.8f), (1.5f, 1.5f), (2.1f, 0.5f), (1.9f, -0.7f), (1, -1.6f), (0.8f, -2.9f), (0, -3.2f)), 1.05f, 1.2f, 0.02f,
            new Finish(accent) { Gloss = 1 });
        var eye = new Model();
        eye.Prism(Shape((0.45f, -0.5f), (1.6f, 0.5f), (1.5f, -0.6f), (0.9f, -0.9f)), 1.15f, 1.4f, 0.05f, Finish.Light(new(0xFFFFE08A), 1));
        model.AddPair(eye, 0, 0);
    }

    /// <summary>A lozenge, as on the backs of the cards that are drawn.</summary>
    public static void Draw(Model model, SKColor accent)
    {
        model.Prism(Even((0, 4.2f), (2.9f, 0), (0, -4.2f)), 0, 0.9f, 0.25f, Gold);
        model.Prism(Even((0, 3), (2.05f, 0), (0, -3)), 0.85f, 1, 0.02f, new Finish(accent) { Gloss = 1 });
        model.Prism(Relief.Star(4, 2, 0.55f), 0.95f, 1.35f, 0.12f, new Finish(0xFFF0B0) { Gloss = 1.2f });
    }

    /// <summary>A wreath of leaves, open at the top.</summary>
    public static void Wreath(Model model, SKColor accent)
    {
        var leaf = new Model();
        leaf.Prism(Shape((0, -0.9f), (0.75f, 0), (0, 1.6f), (-0.75f, 0)), 0, 0.5f, 0.2f, new Finish(accent) { Gloss = 1.2f });
        for (var i = 0; i < 7; i++)
        {
            // Runs from 0.25 to 2.41 radians, counted from the bottom, where x is positive. The
            // last leaf stops 0.73 short of the top at 3.14, and with the other half this leaves
            // the opening.
            var (sin, cos) = MathF.SinCos(0.25f + (i * 0.36f));
            foreach (var (reach, lean) in ((float, float)[])[(3.4f, 0.75f), (2.5f, -0.6f)])
            {
                var placed = new Model();
                // A quarter turn plus the angle lays the leaf along the wreath, and the lean then
                // tips outer and inner leaves opposite ways. Every second step is raised by 0.1 to
                // keep overlapping neighbours out of one plane.
                placed.Add(leaf, cos * reach, sin * reach, i % 2 * 0.1f, (MathF.PI / 2) + 0.25f + (i * 0.36f) + lean, 0.85f);
                model.AddPair(placed, 0, 0);
            }
        }

        // Covers the bottom, where the two halves meet.
        model.Ball(3.1f, 0, 0.6f, 0.8f, new Finish(0xC83A48) { Gloss = 1 }, 14);
    }

    public static void Trophy(Model model, SKColor accent)
    {
        model.Prism(Outline.Chamfered(0, 0, 3.6f, 3.6f, 0.4f), 0, 1, 0.15f, Dark);
        // Stands upright, unlike the flat emblems. The profile gives radius and height: it climbs
        // to the rim at 5.9, steps inwards to 2.2 and falls to the axis at 4.5, which hollows the
        // cup.
        model.Lathe(0, 0, 0.9f,
            [new(1.4f, 0), new(0.5f, 0.7f), new(0.45f, 1.6f), new(1.5f, 2.2f), new(2.3f, 3.4f), new(2.5f, 5.9f), new(2.2f, 5.9f),
                new(0, 4.5f)], 32, new Finish(accent) { Gloss = 1.3f });
        foreach (var side in (float[])[-1, 1])
        {
            var handle = new Model();
            handle.Ring(0, 0, 0, 1.15f, 0.25f, new Finish(accent) { Gloss = 1.3f }, 24);
            // The ring is made lying flat, so a quarter turn about y stands it up before it moves
            // out. Its inner part reaches to 2.9 - 1.15 = 1.75 and vanishes in the cup, so only an
            // ear shows.
            model.Add(handle, Matrix4x4.CreateRotationY(MathF.PI / 2) * Matrix4x4.CreateTranslation(0, side * 2.9f, 5));
        }
    }

    public static void Heart(Model model, SKColor accent)
    {
        (float, float)[] half = [(0, 2), (0.8f, 3.1f), (2, 3.4f), (3.2f, 2.8f), (3.7f, 1.5f), (3.3f, 0), (0, -3.7f)];
        // Half an outline, from the notch at the top to the tip, both on the middle line.
        model.Prism(Even(half), 0, 1.5f, 0.6f, new Finish(accent) { Gloss = 1.3f });
    }

    /// <summary>Chevrons of a grade, one over the other.</summary>
    public static void Chevrons(Model model, SKColor accent)
    {
        for (var i = 0; i < 3; i++)
        {
            // Gives 1.6, -0.7 and -3. Each chevron is 1.5 high along the middle, so a step of 2.3
            // leaves gaps of 0.8.
            var up = 1.6f - (i * 2.3f);
            model.Prism(Even((0, up + 2.3f), (3.7f, up - 0.1f), (3.7f, up - 1.6f), (0, up + 0.8f)), 0, 0.8f, 0.2f,
                i == 0 ? Gold : new Finish(accent) { Gloss = 1 });
        }
    }

    public static void Arrow(Model model, SKColor accent)
    {
        model.Prism(Even((0, 4), (3.5f, 0.3f), (1.5f, 0.3f), (1.5f, -2), (0, -2)), 0, 1.1f, 0.3f, new Finish(accent) { Gloss = 1.1f });
        // Starts 0.6 below the end of the shaft, so it reads as a separate bar.
        model.Prism(Even((0, -2.6f), (1.5f, -2.6f), (1.5f, -3.9f), (0, -3.9f)), 0, 1.1f, 0.25f, Steel);
    }

    /// <summary>A sight: a ring with four marks.</summary>
    public static void Reticle(Model model, SKColor accent)
    {
        model.Ring(0, 0, 0.5f, 2.5f, 0.42f, Steel, 40);
        for (var i = 0; i < 4; i++)
        {
            var mark = new Model();
            // The point at 1.2 faces the middle and the body crosses the ring at 2.5, so each mark
            // shows on both sides of it.
            mark.Prism([new(1.2f, 0), new(2, -0.4f), new(4.2f, -0.4f), new(4.2f, 0.4f), new(2, 0.4f)], 0.3f, 1, 0.12f,
                new Finish(accent) { Gloss = 1 });
            model.Add(mark, 0, 0, 0, MathF.PI / 2 * i);
        }

        model.Ball(0, 0, 0.5f, 0.5f, Finish.Light(accent, 1), 12);
    }
}
