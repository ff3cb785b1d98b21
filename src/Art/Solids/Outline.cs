/*
 * Builds ground plans as arrays of corners, in order and without repeating the first at the end,
 * and reshapes, tests or triangulates them. Corners may run either way round: Inset, Contains and
 * Triangulate take the direction from the sign of Area and adjust their tests to it. Triangulate
 * removes one corner at a time, chosen by FindEar, until a single triangle is left. Nothing is
 * shared between calls, and the outlines passed in are not changed.
 */
using System.Numerics;

namespace Voidrim.Art.Solids;

/// <summary>Flat polygons: the ground plans of solids.</summary>
internal static class Outline
{
    /// <summary>
    /// The point x, y is the centre; the corners run from the +x direction towards +y, which makes
    /// Area positive.
    /// </summary>
    public static Vector2[] Rectangle(float x, float y, float length, float width)
    {
        float l = length / 2, w = width / 2;
        return [new(x - l, y - w), new(x + l, y - w), new(x + l, y + w), new(x - l, y + w)];
    }

    /// <summary>A rectangle with cut corners.</summary>
    public static Vector2[] Chamfered(float x, float y, float length, float width, float cut)
    {
        // The cut must stay below half of the shorter side, or neighbouring corners pass each
        // other.
        float l = length / 2, w = width / 2;
        return
        [
            new(x - l + cut, y - w), new(x + l - cut, y - w), new(x + l, y - w + cut), new(x + l, y + w - cut),
            new(x + l - cut, y + w), new(x - l + cut, y + w), new(x - l, y + w - cut), new(x - l, y - w + cut),
        ];
    }

    /// <summary>
    /// The radius reaches to the corners, not the sides. The first corner lies at the angle turn,
    /// so four sides without a turn give a square standing on its tip.
    /// </summary>
    public static Vector2[] Polygon(float x, float y, float radius, int sides, float turn = 0)
    {
        var points = new Vector2[sides];
        for (var i = 0; i < sides; i++)
        {
            var (sin, cos) = MathF.SinCos(turn + (MathF.Tau * i / sides));
            points[i] = new(x + (cos * radius), y + (sin * radius));
        }

        return points;
    }

    /// <summary>A piece of a ring around the origin.</summary>
    public static Vector2[] Arc(float inner, float outer, float from, float to)
    {
        const int Steps = 6;
        var points = new Vector2[(Steps + 1) * 2];
        for (var i = 0; i <= Steps; i++)
        {
            var (sin, cos) = MathF.SinCos(from + ((to - from) * i / Steps));
            points[i] = new Vector2(cos, sin) * outer;
            // The inner edge is filled from the back, so the outline runs out along one edge and
            // returns along the other without crossing itself: the pair for i = 0 is points 0 and
            // 13.
            points[^(i + 1)] = new Vector2(cos, sin) * inner;
        }

        return points;
    }

    /// <summary>Completes a half outline, given from stern to bow at positive y, by its mirror image.</summary>
    public static Vector2[] Mirrored(params ReadOnlySpan<Vector2> half)
    {
        List<Vector2> points = [.. half];
        for (var i = half.Length - 1; i >= 0; i--)
        {
            // Points on the axis are their own mirror image and would appear twice. From (-5, 2),
            // (5, 2), (7, 0) only (5, -2) and (-5, -2) are added, in reverse order to close the
            // loop.
            if (half[i].Y > 0.001f)
            {
                points.Add(half[i] with { Y = -half[i].Y });
            }
        }

        return [.. points];
    }

