/*
 * Computes a glowing ball and its corona from three colours chosen by the kind of star. For each
 * pixel At finds the corona first, then blends the surface over it where the disc covers the
 * pixel. Positions run from -1 to 1 across the picture, and the seed only shifts the noise, so
 * equal arguments give equal pictures.
 */
using System.Numerics;
using SkiaSharp;

namespace Voidrim.Art;

/// <summary>The class of a star, from cold to hot.</summary>
public enum SunKind
{
    Red,
    Orange,
    Yellow,
    White,
    Blue,
}

/// <summary>Suns with a boiling surface and a wide corona.</summary>
public static class Sun
{
    public static SKImage Draw(SunKind kind, int seed, int size)
    {
        var (edge, body, core) = kind switch
        {
            SunKind.Red => (0xFF2A10u, 0xFF6A30u, 0xFFC890u),
            SunKind.Orange => (0xFF6A10u, 0xFF9A30u, 0xFFE0A0u),
            SunKind.Yellow => (0xFFA020u, 0xFFD050u, 0xFFF8D8u),
            SunKind.White => (0x9AB8FFu, 0xE0E8FFu, 0xFFFFFFu),
            _ => (0x2A6AFFu, 0x6AB0FFu, 0xE0F4FFu),
        };
        return Picture.Compute(size, size, new Pixels(Tint.Rgb(edge), Tint.Rgb(body), Tint.Rgb(core), seed, size));
    }

    private readonly struct Pixels(Vector3 edge, Vector3 body, Vector3 core, int seed, int size) : IPixels
    {
        /// <summary>
        /// Radius of the ball as a part of half the picture: at size 512 it is about 113 pixels.
        /// </summary>
        private const float Disc = 0.44f;

        public Vector4 At(int pixelX, int pixelY)
        {
            float x = ((pixelX + 0.5f) / size * 2) - 1, y = ((pixelY + 0.5f) / size * 2) - 1;
            // With an odd size one pixel lies exactly in the middle, and the lower limit keeps the
            // divisions below from being by zero.
            var distance = MathF.Max(1e-6f, MathF.Sqrt((x * x) + (y * y)));
            var glow = Corona(x / distance, y / distance, distance);
            var cover = Math.Clamp(((Disc - distance) * size / 2) + 0.5f, 0, 1);
            return cover > 0 ? Vector4.Lerp(glow, new Vector4(Surface(x / Disc, y / Disc), 1), cover) : glow;
        }

        private Vector3 Surface(float x, float y)
        {
            var z = MathF.Sqrt(MathF.Max(0, 1 - (x * x) - (y * y)));
            var p = new Vector3(x, y, z);
            var flow = Noise.Layers(p * 3, 3, seed);
            var grains = Noise.Ridges((p * 5.5f) + new Vector3(flow), 3, seed + 4);
            var heat = (z * 0.62f) + (grains * 0.5f) + (flow * 0.35f);
            // Heat 0 is the edge colour, 0.6 the body and 1.05 the core. Lerp does not stop at its
            // ends, so hotter grains become brighter than the core colour.
            var colour = heat < 0.6f ? Vector3.Lerp(edge, body, heat / 0.6f) : Vector3.Lerp(body, core, (heat - 0.6f) / 0.45f);
            var limb = 1 - z;
            return colour + (core * (limb * limb * limb * 0.35f));
        }

        private Vector4 Corona(float directionX, float directionY, float distance)
        {
            var height = Math.Clamp((distance - Disc) / (1 - Disc), 0, 1);
            // Noise is read mostly by direction and only slowly by distance, which draws it out
            // into rays.
            var rays = Noise.Layers(new Vector3(directionX * 3, directionY * 3, distance * 0.8f), 4, seed + 9);
            var reach = 0.75f + (rays * 0.75f);
            var outer = MathF.Pow(1 - height, 3) * Math.Clamp(reach, 0.25f, 1.2f) * 0.62f;
            var inner = MathF.Exp(-height * 15) * 0.8f;
            // Over the last quarter of the height the corona fades to nothing, so the picture's
            // border does not cut it off.
            var fade = Tint.Step(0, 0.25f, 1 - height);
            return new Vector4(Vector3.Lerp(edge, core, MathF.Min(1, inner * 0.9f)), (outer + inner) * fade);
        }
    }
}
