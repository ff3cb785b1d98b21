using System.Numerics;

namespace Voidrim.Art.Space;

/// <summary>A flat ring of ice and dust around a planet whose radius is 1.</summary>
internal sealed class PlanetRing
{
    private const float Inner = 1.28f;
    private const float Outer = 2.05f;

    private readonly Vector3 colour;
    private readonly Vector3 axis;
    private readonly int seed;

    public PlanetRing(Rng rng, Vector3 air)
    {
        colour = Vector3.Lerp(new Vector3(0.85f, 0.78f, 0.68f), air, 0.3f);
        axis = Vector3.Normalize(new Vector3(rng.Range(-0.4f, 0.4f), -1, rng.Range(0.22f, 0.42f)));
        seed = rng.Below(1000);
    }

    /// <summary>The ring's colour where the line of sight through a point of the picture meets it, and how near that is.</summary>
    public Vector4 At(float x, float y, Vector3 sun, out float depth)
    {
        depth = -((axis.X * x) + (axis.Y * y)) / axis.Z;
        var p = new Vector3(x, y, depth);
        var radius = p.Length();
        var dense = Density(radius);
        if (dense <= 0)
        {
            return default;
        }

        var along = Vector3.Dot(p, sun);
        var shade = along < 0 ? Tint.Step(0.94f, 1.04f, (p - (sun * along)).Length()) : 1;
        return new Vector4(colour * (0.12f + (0.95f * shade)) * (0.75f + (0.3f * dense)), dense * 0.92f);
    }

    /// <summary>How much sun the ring lets through to a point of the planet.</summary>
    public float LetsThrough(Vector3 p, Vector3 sun)
    {
        var way = -Vector3.Dot(p, axis) / Vector3.Dot(sun, axis);
        return way > 0 ? 1 - (0.6f * Density((p + (sun * way)).Length())) : 1;
    }

    private float Density(float radius)
    {
        if (radius is < Inner or > Outer)
        {
            return 0;
        }

        var edge = Tint.Step(Inner, Inner + 0.08f, radius) * (1 - Tint.Step(Outer - 0.1f, Outer, radius));
        var bands = 0.62f + (Noise.Layers(new Vector3(radius * 9, 0.5f, 0.5f), 4, seed) * 1.1f);
        var gap = Tint.Step(0.015f, 0.03f, MathF.Abs(radius - 1.72f));
        return Math.Clamp(bands, 0.06f, 1) * edge * gap;
    }
}