    /// <summary>The outline moved inwards by a distance, the corners kept sharp.</summary>
    public static Vector2[] Inset(Vector2[] outline, float distance)
    {
        // The normals below point to the left of each edge, which is inside only if Area is
        // positive.
        float inward = Area(outline) > 0 ? 1 : -1;
        var result = new Vector2[outline.Length];
        for (var i = 0; i < outline.Length; i++)
        {
            Vector2 point = outline[i];
            // Neighbouring points must differ, since normalising a zero vector gives NaN.
            Vector2 before = Vector2.Normalize(point - outline[(i + outline.Length - 1) % outline.Length]);
            Vector2 after = Vector2.Normalize(outline[(i + 1) % outline.Length] - point);
            Vector2 normal = new Vector2(-before.Y - after.Y, before.X + after.X) * inward;
            // The summed normals get shorter the sharper the corner, so this lengthens the step
            // until both edges move by the full distance: 0.5 on a straight line, 1 at a right
            // angle. The limit of 0.5 stops sharp tips from shooting far away; they move at most
            // about 2.8 distances.
            var stretch = 2 / MathF.Max(0.5f, normal.LengthSquared());
            result[i] = point + (normal * distance * stretch);
        }

        return result;
    }

    /// <summary>Whether a point lies inside an outline without notches.</summary>
    public static bool Contains(Vector2[] outline, Vector2 point)
    {
        var turn = Area(outline);
        for (var i = 0; i < outline.Length; i++)
        {
            // The point must lie on the inner side of every edge; a point on an edge counts as
            // inside.
            if (Cross(outline[(i + 1) % outline.Length] - outline[i], point - outline[i]) * turn < 0)
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>Cuts a polygon without holes into triangles, ear by ear.</summary>
    public static List<(int A, int B, int C)> Triangulate(Vector2[] outline)
    {
        // Indices of the corners not yet cut off. At least three are needed; n corners give n - 2
        // triangles, each running the same way round as the outline.
        List<int> left = [.. Enumerable.Range(0, outline.Length)];
        var triangles = new List<(int A, int B, int C)>(outline.Length);
        float turn = Area(outline) > 0 ? 1 : -1;
        while (left.Count > 3)
        {
            var ear = FindEar(outline, left, turn);
            int before = (ear + left.Count - 1) % left.Count, after = (ear + 1) % left.Count;
            triangles.Add((left[before], left[ear], left[after]));
            left.RemoveAt(ear);
        }

        triangles.Add((left[0], left[1], left[2]));
        return triangles;
    }

    private static int FindEar(Vector2[] outline, List<int> left, float turn)
    {
        for (var i = 0; i < left.Count; i++)
        {
            int before = left[(i + left.Count - 1) % left.Count], after = left[(i + 1) % left.Count];
            Vector2 a = outline[before], b = outline[left[i]], c = outline[after];
            // An ear is a corner that bends outwards and whose triangle holds no other remaining
            // corner; otherwise cutting it off would cover ground outside the outline.
            if (Cross(b - a, c - b) * turn > 0
                && !left.Exists(p => p != before && p != left[i] && p != after && Contains(a, b, c, outline[p])))
            {
                return i;
            }
        }

        // Only a degenerate outline has no ear; any corner will do.
        return 0;
    }

    /// <summary>
    /// Accepts either winding but, unlike the public Contains, treats points on the border as
    /// outside, so corners that only touch a triangle don't block an ear.
    /// </summary>
    private static bool Contains(Vector2 a, Vector2 b, Vector2 c, Vector2 p)
    {
        float ab = Cross(b - a, p - a), bc = Cross(c - b, p - b), ca = Cross(a - c, p - c);
        return (ab > 0 && bc > 0 && ca > 0) || (ab < 0 && bc < 0 && ca < 0);
    }

    /// <summary>
    /// Gives twice the area, with a sign for the direction: a rectangle of 4 by 2 from Rectangle
    /// gives 16, in reverse order -16.
    /// </summary>
    private static float Area(Vector2[] outline)
    {
        float area = 0;
        for (var i = 0; i < outline.Length; i++)
        {
            area += Cross(outline[i], outline[(i + 1) % outline.Length]);
        }

        return area;
    }

    /// <summary>
    /// Positive if b points to the side of a that +y is of +x, zero if they are parallel.
    /// </summary>
    private static float Cross(Vector2 a, Vector2 b) => (a.X * b.Y) - (a.Y * b.X);
}
