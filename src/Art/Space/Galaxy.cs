/*
 * Paints a slanted spiral disc pixel by pixel, then strews stars over it with StarField. Draw
 * makes one generator from the seed; Pixels takes its turn angle from it first, then come the
 * faint stars and the bright ones, so another order of calls gives another picture for the same
 * seed. Pixels.At works in the plane of the disc and adds up arms, bulge, pink patches and single
 * stars.
 */
using System.Numerics;
using SkiaSharp;
using Voidrim.Art.Space;

namespace Voidrim.Art;

/// <summary>A spiral galaxy that fills a chart, dim enough for names and lines on it.</summary>
public static class Galaxy
{
    public static SKImage Draw(int seed, int width, int height)
    {
        var rng = new Rng(nameof(Galaxy), seed);
        using var disc = Picture.Compute(width, height, new Pixels(rng, seed, width, height));
        return Picture.Draw(width, height, canvas =>
        {
            canvas.Place(disc, 0, 0);
            // The counts follow the area: 1920 by 1080 gives 1382 faint and 6 bright stars, and
            // below 300,000 pixels there are no bright ones.
            StarField.Paint(canvas, rng, width, height, width * height / 1500, 1);
            StarField.PaintBright(canvas, rng, width, height, width * height / 300_000, 26);
        });
    }

    private readonly struct Pixels : IPixels
    {
        private static readonly Vector3 Deep = Tint.Rgb(0x050A18), Core = Tint.Rgb(0xFFD8A8), Arm = Tint.Rgb(0x5A8CFF),
        Bloom = Tint.Rgb(0xE05AB0);

        private readonly int seed;
        private readonly float scale;
        private readonly Vector2 middle;
        private readonly Vector2 along;
        private readonly float turn;
        private readonly int arms;

        public Pixels(Rng rng, int seed, int width, int height)
        {
            this.seed = seed;
            scale = 1.35f / height;
            middle = new(width / 2f, height * 0.5f);
            along = new(MathF.Cos(-0.3f), MathF.Sin(-0.3f));
            turn = rng.Range(0, MathF.Tau);
            // A whole number of arms lets the pattern close where the angle jumps from half a turn
            // to minus half. Seed 7 gives 3 arms.
            arms = 2 + (seed % 3);
        }

        public Vector4 At(int x, int y)
        {
            // The disc is seen at a slant: what lies across its long axis is shortened.
            var p = (new Vector2(x, y) - middle) * scale;
            float u = Vector2.Dot(p, along) * 0.8f, v = ((p.Y * along.X) - (p.X * along.Y)) * 1.7f;
            // The small addition keeps the logarithm below finite at the very middle.
            var radius = MathF.Sqrt((u * u) + (v * v)) + 0.001f;
            var clouds = Noise.Layers(new Vector3(u * 5, v * 5, seed), 5, 3);
            // Whole turns of this angle are the crests of the arms. The logarithm winds them up:
            // along one ray a crest comes back when the radius has grown about 3.3 times.
            var wind = (MathF.Atan2(v, u) * arms) - (MathF.Log(radius) * 5.2f) + turn + (clouds * 1.6f);
            float ridge = MathF.Pow(0.5f + (0.5f * MathF.Cos(wind)), 2.2f), lane = MathF.Pow(0.5f + (0.5f * MathF.Cos(wind + 0.9f)), 8);
            var disc = MathF.Exp(-radius * 2.3f) * Tint.Step(0.02f, 0.25f, radius) * (0.75f + (clouds * 0.9f));
            var light = disc * (0.16f + ridge) * (1 - (lane * 0.55f));
            var bulge = MathF.Exp(-radius * radius * 38);
            var nursery = MathF.Max(0, Noise.At(new Vector3(u * 16, v * 16, seed + 9)) - 0.32f) * ridge * disc * 5;

            // Single stars, more of them where the disc is bright.
            var grain = Noise.Cell(x, y, seed);
            var star = grain > 1 - (light * 0.035f) ? 0.35f + (Noise.Cell(y, x, seed) * 0.5f) : 0;
            var colour = Deep + (Arm * light * 0.72f) + (Core * ((bulge * 0.5f) + (disc * MathF.Exp(-radius * 6) * 0.5f)))
                + (Bloom * nursery * 0.5f) + new Vector3(star);
            return new Vector4(colour + new Vector3((grain - 0.5f) / 160), 1);
        }
    }
}
