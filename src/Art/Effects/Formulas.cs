/*
 * Computes the brightness of an effect at one point from position, time and colour alone, so
 * pixels can be worked out in any order and on several threads. Most formulas build a strength
 * from soft bell curves and noise, let Hot turn it into colour and white, and fade it with Rim or
 * Edge before the border. Results may exceed 1; the pixel code that calls them limits the light. Y
 * grows downwards, so angles grow clockwise. Smoke differs from the rest and returns a thickness
 * instead of light.
 */
using System.Numerics;

namespace Voidrim.Art.Effects;

/// <summary>The light of an effect at one point and time.</summary>
internal delegate Vector3 LightFormula(float x, float y, float time, Vector3 colour);

/// <summary>
/// One formula for each effect. X and y run from -1 to 1 over the picture, <c>time</c> from 0 to 1 over the frames.
/// The result is light to be added to what is behind it.
/// </summary>
internal static class Formulas
{
    /// <summary>
    /// Six colours from no light to white, 0.2 apart on the ramp: 0.75 lies three quarters of the
    /// way from the fourth to the fifth. The array is shared, so it must only be read.
    /// </summary>
    public static readonly Vector3[] Fire =
        [Vector3.Zero, Tint.Rgb(0x5A0C04), Tint.Rgb(0xD8420C), Tint.Rgb(0xFF9A30), Tint.Rgb(0xFFE890), Vector3.One];

    public static Vector3 Glow(float x, float y, float time, Vector3 colour)
    {
        // The limit keeps the cube from going negative outside the circle, where it would take
        // light away from sums that include a glow. Halfway out, 0.125 of the colour is left.
        var distance = MathF.Min(1, MathF.Sqrt((x * x) + (y * y)));
        var fall = 1 - distance;
        return colour * (fall * fall * fall);
    }

    public static Vector3 MuzzleFlash(float x, float y, float time, Vector3 colour)
    {
        // The muzzle is at the left edge; the flash shoots to the right.
        float along = (x + 1) / 2, reach = 0.95f - (time * 0.4f);
        // The root opens the flame quickly at the muzzle and the last factor closes it at the tip.
        // Beyond the reach this can turn negative, hence the lower limit and the cut in the
        // flame's line.
        var width = (0.34f * MathF.Sqrt(along + 0.02f) * (1 - (along / reach))) + 0.02f;
        var tongue = Noise.Layers(new Vector3(x * 3, y * 5, time * 7), 3) * 0.4f;
        var flame = MathF.Max(0, 1 - (MathF.Abs(y) / MathF.Max(0.02f, width * (1 + tongue)))) * (along < reach ? 1 : 0);
        var ball = Glow((x + 0.72f) * 2.2f, y * 1.9f, 0, colour) * 1.5f;
        return (Hot(colour, flame * 1.25f) + ball) * (1 - (time * 0.55f));
    }

    public static Vector3 Bullet(float x, float y, float time, Vector3 colour)
    {
        var tail = Tint.Step(-1, 0.55f, x) * (1 - Tint.Step(0.6f, 0.85f, x));
        // The core is narrow and the halo wide: they fall to half at about 0.11 and 0.28 from the
        // axis. Squaring the tail lets the halo die out sooner behind the bullet than the core.
        float core = MathF.Exp(-y * y * 60) * tail, halo = MathF.Exp(-y * y * 9) * tail * tail * 0.5f;
        return Hot(colour, core * 1.3f) + (colour * halo);
    }

    public static Vector3 BeamBody(float x, float y, float time, Vector3 colour)
    {
        // Whole waves along x, so that pieces join.
        var wave = MathF.Sin(((x + 1) * MathF.PI * 2) + (time * MathF.Tau)) * 0.04f;
        // Five whole waves cross the picture, and time adds one full turn, so both the ends and
        // the loop join. Time is subtracted here but added in the wave above, so the two patterns
        // run in opposite directions.
        var flow = 0.85f + (0.15f * MathF.Sin(((x + 1) * MathF.PI * 5) - (time * MathF.Tau)));
        float core = MathF.Exp(-(y + wave) * (y + wave) * 90), halo = MathF.Exp(-y * y * 11) * 0.55f;
        // Only the long sides fade; fading along x would leave gaps between joined pieces.
        return (Hot(colour, core * 1.35f) + (colour * halo)) * flow * Edge(y);
    }

