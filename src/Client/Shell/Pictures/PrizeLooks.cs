/*
 * Paints the light effects of the prize stage in code, so that no image files are needed for them.
 * The constructor only enters a size and a painter under each name; SkinNames makes one instance
 * by reflection, without arguments, and merges the entries into one dictionary that ignores case.
 * The constructor must therefore stay parameterless. Apart from the veil the pictures are pure
 * white and differ only in alpha, which leaves the hue to the sprite's colour, as PrizeLight sets
 * it.
 */
using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>
/// The stage on which a victory, a new ship or a rare card is shown: rays, a ring of light below, glints, and a veil over the rest.
/// </summary>
internal sealed class PrizeLooks : Looks
{
    /// <summary>
    /// One stop every 3 degrees. The fastest wave in DrawRays has 15 periods, so 8 stops each; far
    /// fewer would make its rays angular.
    /// </summary>
    private const int RayStops = 120;

    public PrizeLooks()
    {
        this["PrizeRays"] = new(900, 900, (canvas, box, _) => DrawRays(canvas, box));
        this["PrizeRing"] = new(760, 200, (canvas, box, _) => DrawRing(canvas, box));
        this["PrizeGlow"] = new(800, 800, (canvas, box, _) => canvas.FillOutwards(
            box, [SKColors.White.Fade(0.9f), SKColors.White.Fade(0.42f), SKColors.White.Fade(0.12f), SKColors.White.Fade(0)],
            [0, 0.22f, 0.55f, 1]));
        // Only the seeds differ, so the two pictures have their stars in different places and can
        // be faded against each other.
        this["PrizeGlints0"] = new(1000, 560, (canvas, box, _) => DrawGlints(canvas, box, 11));
        this["PrizeGlints1"] = new(1000, 560, (canvas, box, _) => DrawGlints(canvas, box, 47));

        // Dark all over, darkest at the edges: the battle stays in sight, and out of the way.
        this["PrizeVeil"] = new(1334, 750, (canvas, box, _) => canvas.FillOutwards(
            box, [Colours.Deep.Fade(0.82f), Colours.Deep.Fade(0.8f), Colours.Deep.Fade(0.95f)], [0, 0.45f, 1], reach: 1.25f));
        // The jewel is 6 to each side of its middle: at 254 of 260 it just touches the solid end
        // of the line without being cut.
        this["PrizeLineLeft"] = new(
            260, 12, (canvas, box, _) => DrawLine(canvas, box, SKColors.White.Fade(0), SKColors.White, box.Right - 6));
        this["PrizeLineRight"] = new(
            260, 12, (canvas, box, _) => DrawLine(canvas, box, SKColors.White, SKColors.White.Fade(0), box.Left + 6));
    }

    /// <summary>Broad and narrow rays with soft edges, which fade outwards.</summary>
    private static void DrawRays(SKCanvas canvas, SKRect box)
    {
        var stops = new SKColor[RayStops + 1];
        // The first and the last stop lie in the same direction. The waves below have whole
        // numbers of periods (9, 15 and 4), so both get the same light and no seam shows.
        for (var i = 0; i <= RayStops; i++)
        {
            var turn = MathF.Tau * i / RayStops;
            // The three waves reach at most 1 + 0.6 + 0.4 = 2, which is halved below to fit an
            // alpha. A higher power makes narrower rays.
            var light = MathF.Pow(
                0.5f + (0.5f * MathF.Sin(turn * 9)), 3) + (0.6f * MathF.Pow(0.5f + (0.5f * MathF.Sin((turn * 15) + 1.3f)), 4))
                + (0.4f * MathF.Pow(0.5f + (0.5f * MathF.Sin((turn * 4) + 0.4f)), 2));
            stops[i] = SKColors.White.Fade(MathF.Min(1, light * 0.5f));
        }

        using var rays = SKShader.CreateSweepGradient(new(box.MidX, box.MidY), stops, null);
        using var fade = Ink.Outwards(
            box, [SKColors.White.Fade(0.1f), SKColors.White.Fade(0.75f), SKColors.White.Fade(0.3f), SKColors.White.Fade(0)],
            [0, 0.18f, 0.55f, 1]);
        // DstIn keeps the fade and multiplies it by the alpha of the rays: 0.75 of fade on a ray
        // of 0.5 gives 0.375.
        using var both = SKShader.CreateCompose(fade, rays, SKBlendMode.DstIn);
        using var paint = new SKPaint { Shader = both, IsDither = true };
        canvas.DrawRect(box, paint);
    }

    private static void DrawRing(SKCanvas canvas, SKRect box)
    {
        canvas.FillOutwards(box, [SKColors.White.Fade(0.34f), SKColors.White.Fade(0.1f), SKColors.White.Fade(0)], [0, 0.6f, 1]);
        using var line = Ink.Pen(SKColors.White, 2);
        foreach (var (share, width, alpha) in ((float, float, float)[])[(0.94f, 1, 0.35f), (0.82f, 3, 0.9f), (0.7f, 1, 0.4f)])
        {
            var ring = SKRect.Create(
                box.MidX - (box.Width * share / 2), box.MidY - (box.Height * share / 2), box.Width * share, box.Height * share);
            line.StrokeWidth = width;
            line.Color = SKColors.White.Fade(alpha * 0.5f);
            for (var i = 0; i < 4; i++)
            {
                // Four arcs of 62 degrees leave gaps of 28. The rings start at 94, 82 and 70
                // degrees, so their gaps do not line up.
                canvas.DrawArc(ring, (i * 90) + (share * 100), 62, useCenter: false, line);
            }
        }
    }

    private static void DrawGlints(SKCanvas canvas, SKRect box, int seed)
    {
        // The fixed seed gives the same stars at every painting. Each star takes four numbers in a
        // fixed order; one call more or less moves all that follow.
        var random = new Random(seed);
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White };
        for (var i = 0; i < 26; i++)
        {
            // Thicker towards the rim of an ellipse, so that what is shown stays clear.
            var (turn, far) = (random.NextSingle() * MathF.Tau, 0.5f + (0.48f * random.NextSingle()));
            var (x, y) = (box.MidX + (MathF.Cos(turn) * far * box.Width / 2), box.MidY + (MathF.Sin(turn) * far * box.Height / 2));
            var size = 2.5f + (MathF.Pow(random.NextSingle(), 3) * 11);
            using var star = new SKPathBuilder();
            // All four curves bend towards the middle of the star, which draws its sides in and
            // leaves four sharp points.
            star.MoveTo(x, y - size);
            star.QuadTo(x, y, x + size, y);
            star.QuadTo(x, y, x, y + size);
            star.QuadTo(x, y, x - size, y);
            star.QuadTo(x, y, x, y - size);
            using var shape = star.Detach();
            paint.Color = SKColors.White.Fade(0.5f + (0.5f * random.NextSingle()));
            canvas.DrawPath(shape, paint);
        }
    }

    private static void DrawLine(SKCanvas canvas, SKRect box, SKColor left, SKColor right, float jewel)
    {
        canvas.FillAcross(SKRect.Create(box.Left, box.MidY - 1, box.Width, 2), left, right);
        using var diamond = new SKPathBuilder();
        diamond.AddPoly([new(jewel, box.MidY - 6), new(jewel + 6, box.MidY), new(jewel, box.MidY + 6), new(jewel - 6, box.MidY)]);
        using var shape = diamond.Detach();
        canvas.Fill(shape, SKColors.White);
    }
}
