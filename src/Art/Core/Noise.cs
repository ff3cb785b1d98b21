using System.Numerics;
using System.Runtime.CompilerServices;

namespace Voidrim.Art;

/// <summary>Smooth random fields: the raw material of clouds, terrain and fire.</summary>
internal static class Noise
{
    /// <summary>Gradient noise, about -1 to 1.</summary>
    public static float At(Vector3 p, int seed = 0)
    {
        float fx = MathF.Floor(p.X), fy = MathF.Floor(p.Y), fz = MathF.Floor(p.Z);
        int x = (int)fx, y = (int)fy, z = (int)fz;
        float u = p.X - fx, v = p.Y - fy, w = p.Z - fz;
        float su = Fade(u), sv = Fade(v), sw = Fade(w);

        var a = Mix(Corner(x, y, z, seed, u, v, w), Corner(x + 1, y, z, seed, u - 1, v, w), su);
        var b = Mix(Corner(x, y + 1, z, seed, u, v - 1, w), Corner(x + 1, y + 1, z, seed, u - 1, v - 1, w), su);
        var c = Mix(Corner(x, y, z + 1, seed, u, v, w - 1), Corner(x + 1, y, z + 1, seed, u - 1, v, w - 1), su);
        var d = Mix(Corner(x, y + 1, z + 1, seed, u, v - 1, w - 1), Corner(x + 1, y + 1, z + 1, seed, u - 1, v - 1, w - 1), su);
        return Mix(Mix(a, b, sv), Mix(c, d, sv), sw);
    }

    /// <summary>Several octaves of noise on top of each other, about -1 to 1.</summary>
    public static float Layers(Vector3 p, int octaves, int seed = 0)
    {
        float sum = 0, weight = 0.6f;
        for (var i = 0; i < octaves; i++)
        {
            sum += At(p, seed + i) * weight;
            p *= 2.03f;
            weight *= 0.5f;
        }

        return sum;
    }

    /// <summary>Noise folded at zero: bright veins and mountain crests, 0 to about 1.</summary>
    public static float Ridges(Vector3 p, int octaves, int seed = 0)
    {
        float sum = 0, weight = 0.55f;
        for (var i = 0; i < octaves; i++)
        {
            var crest = 1 - MathF.Min(1, MathF.Abs(At(p, seed + i)) * 1.8f);
            sum += crest * crest * weight;
            p *= 2.07f;
            weight *= 0.5f;
        }

        return sum;
    }

    /// <summary>
    /// Layered noise on a flat sheet that repeats after a number of cells in each direction,
    /// so a picture made of it can be laid side by side without a seam.
    /// </summary>
    public static float Tiled(float x, float y, int periodX, int periodY, int octaves, int seed)
    {
        float sum = 0, weight = 0.6f;
        for (var i = 0; i < octaves; i++)
        {
            sum += TiledLayer(x, y, periodX, periodY, seed + i) * weight;
            x *= 2;
            y *= 2;
            periodX *= 2;
            periodY *= 2;
            weight *= 0.5f;
        }

        return sum;
    }

    private static float TiledLayer(float x, float y, int periodX, int periodY, int seed)
    {
        float fx = MathF.Floor(x), fy = MathF.Floor(y);
        int left = Wrap((int)fx, periodX), top = Wrap((int)fy, periodY);
        int right = left + 1 == periodX ? 0 : left + 1, bottom = top + 1 == periodY ? 0 : top + 1;
        float u = x - fx, v = y - fy, su = Fade(u);
        return Mix(
            Mix(Corner(left, top, 0, seed, u, v, 0.5f), Corner(right, top, 0, seed, u - 1, v, 0.5f), su),
            Mix(Corner(left, bottom, 0, seed, u, v - 1, 0.5f), Corner(right, bottom, 0, seed, u - 1, v - 1, 0.5f), su),
            Fade(v));
    }

    private static int Wrap(int value, int period)
    {
        var rest = value % period;
        return rest < 0 ? rest + period : rest;
    }

    /// <summary>An even random number from 0 to 1 for a cell of a grid.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static float Cell(int x, int y, int seed = 0) => (Hash(x, y, seed, 7) & 0xFFFF) / 65536f;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static uint Hash(int x, int y, int z, int seed)
    {
        var h = ((uint)x * 0x8DA6B343u) ^ ((uint)y * 0xD8163841u) ^ ((uint)z * 0xCB1AB31Fu) ^ ((uint)seed * 0x165667B1u);
        h = (h ^ (h >> 15)) * 0x2C1B3C6Du;
        h = (h ^ (h >> 12)) * 0x297A2D39u;
        return h ^ (h >> 15);
    }

    // One of twelve edge directions of a cube, as in the well-known improved gradient noise.
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static float Corner(int x, int y, int z, int seed, float u, float v, float w)
    {
        var h = Hash(x, y, z, seed) & 15;
        var a = h < 8 ? u : v;
        var b = h < 4 ? v : h is 12 or 14 ? u : w;
        return ((h & 1) == 0 ? a : -a) + ((h & 2) == 0 ? b : -b);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static float Fade(float t) => t * t * t * ((t * ((t * 6) - 15)) + 10);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static float Mix(float a, float b, float t) => a + ((b - a) * t);
}
