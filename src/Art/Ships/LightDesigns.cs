/*
 * Draws the smaller warships, one method to a class, on the Shipwright that is passed in. Each
 * combines plates added to s.Ship with wings, guns and engines from the helpers of s, and returns
 * the result of s.Launch as its last step. Where several parts depend on one measure from s.About,
 * it is read once and shared; corners of a wing go root rear, tip rear, tip front, root front.
 */
using Voidrim.Art.Solids;

namespace Voidrim.Art.Ships;

/// <summary>The other classes of frigates and destroyers.</summary>
internal static class LightDesigns
{
    /// <summary>Two slim booms around a short cockpit.</summary>
    public static Model Boom(Shipwright s)
    {
        var y = s.About(1.7f);
        s.Pod(-3.9f, 3.4f, y, 0.8f, 0.7f);
        // The wing's root at y 0.4 is hidden in the cockpit's hull, and its tip ends at the middle
        // of the boom, so no gap opens when y changes.
        s.Wing(new(-2.4f, 0.4f), new(-2.9f, y), new(-0.6f, y), new(0.6f, 0.4f), 0.2f);
        s.Hull(0.8f, new(-2.6f, 0.4f), new(-1.8f, 0.75f), new(1.2f, 0.65f), new(2.6f, 0.15f));
        s.Ship.Prism(Outline.Mirrored(new(0.1f, 0.25f), new(0.8f, 0.34f), new(1.9f, 0.1f)), 1, 1.3f, 0.12f, s.Paint.Glass);
        s.Wing(new(-3.6f, y), new(-4.3f, y + 1.5f), new(-3.1f, y + 1.6f), new(-1.6f, y), 0.2f);
        s.Engines(-3, (0, 0.42f));
        s.Gun(1.6f, y, 0.75f, 0.36f, 1);
        return s.Launch(-3.2f, 0.9f, 0.8f);
    }

    /// <summary>One great triangle of wing.</summary>
    public static Model Delta(Shipwright s)
    {
        var span = s.About(3.3f);
        s.Ship.Prism(Outline.Mirrored(new(-2.6f, 0.5f), new(-3.3f, span), new(-2.4f, span + 0.1f), new(0.6f, 1.3f), new(3.6f, 0.3f)), 0,
            0.4f, 0.14f, s.Paint.Hull);
        // The upper plate starts at 0.35, below the wing's top at 0.4, so that no slit shows
        // between them.
        s.Ship.Prism(Outline.Mirrored(new(-2.2f, 0.5f), new(-2.6f, span - 0.9f), new(-1.8f, span - 0.9f), new(0.8f, 0.9f)), 0.35f, 0.55f,
            0.06f, s.Paint.Second);
        s.Edge(new(-2.6f, span + 0.05f), new(0.8f, 1.25f), 0.05f, 0.6f);
        s.Hull(0.85f, new(-3.3f, 0.5f), new(-2.4f, 0.8f), new(1.2f, 0.55f), new(4.7f, 0.08f));
        s.Ship.Prism(Outline.Mirrored(new(1, 0.2f), new(1.6f, 0.3f), new(2.8f, 0.08f)), 0.8f, 1.1f, 0.1f, s.Paint.Glass);
        s.Engines(-3.7f, (0.5f, 0.4f), (1.5f, 0.3f));
        s.Gun(-0.6f, 1.2f, 0.5f, 0.4f, 1);
        return s.Launch(-3.2f, 1.1f, 0.85f);
    }

    /// <summary>A needle with a ring of small wings at both ends.</summary>
    public static Model Needle(Shipwright s)
    {
        s.Hull(0.8f, new(-3.8f, 0.55f), new(-2.8f, 0.95f), new(-1, 0.7f), new(1.8f, 0.55f), new(4.9f, 0.06f));
        // Only the rear corner of the tip varies here; nothing else hangs on it, so the measure
        // needs no local.
        s.Wing(new(-3.4f, 0.6f), new(-4.4f, s.About(2.6f)), new(-3.2f, 2.8f), new(-1.4f, 0.7f));
        s.Wing(new(1.2f, 0.4f), new(0.7f, s.About(1.7f)), new(1.5f, 1.8f), new(2.8f, 0.35f));
        s.Edge(new(-2.6f, 0.85f), new(1.6f, 0.55f), 0.4f, 0.95f, 0.16f);
        s.Ship.Bar(new(-1.5f, 0, 1.05f), new(3.4f, 0, 0.8f), 0.17f, 0.1f, s.Paint.Dark);
        s.Engines(-4.1f, (0.4f, 0.42f));
        s.Gun(-0.6f, 0.42f, 0.8f, 0.3f, 1);
        return s.Launch(-3.4f, 0.8f, 0.8f);
    }

