using System.Numerics;
using static Voidrim.Art.Effects.Formulas;

namespace Voidrim.Art.Effects;

/// <summary>
/// The lights of skills, written as <see cref="Formulas"/> are. Each has a shape of its own, so that none is told by colour alone. All
/// loop.
/// </summary>
internal static class SkillFormulas
{
    /// <summary>A six-sided crystal that has stopped time.</summary>
    public static Vector3 Stasis(float x, float y, float time, Vector3 colour)
    {
        float side = MathF.Max(MathF.Abs(y), (MathF.Abs(x) * 0.866f) + (MathF.Abs(y) * 0.5f)), angle = MathF.Atan2(y, x);
        var inside = 1 - Tint.Step(0.74f, 0.76f, side);
        var facet = 0.16f + (0.12f * MathF.Sin((MathF.Floor(angle / MathF.Tau * 6) * MathF.Tau / 6) + (time * MathF.Tau)));
        var spokes = Line(MathF.Sin(angle * 3) * Length(x, y) / 3, 70) * Tint.Step(0.38f, 0.42f, side) * 0.5f;
        return Hot(colour, (Line(side - 0.76f, 45) * 0.7f) + (Line(side - 0.4f, 70) * 0.35f) + (inside * (facet + spokes)));
    }

    /// <summary>Tongues of fire that stream outwards.</summary>
    public static Vector3 Flames(float x, float y, float time, Vector3 colour)
    {
        var distance = Length(x, y) + 0.001f;
        float Boil(float at)
        {
            var outwards = new Vector3(x / distance * 2.4f, y / distance * 2.4f, (distance * 2.6f) - (at * 2.2f));
            return Noise.Layers(outwards + new Vector3(x, y, 0), 4, 5);
        }

        var boil = (Boil(time) * (1 - time)) + (Boil(time - 1) * time);
        var heat = (0.62f - (MathF.Abs(distance - 0.36f) * 1.7f) + (boil * 1.3f)) * Tint.Step(0.02f, 0.3f, distance);
        return Tint.Ramp(Fire, heat * 0.9f) * Rim(distance);
    }

    /// <summary>Torn lines, as on a screen without a signal.</summary>
    public static Vector3 Jam(float x, float y, float time, Vector3 colour)
    {
        int frame = (int)MathF.Round(time * 12), row = (int)((y + 1) * 13);
        float shifted = x + ((Noise.Cell(row, frame, 1) - 0.5f) * 0.22f), distance = Length(shifted, y);
        var dash = Noise.Cell((int)((shifted + 2) * 4), row, frame) > 0.72f && distance < 0.72f ? 0.4f : 0;
        return Hot(colour, (Line(distance - 0.74f, 30) * 0.85f) + dash) * (((y + 1) * 13 % 1) < 0.6f ? 1 : 0.1f) * Rim(Length(x, y));
    }

    /// <summary>Chevrons that march outwards on all sides.</summary>
    public static Vector3 Horn(float x, float y, float time, Vector3 colour)
    {
        float distance = Length(x, y), across = Sector(x, y, 6, 0) * distance;
        var band = Line((((distance + (across * 0.9f)) * 6) - time + 10) % 1 - 0.5f, 5);
        return Hot(colour, band * 1.1f * (1 - Tint.Step(0.13f, 0.16f, across)) * Tint.Step(0.5f, 0.62f, distance)) * Rim(distance);
    }

    /// <summary>Three drones circle, each with a tail and a welding ray.</summary>
    public static Vector3 Drones(float x, float y, float time, Vector3 colour)
    {
        float distance = Length(x, y), across = Sector(x, y, 3, time) * distance;
        var behind = ((MathF.Atan2(y, x) / MathF.Tau * 3) - time + 6) % 1;
        float drone = Line(Length(across, distance - 0.72f), 14) * 1.6f, tail = Line(distance - 0.72f, 50) * behind * behind * 0.7f;
        return Hot(colour, drone + tail + (Line(across, 70) * 0.6f * (distance is > 0.25f and < 0.72f ? 1 : 0))) * Rim(distance);
    }

