/*
 * Builds containers and their contents out of solid primitives added to the caller's model, with z
 * as height and +x as the side that carries labels and badges. The methods don't depend on one
 * another; the accent gives the main colour, and fittings keep fixed finishes. Nothing is hollowed
 * out: parts overlap, and a thin dark slab just above a solid top reads as an opening. Flat
 * emblems are built in a model of their own, then turned upright and moved onto a face.
 */
using System.Numerics;
using SkiaSharp;
using Voidrim.Art.Solids;
using static Voidrim.Art.Items.Relief;
using static Voidrim.Art.Items.Treasures;

namespace Voidrim.Art.Items;

/// <summary>Boxes, bags and cases: what they hold shows in how they are built.</summary>
internal static class Crates
{
    /// <summary>A carrier for tools, full to the brim.</summary>
    public static void Yard(Model model, SKColor accent)
    {
        var shell = Painted(accent);
        model.Prism(Outline.Chamfered(0, 0, 3.8f, 7.4f, 0.3f), 0, 2.4f, 0.12f, shell);
        // Its top at 2.45 is just above the shell's 2.4; any lower than the shell and the dark
        // inside would be hidden. The tools start at z = 2, below both, so their lower ends don't
        // show.
        model.Box(0, 0, 2.35f, 3, 6.6f, 0.1f, 0, Dark);
        foreach (var side in (float[])[-3.4f, 3.4f])
        {
            model.Box(0, side, 0, 1.3f, 0.45f, 5.6f, 0.05f, shell);
        }

        model.Bar(new(0, -3.6f, 5.3f), new(0, 3.6f, 5.3f), 0.38f, 0.38f, Steel, 12);
        model.Bar(new(0.6f, -1.9f, 2), new(0.4f, -2.3f, 4.2f), 0.4f, 0.4f, Gold, 8);
        model.Bar(new(0.7f, 0, 2), new(0.7f, 0.2f, 3.6f), 0.7f, 0.7f, Steel, 6);
        model.Bar(new(0.6f, 1.8f, 2), new(0.6f, 2.2f, 4), 0.3f, 0.3f, new Finish(0xC83A38), 8);
        model.Box(1.95f, 0, 0.8f, 0.2f, 2.6f, 0.8f, 0.05f, Gold);
    }

    /// <summary>A suitcase that has seen many ports.</summary>
    public static void Captain(Model model, SKColor accent)
    {
        var leather = Painted(accent);
        model.Box(0, 0, 0, 2.4f, 7, 5, 0.3f, leather);
        foreach (var side in (float[])[-2.2f, 2.2f])
        {
            // The strap is 0.2 deeper than the case and runs from -0.05 to 5.1, so it stands out
            // at front, back, top and bottom instead of sharing a face with the leather.
            model.Box(0, side, -0.05f, 2.6f, 0.7f, 5.15f, 0.1f, new Finish(0x5A3420) { Gloss = 0.5f });
            model.Box(1.25f, side, 2.9f, 0.25f, 1, 0.8f, 0.08f, Gold);
            model.Bar(new(0, side * 0.6f, 4.8f), new(0, side * 0.6f, 6.4f), 0.3f, 0.3f, Gold, 8);
        }

        model.Bar(new(0, -1.5f, 6.4f), new(0, 1.5f, 6.4f), 0.42f, 0.42f, Dark, 12);
        var star = new Model();
        star.Prism(Relief.Star(5, 1.1f, 0.5f), 0, 0.25f, 0.05f, Gold);
        // A quarter turn about y sends the star's z to x and its up, which is -x, to z. It then
        // faces forward with a point upwards, its back on the case's front at x = 1.2.
        model.Add(star, Matrix4x4.CreateRotationY(MathF.PI / 2) * Matrix4x4.CreateTranslation(1.2f, 0, 2));
    }

    /// <summary>Its lid does not hold.</summary>
    public static void Surprise(Model model, SKColor accent)
    {
        var shell = Painted(accent);
        model.Box(0, 0, 0, 4.4f, 4.4f, 3.4f, 0.12f, shell);
        model.Box(0, 0, 3.3f, 3.8f, 3.8f, 0.15f, 0, Dark);
        foreach (var x in (float[])[-2.1f, 2.1f])
        {
            foreach (var y in (float[])[-2.1f, 2.1f])
            {
                model.Bar(new(x, y, 0), new(x, y, 3.5f), 0.3f, 0.3f, Gold, 8);
            }
        }

        var lid = new Model();
        // The box reaches from x = -4.4 to 0, which makes the origin its hinge.
        lid.Box(-2.2f, 0, 0, 4.4f, 4.6f, 0.5f, 0.1f, new Finish(accent.Lighter(0.2f)) { Gloss = 0.8f });
        // The turn lifts the free edge by 4.4 * sin 0.5, about 2.1, and the move then sets the
        // hinge at the back of the box. Moved first, the lid would swing about the wrong point.
        model.Add(lid, Matrix4x4.CreateRotationY(0.5f) * Matrix4x4.CreateTranslation(-2.1f, 0, 3.3f));
        for (var i = 0; i < 4; i++)
        {
            model.Ring(0, i * 0.12f, 3.6f + (i * 0.5f), 0.95f, 0.16f, Steel, 18);
        }

        var star = new Model();
        star.Prism(Relief.Star(5, 2, 0.9f), 0, 0.8f, 0.2f, Finish.Light(new(0xFFFFD858), 0.5f) with { Colour = Tint.Rgb(0xFFD858) });
        model.Add(star, Matrix4x4.CreateRotationY(1) * Matrix4x4.CreateRotationZ(0.5f) * Matrix4x4.CreateTranslation(0, 0.6f, 6.4f));
    }