    /// <summary>A long lance on a heavy stern.</summary>
    public static Model Lance(Shipwright s)
    {
        s.Hull(1, new(-4.1f, 1), new(-3.4f, 1.7f), new(-1.4f, 1.6f), new(-0.4f, 0.8f), new(3, 0.6f), new(3.6f, 0.3f));
        s.Ship.Bar(new(-1.4f, 0, 1.5f), new(4.9f, 0, 1.1f), 0.36f, 0.2f, s.Paint.Dark, 14);
        for (var i = 0; i < 4; i++)
        {
            // The rings sink by 0.06 a step to follow the barrel, which falls 0.4 over 6.3, or
            // 0.067 a step. Their radius of about 0.45 against the barrel's 0.32 or less hides the
            // small difference.
            s.Ship.Bar(new(0.3f + (i * 1.05f), 0, 1.36f - (i * 0.06f)), new(0.65f + (i * 1.05f), 0, 1.34f - (i * 0.06f)), 0.46f, 0.44f,
                s.Paint.Trim, 14);
        }

        s.Wing(new(-3.2f, 1.4f), new(-3.8f, s.About(3)), new(-1.8f, 3.1f), new(-1.2f, 1.4f));
        s.Bridge(-2.7f, 1.3f, 1.3f);
        s.Engines(-4.5f, (0.5f, 0.44f), (1.35f, 0.32f));
        s.Gun(-1.9f, 1.25f, 1, 0.45f);
        return s.Launch(-3.6f, 1.6f, 1);
    }

    /// <summary>A straight ship with guns along both sides.</summary>
    public static Model Broadside(Shipwright s)
    {
        var beam = s.About(1.35f);
        s.Hull(1, new(-4.2f, 0.9f), new(-3.8f, beam), new(2.6f, beam), new(3.8f, 0.8f), new(4.6f, 0.3f));
        s.Edge(new(2.5f, beam), new(4.2f, 0.55f), 0.3f, 1.15f);
        for (var i = 0; i < 4; i++)
        {
            // The mounts stand at x -2.6, -1.15, 0.3 and 1.75. Each is 1 long at its root, so 0.45
            // stays free between them, and the last ends at 2.25, before the hull narrows at 2.6.
            var x = -2.6f + (i * 1.45f);
            s.Wing(
                new(x - 0.5f, beam - 0.1f), new(x - 0.35f, beam + 0.75f), new(x + 0.35f, beam + 0.75f), new(x + 0.5f, beam - 0.1f), 0.2f);
            s.Gun(x, beam + 0.3f, 0.5f, 0.42f, 1);
        }

        s.Bridge(-2.4f, 1.3f);
        s.Gun(0.4f, 0, 1.3f, 0.6f);
        s.Engines(-4.6f, (0, 0.4f), (0.9f, 0.4f));
        return s.Launch(-3.8f, 1.2f, 1);
    }

    /// <summary>Three prongs.</summary>
    public static Model Trident(Shipwright s)
    {
        var y = s.About(2.2f);
        s.Pod(-2.2f, 4.2f, y, 0.75f, 0.75f);
        // This plate joins the prongs to the hull and must follow y. Its top at 0.7 also carries
        // the pair of guns at y 1.7.
        s.Ship.Prism(Outline.Mirrored(new(-3.8f, 0.9f), new(-3.4f, 1.8f), new(-2, y + 0.3f), new(-0.6f, y), new(-0.9f, 0.9f)), 0, 0.7f,
            0.18f, s.Paint.Second);
        s.Hull(1, new(-4.1f, 0.7f), new(-3.3f, 1.2f), new(-1, 1.05f), new(1.4f, 0.6f), new(4.8f, 0.12f));
        s.Edge(new(-0.8f, 1), new(2.8f, 0.42f), 0.4f, 1.1f);
        s.Bridge(-2.4f, 1.3f);
        s.Gun(-1.6f, 1.7f, 0.7f, 0.5f);
        s.Engines(-4.5f, (0.4f, 0.46f));
        return s.Launch(-3.5f, 1.3f, 1);
    }
}