    public static Vector3 BeamHead(float x, float y, float time, Vector3 colour)
    {
        float distance = MathF.Sqrt((x * x) + (y * y)), angle = MathF.Atan2(y, x);
        // Noise is read on a circle, not along the angle, which would leave a seam where the angle
        // jumps from pi to -pi. Distance plays no part, so the spikes are straight rays.
        var spikes = MathF.Pow(MathF.Abs(Noise.Layers(new Vector3(MathF.Cos(angle) * 3, MathF.Sin(angle) * 3, time * 5), 3)) * 2, 1.5f);
        var burst = MathF.Max(0, 1 - (distance / (0.45f + (spikes * 0.55f))));
        return Hot(colour, (burst * burst * 1.3f) + (MathF.Exp(-distance * distance * 22) * 0.9f)) + (Glow(x, y, 0, colour) * 0.7f);
    }

    public static Vector3 Explosion(float x, float y, float time, Vector3 colour)
    {
        var distance = MathF.Sqrt((x * x) + (y * y)) + 0.0001f;
        // The root makes the ball grow fast and then slow down: 0.25 at the start, 0.56 at a
        // quarter of the time, 0.87 at the end.
        var size = 0.25f + (0.62f * MathF.Sqrt(time));
        var boil = Noise.Layers(new Vector3(x * 2.6f, y * 2.6f, time * 1.8f), 5, 3);
        // The body is 1 in the centre and 0 at the ball's edge before noise is added. The noise
        // gains weight with time, so the ball breaks up as it grows.
        var body = 1 - (distance / size) + (boil * (0.5f + (time * 0.9f)));
        var heat = Math.Clamp(body * (1.9f - (time * 1.1f)), 0, 1.25f) * (1 - Tint.Step(0.45f, 1, time));

        var angle = MathF.Atan2(y, x);
        // Only directions whose noise is above 0.28 carry a spark; the front below lights them at
        // the distance they have reached.
        var spark = MathF.Max(0, Noise.At(new Vector3(MathF.Cos(angle) * 9, MathF.Sin(angle) * 9, 2.5f)) - 0.28f) * 3;
        var front = MathF.Exp(-MathF.Pow((distance - (time * 1.1f)) * 9, 2));
        var ring = MathF.Exp(-MathF.Pow((distance - (0.15f + (time * 0.85f))) * 22, 2)) * (1 - time) * 0.4f;
        // The flash is the only part in the caller's colour and is gone at time 0.2, so it shows
        // in the first three of twelve frames.
        var flash = colour * (MathF.Exp(-distance * distance * 6) * MathF.Max(0, 1 - (time * 5)) * 1.5f);
        return (Tint.Ramp(Fire, heat) + flash + (Tint.Ramp(Fire, 0.75f) * ((spark * front * (1 - time)) + ring))) * Rim(distance);
    }

    public static Vector3 ShieldHit(float x, float y, float time, Vector3 colour)
    {
        // The hit comes from the right; a net of hexagons lights up around it and fades.
        var distance = MathF.Sqrt((x * x) + (y * y));
        var fromHit = MathF.Sqrt(((x - 0.85f) * (x - 0.85f)) + (y * y));
        var shell = MathF.Exp(-MathF.Pow((distance - 0.86f) * 16, 2)) + (MathF.Pow(
            MathF.Min(distance / 0.86f, 1), 5) * (distance < 0.86f ? 0.5f : 0));
        // A band of light spreads from the point of the hit. Shell and net are multiplied by it,
        // so they show only where it passes.
        var wave = MathF.Exp(-MathF.Pow((fromHit - (time * 1.5f)) * 3.2f, 2));
        var net = distance < 0.9f ? Net(x * 7, y * 7) : 0;
        return Hot(colour, (shell * wave * 1.1f) + (net * wave * 0.8f)) * (1 - (time * time)) * Rim(distance);
    }

