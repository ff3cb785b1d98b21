using System.Globalization;
using System.Numerics;

namespace Voidrim.Art.People;

/// <summary>
/// A smooth line through points, written "0,-50 22,-45 34,-28!": x right, y down, and "!" makes a corner.
/// A text that begins with "|" is the right half of a shape that is the same on both sides.
/// </summary>
internal sealed class Curve
{
    private const int Fineness = 12;

    private readonly (Vector2 At, bool IsCorner)[] knots = [];
    private readonly Vector2[]? ready;

    private Curve((Vector2, bool)[] knots) => this.knots = knots;

    private Curve(Vector2[] points) => ready = points;

    public static implicit operator Curve(string text)
    {
        var knots = text.TrimStart('|').Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Read).ToArray();
        var mirrored = knots.Reverse().Where(knot => text[0] == '|' && knot.At.X != 0)
            .Select(knot => (knot.At with { X = -knot.At.X }, knot.IsCorner));
        return new Curve([.. knots, .. mirrored]);

        static (Vector2 At, bool IsCorner) Read(string knot)
        {
            var parts = knot.TrimEnd('!').Split(',');
            return (new(float.Parse(parts[0], CultureInfo.InvariantCulture), float.Parse(parts[1], CultureInfo.InvariantCulture)),
                knot[^1] == '!');
        }
    }

    public static Curve Through(params (float X, float Y)[] points) =>
        new([.. points.Select(point => (new Vector2(point.X, point.Y), false))]);

    public static Curve Oval(float x, float y, float across, float down) =>
        Of(40, t => new(x + (across * MathF.Cos(t * MathF.Tau)), y + (down * MathF.Sin(t * MathF.Tau))));

    public static Curve Circle(float x, float y, float radius) => Oval(x, y, radius, radius);

    /// <summary>A piece of the line that lies between two others.</summary>
    public static Curve Between(Curve first, Curve second, float share, float from = 0, float to = 1)
    {
        var (a, b) = (first.Points(false), second.Points(false));
        return Of(28, t => Vector2.Lerp(Along(a, float.Lerp(from, to, t)), Along(b, float.Lerp(from, to, t)), share));
    }

    /// <summary>The point so far along it, from 0 to 1.</summary>
    public Vector2 At(float share) => Along(Points(false), share);

    /// <summary>The edge of a shape as a line.</summary>
    public Curve Closed() => new(Points(true));

    /// <summary>This line and then another one backwards: the shape between them.</summary>
    public Curve Against(Curve other) => new([.. Points(false), .. other.Points(false).Reverse()]);

    /// <summary>The shape of a stroke along it that is so wide at its start, in its middle and at its end.</summary>
    public Curve Thick(float start, float middle, float end)
    {
        var line = Points(false);
        var shape = new Vector2[line.Length * 2];
        for (var i = 0; i < line.Length; i++)
        {
            var t = i / (line.Length - 1f);
            var width = float.Lerp(t < 0.5f ? start : end, middle, 4 * t * (1 - t));
            var way = line[Math.Min(i + 1, line.Length - 1)] - line[Math.Max(i - 1, 0)];
            var side = new Vector2(-way.Y, way.X) * (width / 2 / MathF.Max(way.Length(), 1e-4f));
            shape[i] = line[i] + side;
            shape[^(i + 1)] = line[i] - side;
        }

        return new(shape);
    }

    public Vector2[] Points(bool isClosed)
    {
        if (ready is not null)
        {
            return ready;
        }

        var spans = isClosed ? knots.Length : knots.Length - 1;
        var points = new Vector2[(spans * Fineness) + 1];
        for (var i = 0; i < spans; i++)
        {
            var next = (i + 1) % knots.Length;
            var (from, to) = (knots[i].At, knots[next].At);
            var reach = Vector2.Distance(from, to) / 3;
            var (lead, trail) = (from + (Direction(i, isClosed) * reach), to - (Direction(next, isClosed) * reach));
            for (var step = 0; step <= Fineness; step++)
            {
                var t = step / (float)Fineness;
                var u = 1 - t;
                points[(i * Fineness) + step] = (from * (u * u * u)) + (lead * (3 * u * u * t)) + (trail * (3 * u * t * t))
                    + (to * (t * t * t));
            }
        }

        return points;
    }

    private static Curve Of(int steps, Func<float, Vector2> at) =>
        new([.. Enumerable.Range(0, steps + 1).Select(i => at(i / (float)steps))]);

    private static Vector2 Along(Vector2[] points, float share)
    {
        var place = Math.Clamp(share, 0, 1) * (points.Length - 1);
        var index = Math.Min((int)place, points.Length - 2);
        return Vector2.Lerp(points[index], points[index + 1], place - index);
    }

    /// <summary>Where the line heads at a knot; nowhere at corners and ends.</summary>
    private Vector2 Direction(int index, bool isClosed)
    {
        if (knots[index].IsCorner || (!isClosed && (index == 0 || index == knots.Length - 1)))
        {
            return Vector2.Zero;
        }

        var (before, here, after) = (knots[(index + knots.Length - 1) % knots.Length].At, knots[index].At,
            knots[(index + 1) % knots.Length].At);
        return Vector2.Normalize(Vector2.Normalize(here - before) + Vector2.Normalize(after - here));
    }
}
