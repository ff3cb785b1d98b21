/*
 * Builds solids by adding faces to a model, with heights along z. Flat sides go through Quad and
 * Triangle without normals, while round surfaces get a normal for each corner, which the shader
 * blends so that a few sides look smooth. Box goes through Prism, Cylinder through Lathe and Ball
 * through Dome, so a change to one of those reaches the other. Prism, Cylinder and Dome leave the
 * underside open.
 */
using System.Numerics;

namespace Voidrim.Art.Solids;

/// <summary>The simple solids that models are put together from.</summary>
internal static class Shapes
{
    // Lower things are plates and fins.
    private const float LeastKeeled = 0.6f;

    /// <summary>An outline raised from one height to another, its upper edge cut by a bevel.</summary>
    public static void Prism(this Model model, Vector2[] outline, float bottom, float top, float bevel, Finish finish, Finish? walls = null)
    {
        // Bevel faces pair cap[i] with outline[i], so Inset must give one point per corner in the
        // same order. Without a bevel the cap is the outline itself and the shoulder lies at the
        // top.
        var cap = bevel > 0 ? Outline.Inset(outline, bevel) : outline;
        var shoulder = top - bevel;
        if (finish.HasKeel && top - bottom >= LeastKeeled)
        {
            // The keel takes over the lowest part, and the straight walls start at the height it
            // returns.
            bottom = model.Keel(outline, bottom, top - bottom, walls ?? finish);
        }

        for (var i = 0; i < outline.Length; i++)
        {
            var next = (i + 1) % outline.Length;
            Vector2 a = outline[i], b = outline[next];
            model.Quad(new(a, bottom), new(b, bottom), new(b, shoulder), new(a, shoulder), walls ?? finish);
            if (bevel > 0)
            {
                model.Quad(new(a, shoulder), new(b, shoulder), new(cap[next], top), new(cap[i], top), finish);
            }
        }

        foreach (var (a, b, c) in Outline.Triangulate(cap))
        {
            model.Triangle(new(cap[a], top), new(cap[b], top), new(cap[c], top), finish);
        }
    }

    /// <summary>The lower part of a hull, slanting inwards; gives the height of its upper edge.</summary>
    private static float Keel(this Model model, Vector2[] outline, float bottom, float height, Finish finish)
    {
        // All measures follow the height: a prism from 0 to 2 gets its waist at 0.6 and its foot
        // at -0.68, drawn in by 0.84. The hull thus reaches below the bottom that the caller gave.
        var foot = Outline.Inset(outline, height * 0.42f);
        float waist = bottom + (height * 0.3f), low = bottom - (height * 0.34f);
        for (var i = 0; i < outline.Length; i++)
        {
            var next = (i + 1) % outline.Length;
            model.Quad(new(foot[i], low), new(foot[next], low), new(outline[next], waist), new(outline[i], waist), finish);
        }

        return waist;
    }

    /// <summary>A box standing on z, centred on x and y.</summary>
    public static void Box(this Model model, float x, float y, float z,
        float length, float width, float height, float bevel, Finish finish, Finish? walls = null) =>
        model.Prism(Outline.Rectangle(x, y, length, width), z, z + height, bevel, finish, walls);

    /// <summary>A profile of (radius, height) points turned around an upright axis.</summary>
    public static void Lathe(
        this Model model, float x, float y, float z, ReadOnlySpan<Vector2> profile, int sides, Finish finish, bool smooth = true)
    {
        var centre = new Vector3(x, y, z);
        for (var i = 0; i + 1 < profile.Length; i++)
        {
            Vector2 low = profile[i], high = profile[i + 1];
            // The normal in the (radius, height) plane: a wall going up gives (1, 0), a lid
            // running in to the axis gives (0, 1). A profile must therefore climb the outside and
            // then turn inwards; in reverse order its normals point into the solid.
            var slope = Vector2.Normalize(new Vector2(high.Y - low.Y, low.X - high.X));
            for (var side = 0; side < sides; side++)
            {
                var (sinA, cosA) = MathF.SinCos(MathF.Tau * side / sides);
                var (sinB, cosB) = MathF.SinCos(MathF.Tau * (side + 1) / sides);
                var a = centre + new Vector3(cosA * low.X, sinA * low.X, low.Y);
                var b = centre + new Vector3(cosB * low.X, sinB * low.X, low.Y);
                var c = centre + new Vector3(cosB * high.X, sinB * high.X, high.Y);
                var d = centre + new Vector3(cosA * high.X, sinA * high.X, high.Y);
                if (smooth)
                {
                    // Normals turn with the side but keep one slope per band, so the body looks
                    // round while the edges between bands stay sharp.
                    Vector3 normalA = new(cosA * slope.X, sinA * slope.X, slope.Y), normalB = new(cosB * slope.X, sinB * slope.X, slope.Y);
                    model.Faces.Add(new Face(a, b, c, normalA, normalB, normalB, finish));
                    model.Faces.Add(new Face(a, c, d, normalA, normalB, normalA, finish));
                }
                else
                {
                    model.Quad(a, b, c, d, finish);
                }
            }
        }
    }