    public static Vector3 EngineTrail(float x, float y, float time, Vector3 colour)
    {
        // The engine is at the right edge.
        float along = (1 - x) / 2, width = 0.55f * (1 - (along * 0.75f));
        // Adding time to x moves the noise to the left, away from the engine.
        var flicker = 1 + (Noise.Layers(new Vector3((x * 2) + (time * 8), y * 2, time * 3), 3) * 0.5f);
        var fade = MathF.Pow(1 - along, 1.6f) * Tint.Step(0, 0.06f, along);
        float core = MathF.Exp(-MathF.Pow(y / width * 2.8f, 2)), halo = MathF.Exp(-MathF.Pow(y / width * 1.4f, 2)) * 0.5f;
        return (Hot(colour, core * fade * 1.2f) + (colour * halo * fade)) * flicker * Edge(y);
    }

    public static Vector3 ShockRing(float x, float y, float time, Vector3 colour)
    {
        // The radius starts at 0.08, not 0, because the next line divides by it.
        float distance = MathF.Sqrt((x * x) + (y * y)), radius = 0.08f + (time * 0.82f);
        var behind = distance < radius ? MathF.Pow(distance / radius, 7) * 0.6f : 0;
        var front = MathF.Exp(-MathF.Pow((distance - radius) * 26, 2));
        return Hot(colour, front + behind) * (1 - time) * Rim(distance);
    }

    public static Vector3 MiningBeam(float x, float y, float time, Vector3 colour)
    {
        // A cone that opens to the right, with rings that run back to the ship.
        float along = (x + 1) / 2, width = 0.1f + (along * 0.75f), inside = MathF.Abs(y) / width;
        var cone = MathF.Max(0, 1 - (inside * inside));
        var rings = MathF.Pow(0.5f + (0.5f * MathF.Sin((along * 40) + (inside * inside * 2) + (time * MathF.Tau))), 4);
        var edge = MathF.Exp(-MathF.Pow((inside - 0.9f) * 9, 2)) * 0.5f;
        return colour * ((cone * (0.28f + (rings * 0.6f))) + edge) * (1 - (along * 0.5f)) * Tint.Step(
            0, 0.05f, along) * (1 - Tint.Step(0.85f, 1, along));
    }

    public static Vector3 BuffRing(float x, float y, float time, Vector3 colour)
    {
        float distance = MathF.Sqrt((x * x) + (y * y)), angle = (MathF.Atan2(y, x) / MathF.Tau) + 0.5f;
        // The outer ring has 12 dashes and the inner 6, turning in opposite directions. The inner
        // makes half a turn per loop, which is three whole dashes, so it still joins. The added 1
        // keeps the value positive, as the remainder of a negative number is negative.
        float turned = ((angle + time) * 12) % 1, counter = ((angle - (time / 2) + 1) * 6) % 1;
        var outer = MathF.Exp(-MathF.Pow((distance - 0.84f) * 36, 2)) * (turned < 0.7f ? 1 : 0.15f);
        var inner = MathF.Exp(-MathF.Pow((distance - 0.72f) * 60, 2)) * (counter < 0.5f ? 0.8f : 0);
        var haze = distance < 0.86f ? MathF.Pow(distance / 0.86f, 6) * 0.35f : MathF.Exp(-(distance - 0.86f) * 22) * 0.35f;
        return Hot(colour, outer + inner) + (colour * haze * Rim(distance));
    }

    public static Vector3 Radar(float x, float y, float time, Vector3 colour)
    {
        float distance = MathF.Sqrt((x * x) + (y * y)), angle = (MathF.Atan2(y, x) / MathF.Tau) + 1;
        var turned = (angle - time + 1) % 1;

        // The beam's edges are as soft as a pixel.
        const float Soft = 0.02f;
        // The first factor is the length of the arc to the beam's leading edge, measured in units
        // of Soft, so that edge is equally soft near the centre and far out. The second softens
        // the outer end.
        var edge = Math.Clamp((1 - turned) * MathF.Tau * distance / Soft, 0, 1) * Math.Clamp((0.86f - distance) / Soft, 0, 1);
        // The fifth power forms the trail: a quarter turn behind the leading edge, 0.24 of the
        // light is left.
        var sweep = MathF.Pow(turned, 5) * edge;
        var rings = MathF.Exp(-MathF.Pow((((distance / 0.86f * 3) + 0.5f) % 1 - 0.5f) * 13, 2)) * (distance < 0.92f ? 0.32f : 0);
        return (Hot(colour, sweep * 0.8f) + (colour * rings)) * Rim(distance);
    }