    /// <summary>Crosses that rise.</summary>
    public static Vector3 Crosses(float x, float y, float time, Vector3 colour)
    {
        float light = 0;
        for (var i = 0; i < 6; i++)
        {
            float age = (time + (i * 0.37f)) % 1, dx = MathF.Abs(x - ((i - 2.5f) * 0.24f)), dy = MathF.Abs(y - 0.6f + (age * 1.2f));
            var cross = MathF.Max(MathF.Min(dx, dy) - 0.028f, MathF.Max(dx, dy) - 0.1f);
            light += ((1 - Tint.Step(0, 0.02f, cross)) + (Line(Length(dx, dy), 7) * 0.25f)) * MathF.Sin(age * MathF.PI) * 0.8f;
        }

        return Hot(colour, light);
    }

    /// <summary>A web that draws itself together.</summary>
    public static Vector3 Web(float x, float y, float time, Vector3 colour)
    {
        float distance = Length(x, y), apart = Sector(x, y, 10, 0);
        var threads = Line((((distance * (1 + (apart * 0.28f))) * 5) + time) % 1 - 0.5f, 14);
        return Hot(colour, ((Line(apart * distance, 80) * 0.7f) + (threads * 0.75f)) * Tint.Step(0.15f, 0.5f, distance)) * Rim(distance);
    }

    /// <summary>A four-pointed star in a ring that turns.</summary>
    public static Vector3 Beacon(float x, float y, float time, Vector3 colour)
    {
        float distance = Length(x, y), across = Sector(x, y, 4, time) * distance;
        var points = 1 - Tint.Step(0.9f, 1, (across / 0.09f) + (MathF.Abs(distance - 0.72f) / 0.22f));
        return Hot(colour, (points * 0.6f) + (Line(distance - 0.72f, 60) * 0.7f) + (Line(distance - 0.72f, 8) * 0.15f)) * Rim(distance);
    }

    /// <summary>Lightning that crackles around a hull.</summary>
    public static Vector3 Crackle(float x, float y, float time, Vector3 colour)
    {
        float distance = Length(x, y) + 0.001f, light = 0;
        for (var i = 0; i < 2; i++)
        {
            var around = new Vector3(x / distance * 2.2f, y / distance * 2.2f, (time * 23) + (i * 7));
            var gap = distance - 0.62f - (Noise.Layers(around, 4, i) * 0.36f);
            light += (Line(gap, 60) + (Line(gap, 12) * 0.25f)) * Tint.Step(-0.2f, 0.1f, Noise.At(around * 0.5f, 9));
        }

        return Hot(colour, light * 1.2f) * Rim(distance);
    }

    /// <summary>A ring of spikes that throbs: keep away.</summary>
    public static Vector3 Spikes(float x, float y, float time, Vector3 colour)
    {
        float distance = Length(x, y), tip = 0.9f - (Sector(x, y, 12, time) * 1.05f), throb = 0.75f + (0.25f * MathF.Sin(time * MathF.Tau));
        return Hot(colour, Tint.Step(0.52f, 0.66f, distance) * (1 - Tint.Step(tip - 0.02f, tip, distance)) * throb * 0.85f) * Rim(distance);
    }

    /// <summary>Cracks that run out from the middle.</summary>
    public static Vector3 Cracks(float x, float y, float time, Vector3 colour)
    {
        float distance = Length(x, y), crack = Noise.Layers(new Vector3(x * 2.2f, y * 2.2f, 3), 3, 11);
        var pulse = 0.65f + (0.35f * MathF.Sin((distance * 7) - (time * MathF.Tau)));
        return Hot(colour, ((Line(crack, 36) * 1.2f) + (Line(crack, 8) * 0.25f)) * pulse * (1 - Tint.Step(0.5f, 0.8f, distance)));
    }

