/*
 * Computes each pixel of a planet in units of its radius, with y down and z towards the viewer. At
 * lays the lit Surface over the Air, then puts the ring before or behind that by comparing depths.
 * The sun stays fixed to the picture while the terrain is read through a random turn, so lighting
 * uses the point as seen and only terrain lookups use the turned one. Colours are not multiplied
 * by their alpha until Over mixes them.
 */
using System.Numerics;

namespace Voidrim.Art.Space;

/// <summary>Draws a lit ball with its air and ring.</summary>
internal sealed class PlanetPixels : IPixels
{
    private const float Slope = 0.012f;

    private readonly Terrain terrain;
    private readonly PlanetRing? ring;
    private readonly Quaternion turn;
    private readonly Vector3 sun;
    private readonly float radius;
    private readonly float centre;

    public PlanetPixels(Terrain terrain, PlanetRing? ring, Rng rng, int size, bool night)
    {
        this.terrain = terrain;
        this.ring = ring;
        turn = Quaternion.CreateFromYawPitchRoll(rng.Range(0, 6), rng.Range(-0.3f, 0.3f), rng.Range(-0.4f, 0.4f));
        // At night the sun stands slightly behind the planet, so its Z is negative and most of the
        // visible side is dark.
        sun = Vector3.Normalize(night ? new Vector3(-0.78f, -0.66f, -0.12f) : new Vector3(-0.58f, -0.55f, 0.6f));
        // The factor keeps everything inside half the picture: a ring reaching 2.05 radii takes
        // 0.482 of the size, and air reaching 1.13 radii takes 0.486.
        radius = size * (ring is null ? 0.43f : 0.235f);
        centre = size / 2f;
    }

    public Vector4 At(int pixelX, int pixelY)
    {
        float x = (pixelX + 0.5f - centre) / radius, y = (pixelY + 0.5f - centre) / radius;
        var distance = MathF.Sqrt((x * x) + (y * y));
        var ball = Air(x, y, distance);
        var cover = Math.Clamp(((1 - distance) * radius) + 0.5f, 0, 1);
        float depth = 0;
        if (cover > 0)
        {
            // Pixels on the soft edge may lie just outside the ball; pulling them in to 0.999
            // gives them a real point on the sphere to shade.
            var squash = distance > 0.999f ? 0.999f / distance : 1;
            var p = new Vector3(x * squash, y * squash, 0);
            p.Z = MathF.Sqrt(MathF.Max(0, 1 - p.LengthSquared()));
            depth = p.Z;
            ball = Over(new Vector4(Surface(p), cover), ball);
        }

        if (ring is null)
        {
            return ball;
        }

        var dust = ring.At(x, y, sun, out var ringDepth);
        return distance < 1 && ringDepth < depth ? Over(ball, dust) : Over(dust, ball);
    }

    private Vector3 Surface(Vector3 p)
    {
        var at = Vector3.Transform(p, turn);
        var ground = terrain.At(at);
        var day = Vector3.Dot(p, sun);
        var light = Tint.Step(-0.12f, 1.05f, day);
        // Ground of height exactly 0 and the night side skip the second terrain lookup.
        if (ground.Height != 0 && day > -0.1f)
        {
            // The ground rises towards the sun: a lit slope. It falls: a dark one.
            var ahead = Vector3.Normalize(p + (sun * Slope));
            var rise = terrain.At(Vector3.Transform(ahead, turn)).Height - ground.Height;
            // Rise divided by Slope is the gradient. A rise of 0.006 gives 0.5 and dims the light
            // to 0.575; an equal fall lifts it to 1.425.
            light *= Math.Clamp(1 - (rise / Slope * 0.85f), 0.3f, 1.7f);
        }

        if (ring is not null)
        {
            light *= ring.LetsThrough(p, sun);
        }

        var mirror = MathF.Max(0, Vector3.Dot(Vector3.Normalize(sun + Vector3.UnitZ), p));
        var shine = MathF.Pow(mirror, 40) * ground.Gloss * 0.7f;
        var rim = 1 - p.Z;
        rim *= rim * rim;
        var haze = Tint.Step(-0.45f, 0.6f, day);
        var colour = (ground.Colour * ((light * 1.22f) + 0.035f)) + new Vector3(shine);
        colour = Vector3.Lerp(colour, terrain.Air * (0.25f + (1.1f * haze)), MathF.Min(1, rim * 1.1f) * haze * 0.85f);
        return colour + ground.Glow + (ground.Towns * (1 - Tint.Step(-0.15f, 0.2f, day)));
    }

    private Vector4 Air(float x, float y, float distance)
    {
        const float Reach = 0.13f;
        var height = (distance - 1) / Reach;
        // This also returns at the middle of the ball, before the division by distance below.
        if (height is > 1 or < -0.5f || terrain.Air == Vector3.Zero)
        {
            return default;
        }

        var thin = 1 - Math.Clamp(height, 0, 1);
        var day = Tint.Step(-0.6f, 0.9f, ((x * sun.X) + (y * sun.Y)) / distance);
        return new Vector4(terrain.Air, thin * thin * thin * 0.75f * day);
    }

    private static Vector4 Over(Vector4 top, Vector4 below)
    {
        var alpha = top.W + (below.W * (1 - top.W));
        if (alpha <= 0)
        {
            return default;
        }

        var cover = new Vector3(top.X, top.Y, top.Z) * top.W;
        var rest = new Vector3(below.X, below.Y, below.Z) * below.W * (1 - top.W);
        return new Vector4((cover + rest) / alpha, alpha);
    }
}