    /// <summary>Rolled plans stand in it.</summary>
    public static void Plans(Model model, SKColor accent)
    {
        var sheet = new Finish(accent) { Gloss = 0.7f };
        (float X, float Y, float Top, float Lean)[] rolls =
        [
            (-0.9f, -1.5f, 7.2f, -0.8f), (-0.8f, 0.9f, 6.4f, 0.5f), (0.8f, -0.4f, 5.6f, -0.2f), (0.7f, 1.6f, 6.9f, 1.2f),
        ];
        foreach (var (x, y, top, lean) in rolls)
        {
            model.Bar(new(x, y, 1), new(x, y + lean, top), 0.75f, 0.75f, sheet, 16);
            // Narrower and paler than the roll and 0.15 longer, so it shows as a core at the upper
            // end.
            model.Bar(new(x, y + lean, top - 0.1f), new(x, y + lean, top + 0.15f), 0.5f, 0.5f, new Finish(accent.Lighter(0.7f)), 16);
        }

        for (var i = 0; i < 3; i++)
        {
            // Boards 0.95 high at steps of 1.15 leave gaps of 0.2. They are solid, so the rolls
            // simply pass through them.
            model.Box(0, 0, i * 1.15f, 4.2f, 5.4f, 0.95f, 0.08f, Wood);
        }

        foreach (var side in (float[])[-2.4f, 2.4f])
        {
            model.Box(2.1f, side, 0, 0.4f, 0.7f, 3.5f, 0.05f, Gold);
        }
    }

    /// <summary>A full sack: there is something in it for everybody.</summary>
    public static void League(Model model, SKColor accent)
    {
        var cloth = new Finish(accent) { Gloss = 0.4f };
        model.Lathe(0, 0, 0, [new(0, 0), new(2.6f, 0.1f), new(3.4f, 1.2f), new(3.3f, 2.6f), new(2.2f, 4.2f), new(0.9f, 5)], 28, cloth);
        // Starts at the radius of 0.9 where the body ends, so the neck has no step; the gold ring
        // covers the seam.
        model.Lathe(0, 0, 5, [new(0.9f, 0), new(2, 1.5f), new(1.5f, 1.6f), new(0.6f, 0.5f)], 9,
            new Finish(accent.Lighter(0.2f)) { Gloss = 0.4f }, false);
        model.Ring(0, 0, 5, 0.95f, 0.3f, Gold, 24);
        model.Ball(1, 0, 4.9f, 0.5f, Gold, 10);
        var star = new Model();
        star.Prism(Relief.Star(5, 1.4f, 0.65f), 0, 0.3f, 0.08f, Gold);
        // The angle is a little under a quarter turn, so the star leans back with the sack's
        // slope.
        model.Add(star, Matrix4x4.CreateRotationY(1.35f) * Matrix4x4.CreateTranslation(3.2f, 0, 2.2f));
    }

    /// <summary>A tin for tea, with a bag hanging out.</summary>
    public static void Tea(Model model, SKColor accent)
    {
        model.Box(0, 0, 0, 3.6f, 4, 4.9f, 0.2f, Painted(accent));
        model.Box(0, 0, 4.8f, 3.9f, 4.3f, 0.9f, 0.15f, Gold);
        model.Cylinder(0, 0, 5.6f, 0.6f, 0.7f, Gold, 14, 0.2f);
        model.Box(1.75f, 0, 1, 0.2f, 2.6f, 2.8f, 0.05f, Parchment);
        // Ends at z = 3.2, the top of the bag below (1.4 + 1.8); move the two together.
        model.Bar(new(1.4f, 2.3f, 4.8f), new(1.4f, 3.4f, 3.2f), 0.1f, 0.1f, Paper, 6);
        model.Box(1.4f, 3.5f, 1.4f, 0.3f, 1.5f, 1.8f, 0.05f, Paper);
        var leaf = new Model();
        leaf.Prism(Shape((0, 1.1f), (0.7f, 0), (0, -1.1f), (-0.7f, 0)), 0, 0.15f, 0.03f, new Finish(0x3C9438));
        // The turn about x must follow the one about y: by then the leaf faces x, so it spins
        // within the label's plane. In the other order it would tip out of the label.
        model.Add(
            leaf, Matrix4x4.CreateRotationY(MathF.PI / 2) * Matrix4x4.CreateRotationX(0.5f) * Matrix4x4.CreateTranslation(1.85f, 0, 2.4f));
    }
}