    /// <summary>A ring of light spreads over the ground, beams shoot up from it, and sparks rise in them.</summary>
    public static Vector3 Rise(float x, float y, float time, Vector3 colour)
    {
        const float Ground = 0.66f, Flatness = 4;
        // Stretching the vertical distance by 4 turns circles into ellipses four times as wide as
        // high, which look like rings lying on the ground.
        float down = (y - Ground) * Flatness, fromFoot = MathF.Sqrt((x * x) + (down * down));
        var ring = MathF.Exp(-MathF.Pow((fromFoot - (0.12f + (0.72f * MathF.Sqrt(time)))) * 11, 2)) * (1 - time) * 0.9f;
        var pool = MathF.Exp(-fromFoot * fromFoot * 9) * 0.6f;

        float height = Ground - y, top = 0.3f + (1.3f * MathF.Sqrt(time));
        // Height is left out of the noise, so each beam is equally bright from foot to top until
        // the column shapes it.
        var beams = MathF.Max(0, 0.45f + Noise.Layers(new Vector3(x * 5.5f, time * 1.2f, 0), 3, 5));
        var column = MathF.Exp(-x * x * 6) * beams * Math.Clamp(1 - (height / top), 0, 1) * Tint.Step(-0.12f, 0.1f, height) * 1.3f;

        float sparks = 0;
        for (var i = 0; i < 16; i++)
        {
            // Cell gives spark i the same start, size, place and speed in every pixel and frame;
            // the second number keeps these apart. Age wraps at 1, and the sine below is 0 at both
            // ends, so the jump back to the ground is not seen.
            float age = (time + Noise.Cell(i, 1)) % 1, size = 900 + (Noise.Cell(i, 2) * 2400);
            float dx = x - ((Noise.Cell(i, 3) - 0.5f) * 1.1f), dy = height - (age * (0.7f + (Noise.Cell(i, 4) * 0.8f)));
            sparks += MathF.Exp(-((dx * dx) + (dy * dy * 0.25f)) * size) * MathF.Sin(age * MathF.PI);
        }

        // The whole effect starts from black at time 0, is at full strength from about 0.22 to
        // 0.78, and fades again.
        var strength = MathF.Min(1, MathF.Sin(time * MathF.PI) * 1.6f);
        return Hot(colour, (ring + pool + column + sparks) * strength) * Edge(x) * Edge(y);
    }

    /// <summary>A quiet shell that breathes.</summary>
    public static Vector3 Dome(float x, float y, float time, Vector3 colour)
    {
        float distance = MathF.Sqrt((x * x) + (y * y)), inside = MathF.Min(distance / 0.88f, 1);
        var breath = 0.85f + (0.15f * MathF.Sin(time * MathF.Tau));
        var shell = MathF.Exp(-MathF.Pow((distance - 0.87f) * 46, 2)) * 0.8f;
        var glare = MathF.Exp(-(((x + 0.42f) * (x + 0.42f)) + ((y + 0.48f) * (y + 0.48f))) * 12) * 0.5f;
        // A soft band moves up the dome and comes in again from below, once per loop; the net is
        // brightest inside it.
        var wave = MathF.Exp(-MathF.Pow((((y * 0.5f) + 0.5f + time) % 1 - 0.5f) * 7, 2));
        var net = distance < 0.86f ? Net(x * 8, y * 8) * (0.1f + (wave * 0.45f)) : 0;
        return Hot(
            colour, (shell + glare + (MathF.Pow(inside, 6) * (distance < 0.88f ? 0.45f : 0)) + (net * inside)) * breath) * Rim(distance);
    }

    /// <summary>Arms of light that turn into the middle: a jump, a transfer.</summary>
    public static Vector3 Whirl(float x, float y, float time, Vector3 colour)
    {
        // The small addition keeps the logarithm finite in the centre.
        float distance = MathF.Sqrt((x * x) + (y * y)) + 0.001f, angle = MathF.Atan2(y, x);
        // Three arms, a whole number, leave no seam where the angle wraps. The logarithm bends
        // them into spirals, and as time grows a point of equal phase moves inwards.
        var arms = 0.5f + (0.5f * MathF.Cos((angle * 3) + (MathF.Log(distance) * 5) + (time * MathF.Tau)));
        var fall = MathF.Pow(MathF.Max(0, 1 - distance), 1.3f);
        return Hot(colour, (arms * arms * fall * 1.2f) + (MathF.Exp(-distance * distance * 40) * 1.2f)) * Rim(distance);
    }

