/*
 * Computes signed distances, negative inside a shape, 0 on its surface and positive outside, so
 * that shapes can be joined or cut by combining numbers.
 */
using System.Numerics;

namespace Voidrim.Art.People;

/// <summary>Distances to simple round shapes and ways to melt them together: the clay that people are made of.</summary>
internal static class Field
{
    public static float Ball(Vector3 p, float radius) => p.Length() - radius;

    /// <summary>
    /// An estimate that is exact along the axes: for radii 2, 1, 1 and a point at x 4 it gives 2 *
    /// 1 / 1 = 2.
    /// </summary>
    public static float Ellipsoid(Vector3 p, Vector3 radii)
    {
        float scaled = (p / radii).Length();
        return scaled * (scaled - 1) / (p / (radii * radii)).Length();
    }

    /// <summary>
    /// The two ends must lie apart, since their squared distance is the divisor. The clamp rounds
    /// off both ends.
    /// </summary>
    public static float Bar(Vector3 p, Vector3 a, Vector3 b, float radius)
    {
        Vector3 along = b - a;
        float t = Math.Clamp(Vector3.Dot(p - a, along) / along.LengthSquared(), 0, 1);
        return (p - a - (along * t)).Length() - radius;
    }

    /// <summary>
    /// Softness must be above 0. Where a and b differ by that much or more, this is the plain
    /// minimum; with both at 1 and softness 0.4 it gives 0.9.
    /// </summary>
    public static float Melt(float a, float b, float softness)
    {
        float mix = MathF.Max(softness - MathF.Abs(a - b), 0) / softness;
        return MathF.Min(a, b) - (mix * mix * softness * 0.25f);
    }

    /// <summary>
    /// Turns the body inside out, melts the hole into it and turns the result back.
    /// </summary>
    public static float Cut(float from, float hole, float softness) => -Melt(-from, hole, softness);
}