    /// <summary>
    /// With radius 2, height 3 and bevel 0.5 the profile is (2, 0), (2, 2.5), (1.5, 3), (0, 3):
    /// wall, bevel and lid.
    /// </summary>
    public static void Cylinder(
        this Model model, float x, float y, float z, float radius, float height, Finish finish, int sides = 20, float bevel = 0) =>
        model.Lathe(x, y, z, [new(radius, 0), new(radius, height - bevel), new(radius - bevel, height), new(0, height)], sides, finish);

    /// <summary>The upper part of a ball, squashed or stretched to a height.</summary>
    public static void Dome(this Model model, float x, float y, float z, float radius, float height, Finish finish, int sides = 24)
    {
        const int Rings = 7;
        var squash = new Vector3(1 / radius, 1 / radius, 1 / height);
        var centre = new Vector3(x, y, z);
        for (var ring = 0; ring < Rings; ring++)
        {
            for (var side = 0; side < sides; side++)
            {
                // Ring 0 is the rim and ring 7 the top. For the last side, side + 1 is a full turn
                // and meets side 0 again.
                Vector3 a = Point(ring, side), b = Point(ring, side + 1), c = Point(ring + 1, side + 1), d = Point(ring + 1, side);
                model.Faces.Add(new Face(centre + a, centre + b, centre + c, Normal(a), Normal(b), Normal(c), finish));
                model.Faces.Add(new Face(centre + a, centre + c, centre + d, Normal(a), Normal(c), Normal(d), finish));
            }
        }

        Vector3 Point(int ring, int side)
        {
            var (up, flat) = MathF.SinCos(MathF.PI / 2 * ring / Rings);
            var (sin, cos) = MathF.SinCos(MathF.Tau * side / sides);
            return new(cos * flat * radius, sin * flat * radius, up * height);
        }

        // Dividing by the squared half axes gives the normal of a squashed ball: with radius 2 and
        // height 1, the point (1.41, 0, 0.71) gets about (0.45, 0, 0.89). Squaring also drops the
        // sign of a negative height, so a dome that hangs down has normals that point down.
        Vector3 Normal(Vector3 p) => Vector3.Normalize(p * squash * squash);
    }

    /// <summary>
    /// Both domes share the rim at z, and the negative height turns the second one downwards. The
    /// given point is the middle of the ball, not its foot.
    /// </summary>
    public static void Ball(this Model model, float x, float y, float z, float radius, Finish finish, int sides = 20)
    {
        model.Dome(x, y, z, radius, radius, finish, sides);
        model.Dome(x, y, z, radius, -radius, finish, sides);
    }

    /// <summary>A round bar or cone between two points, closed at both ends.</summary>
    public static void Bar(
        this Model model, Vector3 from, Vector3 to, float radiusFrom, float radiusTo, Finish finish, int sides = 10, Finish? end = null)
    {
        var axis = Vector3.Normalize(to - from);
        // Z cannot serve as the helper when the bar itself is nearly upright, as the cross product
        // would shrink towards zero, so X steps in.
        var side = Vector3.Normalize(Vector3.Cross(axis, MathF.Abs(axis.Z) > 0.9f ? Vector3.UnitX : Vector3.UnitZ));
        var up = Vector3.Cross(side, axis);
        for (var i = 0; i < sides; i++)
        {
            Vector3 a = Around(i), b = Around(i + 1);
            Vector3 p = from + (a * radiusFrom), q = from + (b * radiusFrom), r = to + (b * radiusTo), s = to + (a * radiusTo);
            model.Faces.Add(new Face(p, q, r, a, b, b, finish));
            model.Faces.Add(new Face(p, r, s, a, b, a, finish));
            // Only the face at from takes end; the one at to keeps the finish of the bar.
            model.Triangle(from, p, q, end ?? finish);
            model.Triangle(to, s, r, finish);
        }

        Vector3 Around(int i)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / sides);
            return (side * cos) + (up * sin);
        }
    }

    /// <summary>A ring lying flat, with a round section.</summary>
    public static void Ring(this Model model, float x, float y, float z, float radius, float thickness, Finish finish, int sides = 40)
    {
        const int Section = 8;
        // The radius goes to the middle of the round section, and thickness is the section's own
        // radius: 5 and 0.5 give a ring from 4.5 to 5.5, reaching 0.5 above and below z.
        var centre = new Vector3(x, y, z);
        for (var i = 0; i < sides; i++)
        {
            for (var j = 0; j < Section; j++)
            {
                (Vector3 a, Vector3 na) = Point(i, j);
                (Vector3 b, Vector3 nb) = Point(i + 1, j);
                (Vector3 c, Vector3 nc) = Point(i + 1, j + 1);
                (Vector3 d, Vector3 nd) = Point(i, j + 1);
                model.Faces.Add(new Face(a, b, c, na, nb, nc, finish));
                model.Faces.Add(new Face(a, c, d, na, nc, nd, finish));
            }
        }

        (Vector3 Point, Vector3 Normal) Point(int i, int j)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / sides);
            var (up, outward) = MathF.SinCos(MathF.Tau * j / Section);
            // This has length one, so times the thickness it also leads from the middle of the
            // section to its surface.
            var normal = new Vector3(cos * outward, sin * outward, up);
            return (centre + new Vector3(cos * radius, sin * radius, 0) + (normal * thickness), normal);
        }
    }
}
