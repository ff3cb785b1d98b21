/*
 * Projects the corners of the given faces onto the picture and keeps, at each sample, the greatest
 * depth and, if asked, the face it came from. The constructor does all the work: it projects
 * first, then runs Fill in parallel on bands of rows. The bands only read the shared corners and
 * write separate rows, so they need no lock. Both results lie row by row, a sample at y * Width +
 * x, until Dispose.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Voidrim.Art.Solids;

/// <summary>Finds, for every point of a picture, the face that is nearest to the viewer.</summary>
internal sealed class DepthMap : IDisposable
{
    /// <summary>
    /// Below every finite depth, so the first face to reach a sample wins the comparison in Fill.
    /// </summary>
    public const float Empty = float.NegativeInfinity;

    private const int BandHeight = 32;

    /// <param name="hasFaces">Whether it tells the faces too, and not only how near they are.</param>
    public DepthMap(int width, int height, Camera camera, List<Face> faces, bool hasFaces = true)
    {
        Width = width;
        Height = height;
        Depth = new(width * height);
        Face = new(hasFaces ? width * height : 0);
        Depth.Span.Fill(Empty);
        Face.Span.Fill(-1);

        using var corners = new Buffer<Vector3>(faces.Count * 3);
        ReadOnlySpan<Face> all = CollectionsMarshal.AsSpan(faces);
        for (var i = 0; i < all.Length; i++)
        {
            ref readonly Face face = ref all[i];
            corners[i * 3] = camera.Project(face.A);
            corners[(i * 3) + 1] = camera.Project(face.B);
            corners[(i * 3) + 2] = camera.Project(face.C);
        }

        // Rounded up so that the last rows get a band too: 100 rows make 4 bands, the last from 96
        // to 99.
        var bands = (height + BandHeight - 1) / BandHeight;
        Parallel.For(0, bands, band => Fill(corners.Span, band * BandHeight, Math.Min(height, (band + 1) * BandHeight)));
    }

    public int Width { get; }

    public int Height { get; }

    public Buffer<float> Depth { get; }

    /// <summary>
    /// Index into the list of faces, or -1 where nothing was drawn; has no elements if hasFaces was
    /// false.
    /// </summary>
    public Buffer<int> Face { get; }

    public void Dispose()
    {
        Depth.Dispose();
        Face.Dispose();
    }

    private void Fill(ReadOnlySpan<Vector3> corners, int top, int bottom)
    {
        Span<float> depths = Depth.Span;
        Span<int> faces = Face.Span;
        for (var i = 0; i < corners.Length; i += 3)
        {
            Vector3 a = corners[i], b = corners[i + 1], c = corners[i + 2];
            // A row counts if its centre, y + 0.5, lies within the face: heights from 2.3 to 4.4
            // give rows 2 and 3.
            var first = Math.Max(top, (int)MathF.Ceiling(MathF.Min(a.Y, MathF.Min(b.Y, c.Y)) - 0.5f));
            var last = Math.Min(bottom - 1, (int)MathF.Floor(MathF.Max(a.Y, MathF.Max(b.Y, c.Y)) - 0.5f));
            // Twice the area, its sign given by the winding. The slopes below are divided by it,
            // so both windings work; a face seen edge-on would divide by almost zero and is
            // skipped.
            var area = ((b.X - a.X) * (c.Y - a.Y)) - ((c.X - a.X) * (b.Y - a.Y));
            if (first > last || MathF.Abs(area) < 1e-6f)
            {
                continue;
            }

            // Depth changes evenly across a flat face.
            var perX = (((b.Z - a.Z) * (c.Y - a.Y)) - ((c.Z - a.Z) * (b.Y - a.Y))) / area;
            var perY = (((b.X - a.X) * (c.Z - a.Z)) - ((c.X - a.X) * (b.Z - a.Z))) / area;
            for (var y = first; y <= last; y++)
            {
                var line = y + 0.5f;
                // Starts inside out; if no edge meets the line, right stays negative and the row
                // is skipped.
                float from = float.MaxValue, to = float.MinValue;
                Cross(a, b, line, ref from, ref to);
                Cross(b, c, line, ref from, ref to);
                Cross(c, a, line, ref from, ref to);
                int left = Math.Max(0, (int)MathF.Ceiling(from - 0.5f)), right = Math.Min(Width - 1, (int)MathF.Floor(to - 0.5f));
                if (left > right)
                {
                    continue;
                }

                var depth = a.Z + ((left + 0.5f - a.X) * perX) + ((line - a.Y) * perY);
                for (int at = (y * Width) + left, end = (y * Width) + right; at <= end; at++, depth += perX)
                {
                    // Greater is nearer. On a tie the earlier face in the list stays, however the
                    // bands are scheduled.
                    if (depth > depths[at])
                    {
                        depths[at] = depth;
                        if (faces.Length > 0)
                        {
                            faces[at] = i / 3;
                        }
                    }
                }
            }
        }
    }

    // Widens the span of a scan line by the point where an edge meets it.
    private static void Cross(Vector3 a, Vector3 b, float line, ref float from, ref float to)
    {
        // Counting a corner on the line as above it makes the line meet two edges or none, and
        // leaves out level edges, which would divide by zero.
        if ((a.Y <= line) != (b.Y <= line))
        {
            var x = a.X + ((line - a.Y) / (b.Y - a.Y) * (b.X - a.X));
            from = MathF.Min(from, x);
            to = MathF.Max(to, x);
        }
    }
}