    /// <summary>Four brackets and a cross of hairs.</summary>
    public static Vector3 Reticle(float x, float y, float time, Vector3 colour)
    {
        float far = MathF.Max(MathF.Abs(x), MathF.Abs(y)), near = MathF.Min(MathF.Abs(x), MathF.Abs(y));
        var edge = 0.66f + (0.04f * MathF.Sin(time * MathF.Tau));
        float brackets = Line(far - edge, 42) * Tint.Step(0.36f, 0.38f, near),
            hairs = Line(near, 60) * (far is > 0.42f and < 0.86f ? 0.8f : 0);
        return Hot(colour, brackets + hairs + (Line(Length(x, y) - 0.16f, 60) * 0.8f));
    }

    /// <summary>Standing waves on two sides.</summary>
    public static Vector3 Resonance(float x, float y, float time, Vector3 colour)
    {
        float distance = Length(x, y) + 0.001f, wave = Line(((distance * 7) - time + 1) % 1 - 0.5f, 6);
        return Hot(colour, wave * Tint.Step(0.45f, 0.6f, distance) * Tint.Step(0.6f, 0.9f, MathF.Abs(x) / distance)) * Rim(distance);
    }

    /// <summary>Rays that gather in the middle: a weapon charges.</summary>
    public static Vector3 Charge(float x, float y, float time, Vector3 colour)
    {
        float distance = Length(x, y), ray = MathF.Floor((MathF.Atan2(y, x) / MathF.Tau * 14) + 14.5f) % 14;
        var along = (distance + time + Noise.Cell((int)ray, 2)) % 1;
        return Hot(colour,
            (Line(Sector(x, y, 14, 0) * distance, 60) * MathF.Pow(1 - along, 3) * 1.3f) + (Line(distance, 6) * 1.2f)) * Rim(distance);
    }

    /// <summary>A plain ring of light, brightest at its outer edge.</summary>
    public static Vector3 Ring(float x, float y, float time, Vector3 colour)
    {
        var distance = Length(x, y);
        return colour * (Line(distance - 0.9f, 70) + (distance < 0.9f ? MathF.Pow(distance / 0.9f, 9) * 0.45f : 0));
    }

    /// <summary>A piece of a beam with chevrons that point back to its ship.</summary>
    public static Vector3 Tractor(float x, float y, float time, Vector3 colour)
    {
        var chevron = Line(((x * 2) - (MathF.Abs(y) * 0.7f) + 8) % 1 - 0.5f, 7) * (1 - Tint.Step(0.55f, 0.7f, MathF.Abs(y)));
        return Hot(colour, (chevron * 0.9f) + (Line(MathF.Abs(y) - 0.7f, 14) * 0.5f) + (Line(y, 1.6f) * 0.2f)) * Edge(y);
    }

    /// <summary>A piece of a rope of two strands.</summary>
    public static Vector3 Rope(float x, float y, float time, Vector3 colour)
    {
        var strand = MathF.Sin(x * MathF.Tau) * 0.34f;
        return Hot(colour, Line(y - strand, 11) + Line(y + strand, 11) + (Line(y, 2.2f) * 0.2f)) * Edge(y);
    }

    /// <summary>A piece of a bolt of lightning.</summary>
    public static Vector3 Bolt(float x, float y, float time, Vector3 colour)
    {
        float at = (x + 1) * 4, frame = MathF.Round(time * 12);
        float Corner(float place) => (Noise.Cell((int)place % 8, (int)frame, 4) - 0.5f) * 1.1f;
        var gap = y - float.Lerp(Corner(at), Corner(at + 1), at % 1);
        return Hot(colour, (Line(gap, 8) * 1.4f) + (Line(gap, 2.4f) * 0.4f)) * Edge(y);
    }

    private static float Length(float x, float y) => MathF.Sqrt((x * x) + (y * y));

    private static float Line(float apart, float sharpness) => MathF.Exp(-apart * apart * sharpness * sharpness);

    /// <summary>The angle to the nearest of some spokes, which turn on by one in a loop.</summary>
    private static float Sector(float x, float y, int spokes, float time) =>
        MathF.Abs(MathF.IEEERemainder(MathF.Atan2(y, x) - (time * MathF.Tau / spokes), MathF.Tau / spokes));
}