    /// <summary>Sparks that fly off a welding torch.</summary>
    public static Vector3 Weld(float x, float y, float time, Vector3 colour)
    {
        // Each frame reads another cell, so the torch flickers between 0.8 and 1.2, the same for
        // all pixels of a frame.
        var light = MathF.Exp(-((x * x) + (y * y)) * 30) * (0.8f + (0.4f * Noise.Cell((int)(time * 97), 1, 3)));
        for (var i = 0; i < 12; i++)
        {
            float angle = (Noise.Cell(i, 1) * 4.4f) - 0.6f, speed = 0.5f + (Noise.Cell(i, 2) * 0.9f), age = (time + Noise.Cell(i, 3)) % 1;
            // The last term grows with the square of the age and pulls the sparks down, as y grows
            // downwards.
            float dx = x - (MathF.Cos(angle) * speed * age), dy = y - ((MathF.Sin(angle) * speed * age) + (age * age * 0.5f));
            light += MathF.Exp(-((dx * dx) + (dy * dy)) * 900) * (1 - age) * 1.2f;
        }

        return (Hot(colour, light) + (Glow(x * 1.3f, y * 1.3f, 0, colour) * 0.4f)) * Edge(x) * Edge(y);
    }

    /// <summary>How thick smoke is; it is drawn over things, not added.</summary>
    public static float Smoke(float x, float y, float time)
    {
        var distance = MathF.Sqrt((x * x) + (y * y));
        var curls = Noise.Layers(new Vector3(x * 2, y * 2, (time * 1.2f) + 4), 5, 8);
        // The cloud grows from 0.4 to 0.9 while the next line thins it to nothing, so it seems to
        // spread out.
        var body = 1 - (distance / (0.4f + (0.5f * time))) + (curls * 0.9f);
        return Tint.Step(0, 0.9f, body) * (1 - time) * Rim(distance) * 0.75f;
    }

    // From the colour to white as the light gets strong.
    public static Vector3 Hot(Vector3 colour, float strength) =>
        (colour * MathF.Min(1, strength)) + (Vector3.One * Tint.Step(0.55f, 1.25f, strength) * 0.9f);

    // Effects must end before the picture does.
    public static float Rim(float distance) => 1 - Tint.Step(0.85f, 0.99f, distance);

    /// <summary>
    /// For effects that reach along straight sides, where Rim would cut a circle: full light up to
    /// 0.7 from the middle, none from 0.98.
    /// </summary>
    public static float Edge(float y) => 1 - Tint.Step(0.7f, 0.98f, MathF.Abs(y));

    private static float Net(float x, float y)
    {
        // The distance to the nearest edge of a honeycomb.
        const float Height = 1.7320508f;
        // The centres of the hexagons form two grids of 1 by 1.73, the second shifted by half a
        // cell both ways. Each pair is the offset to the nearest centre in its grid, and the
        // closer one wins.
        float ax = Wrap(x, 1), ay = Wrap(y, Height), bx = Wrap(x - 0.5f, 1), by = Wrap(y - (Height / 2), Height);
        var (px, py) = (ax * ax) + (ay * ay) < (bx * bx) + (by * by) ? (ax, ay) : (bx, by);
        // This is 0.5 in a cell's centre and 0 on its border. For (0.5, 0) the first grid wins
        // with that same offset, which gives 0 and thus a fully lit line.
        var toEdge = 0.5f - MathF.Max(MathF.Abs(px), (MathF.Abs(px) * 0.5f) + (MathF.Abs(py) * Height / 2));
        return 1 - Tint.Step(0, 0.09f, toEdge);
    }

    /// <summary>
    /// Gives the signed distance to the nearest multiple of the period, for negative values too:
    /// 0.8 with period 1 becomes -0.2.
    /// </summary>
    private static float Wrap(float value, float period) => value - (MathF.Round(value / period) * period);
}
